#include "server/calls/careers.h"

#include "server/calls/plays.h"

#include <algorithm>
#include <set>

namespace server {

namespace {

// Returns the plays that count for the careers of the user's own detectives, sorted by when they ended. If a
// detective has finished a story in several plays, only the play with the earliest `dateEnded` counts.
Rows firstFinished(const Request& request, const Rows& savedPlays) {
    Rows plays, firsts;
    std::ranges::copy_if(savedPlays, std::back_inserter(plays),
                         [](const Record& play) { return !play.at("dateEnded").empty(); });
    std::ranges::stable_sort(plays, {}, [](const Record& play) { return play.at("dateEnded"); });
    std::set<std::pair<std::string, std::string>> known;
    for (Record& play : plays) {
        if (!request.database.find("sleuth", request["userID"], play["sleuthId"])) continue;
        const Story* story = request.tables.stories.find(play["caseId"]);
        if (story && known.emplace(play["sleuthId"], story->id).second) firsts.push_back(play);
    }
    return firsts;
}

struct Ending {
    std::string textID = "0"; // stays "0" if there is no ending
    std::string words;
};

// Returns the ending that a play has reached. Its text is in the given language, or in the story's own
// language if there is no translation.
Ending endingOf(const Request& request, Record& play, const std::string& languageID) {
    const Story& story = *request.tables.stories.find(play["caseId"]);
    const Content& content = story.content;
    const Rows& endings = rowsOf(content.sections, "Solves.ResultsArray");
    const std::string id = play["caseResultId"];
    const auto ending =
        std::ranges::find(endings, id, [](const Record& row) { return row.at("caseResultID"); });
    if (ending == endings.end()) return {};
    const Sections& textsByLanguage =
        content.textsByLanguage.at(content.textsByLanguage.contains(languageID) ? languageID : "");
    for (const Record& text : textsByLanguage.at("LanguageTranslatedText"))
        if (text.at("textID") == ending->at("resultTextID"))
            // Don't return the text's own id (`resultTextID`): two stories can have texts with the same id.
            return {request.database.idOf("", "text", "ending:" + story.id + ":" + id),
                    text.at("translatedText")};
    return {};
}

} // namespace

Rows careersOf(const Request& request, const Rows& savedPlays) {
    Rows rows;
    std::map<std::string, int> lengths; // how many stories each detective has finished so far
    for (Record& play : firstFinished(request, savedPlays)) {
        const int place = ++lengths[play["sleuthId"]];
        rows.push_back({{"sleuthID", play["sleuthId"]},
                        {"careerCase", std::to_string(place)},
                        {"previousCareerCase", std::to_string(place - 1)},
                        {"caseInstanceID", play["caseInstanceId"]},
                        {"ownerUserID", request["userID"]},
                        {"playedCase", play["caseId"]},
                        {"result", endingOf(request, play, "").textID},
                        {"graphic", request.tables.stories.find(play["caseId"])->cover}});
    }
    return rows;
}

Record careerTextsOf(const Request& request, const std::string& languageID) {
    Record texts;
    for (Record& play : firstFinished(request, savedPlaysOf(request)))
        if (const Ending ending = endingOf(request, play, languageID); ending.textID != "0")
            texts[ending.textID] = ending.words;
    return texts;
}

} // namespace server
