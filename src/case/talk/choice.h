// Something that the player can do or say only with what the played sleuth brings along: an answer in a
// conversation, a way on in a chase.
#pragma once

#include "case/talk/choice_requirement.h"
#include "core/lifetime.h"
#include "core/registry.h"

// What a choice leads to.
class ChoiceResultDescription {
public:
    Text choiceID;
    Text resultID; // in a chase, the next space
};

class Choice : public Object {
public:
    Text ID;
    Text descriptionID;
    std::vector<ChoiceRequirement> requirements;
    std::vector<ChoiceResultDescription> results;
    bool hasRequirements() const { return !requirements.empty(); }

    static inline OfPlay<Registry<Choice>> choicesDictionary;
    static Ref<Choice> getChoiceByID(const Text& id) { return choicesDictionary.find(id); }
};
