// A framed list of texts that can be scrolled. One row can be selected.
//
// The list sends ControlEvent::OPTION_CHANGE when the player selects a row, but not when the code does. For
// rows that are more than a text, use a ScrolledList.
#pragma once

#include "text/text_font.h"
#include "ui/controls/control.h"
#include "ui/controls/ink.h"
#include "ui/controls/scrollbar.h"

class ListBox : public Control {
public:
    void build(double x, double y, double width, double height);

    // Adds a row with the text `display`. While the row is selected, `selectedValue` returns `value`.
    // `filterNeeded` prints the text in the highlight colour. `sortOn(".sort")` sorts the rows by
    // `sortIndex`.
    void addOption(const Text& display, const Text& value, bool filterNeeded = false, int sortIndex = -1);
    // Removes all rows. `selectedValue` still returns what was selected before, and an arrow key reports this
    // value again. Call `selectNothing`, too, if the value has another meaning in the new rows.
    void clearOptions();
    void selectNothing();
    bool IsOptionEmpty() const { return options.empty(); }
    Text selectedValue() const { return selected ? selected->value : Text(); }
    void setSelectedByValue(const Text& value);
    void setSelectedByIndex(size_t index);
    void revealSelection(); // scrolls just far enough to show the selected row
    // Returns how far the list is scrolled. After a redraw, `setOffset` can scroll it to the same position
    // again.
    double offset() const { return scrollbar->rect().y; }
    void setOffset(double offset) { scrollbar->scroll(this->offset() - offset); }
    // Sorts the rows by their texts (".display") or by their sort indices (".sort"). Both are compared as
    // text: 10 comes before 2, and Z before a.
    void sortOn(const Text& identifier);
    void onResize(double width, double height);

protected:
    void onActive() override { renderBorder(); }
    void onRender() override;
    void onMouseClick(PointerEvent& event) override;
    void onMouseOut(PointerEvent& event) override;
    void onKeyDown(KeyEvent& event) override;

private:
    // One option of the list. `display` is its text. `name`, which every Display has, is set to the same
    // text, because ComboBox finds the clicked option by its `name`.
    class Row : public Display {
    public:
        Text display, value, sortKey;
        double rowHeight = 0;
    };

    static constexpr double TOP = 1; // space for the frame's line, above the rows and below them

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
    // Fonts and colours, which `build` takes from the theme.
    Ref<TextFont> font, highlightFont;
    Ink border, body, selectedBody, hoverBody;
};
