// The functions of `Manuscript` for the files in a story's folder: they read texts, and find and check
// pictures and sounds.
#include "platform/codecs.h"
#include "platform/limits.h"
#include "platform/picture_file.h"
#include "platform/sound_file.h"
#include "platform/thread.h"
#include "server/accounts.h"
#include "server/stories/manuscript.h"
#include "server/stories/plain_file.h"
#include "server/stories/sound_recipe.h"
#include "server/stories/unseen.h"

#include <cmath>
#include <cstdlib>
#include <pugixml.hpp>

namespace server {

namespace {

std::string beginningOf(const std::filesystem::path& path, size_t size) {
    auto bytes = plainFile(path, size);
    if (!bytes) throw std::runtime_error("it can't be read");
    return std::move(*bytes);
}

std::string contentOf(const std::filesystem::path& path) { return beginningOf(path, mostBytesOf(path)); }

int pixelsOf(const std::string& length) {
    char* unit = nullptr;
    const double size = std::strtod(length.c_str(), &unit);
    const bool isInPixels = !*unit || std::string_view(unit).starts_with("px");
    return isInPixels && size >= 1 && size < 1e9 ? int(size) : 0;
}

std::pair<int, int> sizeOfPicture(const std::string& header) {
    const PictureFile picture(header);
    return {picture.width, picture.height};
}

// Returns the width and height of a picture or drawing. Reads only the first 64 KB of the file, or the first
// 4 MB if the size isn't in those 64 KB.
std::pair<int, int> sizeInHeader(const std::filesystem::path& path, size_t headerSize = 1 << 16) {
    // A photo can begin with a small copy of itself, and a drawing with long comments. The size of the
    // picture comes only after that. If it isn't in the first 4 MB, the picture is refused.
    constexpr size_t LARGEST = 1 << 22;
    const bool isLast = headerSize == LARGEST;
    const std::string header = beginningOf(path, headerSize);
    try {
        return path.extension() == ".svg" ? sizeOfSvg(header) : sizeOfPicture(header);
    } catch (const std::runtime_error&) {
        if (isLast) throw;
    }
    return sizeInHeader(path, LARGEST);
}

// Throws std::runtime_error if a picture's file is much larger than its pixels need, because the useless rest
// of the file would only fill the memory.
void refusePadded(size_t fileSize, std::pair<int, int> size) {
    const size_t most =
        Limits::BYTES_BESIDE_PIXELS + Limits::BYTES_OF_PIXEL * size_t(size.first) * size_t(size.second);
    if (fileSize > most)
        throw std::runtime_error("the file has " + std::to_string((fileSize >> 20) + 1) +
                                 " MB, and the limit is " + std::to_string(most >> 20) +
                                 " for so few pixels: save it again, without the extra data");
}

std::pair<int, int> sizeOfWhole(const std::string& bytes) {
    const PictureFile picture(bytes);
    if (!picture.isWhole) throw std::runtime_error("it was cut off");
    std::vector<uint32_t> pixels(size_t(picture.width) * size_t(picture.height));
    picture.decode(pixels.data(), size_t(picture.width));
    return {picture.width, picture.height};
}

} // namespace

std::pair<int, int> sizeOfSvg(const std::string& svg) {
    pugi::xml_document drawing;
    const bool isWhole = drawing.load_buffer(svg.data(), svg.size());
    const pugi::xml_node first = drawing.document_element();
    const std::string_view name = first.name();
    if (name != "svg" && !name.ends_with(":svg")) throw std::runtime_error("it isn't an SVG drawing");
    const int width = pixelsOf(first.attribute("width").value()),
              height = pixelsOf(first.attribute("height").value());
    // Refuse a drawing without a size in pixels. Drawing programs often leave the size out, or write "100%".
    //
    // `sizeInHeader` first passes only the beginning of a long file. The first tag may be cut off there, so
    // that a width of "1080" looks like "10". So also refuse an incomplete drawing with nothing after its
    // first tag. `sizeInHeader` then tries again with a longer part.
    if (!width || !height || (!isWhole && !first.first_child()))
        throw std::runtime_error("a drawing needs a size in pixels: <svg width=\"800\" height=\"600\" ...");
    refuseLarge("a drawing", width, height, Limits::DRAWING_PIXELS);
    return {width, height};
}

std::string fileNameOf(const std::string& name) {
    std::string fileName = scriptNameOf(name);
    for (char& character : fileName)
        character = character == '_' ? '-' : char(std::tolower(static_cast<unsigned char>(character)));
    return fileName;
}

std::string comparableNameOf(const std::string& path) {
    const size_t name = path.rfind('/') + 1;
    std::string letters = inSmallLetters(scriptNameOf(path.substr(name)));
    for (std::string_view sign : {"_", "\"", "[", "]", "–", "—"}) leaveOut(letters, sign);
    if (letters.ends_with("jpeg")) letters.replace(letters.size() - 4, 4, "jpg");
    return inSmallLetters(path.substr(0, name)) + letters;
}

bool isPicture(std::string_view path) {
    return path.ends_with(".png") || path.ends_with(".jpg") || path.ends_with(".jpeg");
}

bool isSound(std::string_view path) {
    return path.ends_with(".mp3") || path.ends_with(".ogg") || path.ends_with(".wav");
}

const Source& Manuscript::source(const std::string& file) {
    Source& source = sources.emplace_back(Source{story.folder + "/" + file, ""});
    if (!files.contains(file)) source.fail(1, "there is no such file");
    auto text = plainFile(folder / file, Limits::TEXT_BYTES + 1);
    if (!text) source.fail(1, "it can't be read");
    if (text->size() > Limits::TEXT_BYTES) source.fail(1, "a text file can have at most 4 MB");
    source.text = std::move(*text);
    if (!isUtf8(source.text)) source.fail(1, "save the text as UTF-8");
    std::erase(source.text, '\r');
    return source;
}

std::string Manuscript::fileOf(const Entry& name) const {
    if (!files.contains(name.text())) name.fail("there is no file " + name.text());
    const auto isShown = [&](const std::string& file) {
        return isPicture(story.pathOf(file)) || isSound(story.pathOf(file));
    };
    if (!isShown(name.text()) && isShown(inSmallLetters(name.text())))
        name.fail("write the extension of " + name.text() + " in lower case");
    if (name.text().find_first_of(" ?#%") != std::string::npos)
        name.fail("a file's name can't contain a space or any of ? # %");
    return story.pathOf(name.text());
}

std::string Manuscript::fileLike(std::string_view inside, const std::string& name,
                                 std::initializer_list<std::string_view> endings) const {
    const std::string stem = std::string(inside) + "/" + fileNameOf(name);
    for (std::string_view ending : endings)
        if (files.contains(stem + std::string(ending))) return stem + std::string(ending);
    for (std::string_view ending : endings) {
        const std::string wanted = stem + std::string(ending);
        const auto [first, last] = filesByComparableName.equal_range(comparableNameOf(wanted));
        for (auto other = first; other != last; ++other)
            if (!belongsToAnother(other->second, name))
                throw Mistake(story.folder + "/" + other->second + ": the file for " + inQuotes(name) +
                              " must be called " + wanted);
    }
    return "";
}

// Returns whether `file` belongs to something other than the thing called `name`. This is the case if:
//
//     - `file` is named after another thing, or after a thing's look, such as "ada-quill-angry.svg"
//     - the author mentions `file` in a Lua file or a translation
bool Manuscript::belongsToAnother(const std::string& file, const std::string& name) const {
    ReadTimeLimit::check();
    auto isLike = [&](const std::string& other) {
        const std::string fileName = fileNameOf(other);
        return fileName != fileNameOf(name) && file.find("/" + fileName + ".") != file.npos;
    };
    auto isOf = [&](const Thing& thing) {
        return isLike(thing.name) || std::ranges::any_of(thing["looks"].fields(), [&](const auto& look) {
                   return isLike(thing.name + " " + look.first);
               });
    };
    auto namesIt = [&](const Source& source) { return source.text.find(file) != file.npos; };
    return std::ranges::any_of(sources, namesIt) || std::ranges::any_of(things, isOf);
}

std::string Manuscript::pictureOf(const Entry& named, const std::string& likeName,
                                  const std::string& otherwise, std::string_view inside) const {
    // Also look for .webp, .gif and .bmp files, to tell the author that the game can't show them.
    const std::string file =
        named ? named.text() : fileLike(inside, likeName, {".svg", ".png", ".jpg", ".webp", ".gif", ".bmp"});
    if (file.empty()) return otherwise;
    const std::string path = named ? fileOf(named) : story.pathOf(file);
    if (!isPicture(path)) named.fail(file + " isn't an .svg, .png or .jpg file");
    sizeOf(file); // throws a `Mistake` if the picture can't be used
    return path;
}

void Manuscript::remarkOnUnusedPictures() {
    for (const std::string& file : files)
        if (file.starts_with("pictures/") && isPicture(story.pathOf(file)) && !readFiles.contains(file) &&
            !belongsToAnother(file, ""))
            remark(story.folder + "/" + file,
                   "nothing uses this picture. Give it the name of the thing that it shows");
}

void Manuscript::refuseTooMuchTogether() const {
    double drawn = 0, decoded = 0, inMemory = 0;
    for (const auto& [file, read] : readFiles) {
        const double pixels = double(read.size.first) * read.size.second;
        const bool isDrawing = file.ends_with(".svg");
        const std::string path = story.pathOf(file);
        if (isDrawing) drawn += pixels;
        if (themesAndIcons.contains(path)) decoded += pixels;
        if (!isDrawing && mapsAndLooks.contains(path)) inMemory += double(file_size(folder / file));
    }
    auto refuse = [](const std::string& what, double sum, const std::string& unit, double most) {
        if (sum > most)
            throw std::runtime_error("its " + what + " have " + digitsOf(std::ceil(sum / 1e6)) + " " + unit +
                                     " in total, and the limit is " + digitsOf(most / 1e6));
    };
    refuse("drawings", drawn, "million pixels", Limits::PIXELS_DRAWN);
    refuse("icons and the pictures of its themes", decoded, "million pixels", Limits::PIXELS_AT_START);
    refuse("PNG and JPEG files of maps and looks", inMemory, "MB", Limits::BYTES_IN_PLAY);
}

std::string Manuscript::fileOfMedia(const Thing& media) const {
    if (media["file"]) return media["file"].text();
    const std::string picture = fileLike("pictures", media.name, {".svg", ".png", ".jpg"});
    return picture.empty() ? fileLike("sounds", media.name, {".mp3.txt", ".mp3", ".ogg", ".wav"}) : picture;
}

std::pair<int, int> Manuscript::sizeOf(const std::string& file) const {
    const auto [read, isNew] = readFiles.try_emplace(file);
    auto& [size, mistake] = read->second;
    const double before = processorSeconds();
    try {
        if (isNew) size = readSize(file);
    } catch (const Mistake& told) {
        mistake = told.what();
    } catch (const std::exception& refusal) {
        mistake = story.folder + "/" + file + ": " + refusal.what();
    }
    // Pictures and sounds are read completely only when an author checks the story. Don't count the time for
    // this towards the story's time limit, which is there to keep the start of the server short.
    if (readsWholeFiles) time.since += processorSeconds() - before;
    if (!mistake.empty()) throw Mistake(mistake);
    return size;
}

std::pair<int, int> Manuscript::readSize(const std::string& file) const {
    if (!files.contains(file)) return {};
    const std::filesystem::path path = folder / file;
    if (file.ends_with(".svg")) {
        if (readsWholeFiles) {
            drawings.at(file).get();
            remarkOnLines(file, unseenIn);
        }
        return sizeInHeader(path);
    }
    if (isPicture(file) && readsWholeFiles) {
        const std::string bytes = contentOf(path);
        if (needsTurning(bytes))
            remark(story.folder + "/" + file,
                   "players see this photo rotated, the way the camera was held: save it upright");
        return sizeOfWhole(bytes);
    }
    if (isPicture(file)) {
        const auto size = sizeInHeader(path);
        refusePadded(file_size(path), size);
        return size;
    }
    if (file.ends_with(".mp3.txt") && readsWholeFiles) {
        // Make the remarks for the author first, because `soundOf` may throw.
        remarkOnLines(file, overlookedIn);
        soundOf(contentOf(path));
    }
    if (isSound(file))
        readsWholeFiles ? void(SoundFile(contentOf(path)))
                        : SoundFile::refuseOtherFormats(beginningOf(path, 99));
    return {};
}

void Manuscript::remarkOnLines(const std::string& file,
                               std::multimap<int, std::string> (*remarksIn)(const std::string& text)) const {
    for (const auto& [line, words] : remarksIn(contentOf(folder / file)))
        remark(story.folder + "/" + file + ":" + std::to_string(line), words);
}

void Manuscript::readWholeFiles() {
    readsWholeFiles = true;
    auto named = std::exchange(readFiles, {});
    std::erase_if(named, [](const auto& file) { return !file.second.mistake.empty(); });
    for (const auto& [file, read] : named)
        if (file.ends_with(".svg"))
            drawings[file] = beginWork([this, path = folder / file] { painters.draw(contentOf(path)); });
    for (const auto& [file, read] : named) attempt([&] { sizeOf(file); });
}

} // namespace server
