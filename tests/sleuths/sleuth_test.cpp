/*
 * Checks the names, titles and portraits that are shown for a sleuth, and where they come from
 * when several sources compete or one is missing. A sleuth holds only ids, which are looked up in
 * static tables of genders, portraits and titles, and the names found there are ids of texts. The
 * fixture fills the tables with the few entries the tests need and supplies the texts. Sleuths
 * made with add are in the collection at once, so they can also be found by id.
 */
#include "case/model/case_sleuth.h"
#include "case/model/time_period.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/profession.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_prefix.h"
#include "sleuths/model/sleuth_profile.h"
#include "tests/support/words.h"

#include <gtest/gtest.h>

namespace {

// The tables of genders and portraits have one entry each, with the id 1.
struct SleuthTest : testing::Test {
    SleuthTest() {
        Sleuth::clearSleuthCollections();
        auto gender = make<Gender>();
        gender->Id = "1";
        gender->NameID = "501";
        gender->internalName = "Woman";
        Gender::addToGenderCollections(gender);
        auto portrait = make<SleuthProfile>();
        portrait->Graphic = "/assets/ann.png";
        SleuthProfile::sleuthProfileDictionary.add("1", portrait);
    }
    ~SleuthTest() override {
        Sleuth::clearSleuthCollections();
        Gender::GenderDictionary.clear();
        SleuthProfile::sleuthProfileDictionary.clear();
        CaseSleuthProfile::caseSleuthProfileDictionary.clear();
    }
    // Gives the sleuth gender 1 and portrait 1, the entries that the constructor made. Title,
    // profession and time period stay unset.
    Ref<Sleuth> add(const char* id, const char* firstName, bool caseSleuth = false) {
        auto sleuth = make<Sleuth>();
        sleuth->sleuthID = id;
        sleuth->sleuthFirstName = firstName;
        sleuth->sleuthLastName = "Reed";
        sleuth->caseSleuth = caseSleuth;
        sleuth->sleuthGenderID = sleuth->sleuthProfileID = "1";
        Sleuth::addSleuthToCollection(sleuth);
        return sleuth;
    }

    // 501 is the name of the gender, 601 the name of a changed look, and 701 the word for a title.
    Words words{{"501", "Woman"}, {"601", "The masked lady"}, {"701", "Inspector"}};
};

} // namespace

TEST_F(SleuthTest, AMissingTableEntryHasAReplacementText) {
    auto ann = add("7", "Ann");
    // Only the gender has an entry in its table. The other two lookups find nothing and must still
    // give a text that can be shown.
    EXPECT_EQ(ann->genderName(), "Woman");
    EXPECT_EQ(ann->timePeriodName(), "Missing Timeperiod Text");
    EXPECT_EQ(ann->sleuthProfessionName(), "Missing Profession Text");
}

TEST_F(SleuthTest, ANameOfDigitsIsNotTakenForATextId) {
    add("7", "007");
    // The ids of texts are digits too, so a first name like 007 must be used as typed and not
    // looked up. An unknown sleuth has an empty name.
    EXPECT_EQ(Sleuth::GetNameByID("7"), "007 Reed");
    EXPECT_EQ(Sleuth::GetNameByID("8"), "");
}

TEST_F(SleuthTest, OnlyAStorysPortraitAndLookReplaceTheChosenPortrait) {
    auto own = add("7", "Ann"), ofStory = add("8", "Jo", true);
    // As long as the story has no portrait for its sleuth, the chosen one is used.
    EXPECT_EQ(Sleuth::getSleuthPortrait(ofStory), "/assets/ann.png");
    for (const char* path : {"/assets/jo.png", "/assets/later.png"})
        for (const char* id : {"7", "8"}) {
            auto portrait = make<CaseSleuthProfile>();
            portrait->serverFileLocation = path;
            // Each id gets two portraits, one after the other. The checks below show that the
            // first one counts, and that sleuth 7 ignores both because it isn't a story's sleuth.
            CaseSleuthProfile::caseSleuthProfileDictionary.add(id, portrait);
        }
    EXPECT_EQ(Sleuth::getSleuthPortrait(own), "/assets/ann.png");
    EXPECT_EQ(Sleuth::getSleuthPortrait(ofStory), "/assets/jo.png");
    // There is no portrait 2 in the table, so a picture that stands for a missing file is shown.
    own->sleuthProfileID = "2";
    EXPECT_EQ(Sleuth::getSleuthPortrait(own), "/assets/system/file_not_found.png");

    // A changed look from an earlier play is gone when the story's sleuths are loaded again.
    ofStory->lookGraphic = "/assets/mask.png";
    ofStory->lookName = "601";
    EXPECT_EQ(Sleuth::getSleuthPortrait(ofStory), "/assets/mask.png");
    EXPECT_EQ(Sleuth::GetNameByID("8"), "The masked lady");
    Sleuth::clearCaseSleuthCollections();
    EXPECT_FALSE(Sleuth::getSleuthByID("8"));
    // The new sleuth 8 has no look, but the story's portrait is found again: clearing the story's
    // sleuths doesn't clear the table of their portraits.
    EXPECT_EQ(Sleuth::getSleuthPortrait(add("8", "Jo", true)), "/assets/jo.png");
    EXPECT_EQ(Sleuth::getSleuthByID("7"), own);
}

TEST_F(SleuthTest, ATitleIsFollowedByTheNamesOfItsFormat) {
    const char* titled[] = {"Inspector Reed", "Inspector Ann", "Inspector Ann Reed", "Inspector Reed Ann",
                            ""};
    auto prefix = make<SleuthPrefix>();
    prefix->NameID = "701";
    SleuthPrefix::sleuthPrefixDictionary.add("3", prefix);
    for (const char* name : titled) {
        EXPECT_EQ(SleuthPrefix::getSleuthTitle("3", "Ann", "Reed"), name);
        // Moves on to the next format, so the list above is in the order of the formats. The fifth
        // value has no layout and gives an empty title, without even the word Inspector.
        ++prefix->TitleFormat;
    }
    EXPECT_EQ(SleuthPrefix::getSleuthTitle("4", "Ann", "Reed"), "");
}

TEST_F(SleuthTest, TextsCanContainTheNameOfThePlayedSleuth) {
    auto prefix = make<SleuthPrefix>();
    prefix->NameID = "701";
    SleuthPrefix::sleuthPrefixDictionary.add("3", prefix);
    auto played = Global::sleuthToPlayAs = make<SleuthInstance>();
    played->copyFrom(*add("7", "Ann"));
    EXPECT_EQ(LanguageTranslatedText::withNames("|lt;FIRSTNAME|gt; |lt;LASTNAME|gt;, |lt;FIRSTNAME|gt;!"),
              "Ann Reed, Ann!");
    // Without a title the code gives the last name alone, so a letter can still address the
    // sleuth.
    EXPECT_EQ(LanguageTranslatedText::withNames("Dear |lt;TITLE|gt;"), "Dear Reed")
        << "a sleuth without a title";
    played->sleuthTitleID = "3";
    EXPECT_EQ(LanguageTranslatedText::withNames("Dear |lt;TITLE|gt;"), "Dear Inspector Reed");
    // The first name looks like the code for the last name. Its opening |lt; is turned into ‹ when
    // it is inserted, so it isn't replaced in turn. The < of a tag is changed in the same way, and
    // the unknown code X stays as it is.
    played->sleuthFirstName = "|lt;LASTNAME|gt;";
    played->sleuthLastName = "<1,1>Ada</>";
    EXPECT_EQ(LanguageTranslatedText::withNames("|lt;FIRSTNAME|gt; |lt;LASTNAME|gt; |lt;X|gt;"),
              "‹LASTNAME|gt; ‹1,1>Ada‹/> |lt;X|gt;")
        << "codes in a typed name have no effect";
    // The played sleuth is global and would otherwise stay set for later tests.
    Global::sleuthToPlayAs = {};
}
