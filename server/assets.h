// `Assets` finds the pictures and sounds that the game gets from the server. Paths that begin with
// assets/stories/ are for files in the folders of stories. All others are for the server's own pictures.
//
// Authors can also write pictures as SVG drawings, and sounds as recipes. The game gets finished files in
// their place: "cover.png" for "cover.svg", and "rain.mp3" for "rain.mp3.txt". The server makes each finished
// file at the first request, and stores it.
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

    // Returns the picture or sound with this path, such as "assets/stories/the-bell/cover.png". Returns
    // nothing if there is none, or if the path leads out of the stories' folder. Throws an exception if the
    // file must be made from another one, such as cover.svg, and that fails.
    //
    // If the client has closed its connection (`Listener::isAwaited`), the function may return nothing or
    // throw an exception.
    std::optional<Asset> find(const std::string& path) const;
    // Returns the paths of the server's own pictures that begin with `beginning`.
    static std::vector<std::string> ownPictures(std::string_view beginning);
    // Ends all drawings that are under way. After that, no further pictures can be drawn.
    void end() { painters.end(); }

private:
    // Returns the picture that is made from an SVG drawing, or the sound that is made from a recipe (a text
    // file such as rain.mp3.txt). Makes and stores it if it is missing or out of date. `source` is the text
    // of the drawing or recipe. `name` is the path of the result in `finishedFolder`, such as
    // "the-bell/cover.png".
    std::string loadOrMake(const std::filesystem::path& name, const std::string& source) const;
    std::string makeSound(const std::string& recipe) const;

    std::filesystem::path storiesFolder, finishedFolder;
    mutable Painters painters;
    // These locks save memory: reading or making a sound can need hundreds of megabytes. Only one thread at a
    // time can read a sound from a story's folder. For making sounds, there is one lock for sounds of up to a
    // minute, and one for longer sounds. So a short sound needn't wait until a long one is made.
    mutable std::mutex readingMutex, makingMutexes[2];
};

} // namespace server
