/*
 * Checks how the answer with the catalogue is turned into lookup tables. One test runs the whole
 * download and looks at an entry in each table. The others call the reading functions directly
 * with small lists, to test rows with the same key and a second catalogue that replaces the first.
 * The tables are static, so the tests that read small lists empty tables again at the end.
 */
#include "sleuths/model/sleuth_tables.h"

#include "case/load/catalogue_calls.h"
#include "case/model/time_period.h"
#include "sleuths/model/attribute.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/profession.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_history.h"
#include "sleuths/model/sleuth_prefix.h"
#include "sleuths/model/sleuth_profile.h"
#include "tests/support/client_call.h"

#include <gtest/gtest.h>

TEST(SleuthTables, TheCatalogueFillsAllTables) {
    expectExchange("SvrStoreDataGrab", make<SvrStoreDataGrab>());
    const TimePeriod& time = *TimePeriod::TimePeriodDictionary.find("1");
    // The expected texts end with a space because listed puts one after each value.
    EXPECT_EQ(listed({time.NameID, time.Graphic}), "100 /assets/period1.png ");
    EXPECT_TRUE(time.active);
    const Gender& gender = *Gender::getGenderById("1");
    EXPECT_EQ(listed({gender.TimeperiodId, gender.NameID, gender.internalName, gender.Graphic}),
              "1 103 woman /assets/gender1.png ");
    const Profession& profession = *Profession::getProfessionById("2");
    EXPECT_EQ(listed({profession.timeperiod, profession.NameID, profession.descriptionID,
                      profession.internalName, profession.graphic}),
              "1 105 106 reporter /assets/profession2.png ");
    const Attribute& attribute = *Attribute::getAttributeById("3");
    EXPECT_EQ(listed({attribute.nameID, attribute.descriptionID, attribute.internalName, attribute.graphic,
                      attribute.colour}),
              "107 108 wit /assets/attribute3.png 0xA62B1F ");
    // The key is profession 2 and attribute 3, joined by a colon.
    EXPECT_EQ(ProfessionAttribute::professionDictionary.find("2:3")->AttributeValue, 4);
    const SleuthProfile& portrait = *SleuthProfile::sleuthProfileDictionary.find("6");
    EXPECT_EQ(listed({portrait.Graphic, portrait.GenderID, portrait.PackID}), "/assets/portrait6.png 1 1 ");
    EXPECT_TRUE(PortraitPack::ProfilePackDict.has("1"));
    EXPECT_TRUE(UserPortraitPack::ownedPacks.has("1"));
    const SleuthPrefix& title = *SleuthPrefix::sleuthPrefixDictionary.find("4");
    EXPECT_EQ(listed({title.NameID, title.GenderID, title.ProfessionID, title.TimePeriodID}), "111 1 2 1 ");
    // A sleuth's history is stored under the sleuth and the number of the case in its career, here
    // sleuth 7 and case 1.
    const SleuthHistory& story = *SleuthHistory::sleuthHistoryDict.find("7:1");
    EXPECT_EQ(listed({story.sleuthID, story.playedCase, story.result}), "7 11 1 ");

    // The catalogue brings both an own sleuth and a template with the id 7. They don't collide,
    // because each kind has its own dictionary.
    EXPECT_EQ(Sleuth::getSleuthByID("7")->sleuthProfessionID, "2");
    EXPECT_EQ(Sleuth::sleuthAttributeDictionary.find("7:3")->AvaliableAtribValue, 5);
    EXPECT_EQ(Sleuth::sleuthTemplateDictionary.find("7")->sleuthName, "name");
    EXPECT_EQ(Sleuth::copyTemplateAttribute("7").size(), 1u);
}

TEST(SleuthTables, RowsWithTwoIdsAreFoundByBothTogether) {
    // The first and the last row have the same pair of ids. The later one wins, so three rows give
    // two entries and 2:3 has the value 6. With the profession alone as the key, only one entry
    // would be left.
    readProfessionAttributes(Json::parse(R"([{"professionID": 2, "attributeID": 3, "startingValue": "4"},
                                             {"professionID": 2, "attributeID": 5, "startingValue": "1"},
                                             {"professionID": 2, "attributeID": 3, "startingValue": "6"}])"));
    EXPECT_EQ(ProfessionAttribute::professionDictionary.size(), 2u);
    EXPECT_EQ(ProfessionAttribute::professionDictionary.find("2:3")->AttributeValue, 6);

    // Both rows have the careerCase 1, so only the sleuth's id keeps them apart.
    readSleuthHistory(Json::parse(R"([{"sleuthID": 7, "careerCase": 1, "playedCase": 10},
                                      {"sleuthID": 8, "careerCase": 1, "playedCase": 11}])"));
    EXPECT_EQ(SleuthHistory::sleuthHistoryDict.find("7:1")->playedCase, "10");
    EXPECT_EQ(SleuthHistory::sleuthHistoryDict.find("8:1")->playedCase, "11");
    // Reading replaces the whole table, so an empty list empties it.
    readProfessionAttributes({});
    readSleuthHistory({});
    EXPECT_TRUE(ProfessionAttribute::professionDictionary.empty());
}

// A running play may still use a name from the catalogue that was loaded before.
TEST(SleuthTables, ScriptsStillFindAProfessionThatALaterCatalogueLacks) {
    readProfessions(Json::parse(R"([{"professionID": 2, "internalName": "Stage magician"}])"));
    // The second catalogue drops profession 2 from the lookups by id and by internal name. The
    // lookup for scripts still knows it.
    readProfessions(Json::parse(R"([{"professionID": 3, "internalName": "Reporter"}])"));
    EXPECT_FALSE(Profession::getProfessionById("2"));
    // Upper and lower case matter here: "Reporter" is found on the next line, but "reporter"
    // isn't.
    EXPECT_FALSE(Profession::getProfessionByInternalName("reporter"));
    EXPECT_EQ(Profession::getProfessionByInternalName("Reporter")->professionID, "3");
    // A script writes the name with an underscore in place of the space.
    EXPECT_EQ(Profession::getProfessionByScriptName("Stage_magician")->professionID, "2");
    Profession::ProfessionDictionary.clear();
}
