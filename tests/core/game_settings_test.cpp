#include "core/game_settings.h"

#include <gtest/gtest.h>

TEST(GameSettings, ColoursLastUntilTheyAreCleared) {
    EXPECT_EQ(GameSettings::getColour("room"), 0u);
    GameSettings::setDefaultComponentColours();
    EXPECT_EQ(GameSettings::getColour("room"), 0xFF0033u);
    GameSettings::clearGameSettings();
    EXPECT_EQ(GameSettings::getColour("room"), 0u);
}
