// Saves sends the calls that change a record on the server. A lost save would be lost progress, so they
// follow these rules:
//
// 1. Saves of the same record are sent one after the other.
// 2. If a save gets no answer and may be sent twice (see `Repeatable`), it stays the first in its queue, and
//    is sent again as soon as the server has answered any other call.
// 3. While there are unanswered saves, the game probes the connection with a harmless call: 1, 2, 4, 8, 16,
//    32 and 60 seconds after the latest save was made, and then every minute. If nothing is answered any
//    more, everything that waits for a save is told that it was lost. Saves in the queue behind a lost one
//    are then dropped if they may be sent only once, because the player will repeat them.
// 4. To open the hub, to continue a play and to end the program, the game needs all saves. While it waits for
//    them, a save that is unanswered for 10 seconds is cancelled and sent again, if a probe is answered. A
//    save that may be sent only once is never cancelled: the game just stops waiting for it, and it may still
//    arrive.
// 5. If a save fails during such a wait, and it is at least the third time since the server last answered any
//    save, the game gives it up. At other times, the game keeps trying.
// 6. When the player waits for one save, as between two chapters, rule 4 applies, but not rule 5. Each time
//    the save is cancelled, the next try gets 10 seconds more, because a distant server may always be that
//    slow.
//
// Rules 2 to 6 matter only for a server elsewhere: requests to the built-in one don't get lost.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Runs `call` once, when all saves that are under way now have arrived; at once if there are none. `call`
    // never runs if one of them is refused or given up. Saves that may be sent only once don't matter: `call`
    // runs even if they are lost.
    static void whenArrived(const Callback& call);
    // For steps that need all saves, such as opening the hub. Runs `goOn` when no save is under way any more,
    // or `lost` if the server doesn't answer any more.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // Call this for a screen on which the player waits for a save. As long as the screen is on the stage, a
    // save that gets no answer is sent again sooner. The connection is first checked after a second, so a
    // shorter outage goes unnoticed.
    static void hurryFor(const Ref<Display>& screen);
    // Waits at the end of the program until no save is under way any more, but at most for this time. Stops
    // earlier if the server doesn't answer any more; a failure in the first two seconds doesn't count.
    static void finish(double milliseconds);

    // --- for BaseServer ---
    static void add(BaseServer& call, const Text& body);
    static bool isOnItsWay(const Text& queueName, const Text& record);
    // BaseServer calls these for every call, not only for saves: `answered` or `failed` when the transfer has
    // ended, and `handled` when the answer has been processed, which may have made new saves.
    static void answered(const Transfer& transfer, bool isRefused);
    static void failed(const Transfer& transfer);
    static void handled();
};
