/*
 * Sends user operations straight to the server's code and checks the answers and what the database
 * then holds. Each test starts with two guests, so it can mix up their sessions or show that a
 * change stays with one of them. The user's data come back as one text inside the answer, which
 * `recordOf` turns into a record again.
 */
#include "server/json.h"
#include "tests/server/asking.h"

using namespace server;

namespace {

struct UserOperations : Asking {
    Record userData(const std::string& userID, const std::string& accessToken) {
        // `ask` reads only the ID and the token, so the third field can stay empty.
        return ask({userID, accessToken, ""}, "userDataGrab");
    }

    const NewUser other = createGuest(database);
};

} // namespace

TEST_F(UserOperations, OnlyAnInvalidSessionGetsTheResultForStaleSessions) {
    // In the last pair both halves exist, but they belong to different users.
    for (auto& [userID, accessToken] : std::vector<std::pair<std::string, std::string>>{
             {"0", ""}, {"99", guest.accessToken}, {guest.userID, ""}, {guest.userID, other.accessToken}}) {
        auto answer = userData(userID, accessToken);
        EXPECT_EQ(answer["result"], "-2") << userID;
        EXPECT_FALSE(answer.count("userData"));
    }
    EXPECT_EQ(userData(guest.userID, guest.accessToken)["result"], "1");
}

TEST_F(UserOperations, TheUsersDataHaveSavedSettingsAndDefaultsButNoSecrets) {
    database.save("settings", other.userID, "", {{"musicVolume", "3"}});
    Record data = recordOf(userData(other.userID, other.accessToken)["userData"]);
    EXPECT_EQ(data["userID"], other.userID);
    EXPECT_EQ(data["musicVolume"], "3");
    EXPECT_EQ(data["soundVolume"], "10");
    EXPECT_FALSE(data.count("password") || data.count("token"));
    EXPECT_EQ(recordOf(userData(guest.userID, guest.accessToken)["userData"])["musicVolume"], "10");
}

TEST_F(UserOperations, ContinuingAPlaySavesWhenItWasLastPlayed) {
    database.save("play", guest.userID, "120", {{"caseInstanceID", "120"}});
    // The session is the guest's, while `inputUserID` names the other user. The time must be saved
    // for the guest.
    Record answer =
        ask(guest, "gameLastPlayedUpdate", {{"inputUserID", other.userID}, {"caseInstanceID", "120"}});
    const std::string time = settingsOf(database, guest.userID)["lastPlayed"];
    EXPECT_EQ(time.size(), 19u);
    EXPECT_EQ(answer["lastPlayedTime"], toLocalTime(time));
    EXPECT_EQ(settingsOf(database, other.userID)["lastPlayed"], "") << "a request can't change another user";
    EXPECT_EQ(database.find("lastPlayed", guest.userID, "120")->at("time"), time);
}
