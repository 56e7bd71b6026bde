/*
 * Answers each question about a conversation by scanning the story's dictionaries of lines,
 * responses and unlocks, and keeps no state of its own between calls. An opener is drawn at
 * random, responsesTo() filters the answers to that line, and lineAfter() turns the chosen answer
 * into the id of the next line, which can go into responsesTo() again. Both functions check a
 * response's requirements afresh through outcomesOf(), so the result can change between showing a
 * response and following it.
 */
#include "play/conversation/talk_rules.h"

#include "case/model/case_relations.h"
#include "case/model/item.h"
#include "case/state/entity_unlock.h"
#include "case/state/rapport.h"
#include "case/talk/choice.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talk_unlock.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talk_responses.h"
#include "case/talk/topic_talk_unlock.h"
#include "case/talk/topic_talks.h"
#include "platform/system.h"
#include "play/conversation/texts.h"
#include "play/ui/entity_kinds.h"

#include <set>

using namespace TalkRules;

namespace {

Text anyOf(const std::vector<Text>& ids) {
    // The cut-off product is a valid index only while Random::next() stays below 1. With 3 ids,
    // 0.5 gives 1.5 and so index 1.
    return ids.empty() ? Text() : ids[size_t(Random::next() * double(ids.size()))];
}

// Returns for each requirement of a choice whether it is met.
std::vector<bool> outcomesOf(const Text& choiceID, const Text& personID) {
    std::vector<bool> outcomes;
    // An unknown choice and a choice without requirements both give an empty list, which
    // isOffered() and lineAfter() treat as met.
    if (auto choice = Choice::getChoiceByID(choiceID))
        for (const ChoiceRequirement& needed : choice->requirements)
            outcomes.push_back(ChoiceRequirement::checkRequirement(needed.requirementID, needed.type,
                                                                   needed.value, personID));
    return outcomes;
}

bool isOffered(Talk talk, const TalkResponse::Terms& terms, const Text& personID) {
    if (SleuthInstanceQuestion::wasAsked(terms.questionID)) return false;
    // A small talk response with a `failLineID` is offered even if its requirements fail, because
    // lineAfter() then has another line to lead to. Topic responses are offered regardless of
    // their requirements.
    if (talk == Talk::topic || terms.failLineID != "0") return true;
    const auto outcomes = outcomesOf(terms.choiceID, personID);
    // One unmet requirement is enough to hide the response: {true, false} hides it, and an empty
    // list doesn't.
    return std::find(outcomes.begin(), outcomes.end(), false) == outcomes.end();
}

// Relies on the numeric order of the TextEntity constants: a kind whose number lies between these
// two is accepted too.
bool canBeTalkedOf(int kind) { return kind >= TextEntity::PERSON && kind <= TextEntity::PERSONRELATION; }

// Returns whether the story has an entity of this kind and id. Items and topics are both of the class Item,
// and only `topicFlag` tells them apart.
bool isInStory(const Subject& subject) {
    if (subject.kind == TextEntity::PERSONRELATION) return bool(CaseRelations::getRelationById(subject.id));
    if (subject.kind != TextEntity::ITEM && subject.kind != TextEntity::TOPIC)
        return bool(TextEntity::getEntity(subject.kind, subject.id));
    auto item = Item::getItemById(subject.id);
    return item && item->topicFlag == (subject.kind == TextEntity::TOPIC);
}

} // namespace

Ref<TalkLine> TalkRules::lineOf(Talk talk, const Text& lineID) {
    if (talk == Talk::small) return SmallTalks::SmallTalkDictionary.find(lineID);
    return TopicTalks::topicTalksDict.find(lineID);
}

Text TalkRules::existingLineID(Talk talk, const Text& lineID) {
    // A "0" or an outdated id from a response's terms also becomes unset here, unless a line
    // really has that id.
    return lineOf(talk, lineID) ? lineID : Text();
}

Text TalkRules::randomOpener(const Text& personID) {
    std::vector<Text> openers;
    for (const auto& line : SmallTalks::SmallTalkDictionary)
        if (line->baseTalk && line->personID == personID) openers.push_back(line->smallTalkID);
    // Drawing only after all matches are collected gives each opener the same chance, wherever it
    // stands in the dictionary.
    return anyOf(openers);
}

Text TalkRules::randomTopicOpener(const Text& personID, int kind, const Text& entityID) {
    std::vector<Text> openers;
    for (const auto& line : TopicTalks::topicTalksDict)
        if (line->baseTalk && line->personID == personID && line->entityType == kind &&
            line->entityID == entityID)
            openers.push_back(line->topicTalkID);
    return anyOf(openers);
}

std::vector<Ref<TalkResponse>> TalkRules::responsesTo(Talk talk, const Text& lineID, const Text& personID) {
    std::vector<Ref<TalkResponse>> offered;
    auto collect = [&](const auto& responses) {
        for (const auto& response : responses)
            if (response->answeredLineID() == lineID && isOffered(talk, response->terms(), personID))
                offered.push_back(response);
    };
    // The two dictionaries hold different types of response, so `collect` is a generic lambda that
    // is instantiated once for each.
    talk == Talk::small ? collect(SmallTalkResponses::smallResponseDictionary)
                        : collect(TopicTalkResponses::topicResponseDict);
    // This sort isn't stable, so responses with the same `order` can come out in any sequence.
    std::ranges::sort(offered, {}, [](const auto& response) { return response->terms().order; });
    return offered;
}

Text TalkRules::lineAfter(Talk talk, const TalkResponse& response, const Text& personID) {
    const auto terms = response.terms();
    const auto outcomes = outcomesOf(terms.choiceID, personID);
    // A small talk response without requirements and without a next line keeps the conversation at
    // the line that it answers. In topic talk, the same "0" goes on to the lookup below.
    if (talk == Talk::small && outcomes.empty() && terms.resultingLineID == "0")
        return response.answeredLineID();
    // The player has already chosen this response. In small talk, a response without a `failLineID` can be
    // chosen only if its requirements are met. So count them as met, even if the response's script has just
    // taken a required item away from the player.
    const bool isMet =
        outcomes.empty() || outcomes.back() || (talk == Talk::small && terms.failLineID == "0");
    return existingLineID(talk, isMet ? terms.resultingLineID : terms.failLineID);
}

// Keeps the order of the dictionary, and keeps duplicates if several rows name the same entity.
std::vector<Subject> TalkRules::unlocksOf(Talk talk, const Text& lineID) {
    std::vector<Subject> unlocks;
    auto collect = [&](const auto& rows, auto line) {
        for (const auto& row : rows)
            if ((*row).*line == lineID && canBeTalkedOf(int(row->entityType)))
                unlocks.push_back({int(row->entityType), row->entityID});
    };
    talk == Talk::small ? collect(SmallTalkUnlock::smallTalkUnlockDictionary, &SmallTalkUnlock::smallTalkID)
                        : collect(TopicTalkUnlock::topicTalkUnlockDictionary, &TopicTalkUnlock::topicTalkID);
    return unlocks;
}

std::vector<Subject> TalkRules::topicsOf(const Text& personID) {
    // The set merges several openers about the same entity into one topic, and sorts the topics by
    // kind and then by id.
    std::set<Subject> topics;
    for (const auto& line : TopicTalks::topicTalksDict) {
        if (!line->baseTalk || line->personID != personID || !canBeTalkedOf(line->entityType)) continue;
        const Subject about{line->entityType, line->entityID};
        // Openers can refer to entities that the story doesn't have, so existence is checked
        // before the player's knowledge.
        if (isInStory(about) && isKnown(about.kind, about.id)) topics.insert(about);
    }
    return {topics.begin(), topics.end()};
}

Text TalkRules::labelOf(const Subject& topic) {
    if (topic.kind != TextEntity::PERSONRELATION) return EntityKinds::nameOf(topic.kind, topic.id);
    return EntityKinds::peopleOfRelation(topic.id, TextIDs::getText(TextIDs::RelationshipWith));
}
