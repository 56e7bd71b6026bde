// A small editor of several lines, for the player's notes. Entity links in its text are drawn as links.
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
    // To the left it stops at the start; a step beyond the end is not taken.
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
    size_t cursorIndex = 0; // how many characters stand before the caret

    Ref<Display> textLayer;
    Ref<Caret> cursor;
};
