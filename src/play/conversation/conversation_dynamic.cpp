#include "play/conversation/conversation_dynamic.h"

#include "case/model/journal_action.h"
#include "case/state/entity_unlock.h"
#include "case/state/journal_entry.h"
#include "case/state/person_instance.h"
#include "case/state/rapport.h"
#include "core/control_event.h"
#include "core/current_play.h"
#include "core/report.h"
#include "core/upstairs.h"
#include "play/look/framed_panel.h"
#include "play/look/server_picture.h"
#include "play/main_screen_dynamic.h"
#include "play/restore_markers.h"
#include "script/commands.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/list_box.h"
#include "ui/controls/scrolled_list.h"
#include "ui/services/audio_controller.h"
#include "ui/services/manage_message_box.h"

using namespace TalkRules;

namespace {

constexpr auto REPORTER = "Screen.ConversationDynamic";
constexpr double LEAST_WIDTH = 900, LEAST_HEIGHT = 400;

void runScriptCode(const Text& code, Talk talk, const Text& lineID) {
    if (code.empty() || code == " ") return;
    const int kind = talk == Talk::small ? TextEntity::SMALLTALKRESPONSE : TextEntity::TOPICTALKRESPONSE;
    LuaScriptUtility::runFromStringScript(code, kind, lineID,
                                          {&ConversationDynamic::resetConversationScreen});
}

void triggerPersonEmotionLookChange(const Text& personID, const TalkLine& line) {
    auto isGiven = [](const Text& id) { return !id.empty() && id != "0"; };
    if (isGiven(line.emotionID)) {
        LuaScriptUtility::switchPersonEmotion(personID, line.emotionID);
        ConversationDynamic::conversationPersonLookChanged();
    } else if (isGiven(line.lookID)) {
        LuaScriptUtility::switchPersonLook(line.lookID);
    }
}

} // namespace

ConversationDynamic::ConversationDynamic() = default;
ConversationDynamic::~ConversationDynamic() = default;

void ConversationDynamic::build(const Text& topicTalkID) {
    optionalTopicTalk = topicTalkID;
    currentInstance = this;
    Switches::conversation.conversationEnded = false;
    switchMenusOff();
    RestoreMarkers::note(RestoreMarkers::CONVERSATION);
}

// --- for scripts and other screens ---

Ref<ConversationDynamic> ConversationDynamic::inSlot() {
    auto screen = MainScreenDynamic::shown();
    const auto screens = screen ? screen->subDisplays() : std::vector<Ref<PlayScreen>>();
    return screens.empty() ? nullptr : as<ConversationDynamic>(screens.front());
}

unsigned ConversationDynamic::showHideState() {
    for (unsigned state = SHOWHIDE_MOSTHIDDEN; state < SHOWHIDE_SHOWALL; ++state)
        if (Global::sleuthToPlayAs->conversationShowHideState == textOf(state)) return state;
    return SHOWHIDE_SHOWALL;
}

void ConversationDynamic::resetConversationScreen() {
    if (Ref<ConversationDynamic> open = currentInstance; open && open->panel) open->layOut(false);
}

void ConversationDynamic::conversationPersonLookChanged() {
    if (Ref<ConversationDynamic> open = currentInstance; open && open->panel) open->layOut(true);
}

void ConversationDynamic::hideOrShowTutorialButtonMenu(bool hides) {
    tutorialHideButtons = hides;
    resetConversationScreen();
}

void ConversationDynamic::hideOrShowTutorialResponses(bool hides) {
    tutorialHideResponses = hides;
    resetConversationScreen();
}

// --- opening ---

// The first layout waits for the slot: it runs a script, which must be able to end the conversation.
void ConversationDynamic::bounds(double width, double height) {
    sizeWidth = std::max(width, LEAST_WIDTH);
    sizeHeight = std::max(height, LEAST_HEIGHT);
    if (parent) fullLayout();
}

void ConversationDynamic::fullLayout() {
    const Ref<ConversationDynamic> kept = this;
    const bool isLaidOut = guarded(REPORTER, "bounds", [&] {
        if (Global::entitySelectedType != TextEntity::PERSON) return endConversationClicked();
        // The first line's own script may ask for a layout, by a new theme, before there is a panel.
        const Text lineBefore = panel || !firstRun ? thread.currentSmallTalkID : Text();
        if (!takeUpPerson() || !takeUpLine()) return refuse();
        if (conversationTypeState == TALK) {
            if (std::exchange(firstRun, false))
                Global::logAction(JournalAction::ACTION_TALKED_TO, TextEntity::PERSON, personID);
            if (thread.currentSmallTalkID != lineBefore) enterLine(Talk::small, false);
        }
        if (isOpen()) layOut(true);
    });
    if (!isLaidOut && !panel) refuse();
}

bool ConversationDynamic::takeUpPerson() {
    personID = Global::entitySelectedID;
    if (isKnown(TextEntity::PERSON, personID)) {
        if (thread.personID != personID) thread = Thread{.personID = personID};
        return true;
    }
    if (LuaScriptUtility::IsShowScriptsOn())
        ManageMessageBox::addMsgBoxToStage(
            "Unknown Person",
            "You are attempting to trigger a conversation but the person is not known to the player.");
    return false;
}

bool ConversationDynamic::takeUpLine() {
    if (const Text wanted = std::exchange(Switches::conversation.scriptSetSmallTalk, {}); wanted.isSet()) {
        conversationTypeState = TALK;
        menuToggle = false;
        thread.currentSmallTalkID = existing(Talk::small, wanted);
    }
    if (const Text wanted = std::exchange(optionalTopicTalk, {}); wanted.isSet()) {
        conversationTypeState = TOPIC;
        thread.currentTopicTalkID = existing(Talk::topic, wanted);
    }
    if (conversationTypeState != TALK) return true;
    if (!lineOf(Talk::small, thread.currentSmallTalkID)) thread.currentSmallTalkID = randomOpener(personID);
    // A talk that has been had stays open, with nothing more to say.
    return thread.currentSmallTalkID.isSet() || panel;
}

// --- closing ---

// There was no talk, so no script hears of its end.
void ConversationDynamic::refuse() {
    if (isOpen()) removeFromParent();
}

void ConversationDynamic::left() {
    if (!isOpen()) return;
    currentInstance = nullptr;
    // Also when a chase or a tutorial has ended it, the settings must not bring it back.
    RestoreMarkers::takeBack(RestoreMarkers::CONVERSATION);
}

void ConversationDynamic::endConversationClicked() {
    const Ref<ConversationDynamic> kept = this;
    guarded(REPORTER, "endConversationClicked", [&] {
        RestoreMarkers::note(RestoreMarkers::NO_SCREEN);
        AudioController::StopSound("voice");
        giveMenusBack();
        Upstairs::removeSubDisplayOfOverlay();
        Switches::arrows.conversation.clear();
        if (auto person = PersonInstance::getPersonInstanceById(thread.personID))
            InGameScript::trigger(TextEntity::PERSON, person->personID, InGameScript::PEOPLE_ENDTALK,
                                  person->currentEndTalkState);
        InGameScript::triggerCaseScript(CASE_CLOSETALK);
        Switches::conversation.resetTopicTalkData();
        Upstairs::showLocationModule();
    });
}

// --- talking ---

Text& ConversationDynamic::currentLineID(Talk talk) {
    return talk == Talk::small ? thread.currentSmallTalkID : thread.currentTopicTalkID;
}

void ConversationDynamic::responseClicked(Talk talk, const Ref<TalkResponse>& response) {
    if (talk == Talk::small) {
        if (std::exchange(preventDoubleClick, true)) return;
        after(TIMER_LENGTH, {this, &ConversationDynamic::resetDoubleClick});
    }
    try {
        runScriptCode(response->scriptCode, talk, response->answeredLineID());
        SleuthInstanceQuestion::ask(response->terms().questionID);
        if (std::exchange(Switches::conversation.conversationEnded, false) || !isOpen()) return;
        currentLineID(talk) = lineAfter(talk, *response, personID);
        enterLine(talk);
        resetConversationScreen();
    } catch (const std::exception& error) {
        // A script that ends the story takes away what the rest stands on.
        if (talk == Talk::small && Global::endCaseWithResult) return;
        Global::ReportError(error, REPORTER,
                            talk == Talk::small ? "smallTalkResponseButtonClicked"
                                                : "topicTalkResponseButtonClicked");
    }
}

void ConversationDynamic::enterLine(Talk talk, bool changesRapport) {
    const Text lineID = currentLineID(talk);
    const auto line = lineOf(talk, lineID);
    if (!line) return;
    if (changesRapport && line->rapportAdjust != 0)
        SleuthInstancePeopleRapport::change(personID, line->rapportAdjust);
    for (const Subject& revealed : unlocksOf(talk, lineID))
        LuaScriptUtility::makeKnown(revealed.kind, revealed.id);
    runScriptCode(line->scriptCode, talk, lineID);
    triggerPersonEmotionLookChange(personID, *line);
}

void ConversationDynamic::topicEntitySelected(ControlEvent& event) {
    guarded(REPORTER, "topicEntitySelected", [&] {
        topicsMenuCurrentSelectedValue = event.selected;
        const auto kindAndID = split(event.selected, ':');
        Switches::conversation.TopicTalk_Type = int(numberOf(kindAndID.at(0)));
        Switches::conversation.TopicTalk_ID = kindAndID.at(1);
        Switches::arrows.conversation.erase("topic");
        InGameScript::trigger(TextEntity::PERSON, personID, InGameScript::PEOPLE_TOPICTALK,
                              PersonInstance::getPersonInstanceById(personID)->currentTopicTalkState,
                              {this, &ConversationDynamic::finishSettingUpTopicTalks});
    });
}

// The person's script may have chosen the answer.
void ConversationDynamic::finishSettingUpTopicTalks() {
    guarded(REPORTER, "finishSettingUpTopicTalks", [&] {
        const auto& asked = Switches::conversation;
        Text lineID = existing(Talk::topic, asked.TopicTalk_TalkID);
        if (!lineID.isSet()) lineID = randomTopicOpener(personID, asked.TopicTalk_Type, asked.TopicTalk_ID);
        if (std::exchange(thread.currentTopicTalkID, lineID) != lineID) enterLine(Talk::topic);
        resetConversationScreen();
    });
}

void ConversationDynamic::switchMode(unsigned mode) {
    conversationTypeState = mode;
    menuToggle = mode != TALK;
    InGameScript::triggerCaseScript(mode == TALK ? CASE_BACKTOCHAT : CASE_TALKMODE);
    resetConversationScreen();
}

// --- drawing anew ---

// A printed link makes its entity known, which asks for a layout in the middle of this one. It gets one
// behind it, in which all is known already.
void ConversationDynamic::layOut(bool withFrame) {
    isContentDue = true;
    isFrameDue = isFrameDue || withFrame;
    if (std::exchange(doingConversationReset, true)) return;
    for (int round = 0; round < 2 && std::exchange(isContentDue, false) && isOpen(); ++round)
        guarded(REPORTER, "resetConversationScreen", [&] {
            if (std::exchange(isFrameDue, false)) drawFrame();
            drawContent();
        });
    doingConversationReset = false;
}
