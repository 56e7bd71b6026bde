// UIThemeController has the colours, sizes and pictures of the current theme. Screens read them from its
// fields, for example from `Global::UIController->borderWidth`.
//
// In a play, a field has the value of the current theme. If the current theme leaves it out, the field has
// the value of the theme with which the story starts, or else of the built-in theme. In the hub, the fields
// have the values of the built-in theme. There is one exception, which is intended: if a story can't begin
// because it has no introduction, `backToStoreInTheme` opens the hub in the story's theme.
#pragma once

#include "core/lifetime.h"
#include "ui/theme/ui_themes.h"

#include <map>

class UIThemeController : public Object {
public:
    static constexpr int MAIN_PADDING = 2, SMALL_BUTTON_SIZE = 64, NORMAL_BUTTON_SIZE = 128;
    static constexpr int CloseButtonSize = 32;

    // The number of characters of a description that a hover card shows. This card appears while the pointer
    // is over a person or thing. `checkTooltipLimitSize` raises this number if the text `textID` is longer,
    // but never above the maximum.
    int TOOLTIP_LENGTH = 150;
    static constexpr int MAX_TOOLTIP_LENGTH = 800;
    void checkTooltipLimitSize(const Text& textID);

    // The values that screens read, one field for each line of theme_fields.inc. Colours are written as
    // 0xRRGGBB, opacities go from 0 to 1, and sizes and offsets are in units. A PATH is the path of a
    // button's picture. A field is 0 or empty if no theme has a value for it.
#define COLOUR(field, element) double field = 0;
#define NUMBER(field, element) double field = 0;
#define PATH(field, element) Text field;
#define PICTURE(field, element) Ref<Bitmap> field;
#include "ui/theme/theme_fields.inc"
#undef COLOUR
#undef NUMBER
#undef PATH
#undef PICTURE

    Text currentThemeID;
    // The rows from which the fields get their values, by the name of the element. A row is what one theme
    // sets for one element, such as its colour (see ui_themes.h). In a play, the fields use the `current...`
    // maps. These have the rows of the current theme, and rows of other themes for the elements that it
    // leaves out. In the hub, the fields use the `default...` maps, which have the rows of the built-in
    // theme.
    using Properties = std::map<Text, Ref<UIElementProperties>>;
    using Media = std::map<Text, Ref<UIElementMedia>>;
    Properties currentProperties, defaultProperties;
    Media currentMedia, defaultMedia;

    // Reads the rows of the built-in theme from the registries in ui_themes.h. Call this only while these
    // registries have no other themes.
    void getDefaultData();
    // Reads the rows of the current theme from the registries in ui_themes.h, for the story in play.
    void getElementData();
    // Sets all fields that screens read, such as `borderWidth`, to the values of the theme. The theme's
    // pictures must be loaded already.
    void setCustomThemeData();
    // Changes the theme during a play, when a script asks for it, and saves this choice with the play.
    void swapUI(const Text& themeID);
    // True while the play's screen is opened again in a new theme. Each time the screen opens, the story's
    // scripts for the clock run, and may choose a theme. While this is true, `swapUI` ignores their choice,
    // which could otherwise replace the new theme at once.
    bool isReopeningPlay = false;
    // Goes back to the built-in theme.
    void clearTheme();

private:
    Ref<UIElementProperties> propertiesOf(const Text& element) const;
    Ref<UIElementMedia> ensureCurrentMedia(const Text& element);
};

namespace Global {

// The current theme. Empty while the game starts, and again while it restarts after a login or logout. Most
// controls can't be built without this object.
inline OfSession<Ref<UIThemeController>> UIController;

} // namespace Global
