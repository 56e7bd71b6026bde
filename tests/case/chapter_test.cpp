/*
 * Covers the texts and lookups of chapters, the default introduction, and the keys of introduction
 * entities. Chapters refer to their texts by the ids 501 to 503. They are registered under their
 * translated titles, so a test has to create its Words before it calls addChapter().
 */
#include "case/model/chapter.h"

#include "case/model/introduction.h"
#include "case/model/introduction_entity.h"
#include "tests/support/words.h"

#include <gtest/gtest.h>

namespace {

Ref<Chapter> addChapter(const char* id) {
    auto chapter = make<Chapter>();
    chapter->chapterID = id;
    chapter->nameID = "501";
    chapter->introID = "502";
    chapter->outroID = "503";
    Chapter::setChapterDict(chapter);
    return chapter;
}

void addIntroduction(const char* id, const char* internalName) {
    auto introduction = make<Introduction>();
    introduction->IntroductionID = id;
    introduction->IntroductionInternalName = internalName;
    Introduction::IntroductionDictionary.add(id, introduction);
}

} // namespace

TEST(Chapter, EachOfItsTextsHasItsOwnLinks) {
    Words words({{"501", "The Inn"}, {"502", "Ann is gone"}, {"503", "Ben is back"}});
    auto chapter = addChapter("1");
    chapter->addTextEntity({"1", TextEntity::PERSON, 0, 3}, "502");
    chapter->addTextEntity({"2", TextEntity::PERSON, 0, 3}, "503");
    // If the text id of a link is neither that of the intro nor that of the outro, the outro gets the link.
    chapter->addTextEntity({"3", TextEntity::EVENT, 7, 11}, "9");
    // Puts the collected links into the texts, so it has to follow the calls of addTextEntity().
    // The outro has two links: 0 to 3 is "Ben", and 7 to 11 is "back".
    chapter->setupTextEntityDescription();
    EXPECT_EQ(chapter->textEntityIntroDescription(), "<1,1>Ann</> is gone");
    // The argument false selects the outro instead of the intro.
    EXPECT_EQ(chapter->textEntityIntroDescription(false), "<2,1>Ben</> is <3,5>back</>");
}

TEST(Chapter, AfterALanguageChangeScriptsStillFindAChapterByItsOldTitle) {
    {
        Words english({{"501", "The Inn"}});
        addChapter("1");
    }
    Words german({{"501", "Der Gasthof"}});
    // Removes the chapters but keeps the old titles for scripts, which is why "The_Inn" is still
    // found below.
    Chapter::clearChapter();
    EXPECT_FALSE(Chapter::getChapterByID("1"));
    auto chapter = addChapter("1");
    EXPECT_EQ(Chapter::getChapterByScriptName("Der_Gasthof"), chapter);
    EXPECT_EQ(Chapter::getChapterByName("Der Gasthof"), chapter);
    // Unlike the lookup for scripts, this one knows just the current title.
    EXPECT_FALSE(Chapter::getChapterByName("The Inn"));
    ASSERT_TRUE(Chapter::getChapterByScriptName("The_Inn"));
    EXPECT_EQ(Chapter::getChapterByScriptName("The_Inn")->chapterID, "1");
}

TEST(Introduction, TheDefaultIsTheOneNamedDefaultOrElseTheFirst) {
    Introduction::IntroductionDictionary.clear();
    EXPECT_FALSE(Introduction::getDefaultIntroduction());
    addIntroduction("1", "Late");
    addIntroduction("2", "Early");
    EXPECT_EQ(Introduction::getDefaultIntroduction()->IntroductionID, "1");
    addIntroduction("3", "Default");
    EXPECT_EQ(Introduction::getDefaultIntroduction()->IntroductionID, "3");
}

TEST(IntroductionEntity, APersonAndALocationWithTheSameIdAreBothKept) {
    IntroductionEntity::clearIntroEntityCollections();
    // Adds the same two rows twice. The first person gets the key "7,12". The location finds this
    // key taken by another type and gets its type added, "7,12,2". The repeated rows must not add
    // further entries.
    for (int kind : {TextEntity::PERSON, TextEntity::LOCATION, TextEntity::PERSON, TextEntity::LOCATION}) {
        auto row = make<IntroductionEntity>();
        row->IntroductionID = "7";
        row->EntityID = "12";
        row->EntityType = kind;
        IntroductionEntity::addToIntroEntitiesCollections(row);
    }
    auto& rows = IntroductionEntity::IntroductionEntitiesDictionary;
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows.find("7,12")->EntityType, TextEntity::PERSON);
    EXPECT_EQ(rows.find("7,12,2")->EntityType, TextEntity::LOCATION);
}
