// Tests of a story's page. They change what the catalogue says, and which sleuths and saved plays there are.
#include "case/catalogue/ratings_system.h"
#include "case/catalogue/story_certifications.h"
#include "case/model/case_permissions.h"
#include "case/model/case_sleuth.h"
#include "case/model/time_period.h"
#include "core/current_play.h"
#include "core/global.h"
#include "hub/case_page/case_info.h"
#include "hub/case_page/sleuth_tiles.h"
#include "hub/main_interface.h"
#include "platform/system.h"
#include "sleuths/model/sleuth_profile.h"
#include "sleuths/screens/texts.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/given_settings.h"
#include "tests/support/play.h"
#include "tests/support/project.h"
#include "tests/support/touch_areas.h"
#include "tests/support/words_on.h"
#include "ui/services/message_box.h"
#include "ui/store/scrolled_area.h"

namespace {

using Right = CasePermissions;

// A game that shows the page of a story, which looks like an open book.
class Book : public Play {
public:
    // Starts from a plain state: a free story, so that "play" is there without any rights, and no
    // sleuths but those that a test adds. The rule "0" offers the story's own sleuths as well as
    // the player's.
    explicit Book(int width = 1280, int height = 800, bool isPhone = false, const char* languageID = "1")
        : Play({.story = "the-clockmakers-debt",
                .storiesFolder = inProject("/stories"),
                .languageID = languageID,
                .width = width,
                .height = height,
                .isPhone = isPhone,
                .begins = false}),
          shownCase(story()->CaseClass) {
        shownCase->Cost = "0.00";
        shownCase->hasOverrideSleuths = "0";
        Sleuth::SleuthDictionary.clear();
        // Catches the addresses that the game wants to open, so that tests can compare them.
        System::addressListener = [this](const std::string& address) { opened = address; };
    }
    // The listener is shared by the whole program and holds `this`, so it must go before the book
    // does.
    ~Book() { System::addressListener = {}; }

    // Builds a new page in place of the old one, so that changes to the story, the rights, the
    // sleuths or the rows show up. With `skips`, the page passes over its first view and begins
    // with the saved plays or the sleuths.
    void open(bool skips = false) {
        stage->removeChildNamed("caseInfo");
        stage->addChild(page = make<CaseInfo>(story(), skips));
        pass(0);
    }
    // Clicks in the middle of a display of the page, then lets the game react. If several displays
    // share the name, the last one found counts. A missing display throws, so the test fails with
    // its name.
    void tap(const Text& name) {
        const auto shownBefore = all<Display>(page);
        auto found = std::find_if(shownBefore.rbegin(), shownBefore.rend(),
                                  [&](auto& each) { return each->name == name; });
        if (found == shownBefore.rend()) throw Error("The page has no " + name.str());
        click(middleOnStage(*found));
        pass(0);
    }
    // Returns those `names` whose displays are visible.
    std::string visible(std::initializer_list<const char*> names) const {
        // Each name is followed by a blank and keeps the order of `names`, so an expected text
        // looks like "share back ". Hidden and missing displays are both left out.
        std::string there;
        for (const char* name : names)
            if (auto display = find(name); display && display->isVisible()) there += name + std::string(" ");
        return there;
    }
    // Lists the tiles that are on the stage now, with a star after each chosen sleuth: "4* 1 "
    // means that 4 is chosen and 1 is not. Sleuths beyond the arrows are missing.
    std::string tiles() const {
        std::string ids;
        for (const auto& tile : all<SleuthSelect>(stage))
            ids += tile->currentSleuth->sleuthID.str() + (tile->selected ? "* " : " ");
        return ids;
    }

    // Replaces the rights granted before, so that the cases of a test don't add up.
    void grant(int type, const Text& id, int level) {
        auto right = make<Right>();
        right->DataType = type;
        right->dataID = id;
        right->permissionLevelID = level;
        Right::CasePermissionsArray.assign(1, right);
    }
    // Copies the shown story as it is at this moment, so changes meant for both must be made
    // first. The copy keeps sourceCaseID and gets an ID of its own: revision 10 becomes 7010.
    Ref<Case> addRevision(int number) {
        auto revision = make<Case>();
        *revision = *shownCase;
        revision->ID = textOf(7000 + number);
        revision->revisionNumber = textOf(number);
        Case::CaseDictionary.add(revision->ID, revision);
        return revision;
    }
    // Adds a sleuth. With `startsAndLocked`, the story provides the sleuth, and the two numbers are the
    // values of `Starting` and `IsLocked`. The player can choose such a sleuth only if they are 1 and 0.
    Ref<Sleuth> addSleuth(int id, std::optional<std::pair<int, int>> startsAndLocked = {}) {
        // Tests tap the tile by its name, "Ada " and the number. The returned sleuth is the one in
        // the collection, so a test can still change it.
        auto sleuth = make<Sleuth>();
        sleuth->sleuthID = textOf(id);
        sleuth->sleuthFirstName = "Ada";
        sleuth->sleuthLastName = textOf(id);
        sleuth->sleuthActiveStatus = true;
        // The remainder keeps the index within the dictionary, whatever the number of the sleuth.
        sleuth->sleuthProfileID = SleuthProfile::sleuthProfileDictionary
                                      .all()[size_t(id) % SleuthProfile::sleuthProfileDictionary.size()]
                                      ->ProfileID;
        if (startsAndLocked) {
            sleuth->caseSleuth = true;
            // The story's ID as owner ties the sleuth to this story. With another owner, the page
            // doesn't offer it.
            sleuth->ownerUserID = shownCase->ID;
            auto terms = make<CaseSleuth>();
            std::tie(terms->Starting, terms->IsLocked) = *startsAndLocked;
            CaseSleuth::CaseSleuthDictionary.add(sleuth->sleuthID, terms);
        }
        Sleuth::addSleuthToCollection(sleuth);
        return sleuth;
    }
    // Adds one sleuth's place in a saved play. Rows with the same `play` form a party. `day` needs
    // two digits, as it is put into a date of August 2018, and `leftWith` is the sleuth with whom
    // the player left the play, or 0.
    Ref<SleuthInstance> addRow(int rowID, int play, int sleuth, const char* day, int leftWith = 0) {
        auto row = make<SleuthInstance>();
        row->sleuthInstanceId = textOf(rowID);
        row->caseInstanceId = textOf(play);
        row->sleuthId = textOf(sleuth);
        row->caseId = shownCase->ID;
        row->activeCase = row->isUnlocked = true;
        row->datestarted = "2018-08-01 09:30:00";
        row->lastLoginDate = row->datelastlogin = "2018-08-" + Text(day) + " 10:00:00";
        row->currentCaseInstanceSleuth = textOf(leftWith);
        SleuthInstance::sleuthInstanceDictionary.add(row->sleuthInstanceId, row);
        return row;
    }
    // Fills the page with more than it usually holds: a long title, eight authors, a price, an
    // attribution and a second language.
    void addLongTexts() {
        shownCase->Name =
            "The Curious and Altogether Unfortunate Affair of the Clockmaker's Second Apprentice";
        for (const char* name : {"Philippa Ravensworth", "Tom Ash", "Ingeborg Lindqvist", "K. O. Marsh",
                                 "Bartholomew Finch", "Yusuf Demir", "Odile Vasseur", "Nan Pell"})
            shownCase->authorNameArray.push_back({name, "99"});
        // The links are empty but set, so the page still shows their buttons.
        shownCase->generalLink = shownCase->goodreadsInfo = shownCase->facebookInfo = shownCase->amazonInfo =
            "";
        shownCase->attribution = "A painter";
        shownCase->attributionURL = "https://example.org/";
        // The right side is put together before it is appended, so the description becomes three
        // times as long.
        shownCase->Description += "\n\n" + shownCase->Description + "\n\n" + shownCase->Description;
        shownCase->Cost = "1.99";
        Case::OtherLanguages.push_back({shownCase->ID, "2"});
    }

    // for links that share a story
    const GivenSettings site{"--publicSite=https://dellbrine.example", "--facebookAppID=7"};
    // The story's own entry in the catalogue, not a copy. Changes show when the page is built
    // again.
    Ref<Case> shownCase;
    // The page that open() built last. tap() searches only in it.
    Ref<CaseInfo> page;
    // The last address that the game wanted to open, empty if there was none.
    std::string opened;
};

// Values for addSleuth(), in the order `Starting`, `IsLocked`. The player can choose only a sleuth
// with STARTS.
constexpr std::pair<int, int> STARTS{1, 0}, LOCKED{1, 1}, COMES_LATER{0, 0};

} // namespace

TEST(CasePage, ADraftWithMistakesCannotBePlayed) {
    Play game({.begins = false});
    game.replaceInFile("story.lua", "return {", "return { draft = true,");
    // The misspelt word stands in the first line, hence "slip.lua:1" in the expected message.
    game.writeFile("slip.lua", "persn 'Bo'");
    game.restart(false);
    // The mistakes must show both on the first view and where the page would skip to the sleuths.
    for (bool skipsToSleuths : {false, true}) {
        game.stage->removeChildNamed("caseInfo");
        game.stage->addChild(make<CaseInfo>(game.story(), skipsToSleuths));
        game.pass(0);
        EXPECT_NE(wordsOn(game.stage).find("slip.lua:1: unknown word"), std::string::npos);
        EXPECT_FALSE(game.find("play"));
    }
}

TEST(CasePage, EveryViewFitsEverySize) {
    const struct {
        const char* name;
        int width, height;
        bool isPhone;
        const char* languageID;
    } sizes[] = {{"desk", 1280, 800, false, "1"}, {"phone", 900, 500, true, "2"}};
    for (const auto& [size, width, height, isPhone, languageID] : sizes) {
        Book book(width, height, isPhone, languageID);
        // Saves a picture of the view and checks that nothing sticks out of its half of the book
        // at the bottom or on the right. One unit is allowed for rounding, and the cover may be
        // larger. `size` becomes a string, because two character pointers can't be joined with +.
        auto show = [&, size = std::string(size)](const char* view) {
            book.savePicture("case_page_" + size + "_" + view);
            for (const auto& half : {book.page->leftHalf, book.page->rightHalf})
                for (const auto& thing : half->children())
                    EXPECT_TRUE(thing->name == "cover" ||
                                (thing->measuredInParent().bottom() <= half->box.height + 1 &&
                                 thing->measuredInParent().right() <= half->box.width + 1))
                        << view << thing->name;
        };
        // Seven sleuths are one more than the page shows at once, so the arrows have to fit too.
        for (int id = 1; id <= 7; ++id) book.addSleuth(id)->sleuthDescription = book.shownCase->Description;
        for (const auto link :
             {&Case::generalLink, &Case::goodreadsInfo, &Case::facebookInfo, &Case::amazonInfo})
            (*book.shownCase).*link = "12";
        book.open();
        show("details");
        if (isPhone) TouchAreas().check(book);
        book.tap("share");
        show("share");
        book.tap("X");
        book.tap("play");
        show("sleuths");
        // A party of six, the number of tiles that are visible at once. The page is built again to
        // take the new number.
        book.shownCase->numOfPlayerSleuths = 6;
        book.open(true);
        for (int member = 1; member <= 6; ++member) book.tap("Ada " + textOf(member));
        show("party");
        // Seven separate plays, each with one sleuth. From here on the page begins with the saved
        // plays.
        for (int row = 1; row <= 7; ++row) book.addRow(row, row, row, "25");
        book.open(true);
        show("saved");
        book.tap("deleteAll");
        show("delete");
        // Looked up and not written out, because the phone runs in another language.
        book.tap(TextIDs::getText(TextIDs::Cancel));
        book.tap("otherSavedGames");
        show("others");
        book.addLongTexts();
        book.open();
        show("crowded");
        // The phone hides the description behind a button. On the desk it is there anyway, so the
        // rating's tooltip is shown instead.
        book.tap(isPhone ? "showDescription" : "rating");
        show("description");
        // The list of revisions appears only for a player with suitable rights. The eleven
        // revisions are added after the long texts, so they have the long title as well.
        book.grant(Right::IS_ADMIN, "0", Right::LEVEL_CREATOR);
        for (int number = 2; number < 13; ++number) book.addRevision(number);
        book.open();
        book.tap("play");
        show("revisions");
    }
}

TEST(CasePage, RightsDecideWhoCanPlayAndWhoCanChooseARevision) {
    Book book;
    // Without a second revision there would be nothing to choose.
    book.addRevision(5);
    // The story costs something, so "play" depends on the rights alone.
    book.shownCase->Cost = "0.99";
    const Text source = book.shownCase->sourceCaseID, city = book.shownCase->CityID;
    // `plays` means that "play" stands in place of "purchase" and "cart", `chooses` that a list of
    // revisions comes up, and `skips` that the page may pass over its first view. Playing and
    // choosing are independent: a purchaser plays without choosing, a solver for the city chooses
    // without playing.
    const struct {
        int type;
        Text id;
        int level;
        bool plays, chooses, skips;
    } rights[] = {
        {Right::IS_CASE, "another", Right::LEVEL_CREATOR, false, false, false},
        {Right::IS_CASE, source, Right::LEVEL_PURCHASER, true, false, true},
        {Right::IS_CASE, source, Right::LEVEL_TRANSLATOR, true, false, false},
        {Right::IS_CASE, source, Right::LEVEL_REVIEWER, true, true, false},
        {Right::IS_CITY, city, Right::LEVEL_SOLVER, false, true, false},
        {Right::IS_TIMEPERIOD, book.story()->TimeperiodClass->Id, Right::LEVEL_AUTHOR, false, true, false},
        {Right::IS_ADMIN, "0", Right::LEVEL_SOLVER, true, true, false},
        {Right::IS_ADMIN, "3", Right::LEVEL_SOLVER, false, true, false},
    };
    for (const auto& [type, id, level, plays, chooses, skips] : rights) {
        SCOPED_TRACE(textOf(type) + " " + id + " " + textOf(level));
        book.grant(type, id, level);
        book.open(true);
        // "share" belongs to the first view, so its absence shows that this view was skipped.
        EXPECT_EQ(!book.find("share"), skips);
        book.open();
        EXPECT_EQ(book.visible({"play", "purchase", "cart", "tip", "terms"}),
                  plays ? "play tip terms " : "purchase cart tip terms ");
        // Called directly, because the button is hidden in the cases that can't play.
        book.page->playCaseClicked();
        EXPECT_EQ(bool(book.find("caseVersions")), chooses);
    }

    // The last right of the table doesn't let the player play. On this platform the page then
    // offers no purchase either, and the tip and the terms are gone too.
    Global::platformType = Global::PLATFORM_IPAD;
    book.open();
    EXPECT_EQ(book.visible({"play", "purchase", "cart", "share", "tip", "terms", "back"}), "share back ");
    book.grant(Right::IS_CASE, source, Right::LEVEL_PURCHASER);
    // Brings the new right to the page that is already open, without building it through open().
    CaseInfo::reset();
    EXPECT_TRUE(book.find("play"));
}

TEST(CasePage, ChoosingAnotherRevisionClearsTheParty) {
    Book book;
    book.shownCase->numOfPlayerSleuths = 2;
    book.shownCase->isPublished = false;
    // The list cuts the name after 20 characters. The twentieth is the blank after "than", which
    // is why the expected rows have a blank before the closing quotation mark.
    book.shownCase->Name = "A name of more than twenty";
    // Other stories would add to the list or disturb it, so only the shown one stays.
    Case::CaseDictionary.removeIf([&](const Case& each) { return each.ID != book.shownCase->ID; });
    book.shownCase->revisionNumber = "1";
    book.addRevision(2);
    // Publishing it gives its row a star.
    book.addRevision(10)->isPublished = true;
    book.addRevision(0);
    for (int id : {1, 2}) book.addSleuth(id);
    book.grant(Right::IS_ADMIN, "0", Right::LEVEL_CREATOR);
    book.open(true);
    std::vector<Text> rows;
    for (const auto& row : all<ScrolledArea>(book.find("caseVersions"))[0]->content->children())
        rows.push_back(row->name);
    const Text start = "'A name of more than ' Version #: ";
    // The base story, number 0, comes first, then the others from the highest number down. They
    // are compared as numbers: as text, "2" would come before "10".
    EXPECT_EQ(rows, (std::vector<Text>{start + "Base story", start + "10*", start + "2", start + "1"}));
    // A click in the corner, outside the list, closes it.
    book.click(Point{5, 5});
    EXPECT_EQ(book.visible({"caseVersions", "share", "back"}), "share back ")
        << "there was no other view below the list, so the page shows its first view";

    auto choose = [&](const char* number) {
        book.tap("play");
        book.tap(start + number);
    };
    // Going back and choosing the same revision keeps Ada 2 chosen. Another revision may have
    // other rules for its party, so with revision 10 nobody is chosen.
    choose("2");
    book.tap("Ada 2");
    book.tap("back");
    choose("2");
    EXPECT_EQ(book.tiles(), "1 2* ");
    book.tap("back");
    choose("10*");
    EXPECT_EQ(book.tiles(), "1 2 ");
    for (const char* name : {"Ada 1", "Ada 2", "play"}) book.tap(name);
    // The play belongs to the chosen revision, 7000 + 10, and not to the story that the page was
    // opened with.
    EXPECT_EQ(book.server.requests("createCaseInstance").back()["caseID"], "7010");
}

TEST(CasePage, OpensTheRightAddressesForLinksAndSharing) {
    Book book;
    book.addLongTexts();
    // "&", "#" and "%" have a meaning in an address, so they must arrive there as %26, %23 and
    // %25.
    book.shownCase->Name = "Rock & #1 100%";
    book.shownCase->LanguageID = "2";
    book.shownCase->goodreadsInfo = "12";
    book.open();
    const std::string id = book.shownCase->sourceCaseID.str();
    // The story's address is a value inside another address, so its own ":", "/", "?", "=" and "&"
    // are encoded. It carries langid 01, while the copied link below carries the story's
    // LanguageID 2.
    const std::string link =
        "https%3A%2F%2Fdellbrine.example%2FTalvenor%3Fstoryid%3D" + id + "%26langid%3D01";
    const std::string words = "Check%20out%20the%20story%20game%20%27Rock%20%26%20%231%20100%25%27.";
    // The graphic's path loses its first character before it is added to the server's address.
    const std::string cover = uriEncode(book.server.address() + book.shownCase->Graphic.str().substr(1));
    // The order matters: "share" opens the view that holds the four buttons after it. An empty
    // address means that the click opens nothing. The empty link of "general" does so, while the
    // empty one of "amazon" leads to the shop's first page.
    const std::pair<const char*, std::string> clicks[] = {
        {"general", ""},
        {"goodreads", "https://www.goodreads.com/book/show/12"},
        {"amazon", "https://www.amazon.com/"},
        {"share", ""},
        {"Share on Facebook", "https://www.facebook.com/dialog/share?app_id=7&display=popup&href=" + link},
        {"Share on Twitter",
         "https://twitter.com/intent/"
         "tweet?original_referer=https%3A%2F%2Fpublish.twitter.com%2F&ref_src=twsrc%5Etfw&text=" +
             words + "&tw_p=tweetbutton&url=" + link},
        {"Share on Pinterest", "https://www.pinterest.com/pin/create/button/?url=" + link +
                                   "&media=" + cover + "&description=" + words},
        {"Copy Link", ""},
    };
    for (const auto& [name, address] : clicks) {
        book.tap(name);
        // Empties `opened` after each click, so that an address can't count for the next click
        // too.
        EXPECT_EQ(std::exchange(book.opened, ""), address) << name;
    }
    EXPECT_EQ(System::clipboardText(), "https://dellbrine.example/Talvenor?storyid=" + id + "&langid=2");
    // This click must not close the message: "OK" is still there for the tap below, and it also
    // closes the sharing view.
    book.click(Point{5, 5});
    book.savePicture("case_page_link_copied");
    book.tap("OK");
    EXPECT_FALSE(book.find("shareScreen"));

    // Without the app's ID, Facebook can't be offered, but the other services stay.
    const GivenSettings notAtFacebook{"--publicSite=https://dellbrine.example"};
    book.tap("share");
    EXPECT_TRUE(book.find("Share on Twitter"));
    EXPECT_FALSE(book.find("Share on Facebook"));

    // Without a public site there is no address to share, so the whole button goes.
    const GivenSettings noSite{"--publicSite="};
    book.open();
    EXPECT_FALSE(book.find("share"));
}

TEST(CasePage, IsLaidOutAgainWhenTheWindowIsResized) {
    Book book;
    book.open();
    book.tap("rating");
    EXPECT_TRUE(book.find("tooltip"));
    // Opens the full-size cover, which has to survive both changes of size below.
    book.tap("imageHover");
    // 601 and 600 are the two sides of a limit. At a height of 601 the description has a place on
    // the page, at 600 a button takes its place.
    book.resize(900, 601);
    EXPECT_EQ(book.visible({"tooltip", "descriptionBox", "showDescription"}), "descriptionBox ");
    book.resize(900, 600);
    EXPECT_EQ(book.visible({"descriptionBox", "showDescription"}), "showDescription ");
    // The cover is laid out for the new window: its middle is at 900 / 2 = 450, and it takes at
    // most 0.7 of the height, which is 420. The 2 allows for rounding.
    const Rect whole = book.find("imgSprite")->measuredInParent();
    EXPECT_NEAR(whole.x + whole.width / 2, 450, 2);
    EXPECT_LE(whole.height, 0.7 * 600 + 2);
}

TEST(CasePage, TheFullSizeCoverClosesWhenThePlayerGoesOn) {
    Book book;
    book.addSleuth(1);
    book.open();
    book.tap("cover");
    ASSERT_TRUE(book.find("imgSprite"));
    book.tap("play");
    // The only sleuth is chosen without a click.
    EXPECT_EQ(book.tiles(), "1* ");
    EXPECT_FALSE(book.find("imgSprite"));
}

TEST(CasePage, TheDescriptionCoversTheFullSizeCover) {
    Book book(900, 500, true);
    book.open();
    book.tap("imageHover");
    const auto cover = book.find("imgSprite");
    // Asks which display is in front at the middle of the cover. It is first a part of the cover
    // and later, at the same point, a part of the description.
    EXPECT_TRUE(cover->contains(displayAt(*book.stage, middleOnStage(cover)).get()));
    book.tap("showDescription");
    EXPECT_TRUE(book.find("description")->contains(displayAt(*book.stage, middleOnStage(cover)).get()));
}

TEST(CasePage, AResizeKeepsTheOpenView) {
    Book book;
    for (int id = 1; id <= 7; ++id) book.addSleuth(id);
    book.open();
    book.tap("share");
    book.resize(900, 601);
    EXPECT_TRUE(book.find("shareScreen"));
    book.tap("X");
    book.tap("play");
    // A choice that differs from the page's own, so that the check after the resize proves that it
    // was kept.
    book.tap("Ada 3");
    book.resize(1280, 800);
    // The seventh sleuth is behind the arrow.
    EXPECT_EQ(book.tiles(), "1 2 3* 4 5 6 ");
    book.addRow(1, 1, 1, "25");
    book.open(true);
    book.resize(900, 601);
    EXPECT_TRUE(book.find("continue"));
}

TEST(CasePage, ShowsTheRatingTheSettingAndTheAuthors) {
    Book book;
    const Text certification =
        StoryCertifications::getStoryCertificationByCaseID(book.shownCase->sourceCaseID)
            ->storyCertificationID;
    auto& ratings = StoryCertificationRating::storyCertificationRatingDict[certification];
    // Adds a category to the story's certification and returns the name that the rating's tooltip
    // then shows, which is the text before " Crime, Violence". Without a `system`, the category
    // itself is left out, so the link leads nowhere.
    auto rate = [&](const char* id, const Text& system) {
        auto category = make<RatingsCategory>();
        category->nameID = id;
        category->ratingsSystemID = system;
        category->serverGraphicFile = book.shownCase->Graphic;
        if (system.isSet()) RatingsCategory::ratingsCategoryDict.add(id, category);
        auto link = make<StoryCertificationRating>();
        ratings.add(link->ratingCategoryID = id, link);
        book.open();
        book.tap("rating");
        const std::string words = wordsOn(book.find("tooltip"));
        return words.substr(0, words.find(" Crime, Violence"));
    };
    ratings.clear();
    rate("abroad", "1");
    // Without a category of the player's own rating system, the last known one is shown, and the
    // unknown one changes nothing. As soon as there is one of the own system it is shown, and a
    // second one doesn't replace it.
    EXPECT_EQ(rate("far abroad", "2"), "far abroad");
    EXPECT_EQ(rate("unknown", {}), "far abroad");
    EXPECT_EQ(rate("at home", Global::currentRatingSystem), "at home");
    EXPECT_EQ(rate("again", Global::currentRatingSystem), "at home");

    book.shownCase->customSettingName = "Nowhere";
    // Takes the authors away for the next checks and keeps them for the end of the test.
    const auto authors = std::exchange(book.shownCase->authorNameArray, {});
    // The story's own name for its setting counts only if the city is blank. Otherwise the city's
    // name is shown.
    for (auto [isBlank, ending] : {std::pair(0, "Lindhaven"), {1, "Nowhere"}}) {
        book.story()->CityClass->isBlankCity = isBlank;
        book.open();
        EXPECT_TRUE(
            wordsOn(book.find("facts")).ends_with("an unknown author|Location:|" + std::string(ending)));
    }

    book.shownCase->authorNameArray = authors;
    book.open();
    book.tap(authors.at(0).name);
    // The author's name leads away from the page to a profile.
    EXPECT_FALSE(book.find("caseInfo"));
    EXPECT_TRUE(Global::marketPlaceDynamic->getCurrentInterfaceDisplayed("profile"));
}

TEST(CasePage, OffersTheSleuthsThatTheStoryAllows) {
    Book book;
    book.addSleuth(1);
    // Neither this inactive sleuth nor the next one, which belongs to another story, may appear in
    // any of the lists below.
    book.addSleuth(2)->sleuthActiveStatus = false;
    book.addSleuth(3, STARTS)->ownerUserID = "another story";
    auto offered = [&](const Text& rule) {
        book.shownCase->hasOverrideSleuths = rule;
        book.open(true);
        return book.tiles();
    };
    EXPECT_EQ(offered("1"), "1* ") << "the story has no sleuths of its own, so the player's are offered";
    book.addSleuth(4, STARTS);
    book.addSleuth(5, LOCKED);
    book.addSleuth(6, COMES_LATER);
    // With "1" the story's sleuths replace the player's. With "0" they come first and the player's
    // follow. Without a rule nobody is offered. The locked sleuth and the one that comes later are
    // missing each time.
    EXPECT_EQ(offered("1"), "4* ");
    EXPECT_EQ(offered("0"), "4* 1 ");
    EXPECT_EQ(offered({}), "");
    book.savePicture("case_page_nobody");
    book.tap("play");
    // Without a sleuth, "play" must not reach the server.
    EXPECT_TRUE(book.server.requests("createCaseInstance").empty());

    // The descriptions have 93 + id characters: 100 for sleuth 7 and 101 for sleuth 8. The limit
    // lies between them, so only the second is cut and has a tooltip with the whole text.
    for (int id = 7; id <= 11; ++id)
        book.addSleuth(id)->sleuthDescription = std::string(size_t(93 + id), 'i');
    EXPECT_EQ(offered("0"), "4* 1 7 8 9 10 ");
    EXPECT_EQ(book.visible({"leftArrow", "rightArrow"}), "rightArrow ");
    for (auto [name, isCut] : {std::pair("Ada 7", false), {"Ada 8", true}}) {
        book.tap(name);
        book.tap("sleuthDescription");
        EXPECT_EQ(bool(book.find("mobileTooltip")), isCut);
    }
    // The next tiles hold the last of the seven sleuths. Turning to them chooses it and closes the
    // tooltip.
    book.tap("rightArrow");
    EXPECT_EQ(book.tiles() + book.visible({"leftArrow", "rightArrow", "mobileTooltip"}), "11* leftArrow ");
}

TEST(CasePage, ThePartyStaysChosenIfThePlayCannotBeCreated) {
    Book book;
    book.shownCase->numOfPlayerSleuths = 2;
    book.shownCase->allowPartySleuths = true;
    // A locked companion has no tile, but joins the party when the play is created.
    book.addSleuth(1, LOCKED);
    for (int id : {2, 3, 4}) book.addSleuth(id);
    book.open(true);
    for (const char* name : {"Ada 4", "Ada 3", "Ada 2"}) book.tap(name);
    EXPECT_EQ(book.tiles(), "2 3* 4* ") << "a full party takes no more sleuths";
    // With one of two places empty, the party can't start. Ada 2 then takes the place, so the
    // order of choice is 3, 2.
    book.tap("Ada 4");
    EXPECT_FALSE(book.find("play"));
    book.tap("Ada 2");

    auto& server = book.server;
    // Checks what must hold after each failure: a single message, the same party, and "play"
    // instead of "pleaseWait", so that the player can try again.
    auto fails = [&] {
        EXPECT_EQ(all<MessageBox>(book.stage).size(), 1u);
        ManageMessageBox::removeMessageBoxFromStage();
        EXPECT_EQ(book.tiles() + book.visible({"play", "pleaseWait"}), "2* 3* 4 play ");
        book.pass(1000);
    };
    server.fail("createCaseInstance");
    book.tap("play");
    fails();
    server.answerWith("createCaseInstance", {{"result", "0"}, {"message", "This story is not yours."}});
    book.tap("play");
    book.savePicture("case_page_refused");
    fails();
    // The play was refused, so no sleuth may try to join it.
    EXPECT_TRUE(server.requests("createSleuthInstance").empty());
    // From here on creating the play succeeds, so the failure moves to the first sleuth who joins.
    server.answerWith("createCaseInstance", {{"result", "1"}, {"caseInstanceID", "77"}});
    server.fail("createSleuthInstance");
    book.tap("play");
    fails();
    ASSERT_EQ(server.requests("deleteSavedGame").size(), 1u) << "an incomplete party must be deleted";
    EXPECT_EQ(server.requests("deleteSavedGame").back()["caseInstanceID"], "77");

    server.release("createSleuthInstance");
    // Holds the answers back, so that the test can act while the page is waiting.
    server.hold("createSleuthInstance");
    book.click("play");
    // The lost call of the try before counts too, so 2 means that the first call of this try has
    // arrived.
    book.waitUntil([&] { return server.requests("createSleuthInstance").size() == 2; });
    book.page->resize();
    // While the page waits, neither a resize nor a click may change the party, leave the view or
    // start another play.
    for (const char* name : {"back", "Ada 3", "play"}) book.click(name);
    EXPECT_EQ(book.tiles() + book.visible({"pleaseWait"}), "2* 3* 4 pleaseWait ");
    server.release("createSleuthInstance");
    book.pass(0);
    EXPECT_EQ(all<MessageBox>(book.stage).at(0)->message, "This saved game no longer exists.");
    fails();
    // One for each try: the lost one, the refused one and the two answered with play 77. The
    // sleuth sent along is the one chosen last.
    EXPECT_EQ(server.requests("createCaseInstance").size(), 4u);
    EXPECT_EQ(server.requests("createCaseInstance").back()["sleuthID"], "2");
    std::string joined;
    for (auto request : server.requests("createSleuthInstance")) joined += request["sleuthId"];
    EXPECT_EQ(joined, "3321")
        << "the first try stops at the lost call; in the second, the companion joins last";
}

TEST(CasePage, ContinuesThePlayThatWasPlayedLast) {
    Book book;
    for (int id : {1, 2, 3}) book.addSleuth(id);
    Sleuth::getSleuthByID("3")->sleuthActiveStatus = false;
    // Play 11 was played last by sleuth 1, but both its rows say that the player left it with
    // sleuth 2. Play 12 has the same date as play 11. Plays 13 to 17 can't be continued, though
    // four of them have later dates: an inactive sleuth, an unknown sleuth, an inactive play,
    // another story, and no date.
    book.addRow(1, 10, 1, "20");
    book.addRow(2, 11, 1, "21", 2);
    book.addRow(3, 11, 2, "19", 2);
    book.addRow(4, 12, 1, "21");
    book.addRow(5, 13, 3, "28");
    book.addRow(6, 14, 9, "28");
    book.addRow(7, 15, 1, "28")->activeCase = false;
    book.addRow(8, 16, 1, "28")->caseId = "another";
    book.addRow(9, 17, 1, "28")->lastLoginDate = nullptr;
    book.server.fail("Hd4sLq2ZcY");
    // Writes the current play and its rows, with a star at the sleuth that the player plays: "11:
    // 2 3*".
    auto played = [&] {
        std::string rows = Global::currentCaseInstance.str() + ":";
        for (const auto& row : Global::getGameSleuths())
            rows += " " + row->sleuthInstanceId.str() + (row == Global::sleuthToPlayAs ? "*" : "");
        return rows;
    };

    // Set as if a new play had just been started. Continuing a play must clear both.
    Global::isNewCase = Global::playedSessionScript = true;
    book.open(true);
    book.tap("otherSavedGames");
    // Four rows can be continued, and "continue" stands for one of them.
    ASSERT_EQ(all<SleuthToResume>(book.stage).size(), 3u);
    all<SleuthToResume>(book.stage)[0]->send("click");
    // The saved play that was clicked and then cancelled must not influence "continue".
    for (const char* name : {"Cancel", "X", "continue"}) book.tap(name);
    EXPECT_EQ(played(), "11: 2 3*");
    EXPECT_FALSE(Global::isNewCase || Global::playedSessionScript || book.find("caseInfo"));
    EXPECT_EQ(book.server.requests("gameLastPlayedUpdate").back()["caseInstanceID"], "11");

    book.open(true);
    book.tap("otherSavedGames");
    all<SleuthToResume>(book.stage)[0]->send("click");
    book.tap("Continue");
    EXPECT_EQ(played(), "10: 1*");
}

TEST(CasePage, AfterALostDeletionThePageDoesNotWaitForTheNewList) {
    const auto connection = make<SimulatedConnection>(1);
    Book book;
    book.addSleuth(1);
    // The row is added only to the game's own list. The server doesn't know it, so the play
    // vanishes once the server's list arrives.
    book.addRow(1, 10, 1, "20");
    book.open(true);
    book.tap("delete");
    // The deletion gets lost, and the game notices this only after 60'000. The next call, for the
    // new list, isn't lost but slow.
    connection->quality = {.name = "silent", .losesOneIn = 1, .lossShowsAfter = 60'000};
    book.click("Confirm");
    connection->quality = {.name = "slow", .longestWay = 5000};
    book.waitUntil([&] { return !book.find("pleaseWait"); });
    // The page is usable again before the new list is there, so it still offers the old play.
    EXPECT_EQ(book.visible({"continue"}), "continue ");
    EXPECT_EQ(all<MessageBox>(book.stage).size(), 1u);
    // Long enough for a call and its answer, which take at most 5000 each.
    book.pass(10'000);
    EXPECT_EQ(book.visible({"continue"}), "") << "the new list shows that the play is deleted";
}

TEST(CasePage, AFailedOrRefusedDeletionLeavesThePageUsable) {
    Book book;
    for (int id : {1, 2}) book.addSleuth(id);
    // Two plays with three rows in all, and each row needs its own call to be deleted.
    for (int id : {1, 2}) book.addRow(id, 10, id, "20");
    book.addRow(3, 11, 1, "21");
    book.server.fail("deleteSavedGame");
    book.server.fail("grabAccountSleuthInstance");
    book.open(true);
    book.tap("deleteAll");
    // A click beside the question must not close it, since "Confirm" is needed next.
    book.click(Point{5, 5});
    book.click("Confirm");
    EXPECT_TRUE(book.find("pleaseWait"));
    book.pass(0);
    // A failed call doesn't keep the others from being sent. The new list is asked for once, not
    // after each call, and the three failures give one message.
    EXPECT_EQ(book.server.requests("deleteSavedGame").size(), 3u);
    EXPECT_EQ(book.server.requests("grabAccountSleuthInstance").size(), 1u);
    EXPECT_EQ(book.visible({"pleaseWait", "question", "continue", "otherSavedGames"}),
              "continue otherSavedGames ");
    EXPECT_EQ(all<MessageBox>(book.stage).size(), 1u)
        << "a message tells the player that the deletion has failed";
    book.press(Key::ENTER);

    // Now the server answers, but refuses. The page must return to the saved plays just as it does
    // after lost calls.
    book.expectError("can't be handled");
    for (const char* operation : {"deleteSavedGame", "grabAccountSleuthInstance"})
        book.server.answerWith(operation, {{"result", "0"}, {"message", "No."}});
    for (const char* name : {"delete", "Confirm"}) book.tap(name);
    EXPECT_EQ(book.visible({"pleaseWait", "continue", "otherSavedGames"}), "continue otherSavedGames ");
}
