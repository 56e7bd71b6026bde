// Shows message boxes, one at a time.
//
//     ManageMessageBox::addMsgBoxToStage(title, message, {.isMarket = true});
//
//     ManageMessageBox::ask(title, question, {{yes, {&submitScript, pasted}}, {no}});
//
// New boxes wait until the open box is closed, and open in the order in which they were requested. But a box
// that is requested by the `onClose` of another box opens first.
#pragma once

#include "ui/controls/button.h"

class MessageBox;

// The options of a message box. If none of them is set, the box has a title, a message and an OK button.
struct MessageBoxOptions {
    double width = 0, height = 0;       // 0: 60 % of the stage's width, and at least 50 % of its height
    bool isMarket = false;              // the store's look, with "X" instead of "OK"; Enter closes the box
    std::vector<ButtonData> buttons;    // up to four, instead of "OK"; `ButtonOnClick` must close the box
    int runOnEnter = -1;                // index of the button for Enter, or -1; ignored with `isMarket`
    int cancelButton = -1;              // index of the button that Escape presses, or -1
    Callback onClose;                   // runs when the box is closed, but not when the stage is cleared
    bool hasClipBoardButton = false;    // adds a button that copies the title and the message
    bool hasTextField = false;          // adds a field into which an author can paste a script
    Ref<Bitmap> leftImage, rightImage;  // pictures beside the message
    Text leftImagePath, rightImagePath; // paths of these pictures, if they come from the server
    Ref<Bitmap> background;             // stretched to the size of the box; replaces its colour
};

class ManageMessageBox {
public:
    // One answer to a question: the label of its button, what runs when the player chooses it, and a tooltip.
    struct Choice {
        Text label;
        Callback next;
        Text tip;
    };
    static void addMsgBoxToStage(const Text& title, const Text& message,
                                 const MessageBoxOptions& options = {});
    // Shows a question with a button for each choice, up to four. A click closes the box and then runs the
    // choice's `next`, but not `options.onClose`. Enter presses the first button, or only closes the box if
    // `isMarket` is set.
    static void ask(const Text& title, const Text& question, const std::vector<Choice>& choices,
                    MessageBoxOptions options = {});
    // Shows a box that the caller has created. Use this if you need the box afterwards.
    static void addMsgBoxToStage(const Ref<MessageBox>& box);
    // Closes the open box, and shows the next waiting box. The buttons of a box call this.
    static void removeMessageBoxFromStage();
    // Returns the text in the text field of the open box. If no box is open, returns the text that was in the
    // last box when it closed.
    static Text getMessageBoxText();
};
