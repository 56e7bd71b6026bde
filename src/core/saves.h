// Sends the calls that save something on the server. There are two kinds of saves:
// - Most saves are `Repeatable`. If such a save gets lost, the game sends it again, because the player would
//   otherwise lose progress.
// - One-time saves are sent only once, because the server must not do them twice.
//
// These are the rules:
//
// 1. Saves of the same record, or of the same group of records, wait in a queue and are sent one after the
//    other.
// 2. If the connection breaks before a save is answered, `whenLost` runs. A one-time save then leaves its
//    queue. A Repeatable save stays the first in its queue, and is sent again as soon as the server answers
//    any other call. Saves that the server has refused aren't sent again.
// 3. While there are unanswered saves, the game probes the connection with a harmless call: 1, 2, 4, 8, 16,
//    32 and 60 seconds after the latest save was made, and then every minute. If the probe fails and no other
//    call is answered either, `whenLost` also runs for the saves that wait behind a lost save. The player may
//    then do the same action again, which makes a new save. So the one-time saves among the waiting ones are
//    never sent, because the server would otherwise do the action twice.
// 4. The game waits for all saves before the hub opens, a play is continued, a player logs in, or the program
//    ends. If a save has no answer after 10 seconds, but the server answers a probe, the save is probably
//    lost. The game then cancels a Repeatable save and sends it again, but gives it up after several
//    failures. A one-time save isn't cancelled: the game only stops waiting for it, and it may still arrive.
// 5. The player may also wait for a save, as between two chapters. Then rule 4 applies with two differences:
//    no Repeatable save is given up, and each new try gets 10 seconds more, because a distant server may
//    always be that slow.
//
// Rules 2 to 5 matter mostly for a server on another computer, because calls to the built-in server don't get
// lost.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Waits for the saves that are under way at this moment, and then runs `call` once. If there are none,
    // runs `call` immediately. If a Repeatable save is refused or given up, `call` never runs. But `call`
    // runs even if a one-time save has failed, such as a line of the journal, because no caller depends on
    // one-time saves.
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
