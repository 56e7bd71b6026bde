// What the player starts by a button, and waits for. While the call is on its way nothing else can be
// pressed, and after a moment the player sees that something is being done. When it is lost they are told,
// and can have it sent again.
//
//     ModalRequest::run(make<UserGiftStory>(storyID, friendID), {this, &GiftScreen::giftAnswered});
//
// A refusal comes as the answer; `FormMessage::reasonOf` has its words. What the game sends by itself is no
// errand: nobody waits for that.
#pragma once

#include "core/base_server.h"

class ModalRequest : public Object {
public:
    // The call's own `whenLost` comes when the player gives it up. Only the answer may have been lost: what
    // must not be done twice looks first whether it is done, and so has its own way to be sent `again`.
    static void run(const Ref<BaseServer>& call, const Callback& whenAnswered, const Callback& again = {});
    static bool isUnderWay();

private:
    void send(const Ref<BaseServer>& sent);
    void answered(Answer* answer); // a document brings none
    void lost();
    void tryAgain();
    void boxClosed();
    void uncover();

    Weak<BaseServer> underWay; // which holds this
    Ref<BaseServer> call;      // once it is lost
    Callback whenAnswered, whenGivenUp, again;
    ThisSession session;
    Ref<Display> layer;
    bool isAgain = false;
};
