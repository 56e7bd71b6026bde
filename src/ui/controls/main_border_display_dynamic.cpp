/*
 * Frames a panel of a given size with the theme's border pictures. `bounds` empties the display on
 * each call, so it can be called again for a new size. It then draws black strips along the edges
 * and adds the corner and edge pictures as children. Without a theme or its top left corner, no
 * frame is drawn, and the shared `lineWidth` keeps its last value.
 */
#include "ui/controls/main_border_display_dynamic.h"

#include "platform/picture.h"
#include "ui/theme/ui_theme_controller.h"

void MainBorderDisplayDynamic::bounds(double width, double height) {
    name = "mainBorder";
    mouseEnabled = mouseChildren = false;
    removeChildren();
    clearDrawing();
    const auto& theme = Global::UIController;
    if (!theme || !theme->borderTopLeft) return;
    auto widthOf = [](const Ref<Bitmap>& bitmap) { return bitmap ? double(bitmap->width) : 0; };
    auto heightOf = [](const Ref<Bitmap>& bitmap) { return bitmap ? double(bitmap->height) : 0; };
    lineWidth = widthOf(theme->borderLeft);

    drawRect({0, 0, width, height}, {});
    const Paint backing{.fill = 0};
    // With a `lineWidth` of 12, each strip is 6 thick. The width of the left picture decides this
    // for all four sides.
    const double half = lineWidth / 2;
    drawRect({0, 0, half, height}, backing);
    drawRect({0, 0, width, half}, backing);
    drawRect({0, height - half, width, half}, backing);
    drawRect({width - half, 0, half, height}, backing);

    auto add = [&](const Ref<Bitmap>& bitmap, const Rect& place) {
        // A missing bitmap measures 0 and is skipped here. So is an edge without room: in a width
        // of 38, two corners of 20 leave 38 - 40 + 2 = 0.
        if (!bitmap || place.width <= 0 || place.height <= 0) return;
        auto piece = make<Picture>(bitmap);
        piece->moveTo(place.x, place.y);
        piece->setSize(place.width, place.height);
        addChild(piece);
    };
    // The corners keep their size. The edges are stretched between the corners, and overlap each corner by
    // one unit, so that there is no gap.
    const auto &topLeft = theme->borderTopLeft, &topRight = theme->borderTopRight,
               &bottomLeft = theme->borderBottomLeft, &bottomRight = theme->borderBottomRight;
    for (const auto& [corner, isRight, isBottom] :
         {std::tuple(topLeft, 0, 0), {topRight, 1, 0}, {bottomLeft, 0, 1}, {bottomRight, 1, 1}})
        add(corner, {isRight * (width - widthOf(corner)), isBottom * (height - heightOf(corner)),
                     widthOf(corner), heightOf(corner)});
    add(theme->borderLeft,
        {0, heightOf(topLeft) - 1, lineWidth, height - heightOf(topLeft) - heightOf(bottomLeft) + 2});
    add(theme->borderRight,
        {width - widthOf(theme->borderRight), heightOf(topRight) - 1, widthOf(theme->borderRight),
         height - heightOf(topRight) - heightOf(bottomRight) + 2});
    // In a width of 200 with corners of 20, this edge runs from 19 to 181.
    add(theme->borderTop, {widthOf(topLeft) - 1, 0, width - widthOf(topLeft) - widthOf(topRight) + 2,
                           heightOf(theme->borderTop)});
    add(theme->borderBottom,
        {widthOf(bottomLeft) - 1, height - heightOf(theme->borderBottom),
         width - widthOf(bottomLeft) - widthOf(bottomRight) + 2, heightOf(theme->borderBottom)});
}
