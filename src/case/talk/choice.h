// A choice that the player can make in a conversation or a chase. It can have requirements, such as an item
// that the played sleuth must carry.
#pragma once

#include "case/talk/choice_requirement.h"
#include "core/lifetime.h"
#include "core/registry.h"

// A result of a choice. A choice can have several results, but a chase uses only the first, and conversations
// use none.
class ChoiceResultDescription {
public:
    Text choiceID;
    // The id of the Space to which the sleuth moves. Only chases use this field: in a chase, the sleuth moves
    // from space to space, as in a board game.
    Text resultID;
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
