/*
 * Draws a box that holds both marks from the start and shows at most one of them, depending on
 * `state`. The current theme sets the look, so it must be loaded before a box is built. A click
 * goes through `clicked` and `toggle` to `show`, the one place that sets `state`. A list stacks
 * such boxes as its children and later reads its answer from them.
 */
#include "ui/controls/check_box.h"

#include "text/reading_size.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/ink.h"
#include "ui/controls/layout.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

using Lines = std::vector<std::pair<Point, Point>>;

// Returns a check mark or a cross: the theme's picture `bitmap`, or a drawing if the theme has no picture.
// The drawing consists of `lines`, whose points are fractions of the box's size.
Ref<Display> markOf(const Ref<Bitmap>& bitmap, double width, double height, const Lines& lines) {
    if (bitmap) {
        auto picture = make<Picture>(bitmap);
        picture->setSize(width, height);
        return picture;
    }
    auto mark = make<Display>();
    for (const auto& [from, to] : lines)
        mark->drawLine({from.x * width, from.y * height}, {to.x * width, to.y * height},
                       {.line = 0x12181F, .lineWidth = width / 8});
    return mark;
}

} // namespace

void CheckBox::build(const Text& text, double x, double y, double width, double height, int initFlag,
                     const Text& data, const Text& fontColor, std::optional<double> textWidth,
                     unsigned textSize) {
    const auto& theme = *Global::UIController;
    const Ink ground = inkOr(theme.checkMarkFillColor, theme.checkMarkFillOpacity, {0xF7ECD2});
    const Ink border = inkOr(theme.checkMarkBorderColor, theme.checkMarkBorderOpacity, {0x8F720C});
    auto box = make<Display>();
    box->drawRoundRect({0, 0, width, height}, 2.5,
                       {.fill = ground.colour,
                        .opacity = ground.opacity,
                        .line = border.colour,
                        .lineWidth = theme.checkMarkBorderOpacity > 0 ? theme.checkMarkBorderThickness : 2,
                        .lineOpacity = border.opacity});
    check = markOf(theme.checkMarkCheckGraphic, width, height,
                   {{{0.2, 0.45}, {0.45, 0.7}}, {{0.4, 0.7}, {0.8, 0.25}}});
    cross = markOf(theme.checkMarkXCrossGraphic, width, height,
                   {{{0.25, 0.25}, {0.75, 0.75}}, {{0.25, 0.75}, {0.75, 0.25}}});
    box->addChild(check);
    box->addChild(cross);
    addChild(box);
    if (!text.empty()) {
        const auto font = Layout::font(textSize, fontColor == "White" ? 0xFFFFFF : 0);
        // Centres the first line of text on the box: with a height of 25 and a line height of 18,
        // 3.5 is rounded to 4. A line higher than the box starts at 0, not above it.
        const double textY = std::max(0.0, std::round((height - font->lineHeight()) / 2));
        font->printWithTextEntities(Ref<Display>(this), text, box->width() + 5, textY, textWidth);
    }
    moveTo(x, y);
    dataThatIsLinked = data;
    show(initFlag);
    on("click", {this, &CheckBox::clicked});
    on("enter", {this, &CheckBox::entered});
    on("leave", {&CursorControl::resetCursorToDefault});
}

// Needs both marks, so `build` calls it only after creating them. Any value other than CHECKED and
// CROSSED hides both.
void CheckBox::show(int newState) {
    state = newState;
    check->setVisible(state == CHECKED);
    cross->setVisible(state == CROSSED);
}

// `enabled` stops only the player's clicks. Code that calls `toggle` directly still changes the
// box.
void CheckBox::clicked() {
    if (enabled) toggle();
}

void CheckBox::entered() {
    if (enabled) CursorControl::changeCursorType("button");
}

// `data` and `flags` need at least as many entries as `texts`, or `at` throws. A box's height
// includes its wrapped text, so a box 40 high at 0 puts the next one at 55.
void CheckBoxList::build(const std::vector<Text>& texts, const std::vector<Text>& data,
                         const std::vector<int>& flags, std::optional<double> textWidth) {
    constexpr double SIZE = 25, BETWEEN = 15;
    double y = 0;
    for (size_t i = 0; i < texts.size(); ++i) {
        auto box = make<CheckBox>(texts[i], 0.0, y, SIZE, SIZE, flags.at(i), data.at(i), "Black", textWidth,
                                  readingSize(TextLibrary::NORMAL));
        addChild(box);
        const double height = box->height();
        // Let the whole line take clicks, not only the words.
        if (textWidth) box->drawRect({0, 0, SIZE + 5 + *textWidth, height}, Layout::UNSEEN);
        y += height + BETWEEN;
    }
}

// Reads the boxes from top to bottom, so the order of the clicks doesn't matter. Every child must
// be a CheckBox.
Text CheckBoxList::DataOfCurrentButton() const {
    Text answer;
    for (const auto& child : children()) {
        auto box = as<CheckBox>(child);
        if (!box->checked()) continue;
        if (answer.isSet()) answer += "_";
        answer += box->returnData();
    }
    return answer;
}
