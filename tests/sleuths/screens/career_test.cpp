// Tests the career window, which only tests can open.
#include "case/model/case.h"
#include "sleuths/screens/career/sleuth_career_stats.h"
#include "sleuths/screens/career/sleuth_career_view.h"
#include "sleuths/screens/career/sleuth_case_history.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/attribute_display.h"
#include "tests/sleuths/screens/profile_owner.h"
#include "text/common_texts.h"

namespace {

// Opens the career window for one sleuth, Ann Reed. `row` is her instance, and the window reads
// and changes the points in it, so the tests check them there.
class Career : public ProfileOwner {
public:
    explicit Career(bool isOnPhone = false) : ProfileOwner(isOnPhone) {
        checksTouchAreas = false;
        const auto sleuth = addSleuth(*this, "Ann", "Reed");
        row->sleuthId = sleuth->sleuthID;
        row->copyFrom(*sleuth);
        row->caseId = Case::CaseDictionary.all().back()->ID;
        // The numbers are out of order and 2 belongs to another sleuth, so a shelf that neither
        // sorts nor filters would be noticed.
        for (const char* number : {"14", "4", "2"}) {
            auto story = make<SleuthHistory>();
            // `Text` makes this a comparison of the characters; two plain `const char*` would be
            // compared by address.
            story->sleuthID = number == Text("2") ? "other" : row->sleuthId;
            story->careerCase = number;
            story->playedCase = row->caseId;
            story->result = "The last tram went without you.";
            SleuthHistory::sleuthHistoryDict.add(number, story);
        }
        Global::clearStage();
    }

    Ref<SleuthCareerView> open() {
        auto view = make<SleuthCareerView>();
        view->createCareerView(0, 0, stage->stageWidth, stage->stageHeight, row,
                               {view, &Display::removeFromParent});
        stage->addChild(view);
        return view;
    }
    void change(size_t attribute, const char* sign) {
        // The first `SleuthStatLevel` shows the remaining points, so attribute 0 is at index 1.
        tapOn(all<SleuthStatLevel>(stage).at(attribute + 1)->childNamed(sign));
    }
    int value(size_t attribute) const {
        return row->attributeDictionary.all()[attribute]->AvaliableAtribValue;
    }

    const Ref<SleuthInstance> row = make<SleuthInstance>();
};

} // namespace

TEST(Career, PointsCanBeSpentAndOnlyAnAcceptedChangeClosesTheBox) {
    Career game;
    auto view = game.open();
    game.tapButton(TextIDs::LevelSleuth);
    const int first = game.value(0), second = game.value(1);
    game.change(1, "-");
    EXPECT_EQ(game.value(1), second) << "no points are spent, so none can be taken back";
    game.change(0, "+");
    game.change(1, "-");
    EXPECT_EQ(game.value(1), second - 1);
    // The sleuth has 40 points, and the one taken from the second attribute makes 41. With the
    // earlier tap, "+" is tapped 42 times, so the last tap finds no point left and the value stops
    // at 41 above the first.
    for (int i = 0; i < 41; ++i) game.change(0, "+");
    EXPECT_EQ(game.value(0), first + 41);
    EXPECT_EQ(wordsOn(all<SleuthStatLevel>(view)[0]), "REMAINING POINTS:0");

    game.tapButton(TextIDs::Confirm);
    game.change(0, "-"); // still possible while the player is asked to confirm
    game.picture("sleuth_career_confirm");
    // The refusal must leave the box open: after `release`, the same button is tapped again, and
    // only then is the box gone and the change reported to the analytics.
    game.server.answerWith("levelUpSleuth", {{"result", "0"}, {"message", "Not today."}});
    game.tapLast("Confirm");
    EXPECT_EQ(game.takeMessage(), "Level: Not today.");
    EXPECT_EQ(game.analyticsWith("SLEUTHadv"), 0u);
    game.server.release("levelUpSleuth");
    game.tapLast("Confirm");
    EXPECT_FALSE(game.find("confirmation"));
    EXPECT_EQ(game.analyticsWith("SLEUTHadv"), 1u);
    // Loads the sleuths again, so that the value checked is the one the server has. It is 40 above
    // the first, not 41, because of the point taken back while the box was open.
    runCall(game, make<SvrSleuthInit>());
    EXPECT_EQ(Sleuth::sleuthAttributeDictionary.find(game.row->attributeDictionary.all()[0]->key())
                  ->AvaliableAtribValue,
              first + 40);

    game.click(Point{5, 5});
    EXPECT_FALSE(view->stage);
    game.open();
    // One point was left when the change was confirmed, but the window opens with 40 again.
    EXPECT_EQ(game.row->remainingPoints, 40);
}

TEST(Career, TheShelfShowsOnlyTheSleuthsStoriesInOrder) {
    for (bool isPhone : {false, true}) {
        Career game(isPhone);
        auto view = game.open();
        game.pass(0);
        game.picture("sleuth_career");
        const auto tiles = all<SleuthCareerCaseDisplay>(view);
        ASSERT_EQ(tiles.size(), 2u);
        // The stories are sorted as numbers: as text, "14" would come before "4".
        EXPECT_EQ(tiles[0]->name + " " + tiles[1]->name, "IV XIV");
        EXPECT_EQ(wordsOn(game.find("caseView")), "");
        game.tap("XIV");
        game.tapButton(TextIDs::LevelSleuth);
        game.tapButton(TextIDs::History);
        game.picture("sleuth_career_level");
        // The story tapped before is still chosen after a visit to the other tab.
        EXPECT_EQ(wordsOn(game.find("pad")), "The last tram went without you.");
        game.tapButton(TextIDs::CaseReward);
        // The stories made by the fixture have no reward, so this tab stays empty.
        EXPECT_EQ(wordsOn(game.find("pad")), "");
        game.tap("X");
        EXPECT_TRUE(view->children().empty());
    }
}

TEST(Career, ThePartsOfTheWindowAlsoWorkAlone) {
    Career game;
    const Ref<Display> stats = make<SleuthCareerStats>(game.row, 1280, 800, true);
    game.stage->addChild(stats);
    game.pass(0);
    game.picture("sleuth_stats_alone");
    game.tapButton(TextIDs::Start);
    EXPECT_TRUE(stats->children().empty());

    const Ref<Display> parts[] = {
        make<SleuthCaseHistory>(game.row, 1280, 800, 760, true),
        make<SleuthCareerCaseView>(1280, 800, true, SleuthHistory::sleuthHistoryDict.find("4"))};
    for (const auto& part : parts) {
        game.stage->addChild(part);
        game.pass(0);
        game.checkPicture(part == parts[0] ? "sleuth_history_alone" : "sleuth_case_alone", part);
        // A click in the corner takes away only the dark layer; the pad itself must stay.
        game.click(Point{5, 5});
        EXPECT_FALSE(game.find("dimLayer"));
        EXPECT_TRUE(game.find("pad"));
        // Without this, the next round could find the pad of the part before it.
        part->removeFromParent();
    }
}
