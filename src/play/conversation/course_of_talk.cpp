/*
 * Leads a conversation from line to line and applies the effects of each line. `build` takes over
 * the position of the latest talk with the same person, `begin` chooses the first line, and
 * `answer` and `ask` then continue through `moveTo`. Scripts run in between and may close the
 * talk, so `hasEnded` is checked before the talk goes on. The closed talk remains in `latest`,
 * where the next `build` finds its position.
 */
#include "play/conversation/course_of_talk.h"

#include "case/model/journal_action.h"
#include "case/state/in_game_script.h"
#include "case/state/journal_entry.h"
#include "case/state/person_instance.h"
#include "case/state/rapport.h"
#include "script/commands.h"
#include "script/commands/upper_layers.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"

using namespace TalkRules;

OfPlay<Ref<CourseOfTalk>> CourseOfTalk::latest;

namespace {

void runScriptCode(const Text& code, Talk talk, const Text& lineID) {
    // A single space counts as no script, just like an empty text.
    if (code.empty() || code == " ") return;
    const int kind = talk == Talk::small ? TextEntity::SMALLTALKRESPONSE : TextEntity::TOPICTALKRESPONSE;
    LuaScriptUtility::runFromStringScript(code, kind, lineID, {&UpperLayers::resetConversationScreen});
}

// An emotion takes precedence: the line's look is used only if no emotion is given. The id "0"
// means none, like an empty one.
void showFace(const Text& personID, const TalkLine& line) {
    auto isGiven = [](const Text& id) { return !id.empty() && id != "0"; };
    if (isGiven(line.emotionID)) {
        LuaScriptUtility::switchPersonEmotion(personID, line.emotionID);
        UpperLayers::conversationPersonLookChanged();
    } else if (isGiven(line.lookID)) {
        LuaScriptUtility::switchPersonLook(line.lookID);
    }
}

} // namespace

void CourseOfTalk::build(const Text& person) {
    personID = person;
    // For another person, the ids stay unset, and `begin` then chooses a random opener.
    if (latest && latest->personID == person) {
        smallTalkID = latest->smallTalkID;
        topicTalkID = latest->topicTalkID;
        isSmallTalkDue = latest->isSmallTalkDue;
    }
    latest = Ref<CourseOfTalk>(this);
}

bool CourseOfTalk::begin(const Text& topicLineID) {
    // Taking the script's choice also clears it, so it applies to one talk only, even if this talk
    // begins with a topic.
    const Text wanted = std::exchange(Switches::conversation.scriptSetSmallTalk, {});
    if (wanted.isSet()) smallTalkID = existingLineID(Talk::small, wanted);
    // Decide this before a random line fills `smallTalkID`. A line continued from the latest talk
    // keeps its old flag: if it was said already, its effects don't happen again.
    if (wanted.isSet() || !smallTalkID.isSet()) isSmallTalkDue = true;
    if (!smallTalkID.isSet()) smallTalkID = randomOpener(personID);
    if (topicLineID.isSet()) {
        topicTalkID = existingLineID(Talk::topic, topicLineID);
        // This line bypasses `moveTo`, so its links have to be revealed here. Small talk that is
        // due waits until `reachSmallTalk`.
        if (auto line = lineOf(Talk::topic, topicTalkID))
            LuaScriptUtility::revealLinks(line->textEntityDescription);
        return true;
    }
    if (!smallTalkID.isSet()) return false;
    Global::logAction(JournalAction::ACTION_TALKED_TO, TextEntity::PERSON, personID);
    reachSmallTalk();
    return true;
}

void CourseOfTalk::reachSmallTalk() {
    // The flag is cleared before the line's script runs, so a further call from there doesn't say
    // the line twice. After the end, the flag is left as it is.
    if (!hasEnded && std::exchange(isSmallTalkDue, false)) moveTo(Talk::small, smallTalkID, false);
}

void CourseOfTalk::answer(Talk talk, const TalkResponse& response) {
    runScriptCode(response.scriptCode, talk, response.answeredLineID());
    SleuthInstanceQuestion::ask(response.terms().questionID);
    // The next line is chosen only now, so that it can depend on what the answer's script has
    // changed.
    if (!hasEnded) moveTo(talk, lineAfter(talk, response, personID));
}

void CourseOfTalk::ask(const Subject& about) {
    // Store the subject before the script is triggered, because `finishSettingUpTopicTalks` reads
    // it from there when the script is done.
    Switches::conversation.TopicTalk_Type = about.kind;
    Switches::conversation.TopicTalk_ID = about.id;
    InGameScript::trigger(TextEntity::PERSON, personID, InGameScript::PEOPLE_TOPICTALK,
                          PersonInstance::getPersonInstanceById(personID)->currentTopicTalkState,
                          {this, &CourseOfTalk::finishSettingUpTopicTalks});
}

// Lets the person reply when the player has asked about a topic. The person says the line that a script has
// chosen with `setTopicTalk`, or else a random line about the topic. The script's choice also applies to
// later topics, usually until the conversation ends.
void CourseOfTalk::finishSettingUpTopicTalks() {
    if (hasEnded) return;
    const auto& asked = Switches::conversation;
    Text chosen = existingLineID(Talk::topic, asked.TopicTalk_TalkID);
    if (!chosen.isSet()) chosen = randomTopicOpener(personID, asked.TopicTalk_Type, asked.TopicTalk_ID);
    // If the person would repeat the current line, its effects are skipped, but the screen is
    // still drawn again.
    if (chosen != topicTalkID) moveTo(Talk::topic, chosen);
    UpperLayers::resetConversationScreen();
}

// Stores the id before any effect, so the line's script already finds the talk at its new place.
// An id without a line is stored too, but has no effects.
void CourseOfTalk::moveTo(Talk talk, const Text& lineID, bool changesRapport) {
    (talk == Talk::small ? smallTalkID : topicTalkID) = lineID;
    const auto line = lineOf(talk, lineID);
    if (!line) return;
    if (changesRapport && line->rapportAdjust != 0)
        SleuthInstancePeopleRapport::change(personID, line->rapportAdjust);
    for (const Subject& revealed : unlocksOf(talk, lineID))
        LuaScriptUtility::makeKnown(revealed.kind, revealed.id);
    runScriptCode(line->scriptCode, talk, lineID);
    showFace(personID, *line);
    if (!hasEnded) LuaScriptUtility::revealLinks(line->textEntityDescription);
}

void CourseOfTalk::sayGoodbye() {
    if (auto person = PersonInstance::getPersonInstanceById(personID))
        InGameScript::trigger(TextEntity::PERSON, personID, InGameScript::PEOPLE_ENDTALK,
                              person->currentEndTalkState);
    InGameScript::triggerCaseScript(CASE_CLOSETALK);
    Switches::conversation.resetTopicTalkData();
}

// Ends the talk. Forgets the last line of small talk if the player has no possible answer to it. Otherwise
// the next talk would begin with this line, and the player might never be able to answer this person again.
void CourseOfTalk::close() {
    hasEnded = true;
    // A line that is still due is kept even without answers, because the person hasn't said it
    // yet.
    if (!isSmallTalkDue && responsesTo(Talk::small, smallTalkID, personID).empty()) smallTalkID = {};
}
