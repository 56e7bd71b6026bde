// What a client asks for about a play as a whole.
#include "server/plays.h"

namespace server {

namespace {

FormVariables createCaseInstance(const Request& request) {
    const std::string number = request.store.newNumber("play");
    request.store.save("play", request["userID"], number,
                       {{"caseInstanceID", number},
                        {"caseID", request["caseID"]},
                        {"currentSleuth", request["sleuthID"]},
                        {"dateStarted", timeNow()}});
    return {{"caseInstanceID", number}};
}

FormVariables updateIntroductionID(const Request& request) {
    Record play = playOf(request);
    play["introductionId"] = request["introductionID"];
    savePlay(request, play);
    return {};
}

constexpr Operation operations[] = {
    {"init/caseInstanceCreateInit.php", "createCaseInstance", Session::user, createCaseInstance},
    {"init/caseInstanceUpdateInit.php", "updateIntroductionID", Session::user, updateIntroductionID},
};

} // namespace

Record playOf(const Request& request) {
    auto play = request.store.find("play", request["userID"], request["caseInstanceID"]);
    if (!play) throw Refused("There is no such play.");
    return *play;
}

void savePlay(const Request& request, const Record& play) {
    request.store.save("play", request["userID"], play.at("caseInstanceID"), play);
}

constinit const std::span<const Operation> playOperations = operations;

} // namespace server
