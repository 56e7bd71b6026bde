#include "ui/services/manage_message_box.h"

#include "core/global.h"
#include "core/report.h"
#include "ui/services/message_box.h"

#include <deque>

namespace {

// The open message box. Clearing the stage removes the box, but doesn't reset this variable. So use
// `isBoxShown` to find out whether a box is open.
OfPlay<Ref<MessageBox>> theMsgBox;
OfPlay<std::deque<Ref<MessageBox>>> messageBoxQueue;
OfPlay<Text> textOfClosed;
OfPlay<Weak<Display>> focusBehind; // gets the focus back when the box closes

bool isBoxShown() { return theMsgBox && theMsgBox->stage; }

void show(const Ref<MessageBox>& box) {
    theMsgBox = box;
    focusBehind = Global::stage->focus();
    Global::stage->setFocus({});
    Global::stage->addChild(box);
    box->resize(); // the window may have changed its size while the box was waiting
    box->listenForEnter();
}

void choose(const Callback& next) {
    if (theMsgBox) theMsgBox->onClose = next;
    ManageMessageBox::removeMessageBoxFromStage();
}

} // namespace

void ManageMessageBox::ask(const Text& title, const Text& question, const std::vector<Choice>& choices,
                           MessageBoxOptions options) {
    for (const Choice& choice : choices) {
        ButtonData& button = options.buttons.emplace_back();
        button.ButtonText = choice.label;
        button.ButtonSizeWidth = 190;
        button.ButtonSizeHeight = 35;
        button.toolTipData = {choice.tip, ToolTipData::BOTTOM};
        button.ButtonOnClick = {&choose, choice.next};
        if (!choice.next) options.cancelButton = int(options.buttons.size()) - 1;
    }
    options.runOnEnter = 0;
    addMsgBoxToStage(title, question, options);
}

void ManageMessageBox::addMsgBoxToStage(const Text& title, const Text& message,
                                        const MessageBoxOptions& options) {
    addMsgBoxToStage(make<MessageBox>(title, message, options));
}

void ManageMessageBox::addMsgBoxToStage(const Ref<MessageBox>& box) {
    if (isBoxShown())
        messageBoxQueue.push_back(box);
    else
        show(box);
}

void ManageMessageBox::removeMessageBoxFromStage() {
    if (!theMsgBox) return;
    // Remove the box before its `onClose` runs, because `onClose` may show another box or call this function
    // again.
    const Ref<MessageBox> closed = theMsgBox;
    theMsgBox = nullptr;
    textOfClosed = closed->getText();
    closed->removeFromParent();
    if (Ref<Display> behind = focusBehind) Global::stage->setFocus(behind);
    guarded("UI.ManageMessageBox", "removeMessageBoxFromStage", [&] { closed->onClose(); });
    if (messageBoxQueue.empty() || isBoxShown()) return;
    auto next = messageBoxQueue.front();
    messageBoxQueue.pop_front();
    show(next);
}

Text ManageMessageBox::getMessageBoxText() { return theMsgBox ? theMsgBox->getText() : textOfClosed; }
