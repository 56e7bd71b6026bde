#include "sleuths/screens/creation/template_card.h"

#include "core/report.h"
#include "sleuths/look/attribute_display.h"
#include "sleuths/look/sleuth_look.h"
#include "sleuths/screens/texts.h"
#include "text/common_texts.h"
#include "ui/store/picture_tile.h"

using namespace StoreLook;
using namespace SleuthLook;

namespace {

Ref<PictureTile> portraitOf(const Ref<Sleuth>& sleuth, double side) {
    return make<PictureTile>(Sleuth::getSleuthPortrait(sleuth),
                             PictureTile::Look{.width = side, .height = side});
}

} // namespace

void TemplateSleuthDisplay::build(const Ref<Sleuth>& sleuth, double width, double height) {
    sleuthPassed = sleuth;
    name = sleuth->sleuthName;
    sleuth->sleuthAttributeArray = Sleuth::copyTemplateAttribute(sleuth->sleuthID);
    addChild(plate(width, height));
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
    constexpr double CORNER = 12.5, FOR_ATTRIBUTES = 108, LEAST_CELL = 145;
    auto rim = put(*this, make<Display>(), 0, 0);
    rim->drawRoundRect({0, 0, width, height}, CORNER, {.fill = 0xFFFFFF});
    rim->setShadows({{.colour = 0x333333, .opacity = 0.6, .blurX = 20, .blurY = 20, .strength = 2}});
    const double across = 0.965 * width, down = 0.95 * height;
    auto panel = put(*this, make<Display>(), (width - across) / 2, (height - down) / 2);
    panel->drawRoundRect({0, 0, across, down}, CORNER, {.fill = 0x1F3D5C});

    const double side = std::round(std::min(0.5 * height, down - 28 - FOR_ATTRIBUTES));
    const double x = rightOf(put(*panel, portraitOf(sleuth, side), 10, 10)) + 10;
    auto line = put(*panel, printedLine(header, white(TextLibrary::LARGE, 200), across - x), x, 10);
    line->setShadows({{.distance = 4, .angle = 45}});
    const std::pair<TextID, Text> facts[] = {{TextIDs::Gender, sleuth->genderName()},
                                             {TextIDs::Profession, sleuth->sleuthProfessionName()},
                                             {TextIDs::TimePeriod, sleuth->timePeriodName()}};
    auto normal = white(TextLibrary::NORMAL, 200);
    for (const auto& [what, words] : facts)
        line = put(*panel, printedLine(TextIDs::getText(what) + ": " + words, normal, across - x), x,
                   bottomOf(line) + 2);

    const double divider = side + 20, cell = std::max(0.35 * width, LEAST_CELL);
    panel->drawLine({0, divider}, {across, divider}, {.line = 0xFFFFFF, .lineWidth = 2});
    const Rect lower{0.02 * across, divider + 3.5, 0.96 * across, down - side - 27};
    panel->drawRoundRect(lower, CORNER, {.fill = 0x5A7693});
    const double lineHeight = normal->lineHeight();
    put(*panel,
        attributeGrid(sleuth->sleuthAttributeArray, {.columns = 2,
                                                     .width = cell,
                                                     .height = lineHeight,
                                                     .gapX = 0.45 * width - cell,
                                                     .gapY = 0.25 * lineHeight}),
        lower.x + 20, lower.y + 5);
}
