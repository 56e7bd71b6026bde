/*
 * Checks that an action entry reaches the shared log only once it has a time, that sending it
 * again adds nothing, and that it can then be found by id and date.
 */
#include "script/game_action_history.h"

#include <gtest/gtest.h>

TEST(GameActionHistory, AddsAnEntryOnlyOnceAndOnlyWithATime) {
    using History = GameActionHistory;
    auto entry = make<ActionHistoryEntry>("4");
    entry->setEntryData(History::ACTION_TYPE_TALK, 1, "12");
    entry->sendGameActionEntry();
    EXPECT_TRUE(History::getEntireGameActionLog().empty()) << "the entry has no time";

    entry->theDateTimeOfActionResultDone = momentAt(0);
    entry->sendGameActionEntry();
    entry->sendGameActionEntry();
    EXPECT_EQ(History::getEntireGameActionLog().size(), 1u);
    EXPECT_EQ(History::getGameActionHistoryEntryById("0"), entry);
    EXPECT_EQ(History::getDateRanges().size(), 1u);
    EXPECT_EQ(History::getActionResultTypeTextDictionary(entry->theGameActionResultType)->message,
              "talked to");

    // Clearing doesn't restart the numbering: the same entry had id 0 and now gets id 1.
    History::clearActionHistoryCollections();
    History::addToGameActionLog(entry);
    EXPECT_EQ(entry->theGameActionHistoryLogEntryID, "1");
}
