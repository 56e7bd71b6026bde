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

// When a connection is closed, a part of the request may not be sent yet. This variable tells
// `closeConnection` whether the system may still send that part. Only the network's thread uses the variable.
bool mayRestArrive = false;

struct Exchange;

// The time (from `secondsNow`) when a server was last silent for too long, or when `Transfer::cut` last
// ended a transfer. New transfers use no connections that were opened before this time, because these may be
// broken.
std::atomic<long> lastSilence = 0;

long secondsNow() {
    using namespace std::chrono;
    return duration_cast<seconds>(steady_clock::now().time_since_epoch()).count();
}

// All transfers of one kind: forms, files or photos. Those that have to wait are kept in `queue`, because
// libcurl 7.88 can forget a transfer in its own queue until the transfer times out.
struct Lane {
    const int most;
    const size_t& longestAnswer;
    size_t bytes = 0; // received so far by all running transfers
    int underWay = 0;
    std::deque<Exchange*> queue = {};
};

// A started transfer, and what the network's thread notes about it. The Exchange belongs to that thread until
// the transfer has ended; then the main thread gets it. The network's thread must not use `transfer`, except
// to read its `isGivenUp` and `isCut`.
struct Exchange {
    Ref<Transfer> transfer;
    Lane& lane;
    const bool isUrgent;
    CURL* request = nullptr;
    int redirects = 0;
    std::string bytes;
    std::string failure; // why the transfer failed; empty if it succeeded
    bool hasServerAnswered = false;
};

class Network {
public:
    Network();
    void start(Exchange* exchange);
    void wake() { curl_multi_wakeup(transfers); }
    void stop();

    Lane forms{Transfer::MOST_FORMS, Transfer::longestAnswer},
        files{Transfer::MOST_FILES, Limits::FILE_BYTES}, photos{Transfer::MOST_PHOTOS, Limits::FILE_BYTES};
    Lane& laneOf(const Transfer& transfer) {
        return transfer.body.isSet() ? forms : transfer.isPhoto ? photos : files;
    }

private:
    void run();
    void startQueued();
    void deliverEnds();

    CURLM* transfers;
    std::mutex mutex; // protects the `queue` of every Lane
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
        auto& queue = exchange->lane.queue;
        exchange->isUrgent ? queue.push_front(exchange) : queue.push_back(exchange);
    }
    wake();
}

void Network::stop() {
    stopping = true;
    wake();
    thread.join();
}

void Network::run() {
    // Block the signal that would end the program when it writes to a connection that the server has closed.
    // Such a write then only returns an error.
    sigset_t brokenPipe;
    sigemptyset(&brokenPipe);
    sigaddset(&brokenPipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);

    constexpr int AN_HOUR = 3600 * 1000;
    while (!stopping) {
        int running = 0;
        mayRestArrive = false;
        curl_multi_perform(transfers, &running);
        deliverEnds();
        startQueued();
        curl_multi_poll(transfers, nullptr, 0, AN_HOUR, nullptr);
    }
}

void Network::startQueued() {
    std::lock_guard lock(mutex);
    for (auto lane : {&forms, &files, &photos})
        for (; !lane->queue.empty() && (lane->underWay < lane->most || lane->queue.front()->isUrgent);
             lane->queue.pop_front()) {
            curl_multi_add_handle(transfers, lane->queue.front()->request);
            ++lane->underWay;
        }
}

std::string failureOf(CURL* request, CURLcode result) {
    if (result == CURLE_WRITE_ERROR) return "it is too long";
    if (result != CURLE_OK) return curl_easy_strerror(result);
    long status = 0;
    curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
    return status / 100 == 2 ? "" : "HTTP status " + std::to_string(status);
}

// Returns whether the server itself has answered.
// - CURLE_WRITE_ERROR counts as an answer, because it means that the server has sent data.
// - The statuses 502 to 504 don't count: they usually come from a gateway that got no answer from the server.
bool isAnswerOfServer(CURL* request, CURLcode result) {
    long status = 0;
    curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
    return result == CURLE_WRITE_ERROR || (result == CURLE_OK && (status < 502 || status > 504));
}

// Percent-encodes blanks, control characters and everything outside ASCII. The paths in a story's data may
// have blanks and letters of any language.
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
    transfer.hasServerAnswered = exchange->hasServerAnswered;
    if (answered || (transfer.isErrorUsual && transfer.hasServerAnswered))
        transfer.bytes = std::move(exchange->bytes);
    else if (!transfer.isGivenUp)
        logLine("No answer from " + transfer.addressForLog() + ": " + exchange->failure);
    transfer.end(answered);
    Loop::workEnded();
}

// Prepares the request for the new address if the server has answered with a redirect. Returns false if there
// was no redirect, or too many.
//
// Only requests that must not be sent twice (`goesOutOnce`) need this function. For all others, libcurl
// follows the redirects itself. But when libcurl does this, it may send a request twice if an old connection
// breaks.
bool followRedirect(Exchange& exchange) {
    char* address = nullptr;
    long status = 0;
    curl_easy_getinfo(exchange.request, CURLINFO_REDIRECT_URL, &address);
    curl_easy_getinfo(exchange.request, CURLINFO_RESPONSE_CODE, &status);
    if (!address || ++exchange.redirects > MOST_REDIRECTS) return false;
    curl_easy_setopt(exchange.request, CURLOPT_URL, address);
    // After a status below 307, fetch the new address with a GET, as browsers do. From 307 on, send the same
    // request to the new address.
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
        exchange->hasServerAnswered = isAnswerOfServer(request, result);
        if (result == CURLE_OPERATION_TIMEDOUT) lastSilence = secondsNow();
        curl_easy_cleanup(request);
        exchange->lane.bytes -= exchange->bytes.size();
        --exchange->lane.underWay;
        Loop::deliver([exchange] { handleEnd(exchange); });
    }
}

Network& network() {
    // Never delete the Network, nor the transfers that still run when the program ends. They keep other
    // objects alive, whose destructors need parts of the program that no longer exist by then.
    static Network* only = [] {
        auto made = new Network;
        std::atexit([] { only->stop(); });
        return made;
    }();
    return *only;
}

// Stores received bytes and returns how many. If the answer gets too long, this returns 0, and libcurl ends
// the transfer with CURLE_WRITE_ERROR.
size_t storeReceived(const char* bytes, size_t, size_t count, Exchange* exchange) {
    // The running transfers of one kind may together hold as much as four answers of the greatest length.
    constexpr size_t MOST_LONG_ONES = 4;
    Lane& lane = exchange->lane;
    if (exchange->bytes.size() + count > lane.longestAnswer) return 0;
    if (lane.bytes + count > lane.longestAnswer * MOST_LONG_ONES) return 0;
    exchange->bytes.append(bytes, count);
    lane.bytes += count;
    return count;
}

int stopIfGivenUp(void* data, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    const Transfer& transfer = *static_cast<Exchange*>(data)->transfer;
    mayRestArrive |= transfer.isGivenUp && !transfer.isCut;
    return transfer.isGivenUp;
}

// Closes a connection. `mayRestArrive` decides what happens to the part of a request that isn't sent yet:
// - false: The part is discarded. Otherwise an old save could arrive after a newer one, and replace its data.
// - true: The system still sends the part, so that a save isn't lost when the program ends.
int closeConnection(void*, curl_socket_t socket) {
    const linger notAtAll{.l_onoff = 1, .l_linger = 0};
    if (!mayRestArrive) setsockopt(socket, SOL_SOCKET, SO_LINGER, &notAtAll, sizeof notAtAll);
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
    // Never use a connection that was already open when a transfer last timed out or was cut (`lastSilence`),
    // because it may be dead. So a connection must be younger than the time that has passed since then.
    // Subtract 2 seconds to be safe, because `secondsNow` and libcurl count only whole seconds.
    const long greatestAge = secondsNow() - lastSilence - 2;
    const bool mayAllBeDead = greatestAge < 1;
    // Open a new connection for a request that must be sent only once: if an old connection breaks, libcurl
    // may send the request again. Urgent requests get a new connection too, because an old one may be dead.
    set(CURLOPT_FRESH_CONNECT, long(transfer.goesOutOnce || transfer.isUrgent || mayAllBeDead));
    set(CURLOPT_MAXLIFETIME_CONN, std::max(greatestAge, 1L)); // 0 would mean that there is no limit
    // After this many idle seconds, don't use a connection again: the device may be in another network.
    const long longestIdle = Transfer::patience / 6;
    set(CURLOPT_MAXAGE_CONN, longestIdle);
    // HTTP 1.1 has only one request at a time on a connection, so closing a connection ends no other request.
    set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    set(CURLOPT_PRIVATE, exchange);
    set(CURLOPT_WRITEFUNCTION, storeReceived);
    set(CURLOPT_WRITEDATA, exchange);
    set(CURLOPT_XFERINFOFUNCTION, stopIfGivenUp);
    set(CURLOPT_XFERINFODATA, exchange);
    set(CURLOPT_CLOSESOCKETFUNCTION, closeConnection);
    set(CURLOPT_NOPROGRESS, 0L);

    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, long(!transfer.goesOutOnce));
    set(CURLOPT_MAXREDIRS, long(MOST_REDIRECTS));
    set(CURLOPT_SSL_VERIFYPEER, 1L);
    set(CURLOPT_SSL_VERIFYHOST, 2L);
    // Use no proxy for this machine's own server, because a proxy can't reach it.
    if (address.starts_with("http://127.")) set(CURLOPT_PROXY, "");

    set(CURLOPT_TCP_NODELAY, 1L);
    set(CURLOPT_CONNECTTIMEOUT, Transfer::patience);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, Transfer::patience);
    set(CURLOPT_NOSIGNAL, 1L);
    // When a transfer is ended while its server's name is still being looked up, don't wait for this look-up,
    // because all other transfers would have to wait too.
    set(CURLOPT_QUICK_EXIT, 1L);
    return request;
}

} // namespace

std::string Transfer::addressForLog() const {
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
    if (!carrier) network().wake();
}

void Transfer::cut() {
    isCut = true;
    // New transfers use only connections that were opened after `lastSilence`, because older ones may be
    // broken. Set it before `end`, because `end` calls `failed`, which may start a new transfer.
    lastSilence = secondsNow();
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
