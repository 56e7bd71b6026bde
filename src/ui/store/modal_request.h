// Sends a call that the player has started with a button, and waits for the answer. Until then, the player
// can't click anything else, and after a moment reads "Please wait". If no answer arrives, a message says so,
// and the player can send the call again.
//
//     ModalRequest::run(make<SvrLevelSleuthInit>(*sleuth), {this, &SleuthCareerStats::levelUpAnswered});
//
// `whenAnswered` also runs if the server refuses something. `FormMessage::reasonOf` then returns the reason.
// For calls that the game sends by itself, use `runServerCall` instead, because the player doesn't wait for
// them.
#pragma once

#include "core/base_server.h"

class ModalRequest : public Object {
public:
    // Sends `call`, and runs `whenAnswered` with the answer. If no answer arrives, a message asks the player
    // whether to try again. If the player does, the callback `again` runs, or `call` is sent once more if
    // `again` is empty. If the player closes the message instead, the callback `whenLost` of `call` runs. If
    // the player has logged in or out in the meantime, no message appears, and neither `again` nor `whenLost`
    // runs.
    //
    // The server may have done its work although its answer was lost. So if something must not be done twice,
    // `again` has to check first whether it has been done.
    static void run(const Ref<BaseServer>& call, const Callback& whenAnswered, const Callback& again = {});
    static bool isUnderWay();

private:
    void send(const Ref<BaseServer>& sent);
    void answered(Answer* answer); // `answer` is null for a DocumentGrab
    void lost();
    void tryAgain();
    void boxClosed();
    void removeLayer();

    Weak<BaseServer> sentCall; // not a Ref, because the call already keeps this object alive
    Ref<BaseServer> lostCall;  // kept until the player has decided whether to try again
    Callback whenAnswered, whenGivenUp, again;
    ThisSession session;
    Ref<Display> layer;
    bool triesAgain = false;
};
