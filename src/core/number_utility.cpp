#include "core/number_utility.h"

#include "platform/system.h"

#include <cmath>

namespace {

// The game draws random numbers itself, and asks the server for them only because the protocol demands it.
// While this many requests are unanswered, the game sends no more, so that they don't hold up other calls.
constexpr int MOST_REQUESTS = 250;
int openRequests = 0;

} // namespace

NumberUtility::~NumberUtility() { openRequests -= isCounted; }

void NumberUtility::build(int minimum, int maximum) {
    number = int(std::floor(Random::next() * (double(maximum) - minimum + 1)) + minimum);
    if (openRequests == MOST_REQUESTS) return;
    isCounted = true;
    ++openRequests;
    sent = {{"minimumNumber", minimum}, {"maximumNumber", maximum}};
    runServerCall();
}

void NumberUtility::serverResponse(Answer& answer) {
    if (answer.result() == 0) throw Error("Number Utility was unable to get a number from the server");
    number = answer.integer("number");
    BaseServer::serverResponse(answer);
}
