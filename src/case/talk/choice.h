// A choice of the player that can have requirements, such as an item that the played sleuth must carry.
// Responses in a conversation refer to choices, and so do the ways to go on in a chase.
#pragma once

#include "case/talk/choice_requirement.h"
#include "core/lifetime.h"
#include "core/registry.h"

// Where a choice leads.
class ChoiceResultDescription {
public:
    Text choiceID;
    Text resultID; // in a chase, id of the next space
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
