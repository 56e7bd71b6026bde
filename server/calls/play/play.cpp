// Answers two calls: one downloads a story with what has happened in a play of it, and the other downloads
// the rewards for reaching an ending.
#include "server/calls/play/play.h"

#include "server/tables/texts.h"

#include <algorithm>
#include <charconv>

namespace server {

Play::Play(const Request& request, const Record& record)
    : request(request),
      id(record.at("caseInstanceID")),
      caseID(record.at("caseID")),
      story(storyOf(request, caseID).content),
      startingPlace(storyOf(request, caseID).settings.at("startingLocation")) {}

Play::Play(const Request& request, std::string_view variable)
    : Play(request, playOf(request, request[variable])) {}

Play Play::ofSleuthRow(const Request& request, std::string_view variable) {
    auto row = request.database.find("savedPlay", request["userID"], request[variable]);
    return Play(request, playOf(request, row ? row->at("caseInstanceId") : ""));
}

std::string Play::thing(int kind, std::string_view variable) const {
    if (!story.has(kind, request[variable])) throw Refused("The story has no such thing.");
    return request[variable];
}

std::string Play::sleuthRow(std::string_view variable) const {
    if (ofSleuthRow(request, variable).id != id) throw Refused("The play has no such sleuth.");
    return request[variable];
}

int Play::number(std::string_view variable) const {
    const std::string text = request[variable];
    int value = 0;
    auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (failure != std::errc() || end != text.data() + text.size())
        throw Refused(std::string(variable) + " is no whole number of 32 bits.");
    return value;
}

bool isValidState(const Content& story, const std::string& state) {
    return state == "0" || story.hasScript(state);
}

bool hasStarted(Database& database, const std::string& playID) {
    if (!database.all(CHAPTER_ROW, playID).empty()) return true;
    Rows saved = database.all(SAVED_ROW, playID);
    return std::ranges::any_of(saved, [](Record& row) { return row["sleuthVisited"] == "1"; });
}

namespace {

// Returns the story, together with what has happened in one play of it. This function has the same odd name
// as the call that it answers.
FormVariables Hd4sLq2ZcY(const Request& request) {
    const Play play(request);
    play.sleuthRow("sleuthInstanceID");
    const std::string languageID = request["switchLanguageID"];
    Sections document = play.story.sectionsFor(play.caseID, languageID);
    for (auto add : {addThings, addChapters, addJournalAndNotes, addConversations}) add(play, document);

    // Also add the texts of the interface, and those of the server's own lists, such as the names of
    // countries. If the player changes the language during a play, the game takes the new texts from this
    // document.
    Rows& words = document["GameTranslatedText"];
    for (const Record& texts : {interfaceTexts(languageID), request.tables.texts(languageID)})
        for (const auto& [id, text] : texts) words.push_back({{"textID", id}, {"translatedText", text}});
    return documentOf(jsonOf(document));
}

FormVariables getCaseRewardData(const Request& request) {
    for (const Story& story : request.tables.stories.stories)
        if (story.content.has(Kind::ENDING, request["caseResultID"]))
            return {{"rewardArray", jsonOf(story.content.rewardsOf(request["caseResultID"]))}};
    return {{"rewardArray", "[]"}};
}

constexpr Operation operations[] = {
    {"init/CaseDataGrab.php", "Hd4sLq2ZcY", Session::user, Hd4sLq2ZcY},
    {"init/getCaseRewardData.php", "getCaseRewardData", Session::user, getCaseRewardData},
};

} // namespace

constinit const std::span<const Operation> playDocumentOperations = operations;

} // namespace server
