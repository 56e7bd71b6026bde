// Answers three calls of the hub: for the catalogue, for the user's rights to stories, and for the stories
// that a user has written.
#include "server/calls/careers.h"
#include "server/calls/plays.h"
#include "server/calls/shop.h"
#include "server/calls/sleuths.h"
#include "server/rights.h"

#include <algorithm>
#include <set>

namespace server {

namespace {

// Returns the user's rights to stories, as rows for the game. Users with a saved play have a right to its
// story even if the story costs something now, because it may have been free when the play began.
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

// Returns the user's saved plays. Leaves out plays that no detective has joined: something went wrong when
// they began, so they can't be continued.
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

// Lists of the catalogue that are about the user, and the functions that return their rows. Some such lists
// aren't here, for example the careers: the function that makes the catalogue adds them itself.
constexpr struct {
    const char* section;
    Rows (*rows)(const Request& request);
} USER_SECTIONS[] = {
    {"CaseLibraryInfo.CaseLibraryInfo", playsOf},
    {"Sleuth.SleuthArray", sleuthsOf},
    {"Sleuth.SleuthAttributes", sleuthAttributesOf},
    {"UserPortraitPack", noneOf}, // this server sells no portraits
    {"Carts", cartsOf},
    {"CartItems", cartLinesOf},
    {"Wishlists", wishesOf},
    {"Gifts", giftsOf},
};

// Returns when the user last played each story, by the story's id. The author's version of a story and the
// published version have different ids, and so separate times. Deleted plays don't count.
Record lastPlayed(const Rows& savedPlays) {
    Record times;
    for (const Record& row : savedPlays) {
        if (row.at("active") != "1") continue; // the play was deleted
        std::string& time = times[row.at("caseId")];
        time = std::max(time, row.at("lastLoginDate"));
    }
    return times;
}

// Gives a story's row the title and the description in the player's language, if the story has a translation.
void translate(Record& row, const Request& request) {
    const auto& texts = storyOnSale(request, row["sourceCaseID"]).translatedStoreTexts;
    const auto translated = texts.find(request["languageID"]);
    if (translated == texts.end()) return;
    row["name"] = translated->second.title;
    row["description"] = translated->second.description;
}

// Returns the catalogue: lists for the hub, for example of the stories and of the user's detectives. The
// function has a strange name because the game sends this name to request the catalogue.
FormVariables Rk7WmPx3bNe9(const Request& request) {
    Sections sections = request.tables.sections;
    const Rows& savedPlays = sections["SleuthInstances"] = savedPlaysOf(request);
    sections["SleuthCaseHistory"] = careersOf(request, savedPlays);
    Record times = lastPlayed(savedPlays);
    for (Record& story : sections["Cases.casesArray"]) {
        story["lastlogin"] = times[story["caseID"]];
        translate(story, request);
    }
    for (const auto& [section, rows] : USER_SECTIONS) sections[section] = rows(request);

    // Add the user's rights as the last part of the document. The game expects them as a text that contains
    // JSON, unlike all other parts.
    std::string document = jsonOf(sections);
    document.back() = ',';
    return documentOf(document + jsonOf(Record{{"CasePermissions", jsonOf(rightsOf(request))}}).substr(1));
}

FormVariables casePermissionsGrab(const Request& request) {
    return {{"permissionsArray", jsonOf(rightsOf(request))}};
}

// Returns the ids of the stories that a user has written. For a published story, this is the id of the
// published version.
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
