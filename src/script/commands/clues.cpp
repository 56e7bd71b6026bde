// Script commands that show a clue to the player, in its window or as a tutorial box.
#include "case/model/case_entity_looks.h"
#include "case/model/clue.h"
#include "case/model/journal_action.h"
#include "case/state/case_state_instance.h"
#include "case/state/clue_instance.h"
#include "case/state/in_game_script.h"
#include "case/state/journal_entry.h"
#include "case/state/notification.h"
#include "case/state/upper_layers.h"
#include "script/allowance.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"

namespace {

int isClueKnown(const Text& id) {
    auto clue = both(Clue::getClueById(id), ClueInstance::getClueInstanceByID(id), "clue", "Returning: ");
    if (!clue) return 0;
    const bool isKnown = clue.instance->knownToSleuths;
    TRACE("Clue ", clue.definition->internalName, isKnown ? " is known." : " is not known.");
    return isKnown;
}

// Returns the clue if the player should see it now: if the player doesn't know it yet, or if the author wants
// it to be shown each time. Otherwise returns an empty result.
Found<Clue, ClueInstance> clueToShow(const Text& id) {
    Found<Clue, ClueInstance> clue{Clue::getClueById(id), ClueInstance::getClueInstanceByID(id)};
    if (!clue) {
        TRACE("Returning: null.");
    } else if (clue.instance->knownToSleuths && !clue.definition->alwaysShow) {
        TRACE("Returning: Clue already known.");
        return {};
    }
    return clue;
}

void displayClue(const Text& id) {
    auto clue = clueToShow(id);
    if (!clue) return;
    TRACE("Displaying clue: ", clue.definition->internalName, ".");
    clue.instance->markAsShown();
    UpperLayers::addEntityDisplay(id, TextEntity::CLUE);
    if (auto state = CaseStateInstance::getCaseStateInstanceByID(TextEntity::CLUE, id))
        InGameScript::trigger(TextEntity::CLUE, id, InGameScript::CLUE_DEFAULT, state->CurrentState);
    Global::logAction(JournalAction::ACTION_LEARNED_ABOUT, TextEntity::CLUE, id);
    Notification::post(TextEntity::CLUE, id);
    UpperLayers::resetEntityList(TextEntity::CLUE);
}

Text bodyOf(const Clue& clue) {
    auto look = CaseEntityLooks::getEntityLookByEntityLookID(clue.lookID);
    bool hasOwnText = !look || clue.currentEntityDescription() == clue.descriptionID;
    return hasOwnText ? clue.textEntityDescription : look->textEntityDescription;
}

// Shows a clue in a tutorial box. The clue's script runs when the player closes the box.
void showTutorial(const Text& id, const Text& position, const Text& size) {
    TRACE("Adding tutorial box on stage.");
    auto clue = clueToShow(id);
    if (!clue || !Allowance::countWindow("clue " + id)) return;
    clue.instance->markAsShown();
    LuaScriptUtility::openTutorial(id, size, position);
    UpperLayers::resetEntityList(TextEntity::CLUE);
}

void displayTutorial(const Text& id, const std::optional<Text>& size) {
    showTutorial(id, {}, size.value_or(""));
}

void displayTutorialNonCenter(const Text& id, const RequiredText& position, const std::optional<Text>& size) {
    showTutorial(id, position, size.value_or(""));
}

void displayMessageBox(const Text& id, const std::optional<Text>& size) {
    LuaScriptUtility::displayTutorial(id, size.value_or(""));
}

} // namespace

void LuaScriptUtility::openTutorial(const Text& id, const Text& size, const Text& position) {
    const auto clue = Clue::getClueById(id);
    UpperLayers::showTutorial(id, clue->currentEntityName(), bodyOf(*clue), size, position);
}

Commands clueCommands() {
    return {
        {"isClueKnown", isClueKnown},
        {"displayClue", displayClue},
        {"displayTutorial", displayTutorial, withoutBrackets},
        {"displayTutorialNonCenter", displayTutorialNonCenter, withoutBrackets},
        {"displayMessageBox", displayMessageBox, errorEndsScript},
    };
}
