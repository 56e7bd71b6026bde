// `Assets` finds the pictures and sounds that the game gets from the server. Paths that begin with
// assets/stories/ are for files in the folders of stories. All others are for the server's own pictures,
// which are built into the program.
//
// The game gets no drawings and recipes, but finished files: "cover.png" for "cover.svg", and "rain.mp3" for
// "rain.mp3.txt". The server makes them when they are requested for the first time, and stores them.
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
    Assets(std::string storiesFolder, std::string finishedFolder);

    // Returns the file that a client has requested by its path, such as "assets/stories/the-bell/cover.png".
    // Returns nothing if there is no such file, if the path leads out of the stories' folder, or if the
    // client doesn't wait any more. Throws an exception if the file can't be made.
    std::optional<Asset> find(const std::string& path) const;
    // Returns the paths of the server's own pictures that begin with `beginning`.
    static std::vector<std::string> ownPictures(std::string_view beginning);
    // Ends all drawings that are under way. After that, `find` can't have any picture drawn.
    void end() { painters.end(); }

private:
    // Returns the picture or sound that is made from `source`, the text of a drawing or recipe. Reads it from
    // `finishedFolder` if it is there, or else makes it and stores it there. `name` is its path in that
    // folder, such as "the-bell/cover.png".
    std::string loadOrMake(const std::filesystem::path& name, const std::string& source) const;
    std::string makeSound(const std::string& recipe) const;

    std::filesystem::path storiesFolder, finishedFolder;
    mutable Painters painters;
    // A sound can need hundreds of megabytes of memory, so these locks let only one sound at a time be read,
    // and one be made. Long recipes have a lock of their own, because they take seconds and would hold up the
    // short ones.
    mutable std::mutex readingMutex, makingMutexes[2];
};

} // namespace server
