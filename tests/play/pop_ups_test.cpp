/*
 * Plays scripts that open pictures or the choice of a team, then acts as the player would and
 * checks what is shown, counted and unlocked. `run` executes a command and lets the play settle,
 * while `ask` reads a value back through the same script functions. The small finders start from
 * the pop-up on the stage, so they need one to be open. Closing is a matter of time here: a click
 * or key that comes too soon after a picture has appeared has no effect, which is why many steps
 * first let time pass.
 */
#include "case/state/media_instance.h"
#include "play/map/game_map.h"
#include "play/pop_ups/character_team_select.h"
#include "play/pop_ups/media_display.h"
#include "play/ui/framed_panel.h"
#include "script/lua_script_utility.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/play.h"
#include "ui/controls/server_picture.h"

#include <gtest/gtest.h>

namespace {

void run(Play& play, const std::string& command) {
    LuaScriptUtility::executeScript("Effects." + command);
    play.settle();
}

// The question must return a number; `at(0)` throws if the script returns nothing.
double ask(const std::string& question) {
    return LuaScriptUtility::executeScript("return Effects." + question).values.at(0).amount;
}

bool hasLocationPanel() { return bool(GameMap::shown()->childNamed("locationDisplay")); }
// Throws if no pop-up is open, so a test that needs one stops there with a clear error.
Ref<MediaDisplay> popUp(Play& play) { return all<MediaDisplay>(play.stage).at(0); }
Ref<Display> panel(Play& play) { return all<FramedPanel>(popUp(play)).at(0); }
Ref<Display> closeButton(Play& play) { return panel(play)->childNamed("closeButton"); }

void close(Play& play) {
    play.click(closeButton(play)->toStage({16, 16}));
    play.settle();
}

// Counts a picture once it is visible and loaded, so the result is empty while it is still on its
// way. A path without "ledger" is told as "bell", whatever it shows. Two visible pictures would
// give a joined word such as "ledgerbell" and fail the comparison.
std::string pictureShown(Play& play) {
    std::string shown;
    for (const auto& picture : all<ServerPicture>(popUp(play)))
        if (picture->isVisible() && picture->picture)
            shown += picture->path.str().find("ledger") != std::string::npos ? "ledger" : "bell";
    return shown;
}

// Returns the first names of the party in alphabetical order, with a star behind the played sleuth and a
// minus behind those who are locked.
std::string party() {
    // Sorts a copy, because the order of the party itself decides where the tiles of the team
    // choice stand.
    auto members = Global::getGameSleuths();
    std::ranges::sort(members, {}, [](auto& member) { return member->sleuthFirstName; });
    std::string told;
    for (const auto& member : members)
        told += member->sleuthFirstName.str() + (member == Global::sleuthToPlayAs ? "*" : "") +
                (member->isUnlocked ? " " : "- ");
    return told;
}

} // namespace

TEST(PicturePopUp, CountsHowOftenItIsShownAndRunsItsScriptWhenItCloses) {
    Play play({.width = 1000, .height = 600});
    const auto record = MediaInstance::getMediaInstanceByID(play.id("Ledger", "media"));
    // The record is given a square size so that the panel can be worked out. Its side is 70% of
    // the stage's height, 420 of 600, and it is centred: x = (1000 - 420) / 2 = 290 and y = (600 -
    // 420) / 2 = 90.
    record->width = record->height = 800;
    run(play, "makePersonKnown(People.Ada_Quill)");
    play.pass(4000);
    run(play, "showMedia(Media.Ledger)");
    EXPECT_EQ(play.stage->children().back()->name, "notificationAlert")
        << "the alert is above the dark layer, which would cover a part of it";
    EXPECT_EQ(panel(play)->measuredInParent(), (Rect{290, 90, 420, 420}));
    // Refreshing the map must not bring the location panel back while the picture is open.
    run(play, "refreshMap()");
    EXPECT_FALSE(hasLocationPanel());
    play.savePicture("picture-pop-up");

    // A visit to the settings must neither count as a second showing nor as closing the picture,
    // whose script would make Money known.
    play.lookAtSettings();
    EXPECT_EQ(ask("getSeenCount(Media.Ledger)"), 1);
    EXPECT_EQ(ask("isItemKnown(Topic.Money)"), 0);

    // The side is now 70% of 500, that is 350, which leaves (500 - 350) / 2 = 75 above the panel.
    play.resize(900, 500);
    EXPECT_EQ(panel(play)->y(), 75);
    play.resize(2000, 1200);
    EXPECT_EQ(panel(play)->width(), 840)
        << "the picture is as large as if it had been opened on a stage of this size";
    play.pass(1000);
    // The button lies below the dark layer, so the click closes the picture and the menu stays
    // shut.
    play.click("main_notebook");
    EXPECT_FALSE(play.find("sub_people")) << "the player can't click what is below the picture";
    EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
    EXPECT_EQ(ask("isItemKnown(Topic.Money)"), 1);
    EXPECT_TRUE(hasLocationPanel());

    // Without its record the picture can't be opened. The second command has a valid first
    // picture, but it opens nothing either, because the picture to be revealed is missing.
    MediaInstance::mediaInstanceDictionary.remove(record->graphicID);
    play.expectError("no record of the picture");
    for (const char* command :
         {"showMedia(Media.Ledger)", "showTriggerMedia(Media.Bell_Picture, Media.Ledger)"}) {
        run(play, command);
        EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
        EXPECT_TRUE(hasLocationPanel());
    }
}

TEST(PicturePopUp, RevealsASecondPictureThatCannotBeClosedAtOnce) {
    Play play;
    run(play, "showTriggerMedia(Media.Ledger, Media.Bell_Picture, Media.Gulls)");
    EXPECT_EQ(pictureShown(play), "ledger");
    EXPECT_EQ(ask("getSeenCount(Media.Bell_Picture)"), 0);
    close(play);
    EXPECT_EQ(pictureShown(play), "bell");
    EXPECT_EQ(ask("getSeenCount(Media.Bell_Picture)"), 1);
    // The second picture can't be closed 4500 ms after it was revealed, but it can at 5000 ms.
    play.pass(4500);
    close(play);
    EXPECT_EQ(pictureShown(play), "bell");
    play.pass(500);
    play.click(Point{30, 400}); // beside the picture, which closes it as well
    EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());
    EXPECT_EQ(ask("isItemKnown(Topic.Money)"), 0) << "only the second picture's script runs";

    // The pictures have changed places, so now the ledger comes second and its script runs. With
    // -3 as the delay, one second is enough before it can be closed.
    run(play, "showTriggerMedia(Media.Bell_Picture, Media.Ledger, 0, -3)");
    close(play);
    play.pass(1000);
    close(play);
    EXPECT_EQ(ask("isItemKnown(Topic.Money)"), 1);
}

TEST(PicturePopUp, AClickBesideItsButtonClosesItOnlyOnceThePictureIsShown) {
    Play play({.width = 900, .height = 500, .isPhone = true});
    const Point beside{30, 400};
    // Unlike `run`, this doesn't let the play settle, so the test can click before the picture has
    // appeared.
    const auto show = [&](const std::string& command) {
        LuaScriptUtility::executeScript("Effects." + command);
    };
    show("showMedia(Media.Ledger)");
    // This first press comes before the picture is there. The next one, right after it has
    // appeared, stands for the second half of a double click.
    pressAndRelease(*play.stage, beside);
    play.settle();
    EXPECT_EQ(pictureShown(play), "ledger");
    pressAndRelease(*play.stage, beside);
    EXPECT_EQ(pictureShown(play), "ledger") << "the second half of a double click doesn't close the picture";
    play.click(beside);
    EXPECT_EQ(pictureShown(play), "ledger") << "the player sees the picture only now";
    play.pass(1000);
    play.click(beside);
    EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());

    show("showTriggerMedia(Media.Bell_Picture, Media.Ledger, 0, 0)");
    play.click(closeButton(play)->toStage({-4, 16})); // beside the button, but near enough for a finger
    play.click(beside);
    play.settle();
    EXPECT_EQ(pictureShown(play), "ledger");
    play.pass(1000);
    play.click(beside);
    EXPECT_TRUE(all<MediaDisplay>(play.stage).empty());

    show("showTriggerMedia(Media.Bell_Picture, Media.Ledger, 0, 0)");
    play.settle();
    play.pass(1000);
    // The first Escape reveals the ledger and the second comes 300 ms later, too soon to close it.
    for (int presses = 0; presses < 2; ++presses) {
        play.press(Key::ESCAPE);
        play.pass(300);
        EXPECT_EQ(pictureShown(play), "ledger") << "a second quick Escape doesn't close the second picture";
    }
}

TEST(TeamSelect, LocksTheSleuthsWhoAreNotPicked) {
    // The two added sleuths make a party of six, enough for a second row of tiles.
    Play play({.story = "two-on-the-stairs",
               .additions = {{"house.lua", R"lua(sleuth "Tom" { text = "Late.", gender = "Man" }
                                                 sleuth "Uma" { text = "Later.", gender = "Woman" })lua"}},
               .sleuths = {"Ida Brandt", "Ben Okoro"},
               .width = 900,
               .height = 500});
    ASSERT_EQ(party(), "Ben* Ida Lena- Pim Tom Uma ");
    // A team of nobody and a team larger than the party of six are refused, and no choice opens.
    for (const char* impossible : {"0", "7"}) run(play, std::string("chooseAvatarTeam(") + impossible + ")");
    EXPECT_TRUE(all<CharacterTeamSelect>(play.stage).empty());

    run(play, "chooseAvatarTeam(2)");
    // Finds the tile through the name written on it, so `member` is an index into the party's own
    // order and not into the alphabetical one of `party()`.
    const auto tileOf = [&](size_t member) {
        return play.find(Global::getGameSleuths()[member]->sleuthName)->parent;
    };
    EXPECT_EQ(tileOf(4)->x(), tileOf(0)->x()) << "the fifth member begins the second row";
    auto click = [&](const Text& firstName) {
        play.click(SleuthInstance::party.first(&SleuthInstance::sleuthFirstName, firstName)->sleuthName);
    };
    // Two can be picked, so the click on Pim does nothing. The second click on Ben takes him out again.
    for (const char* member : {"Ben", "Lena", "Pim", "Ben"}) click(member);
    // One pick is left after these clicks and the team needs two, so the button must change
    // nothing.
    play.click("chooseButton");
    EXPECT_EQ(party(), "Ben* Ida Lena- Pim Tom Uma ");
    // Ida is picked on a large stage and the choice is confirmed on a small one, so the picks have
    // to survive a new layout.
    play.resize(1600, 1000);
    click("Ida");
    play.resize(900, 500);
    EXPECT_EQ(all<CharacterTeamSelect>(play.stage).at(0)->width(), 900);
    play.savePicture("team-select");
    play.click("chooseButton");
    EXPECT_TRUE(all<CharacterTeamSelect>(play.stage).empty());
    // Ben was played until now but has been taken out of the team, so the star moves to Ida.
    EXPECT_EQ(party(), "Ben- Ida* Lena- Pim- Tom- Uma- ");
    play.settle();
    // The same result after a restart shows that the locks and the played sleuth were saved.
    play.restart();
    EXPECT_EQ(party(), "Ben- Ida* Lena- Pim- Tom- Uma- ");
}
