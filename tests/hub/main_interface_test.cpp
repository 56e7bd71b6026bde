/*
 * Checks the hub as a whole: which story it opens at the start, the large picture over a story's
 * page, its reaction to new sizes and the layout of its top line. The tests start a game and then
 * work on Global::marketPlaceDynamic, the hub that the start has made. Requests for a story go
 * through static variables, so they must be set before the start and cleared afterwards.
 */
#include "hub/main_interface.h"

#include "app/init_market_place_dynamic.h"
#include "case/model/case.h"
#include "core/global.h"
#include "core/javascript_wrapper.h"
#include "core/local_storage.h"
#include "core/talvenor_version.h"
#include "core/user.h"
#include "hub/top_line.h"
#include "platform/text_field.h"
#include "tests/support/given_settings.h"
#include "tests/support/theme.h"

TEST(Hub, OpensTheStoryThatWasRequestedOrJustCompleted) {
    Game game;
    game.start();
    // The catalogue is there only after a start, so the first start serves to find the id of a
    // real story.
    const Text story = Case::latestVersionOfCasesDictionary.begin()->get()->sourceCaseID;
    struct {
        Text wanted, completed;
        bool opens;
        std::string left;
    } cases[] = {
        {story, "", true, ""},
        {"", story, true, ""},
        {"no story", "", false, "no story"},
    };
    for (const auto& each : cases) {
        // Both wishes are set before the game starts again, because the start is what acts on
        // them.
        JavaScriptWrapper::parameters = {{"storyid", each.wanted}};
        InitMarketPlaceDynamic::storyIDCompleted = each.completed;
        game.start();
        game.pass(100);
        EXPECT_EQ(bool(game.find("caseInfo")), each.opens) << each.wanted;
        // A wish that was fulfilled is cleared, but the id of an unknown story stays in
        // caseToLoad.
        EXPECT_EQ(Global::caseToLoad, each.left);
        EXPECT_EQ(InitMarketPlaceDynamic::storyIDCompleted, "");
    }
    // The parameters are static and would otherwise still ask for "no story" in later tests.
    JavaScriptWrapper::parameters.clear();
}

TEST(Hub, ShowsOnlyOneLargePictureOverAStorysPage) {
    Game game;
    game.start();
    auto hub = Global::marketPlaceDynamic;
    auto page = make<Display>(), first = make<Display>(), second = make<Display>();
    // The name is enough for the hub to find the page, so a bare Display will do.
    page->name = "caseInfo";
    game.stage->addChild(page);
    hub->addCaseGraphic(first);
    hub->addCaseGraphic(second);
    // The second picture is refused while the first is on the page.
    EXPECT_EQ(page->children(), std::vector{first});
    page->removeChildren(); // as the page does when it is redrawn
    // Whether there is room depends on what the page holds now. If the hub only remembered that it
    // had added a picture, a redrawn page would stay without one.
    hub->addCaseGraphic(second);
    EXPECT_EQ(page->children(), std::vector{second});
    hub->removeCaseGraphic();
    EXPECT_TRUE(page->children().empty());
}

TEST(Hub, IsRedrawnForANewSizeButNotForAPhonesKeyboard) {
    for (bool isPhone : {false, true}) {
        Game game;
        game.start(isPhone);
        auto hub = Global::marketPlaceDynamic;
        // A redraw makes new displays, so a different first child shows that one has taken place.
        auto drawing = [&] { return hub->getCurrentInterfaceDisplayed("store")->children().front(); };
        auto redrawsAt = [&](double width, double height) {
            const auto before = drawing();
            hub->resize(width, height);
            return before != drawing();
        };
        EXPECT_FALSE(redrawsAt(1280, 800));
        const auto field = make<TextField>(true);
        game.stage->addChild(field);
        // A narrower height counts as a keyboard only while a text field has the focus.
        game.stage->setFocus(field);
        EXPECT_EQ(redrawsAt(1280, 500), !isPhone)
            << "a phone's keyboard only makes the stage lower, which must not redraw the hub";
        game.stage->setFocus({});
        // The phone has skipped the height of 500, so it catches up once the focus is gone. A
        // computer was already redrawn for 500 and has nothing left to do.
        EXPECT_EQ(redrawsAt(1280, 500), isPhone);
        EXPECT_TRUE(redrawsAt(800, 1280));
        EXPECT_TRUE(redrawsAt(1250, 500));
        EXPECT_TRUE(redrawsAt(980, 500)) << "without a redraw, a window's X would be outside the stage";
    }
}

TEST(Hub, TheTopLineHasRoomForALongName) {
    const GivenSettings updates{"--updatePageWindows=https://dellbrine.example/"};
    Game game(900, 500);
    game.start();
    LocalStorage::setIsTemp(false);
    Global::currentUser->Username = "Bartholomew Featherstonehaugh-Cholmondeley of Wessex";
    // Without a list of versions, the top line also shows a button for an update. This leaves less room for
    // the name.
    TalvenorVersion::VersionDictionary.clear();
    // The name and the missing versions show only after the interface is built again.
    Global::marketPlaceDynamic->createInterface();
    double end = 0;
    std::vector<Rect> line;
    for (const auto& child : all<TopLine>(game.stage).at(0)->children())
        line.push_back(child->measuredInParent());
    // The order of the children needn't be their order on the screen, so the boxes are sorted from
    // left to right.
    std::sort(line.begin(), line.end(), [](const Rect& left, const Rect& right) { return left.x < right.x; });
    EXPECT_EQ(line.size(), 4u);
    for (const Rect& box : line) {
        // Each box must begin to the right of the one before. Since end starts at 0, the first
        // must also keep off the left edge.
        EXPECT_GT(box.x, end);
        end = box.right();
    }
    EXPECT_LT(end, 900);

    const GivenSettings noUpdates{"--updatePageWindows="};
    Global::marketPlaceDynamic->createInterface();
    // Without an address for updates the button is gone, which leaves three of the four children.
    EXPECT_EQ(all<TopLine>(game.stage).at(0)->children().size(), 3u);
}
