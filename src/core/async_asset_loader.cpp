#include "core/async_asset_loader.h"

#include "core/base_server.h"
#include "core/global.h"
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
    Callback whenFetched;
    Callback recipient; // silent when nobody waits any more
};

constexpr int ALL_PIXELS = INT_MAX; // of a picture's pixels

// What is under way, and who waits for it. However many ask for a picture, it is fetched once.
struct PendingPicture {
    double since = Clock::now();
    std::vector<Caller> callers;
    int longerSide = 0;     // how many pixels it needs for the largest box; or ALL
    Ref<Transfer> transfer; // until it has ended
};
std::unordered_map<Text, PendingPicture> pending;

// Pictures that somebody still shows are found here, and so are those asked for last: a list that the player
// opens again has them at once.
std::unordered_map<Text, Weak<Bitmap>> known;
std::deque<Ref<Bitmap>> recent;
constexpr size_t MOST_RECENT_PIXELS = 16 << 20;

// All pixels of a photo take a hundred megabytes, and an inventory shows dozens in small boxes.
struct SmallPhoto {
    Weak<Bitmap> picture;
    int longerSide = 0; // up to which it serves
};
std::unordered_map<Text, SmallPhoto> smallPhotos;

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
    if (bitmap && !isHuge(*bitmap)) keepRecent(bitmap); // a huge one would push out all others
    auto callers = std::move(pending[address].callers);
    pending.erase(address);
    for (const Caller& caller : callers) caller.whenFetched(bitmap);
}

// Only boxes wait for it.
void photoFetched(const Text& address, const Ref<Bitmap>& photo) {
    if (awaitPixels(*photo, {&photoFetched, address, photo})) return;
    const int wanted = pending[address].longerSide;
    Ref<Bitmap> small = photo;
    int longerSide = std::max(photo->width, photo->height);
    for (; longerSide / 2 >= wanted; longerSide /= 2) {
        const auto half = make<Bitmap>(std::max(1, small->width / 2), std::max(1, small->height / 2));
        half->draw(*small, Matrix::scaled(0.5, 0.5));
        small = half;
    }
    smallPhotos[address] = {small, small == photo ? ALL_PIXELS : longerSide};
    keepRecent(small);
    fetched(address, small);
}

void answered(Transfer& transfer) {
    PendingPicture& picture = pending[transfer.address];
    picture.transfer = nullptr;
    Ref<Bitmap> bitmap;
    try {
        bitmap = Bitmap::decode(std::move(transfer.bytes));
    } catch (const std::exception& error) {
        logLine("What " + transfer.place() + " gives is no picture: " + error.what());
    }
    if (bitmap && isHuge(*bitmap) && picture.longerSide != ALL_PIXELS)
        return photoFetched(transfer.address, bitmap);
    if (bitmap) known[transfer.address] = bitmap;
    fetched(transfer.address, bitmap);
}

void failed(Transfer& transfer) { fetched(transfer.address, {}); }

// Some drawings take a minute. Those of a play that was left would hold up the next one's.
void giveUpUnwanted() {
    std::erase_if(pending, [](const auto& underWay) {
        const auto& [address, picture] = underWay;
        const bool isWanted = std::ranges::any_of(
            picture.callers, [](const Caller& caller) { return !caller.recipient.isSilent(); });
        if (isWanted || !picture.transfer) return false;
        picture.transfer->giveUp();
        return true;
    });
}

// Calls with the Bitmap, or with nothing, always as a later event.
void fetch(const Text& address, const Callback& whenFetched, const Callback& recipient,
           int longerSide = ALL_PIXELS) {
    PendingPicture& picture = pending[address];
    picture.longerSide = std::max(picture.longerSide, longerSide);
    picture.callers.push_back({whenFetched, recipient});
    if (picture.callers.size() > 1) return;
    if (Ref<Bitmap> bitmap = known[address]) {
        after(0, {&fetched, address, bitmap});
        return;
    }
    if (pending.size() > Transfer::MOST_PHOTOS) giveUpUnwanted();
    const auto transfer = picture.transfer = make<Transfer>();
    transfer->address = address;
    transfer->isPhoto = longerSide != ALL_PIXELS;
    transfer->answered = {&answered};
    transfer->failed = {&failed};
    transfer->start();
}

// --- one picture for a caller ---

enum class Seen { atOnce, later };

void deliver(const Callback& whenLoaded, bool isStandIn, const Ref<Bitmap>& bitmap) {
    auto picture = make<LoadedPicture>(bitmap);
    picture->isStandIn = isStandIn;
    runGuarded(whenLoaded, picture.get());
}

void pictureFetched(const Callback& whenLoaded, Seen seen, bool isStandIn, const Ref<Bitmap>& found) {
    if (!found && !isStandIn)
        return fetch(AsyncAssetLoader::fileNotFoundURL(), {&pictureFetched, whenLoaded, seen, true},
                     whenLoaded);
    // Whoever waits goes on in any case: the start of play waits for a portrait.
    const Ref<Bitmap> bitmap = found ? found : make<Bitmap>(1, 1);
    const bool isAwaited = seen == Seen::atOnce && isHuge(*bitmap) &&
                           awaitPixels(*bitmap, {&deliver, whenLoaded, isStandIn, bitmap});
    if (!isAwaited) deliver(whenLoaded, isStandIn, bitmap);
}

void load(const Text& path, Seen seen, const Callback& whenLoaded, int longerSide = ALL_PIXELS) {
    if (!whenLoaded) return;
    const bool isAbsent = path.empty();
    const Text address = isAbsent ? AsyncAssetLoader::fileNotFoundURL() : BaseServer::theFileBase + path;
    if (longerSide != ALL_PIXELS) {
        const SmallPhoto& photo = smallPhotos[address];
        if (const Ref<Bitmap> small = photo.picture; small && photo.longerSide >= longerSide) {
            keepRecent(small);
            return void(after(0, {&deliver, whenLoaded, isAbsent, small}));
        }
        // The look or map that keeps a photo as a file would have all its pixels from then on.
        if (const Ref<Bitmap> whole = known[address]; whole && isHuge(*whole)) known.erase(address);
    }
    fetch(address, {&pictureFetched, whenLoaded, seen, isAbsent}, whenLoaded, longerSide);
}

int longerSideIn(double width, double height) {
    if (width <= 0 && height <= 0) return ALL_PIXELS;
    // The window may grow, or come to a denser screen.
    const double pixelsPerUnit = std::max(2.0, Global::stage->factor());
    return int(std::ceil(std::max(width, height) * pixelsPerUnit));
}

// --- the queue ---

// Files end one at a time and in their order, but their bytes are asked for ahead: else each would cost a
// whole round trip.
class Queue : public Object {
public:
    void loadNextAsset();

    std::vector<Text> files; // those that have not ended, the next one last
    size_t unrequested = 0;  // so many of them, from the first on, were not asked for yet
    Callback whenDone;
    Ref<LoadedPictures> pictures = make<LoadedPictures>();

private:
    Text addressAt(size_t place) const { return BaseServer::theFileBase + files[place]; }
    void arrived(size_t place, double requestedAt, bool wasLoaded, const Ref<Bitmap>& picture);
    void giveUp();
    void fileEnded();

    std::map<size_t, Ref<Bitmap>> arrivedByPlace; // by their place in `files`
    size_t newestSent = SIZE_MAX; // of the pictures that the server has sent, the one asked for last
};

Ref<Queue> queue = make<Queue>();
Callback afterEachFile;

void Queue::loadNextAsset() {
    while (unrequested > 0 && files.size() - unrequested < Transfer::MOST_FILES) {
        --unrequested;
        const Text address = addressAt(unrequested);
        const Callback call{this, &Queue::arrived, unrequested, pending[address].since, bool(known[address])};
        fetch(address, call, call);
    }
}

void Queue::arrived(size_t place, double requestedAt, bool wasLoaded, const Ref<Bitmap>& picture) {
    if (place >= files.size() || arrivedByPlace.contains(place)) return; // it was given up
    const size_t next = files.size() - 1;
    const bool wasNextAwaited = !arrivedByPlace.contains(next);
    arrivedByPlace[place] = picture;
    if (picture && !wasLoaded) newestSent = std::min(newestSent, place);
    const bool hasTimedOut = !picture && Clock::now() - requestedAt >= 1000.0 * double(Transfer::patience);
    if (hasTimedOut && place < newestSent) giveUp();
    if (wasNextAwaited && arrivedByPlace.contains(next)) after(0, {this, &Queue::fileEnded});
}

// A file has had its minute, and none that was asked for after it has come: the server is silent. The player
// would sit through another minute for every few files, so all that are not at hand count as failed.
void Queue::giveUp() {
    for (size_t place = 0; place < files.size(); ++place)
        arrivedByPlace.try_emplace(place, known[addressAt(place)]);
    unrequested = 0;
}

// Each file ends in an event of its own, also one that came early.
void Queue::fileEnded() {
    pictures->byPath[files.back()] = arrivedByPlace.extract(files.size() - 1).mapped();
    files.pop_back();
    guarded("Util.AsyncAssetLoader", "loadNextAsset",
            [&] { files.empty() ? std::exchange(whenDone, {})(pictures) : afterEachFile(); });
    if (files.empty() || queue != this) return;
    if (arrivedByPlace.contains(files.size() - 1)) after(0, {this, &Queue::fileEnded});
    loadNextAsset();
}

} // namespace

void AsyncAssetLoader::forgetPictures() {
    known.clear();
    smallPhotos.clear();
    recent.clear();
}

Text AsyncAssetLoader::fileNotFoundURL() {
    return BaseServer::theFileBase + "/assets/system/file_not_found.png";
}

Ref<LoaderSpinner> AsyncAssetLoader::fastLoadAsset(const Text& filePath, double width, double height,
                                                   const Callback& whenLoadedDoThis) {
    load(filePath, Seen::atOnce, whenLoadedDoThis, longerSideIn(width, height));
    auto spinner = make<LoaderSpinner>(width, height);
    spinner->name = "loadSpinner";
    return spinner;
}

void AsyncAssetLoader::loadUnseen(const Text& filePath, const Callback& whenLoadedDoThis) {
    load(filePath, Seen::later, whenLoadedDoThis);
}

void AsyncAssetLoader::multiAssetLoad(std::vector<Text> fileList, const Callback& whenDoneDoThis,
                                      const Callback& onFileLoaded) {
    if (!whenDoneDoThis) return;
    if (fileList.empty()) return runGuarded(whenDoneDoThis, queue->pictures.get());
    queue = make<Queue>();
    queue->files = std::move(fileList);
    queue->unrequested = queue->files.size();
    queue->whenDone = whenDoneDoThis;
    if (onFileLoaded) afterEachFile = onFileLoaded;
    queue->loadNextAsset();
}
