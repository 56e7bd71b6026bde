#include "platform/http.h"
#include "platform/loop.h"
#include "tests/platform/local_server.h"
#include "tests/support/running.h"
#include "tests/support/temporary_value.h"

#include <cstdio>
#include <future>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <set>
#include <thread>

namespace {

class Reader : public Object {
public:
    void answered(Transfer& transfer) { answers.push_back(transfer.bytes); }
    void failed(Transfer&) { answers.push_back("(failed)"); }
    void throwError(Transfer&) { throw Error("stumbled"); }

    std::vector<std::string> answers;
};

Ref<Transfer> started(const Ref<Reader>& reader, const Text& address, const Text& body = {},
                      bool once = false) {
    auto transfer = make<Transfer>();
    transfer->address = address;
    transfer->body = body;
    transfer->goesOutOnce = once;
    transfer->answered = {reader, &Reader::answered};
    transfer->failed = {reader, &Reader::failed};
    transfer->start();
    return transfer;
}

std::string answerOf(const Text& address, const Text& body = {}, bool once = false) {
    auto reader = make<Reader>();
    started(reader, address, body, once);
    EXPECT_TRUE(reader->answers.empty());
    finishWork();
    EXPECT_EQ(reader->answers.size(), 1u);
    return reader->answers.at(0);
}

constexpr std::string_view HERE = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere";

bool sendAll(int client, std::string_view bytes) {
    return send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL) == ssize_t(bytes.size());
}

// A server whose connections the test handles itself. A request gets no answer unless the test asks for one.
class ManualServer {
public:
    ManualServer() {
        sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof place;
        bind(sockets[0], reinterpret_cast<sockaddr*>(&place), size);
        getsockname(sockets[0], reinterpret_cast<sockaddr*>(&place), &size);
        listen(sockets[0], 100);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    }
    ~ManualServer() {
        for (const int each : sockets) ::close(each);
    }
    int acceptNext() {
        const timeval tenSeconds{10, 0};
        setsockopt(sockets[0], SOL_SOCKET, SO_RCVTIMEO, &tenSeconds, sizeof tenSeconds);
        return sockets.emplace_back(accept(sockets[0], nullptr, nullptr));
    }
    // Accepts new connections until one of them sends a request that contains `question`, and answers that
    // request. Returns false if none comes.
    bool answerRequest(std::string_view question) {
        char request[4096];
        for (int client = acceptNext(); client >= 0; client = acceptNext()) {
            const ssize_t size = recv(client, request, sizeof request, 0);
            if (size < 0 || std::string_view(request, size_t(size)).find(question) == question.npos) continue;
            return sendAll(client, HERE);
        }
        return false;
    }

    std::string address;

protected:
    std::vector<int> sockets{socket(AF_INET, SOCK_STREAM, 0)};
};

// A server that sends any bytes, even broken answers. `answer` gets the connection and the number of the
// request. If it returns false, the connection is closed.
class RawServer : public ManualServer {
public:
    explicit RawServer(std::function<bool(int, int)> answer)
        : accepting([this, answer] {
              for (int client; (client = accept(sockets[0], nullptr, nullptr)) >= 0;) {
                  sockets.push_back(client);
                  answering.emplace_back([this, answer, client] {
                      char request[4096];
                      while (recv(client, request, sizeof request, 0) > 0 && answer(client, ++requests)) {
                      }
                      shutdown(client, SHUT_RDWR);
                  });
              }
          }) {}
    ~RawServer() {
        shutdown(sockets[0], SHUT_RDWR);
        accepting.join();
        for (const int each : sockets) shutdown(each, SHUT_RDWR);
        for (std::thread& each : answering) each.join();
    }
    std::atomic<int> requests = 0;

private:
    std::vector<std::thread> answering;
    std::thread accepting;
};

void redirect(HttpResponse& answer, const std::string& address, int status = 302) {
    answer.status = status;
    answer.headers = {{"Location", address}};
}

} // namespace

TEST(Http, GetsFilesAndAnswersToForms) {
    LocalServer server;
    server.get("/picture é.png",
               [](const HttpRequest&, HttpResponse& answer) { answer.body = std::string("\0\xFF", 2); });
    server.post("/call.php", [](const HttpRequest& request, HttpResponse& answer) {
        answer.body = "read " + request.body;
    });
    server.get("/moved", [](const HttpRequest&, HttpResponse& answer) {
        redirect(answer, "/picture%20%C3%A9.png?size=2");
    });
    server.start();

    EXPECT_EQ(answerOf(server.address + "/picture é.png?size=1"), std::string("\0\xFF", 2));
    EXPECT_EQ(answerOf(server.address + "/moved"), std::string("\0\xFF", 2));
    EXPECT_EQ(answerOf(server.address + "/call.php", "a=b%20c"), "read a=b%20c");
    EXPECT_EQ(answerOf(server.address + "/call.php", ""), "read ");
}

TEST(Http, SendsTheQueryAndSaysThatABodyIsAForm) {
    for (const char* expected :
         {"POST /call.php?size=1 HTTP/", "\r\nContent-Type: application/x-www-form-urlencoded\r\n"}) {
        ManualServer server;
        started(make<Reader>(), server.address + "/call.php?size=1", "a=b");
        EXPECT_TRUE(server.answerRequest(expected)) << expected;
        finishWork();
    }
}

TEST(Http, ErrorStatusesBrokenAnswersAndBadAddressesFail) {
    LocalServer server;
    server.get("/missing", [](const HttpRequest&, HttpResponse& answer) {
        answer = {404, "", "No such page"};
    });
    server.get("/file",
               [](const HttpRequest&, HttpResponse& answer) { redirect(answer, "file:///etc/passwd"); });
    server.get("/gateway", [](const HttpRequest&, HttpResponse& answer) { answer.status = 503; });
    server.get("/loop", [](const HttpRequest&, HttpResponse& answer) { redirect(answer, "/loop"); });
    RawServer cut([](int client, int) {
        sendAll(client, "HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\nhalf");
        return false;
    });
    server.start();
    std::string gone;
    {
        LocalServer closed;
        closed.start();
        gone = closed.address;
    }

    const std::string addresses[] = {server.address + "/missing",
                                     server.address + "/file",
                                     server.address + "/loop",
                                     cut.address,
                                     gone,
                                     "file:///etc/passwd",
                                     "no address",
                                     ""};
    for (auto& address : addresses) EXPECT_EQ(answerOf(address), "(failed)") << address;

    const std::pair<std::string, bool> ends[] = {
        {server.address + "/missing", true}, {gone, false}, {server.address + "/gateway", false}};
    for (const auto& [address, isHeard] : ends) {
        const auto transfer = started(make<Reader>(), address);
        finishWork();
        EXPECT_EQ(transfer->hasServerAnswered, isHeard) << address;
    }
}

TEST(Http, EndlessAnswersFailAndDoNotBlockOthers) {
    const TemporaryValue most(Transfer::longestAnswer, 1UL << 20);
    RawServer endlessServer([piece = std::string(1 << 16, 'a')](int client, int) {
        sendAll(client, "HTTP/1.1 200 OK\r\n\r\n");
        while (sendAll(client, piece)) {
        }
        return false;
    });
    LocalServer server;
    server.post("/", [](const HttpRequest&, HttpResponse& answer) { answer.body = "here"; });
    server.start();
    std::vector<Ref<Transfer>> endless;
    for (int i = 0; i < 5; ++i) endless.push_back(started(make<Reader>(), endlessServer.address, "a=1"));
    finishWork();
    for (const auto& transfer : endless) EXPECT_TRUE(transfer->hasServerAnswered && transfer->bytes.empty());
    EXPECT_EQ(answerOf(server.address, "a=1"), "here");
}

TEST(Http, AQuickAnswerDoesNotWaitForASlowOne) {
    std::promise<void> secondHasCome;
    LocalServer server;
    server.get("/first", [&](const HttpRequest&, HttpResponse& answer) {
        secondHasCome.get_future().wait();
        answer.body = "first";
    });
    server.get("/second", [](const HttpRequest&, HttpResponse& answer) { answer.body = "second"; });
    server.start();

    auto reader = make<Reader>();
    started(reader, server.address + "/first");
    started(reader, server.address + "/second");
    while (reader->answers.empty())
        if (!Loop::runNext()) Loop::sleep(1000);
    secondHasCome.set_value();
    finishWork();
    EXPECT_EQ(reader->answers, (std::vector<std::string>{"second", "first"}));
}

TEST(Http, AFormDoesNotWaitForFiles) {
    std::promise<void> callHasCome;
    const auto comes = callHasCome.get_future().share();
    LocalServer server;
    server.get("/", [&](const HttpRequest&, HttpResponse& answer) {
        comes.wait();
        answer.body = "file";
    });
    server.post("/", [](const HttpRequest&, HttpResponse& answer) { answer.body = "call"; });
    server.start();

    auto reader = make<Reader>();
    for (int i = 0; i < 100; ++i) started(reader, server.address);
    started(reader, server.address, "a=b");
    while (reader->answers.empty())
        if (!Loop::runNext()) Loop::sleep(1000);
    callHasCome.set_value();
    finishWork();
    EXPECT_EQ(reader->answers.front(), "call");
    EXPECT_EQ(reader->answers.size(), 101u);
}

TEST(Http, ATransferKeepsTheObjectsOfItsCallbacksAliveUntilItsEnd) {
    LocalServer server;
    server.get("/", [](const HttpRequest&, HttpResponse& answer) { answer.body = "here"; });
    server.start();

    auto ended = make<Reader>(), held = make<Reader>();
    Weak<Reader> watched = held;
    started(ended, server.address);
    auto transfer = started(ended, server.address);
    transfer->answered = {hold(held), &Reader::answered};
    ended = held = nullptr;
    ASSERT_TRUE(watched);
    finishWork();
    EXPECT_EQ(transfer->bytes, "here");
    EXPECT_FALSE(watched);
}

TEST(Http, AnErrorInAHandlerEndsThatHandlerOnly) {
    std::vector<std::string> errors;
    errorListener = [&](const std::string& line) { errors.push_back(line); };
    LocalServer server;
    server.get("/", [](const HttpRequest&, HttpResponse& answer) { answer.body = "here"; });
    server.start();

    auto reader = make<Reader>();
    started(reader, server.address)->answered = {reader, &Reader::throwError};
    finishWork();
    errorListener = nullptr;
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_EQ(answerOf(server.address), "here");
}

// Loads 300 files at once, as for a page full of pictures, and then 20 more, one after the other.
TEST(Http, ConnectionsAreUsedAgain) {
    std::mutex mutex;
    std::set<std::thread::id> connections; // the server has a thread for each connection
    LocalServer server;
    server.get("/", [&](const HttpRequest&, HttpResponse& answer) {
        std::lock_guard lock(mutex);
        connections.insert(std::this_thread::get_id());
        answer.body = "here";
    });
    server.start();

    auto reader = make<Reader>();
    for (int i = 0; i < 300; ++i) started(reader, server.address);
    finishWork();
    EXPECT_EQ(reader->answers, std::vector<std::string>(300, "here"));
    for (int i = 0; i < 20; ++i) EXPECT_EQ(answerOf(server.address), "here");
    // Allow a few connections more than there are transfers at the same time.
    EXPECT_LT(connections.size(), Transfer::MOST_FILES + 14u);
}

// While a connection is idle, the player may move to another network, where this connection is dead.
TEST(Http, AConnectionThatWasIdleForAWhileIsNotUsedAgain) {
    // A connection may be idle for a sixth of `patience`, which is one second here.
    const TemporaryValue patience(Transfer::patience, 6L);
    ManualServer server;
    const auto usesNewConnection = [&](const char* question) {
        started(make<Reader>(), server.address, question);
        const bool isAnswered = server.answerRequest(question);
        finishWork();
        return isAnswered;
    };
    EXPECT_TRUE(usesNewConnection("a=1"));
    std::this_thread::sleep_for(std::chrono::milliseconds(2100));
    EXPECT_TRUE(usesNewConnection("a=2"));
}

// The server closes a kept connection instead of answering, so the request may not have arrived.
TEST(Http, ALostRequestIsSentAgainUnlessItMayBeSentOnlyOnce) {
    for (const bool isRedirected : {false, true})
        for (const bool once : {false, true}) {
            // Closes a connection without an answer when it has read the second request.
            RawServer server([](int client, int request) { return request != 2 && sendAll(client, HERE); });
            LocalServer earlier;
            earlier.post("/", [&](const HttpRequest&, HttpResponse& answer) {
                redirect(answer, server.address + "/", 307);
            });
            earlier.start();
            EXPECT_EQ(answerOf(server.address, "a=1"), "here");
            EXPECT_EQ(answerOf(isRedirected ? earlier.address : server.address, "a=2", once),
                      once ? "(failed)" : "here");
            EXPECT_EQ(server.requests, once ? 2 : 3);
        }
}

TEST(Http, RequestsThatAreSentOnceFollowRedirectsLikeOthers) {
    LocalServer server;
    for (const int status : {303, 308})
        server.post("/" + std::to_string(status), [=](const HttpRequest&, HttpResponse& answer) {
            answer.body = "moved";
            redirect(answer, "/there", status);
        });
    server.post("/loop", [](const HttpRequest&, HttpResponse& answer) { redirect(answer, "/loop", 307); });
    server.post("/file", [](const HttpRequest&, HttpResponse& answer) {
        redirect(answer, "file:///etc/passwd", 307);
    });
    const auto repeatRequest = [](const HttpRequest& request, HttpResponse& answer) {
        answer.body = request.method + " " + request.body;
    };
    server.get("/there", repeatRequest);
    server.post("/there", repeatRequest);
    server.start();
    for (const bool once : {false, true})
        for (const auto& [path, answer] :
             {std::pair("/303", "GET "), {"/308", "POST a=1"}, {"/loop", "(failed)"}, {"/file", "(failed)"}})
            EXPECT_EQ(answerOf(server.address + path, "a=1", once), answer) << path;
}

TEST(Http, NoSecretReachesTheLog) {
    testing::internal::CaptureStderr();
    answerOf("http://name:SECRET@127.0.0.1:1/user/call.php?accessToken=SECRET", "accessToken=SECRET");
    std::string log = testing::internal::GetCapturedStderr();
    EXPECT_NE(log.find("127.0.0.1:1/user/call.php"), std::string::npos) << log;
    EXPECT_EQ(log.find("SECRET"), std::string::npos) << log;
}

TEST(Http, AnUntrustedCertificateIsRefused) {
    std::string files = testing::TempDir() + "dellbrine-" + std::to_string(getpid());
    std::string make =
        "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -subj /CN=127.0.0.1 "
        "-addext subjectAltName=IP:127.0.0.1 -keyout " +
        files + ".key -out " + files + ".crt 2>/dev/null";
    ASSERT_EQ(std::system(make.c_str()), 0);
    // This server ends after one connection.
    const std::string serve = "openssl s_server -accept 127.0.0.1:0 -naccept 1 -www -key " + files +
                              ".key -cert " + files + ".crt 2>&1";
    FILE* server = popen(serve.c_str(), "r");
    int port = 0;
    for (char line[200]; port == 0 && fgets(line, sizeof line, server);)
        std::sscanf(line, "ACCEPT 127.0.0.1:%d", &port);

    testing::internal::CaptureStderr();
    EXPECT_EQ(answerOf("https://127.0.0.1:" + std::to_string(port)), "(failed)");
    std::string log = testing::internal::GetCapturedStderr();
    EXPECT_NE(log.find("certificate"), std::string::npos) << log;
    pclose(server);
}

TEST(Http, ATransferFailsIfTheServerNeverAnswers) {
    std::promise<void> end;
    LocalServer server;
    server.get("/", [&](const HttpRequest&, HttpResponse&) { end.get_future().wait(); });
    server.start();
    Transfer::patience = 1;
    EXPECT_EQ(answerOf(server.address), "(failed)");
    Transfer::patience = 60;
    end.set_value();
}

// When the player moves to another network, the old connections are dead, but no error reports that.
TEST(Http, UrgentTransfersAndThoseAfterACutUseNewConnections) {
    ManualServer server;
    auto reader = make<Reader>();
    for (int kept = 0; kept < 2; ++kept) started(reader, server.address, "a=1");
    EXPECT_TRUE(server.answerRequest("a=1") && server.answerRequest("a=1"));
    finishWork();
    std::vector<Ref<Transfer>> silent;
    for (int i = 0; i < Transfer::MOST_FORMS; ++i)
        silent.push_back(started(reader, server.address, "a=2", true));

    auto question = make<Transfer>();
    question->address = server.address;
    question->body = "a=3";
    question->isUrgent = true;
    question->start();
    EXPECT_TRUE(server.answerRequest("a=3")) << "an urgent transfer doesn't wait for the others";
    reader->answers.clear();
    for (const auto& transfer : silent) transfer->cut();
    EXPECT_EQ(reader->answers, std::vector<std::string>(silent.size(), "(failed)"));
    started(reader, server.address, "a=4");
    EXPECT_TRUE(server.answerRequest("a=4"));
    finishWork();
}

// A request that has failed must not arrive later: an old save would replace a newer one.
TEST(Http, TheRestOfAFailedRequestNeverReachesTheServer) {
    const TemporaryValue patience(Transfer::patience, 1L);
    for (const bool isCut : {true, false}) {
        ManualServer server;
        const auto transfer = started(make<Reader>(), server.address, std::string(8 << 20, 'a'));
        const int connection = server.acceptNext();
        char bytes[4096];
        ssize_t size = recv(connection, bytes, sizeof bytes, 0);
        if (isCut) transfer->cut();
        finishWork();
        while (size > 0) size = recv(connection, bytes, sizeof bytes, 0);
        EXPECT_EQ(size, -1) << "the rest of the request must not arrive";
    }
}

TEST(HttpDeathTest, TheProgramCanEndWhileTransfersAreUnderWay) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto endAmidTransfers = [] {
        // A server that accepts connections and never answers. It has no thread, because that would keep the
        // process from ending properly.
        int server = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof place;
        bind(server, reinterpret_cast<sockaddr*>(&place), size);
        listen(server, 2);
        getsockname(server, reinterpret_cast<sockaddr*>(&place), &size);
        std::string address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));

        auto reader = make<Reader>();
        started(reader, address)->answered = {hold(reader), &Reader::answered};
        accept(server, nullptr, nullptr);
        started(reader, address);
        std::exit(0);
    };
    EXPECT_EXIT(endAmidTransfers(), testing::ExitedWithCode(0), "");
}
