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

// Only these leave a story's folder: its texts hold the solution.
constexpr struct {
    std::string_view ending, type;
} TYPES[] = {{".png", "image/png"}, {".jpg", "image/jpeg"}, {".jpeg", "image/jpeg"},
             {".ogg", "audio/ogg"}, {".mp3", "audio/mpeg"}, {".wav", "audio/wav"}};

using namespace std::literals;

constexpr struct {
    std::string_view path, png;
} OWN_PICTURES[] = {
#include "own_pictures.inc" // see pictures.cmake
};

constexpr std::string_view STORIES = "assets/stories/";

// What is kept ends with a digest, which tells a damaged file, and one whose source has changed since.
// Whoever reads pictures and sounds overlooks it.
std::string digestOf(const std::string& made, const std::string& source) { return sha1(sha1(source), made); }

// Empty when it must be made anew.
std::string keptFrom(const std::string& source, const fs::path& file) {
    constexpr size_t DIGEST = 40;
    std::string made = plainFile(file).value_or("");
    if (made.size() < DIGEST) return "";
    const std::string digest = made.substr(made.size() - DIGEST);
    made.resize(made.size() - DIGEST);
    if (digestOf(made, source) != digest) made.clear();
    return made;
}

// The file that a path names below a folder, or an empty path when it leads out of it, links included.
fs::path fileInside(const fs::path& folder, const fs::path& path) {
    fs::path root = fs::weakly_canonical(folder), file = fs::weakly_canonical(root / path);
    bool isInside = std::mismatch(root.begin(), root.end(), file.begin(), file.end()).first == root.end();
    return isInside ? file : fs::path();
}

// That a drawing is too slow is kept like a picture, or each start would try it again.
std::string pictureOrTooSlow(Painters& painters, const std::string& svg) try {
    return painters.draw(svg);
} catch (const std::runtime_error& mistake) {
    if (mistake.what() != painters.tooSlow) throw;
    return mistake.what();
}

// Earlier versions kept a picture of each state of a drawing, by the drawing's digest.
void removeFormerStates(const fs::path& folder) {
    std::error_code isGone;
    for (fs::directory_iterator kept(folder, isGone), end; kept != end; kept.increment(isGone)) {
        const std::string name = kept->path().stem();
        if (name.size() == 40 && name.find_first_not_of("0123456789abcdef") == name.npos)
            fs::remove(kept->path(), isGone);
    }
}

// So much more than the machine on which its author has checked a story.
constexpr int TIMES_SLOWER = 3;

// What a file of a story may be made from.
constexpr struct { std::string_view ending, source; } MADE[] = {{".png", ".svg"}, {".mp3", ".mp3.txt"}};

} // namespace

Assets::Assets(std::string storiesFolder, std::string keptFolder)
    : storiesFolder(std::move(storiesFolder)),
      keptFolder(std::move(keptFolder)),
      painters(TIMES_SLOWER * Painters::mostSeconds) {
    std::error_code unkept; // without the folder each picture is drawn anew
    // At the first start there is none, and the hub will ask for all covers at once.
    if (fs::create_directories(this->keptFolder, unkept)) painters.getReady();
    removeFormerStates(this->keptFolder);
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
        std::unique_lock turn(reading, std::defer_lock);
        if (type->type.starts_with("audio")) turn.lock();
        if (!Listener::isAwaited()) return std::nullopt;
        if (auto bytes = plainFile(file)) return Asset{std::string(type->type), std::move(*bytes)};
    }

    const fs::path name = file.lexically_relative(fs::weakly_canonical(storiesFolder));
    for (const auto& [ending, source] : MADE)
        if (ending == type->ending)
            if (auto content = plainFile(fileInside(storiesFolder, file.replace_extension(source))))
                return Asset{std::string(type->type), made(name, *content)};
    return std::nullopt;
}

std::vector<std::string> Assets::own(std::string_view beginning) {
    std::vector<std::string> paths;
    for (const auto& own : OWN_PICTURES)
        if (own.path.starts_with(beginning)) paths.emplace_back(own.path);
    return paths;
}

std::string Assets::soundInTurn(const std::string& recipe) const {
    std::lock_guard turn(making[isLong(recipe)]);
    if (!Listener::isAwaited()) throw std::runtime_error(Painters::NOBODY_WAITS);
    return soundOf(recipe);
}

std::string Assets::made(const fs::path& name, const std::string& source) const {
    const fs::path kept = keptFolder / name;
    std::string bytes = keptFrom(source, kept);
    // An earlier version may have refused it.
    const bool hadLessTime = bytes.starts_with(Helper::TOO_SLOW) && bytes != painters.tooSlow;
    if (bytes.empty() || hadLessTime) {
        bytes = name.extension() == ".png" ? pictureOrTooSlow(painters, source) : soundInTurn(source);
        std::error_code unkept;
        fs::create_directories(kept.parent_path(), unkept);
        if (const int why = writeWhole(kept, bytes + digestOf(bytes, source)))
            logLine(kept.string() + " can't be written: " + std::strerror(why) + ".");
    }
    if (bytes == painters.tooSlow) throw std::runtime_error(bytes);
    return bytes;
}

} // namespace server
