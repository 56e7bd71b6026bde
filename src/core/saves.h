// Sends the calls that save something on the server. Saves of the same record, or of the same group of
// records, wait in a queue and are sent one after the other.
//
// Sometimes a save gets no answer, for example because the connection breaks. The game can't know then
// whether the save has reached the server:
// - A `Repeatable` save does no harm if the server gets it twice. It is sent again when the server answers
//   other calls.
// - Any other save is a one-time save. It is never sent again, because the server might then do it twice, and
//   create two notes instead of one, for example.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Runs `call` once, when all saves that are unanswered now have ended, or immediately if there are none.
    //
    // `call` can delete the data that the game needs to repeat these saves later. So `call` never runs if a
    // save that may be repeated (see `Repeatable`) is refused or given up. If any other save fails, `call`
    // still runs, because the game never repeats such a save.
    static void whenArrived(const Callback& call);
    // Waits for all saves, for example before the hub opens. Runs `goOn` when all saves have ended or were
    // given up, or `lost` if the server doesn't answer any more. During this wait, a Repeatable save is given
    // up after three failures, unless other saves are answered in the meantime.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // Call this when the player has to wait for a save on `screen`. While `screen` is on the stage, a lost
    // Repeatable save is sent again after about 10 seconds. Otherwise this can take more than a minute. Also
    // tests the connection after a second, so that the player usually learns of an outage soon.
    static void hurryFor(const Ref<Display>& screen);
    // Waits for all saves at the end of the program, but at most `milliseconds`. Stops earlier if the server
    // can't be reached, but never in the first two seconds.
    static void finish(double milliseconds);

    // --- for BaseServer ---
    static void add(BaseServer& call, const Text& body);
    static bool isOnItsWay(const Text& queueName, const Text& record);
    // BaseServer uses these functions for every call to the server, not only for saves:
    // - `answered` or `failed` runs when the server has answered, or when the call has failed.
    // - `handled` runs after that, when the game has also processed the answer or the failure.
    // Code that waits until everything is saved must wait for `handled`, because the game can start new saves
    // while it processes an answer.
    static void answered(const Transfer& transfer, bool isRefused);
    static void failed(const Transfer& transfer);
    static void handled();
};
