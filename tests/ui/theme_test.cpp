/*
 * Checks where the colours, numbers and pictures of a theme come from. Values are looked for in
 * the current theme of the story, then in its starting theme, then in the built-in theme. The
 * first test follows one controller through these steps with two small catalogues, the second
 * checks that a chosen theme is sent to the server, and the last compares the server's real
 * catalogue with the list of elements in FIELDS. The themes and the controller are global, so the
 * order of loading and resetting matters.
 */
#include "ui/theme/ui_theme_controller.h"

#include "case/model/current_case.h"
#include "server/assets.h"
#include "server/tables/tables.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/game.h"

#include <gtest/gtest.h>
#include <set>

namespace {

// The built-in theme, with the id 1. It has a picture, two colours and a width.
const char* const BUILT_IN = R"({
    "themeArray": [{"themeID": 1, "defaultTheme": "1", "internalName": "Desk"}],
    "elementsArray": [{"elementID": "10", "internalName": "entityItems"}, {"elementID": "11", "internalName": "closeButton"},
                      {"elementID": "12", "internalName": "entityKnownItem"}, {"elementID": "13", "internalName": "borderWidth"}],
    "elementPropertiesArray": [{"elementID": "10", "themeID": "1", "colour": "0xFF0000", "opacity": 1},
                               {"elementID": "12", "themeID": "1", "colour": 255},
                               {"elementID": "13", "themeID": "1", "colour": "0", "opacity": "8"}],
    "mediaArray": [{"elementID": "11", "themeID": "1", "mediaPath": "/theme/close.png"}]})";
// These themes bring no elements of their own: their rows use the element ids of the built-in
// theme. Theme 8 has no row for element 12, so that a test can see where the value comes from
// instead.
const char* const STORY_THEMES = R"({
    "themeArray": [{"themeID": "7", "defaultTheme": "0", "internalName": "Night Fog"},
                   {"themeID": "8", "defaultTheme": "0", "internalName": "Noon"}],
    "elementPropertiesArray": [{"elementID": "10", "themeID": "7", "colour": "0x00FF00", "opacity": 0.5},
                               {"elementID": "10", "themeID": "8", "colour": "0x0000FF", "opacity": 0.5},
                               {"elementID": "12", "themeID": "7", "colour": "0x777777", "opacity": 1},
                               {"elementID": "13", "themeID": "7", "colour": null, "opacity": 20}],
    "mediaArray": [{"elementID": "11", "themeID": "7", "mediaPath": "/theme/none.png"}]})";

// The elements of a theme that screens use.
constexpr struct {
    const char* element;
    // True for an element whose value is the path of a file, found in defaultMedia. The others
    // have a colour and an opacity, found in defaultProperties.
    bool isPicture;
} FIELDS[] = {
#define COLOUR(field, element) {element, false},
#define NUMBER(field, element) {element, false},
#define PATH(field, element) {element, true},
#define PICTURE(field, element) {element, true},
#include "ui/theme/theme_fields.inc"
};

// A picture counts as visible if at least one pixel is more than half opaque. The opacity is the
// top byte of a pixel.
bool isVisible(const Bitmap& picture) {
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (picture.pixel(x, y) >> 24 > 128) return true;
    return false;
}

} // namespace

TEST(Theme, AStorysThemeReplacesValuesOfTheBuiltInTheme) {
    // Built-in themes are loaded only while no controller is in use, so a controller left by
    // another test would keep BUILT_IN out.
    Global::UIController = nullptr;
    UIThemes::loadDefaultThemes(Json::parse(BUILT_IN));
    auto theme = Global::UIController = make<UIThemeController>();
    theme->getDefaultData();
    theme->setCustomThemeData();
    EXPECT_EQ(theme->entityTopicsColour, 0xFF0000) << "topics follow entityItems";
    // This field takes its value from entityKnownItem, not from entityItems. The colour is written
    // as a plain number here and as a string in other rows, and both forms are read.
    EXPECT_EQ(theme->entityItemsColour, 255);
    // The width is in the opacity of its row, not in the colour.
    EXPECT_EQ(theme->borderWidth, 8);
    EXPECT_EQ(theme->closeButton, "/theme/close.png");
    EXPECT_EQ(theme->contextBodyColour, 0) << "no theme has a value for it";
    UIThemes::loadDefaultThemes(Json::parse("{}"));
    EXPECT_EQ(UIThemes::defaultThemeID, "1") << "other built-in themes are ignored while a theme is in use";

    Global::caseInPlay = make<CurrentCase>();
    Global::caseInPlay->CaseClass = make<Case>();
    // Has to be set before the story's themes are loaded, because loading them makes the starting
    // theme the current one.
    Global::caseInPlay->CaseClass->startingThemeID = "7";
    UIThemes::LoadUIThemes(Json::parse(STORY_THEMES));
    // An underscore in the name that is asked for matches a blank in the name of the theme.
    EXPECT_EQ(UIThemes::getThemeByInternalName("Night_Fog")->themeID, "7");
    EXPECT_FALSE(UIThemes::getThemeByInternalName("Desk"));
    EXPECT_EQ(theme->currentThemeID, "7");
    theme->getElementData();
    theme->setCustomThemeData();
    EXPECT_EQ(theme->entityTopicsColour, 0x00FF00);
    EXPECT_EQ(theme->borderWidth, 8) << "a row without a colour is ignored";
    EXPECT_EQ(theme->closeButton, "/theme/close.png") << "none.png means that there is no picture";

    theme->currentThemeID = "8";
    theme->getElementData();
    theme->setCustomThemeData();
    EXPECT_EQ(theme->entityTopicsColour, 0x0000FF) << "each theme has its own colour";
    EXPECT_EQ(theme->entityItemsColour, 0x777777)
        << "a colour that theme 8 doesn't have comes from the starting theme";

    theme->clearTheme();
    EXPECT_EQ(theme->entityTopicsColour, 0xFF0000);
    // Globals outlive the test, so the next one must not find this controller or this case.
    Global::UIController = nullptr;
    Global::caseInPlay = nullptr;
}

TEST(Theme, AThemeThatAScriptChoosesIsSaved) {
    Game game;
    Global::caseInPlay = make<CurrentCase>();
    Global::caseInPlay->CaseClass = make<Case>();
    Global::sleuthToPlayAs = make<SleuthInstance>();
    Global::sleuthToPlayAs->caseInstanceId = "5";
    Global::UIController = make<UIThemeController>();
    Global::UIController->swapUI("8");
    game.pass(0);
    EXPECT_EQ(Global::sleuthToPlayAs->currentCaseThemeID, "8");
    auto saved = game.server.requests("updateCaseGame");
    ASSERT_EQ(saved.size(), 1u);
    // The three values are joined so that one comparison covers the play, the name of the state
    // and its new value: "5", "currentcasetheme" and "8".
    EXPECT_EQ(saved[0]["caseInstanceID"] + saved[0]["stateName"] + saved[0]["newValue"],
              "5currentcasetheme8");
    Global::UIController = nullptr;
    Global::sleuthToPlayAs = nullptr;
    Global::caseInPlay = nullptr;
}

// If an element were missing or misspelt, something on a screen would have no picture or no colour.
TEST(Theme, TheBuiltInThemeHasEveryValueThatScreensUse) {
    Folder folder;
    server::Database database(folder.path + "/server.db");
    server::Assets assets(folder.path, folder.path);
    // The tables are turned into JSON and parsed again, so the themes are read here in the form in
    // which the server writes them.
    Json catalogue = Json::parse(server::jsonOf(server::Tables({}, database).sections));
    Global::UIController = nullptr;
    UIThemes::loadDefaultThemes(catalogue["DefaultThemeData"]);
    auto theme = make<UIThemeController>();
    theme->getDefaultData();

    std::set<Text> elements;
    for (const auto& [element, isPicture] : FIELDS) {
        elements.insert(element);
        if (isPicture) {
            auto picture = theme->defaultMedia[element];
            // The path of a picture begins with a slash, which find doesn't want:
            // "/theme/close.png" is looked up as "theme/close.png". An element without a picture
            // gives no file, and the check below fails without decoding anything.
            auto file = picture ? assets.find(picture->mediaPath.str().substr(1)) : std::nullopt;
            EXPECT_TRUE(file && isVisible(*Bitmap::decode(file->bytes))) << "no picture of " << element;
        } else {
            auto colour = theme->defaultProperties[element];
            // Both numbers must be readable, because an element may be used for its colour or,
            // like borderWidth, for its opacity.
            EXPECT_TRUE(colour && !std::isnan(numberOf(colour->colour)) && !std::isnan(colour->opacity))
                << "no colour of " << element;
        }
    }
    // The other direction: an element in the catalogue that no field uses is also an error, for
    // example one whose name was changed in only one of the two places.
    for (const auto& known : UIElement::UIElementsDictionary)
        EXPECT_TRUE(elements.contains(known->internalName)) << "no screen uses " << known->internalName;
}
