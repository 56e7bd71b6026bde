// Simulates the connection between game and server, so that answers can come late, in another order or not at
// all. Random numbers decide when a request reaches the server and when its answer reaches the game, in the
// time of the test's clock. So the same seed always has the same result, however busy the machine is.
//
//     const auto line = make<SimulatedConnection>(1); // before the game starts
//     Play play;
//     line->quality = {.name = "slow", .longestWay = 4000};
#pragma once

#include "platform/http.h"

#include <functional>
#include <random>

class SimulatedConnection : public Object {
public:
    // Starts to carry all transfers of the game, until the object is deleted.
    void build(unsigned seed);
    ~SimulatedConnection() override;

    // How good the connection is for the transfers that start from now on. For example, `losesOneIn = 3`
    // means that one transfer in 3 is lost on average, and 0 means that none is.
    struct Quality {
        const char* name = "clear";
        double longestWay = 0;     // milliseconds that a request or an answer takes at most
        unsigned stallsOneIn = 0;  // if 8, one in 8 requests and answers takes up to 20 seconds
        unsigned losesOneIn = 0;   // how often a request or its answer is lost
        double lossShowsAfter = 0; // milliseconds until the game notices the loss
        // How often the connection breaks after the server has got the request. The game may then send some
        // requests again.
        unsigned cutsOneIn = 0;
        double distance = 0; // milliseconds that are added to each way
    } quality;

    int underWay = 0, lost = 0;
    std::function<void(const Transfer&)> whenStarted;

private:
    void take(const Ref<Transfer>& transfer);
    void reachServer(const Ref<Transfer>& transfer, double wayBack, bool comesBack);
    void cut(const Ref<Transfer>& transfer, double wayBack);
    void reachGame(const Ref<Transfer>& transfer, bool isAnswered, bool isHeard);
    bool happens(unsigned oneIn) { return oneIn && dice() % oneIn == 0; }
    double way();

    std::mt19937 dice;
    double opened = 0;
    void* connection = nullptr;
};
