#include "ui/store/input_rows.h"

#include "core/global.h"
#include "ui/controls/store_ui.h"
#include "ui/store/texts.h"

void InputRows::build(const std::vector<Row>& rows, double width, double gap) {
    auto font = StoreUI::font(TextLibrary::NORMAL);
    double left = 0, y = 0;
    for (const Row& row : rows)
        left = std::max(left, font->getTextBoundaries(TextIDs::getText(row.label) + ":").width);
    left += StoreUI::MARGIN;
    for (const Row& row : rows) {
        font->print(Ref<Display>(this), TextIDs::getText(row.label) + ":", 0,
                    y + (ROW_HEIGHT - font->lineHeight()) / 2);
        auto input = StoreUI::inputIn({left, y, width - left, ROW_HEIGHT}, LONGEST_INPUT, "", row.mode);
        input->name = row.label;
        input->setTabIndex(int(inputs.size()));
        addChild(input);
        inputs.push_back(input);
        y += ROW_HEIGHT + gap;
    }
    // Give the first input the focus, but not on a phone. There, the focus would raise the keyboard, and the
    // player wouldn't see the whole form at first.
    if (!Global::isMobile) inputs.front()->on("addedToStage", {this, &InputRows::takeFocus});
}

void InputRows::takeFocus() {
    // A form is also redrawn when the window changes its size. If another screen is open above the form at
    // that moment, that screen keeps the focus.
    if (stage->hasKeys(*this)) inputs.front()->setActive(true);
}

Ref<Display> keyboardNote(double width) {
    auto note = make<Display>();
    if (!Global::isMobile)
        StoreUI::font(TextLibrary::SMALL)
            ->printCentered(note, TextIDs::getText(TextIDs::IntKeyboard), width, 0, false);
    return note;
}
