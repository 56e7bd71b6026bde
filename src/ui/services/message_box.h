// A message box: a dark layer over the whole stage, and in its middle a box with a title, a message that can
// scroll, and buttons. A click on the dark layer closes the box, unless the box asks a question or has a text
// field. Use ManageMessageBox to show one.
#pragma once

#include "core/screen_contracts.h"
#include "platform/text_field.h"
#include "ui/services/manage_message_box.h"

class MessageBox : public Display, public MarketPlaceModulesInterface {
public:
    void build(const Text& title, const Text& message, const MessageBoxOptions& options);

    // Draws the dark layer over the whole stage, and moves the box to its middle. Call this after the stage's
    // size has changed.
    void resize();
    void MarketPlaceModuleResize(double, double) override { resize(); }
    // Lets Enter press a button of this box. Called when the box is shown.
    void listenForEnter();
    Text getText() const;

    Text title, message;
    Callback onClose;

    // Moves a short message to the middle of the box, in the font size `size`. If the message needs more than
    // four lines or doesn't fit into the box, tries the normal size. If that is too large as well, does
    // nothing.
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
    void updateHint() { hint->setVisible(textField->text().empty()); }
    void copy();
    void clickedBeside(Event& event);
    void keepEnter(KeyEvent& event);
    void pressEnter();

    MessageBoxOptions options;
    double width = 0, height = 0;
    double line = 0, inset = 0; // thickness of the frame; distance from the box's edge to its content
    double titleBottom = 0, buttonsHeight = 0;
    double leftWidth = 0, rightWidth = 0; // widths that the pictures at the sides take from the message
    Ref<Display> printedMessage;
    Ref<Display> box;
    Ref<TextField> textField;
    Ref<Display> hint; // explains the text field while it is empty
    Callback enterDefault;
};
