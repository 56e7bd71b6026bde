/*
 * Talks to a local HTTP server through plain sockets, so that requests can be incomplete,
 * contradictory or broken, and checks what is answered and which connections are closed. The
 * handlers of the fixture put "got" or "read " with the form's text into their answers, which
 * shows whether a request has reached them. Each test starts the server itself, after it has set
 * the patience or added handlers. Requests are put together from pieces of a head, and `END` is
 * the empty line that completes it.
 */
#include "server/listener.h"

#include "tests/platform/local_server.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sanitizer/asan_interface.h>
#include <semaphore>

namespace {

// A connection to the server over which a test can send any bytes, even broken requests.
class Line {
public:
    explicit Line(const LocalServer& server) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(uint16_t(server.port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(handle, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    }
    ~Line() { close(handle); }
    // Two copies would close the same handle. This also rules out moving, so a container has to
    // construct each `Line` in place.
    Line(const Line&) = delete;

    // Without MSG_NOSIGNAL, writing to a connection that the server has already closed could end
    // the whole test program with SIGPIPE.
    void say(const std::string& bytes) const { send(handle, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    // Closes only the sending direction, so the answer can still be read.
    void sayNoMore() const { shutdown(handle, SHUT_WR); }
    // Returns everything that the server sends until it closes the connection.
    std::string hear() const {
        std::string all;
        char part[4096];
        // This waits until the server closes the connection or an error occurs. So a request that
        // the server accepts needs "Connection: close" if `hear` follows, or the test waits for as
        // long as the connection stays open.
        for (ssize_t size; (size = recv(handle, part, sizeof part, 0)) > 0;) all.append(part, size_t(size));
        return all;
    }
    bool hearsSomething() const {
        char part;
        // Waits for the first byte and takes it out of the stream. A later `hear` then starts with
        // "TTP/1.1", so it can't be compared with the beginning of an answer.
        return recv(handle, &part, 1, 0) == 1;
    }

private:
    int handle = ::socket(AF_INET, SOCK_STREAM, 0);
};

struct ListenerTest : testing::Test {
    void SetUp() override {
        for (const char* path : {"/", "/other"})
            server.get(path, [](const HttpRequest&, HttpResponse& answer) { answer.body = "got"; });
        server.post("/", [](const HttpRequest& request, HttpResponse& answer) {
            answer.body = "read " + request.body;
        });
    }
    LocalServer server;
};

const std::string GET = "GET / HTTP/1.1\r\n", POST = "POST / HTTP/1.1\r\n", HOST = "Host: 127.0.0.1:80\r\n",
                  FORM = "Content-Type: application/x-www-form-urlencoded\r\n", END = "\r\n";

} // namespace

// Many of these requests announce a body that never comes. The server has to refuse them without waiting for
// it.
TEST_F(ListenerTest, RefusesRequestsOfOtherPagesAndThoseThatNoGameSends) {
    server.start();
    // `own` repeats the host and port of `HOST`. Equal values alone aren't enough: the case with
    // far.example has the same host in both lines, and must be refused.
    const std::string size = "Content-Length: 9\r\n", own = "Origin: http://127.0.0.1:80\r\n";
    const struct {
        const char* what;
        std::string head;
        int status;
    } cases[] = {
        {"another page's form", POST + HOST + "Origin: http://far.example\r\n" + FORM + size, 403},
        {"a page without an origin", POST + HOST + "Origin: null\r\n" + FORM + size, 403},
        {"another page's picture", GET + HOST + "Sec-Fetch-Site: cross-site\r\n", 403},
        {"a page of another port", GET + HOST + "Sec-Fetch-Site: same-site\r\n", 403},
        {"a page whose domain leads to this machine",
         POST + "Host: far.example:80\r\nOrigin: http://far.example:80\r\n" + FORM + size, 403},
        {"a browser's question whether it may send a request", "OPTIONS / HTTP/1.1\r\n" + HOST, 403},
        {"plain text", POST + HOST + "Content-Type: text/plain\r\n" + size, 403},
        {"a compressed form", POST + HOST + FORM + size + "Content-Encoding: gzip\r\n", 403},
        {"a form in chunks", POST + HOST + FORM + "Transfer-Encoding: chunked\r\n", 403},
        {"a form without a length", POST + HOST + FORM, 403},
        {"a request for parts of a picture", GET + HOST + "Range: bytes=0-,0-\r\n", 403},
        {"a form of 3 GB", POST + HOST + FORM + "Content-Length: 3000000000\r\n", 413},
        {"the game's call", POST + HOST + FORM + "Content-Length: 0\r\nConnection: close\r\n", 200},
        {"the order's page", GET + HOST + "Sec-Fetch-Site: none\r\nConnection: close\r\n", 200},
        {"the form on the order's page",
         POST + HOST + own + FORM + "Content-Length: 0\r\nConnection: close\r\n", 200},
    };
    for (const auto& c : cases) {
        Line line(server);
        line.say(c.head + END);
        // "HTTP/1.1 " has 9 characters, and the status with the space after it has 4, which makes
        // 13.
        EXPECT_EQ(line.hear().substr(0, 13), "HTTP/1.1 " + std::to_string(c.status) + " ") << c.what;
    }
}

TEST_F(ListenerTest, NeverTakesTheBodyOfABrokenRequestForTheNextRequest) {
    server.start();
    // The first beginning has a path of 99,000 letters. The second joins "broken" to the next
    // line, which gives a header "brokenHost" and no Host at all.
    for (const std::string& beginning :
         {"POST /" + std::string(99'000, 'a') + " HTTP/1.1\r\n", POST + "broken"}) {
        Line line(server);
        // The GET request has 57 bytes, so it lies completely within the announced body of 99
        // bytes. A server that gave up on the head but read on would take it for a request of its
        // own and answer "got".
        line.say(beginning + HOST + FORM + "Content-Length: 99\r\n" + END + GET + HOST +
                 "Connection: close\r\n" + END);
        EXPECT_EQ(line.hear().find("got"), std::string::npos);
    }
}

// The client sends only the head of the request, and then closes its side of the connection. If the server
// waited for the body, it would close the connection without an answer.
TEST_F(ListenerTest, RefusesABodyWhoseLengthIsUnknown) {
    server.start();
    const Line line(server);
    // The Transfer-Encoding is empty but present, so it contradicts the Content-Length.
    line.say(POST + HOST + FORM + "Content-Length: 9\r\nTransfer-Encoding: \r\n" + END);
    line.sayNoMore();
    EXPECT_TRUE(line.hear().starts_with("HTTP/1.1 "));
}

TEST_F(ListenerTest, ClosesConnectionsThatSendNoCompleteRequestInTime) {
    server.patience = std::chrono::seconds(1);
    server.start();
    // One connection sends nothing, one stops within the first line, one sends 4 of 9 bytes of its
    // body, and only the last one sends a complete request.
    Line silent(server), slow(server), unfinished(server), game(server);
    slow.say("GET /");
    unfinished.say(POST + HOST + FORM + "Content-Length: 9\r\n" + END + "half");
    // The server accepts connections in the order in which they were opened. So when the server answers the
    // game, it has accepted the other three too.
    game.say(GET + HOST + END);
    EXPECT_TRUE(game.hearsSomething());

    std::this_thread::sleep_for(std::chrono::milliseconds(1100));
    const Line newcomer(server);
    // `hear` returns only after the connection has ended, so these three lines also check that the
    // server closes it.
    EXPECT_EQ(silent.hear(), "");
    EXPECT_EQ(slow.hear().find("got"), std::string::npos);
    EXPECT_EQ(unfinished.hear().find("read"), std::string::npos);

    game.say(POST + HOST + FORM + "Connection: close\r\nContent-Length: 4\r\n" + END + "late");
    EXPECT_NE(game.hear().find("read late"), std::string::npos)
        << "a connection with a valid request stays open";
}

TEST_F(ListenerTest, StillAnswersTheGameAmongManySilentConnections) {
    // With a patience of an hour, no connection is closed for its age during the test. Only their
    // number can be the reason.
    server.patience = std::chrono::hours(1);
    server.start();
    Line game(server);
    game.say(GET + HOST + END);
    EXPECT_TRUE(game.hearsSomething());
    // A deque never moves its elements when it grows at the end, which suits a `Line`, because it
    // can't be moved.
    std::deque<Line> silent;
    for (int i = 0; i < 300; ++i) silent.emplace_back(server);
    EXPECT_EQ(silent.front().hear(), "") << "the oldest silent connection is closed";
    game.say(GET + HOST + "Connection: close\r\n" + END);
    EXPECT_NE(game.hear(), "");
}

TEST_F(ListenerTest, AnErrorOfTheHandlerIsLoggedAndAnsweredWithStatus500) {
    server.get("/broken",
               [](const HttpRequest&, HttpResponse&) { throw std::runtime_error("no such story"); });
    server.start();
    const Line line(server);
    // This has to start before the request is sent, or the message could be missed.
    testing::internal::CaptureStderr();
    line.say("GET /broken HTTP/1.1\r\n" + HOST + "Connection: close\r\n" + END);
    EXPECT_TRUE(line.hear().starts_with("HTTP/1.1 500 "));
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "A request can't be answered: no such story\n");
}

#ifdef __SANITIZE_ADDRESS__
// A connection can stay open for as long as the game runs, and a request can have 2 MB.
TEST_F(ListenerTest, AConnectionFreesARequestAfterItsAnswer) {
    const char* body = nullptr;
    server.post("/", [&](const HttpRequest& request, HttpResponse&) { body = request.body.data(); });
    server.start();
    const Line line(server);
    // A text of 99 bytes is too long to be stored inside the string object itself. So it has its
    // own memory on the heap, which AddressSanitizer marks when it is freed.
    line.say(POST + HOST + FORM + "Content-Length: 99\r\n" + END + std::string(99, 'a'));
    // `hear` would wait for the end of the connection, but the memory has to be free while the
    // connection is still open.
    ASSERT_TRUE(line.hearsSomething());
    EXPECT_TRUE(__asan_address_is_poisoned(body));
}
#endif

TEST_F(ListenerTest, TellsTheHandlerWhenNobodyWaitsForItsAnswerAnyMore) {
    std::binary_semaphore begun(0), ended(0);
    server.get("/long", [&](const HttpRequest&, HttpResponse&) {
        EXPECT_TRUE(server::Listener::isAwaited());
        begun.release();
        while (server::Listener::isAwaited()) std::this_thread::yield();
        ended.release();
    });
    server.start();
    auto ask = [&](const Line& line) {
        line.say("GET /long HTTP/1.1\r\n" + HOST + END);
        // Waits until the handler runs, so that what follows happens during its work and not
        // before it.
        begun.acquire();
    };
    // The temporary `Line` is destroyed at the end of this statement, which closes the connection
    // while the handler is still running.
    ask(Line(server));
    ended.acquire();
    const Line waiting(server);
    ask(waiting);
    server.end();
    // This client is still connected, so only `end` can have stopped the handler. `try_acquire`
    // doesn't wait: the handler must have finished before `end` returned.
    EXPECT_TRUE(ended.try_acquire());
}

TEST_F(ListenerTest, EndsEvenIfAClientNeverReadsItsAnswer) {
    server.get("/long", [](const HttpRequest&, HttpResponse& answer) {
        // Send more than the system stores for a client that doesn't read.
        answer.body = std::string(50 << 20, 'a');
    });
    server.start();
    Line deaf(server);
    deaf.say("GET /long HTTP/1.1\r\n" + HOST + END);
    // The first byte shows that the server has begun to send. Nothing reads the other 50 MB, so
    // sending gets stuck, and `end` has to return nevertheless.
    EXPECT_TRUE(deaf.hearsSomething());
    server.end();
}
