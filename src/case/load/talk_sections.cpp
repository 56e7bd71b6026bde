// Reads the texts of a story, and its conversations.
#include "case/load/link_spans.h"
#include "case/load/sections.h"
#include "case/talk/choice.h"
#include "case/talk/emotion.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talk_unlock.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talk_responses.h"
#include "case/talk/topic_talk_unlock.h"
#include "case/talk/topic_talks.h"
#include "text/language_translated_text.h"

namespace {

// Voiced texts and game texts become the same kind of record. The tables differ only in
// `voiceoverID`, and both pass the text itself through `decoded`.
constexpr Column<LanguageTranslatedText> voicedTextColumns[] = {
    {"textID", &LanguageTranslatedText::textID},
    {"translatedText", &LanguageTranslatedText::translatedText, decoded},
    {"voiceoverID", &LanguageTranslatedText::voiceoverID},
};
// Has no column for a voice-over, so `voiceoverID` keeps its default value in these records.
constexpr Column<LanguageTranslatedText> gameTextColumns[] = {
    {"textID", &LanguageTranslatedText::textID},
    {"translatedText", &LanguageTranslatedText::translatedText, decoded},
};

// `textID` is the text of the line, and `personID` says who it belongs to. `readSmallTalks` also
// uses `smallTalkID` to find the links for each line.
constexpr Column<SmallTalks> smallTalkColumns[] = {
    {"smallTalkID", &SmallTalks::smallTalkID}, {"personID", &SmallTalks::personID},
    {"baseTalk", &SmallTalks::baseTalk},       {"rapportAdjust", &SmallTalks::rapportAdjust},
    {"scriptCode", &SmallTalks::scriptCode},   {"textID", &SmallTalks::textID},
    {"emotionID", &SmallTalks::emotionID},     {"lookID", &SmallTalks::lookID},
    {"scriptName", &SmallTalks::scriptName},
};
// "descriptionID" holds the text of the response and goes into `ResponseTextID`. Note the small
// "t" in "failSmalltalkID": names in JSON are case-sensitive, so it must not be changed to match
// the field.
constexpr Column<SmallTalkResponses> smallResponseColumns[] = {
    {"smallTalkID", &SmallTalkResponses::SmallTalkID},
    {"responseOrder", &SmallTalkResponses::ResponseOrder},
    {"responseChoiceID", &SmallTalkResponses::ResponseChoiceID},
    {"descriptionID", &SmallTalkResponses::ResponseTextID},
    {"smallTalkQuestionID", &SmallTalkResponses::smallTalkQuestionID},
    {"scriptCode", &SmallTalkResponses::scriptCode},
    {"resultingSmallTalkID", &SmallTalkResponses::resultingSmallTalkID},
    {"failSmalltalkID", &SmallTalkResponses::failSmallTalkID},
};
// Ties a line of small talk to an entity. The entity needs both its type and its id, as ids of
// different types may overlap.
constexpr Column<SmallTalkUnlock> smallUnlockColumns[] = {
    {"smallTalkID", &SmallTalkUnlock::smallTalkID},
    {"entityID", &SmallTalkUnlock::entityID},
    {"entityType", &SmallTalkUnlock::entityType},
};

// Much like small talk, but a line also names the entity that it is about, through `entityID` and
// `entityType`.
constexpr Column<TopicTalks> topicTalkColumns[] = {
    {"topicTalkID", &TopicTalks::topicTalkID},     {"personID", &TopicTalks::personID},
    {"entityID", &TopicTalks::entityID},           {"entityType", &TopicTalks::entityType},
    {"rapportAdjust", &TopicTalks::rapportAdjust}, {"textID", &TopicTalks::textID},
    {"emotionID", &TopicTalks::emotionID},         {"lookID", &TopicTalks::lookID},
    {"scriptCode", &TopicTalks::scriptCode},       {"baseTalk", &TopicTalks::baseTalk},
    {"scriptName", &TopicTalks::scriptName},
};
// Some names differ from those for small talk: the choice is in "choiceID" and not in
// "responseChoiceID", and "descriptionID" goes into a field of the same name. Don't copy entries
// between the two tables without checking them.
constexpr Column<TopicTalkResponses> topicResponseColumns[] = {
    {"topicTalkID", &TopicTalkResponses::topicTalkID},
    {"choiceID", &TopicTalkResponses::responseChoiceID},
    {"responseOrder", &TopicTalkResponses::responseOrder},
    {"topictalkQuestionID", &TopicTalkResponses::topicTalkQuestionID},
    {"scriptCode", &TopicTalkResponses::scriptCode},
    {"resultingTopicTalkID", &TopicTalkResponses::resultingTopicTalkID},
    {"failTopicTalkID", &TopicTalkResponses::failTopicTalkID},
    {"descriptionID", &TopicTalkResponses::descriptionID},
};
constexpr Column<TopicTalkUnlock> topicUnlockColumns[] = {
    {"topicTalkID", &TopicTalkUnlock::topicTalkID},
    {"entityType", &TopicTalkUnlock::entityType},
    {"entityID", &TopicTalkUnlock::entityID},
};

// The id is in "choiceid" here and in the requirements, but in "choiceID" in the results.
// `readChoiceResults` and `readChoiceRequirements` use the same spellings again when they look up
// the choice, so a change must be made in both places.
constexpr Column<Choice> choiceColumns[] = {
    {"choiceid", &Choice::ID},
    {"descriptionID", &Choice::descriptionID},
};
constexpr Column<ChoiceResultDescription> choiceResultColumns[] = {
    {"choiceID", &ChoiceResultDescription::choiceID},
    {"resultID", &ChoiceResultDescription::resultID},
};
// A requirement has no id of its own, since it is stored inside its choice.
constexpr Column<ChoiceRequirement> choiceRequirementColumns[] = {
    {"choiceid", &ChoiceRequirement::choiceID},
    {"requirementid", &ChoiceRequirement::requirementID},
    {"type", &ChoiceRequirement::type},
    {"value", &ChoiceRequirement::value},
};

constexpr Column<Emotion> emotionColumns[] = {
    {"emotionID", &Emotion::emotionID},
    {"internalName", &Emotion::internalName},
};

} // namespace

// Read texts. `readVoicedTexts` reads those that can have a voice-over, and `readGameTexts` reads all others.
// Both keep the texts from earlier downloads, unless a new text has the same id.
void sections::readVoicedTexts(const Json& rows) {
    // There is no `clear` here on purpose of keeping earlier texts: records of other sections
    // refer to texts by id, and a text that vanished could no longer be shown.
    for (const auto& text : recordsOf(rows, voicedTextColumns, &LanguageTranslatedText::textID))
        LanguageTranslatedText::addTranslatedTextToCollections(text);
}

void sections::readGameTexts(const Json& rows) {
    // Adds to the same collections as `readVoicedTexts`. If both sections contain the same id, the
    // one that is read later wins.
    for (const auto& text : recordsOf(rows, gameTextColumns, &LanguageTranslatedText::textID))
        LanguageTranslatedText::addTranslatedTextToCollections(text);
}

// Reads the lines of small talk with the links in their texts. The responses and unlocks arrive in
// sections of their own and refer to a line by its `smallTalkID`.
void sections::readSmallTalks(const Json& section) {
    SmallTalks::SmallTalkDictionary.clear();
    const LinkSpans spans(section["textEntityArray"], "smallTalkID");
    for (const auto& line : linkedRecordsOf(section["smallTalkArray"], smallTalkColumns,
                                            &SmallTalks::smallTalkID, spans, &SmallTalks::textID))
        SmallTalks::AddToSmallTalkDict(line);
}

// A row names the line it answers but has no id of its own. Several responses can therefore carry
// the same `SmallTalkID`, and `ResponseOrder` tells them apart.
void sections::readSmallTalkResponses(const Json& rows) {
    SmallTalkResponses::smallResponseDictionary.clear();
    for (const auto& response : recordsOf(rows, smallResponseColumns, &SmallTalkResponses::SmallTalkID))
        SmallTalkResponses::AddToSmallResponseDict(response);
}

// Like the responses, unlocks are read by the id of their line, so two unlocks for the same line
// have the same id.
void sections::readSmallTalkUnlocks(const Json& rows) {
    SmallTalkUnlock::smallTalkUnlockDictionary.clear();
    for (const auto& unlock : recordsOf(rows, smallUnlockColumns, &SmallTalkUnlock::smallTalkID))
        SmallTalkUnlock::addSmallUnlockToCollections(unlock);
}

// Follows the same steps as `readSmallTalks`. Both sections call their array of links
// "textEntityArray", but the column with the id of the line differs.
void sections::readTopicTalks(const Json& section) {
    TopicTalks::topicTalksDict.clear();
    const LinkSpans spans(section["textEntityArray"], "topicTalkID");
    for (const auto& line : linkedRecordsOf(section["topicTalkArray"], topicTalkColumns,
                                            &TopicTalks::topicTalkID, spans, &TopicTalks::textID))
        TopicTalks::addToCollections(line);
}

// Here too, the id that is passed on belongs to the line and not to the response.
void sections::readTopicTalkResponses(const Json& rows) {
    TopicTalkResponses::topicResponseDict.clear();
    for (const auto& response : recordsOf(rows, topicResponseColumns, &TopicTalkResponses::topicTalkID))
        TopicTalkResponses::AddTopicResponseToDict(response);
}

void sections::readTopicTalkUnlocks(const Json& rows) {
    TopicTalkUnlock::topicTalkUnlockDictionary.clear();
    for (const auto& unlock : recordsOf(rows, topicUnlockColumns, &TopicTalkUnlock::topicTalkID))
        TopicTalkUnlock::addTopicUnlockToCollections(unlock);
}

// Must run before `readChoiceResults` and `readChoiceRequirements`, because they add to the
// choices that this function stores. Since the choices are replaced, their lists of results and
// requirements start afresh.
void sections::readChoices(const Json& rows) {
    fill(Choice::choicesDictionary, rows, choiceColumns, &Choice::ID);
}

// Adds each result to the list inside its choice. Nothing is cleared here, so a second call
// without `readChoices` in between would add every result again.
void sections::readChoiceResults(const Json& rows) {
    for (const Json& row : rows)
        if (auto choice = Choice::getChoiceByID(row["choiceID"].text()))
            readRow(row, choice->results.emplace_back(), choiceResultColumns);
}

// Works like `readChoiceResults`, but fills the list of requirements. The two functions don't
// depend on each other, so either can run first.
void sections::readChoiceRequirements(const Json& rows) {
    for (const Json& row : rows)
        if (auto choice = Choice::getChoiceByID(row["choiceid"].text()))
            readRow(row, choice->requirements.emplace_back(), choiceRequirementColumns);
}

// Empties the dictionary first, so the emotions of an earlier story don't remain. Lines of small
// talk and topic talk refer to these records through their `emotionID`.
void sections::readEmotions(const Json& rows) {
    Emotion::emotionDict.clear();
    for (const auto& emotion : recordsOf(rows, emotionColumns, &Emotion::emotionID))
        Emotion::addToEmotionDict(emotion);
}
