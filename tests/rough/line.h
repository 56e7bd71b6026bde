// The way between game and server, in the test's hand. Each request reaches the server by itself, and each
// answer the game, at a moment of the test's clock that the dice have chosen. So answers come late and out of
// order, or not at all, and still the same seed gives the same course, however busy the machine is.
#pragma once

#include "platform/http.h"

#include <functional>
#include <random>

class Line : public Object {
public:
    // It carries all transfers for as long as it lives.
    void build(unsigned seed);
    ~Line() override;

    // How those fare that start from now on.
    struct Weather {
        const char* name = "clear";
        double longestWay = 0;     // milliseconds there, and as many back
        unsigned stallsOneIn = 0;  // for up to twenty seconds
        unsigned losesOneIn = 0;   // the request or its answer
        double lossShowsAfter = 0; // milliseconds
        unsigned cutsOneIn = 0;    // behind the request: what may go out again does
        double distance = 0;       // milliseconds more, on each way
    } weather;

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
