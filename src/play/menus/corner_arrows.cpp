// The arrows with which a story's tutorial points at the corner buttons.
#include "play/menus/corner_buttons.h"
#include "play/menus/main_overlay_dynamic.h"
#include "ui/controls/arrow.h"

#include <numbers>

namespace {

constexpr double MAIN = MainOverlayDynamic::mainButtonSize;

// Scripts know more names than there are buttons. The office has the inventory's place; the relations are no
// part of a menu, but take the directory's slot.
constexpr auto OFFICE = "sub_office", RELATIONS = "main_relations", DIRECTORY = "sub_locationDirectory";
constexpr ArrowPlace RELATIONS_ARROW{{0.8, 0.5}, {1.5, 1.5}, 185, 135};

template <class Row> const Row* named(std::span<const Row> rows, const Text& name) {
    auto row = std::ranges::find_if(rows, [&](const Row& each) { return name == each.name; });
    return row == rows.end() ? nullptr : &*row;
}

const CornerButton* buttonNamed(const Text& name) {
    return named(cornerButtons, name == OFFICE ? "sub_inventory" : name);
}

// The arrows of the sleuth's menu are measured from the corner of the screen, not from that of its button.
Point placeOf(const ArrowPlace& arrow, const CornerMenu& menu, Point mainCorner) {
    const Point origin = menu.isRight || menu.isBottom ? mainCorner : Point{};
    const double radians = arrow.degrees * std::numbers::pi / 180;
    return {origin.x + MAIN * (arrow.middle.x + arrow.radius.x * std::cos(radians)),
            origin.y + MAIN * (arrow.middle.y + arrow.radius.y * std::sin(radians))};
}

} // namespace

void MainOverlayDynamic::pointArrowAt(const Text& buttonName) {
    addButtonArrow(currentArrowName = buttonName);
}

void MainOverlayDynamic::takeArrowFrom(const Text& buttonName) {
    deleteButtonArrow(buttonName);
    currentArrowName = "";
}

void MainOverlayDynamic::addButtonArrow(const Text& buttonName) {
    if (auto menu = named(cornerMenus, buttonName)) return placeMainArrow(*menu);
    if (buttonName == RELATIONS) {
        const CornerMenu& menu = *named(cornerMenus, buttonNamed(DIRECTORY)->menu);
        return placeArrow(DIRECTORY, placeOf(RELATIONS_ARROW, menu, cornerOf(menu)), RELATIONS_ARROW.angle);
    }
    auto button = buttonNamed(buttonName);
    if (!button) return;
    const CornerMenu& menu = *named(cornerMenus, button->menu);
    removeArrow(menu.name);
    if (openMenu == &menu)
        return placeArrow(button->name, placeOf(button->arrow, menu, cornerOf(menu)), button->arrow.angle);
    removeArrow(button->name);
    placeMainArrow(menu);
}

void MainOverlayDynamic::deleteButtonArrow(const Text& buttonName) {
    if (auto button = buttonNamed(buttonName)) {
        removeArrow(button->menu);
        removeArrow(button->name);
    } else {
        removeArrow(buttonName == RELATIONS ? DIRECTORY : buttonName);
    }
}

// Also at a hidden button, but not while the menus are off.
void MainOverlayDynamic::placeMainArrow(const CornerMenu& menu) {
    if (btnsDisabled) return;
    const Point corner = cornerOf(menu);
    placeArrow(menu.name, {corner.x + MAIN * menu.arrowPlace.x, corner.y + MAIN * menu.arrowPlace.y},
               menu.arrowAngle);
}

void MainOverlayDynamic::placeArrow(const Text& slot, Point place, int angle) {
    if (arrows.contains(slot)) return;
    auto arrow = make<Arrow>(int(place.x), int(place.y), angle);
    arrow->name = "arrowAt_" + slot;
    arrow->setVisible(!btnsDisabled);
    // The buttons and their names lie above it: it must not cover the word at which it points.
    const auto& layers = children();
    addChildAt(arrows[slot] = arrow, size_t(std::ranges::find(layers, mainSprite) - layers.begin()));
}

void MainOverlayDynamic::removeArrow(const Text& slot) {
    if (auto held = arrows.extract(slot)) removeChild(held.mapped());
}

// Main buttons first: an arrow for a small button may take the place of theirs.
void MainOverlayDynamic::repositionButtonArrows() {
    auto placeAgain = [&](const char* slot) {
        if (!arrows.contains(slot)) return;
        removeArrow(slot);
        addButtonArrow(slot);
    };
    for (const CornerMenu& menu : cornerMenus) placeAgain(menu.name);
    for (const CornerButton& button : cornerButtons) placeAgain(button.name);
}
