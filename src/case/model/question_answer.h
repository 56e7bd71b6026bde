// An entity that can be named as the answer to a question of the quiz.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class QuestionAnswer : public Object {
public:
    Text QuestionID;
    Text AnswerID;            // of the entity; its kind follows from the question's type
    unsigned AnswerOrder = 0; // counts as the answer; a question's answers come numbered from 1

    static inline OfPlay<Registry<QuestionAnswer, Repeated::listedTwice>> QuestionAnswerDictionary;
    static void addToQuestionAnswerCollections(const Ref<QuestionAnswer>& answer) {
        QuestionAnswerDictionary.add(answer->QuestionID + "," + answer->AnswerID, answer);
    }
};
