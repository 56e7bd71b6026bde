// What a play remembers of its conversations: the rapport with each person, and the questions that the player
// has asked. Both are the same for all sleuths of the party. Create the server calls in this file only during
// a play. Otherwise they raise an Error.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SleuthInstancePeopleRapport : public Object {
public:
    Text personID;
    double currentRapport = 0;

    static inline OfPlay<Registry<SleuthInstancePeopleRapport>> sleuthInstancePeopleRapportDictionary;
    static void updateRecord(const Text& personID, double rapport);
    // Replaces all records with those of the story's download. People who have no row there get a record with
    // a rapport of 0.
    static void readSection(const Json& rows);
    // Adds points to the rapport with a person, and saves the new total. If the old value has a fraction, the
    // fraction is dropped.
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

// A question that the player has asked, and that isn't offered again.
class SleuthInstanceQuestion : public Object {
public:
    Text questionID;

    static inline OfPlay<Registry<SleuthInstanceQuestion>> sleuthInstanceQuestionsDictionary;
    static void addToCollections(const Text& questionID);
    static void readSection(const Json& rows);
    static bool wasAsked(const Text& questionID) { return sleuthInstanceQuestionsDictionary.has(questionID); }
    // Marks a question as asked, and saves that. Does nothing for the id "0".
    static void ask(const Text& questionID);
};

class UserSleuthInstanceQuestionsAdd : public PlayCall {
public:
    UserSleuthInstanceQuestionsAdd()
        : PlayCall("user/userSleuthInstanceQuestionsAdd.php", "questionsAddnInsert") {}
    void build(const Text& questionID);
};

// Lets the player ask a person all questions again. The caller must also remove these questions from
// `sleuthInstanceQuestionsDictionary`, because the game doesn't read the answer to this call.
class UserSleuthInstanceResetQuestions : public PlayCall {
public:
    UserSleuthInstanceResetQuestions()
        : PlayCall("user/userSleuthInstanceResetQuestions.php", "questionsReset") {}
    void build(const Text& personID);
};
