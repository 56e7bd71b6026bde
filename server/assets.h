// `Assets` finds the pictures and sounds that the game gets from the server. Paths that begin with
// assets/stories/ are for files in the folders of stories. All others are for the server's own pictures,
// which are built into the program.
//
// Authors can also write pictures as SVG drawings, and sounds as recipes. The game gets finished files in
// their place: "cover.png" for "cover.svg", and "rain.mp3" for "rain.mp3.txt". The server makes each of these
// files when it is requested for the first time, and stores it.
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
    // Returns nothing if there is no such picture or sound, or if the path leads out of the stories' folder.
    // Throws an exception if the file can't be made.
    //
    // If the client has closed its connection (`Listener::isAwaited`), the function may give up. It then
    // returns nothing or throws an exception.
    std::optional<Asset> find(const std::string& path) const;
    // Returns the paths of the server's own pictures that begin with `beginning`.
    static std::vector<std::string> ownPictures(std::string_view beginning);
    // Ends all drawings that are under way. After that, no further pictures can be drawn.
    void end() { painters.end(); }

private:
    // Returns the picture or sound that is made from `source`, the text of a drawing or recipe. `name` is the
    // path of the finished file in `finishedFolder`, such as "the-bell/cover.png". If this file is missing or
    // out of date, makes it and stores it.
    std::string loadOrMake(const std::filesystem::path& name, const std::string& source) const;
    std::string makeSound(const std::string& recipe) const;

    std::filesystem::path storiesFolder, finishedFolder;
    mutable Painters painters;
    // These locks save memory, because reading or making a sound can need hundreds of megabytes.
    // `readingMutex` lets only one thread at a time read a sound. `makingMutexes` has one lock for making
    // sounds from short recipes and one for long recipes, so that a short recipe never has to wait seconds
    // for a long one.
    mutable std::mutex readingMutex, makingMutexes[2];
};

} // namespace server
