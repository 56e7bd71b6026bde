/*
 * Draws a template as a list row and as an identity card. Both take portrait and facts from the
 * same kind of Sleuth object. The row also fills the sleuth's attribute array, and the card only
 * reads that array, so it has to be filled before the card is built. The card divides its height
 * between an upper part with portrait and texts and a lower part with the attributes, and the size
 * of the portrait decides how much room each gets.
 */
#include "sleuths/screens/creation/template_card.h"

#include "core/report.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/attribute_display.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"
#include "ui/store/picture_tile.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

Ref<PictureTile> portraitOf(const Ref<Sleuth>& sleuth, double side) {
    return make<PictureTile>(Sleuth::getSleuthPortrait(sleuth),
                             PictureTile::Options{.width = side, .height = side});
}

// Returns the texts beside the portrait on an identity card. The header is cut off if it needs more than one
// line. Each fact below it can have several lines.
Ref<Display> wordsOf(const Sleuth& sleuth, const Text& header, double width) {
    auto words = make<Display>();
    auto line = put(*words, printedLine(header, white(TextLibrary::LARGE, 200), width), 0, 0);
    line->setShadows({{.distance = 4, .angle = 45}});
    // Each fact starts 2 below the bottom of the one before it, so a fact that wraps pushes the
    // later ones down.
    for (const auto& [what, fact] : {std::pair(TextIDs::Gender, sleuth.genderName()),
                                     {TextIDs::Profession, sleuth.sleuthProfessionName()},
                                     {TextIDs::TimePeriod, sleuth.timePeriodName()}})
        line =
            put(*words, printed(TextIDs::getText(what) + ": " + fact, white(TextLibrary::NORMAL, 200), width),
                0, bottomOf(line) + 2);
    return words;
}

} // namespace

void TemplateSleuthDisplay::build(const Ref<Sleuth>& sleuth, double width, double height) {
    sleuthPassed = sleuth;
    name = sleuth->sleuthName;
    // This changes the sleuth that was passed in, not a copy of it, so everyone who holds it sees
    // the new attributes.
    sleuth->sleuthAttributeArray = Sleuth::copyTemplateAttribute(sleuth->sleuthID);
    addChild(plate(width, height));
    // The portrait keeps 3 free above and below. On the left it keeps 1% of the width, but at
    // least 3: a row 200 wide gets 3, and one 500 wide gets 5.
    put(*this, portraitOf(sleuth, height - 6), std::max(3.0, std::round(0.01 * width)), 3);
    putInMiddle(*this, printedLine(sleuth->sleuthProfessionName(), white(TextLibrary::NORMAL), 0.75 * width),
                {0.25 * width, 0, 0.75 * width, height});
}

void TemplateSleuthDisplay::AddGlowEffect() { setShadows({PictureTile::GLOW}); }

void TemplateSleuthDisplay::RemoveGlowEffect() { setShadows({}); }

void TemplateCard::build(double width, double height, const Ref<Sleuth>& sleuth, const Text& characterName) {
    name = "card";
    const Text header = characterName.empty() ? TextIDs::getText(TextIDs::IDENTIFICATION) : characterName;
    guarded("UI.TemplateCard", "draw", [&] { draw(width, height, sleuth, header); });
}

void TemplateCard::draw(double width, double height, const Ref<Sleuth>& sleuth, const Text& header) {
    constexpr double CORNER = 12.5, FOR_ATTRIBUTES = 108, LEAST_CELL = 145, LEAST_PORTRAIT = 60;
    auto rim = put(*this, make<Display>(), 0, 0);
    rim->drawRoundRect({0, 0, width, height}, CORNER, {.fill = 0xFFFFFF});
    rim->setShadows({{.colour = 0x333333, .opacity = 0.6, .blurX = 20, .blurY = 20, .strength = 2}});
    // What the panel leaves free shows as a white rim. A card 400 wide has a panel of 386, so the
    // rim is 7 on each side.
    const double panelWidth = 0.965 * width, panelHeight = 0.95 * height;
    auto panel = put(*this, make<Display>(), (width - panelWidth) / 2, (height - panelHeight) / 2);
    panel->drawRoundRect({0, 0, panelWidth, panelHeight}, CORNER, {.fill = 0x1F3D5C});

    // On a narrow card, make the portrait smaller until the texts beside it fit, but not smaller than
    // `LEAST_PORTRAIT`.
    const double largestSide = std::round(std::min(0.5 * height, panelHeight - 28 - FOR_ATTRIBUTES));
    const double headerWidth = std::ceil(white(TextLibrary::LARGE)->getTextBoundaries(header).width);
    // The 30 are three gaps of 10: left of the portrait, between portrait and texts, and right of
    // the texts. With a panel of 386 and a header of 280 the side is 76. std::clamp needs
    // largestSide to be at least LEAST_PORTRAIT; at LEAST_HEIGHT it is 102.
    double side = std::clamp(std::floor(panelWidth - 30 - headerWidth), LEAST_PORTRAIT, largestSide);
    auto words = wordsOf(*sleuth, header, panelWidth - side - 30);
    // Each pass takes 1 from the portrait, gives it to the texts and wraps them again. The limit
    // is largestSide and not the current side, because texts of that height still leave
    // FOR_ATTRIBUTES free below.
    while (side > LEAST_PORTRAIT && words->height() > largestSide)
        words = wordsOf(*sleuth, header, panelWidth - --side - 30);
    put(*panel, portraitOf(sleuth, side), 10, 10);
    put(*panel, words, side + 20, 10);

    const double upper = std::max(side, std::ceil(words->height()));
    const double divider = upper + 20, step = 0.45 * width;
    // `step` is the distance between the starts of the two columns. A card 400 wide has a step of
    // 180 and cells of 145, and one 300 wide has 135 and 131. The cell stays narrower than the
    // step, so the columns don't overlap.
    const double cell = std::max(0.35 * width, std::min(LEAST_CELL, step - 4));
    panel->drawLine({0, divider}, {panelWidth, divider}, {.line = 0xFFFFFF, .lineWidth = 2});
    // The area starts 3.5 below the divider and ends 3.5 above the bottom of the panel.
    const Rect lower{0.02 * panelWidth, divider + 3.5, 0.96 * panelWidth, panelHeight - upper - 27};
    panel->drawRoundRect(lower, CORNER, {.fill = 0x5A7693});
    const double lineHeight = white(TextLibrary::NORMAL)->lineHeight();
    // The two columns together are step + cell wide. They are centred, but start at most 20 from
    // the left: a card 300 wide gives about 6, and one 400 wide gives 20.
    put(*panel,
        attributeGrid(sleuth->sleuthAttributeArray, {.columns = 2,
                                                     .width = cell,
                                                     .height = lineHeight,
                                                     .gapX = step - cell,
                                                     .gapY = 0.25 * lineHeight}),
        lower.x + std::min(20.0, (lower.width - step - cell) / 2), lower.y + 5);
}
