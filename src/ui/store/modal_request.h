// Sends a call that the player has started with a button, and waits for the answer.
//
//     ModalRequest::run(make<SvrLevelSleuthInit>(*sleuth), {this, &SleuthCareerStats::levelUpAnswered});
//
// Until the answer arrives, the player can't click anything else. If no answer arrives, the player can send
// the call again. `whenAnswered` usually also runs if the server refuses something. `FormMessage::reasonOf`
// then returns the reason.
//
// For calls that the game sends by itself, use `runServerCall` instead.
#pragma once

#include "core/base_server.h"

class ModalRequest : public Object {
public:
    // Sends `call`, and runs `whenAnswered` with the answer. If no answer arrives, a message asks the player
    // whether to try again:
    //
    //     yes   runs `again`, or sends `call` once more if `again` is empty
    //     no    runs the callback `whenLost` of `call`
    //
    // If the player has logged in or out in the meantime, no message appears, and neither `again` nor
    // `whenLost` runs.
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
