#include "ui/theme/ui_theme_controller.h"

#include "case/model/current_case.h"
#include "case/state/case_instance_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/language_translated_text.h"
#include "ui/theme/init_load_main_game_graphics.h"
#include "ui/theme/upper_layers.h"

namespace {

// Returns the name of a screen element, such as "closeButton". `row` is what a theme sets for this element:
// its picture (a UIElementMedia), or its colour, size or offset (a UIElementProperties). Returns an unset
// text if no element has the id `row.elementID`.
template <class Row> Text elementName(const Row& row) {
    auto element = UIElement::UIElementsDictionary.find(row.elementID);
    return element ? element->internalName : Text();
}

// Returns the row for an element of the screen from `current`, or else from `standard`. Empty if neither has
// one.
template <class Rows>
typename Rows::mapped_type find(const Rows& current, const Rows& standard, const Text& element) {
    if (auto known = current.find(element); known != current.end()) return known->second;
    auto known = standard.find(element);
    return known == standard.end() ? typename Rows::mapped_type() : known->second;
}

double orZero(double number) { return std::isnan(number) ? 0 : number; }

} // namespace

void UIThemeController::checkTooltipLimitSize(const Text& textID) {
    int length = int(unitLength(LanguageTranslatedText::getTextByID(textID)));
    TOOLTIP_LENGTH = std::clamp(length, TOOLTIP_LENGTH, MAX_TOOLTIP_LENGTH);
}

void UIThemeController::getDefaultData() {
    for (const auto& row : UIElementProperties::elementPropertiesDictionary)
        if (Text name = elementName(*row); name.isSet()) defaultProperties[name] = row;
    for (const auto& row : UIElementMedia::elementMediaDictionary)
        if (Text name = elementName(*row); name.isSet() && row->hasPicture()) defaultMedia[name] = row;
}

void UIThemeController::getElementData() {
    currentMedia.clear();
    currentProperties.clear();
    // If the current theme sets nothing for an element, use the row of the theme with which the story starts.
    // If that theme sets nothing either, use the row of the built-in theme.
    const Text startingThemeID = Global::caseInPlay->CaseClass->startingThemeID,
               builtIn = UIThemes::defaultThemeID;
    for (const Text& themeID : {currentThemeID, startingThemeID, builtIn}) {
        const bool isBuiltIn = themeID == builtIn;
        for (const auto& row : UIElementProperties::elementPropertiesDictionary)
            if (Text name = elementName(*row);
                name.isSet() && row->themeID == themeID && (isBuiltIn || row->colour.isSet()))
                currentProperties.try_emplace(name, row);
        for (const auto& row : UIElementMedia::elementMediaDictionary)
            if (Text name = elementName(*row);
                name.isSet() && row->themeID == themeID && (isBuiltIn || row->hasPicture()))
                currentMedia.try_emplace(name, row);
    }
}

Ref<UIElementProperties> UIThemeController::propertiesOf(const Text& element) const {
    return find(currentProperties, defaultProperties, element);
}

// Returns the row with an element's picture. If `currentMedia` has no such row, takes the row of the built-in
// theme and adds it to `currentMedia`.
Ref<UIElementMedia> UIThemeController::ensureCurrentMedia(const Text& element) {
    auto row = find(currentMedia, defaultMedia, element);
    if (row) currentMedia[element] = row;
    return row;
}

void UIThemeController::setCustomThemeData() {
    auto colour = [&](const char* element) {
        auto row = propertiesOf(element);
        return row ? orZero(numberOf(row->colour)) : 0;
    };
    auto number = [&](const char* element) {
        auto row = propertiesOf(element);
        return row ? orZero(row->opacity) : 0;
    };
    auto path = [&](const char* element) {
        auto row = ensureCurrentMedia(element);
        return row ? row->mediaPath : Text();
    };
    auto picture = [&](const char* element) {
        auto row = ensureCurrentMedia(element);
        return row ? row->mediaGraphic : Ref<Bitmap>();
    };
#define COLOUR(field, element) field = colour(element);
#define NUMBER(field, element) field = number(element);
#define PATH(field, element) field = path(element);
#define PICTURE(field, element) field = picture(element);
#include "ui/theme/theme_fields.inc"
}

void UIThemeController::swapUI(const Text& themeID) {
    if (isReopeningPlay) return;
    const bool isInForce = std::exchange(currentThemeID, themeID) == themeID;
    Global::sleuthToPlayAs->currentCaseThemeID = themeID;
    make<SvrCaseInstanceUpdate>(Global::sleuthToPlayAs->caseInstanceId, "currentcasetheme", themeID)
        ->runServerCall();
    // Don't open the play's screen again if the play already has this theme. For example, a script that runs
    // whenever the screen opens may choose the same theme each time.
    if (isInForce) return;
    getElementData();
    UpperLayers::layOutCaseScreen();
    make<InitLoadMainGameGraphics>()->startLoadingThemes(true);
}

void UIThemeController::clearTheme() {
    currentMedia.clear();
    currentProperties.clear();
    setCustomThemeData();
}
