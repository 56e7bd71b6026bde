// Sends the calls that save something on the server, if `BaseServer::saves` is set for them. Saves of the
// same record, or of the same group of records, wait in a queue and are sent one after the other.
//
// Sometimes a save gets no answer, for example because the connection breaks. The game can't know then
// whether the save has reached the server:
// - A `Repeatable` save does no harm if the server gets it twice. It is sent again when the server answers
//   other calls.
// - Any other save is a one-time save. It is never sent again, because the server might then do it twice, and
//   write two lines into the journal instead of one, for example.
#pragma once

#include "core/base_server.h"

class Display;

class Saves {
public:
    static bool areAllAnswered();
    // Lets `call` delete data that the game keeps only to repeat unanswered saves. Runs `call` once, when all
    // saves that are unanswered now have ended, or immediately if there are none.
    //
    // If a save that may be sent twice (`Repeatable`) is refused or given up, `call` never runs, because the
    // game could still need the data. Other saves are never repeated, so `call` runs even if they fail.
    static void whenArrived(const Callback& call);
    // Waits for all saves, for example before the hub opens. Runs `goOn` when all saves have ended or were
    // given up, or `lost` if the server doesn't answer any calls any more.
    //
    // If a save that may be sent twice (`Repeatable`) gets no answer, it is given up after three failures, so
    // that the wait ends. The failures are counted from 0 again when another save is answered.
    static void whenAllIn(const Callback& goOn, const Callback& lost);
    // Call this when the player has to wait for a save on `screen`. While `screen` is on the stage, lost
    // saves that may be sent twice are sent again after about 10 seconds, which can otherwise take over a
    // minute. Also tests the connection after a second, so that the player usually learns of an outage soon.
    static void hurryFor(const Ref<Display>& screen);
    // Waits for all saves at the end of the program, but at most `milliseconds`. Stops earlier if the server
    // still can't be reached after two seconds.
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
