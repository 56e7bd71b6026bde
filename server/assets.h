// The pictures and sounds that the server offers below /assets/: its own, which are built into it, and under
// /assets/stories/ those that lie in the stories' folders. There a picture that was drawn as an SVG file is
// asked for as PNG; it is drawn the first time, and kept.
#pragma once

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

    // Nothing when there is none, or when it lies elsewhere. The path has no slash in front.
    std::optional<Asset> find(const std::string& path) const;
    // The server's own pictures whose paths begin so.
    static std::vector<std::string> own(std::string_view beginning);

private:
    std::string drawn(const std::string& svg) const;

    std::string storiesFolder, keptFolder;
};

} // namespace server
