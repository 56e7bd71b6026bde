// The colours, sizes and pictures of the current theme. Screens read them from the fields of
// UIThemeController, for example from `Global::UIController->borderWidth`.
//
// In a play, a field has the value of the current theme. If the current theme leaves it out, the field has
// the value of the theme with which the story starts, or else of the built-in theme. In the hub, the fields
// have the values of the built-in theme, except after `backToStoreInTheme`.
#pragma once

#include "core/lifetime.h"
#include "ui/theme/ui_themes.h"

#include <map>

class UIThemeController : public Object {
public:
    static constexpr int MAIN_PADDING = 2, SMALL_BUTTON_SIZE = 64, NORMAL_BUTTON_SIZE = 128;
    static constexpr int CloseButtonSize = 32;

    // Hover cards describe the person, place or thing under the pointer. They show at most this many
    // characters of a description, and "..." for the rest.
    //
    // While a story is loaded, `checkTooltipLimitSize` runs for the description of each place. If a
    // description is longer than the limit, the limit rises to its length, but never above
    // `MAX_TOOLTIP_LENGTH`. The higher limit then stays, and counts for all hover cards.
    int TOOLTIP_LENGTH = 150;
    static constexpr int MAX_TOOLTIP_LENGTH = 800;
    void checkTooltipLimitSize(const Text& textID);

    // The values that screens read, one field for each line of theme_fields.inc. A field is 0 or empty if no
    // theme has a value for it.
    //
    //     COLOUR    0xRRGGBB
    //     NUMBER    a size or an offset in units, or an opacity from 0 to 1
    //     PATH      the path of a button's picture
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
    // What the themes set for each element of the screen, such as a colour or a picture (see ui_themes.h).
    // The key is the name of the element, such as "closeButton". `setCustomThemeData` copies the values from
    // these maps to the fields of this class, such as `borderWidth`.
    //
    // The `default...` maps have the values of the built-in theme, for the hub. The `current...` maps have
    // the values for a play: those of the current theme, and those of other themes for the elements that
    // the current theme leaves out.
    using Properties = std::map<Text, Ref<UIElementProperties>>;
    using Media = std::map<Text, Ref<UIElementMedia>>;
    Properties currentProperties, defaultProperties;
    Media currentMedia, defaultMedia;

    // Fills the `default...` maps from the registries in ui_themes.h. Call this only while these registries
    // have no other theme than the built-in one.
    void getDefaultData();
    // Fills the `current...` maps from the registries in ui_themes.h. Call this only for a play, because this
    // function also reads the theme with which the story starts.
    void getElementData();
    // Sets all fields that screens read, such as `borderWidth`, to the values of the theme. The theme's
    // pictures must be loaded already.
    void setCustomThemeData();
    // Changes the theme during a play, when a script asks for it, and saves this choice with the play.
    void swapUI(const Text& themeID);
    // True while the play's screen is opened again in a new theme. `swapUI` then ignores the themes that the
    // story's scripts choose, because they could replace the new theme at once.
    bool isReopeningPlay = false;
    // Goes back to the built-in theme.
    void clearTheme();

private:
    Ref<UIElementProperties> propertiesOf(const Text& element) const;
    Ref<UIElementMedia> ensureCurrentMedia(const Text& element);
};

namespace Global {

// The current theme. Empty while the game starts, and again while it restarts after a login or logout. Many
// controls, such as scrollbars, can't be built without this object.
inline OfSession<Ref<UIThemeController>> UIController;

} // namespace Global
