#include "core/async_asset_loader.h"

#include "core/base_server.h"
#include "core/report.h"
#include "platform/await_pixels.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "platform/timer.h"

#include <deque>
#include <map>

namespace {

// --- one picture by its address ---

struct Caller {
    Call whenFetched;
    Call inTheEnd; // silent when nobody waits any more
};

// What is under way, and who waits for it. However many ask for a picture, it is fetched once.
struct UnderWay {
    double since = Clock::now();
    std::vector<Caller> callers;
    Ref<Transfer> transfer; // until it has ended
};
std::unordered_map<Text, UnderWay> waiting;

// Pictures that somebody still shows are found here, and so are those asked for last: a list that the player
// opens again has them at once.
std::unordered_map<Text, Weak<Bitmap>> known;
std::deque<Ref<Bitmap>> recent;
constexpr size_t MOST_RECENT_PIXELS = 16 << 20;

void keepRecent(const Ref<Bitmap>& picture) {
    std::erase(recent, picture);
    recent.push_front(picture);
    size_t pixels = 0, count = 0;
    for (; count < recent.size() && pixels <= MOST_RECENT_PIXELS; ++count)
        pixels += size_t(recent[count]->width) * size_t(recent[count]->height);
    recent.resize(count);
}

// Without a bitmap the picture could not be had.
void fetched(const Text& address, const Ref<Bitmap>& bitmap) {
    if (bitmap) {
        known[address] = bitmap;
        keepRecent(bitmap);
    }
    auto callers = std::move(waiting[address].callers);
    waiting.erase(address);
    for (const Caller& caller : callers) caller.whenFetched(bitmap);
}

void answered(Transfer& transfer) {
    waiting[transfer.address].transfer = nullptr;
    Ref<Bitmap> bitmap;
    try {
        bitmap = Bitmap::decode(std::move(transfer.bytes));
    } catch (const std::exception& error) {
        logLine("What " + transfer.place() + " gives is no picture: " + error.what());
    }
    fetched(transfer.address, bitmap);
}

void failed(Transfer& transfer) { fetched(transfer.address, {}); }

// Some drawings take a minute. Those of a play that was left would hold up the next one's.
void giveUpUnwanted() {
    std::erase_if(waiting, [](const auto& underWay) {
        const auto& [address, picture] = underWay;
        const bool isWanted = std::ranges::any_of(
            picture.callers, [](const Caller& caller) { return !caller.inTheEnd.isSilent(); });
        if (isWanted || !picture.transfer) return false;
        picture.transfer->giveUp();
        return true;
    });
}

// Calls with the Bitmap, or with nothing, always as a later event.
void fetch(const Text& address, const Call& whenFetched, const Call& inTheEnd) {
    UnderWay& picture = waiting[address];
    picture.callers.push_back({whenFetched, inTheEnd});
    if (picture.callers.size() > 1) return;
    if (Ref<Bitmap> bitmap = known[address]) {
        after(0, {&fetched, address, bitmap});
        return;
    }
    if (waiting.size() > Transfer::MOST_FILES) giveUpUnwanted();
    const auto transfer = picture.transfer = make<Transfer>();
    transfer->address = address;
    transfer->answered = {&answered};
    transfer->failed = {&failed};
    transfer->start();
}

// --- one picture for a caller ---

enum class Seen { atOnce, later };

void hand(const Call& whenLoaded, bool isStandIn, const Ref<Bitmap>& bitmap) {
    auto picture = make<LoadedPicture>(bitmap);
    picture->isStandIn = isStandIn;
    runGuarded(whenLoaded, picture.get());
}

void pictureFetched(const Call& whenLoaded, Seen seen, bool isStandIn, const Ref<Bitmap>& found) {
    if (!found && !isStandIn)
        return fetch(AsyncAssetLoader::fileNotFoundURL(), {&pictureFetched, whenLoaded, seen, true},
                     whenLoaded);
    // Whoever waits goes on in any case: the start of play waits for a portrait.
    const Ref<Bitmap> bitmap = found ? found : make<Bitmap>(1, 1);
    const bool isAwaited = seen == Seen::atOnce && isHuge(*bitmap) &&
                           awaitPixels(*bitmap, {&hand, whenLoaded, isStandIn, bitmap});
    if (!isAwaited) hand(whenLoaded, isStandIn, bitmap);
}

void load(const Text& path, Seen seen, const Call& whenLoaded) {
    if (!whenLoaded) return;
    const bool isAbsent = path.empty();
    fetch(isAbsent ? AsyncAssetLoader::fileNotFoundURL() : BaseServer::theFileBase + path,
          {&pictureFetched, whenLoaded, seen, isAbsent}, whenLoaded);
}

// --- the queue ---

// Files end one at a time and in their order, but their bytes are asked for ahead: else each would cost a
// whole round trip.
class Queue : public Object {
public:
    void loadNextAsset();

    std::vector<Text> files; // those that have not ended, the next one last
    size_t unasked = 0;      // so many of them, from the first on, were not asked for yet
    Call whenDone;
    Ref<LoadedPictures> pictures = make<LoadedPictures>();

private:
    Text addressAt(size_t place) const { return BaseServer::theFileBase + files[place]; }
    void arrived(size_t place, double askedAt, bool wasAtHand, const Ref<Bitmap>& picture);
    void giveUp();
    void fileEnded();

    std::map<size_t, Ref<Bitmap>> early; // by their place in `files`
    size_t newestSent = SIZE_MAX;        // of the pictures that the server has sent, the one asked for last
};

Ref<Queue> queue = make<Queue>();
Call afterEachFile;

void Queue::loadNextAsset() {
    while (unasked > 0 && files.size() - unasked < Transfer::MOST_FILES) {
        --unasked;
        const Text address = addressAt(unasked);
        const Call call{this, &Queue::arrived, unasked, waiting[address].since, bool(known[address])};
        fetch(address, call, call);
    }
}

void Queue::arrived(size_t place, double askedAt, bool wasAtHand, const Ref<Bitmap>& picture) {
    if (place >= files.size() || early.contains(place)) return; // it was given up
    const size_t next = files.size() - 1;
    const bool wasNextAwaited = !early.contains(next);
    early[place] = picture;
    if (picture && !wasAtHand) newestSent = std::min(newestSent, place);
    const bool hasTimedOut = !picture && Clock::now() - askedAt >= 1000.0 * double(Transfer::patience);
    if (hasTimedOut && place < newestSent) giveUp();
    if (wasNextAwaited && early.contains(next)) after(0, {this, &Queue::fileEnded});
}

// A file has had its minute, and none that was asked for after it has come: the server is silent. The player
// would sit through another minute for every few files, so all that are not at hand count as failed.
void Queue::giveUp() {
    for (size_t place = 0; place < files.size(); ++place) early.try_emplace(place, known[addressAt(place)]);
    unasked = 0;
}

// Each file ends in an event of its own, also one that came early.
void Queue::fileEnded() {
    pictures->byPath[files.back()] = early.extract(files.size() - 1).mapped();
    files.pop_back();
    guarded("Util.AsyncAssetLoader", "loadNextAsset",
            [&] { files.empty() ? std::exchange(whenDone, {})(pictures) : afterEachFile(); });
    if (files.empty() || queue != this) return;
    if (early.contains(files.size() - 1)) after(0, {this, &Queue::fileEnded});
    loadNextAsset();
}

} // namespace

void AsyncAssetLoader::forgetPictures() {
    known.clear();
    recent.clear();
}

Text AsyncAssetLoader::fileNotFoundURL() {
    return BaseServer::theFileBase + "/assets/system/file_not_found.png";
}

Ref<LoaderSpinner> AsyncAssetLoader::fastLoadAsset(const Text& filePath, double width, double height,
                                                   const Call& whenLoadedDoThis) {
    load(filePath, Seen::atOnce, whenLoadedDoThis);
    auto spinner = make<LoaderSpinner>(width, height);
    spinner->name = "loadSpinner";
    return spinner;
}

void AsyncAssetLoader::loadUnseen(const Text& filePath, const Call& whenLoadedDoThis) {
    load(filePath, Seen::later, whenLoadedDoThis);
}

void AsyncAssetLoader::multiAssetLoad(std::vector<Text> fileList, const Call& whenDoneDoThis,
                                      const Call& onFileLoaded) {
    if (!whenDoneDoThis) return;
    if (fileList.empty()) return runGuarded(whenDoneDoThis, queue->pictures.get());
    queue = make<Queue>();
    queue->files = std::move(fileList);
    queue->unasked = queue->files.size();
    queue->whenDone = whenDoneDoThis;
    if (onFileLoaded) afterEachFile = onFileLoaded;
    queue->loadNextAsset();
}
