// Reaches every ending of the stories that have only one quiz. Each ending has its own answers, text and
// picture.
#include "core/current_play.h"
#include "play/pop_ups/media_display.h"
#include "play/solve/texts.h"
#include "script/lua_script_utility.h"
#include "tests/walkthroughs/player.h"

#include <gtest/gtest.h>
#include <set>

namespace {

using Answers = std::vector<std::initializer_list<std::string>>;

struct Ending {
    // A script that makes more things known, only for this ending. It runs after `preparation`, the script
    // that all endings share.
    std::string found;
    // One list for each question, in the order of the quiz. A list with several entries means that
    // all of them are picked.
    Answers answers;
    std::string words;
    bool closesTheCase = false; // after the other endings, the player can answer again
};

// Uses one Player for all endings and begins the story anew for each, so nothing found for one
// ending helps the next. That is why `preparation` runs again every time.
void reachEach(PlayOptions options, const std::string& preparation, const std::vector<Ending>& endings) {
    options.keepsBriefing = false;
    Player you(options);
    std::set<Text> pictures;
    for (const Ending& ending : endings) {
        SCOPED_TRACE(ending.words);
        you.begin();
        EXPECT_TRUE(LuaScriptUtility::executeScript(preparation + ending.found).isSuccess);
        you.pass(60000); // until no notification covers an answer
        you.solve();
        for (const auto& answer : ending.answers) you.answer(answer);
        you.tap("finalAnswerButton");
        // Must stop the test if it fails, because the next line takes the first picture without
        // looking whether there is one.
        ASSERT_EQ(all<MediaDisplay>(you.stage).size(), 1u);
        pictures.insert(all<MediaDisplay>(you.stage).front()->mediaID);
        you.read();
        EXPECT_TRUE(all<MediaDisplay>(you.stage).empty());
        you.expect(ending.words);
        // The button shows whether this ending is final: one text offers to end the case, the
        // other to try again.
        you.expect(TextIDs::getText(ending.closesTheCase ? TextIDs::EndTheCase : TextIDs::TryAgain).str());
        you.leave();
    }
    // A set keeps equal pictures only once. If two of five endings shared a picture, it would hold
    // four, and this would fail.
    EXPECT_EQ(pictures.size(), endings.size());
}

void reachEach(const std::string& story, std::initializer_list<const char*> languageIDs,
               const std::string& preparation, const std::vector<Ending>& endings) {
    // Runs all endings on a computer and on a phone in each language, so two languages make four
    // plays.
    for (const char* languageID : languageIDs)
        for (bool isPhone : {false, true})
            reachEach(Player::optionsFor(story, isPhone, languageID), preparation, endings);
}

// Makes the people and things known that the answers name. It leaves out the clue about the canal,
// because one ending must be reached without it.
const std::string ALL_KNOWN_FOR_THE_QUIZ = R"(
        for _, person in ipairs({ People.Osk_Marrow , People.Jory_Teague , People.Pia_Lund , People.Inspector_Crane }) do
            Effects.makePersonKnown(person)
        end
        Effects.makeItemKnown(Item.Half_Key)
        Effects.makeItemKnown(Item.Slate)
        Effects.makeItemKnown(Item.Lesson_Book)
        Effects.setFlag(Flag.Driver_Found, 1)
        )";

} // namespace

TEST(Endings, EachEndingOfTheLastTramCanBeReached) {
    // The last two entries give the same answers. Without the clue about the canal, the key proves
    // too little and the player may try again; with it, the same answers close the case.
    reachEach("the-last-tram", {"1", "2"}, ALL_KNOWN_FOR_THE_QUIZ,
              {{"", {{"Jory Teague"}, {"Swan Bridge"}, {"Pia Lund"}, {"Slate"}}, "By noon they have let"},
               {"",
                {{"Pia Lund"}, {"Swan Bridge"}, {"Osk Marrow"}, {"Half Key"}},
                "while he still lies in plaster"},
               {"",
                {{"Pia Lund"}, {"Print Shop"}, {"Inspector Crane"}, {"Half Key"}},
                "there is a hole in your account"},
               {"",
                {{"Pia Lund"}, {"Swan Bridge"}, {"Inspector Crane"}, {"Half Key"}},
                "half a key is only half a key"},
               {"Effects.makeClueKnown(Clue.Out_of_the_Canal)",
                {{"Pia Lund"}, {"Swan Bridge"}, {"Inspector Crane"}, {"Half Key"}},
                "You put the cash box",
                true}});
}

TEST(Endings, WhoeverGuessesTheDriverOfTheLastTramMissesItsBestEnding) {
    // Gives the answers of the best ending and the clue about the canal, but Osk Marrow, Jory
    // Teague, the slate and the lesson book are unknown. The reply is then the one that the wrong
    // place gets in the test above.
    reachEach("the-last-tram", {"1", "2"}, R"(
        for _, person in ipairs({ People.Pia_Lund , People.Inspector_Crane }) do Effects.makePersonKnown(person) end
        Effects.makeItemKnown(Item.Half_Key)
        Effects.makeClueKnown(Clue.Out_of_the_Canal)
        Effects.setFlag(Flag.Driver_Found, 1)
        )",
              {{"",
                {{"Pia Lund"}, {"Swan Bridge"}, {"Inspector Crane"}, {"Half Key"}},
                "there is a hole in your account"}});
}

TEST(Endings, SolvingTheLastTramAgainGivesNoMorePoints) {
    PlayOptions options = Player::optionsFor("the-last-tram", false);
    options.keepsBriefing = false;
    Player you(options);
    you.begin();
    LuaScriptUtility::executeScript(ALL_KNOWN_FOR_THE_QUIZ + "Effects.makeClueKnown(Clue.Out_of_the_Canal)");
    const auto accuse = [&](const char* thief) {
        you.pass(60000);
        you.solve();
        for (const char* answer : {"Pia Lund", "Swan Bridge", thief, "Half Key"}) you.answer({answer});
        you.tap("finalAnswerButton");
        you.read();
    };
    // Begins with a wrong answer, so that the score is also checked after a failed attempt.
    accuse("Jory Teague");
    you.tap("endButton"); // leads back to the map, so that the player can answer again
    // The first round solves the case, and the second solves it again after a restart. Both must
    // find 30 points: a second reward would show up only in the second round.
    for (int time = 0; time < 2; ++time) {
        accuse("Inspector Crane");
        you.expect("You put the cash box");
        // Asks for the score before the case is closed, while the play that the script refers to
        // is still running.
        EXPECT_EQ(LuaScriptUtility::executeScript("return Effects.getCurrentGameScore()").values.at(0).amount,
                  30);
        you.closeTheCase();
        you.restart(false);
        you.continuePlay(options.story);
    }
}

TEST(Endings, EachEndingOfTheRoomBetweenFloorsCanBeReached) {
    const std::string care = "Her care was billed", drops = "Her sleeping drops";
    reachEach("the-room-between-floors", {"1"}, R"(
        for _, person in ipairs({ People.Mrs_Dunn , People.Nico , People.Lucan_Pell , People.Doctor_Sorrel }) do
            Effects.makePersonKnown(person)
        end
        Effects.meetPerson(People.Nico)
        Effects.makeClueKnown(Clue.Who_Owns_Lakeview)
        Effects.makeItemKnown(Item.Bill)
        Effects.makeItemKnown(Item.Green_Bottle)
        )",
              {{"", {{"Abel Finch"}, {"Nico"}, {care, drops}}, "you hear the bolt"},
               {"", {{"Lucan Pell"}, {"Nico"}, {care, drops}}, "offers to bring her something"},
               {"", {{"Doctor Sorrel"}, {"Nico"}, {"The key was warm"}}, "the shelf bare"},
               {"", {{"Doctor Sorrel"}, {"Mrs Dunn"}, {care, drops}}, "her husband eats it", true},
               {"", {{"Doctor Sorrel"}, {"Nico"}, {care, drops}}, "you are a fool", true}});
}
