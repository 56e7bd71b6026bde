// Sends a call that the player has started with a button, and waits for the answer. Until then, nothing else
// can be clicked, and after a moment the player reads "Please wait". If no answer arrives, the player is
// told, and can send the call again.
//
//     ModalRequest::run(make<UserGiftStory>(storyID, friendID), {this, &GiftScreen::giftAnswered});
//
// If the server refuses something, `whenAnswered` gets that answer too; `FormMessage::reasonOf` returns the
// reason. Use `runServerCall` for calls that the game sends by itself, because the player doesn't wait for
// them.
#pragma once

#include "core/base_server.h"

class ModalRequest : public Object {
public:
    // Runs `whenAnswered` with the answer. If no answer arrives and the player doesn't try again, runs the
    // call's own `whenLost`. If the player tries again, runs `again`, or sends the same call once more if
    // `again` is empty. The server may have done its work although the answer was lost. So if something must
    // not be done twice, `again` has to check first whether it is done.
    static void run(const Ref<BaseServer>& call, const Callback& whenAnswered, const Callback& again = {});
    static bool isUnderWay();

private:
    void send(const Ref<BaseServer>& sent);
    void answered(Answer* answer); // `answer` is null for a DocumentGrab
    void lost();
    void tryAgain();
    void boxClosed();
    void removeLayer();

    Weak<BaseServer> sentCall; // this call keeps the ModalRequest alive
    Ref<BaseServer> lostCall;  // until the player has decided whether to try again
    Callback whenAnswered, whenGivenUp, again;
    ThisSession session;
    Ref<Display> layer;
    bool triesAgain = false;
};
