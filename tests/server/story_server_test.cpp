#include "server/accounts.h"
#include "server/calls/calls.h"
#include "server/listener.h"
#include "server/stories/painters.h"
#include "tests/platform/folder.h"
#include "tests/server/endless_drawing.h"
#include "tests/support/caller.h"
#include "tests/support/exchange.h"
#include "tests/support/full_disk.h"
#include "tests/support/project.h"
#include "tests/support/temporary_value.h"

#include <clocale>
#include <fstream>
#include <future>
#include <gtest/gtest.h>
#include <set>
#include <sys/stat.h>
#include <thread>

using namespace server;
namespace fs = std::filesystem;

namespace {

const std::string GUEST = "init/createTempUser.php";
const FormVariables NEW_GUEST = {{"systemCall", "createNewTempUser"}};

std::string valueOf(const FormVariables& variables, const std::string& name) {
    for (const auto& variable : variables)
        if (variable.first == name) return variable.second;
    return "";
}

// Gives the process a Turkish locale, in which 1.5 is written as 1,5, and the capital of "i" is not "I". The
// test's own thread keeps the C locale.
class TurkishProcess {
public:
    explicit TurkishProcess(const Folder& folder) {
        const std::string make = "localedef -i tr_TR -f UTF-8 " + folder.path + "tr_TR.UTF-8";
        EXPECT_EQ(std::system(make.c_str()), 0);
        setenv("LOCPATH", folder.path.c_str(), true);
        EXPECT_TRUE(std::setlocale(LC_ALL, "tr_TR.UTF-8"));
        unsetenv("LOCPATH");
        uselocale(newlocale(LC_ALL_MASK, "C", nullptr));
    }
    ~TurkishProcess() {
        std::setlocale(LC_ALL, "C");
        uselocale(LC_GLOBAL_LOCALE);
    }
};

struct StoryServerTest : testing::Test {
    Folder folder;
    Options options{.dataFolder = folder.path + "data",
                    .storiesFolder = inProject("/stories"),
                    .requestLog = folder.path + "requests",
                    .keepsRequests = true};

    std::vector<fs::path> keptFiles() const {
        std::vector<fs::path> files;
        for (const auto& kept : fs::recursive_directory_iterator(options.dataFolder + "/pictures"))
            if (kept.is_regular_file()) files.push_back(kept);
        return files;
    }
};

} // namespace

// The server usually runs inside the game's process, which can have the player's locale. In some locales, 1.5
// is written as 1,5. The server's answers must be the same in every locale, so this test uses a Turkish one.
TEST_F(StoryServerTest, AnswersEveryExample) {
    const TurkishProcess process(folder);
    options.storiesFolder = folder.path + "stories";
    for (const std::string& source : {inProject("/stories"), inProject("/tests/stories")})
        fs::copy(source, options.storiesFolder, fs::copy_options::recursive);
    Stories stories;
    Record sleuthParts;
    std::vector<std::string> operations;
    for (const std::string& subject : exchangeSubjects()) {
        options.dataFolder = folder.path + subject;
        StoryServer server(options);
        if (stories.stories.empty()) { // read the stories only once: all servers give them the same ids
            Database database(options.dataFolder + "/server.db");
            stories = readStories(options.storiesFolder, database);
            ASSERT_EQ(stories.mistakes, std::vector<std::string>());
            sleuthParts = sleuthPartsIn(database);
        }
        Caller caller(server);
        FormVariables guest = caller.ask(GUEST, NEW_GUEST);
        caller.userID = valueOf(guest, "userTempID");
        caller.accessToken = valueOf(guest, "accessToken");
        ASSERT_EQ(caller.userID, "1") << "the examples are written for this user";

        std::set<std::string> sent;
        std::function<void(const std::string&)> send = [&](const std::string& name) {
            if (!sent.insert(name).second) return;
            Exchange exchange(name);
            for (const std::string& earlier : exchange.after) send(earlier);
            FormVariables answer = caller.ask(exchange.script, requestOf(exchange, stories, sleuthParts));
            EXPECT_EQ(difference(exchange.answer, answer), "")
                << name << ", sent with the examples of " << subject;
        };
        for (const std::string& name : exchangeNames(subject)) {
            send(name);
            Exchange exchange(name);
            operations.push_back(exchange.script + " " + valueOf(exampleOf(exchange.request), "systemCall"));
        }
    }
    for (const Operation& known : allOperations()) {
        std::string operation = std::string(known.script) + " " + std::string(known.name);
        EXPECT_EQ(std::count(operations.begin(), operations.end(), operation), 1)
            << operation << " needs an example in tests/calls/";
    }
}

// The test above compares the examples with the server. This one checks that there is an example for each
// script that the game uses.
TEST(Examples, EveryScriptThatTheGameCallsHasAnExample) {
    std::set<std::string> scripts;
    for (const std::string& subject : exchangeSubjects())
        for (const std::string& name : exchangeNames(subject)) scripts.insert(Exchange(name).script);
    for (const auto& file : fs::recursive_directory_iterator(inProject("/src"))) {
        const std::string code = file.is_regular_file() ? Files::read(file.path().string()) : "";
        for (size_t end = 0; (end = code.find(".php\"", end + 1)) != code.npos;) {
            const size_t start = code.rfind('"', end) + 1;
            const std::string script = code.substr(start, end - start) + ".php";
            EXPECT_TRUE(scripts.contains(script)) << script << " needs an example in tests/calls/";
        }
    }
}

TEST(Examples, AValueCanBeNullOnlyIfTheExampleSaysSo) {
    const std::vector<Exchange::Variable> example = {{"row", R"({"id": "1", "flag": "2 or null"})", true}};
    const std::pair<const char*, const char*> cases[] = {
        {R"({"id": "7", "flag": "8"})", ""},
        {R"({"id": "7", "flag": null})", ""},
        {R"({"id": "7", "flag": "x"})", R"(row.flag is "x" and not like "2")"},
        {R"({"id": null, "flag": "8"})", "row.id is of another type"},
    };
    for (auto [real, told] : cases) EXPECT_EQ(difference(example, {{"row", real}}), told);
}

TEST_F(StoryServerTest, RefusesBrokenAndForgedRequests) {
    StoryServer server(options);
    Caller caller(server);
    const std::string form = formEncode(NEW_GUEST), good = caller.enciphered(form);
    struct {
        const char* what;
        std::string script, body;
    } cases[] = {
        {"not enciphered", GUEST, form},
        {"nothing", GUEST, ""},
        {"no form", GUEST, "%%%"},
        {"no Base64", GUEST, "crypt=%2A%2A&chk=" + sha1(form)},
        {"too short", GUEST, "crypt=AAAA&chk=" + sha1("")},
        {"cut off", GUEST, "crypt=" + uriEncode(toBase64(std::string(13, 'x'))) + "&chk=" + sha1(form)},
        {"another check value", GUEST, good.substr(0, good.size() - 40) + sha1("other")},
        {"not UTF-8", GUEST, caller.enciphered(form + "&name=%FF")},
        {"another script", "init/languageInit.php", good},
        {"no script", "", good},
        {"an unknown operation", GUEST, caller.enciphered("systemCall=createNewUser")}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        FormVariables answer = formDecode(caller.post(c.script, c.body).body);
        EXPECT_EQ(valueOf(answer, "result"), "0");
        EXPECT_NE(valueOf(answer, "message"), "");
        EXPECT_EQ(answer.size(), 2u);
    }
    EXPECT_EQ(valueOf(caller.ask(GUEST, NEW_GUEST), "userTempID"), "1")
        << "none of the refused requests has made a user";
}

TEST_F(StoryServerTest, ReadsUnencryptedRequestsOnlyWithTheCipherOff) {
    options.cipherEnabled = false;
    StoryServer server(options);
    Caller caller(server);
    EXPECT_EQ(valueOf(formDecode(caller.post(GUEST, formEncode(NEW_GUEST)).body), "result"), "1");
    EXPECT_EQ(valueOf(caller.ask(GUEST, NEW_GUEST), "result"), "1");
}

TEST_F(StoryServerTest, ReadsLongTexts) {
    StoryServer server(options);
    FormVariables variables = NEW_GUEST;
    variables.emplace_back("playerText", std::string(20'000, '+'));
    EXPECT_EQ(valueOf(Caller(server).ask(GUEST, variables), "result"), "1");
}

TEST_F(StoryServerTest, WhatItHasAnsweredIsSavedEvenIfItIsKilled) {
    StoryServer server(options);
    FormVariables guest = Caller(server).ask(GUEST, NEW_GUEST);
    // Copy the files of the running server. They are what a killed server would leave behind.
    const std::string left = folder.path + "left";
    fs::copy(options.dataFolder, left, fs::copy_options::recursive);
    Database database(left + "/server.db");
    EXPECT_TRUE(isSession(database, valueOf(guest, "userTempID"), valueOf(guest, "accessToken")));
}

TEST_F(StoryServerTest, KeepsItsCipherKeyAndStoresNoReadableTokenOrPassword) {
    options.dataFolder += "/"; // shells add this slash when they complete a path
    std::string key;
    std::array<int, 4> shifts;
    FormVariables guest;
    {
        StoryServer server(options);
        key = server.cipherKey();
        shifts = server.shiftTable();
        guest = Caller(server).ask(GUEST, NEW_GUEST);
        EXPECT_EQ(fs::status(options.dataFolder).permissions(), fs::perms::owner_all);
        for (const auto& file : fs::directory_iterator(options.dataFolder)) {
            SCOPED_TRACE(file.path());
            if (!file.is_regular_file()) continue;
            EXPECT_EQ(file.status().permissions(), fs::perms::owner_read | fs::perms::owner_write);
            for (const char* secret : {"accessToken", "password"})
                EXPECT_EQ(Files::read(file.path().string()).find(valueOf(guest, secret)), std::string::npos)
                    << secret;
        }
    }
    EXPECT_EQ(key.size(), 112u);
    EXPECT_EQ(Files::read(options.requestLog), "createNewTempUser\n");

    EXPECT_EQ(StoryServer(options).cipherKey(), key);
    EXPECT_EQ(StoryServer(options).shiftTable(), shifts);
    options.cipherKey = std::string(112, 'a');
    options.shiftTable = {1, 2, 3, 4};
    EXPECT_EQ(StoryServer(options).cipherKey(), options.cipherKey);
    EXPECT_EQ(StoryServer(options).shiftTable(), options.shiftTable);
}

TEST_F(StoryServerTest, ServersThatStartTogetherInOneFolderShareTheirKey) {
    std::vector<std::future<std::string>> keys;
    for (int i = 0; i < 6; ++i)
        keys.push_back(std::async(std::launch::async, [&] { return StoryServer(options).cipherKey(); }));
    const std::string key = StoryServer(options).cipherKey();
    for (auto& other : keys) EXPECT_EQ(other.get(), key);
}

TEST_F(StoryServerTest, ATestCanChangeFailAndHoldBackAnswers) {
    StoryServer server(options);
    Caller caller(server);
    const std::string body = caller.enciphered(formEncode(NEW_GUEST));
    server.fail("createNewTempUser");
    EXPECT_EQ(caller.post(GUEST, body).status, 500);
    server.answerWith("createNewTempUser", {{"result", "-2"}});
    EXPECT_EQ(caller.post(GUEST, body).body, "result=-2");

    server.hold("createNewTempUser");
    std::string held;
    std::thread waiting([&] { held = Caller(server).post(GUEST, body).body; });
    while (server.received().size() < 3) std::this_thread::yield();
    EXPECT_EQ(valueOf(caller.ask("init/languageInit.php", {{"systemCall", "checkLanguage"}}), "result"), "1");
    EXPECT_EQ(held, "");
    server.release("createNewTempUser");
    waiting.join();
    EXPECT_EQ(valueOf(formDecode(held), "userTempID"), "1");

    const std::vector<std::string> received = {"createNewTempUser", "createNewTempUser", "createNewTempUser",
                                               "checkLanguage"};
    EXPECT_EQ(server.received(), received);
}

// The game ends its server when the player closes the window, and must not hang then.
TEST_F(StoryServerTest, EndsAlthoughAnAnswerIsHeldAndAConnectionIsOpen) {
    // When the server ends, it gives open requests a limited time to finish. The usual limit of one second
    // can be too short on a busy machine, so allow a minute.
    const TemporaryValue patient(Listener::lastMoment, std::chrono::milliseconds(60'000));
    auto server = std::make_unique<StoryServer>(options);
    Caller idle(*server);
    idle.ask(GUEST, NEW_GUEST);
    server->hold("createNewTempUser");
    Caller caller(*server);
    FormVariables answer;
    std::thread waiting([&] { answer = caller.ask(GUEST, NEW_GUEST); });
    while (server->received().size() < 2) std::this_thread::yield();
    server.reset();
    waiting.join();
    EXPECT_EQ(valueOf(answer, "result"), "1");
    EXPECT_EQ(idle.get("/assets/system/none.png").status, 0);
}

TEST_F(StoryServerTest, SendsPicturesAndSoundsButNoOtherFiles) {
    const fs::path story = folder.path + "stories/rain";
    fs::create_directories(story);
    std::ofstream(story / "rain.ogg") << "drops";
    std::ofstream(story / "story.lua") << "return {}";
    std::ofstream(story / "bell.mp3.txt") << "  # A bell.\r\n\r\nbell A5 0 2 50 0.3\r\n";
    std::ofstream(story / "cover.svg") << "<svg xmlns='http://www.w3.org/2000/svg' width='3' height='2'/>";
    std::ofstream(folder.path + "secret.png") << "secret";
    fs::create_symlink(folder.path + "secret.png", story / "link.png");
    ASSERT_EQ(mkfifo((story / "pipe.png").c_str(), 0600), 0);
    options.storiesFolder = story.parent_path();
    StoryServer server(options);
    Caller caller(server);

    const std::string png = "\x89PNG";
    struct {
        const char *path, *type;
        std::string beginning;
    } there[] = {{"/assets/system/file_not_found.png", "image/png", png},
                 {"/assets/system/none.png", "image/png", png},
                 {"/assets/portraits/portrait20.png", "image/png", png},
                 {"/assets/stories/rain/cover.png", "image/png", png},
                 {"/assets/stories/rain/bell.mp3", "audio/mpeg", "\xFF"},
                 {"/assets/stories/rain/rain.ogg", "audio/ogg", "drops"}};
    auto getAll = [&] {
        std::string all;
        for (const auto& asset : there) {
            Caller::Reply reply = caller.get(asset.path);
            EXPECT_EQ(reply.status, 200) << asset.path;
            EXPECT_EQ(reply.type, asset.type) << asset.path;
            EXPECT_EQ(reply.body.substr(0, asset.beginning.size()), asset.beginning) << asset.path;
            all += reply.body;
        }
        return all;
    };
    const std::string all = getAll();
    EXPECT_EQ(getAll(), all) << "the second time, some of the files were stored";
    for (const fs::path& kept : keptFiles()) fs::resize_file(kept, fs::file_size(kept) / 2);
    {
        const FullDisk full;
        EXPECT_EQ(getAll(), all) << "damaged files are made again, and sent although they can't be stored";
    }

    for (std::string path :
         {"/assets/system/missing.png", "/assets/stories/rain/story.lua", "/assets/stories/../secret.png",
          "/assets/stories/%2e%2e/secret.png", "/assets/stories/rain/link.png",
          "/assets/stories/rain/pipe.png", "/assets/stories/rain", "/assets/stories/", "/", ""})
        EXPECT_EQ(caller.get(path).status, 404) << path;
    EXPECT_EQ(caller.get("/assets/stories/" + folder.path + "secret.png").status, 404);
    EXPECT_EQ(caller.get("/assets/" + std::string(7000, 'a')).status, 404);
    // The HTTP library answers with 404 or 400, depending on its version.
    EXPECT_EQ(caller.get("/assets/stories/rain/story.lua%00.png").status / 100, 4);
}

TEST_F(StoryServerTest, MakesNoSoundsForClientsThatNoLongerWait) {
    options.storiesFolder = folder.path + "stories";
    fs::create_directories(options.storiesFolder + "/rain");
    {
        const StoryServer server(options);
        Caller hasty(server);
        hasty.mostMilliseconds = 10;
        for (const std::string name : {"1", "2", "3", "4"}) {
            std::ofstream(options.storiesFolder + "/rain/" + name + ".mp3.txt") << "sine A4 0 1 61000 0.3";
            EXPECT_EQ(hasty.get("/assets/stories/rain/" + name + ".mp3").status, 0);
        }
    }
    EXPECT_LE(keptFiles().size(), 1u) << "only the first sound may have been begun before its client left";
}

TEST_F(StoryServerTest, RemembersWhichDrawingsWereTooSlow) {
    const TemporaryValue time(Painters::mostSeconds, 1);
    fs::create_directories(folder.path + "stories/rain");
    fs::create_directories(options.dataFolder + "/pictures/rain");
    std::ofstream(folder.path + "stories/rain/cover.svg") << endlessDrawing();
    const std::string quick = "<svg width='9' height='9'/>",
                      refusal = "it takes too much time (at most 2 seconds)";
    std::ofstream(folder.path + "stories/rain/quick.svg") << quick;
    std::ofstream(options.dataFolder + "/pictures/rain/quick.png") << refusal << sha1(sha1(quick), refusal);
    options.storiesFolder = folder.path + "stories";
    for (int start = 0; start < 2; ++start) {
        StoryServer server(options);
        testing::internal::CaptureStderr();
        EXPECT_EQ(Caller(server).get("/assets/stories/rain/cover.png").status, 500);
        EXPECT_PRED_FORMAT2(testing::IsSubstring, "(at most 3 seconds): save it as a PNG",
                            testing::internal::GetCapturedStderr())
            << "a drawing gets three times as long as in a check";
        EXPECT_EQ(Caller(server).get("/assets/stories/rain/quick.png").status, 200)
            << "the drawing had less time then, so it is tried again";
        EXPECT_EQ(keptFiles().size(), 2u);
    }
}

TEST_F(StoryServerTest, StoresOnlyTheLatestPictureOfADrawingThatChanges) {
    options.storiesFolder = folder.path + "stories";
    fs::create_directories(options.storiesFolder + "/rain");
    const StoryServer server(options);
    std::set<std::string> pictures;
    for (const char* width : {"3", "4", "3"}) {
        std::ofstream(options.storiesFolder + "/rain/cover.svg")
            << "<svg xmlns='http://www.w3.org/2000/svg' height='2' width='" << width << "'/>";
        pictures.insert(Caller(server).get("/assets/stories/rain/cover.png").body);
        EXPECT_EQ(keptFiles().size(), 1u);
    }
    EXPECT_EQ(pictures.size(), 2u) << "the third picture is the same as the first";
}

TEST(Calls, CheckTheSessionAndUndoRefusedChanges) {
    Folder folder;
    Database database(folder.path + "server.db");
    const Tables tables({}, database);
    const NewUser guest = createGuest(database), other = createGuest(database);
    const Operation operations[] = {
        {"user/note.php", "note", Session::user, [](const Request& request) -> FormVariables {
             request.database.save("note", request["userID"], "", {{"text", request["text"]}});
             if (request["text"].empty()) throw Refused("An empty note.");
             return {{"note", request["text"]}};
         }}};
    auto note = [&](const std::string& userID, const std::string& token, const std::string& text) {
        FormVariables variables = {
            {"systemCall", "note"}, {"userID", userID}, {"accessToken", token}, {"text", text}};
        return valueOf(answerTo({database, tables, "", "user/note.php", variables}, operations), "result");
    };
    EXPECT_EQ(note(guest.userID, other.accessToken, "forged"), "0");
    EXPECT_EQ(note(guest.userID, "", "forged"), "0");
    EXPECT_EQ(note("0", "", "forged"), "0");
    EXPECT_EQ(database.find("note", guest.userID), std::nullopt);

    EXPECT_EQ(note(guest.userID, guest.accessToken, "über"), "1");
    EXPECT_EQ(note(guest.userID, guest.accessToken, ""), "0");
    EXPECT_EQ(database.find("note", guest.userID)->at("text"), "über") << "a refused change is undone";
}

TEST(Calls, CanSendAMessageAndVariablesOfTheirOwn) {
    Folder folder;
    Database database(folder.path + "server.db");
    const Tables tables({}, database);
    const Operation operations[] = {
        {"ask.php", "ask", Session::none, [](const Request& request) -> FormVariables {
             if (request["wish"].empty()) throw Refused("No wish.", -2, {{"rows", "[]"}});
             return {{"message", "Granted."}};
         }}};
    auto ask = [&](const char* wish) {
        return formEncode(
            answerTo({database, tables, "", "ask.php", {{"systemCall", "ask"}, {"wish", wish}}}, operations));
    };
    EXPECT_EQ(ask("one"), formEncode({{"result", "1"}, {"message", "Granted."}}));
    EXPECT_EQ(ask(""), formEncode({{"result", "-2"}, {"message", "No wish."}, {"rows", "[]"}}));
}

TEST(Database, RemovesRecordsAndListsAllOfAKind) {
    Folder folder;
    Database database(folder.path + "server.db");
    for (std::string owner : {"10", "2", "3"})
        for (std::string key : {"a", "b"}) database.save("note", owner, key, {{"is", owner + key}});
    database.save("gift", "3", "a", {});
    database.remove("note", "2", "a");
    database.removeAll("note", "3");
    EXPECT_EQ(database.all("note"), (std::vector<Record>{{{"is", "2b"}}, {{"is", "10a"}}, {{"is", "10b"}}}));
    EXPECT_EQ(database.all("gift").size(), 1u);
}
