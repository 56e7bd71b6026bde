// Script commands that open, control and end conversations.
#include "case/model/case_relations.h"
#include "case/model/person.h"
#include "case/state/person_instance.h"
#include "case/state/rapport.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talk_responses.h"
#include "case/talk/topic_talks.h"
#include "core/current_play.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"

namespace {

using Switches::conversation;

// Opens a conversation with a person. If `topicTalkID` is set, the person first says this line about a topic.
// The player can change to small talk later. If `topicTalkID` is unset, the conversation begins with small
// talk. In both cases, the small talk begins with the line `smallTalkID` if this is set.
void haveConversation(const Text& personID, const Text& smallTalkID, const Text& topicTalkID) {
    if (UpperLayers::isInventoryScreenOpen()) LuaScriptUtility::runCommand("closeInventoryScreen");
    if (!Person::GetPersonbyPersonID(personID)) return TRACE("Returned null person.");
    TRACE("Starting conversation with: ", Person::GetNameByPersonID(personID), ".");
    // Even if `smallTalkID` is unset, this replaces a line that the command setSmallTalk has chosen before.
    conversation.scriptSetSmallTalk = smallTalkID;
    UpperLayers::openConversation(personID, topicTalkID);
}

void endConversation() {
    if (!UpperLayers::isConversationOpen()) return;
    TRACE("Ending Conversation.");
    UpperLayers::endConversation();
}

void setSmallTalk(const Text& id) {
    TRACE("Setting small talk: ", id, ".");
    conversation.scriptSetSmallTalk = id;
}

void setTopicTalk(const Text& id) {
    TRACE("Setting topic talk: ", id, ".");
    conversation.TopicTalk_TalkID = orNone(id);
}

int isCurrentTopic(int kind, const Text& id) {
    const bool exists = kind == TextEntity::PERSONRELATION ? bool(CaseRelations::getRelationById(id))
                                                           : bool(TextEntity::getEntity(kind, id));
    const bool isSo = exists && conversation.TopicTalk_Type == kind && conversation.TopicTalk_ID == id;
    TRACE(isSo ? "Returned: 1." : "Returned: 0.");
    return isSo;
}

template <class Responses, class Lines>
void forgetQuestions(const Text& personID, const Responses& responses, const Lines& lines) {
    for (const auto& response : responses)
        if (const auto line = lines.find(response->answeredLineID()); line && line->personID == personID)
            SleuthInstanceQuestion::sleuthInstanceQuestionsDictionary.remove(response->terms().questionID);
}

void resetSmallTalkQuestions(const Text& personID) {
    if (personID == "0" || !PersonInstance::getPersonInstanceById(personID))
        return TRACE("Returned no person.");
    forgetQuestions(personID, SmallTalkResponses::smallResponseDictionary, SmallTalks::SmallTalkDictionary);
    forgetQuestions(personID, TopicTalkResponses::topicResponseDict, TopicTalks::topicTalksDict);
    make<UserSleuthInstanceResetQuestions>(personID)->runServerCall();
    UpperLayers::resetConversationScreen();
}

} // namespace

Commands conversationCommands() {
    return {
        {"haveConversation", haveConversation},
        {"endConversation", endConversation},
        {"setSmallTalk", setSmallTalk},
        {"setTopicTalk", setTopicTalk},
        {"isPersonCurrentTopic", {isCurrentTopic, TextEntity::PERSON}},
        {"isLocationCurrentTopic", {isCurrentTopic, TextEntity::LOCATION}},
        {"isItemCurrentTopic", {isCurrentTopic, TextEntity::ITEM}},
        {"isTopicCurrentTopic", {isCurrentTopic, TextEntity::TOPIC}},
        {"isEventCurrentTopic", {isCurrentTopic, TextEntity::EVENT}},
        {"isClueCurrentTopic", {isCurrentTopic, TextEntity::CLUE}},
        {"isRelationCurrentTopic", {isCurrentTopic, TextEntity::PERSONRELATION}},
        {"resetSmallTalkQuestions", resetSmallTalkQuestions, {.tracesOnlyScripts = true, .endsScript = true}},
    };
}
