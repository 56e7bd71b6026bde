// Draws a random number for a script, from `minimum` to `maximum`, including both:
//
//     int number = make<NumberUtility>(1, 6)->getRandomNumber();
//
// The number is there at once. The server is asked for one too, unless too many such requests are waiting
// already. Its number then replaces the first one, for code that still holds the object.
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
