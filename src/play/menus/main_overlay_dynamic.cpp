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

// Returns the label of a small button, at its place in the open menu. Only a touch screen shows these labels,
// because the player has no mouse pointer there for showing tooltips.
//
// If a small button is beside the main button, the label is next to the small button, on the side towards the
// middle of the screen. If the small button is below or above the main button, its label is below or above
// it, too.
Ref<Display> labelOf(const CornerButton& row, const CornerMenu& menu, Point mainCorner) {
    constexpr double PADDING = 4, AWAY = SUB / 2 + 2;
    const Point middle = middleOfFan(menu, mainCorner), inFan = placeInFan(menu, row);
    const bool isBeside = (menu.isRight ? -inFan.x : inFan.x) > SUB / 2;

    std::string words = TextIDs::getText(row.toolTip).str();
    // Print several words in two lines, and at most two thirds of the text in the first line. A single line
    // could cover the close button of an open window.
    const size_t space = words.rfind(' ', words.size() * 2 / 3);
    if (space != words.npos) words[space] = '\n';
    const auto letters = font(TextLibrary::NORMAL, IVORY);
    const Rect text = letters->getTextBoundaries(words);
    const double width = text.width + 2 * PADDING, height = text.height + PADDING;
    auto plate = make<Display>();
    plate->name = Text("sub_nameOf_") + row.name;
    plate->drawRoundRect({0, 0, width, height}, 5, {.fill = NIGHT, .opacity = 0.9});
    printCentredLines(plate, letters, words, {PADDING, PADDING / 2, text.width, 0});
    // Let touches a little above and below the words count, too, or a finger could hit the map there.
    const double touched = Fingertip::widened(height);
    plate->drawRect({0, (height - touched) / 2, width, touched}, UNSEEN);

    Point place{inFan.x - width / 2, inFan.y + (menu.isBottom ? -AWAY - height : AWAY)};
    if (isBeside) {
        place = {menu.isRight ? inFan.x - AWAY - width : inFan.x + AWAY, inFan.y - height / 2};
    } else if (!menu.isRight) {
        // In these menus, two small buttons are side by side there. Let their labels meet between them.
        constexpr double BETWEEN = -30;
        place.x = inFan.x < BETWEEN ? std::min(place.x, BETWEEN - 1 - width) : std::max(place.x, BETWEEN + 1);
    }
    plate->moveTo(middle.x + place.x, middle.y + place.y);
    return plate;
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
        button->closesWindow = openMenu == &menu;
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
    return labelOf(row, menu, cornerOf(menu))->measuredInParent();
}

// --- opening and closing ---

void MainOverlayDynamic::mainButtonOnClick(const CornerMenu* menu) {
    if (openMenu == menu) return; // this click will also reach the stage, and close the menu
    retractSubButtons();
    displaySubButtons(*menu);
}

void MainOverlayDynamic::openMenuAt(Point onStage) {
    for (const CornerMenu& menu : cornerMenus)
        if (const auto button = mainSprite->childNamed(menu.name);
            button && button->isVisible() && button->measuredOnStage().contains(onStage))
            mainButtonOnClick(&menu);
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
        const auto label = labelOf(row, menu, corner);
        label->setOpacity(button->opacity());
        label->on("click", {this, &MainOverlayDynamic::subButtonOnClick, &row});
        open(label, {label->x(), label->y()});
    }
    const auto mainButton = mainSprite->childNamed(menu.name);
    mainButton->moveToTop();
    mainButton->closesWindow = true; // so Escape closes the menu
    mainSprite->moveToTop(); // or an open window could cover the buttons
    openMenu = &menu;
    Global::stage->on("click", {this, &MainOverlayDynamic::closeMenu, openMenu});
    drawArrows();
}

void MainOverlayDynamic::retractSubButtons() {
    if (!openMenu) return;
    Global::stage->off("click", {this, &MainOverlayDynamic::closeMenu, openMenu});
    mainSprite->childNamed(openMenu->name)->closesWindow = false;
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
    guarded(REPORTER, "subButtonOnClick", [&] { row->action(before); });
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
