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
    // Where a tutorial's arrow at the main button has its corner, measured from the button's corner in widths
    // of the button, and by how many degrees the arrow is turned.
    Point arrowPlace;
    int arrowAngle;
};

// Where a tutorial's arrow at a small button is: at a point on an ellipse. `middle` and `radius` are measured
// in widths of the menu's main button.
struct ArrowPlace {
    Point middle, radius;
    double degrees; // position on the ellipse
    int angle;      // by which the arrow is turned, in degrees
};

// The map that is shown at the moment of a click, before the script of the story's hook can change it.
struct MapAtClick {
    Text id;
    double scale = 1;
    Point position;
};

// What a click opens, which decides what must close before. A list leaves open what the player is reading
// about an entity, because there is room beside the list, except on a phone.
enum class Opens {
    map,    // changes the map below the slot
    panel,  // lies above the slot
    screen, // replaces the screens in the slot
    list,   // replaces them, at the left
    notes,  // does the same, and also replaces the card of an entity
};

struct CornerButton {
    static constexpr int NO_HOOK = -1;

    const char *name, *menu;
    Text UIThemeController::*picture, UIThemeController::*hoverPicture;
    TextID toolTip;
    unsigned toolTipSide;
    ArrowPlace arrow;
    // A click sends `record`, closes what is in the way, runs the story's hook, and calls `action`, unless
    // the hook's script has ended the story. What the script has opened stays open, above what `action`
    // opens.
    const AnalyticInput* record;
    const char* tag;
    int hook;
    Opens opens;
    void (*action)(const MapAtClick& map);
    bool (*leadsNowhere)() = nullptr;

    // Returns whether the button looks switched off. A click on it then closes nothing.
    bool isOff() const { return leadsNowhere && leadsNowhere(); }
};

extern const std::span<const CornerMenu> cornerMenus;
// The small buttons. Those of one menu are in the order in which they are fanned out.
extern const std::span<const CornerButton> cornerButtons;
