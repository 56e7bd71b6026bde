// Sends the calls that save something on the server. The player would lose progress if a save were lost, so
// the game follows these rules:
//
// 1. Saves of the same record are sent one after the other.
// 2. If the connection breaks before a save is answered, the save stays the first in its queue. It is sent
//    again as soon as the server answers any other call. This is only for saves that may be sent twice (see
//    `Repeatable`).
// 3. While there are unanswered saves, the game probes the connection with a harmless call: 1, 2, 4, 8, 16,
//    32 and 60 seconds after the latest save was made, and then every minute. If the probe fails and no other
//    call is answered either, `whenLost` runs for each lost save and for the saves behind it in its queue.
//    If one of these saves may be sent only once, it is then removed from the queue: the player will repeat
//    it, and it must not be done twice.
// 4. To open the hub, to continue a play and to end the program, the game waits for all saves. If a save has
//    no answer after 10 seconds, but a probe is answered, the save is cancelled and sent again. A save that
//    may be sent only once is never cancelled: the game just stops waiting for it, and it may still arrive.
// 5. While the game waits for all saves, it gives up a save that has failed at least three times, if no other
//    save was answered in the meantime. At other times, the game keeps trying.
// 6. When the player waits for one save, as between two chapters, rule 4 applies, but not rule 5. Each time
//    the save is cancelled, the next try gets 10 seconds more, because a distant server may always be that
//    slow.
//
// Rules 2 to 6 matter only for a server on another computer: calls to the built-in server don't get lost.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Runs `call` once, when the saves that are under way at this moment have arrived. If there are none,
    // runs `call` immediately. If the server refuses one of these saves, or the game gives one up, `call`
    // never runs. Saves that may be sent only once are an exception: `call` runs even if they fail.
    static void whenArrived(const Callback& call);
    // Waits for all saves, for example before the hub opens. Runs `goOn` when no save is under way any more,
    // or `lost` if the server doesn't answer any more.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // Call this when a screen opens on which the player waits for a save. As long as the screen is on the
    // stage, a save that gets no answer is sent again sooner. The first check of the connection comes after a
    // second, so that the player isn't told of a shorter outage.
    static void hurryFor(const Ref<Display>& screen);
    // Waits at the end of the program until no save is under way any more, but at most `milliseconds`. Stops
    // earlier if the server can't be reached, but not in the first two seconds, because the connection may
    // come back.
    static void finish(double milliseconds);

    // --- for BaseServer ---
    static void add(BaseServer& call, const Text& body);
    static bool isOnItsWay(const Text& queueName, const Text& record);
    // BaseServer calls these functions for every call, not only for saves. `answered` or `failed` runs when
    // the transfer has ended. `handled` runs after the game has processed the answer, and has perhaps made
    // new saves because of it. Code that waits for all saves waits for these too.
    static void answered(const Transfer& transfer, bool isRefused);
    static void failed(const Transfer& transfer);
    static void handled();
};
