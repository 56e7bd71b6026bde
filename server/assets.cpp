#include "server/assets.h"

#include "platform/codecs.h"
#include "platform/log.h"
#include "platform/whole_file.h"
#include "server/stories/painters.h"
#include "server/stories/plain_file.h"
#include "server/stories/sound_recipe.h"

#include <algorithm>
#include <cstring>
#include <filesystem>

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

// What is kept ends with its digest, which tells a damaged file. Whoever reads pictures and sounds overlooks
// it.
constexpr size_t DIGEST = 40;

std::optional<std::string> wholeContentOf(const fs::path& file) {
    auto bytes = plainFile(file);
    if (!bytes || bytes->size() < DIGEST) return std::nullopt;
    const std::string digest = bytes->substr(bytes->size() - DIGEST);
    bytes->resize(bytes->size() - DIGEST);
    return sha1(*bytes) == digest ? std::move(bytes) : std::nullopt;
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
    if (mistake.what() != Helper::TOO_SLOW) throw;
    return mistake.what();
}

// What a file of a story may be made from.
constexpr struct { std::string_view ending, source; } MADE[] = {{".png", ".svg"}, {".mp3", ".mp3.txt"}};

} // namespace

Assets::Assets(std::string storiesFolder, std::string keptFolder)
    : storiesFolder(std::move(storiesFolder)),
      keptFolder(std::move(keptFolder)) {
    std::error_code unkept; // without the folder each picture is drawn anew
    // At the first start there is none, and the hub will ask for all covers at once.
    if (fs::create_directories(this->keptFolder, unkept)) painters.getReady();
}

std::optional<Asset> Assets::find(const std::string& path) const {
    for (const auto& own : OWN_PICTURES)
        if (own.path == path) return Asset{"image/png", std::string(own.png)};

    if (!path.starts_with(STORIES)) return std::nullopt;
    fs::path file = fileInside(storiesFolder, path.substr(STORIES.size()));
    auto type = std::find_if(std::begin(TYPES), std::end(TYPES),
                             [&](const auto& known) { return known.ending == file.extension(); });
    if (type == std::end(TYPES)) return std::nullopt;
    if (auto bytes = plainFile(file)) return Asset{std::string(type->type), std::move(*bytes)};

    for (const auto& [ending, source] : MADE)
        if (ending == type->ending)
            if (auto content = plainFile(fileInside(storiesFolder, file.replace_extension(source))))
                return Asset{std::string(type->type), made(*content, ending)};
    return std::nullopt;
}

std::vector<std::string> Assets::own(std::string_view beginning) {
    std::vector<std::string> paths;
    for (const auto& own : OWN_PICTURES)
        if (own.path.starts_with(beginning)) paths.emplace_back(own.path);
    return paths;
}

// The name comes from the source's content, so that from a changed one the file is made anew.
std::string Assets::made(const std::string& source, std::string_view ending) const {
    const std::string kept = keptFolder + "/" + sha1(source) + std::string(ending);
    std::string bytes = wholeContentOf(kept).value_or("");
    if (bytes.empty()) {
        bytes = ending == ".png" ? pictureOrTooSlow(painters, source) : soundOf(source);
        if (const int why = writeWhole(kept, bytes + sha1(bytes)))
            logLine(kept + " can't be written: " + std::strerror(why) + ".");
    }
    if (bytes == Helper::TOO_SLOW) throw std::runtime_error(bytes);
    return bytes;
}

} // namespace server
