#include "server/stories/unseen.h"

#include "platform/codecs.h"

#include <algorithm>
#include <pugixml.hpp>
#include <utility>

namespace server {

namespace {

using namespace std::string_view_literals;

// Returns a name without its prefix, such as "image" for "svg:image".
std::string_view bareName(std::string_view name) { return name.substr(name.find(':') + 1); }

// Returns whether players miss some text because the game can't draw this element. Elements with
// `requiredFeatures` or `requiredExtensions` don't count, because the drawing usually contains a simpler
// replacement for them.
bool isPassedOver(const pugi::xml_node& element) {
    constexpr std::string_view names[] = {"textPath", "foreignObject", "flowRoot"};
    return std::ranges::count(names, bareName(element.name())) && !element.attribute("requiredFeatures") &&
           !element.attribute("requiredExtensions") && element.select_node(".//text()");
}

// Returns the file that an element links to, such as "photo.jpg". Empty if there is none. Links to web pages
// (<a>) or to other parts of the drawing don't count, and neither do pictures inside the drawing.
std::string_view fileLinkedFrom(const pugi::xml_node& element) {
    for (const pugi::xml_attribute& attribute : element.attributes()) {
        const std::string_view address = trimmed(attribute.value());
        if (bareName(attribute.name()) == "href" && bareName(element.name()) != "a" &&
            !address.starts_with('#') && !address.starts_with("data:"))
            return address;
    }
    return "";
}

} // namespace

std::multimap<int, std::string> unseenIn(const std::string& svg) {
    pugi::xml_document drawing;
    drawing.load_buffer(svg.data(), svg.size(), pugi::parse_default, pugi::encoding_utf8);
    std::multimap<int, std::string> remarks;
    int line = 1;
    auto counted = svg.begin();
    for (const auto& found : drawing.select_nodes("//*")) {
        const pugi::xml_node element = found.node();
        const auto place = svg.begin() + element.offset_debug();
        line += int(std::count(std::exchange(counted, place), place, '\n'));
        if (isPassedOver(element))
            remarks.emplace(line, "players don't see what is in a " + std::string(element.name()) +
                                      ": turn its letters into paths");
        if (const std::string_view file = fileLinkedFrom(element); !file.empty())
            remarks.emplace(line, "players don't see " + std::string(file) +
                                      ": embed it in the drawing instead of linking to it");
    }
    return remarks;
}

// Searches the camera's notes in the photo (EXIF) for the one that says how the camera was held. The notes
// are a list, which begins with the number of notes. Each note has 12 bytes.
bool needsTurning(const std::string& photo) {
    constexpr std::string_view BEGINNING = "Exif\0\0"sv;
    constexpr size_t ORIENTATION = 0x112, UPRIGHT = 1;
    const size_t start = photo.find(BEGINNING);
    if (start == photo.npos) return false;
    const std::string_view notes = std::string_view(photo).substr(start + BEGINNING.size());
    const bool isLowFirst = notes.starts_with('I');
    const auto numberAt = [&](size_t at, size_t size) {
        size_t number = 0;
        for (size_t i = 0; i < size; ++i)
            if (const size_t place = at + (isLowFirst ? size - 1 - i : i); place < notes.size())
                number = number << 8 | uint8_t(notes[place]);
        return number;
    };
    const size_t list = numberAt(4, 4);
    for (size_t i = 0; i < numberAt(list, 2); ++i)
        if (const size_t note = list + 2 + 12 * i; numberAt(note, 2) == ORIENTATION)
            return numberAt(note + 8, 2) > UPRIGHT;
    return false;
}

} // namespace server
