// A question of the quiz that ends a story or a chapter.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Solve : public Object {
public:
    Text QuestionID;
    Text QuestionNameID, QuestionTextID;
    // What the player chooses as the answer. 0: one option, 1: several options, 2: a person, 3: an item or
    // topic, 4: a location, 5: an event.
    int QuestionType = 0;
    bool LastQuestion = false; // after this question the player reviews all answers
    double ResultScore = 0;
    // The script that picks the next question. Without one, the question with the next number follows.
    Text NextQuestionScript;
    int QuestionNumber = 0;

    Text name() const;

    static inline OfPlay<Registry<Solve, Repeated::listedTwice>> QuestionDictionary;
    // Registers a question, so that scripts can name it by its title. Scripts from the built-in server name
    // it by its id, which is the same in every language.
    static void addQuestionToCollections(const Ref<Solve>& question);

    static Ref<Solve> getQuestionByID(const Text& id) { return QuestionDictionary.find(id); }
    static Ref<Solve> getQuestionByScriptName(const Text& name) { return QuestionDictionary.named(name); }
    static Text getQuestionIDByName(const Text& name);

    // An option that the player can choose as the answer. Only questions with the `QuestionType` 0 (choose
    // one) or 1 (choose several) have options. `order` is the option's number, from 1, which the quiz stores
    // when the player chooses the option.
    struct Option {
        Text questionID;
        Text textID;
        int order = 0;
    };
    static inline OfPlay<std::vector<Option>> QuestionOptionsArray;
    // Returns the `order` of the question's option with the text `name`, or 0 if there is none. Only tests
    // call this function, because scripts name an option by its `order`.
    static int getQuestionOptionNumberByNameAndQuestionID(const Text& questionID, const Text& name);
};
