// Tests of loading a play until the case screen opens. They use the game's own server.
#include "play/main_game_data.h"

#include "case/model/chapter.h"
#include "case/model/person.h"
#include "case/state/chapter_instance.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "core/global.h"
#include "play/main_screen_dynamic.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/message_box.h"

#include <set>

namespace {

// The operation whose requests carry "newCase". It is "1" when a play starts for the first time
// and "0" when the same play is loaded again.
constexpr const char* DOWNLOAD = "Hd4sLq2ZcY";

// Goes from the script name to the id in this play's story and then to the record of the running
// play. The record is read directly, so the flag must belong to the loaded story.
int flag(const Play& play, const char* name) {
    return ScriptFlagInstance::getFlagInstanceByID(play.id(name))->currentvalue;
}

// A multiset keeps duplicates, so a state that is saved twice makes a comparison with the expected
// names fail.
std::multiset<std::string> savedStates(const Play& play) {
    std::multiset<std::string> names;
    for (auto request : play.server.requests("updateCaseGame")) names.insert(request["stateName"]);
    return names;
}

// Returns whether exactly one message box is open, with the buttons "Try again" and "Back to the store".
bool offersRetry(const Play& play) {
    // The size is checked before boxes[0] is read, so a stage without a message box gives false.
    const auto boxes = all<MessageBox>(play.stage);
    return boxes.size() == 1 && wordsOn(boxes[0]).find("Try again|Back to the store") != std::string::npos;
}

} // namespace

TEST(MainGameData, ANewPlaySavesItsFirstStatesOnceAndCanChangeLanguage) {
    // Without options the play begins at once, so the main screen is open when the constructor
    // returns.
    Play play;
    ASSERT_TRUE(MainScreenDynamic::shown());
    EXPECT_TRUE(all<SplashGameLoadDisplay>(play.stage).empty());
    EXPECT_GT(Global::currentSleuthProfileImg->width, 0);
    const std::multiset<std::string> firstStates{"currentintrostate", "currentmovestate",
                                                 "currentsolutionstate", "currentsolveconditionalstate",
                                                 "currentcasetheme"};
    EXPECT_EQ(savedStates(play), firstStates);
    EXPECT_EQ(flag(play, "Begun"), 1);
    EXPECT_EQ(play.server.requests(DOWNLOAD).back()["newCase"], "1");
    EXPECT_EQ(play.server.requests("generateRandomNumber").size(), 1u);
    // Kept from before the language changes, to compare with the text after the reload.
    const Text english = Person::GetDescriptionByID(play.id("Ada Quill"));

    Global::switchLanguageID = "2";
    // Loads the same play again while it is open. The start must not be repeated, so the requests
    // counted below may not grow.
    MainGameData::LoadAllCaseData(true);
    EXPECT_EQ(wordsOn(play.find("splashText")), "Connecting to the server");
    std::vector<std::string> lines;
    play.waitUntil([&] {
        const std::string line = wordsOn(play.find("splashText"));
        // A line is noted only when it differs from the one before. A text that stays for many
        // frames counts once, but one that returns later counts twice.
        if (lines.empty() || lines.back() != line) lines.push_back(line);
        return bool(MainScreenDynamic::shown());
    });
    play.settle();
    for (const char* line : {"Tipps verstecken", "Schnürsenkel binden", "Fall öffnen"})
        EXPECT_EQ(std::ranges::count(lines, line), 1) << line;
    EXPECT_NE(Person::GetDescriptionByID(play.id("Ada Quill")), english);
    EXPECT_TRUE(Chapter::getChapterByScriptName("The_Search"));
    EXPECT_EQ(play.server.requests(DOWNLOAD).back()["newCase"], "0");
    // The count covers both loads, so the second one did not ask for the sounds again.
    EXPECT_EQ(play.server.requests("getSounds").size(), 1u);
    EXPECT_EQ(savedStates(play), firstStates);
}

TEST(MainGameData, IfLoadingFailsThePlayerCanTryAgainOrLeave) {
    // The play does not begin here, because the first failure must be set up before the first
    // request goes out.
    Play play(
        {.files = {{"more.lua", R"(location "Pier" { at = { 10, 10 }, visited = true })"}}, .begins = false});
    auto& server = play.server;
    play.expectError("getSounds");
    server.fail(DOWNLOAD);
    play.begin();
    play.resize(900, 500);
    play.savePicture("story_not_loaded");
    const auto status = play.find("splashText");
    // Half of the new width of 900 is 450. The middle of the text is converted to stage
    // coordinates before it is compared.
    EXPECT_NEAR(status->toStage({status->width() / 2, 0}).x, 450, 1)
        << "the text stays in the middle of the resized window";
    // With the failure set up before the play begins, loading fails five times. The first ones
    // stop at the download. The last two let it through and stop at the sounds.
    const std::function<void()> nextFailures[] = {
        [&] {
            server.answerWith(DOWNLOAD, {{"result", "0"}});
        },
        [&] {
            server.answerWith(DOWNLOAD, {{"", "[]"}});
        },
        [&] { server.fail("getSounds"); },
        [&] {
            server.answerWith("getSounds", {{"result", "0"}});
        },
    };
    for (const auto& fail : nextFailures) {
        ASSERT_TRUE(offersRetry(play));
        // Both operations get their normal answers back first, so that just the next failure is in
        // effect and loading can get as far as that point.
        for (const char* operation : {DOWNLOAD, "getSounds"}) server.release(operation);
        fail();
        play.press(Key::ENTER); // presses "Try again"
        play.settle();
    }
    ASSERT_TRUE(offersRetry(play));
    // None of the failed attempts may save a state, or the next start would not count as the
    // first.
    EXPECT_TRUE(savedStates(play).empty());
    server.release("getSounds");
    // The last button in the box is "Back to the store". The point (20, 20) is in the button's own
    // coordinates.
    play.click(all<Button>(all<MessageBox>(play.stage)[0]).back()->toStage({20, 20}));
    play.settle();
    ASSERT_TRUE(play.find("mainInterface"));

    play.restart();
    EXPECT_EQ(flag(play, "Begun"), 1) << "the play has never started, so its start script runs now";
    EXPECT_EQ(ChapterInstance::getCurrentChapterInstance()->chapterID, play.id("The Search"));
}

TEST(MainGameData, AnInterruptedStartKeepsWhatItHasSaved) {
    // Runs once with a chapter in the story and once without, because the start is interrupted at
    // a different call in each case.
    for (const bool hasChapters : {true, false}) {
        Play play({.story = "two-on-the-stairs",
                   .additions = {{"house.lua", R"(flag "Starts" {})"}},
                   .begins = false});
        // The script "start" adds 1 and then goes to the state "Again", which adds 10. The flag
        // therefore tells how far the start has come: 1 after the first script, 11 after both.
        play.replaceInFile("story.lua", "party = 2,", R"lua(party = 2,
            onStart = { start = "Effects.incrementFlag(Flag.Starts, 1) Effects.gotoState(State.Again)",
                        Again = "Effects.incrementFlag(Flag.Starts, 10)" },)lua");
        if (hasChapters) play.addToFile("house.lua", R"(chapter "Milk" { intro = "It is gone." })");
        play.restart(false);
        // The call that fails comes after the first script has counted, so the flag is already 1
        // when the start breaks off.
        play.server.fail(hasChapters ? "createChapterInstance" : "locationInstanceUpdate");
        play.begin();
        ASSERT_EQ(flag(play, "Starts"), 1);
        // With a chapter, the restart finishes the start and moves the flag from 1 to 11, so the
        // play does not come back as it was left.
        play.mustComeBackTheSame = false;

        play.restart();
        // A second run of "start" would add another 1. With a chapter, 1 + 10 = 11 shows that just
        // the missing part was made up for. Without one, the flag stays 1.
        EXPECT_EQ(flag(play, "Starts"), hasChapters ? 11 : 1);
        EXPECT_EQ(savedStates(play).count("currentintrostate"), 0u);
        EXPECT_EQ(ChapterInstance::chapterInstanceDict.size(), size_t(hasChapters));
        play.restart();
        EXPECT_EQ(flag(play, "Starts"), hasChapters ? 11 : 1)
            << "the start script must not run again after a complete start";
    }
}

TEST(MainGameData, AHookThatIsAddedToAStoryRunsInExistingPlays) {
    Play play;
    // The new hook goes in front of onStart, which stays in the story. The start script has
    // already set the flag to 1, so a 7 can only come from the hook.
    play.replaceInFile("story.lua",
                       "onStart =", R"lua(onSession = "Effects.setFlag(Flag.Begun, 7)", onStart =)lua");
    play.restart();
    EXPECT_EQ(flag(play, "Begun"), 7);
}

TEST(MainGameData, ASecondStoryHasNoDataOfTheFirst) {
    Play play;
    // The dictionaries checked below are static and outlive a play, so entries of the first story
    // would still be found if loading did not replace them.
    play.changeStory("two-on-the-stairs");
    play.leave();
    play.begin();
    ASSERT_TRUE(MainScreenDynamic::shown());
    EXPECT_EQ(Person::personDict.size(), 1u);
    EXPECT_FALSE(Person::getPersonByScriptName("Ada_Quill") || Chapter::getChapterByScriptName("The_Search"));
    EXPECT_TRUE(ChapterInstance::chapterInstanceDict.empty());
    EXPECT_EQ(Global::getGameSleuths().size(), 4u);
}

TEST(MainGameData, ASleuthWithoutARecordGetsTheNotFoundPicture) {
    Play play;
    // Must come after the first load, which fills the dictionary, and before the reload, which
    // looks for the picture.
    Sleuth::SleuthDictionary.clear();
    play.expectError("loadUpSleuthProfileImage");
    MainGameData::LoadAllCaseData(true);
    play.settle();
    EXPECT_TRUE(MainScreenDynamic::shown());
    // Multiplying both sides compares the ratio 4:3 without rounding. For example, 400 by 300
    // gives 1200 on both sides.
    EXPECT_EQ(Global::currentSleuthProfileImg->width * 3, Global::currentSleuthProfileImg->height * 4);
}
