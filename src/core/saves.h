// Sends the calls that save something on the server. The player would lose progress if a save were lost, so
// the game follows these rules:
//
// 1. Saves of the same record, or of the same group of records, are sent one after the other.
// 2. If the connection breaks before a save is answered, `whenLost` runs. But the save stays the first in its
//    queue, and is sent again as soon as the server answers any other call. A save that the server has
//    refused isn't sent again.
// 3. While there are unanswered saves, the game probes the connection with a harmless call: 1, 2, 4, 8, 16,
//    32 and 60 seconds after the latest save was made, and then every minute. If the probe fails and no other
//    call is answered either, `whenLost` also runs for the saves that wait behind a lost save.
// 4. The game waits for all saves before the hub opens, a play is continued, a player logs in, or the program
//    ends. During this time, a save that has no answer after 10 seconds is cancelled and sent again, if the
//    server answers a probe. A save that has failed at least three times is given up, if no other save was
//    answered in the meantime.
// 5. The player may also wait for a save, as between two chapters. If this save has no answer after 10
//    seconds, it is cancelled and sent again too, but never given up. Each new try gets 10 seconds more,
//    because a distant server may always be that slow.
// 6. Some saves may be sent only once (see `Repeatable`), so rules 2 to 5 are different for them. If the
//    connection breaks, such a save leaves its queue and isn't sent again. If it waits behind a lost save
//    when a probe fails, it is removed from the queue too: the player may repeat it, and it must not be done
//    twice. Instead of cancelling such a save, the game only stops waiting for it, and it may still arrive.
//
// Rules 2 to 6 matter mostly for a server on another computer, because calls to the built-in server don't get
// lost.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Runs `call` once, when the saves that are under way at this moment have arrived. If there are none,
    // runs `call` immediately. If the server refuses one of these saves, or the game gives one up, `call`
    // never runs. But if a save fails that may be sent only once, such as a line of the journal, `call` still
    // runs, because no caller depends on such a save.
    static void whenArrived(const Callback& call);
    // Waits for all saves, for example before the hub opens. Runs `goOn` when no save is under way any more,
    // or `lost` if the server doesn't answer any more.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // Call this when a screen opens on which the player waits for a save. While the screen is on the stage, a
    // save without an answer is sent again after about 10 seconds (rule 5). Otherwise that can take a minute.
    // Also checks the connection soon, so that the player learns of an outage. The first check comes after a
    // second, because a shorter outage isn't worth a message.
    static void hurryFor(const Ref<Display>& screen);
    // Waits at the end of the program until no save is under way any more, but at most `milliseconds`. Stops
    // earlier if the server can't be reached, but not in the first two seconds, because the connection may
    // come back.
    static void finish(double milliseconds);

    // --- for BaseServer ---
    static void add(BaseServer& call, const Text& body);
    static bool isOnItsWay(const Text& queueName, const Text& record);
    // BaseServer calls these functions for every call, not only for saves. `answered` or `failed` runs when
    // the transfer has ended. `handled` runs after the game has processed the answer, which can lead to new
    // saves. Code that waits for all saves goes on only in `handled`, so it waits for these new saves too.
    static void answered(const Transfer& transfer, bool isRefused);
    static void failed(const Transfer& transfer);
    static void handled();
};
