// The short messages of the hub's forms and of the checkout: a box in the store's look, which its "X" or
// Enter closes.
#pragma once

#include "core/base_server.h"
#include "text/text_ids.h"
#include "ui/services/message_box.h"

namespace FormMessage {

// Without a size it takes 0.4 of the stage's. Without a title the text is larger. While the game starts anew
// after a login or logout there is no theme and no form, and nothing is shown.
Ref<MessageBox> show(const Text& title, const Text& text, double width = 0, double height = 0,
                     const std::vector<ButtonData>& buttons = {});
// Under the title `RegisterFailed`.
void failed(const Text& text);
// What the server says of a refusal, in words or by the id of a text. It may say nothing: then `otherwise`,
// or that the player may try again.
Text reasonOf(const Answer& answer, const TextID& otherwise);
Text reasonOf(const Answer& answer);
// That no answer has come, with a button to try again.
Ref<MessageBox> lost(const Callback& tryAgain, bool mayBeDone);
Text noAnswer(bool mayBeDone);

} // namespace FormMessage
