// Answers the calls about detectives. Each detective that a player has created has a record of the kind
// "sleuth". The levels of the detective's attributes are in a record of the kind "sleuthAttributes".
//
// A detective that belongs to a story has no "sleuth" record, and gets a "sleuthAttributes" record when a
// play changes the levels.
#include "server/calls/sleuths.h"
#include "platform/text.h"
#include "server/accounts.h"
#include "server/calls/plays.h"
#include "server/calls/reasons.h"
#include "server/json.h"

#include <algorithm>
#include <sstream>

namespace server {

namespace {

// Returns the id by which scripts know a gender or a profession. The table of genders, for example, has a row
// "Woman" for each time period, and each of these rows has another id. In scripts, `Gender.Woman` is always
// the id of the first row, so all new detectives who are women need this id.
std::string firstIDWithSameName(const Rows& rows, const std::string& key, const std::string& id) {
    auto chosen = std::find_if(rows.begin(), rows.end(), [&](auto& row) { return row.at(key) == id; });
    if (chosen == rows.end()) return id;
    const std::string& name = chosen->at("internalName");
    auto first =
        std::find_if(rows.begin(), rows.end(), [&](auto& row) { return row.at("internalName") == name; });
    return first->at(key);
}

// Saves the levels of a detective's attributes. The request has them as "3:5;7:2;": 5 for attribute 3, and 2
// for attribute 7.
void saveAttributes(const Request& request, const std::string& sleuthID) {
    Record levels;
    std::istringstream values(request["attributeDataString"]);
    for (std::string value; std::getline(values, value, ';');)
        if (size_t colon = value.find(':'); colon != value.npos)
            levels[value.substr(0, colon)] = value.substr(colon + 1);
    request.database.save("sleuthAttributes", request["userID"], sleuthID, levels);
}

void checkName(const std::string& name) {
    constexpr size_t LONGEST = 20;
    if (isBlank(name)) throw Refused(reason::NO_NAME);
    if (charactersOf(name).size() > LONGEST) throw Refused(reason::NAME_TOO_LONG);
}

void checkParts(const Request& request) {
    constexpr struct {
        const char *variable, *section, *key, *what;
    } PARTS[] = {{"timeperiodID", "TimePeriod", "timePeriodId", "time period"},
                 {"genderID", "Gender", "genderID", "gender"},
                 {"professionID", "Professions", "professionID", "profession"},
                 {"profileID", "Profile", "profileID", "portrait"},
                 {"sleuthPrefix", "Prefix", "prefixID", "title"}};
    for (const auto& part : PARTS) {
        const std::string id = request[part.variable];
        if (id == "0" && part.section == std::string_view("Prefix")) continue; // a detective needs no title
        if (std::ranges::none_of(request.tables.sections.at(part.section),
                                 [&](const Record& row) { return row.at(part.key) == id; }))
            throw Refused(std::string("There is no such ") + part.what + ".");
    }
}

void checkSleuthCount(const Request& request) {
    const std::string most = settingsOf(request.database, request["userID"]).at("maxSleuths");
    if (std::ranges::count_if(sleuthsOf(request),
                              [](const Record& one) { return one.at("active") == "1"; }) >= std::stoi(most))
        throw Refused(reason::NO_ROOM);
}

FormVariables createSleuth(const Request& request) {
    checkName(request["sleuthFirstName"]);
    checkName(request["sleuthLastName"]);
    checkParts(request);
    checkSleuthCount(request);
    const std::string number = request.database.newNumber("sleuth");
    const Sections& sections = request.tables.sections;
    request.database.save(
        "sleuth", request["userID"], number,
        {{"sleuthID", number},
         {"ownerUserID", request["userID"]},
         {"name", request["sleuthName"]},
         {"sleuthprefixid", request["sleuthPrefix"]},
         {"sleuthfirstname", request["sleuthFirstName"]},
         {"sleuthlastname", request["sleuthLastName"]},
         {"genderID", firstIDWithSameName(sections.at("Gender"), "genderID", request["genderID"])},
         {"timePeriodID", request["timeperiodID"]},
         {"professionID",
          firstIDWithSameName(sections.at("Professions"), "professionID", request["professionID"])},
         {"profileID", request["profileID"]},
         {"active", "1"},
         {"iscase", "0"}});
    saveAttributes(request, number);
    return {};
}

// Deletes a detective and their plays. The detective's record is only marked as inactive, because the records
// of the plays still refer to it.
FormVariables deleteCreateSleuth(const Request& request) {
    auto sleuth = request.database.find("sleuth", request["userID"], request["sleuthID"]);
    if (!sleuth) throw Refused(reason::NO_SLEUTH);
    (*sleuth)["active"] = "0";
    request.database.save("sleuth", request["userID"], request["sleuthID"], *sleuth);
    for (const Record& row : request.database.all("savedPlay", request["userID"]))
        if (row.at("sleuthId") == request["sleuthID"]) deletePlay(request, row.at("caseInstanceId"));
    return {};
}

FormVariables levelUpSleuth(const Request& request) {
    if (request["updateATR"] == "1") saveAttributes(request, request["sleuthID"]);
    return {};
}

FormVariables grabAccountSleuth(const Request& request) {
    return {{"Sleuth", jsonOf(sleuthsOf(request))},
            {"SleuthAttributes", jsonOf(sleuthAttributesOf(request))}};
}

FormVariables grabTemplateSleuth(const Request& request) {
    Rows templates = request.tables.sections.at("TemplateSleuths.SleuthArray");
    for (Record& sleuth : templates) sleuth["iscase"] = "0";
    return {
        {"Sleuth", jsonOf(templates)},
        {"SleuthAttributes", jsonOf(request.tables.sections.at("TemplateSleuths.SleuthAttributesArray"))}};
}

FormVariables grabCaseSleuth(const Request& request) {
    Sections lists;
    if (const Story* story = request.tables.stories.find(request["ownerUserID"]))
        lists = story->content.sleuthsFor(story->playedID(), request["inputedLanguageID"]);
    // If a script has changed the level of an attribute in one play, use the new level in all plays of the
    // story: the call that saves the level doesn't say to which play it belongs.
    for (Record& row : lists["CaseSleuthAttributes"])
        if (auto levels = request.database.find("sleuthAttributes", request["userID"], row["sleuthID"]);
            levels && levels->contains(row["attributeID"]))
            row["level"] = levels->at(row["attributeID"]);
    FormVariables answer;
    for (const char* name : {"CaseSleuth", "CaseSleuthAttributes", "CaseSleuthProfiles", "CaseSleuthArray"})
        answer.emplace_back(name, jsonOf(lists[name]));
    return answer;
}

constexpr Operation operations[] = {
    {"init/sleuthCreateInit.php", "createSleuth", Session::user, createSleuth},
    {"init/sleuthDeleteInit.php", "deleteCreateSleuth", Session::user, deleteCreateSleuth},
    {"init/sleuthUpgradeInit.php", "levelUpSleuth", Session::user, levelUpSleuth},
    {"init/retrieveSleuthInit.php", "grabAccountSleuth", Session::user, grabAccountSleuth},
    {"init/retrieveSleuthTemplateInit.php", "grabTemplateSleuth", Session::user, grabTemplateSleuth},
    {"init/retrieveCaseSleuthInit.php", "grabCaseSleuth", Session::user, grabCaseSleuth},
};

} // namespace

Rows sleuthsOf(const Request& request) { return request.database.all("sleuth", request["userID"]); }

Rows sleuthAttributesOf(const Request& request) {
    Rows rows;
    for (const Record& sleuth : sleuthsOf(request)) {
        const std::string& id = sleuth.at("sleuthID");
        const auto levels = request.database.find("sleuthAttributes", request["userID"], id);
        for (const auto& [attributeID, level] : levels.value_or(Record()))
            rows.push_back({{"sleuthID", id}, {"attributeID", attributeID}, {"level", level}});
    }
    return rows;
}

constinit const std::span<const Operation> sleuthOperations = operations;

} // namespace server
