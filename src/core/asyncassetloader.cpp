#include "core/asyncassetloader.h"

#include "core/baseserver.h"
#include "core/report.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "platform/timer.h"

#include <deque>

namespace {

// --- one picture by its address ---

// Who waits for what is under way. However many ask for a picture, it is fetched once.
std::unordered_map<Text, std::vector<Call>> waiting;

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
    auto callers = std::move(waiting[address]);
    waiting.erase(address);
    for (const Call& caller : callers) caller(bitmap);
}

void answered(Transfer& transfer) {
    Ref<Bitmap> bitmap;
    try {
        bitmap = Bitmap::decode(std::move(transfer.bytes));
    } catch (const std::exception& error) {
        logLine("What " + transfer.place() + " gives is no picture: " + error.what());
    }
    fetched(transfer.address, bitmap);
}

void failed(Transfer& transfer) { fetched(transfer.address, {}); }

// Calls with the Bitmap, or with nothing, always as a later event.
void fetch(const Text& address, const Call& caller) {
    auto& callers = waiting[address];
    callers.push_back(caller);
    if (callers.size() > 1) return;
    if (Ref<Bitmap> bitmap = known[address]) {
        after(0, {&fetched, address, bitmap});
        return;
    }
    auto transfer = make<Transfer>();
    transfer->address = address;
    transfer->answered = {&answered};
    transfer->failed = {&failed};
    transfer->start();
}

// --- one picture for a caller ---

void pictureFetched(const Call& whenLoaded, bool isStandIn, const Ref<Bitmap>& bitmap) {
    if (!bitmap && !isStandIn)
        return fetch(AsyncAssetLoader::fileNotFoundURL(), {&pictureFetched, whenLoaded, true});
    // Whoever waits goes on in any case: the start of play waits for a portrait.
    auto picture = make<LoadedPicture>(bitmap ? bitmap : make<Bitmap>(1, 1));
    picture->isStandIn = isStandIn;
    runGuarded(whenLoaded, picture.get());
}

// --- the queue ---

class Queue : public Object {
public:
    void loadNextAsset() { fetch(BaseServer::theFileBase + files.back(), {this, &Queue::fileEnded}); }
    void fileEnded(const Ref<Bitmap>& picture);

    std::vector<Text> files;
    Call whenDone;
    Ref<LoadedPictures> pictures = make<LoadedPictures>();
};

Ref<Queue> queue = make<Queue>();
Call afterEachFile;

void Queue::fileEnded(const Ref<Bitmap>& picture) {
    pictures->byPath[files.back()] = picture;
    files.pop_back();
    bool isDone = files.empty();
    guarded("Util.AsyncAssetLoader", "loadNextAsset",
            [&] { isDone ? std::exchange(whenDone, {})(pictures) : afterEachFile(); });
    if (!isDone) loadNextAsset();
}

} // namespace

Text AsyncAssetLoader::fileNotFoundURL() {
    return BaseServer::theFileBase + "/assets/system/file_not_found.png";
}

Ref<LoaderSpinner> AsyncAssetLoader::fastLoadAsset(const Text& filePath, double width, double height,
                                                   const Call& whenLoadedDoThis) {
    if (whenLoadedDoThis) {
        bool isAbsent = filePath.empty();
        fetch(isAbsent ? fileNotFoundURL() : BaseServer::theFileBase + filePath,
              {&pictureFetched, whenLoadedDoThis, isAbsent});
    }
    auto spinner = make<LoaderSpinner>(width, height);
    spinner->name = "loadSpinner";
    return spinner;
}

void AsyncAssetLoader::multiAssetLoad(std::vector<Text> fileList, const Call& whenDoneDoThis,
                                      const Call& onFileLoaded) {
    if (!whenDoneDoThis) return;
    if (fileList.empty()) return runGuarded(whenDoneDoThis, queue->pictures.get());
    queue = make<Queue>();
    queue->files = std::move(fileList);
    queue->whenDone = whenDoneDoThis;
    if (onFileLoaded) afterEachFile = onFileLoaded;
    queue->loadNextAsset();
}
