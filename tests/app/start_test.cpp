/*
 * Runs the game against a test server, from the start to the hub, and checks what the player and
 * the server get to see. The first tests follow the session of a guest through restarts, logout,
 * registration and failing calls; the later ones check the error windows and the maintenance
 * banner. Session, language, launch parameters and theme are static, so tests set them by hand to
 * imitate a new launch and clear some of them at the end. An error that a test provokes is
 * announced with expectError before the step that causes it.
 */
#include "analytics/analytics_constants.h"
#include "app/error_windows.h"
#include "app/index.h"
#include "app/init_login.h"
#include "app/init_market_place_dynamic.h"
#include "app/relayout.h"
#include "app/texts.h"
#include "core/global.h"
#include "core/javascript_wrapper.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "core/upper_layers.h"
#include "core/user_profile.h"
#include "hub/upper_layers.h"
#include "platform/storage.h"
#include "tests/rough/simulated_connection.h"
#include "tests/support/theme.h"
#include "tests/support/words.h"
#include "text/language.h"
#include "text/language_calls.h"
#include "text/language_translated_text.h"
#include "text/text_library.h"

#include <regex>

namespace {

// Returns the path of the file in which the game has stored its session.
std::string sessionFile() {
    // The order of a directory listing is unspecified, so this relies on there being one session
    // file. Without one it throws, and the test fails here instead of reading a wrong path.
    for (const auto& file : std::filesystem::directory_iterator(Files::dataFolder()))
        if (file.path().filename().string().starts_with("QVRN")) return file.path();
    throw Error("There is no session.");
}

bool isFatal(Game& game) { return bool(game.stage->childNamed("FatalError")); }

} // namespace

TEST(Start, CreatesAGuestAndReusesItsSessionNextTime) {
    Game game;
    game.start();
    EXPECT_GE(Language::LanguageDictionary.size(), 2u);
    EXPECT_TRUE(Global::currentUserProfile);
    Text guest = Global::currentUserID;
    EXPECT_EQ(LocalStorage::getTempID(), guest);
    EXPECT_TRUE(LocalStorage::getIsTemp());

    // Forget the user as a new process would. The id can then come back only from the stored
    // session.
    Global::currentUserID = "0";
    game.start();
    EXPECT_EQ(Global::currentUserID, guest);
    // The server counts requests over both starts, so 1 means that the second start created no
    // guest.
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 1u);

    LocalStorage::setAccessToken("stale");
    game.start();
    EXPECT_NE(Global::currentUserID, guest)
        << "the server doesn't know the session any more, so there must be a new guest";
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 2u);
}

TEST(Start, TheGameGoesOnWhenNobodyReadsItsOutput) {
    // `pclose` closes the pipe before the game has written to it.
    const std::string game = "'" + Files::programFolder() + "dellbrine' --help";
    // `pclose` returns the exit status of the command. It is 0 only if the game ended normally,
    // and not if writing to the closed pipe killed it.
    EXPECT_EQ(pclose(popen(game.c_str(), "r")), 0);
}

TEST(Start, TwoGamesThatStartTogetherShareOneGuest) {
    Game game;
    game.start();
    const Text guest = Global::currentUserID;
    const std::string session = Files::read(sessionFile());
    // Take the session away, so that the next start looks like a first one. Its content is kept in
    // `session` for the other game to write.
    LocalStorage::clearAll();
    Global::currentUserID = "0";
    {
        // This lock stands for the other game, which is still creating its guest. The session must
        // be written before the block ends and otherGame is destroyed; if the waiting game went on
        // without a session, it would ask for a second guest.
        const auto otherGame = DataFolderLock::tryLock();
        InitLogin::initFromLoaderUtility();
        game.pass(2000);
        Files::write(sessionFile(), session);
    }
    game.waitUntil([&] { return bool(game.find("store")); });
    EXPECT_EQ(Global::currentUserID, guest);
    // The one request comes from the first start above. The start that waited must not add
    // another.
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 1u);
}

TEST(Start, UsesTheLanguageThatThePlayerHasChosen) {
    Game game;
    game.start();
    chooseLanguage("2");
    LocalStorage::clearAll(); // as a logout does
    // The language in the link wins for its own launch ("01" means language 1) but doesn't replace
    // the player's choice: the third launch has no language in its link and gets 2 again.
    const std::pair<const char*, Text> launches[] = {{"", "2"}, {"01", "1"}, {"", "2"}};
    for (const auto& [langid, language] : launches) {
        // Without this reset, the value 2 could simply be left over from the previous launch.
        Global::switchLanguageID = "1";
        JavaScriptWrapper::parameters = {{"langid", langid}};
        LocalStorage::close();
        game.start();
        EXPECT_EQ(Global::switchLanguageID, language);
    }
    // The parameters are static and would otherwise also apply to the tests that follow.
    JavaScriptWrapper::parameters.clear();
}

TEST(Start, LoadsTheThemesPicturesWhileOtherCallsAreRunning) {
    Game game;
    const auto connection = make<SimulatedConnection>(1);
    std::vector<std::string> asked;
    connection->whenStarted = [&](const Transfer& transfer) { asked.push_back(transfer.addressForLog()); };
    // Without a theme in memory, the start has to download its pictures.
    Global::UIController = nullptr;
    game.start();
    const auto isOfTheme = [](const std::string& place) {
        return place.find("/assets/theme/") != place.npos;
    };
    const auto isCall = [](const std::string& place) { return place.ends_with(".php"); };
    // The search runs backwards, and base() gives the position just behind the last call. For
    // a.php, theme 1, b.php, theme 2 it points to theme 2, so only theme 1 is counted below: a
    // picture requested after the last call doesn't prove that both ran together.
    const auto lastCall = std::find_if(asked.rbegin(), asked.rend(), isCall).base();
    EXPECT_GE(std::count_if(asked.begin(), lastCall, isOfTheme), Transfer::MOST_FILES);
    // This must come after the count, because it invalidates lastCall, and sorting loses the order
    // of the requests.
    std::erase_if(asked, std::not_fn(isOfTheme));
    // adjacent_find compares only neighbours, so equal addresses have to be next to each other.
    std::ranges::sort(asked);
    EXPECT_EQ(std::ranges::adjacent_find(asked), asked.end()) << "each picture is requested only once";
}

TEST(Start, ALogoutOpensTheHubForANewGuest) {
    Game game;
    game.start();
    const Text before = Global::currentUserID;
    bool isReached = false;
    onLastScreen = [&] { isReached = true; };
    Global::logoutUser();
    game.waitUntil([&] { return isReached; });
    // The callback refers to a local variable, so it must be gone before the test returns.
    onLastScreen = {};
    EXPECT_NE(Global::currentUserID, before);
    EXPECT_EQ(LocalStorage::getTempID(), Global::currentUserID);
    EXPECT_TRUE(game.find("store"));
}

TEST(Start, RegistersTheUserOfTheHostingPageOnlyOnce) {
    Game game;
    JavaScriptWrapper::parameters = {{"username", "anna@example.com"}, {"ref", "7"}, {"friend", "1"}};
    struct {
        bool isTaken, isGuest;
        // The total number of checkRegister requests since the test began. The first launch finds
        // the name taken and goes on as a guest. The second registers the user, which makes 2. The
        // third finds the stored session and asks no more, so it stays 2.
        size_t registrations;
    } launches[] = {{true, true, 1}, {false, false, 2}, {false, false, 2}};
    for (const auto& launch : launches) {
        // Remove the answer of the previous launch, or the name would stay taken.
        game.server.release("checkRegister");
        if (launch.isTaken) game.server.answerWith("checkRegister", {{"result", "-5"}});
        game.start();
        game.pass(0);
        EXPECT_EQ(LocalStorage::getIsTemp(), launch.isGuest);
        EXPECT_FALSE(LocalStorage::getAccessToken().empty());
        EXPECT_EQ(game.server.requests("checkRegister").size(), launch.registrations);
        // Drop the guest's session, so that the next launch tries to register again.
        if (launch.isGuest) LocalStorage::clearAll();
    }
    ASSERT_EQ(game.server.requests("newUserRelationRecord").size(), 1u)
        << "the new user is connected once, with the user who has sent the link";
    EXPECT_EQ(game.server.requests("newUserRelationRecord")[0]["targetUserID"], "7");
    JavaScriptWrapper::parameters.clear();
}

TEST(Start, OpensTheFatalErrorWindowIfACallFails) {
    // Load the packaged files once for all the games below: the error windows need them.
    Game().load();
    const std::pair<const char*, FormVariables> calls[] = {
        // The server answers these calls with an error.
        {"loginTextGrab", {}},
        {"getGenusRecords", {}},
        {"createNewTempUser", {}},
        {"userDataGrab", {}},
        {"profileGrab", {}},
        {"textStoreGrabOfTheCentury", {}},
        {"Rk7WmPx3bNe9", {}}, // downloads the catalogue
        {"userInvitationRecordsGrab", {}},
        // The answers to these calls lack what the game needs.
        {"createNewTempUser", {{"result", "1"}}},
        {"userDataGrab", {{"result", "-2"}}},
        {"profileGrab", {{"result", "0"}}},
    };
    for (const auto& [operation, answer] : calls) {
        SCOPED_TRACE(operation);
        Game game;
        // An empty answer in the table means that the call itself fails. Otherwise the call
        // succeeds, but with an answer that the game can't use.
        if (answer.empty())
            game.server.fail(operation);
        else
            game.server.answerWith(operation, answer);
        game.expectError("not connected");
        InitLogin::initFromLoaderUtility();
        game.waitUntil([&] { return isFatal(game); });
        // The number may also be 0, if the start fails before it asks for a guest.
        EXPECT_LE(game.server.requests("createNewTempUser").size(), 1u)
            << "one start creates at most one guest";
    }
}

TEST(Start, TryingAgainOpensTheHubOnceTheServerAnswers) {
    Game game(900, 500);
    game.expectError("not connected");
    Global::UIController = nullptr;
    // First let a call of the start fail, when the game has no theme yet. Then let a call fail that runs when
    // the player returns from a play.
    for (const char* operation : {"loginTextGrab", "userInvitationRecordsGrab"}) {
        game.server.fail(operation);
        // The first round has no theme and goes through the whole start. By the second round the
        // hub has opened and set a theme, so this branch loads the hub's data again, as after a
        // play.
        if (Global::UIController) {
            Global::clearStage();
            InitMarketPlaceDynamic::initData(false);
        } else {
            index::start(game.stage, true);
        }
        game.waitUntil([&] { return isFatal(game); });
        game.savePicture(std::string("fatal-") + operation);
        // The server must answer again before the click, or the second attempt would fail as well.
        game.server.release(operation);
        game.click("Try again");
        game.waitUntil([&] { return bool(game.find("store")); });
        EXPECT_FALSE(isFatal(game));
        EXPECT_EQ(Global::errorString, "") << "later error reports must not repeat this error";
    }
    EXPECT_EQ(game.server.requests("createNewTempUser").size(), 1u)
        << "the game must not create a second guest";
}

TEST(ErrorWindow, ShowsAllErrorsUntilTheyAreCleared) {
    // The window must work both with a theme and without one, since an error can occur before the
    // theme is loaded.
    for (bool isThemed : {false, true}) {
        Themed game;
        if (!isThemed) Global::UIController = nullptr;
        Global::errorString = "";
        for (const char* message : {"First <12,1>failure</>. ", "Second failure. "}) {
            game.expectError(message);
            Global::ReportError(Error(message), "UI.Control", "setActive");
        }
        // The text between < and > stays in the collected report as it was given. A blank line
        // separates the errors.
        EXPECT_EQ(Global::errorString,
                  "Error:Error - First <12,1>failure</>. in UI.Control from method setActive\n\n"
                  "Error:Error - Second failure. in UI.Control from method setActive");
        EXPECT_EQ(game.stage->children().size(), 1u) << "one window shows both errors";
        game.savePicture(isThemed ? "error-themed" : "error");
        // The height of the button row on the stage: 200 + 324 + 25 = 549. The two buttons lie 160
        // to the left and to the right of the middle, at 480 and 800.
        const double buttons = 400 - 200 + 0.81 * 400 + 25;
        game.click({640 - 160, buttons}); // the button "Okay"
        // "Okay" closes the window but keeps the collected errors. "Clear" does the opposite: it
        // empties the text and leaves the window open.
        EXPECT_FALSE(game.stage->childNamed("ErrorScreen"));
        EXPECT_FALSE(Global::errorString.empty());
        Global::ReportError(Error("Second failure. "), {}, {});
        game.click({640 + 160, buttons}); // the button "Clear"
        EXPECT_TRUE(game.stage->childNamed("ErrorScreen"));
        EXPECT_EQ(Global::errorString, "");
        // Without a class and a method, the report names placeholders instead. It also shows that
        // nothing from before "Clear" is left.
        Global::ReportError(Error("Second failure. "), {}, {});
        EXPECT_EQ(Global::errorString,
                  "Error:Error - Second failure. in No Listed Class from method No Listed Method");

        game.expectError("not connected");
        Global::FatalServerErrorMessage(
            "You’re not connected! Check your settings.\n\n** You can send us an email **");
        game.savePicture(isThemed ? "fatal-themed" : "fatal");
    }
}

TEST(ErrorWindow, OpensEvenIfItsButtonTextsAreMissing) {
    Game game;
    game.start();
    // This has to follow the start, which loads the texts. Opening the window then causes a second
    // error about the missing words, and that one must not keep the window from opening.
    LanguageTranslatedText::translatedTextDictionary.find(TextIDs::CloseErrors)->translatedText = {};
    game.expectError("Sample failure");
    game.expectError("has no words");
    Global::ReportError(Error("Sample failure."), {}, {});
    EXPECT_TRUE(game.stage->childNamed("ErrorScreen"));
}

TEST(ErrorWindow, ErrorsAreReportedToTheServerWithTheirPlaceInTheCode) {
    Game game;
    game.start();
    // The answer has no languageArray, which the call needs, so reading it raises an error inside
    // language_calls.cpp.
    game.server.answerWith("checkLanguage", {{"result", "1"}});
    game.expectError("()[\\src\\text\\language_calls.cpp:");
    // In debug mode, the error window also shows the place in the source code.
    BaseServer::debugMode = true;
    make<SvrLanguageInit>()->runServerCall();
    game.pass(0);
    // The switch is static, so it is turned off before the checks, where a failed ASSERT would
    // leave the test.
    BaseServer::debugMode = false;
    auto reports = game.server.requests("newAnalyticData");
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0]["kingdomID"], AnalyticsConstants::Dellbrine_Errors.ID());
    // The line number is left open, as it changes with edits to that file. The place appears
    // twice, and the second time it is cut off: with a three-digit line number, the part up to
    // "language_c" takes 58 of the 60 characters that a report's text may have.
    EXPECT_TRUE(std::regex_match(
        reports[0]["text"],
        std::regex(R"(D\|v2018082501/\|text\\language_calls\.cpp\|(\d+)\\text\\language_c.*)")))
        << reports[0]["text"];

    game.expectError("#507");
    // The number after "Error #" becomes the value of the report. The first error had no number,
    // so its value is 0.
    Global::ReportError(Error("Error #507: Sample failure."), "UI.Control", "setActive");
    game.pass(0);
    EXPECT_EQ(reports[0]["value"], "0");
    EXPECT_EQ(game.server.requests("newAnalyticData").at(1)["value"], "507");
}

TEST(ErrorWindow, TheFatalErrorWindowIsResizedWithTheStage) {
    Themed game;
    game.expectError("words");
    std::string longText = "More words";
    // Make the text much longer than the window, so that the layout has to cope with it.
    for (int i = 0; i < 500; ++i) longText += " and more words";
    Global::FatalServerErrorMessage(longText);
    game.stage->resize(1000, 600, 1);
    // The new size is applied only after this interval, so measuring earlier could still give the
    // old one.
    game.pass(Global::resizeInterval);
    EXPECT_EQ(game.stage->childNamed("FatalError")->measured(), (Rect{0, 0, 1000, 600}));
    game.savePicture("fatal-long");
}

TEST(MaintenanceBanner, AppearsAndDisappearsWithTheStatusInEachAnswer) {
    Themed game;
    Words words({{TextIDs::ServerMessage, "News"}, {"12", "We are at work."}});
    // The part between the first two underscores decides: "0" or nothing hides the banner, while
    // "12" or "Soon" shows it. The cases build on each other, because the banner stays on the
    // stage between them; "no status" follows a case in which it is visible.
    struct {
        Text status;
        bool isShown;
    } cases[] = {
        {"Tonight_12_5 minutes", true}, {"no status", true},   {"_12_", true},       {"Tonight_0_5", false},
        {"_Soon_5_ignored", true},      {"Tonight__5", false}, {"Tonight_12", true}, {{}, false}};
    for (auto& [status, isShown] : cases) {
        FormVariables answer{{"languageArray", "[]"}, {"result", "1"}};
        // An unset status means that the answer has no such field at all. The banner must then
        // disappear.
        if (status.isSet()) answer.emplace_back("serverStatus", status.str());
        game.server.answerWith("checkLanguage", answer);
        make<SvrLanguageInit>()->runServerCall();
        game.pass(0);
        // At most one child also means that a new banner replaces the old one instead of covering
        // it.
        EXPECT_EQ(game.stage->children().size(), size_t(isShown)) << status;
    }

    // If the player has made a banner small, the next one is small too.
    Global::followServerStatus("Tonight_12_5 minutes");
    // Look the banner up anew each time, because a new status can replace the object.
    auto banner = [&] { return game.stage->childNamed("serverMessageDisplay"); };
    EXPECT_EQ(banner()->measured().height, 120 + 13);
    // The banner is 420 wide, so its left edge is at 430 on this stage and at 240 after the resize
    // to 900.
    EXPECT_EQ(banner()->x(), (1280 - 420) / 2);
    // A click on the banner makes it small: its height falls from 133 to 43.
    game.click({640, 120});
    Global::followServerStatus("Tonight_12_5 minutes");
    EXPECT_EQ(banner()->measured().height, 30 + 13);
    game.click({640, 30});
    game.resize(900, 600);
    EXPECT_EQ(banner()->x(), (900 - 420) / 2)
        << "the banner must stay in the middle, or it could cover a window's X";

    Global::UIController = nullptr;
    Global::followServerStatus("Tonight_12_5 minutes");
    EXPECT_FALSE(banner()) << "the banner can't be drawn without a theme";
}
