#include "tests/support/left_behind.h"

#include "core/life_of.h"
#include "tests/support/project.h"

#include <cxxabi.h>
#include <elf.h>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <link.h>
#include <map>
#include <set>

namespace fs = std::filesystem;

namespace {

// What may keep its value from one play to the next, or from one session to the next: single variables, or
// all variables of a class or namespace.
const std::set<std::string> MAY_STAY = {
    "server", "testing", "std",
    // variables that belong to the whole program, and not to a play or a session
    "lifetimes::ended", "errorListener", "onLastScreen", "onFatalError", "System::addressListener",
    "Global::stage", "Global::resizeTimer", "Global::errorString", "Global::currentLoadDisplay",
    "Global::BLOWFISH_KEY", "EncryptionUtility", "BaseServer", "AnalyticNode", "InitLoadMainGameGraphics",
    "JavaScriptWrapper", "Global::caseToLoad", "ServerMessageDisplay", "Fingertip", "Global::isMobile",
    "Global::platformType",
    // the language, and what is loaded before anybody logs in
    "Global::switchLanguageID", "Global::currentLanguageID", "LanguageTranslatedText", "Language",
    "TalvenorVersion",
    // mostly variables of the user interface, such as whether the Enter key is held down; they belong to the
    // whole program, so they may keep their values when a play or a session ends
    "Button", "ScrollTrack", "ControlManager", "CursorControl", "ImageHover", "MainBorderDisplayDynamic",
    "CharactersRow", "Global::currentInput", "isEnterHeld in button.cpp", "loginScreen in init_login.cpp",
    "Order::underWay", "StoreCaseList",
    // whether the player is probably an author; once true, this stays true until the program ends
    "LuaScriptUtility::isDebugUser",
    // a log that only its own test uses
    "GameActionHistory",
    // how often the game has loaded the sleuths of a story; never reset, because it is compared with earlier
    // values
    "SvrCaseSleuthInit",
    // the sounds that are loading or playing
    "channels in audio_controller.cpp",
    // the number of the latest call about the next chapter; never reset, so that no two calls have the same
    // number
    "latestCall in chapter_transition.cpp"};

// Variables that a play may change, although they are reset only at the end of a session, for example when
// the player logs out. `expectNothingLeftBehind` doesn't report them when a play ends.
const std::set<std::string> OF_THE_SESSION = {
    // settings, and the sleuths' offices
    "Global::DisplayNeighbourhoods", "Office", "OfficeRoom", "Container", "Slot", "Furnishing",
    "FurnishingPlacement", "SleuthFurnishing",
    // data that the hub requests from the server; the answer can arrive after a play has begun, so it is no
    // mistake if these variables change during a play
    "Transaction", "Order", "CasePermissions", "WishlistItem", "areOrdersKnown in shop_state.cpp",
    "User::UserSearchDictionary",
    // what the hub needs after the play, and data of the story that stay until new data replace them
    "InitMarketPlaceDynamic::storyIDCompleted", "Sleuth::SleuthDictionary", "UIThemes", "UIElementProperties",
    "UIElementMedia"};

struct State {
    std::string name; // as in the code; if only one file can use it, also the file's name
    const char* place;
    size_t size;
    // Points to a byte that is 0 until the variable has been created. A static variable of a function, for
    // example, is created when the function first runs. Null if the variable has no such byte.
    const char* isCreated;
    bool isThere() const { return !isCreated || *isCreated; }
    std::string bytes() const { return isThere() ? std::string(place, size) : ""; }
};

// Returns the names of the game's source files, except those of the lowest layers, which know nothing of
// plays and sessions.
std::set<std::string> filesOfTheGame() {
    std::set<std::string> files;
    for (const auto& layer : fs::directory_iterator(inProject("/src")))
        if (const auto name = layer.path().filename(); name != "platform" && name != "core" && name != "text")
            for (const auto& file : fs::recursive_directory_iterator(layer))
                files.insert(file.path().filename());
    return files;
}

// Returns a symbol's name as it is in the code.
std::string readable(const char* symbol) {
    char* letters = abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr);
    std::string words = letters ? letters : symbol;
    std::free(letters);
    const std::string ofFile = "(anonymous namespace)::";
    if (words.starts_with(ofFile)) words.erase(0, ofFile.size());
    return words.substr(0, words.find("[abi:"));
}

bool isAmong(const std::set<std::string>& names, const std::string& name) {
    return names.contains(name) || names.contains(name.substr(0, name.find("::")));
}

// Reads the table of symbols from the program's own file.
class SymbolTable {
public:
    SymbolTable() {
        const auto header = read<Elf64_Ehdr>(0, 1)[0];
        sections = read<Elf64_Shdr>(header.e_shoff, header.e_shnum);
        for (const auto& section : sections)
            if (section.sh_type == SHT_SYMTAB) {
                symbols = read<Elf64_Sym>(section.sh_offset, section.sh_size / sizeof(Elf64_Sym));
                names = read<char>(sections[section.sh_link].sh_offset, sections[section.sh_link].sh_size);
            }
        dl_iterate_phdr(&findStart, &start);
    }

    bool isState(const Elf64_Sym& symbol) const {
        return ELF64_ST_TYPE(symbol.st_info) == STT_OBJECT && symbol.st_shndx < sections.size() &&
               (sections[symbol.st_shndx].sh_flags & (SHF_WRITE | SHF_TLS)) == SHF_WRITE;
    }
    const char* nameOf(const Elf64_Sym& symbol) const { return &names[symbol.st_name]; }
    const char* placeOf(const Elf64_Sym& symbol) const {
        return reinterpret_cast<const char*>(start + symbol.st_value);
    }

    std::vector<Elf64_Sym> symbols;

private:
    template <class T> std::vector<T> read(size_t at, size_t count) {
        std::vector<T> rows(count);
        file.seekg(std::streamoff(at));
        file.read(reinterpret_cast<char*>(rows.data()), std::streamsize(count * sizeof(T)));
        return rows;
    }
    static int findStart(dl_phdr_info* program, size_t, void* start) {
        *static_cast<uintptr_t*>(start) = program->dlpi_addr;
        // `dl_iterate_phdr` calls this function for the program first, and then for each library. Return 1 to
        // prevent the calls for the libraries.
        return 1;
    }

    std::ifstream file{"/proc/self/exe", std::ios::binary};
    std::vector<Elf64_Shdr> sections;
    std::vector<char> names;
    uintptr_t start = 0;
};

std::vector<State> findAll() {
    const SymbolTable table;
    const auto files = filesOfTheGame();
    // For some static variables, the compiler adds a guard variable, which tells whether the static variable
    // has been created yet. This map has the addresses of the guard variables. The keys are the symbols of
    // the static variables: the address of `_ZGVZ4mainE5total` has the key `_ZZ4mainE5total`, for example.
    std::map<std::string, const char*> createdFlags;
    std::vector<State> all;
    std::string file;
    for (const auto& symbol : table.symbols)
        if (const std::string name = table.nameOf(symbol); name.starts_with("_ZGV"))
            createdFlags["_Z" + name.substr(4)] = table.placeOf(symbol);
    for (const auto& symbol : table.symbols) {
        const std::string name = table.nameOf(symbol);
        // The symbols that belong to this file come next.
        if (ELF64_ST_TYPE(symbol.st_info) == STT_FILE) file = name;
        const bool isOfLibrary = name.find('@') != name.npos || (name[0] == '_' && name[1] != 'Z');
        if (!table.isState(symbol) || isOfLibrary || name.starts_with("_ZGV")) continue;
        const bool isOfFile = ELF64_ST_BIND(symbol.st_info) == STB_LOCAL;
        if (isOfFile && !files.contains(file)) continue;
        const std::string words = readable(name.c_str()) + (isOfFile ? " in " + file : "");
        if (!isAmong(MAY_STAY, words))
            all.push_back({words, table.placeOf(symbol), symbol.st_size, createdFlags[name]});
    }
    return all;
}

const std::vector<State>& allState() {
    static const auto all = findAll();
    return all;
}

struct Remembered {
    std::vector<std::string> bytes;
    uint32_t playsEnded = 0;
};
Remembered before[2]; // one for the play, one for the session

} // namespace

void rememberSharedState(Life life) {
    before[int(life)] = {{}, lifetimes::ended[int(Life::play)]};
    for (const State& state : allState()) before[int(life)].bytes.push_back(state.bytes());
}

void expectNothingLeftBehind(Life life) {
    const auto [bytes, playsEnded] = std::exchange(before[int(life)], {});
    // Compare only if exactly one play has ended since `rememberSharedState` was called. If there were two,
    // the hub has loaded data between them, and the test would report these data as left behind by a play.
    if (life == Life::play && lifetimes::ended[int(life)] != playsEnded + 1) return;
    for (size_t i = 0; i < bytes.size(); ++i) {
        const State& state = allState()[i];
        if (bytes[i].empty() || bytes[i] == state.bytes()) continue;
        const auto owner = lifeOf(state.place);
        if (owner == Life::play || owner == life) continue;
        if (owner == Life::session && isAmong(OF_THE_SESSION, state.name)) continue;
        ADD_FAILURE() << state.name << " has changed, and the end of the "
                      << (life == Life::play ? "play" : "session") << " doesn't reset it.";
    }
}
