/*
 * Covers how the revisions of a story are collected, who counts as an author, and what a current
 * case needs. addRevision() gives its revisions the same source id, "10", which makes them
 * revisions of one story. The dictionaries are static and outlive a test, so the tests that look
 * up revisions clear them first.
 */
#include "case/model/current_case.h"

#include "case/model/time_period.h"
#include "tests/support/game.h"
#include "tests/support/words.h"
#include "text/common_texts.h"

namespace {

Ref<Case> addRevision(const char* id, const char* number, const char* lastPlayed = "19800101120000",
                      const char* publishDate = "19800101120000") {
    auto revision = make<Case>();
    revision->ID = id;
    revision->sourceCaseID = "10";
    revision->revisionNumber = number;
    revision->lastPlayed = lastPlayed;
    revision->publishDate = publishDate;
    Case::addCaseToDictionary(revision);
    return revision;
}

} // namespace

TEST(Case, TheNewestRevisionRepresentsTheStory) {
    Case::clearCollections();
    addRevision("11", "1", "20190307210500", "20190101000000");
    auto third = addRevision("13", "3", "20180307210500", "20190201000000");
    // Was played later than the others, but it is older than revision 3, which is already known,
    // so its date isn't taken over.
    addRevision("12", "2", "20200101000000", "20200101000000");
    // Has the same number as the third, which was added first and stays the newest.
    addRevision("14", "3");
    EXPECT_EQ(Case::latestVersionOfCasesDictionary.find("10"), third);
    EXPECT_EQ(third->lastPlayed, "20190307210500")
        << "revision 3 takes over the date on which revision 1 was played last";
    EXPECT_EQ(third->publishDate, "20190201000000");
    EXPECT_EQ(third->FormattedID(), "000000000013");

    // Adding an id again replaces the old object and moves it to the end: there are still four
    // revisions, and the last is the new object.
    Ref<Case> again = addRevision("11", "1");
    EXPECT_EQ(Case::CaseDictionary.size(), 4u);
    EXPECT_EQ(Case::CaseDictionary.all().back(), again);
}

TEST(Case, EverybodyIsAnAuthorOfABaseStoryWithoutAuthors) {
    Words words({{TextIDs::BaseStory, "Base story"}});
    CurrentCase current;
    // Without a case, nobody is an author.
    EXPECT_FALSE(current.isAuthorOfCurrentCase());
    Case& story = *(current.CaseClass = make<Case>());
    Global::currentUser->UserID = "3";
    EXPECT_TRUE(current.isAuthorOfCurrentCase());
    story.revisionNumber = "Base story"; // the game shows revision 0 as this text
    EXPECT_TRUE(current.isAuthorOfCurrentCase());
    story.authorDataArray = {make<User>()};
    // The story now has an author, whose id isn't "3", so the rule for stories without authors no
    // longer applies.
    EXPECT_FALSE(current.isAuthorOfCurrentCase());
    story.authorDataArray[0]->UserID = "3";
    EXPECT_TRUE(current.isAuthorOfCurrentCase());
    story.revisionNumber = "1";
    // User 3 is still in the list, but the list doesn't make anyone an author of revision 1.
    EXPECT_FALSE(current.isAuthorOfCurrentCase());
}

TEST(CurrentCase, NeedsACityButNoTimePeriod) {
    Game game;
    Case::clearCollections();
    City::CityDictionary.clear();
    // The first attempt fails because there is no case 11, the second because its city, 5, isn't
    // known.
    game.expectError("generateCurrentCaseData");
    EXPECT_FALSE(CurrentCase::generateCurrentCaseData("11"));
    addRevision("11", "1")->CityID = "5";
    game.expectError("generateCurrentCaseData");
    EXPECT_FALSE(CurrentCase::generateCurrentCaseData("11"));
    auto city = make<City>();
    City::CityDictionary.add("5", city);
    EXPECT_EQ(CurrentCase::generateCurrentCaseData("11")->CityClass, city);
    EXPECT_FALSE(CurrentCase::generateCurrentCaseData("11")->TimeperiodClass);
    // The time period is found through the city, not through the case.
    city->TimePeriodID = "1";
    TimePeriod::TimePeriodDictionary.add("1", make<TimePeriod>());
    EXPECT_TRUE(CurrentCase::generateCurrentCaseData("11")->TimeperiodClass);
}
