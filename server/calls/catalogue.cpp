// Answers the calls of the hub: for the catalogue, for the user's rights to stories, and for the stories that
// a user has written.
#include "server/calls/careers.h"
#include "server/calls/plays.h"
#include "server/calls/shop.h"
#include "server/calls/sleuths.h"
#include "server/rights.h"

#include <algorithm>
#include <set>

namespace server {

namespace {

// Returns the user's rights to stories, as rows for the game. Users with a saved play have a right to the
// story even if it costs something now: it was free when their play began.
Rows rightsOf(const Request& request) {
    const std::string userID = request["userID"];
    Rows rights = request.database.all("right", userID);
    for (Record& play : request.database.all("play", userID)) {
        const Story* story = request.tables.stories.find(play["caseID"]);
        auto isOnStory = [&](Record& right) { return right["setDataID"] == story->id; };
        if (!isDeleted(play) && story && story->price != 0 && std::ranges::none_of(rights, isOnStory))
            rights.push_back(rightOn(story->id, userID));
    }
    return rights;
}

// Returns the user's saved plays. Leaves out those without a detective, which can't be continued because
// something went wrong at their start.
Rows playsOf(const Request& request) {
    std::set<std::string> joined;
    for (Record& row : request.database.all("savedPlay", request["userID"]))
        joined.insert(row["caseInstanceId"]);
    Rows rows;
    for (Record& play : request.database.all("play", request["userID"]))
        if (!isDeleted(play) && joined.contains(play["caseInstanceID"]))
            rows.push_back({{"caseInstanceID", play["caseInstanceID"]},
                            {"caseID", play["caseID"]},
                            {"caseResultID", play["caseResultId"]},
                            {"dateEnded", play["dateEnded"]}});
    return rows;
}

Rows noneOf(const Request&) { return {}; }

// The parts of the catalogue that are different for each user. `Tables` has the parts that are the same for
// all.
constexpr struct {
    const char* section;
    Rows (*rows)(const Request& request);
} USER_SECTIONS[] = {
    {"CaseLibraryInfo.CaseLibraryInfo", playsOf},
    {"Sleuth.SleuthArray", sleuthsOf},
    {"Sleuth.SleuthAttributes", sleuthAttributesOf},
    {"UserPortraitPack", noneOf}, // portraits aren't sold here
    {"Carts", cartsOf},
    {"CartItems", cartLinesOf},
    {"Wishlists", wishesOf},
    {"Gifts", giftsOf},
};

// Returns when the user last played each story. The keys are the ids of the versions that were played.
Record lastPlayed(const Rows& savedPlays) {
    Record times;
    for (const Record& row : savedPlays) {
        if (row.at("active") != "1") continue; // its play was deleted
        std::string& time = times[row.at("caseId")];
        time = std::max(time, row.at("lastLoginDate"));
    }
    return times;
}

// Returns the catalogue: everything that the hub needs to know about stories and the user. The function has
// the name by which the game asks for it.
FormVariables Rk7WmPx3bNe9(const Request& request) {
    Sections sections = request.tables.sections;
    const Rows& savedPlays = sections["SleuthInstances"] = savedPlaysOf(request);
    sections["SleuthCaseHistory"] = careersOf(request, savedPlays);
    Record times = lastPlayed(savedPlays);
    for (Record& story : sections["Cases.casesArray"]) story["lastlogin"] = times[story["caseID"]];
    for (const auto& [section, rows] : USER_SECTIONS) sections[section] = rows(request);

    // Add the user's rights at the end of the document. Unlike the other parts, they are a text that contains
    // JSON.
    std::string document = jsonOf(sections);
    document.back() = ',';
    return documentOf(document + jsonOf(Record{{"CasePermissions", jsonOf(rightsOf(request))}}).substr(1));
}

FormVariables casePermissionsGrab(const Request& request) {
    return {{"permissionsArray", jsonOf(rightsOf(request))}};
}

// Returns the stories that a user has written, by the ids under which they are played.
FormVariables casesGrab(const Request& request) {
    Rows rows;
    for (const Record& author : request.tables.sections.at("Cases.authorNameArray"))
        if (author.at("userID") == request["profileUserID"])
            rows.push_back({{"caseID", storyOf(request, author.at("caseID")).playedID()}});
    return {{"caseIDArray", jsonOf(rows)}};
}

constexpr Operation operations[] = {
    {"init/StoreDataGrab.php", "Rk7WmPx3bNe9", Session::user, Rk7WmPx3bNe9},
    {"init/casePermissionsInit.php", "casePermissionsGrab", Session::user, casePermissionsGrab},
    {"init/usersWrittenCasesInit.php", "casesGrab", Session::user, casesGrab},
};

} // namespace

constinit const std::span<const Operation> catalogueOperations = operations;

} // namespace server
