#include "platform/http.h"

#include "platform/codecs.h"
#include "platform/loop.h"
#include "platform/thread.h"

#include <chrono>
#include <csignal>
#include <curl/curl.h>
#include <deque>
#include <mutex>
#include <sys/socket.h>
#include <unistd.h>

namespace {

constexpr int MOST_REDIRECTS = 5;

// Told by the network's thread to itself, between the end of what is given up and that of its connection.
bool isGivingUp = false;

struct Exchange;

// Connections that were open when one fell silent may have died with the same network. They aren't used
// again.
std::atomic<long> lastSilence = 0;

long secondsNow() {
    using namespace std::chrono;
    return duration_cast<seconds>(steady_clock::now().time_since_epoch()).count();
}

// Transfers of one kind. The queue is kept here: that of the library (7.88) can forget a transfer until its
// time has run out.
struct Lane {
    const int most;
    const size_t& longestAnswer;
    size_t bytes = 0; // of all answers on their way
    int underWay = 0;
    std::deque<Exchange*> started = {};
};

// One start of a transfer. The network's thread has it until the end is delivered, but for the Transfer,
// which only the main thread may touch, and of which it asks no more than whether it is given up.
struct Exchange {
    Ref<Transfer> transfer;
    Lane& lane;
    const bool isUrgent;
    CURL* request = nullptr;
    int redirects = 0;
    std::string bytes;
    std::string failure; // empty: it has been answered
    bool isHeard = false;
};

class Network {
public:
    Network();
    void start(Exchange* exchange);
    void lookAgain() { curl_multi_wakeup(transfers); }
    void stop();

    Lane forms{Transfer::MOST_FORMS, Transfer::longestAnswer},
        files{Transfer::MOST_FILES, Limits::FILE_BYTES}, photos{Transfer::MOST_PHOTOS, Limits::FILE_BYTES};
    Lane& laneOf(const Transfer& transfer) {
        return transfer.body.isSet() ? forms : transfer.isPhoto ? photos : files;
    }

private:
    void run();
    void addStarted();
    void deliverEnds();

    CURLM* transfers;
    std::mutex mutex; // of what is started
    std::atomic<bool> stopping = false;
    std::thread thread;
};

Network::Network() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    transfers = curl_multi_init();
    thread = beginThread([this] { run(); });
}

void Network::start(Exchange* exchange) {
    {
        std::lock_guard lock(mutex);
        auto& started = exchange->lane.started;
        exchange->isUrgent ? started.push_front(exchange) : started.push_back(exchange);
    }
    lookAgain();
}

void Network::stop() {
    stopping = true;
    lookAgain();
    thread.join();
}

void Network::run() {
    // Writing to a connection that the server has closed is an error like others, not the program's end.
    sigset_t brokenPipe;
    sigemptyset(&brokenPipe);
    sigaddset(&brokenPipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);

    constexpr int AN_HOUR = 3600 * 1000;
    while (!stopping) {
        int running = 0;
        isGivingUp = false;
        curl_multi_perform(transfers, &running);
        deliverEnds();
        addStarted();
        curl_multi_poll(transfers, nullptr, 0, AN_HOUR, nullptr);
    }
}

void Network::addStarted() {
    std::lock_guard lock(mutex);
    for (auto lane : {&forms, &files, &photos})
        for (; !lane->started.empty() && (lane->underWay < lane->most || lane->started.front()->isUrgent);
             lane->started.pop_front()) {
            curl_multi_add_handle(transfers, lane->started.front()->request);
            ++lane->underWay;
        }
}

// What a request has come to: empty when it has been answered.
std::string failureOf(CURL* request, CURLcode result) {
    if (result == CURLE_WRITE_ERROR) return "it is too long";
    if (result != CURLE_OK) return curl_easy_strerror(result);
    long status = 0;
    curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
    return status / 100 == 2 ? "" : "HTTP status " + std::to_string(status);
}

// A gateway only says that the server behind it hasn't answered.
bool isAnswerOfServer(CURL* request, CURLcode result) {
    long status = 0;
    curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
    return result == CURLE_WRITE_ERROR || (result == CURLE_OK && (status < 502 || status > 504));
}

// Paths from a story's data may hold blanks and letters of any language.
std::string encoded(const Text& address) {
    std::string result;
    for (char c : address.str()) {
        if (c > ' ' && c < 127)
            result += c;
        else
            result += "%" + toHex({&c, 1});
    }
    return result;
}

void handleEnd(Exchange* ended) {
    std::unique_ptr<Exchange> exchange(ended);
    Transfer& transfer = *exchange->transfer;
    bool answered = exchange->failure.empty();
    transfer.isHeard = exchange->isHeard;
    if (answered)
        transfer.bytes = std::move(exchange->bytes);
    else if (!transfer.isGivenUp)
        logLine("No answer from " + transfer.place() + ": " + exchange->failure);
    transfer.end(answered);
    Loop::workEnded();
}

// Where the library follows a redirect itself, it may use a connection that had been kept open, also for what
// goes out once. That is sent on as it was sent first.
bool followRedirect(Exchange& exchange) {
    char* address = nullptr;
    long status = 0;
    curl_easy_getinfo(exchange.request, CURLINFO_REDIRECT_URL, &address);
    curl_easy_getinfo(exchange.request, CURLINFO_RESPONSE_CODE, &status);
    if (!address || ++exchange.redirects > MOST_REDIRECTS) return false;
    curl_easy_setopt(exchange.request, CURLOPT_URL, address);
    // The older kinds only tell where the answer lies.
    if (status < 307) curl_easy_setopt(exchange.request, CURLOPT_HTTPGET, 1L);
    exchange.lane.bytes -= exchange.bytes.size();
    exchange.bytes.clear();
    return true;
}

void Network::deliverEnds() {
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(transfers, &left)) {
        CURL* request = message->easy_handle;
        const CURLcode result = message->data.result;
        Exchange* exchange = nullptr;
        curl_easy_getinfo(request, CURLINFO_PRIVATE, &exchange);
        curl_multi_remove_handle(transfers, request);
        if (result == CURLE_OK && followRedirect(*exchange)) {
            curl_multi_add_handle(transfers, request);
            continue;
        }
        exchange->failure = failureOf(request, result);
        exchange->isHeard = isAnswerOfServer(request, result);
        if (result == CURLE_OPERATION_TIMEDOUT) lastSilence = secondsNow();
        curl_easy_cleanup(request);
        exchange->lane.bytes -= exchange->bytes.size();
        --exchange->lane.underWay;
        Loop::deliver([exchange] { handleEnd(exchange); });
    }
}

Network& network() {
    // Never deleted: what is under way when the program ends stays as it is. The objects that it keeps alive
    // would otherwise end after parts of the program that they need.
    static Network* only = [] {
        auto made = new Network;
        std::atexit([] { only->stop(); });
        return made;
    }();
    return *only;
}

// Where it keeps less than has come, the library ends the transfer with an error of its own.
size_t keep(const char* bytes, size_t, size_t count, Exchange* exchange) {
    constexpr size_t MOST_LONG_ONES = 4; // at a time
    Lane& lane = exchange->lane;
    if (exchange->bytes.size() + count > lane.longestAnswer) return 0;
    if (lane.bytes + count > lane.longestAnswer * MOST_LONG_ONES) return 0;
    exchange->bytes.append(bytes, count);
    lane.bytes += count;
    return count;
}

int isGivenUp(void* data, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    const Transfer& transfer = *static_cast<Exchange*>(data)->transfer;
    isGivingUp |= transfer.isGivenUp && !transfer.isCut;
    return transfer.isGivenUp;
}

// The system would go on sending what is left, and an old save could take the place of a newer one. What is
// given up at the program's end has none behind it, and may still arrive.
int closeConnection(void*, curl_socket_t socket) {
    const linger notAtAll{.l_onoff = 1, .l_linger = 0};
    if (!isGivingUp) setsockopt(socket, SOL_SOCKET, SO_LINGER, &notAtAll, sizeof notAtAll);
    return ::close(socket);
}

CURL* requestOf(const Transfer& transfer, Exchange* exchange) {
    CURL* request = curl_easy_init();
    auto set = [request](CURLoption option, auto value) { curl_easy_setopt(request, option, value); };
    std::string address = encoded(transfer.address);
    set(CURLOPT_URL, address.c_str());
    if (transfer.body.isSet()) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.body.str().size()));
        set(CURLOPT_COPYPOSTFIELDS, transfer.body.c_str());
    }
    // The library repeats what was sent on a connection that had been kept open: the server may have closed
    // it before. On a new one there is no such doubt.
    const long since = secondsNow() - lastSilence - 2; // as much as the rounding may hide
    set(CURLOPT_FRESH_CONNECT, long(transfer.goesOutOnce || transfer.isUrgent || since < 1));
    set(CURLOPT_MAXLIFETIME_CONN, std::max(since, 1L));
    const long longestIdle = Transfer::patience / 6; // the player may have come to another network since
    set(CURLOPT_MAXAGE_CONN, longestIdle);
    set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1)); // where a connection has one request at a time
    set(CURLOPT_PRIVATE, exchange);
    set(CURLOPT_WRITEFUNCTION, keep);
    set(CURLOPT_WRITEDATA, exchange);
    set(CURLOPT_XFERINFOFUNCTION, isGivenUp);
    set(CURLOPT_XFERINFODATA, exchange);
    set(CURLOPT_CLOSESOCKETFUNCTION, closeConnection);
    set(CURLOPT_NOPROGRESS, 0L);

    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, long(!transfer.goesOutOnce));
    set(CURLOPT_MAXREDIRS, long(MOST_REDIRECTS));
    set(CURLOPT_SSL_VERIFYPEER, 1L);
    set(CURLOPT_SSL_VERIFYHOST, 2L);
    // No proxy reaches this machine's own server.
    if (address.starts_with("http://127.")) set(CURLOPT_PROXY, "");

    set(CURLOPT_TCP_NODELAY, 1L);
    set(CURLOPT_CONNECTTIMEOUT, Transfer::patience);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, Transfer::patience);
    set(CURLOPT_NOSIGNAL, 1L);
    // A name that is still being looked up must not hold up the other transfers.
    set(CURLOPT_QUICK_EXIT, 1L);
    return request;
}

} // namespace

std::string Transfer::place() const {
    std::string place = encoded(address);
    place.resize(std::min(place.find_first_of("?#"), place.size()));
    return place.substr(place.rfind('@') + 1);
}

void Transfer::end(bool isAnswered) {
    Callback call = isAnswered ? answered : failed;
    answered = failed = {};
    runGuarded(call, this);
}

void Transfer::giveUp() {
    answered = failed = {};
    isGivenUp = true;
    if (!carrier) network().lookAgain();
}

void Transfer::cut() {
    isCut = true;
    lastSilence = secondsNow(); // before anything goes out again
    end(false);
    giveUp();
}

void Transfer::start() {
    if (carrier) return carrier(this);
    auto exchange = new Exchange{this, network().laneOf(*this), isUrgent};
    exchange->request = requestOf(*this, exchange);
    Loop::workStarted();
    network().start(exchange);
}
