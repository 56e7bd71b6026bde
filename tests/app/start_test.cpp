#include "core/loaderutility.h"
#include "tests/support/game.h"
#include "text/language.h"
#include "text/textlibrary.h"

TEST(Start, ComesToItsLastScreen) {
    Game game;
    game.start();
    auto loading = game.find("frmLoading");
    ASSERT_TRUE(loading);
    EXPECT_NEAR(loading->x(), (1280 - loading->width()) / 2, 1) << "centred";
    EXPECT_TRUE(TextLibrary::font());
    EXPECT_GE(Language::LanguageDictionary.size(), 2u);
    EXPECT_EQ(game.server.received(), std::vector<std::string>{"checkLanguage"});
    game.savePicture("start");
}
