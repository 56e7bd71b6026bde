// What conversations leave behind: the rapport with each person, and the questions that were asked. The whole
// party shares both. The calls name the played sleuth's row, and raise an Error outside of play.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SleuthInstancePeopleRapport : public Object {
public:
    Text personID;
    double currentRapport = 0;

    // By person.
    static inline OfPlay<Registry<SleuthInstancePeopleRapport>> sleuthInstancePeopleRapportDictionary;
    static void updateRecord(const Text& personID, double rapport);
    // Everybody else in the story gets 0, unless the section is a text.
    static void readSection(const Json& rows);
    // Adds to the whole points that a person has, at once, and saves the total.
    static void change(const Text& personID, int by);
};

class UserSleuthInstanceRapportUpdate : public PlayCall {
public:
    UserSleuthInstanceRapportUpdate()
        : PlayCall("user/sleuthInstancePeopleRapportUpdate.php", "peopleRapportUpperzdates") {}
    void build(const Text& personID, int total);

private:
    void applyEcho(Answer& answer) override;
};

// A question that was asked, and is not offered again.
class SleuthInstanceQuestion : public Object {
public:
    Text questionID;

    static inline OfPlay<Registry<SleuthInstanceQuestion>> sleuthInstanceQuestionsDictionary;
    static void addToCollections(const Text& questionID);
    static void readSection(const Json& rows);
    static bool wasAsked(const Text& questionID) { return sleuthInstanceQuestionsDictionary.has(questionID); }
    // It counts as asked at once, and is saved. "0" is no question.
    static void ask(const Text& questionID);
};

class UserSleuthInstanceQuestionsAdd : public PlayCall {
public:
    UserSleuthInstanceQuestionsAdd()
        : PlayCall("user/userSleuthInstanceQuestionsAdd.php", "questionsAddnInsert") {}
    void build(const Text& questionID);
};

// What a person was asked can be asked again. Whoever calls this forgets it in the registry, too: the answer
// lists it only once, and may be lost.
class UserSleuthInstanceResetQuestions : public PlayCall {
public:
    UserSleuthInstanceResetQuestions()
        : PlayCall("user/userSleuthInstanceResetQuestions.php", "questionsReset") {}
    void build(const Text& personID);
};
