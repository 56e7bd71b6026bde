// Short messages, for example after the server has refused something.
//
//     if (answer.result() != 1) FormMessage::failed(FormMessage::reasonOf(answer));
//
// A message appears in a box in the store's look. The player closes the box with its "X" or with Enter.
#pragma once

#include "core/base_server.h"
#include "text/text_ids.h"
#include "ui/services/message_box.h"

namespace FormMessage {

// Shows a message. While the game starts, or restarts after a login or logout, shows nothing and returns an
// empty reference.
//
// If `width` or `height` is 0, the box takes 40 % of the stage's width or height. The box is always at least
// 420 units wide, and gets higher if the text needs it. If `title` is empty, a short text has larger letters.
Ref<MessageBox> show(const Text& title, const Text& text, double width = 0, double height = 0,
                     const std::vector<ButtonData>& buttons = {});
// Shows `text` under the title "That didn't work".
void failed(const Text& text);
// Returns why the server has refused something, as a text for the player. If the server gives no reason,
// returns the text `otherwise`, or "Please try again" if there is none.
Text reasonOf(const Answer& answer, const TextID& otherwise);
Text reasonOf(const Answer& answer);
// Tells the player that the server hasn't answered, and offers a button to try again. If `mayBeDone` is true,
// the message adds that the server may have done its work although its answer is missing.
Ref<MessageBox> offerRetry(const Callback& tryAgain, bool mayBeDone);
// Returns a text for the player: "The server didn't answer." Pass true for `mayBeDone` if the server may have
// done its work nevertheless. The text then also says "It may have gone through anyway."
Text noAnswer(bool mayBeDone);

} // namespace FormMessage
