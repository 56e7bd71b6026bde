// The files of a story's folder: texts to read, pictures and sounds to name.
#include "platform/codecs.h"
#include "platform/limits.h"
#include "server/stories/drawing.h"
#include "server/stories/manuscript.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

namespace server {

namespace {

std::string contentOf(const std::filesystem::path& path) {
    std::ostringstream content;
    content << std::ifstream(path, std::ios::binary).rdbuf();
    return content.str();
}

// "ada-quill"
std::string fileNameOf(const std::string& name) {
    std::string fileName = scriptNameOf(name);
    for (char& character : fileName)
        character = character == '_' ? '-' : char(std::tolower(static_cast<unsigned char>(character)));
    return fileName;
}

int numberAt(std::string_view bytes, size_t at, size_t size) {
    unsigned number = 0;
    for (char byte : bytes.substr(std::min(at, bytes.size()), size)) number = number << 8 | uint8_t(byte);
    return int(number);
}

std::pair<int, int> sizeOfSvg(const std::string& svg) {
    const size_t start = std::min(svg.find("<svg"), svg.size());
    std::string tag = svg.substr(start, svg.find('>', start) - start);
    for (char& character : tag)
        if (std::isspace(static_cast<unsigned char>(character))) character = ' ';
    auto valueOf = [&](const std::string& name) {
        const size_t at = tag.find(" " + name + "=");
        if (at == tag.npos) return 0;
        char* unit = nullptr;
        const double size = std::strtod(tag.c_str() + std::min(at + name.size() + 3, tag.size()), &unit);
        const bool isInPixels = *unit == '"' || *unit == '\'' || std::string_view(unit).starts_with("px");
        return isInPixels && size >= 1 && size < 1e9 ? int(size) : 0;
    };
    return {valueOf("width"), valueOf("height")};
}

// The size stands in the segment that starts the frame.
std::pair<int, int> sizeOfJpeg(std::string_view bytes) {
    for (size_t at = 2; at + 9 < bytes.size(); at += 2 + numberAt(bytes, at + 2, 2))
        if (const int marker = numberAt(bytes, at, 2); marker >= 0xFFC0 && marker <= 0xFFC3)
            return {numberAt(bytes, at + 7, 2), numberAt(bytes, at + 5, 2)};
    return {};
}

} // namespace

const Source& Manuscript::source(const std::string& file) {
    Source& source = sources.emplace_back(Source{story.folder + "/" + file, contentOf(folder / file)});
    if (!files.contains(file)) source.fail(1, "there is no such file");
    if (!isUtf8(source.text)) source.fail(1, "save the text as UTF-8");
    if (source.text.starts_with("\xEF\xBB\xBF")) source.text.erase(0, 3); // some editors begin UTF-8 so
    std::erase(source.text, '\r');
    return source;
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
    return "";
}

std::string Manuscript::pictureOf(const Entry& named, const std::string& likeName,
                                  const std::string& otherwise, std::string_view inside) const {
    const std::string file = named ? named.text() : fileLike(inside, likeName, {".svg", ".png", ".jpg"});
    if (file.empty()) return otherwise;
    const std::string path = named ? fileOf(named) : story.pathOf(file);
    // Drawing programs often leave the size out, or write "100%".
    if (file.ends_with(".svg"))
        if (const auto [width, height] = sizeOf(file); !width || !height)
            named.fail(file + " needs a size in pixels: <svg width=\"800\" height=\"600\" ...");
    if (!path.ends_with(".png") && !path.ends_with(".jpg") && !path.ends_with(".jpeg"))
        named.mustBe("a picture: an .svg, .png or .jpg file");
    return path;
}

std::pair<int, int> Manuscript::sizeOf(const std::string& file) const {
    if (const auto known = sizes.find(file); known != sizes.end()) return known->second;
    const std::string bytes = contentOf(folder / file);
    std::pair<int, int> size;
    if (file.ends_with(".svg")) {
        refuseBadDrawing(file, bytes);
        size = sizeOfSvg(bytes);
        if (long(size.first) * size.second > Limits::DRAWING_PIXELS)
            Source{story.folder + "/" + file}.fail(1, "a drawing has at most 16 million pixels");
    } else if (bytes.starts_with("\x89PNG")) {
        size = {numberAt(bytes, 16, 4), numberAt(bytes, 20, 4)};
    } else if (bytes.starts_with("\xFF\xD8")) {
        size = sizeOfJpeg(bytes);
    }
    return sizes[file] = size;
}

// It takes a while to find out, so a drawing that was whole is not read at the next start.
void Manuscript::refuseBadDrawing(const std::string& file, const std::string& svg) const {
    const std::string known = sha1(svg);
    if (!files.contains(file) || store.find("wholeDrawing", known)) return;
    if (const auto [line, mistake] = errorInDrawing(svg); line)
        Source{story.folder + "/" + file}.fail(line, mistake);
    store.save("wholeDrawing", known, "", {});
}

} // namespace server
