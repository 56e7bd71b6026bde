#include "ui/store/form_message.h"

#include "core/global.h"
#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "text/text_library.h"
#include "ui/controls/store_ui.h"
#include "ui/store/texts.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// Returns why the server has refused something, as a text for the player. `message` is what the server says.
// It can contain ids of texts after words with "Fail:", as in "PasswordFail: 700104". If so, returns only the
// texts with these ids, each of them once. Otherwise returns the whole message.
Text reasonsIn(const Text& message) {
    Text reasons, before;
    for (const Text& word : split(message, ' ')) {
        const bool isReason =
            before.str().ends_with("Fail:") && LanguageTranslatedText::translatedTextDictionary.find(word);
        const Text reason = isReason ? LanguageTranslatedText::getTextByID(word) : "";
        if (reasons.str().find(reason.str()) == std::string::npos)
            reasons += (reasons.empty() ? "" : " ") + reason;
        before = word;
    }
    return reasons.empty() ? message : reasons;
}

} // namespace

Ref<MessageBox> FormMessage::show(const Text& title, const Text& text, double width, double height,
                                  const std::vector<ButtonData>& buttons) {
    constexpr double LEAST_WIDTH = 420; // so that a German title fits beside the "X"
    if (!Global::UIController) return {};
    auto box = make<MessageBox>(
        title, text,
        MessageBoxOptions{.width = std::max(LEAST_WIDTH, width > 0 ? width : 0.4 * Global::stage->stageWidth),
                          .height = height > 0 ? height : 0.4 * Global::stage->stageHeight,
                          .isMarket = true,
                          .buttons = buttons});
    box->name = "opacity";
    box->centreMessage(title.empty() ? TextLibrary::LARGE : TextLibrary::NORMAL);
    ManageMessageBox::addMsgBoxToStage(box);
    return box;
}

void FormMessage::failed(const Text& text) { show(TextIDs::getText(TextIDs::RegisterFailed), text); }

Text FormMessage::reasonOf(const Answer& answer, const TextID& otherwise) {
    const Text message = answer["message"];
    return message.empty() ? TextIDs::getText(otherwise)
                           : reasonsIn(LanguageTranslatedText::getTextByID(message));
}

Text FormMessage::reasonOf(const Answer& answer) { return reasonOf(answer, TextIDs::Pleasetryagain); }

Text FormMessage::noAnswer(bool mayBeDone) {
    const Text words = TextIDs::getText(TextIDs::NoAnswer);
    return mayBeDone ? words + "\n" + TextIDs::getText(TextIDs::MayBeDone) : words;
}

Ref<MessageBox> FormMessage::offerRetry(const Callback& tryAgain, bool mayBeDone) {
    const auto again =
        StoreUI::buttonData(TextIDs::getText(TextIDs::SendAgain), 200, 42, HeaderButton::buttonSubUIInactive,
                            HeaderButton::buttonSubUIActive, tryAgain);
    return show("", noAnswer(mayBeDone), 460, 220, {again});
}
