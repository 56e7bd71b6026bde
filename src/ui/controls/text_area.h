// A small text editor with several lines, which no screen uses. Links in the text, such as <12,1>John</>,
// are drawn as links.
#pragma once

#include "text/text_library.h"
#include "ui/controls/caret.h"
#include "ui/controls/control.h"

class TextArea : public Control {
public:
    static constexpr unsigned RIGHT = 0, LEFT = 1;

    void build(double x, double y, double width, double height, const Ref<TextFont>& font = {});

    Text text() const { return textOf(unmodText); }
    void setText(const Text& text);
    void clear() { setText(""); }
    void resize(double width, double height);
    // Moves the caret by `amount` characters. If the caret would pass the start of the text, it stops there.
    // If it would pass the end, it doesn't move at all.
    void moveCursor(unsigned direction, size_t amount);

protected:
    void onActive() override;
    void onRender() override;
    void onKeyDown(KeyEvent& event) override;
    void onMouseClick(PointerEvent& event) override;

private:
    void renderBorder();
    std::vector<Point> places() const;
    void copy(KeyEvent& event);
    void paste(Event& event);

    Ref<TextFont> font;
    std::u32string unmodText;
    size_t cursorIndex = 0; // number of characters before the caret

    Ref<Display> textLayer;
    Ref<Caret> cursor;
};
