/*
 * Fills the static dictionaries of the talk classes through their own add methods and reads them
 * back by key. The dictionaries belong to the classes, so rows stay in them between the two loop
 * passes of the second test.
 */
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talk_unlock.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talk_unlock.h"
#include "tests/support/words.h"

#include <gtest/gtest.h>

TEST(Talk, ALineIsFoundByItsIdAndByItsExactName) {
    Words words({{"501", "Ask Ann"}});
    auto line = make<SmallTalks>();
    line->smallTalkID = "1";
    line->textID = "501";
    line->scriptName = "First words";
    line->addTextEntity({"12", TextEntity::PERSON, 4, 7});
    line->setupTextEntityDescription(line->textID);
    SmallTalks::AddToSmallTalkDict(line);

    EXPECT_EQ(SmallTalks::getSmallTalkByScriptName("First words"), line);
    EXPECT_FALSE(SmallTalks::getSmallTalkByScriptName("First_words"));
    EXPECT_EQ(SmallTalks::GetTextIDFromSmallTalkID("1"), "501");
    // The entity covers positions 4 up to, but not including, 7. In "Ask Ann" that is "Ann", so
    // only this word gets the tag.
    EXPECT_EQ(SmallTalks::GetTextFromSmallTalkID("1"), "Ask <12,1>Ann</>");
    testing::internal::CaptureStderr();
    EXPECT_EQ(SmallTalks::GetTextFromSmallTalkID("9"), Text());
    EXPECT_NE(
        testing::internal::GetCapturedStderr().find("Data.SmallTalks from method GetTextFromSmallTalkID"),
        std::string::npos);
}

TEST(Talk, RepeatedRowsReplaceEarlierOnesExceptSmallTalkUnlocks) {
    for (const char* text : {"601", "602"}) {
        auto response = make<SmallTalkResponses>();
        response->SmallTalkID = "12";
        response->ResponseOrder = 1;
        response->ResponseTextID = text;
        SmallTalkResponses::AddToSmallResponseDict(response);

        auto unlock = make<SmallTalkUnlock>();
        unlock->smallTalkID = "12";
        SmallTalkUnlock::addSmallUnlockToCollections(unlock);
        TopicTalkUnlock::addTopicUnlockToCollections(make<TopicTalkUnlock>());
    }
    EXPECT_EQ(SmallTalkResponses::smallResponseDictionary.size(), 1u);
    // The key joins SmallTalkID and ResponseOrder. Both passes give "12;1", so the row with 602
    // replaces the one with 601.
    EXPECT_EQ(SmallTalkResponses::smallResponseDictionary.find("12;1")->ResponseTextID, "602");
    // Unlocks with equal IDs are both kept here, while the two topic unlocks with default fields
    // become one.
    EXPECT_EQ(SmallTalkUnlock::smallTalkUnlockDictionary.size(), 2u);
    EXPECT_EQ(TopicTalkUnlock::topicTalkUnlockDictionary.size(), 1u);
}
