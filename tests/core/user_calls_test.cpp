#include "core/user_calls.h"

#include "account/session_user.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "core/user_dellbrine_settings.h"
#include "core/user_profile.h"
#include "platform/storage.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"
#include "tests/support/synced_files.h"

namespace {

// Notes which callbacks run, in their order.
class Listener : public Object {
public:
    void profileArrived(const Ref<UserProfile>& arrived) {
        profile = arrived;
        heard += "profile " + profile->UserID.str() + ", ";
    }
    void answered(Answer& answer) { heard += "result " + answer["result"].str() + ", "; }

    Ref<UserProfile> profile;
    std::string heard;
};

} // namespace

TEST(UserCalls, ANewGuestIsStoredForTheNextStart) {
    Game game;
    expectExchange("SvrGuestUserInit", make<SvrGuestUserInit>());
    EXPECT_EQ(listed({Global::currentUserID, Global::currentAccessToken}), "7 5f1c09 ");
    LocalStorage::close();
    EXPECT_EQ(listed({LocalStorage::getTempID(), LocalStorage::getAccessToken()}), "7 5f1c09 ");
    EXPECT_EQ(LocalStorage::getIPAddress(), "127.0.0.1");
    EXPECT_TRUE(LocalStorage::getIsTemp());
}

TEST(UserCalls, APowerFailureNeverLeavesAGuestWhoCountsAsAnAccount) {
    Game game;
    int writes = 0;
    // After each write, check what the next start would find if the power failed now.
    const SyncedFiles synced([&](const std::filesystem::path& path) {
        if (path != std::filesystem::path(Files::dataFolder()).parent_path()) return;
        for (const auto& file : std::filesystem::directory_iterator(path))
            if (file.path().extension() == ".store") {
                const Storage session(file.path().stem().string());
                EXPECT_TRUE(session.text("accesstoken").empty() || session.flag("isTemp"));
                ++writes;
            }
    });
    make<SvrGuestUserInit>()->runServerCall();
    game.pass(10);
    EXPECT_FALSE(LocalStorage::getAccessToken().empty());
    EXPECT_GT(writes, 0);
}

TEST(UserCalls, UserDataFillTheUsersRecordAndTheSettings) {
    Game game;
    Global::currentUserID = "1";
    Global::DisplayNeighbourhoods = false;
    LocalStorage::setIPAdress("127.0.0.1");
    expectExchange("UserDataGrab", make<UserDataGrab>());

    const User& user = *Global::currentUser;
    EXPECT_EQ(listed({user.UserID, user.Username, user.FirstName, user.LastName, user.Email, user.Alias}),
              "1 username firstname lastname email aliasname ");
    EXPECT_EQ(listed({user.FacebookID, user.CountryID, user.StateProvinceID}),
              "facebookID country stateProvince ");
    EXPECT_EQ(user.InfoPublic + user.ShowAsAlias + user.ShowBirthday + user.HideYearOfBirth, 4);
    EXPECT_EQ(user.EmailSubscription + user.hasPassword, 2);
    EXPECT_EQ(user.FTUE_TutorialDialog, 3);

    const UserDellbrineSettings& settings = *Global::currentUserSettings;
    EXPECT_EQ(listed({settings.UserID, settings.LastPlayed, settings.OfficeID}), "1 lastPlayed officeID ");
    EXPECT_EQ(settings.Keys, 12);
    EXPECT_EQ(settings.MaximumSleuths, 4);
    EXPECT_EQ(settings.locMarkerSize, 5);
    EXPECT_EQ(settings.ShowNeighbourhoods + settings.ShowToolTips + settings.MaximizeLocationDisplay, 3);
    EXPECT_EQ(settings.largeText + settings.ShowScripts, 2);
    EXPECT_EQ(settings.musicMute + settings.soundMute + settings.voMute + settings.voConvoMute, 4);
    EXPECT_EQ(settings.storedMusicVolume, 6);
    EXPECT_EQ(settings.storedSoundVolume, 7);
    EXPECT_EQ(settings.storedVoVolume, 8);
    EXPECT_EQ(settings.storedVoConvoVolume, 9);
    EXPECT_TRUE(Global::DisplayNeighbourhoods);
}

TEST(UserCalls, UnreadableUserDataChangeNothing) {
    Game game;
    Global::currentUserID = "7";
    auto user = Global::currentUser;
    for (FormVariables answer : {FormVariables{{"result", "-2"}},
                                 {{"result", "1"}, {"userData", "{\"userID\":"}},
                                 {{"result", "1"}, {"userData", "[]"}}}) {
        game.server.answerWith("userDataGrab", answer);
        auto listener = make<Listener>();
        make<UserDataGrab>()->runServerCall({listener, &Listener::answered});
        game.pass(10);
        EXPECT_EQ(listener->heard, "result " + answer[0].second + ", ");
        EXPECT_EQ(Global::currentUserID, "7");
        EXPECT_EQ(Global::currentUser, user);
    }
}

TEST(UserCalls, MissingUserDataGetDefaults) {
    Game game;
    Global::currentUserID = "1";
    Global::DisplayNeighbourhoods = false;
    game.server.answerWith("userDataGrab", {{"userData", R"({"userID": 12, "hasPassword": "0", "keys": "3.5",
                                                            "showNeighbourhoods": 2})"}});
    make<UserDataGrab>()->runServerCall();
    game.pass(10);
    EXPECT_EQ(Global::currentUserID, "12");
    EXPECT_FALSE(Global::currentUser->hasPassword);
    EXPECT_TRUE(Global::currentUser->Email.empty());
    EXPECT_EQ(Global::currentUserSettings->Keys, 3);
    EXPECT_EQ(Global::currentUserSettings->musicVolume(), 0)
        << "without a value the channel is silent, and doesn't get the default volume";
    EXPECT_FALSE(Global::DisplayNeighbourhoods) << "only the values 0 and 1 change this setting";
}

TEST(UserCalls, AMutedChannelKeepsItsVolume) {
    UserDellbrineSettings settings;
    settings.soundMute = 1;
    settings.storedSoundVolume = 7;
    EXPECT_EQ(settings.soundVolume(), 0);
    EXPECT_EQ(settings.musicVolume() + settings.voVolume() + settings.voConvoVolume(), 30);
    settings.soundMute = 0;
    EXPECT_EQ(settings.soundVolume(), 7);
}

TEST(UserCalls, TheCallbackForTheProfileRunsBeforeTheOneForTheAnswer) {
    Game game;
    auto listener = make<Listener>();
    auto call = make<SvrGetUserProfile>(Callback{listener, &Listener::profileArrived}, "1");
    expectExchange("SvrGetUserProfile", call);
    const UserProfile& profile = *listener->profile;
    EXPECT_EQ(listed({profile.UserID, profile.Gender, profile.Description, profile.SleuthToDisplay,
                      profile.ProfilePicture}),
              "1 gender description sleuthtodisplay profilepicture ");
    EXPECT_EQ(listed({profile.Twitter, profile.Facebook, profile.Tumblr, profile.Linkedin, profile.YouTube,
                      profile.Instagram, profile.Pinterest, profile.Amazon, profile.GoodReads}),
              "twitter facebook tumblr linkedin youtube instagram pinterest amazon goodreads ");

    listener->heard.clear();
    for (const char* result : {"1", "0"}) {
        game.server.answerWith("profileGrab", {{"result", result}, {"userProfile", R"({"userid": "5"})"}});
        call->runServerCall({listener, &Listener::answered});
        game.pass(10);
    }
    EXPECT_EQ(listener->heard, "profile 5, result 1, result 0, ");
}

TEST(UserCalls, TheAnswerToASaveIsIgnoredAfterALogout) {
    Game game;
    game.server.answerWith("profileEdit", {{"result", "1"}, {"userProfile", R"({"gender": "f"})"}});
    // Even if the server refuses to change the settings, its answer can contain their present values.
    game.server.answerWith("gameSettingsUpdate", {{"result", "0"}, {"userSettings", R"([{"keys": 3}])"}});
    for (const bool hasLoggedOut : {false, true}) {
        Global::currentUserID = "1";
        Global::currentUserProfile = make<UserProfile>();
        Global::currentUserSettings = make<UserDellbrineSettings>();
        make<SvrEditUserProfile>(*Global::currentUserProfile)->runServerCall();
        make<UserGameSettingsUpdate>(*Global::currentUserSettings)->runServerCall();
        if (hasLoggedOut) supersede(Life::session);
        game.pass(10);
        EXPECT_EQ(Global::currentUserProfile->Gender.empty(), hasLoggedOut);
        EXPECT_EQ(Global::currentUserSettings->Keys, hasLoggedOut ? 0 : 3);
    }
}

TEST(UserCalls, ContinuingAPlayMatchesItsExampleExchange) {
    expectExchange("UserGameLastPlayedUpdate", make<UserGameLastPlayedUpdate>("31", "7", "1", "1"));
}
