// A question of the quiz that ends a story or a chapter.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Solve : public Object {
public:
    Text QuestionID;
    Text QuestionNameID, QuestionTextID;
    // Answered with 0 one option, 1 several options, 2 a person, 3 an item or topic, 4 a location, 5 an
    // event.
    int QuestionType = 0;
    bool LastQuestion = false; // the review follows
    double ResultScore = 0;
    // Picks the next question. Without a script it is the one with the next number.
    Text NextQuestionScript;
    int QuestionNumber = 0;

    Text name() const;

    static inline OfPlay<Registry<Solve, Repeated::listedTwice>> QuestionDictionary;
    // Scripts know a question by its name in the language of the load.
    static void addQuestionToCollections(const Ref<Solve>& question);

    static Ref<Solve> getQuestionByID(const Text& id) { return QuestionDictionary.find(id); }
    static Ref<Solve> getQuestionByScriptName(const Text& name) { return QuestionDictionary.named(name); }
    static Text getQuestionIDByName(const Text& name);

    // What can be chosen for a question of type 0 or 1. The order is what counts as the answer; a question's
    // options come numbered from 1.
    struct Option {
        Text questionID;
        Text textID;
        int order = 0;
    };
    static inline OfPlay<std::vector<Option>> QuestionOptionsArray;
    // The order of the option with these words, or with their script name; 0 when there is none.
    static int getQuestionOptionNumberByNameAndQuestionID(const Text& questionID, const Text& name);
};
