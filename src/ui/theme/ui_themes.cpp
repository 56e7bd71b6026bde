/*
 * Fills the registries of themes, pictures, colours and elements from the server's JSON.
 * `loadDefaultThemes` empties the theme registries and reads the built-in theme. `LoadUIThemes`
 * later replaces the rows of one story with those of another. Both add their rows through
 * `readThemes`. The built-in theme must be read first, because `LoadUIThemes` uses
 * `defaultThemeID` to decide which rows to keep.
 */
#include "ui/theme/ui_themes.h"

#include "case/model/current_case.h"
#include "core/columns.h"
#include "core/text_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr Column<UIThemes> themeColumns[] = {
    {"themeID", &UIThemes::themeID},
    {"defaultTheme", &UIThemes::defaultTheme},
    {"internalName", &UIThemes::internalName},
};

constexpr Column<UIElementMedia> mediaColumns[] = {
    {"elementID", &UIElementMedia::elementID},
    {"themeID", &UIElementMedia::themeID},
    {"mediaPath", &UIElementMedia::mediaPath},
};

constexpr Column<UIElementProperties> propertiesColumns[] = {
    {"elementID", &UIElementProperties::elementID},
    {"themeID", &UIElementProperties::themeID},
    {"colour", &UIElementProperties::colour},
    {"opacity", &UIElementProperties::opacity},
};

constexpr Column<UIElement> elementColumns[] = {
    {"elementID", &UIElement::elementID},
    {"internalName", &UIElement::internalName},
};

// Adds rows without removing old ones, so the callers do that first. The key of a picture or a
// colour joins both ids, because each theme can have its own row for the same element: theme "3"
// and element "12" give "3 12". Without the space, "1" with "23" and "12" with "3" would share the
// key "123".
void readThemes(const Json& data) {
    for (const Json& row : data["themeArray"]) {
        auto theme = recordOf(row, themeColumns);
        UIThemes::UIThemesDictionary.add(theme->themeID, theme);
        if (theme->internalName.isSet())
            UIThemes::UIThemesDictionary.addName(TextUtility::processConstantString(theme->internalName),
                                                 theme);
    }
    for (const Json& row : data["mediaArray"]) {
        auto media = recordOf(row, mediaColumns);
        UIElementMedia::elementMediaDictionary.add(media->themeID + " " + media->elementID, media);
    }
    for (const Json& row : data["elementPropertiesArray"]) {
        auto properties = recordOf(row, propertiesColumns);
        UIElementProperties::elementPropertiesDictionary.add(
            properties->themeID + " " + properties->elementID, properties);
    }
}

} // namespace

bool UIElementMedia::hasPicture() const {
    return !mediaPath.empty() && TextUtility::getFileName(mediaPath) != "none.png";
}

void UIThemes::loadDefaultThemes(const Json& data) {
    if (Global::UIController) return;
    UIThemesDictionary.clear();
    UIElementMedia::elementMediaDictionary.clear();
    UIElementProperties::elementPropertiesDictionary.clear();
    readThemes(data);
    for (const auto& theme : UIThemesDictionary)
        if (theme->defaultTheme) defaultThemeID = theme->themeID;
    for (const Json& row : data["elementsArray"]) {
        auto element = recordOf(row, elementColumns);
        UIElement::UIElementsDictionary.add(element->elementID, element);
    }
}

void UIThemes::LoadUIThemes(const Json& data) {
    auto isForeign = [](const auto& row) { return row.themeID != defaultThemeID; };
    UIThemesDictionary.removeIf([](const UIThemes& theme) { return !theme.defaultTheme; });
    UIThemesDictionary.clearNames();
    UIElementMedia::elementMediaDictionary.removeIf(isForeign);
    UIElementProperties::elementPropertiesDictionary.removeIf(isForeign);
    readThemes(data);
    // If a script has already chosen a theme in this play, use that theme again.
    const Text savedThemeID = Global::sleuthToPlayAs ? Global::sleuthToPlayAs->currentCaseThemeID : Text();
    // A saved theme counts only if the registry has it, so this must come after `readThemes`. Only
    // the id changes here. The fields that screens read follow when `getElementData` and
    // `setCustomThemeData` run.
    Global::UIController->currentThemeID =
        UIThemesDictionary.has(savedThemeID) ? savedThemeID : Global::caseInPlay->CaseClass->startingThemeID;
}
