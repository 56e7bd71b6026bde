// A one-line text input, for example for a name or a password.
//
// On a phone, a larger field floats over the screen while the player types, and the input shows the same
// text.
#pragma once

#include "core/lifetime.h"
#include "text/text_library.h"
#include "ui/controls/caret.h"
#include "ui/controls/control.h"
#include "ui/controls/native_text.h"

// Sends ControlEvent::INPUT_KEYDOWN after each key and each paste, SUBMIT at Enter, and INPUT_TABDOWN at Tab.
// On a phone there is no INPUT_KEYDOWN, and Enter only submits if there is a text.
class Input : public Control {
public:
    static constexpr unsigned TEXT = 0, PASSWORD = 1; // shown as typed, or as dots
    // The colour schemes: BLACK is white text on dark grey, WHITE is black text on white, and BLUE has the
    // store's colours.
    static constexpr unsigned BLACK = 0, WHITE = 1, BLUE = 2;

    // `maxLength` is the largest number of characters that can be typed on a desktop; 0 means no limit.
    // Pasted texts and phones have no limit. `blackOrWhite` is the colour scheme, and `font` replaces the
    // scheme's font. `defaultText` is a placeholder for an empty input.
    void build(unsigned mode, double x, double y, double width, double height, int maxLength = 0,
               const Ref<TextFont>& font = {}, unsigned blackOrWhite = BLACK, const Text& defaultText = "");

    Text text() const { return textOf(inputText); }
    void setText(const Text& text);
    void clear() { setText(""); }

    // A disabled input shows its text, but the player can't change it.
    void enable();
    void disable();

    void handlePasteText(const Text& text);

    // Returns the text with straight quotation marks, which are the only ones on a keyboard. Phones insert
    // curly ones by themselves.
    static std::u32string withStraightQuotes(std::u32string text);

protected:
    void onActive() override;
    void onKeyDown(KeyEvent& event) override;
    void onMouseClick(PointerEvent& event) override;
    bool isPart(const Display* display) const override;

private:
    struct Colours;
    static const Colours colourSchemes[];

    void renderBorder();
    void renderText();
    double widthOf(size_t from, size_t to) const;
    // Returns how many characters of the text are to the left of `x`, a position in the text layer. A
    // character counts if its left edge (`part` is 0), its middle (0.5) or its right edge (1) is to the left
    // of `x`.
    size_t charactersBefore(double x, double part) const;
    double textTop() const;

    void editByKey(const KeyEvent& event);
    void edited();
    void insert(std::u32string added);
    void placeCursor(size_t index);
    void showCursor();

    void takeFocus(FocusEvent& event);
    void openNativeText();
    void closeNativeText();
    void nativeText_Change();
    void onNativeKeyDown(KeyEvent& event);
    void onNativeTextFocusOut(FocusEvent& event);

    unsigned mode = TEXT;
    const Colours* colours = nullptr;
    Ref<TextFont> font;
    // Returns a typed or pasted text as the input accepts it. Curly quotation marks are replaced with
    // straight ones, and characters that the font can't show are removed. Do this in the same way on every
    // device. Otherwise a password that was chosen on a phone might not work on a computer.
    std::function<std::u32string(std::u32string)> filterTyped;
    size_t maxLength = 0;
    bool isEnabled = true;

    std::u32string inputText;
    size_t cursorIndex = 0; // number of characters before the caret
    double scrolled = 0;    // width of the text that is hidden beyond the left edge
    double radius = 0;      // of the dots that hide a password

    Ref<Display> placeholder, textLayer;
    Ref<Caret> cursor;
    Ref<NativeText> nativeText; // floats over the screen while the player types on a phone
};

namespace Global {

// The input into which `pasteContent` inserts the clipboard's text: the one in which Ctrl+V was pressed last.
// `pasteContent` runs when the stage sends "paste", after the press of Ctrl+V.
inline OfRun<Weak<Input>> currentInput;
void pasteContent();

} // namespace Global
