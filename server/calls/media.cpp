// Answers the call for the pictures and sounds that the scripts of a story can use by name.
#include "server/calls/plays.h"
#include "server/json.h"

namespace server {

namespace {

FormVariables getSounds(const Request& request) {
    Rows rows;
    for (const Media& media : storyOf(request, request["caseID"]).media)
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
