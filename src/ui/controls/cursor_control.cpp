/*
 * Draws the mouse pointer as an ordinary display in the stage's overlay and hides the system's own
 * pointer, except on phones. `loadCursor` creates this display and connects `followMouse` to the
 * stage, so that its origin stays at the mouse. A change of cursor only swaps the picture inside:
 * `changeCursorType` looks up a name or number, chooses a picture from the hub, the theme or the
 * game's files, and passes it to `show`.
 */
#include "ui/controls/cursor_control.h"

#include "core/global.h"
#include "core/loader_utility.h"
#include "platform/picture.h"
#include "platform/window.h"
#include "ui/controls/header_button.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

using Theme = UIThemeController;

// An entry holds pointers to members of the theme, not pictures, so a lookup reads the theme that
// is current at that moment.
struct CursorType {
    const char* name;
    Ref<Bitmap> Theme::*picture;
    double Theme::*x;
    double Theme::*y;
};

#define CURSOR(name, field)                                                                                  \
    { name, &Theme::field, &Theme::field##OffsetX, &Theme::field##OffsetY }
const CursorType cursorTypes[] = {
    // Stories refer to a cursor by its place in this list, so the order must stay.
    CURSOR("default", UICursor),
    CURSOR("clue", clueCursor),
    CURSOR("move", moveCursor),
    CURSOR("event", eventCursor),
    CURSOR("help", helpCursor),
    CURSOR("button", buttonCursor),
    CURSOR("item", itemCursor),
    CURSOR("location", locationCursor),
    CURSOR("person", peopleCursor),
    CURSOR("resizeVertical", scrollVerticalCursor),
    CURSOR("resizeHorizontal", scrollHorizontalCursor),
    CURSOR("leftToRightDiagonalresize", resizeCursorLeft),
    CURSOR("rightToLefttDiagonalresize", resizeCursorRight),
    CURSOR("text", textCursor),
    CURSOR("left", goLeftCursor),
    CURSOR("right", goRightCursor),
    CURSOR("forward", goForwardCursor),
    CURSOR("turnAround", turnAroundCursor),
    CURSOR("door", doorCursor),
    CURSOR("talk", talkToCursor),
    CURSOR("interact", useInteractCursor),
    CURSOR("search", searchCursor),
    CURSOR("getItem", getItemCursor),
    CURSOR("up", goUpCursor),
    CURSOR("down", goDownCursor),
    CURSOR("sound", playSoundCursor),
};
#undef CURSOR

constexpr Point PLAIN_POINTER{30, 10};

// Accepts a name or a number counted from 1, so "clue" and "2" both give the second entry. Returns
// null if nothing matches.
const CursorType* typeOf(const Text& name) {
    for (size_t i = 0; i < std::size(cursorTypes); ++i)
        if (name == cursorTypes[i].name || name == textOf(int(i + 1))) return &cursorTypes[i];
    return nullptr;
}

} // namespace

// Creates the pointer and makes it follow the mouse. Does nothing if the pointer is already on the stage: the
// game calls this function again when it restarts, for example after a logout.
void CursorControl::loadCursor() {
    if (cursor && cursor->stage) return;
    cursor = make<Display>();
    cursor->name = "cursor";
    // The pointer lies right at the mouse's position, so it would otherwise receive the events
    // meant for the displays below it.
    cursor->mouseEnabled = cursor->mouseChildren = false;
    show(LoaderUtility::getLoadedImage("UICursor.png"), PLAIN_POINTER);
    Global::stage->overlay->addChild(cursor);
    followMouse();
    for (const char* type : {"enter", "move", "leave"}) Global::stage->on(type, {&followMouse});
    hideSystemPointer();
    Global::stage->on("rightPress", {&hideSystemPointer});
}

void CursorControl::hideSystemPointer() {
    if (!Global::isMobile) showSystemPointer(false);
}

void CursorControl::followMouse() {
    const Point pointer = Global::stage->pointerPlace();
    cursor->moveTo(pointer.x, pointer.y);
    cursor->setVisible(!Global::isMobile && Global::stage->hasPointer());
}

void CursorControl::show(const Ref<Bitmap>& picture, Point hotSpot) {
    cursor->removeChildren();
    const auto sign = make<Picture>(picture);
    // With the hot spot (30, 10), the picture moves to (-30, -10), so that its point (30, 10) lies
    // on the mouse.
    sign->moveTo(-hotSpot.x, -hotSpot.y);
    cursor->addChild(sign);
}

void CursorControl::changeCursorType(const Text& cursorName) {
    // Before `loadCursor` there is no display to change, but `setIsMarket` still keeps its flag.
    if (!cursor) return;
    const CursorType* type = typeOf(cursorName);
    bool isButton = type && type->picture == &Theme::buttonCursor;
    // The hub ignores the theme, and every cursor other than the button's gets the same picture.
    // Both pictures have their hot spot in the top left corner.
    if (isMarket) {
        const char* file = isButton ? HeaderButton::defaultActiveCursor : HeaderButton::defaultMarketCursor;
        return show(LoaderUtility::getLoadedImage(file), {});
    }
    // If the theme has no picture for this cursor, use one that comes with the game, so that the player
    // always sees a pointer.
    if (const auto& theme = Global::UIController; theme && type && (*theme).*type->picture)
        return show((*theme).*type->picture, {(*theme).*type->x, (*theme).*type->y});
    if (isButton) return show(LoaderUtility::getLoadedImage("buttonCursor.png"), {});
    show(LoaderUtility::getLoadedImage("UICursor.png"), PLAIN_POINTER);
}

Text CursorControl::getMouseByID(const Text& mouseID) {
    // A result that is not a number counts as 0 and gives "default". The text "18" gives "door"
    // here, while `changeCursorType` takes "18" as "turnAround".
    double place = leadingInteger(mouseID);
    if (std::isnan(place)) place = 0;
    return place >= 0 && place < double(std::size(cursorTypes)) ? Text(cursorTypes[size_t(place)].name) : "";
}

void CursorControl::setIsMarket(bool market) {
    isMarket = market;
    resetCursorToDefault();
}

void showCursorOver(const Ref<Display>& over, const Text& cursorName) {
    over->on("enter", {&CursorControl::changeCursorType, cursorName});
    over->on("leave", {&CursorControl::resetCursorToDefault});
}
