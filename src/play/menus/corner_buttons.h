// The corner menus and their small buttons, in two tables. Scripts use the names of the buttons.
// HideFlags::flagOf returns the flag that hides a button.
#pragma once

#include "analytics/analytics_constants.h"
#include "platform/geometry.h"
#include "text/text_ids.h"
#include "ui/theme/ui_theme_controller.h"

#include <span>

struct CornerMenu {
    const char* name;
    bool isRight, isBottom;
    Text UIThemeController::*picture;
    TextID toolTip;
    const AnalyticInput* record; // sent each time the menu opens
    const char* tag;
    // The arrow with which a tutorial points at the main button.
    Point arrowPlace; // position of its tip, from the top left corner of the button, in widths of the button
    int arrowAngle;   // by how many degrees the arrow is turned clockwise; at 0, it points up and to the left
};

// The place of the arrow with which a tutorial points at a small button of a corner menu. On a touch screen,
// the arrow is usually beside the button's label instead.
struct ArrowPlace {
    // The arrow's tip is on an ellipse around the menu's small buttons. `middle` and `radius` are the middle
    // and the radii of this ellipse, in widths of a main button. `degrees` says where on the ellipse the tip
    // is: 0 is the right end, and 90 the lowest point.
    Point middle, radius;
    double degrees;
    int angle; // by how many degrees the arrow is turned clockwise; at 0, it points up and to the left
};

// The map at a click on a small button of a corner menu, before the click runs a script that can change the
// map. With this, `openDirectory` can keep the map's zoom and position.
struct MapAtClick {
    Text id;
    double scale = 1;
    Point position;
};

// What a click on a small button opens. This decides which screens are closed before it opens.
enum class Opens {
    map,    // a map; the screens in the slot stay open
    panel,  // a panel in front of the slot; the screens in the slot stay open
    screen, // a screen that replaces those in the slot
    // A list at the left that replaces the screens in the slot. The context panel at the lower edge of the
    // stage and the window of an entity stay open beside the list, except on a touch screen.
    list,
    // The list of notes, which replaces the screens in the slot. Opening the list also closes the panel at
    // the lower edge of the stage, in which the player can read about a person or a thing.
    notes,
};

struct CornerButton {
    static constexpr int NO_HOOK = -1;

    const char *name, *menu;
    Text UIThemeController::*picture, UIThemeController::*hoverPicture;
    TextID toolTip;
    unsigned toolTipSide;
    ArrowPlace arrow;
    // A click sends `record`, closes what is in the way, runs the script of the story's hook, and then calls
    // `action`. Screens that the script has opened stay open, above the screen that `action` opens. If the
    // script has ended the story, `action` isn't called.
    const AnalyticInput* record;
    const char* tag;
    int hook;
    Opens opens;
    void (*action)(const MapAtClick& map);
    bool (*leadsNowhere)() = nullptr;

    // Returns whether the button leads nowhere at present, for example because there is no larger map to go
    // to. Such a button looks paler, and a click on it closes no screens.
    bool isOff() const { return leadsNowhere && leadsNowhere(); }
};

extern const std::span<const CornerMenu> cornerMenus;
// The small buttons of all menus. Within a menu, they are in the order in which they are fanned out.
extern const std::span<const CornerButton> cornerButtons;
