// Puts the examples in docs/stories.md together to a complete story. Returns its files by their paths.
//
// In the guide, the last words in backticks before an example must be the name of its file. If an earlier
// example has the same file name, the new example is inserted into that file, before its last }.
#pragma once

#include "platform/files.h"
#include "tests/support/project.h"

#include <map>

inline std::map<std::string, std::string> storyOfTheGuide() {
    constexpr auto DRAWING = R"(<svg xmlns="http://www.w3.org/2000/svg" width="1600" height="1000"/>)";
    std::map<std::string, std::string> files;
    for (const char* picture : {"cover.svg", "maps/street.svg", "maps/cellar.svg"}) files[picture] = DRAWING;

    const std::string guide = Files::read(inProject("/docs/stories.md"));
    const size_t last = guide.find("## Mistakes");
    for (size_t fence = guide.find("```"); fence < last; fence = guide.find("```", fence + 3)) {
        const size_t nameEnd = guide.rfind('`', fence - 1), name = guide.rfind('`', nameEnd - 1) + 1;
        const size_t start = guide.find('\n', fence) + 1;
        fence = guide.find("```", start);
        std::string& file = files[guide.substr(name, nameEnd - name)];
        file.insert(file.empty() ? 0 : file.rfind('}'), guide.substr(start, fence - start));
    }
    return files;
}
