// Message boxes: one on the stage at a time, the others wait in the order in which they were asked for.
//
//     ManageMessageBox::addMsgBoxToStage(title, message, {.onClose = {this, &Office::sold}});
#pragma once

#include "ui/controls/button.h"

class MessageBox;

// What differs from a plain box with an OK button.
struct MessageBoxOptions {
    double width = 0, height = 0;       // 0: a share of the stage
    bool isMarket = false;              // the store's look, closed by its "X" or Enter; no OK button
    std::vector<ButtonData> buttons;    // up to four; one that doesn't close the box leaves that to its owner
    int runOnEnter = -1;                // which of them Enter presses
    Callback onClose;                   // once, when the box is closed
    bool hasClipBoardButton = false;    // copies title and message
    bool hasTextField = false;          // for an author to paste a script into
    Ref<Bitmap> leftImage, rightImage;  // beside the message
    Text leftImagePath, rightImagePath; // or from the server
    Ref<Bitmap> background;             // stretched to the box, in place of its colour
};

class ManageMessageBox {
public:
    // A way on that a box offers.
    struct Choice {
        Text label;
        Callback next;
        Text tip;
    };
    static void addMsgBoxToStage(const Text& title, const Text& message,
                                 const MessageBoxOptions& options = {});
    // A box that asks. It closes before the choice is carried out; Enter takes the first one.
    static void ask(const Text& title, const Text& question, const std::vector<Choice>& choices,
                    MessageBoxOptions options = {});
    // For who wants to know its box again.
    static void addMsgBoxToStage(const Ref<MessageBox>& box);
    // Closes the box on the stage and shows the next. For the buttons of boxes.
    static void removeMessageBoxFromStage();
    // What stands in the text field of the box on the stage, or stood there when a choice has closed it.
    static Text getMessageBoxText();
};
