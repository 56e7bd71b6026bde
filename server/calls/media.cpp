// The pictures and sounds that a story in play calls by name.
#include "server/calls/calls.h"
#include "server/json.h"

#include <algorithm>

namespace server {

namespace {

FormVariables getSounds(const Request& request) {
    const auto& stories = request.tables.stories.stories;
    auto story = std::find_if(stories.begin(), stories.end(),
                              [&](const Story& known) { return known.id == request["caseID"]; });
    if (story == stories.end()) throw Refused("There is no such story.");

    std::vector<Record> rows;
    for (const Media& media : story->media) {
        const std::string id = request.store.idOf(story->folder, "media", media.name);
        rows.push_back({{"soundFileID", id},
                        {"soundFilePath", story->pathOf(media.file)},
                        {"soundMultiType", choiceNamed(mediaKinds, media.kind).id},
                        {"scriptName", media.name},
                        {"mediaID", id}});
    }
    return {{"soundArray", jsonOf(rows)}};
}

constexpr Operation operations[] = {
    {"init/mediaLibraryInit.php", "getSounds", Session::user, getSounds},
};

} // namespace

constinit const std::span<const Operation> mediaOperations = operations;

} // namespace server
