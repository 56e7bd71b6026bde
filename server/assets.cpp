#include "server/assets.h"

#include "platform/codecs.h"
#include "platform/log.h"
#include "platform/whole_file.h"
#include "server/listener.h"
#include "server/stories/painters.h"
#include "server/stories/plain_file.h"
#include "server/stories/sound_recipe.h"

#include <algorithm>
#include <cstring>

namespace server {

namespace fs = std::filesystem;

namespace {

// The types of files that clients can download from a story's folder. Clients must not get other files,
// because the story's scripts contain its solution.
constexpr struct {
    std::string_view ending, type;
} TYPES[] = {{".png", "image/png"}, {".jpg", "image/jpeg"}, {".jpeg", "image/jpeg"},
             {".ogg", "audio/ogg"}, {".mp3", "audio/mpeg"}, {".wav", "audio/wav"}};

using namespace std::literals;

constexpr struct {
    std::string_view path, png;
} OWN_PICTURES[] = {
#include "own_pictures.inc" // made by pictures.cmake
};

constexpr std::string_view STORIES = "assets/stories/";

// The server stores each picture and sound that it makes, and writes a digest at the end of the file. The
// digest shows later whether the file is damaged, and whether the author has changed `source`, the text from
// which the file was made. This function returns the digest for the picture or sound `made`.
std::string digestOf(const std::string& made, const std::string& source) { return sha1(sha1(source), made); }

// Returns what is stored in `file`, without the digest at its end. Empty if there is no such file, if the
// file is damaged, or if `source` has changed since the file was made.
std::string storedResult(const std::string& source, const fs::path& file) {
    constexpr size_t DIGEST = 40;
    std::string made = plainFile(file).value_or("");
    if (made.size() < DIGEST) return "";
    const std::string digest = made.substr(made.size() - DIGEST);
    made.resize(made.size() - DIGEST);
    if (digestOf(made, source) != digest) made.clear();
    return made;
}

// Returns the file that `path` names in a folder. Empty if the path leads out of the folder, for example
// through a symbolic link.
fs::path fileInside(const fs::path& folder, const fs::path& path) {
    fs::path root = fs::weakly_canonical(folder), file = fs::weakly_canonical(root / path);
    bool isInside = std::mismatch(root.begin(), root.end(), file.begin(), file.end()).first == root.end();
    return isInside ? file : fs::path();
}

// Draws a picture and returns it as a PNG file. If the drawing takes too long, returns the error message
// instead. The caller stores this message like a picture, so that the server doesn't try the same drawing
// again, even after a restart.
std::string pictureOrTooSlow(Painters& painters, const std::string& svg) try {
    return painters.draw(svg);
} catch (const std::runtime_error& mistake) {
    if (mistake.what() != painters.tooSlow) throw;
    return mistake.what();
}

// How many times longer a drawing may take on this server than when the author checks the story. The server's
// machine may be slower than the author's.
constexpr int TIMES_SLOWER = 3;

// The files that the server makes from another file of the story: pictures from SVG files, and sounds from
// recipes.
constexpr struct { std::string_view ending, source; } MADE[] = {{".png", ".svg"}, {".mp3", ".mp3.txt"}};

} // namespace

Assets::Assets(std::string storiesFolder, std::string finishedFolder)
    : storiesFolder(std::move(storiesFolder)),
      finishedFolder(std::move(finishedFolder)),
      painters(TIMES_SLOWER * Painters::mostSeconds) {
    // Go on if the folder can't be created: pictures and sounds are then made again for each request.
    std::error_code ignored;
    // If the folder is new, start some painters, the processes that draw pictures. The hub will soon ask for
    // the covers of several stories at once, and none of them has been drawn yet.
    if (fs::create_directories(this->finishedFolder, ignored)) painters.getReady();
}

std::optional<Asset> Assets::find(const std::string& path) const {
    for (const auto& own : OWN_PICTURES)
        if (own.path == path) return Asset{"image/png", std::string(own.png)};

    if (!path.starts_with(STORIES)) return std::nullopt;
    fs::path file = fileInside(storiesFolder, path.substr(STORIES.size()));
    auto type = std::find_if(std::begin(TYPES), std::end(TYPES),
                             [&](const auto& known) { return known.ending == file.extension(); });
    if (type == std::end(TYPES)) return std::nullopt;
    {
        std::unique_lock turn(readingMutex, std::defer_lock);
        if (type->type.starts_with("audio")) turn.lock();
        if (!Listener::isAwaited()) return std::nullopt;
        if (auto bytes = plainFile(file)) return Asset{std::string(type->type), std::move(*bytes)};
    }

    const fs::path name = file.lexically_relative(fs::weakly_canonical(storiesFolder));
    for (const auto& [ending, source] : MADE)
        if (ending == type->ending)
            if (auto content = plainFile(fileInside(storiesFolder, file.replace_extension(source))))
                return Asset{std::string(type->type), loadOrMake(name, *content)};
    return std::nullopt;
}

std::vector<std::string> Assets::ownPictures(std::string_view beginning) {
    std::vector<std::string> paths;
    for (const auto& own : OWN_PICTURES)
        if (own.path.starts_with(beginning)) paths.emplace_back(own.path);
    return paths;
}

std::string Assets::makeSound(const std::string& recipe) const {
    std::lock_guard turn(makingMutexes[isLong(recipe)]);
    if (!Listener::isAwaited()) throw std::runtime_error(Painters::NOBODY_WAITS);
    return soundOf(recipe);
}

std::string Assets::loadOrMake(const fs::path& name, const std::string& source) const {
    const fs::path kept = finishedFolder / name;
    std::string bytes = storedResult(source, kept);
    // Instead of a picture, the file may contain the message that the drawing took too long. The message
    // names the time limit. If the limit has changed since the message was stored, try the drawing again.
    const bool hadLessTime = bytes.starts_with(Helper::TOO_SLOW) && bytes != painters.tooSlow;
    if (bytes.empty() || hadLessTime) {
        bytes = name.extension() == ".png" ? pictureOrTooSlow(painters, source) : makeSound(source);
        std::error_code ignored;
        fs::create_directories(kept.parent_path(), ignored);
        if (const int why = writeWhole(kept, bytes + digestOf(bytes, source)))
            logLine(kept.string() + " can't be written: " + std::strerror(why) + ".");
    }
    if (bytes == painters.tooSlow) throw std::runtime_error(bytes);
    return bytes;
}

} // namespace server
