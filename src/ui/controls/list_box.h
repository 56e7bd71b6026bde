// A framed list of texts that scrolls. One row is the selection, once the player or the screen has chosen it.
// Only the player's choice is told, as ControlEvent::OPTION_CHANGE.
#pragma once

#include "text/text_font.h"
#include "ui/controls/control.h"
#include "ui/controls/ink.h"
#include "ui/controls/scrollbar.h"

class ListBox : public Control {
public:
    void build(double x, double y, double width, double height);

    // A text may be highlighted. The sort index is what sortOn(".sort") goes by.
    void addOption(const Text& display, const Text& value, bool filterNeeded = false, int sortIndex = -1);
    // The selection is remembered, though its row is gone.
    void clearOptions();
    bool IsOptionEmpty() const { return options.empty(); }
    Text selectedValue() const { return selected ? selected->value : Text(); }
    void setSelectedByValue(const Text& value);
    void setSelectedByIndex(size_t index);
    void revealSelection(); // scrolls no further than that needs
    // How far it is scrolled, to keep that over a redraw.
    double offset() const { return scrollbar->rect().y; }
    void setOffset(double offset) { scrollbar->scroll(this->offset() - offset); }
    // ".display" or ".sort". Both go by text: 10 comes before 2, and Z before a.
    void sortOn(const Text& identifier);
    void onResize(double width, double height);

protected:
    void onActive() override { renderBorder(); }
    void onRender() override;
    void onMouseClick(PointerEvent& event) override;
    void onMouseOut(PointerEvent& event) override;
    void onKeyDown(KeyEvent& event) override;

private:
    // An option, named after its text.
    class Row : public Display {
    public:
        Text display, value, sortKey;
        double rowHeight = 0;
    };

    static constexpr double TOP = 1; // the frame's line

    void renderBorder();
    void keepWheel(Event& event);
    void rowEntered(Event& event);
    void paint(Row& row);
    void putBelow(Row& row);
    void select(const Ref<Row>& row);
    void tellChoice();

    std::vector<Ref<Row>> options;
    Ref<Row> selected, hovered;
    Ref<Display> rows;
    double rowsHeight = TOP;
    Ref<Scrollbar> scrollbar;
    // From the theme that was in force when it was built.
    Ref<TextFont> font, highlightFont;
    Ink border, body, selectedBody, hoverBody;
};
