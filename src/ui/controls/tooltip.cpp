#include "ui/controls/tooltip.h"

#include "text/text_library.h"

namespace {

struct Position {
    // The triangle with which the bubble points at its button: the two ends of its base, and its tip. These
    // points are fractions of the bubble's size: {0, 0.2} is on the left edge, a fifth of the way down.
    // `tipOffset` then moves the tip, in units: {-20, 0} moves it 20 units to the left.
    Point from, to, tip, tipOffset;
    // These two points say where the bubble's top-left corner is, measured from the button's top-left corner:
    //
    //     x = ofOwner.x * width of the button + ofBubble.x * width of the bubble with its triangle
    //     y = ofOwner.y * height of the button + ofBubble.y * height of the bubble with its triangle
    Point ofOwner, ofBubble;
};

// The triangle of a bubble is `TIP` units long. Its base goes from `Position::from` to `Position::to`. If
// these are the same point, the base extends `HALF_SIDE` units to the left and to the right of this point.
constexpr double TIP = 20, HALF_SIDE = 10;
// One row for each code in ToolTipData, in the order of the codes.
constexpr Position positions[] = {
    // ToolTipData::RIGHT and LEFT
    {{0, 0.2}, {0, 0.7}, {0, 0.45}, {-TIP, 0}, {1.25, 0.5}, {0, -0.5}},
    {{1, 0.2}, {1, 0.7}, {1, 0.45}, {TIP, 0}, {-0.1, 0.5}, {-1, -0.5}},
    // ToolTipData::TOP and BOTTOM
    {{0.5, 1}, {0.5, 1}, {0.5, 1}, {0, TIP}, {0.5, -0.1}, {-0.5, -1}},
    {{0.5, 0}, {0.5, 0}, {0.5, 0}, {0, -TIP}, {0.5, 1.25}, {-0.5, 0}},
    // ToolTipData::TOP_RIGHT and TOP_LEFT
    {{0, 0.3}, {0, 0.8}, {0, 1.1}, {-TIP, 0}, {1.1, 0}, {0, -0.7}},
    {{1, 0.3}, {1, 0.8}, {1, 1.1}, {TIP, 0}, {-0.01, 0}, {-0.9, -0.7}},
    // ToolTipData::BOTTOM_RIGHT and BOTTOM_LEFT
    {{0, 0.3}, {0, 0.8}, {0, -0.1}, {-TIP, 0}, {1.25, 0}, {0, 1.75}},
    {{1, 0.3}, {1, 0.8}, {1, -0.55}, {TIP, 0}, {0, 0}, {-1, 1.2}},
};

} // namespace

void ToolTip::build(const ToolTipData& data, const Display& owner) {
    if (data.ToolTipText.empty()) return;
    auto font = data.toolTipTextFont
                    ? data.toolTipTextFont
                    : TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 255, 255, 70);
    Rect text = font->getTextBoundaries(data.ToolTipText);
    double width = text.width + 15, height = text.height + 7;
    const Paint paint{.fill = data.ToolTipBackgroundColor, .opacity = data.toolTipOpacity};
    drawRoundRect({0, 0, width, height}, 5, paint);
    font->printCentered(Ref<Display>(this), data.ToolTipText, width, height);

    const Position& position = positions[std::min<size_t>(data.ToolTipPosition, std::size(positions) - 1)];
    double spread = position.from == position.to ? HALF_SIDE : 0;
    drawPolygon(
        {{position.from.x * width - spread, position.from.y * height},
         {position.to.x * width + spread, position.to.y * height},
         {position.tip.x * width + position.tipOffset.x, position.tip.y * height + position.tipOffset.y}},
        paint);
    const Rect &around = owner.measured(), &own = measured();
    place = {position.ofOwner.x * around.width + position.ofBubble.x * own.width,
             position.ofOwner.y * around.height + position.ofBubble.y * own.height};
}
