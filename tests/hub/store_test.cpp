/*
 * Checks what the store, the library and the search show, from single rows up to whole pages. Many
 * tests use Shop, which empties the static registries and adds a few stories, so that the expected
 * rows can be worked out by hand. Others start a whole game with the server's catalogue. Displays
 * are found on the stage by type or name, and time moves on only through pass, so the order of
 * clicks and waits decides what a test sees.
 */
#include "hub/store_interface.h"

#include "case/catalogue/case_tag.h"
#include "case/catalogue/story_certifications.h"
#include "case/model/case_permissions.h"
#include "core/base_server.h"
#include "core/global.h"
#include "hub/case_control.h"
#include "hub/library_interface.h"
#include "hub/main_interface.h"
#include "hub/store_featured_cases.h"
#include "hub/texts.h"
#include "platform/fingertip.h"
#include "tests/support/theme.h"
#include "tests/support/words_on.h"
#include "ui/controls/button.h"
#include "ui/controls/store_ui.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/message_box.h"
#include "ui/store/store_case_list.h"
#include "ui/store/store_case_list_item.h"

namespace {

// Returns the ids of the rows in the order in which they are found on the stage, each followed by
// a space, as in "12 11 ".
std::string rowsOf(const Game& game) {
    std::string rows;
    for (const auto& row : all<StoreCaseListItem>(game.stage)) rows += row->caseID.str() + " ";
    return rows;
}

// Gives a story a certificate that has no rating, so that the store hides the story.
void hide(const Text& story) {
    auto certification = make<StoryCertifications>();
    // The id is derived from the story's, as c103 for story 103, so several hidden stories don't
    // share a certificate.
    certification->storyCertificationID = "c" + story;
    certification->caseID = story;
    certification->currentRating = true;
    StoryCertifications::setStoryCertification(certification);
}

// A stage with a theme but without the hub. The catalogue has only the stories that a test adds.
class Shop : public Themed {
public:
    // The registries are static and may still hold the entries of an earlier test.
    Shop() {
        Case::clearCollections();
        TaggedCase::taggedCaseDict.clear();
        CasePermissions::CasePermissionsArray.clear();
        CaseLibraryInfo::libraryInfoDict.clear();
    }

    // The first id belongs to this revision, the second is shared by all revisions of a story. The
    // dates are the same for each story, so a test that changes one date changes the order. The
    // returned story is the registered one, so a price set on it later still counts.
    Ref<Case> addStory(const Text& id, const Text& sourceID, const Text& revision = "0") {
        auto story = make<Case>();
        story->ID = id;
        story->sourceCaseID = sourceID;
        story->revisionNumber = revision;
        story->Name = "Story " + id;
        story->lastPlayed = story->publishDate = "19800101120000";
        Case::addCaseToDictionary(story);
        return story;
    }
    // Tags belong to the story, not to a revision, so this takes the source id. The key joins both
    // ids, which lets a story have several tags.
    void tag(const Text& story, const Text& tagID) {
        auto row = make<TaggedCase>();
        row->caseID = story;
        row->tagID = tagID;
        TaggedCase::taggedCaseDict.add(story + "_" + tagID, row);
    }
    // Clears the stage first, so that a search by type finds nothing of an earlier display. The
    // time that passes lets pictures arrive.
    template <class T> Ref<T> show(const Ref<T>& display) {
        stage->removeChildren();
        stage->addChild(display);
        pass(100);
        return display;
    }
};

// Returns the part of a text's box that can be seen.
Rect visiblePartOf(const Ref<PrintedText>& text) {
    const auto onStage = [](const Display& display, const Rect& own) {
        // Two opposite corners are converted separately, so the box also has the right size if a
        // parent is scaled.
        const Point corner = display.toStage({own.x, own.y}),
                    end = display.toStage({own.right(), own.bottom()});
        return Rect{corner.x, corner.y, end.x - corner.x, end.y - corner.y};
    };
    Rect seen = onStage(*text, text->measured());
    // Each parent may cut off more. A text from 90 to 110 inside a parent that ends at 100 is seen
    // from 90 to 100.
    for (Ref<Display> above = text->parent; above; above = above->parent)
        if (above->clip()) seen = seen.common(onStage(*above, *above->clip()));
    return seen;
}

// Saves a picture of the stage. Checks that no texts overlap, and that none reaches beyond the left or right
// edge.
void savePictureAndCheckTexts(Game& game, const std::string& name) {
    game.savePicture(name);
    constexpr double SPACING = 3; // width of the empty edge around a text's letters; these edges may overlap
    std::vector<std::pair<Rect, std::string>> texts;
    for (const auto& text : all<PrintedText>(game.stage)) {
        // Both boxes of a pair are shrunk, so the edges of two neighbours may overlap by up to 6
        // before this counts as a fault.
        const Rect box = visiblePartOf(text).grown(-SPACING);
        // Skips texts without words and those that are hidden or cut off completely, since nobody
        // sees them.
        if (text->words().empty() || !isInSight(text) || box.width <= 0 || box.height <= 0) continue;
        EXPECT_TRUE(box.x >= 0 && box.right() <= game.stage->stageWidth)
            << name << ": " << text->words().str();
        for (const auto& [other, words] : texts)
            EXPECT_FALSE(box.meets(other)) << name << ": " << text->words().str() << " lies on " << words;
        // A text is added after its own comparison, so it never meets itself and each pair is
        // checked once.
        texts.emplace_back(box, text->words().str());
    }
    // An empty stage would pass the checks above without having shown anything.
    EXPECT_FALSE(texts.empty()) << name;
}

} // namespace

TEST(Carousel, ShowsOneStoryAfterTheOther) {
    Shop shop;
    for (const char* id : {"100", "101", "102", "103"}) {
        shop.addStory(id, id);
        shop.tag(id, CaseTag::FEATURED);
    }
    // This leaves three stories, so the dots are 0, 1 and 2 and the round ends after 102.
    hide("103");
    shop.show(make<StoreFeaturedCases>(400, 330));
    // The last cover found is the one on top, which during a change is the cover that is sliding
    // in.
    auto inView = [&] { return all<CaseControl>(shop.stage).back()->caseID; };
    EXPECT_EQ(inView(), "100");
    // One interval lasts 4000. After the last story, the carousel returns to the first.
    for (const char* next : {"101", "102", "100"}) {
        shop.pass(4000);
        EXPECT_EQ(inView(), next);
    }
    // The click comes in the middle of an interval. If it didn't restart the interval, 100 would
    // appear after 2000 more.
    shop.pass(2000);
    shop.click("2");
    EXPECT_EQ(inView(), "102");
    EXPECT_EQ(wordsOn(shop.stage), "Story 100") << "the name changes when the next cover has arrived";
    shop.pass(3900);
    EXPECT_EQ(wordsOn(shop.stage), "Story 102");
    EXPECT_EQ(inView(), "102") << "the next story appears a whole interval after the click";
    shop.pass(100);
    EXPECT_EQ(inView(), "100");
    shop.pass(2000);
    shop.click("0");
    // 2000 before the click and 2000 after it make a whole interval, so 101 is due now. Had the
    // click restarted the interval, 100 would still be in view.
    shop.pass(2000);
    EXPECT_EQ(inView(), "101") << "a click on the dot of the visible story does nothing";
    shop.pass(1000);
    shop.click("2");
    shop.pass(300);
    // The second click comes while covers are still changing. 300 later, 102 has arrived and is
    // named, but 100 has not.
    shop.click("0");
    shop.pass(300);
    EXPECT_EQ(wordsOn(shop.stage), "Story 102") << "the cover of 100 is still on its way";
    // The many changes haven't added covers: there is one for each story that isn't hidden.
    EXPECT_EQ(all<CaseControl>(shop.stage).size(), 3u);
}

TEST(Carousel, AClickOpensTheStoryThatThePlayerHasSeenUnderThePointer) {
    Shop shop;
    for (const char* id : {"100", "101", "102"}) {
        shop.addStory(id, id);
        shop.tag(id, CaseTag::FEATURED);
    }
    shop.show(make<StoreFeaturedCases>(400, 330));
    auto inView = [&] { return all<CaseControl>(shop.stage).back()->caseID; };
    // The first three places lie inside the carousel of 400 by 330, the last one to the right of
    // it.
    const Point cover{200, 100}, besideTheDots{20, 280}, name{200, 315}, elsewhere{600, 100};
    for (const Point place : {cover, besideTheDots, name}) {
        shop.stage->pointerMoved(place);
        // Two intervals pass, which would bring 102 into view if the pointer didn't hold the
        // covers.
        shop.pass(8000);
        EXPECT_EQ(inView(), "100") << place.x << ", " << place.y;
    }
    shop.stage->pointerMoved(elsewhere);
    shop.pass(4000);
    EXPECT_EQ(inView(), "101");
    shop.stage->pointerMoved(cover); // the cover of 101 has only begun to slide over that of 100
    shop.pass(8000);
    // The carousel goes back to 100, because that was the cover under the pointer when the player
    // reached for it.
    EXPECT_EQ(inView(), "100");
    shop.stage->pointerLeft(); // as when the pointer leaves the window
    shop.pass(4000);
    EXPECT_EQ(inView(), "101");
    shop.pass(1000);
    // Here too the pointer arrives while a cover is sliding in, but this one was asked for, so the
    // carousel must not go back.
    shop.click("2");
    shop.stage->pointerMoved(cover);
    shop.pass(8000);
    EXPECT_EQ(inView(), "102") << "the player has chosen this cover";

    Fingertip::isTouch = true;
    // The drag ends over the cover. Without the touch flag, this place would hold the covers as a
    // mouse pointer does.
    shop.drag(elsewhere, cover);
    shop.pass(4000);
    EXPECT_EQ(inView(), "100") << "a finger that was lifted doesn't stop the covers";
    // The flag is static, so it must be reset for the tests that follow.
    Fingertip::isTouch = false;
}

TEST(Store, PutsTheNewestRevisionInTheSpotlight) {
    struct {
        // The numbers of the story's revisions. Their ids are 200, 201 and so on.
        std::vector<const char*> revisions;
        const char* tag;
        bool isDebugServer, isHidden;
        std::string spotlight;
    } cases[] = {
        {{"0", "2", "1"}, "38", false, false, "201"},
        {{"?", "!"}, "38", false, false, "200"},
        {{"0"}, "47", false, false, ""},
        {{"0"}, "47", true, false, "200"},
        {{"0"}, "38", true, false, ""},
        {{"0", "1"}, "38", false, true, ""},
    };
    for (const auto& each : cases) {
        Shop shop;
        for (size_t i = 0; i < each.revisions.size(); ++i)
            shop.addStory(textOf(200 + int(i)), "200", each.revisions[i]);
        shop.tag("200", each.tag);
        if (each.isHidden) hide("200");
        // The mode is static. It is switched on just while the store is built and shown.
        BaseServer::debugMode = each.isDebugServer;
        shop.show(make<StoreInterface>(1000, 700));
        BaseServer::debugMode = false;
        auto covers = all<CaseControl>(shop.stage);
        EXPECT_EQ(covers.empty() ? "" : covers[0]->caseID.str(), each.spotlight);
        // The constructor of Shop doesn't clear the certificates, so without this a case that
        // follows a hidden story would find it hidden too.
        StoryCertifications::storyCertificationDict.clear();
    }
}

TEST(Store, ReplacesTheHubWithTheLoadingScreenWhenAPlayStarts) {
    Shop shop;
    shop.show(make<StoreInterface>(1000, 700));
    Global::isMobile = true;
    StoreInterface::goToMainGame();
    // Stops the test if the stage is empty, because the next line takes the first child.
    ASSERT_EQ(shop.stage->children().size(), 1u);
    auto splash = as<SplashGameLoadDisplay>(shop.stage->children()[0]);
    ASSERT_TRUE(splash);
    EXPECT_EQ(splash->y(), 0) << "the loading screen is in the middle, even on a phone";
}

TEST(StoryList, ListsTheMostRecentlyPlayedStoryFirst) {
    Shop shop;
    shop.addStory("9", "9");
    shop.addStory("10", "10");
    shop.addStory("11", "11")->publishDate = "20180102030405";
    shop.addStory("12", "12")->lastPlayed = "20180102030405";
    shop.show(make<StoreCaseList>(800, Case::latestVersionOfCasesDictionary.all()));
    // 12 was played last, so it comes first. 11 is next because of its later publishing date. 9
    // and 10 have equal dates, and 10 comes first, which comparing the ids as texts would turn
    // round.
    EXPECT_EQ(rowsOf(shop), "12 11 10 9 ");
    EXPECT_EQ(all<Button>(shop.stage).size(), 1u) << "a single page needs no page numbers";
}

TEST(StoryList, BeginsForNewPlayersWithTheStoryThatTeachesTheGame) {
    Game game;
    game.start();
    const Text first = all<StoreCaseListItem>(game.stage).front()->caseID;
    EXPECT_EQ(Case::latestVersionOfCasesDictionary.find(first)->Name, "The Last Tram");
}

TEST(StoryList, ShowsOnePageAtATime) {
    struct {
        int stories;
        bool isLibrary;
        int page;
        std::string numbers;
        size_t rows;
    } cases[] = {
        {7, false, 1, "12", 6},     {7, false, 2, "12", 1},      {11, true, 1, "12", 10},
        {36, false, 3, "12345", 6}, {36, false, 4, "23456", 6},  {60, false, 5, "34567", 6},
        {60, false, 7, "56789", 6}, {60, false, 8, "678910", 6}, {60, false, 10, "678910", 6},
    };
    Shop shop;
    for (const auto& each : cases) {
        std::vector<Ref<Case>> stories;
        for (int i = 0; i < each.stories; ++i)
            stories.push_back(shop.addStory(textOf(1000 + i), textOf(1000 + i)));
        shop.show(make<StoreCaseList>(800, stories, each.isLibrary));
        // A list opens on page 1, so page 4 takes three clicks.
        for (int page = 1; page < each.page; ++page) shop.click(">");
        std::string numbers;
        for (const auto& button : all<Button>(shop.stage))
            if (leadingInteger(button->name) > 0) numbers += button->name.str();
        EXPECT_EQ(numbers, each.numbers);
        EXPECT_EQ(all<StoreCaseListItem>(shop.stage).size(), each.rows);
    }
    auto row = all<StoreCaseListItem>(shop.stage)[0];
    for (const char* nothing : {">", "10", "Last"}) shop.click(nothing);
    // The last case ended on page 10 of 10. The row must be the same object, so these clicks may
    // not even redraw the page.
    EXPECT_EQ(all<StoreCaseListItem>(shop.stage)[0], row);
    shop.click("First");
    // The dates are equal, so the highest id, 1000 + 59, comes first.
    EXPECT_EQ(all<StoreCaseListItem>(shop.stage)[0]->caseID, "1059");
}

TEST(Store, ScrollsNoFurtherThanTheEndOfItsList) {
    Shop shop;
    // Seven stories make a full page and a second page with a single row.
    for (int id = 1000; id < 1007; ++id) shop.addStory(textOf(id), textOf(id));
    shop.show(make<StoreInterface>(1000, 600));
    auto bar = all<Scrollbar>(shop.stage).front();
    const double firstPage = bar->total();
    // Scrolls down first, so that the short page opens from a position that may lie beyond its
    // end.
    bar->scroll(-400);
    shop.click("Last");
    EXPECT_LT(bar->total(), firstPage) << "there must be no empty space below a short page";
}

TEST(StoryRow, ShowsAPriceUnlessTheStoryIsFree) {
    Shop shop;
    // Returns the row's picture as a file. Comparing whole pictures shows whether a price was
    // drawn, wherever it stands in the row.
    auto pictureAtPrice = [&](const Text& cost) {
        Case::clearCollections();
        shop.addStory("1", "1")->Cost = cost;
        shop.show(make<StoreCaseListItem>(700, 140, "1"));
        // The picture holds what was last painted, so a frame has to be painted before it is read.
        shop.stage->paintFrame();
        return shop.stage->picture().toPng();
    };
    const auto free = pictureAtPrice("0.00");
    // A missing cost and one that isn't a number look just like 0.00.
    EXPECT_TRUE(pictureAtPrice({}) == free);
    EXPECT_TRUE(pictureAtPrice("soon") == free);
    EXPECT_FALSE(pictureAtPrice("0.99") == free);
}

TEST(StoryRow, KeepsItsSizeWithManyAuthors) {
    Shop shop;
    auto story = shop.addStory("1", "1");
    story->Cost = "1.99";
    // Nine long names are far more than a row can hold.
    for (int i = 0; i < 9; ++i) story->authorNameArray.push_back({"Wilhelmina Montgomery", "1"});
    for (int state = 0; state <= StoreCaseListItem::GIFT_STATE; ++state) {
        auto row = make<StoreCaseListItem>(700, 140, "1", state);
        // The size is measured before the row is on the stage and compared after time has passed,
        // so content that arrives late can't stretch the row either.
        const double width = row->width(), height = row->height();
        shop.show(row);
        EXPECT_EQ(row->width(), width) << state;
        EXPECT_EQ(row->height(), height) << state;
    }
}

TEST(StoryRow, TheQuantityCanBeChangedInTheCart) {
    class Cart : public Object {
    public:
        // Gets the name of the event as a bound argument, so that one method can log several
        // events in the order of their arrival.
        void heard(const Text& what) { log += what.str() + " "; }
        std::string log;
    };
    Shop shop;
    shop.addStory("1", "1")->Cost = "1.99";
    auto cart = make<Cart>();
    auto row = shop.show(make<StoreCaseListItem>(700, 140, "1", StoreCaseListItem::CART_STATE, 7));
    for (const char* event : {"quantityChanged", "removeClicked"})
        row->on(event, {cart, &Cart::heard, event});
    EXPECT_EQ(row->storyQuantity, 7)
        << "a quantity that the list doesn't offer stays until the player chooses another";
    // Opens the list of quantities, in which the next click chooses 3.
    shop.click({660, 65});
    shop.click("3");
    EXPECT_EQ(row->storyQuantity, 3);
    shop.click("removeClicked");
    // The change is reported once. Starting with a quantity of 7 and opening the list must not
    // count as changes.
    EXPECT_EQ(cart->log, "quantityChanged removeClicked ");
    // A row for an unknown story takes up no room.
    EXPECT_EQ(shop.show(make<StoreCaseListItem>(700, 140, "none"))->height(), 0);
}

TEST(Library, ShowsOwnedAndFreeStories) {
    Shop shop;
    auto own = [](const Text& id, int type) {
        auto right = make<CasePermissions>();
        right->dataID = id;
        right->DataType = type;
        CasePermissions::CasePermissionsArray.push_back(right);
    };
    // The library is made while there are no stories, and must then show no list at all.
    auto library = shop.show(make<LibraryInterface>(900, 700));
    EXPECT_TRUE(all<StoreCaseList>(shop.stage).empty());
    for (const char* id : {"1", "2", "3", "4", "5"}) shop.addStory(id, id)->Cost = "1.99";
    shop.addStory("20", "2", "1")->Cost = "0.00"; // a newer revision of story 2, which the player owns
    // The latest versions are found by their source id.
    Case::latestVersionOfCasesDictionary.find("3")->Cost = "0.00";
    // Story 4 doesn't appear below although its cost is 0, while story 3 with 0.00 does. So the
    // library goes by this way of writing the price.
    Case::latestVersionOfCasesDictionary.find("4")->Cost = "0";
    own("1", CasePermissions::IS_CASE);
    own("2", CasePermissions::IS_CASE);
    // A right to a city with the same number gives no right to story 5.
    own("5", CasePermissions::IS_CITY);
    shop.addStory("6", "6")->Cost = "0.00";
    // Story 6 is both free and owned, but the missing rating still keeps it out.
    hide("6");
    own("6", CasePermissions::IS_CASE);
    int plays = 0;
    auto play = [&](const Text& revision, int result) {
        auto info = make<CaseLibraryInfo>();
        info->caseID = revision;
        info->caseResultID = result;
        // The growing number gives each play a key of its own, so story 1 can have three plays.
        CaseLibraryInfo::libraryInfoDict.add(textOf(++plays), info);
    };
    for (int result : {0, 2, 3}) play("1", result);
    play("2", 1); // ignored, because there is a newer revision

    library->redrawRefreshLibrary();
    shop.pass(100);
    // Rows carry the source id. The dates are equal, and the order fits the ids of the newest
    // revisions from high to low: 20 for story 2, then 3 and 1.
    EXPECT_EQ(rowsOf(shop), "2 3 1 ");
    struct {
        // The circle finds stories without a play of their newest revision. Story 1 has plays with
        // different results, so it appears under both the diamond and the hexagon.
        const char *filter, *rows;
    } cases[] = {{"libraryCircle.png", "2 3 "},
                 {"libraryDiamond.png", "1 "},
                 {"libraryHex.png", "1 "},
                 {"all", "2 3 1 "}};
    for (const auto& each : cases) {
        shop.click(each.filter);
        shop.pass(100);
        EXPECT_EQ(rowsOf(shop), each.rows) << each.filter;
        // A resize builds the list again, and the chosen filter must survive that.
        library->MarketPlaceModuleResize(800, 700);
        EXPECT_EQ(rowsOf(shop), each.rows) << each.filter << " after a resize";
    }
}

TEST(Library, FiltersAllPagesNotOnlyTheOpenOne) {
    Shop shop;
    // Eleven free stories are one more than a page of the library holds, so a count of the open
    // page alone would give 10.
    for (int id = 101; id <= 111; ++id) shop.addStory(textOf(id), textOf(id))->Cost = "0.00";
    shop.addStory("112", "112")->Cost = "1.99";
    auto store = make<StoreCaseList>(800, Case::latestVersionOfCasesDictionary.all());
    shop.stage->addChild(store);
    // The store's list was built with 12 stories and is taken away again. What it did must leave
    // no trace in the library's count.
    store->removeFromParent();
    shop.stage->addChild(make<LibraryInterface>(900, 700));
    EXPECT_EQ(CaseLibraryInfo::notStartedArray.size(), 11u) << "the stories in the store's list don't count";
}

TEST(Search, FindsStoriesByTitleAuthorAndTimePeriod) {
    // The language is set before the start and put back right after it, because the variable is
    // static. The texts below are therefore German.
    Global::switchLanguageID = "2";
    Game game;
    game.start();
    Global::switchLanguageID = "1";
    const auto& stories = Case::latestVersionOfCasesDictionary.all();
    const size_t all = stories.size();
    // The search must cope with a story whose city isn't known. Such a story has no time period to
    // be found by, which explains the all - 1 below.
    stories[0]->CityID = "unknown";
    // Upper-case letters beyond ASCII and a curly apostrophe, which the searches below write in
    // lower or mixed case.
    stories[0]->authorNameArray.push_back({"ŁUCJA ŻÓŁĆ, NGUYỄN ƯỚC, O’Brien", "1"});
    auto search = [&](const char* words) {
        game.click("searchWords");
        game.type(words);
        game.press(13);
        game.pass(100);
    };
    auto store = [&] {
        // Asks for the store each time, because a redraw may have replaced it.
        return as<StoreInterface>(Global::marketPlaceDynamic->getCurrentInterfaceDisplayed("store"));
    };
    struct {
        const char* words;
        // A space alone lists every story, and spaces at the end of a name don't matter. The
        // English name of the time period finds nothing, since the game runs in German.
        size_t found;
    } cases[] = {{" ", all},
                 {"LETZTE TRAM", 1},
                 {"dellbrine", all},
                 {"Łucja żółć", 1},
                 {"nguyễn ước", 1},
                 {"o’brien ", 1},
                 {"DIE 1920er", all - 1},
                 {"the 1920s", 0},
                 {"", 0}};
    for (const auto& each : cases) {
        search(each.words);
        EXPECT_EQ(store()->caseArray.size(), each.found) << "\"" << each.words << "\"";
    }
    EXPECT_TRUE(wordsOn(store()).find("Keine Geschichten gefunden.") != std::string::npos);
    game.click("X");
    // The results were closed with X, so a new layout must not bring them back.
    game.resize(1000, 700);
    EXPECT_EQ(store()->caseArray.size(), all);
    EXPECT_EQ(wordsOn(store()).find(TextIDs::getText(TextIDs::ResultsFor).str()), std::string::npos);
    // This takes the second story, because the first was changed above.
    hide(stories[1]->sourceCaseID);
    search("dellbrine");
    EXPECT_EQ(store()->caseArray.size(), all - 1) << "one story is hidden because of its rating";

    game.click(MainInterface::LIBRARY);
    search("clockmaker");
    // The local variable hides the function of the same name, hence the leading colons.
    EXPECT_EQ(::all<StoreCaseListItem>(game.stage).size(), 1u);
    search("no such story");
    EXPECT_TRUE(wordsOn(game.find("library")).find("Keine Geschichten gefunden.") != std::string::npos);
    // Each search is reported to the server, even the one without words: the 9 in the table and
    // the 3 after it.
    EXPECT_EQ(game.server.requests("newAnalyticData").size(), std::size(cases) + 3);
}

// Shortening a very long text by one letter at a time would take for ever.
TEST(Store, ShortensAVeryLongTextToOneLine) {
    Game game;
    game.load();
    auto font = StoreUI::font(TextLibrary::LARGE);
    // A line break becomes a space, and a text that fits gets no dots.
    EXPECT_EQ(StoreUI::shortened("Last\nTram", font, 300), "Last Tram");
    const Text line = StoreUI::shortened("Last\nTram " + std::string(1'000'000, 'x'), font, 300);
    EXPECT_TRUE(line.str().starts_with("Last Tram xx") && line.str().ends_with("xx...")) << line.str();
    const double width = font->getTextBoundaries(line).width;
    // The line fits into 300, but one more x wouldn't, so no more was cut off than necessary.
    EXPECT_TRUE(width <= 300 && width + font->charWidth('x') > 300) << width;
}

TEST(Store, OpensAStoryAfterItsSleuthsAreLoaded) {
    Game game;
    game.start();
    auto isOpen = [&] { return bool(game.find("caseInfo")); };
    auto cover = all<CaseControl>(game.stage).back();
    cover->send("click");
    // The page waits for the sleuths, so it can't be open straight after the click.
    EXPECT_FALSE(isOpen());
    as<StoreInterface>(Global::marketPlaceDynamic->getCurrentInterfaceDisplayed("store"))->createInterface();
    game.pass(100);
    EXPECT_TRUE(isOpen()) << "the story must open even if the store was redrawn meanwhile";
    EXPECT_EQ(game.server.requests("newAnalyticData").back()["value"], cover->caseID.str());
    game.click("back");
    game.pass(100);
    for (const auto& large : {all<CaseControl>(game.stage).front(), all<CaseControl>(game.stage).back()}) {
        // This point lies just below the picture, in its middle, where the name stands.
        game.click(large->toStage({large->width() / 2, large->height() + 10}));
        game.pass(100);
        EXPECT_TRUE(isOpen()) << "a click on the name below a large picture opens the story too";
        game.pass(1000);
        game.press(Key::ESCAPE);
        game.pass(100);
    }
    game.click("rating");
    game.pass(100);
    EXPECT_FALSE(isOpen()) << "a click on the rating in a row must not open the story";
    const Point onRow = all<StoreCaseListItem>(game.stage).at(0)->toStage({400, 70});
    game.doubleClick(onRow);
    EXPECT_TRUE(isOpen());
    game.click("back");
    EXPECT_FALSE(isOpen()) << "a double click must open only one page";
    all<CaseControl>(game.stage).back()->send("click");
    // The play starts before the sleuths have arrived, so their answer finds the hub already gone.
    StoreInterface::goToMainGame();
    game.pass(100);
    EXPECT_FALSE(isOpen()) << "no page must open over a play";
}

// Saves pictures of the store, the library and a profile for people to look at, in three sizes and both
// languages.
TEST(Gallery, Store) {
    for (const char* language : {"1", "2"})
        for (Point size : {Point{1280, 800}, Point{1024, 768}, Point{900, 500}}) {
            Global::switchLanguageID = language;
            Game game(int(size.x), int(size.y));
            // The smallest size is shown as on a phone.
            game.start(size.x == 900);
            game.pass(100); // waits for the covers
            const std::string name = "store" + std::string(language) + "-" + std::to_string(int(size.x));
            savePictureAndCheckTexts(game, name);
            game.stage->wheelTurned({size.x / 2, size.y / 2}, -30);
            savePictureAndCheckTexts(game, name + "-down");
            game.click(MainInterface::LIBRARY);
            game.pass(100);
            savePictureAndCheckTexts(game, name + "-library");
            // An empty list brings up the page for a search that found nothing.
            as<LibraryInterface>(Global::marketPlaceDynamic->getCurrentInterfaceDisplayed("library"))
                ->getCustomCasesAndRedraw({}, "");
            savePictureAndCheckTexts(game, name + "-nothing");
            game.click(MainInterface::PROFILE);
            savePictureAndCheckTexts(game, name + "-profile");
        }
    Game game;
    game.start();
    std::vector<Ref<Case>> many;
    for (int i = 0; i < 10; ++i)
        for (const auto& story : Case::latestVersionOfCasesDictionary) many.push_back(story);
    auto store = as<StoreInterface>(Global::marketPlaceDynamic->getCurrentInterfaceDisplayed("store"));
    store->getCustomCasesAndRedraw(many, "the");
    game.stage->wheelTurned({640, 400}, -15);
    game.pass(100);
    savePictureAndCheckTexts(game, "store-results");
    game.click({640, 450});
    game.pass(100);
    // Don't call `savePictureAndCheckTexts` here. It also checks texts that are covered, so it could report
    // that the texts of the story's page overlap with those of the store behind the page.
    game.savePicture("store-story");
    game.stage->removeChildren();
    double y = 10;
    for (int state = 0; state <= StoreCaseListItem::GIFT_STATE; ++state) {
        // The tip is given only to the row in state 2, and the other rows get 0.
        auto row = make<StoreCaseListItem>(760, 120, many[0]->sourceCaseID, state, 2, state == 2 ? 2.5 : 0);
        row->moveTo(20, y);
        game.stage->addChild(row);
        // A row is 120 high, which leaves a gap of 6 between two rows.
        y += 126;
    }
    game.pass(100);
    game.checkPicture("store-rows");
}
