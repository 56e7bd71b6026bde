#include "account/game_settings_screen.h"

#include "case/model/current_case.h"
#include "core/user_calls.h"
#include "tests/account/member.h"

namespace {

const UserDellbrineSettings& settings() { return *Global::currentUserSettings; }

Text levels() {
    return listed({textOf(settings().musicVolume()), textOf(settings().soundVolume()),
                   textOf(settings().voVolume()), textOf(settings().voConvoVolume())});
}

} // namespace

TEST(SettingsScreen, ItsCallSpeaksTheProtocol) {
    Game game;
    Global::currentUserSettings = make<UserDellbrineSettings>();
    UserDellbrineSettings chosen;
    chosen.ShowNeighbourhoods = chosen.ShowToolTips = chosen.musicMute = chosen.voConvoMute =
        chosen.MaximizeLocationDisplay = 1;
    chosen.locMarkerSize = 4;
    chosen.storedMusicVolume = 6;
    chosen.storedSoundVolume = 7;
    chosen.storedVoVolume = 8;
    chosen.storedVoConvoVolume = 9;
    expectExchange("UserGameSettingsUpdate", make<UserGameSettingsUpdate>(chosen));
    EXPECT_EQ(levels(), "0 7 8 0 ");
    EXPECT_EQ(listed({textOf(settings().MaximumSleuths), textOf(settings().ShowToolTips),
                      textOf(settings().largeText)}),
              "4 1 1 ");
}

TEST(SettingsScreen, WhatAGuestSetsIsThereAfterARestart) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        const Text music = TextIDs::MuteMusic, markers = TextIDs::PushPinSize;
        game.tap("settings_");
        game.picture("settings");
        for (const Text& name :
             {Text(TextIDs::DisplayNeighbourhood), markers + "<", markers + ">", markers + ">"})
            game.tap(name);
        game.wheel(-30);
        game.picture("settings-end");
        for (const Text& name : {music + ">", music + "<", music + "<", music, music + "<", music + ">"})
            game.tap(name);
        EXPECT_EQ(levels(), "0 10 10 10 ");
        game.tap(TextIDs::MuteAll);
        EXPECT_EQ(levels(), "0 0 0 0 ");
        game.tap(TextIDs::MuteSoundEffects);
        game.tap("X");
        EXPECT_FALSE(game.find("settings"));
        EXPECT_FALSE(Global::DisplayNeighbourhoods);

        game.start(isPhone);
        EXPECT_EQ(levels(), "0 10 0 0 ");
        EXPECT_EQ(settings().storedMusicVolume, 8) << "a muted channel keeps its volume";
        EXPECT_EQ(settings().locMarkerSize, 2);
        EXPECT_EQ(settings().ShowNeighbourhoods, 0);

        game.tap("settings_");
        Global::marketPlaceDynamic->resize(1000, 700);
        game.pass(0);
        EXPECT_EQ(game.server.requests("gameSettingsUpdate").size(), 1u) << "only closing saves";
        Global::DisplayNeighbourhoods = true;
    }
}

TEST(SettingsScreen, InAPlayItAsksOnlyAboutALanguageThatWasPicked) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        const Ref<Case> story = *Case::latestVersionOfCasesDictionary.begin();
        Global::caseInPlay = CurrentCase::generateCurrentCaseData(story->ID);
        story->revisionNumber = "0";
        auto open = [&] {
            auto screen = make<GameSettingsScreen>();
            screen->bounds(game.stage->stageWidth, game.stage->stageHeight);
            game.stage->addChild(screen);
        };
        open(); // on the phone in German, in which the story is not offered
        game.picture("settings-play");
        EXPECT_EQ(bool(game.find(TextIDs::LargeText)), !isPhone);
        game.stage->wheelTurned({5, 5}, -100);
        game.picture("settings-play-end");
        game.tap(TextIDs::DisplayScripts);
        game.click(Point{5, 5});
        game.pass(0);
        EXPECT_EQ(game.takeMessage(), "");
        EXPECT_EQ(settings().ShowScripts, 1);

        story->revisionNumber = "2";
        Case::OtherLanguages.push_back({story->ID, "2"});
        open();
        EXPECT_FALSE(game.find(TextIDs::DisplayScripts));
        const Text language = Global::switchLanguageID;
        all<ComboBox>(game.stage).at(0)->setSelectedByValue(isPhone ? "1" : "2");
        game.tap("closeButton");
        EXPECT_EQ(game.takeMessage(), "Language was changed: Are you sure you want to change your language?");
        EXPECT_EQ(Global::switchLanguageID, language) << "Enter says no";
        EXPECT_EQ(settings().ShowScripts, 1);
        Global::caseInPlay = nullptr;
    }
}
