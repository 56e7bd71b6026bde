/*
 * Checks what the answers to social calls do to the game's records of relations, users,
 * permissions and profiles. Most steps go through `expectExchange`, which compares the request
 * with an example and hands the example's answer to the game; the test then reads the
 * dictionaries. Steps within a test build on each other, so their order matters: a relation is
 * made before it is accepted, blocked and deleted. The dictionaries are static and outlive a
 * `Game`, so tests that count relations clear them first.
 */
#include "social/model/social_calls.h"

#include "core/global.h"
#include "core/user_calls.h"
#include "core/user_profile.h"
#include "social/model/permission.h"
#include "social/model/user_relation.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"

using Standing = UserRelation::Standing;

TEST(SocialCalls, AnswersUpdateTheRelationBetweenTwoUsers) {
    Game game;
    Global::currentUserID = "1";
    UserRelation::UserRelationDictionary.clear();
    User::UserDictionary.clear();
    expectExchange("SvrNewUserRelation", make<SvrNewUserRelation>("1", "2"));
    EXPECT_EQ(UserRelation::standingOf("2"), Standing::askedByMe);
    EXPECT_EQ(Global::userInvitationsCounter(), 1u);
    // The lookup has a direction: with the two users swapped, the same relation isn't found and
    // the result is an empty text.
    EXPECT_EQ(UserRelation::getRelationIdBySourceIdAndTargetId("1", "2"), "1");
    EXPECT_EQ(UserRelation::getRelationIdBySourceIdAndTargetId("2", "1"), Text());

    // Accepting the relation isn't enough to list a friend. `friends` also needs the user's
    // record, which only the next call brings.
    expectExchange("SvrEditUserRelation", make<SvrEditUserRelation>("1"));
    EXPECT_TRUE(UserRelation::friends().empty()) << "nothing is known of that user yet";
    expectExchange("SvrUserFriendsInit", make<SvrUserFriendsInit>());
    ASSERT_EQ(UserRelation::friends().size(), 1u);
    const User& ben = *UserRelation::friends()[0];
    // Apart from the user name, each field arrives filled with its own name, so a text that lands
    // in the wrong field shows up here.
    EXPECT_EQ(listed({ben.Username, ben.FirstName, ben.LastName, ben.Email, ben.Alias}),
              "ben firstName lastName email aliasName ");

    expectExchange("SvrBlockUserRelation", make<SvrBlockUserRelation>("1", "2"));
    EXPECT_TRUE(UserRelation::friends().empty());
    expectExchange("SvrDeleteUserRelation", make<SvrDeleteUserRelation>("1"));
    expectExchange("SvrUserListInvitations", make<SvrUserListInvitations>());
    EXPECT_EQ(UserRelation::UserRelationDictionary.size(), 1u);

    // The relations must be a list of texts that are JSON themselves. These three fail in turn: no
    // JSON at all, an object instead of a list, and a list whose text is broken JSON. The relation
    // from before must survive each of them.
    for (const char* broken : {"", "{}", "[\"{\"]"}) {
        game.server.answerWith("userInvitationRecordsGrab",
                               {{"userRelations", broken}, {"userRecords", "[]"}});
        game.expectError("can't be handled");
        EXPECT_FALSE(runCall(game, make<SvrUserListInvitations>()));
        EXPECT_EQ(UserRelation::UserRelationDictionary.size(), 1u);
    }
}

TEST(SocialCalls, ReloadingRelationsStopsAtALogout) {
    Game game;
    Global::currentUserID = "1";
    UserRelation::UserRelationDictionary.clear();
    // This answer is valid and holds one relation. So an empty dictionary at the end means that
    // the answer was dropped, not that it had nothing to give.
    game.server.answerWith("userInvitationRecordsGrab",
                           {{"userRelations", R"(["{\"userRelationID\": \"1\"}"])"}, {"userRecords", "[]"}});
    refreshRelations(true, {});
    // The session must end after the request has started but before `pass` lets the game handle
    // the answer.
    endLife(Life::session);
    game.pass(0);
    EXPECT_EQ(game.server.received().back(), "userInvitationRecordsGrab");
    EXPECT_EQ(UserRelation::UserRelationDictionary.size(), 0u)
        << "the next user must not get these relations";
}

TEST(SocialCalls, LoadRightsFoundUsersAndProfiles) {
    Game game;
    Global::currentUserID = "1";
    // This is a reference, so the checks below see what each later call has changed.
    const auto& rights = Permission::userPermissionDictionary;
    expectExchange("SvrPermissionInit", make<SvrPermissionInit>());
    EXPECT_EQ(rights.find("5")->caseName, "The Bell");
    EXPECT_FALSE(rights.find("5")->Accepted());
    expectExchange("SvrEditPermission", make<SvrEditPermission>("5"));
    EXPECT_TRUE(rights.find("5")->Accepted());
    expectExchange("SvrDeletePermission", make<SvrDeletePermission>("5"));

    // The count and the page share one search, so both requests carry the same words and fields.
    const UserSearch search{"anna", {UserSearch::SEARCH_ANY, UserSearch::SEARCH_ALIAS}};
    expectExchange("SvrUserSearchCount", make<SvrUserSearchCount>(search));
    expectExchange("SvrUserSearchPage", make<SvrUserSearchPage>(search, 0, 15));
    EXPECT_EQ(User::UserSearchDictionary.find("2")->Username, "ben");

    // Begin with `SvrGetUserProfile`, because `SvrEditUserProfile` sends the profile that the game has got
    // from it.
    Global::currentUserProfile = nullptr;
    // The + turns the lambda into a plain function pointer. The callback has to store the profile,
    // because the lines below dereference it.
    expectExchange("SvrGetUserProfile", make<SvrGetUserProfile>(Callback{+[](Ref<UserProfile> brought) {
                                                                    Global::currentUserProfile = brought;
                                                                }},
                                                                "1"));
    // Emptied first, so that the text found after the call can only have come from the answer.
    Global::currentUserProfile->ProfilePicture = "";
    expectExchange("SvrEditUserProfile", make<SvrEditUserProfile>(*Global::currentUserProfile));
    EXPECT_EQ(Global::currentUserProfile->ProfilePicture, "profilepicture");
}

TEST(UserRelation, TellsHowTheOtherUserStandsToThePlayer) {
    Global::currentUserID = "1";
    // For type "1", an `accepted` of 0 or -1 is an open request and 1 or 7 a friendship. For type
    // "2", only the direction decides who blocks whom. Type "3", and a relation in which the
    // player has no part, give `none`.
    const struct {
        const char *source, *target, *type;
        int accepted;
        Standing standing;
    } cases[] = {
        {"1", "2", "1", 0, Standing::askedByMe},   {"2", "1", "1", -1, Standing::asksMe},
        {"1", "2", "1", 7, Standing::friends},     {"2", "1", "1", 1, Standing::friends},
        {"1", "2", "2", 0, Standing::blockedByMe}, {"2", "1", "2", 1, Standing::blocksMe},
        {"1", "2", "3", 1, Standing::none},        {"3", "2", "1", 1, Standing::none},
    };
    for (const auto& each : cases) {
        UserRelation relation;
        relation.SourceUserID = each.source;
        relation.TargetUserID = each.target;
        relation.RelationTypeID = each.type;
        relation.intAccepted = each.accepted;
        // Prints the row's index on a failure. This works because `each` is a reference into the
        // array and not a copy.
        EXPECT_EQ(relation.standing(), each.standing) << &each - cases;
    }
}
