// One modal window: a layer over the stage, and in its middle a title, a text that scrolls, and buttons.
// ManageMessageBox makes and shows them.
#pragma once

#include "core/screen_contracts.h"
#include "platform/text_field.h"
#include "ui/services/manage_message_box.h"

class MessageBox : public Display, public MarketPlaceModulesInterface {
public:
    void build(const Text& title, const Text& message, const MessageBoxOptions& options);

    // Covers the whole stage again, with the box in its middle.
    void resize();
    void MarketPlaceModuleResize(double, double) override { resize(); }
    // From now on Enter presses its button, and Tab leads to nothing behind it.
    void takeKeys();
    Text getText() const;

    Text title, message;
    Callback onClose;

    // A message of a few lines moves to the middle, in letters of this size.
    void centreMessage(unsigned size);

private:
    void growForMessage(double buttonHeight);
    void drawBox();
    void drawTitle();
    void drawButtons();
    void drawMessage();
    double contentWidth() const { return width - 2 * inset - leftWidth - rightWidth; }
    double contentHeight() const;
    double addSidePicture(const Ref<Bitmap>& bitmap, const Text& path, bool isRight);
    void addCopyButton();
    void addTextField();
    void fieldChanged() { hint->setVisible(textField->text().empty()); }
    void copy();
    void keepEnter(KeyEvent& event);
    void pressEnter();

    MessageBoxOptions options;
    double width = 0, height = 0;
    double line = 0, inset = 0; // the frame's line; that and the space within it
    double titleBottom = 0, buttonsHeight = 0;
    double leftWidth = 0, rightWidth = 0; // what the side pictures take
    Ref<Display> printed;                 // the message
    Ref<Display> box;
    Ref<TextField> textField;
    Ref<Display> hint; // in the empty field
    Callback enterDefault;
};
