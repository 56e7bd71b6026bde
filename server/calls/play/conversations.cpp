// Answers the calls about conversations in a play. These calls save how much each person likes the party (the
// rapport), and which questions the player has asked. Each call names one sleuth, but counts for the whole
// party.
#include "server/calls/play/play.h"

namespace server {

namespace {

constexpr auto SLEUTH_ROW = "sleuthinstanceid";

// A story has its conversations in two pairs of lists: one pair for small talk, and one for talk about
// topics. In each pair, the list `lines` has what people say, and the list `responses` has the questions that
// the player can ask after a line.
//
// `lineID` and `questionID` are the names of the fields that contain the id of a line and of a question. For
// example, person 7 says line 41 in small talk, and the player can then ask question 43:
//
//     a row of `lines`       {"smallTalkID": "41", "personID": "7", ...}
//     a row of `responses`   {"smallTalkID": "41", "smallTalkQuestionID": "43", ...}
constexpr struct {
    const char *lines, *lineID, *responses, *questionID;
} TALKS[] = {
    {"SmallTalks.smallTalkArray", "smallTalkID", "SmallTalkResponses", "smallTalkQuestionID"},
    {"TopicTalks.topicTalkArray", "topicTalkID", "TopicTalkResponses", "topictalkQuestionID"},
};

bool isQuestion(const Content& story, const std::string& id) {
    return story.has(Kind::SMALL_TALK_RESPONSE, id) || story.has(Kind::TOPIC_TALK_RESPONSE, id);
}

std::set<std::string> questionsTo(const Content& story, const std::string& personID) {
    std::set<std::string> questions;
    for (const auto& talk : TALKS) {
        std::set<std::string> lines;
        for (const Record& line : rowsOf(story.sections, talk.lines))
            if (line.at("personID") == personID) lines.insert(line.at(talk.lineID));
        for (const Record& response : rowsOf(story.sections, talk.responses))
            if (lines.contains(response.at(talk.lineID))) questions.insert(response.at(talk.questionID));
    }
    return questions;
}

FormVariables peopleRapportUpperzdates(const Request& request) {
    const Play play = Play::ofSleuthRow(request, SLEUTH_ROW);
    const std::string personID = play.thing(Kind::PERSON, "personid");
    const std::string rapport = std::to_string(play.number("currentrapport"));
    play.save(
        RAPPORT, personID,
        {{"sleuthInstanceID", request[SLEUTH_ROW]}, {"personID", personID}, {"currentRapport", rapport}});
    return {
        {"sleuthPeopleRapportArray", jsonOf(Rows{{{"personid", personID}, {"currentrapport", rapport}}})}};
}

FormVariables questionsAddnInsert(const Request& request) {
    const Play play = Play::ofSleuthRow(request, SLEUTH_ROW);
    const std::string id = request["questionID"];
    if (!isQuestion(play.story, id)) throw Refused("The story has no such question.");
    play.save(ASKED_QUESTION, id, {{"questionID", id}, {"sleuthID", request[SLEUTH_ROW]}});
    return {};
}

FormVariables questionsReset(const Request& request) {
    const Play play = Play::ofSleuthRow(request, SLEUTH_ROW);
    Rows forgotten;
    for (const std::string& id : questionsTo(play.story, play.thing(Kind::PERSON, "personID")))
        if (auto asked = play.find(ASKED_QUESTION, id)) {
            forgotten.push_back(*asked);
            request.database.remove(ASKED_QUESTION, play.id, id);
        }
    return {{"sleuthSmallTalkQuestionArray", jsonOf(forgotten)}};
}

constexpr Operation operations[] = {
    {"user/sleuthInstancePeopleRapportUpdate.php", "peopleRapportUpperzdates", Session::user,
     peopleRapportUpperzdates},
    {"user/userSleuthInstanceQuestionsAdd.php", "questionsAddnInsert", Session::user, questionsAddnInsert},
    {"user/userSleuthInstanceResetQuestions.php", "questionsReset", Session::user, questionsReset},
};

} // namespace

void addConversations(const Play& play, Sections& document) {
    Rows& rapport = document["SleuthInstancePeopleRapport"] = play.all(RAPPORT);
    std::erase_if(rapport,
                  [&](const Record& row) { return !play.story.has(Kind::PERSON, row.at("personID")); });
    Rows& asked = document["SleuthInstanceQuestions"] = play.all(ASKED_QUESTION);
    std::erase_if(asked, [&](const Record& row) { return !isQuestion(play.story, row.at("questionID")); });
}

constinit const std::span<const Operation> playConversationOperations = operations;

} // namespace server
