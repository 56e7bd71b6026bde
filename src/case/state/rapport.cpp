/*
 * Keeps the rapport with each person and the questions already asked, and saves changes to both.
 * `change` and `ask` update the local registry first and then run the server call, so the game
 * sees the new state without waiting. Only the rapport call reads its echo back into the registry.
 */
#include "case/state/rapport.h"

#include "case/model/person.h"
#include "sleuths/model/sleuth_instance.h"

#include <cmath>

namespace {

// Needs a sleuth in play, because the pointer isn't checked.
const Text& playedRowID() { return Global::sleuthToPlayAs->sleuthInstanceId; }

} // namespace

void SleuthInstancePeopleRapport::updateRecord(const Text& personID, double rapport) {
    if (!personID.isSet()) return;
    auto row = make<SleuthInstancePeopleRapport>();
    row->personID = personID;
    row->currentRapport = rapport;
    sleuthInstancePeopleRapportDictionary.add(personID, row);
}

void SleuthInstancePeopleRapport::readSection(const Json& rows) {
    sleuthInstancePeopleRapportDictionary.clear();
    // A section that is a text instead of a list leaves the registry empty, without even the
    // records of 0 below.
    if (rows.isText()) return;
    for (const Json& row : rows) updateRecord(row["personID"].text(), row["currentRapport"].number());
    // Needs `Person::personDict` to be filled already, since people missing from it get no record
    // here.
    for (const auto& person : Person::personDict)
        if (!sleuthInstancePeopleRapportDictionary.has(person->personID)) updateRecord(person->personID, 0);
}

void SleuthInstancePeopleRapport::change(const Text& personID, int by) {
    if (personID == "0") return;
    auto row = sleuthInstancePeopleRapportDictionary.find(personID);
    // A missing record or a NaN counts as 0. A rapport of 7.9 changed by 5 becomes 12.
    double before = row && !std::isnan(row->currentRapport) ? std::trunc(row->currentRapport) : 0;
    // The sum is a double, so it can't overflow before it is clamped to the range of int.
    int total = int(std::clamp<double>(before + by, INT32_MIN, INT32_MAX));
    updateRecord(personID, total);
    // Sends the total rather than the difference, so a repeated call doesn't add the points twice.
    make<UserSleuthInstanceRapportUpdate>(personID, total)->runServerCall();
}

void UserSleuthInstanceRapportUpdate::build(const Text& personID, int total) {
    saves = ofPlay("rapport with " + personID);
    sent = {{"sleuthinstanceid", playedRowID()}, {"personid", personID}, {"currentrapport", total}};
}

void UserSleuthInstanceRapportUpdate::applyEcho(Answer& answer) {
    Json first = answer.json("sleuthPeopleRapportArray")[size_t(0)];
    SleuthInstancePeopleRapport::updateRecord(first["personid"].text(), first["currentrapport"].number());
}

void SleuthInstanceQuestion::addToCollections(const Text& questionID) {
    if (!questionID.isSet()) return;
    auto row = make<SleuthInstanceQuestion>();
    row->questionID = questionID;
    sleuthInstanceQuestionsDictionary.add(questionID, row);
}

void SleuthInstanceQuestion::readSection(const Json& rows) {
    sleuthInstanceQuestionsDictionary.clear();
    for (const Json& row : rows) addToCollections(row["questionID"].text());
}

void SleuthInstanceQuestion::ask(const Text& questionID) {
    if (questionID.empty() || questionID == "0") return;
    addToCollections(questionID);
    make<UserSleuthInstanceQuestionsAdd>(questionID)->runServerCall();
}

void UserSleuthInstanceQuestionsAdd::build(const Text& questionID) {
    // Shares its name with the reset below, so the two are sent in order. Otherwise a reset could
    // overtake an earlier question and leave it marked as asked.
    saves = ofPlay("the questions");
    sent = {{"sleuthinstanceid", playedRowID()}, {"questionID", questionID}};
}

void UserSleuthInstanceResetQuestions::build(const Text& personID) {
    saves = ofPlay("the questions");
    coalesceKey = personID;
    sent = {{"sleuthinstanceid", playedRowID()}, {"personID", personID}};
}
