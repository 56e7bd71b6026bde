// Short messages for the screens outside a play, for example after a refusal. They appear in a box in the
// store's look, which closes at a click on its "X" or at Enter.
//
//     if (answer.result() != 1) FormMessage::failed(FormMessage::reasonOf(answer));
#pragma once

#include "core/base_server.h"
#include "text/text_ids.h"
#include "ui/services/message_box.h"

namespace FormMessage {

// Shows a message. Without a `width` or a `height`, the box takes about 40 % of the stage's. Without a
// `title`, the text is larger. While the game restarts after a login or logout, there is no theme to draw the
// box with. The function then shows nothing and returns an empty reference.
Ref<MessageBox> show(const Text& title, const Text& text, double width = 0, double height = 0,
                     const std::vector<ButtonData>& buttons = {});
// Shows `text` under the title "That didn't work".
void failed(const Text& text);
// Returns why the server has refused something, as a text for the player. If the server gives no reason,
// returns the text `otherwise`, or "Please try again" if there is none.
Text reasonOf(const Answer& answer, const TextID& otherwise);
Text reasonOf(const Answer& answer);
// `offerRetry` tells the player that the server hasn't answered, and offers a button to try again. `noAnswer`
// returns only the text of that message. Set `mayBeDone` if the server may have done its work all the same.
Ref<MessageBox> offerRetry(const Callback& tryAgain, bool mayBeDone);
Text noAnswer(bool mayBeDone);

} // namespace FormMessage
