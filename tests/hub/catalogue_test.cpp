/*
 * Checks how the answer to a catalogue call ends up in static registries such as
 * Case::CaseDictionary and City::CityDictionary. Some tests hand a call to expectExchange and then
 * read the registries. Others queue an answer on the game's server, run the call, let time pass
 * and look at what has changed. The registries outlive a call, so several tests put entries in
 * first and then check which of them are emptied, replaced or kept. Error texts, cut-off JSON and
 * empty lists are kept apart, because they must have different effects.
 */
#include "case/catalogue/case_library_info.h"
#include "case/catalogue/case_tag.h"
#include "case/catalogue/countries.h"
#include "case/catalogue/ratings_system.h"
#include "case/catalogue/story_certifications.h"
#include "case/load/catalogue_calls.h"
#include "case/model/case_permissions.h"
#include "case/model/current_case.h"
#include "case/model/time_period.h"
#include "commerce/model/cart.h"
#include "commerce/model/user_story_gift.h"
#include "core/global.h"
#include "core/talvenor_version.h"
#include "core/user_calls.h"
#include "core/utility_functions.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"
#include "text/language_calls.h"
#include "text/language_translated_text.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// Target for a call's callback. It counts instead of setting a flag, so that a test can tell one
// run from a repeated one.
class CallCounter : public Object {
public:
    void count(Object* answer) {
        // The callback gets a null answer, so whoever waits for the call has to read the results
        // from the registries.
        EXPECT_FALSE(answer);
        ++times;
    }
    int times = 0;
};

// Downloads a catalogue with these sections. Returns how often the callback has run.
int download(Game& game, const std::string& sections, bool loadAll = true) {
    // The answer has to be queued before the call asks for it.
    game.server.answerWith("Rk7WmPx3bNe9", {{"", sections}});
    auto counter = make<CallCounter>();
    auto call = make<SvrStoreDataGrab>();
    call->loadAll = loadAll;
    call->runServerCall({counter, &CallCounter::count});
    // Gives the answer time to arrive and be read. The count is taken after this.
    game.pass(100);
    return counter->times;
}

} // namespace

TEST(Catalogue, FillsTheRegistriesOfTheStore) {
    // The registries must be filled even when there is no theme controller.
    Global::UIController = nullptr;
    expectExchange("SvrStoreDataGrab", make<SvrStoreDataGrab>());

    // 11 is the id of one revision and 10 the id of the story that it belongs to. Tags,
    // certifications and permissions refer to 10, but a saved play refers to 11, so the two ids
    // must not be mixed up.
    const Case& story = *Case::CaseDictionary.find("11");
    // The helper puts a space after each value, also after the last one, which is why the expected
    // texts end with a space.
    EXPECT_EQ(listed({story.sourceCaseID, story.revisionNumber, story.CityID, story.Cost, story.LanguageID}),
              "10 1 5 1.99 1 ");
    EXPECT_EQ(listed({story.Name, story.internalName, story.Description, story.Graphic}),
              "name internalName description /assets/stories/key/cover.png ");
    EXPECT_EQ(listed({story.attribution, story.attributionURL, story.customSettingName}),
              "attribution attributionurl customName ");
    EXPECT_EQ(listed({story.generalLink, story.amazonInfo, story.facebookInfo, story.goodreadsInfo}),
              "generalLink amazonLink facebookLink goodReadsLink ");
    EXPECT_EQ(listed({story.lastPlayed, story.publishDate}), "19800101120000 19800101120000 ");
    EXPECT_EQ(listed({story.startingThemeID, story.startingLocationID, story.startingQuestionID}),
              "3 20 21 ");
    // Numbers and flags go through textOf, because the list takes texts. A flag that is set reads
    // as 1.
    EXPECT_EQ(listed({story.hasOverrideSleuths, textOf(int(story.allowPartySleuths)),
                      textOf(story.numOfPlayerSleuths), textOf(int(story.isPublished))}),
              "0 1 2 1 ");
    EXPECT_EQ(listed({story.scoreFlagID, story.yearFlagID, story.monthFlagID, story.dayFlagID,
                      story.hoursFlagID, story.minutesFlagID, story.dayOfTheWeekFlagID}),
              "41 43 44 45 46 47 48 ");
    EXPECT_TRUE(story.strictDateTimeSetting == "1" && story.useDynamicTimeIndicator);
    EXPECT_FALSE(story.hideTalkRapport);
    ASSERT_EQ(story.authorNameArray.size(), 1u);
    // The name is already joined from the first and the last name, with a space between them.
    EXPECT_EQ(listed({story.authorNameArray[0].name, story.authorNameArray[0].authorID}),
              "firstName lastName 3 ");
    // Story 12 is kept in a registry of its own, apart from the dictionary that holds story 11.
    EXPECT_EQ(Case::comingSoonUnpublishedCases.find("12")->Name, "name");
    // This entry links story 11 to language 2, while the story itself has language 1.
    EXPECT_EQ(listed({Case::OtherLanguages.at(0).caseID, Case::OtherLanguages.at(0).languageID}), "11 2 ");

    const City& city = *City::CityDictionary.find("5");
    // Names and descriptions are ids of translated texts, not the words themselves. 101 would
    // still have to be looked up, as LanguageTranslatedText::getTextByID does in a later test.
    EXPECT_EQ(listed({city.nameID, city.descriptionID, city.graphic, city.TimePeriodID}),
              "101 102 /assets/city5.png 1 ");
    EXPECT_EQ(city.isBlankCity, 1);
    EXPECT_EQ(
        listed({CaseTag::CaseTagDictionary.find("1")->NameID, TaggedCase::taggedCaseDict.all()[0]->caseID}),
        "115 10 ");
    EXPECT_EQ(Countries::CountryDictionary.find("50")->NameID, "116");
    EXPECT_EQ(listed({Provinces::ProvinceDictionary.find("51")->NameID,
                      Provinces::ProvinceDictionary.find("51")->CountryID}),
              "117 50 ");

    EXPECT_EQ(RatingsSystem::ratingsSystemDict.find("7")->nameID, "112");
    // Follows the links from a story to its rating: story 10 leads to a certification, whose id
    // leads to rows that hold the ids of a category and a descriptor. Those ids are the keys of
    // two more dictionaries, and the category points back to ratings system 7.
    auto certification = StoryCertifications::getStoryCertificationByCaseID("10");
    const Text id = certification->storyCertificationID;
    auto rating = StoryCertificationRating::getAllRatingsByCertificationID(id).at(0)->ratingCategoryID;
    auto descriptor =
        StoryCertificationDescriptor::getAllDescriptorsByCertificationID(id).at(0)->ratingsDescriptorID;
    const RatingsCategory& category = *RatingsCategory::ratingsCategoryDict.find(rating);
    EXPECT_EQ(listed({category.nameID, category.ratingsSystemID, category.serverGraphicFile}),
              "113 7 /assets/rating38.png ");
    EXPECT_EQ(RatingsDescriptor::ratingsDescriptorDict.find(descriptor)->nameID, "114");
    EXPECT_EQ(TalvenorVersion::getLiveDateText(), "2018-08-25");
}

TEST(Catalogue, FillsTheRegistriesOfTheUser) {
    // The same call also fills the registries that belong to the player: rights, plays, the cart
    // and gifts.
    expectExchange("SvrStoreDataGrab", make<SvrStoreDataGrab>());
    const CasePermissions& right = *CasePermissions::CasePermissionsArray.at(0);
    EXPECT_EQ(listed({right.dataID, textOf(right.DataType), textOf(right.permissionLevelID)}), "10 0 5 ");
    const CaseLibraryInfo& play = *CaseLibraryInfo::libraryInfoDict.find("1");
    EXPECT_EQ(listed({play.caseID, textOf(play.caseResultID)}), "11 0 ");
    EXPECT_EQ(Global::currentUserCartID, "57");
    // 5.5 has an exact binary value, so comparing doubles with EXPECT_EQ works here.
    EXPECT_EQ(Cart::cartDict.find("57")->total, 5.5);
    // The key begins with the cart's id, so lines of different carts can't replace each other.
    const CartItem& line = *CartItem::cartItemDict.find("57:1");
    EXPECT_EQ(listed({line.cartID, line.caseID, line.authorTipID, textOf(line.itemOrder),
                      textOf(line.quantity), textOf(line.price), textOf(line.isGift)}),
              "57 10 2 1 2 5.5 0 ");
    EXPECT_EQ(UserStoryGift::giftDict.find("10")->giftNumber, "3");
}

TEST(Catalogue, ContainsTheStoriesFromTheServersFolder) {
    Game game;
    auto counter = make<CallCounter>();
    make<SvrGuestUserInit>()->runServerCall();
    // Lets the guest user's call finish before the next calls start.
    game.pass(10);
    make<SvrStoreTranslatedTextInit>()->runServerCall();
    make<SvrStoreDataGrab>()->runServerCall({counter, &CallCounter::count});
    game.pass(100);
    // Stops the test here if the catalogue didn't arrive, because the next lines use the story
    // without checking that it was found.
    ASSERT_EQ(counter->times, 1);
    // Searches by name, so that the test doesn't depend on the ids in the server's folder.
    auto tram = Case::CaseDictionary.first(&Case::Name, "The Last Tram");
    auto story = CurrentCase::generateCurrentCaseData(tram->ID);
    EXPECT_EQ(LanguageTranslatedText::getTextByID(story->CityClass->nameID), "Lindhaven");
    EXPECT_EQ(tram->authorNameArray.at(0).name, "Dellbrine");
    EXPECT_TRUE(UtilityFunctions::filterRating(*tram));
}

TEST(Catalogue, ReadsTheOtherSectionsIfSomeAreMissing) {
    Game game;
    // These entries show the difference between a registry that is emptied and one that is left
    // alone.
    Case::CaseDictionary.add("1", make<Case>());
    Case::comingSoonUnpublishedCases.add("2", make<Case>());
    Global::currentUserCartID = "57";
    // Two sections hold an error text where a list is expected, and the permissions are a list
    // written as text. None of this may stop the cities from being read.
    EXPECT_EQ(download(game, R"({"Cases": "ERROR NO CASES GRABBED BY SERVER", "CasePermissions": "[]",
                                 "CaseLibraryInfo": "ERROR NO CASE LIBRARY INFO GRABBED FROM SERVER ",
                                 "Cities": [{"cityID": 5}, {"cityID": "5", "nameID": 6}]})"),
              1);
    // An error text for the stories empties their dictionary, but leaves the one of the coming
    // stories as it was.
    EXPECT_TRUE(Case::CaseDictionary.empty());
    EXPECT_TRUE(Case::comingSoonUnpublishedCases.has("2"));
    // The ids 5 and "5" are the same key, so the two rows become one city. The later row wins,
    // which gives it the name 6.
    EXPECT_EQ(City::CityDictionary.size(), 1u);
    EXPECT_EQ(City::CityDictionary.find("5")->nameID, "6");
    EXPECT_EQ(Global::currentUserCartID, "")
        << "the open cart was paid elsewhere, so the server has none now";
}

TEST(Catalogue, KeepsTheTimePeriodsWhenThePlayerReturnsFromAPlay) {
    Game game;
    TimePeriod::TimePeriodDictionary.add("1", make<TimePeriod>());
    // Without loadAll, an empty list of time periods must not empty the dictionary.
    EXPECT_EQ(download(game, R"({"TimePeriod": [], "CasePermissions": "[]"})", false), 1);
    EXPECT_EQ(game.server.requests("Rk7WmPx3bNe9").at(0)["loadAll"], "0");
    EXPECT_TRUE(TimePeriod::TimePeriodDictionary.has("1"));
}

TEST(Catalogue, AnUnreadableAnswerChangesNothing) {
    Game game;
    Case::CaseDictionary.add("1", make<Case>());
    // The JSON breaks off after the first key. The callback must not run, since it would announce
    // data that never came.
    EXPECT_EQ(download(game, R"({"Cases": )"), 0);
    // This answer can be read, but reports the result 0 and has no sections. It must have as
    // little effect as the broken one.
    game.server.answerWith("Rk7WmPx3bNe9", {{"result", "0"}});
    auto counter = make<CallCounter>();
    make<SvrStoreDataGrab>()->runServerCall({counter, &CallCounter::count});
    game.pass(100);
    EXPECT_EQ(counter->times, 0);
    EXPECT_EQ(Case::CaseDictionary.size(), 1u);
}

TEST(Catalogue, AuthorsAreNamedByAliasOrOwnNameOrUserName) {
    Game game;
    // The authors' caseID is the story's sourceCaseID, so those of 10 belong to revision 11, even
    // though one id is a number and the other a text. The author of story 9 matches neither story
    // and is dropped.
    download(
        game,
        R"({"Cases": {"casesArray": [{"caseID": "11", "sourceCaseID": 10}, {"caseID": "20", "sourceCaseID": "20"}],
        "authorNameArray": [{"caseID": "10", "userName": "ann", "aliasName": "", "firstName": "Ann"},
                            {"caseID": "10", "userName": "jo", "aliasName": "", "firstName": "", "lastName": ""},
                            {"caseID": "10", "userName": "kim", "aliasName": "K."}, {"caseID": "9", "userName": "x"}]},
        "CasePermissions": "[]"})");
    std::string names;
    for (const auto& author : Case::CaseDictionary.find("11")->authorNameArray)
        names += author.name.str() + ",";
    // Ann has no alias, so her own name is used, and the space before her missing last name stays.
    // jo has neither alias nor own name and gets the user name. kim's alias comes before the user
    // name.
    EXPECT_EQ(names, "Ann ,jo,K.,");
    EXPECT_TRUE(Case::CaseDictionary.find("20")->authorDataArray.empty());
}

TEST(Catalogue, CallsForWrittenStoriesAndRightsMatchTheirExamples) {
    Game game;
    Global::currentUserID = "1";
    auto written = make<SvrUsersWrittenCasesInit>("1000000");
    expectExchange("SvrUsersWrittenCasesInit", written);
    EXPECT_EQ(written->writtenCaseIDArray, std::vector<Text>{"11"});
    auto rights = [] {
        std::string ids;
        for (const auto& right : CasePermissions::CasePermissionsArray) ids += right->dataID.str() + " ";
        return ids;
    };
    expectExchange("SvrCasePermissionsInit", make<SvrCasePermissionsInit>());
    // This is the right that the broken answers below must leave in place.
    EXPECT_EQ(rights(), "10 ");
    // If an answer is broken, players must not lose a story for which they have just paid.
    for (auto& [list, left] : {std::pair("", "10 "), {"[{", "10 "}, {"null", "10 "}, {"[]", ""}}) {
        // An empty text, a cut-off list and null can't be read as a list, so the old right stays.
        // [] is a proper list without rights and removes it. It comes last, because after it there
        // is no right left to keep.
        game.server.answerWith("casePermissionsGrab", {{"result", "1"}, {"permissionsArray", list}});
        auto call = make<SvrCasePermissionsInit>();
        call->runServerCall();
        game.pass(10);
        // The result comes from the answer's own field, so it is 1 even if the list beside it is
        // broken.
        EXPECT_EQ(call->Result, 1);
        EXPECT_EQ(rights(), left) << list;
    }
}
