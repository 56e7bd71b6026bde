// The saves on their way to the server, and the rules for them. All of this matters only with a distant one:
// the game's own never fails so.
//
// 1. Saves of one record go out one after the other.
// 2. One that gets no answer stays the first, if it may go out twice, and goes out again whenever the
//    server has answered any call.
// 3. So that it does, a harmless question is asked 1, 2, 4 … 60 seconds after a save was made, and then each
//    minute. When nothing is answered any more, whoever waits is told of the loss. What goes out only once
//    and stands behind a lost save then doesn't go any more, for the player will repeat it.
// 4. Where something waits for all saves (the hub, a play that is continued, the program's end), one that
//    has been silent for 10 seconds beside an answered question is cut. What goes out only once is never
//    cut: it is no longer waited for, and may still arrive.
// 5. Only there a save is given up, at its third failure since any save has last arrived.
// 6. Where the player waits for one save, as between two chapters, the fourth rule holds, and not the fifth.
//    Each try that is cut gives the next one 10 seconds more, for a distant server may always take so long.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllIn();
    // Comes once, when all that are on their way now have arrived. Not when one of them is refused or given
    // up; the loss of one that goes out only once doesn't matter.
    static void whenArrived(const Callback& call);
    // For what needs all of them: one of the two comes, when no save is on its way any more or nothing is
    // answered any more.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // For a screen at which the player waits for one of them, as long as it is on the stage. An outage of one
    // second is waited out.
    static void hurryFor(const Ref<Display>& screen);
    // For the end of the program, which needs them too, as long as there is time. An outage of two seconds is
    // waited out.
    static void finish(double milliseconds);

    // --- for the calls ---
    static void add(BaseServer& call, const Text& body);
    static bool isOnItsWay(const Text& queueName, const Text& record);
    // How any transfer has ended, and that its answer was handled, which may have saved something more.
    static void answered(const Transfer& transfer, bool isRefused);
    static void failed(const Transfer& transfer);
    static void handled();
};
