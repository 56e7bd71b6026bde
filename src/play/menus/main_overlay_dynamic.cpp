#include "play/menus/main_overlay_dynamic.h"

#include "analytics/analytic_data.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "platform/tween.h"
#include "play/conversation/character_bio.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/menus/corner_buttons.h"
#include "play/ui/play_ui.h"
#include "sleuths/model/sleuth_instance.h"

#include <numbers>

using namespace PlayUI;

namespace {

constexpr auto REPORTER = "UI.MainOverlayDynamic";
constexpr double MAIN = MainOverlayDynamic::mainButtonSize, SUB = MainOverlayDynamic::subButtonSize;
constexpr double SLIDE_SECONDS = 0.25;

bool isShown(const char* buttonName) { return !((*Global::sleuthToPlayAs).*HideFlags::flagOf(buttonName)); }

// Returns where the middle of a small button is in its open menu, measured from the point `middleOfFan`. The
// buttons of a menu form an arc around this point, on the side towards the middle of the screen.
Point placeInFan(const CornerMenu& menu, const CornerButton& row) {
    const auto index = std::ranges::count_if(std::span(cornerButtons.data(), &row), [&](const auto& before) {
        return Text(before.menu) == row.menu;
    });
    const double degrees =
        (menu.isRight == menu.isBottom ? -45 : -135) + double(index) * (menu.isRight ? -45 : 45);
    const double radians = degrees * std::numbers::pi / 180, radius = MAIN * 2 / 3;
    return {radius * std::cos(radians), radius * std::sin(radians)};
}

Point middleOfFan(const CornerMenu& menu, Point mainCorner) {
    return {mainCorner.x + (menu.isRight ? 0.2 : 0.8) * MAIN,
            mainCorner.y + (menu.isBottom ? 0.2 : 0.8) * MAIN};
}

// Returns the label of a small button. Only a touch screen shows these labels, because the player has no
// mouse pointer there for showing tooltips.
Ref<Display> labelOf(const CornerButton& row) {
    auto plate = make<Display>();
    plate->name = Text("sub_nameOf_") + row.name;
    plate->mouseEnabled = plate->mouseChildren = false;
    auto words = printed(TextIDs::getText(row.toolTip), font(TextLibrary::NORMAL, IVORY));
    const Rect box{0, 0, words->width() + 12, words->height() + 4};
    plate->drawRoundRect(box, 5, {.fill = NIGHT, .opacity = 0.9});
    putInMiddle(*plate, words, box);
    return plate;
}

// Returns the position of a small button's label, which must not cover any other button. Usually the label is
// beside its button, on the side towards the middle of the screen.
//
// The small buttons of an open menu form an arc around a point, which the function `middleOfFan` returns.
// `inFan` is the middle of the button, measured from this point. The returned position is the top left corner
// of the label, measured from the same point.
Point placeOfLabel(const Display& plate, const CornerMenu& menu, Point inFan) {
    constexpr double NEAR = 20, BEYOND = 64;
    const double inwards = menu.isRight ? -inFan.x : inFan.x, outwards = menu.isBottom ? -1 : 1;
    const double width = plate.width(), height = plate.height();
    if (inwards < -NEAR) // "Solve the case", or the notebook's button for clues
        return {inFan.x + (menu.isRight ? SUB / 2 - width : -SUB / 2),
                inFan.y + outwards * (BEYOND + height / 2) - height / 2};
    const double beside = SUB / 2 + (inwards > NEAR ? 2 : -4);
    return {menu.isRight ? inFan.x - beside - width : inFan.x + beside,
            inFan.y + (inwards > NEAR ? 0 : outwards * (SUB / 2 - 8)) - height / 2};
}

Point underMainButton(Point mainCorner) { return {mainCorner.x + MAIN / 4, mainCorner.y + MAIN / 4}; }

void slide(const Ref<Display>& button, Point to, Easing easing, const Callback& ended = {}) {
    tween(button, Property::x, button->x(), to.x, SLIDE_SECONDS, easing);
    tween(button, Property::y, button->y(), to.y, SLIDE_SECONDS, easing, ended);
}

} // namespace

void MainOverlayDynamic::bounds(double width, double height) {
    guarded(REPORTER, "bounds", [&] {
        name = "mainOverlay";
        sizeWidth = width;
        sizeHeight = height;
        retractSubButtons();
        if (mainSprite) removeChild(mainSprite);
        mainSprite = make<Display>();
        mainSprite->name = "mainSprite";
        addChild(mainSprite);
        if (!btnsDisabled) createMainButtons();
        drawArrows();
        positionEndGameOverlay();
        layOutCharBio();
        raiseWindow();
    });
}

// Moves the window of an entity above the corner buttons. A window beside a list can reach into a corner of
// the screen, and the button there would cover the window's close button.
void MainOverlayDynamic::raiseWindow() {
    if (const auto window = childNamed(ENTITY_WINDOW)) window->moveToTop();
}

void MainOverlayDynamic::positionEndGameOverlay() {
    if (!veil) return;
    if (auto screens = Global::mainScreenDynamic->subDisplays(); !screens.empty())
        screens.back()->moveToTop(); // the solve screen
    veil->setSize(Global::stage->stageWidth, Global::stage->stageHeight);
}

void MainOverlayDynamic::disableButtons() {
    btnsDisabled = true;
    layOutAgain();
}

void MainOverlayDynamic::enableButtons() {
    if (std::exchange(btnsDisabled, false)) layOutAgain();
}

void MainOverlayDynamic::refreshButtons() {
    if (!btnsDisabled) createMainButtons();
}

void MainOverlayDynamic::hideGUI() {
    for (const auto& button : mainSprite->children()) button->setVisible(false);
}

// --- the buttons ---

Point MainOverlayDynamic::cornerOf(const CornerMenu& menu) const {
    const double inset = UIThemeController::MAIN_PADDING + frameThickness();
    return {menu.isRight ? sizeWidth - MAIN - inset : inset,
            menu.isBottom ? sizeHeight - MAIN - inset : inset};
}

void MainOverlayDynamic::createMainButtons() {
    for (const CornerMenu& menu : cornerMenus) {
        mainSprite->removeChildNamed(menu.name);
        ButtonData data = pictureButtonData(
            theme().*menu.picture, {}, MAIN, {this, &MainOverlayDynamic::mainButtonOnClick, &menu},
            {TextIDs::getText(menu.toolTip), menu.isRight ? ToolTipData::LEFT : ToolTipData::RIGHT});
        data.IsACircularButton = data.hasFrame = true;
        data.ButtonHighlightAndDefaultColor = int(theme().personBkgrdColour);
        if (menu.picture == &UIThemeController::sleuthFrameImage)
            data.ButtonServerImage = Global::currentSleuthProfileImg;
        auto button = make<Button>(data);
        button->name = menu.name;
        button->clicksOnce = true; // or the second click of a double click would close the menu again
        button->setVisible(isShown(menu.name));
        put(*mainSprite, button, cornerOf(menu).x, cornerOf(menu).y);
    }
}

Ref<Display> MainOverlayDynamic::subButton(const CornerButton& row) {
    auto button = roundButton(theme().*row.picture, theme().*row.hoverPicture, SUB,
                              {this, &MainOverlayDynamic::subButtonOnClick, &row},
                              {TextIDs::getText(row.toolTip), row.toolTipSide});
    button->name = row.name;
    button->setVisible(isShown(row.menu) && isShown(row.name));
    if (row.isOff()) button->setOpacity(0.5);
    return button;
}

// Returns the place of a small button's label while its menu is open.
Rect MainOverlayDynamic::boxOfLabel(const CornerButton& row) const {
    const CornerMenu& menu = *std::ranges::find_if(
        cornerMenus, [&](const CornerMenu& each) { return Text(row.menu) == each.name; });
    const auto plate = labelOf(row);
    const Point middle = middleOfFan(menu, cornerOf(menu)),
                place = placeOfLabel(*plate, menu, placeInFan(menu, row));
    return {middle.x + place.x, middle.y + place.y, plate->width(), plate->height()};
}

// --- opening and closing ---

void MainOverlayDynamic::mainButtonOnClick(const CornerMenu* menu) {
    if (openMenu == menu) return; // this click will also reach the stage, and close the menu
    retractSubButtons();
    displaySubButtons(*menu);
}

void MainOverlayDynamic::displaySubButtons(const CornerMenu& menu) {
    sendAnalytics(*menu.record, 0, menu.tag);
    const Point corner = cornerOf(menu), start = underMainButton(corner);
    const Point middle = middleOfFan(menu, corner);
    auto open = [&](const Ref<Display>& display, Point place) {
        mainSprite->removeChildNamed(display->name); // the same button may still be sliding back
        slide(put(*mainSprite, display, start.x, start.y), place, Easing::strongOut);
        openButtons.push_back(display);
    };
    for (const CornerButton& row : cornerButtons) {
        if (Text(row.menu) != menu.name) continue;
        const Point inFan = placeInFan(menu, row);
        const auto button = subButton(row);
        open(button, {middle.x + inFan.x - SUB / 2, middle.y + inFan.y - SUB / 2});
        if (!Fingertip::isTouch || !button->isVisible()) continue;
        const auto plate = labelOf(row);
        plate->setOpacity(button->opacity());
        const Rect box = boxOfLabel(row);
        open(plate, {box.x, box.y});
    }
    mainSprite->childNamed(menu.name)->moveToTop();
    mainSprite->moveToTop(); // or an open window could cover the buttons
    openMenu = &menu;
    Global::stage->on("click", {this, &MainOverlayDynamic::closeMenu, openMenu});
    drawArrows();
}

void MainOverlayDynamic::retractSubButtons() {
    if (!openMenu) return;
    Global::stage->off("click", {this, &MainOverlayDynamic::closeMenu, openMenu});
    const Point end = underMainButton(cornerOf(*std::exchange(openMenu, nullptr)));
    for (const auto& button : std::exchange(openButtons, {}))
        slide(button, end, Easing::strongIn, {this, &MainOverlayDynamic::retractFinished, button.get()});
    raiseWindow();
}

void MainOverlayDynamic::retractFinished(Display* button) {
    button->removeFromParent();
    drawArrows();
}

// Runs at the first click after `menu` has opened, wherever the player clicks. Closes the menu, unless the
// click has already opened another menu.
void MainOverlayDynamic::closeMenu(const CornerMenu* menu) {
    if (openMenu == menu) retractSubButtons();
}

void MainOverlayDynamic::subButtonOnClick(const CornerButton* row) {
    // Ignore a button that is still sliding back, because its menu has been closed.
    if (!openMenu || Text(row->menu) != openMenu->name) return;
    retractSubButtons();
    if (row->record) sendAnalytics(*row->record, 0, row->tag);
    MapAtClick before;
    if (auto map = GameMap::shown())
        before = {map->currentMapID, map->MapScaleX, {map->MapPositionX, map->MapPositionY}};
    if (!row->isOff()) makeRoomFor(row->opens);
    const auto beforeHook = children();
    if (row->hook != CornerButton::NO_HOOK && !MainScreenDynamic::runHook(row->hook)) return;
    const auto afterHook = children();
    row->action(before);
    for (const auto& display : afterHook)
        if (display->parent == this && display != mainSprite && !std::ranges::count(beforeHook, display))
            display->moveToTop();
}

void MainOverlayDynamic::makeRoomFor(Opens opens) {
    const auto screen = Global::mainScreenDynamic;
    const bool isList = opens == Opens::list || opens == Opens::notes;
    screen->clearAboveSlot(isList && !Fingertip::isTouch);
    if (opens == Opens::notes) screen->clearControlsFromOverlay();
    if (opens != Opens::panel && opens != Opens::map) screen->removeSubDisplayOfOverlay();
}
