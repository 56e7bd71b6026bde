// The theme in force. Screens read its fields: in the hub the built-in theme, in a story that story's theme
// over it.
#pragma once

#include "core/lifetime.h"
#include "ui/theme/ui_themes.h"

#include <map>

class UIThemeController : public Object {
public:
    static constexpr int MAIN_PADDING = 2, SMALL_BUTTON_SIZE = 64, NORMAL_BUTTON_SIZE = 128;
    static constexpr int CloseButtonSize = 32;

    // How many characters of a description a hover card shows: as many as the story's longest has, within
    // limits.
    int TOOLTIP_LENGTH = 150;
    static constexpr int MAX_TOOLTIP_LENGTH = 800;
    void checkTooltipLimitSize(const Text& textID);

    // Colours are 0xRRGGBB, opacities 0 to 1, sizes and offsets pixels; a path names a button's picture. What
    // no theme gives is 0 or empty.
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
    // By the element's name: the rows of the theme in force, and those of the built-in theme behind them.
    using Properties = std::map<Text, Ref<UIElementProperties>>;
    using Media = std::map<Text, Ref<UIElementMedia>>;
    Properties currentProperties, defaultProperties;
    Media currentMedia, defaultMedia;

    // Takes the built-in theme from the registries; then, in a story, the rows of its theme.
    void getDefaultData();
    void getElementData();
    // Fills all fields, once the pictures are loaded.
    void setCustomThemeData();
    // A script changes the theme during play.
    void swapUI(const Text& themeID);
    // The play opens again in that theme. The calendar's scripts run as in every start; a theme that they
    // choose meanwhile is ignored, or this would never end.
    bool isReopeningPlay = false;
    // Back to the built-in theme.
    void clearTheme();

private:
    Ref<UIElementProperties> propertiesOf(const Text& element) const;
    Ref<UIElementMedia> ensureCurrentMedia(const Text& element);
};

namespace Global {

// None from a login or logout until the hub stands again. Most controls can't be built without it.
inline OfSession<Ref<UIThemeController>> UIController;

} // namespace Global
