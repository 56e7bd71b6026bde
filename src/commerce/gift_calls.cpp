/*
 * Names the story and the friend for the server, then updates the player's remaining copies from
 * its answer.
 */
#include "commerce/gift_calls.h"

#include "commerce/model/user_story_gift.h"

void UserGiftStory::build(const Text& storyID, const Text& friendID) {
    caseID = storyID;
    sent = {{"inputCaseID", caseID}, {"inputFriendID", friendID}, {"inputSubscriptionID", "0"}};
}

void UserGiftStory::apply(Answer& answer) {
    auto gift = UserStoryGift::giftDict.find(caseID);
    if (!gift || answer["newGiftNumber"].empty()) return;
    const int left = answer.integer("newGiftNumber", -1);
    // A negative count changes nothing; zero removes the record.
    if (left > 0) gift->giftNumber = textOf(left);
    if (left == 0) UserStoryGift::giftDict.remove(caseID);
}
