// The pictures and sounds that the server offers below /assets/: its own, which are built into it, and under
// /assets/stories/ those that lie in the stories' folders. There "cover.svg" is asked for as "cover.png", and
// the recipe "rain.mp3.txt" as "rain.mp3": they are made the first time, and kept.
#pragma once

#include "server/stories/painters.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace server {

struct Asset {
    std::string type, bytes;
};

class Assets {
public:
    Assets(std::string storiesFolder, std::string keptFolder);

    // Nothing when there is none, when it lies elsewhere, or when nobody waits for it any more. The path has
    // no slash in front.
    std::optional<Asset> find(const std::string& path) const;
    // The server's own pictures whose paths begin so.
    static std::vector<std::string> own(std::string_view beginning);
    // Nobody waits for a drawing any more.
    void end() { painters.end(); }

private:
    // The name is that below the folder of stories, and of what is kept.
    std::string made(const std::filesystem::path& name, const std::string& source) const;
    std::string soundInTurn(const std::string& recipe) const;

    std::filesystem::path storiesFolder, keptFolder;
    mutable Painters painters;
    // A sound can take hundreds of megabytes, so they take turns: those that are read, and long and short
    // recipes, for the long ones take seconds.
    mutable std::mutex reading, making[2];
};

} // namespace server
