/*
 * Draws the box in one pass from top to bottom: title, text, then the attributes, with each part
 * placed below the measured end of the one before. build() only stores the content and leaves the
 * drawing to bounds(), which can therefore be called again with another width.
 */
#include "sleuths/ui/sleuth_information_tool_tip.h"

#include "core/report.h"
#include "sleuths/ui/attribute_display.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

void SleuthInformationToolTip::build(double width, const Text& title, const Text& text, bool isOfReward,
                                     const Text& professionID) {
    textName = title;
    description = text;
    caseRewards = isOfReward;
    profession = professionID;
    bounds(width, 0);
}

void SleuthInformationToolTip::bounds(double width, double) {
    // Removes the previous drawing first, since drawToolTip() adds a complete new box each time.
    removeChildren();
    guarded("UI.SleuthInformationToolTip", "drawToolTip", [&] { drawToolTip(width); });
}

void SleuthInformationToolTip::drawToolTip(double width) {
    auto box = make<Display>();
    auto title = printed(textName, typewriterFont(TextLibrary::SMALL, 0xFFFFFF), width - 20);
    // Half the title's height serves as the margin throughout: a title 20 high gives 10 above it,
    // above the attributes and below the last part.
    const double margin = std::round(title->height() / 2);
    putInMiddle(*box, title, {0, margin, width, 0});
    auto ink = caseRewards ? typewriterFont(TextLibrary::SMALL, 0xFFFFFF, 225 / 255.0)
                           : typewriterFont(TextLibrary::SMALL, 0xFFE9C9);
    auto text = putInMiddle(*box, printed(description, ink, width - 20), {0, 2 * title->height(), width, 0});
    double bottom = bottomOf(text);
    // "0" stands for no profession. Then, or if the profession has no attributes, `bottom` stays
    // at the end of the text.
    if (const auto values = startingAttributesOf(profession); profession != "0" && !values.empty()) {
        auto grid = attributeGrid(
            values, {.columns = 4, .width = 50, .height = 25, .gapX = 50, .gapY = 12.5, .isValueOnly = true});
        // Align the attributes with the left edge of the text, but keep them inside the box. A short text is
        // centred, so its left edge can be too far to the right for the attributes.
        const double x = std::max(0.0, std::min(text->x(), width - 10 - grid->width()));
        bottom = bottomOf(put(*box, grid, std::floor(x), std::floor(bottom + margin)));
    }
    // The background is drawn last because its height is known only once the content is placed.
    box->drawRect({0, 0, width, bottom + margin}, {.fill = HeaderButton::barButtonColor, .line = BRASS});
    addChild(box);
}
