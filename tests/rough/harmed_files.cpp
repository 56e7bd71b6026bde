#include "tests/rough/harmed_files.h"

#include "platform/files.h"
#include "tests/support/wav.h"

#include <cctype>
#include <iterator>
#include <set>
#include <zlib.h>

namespace {

namespace fs = std::filesystem;

using Dice = std::mt19937;

// Changes, removes or repeats some bytes, or replaces them with extreme numbers.
void harmBytes(std::string& bytes, Dice& dice) {
    constexpr uint32_t numbers[] = {0, 1, 0x7FFF, 0xFFFF, 0x7FFFFFFF, 0x80000000, 0xFFFFFFFF};
    for (size_t times = 1 + dice() % 6; times > 0 && bytes.size() > 8; --times) {
        // Damage the beginning of the file more often, because headers are there. But not always: with a bad
        // header the server refuses the story, and the game never gets to load its files.
        const size_t at = dice() % (dice() % 8 ? bytes.size() : std::min<size_t>(bytes.size(), 100));
        switch (dice() % 5) {
        case 0:
            bytes[at] = char(dice());
            break;
        case 1:
            bytes.resize(at);
            break;
        case 2:
            bytes.erase(at, dice() % 50);
            break;
        case 3:
            bytes.insert(at, bytes.substr(dice() % bytes.size(), 100));
            break;
        default:
            bytes.replace(at, 4, number(numbers[dice() % std::size(numbers)], 4));
            break;
        }
    }
}

// Corrects the checksums in a PNG file. Otherwise a reader would stop at the first damage.
void mendChecksums(std::string& png) {
    auto numberAt = [&](size_t at) {
        size_t value = 0;
        for (unsigned char byte : png.substr(at, 4)) value = value << 8 | byte;
        return value;
    };
    for (size_t at = 8, size; at + 12 <= png.size() && (size = numberAt(at)) <= png.size() - at - 12;
         at += 12 + size) {
        const auto sum = uint32_t(crc32(0, reinterpret_cast<const Bytef*>(&png[at + 4]), uInt(size + 4)));
        for (int place = 0; place < 4; ++place) png[at + 8 + size + place] = char(sum >> (24 - 8 * place));
    }
}

std::string packaged(const char* name) { return Files::read(Files::programFolder() + "Assets/" + name); }

// Replaces a file of the story with a damaged file of another format. The name stays the same, except for its
// extension.
void replace(const fs::path& file, const std::string& ending, std::string bytes, Dice& dice) {
    harmBytes(bytes, dice);
    if (ending == ".png" && dice() % 4) mendChecksums(bytes);
    const std::string name = file.filename();
    fs::remove(file);
    Files::write(file.parent_path().string() + "/" + name.substr(0, name.find('.')) + ending, bytes);
}

void replaceWithPicture(const fs::path& file, Dice& dice) {
    if (dice() % 2 && file.parent_path().filename() != "maps") // this picture is too small for a map
        replace(file, ".png", packaged("png/Casenull.png"), dice);
    else
        replace(file, ".jpg", packaged("jpg/The_Menu_Book_3.jpg"), dice);
}

void replaceWithSound(const fs::path& file, Dice& dice) {
    if (dice() % 2)
        replace(file, ".mp3", packaged("Audio/NoteFound.mp3"), dice);
    else
        replace(file, ".wav", wav(300, 22050, 2), dice);
}

std::string repeated(int count, std::string_view words) {
    std::string all;
    for (; count > 0; --count) all += words;
    return all;
}

// Drawings that take endless time or memory, or that have crashed the library that draws them.
const std::string hostile[] = {
    "<filter id='h'><feTurbulence baseFrequency='0.05' numOctaves='9999'/></filter>"
    "<rect width='999' height='999' filter='url(#h)'/>",
    "<filter id='h'><feConvolveMatrix order='21' kernelMatrix='" + repeated(441, "1 ") +
        "'/></filter>"
        "<rect width='99' height='99' filter='url(#h)'/>",
    repeated(300, "<g opacity='0.5'>") + "<rect width='999' height='999'/>" + repeated(300, "</g>"),
    "<pattern id='h' width='1e-9' height='1e-9'><rect width='1' height='1'/></pattern>"
    "<rect width='999' height='999' fill='url(#h)'/>",
    "<path stroke='red' stroke-dasharray='1e-6' d='M0 0L1e9 1e9'/>",
};

void harmDrawing(const fs::path& file, Dice& dice) {
    std::string svg = Files::read(file.string());
    if (dice() % 4 == 0) {
        harmBytes(svg, dice);
    } else if (dice() % 2) {
        // Make some numbers huge, but not the size of the drawing, because the server would refuse the story.
        for (size_t at = svg.find('>', svg.find("<svg")); at < svg.size(); at += 1 + dice() % 300)
            if (std::isdigit(static_cast<unsigned char>(svg[at]))) svg.insert(at, "99999");
    } else {
        svg.insert(std::min(svg.rfind("</svg"), svg.size()), hostile[dice() % std::size(hostile)]);
    }
    Files::write(file.string(), svg);
}

// Replaces or inserts words at random places. Mostly these are words from the same file, so that Lua can
// often still read it.
void harmWords(const fs::path& file, Dice& dice) {
    constexpr std::string_view strange[] = {
        "{",           "}",         "[[",    "]]", "\"",   "'",    "\\",   "--[[",     ",",
        "=",           "nil",       "0 / 0", "-1", "1e9",  "\x1B", "\xFF", "Effects.", "end",
        "function() ", "Item.Bell", "x",     "\n", "\t\t", "#",    "!",    "YOU: Yes", "while true do end "};
    std::string lua = Files::read(file.string());
    auto isLetter = [&](size_t at) { return std::isalnum(static_cast<unsigned char>(lua[at])) != 0; };
    auto anyWord = [&] {
        size_t start = dice() % lua.size(), end = start;
        while (start > 0 && isLetter(start - 1)) --start;
        while (end < lua.size() && isLetter(end)) ++end;
        return std::pair(start, end - start);
    };
    for (size_t times = 1 + dice() % 3; times > 0 && !lua.empty(); --times) {
        const auto [at, size] = anyWord();
        const auto [from, length] = anyWord();
        if (dice() % 4)
            lua.replace(at, size, lua.substr(from, length));
        else if (dice() % 2)
            lua.insert(at, lua.substr(from, dice() % 1000));
        else
            lua.replace(at, size, strange[dice() % std::size(strange)]);
    }
    Files::write(file.string(), lua);
}

// The ways to damage a file, by the end of its name.
constexpr struct {
    std::string_view ending;
    void (*harm)(const fs::path& file, Dice& dice);
    bool keepsName = false;
} harms[] = {{".svg", replaceWithPicture},
             {".svg", harmDrawing, true},
             {".mp3.txt", replaceWithSound},
             {".lua", harmWords, true}};

} // namespace

std::string harmFiles(const fs::path& story, Dice& dice) {
    std::set<std::string> files;
    std::string lua;
    for (const auto& file : fs::recursive_directory_iterator(story))
        if (file.is_regular_file()) {
            files.insert(file.path());
            if (file.path().extension() == ".lua") lua += Files::read(file.path().string());
        }
    std::string harmed;
    for (const std::string& file : files) {
        const auto& [ending, harm, keepsName] = harms[dice() % std::size(harms)];
        const bool isNamed = lua.find(file.substr(file.rfind('/') + 1)) != lua.npos;
        if (!file.ends_with(ending) || (isNamed && !keepsName) || dice() % 6) continue;
        harm(file, dice);
        harmed += " " + file.substr(story.string().size());
    }
    return harmed;
}
