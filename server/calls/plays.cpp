// Answers the calls about a play as a whole.
#include "server/calls/play/play.h"
#include "server/calls/reasons.h"
#include "server/rights.h"

#include <algorithm>

namespace server {

namespace {

// Values of a play that the game saves one at a time. `name` is what the request calls the value, and `key`
// is the value's key in the play's record.
constexpr struct {
    std::string_view name, key;
} savedValues[] = {
// For each of the story's own hooks: the id of the script that runs next at this hook.
#define HOOK(name, key, stateName) {stateName, key},
#include "core/case_hooks.inc"
#undef HOOK
    {"currentcasetheme", "currentcasethemeid"},
    // How much of a conversation the game shows, from "0" (only the person) to "4" (everything).
    {"talk_state", "showHideTalkState"},
};

// How many hooks belong to the story itself. They come first in `savedValues`, and the number of a hook is
// its index there.
constexpr int HOOK_COUNT = 53;
static_assert(savedValues[HOOK_COUNT].name == "currentcasetheme");

// Returns the values with which a play begins. The story's settings say which parts of the screen are hidden.
// The values for the story's hooks are missing until the game saves them.
Record newPlay(const Story& story) {
    Record play;
    for (const auto& value : std::span(savedValues).subspan(HOOK_COUNT)) play.emplace(value.key, "0");
    for (const auto& [control, key] : hideFlags) play[std::string(key)] = story.settings.at(std::string(key));
    play["showHideTalkState"] = story.settings.at("showHideTalkState");
    play["introductionId"] = play["caseResultId"] = play["solveSleuthInstanceId"] = "0";
    play["dateEnded"] = "";
    return play;
}

FormVariables createCaseInstance(const Request& request) {
    const Story& story = storyOf(request, request["caseID"]);
    if (story.price != 0 && !hasRight(request.database, request["userID"], story.id))
        throw Refused(reason::NOT_BOUGHT);
    checkSleuth(request, story, request["sleuthID"]);
    const std::string number = request.database.newNumber("play");
    Record play = newPlay(story);
    play["caseInstanceID"] = number;
    play["caseID"] = request["caseID"];
    play["currentSleuth"] = request["sleuthID"];
    play["dateStarted"] = timeNow();
    savePlay(request, play);
    return {{"caseInstanceID", number}};
}

FormVariables updateIntroductionID(const Request& request) {
    Record play = playOf(request);
    play["introductionId"] = Play(request).thing(Kind::INTRODUCTION, "introductionID");
    savePlay(request, play);
    return {};
}

std::string keyOf(const std::string& name) {
    for (const auto& value : savedValues)
        if (value.name == name) return std::string(value.key);
    for (const HideFlag& flag : hideFlags)
        if (flag.name == name) return std::string(flag.key);
    throw Refused("A play keeps nothing of that name.");
}

FormVariables save(const Request& request, const std::string& name) {
    Record play = playOf(request);
    play[keyOf(name)] = request["newValue"];
    savePlay(request, play);
    return {};
}
FormVariables updateCaseGame(const Request& request) { return save(request, request["stateName"]); }
FormVariables updateCaseButtonHide(const Request& request) { return save(request, request["buttonName"]); }

// Saves the ending that a play has reached. The player can still continue the play.
FormVariables endCaseInstance(const Request& request) {
    Record play = playOf(request);
    // The ending is "0" if the story's scripts haven't chosen one.
    play["caseResultId"] =
        request["caseResultID"] == "0" ? "0" : Play(request).thing(Kind::ENDING, "caseResultID");
    play["dateEnded"] = timeNow();
    for (Record& row : request.database.all("savedPlay", request["userID"]))
        if (row["caseInstanceId"] == play["caseInstanceID"] && row["sleuthId"] == play["currentSleuth"])
            play["solveSleuthInstanceId"] = row["sleuthInstanceID"];
    savePlay(request, play);
    return {};
}

// Deletes a play. Also succeeds if the play is deleted already, because the game can send this call several
// times, for example after a lost answer. `deletePlay` returns true in this case too: a deleted play keeps
// its record, which is only marked as deleted.
FormVariables deleteSavedGame(const Request& request) {
    if (!deletePlay(request, request["caseInstanceID"])) throw Refused(reason::NO_PLAY);
    return {};
}

constexpr Operation operations[] = {
    {"init/sleuthInstanceDelete.php", "deleteSavedGame", Session::user, deleteSavedGame},
    {"init/caseInstanceCreateInit.php", "createCaseInstance", Session::user, createCaseInstance},
    {"init/caseInstanceUpdateInit.php", "updateIntroductionID", Session::user, updateIntroductionID},
    {"init/sleuthCaseInstanceUpdate.php", "updateCaseGame", Session::user, updateCaseGame},
    {"init/sleuthCaseButtonHideUpdate.php", "updateCaseButtonHide", Session::user, updateCaseButtonHide},
    {"init/sleuthInstanceCaseEnd.php", "endCaseInstance", Session::user, endCaseInstance},
};

} // namespace

Record playOf(const Request& request, const std::string& number) {
    auto play = request.database.find("play", request["userID"], number);
    if (!play || isDeleted(*play)) throw Refused(reason::NO_PLAY);
    return *play;
}

bool deletePlay(const Request& request, const std::string& number) {
    const std::string userID = request["userID"];
    auto play = request.database.find("play", userID, number);
    if (!play || isDeleted(*play)) return bool(play);
    (*play)["dateDeleted"] = timeNow();
    savePlay(request, *play);
    for (const char* kind : ALL_OF_A_PLAY) request.database.removeAll(kind, number);
    request.database.remove("lastPlayed", userID, number);
    for (Record& row : request.database.all("savedPlay", userID))
        if (row["caseInstanceId"] == number) {
            row["active"] = "0";
            request.database.save("savedPlay", userID, row["sleuthInstanceID"], row);
        }
    return true;
}

const Story& storyOf(const Request& request, std::string_view caseID) {
    if (const Story* story = request.tables.stories.find(caseID)) return *story;
    const auto& drafts = request.tables.stories.stories;
    const bool isBroken =
        std::ranges::any_of(drafts, [&](const Story& story) { return story.isBroken && story.id == caseID; });
    throw Refused(isBroken ? reason::BROKEN_DRAFT : reason::NO_STORY);
}

void checkSleuth(const Request& request, const Story& story, const std::string& sleuthID) {
    if (story.content.has(Kind::SLEUTH, sleuthID)) return;
    const auto own = request.database.find("sleuth", request["userID"], sleuthID);
    if (!own || own->at("active") != "1") throw Refused(reason::NO_SLEUTH);
}

void adaptToStory(const Request& request, Record& play) {
    const Story* story = request.tables.stories.find(play["caseID"]);
    if (story && !story->content.has(Kind::INTRODUCTION, play["introductionId"]))
        play["introductionId"] = "0";
    const bool isUnderWay = hasStarted(request.database, play["caseInstanceID"]);
    for (int hook = 0; hook < HOOK_COUNT; ++hook) {
        auto [state, isUnsaved] = play.emplace(savedValues[hook].key, "0");
        // `state->second` is the id of the script that runs next at this hook. If none is saved, leave the id
        // at "0" until the play has started. The game itself saves the id of the intro's script when it
        // starts the play. If this id were there already, the game would believe that the intro has run, and
        // could skip it.
        if (isUnsaved && !isUnderWay) continue;
        // Use the hook's first script if none is saved, or if the author has removed the saved one.
        if (story && (isUnsaved || !isValidState(story->content, state->second)))
            state->second = story->content.startState(Kind::STORY, play["caseID"], hook);
    }
}

void savePlay(const Request& request, const Record& play) {
    request.database.save("play", request["userID"], play.at("caseInstanceID"), play);
}

std::string saveLastPlayed(const Request& request, const Record& play) {
    const std::string time = timeNow();
    request.database.save("lastPlayed", request["userID"], play.at("caseInstanceID"), {{"time", time}});
    return time;
}

constinit const std::span<const Operation> playOperations = operations;

} // namespace server
