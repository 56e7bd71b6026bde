// An entity that the player can choose as the answer to a question of the quiz: a person, item, topic,
// location or event.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class QuestionAnswer : public Object {
public:
    Text QuestionID;
    Text AnswerID;            // id of this entity
    unsigned AnswerOrder = 0; // number from 1, which the quiz stores when the player chooses this answer

    static inline OfPlay<Registry<QuestionAnswer, Repeated::listedTwice>> QuestionAnswerDictionary;
    static void addToQuestionAnswerCollections(const Ref<QuestionAnswer>& answer) {
        QuestionAnswerDictionary.add(answer->QuestionID + "," + answer->AnswerID, answer);
    }
};
