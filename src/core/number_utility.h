// A random number of a script, both bounds included. It is there at once; the server is asked for one too,
// unless very many are waiting, and its number takes the place of the first for whoever still reads it.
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
