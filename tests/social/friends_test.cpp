/*
 * Plays through the Friends tab: asking, accepting, blocking and parting, offered rights, and the
 * search with its pages. Two accounts take turns in one game, so each step is checked from the
 * side of the user who is logged in at that time. Most checks read the numbers on the tab's four
 * labels through counts, or look at the requests the server has received. Some tests prepare the
 * server's answers to reach states that are hard to play through.
 */
#include "social/friends_interface.h"

#include "hub/upper_layers.h"
#include "server/json.h"
#include "sleuths/screens/texts.h"
#include "social/model/social_calls.h"
#include "social/model/user_relation.h"
#include "social/texts.h"
#include "tests/account/member.h"
#include "text/common_texts.h"

namespace {

// Returns the numbers on the labels Friends, Pending, Blocked and Requests, such as "0100".
std::string counts(Member& game) {
    std::string found;
    for (const TextID& label : {TextIDs::Friends, TextIDs::Pending, TextIDs::Blocked, TextIDs::Requests})
        for (int count = 0; count < 9; ++count)
            if (game.find(game.words(label) + " (" + textOf(count) + ")")) found += textOf(count).str();
    // "0100" means one pending friendship and nothing else. A label that isn't found adds no
    // digit, and neither does a number above 8, so the text is then shorter than four digits.
    return found;
}

// Logging in as the other user within the same game keeps what the server knows, so the next steps
// see what the first user did.
void openAs(Member& game, const Text& name) {
    game.logIn(name);
    game.tap(MainInterface::FRIENDS);
}

void search(Member& game, const Text& text) {
    game.input("searchBox")->setText(text);
    game.tapButton(TextIDs::Search);
}

} // namespace

TEST(Friends, TwoUsersBecomeFriendsBlockUnblockAndPart) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        game.signUp("anna");
        AccountChanges names;
        names.nameFirst = "Annegret";
        // A very long name, to show in the pictures how the layout copes with it.
        names.nameLast = std::string(200, 'g');
        names.infoPublic = 1;
        runCall(game, make<UserAccountUpdate>(names));
        game.signUp("ben");
        game.tap(MainInterface::FRIENDS);
        game.picture("friends-none");
        // An empty search also finds the player, who is marked as such. The other result is anna,
        // and her box leads to a profile.
        search(game, "");
        EXPECT_TRUE(game.find(game.words(TextIDs::ThisIsYou)));
        game.picture("search");
        game.tap("profileBox");
        game.picture("search-profile");
        game.tap("X");
        game.tapButton(TextIDs::AskToBeFriends);
        EXPECT_TRUE(game.find(game.words(TextIDs::AskedToBeFriends)));
        game.pass(1000);
        game.press(Key::ESCAPE); // chooses "Go Back"
        game.pass(300);
        EXPECT_EQ(counts(game), "0100");

        openAs(game, "anna");
        game.tap(game.words(TextIDs::Requests) + " (1)");
        game.tapButton(TextIDs::Accept);
        EXPECT_EQ(counts(game), "1000");
        game.tap(game.words(TextIDs::Friends) + " (1)");
        game.tapButton(TextIDs::Block); // blocks the user who had asked for the friendship
        EXPECT_EQ(counts(game), "0010");
        // Ben had asked for the friendship, but a block must name the user who blocks as its
        // source, which is anna here.
        EXPECT_EQ(game.server.requests("blockUserRelation").at(0).at("sourceUserID"),
                  Global::currentUserID.str());
        EXPECT_TRUE(UserRelation::friends().empty());
        search(game, "ben");
        // The phone round is in German. The blocked user is still counted as a result, but has no
        // box that opens a profile.
        EXPECT_TRUE(game.find(isPhone ? "1 bis 1 von 1" : "Showing 1 - 1 of 1"));
        EXPECT_FALSE(game.find("profileBox"));

        openAs(game, "ben");
        // Ben isn't shown that he is blocked: his numbers are all 0 and he still finds anna. He
        // only can't ask her again.
        EXPECT_EQ(counts(game), "0000");
        search(game, "anna");
        EXPECT_TRUE(game.find("profileBox"));
        EXPECT_FALSE(game.find(game.words(TextIDs::AskToBeFriends)));

        openAs(game, "anna");
        game.tap(game.words(TextIDs::Blocked) + " (1)");
        game.tapButton(TextIDs::Unblock);
        openAs(game, "ben");
        game.picture("friends");
        // The friendship is back after unblocking, without a new request.
        EXPECT_EQ(UserRelation::friends().size(), 1u);
        // Click the Profile button, which is beside Block. Its name doesn't find it, because the hub's tab
        // has the same name.
        for (int i = 0; i < 2; ++i) game.click(game.find(game.words(TextIDs::Block))->toStage({140, 10}));
        game.pass(300);
        game.picture("friends-profile");
        // One X is enough although the button was clicked twice, so the second click has opened no
        // second profile.
        game.tap("X");
        EXPECT_FALSE(game.find("userProfile"));
        game.tapButton(TextIDs::Remove);
        EXPECT_EQ(counts(game), "0000");
    }
}

TEST(Friends, OfferedRightsAreListedButNotCounted) {
    Member game(true);
    game.signUp("anna");
    // Right 4 is already accepted and right 5 is only offered, so the buttons below must act on 5.
    // The flag comes once as a number and once as a text.
    game.server.answerWith("userPermission", {{"permissionArray", R"([{"permissionID": "4", "accepted": 1},
        {"permissionID": "5", "accepted": "0", "caseName": "The Clockmaker's Debt"}])"}});
    // Neither relation is accepted. The first is a block, and the second is a request by the
    // player to user 8, for whom the answer has no record.
    game.server.answerWith("userInvitationRecordsGrab",
                           {{"userRecords", "[]"},
                            {"userRelations", server::jsonTextsOf({{{"userRelationID", "1"},
                                                                    {"relationTypeID", "2"},
                                                                    {"userSourceID", "1"},
                                                                    {"userTargetID", "7"},
                                                                    {"accepted", "0"}},
                                                                   {{"userRelationID", "2"},
                                                                    {"relationTypeID", "1"},
                                                                    {"userSourceID", "1"},
                                                                    {"userTargetID", "8"},
                                                                    {"accepted", "0"}}})}});
    game.tap(MainInterface::FRIENDS);
    EXPECT_EQ(counts(game), "0100")
        << "a block that isn't accepted doesn't count, but a user without a record does";
    game.tap(game.words(TextIDs::Requests) + " (0)");
    game.picture("friends-rights");
    // The prepared answer never changes, so right 5 is offered again after Accept has reloaded the
    // list. That is why Decline can follow, and why each button adds one download.
    const size_t downloads = game.server.requests("userPermission").size();
    game.tapButton(TextIDs::Accept);
    game.tapButton(TextIDs::Decline);
    EXPECT_EQ(game.server.requests("editPermission").at(0).at("permissionID"), "5");
    EXPECT_EQ(game.server.requests("deletePermission").at(0).at("permissionID"), "5");
    EXPECT_EQ(game.server.requests("userPermission").size(), downloads + 2)
        << "declining reloads the list too";
    // Both dictionaries are static, so a logout has to empty them before another user logs in.
    Global::logoutUser();
    EXPECT_TRUE(UserRelation::UserRelationDictionary.empty() && Permission::userPermissionDictionary.empty());
    game.pass(300);
}

TEST(Friends, TheSearchHasPagesAndStaysOpenAfterAReload) {
    Member game;
    game.signUp("anna");
    // The number of users is fixed at 16, one more than fits on a page of 15.
    game.server.answerWith("userSearchCountGrab", {{"result", "1"}, {"userCount", "16"}});
    game.click(MainInterface::FRIENDS); // the tab's downloads are still running
    game.fill("searchBox", "an");
    game.press(Key::ENTER);
    // The second Enter comes while the first search is still waiting, and must not start another
    // one.
    game.press(Key::ENTER);
    game.pass(300);
    EXPECT_EQ(game.server.requests("userSearchCountGrab").size(), 1u);
    EXPECT_TRUE(game.find("Showing 1 - 15 of 16") && !game.find("<"));
    game.tap(">");
    EXPECT_TRUE(game.find("Showing 16 - 16 of 16") && game.find("<") && !game.find(">"));
    EXPECT_FALSE(game.find("profileBox")) << "the users of the first page are gone";
    // pageIndex is the position of the page's first user, counted from 0, and not the number of
    // the page.
    EXPECT_EQ(game.server.requests("userSearchPageGrab").back().at("pageIndex"), "15");
    game.tap("Go Back");

    // The server counts for itself again, so a search can now find nobody.
    game.server.release("userSearchCountGrab");
    game.input("searchBox")->setText("nobody");
    game.click(game.words(TextIDs::Search));
    game.tapButton(TextIDs::Search);
    EXPECT_TRUE(game.find("No Results Found"));
    // Still the two pages from before: when the count is 0, no page is asked for.
    EXPECT_EQ(game.server.requests("userSearchPageGrab").size(), 2u);
    game.tap("Go Back");
    EXPECT_FALSE(game.find("search")) << "the second search has replaced the first";

    game.fill("searchBox", "anna");
    game.press(Key::ENTER);
    game.pass(1000);
    // If the search box still had the focus, the key wouldn't reach the results and close them.
    game.press(Key::ESCAPE);
    EXPECT_FALSE(game.find("search")) << "the search box has lost the focus";

    search(game, "anna");
    game.tap("profileBox");
    game.resize(1000, 700);
    game.pass(300);
    EXPECT_TRUE(game.find("userProfile")) << "a resize closes nothing";
    game.tap("X");
    // Closing the profile leads back to the results, which have stayed open beneath it during the
    // resize.
    EXPECT_TRUE(game.find("profileBox"));
}
