// One modal window: a layer over the stage, and in its middle a title, a text that scrolls, and buttons.
// ManageMessageBox makes and shows them.
#pragma once

#include "platform/textfield.h"
#include "ui/services/managemessagebox.h"

class MessageBox : public Display {
public:
    void build(const Text& title, const Text& message, const MessageBoxOptions& options);

    // Covers the whole stage again, with the box in its middle.
    void resize();
    // Enter presses its button from now on.
    void armEnter();
    Text getText() const;

    Call onClose;

private:
    void drawBox();
    void drawTitle();
    void drawButtons();
    void drawMessage();
    double contentHeight() const;
    void addCloseButton(double barWidth);
    void addCopyButton();
    void addTextField();
    void copy();
    void keepEnter(KeyEvent& event);
    void pressEnter();

    Text title, message;
    MessageBoxOptions options;
    double width = 0, height = 0;
    double line = 0, padding = 0, inset = 0; // the frame's line, the space within it, and both
    double titleBottom = 0, buttonsHeight = 0;
    Ref<Display> box;
    Ref<TextField> textField;
    Call enterDefault;
};
