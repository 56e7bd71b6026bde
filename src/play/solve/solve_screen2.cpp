#include "play/solve/solve_screen2.h"

#include "analytics/analytic_data.h"
#include "case/model/chapter.h"
#include "case/model/current_case.h"
#include "case/state/case_instance_calls.h"
#include "case/state/case_result.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/no_id.h"
#include "core/report.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/solve/case_reward_screen.h"
#include "play/solve/quiz_questions.h"
#include "play/solve/texts.h"
#include "play/ui/texts.h"
#include "script/chapter_transition.h"
#include "script/state_machine.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "ui/services/audio_controller.h"
#include "ui/store/modal_request.h"

using Switches::quiz;

namespace {

constexpr auto REPORTER = "Screen.SolveScreen2", QUESTIONS = "questions";

auto& transition = Switches::chapterTransition;

const Case& story() { return *Global::caseInPlay->CaseClass; }

Text startingQuestionID() {
    if (!quiz.chapterQuiz) return story().startingQuestionID;
    auto chapter = Chapter::getChapterByID(ChapterInstance::getCurrentChapterInstance()->chapterID);
    return chapter ? chapter->startingQuestionID : Text();
}

// Returns whether the script that allows or refuses the quiz is running now. This script can itself show an
// ending. That opens a new SolveScreen2, whose function `entered` must not start the script again: the script
// would show the ending again, and so on.
bool isConditionsScriptRunning() {
    auto machine = StateMachine::running();
    return machine && machine->EntityType == TextEntity::STORY &&
           machine->ScriptType == CASE_SOLVE_CONDTIONALS;
}

// Returns whether the story has the ending `endingID`. A saved ending is missing if the author has removed it
// since. Also returns true for "0", which means that no script has chosen an ending: `showEnding` accepts
// this id, too.
bool isInStory(const Text& endingID) { return endingID == "0" || CaseResult::ResultDictionary.has(endingID); }

// Returns whether the player has passed a chapter's quiz, but hasn't gone on to the chapter's outro yet.
bool isVerdictPending() {
    const Text verdict = quiz.verdict;
    return quiz.chapterQuiz && transition.outChapter != "0" && verdict.isSet() && isInStory(verdict);
}

} // namespace

void SolveScreen2::clearSolveScreen2() {
    quiz.solveScore = 0;
    quiz.nextQuestionID = {};
}

void SolveScreen2::catchUp() {
    const Text ending = quiz.ending;
    if (!ending.isSet() || !MainScreenDynamic::shown()) return;
    if (!isInStory(ending)) return void(quiz.ending = {});
    // If the server doesn't know yet that the play has ended, tell it now: the program may have been closed
    // before it could send this.
    if (quiz.endsPlay && isNone(Global::sleuthToPlayAs->caseResultId))
        make<SvrSleuthInstanceCaseEnd>(ending)->runServerCall();
    if (!quiz.allowQuizReset) {
        Global::endCaseWithResult = true;
        quiz.chapterQuiz = false;
    }
    open(ending, true);
}

bool SolveScreen2::catchUpVerdict() {
    if (!isVerdictPending()) return false;
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<SolveScreen2>(), false);
    return true;
}

void SolveScreen2::open(const Text& endingID, bool comesBack) {
    const auto& screen = Global::mainScreenDynamic;
    for (const auto& shown : screen->subDisplays()) shown->removeFromParent();
    auto result = make<SolveScreen2>();
    result->comesBack = comesBack;
    result->showResultsScreen(endingID);
    screen->addNewSubDisplayToOverlay(result);
    screen->solveScreenCaseResultModeInitalize();
}

void SolveScreen2::bounds(double width, double height) {
    parentSizeWidth = width;
    parentSizeHeight = height;
    guarded(REPORTER, "bounds", [&] { resize(); });
}

// --- may the player solve? ---

void SolveScreen2::entered() {
    keepLocationPanelAway();
    // Run no script when the questions come back, because the quiz has already been allowed.
    if (comesBack || solveTypeState == FunctionState) return;
    if (!isEndingGiven() && isVerdictPending()) {
        comesBack = true;
        quiz.caseResultID = quiz.verdict;
        return showEnding(true);
    }
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const auto chapter = current ? Chapter::getChapterByID(current->chapterID) : nullptr;
    const bool leadsOn = transition.outChapter != "0" && !isEndingGiven();
    // Don't ask a script whether the player may begin a chapter's quiz. GoToNextChapter has already asked one
    // before it set `chapterQuiz` to true.
    if (current && quiz.chapterQuiz && !leadsOn) return enter(solveTypeState);
    if (isEndingGiven() && isConditionsScriptRunning()) return;
    if (!leadsOn && (!current || (chapter && chapter->endChapter)))
        return InGameScript::triggerCaseScript(CASE_SOLVE_CONDTIONALS,
                                               {this, &SolveScreen2::postConditionalOnClick});
    if (!isEndingGiven()) Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<GoToNextChapter>());
}

void SolveScreen2::postConditionalOnClick() {
    if (!isEndingGiven()) enter(quiz.conditionMet ? solveTypeState : Refused);
}

// --- the states ---

void SolveScreen2::enter(State state) {
    solveTypeState = state;
    isDecided = true;
    guarded(REPORTER, "resize", [&] { resize(); });
}

void SolveScreen2::resize() {
    if (!isDecided) return;
    if (solveTypeState == FunctionState)
        return as<QuizQuestions>(childNamed(QUESTIONS))->bounds(parentSizeWidth, parentSizeHeight);
    removeChildren();
    if (solveTypeState == IntroState) drawIntro();
    if (solveTypeState == ResultState) drawResult();
    if (solveTypeState == ResultNotSetState) drawMessage(TextIDs::ResultNotSet);
    if (solveTypeState == NoStartingQuestion) drawMessage(TextIDs::NoStoryStartingQuestion);
    if (solveTypeState == Refused)
        nopeScreen(TextIDs::getText(TextIDs::Sorry) + ", " + TextIDs::getText(TextIDs::NopeMessage3) + ". " +
                   TextIDs::getText(TextIDs::NopeMessage4) + ".");
}

void SolveScreen2::startQuestions() {
    const Text first = startingQuestionID();
    if (!Solve::getQuestionByID(first)) return enter(NoStartingQuestion);
    removeChildren();
    auto questions = make<QuizQuestions>(first, Callback{this, &SolveScreen2::finalAnswerButtonOnClick},
                                         Callback{this, &SolveScreen2::closeScreen});
    questions->name = QUESTIONS;
    addChild(questions);
    enter(FunctionState);
}

void SolveScreen2::closeScreen() {
    AudioController::StopSound("voice");
    Global::mainScreenDynamic->undoSolveScreenCaseResultMode();
    Global::mainScreenDynamic->removeSubDisplayOfOverlay();
    // Forget the questions, which `left` has just kept. The next quiz starts again from the beginning.
    Global::mainScreenDynamic->mainOverlay->unfinishedQuiz = {};
}

void SolveScreen2::left() {
    auto screen = MainScreenDynamic::shown();
    if (screen) screen->mainOverlay->unfinishedQuiz = solveTypeState == FunctionState ? this : nullptr;
    // If the player quits the play while reading an ending, or goes on to the rewards, keep the ending saved.
    // It can then open again when the play is continued.
    if (!screen || hasEndedCase) return;
    quiz.ending = {};
    // Remove the dark layer behind the ending, which would otherwise stay when a script closes this screen.
    if (screen->isInSolveResultMode()) screen->undoSolveScreenCaseResultMode();
}

// --- the result ---

void SolveScreen2::showResultsScreen(const Text& strResultID) {
    overrideCaseResultID = strResultID;
    finalAnswerButtonOnClick();
}

void SolveScreen2::finalAnswerButtonOnClick() {
    quiz.saveAnswers();
    if (!quiz.chapterQuiz) Global::mainScreenDynamic->solveScreenCaseResultModeInitalize();
    showResults();
}

void SolveScreen2::showResults() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Solve_Screen_Quiz_Complete, quiz.solveScore,
                  "SOLVEresult");
    enter(ResultState);
    quiz.caseResultID = isEndingGiven() ? overrideCaseResultID : "0";
    if (!comesBack) quiz.allowQuizReset = false;
    const Callback whenDone{this, &SolveScreen2::postSolveScript};
    if (isEndingGiven())
        whenDone();
    else if (auto current = ChapterInstance::getCurrentChapterInstance(); current && quiz.chapterQuiz)
        InGameScript::trigger(TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_OUTRO,
                              current->currentOutroState, whenDone);
    else
        InGameScript::triggerCaseScript(CASE_SOLVE, whenDone);
    quiz.conditionMet = false;
}

// Shows the ending that a script has chosen, for a chapter's quiz or for the whole story. Before that,
// decides whether the player has passed a chapter's quiz. For this, three things must be true:
// - This screen has asked the questions of a chapter's quiz, and doesn't only show an ending.
// - No script lets the player try again.
// - A script has named the next chapter.
void SolveScreen2::postSolveScript() {
    const bool isPassed =
        quiz.chapterQuiz && !isEndingGiven() && !quiz.allowQuizReset && transition.inChapter != "0";
    transition.outChapter = isPassed ? ChapterInstance::getCurrentChapterInstance()->chapterID : "0";
    showEnding(isPassed);
}

// Shows the ending that a script has chosen. If no ending is chosen, a draft shows a message about it to the
// author, and a published story shows its first ending.
void SolveScreen2::showEnding(bool isPassed) {
    auto ending = CaseResult::ResultDictionary.find(quiz.caseResultID);
    if (!ending && story().isBaseCase()) return enter(ResultNotSetState);
    if (!ending && !CaseResult::ResultDictionary.empty()) ending = CaseResult::ResultDictionary.all().front();
    // Use the id "0" for an ending without a text. While the id is unset, the screen doesn't show the button
    // with which the player leaves the ending.
    endingTextID = ending ? orNone(ending->ResultTextID) : "0";
    (isPassed ? quiz.verdict : quiz.ending) = quiz.caseResultID;
    // The menus in the corners could open a list in place of this screen, and the player would miss the text.
    switchMenusOff();
    enter(ResultState);
}

// --- after the ending ---

// Runs when the player clicks the button below the ending. The button leads to one of these places:
// - to the chapter's outro, if the player has passed a chapter's quiz
// - back to the map, if the player should try again
// - otherwise to the rewards
void SolveScreen2::endButtonOnClick() {
    if (transition.outChapter != "0") {
        AudioController::StopSound("voice");
        return Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<GoToNextChapter>());
    }
    if (quiz.allowQuizReset) return closeScreen();
    ModalRequest::run(make<SvrCaseRewardsInit>(quiz.caseResultID),
                      {this, &SolveScreen2::FinishResultDownload});
}

void SolveScreen2::FinishResultDownload() {
    AudioController::StopSound("all");
    hasEndedCase = true;
    Global::mainScreenDynamic->removeCurrentMainDisplay();
    removeFromParent();
    auto end = make<CaseRewardScreen>(quiz.caseResultID);
    Global::stage->addChild(end);
    end->bounds(Global::stage->stageWidth, Global::stage->stageHeight);
}
