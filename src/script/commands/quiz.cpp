// Script commands for the quiz at the end of a chapter or a story. The quiz doesn't judge the player's
// answers: a script reads them with these commands, and chooses the ending.
#include "case/model/solve.h"
#include "case/state/case_instance_calls.h"
#include "case/state/case_result.h"
#include "core/current_play.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"

#include <sstream>

namespace {

using Switches::quiz;

// Returns the numbers of the options that the player has chosen for a question. Empty if the question has no
// answer yet.
std::vector<int> choicesFor(const Text& questionID) {
    std::vector<int> numbers;
    for (const auto& [id, value] : quiz.answers) {
        if (id != questionID) continue;
        std::istringstream joined(value.str());
        for (std::string number; std::getline(joined, number, '_');)
            numbers.push_back(wholeNumber(leadingInteger(number)));
    }
    return numbers;
}

int answer(const Text& questionID, int value) {
    const bool exists = bool(Solve::getQuestionByID(questionID));
    TRACE("Returning: ", exists ? textOf(value) : "null", ".");
    return exists ? value : 0;
}

int getQuestionAnswer(const Text& questionID) {
    const auto choices = choicesFor(questionID);
    return answer(questionID, choices.empty() ? 0 : choices.front());
}

int getCheckboxAnswer(const Text& questionID, int option) {
    return answer(questionID, std::ranges::count(choicesFor(questionID), option) > 0);
}

void setNextQuestion(const Text& id) {
    auto question = Solve::getQuestionByID(id);
    if (!question) return TRACE("Returned null question.");
    TRACE("Setting next question: ", question->name(), ".");
    quiz.nextQuestionID = id;
}

void quizConditionsHaveBeenMet() {
    TRACE("You can now solve the case.");
    quiz.conditionMet = true;
    quiz.chapterQuiz = false;
}

void resetQuiz() {
    TRACE("");
    quiz.allowQuizReset = true;
}

// --- endings ---

// Stores whether the play is over after this ending. If so, also saves the ending on the server. Otherwise
// the play can go on, for example after a chapter's quiz. Returns false if the story has no such ending.
bool reachEnding(const Text& id, bool endsPlay, const char* traceEnd) {
    auto ending = CaseResult::ResultDictionary.find(id);
    if (!ending) return false;
    TRACE("Result: ", ending->ResultInternalName, traceEnd);
    quiz.endsPlay = endsPlay;
    if (!endsPlay) return true;
    Global::sleuthToPlayAs->caseResultId = id;
    make<SvrSleuthInstanceCaseEnd>(id)->runServerCall();
    return true;
}

void setCaseResult(const Text& id) {
    if (reachEnding(id, !quiz.allowQuizReset, ".")) quiz.caseResultID = id;
}

void setChapterResult(const Text& id, std::optional<bool> endsStory) {
    const bool ends = endsStory.value_or(false);
    if (reachEnding(id, ends, ends ? " and ending case." : " and not ending case.")) quiz.caseResultID = id;
}

void endCaseWithResult(const Text& id) {
    Global::endCaseWithResult = true;
    if (!reachEnding(id, true, ".")) return;
    quiz.chapterQuiz = false;
    quiz.conditionMet = true;
    UpperLayers::showCaseResult(id);
}

} // namespace

Commands quizCommands() {
    return {
        {"getQuestionAnswer", getQuestionAnswer, errorEndsScript},
        {"getCheckboxAnswer", getCheckboxAnswer, errorEndsScript},
        {"setNextQuestion", setNextQuestion, errorEndsScript},
        {"quizConditionsHaveBeenMet", quizConditionsHaveBeenMet},
        {"resetQuiz", resetQuiz, errorEndsScript},
        {"setCaseResult", setCaseResult, errorEndsScript},
        {"setChapterResult", setChapterResult, errorEndsScript},
        {"endCaseWithResult", endCaseWithResult},
    };
}
