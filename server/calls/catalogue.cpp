// What the hub asks for: the catalogue, the user's rights on stories, and who wrote what.
#include "server/calls/careers.h"
#include "server/calls/plays.h"
#include "server/calls/shop.h"
#include "server/calls/sleuths.h"
#include "server/rights.h"

#include <algorithm>
#include <set>

namespace server {

namespace {

// What the user may do with stories. Each record is a row as clients get it.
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

// A play that no detective has joined can't be gone on with: its start broke off.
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

// The sections that differ from user to user. Those that are the same for everybody come from the tables.
constexpr struct {
    const char* section;
    Rows (*rows)(const Request& request);
} OF_THE_USER[] = {
    {"CaseLibraryInfo.CaseLibraryInfo", playsOf},
    {"Sleuth.SleuthArray", sleuthsOf},
    {"Sleuth.SleuthAttributes", sleuthAttributesOf},
    {"UserPortraitPack", noneOf}, // every portrait is free
    {"Carts", cartsOf},
    {"CartItems", cartLinesOf},
    {"Wishlists", wishesOf},
    {"Gifts", giftsOf},
};

// When the user last played a story, by its revision.
Record lastPlayed(const Rows& savedPlays) {
    Record times;
    for (const Record& row : savedPlays) {
        if (row.at("active") != "1") continue; // its play was deleted
        std::string& time = times[row.at("caseId")];
        time = std::max(time, row.at("lastLoginDate"));
    }
    return times;
}

// The catalogue. Its name is agreed with the clients.
FormVariables Rk7WmPx3bNe9(const Request& request) {
    Sections sections = request.tables.sections;
    const Rows& savedPlays = sections["SleuthInstances"] = savedPlaysOf(request);
    sections["SleuthCaseHistory"] = careersOf(request, savedPlays);
    Record times = lastPlayed(savedPlays);
    for (Record& story : sections["Cases.casesArray"]) story["lastlogin"] = times[story["caseID"]];
    for (const auto& [section, rows] : OF_THE_USER) sections[section] = rows(request);

    // One section is a text that holds its rows.
    std::string document = jsonOf(sections);
    document.back() = ',';
    return documentOf(document + jsonOf(Record{{"CasePermissions", jsonOf(rightsOf(request))}}).substr(1));
}

FormVariables casePermissionsGrab(const Request& request) {
    return {{"permissionsArray", jsonOf(rightsOf(request))}};
}

// By their revisions.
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
