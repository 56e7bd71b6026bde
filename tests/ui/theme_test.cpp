#include "ui/controls/uithemecontroller.h"

#include <gtest/gtest.h>

namespace {

// The built-in theme 1 and two elements, a colour and a picture.
const char* const BUILT_IN = R"({
    "themeArray": [{"themeID": 1, "defaultTheme": "1", "internalName": "Desk"}],
    "elementsArray": [{"elementID": "10", "internalName": "entityItems"}, {"elementID": "11", "internalName": "closeButton"},
                      {"elementID": "12", "internalName": "entityKnownItem"}, {"elementID": "13", "internalName": "borderWidth"}],
    "elementPropertiesArray": [{"elementID": "10", "themeID": "1", "colour": "0xFF0000", "opacity": 1},
                               {"elementID": "12", "themeID": "1", "colour": 255},
                               {"elementID": "13", "themeID": "1", "colour": "0", "opacity": "8"}],
    "mediaArray": [{"elementID": "11", "themeID": "1", "mediaPath": "/theme/close.png"}]})";
const char* const STORYS = R"({
    "themeArray": [{"themeID": "7", "defaultTheme": "0", "internalName": "Night Fog"}],
    "elementPropertiesArray": [{"elementID": "10", "themeID": "7", "colour": "0x00FF00", "opacity": 0.5},
                               {"elementID": "13", "themeID": "7", "colour": null, "opacity": 20}],
    "mediaArray": [{"elementID": "11", "themeID": "7", "mediaPath": "/theme/none.png"}]})";

} // namespace

TEST(Theme, AStorysRowsLieOverTheBuiltInOnes) {
    Global::UIController = nullptr;
    UIThemes::loadDefaultThemes(Json::parse(BUILT_IN));
    auto theme = Global::UIController = make<UIThemeController>();
    theme->getDefaultData();
    theme->setCustomThemeData();
    EXPECT_EQ(theme->entityTopicsColour, 0xFF0000) << "topics follow entityItems";
    EXPECT_EQ(theme->entityItemsColour, 255);
    EXPECT_EQ(theme->borderWidth, 8);
    EXPECT_EQ(theme->closeButton, "/theme/close.png");
    EXPECT_EQ(theme->contextBodyColour, 0) << "no theme names it";
    UIThemes::loadDefaultThemes(Json::parse("{}"));
    EXPECT_EQ(UIThemes::defaultThemeID, "1") << "not read while a theme is in force";

    UIThemes::LoadUIThemes(Json::parse(STORYS));
    EXPECT_EQ(UIThemes::getThemeByInternalName("Night_Fog")->themeID, "7");
    EXPECT_FALSE(UIThemes::getThemeByInternalName("Desk"));
    theme->currentThemeID = "7";
    theme->getElementData();
    theme->setCustomThemeData();
    EXPECT_EQ(theme->entityTopicsColour, 0x00FF00);
    EXPECT_EQ(theme->borderWidth, 8) << "a row without a colour is passed over";
    EXPECT_EQ(theme->closeButton, "/theme/close.png") << "none.png is no picture";

    theme->clearTheme();
    EXPECT_EQ(theme->entityTopicsColour, 0xFF0000);
    Global::UIController = nullptr;
}
