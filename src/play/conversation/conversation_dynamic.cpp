/*
 * Turns the player's clicks and the scripts' requests into steps of the conversation, and redraws
 * the screen after them. entered() creates `talk`, lets it begin, and only then draws; later, an
 * answer or a change of mode goes to `talk` first and then to resetConversationScreen(). Scripts
 * may close or replace the screen during such a step. The redrawing functions therefore look up
 * the open conversation instead of relying on `this`.
 */
#include "play/conversation/conversation_dynamic.h"

#include "case/state/entity_unlock.h"
#include "core/control_event.h"
#include "core/current_play.h"
#include "core/report.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/framed_panel.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/list_box.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"
#include "ui/services/audio_controller.h"
#include "ui/services/manage_message_box.h"

using namespace TalkRules;

namespace {

constexpr auto REPORTER = "Screen.ConversationDynamic";
// Smaller windows get a layout of this size. The least height is below LOW_SCREEN, so heights from
// 400 to 439 still use the compact layout.
constexpr double LEAST_WIDTH = 900, LEAST_HEIGHT = 400;

} // namespace

// Defined here because the header only declares the types of several Ref members, while this file
// includes their definitions.
ConversationDynamic::ConversationDynamic() = default;
ConversationDynamic::~ConversationDynamic() = default;

void ConversationDynamic::build(const Text& person, const Text& topicTalkID) {
    personID = person;
    optionalTopicTalk = topicTalkID;
}

// --- for scripts and other screens ---

unsigned ConversationDynamic::showHideState() {
    for (unsigned state = SHOWHIDE_MOSTHIDDEN; state < SHOWHIDE_SHOWALL; ++state)
        if (Global::sleuthToPlayAs->conversationShowHideState == textOf(state)) return state;
    // Any value that matches none of the lower states shows everything.
    return SHOWHIDE_SHOWALL;
}

void ConversationDynamic::resetConversationScreen() {
    // Before the first drawing there is no panel to put the content on, so requests from scripts
    // are skipped then; entered() draws later with the current flags.
    if (auto open = MainScreenDynamic::opened<ConversationDynamic>(); open && open->panel)
        open->drawContent();
}

void ConversationDynamic::conversationPersonLookChanged() {
    if (auto open = MainScreenDynamic::opened<ConversationDynamic>(); open && open->panel) open->drawAll();
}

void ConversationDynamic::hideOrShowTutorialButtonMenu(bool hides) {
    tutorialHideButtons = hides;
    resetConversationScreen();
}

void ConversationDynamic::hideOrShowTutorialResponses(bool hides) {
    tutorialHideResponses = hides;
    resetConversationScreen();
}

// --- opening and closing ---

void ConversationDynamic::bounds(double width, double height) {
    sizeWidth = std::max(width, LEAST_WIDTH);
    sizeHeight = std::max(height, LEAST_HEIGHT);
    if (panel) drawAll();
}

void ConversationDynamic::entered() {
    switchMenusOff();
    Global::mainScreenDynamic->mainOverlay->unfinishedQuiz = {};
    const bool hasSucceeded = guarded(REPORTER, "bounds", [&] {
        if (!isKnown(TextEntity::PERSON, personID)) return refuse();
        if (optionalTopicTalk.isSet()) conversationTypeState = TOPIC;
        // Created only after the check above, so `talk` is empty on a refused screen. left() and
        // endConversationClicked() test for that.
        talk = make<CourseOfTalk>(personID);
        // If the person has nothing to say, close the screen without running the scripts for the end of a
        // conversation.
        if (!talk->begin(optionalTopicTalk)) return removeFromParent();
        // A script may have closed the screen while the conversation began.
        if (!hasLeft()) drawAll();
    });
    // An error before the first drawing would leave an empty screen, so close it. If the panel
    // exists, the screen stays open.
    if (!hasSucceeded && !panel) removeFromParent();
}

void ConversationDynamic::refuse() {
    if (LuaScriptUtility::IsShowScriptsOn())
        ManageMessageBox::addMsgBoxToStage(
            "Unknown Person",
            "You are attempting to trigger a conversation but the person is not known to the player.");
    removeFromParent();
}

void ConversationDynamic::left() {
    if (talk) talk->close();
}

void ConversationDynamic::endConversationClicked() {
    // Keeps this object alive after the overlay lets go of it, because `talk` is still used below.
    const Ref<ConversationDynamic> kept = this;
    AudioController::StopSound("voice");
    if (auto screen = MainScreenDynamic::shown()) screen->removeSubDisplayOfOverlay();
    Switches::arrows.conversation.clear();
    if (talk) talk->sayGoodbye();
    if (auto map = GameMap::shown()) map->showLocationModule();
}

// --- talking ---

Text ConversationDynamic::nameOf(Talk kind, const TalkResponse& response) {
    const Text order = response.terms().order;
    return kind == Talk::small ? order : response.answeredLineID() + ";" + order;
}

// Called when the player clicks an answer, or the button that appears if there are no answers. After a click
// in small talk, further clicks are ignored for a moment, because the next answers appear in the same place.
void ConversationDynamic::responseClicked(Talk kind, PointerEvent& event) {
    if (kind == Talk::small) {
        // Sets the flag and tests its old value in one step: the first click passes, and the
        // following ones return until the timer resets the flag.
        if (std::exchange(preventDoubleClick, true)) return;
        after(TIMER_LENGTH, {this, &ConversationDynamic::resetDoubleClick});
    }
    const Text& name = event.currentTarget->name;
    const auto chosen =
        std::ranges::find(responses, name, [&](const auto& each) { return nameOf(kind, *each); });
    // The button for leaving has a name that matches no answer, so its click ends up here.
    if (chosen == responses.end()) return endConversationClicked();
    try {
        // The extra Ref keeps the answer alive during the call, since a script may redraw the
        // screen and so replace `responses`.
        talk->answer(kind, *Ref<TalkResponse>(*chosen));
        resetConversationScreen();
    } catch (const std::exception& error) {
        // In small talk, ignore the error if the answer's script has ended the story: the data for the next
        // line may be gone by then.
        if (kind == Talk::small && Global::endCaseWithResult) return;
        Global::ReportError(error, REPORTER,
                            kind == Talk::small ? "smallTalkResponseButtonClicked"
                                                : "topicTalkResponseButtonClicked");
    }
}

void ConversationDynamic::topicEntitySelected(ControlEvent& event) {
    topicsMenuCurrentSelectedValue = event.selected;
    Switches::arrows.conversation.erase("topic");
    const auto kindAndID = split(event.selected, ':');
    // For example, "1:23" asks about the entity of kind 1 with the id "23".
    talk->ask({int(numberOf(kindAndID.at(0))), kindAndID.at(1)});
}

void ConversationDynamic::switchMode(unsigned mode) {
    conversationTypeState = mode;
    menuToggle = mode != TALK;
    // The mode is already set here, so if the script redraws the screen, it shows the new mode.
    InGameScript::triggerCaseScript(mode == TALK ? CASE_BACKTOCHAT : CASE_TALKMODE);
    if (mode == TALK) talk->reachSmallTalk();
    resetConversationScreen();
}
