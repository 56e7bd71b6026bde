/*
 * Draws the parts from which the views of a story's page are built. The page's code fills a
 * `PageHalf` with a centred column and a bottom row of buttons, and calls `empty` before it can be
 * filled afresh. `ClippedPicture` works in two steps: `build` stores the box and the turn and
 * starts loading, then `pictureLoaded` scales, frames and centres the photo, and reports it.
 */
#include "hub/case_page/page_ui.h"

#include "account/texts.h"
#include "core/loader_utility.h"
#include "platform/shadow.h"

#include <numbers>

using namespace PageUI;

namespace {

constexpr double COLUMN_WIDTH = 280, BOTTOM_BUTTON_WIDTH = 200;

Ref<Button> bookButton(const Text& name, const Text& label, Point size, const Callback& onClick,
                       bool isPlay) {
    auto data = StoreUI::buttonData(
        label, std::max(size.x, MIN_BUTTON_WIDTH), size.y,
        isPlay ? HeaderButton::buttonGraphicPlayInactive : HeaderButton::buttonGraphicInactive,
        isPlay ? HeaderButton::buttonGraphicPlayActive : HeaderButton::buttonGraphicActive, onClick);
    data.ButtonTextSize = isPlay ? TextLibrary::LARGE : TextLibrary::NORMAL;
    if (isPlay) data.setRGB_Hex(HeaderButton::selectedButtonTextColor);
    auto button = make<Button>(data);
    button->name = name;
    return button;
}

} // namespace

void PageUI::drawRule(const Ref<Display>& display, double left, double width, double y) {
    constexpr double DIAMOND = 4;
    // Each arm stops 12 short of the middle, which leaves 8 free on both sides of the diamond. For
    // a width of 200, the arms are 88 long, the opening goes from 88 to 112, and the diamond from
    // 96 to 104.
    const double middle = left + width / 2, arm = width / 2 - 3 * DIAMOND;
    const Paint paint{.fill = PALE_INK, .opacity = 0.6};
    display->drawRect({left, y - 0.5, arm, 1}, paint);
    display->drawRect({left + width - arm, y - 0.5, arm, 1}, paint);
    display->drawPolygon(
        {{middle - DIAMOND, y}, {middle, y - DIAMOND}, {middle + DIAMOND, y}, {middle, y + DIAMOND}}, paint);
}

void PageHalf::build(const Rect& place) {
    // The display itself moves to the place, so `box` starts at (0, 0) and contents use the half's
    // own coordinates.
    box = {0, 0, std::round(place.width), std::round(place.height)};
    moveTo(std::round(place.x), std::round(place.y));
}

// Rules are drawn straight onto the display and aren't children, so removing the children alone
// would leave them behind.
void PageHalf::empty() {
    removeChildren();
    clearDrawing();
}

Ref<Button> PageHalf::button(const Text& buttonName, const Text& label, const Callback& onClick) const {
    return bookButton(buttonName, label, {COLUMN_WIDTH, buttonHeight()}, onClick, false);
}

void PageHalf::addColumn(const std::vector<Ref<Display>>& things) {
    const double gap = isSmall() ? GAP : 2 * GAP;
    // Starting at minus one gap makes up for the gap that the loop adds after the last thing. Four
    // buttons of 48 with gaps of 20 give 252. In a box 700 high, the column then starts at (652 -
    // 10 - 252) / 2 = 195. A column that is too tall starts at 0.
    double height = -gap;
    for (const auto& thing : things)
        if (thing->isVisible()) height += thing->height() + gap;
    double y = std::max(0.0, std::round((bottomRow() - GAP - height) / 2));
    for (const auto& thing : things) {
        // A hidden thing is added too, but takes no space: the next thing gets the same `y`.
        thing->moveTo(std::round((box.width - thing->width()) / 2), y);
        addChild(thing);
        if (thing->isVisible()) y += thing->height() + gap;
    }
}

void PageHalf::addBackButton(const Callback& onClick) {
    const double width = std::min(BOTTOM_BUTTON_WIDTH, (box.width - GAP) / 2);
    auto back = bookButton("back", TextIDs::getText(TextIDs::Back), {width, buttonHeight()}, onClick, false);
    back->closesWindow = true;
    // Back ends half a gap left of the middle, and Play starts half a gap right of it. In a box
    // 500 wide, Back goes from 45 to 245, and Play starts at 255.
    back->moveTo((box.width - GAP) / 2 - width, bottomRow());
    addChild(back);
}

Ref<Button> PageHalf::addPlayButton(const Text& buttonName, const TextID& label, const Callback& onClick) {
    const double width = std::min(BOTTOM_BUTTON_WIDTH, (box.width - GAP) / 2);
    auto play = bookButton(buttonName, TextIDs::getText(label), {width, buttonHeight()}, onClick, true);
    play->moveTo((box.width + GAP) / 2, bottomRow());
    addChild(play);
    return play;
}

void ClippedPicture::build(const Text& path, const Rect& box, double clockwise) {
    moveTo(box.x, box.y);
    room = {0, 0, box.width, box.height};
    turn = clockwise;
    addChild(
        AsyncAssetLoader::fastLoadAsset(path, box.width, box.height, {this, &ClippedPicture::pictureLoaded}));
}

void ClippedPicture::pictureLoaded(const Ref<LoadedPicture>& picture) {
    // RIM is the width of the photo's white edge. CLIP_EDGE is the part of the paper clip's height that is
    // above the photo: 0.3 means 30 percent.
    constexpr double RIM = 5, CLIP_EDGE = 0.3;
    removeChildren();
    // Without a size, the scale below would divide by zero. `sheet` then stays as it was, and
    // "arrived" isn't sent.
    if (picture->width() <= 0 || picture->height() <= 0) return;
    // Scale the picture so that it just fits into its box when it is turned.
    const double angle = turn * std::numbers::pi / 180, cos = std::cos(angle),
                 sin = std::abs(std::sin(angle));
    // A turned picture needs w * cos + h * sin across and w * sin + h * cos down. At 4 degrees,
    // 400 by 600 needs about 441 by 626. In a room of 310 by 410, the scales are 0.68 and 0.64,
    // and the smaller one wins.
    picture->setScale(std::min((room.width - 2 * RIM) / (picture->width() * cos + picture->height() * sin),
                               (room.height - 2 * RIM) / (picture->width() * sin + picture->height() * cos)));
    size = {picture->width(), picture->height()};

    auto print = make<Display>();
    print->drawRect(Rect{0, 0, size.x, size.y}.grown(RIM), {.fill = 0xF8F0DC});
    print->setShadows({{.distance = 4, .angle = 70, .opacity = 0.5, .blurX = 10, .blurY = 10}});
    auto clip = make<Picture>(LoaderUtility::getLoadedImage("PaperClip.png"));
    clip->setScale(std::clamp(0.3 * size.y, 44.0, 80.0) / clip->height());
    clip->moveTo(0.2 * size.x, -RIM - CLIP_EDGE * clip->height());

    sheet = make<Display>();
    for (const Ref<Display>& part : {print, Ref<Display>(picture), Ref<Display>(clip)}) sheet->addChild(part);
    sheet->setRotation(turn);
    addChild(sheet);
    // Measure the picture's middle only after the turn, because the turn shifts it. The sheet then
    // moves by the distance to the room's middle.
    const Point middle = fromStage(sheet->toStage({size.x / 2, size.y / 2}));
    sheet->moveTo(room.width / 2 - middle.x, room.height / 2 - middle.y);
    // Sent last, so that a listener finds `sheet` and `size` ready.
    send("arrived");
}
