// The buttons of the corner menus, as two tables. Scripts know a button by its name, and HideFlags::flagOf
// gives the flag that hides it.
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
    const AnalyticInput* record; // of each opening
    const char* tag;
    // The arrow's corner, in sizes of the button from the button's own corner, and how far it is turned.
    Point arrowPlace;
    int arrowAngle;
};

// Where a small button's arrow stands: on an ellipse, measured in sizes of its menu's main button.
struct ArrowPlace {
    Point middle, radius;
    double degrees; // on the ellipse
    int angle;      // of the arrow
};

// The shown map at the moment of a click, before the story's script has had its say.
struct MapAtClick {
    Text id;
    double scale = 1;
    Point position;
};

// What a click brings, and so what makes way for it. Beside a list, but not on a phone, is room for what the
// player has been reading of an entity.
enum class Opens {
    map,    // below the screen in the slot
    panel,  // over it
    screen, // in its place
    list,   // in its place, at the left
    notes,  // the same, and in place of an entity's card
};

struct CornerButton {
    static constexpr int NO_HOOK = -1;

    const char *name, *menu;
    Text UIThemeController::*picture, UIThemeController::*hoverPicture;
    TextID toolTip;
    unsigned toolTipSide;
    ArrowPlace arrow;
    // A click sends the record, makes room, fires the story's hook, and then acts, unless the script has
    // ended the story. What the hook has shown stays, and lies on top.
    const AnalyticInput* record;
    const char* tag;
    int hook;
    Opens opens;
    void (*action)(const MapAtClick& map);
    bool (*leadsNowhere)() = nullptr;

    // It looks switched off then, and nothing makes way for it.
    bool isOff() const { return leadsNowhere && leadsNowhere(); }
};

extern const std::span<const CornerMenu> cornerMenus;
// Each menu's in the order of its fan.
extern const std::span<const CornerButton> cornerButtons;
