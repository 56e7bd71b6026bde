/*
 * Carries the game's transfers to a real server, but lets the test's clock and a seeded generator
 * decide when each step happens. A transfer's fate is drawn as it starts; timers then lead it to
 * the server and back to the game, or straight to a failure. The request itself blocks, so its
 * real duration doesn't count. `underWay` rises at the start and falls once, when the transfer
 * ends.
 */
#include "tests/rough/simulated_connection.h"

#include "platform/codecs.h"
#include "platform/loop.h"
#include "platform/timer.h"
#include "server/clock.h"

#include <cmath>
#include <curl/curl.h>

namespace {

constexpr std::time_t SOME_NOON = 1'700'049'600;

size_t keep(const char* bytes, size_t, size_t count, std::string* answer) {
    answer->append(bytes, count);
    return count;
}

// Sends a request and waits for the answer. Meanwhile nothing else happens in the game.
bool ask(CURL* connection, Transfer& transfer) {
    std::string address;
    for (char c : transfer.address.str())
        address += c > ' ' && c < 127 ? std::string{c} : "%" + toHex({&c, 1});
    // The handle is used for all requests, so without this reset the body of an earlier POST would
    // be sent again with a GET.
    curl_easy_reset(connection);
    curl_easy_setopt(connection, CURLOPT_URL, address.c_str());
    curl_easy_setopt(connection, CURLOPT_PROXY, "");
    curl_easy_setopt(connection, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(connection, CURLOPT_WRITEFUNCTION, keep);
    curl_easy_setopt(connection, CURLOPT_WRITEDATA, &transfer.bytes);
    if (transfer.body.isSet()) curl_easy_setopt(connection, CURLOPT_POSTFIELDS, transfer.body.c_str());
    return curl_easy_perform(connection) == CURLE_OK;
}

} // namespace

void SimulatedConnection::build(unsigned seed) {
    dice.seed(seed);
    Clock::stopForTests();
    Clock::moveTo(opened = std::ceil(Clock::now()));
    server::timeOfTest = SOME_NOON;
    connection = curl_easy_init();
    Transfer::carrier = {this, &SimulatedConnection::take};
}

SimulatedConnection::~SimulatedConnection() {
    Transfer::carrier = {};
    server::timeOfTest = 0;
    curl_easy_cleanup(connection);
}

double SimulatedConnection::way() {
    // A stall replaces the usual range instead of adding to it. With `distance = 50` and
    // `longestWay = 4000`, a way takes 50 to 4049 ms, or 50 to 20,049 ms if it stalls.
    const double longest = happens(quality.stallsOneIn) ? 20'000 : quality.longestWay;
    return quality.distance + (longest > 0 ? double(dice() % unsigned(longest)) : 0);
}

void SimulatedConnection::take(const Ref<Transfer>& transfer) {
    ++underWay;
    if (whenStarted) whenStarted(*transfer);
    const double there = way(), back = way();
    if (happens(quality.cutsOneIn)) {
        after(there, {this, &SimulatedConnection::cut, transfer, back});
        return;
    }
    if (!happens(quality.losesOneIn)) {
        after(there, {this, &SimulatedConnection::reachServer, transfer, back, true});
        return;
    }
    ++lost;
    // Half of the losses hit the answer, so the server has already acted on the request. In the
    // other half, the server never sees it.
    if (happens(2))
        after(there, {this, &SimulatedConnection::reachServer, transfer, quality.lossShowsAfter, false});
    else
        after(there + quality.lossShowsAfter,
              {this, &SimulatedConnection::reachGame, transfer, false, false});
}

void SimulatedConnection::reachServer(const Ref<Transfer>& transfer, double wayBack, bool comesBack) {
    server::timeOfTest = SOME_NOON + std::time_t((Clock::now() - opened) / 1000);
    const bool isAnswered = ask(connection, *transfer);
    after(wayBack, {this, &SimulatedConnection::reachGame, transfer, isAnswered && comesBack, comesBack});
}

void SimulatedConnection::cut(const Ref<Transfer>& transfer, double wayBack) {
    if (transfer->goesOutOnce) {
        ++lost;
        return reachServer(transfer, 0, false);
    }
    ask(connection, *transfer);
    // The server handles the request twice. `keep` appends, so the first answer must go before the
    // second arrives.
    transfer->bytes.clear();
    reachServer(transfer, wayBack, true);
}

void SimulatedConnection::reachGame(const Ref<Transfer>& transfer, bool isAnswered, bool isHeard) {
    --underWay;
    // Stays true if the server answers with an error, which sets only `isAnswered` to false.
    transfer->hasServerAnswered = isHeard;
    transfer->end(isAnswered);
    // Wait for work on other threads, such as decoding a sound. Otherwise the course of the test would depend
    // on how fast they are.
    while (Loop::isWorkAwaited())
        if (!Loop::deliverNext()) Loop::sleep(1000);
}
