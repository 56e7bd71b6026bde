// A sheet for notes that works like a typewriter: letters can only be added and deleted at the end of the
// text. After each change, the sheet scrolls to the end.
#pragma once

#include "text/text_library.h"
#include "ui/controls/caret.h"
#include "ui/controls/control.h"
#include "ui/controls/scrollbar.h"

class OldFashionedTypingCtrl : public Control {
public:
    void build(double x = 0, double y = 0, double width = 0, double height = 0,
               const Ref<TextFont>& fontToUse = {});

    Text text() const { return textOf(typed); }
    void setText(const Text& text);

protected:
    void onActive() override;
    void onRender() override;
    void onKeyDown(KeyEvent& event) override;

private:
    Ref<TextFont> font;
    std::u32string typed;
    Ref<Display> page, letters;
    Ref<Caret> cursor;
    Ref<Scrollbar> scrollbar;
};
