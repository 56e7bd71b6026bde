// Sends the calls that save something on the server. There are two kinds of saves:
// - Most saves are `Repeatable`. If such a save gets lost, the game sends it again.
// - One-time saves are sent only once, because the server must not do them twice.
//
// These are the rules:
//
// 1. Saves of the same record, or of the same group of records, wait in a queue and are sent one after the
//    other.
// 2. If the connection breaks before a save is answered, `whenLost` runs. A one-time save then leaves its
//    queue. A Repeatable save is sent again as soon as the server answers any other call. Saves that the
//    server has refused aren't sent again.
// 3. While there are unanswered saves, the game probes the connection with a harmless call, at first often,
//    and later every minute. If the server can't be reached, `whenLost` also runs for the saves that wait
//    behind a lost save. The one-time saves among them are never sent, because the player may do the same
//    action again.
// 4. The game waits for all saves before the hub opens, a play is continued, a player logs in, or the
//    program ends. If a save has no answer after 10 seconds, but the server answers a probe, the save is
//    probably lost. The game then sends a Repeatable save again, and gives it up after several failures. It
//    stops waiting for a one-time save, which may still arrive.
// 5. The player may also wait for a save, as between two chapters. Then rule 4 applies, but no Repeatable
//    save is given up, and each new try gets 10 seconds more.
//
// Rules 2 to 5 matter mostly for a server on another computer. Calls to the built-in server don't get lost.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Waits for the saves that are under way at this moment, and then runs `call` once. If there are none,
    // runs `call` immediately. If a Repeatable save is refused or given up, `call` never runs. A failed
    // one-time save makes no difference.
    static void whenArrived(const Callback& call);
    // Waits for all saves, for example before the hub opens. Runs `goOn` when no save is under way any more,
    // or `lost` if the server doesn't answer any more.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // Makes the game notice lost saves sooner while `screen` is on the stage: a save without an answer is
    // sent again after about 10 seconds (rule 5), and not only after up to a minute. Call this when a screen
    // opens on which the player waits for a save. Also checks the connection after a second, so that the
    // player soon learns of an outage.
    static void hurryFor(const Ref<Display>& screen);
    // Waits at the end of the program until no save is under way any more, but at most `milliseconds`. Stops
    // earlier if the server can't be reached, but never in the first two seconds.
    static void finish(double milliseconds);

    // --- for BaseServer ---
    static void add(BaseServer& call, const Text& body);
    static bool isOnItsWay(const Text& queueName, const Text& record);
    // BaseServer calls these functions for every call, not only for saves. `answered` or `failed` runs when
    // the transfer has ended. `handled` runs after the game has processed the answer. Only `handled` tells
    // the code that waits for all saves to go on, because processing an answer can start new saves.
    static void answered(const Transfer& transfer, bool isRefused);
    static void failed(const Transfer& transfer);
    static void handled();
};
