// Answers the calls about the sleuths of a user's plays.
//
// A record of the kind "savedPlay" is about one sleuth in one play. Its key is its field `sleuthInstanceID`.
// The values of the play as a whole, such as its ending, are in another record, which has the kind "play"
// (plays.h).
#include "server/calls/plays.h"
#include "server/json.h"

namespace server {

namespace {

// The fields of a sleuth's row that `createSleuthInstance` and `grabAccountSleuthInstance` both send to the
// game. The complete rows are only in the catalogue, which the game downloads for the hub.
constexpr std::string_view commonFields[] = {"sleuthInstanceID",
                                             "sleuthId",
                                             "userId",
                                             "hostingUserId",
                                             "lastLoginDate",
                                             "locationId",
                                             "isUnlocked",
                                             "isHidden",
                                             "sleuthLevel",
                                             "careerCase",
                                             "addedToCareer",
                                             "health",
                                             "sanity",
                                             "stamina",
                                             "healthState",
                                             "wealth",
                                             "vehicleHealth",
                                             "chaseId",
                                             "combatId",
                                             "spaceId",
                                             "actionDialogId",
                                             "weaponId",
                                             "vehicleId",
                                             "conversationSmallTalkId",
                                             "conversationTopicTalkId"};
// The fields that `createSleuthInstance` sends besides `commonFields`.
constexpr std::string_view newSleuthFields[] = {"scriptName", "maxCarry"};
// The fields that `grabAccountSleuthInstance` sends besides `commonFields`.
constexpr std::string_view savedPlayFields[] = {"caseInstanceId",
                                                "caseId",
                                                "active",
                                                "dateStarted",
                                                "dateEnded",
                                                "dateLastLogin",
                                                "lastLoginUser",
                                                "introductionId",
                                                "caseResultId",
                                                "solveSleuthInstanceId",
                                                "currentIntroState",
                                                "currentMoveState",
                                                "currentSolutionState",
                                                "currentSolveConditionalState"};

Record selectFields(const Record& row, std::span<const std::string_view> additional) {
    Record selected;
    for (auto keys : {std::span<const std::string_view>(commonFields), additional})
        for (std::string_view key : keys) selected.emplace(key, row.at(std::string(key)));
    return selected;
}

FormVariables createSleuthInstance(const Request& request) {
    const Record play = playOf(request);
    const Story& story = storyOf(request, play.at("caseID"));
    checkSleuth(request, story, request["sleuthId"]);
    const auto own = request.database.find("sleuth", request["userID"], request["sleuthId"]);

    const std::string number = request.database.newNumber("savedPlay");
    Record row;
    for (std::string_view key : commonFields) row.emplace(key, request[key]);
    row["sleuthInstanceID"] = number;
    row["caseInstanceId"] = play.at("caseInstanceID");
    row["hostingUserId"] = request["hostingUser"];
    row["locationId"] = story.settings.at("startingLocation");
    row["active"] = request["active"];
    row["lastLoginDate"] = timeNow();
    row["maxCarry"] = row["maxCarryAdjust"] = "0";
    row["scriptName"] = own ? own->at("name") : story.content.sleuthNames.at(request["sleuthId"]);
    // Unlock a detective that the player has created. The game sends this detective as locked, and the
    // story's scripts can't unlock it later, because the author of the story doesn't know its name.
    if (own) row["isUnlocked"] = "1";
    request.database.save("savedPlay", request["userID"], number, row);
    row["lastLoginDate"] = toLocalTime(row["lastLoginDate"]);
    return {{"sleuthInstances", jsonOf(std::vector{selectFields(row, newSleuthFields)})}};
}

FormVariables updateSaveGame(const Request& request) {
    auto row = request.database.find("savedPlay", request["userID"], request["sleuthInstanceID"]);
    Record play = playOf(request);
    if (!row || (*row)["caseInstanceId"] != play["caseInstanceID"])
        throw Refused("The play has no such sleuth.");
    // Don't save the request's `active`, because it has another meaning than the row's `active`. In the
    // request it says whether the sleuth can be played, and in the row whether the play can be continued.
    (*row)["locationId"] = request["sleuthLocationID"];
    (*row)["isUnlocked"] = request["isUnlocked"];
    (*row)["isHidden"] = request["isHidden"];
    (*row)["maxCarryAdjust"] = request["carryAdjust"];
    request.database.save("savedPlay", request["userID"], request["sleuthInstanceID"], *row);
    if (request["sleuthID"] != "-1") {
        play["currentSleuth"] = request["sleuthID"];
        savePlay(request, play);
    }
    // The game sends this call whenever a sleuth moves. So the story's page shows when the user last played,
    // and not when they opened the play.
    saveLastPlayed(request, play);
    return {};
}

FormVariables grabAccountSleuthInstance(const Request& request) {
    Rows rows;
    for (const Record& row : savedPlaysOf(request)) rows.push_back(selectFields(row, savedPlayFields));
    return {{"SleuthInstance", jsonOf(rows)}};
}

constexpr Operation operations[] = {
    {"init/sleuthInstanceCreateInit.php", "createSleuthInstance", Session::user, createSleuthInstance},
    {"init/sleuthInstanceUpdateInit.php", "updateSaveGame", Session::user, updateSaveGame},
    {"init/sleuthInstanceRetrieveInit.php", "grabAccountSleuthInstance", Session::user,
     grabAccountSleuthInstance},
};

} // namespace

Rows savedPlaysOf(const Request& request) {
    const std::string userID = request["userID"];
    Rows rows;
    for (Record& row : request.database.all("savedPlay", userID)) {
        const std::string number = row["caseInstanceId"];
        const auto kept = request.database.find("play", userID, number);
        if (!kept) continue; // the play's record is damaged
        Record play = *kept;
        adaptToStory(request, play);
        // If the author has removed the sleuth's location from the story, move the sleuth to the location
        // where the story begins.
        const Story* story = request.tables.stories.find(play["caseID"]);
        if (story && !story->content.has(Kind::LOCATION, row["locationId"]))
            row["locationId"] = story->settings.at("startingLocation");
        row["caseId"] = play["caseID"];
        play.erase("dateDeleted");
        play.erase("caseID");
        play.erase("caseInstanceID");
        row.merge(play);
        if (auto lastPlayed = request.database.find("lastPlayed", userID, number))
            row["lastLoginDate"] = lastPlayed->at("time");
        row["dateLastLogin"] = row["lastLoginDate"];
        row["lastLoginUser"] = userID;
        for (const char* time : {"dateStarted", "dateEnded", "lastLoginDate", "dateLastLogin"})
            row[time] = toLocalTime(row[time]);
        rows.push_back(std::move(row));
    }
    return rows;
}

constinit const std::span<const Operation> savedPlayOperations = operations;

} // namespace server
