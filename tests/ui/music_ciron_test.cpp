/*
 * The tests follow the badge that `MusicCiron::show` puts on the stage for a text, a page address
 * or both. A click on it hands the address to `System::addressListener`, and the badge fades and
 * removes itself after nine seconds.
 */
#include "ui/services/music_ciron.h"

#include "platform/system.h"
#include "tests/support/theme.h"
#include "ui/services/audio_controller.h"

#include <gtest/gtest.h>

TEST(MusicCiron, StaysForNineSecondsAndOpensItsPage) {
    Themed game;
    std::vector<std::string> opened;
    System::addressListener = [&](const std::string& address) { opened.push_back(address); };
    // There is no text, and an address of mere spaces counts as none, so no badge appears.
    MusicCiron::show({}, "  ", AudioController::SOUND_FX);
    EXPECT_TRUE(game.stage->children().empty());

    MusicCiron::show("Music: The Quay Trio", {}, AudioController::SOUND_MUSIC);
    auto badge = game.stage->children().back();
    const Point text = badge->toStage({60, 15});
    game.click(text);
    EXPECT_TRUE(opened.empty()) << "this badge has no page";
    MusicCiron::show({}, "https://quay.example/", AudioController::SOUND_MUSIC);
    game.click(badge->toStage({0, 15}));
    EXPECT_EQ(opened, std::vector<std::string>{"https://quay.example/"}) << "the later badge is on top";

    // The badge is fully visible for 8 seconds and fades during the ninth. It is still on the
    // stage after 7999 + 900 = 8899 ms, and gone after 9099 ms.
    game.pass(7999);
    EXPECT_EQ(badge->opacity(), 1);
    game.pass(900);
    EXPECT_LT(badge->opacity(), 0.1);
    EXPECT_TRUE(badge->stage);
    game.pass(200);
    EXPECT_FALSE(badge->stage);
    // The listener holds a reference to the local `opened`, so it must not outlive this test.
    System::addressListener = nullptr;
}

TEST(Gallery, MusicCirons) {
    Themed game;
    game.stage->drawRect({0, 0, 1280, 800}, {.fill = 0x5A6B70});
    MusicCiron::show("\"Forty Clocks\" by The Quay Trio", "", AudioController::SOUND_MUSIC);
    // Moves the badge away, since the next one would cover it.
    game.stage->children().back()->setY(500);
    MusicCiron::show("Read by Ada Finch", "", AudioController::SOUND_VO);
    game.stage->children().back()->setY(600);
    MusicCiron::show("", "https://quay.example/", AudioController::SOUND_FX);
    game.pass(1500);
    game.checkPicture("musicciron");
}
