/*
 * Looks up chases by name and checks what an obstacle requires. Chases are registered by id and by
 * a processed form of their name, while requirements are converted to numbers and passed on to
 * ChoiceRequirement.
 */
#include "case/talk/chase.h"

#include "case/talk/choice_requirement.h"
#include "core/report.h"
#include "core/text_utility.h"
#include "text/language_translated_text.h"

void ActionSequence::addToActionSequenceDict(const Ref<ActionSequence>& sequence) {
    actionSequenceDict.add(sequence->actionID, sequence);
    guarded("Data.ActionSequence", "addToActionSequenceDict", [&] {
        actionSequenceDict.addName(TextUtility::processConstantString(sequence->internalName), sequence);
    });
}

Text ActionSequence::getActionIDByInternalName(const Text& scriptName) {
    auto sequence = getActionByInternalName(scriptName);
    // An unknown name gives an empty text, not an error.
    return sequence ? sequence->actionID : "";
}

Ref<ActionSequence> ActionSequence::getSequenceByName(const Text& name) {
    // Compares the translated names, so the result depends on the language. If two chases have the
    // same name, the first in the registry is returned.
    for (const auto& sequence : actionSequenceDict)
        if (LanguageTranslatedText::getTextByID(sequence->internalName) == name) return sequence;
    return {};
}

bool ObstacleRequirement::checkRequirement(const Text& requirementID, unsigned type, const Text& value,
                                           const Text& personID) {
    if (type == ChoiceRequirement::FLAG) return false;
    // The value arrives as text, but ChoiceRequirement compares numbers. Attributes are parsed
    // differently from the other types.
    const double least = type == ChoiceRequirement::ATTRIBUTE ? leadingInteger(value) : numberOf(value);
    return ChoiceRequirement::checkRequirement(requirementID, type, least, personID);
}
