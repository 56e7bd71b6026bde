// The arrows with which a story's tutorial points at the corner buttons.
#include "platform/fingertip.h"
#include "play/menus/corner_buttons.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/notices/tutorial_message_box.h"
#include "ui/controls/arrow.h"

#include <numbers>

namespace {

constexpr double MAIN = MainOverlayDynamic::mainButtonSize, SUB = MainOverlayDynamic::subButtonSize;

// A story's script can show an arrow at a button, for example at "sub_journal". The game also accepts the
// names of two buttons that it doesn't have, because stories on other servers may use them:
// - "sub_office": the arrow points at the inventory's button.
// - "main_relations": the arrow points at the place of the directory's button, even while its menu is closed.
constexpr auto OFFICE = "sub_office", INVENTORY = "sub_inventory", RELATIONS = "main_relations",
               DIRECTORY = "sub_locationDirectory";
constexpr ArrowPlace RELATIONS_ARROW{{0.8, 0.5}, {1.5, 1.5}, 185, 135};

template <class Row> const Row* named(std::span<const Row> rows, const Text& name) {
    auto row = std::ranges::find_if(rows, [&](const Row& each) { return name == each.name; });
    return row == rows.end() ? nullptr : &*row;
}

const CornerButton* buttonNamed(const Text& name) {
    return named(cornerButtons, name == OFFICE ? INVENTORY : name);
}

// Returns the menu to which a button belongs. `target` is the name that scripts use for the button. Null if
// there is no such button.
const CornerMenu* menuOf(const Text& target) {
    const auto button = buttonNamed(target == RELATIONS ? DIRECTORY : target);
    return named(cornerMenus, button ? Text(button->menu) : target);
}

// Returns the position of an arrow's tip on the MainOverlayDynamic, which contains the corner menus. With
// this arrow, a tutorial points at a small button of `menu`. `mainCorner` is the top left corner of the main
// button, which opens the menu.
Point placeOf(const ArrowPlace& arrow, const CornerMenu& menu, Point mainCorner) {
    // `arrow.middle` is measured from the main button. Only for the menu at the top left, it is measured from
    // the top left corner of the MainOverlayDynamic.
    const Point origin = menu.isRight || menu.isBottom ? mainCorner : Point{};
    const double radians = arrow.degrees * std::numbers::pi / 180;
    return {origin.x + MAIN * (arrow.middle.x + arrow.radius.x * std::cos(radians)),
            origin.y + MAIN * (arrow.middle.y + arrow.radius.y * std::sin(radians))};
}

} // namespace

void MainOverlayDynamic::pointArrowAt(const Text& buttonName) {
    if (!menuOf(buttonName)) return; // there is no such button: `drawArrowAt` would crash
    arrowTargets.insert(buttonName);
    drawArrows();
}

// Removes a tutorial's arrow from a button, and usually also the arrows that go with it:
// - For a small button, this is the arrow at the main button that opens its menu.
// - For a main button, these are the arrows at the small buttons in its menu.
// - Scripts can use two names for some buttons. For example, the directory's button is "main_relations" or
//   "sub_locationDirectory". The arrows for both names are removed together.
void MainOverlayDynamic::takeArrowFrom(const Text& buttonName) {
    std::erase_if(arrowTargets, [&](const Text& target) {
        const auto button = buttonNamed(target), taken = buttonNamed(buttonName);
        return target == buttonName || (button && (button == taken || buttonName == button->menu)) ||
               (taken && target == taken->menu) || (buttonName == DIRECTORY && target == RELATIONS) ||
               (buttonName == RELATIONS && target == DIRECTORY);
    });
    drawArrows();
}

void MainOverlayDynamic::drawArrows() {
    if (arrows) arrows->removeFromParent();
    arrows = make<Display>();
    arrows->name = "cornerArrows";
    arrows->mouseEnabled = arrows->mouseChildren = false;
    // While the menus are off, draw no arrows: they would point at nothing, and cover the screen that has
    // switched the menus off.
    if (!btnsDisabled)
        for (const Text& target : arrowTargets) drawArrowAt(target);
    if (arrows->children().empty()) return;
    // Put the arrows above any tutorial box, because the tutorial may be about the corner buttons.
    const auto& layers = children();
    size_t place = size_t(std::ranges::find(layers, mainSprite) - layers.begin()) + 1;
    for (size_t i = place; i < layers.size(); ++i)
        if (as<TutorialMessageBox>(layers[i])) place = i + 1;
    addChildAt(arrows, place);
}

// Draws the arrow for one button. If the story has hidden the button, the arrow points at its empty place.
void MainOverlayDynamic::drawArrowAt(const Text& target) {
    const auto menu = menuOf(target);
    const Point corner = cornerOf(*menu);
    if (target == RELATIONS)
        return placeArrow(DIRECTORY, placeOf(RELATIONS_ARROW, *menu, corner), RELATIONS_ARROW.angle);
    const auto button = buttonNamed(target);
    // While a menu is closed, point at its main button, because the player has to open the menu first.
    if (!button || openMenu != menu)
        return placeArrow(menu->name,
                          {corner.x + MAIN * menu->arrowPlace.x, corner.y + MAIN * menu->arrowPlace.y},
                          menu->arrowAngle);
    if (!Fingertip::isTouch)
        return placeArrow(button->name, placeOf(button->arrow, *menu, corner), button->arrow.angle);

    // On a touch screen, each small button has a label. Usually, put the arrow beside the label, on the side
    // towards the middle of the screen.
    const Rect box = boxOfLabel(*button);
    const double middle = box.y + box.height / 2;
    // Put the arrow for the lowest button of the notebook's menu to the left of this button. To the right of
    // the button's label, the arrow could cover the location panel.
    if (menu->isBottom && middle > corner.y + MAIN / 2)
        return placeArrow(button->name, {box.x - SUB, middle}, Arrow::LEFT_OF);
    if (menu->isRight) return placeArrow(button->name, {box.x, middle}, Arrow::LEFT_OF);
    if (box.x > corner.x + MAIN / 2) return placeArrow(button->name, {box.right(), middle}, Arrow::RIGHT_OF);
    // Only two buttons are left to handle: "Clues" in the menu at the bottom left, and "Solve the case" in
    // the menu at the top left. Put the arrow above or below their labels, because the label of another
    // button is to the right.
    placeArrow(button->name, {box.x + box.width / 2, menu->isBottom ? box.y : box.bottom()},
               menu->isBottom ? Arrow::ABOVE : Arrow::BELOW);
}

// Adds an arrow at a button, unless the button has one already. For example, two small buttons of a closed
// menu share one arrow at the menu's main button.
void MainOverlayDynamic::placeArrow(const Text& buttonName, Point place, int angle) {
    const Text arrowName = "arrowAt_" + buttonName;
    if (arrows->childNamed(arrowName)) return;
    auto arrow = make<Arrow>(int(place.x), int(place.y), angle);
    arrow->name = arrowName;
    arrows->addChild(arrow);
}
