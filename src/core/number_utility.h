// Draws a random number for a script, from `minimum` to `maximum`, including both:
//
//     int number = make<NumberUtility>(1, 6)->getRandomNumber();
//
// The game draws this number itself, so the script doesn't have to wait for the server. The game usually
// also asks the server for a random number, but only because the protocol demands this request. When the
// answer comes, the script has already used the game's own number.
#pragma once

#include "core/base_server.h"

class NumberUtility : public Repeatable<> {
public:
    NumberUtility() : Repeatable("utility/numberUtility.php", "generateRandomNumber") {}
    ~NumberUtility() override;
    void build(int minimum, int maximum);

    int getRandomNumber() const { return number; }

private:
    void serverResponse(Answer& answer) override;

    int number = 0;
    bool isCounted = false;
};
