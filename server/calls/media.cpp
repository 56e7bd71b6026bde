// The pictures and sounds that a story in play calls by name.
#include "server/calls/calls.h"
#include "server/json.h"

namespace server {

namespace {

FormVariables getSounds(const Request& request) {
    const Story* story = request.tables.stories.find(request["caseID"]);
    if (!story) throw Refused("There is no such story.");

    std::vector<Record> rows;
    for (const Media& media : story->media)
        rows.push_back({{"soundFileID", media.id},
                        {"soundFilePath", media.path},
                        {"soundMultiType", choiceNamed(mediaKinds, media.kind).id},
                        {"scriptName", media.scriptName},
                        {"mediaID", media.id}});
    return {{"soundArray", jsonOf(rows)}};
}

constexpr Operation operations[] = {
    {"init/mediaLibraryInit.php", "getSounds", Session::user, getSounds},
};

} // namespace

constinit const std::span<const Operation> mediaOperations = operations;

} // namespace server
