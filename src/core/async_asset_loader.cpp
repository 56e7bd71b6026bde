#include "core/async_asset_loader.h"

#include "core/base_server.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/await_pixels.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "platform/timer.h"

#include <climits>
#include <deque>
#include <map>

namespace {

// --- one picture by its address ---

struct Caller {
    Callback whenFetched; // the loader's own next step, such as `pictureFetched`
    // A copy of the callback that gets the picture in the end. `giveUpUnwanted` uses the copy to check
    // whether the callback has expired, for example because the caller's screen was closed. Never run the
    // copy: `whenFetched` leads to the same callback, which would then run twice.
    Callback recipient;
};

constexpr int ALL_PIXELS = INT_MAX; // the `longerSide` of a picture that isn't scaled down

// A picture that is being loaded. Several callers can wait for it, but it is requested only once.
struct PendingPicture {
    double since = Clock::now();
    std::vector<Caller> callers;
    // The size that the callers need: the longer side of their largest box, in pixels, or ALL_PIXELS.
    int longerSide = 0;
    Ref<Transfer> transfer; // empty if no transfer is running
};
std::unordered_map<Text, PendingPicture> pending;

// Finds a loaded picture by its address, but doesn't keep the picture in memory. Large photos for small boxes
// are usually in `smallPhotos` instead.
std::unordered_map<Text, Weak<Bitmap>> known;
// Keeps the latest pictures in memory, so that a screen that is opened again shows them at once. Very large
// pictures are usually left out, because they would push out the others.
std::deque<Ref<Bitmap>> recent;
constexpr size_t MOST_RECENT_PIXELS = 16 << 20;

// A large photo, usually scaled down for small boxes. This saves memory, because a photo can take a hundred
// megabytes in its full size, and an inventory can show dozens of photos.
struct SmallPhoto {
    Weak<Bitmap> picture;
    // The picture is sharp enough for a box whose longer side has at most this many pixels.
    int longerSide = 0;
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

// Gives a picture to all callers that wait for it. `bitmap` is empty if the picture couldn't be loaded.
void fetched(const Text& address, const Ref<Bitmap>& bitmap) {
    if (bitmap && !isHuge(*bitmap)) keepRecent(bitmap); // huge pictures would push out the others
    auto callers = std::move(pending[address].callers);
    pending.erase(address);
    for (const Caller& caller : callers) caller.whenFetched(bitmap);
}

// Scales a large photo down, but not below the size that the waiting callers need. If the photo isn't decoded
// yet, another thread decodes it, and then this function runs again.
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
        logLine("What " + transfer.addressForLog() + " gives is no picture: " + error.what());
    }
    if (bitmap && isHuge(*bitmap) && picture.longerSide != ALL_PIXELS)
        return photoFetched(transfer.address, bitmap);
    if (bitmap) known[transfer.address] = bitmap;
    fetched(transfer.address, bitmap);
}

void failed(Transfer& transfer) { fetched(transfer.address, {}); }

// Cancels the transfers of pictures that nobody waits for any more, such as those of a play that the player
// has left. These transfers would delay the pictures of the next play.
void giveUpUnwanted() {
    std::erase_if(pending, [](const auto& entry) {
        const auto& [address, picture] = entry;
        const bool isWanted = std::ranges::any_of(
            picture.callers, [](const Caller& caller) { return !caller.recipient.isExpired(); });
        if (isWanted || !picture.transfer) return false;
        picture.transfer->giveUp();
        return true;
    });
}

// Loads a picture, and then calls `whenFetched` with its Bitmap, or with nothing if the picture couldn't be
// loaded. `whenFetched` never runs before `fetch` has returned. It may not run at all if `recipient` expires,
// because the transfer can then be cancelled.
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
    // If even the server's "not found" picture can't be loaded, use an empty picture. Some callers can't go
    // on without a picture: for example, the start of a play waits for a portrait.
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
        // If a large photo is already loaded in its full size, for example for a map, forget that Bitmap.
        // `fetch` then loads the photo again, and usually scales it down. Otherwise this caller would keep
        // the large Bitmap in memory.
        if (const Ref<Bitmap> whole = known[address]; whole && isHuge(*whole)) known.erase(address);
    }
    fetch(address, {&pictureFetched, whenLoaded, seen, isAbsent}, whenLoaded, longerSide);
}

int longerSideIn(double width, double height) {
    if (width <= 0 && height <= 0) return ALL_PIXELS;
    // Load at least two pixels for each of the stage's units, even if the screen now shows fewer. The window
    // may grow, or move to a screen with a higher resolution.
    const double pixelsPerUnit = std::max(2.0, Global::stage->factor());
    return int(std::ceil(std::max(width, height) * pixelsPerUnit));
}

// --- the queue ---

// Loads the pictures of one call of `multiAssetLoad`, several of them at the same time.
class Queue : public Object {
public:
    void loadNextAsset();

    // The paths whose pictures aren't in `pictures` yet. The pictures are moved to `pictures` in a fixed
    // order, from the last path to the first, and each path is then removed. A picture that arrives too early
    // for this order waits in `arrivedByPlace`.
    std::vector<Text> files;
    size_t unrequested = 0; // how many files at the beginning of `files` aren't requested yet
    Callback whenDone;
    Ref<LoadedPictures> pictures = make<LoadedPictures>();

private:
    Text addressAt(size_t place) const { return BaseServer::theFileBase + files[place]; }
    void arrived(size_t place, double requestedAt, bool wasLoaded, const Ref<Bitmap>& picture);
    void giveUp();
    void fileEnded();

    std::map<size_t, Ref<Bitmap>> arrivedByPlace; // by the index in `files`; an empty Ref if loading failed
    // Returns whether the server has sent any picture that was requested after the file `files[place]`. If
    // so, the server probably still works, even if `files[place]` itself is lost.
    //
    // The files are requested from the last to the first, so a later request has a lower index.
    bool hasAnsweredLaterRequest(size_t place) const { return lowestSent < place; }
    size_t lowestSent = SIZE_MAX; // the lowest index in `files` whose picture the server has sent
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
    if (place >= files.size() || arrivedByPlace.contains(place)) return; // too late: `giveUp` has run
    const size_t next = files.size() - 1;
    const bool wasNextAwaited = !arrivedByPlace.contains(next);
    arrivedByPlace[place] = picture;
    if (picture && !wasLoaded) lowestSent = std::min(lowestSent, place);
    const bool hasTimedOut = !picture && Clock::now() - requestedAt >= 1000.0 * double(Transfer::patience);
    // If the server has answered later requests, only this file is lost. Otherwise the server has probably
    // stopped answering.
    if (hasTimedOut && !hasAnsweredLaterRequest(place)) giveUp();
    if (wasNextAwaited && arrivedByPlace.contains(next)) after(0, {this, &Queue::fileEnded});
}

// Stops waiting for the pictures that haven't arrived, because the server has probably stopped answering. If
// `known` still has such a picture from an earlier request, uses that. The others count as failed.
void Queue::giveUp() {
    for (size_t place = 0; place < files.size(); ++place)
        arrivedByPlace.try_emplace(place, known[addressAt(place)]);
    unrequested = 0;
}

// Removes the last path from `files`, and stores its picture in `pictures`. Then runs `afterEachFile`, or
// `whenDone` if no path is left. Call this only when the picture has arrived or couldn't be loaded.
//
// If the next picture has also arrived or failed already, this function runs again as a new event, so that
// the game can handle other events in between.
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
