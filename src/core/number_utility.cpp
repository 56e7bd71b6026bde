#include "core/number_utility.h"

#include "platform/system.h"

#include <cmath>

void NumberUtility::build(int minimum, int maximum) {
    number = int(std::floor(Random::next() * (double(maximum) - minimum + 1)) + minimum);
    sent = {{"minimumNumber", minimum}, {"maximumNumber", maximum}};
    runServerCall();
}

void NumberUtility::serverResponse(Answer& answer) {
    if (answer.result() == 0) throw Error("Number Utility was unable to get a number from the server");
    number = answer.integer("number");
    BaseServer::serverResponse(answer);
}
