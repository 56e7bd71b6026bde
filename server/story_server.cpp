#include "server/story_server.h"

#include "platform/log.h"
#include "server/assets.h"
#include "server/calls/calls.h"
#include "server/cipher.h"
#include "server/facebook.h"
#include "server/listener.h"
#include "server/order_page.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sys/file.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

namespace server {

namespace {

const std::string BASE = "/server/", VERSION_FOLDER = "v2018082501/";

std::string pathInside(const std::string& folder, const std::string& path) {
    return path.starts_with(folder) ? path.substr(folder.size()) : "";
}

// Creates the folder for the server's data if it doesn't exist yet. Only the user who runs the server can
// open the new folder. Returns `folder`.
const std::string& createDataFolder(const std::string& folder) {
    const auto path = std::filesystem::absolute(folder + "/").lexically_normal();
    std::filesystem::create_directories(path.parent_path().parent_path());
    if (mkdir(folder.c_str(), 0700) != 0 && errno != EEXIST)
        throw std::runtime_error(folder + " can't be made: " + std::strerror(errno) + ".");
    return folder;
}

// Makes servers with the same data folder start one after another. The first one creates files in the folder,
// and the others then read them.
struct StartLock {
    explicit StartLock(const std::string& folder) : handle(open(folder.c_str(), O_RDONLY | O_CLOEXEC)) {
        flock(handle, LOCK_EX);
    }
    ~StartLock() { close(handle); }
    int handle;
};

void send(HttpResponse& response, const FormVariables& variables) {
    const bool isCompressed = isDocument(variables);
    response.type = isCompressed ? "application/octet-stream" : "application/x-www-form-urlencoded";
    response.body = isCompressed ? deflateRaw(variables[0].second) : formEncode(variables);
}

// Tells the server how to answer a certain call in a test. If nothing is set, the server answers as usual.
//
//     fails       answer with the HTTP status 500, and don't do what the call asks for
//     waits       do what the call asks for, but keep the answer back until `waits` is false again
//     variables   answer with these variables, and don't do what the call asks for
struct WantedAnswer {
    bool fails = false, waits = false;
    std::optional<FormVariables> variables;
};

} // namespace

struct StoryServer::Impl {
    explicit Impl(const Options& options);
    ~Impl();

    void call(const HttpRequest& http, HttpResponse& response);
    void sendAsset(const HttpRequest& http, HttpResponse& response);
    void sendOrderPage(const HttpRequest& http, HttpResponse& response);
    std::string address() const { return "http://127.0.0.1:" + std::to_string(listener.port) + BASE; }
    WantedAnswer recordRequest(const std::string& operation, const FormVariables& variables = {});
    void setWantedAnswer(const std::string& operation, WantedAnswer wanted);

    Options options;
    Cipher cipher;
    Database database;
    Tables tables;
    Assets assets;
    std::mutex databaseMutex;

    // `mutex` protects the fields from here to `wantedAnswersChanged`, because several threads use them.
    std::mutex mutex;
    std::ofstream log;
    std::vector<std::string> received;
    // The variables of all requests, grouped by the requested operation.
    std::map<std::string, std::vector<std::map<std::string, std::string>>> requests;
    std::map<std::string, WantedAnswer> wantedAnswers;
    std::condition_variable wantedAnswersChanged;

    Listener listener;
};

StoryServer::Impl::Impl(const Options& wanted)
    : options(wanted),
      cipher(loadOrCreateCipher(options.dataFolder + "/cipher")),
      database(options.dataFolder + "/server.db"),
      tables(readStories(options.storiesFolder, database), database),
      assets(options.storiesFolder, options.dataFolder + "/pictures") {
    if (!options.cipherKey.empty()) cipher.key = options.cipherKey;
    if (options.shiftTable != std::array<int, 4>{}) cipher.shifts = options.shiftTable;
    if (fromHex(cipher.key).size() != 56) throw std::runtime_error("The cipher key has not 112 digits.");
    if (!options.requestLog.empty()) {
        log.open(options.requestLog, std::ios::app);
        if (!log) throw std::runtime_error(options.requestLog + " cannot be written.");
    }

    listener.start(options.port, [this](const HttpRequest& http, HttpResponse& response) {
        std::this_thread::sleep_for(options.delay);
        if (http.path.starts_with(BASE + ORDER_PAGES))
            sendOrderPage(http, response);
        else if (http.method == "POST")
            call(http, response);
        else
            sendAsset(http, response);
    });
}

StoryServer::Impl::~Impl() {
    {
        std::lock_guard lock(mutex);
        wantedAnswers.clear();
        wantedAnswersChanged.notify_all();
    }
    assets.end();
    listener.end();
}

void StoryServer::Impl::call(const HttpRequest& http, HttpResponse& response) {
    Request request{database, tables,   "127.0.0.1", pathInside(BASE + VERSION_FOLDER, http.path),
                    {},       address()};
    try {
        request.variables = readRequest(http.body, cipher, options.cipherEnabled);
    } catch (const std::exception&) {
        recordRequest("unreadable");
        return send(response, {{"result", "0"}, {"message", "The server cannot read this request."}});
    }

    // Encode the name, so that it always stays on one line of the log.
    std::string operation = uriEncode(request["systemCall"]);
    WantedAnswer wanted = recordRequest(operation, request.variables);
    if (wanted.fails) {
        response.status = 500;
        return;
    }
    if (!wanted.variables) {
        // Ask Facebook before the database is locked, so that other calls don't have to wait for its answer.
        if (const std::string token = request["facebookToken"];
            !token.empty() && !options.facebookAppID.empty())
            request.facebookID = facebookIDOf(token, options.facebookAppID, options.facebookGraph);
        std::lock_guard lock(databaseMutex);
        wanted.variables = answerTo(request, allOperations());
    }
    send(response, *wanted.variables);
    if (wanted.waits) {
        std::unique_lock lock(mutex);
        wantedAnswersChanged.wait(lock, [&] { return !wantedAnswers[operation].waits; });
    }
}

// Writes the operation's name to the log, if there is a log. Stores the request for tests if `keepsRequests`
// is set. Returns how a test wants the request to be answered.
WantedAnswer StoryServer::Impl::recordRequest(const std::string& operation, const FormVariables& variables) {
    std::lock_guard lock(mutex);
    if (options.keepsRequests) {
        received.push_back(operation);
        requests[operation].emplace_back(variables.begin(), variables.end());
    }
    if (log.is_open()) log << operation << std::endl;
    auto wanted = wantedAnswers.find(operation);
    return wanted == wantedAnswers.end() ? WantedAnswer() : wanted->second;
}

void StoryServer::Impl::setWantedAnswer(const std::string& operation, WantedAnswer wanted) {
    std::lock_guard lock(mutex);
    wantedAnswers[operation] = std::move(wanted);
    wantedAnswersChanged.notify_all();
}

// Sends a picture or a sound. Its address has two slashes after "/server", because the server's address ends
// with a slash, and the game appends a path that begins with one.
void StoryServer::Impl::sendAsset(const HttpRequest& http, HttpResponse& response) {
    try {
        if (auto asset = assets.find(pathInside(BASE + "/", http.path))) {
            response.body = std::move(asset->bytes);
            response.type = asset->type;
        } else {
            response.status = 404;
        }
    } catch (const std::exception& failure) {
        if (Listener::isAwaited()) logLine(http.path + ": " + failure.what());
        response.status = 500;
    }
}

void StoryServer::Impl::sendOrderPage(const HttpRequest& http, HttpResponse& response) {
    std::lock_guard lock(databaseMutex);
    if (auto page = orderPage(database, pathInside(BASE + ORDER_PAGES, http.path), http.body)) {
        response.headers = {{"Cache-Control", "no-store"}};
        response.type = "text/html; charset=utf-8";
        response.body = std::move(*page);
    } else {
        response.status = 404;
    }
}

StoryServer::StoryServer(const Options& options) {
    StartLock lock(createDataFolder(options.dataFolder));
    impl = std::make_unique<Impl>(options);
}
StoryServer::~StoryServer() = default;

std::string StoryServer::address() const { return impl->address(); }
const std::string& StoryServer::cipherKey() const { return impl->cipher.key; }
const std::array<int, 4>& StoryServer::shiftTable() const { return impl->cipher.shifts; }

std::vector<std::string> StoryServer::received() const {
    std::lock_guard lock(impl->mutex);
    return impl->received;
}
std::vector<std::map<std::string, std::string>> StoryServer::requests(const std::string& operation) const {
    std::lock_guard lock(impl->mutex);
    return impl->requests[operation];
}
void StoryServer::fail(const std::string& operation) { impl->setWantedAnswer(operation, {.fails = true}); }
void StoryServer::hold(const std::string& operation) { impl->setWantedAnswer(operation, {.waits = true}); }
void StoryServer::release(const std::string& operation) { impl->setWantedAnswer(operation, {}); }
void StoryServer::answerWith(const std::string& operation, FormVariables variables) {
    impl->setWantedAnswer(operation, {.variables = std::move(variables)});
}

} // namespace server
