#include "app/errorwindows.h"
#include "app/index.h"
#include "app/initlogin.h"
#include "core/global.h"
#include "core/javascriptwrapper.h"
#include "core/localstorage.h"
#include "core/report.h"
#include "core/user.h"
#include "core/userprofile.h"
#include "tests/support/theme.h"
#include "text/language.h"
#include "text/textlibrary.h"

namespace {

bool isFatal(Game& game) { return bool(game.stage->childNamed("FatalError")); }

} // namespace

TEST(Start, OpensASessionAndTakesItUpAgain) {
    Game game;
    game.start();
    EXPECT_GE(Language::LanguageDictionary.size(), 2u);
    EXPECT_TRUE(Global::currentUserProfile);
    Text guest = Global::currentUserID;
    EXPECT_EQ(LocalStorage::getTempID(), guest);
    EXPECT_TRUE(LocalStorage::getIsTemp());

    Global::currentUserID = "0";
    game.start();
    EXPECT_EQ(Global::currentUserID, guest);
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 1u);

    LocalStorage::setAccessToken("stale");
    game.start();
    EXPECT_NE(Global::currentUserID, guest) << "a session that the server has forgotten ends in a new guest";
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 2u);
}

TEST(Start, LoggingOutEndsInTheHubOfANewGuest) {
    Game game;
    game.start();
    const Text before = Global::currentUserID;
    bool isReached = false;
    onLastScreen = [&] { isReached = true; };
    Global::logoutUser();
    game.waitUntil([&] { return isReached; });
    onLastScreen = {};
    EXPECT_NE(Global::currentUserID, before);
    EXPECT_EQ(LocalStorage::getTempID(), Global::currentUserID);
    EXPECT_TRUE(game.find("store"));
}

TEST(Start, AHostingPageSignsUpItsUserOnce) {
    Game game;
    JavaScriptWrapper::parameters = {{"username", "anna@example.com"}};
    struct {
        bool isTaken, isGuest;
        size_t registrations;
    } launches[] = {{true, true, 1}, {false, false, 2}, {false, false, 2}};
    for (const auto& launch : launches) {
        game.server.release("checkRegister");
        if (launch.isTaken) game.server.answerWith("checkRegister", {{"result", "-5"}});
        game.start();
        game.pass(0);
        EXPECT_EQ(LocalStorage::getIsTemp(), launch.isGuest);
        EXPECT_FALSE(LocalStorage::getAccessToken().empty());
        EXPECT_EQ(game.server.requests("checkRegister").size(), launch.registrations);
        if (launch.isGuest) LocalStorage::clearAll();
    }
    JavaScriptWrapper::parameters.clear();
}

TEST(Start, ALostCallIsTold) {
    Game().load(); // with the packaged files, which the windows need
    for (const char* operation :
         {"loginTextGrab", "getGenusRecords", "createNewTempUser", "userDataGrab", "profileGrab"}) {
        Game game;
        game.server.fail(operation);
        game.expectError("not connected");
        InitLogin::initFromLoaderUtility();
        game.waitUntil([&] { return isFatal(game); });
    }
    Game game;
    game.server.answerWith("userDataGrab", {{"result", "-2"}});
    game.expectError("not connected");
    InitLogin::initFromLoaderUtility();
    game.waitUntil([&] { return isFatal(game); });
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 1u) << "one run makes one guest at most";
}

TEST(ErrorWindow, GathersReportsUntilTheyAreCleared) {
    for (bool isThemed : {false, true}) {
        Themed game;
        if (!isThemed) Global::UIController = nullptr;
        Global::errorString = "";
        for (const char* message : {"First <12,1>failure</>. ", "Second failure. "}) {
            game.expectError(message);
            Global::ReportError(Error(message), "UI.Control", "setActive");
        }
        EXPECT_EQ(Global::errorString,
                  "Error:Error - First <12,1>failure</>. in UI.Control from method setActive\n\n"
                  "Error:Error - Second failure. in UI.Control from method setActive");
        EXPECT_EQ(game.stage->children().size(), 1u) << "one window for both";
        game.savePicture(isThemed ? "error-themed" : "error");
        game.click({640 - 160, 400 - 200 + 0.81 * 400 + 25});
        EXPECT_FALSE(game.stage->childNamed("ErrorScreen"));
        EXPECT_FALSE(Global::errorString.empty());

        game.expectError("not connected");
        Global::FatalServerErrorMessage(
            "You’re not connected! Check your settings.\n\n** You can send us an email **");
        game.savePicture(isThemed ? "fatal-themed" : "fatal");
    }
}
