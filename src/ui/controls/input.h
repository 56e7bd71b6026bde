// The client's one-line text field, for names, passwords and search words. On a desktop it takes the keys
// itself. On a phone the player types into the platform's field, which floats over the screen meanwhile, and
// the input shows the same text.
#pragma once

#include "core/lifetime.h"
#include "text/text_library.h"
#include "ui/controls/caret.h"
#include "ui/controls/control.h"
#include "ui/controls/native_text.h"

// Sends "ControlInputKeydown" after each key that it has handled and each paste (desktop), and
// "ControlSubmit" at Enter.
class Input : public Control {
public:
    static constexpr unsigned TEXT = 0, PASSWORD = 1;         // shown as typed, or as dots
    static constexpr unsigned BLACK = 0, WHITE = 1, BLUE = 2; // light on dark, dark on white, the store's

    // 0 stands for no greatest length. Without a font it is that of the colours. The last text is shown,
    // paler, while there is no other.
    void build(unsigned mode, double x, double y, double width, double height, int maxLength = 0,
               const Ref<TextFont>& font = {}, unsigned blackOrWhite = BLACK, const Text& defaultText = "");

    Text text() const { return textOf(inputText); }
    void setText(const Text& text);
    void clear() { setText(""); }

    // A disabled one shows its text and takes none from the player.
    void enable();
    void disable();

    void handlePasteText(const Text& text);

    // Phones write curly quotation marks by themselves, and keyboards have only straight ones.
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
    // Left of a place in the text layer, each with so much of its width.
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
    // What becomes of a text that the player types or pastes. Only what is seen stays, on every device and
    // also behind a password's dots: what has been typed once must fit again everywhere.
    std::function<std::u32string(std::u32string)> filterTyped;
    size_t maxLength = 0;
    bool isEnabled = true;

    std::u32string inputText;
    size_t cursorIndex = 0; // how many characters stand before the caret
    double scrolled = 0;    // how much of the text lies beyond the left edge
    double radius = 0;      // of a password's dots

    Ref<Display> placeholder, textLayer;
    Ref<Caret> cursor;
    Ref<NativeText> nativeText; // while the player types into it
};

namespace Global {

// Where Ctrl+V was pressed last. What the stage is given to paste goes there.
inline OfRun<Weak<Input>> currentInput;
void pasteContent();

} // namespace Global
