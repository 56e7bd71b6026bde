#include "ui/store/form_message.h"

#include "core/global.h"
#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "text/text_library.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// The box of one call, until that has ended.
class Waiting : public Object {
public:
    void ended(const Call& next, Answer* answer) {
        if (box) ManageMessageBox::withdraw(box);
        if (!answer) FormMessage::failed(TextIDs::getText(TextIDs::Pleasetryagain));
        next(answer);
    }

    Weak<MessageBox> box;
};

} // namespace

Ref<MessageBox> FormMessage::show(const Text& title, const Text& text, double width, double height) {
    constexpr double LEAST_WIDTH = 420; // for a German title beside the "X"
    if (!Global::UIController) return {};
    auto box = make<MessageBox>(
        title, text,
        MessageBoxOptions{.width = std::max(LEAST_WIDTH, width > 0 ? width : 0.4 * Global::stage->stageWidth),
                          .height = height > 0 ? height : 0.4 * Global::stage->stageHeight,
                          .isMarket = true});
    box->name = "opacity";
    box->centreMessage(title.empty() ? TextLibrary::LARGE : TextLibrary::NORMAL);
    ManageMessageBox::addMsgBoxToStage(box);
    return box;
}

void FormMessage::failed(const Text& text) { show(TextIDs::getText(TextIDs::RegisterFailed), text); }

Text FormMessage::reasonOf(const Answer& answer, const TextID& otherwise) {
    const Text message = answer["message"];
    return message.empty() ? TextIDs::getText(otherwise) : LanguageTranslatedText::getTextByID(message);
}

void FormMessage::runWaiting(const Ref<BaseServer>& call, const Call& answered) {
    auto waiting = make<Waiting>();
    waiting->box = show(TextIDs::getText(TextIDs::Loading), TextIDs::getText(TextIDs::PleaseWait));
    call->whenLost = Call{hold(waiting), &Waiting::ended, call->whenLost};
    call->runServerCall({hold(waiting), &Waiting::ended, answered});
}
