#include "server/stories/unseen.h"

#include "platform/codecs.h"

#include <algorithm>
#include <pugixml.hpp>
#include <utility>

namespace server {

namespace {

using namespace std::string_view_literals;

// Of "svg:image" and "xlink:href" what stands behind the colon.
std::string_view bareName(std::string_view name) { return name.substr(name.find(':') + 1); }

// These are drawn by others, but not for the game. One that says what it requires has a stand-in beside it,
// and drawing programs leave empty ones behind.
bool isPassedOver(const pugi::xml_node& element) {
    constexpr std::string_view names[] = {"textPath", "foreignObject", "flowRoot"};
    return std::ranges::count(names, bareName(element.name())) && !element.attribute("requiredFeatures") &&
           !element.attribute("requiredExtensions") && element.select_node(".//text()");
}

// Empty when it holds its picture itself, or leads to a page of the web.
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

// Its notes (EXIF) are a list: their number, and 12 bytes for each.
bool isUnturned(const std::string& photo) {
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
