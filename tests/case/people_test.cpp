/*
 * Checks how times from the server become digits, how script codes find relations, and how clues
 * are listed by the entities they are linked to.
 */
#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/clue.h"
#include "core/columns.h"

#include <gtest/gtest.h>

TEST(CaseEvents, TimesFromTheServerAreStoredAsDigits) {
    // A time keeps its digits in their order without padding: the month 9 gives 13 digits, not 14.
    // If a date part or the time of day is missing, the result is 14 zeros.
    std::pair<const char*, const char*> cases[] = {
        {R"("1923-10-04 21:30:00")", "19231004213000"},
        {R"("0000-00-00 00:00:00")", "00000000000000"},
        {R"("1923-9-04 21:30:00")", "1923904213000"},
        {R"("")", "00000000000000"},
        {"null", "00000000000000"},
        {R"("1923-10 21:30:00")", "00000000000000"},
        {R"("1923-10-04")", "00000000000000"},
    };
    for (auto& [json, digits] : cases) {
        Text time;
        asStoryTime(Json::parse(json), time);
        EXPECT_EQ(time, digits) << json;
    }
}

TEST(CaseRelations, AScriptCodeFindsTheFirstRelationThatHasIt) {
    CaseRelations::PeopleRelationsDict.clear();
    for (const char* id : {"1", "2"}) {
        auto relation = make<CaseRelations>();
        relation->personRelationID = id;
        relation->ScriptCode = "Old friends";
        CaseRelations::setCaseRelations(relation);
    }
    // Both relations have the same code, and the one added first is found. Scripts write the space
    // as an underscore.
    EXPECT_EQ(CaseRelations::getRelationByScriptCode("Old_friends")->personRelationID, "1");
    EXPECT_EQ(CaseRelations::getRelationById("2")->ScriptCode, "Old friends");
}

TEST(Clue, IsListedOnceForEachOfItsLinksToAnEntity) {
    Clue::clueDictionary.clear();
    auto letter = make<Clue>();
    letter->id = "345";
    letter->internalName = "The letter";
    letter->entities = {
        {"12", TextEntity::PERSON, 0, 3}, {"40", TextEntity::ITEM, 5, 7}, {"40", TextEntity::ITEM, 8, 9}};
    Clue::addClueToCollection(letter);
    EXPECT_EQ(Clue::getSubjectByID(TextEntity::PERSON, "12"), std::vector{letter});
    // The two links to item 40 list the letter twice. The same links are also found under TOPIC.
    for (int kind : {TextEntity::ITEM, TextEntity::TOPIC})
        EXPECT_EQ(Clue::getSubjectByID(kind, "40"), (std::vector{letter, letter}));
    EXPECT_TRUE(Clue::getSubjectByID(TextEntity::ITEM, "12").empty());
}
