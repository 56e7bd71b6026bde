// The files of a story's folder: texts to read, pictures and sounds to name.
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

// Of a beginning, too, if it reaches behind the first tag.
std::pair<int, int> sizeOfSvg(const std::string& svg) {
    pugi::xml_document drawing;
    const bool isWhole = drawing.load_buffer(svg.data(), svg.size());
    const pugi::xml_node first = drawing.document_element();
    if (!isWhole && !first.first_child()) return {};
    return {pixelsOf(first.attribute("width").value()), pixelsOf(first.attribute("height").value())};
}

std::pair<int, int> sizeOfPicture(const std::string& header) {
    const PictureFile picture(header);
    return {picture.width, picture.height};
}

// Of a picture's beginning, whatever its kind. Most tell their size at once.
std::pair<int, int> sizeInHeader(const std::filesystem::path& path, size_t headerSize = 1 << 16) {
    constexpr size_t LARGEST = 1 << 22; // a photo may begin with a copy of itself, a drawing with remarks
    const bool isLast = headerSize == LARGEST;
    const std::string header = beginningOf(path, headerSize);
    try {
        const auto [width, height] = path.extension() == ".svg" ? sizeOfSvg(header) : sizeOfPicture(header);
        if (isLast || (width && height)) return {width, height};
    } catch (const std::runtime_error&) {
        if (isLast) throw;
    }
    return sizeInHeader(path, LARGEST);
}

std::pair<int, int> sizeOfWhole(const std::string& bytes) {
    const PictureFile picture(bytes);
    if (!picture.isWhole) throw std::runtime_error("it was cut off");
    std::vector<uint32_t> pixels(size_t(picture.width) * size_t(picture.height));
    picture.decode(pixels.data(), size_t(picture.width));
    return {picture.width, picture.height};
}

} // namespace

std::string fileNameOf(const std::string& name) {
    std::string fileName = scriptNameOf(name);
    for (char& character : fileName)
        character = character == '_' ? '-' : char(std::tolower(static_cast<unsigned char>(character)));
    return fileName;
}

std::string lettersOf(const std::string& path) {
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
    if (text->size() > Limits::TEXT_BYTES) source.fail(1, "a text has at most 4 MB");
    source.text = std::move(*text);
    if (!isUtf8(source.text)) source.fail(1, "save the text as UTF-8");
    std::erase(source.text, '\r');
    return source;
}

std::vector<std::string> Manuscript::allLua() const {
    std::vector<std::string> texts;
    for (const std::string& file : files)
        if (file.ends_with(".lua")) texts.push_back(plainFile(folder / file).value_or(""));
    return texts;
}

std::string Manuscript::fileOf(const Entry& name) const {
    if (!files.contains(name.text())) name.fail("there is no file " + name.text());
    if (name.text().find_first_of(" ?#%") != std::string::npos)
        name.fail("a file's name is part of an address, and has no blank and none of ? # %");
    return story.pathOf(name.text());
}

std::string Manuscript::fileLike(std::string_view inside, const std::string& name,
                                 std::initializer_list<std::string_view> endings) const {
    const std::string stem = std::string(inside) + "/" + fileNameOf(name);
    for (std::string_view ending : endings)
        if (files.contains(stem + std::string(ending))) return stem + std::string(ending);
    for (std::string_view ending : endings) {
        const std::string wanted = stem + std::string(ending);
        const auto [first, last] = filesByLetters.equal_range(lettersOf(wanted));
        for (auto other = first; other != last; ++other)
            if (!isOfAnother(other->second, name))
                throw Mistake(story.folder + "/" + other->second + ": the file of " + inQuotes(name) +
                              " is called " + wanted);
    }
    return "";
}

// Whether another thing names the file, or is called like it.
bool Manuscript::isOfAnother(const std::string& file, const std::string& name) const {
    StoryTime::goOn();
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
    // The last three only to tell the author.
    const std::string file =
        named ? named.text() : fileLike(inside, likeName, {".svg", ".png", ".jpg", ".webp", ".gif", ".bmp"});
    if (file.empty()) return otherwise;
    const std::string path = named ? fileOf(named) : story.pathOf(file);
    if (!isPicture(path)) named.fail(file + " is no .svg, .png or .jpg file");
    // Drawing programs often leave the size out, or write "100%".
    if (const auto [width, height] = sizeOf(file); !width || !height)
        named.fail(file + " needs a size in pixels: <svg width=\"800\" height=\"600\" ...");
    else
        uncounted.emplace(path, Uncounted{long(width) * height, file.ends_with(".svg")});
    return path;
}

void Manuscript::countAtStart(AtStart kind, const Entry& named, const std::string& path) {
    static constexpr const char* NAMES[] = {"drawn maps", "drawn looks", "themes", "icons"};
    Uncounted& picture = uncounted[path];
    if (kind <= AtStart::looks && !picture.isDrawn) return;
    long& together = pixelsAtStart[kind];
    const long before = std::exchange(together, together + std::exchange(picture.pixels, 0));
    if (before <= Limits::PIXELS_AT_START && together > Limits::PIXELS_AT_START)
        named.fail("a story's " + std::string(NAMES[int(kind)]) +
                   " have at most 100 million pixels together");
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
    if (decodesFiles) time.since += processorSeconds() - before; // a start does without that
    if (!mistake.empty()) throw Mistake(mistake);
    return size;
}

std::pair<int, int> Manuscript::readSize(const std::string& file) const {
    if (!files.contains(file)) return {};
    const std::filesystem::path path = folder / file;
    if (file.ends_with(".svg")) {
        if (decodesFiles) {
            drawings.at(file).get();
            remarkOnLines(file, unseenIn);
        }
        const auto [width, height] = sizeInHeader(path);
        if (long(width) * height > Limits::DRAWING_PIXELS)
            throw std::runtime_error("a drawing has at most 16 million pixels");
        return {width, height};
    }
    if (isPicture(file) && decodesFiles) {
        const std::string bytes = contentOf(path);
        if (isUnturned(bytes))
            remark(story.folder + "/" + file,
                   "players see this photo turned, as the camera was held: save it upright");
        return sizeOfWhole(bytes);
    }
    if (isPicture(file)) return sizeInHeader(path);
    if (file.ends_with(".mp3.txt") && decodesFiles) {
        remarkOnLines(file, overlookedIn); // first: "1,0" may be too loud only for its comma
        soundOf(contentOf(path));
    }
    if (isSound(file))
        decodesFiles ? void(SoundFile(contentOf(path)))
                     : SoundFile::refuseOtherFormats(beginningOf(path, 99));
    return {};
}

void Manuscript::remarkOnLines(const std::string& file,
                               std::multimap<int, std::string> (*remarksIn)(const std::string& text)) const {
    for (const auto& [line, words] : remarksIn(contentOf(folder / file)))
        remark(story.folder + "/" + file + ":" + std::to_string(line), words);
}

void Manuscript::beginDrawings() {
    for (const std::string& file : files)
        if (file.ends_with(".svg"))
            drawings[file] =
                beginWork([this, path = folder / file] { return painters.draw(contentOf(path)); });
}

} // namespace server
