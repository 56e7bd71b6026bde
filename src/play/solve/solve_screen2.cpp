#include "play/solve/solve_screen2.h"

#include "analytics/analytic_data.h"
#include "case/model/chapter.h"
#include "case/model/current_case.h"
#include "case/state/case_result.h"
#include "case/state/chapter_instance.h"
#include "core/global.h"
#include "core/report.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/main_screen_dynamic.h"
#include "play/restore_markers.h"
#include "play/solve/case_reward_screen.h"
#include "play/solve/quiz_questions.h"
#include "play/solve/second_click.h"
#include "script/chapter_call.h"
#include "script/in_game_script.h"
#include "script/state_machine.h"
#include "script/switches.h"
#include "text/language_translated_text.h"
#include "ui/controls/paged_text_control.h"
#include "ui/services/audio_controller.h"

using namespace PlayLook;
using Switches::quiz;

namespace {

constexpr auto CLASS = "Screen.SolveScreen2", QUESTIONS = "questions";
constexpr int WHITE = 0xFFFFFF, BRASS = 0xF3D774;

auto& transition = Switches::chapterTransition;

const Case& story() { return *Global::caseInPlay->CaseClass; }
Text words(const Text& textID) { return LanguageTranslatedText::getTextByID(textID); }

Text startingQuestionID() {
    if (!quiz.chapterQuiz) return story().startingQuestionID;
    auto chapter = Chapter::getChapterByID(transition.outChapter);
    return chapter ? chapter->startingQuestionID : Text();
}

// When their script has forced the ending, asking again would force it for ever.
bool areConditionsBeingAsked() {
    auto machine = StateMachine::running();
    return machine && machine->EntityType == TextEntity::STORY &&
           machine->ScriptType == CASE_SOLVE_CONDTIONALS;
}

} // namespace

void SolveScreen2::build() { RestoreMarkers::note(RestoreMarkers::QUIZ); }

void SolveScreen2::clearSolveScreen2() {
    quiz.solveScore = 0;
    quiz.nextQuestionID = {};
}

void SolveScreen2::bounds(double width, double height) {
    parentSizeWidth = width;
    parentSizeHeight = height;
    guarded(CLASS, "bounds", [&] {
        keepLocationPanelAway();
        resize();
        if (!std::exchange(isOpened, true)) open();
    });
}

// --- may the player solve? ---

void SolveScreen2::open() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const auto chapter = current ? Chapter::getChapterByID(current->chapterID) : nullptr;
    if (current && quiz.chapterQuiz) return enter(solveTypeState); // the transition has asked
    if (isForced() && areConditionsBeingAsked()) return;
    if (!current || (chapter && chapter->endChapter == 1))
        return InGameScript::triggerCaseScript(CASE_SOLVE_CONDTIONALS,
                                               {this, &SolveScreen2::postConditionalOnClick});
    if (isForced()) return;
    RestoreMarkers::note(RestoreMarkers::NO_SCREEN);
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<GoToNextChapter>());
}

void SolveScreen2::postConditionalOnClick() {
    if (!isForced()) enter(quiz.conditionMet ? IntroState : Refused);
}

// --- the states ---

void SolveScreen2::enter(State state) {
    solveTypeState = state;
    hasVerdict = true;
    guarded(CLASS, "resize", [&] { resize(); });
}

void SolveScreen2::resize() {
    if (!hasVerdict) return;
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

// The box of the intro and of the messages, with its two buttons.
Ref<Display> SolveScreen2::drawBox(double width, const TextID& label, const TextID& toolTip,
                                   const Call& onClick) {
    constexpr double HEIGHT = 300;
    auto box = make<FramedPanel>(
        width, HEIGHT,
        Ground{theme().startStateBkgrdImage, theme().solveBkgrdColour, theme().solveBkgrdOpacity});
    put(*this, box, std::round((parentSizeWidth - width) / 2), std::round((parentSizeHeight - HEIGHT) / 2));
    box->addCloseButton({this, &SolveScreen2::closeScreen});

    ButtonData data = pictureButtonData(theme().conversationButton, theme().conversationButton, 55, onClick,
                                        {TextIDs::getText(toolTip) + ".", ToolTipData::BOTTOM});
    data.ButtonSizeWidth = 200;
    data.ButtonText = TextIDs::getText(label);
    data.setRGB_Hex(BRASS);
    putInMiddle(*box, make<Button>(data), {0, 0.7 * HEIGHT, width, 0})->name = "solveButton";
    return box;
}

void SolveScreen2::drawIntro() {
    constexpr double WIDTH = 600;
    const auto current = quiz.chapterQuiz ? ChapterInstance::getCurrentChapterInstance() : nullptr;
    auto box = drawBox(WIDTH, current ? TextIDs::SolveTheChapter : TextIDs::SolveTheStory,
                       TextIDs::TakeChanceAtSolving, {this, &SolveScreen2::startQuestions});
    const Text question = TextIDs::getText(current ? TextIDs::SolveTheChapterQ : TextIDs::SolveTheMysteryQ);
    const Text title = current ? words(Chapter::getChapterByID(current->chapterID)->nameID) : story().Name;
    auto first = putInMiddle(*box, printed(question, font(TextLibrary::LARGE, WHITE)), {0, 24, WIDTH, 0});
    auto second = putInMiddle(
        *box, printedWithLinks(title, font(TextLibrary::LARGE, BRASS), WIDTH - 50, TextLibrary::LARGE),
        {0, bottomOf(first) + 10, WIDTH, 0});
    for (const auto& line : {first, second}) line->setShadows({TITLE_SHADOW});
}

void SolveScreen2::drawMessage(const TextID& message) {
    constexpr double WIDTH = 700;
    auto box = drawBox(WIDTH, TextIDs::Close, TextIDs::Close, {this, &SolveScreen2::closeScreen});
    putInMiddle(*box,
                printed(TextIDs::getText(message), typewriterFont(TextLibrary::LARGE, WHITE), WIDTH - 60),
                {0, 50, WIDTH, 0});
}

void SolveScreen2::nopeScreen(const Text& text) {
    const Rect size{0, 0, 405, 270};
    auto box = make<Display>();
    box->drawRect(size, {.fill = WHITE});
    box->addChild(stretched(theme().cannotStartBkgrdImage, size.width, size.height));
    put(*this, box, std::round((parentSizeWidth - size.width) / 2),
        std::round((parentSizeHeight - size.height) / 2));
    putInMiddle(*box, printedWithLinks(text, TextLibrary::font(), 0.85 * size.width), {0, 50, size.width, 0});
    auto close = textButton(TextIDs::getText(TextIDs::Close), {this, &SolveScreen2::closeScreen});
    putInMiddle(*box, close, {0, size.height - close->height() - 18, size.width, 0})->name = "closeButton";
}

void SolveScreen2::startQuestions() {
    const Text first = startingQuestionID();
    if (!Solve::getQuestionByID(first)) return enter(NoStartingQuestion);
    removeChildren();
    put(*this,
        make<QuizQuestions>(first, Call{this, &SolveScreen2::finalAnswerButtonOnClick},
                            Call{this, &SolveScreen2::closeScreen}),
        0, 0)
        ->name = QUESTIONS;
    enter(FunctionState);
}

void SolveScreen2::closeScreen() {
    guarded(CLASS, "closeScreen", [&] {
        RestoreMarkers::note(RestoreMarkers::NO_SCREEN);
        AudioController::StopSound("voice");
        Global::mainScreenDynamic->undoSolveScreenCaseResultMode();
        Global::mainScreenDynamic->removeSubDisplayOfOverlay();
    });
}

// A script has taken the result away. The veil would stay without a button to lift it.
void SolveScreen2::left() {
    auto screen = MainScreenDynamic::shown();
    if (screen && screen->isInSolveResultMode() && !hasEndedCase) screen->undoSolveScreenCaseResultMode();
}

// --- the result ---

void SolveScreen2::showResultsScreen(const Text& strResultID) {
    overrideCaseResultID = strResultID;
    finalAnswerButtonOnClick();
}

void SolveScreen2::finalAnswerButtonOnClick() {
    guarded(CLASS, "finalAnswerButtonOnClick", [&] {
        if (!quiz.chapterQuiz) Global::mainScreenDynamic->solveScreenCaseResultModeInitalize();
        showResults();
        if (stage) ignoreSecondClick(*this); // on a low stage the end button comes to lie under the pointer
    });
}

void SolveScreen2::showResults() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Solve_Screen_Quiz_Complete, quiz.solveScore,
                  "SOLVEresult");
    enter(ResultState);
    quiz.caseResultID = overrideCaseResultID;
    quiz.allowQuizReset = false;
    const Call whenDone{this, &SolveScreen2::postSolveScript};
    if (isForced())
        whenDone();
    else if (auto current = ChapterInstance::getCurrentChapterInstance(); current && quiz.chapterQuiz)
        InGameScript::trigger(TextEntity::CHAPTER, transition.endChapter, InGameScript::CHAPTER_OUTRO,
                              current->currentOutroState, whenDone);
    else
        InGameScript::triggerCaseScript(CASE_SOLVE, whenDone);
    quiz.conditionMet = false;
}

// Only the author is told that the script has chosen no ending. Players get the first.
void SolveScreen2::postSolveScript() {
    auto ending = CaseResult::ResultDictionary.find(quiz.caseResultID);
    if (!ending && story().isBaseCase()) return enter(ResultNotSetState);
    if (!ending && !CaseResult::ResultDictionary.empty()) ending = CaseResult::ResultDictionary.all().front();
    // Unset, it would stand for a verdict that is still to come, and the button that leads on would never
    // show.
    endingTextID = ending && ending->ResultTextID.isSet() ? ending->ResultTextID : "0";
    enter(ResultState);
}

void SolveScreen2::drawResult() {
    const double width = parentSizeWidth, height = parentSizeHeight;
    auto backdrop = put(*this, make<FramedPanel>(width, height, Ground{{}, 0}), 0, 0);
    // Behind a chapter's quiz the corner menus stay, and would cover the first words.
    const auto& screen = Global::mainScreenDynamic;
    const double side = std::round(
        screen->isInSolveResultMode() ? 0.05 * width : screen->getBorderPlusMainButtonWidth() + 20);
    const Rect box{side, std::round(0.16 * height), width - 2 * side,
                   std::round(std::min(0.68 * height, 0.84 * height - 92))};
    put(*backdrop, make<Display>(), 0, 0)->drawRect(box, {.line = 0x5C3C0A, .lineWidth = 5});
    putInMiddle(*backdrop, printed(TextIDs::getText(TextIDs::TheEnd), font(TextLibrary::XLARGE, WHITE)),
                {0, 0, width, box.y});
    if (!endingTextID.isSet()) return;

    // A paged text keeps a line of its height to itself.
    const double line = font(TextLibrary::LARGE, 0)->lineHeight();
    put(*backdrop,
        make<PagedTextControl>(endingTextID, endingTextID == "0" ? "" : words(endingTextID), box.width - 10,
                               box.height - 10 + line),
        box.x + 5, box.y + 5);

    const TextID& ends = quiz.chapterQuiz ? TextIDs::EndTheQuiz : TextIDs::EndTheCase;
    ButtonData data;
    data.ButtonSizeWidth = 200;
    data.ButtonSizeHeight = 49;
    data.ButtonText = TextIDs::getText(quiz.allowQuizReset ? TextIDs::TryAgain : ends);
    data.toolTipData.ToolTipText =
        TextIDs::getText(quiz.allowQuizReset ? TextIDs::KeepPlayingTooltip : TextIDs::AcquireYourScore);
    data.toolTipData.ToolTipPosition = ToolTipData::TOP;
    data.ButtonOnClick = {this, &SolveScreen2::endButtonOnClick};
    putInMiddle(*backdrop, make<Button>(data), {0, height - 30 - 49, width, 0})->name = "endButton";
}

// --- the three ways on ---

void SolveScreen2::endButtonOnClick() {
    guarded(CLASS, "endButtonOnClick", [&] {
        if (quiz.chapterQuiz && !isForced() && transition.inChapter != "0") return leaveChapter();
        if (quiz.allowQuizReset) return closeScreen();
        make<SvrCaseRewardsInit>(quiz.caseResultID)
            ->runServerCall({this, &SolveScreen2::FinishResultDownload});
    });
}

// A script has named the next chapter. The way there is open once the server has confirmed that.
void SolveScreen2::leaveChapter() {
    isLeavingChapter = !transition.newInstanceCreated;
    if (transition.newInstanceCreated) {
        AudioController::StopSound("voice");
        Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<GoToNextChapter>());
    } else if (!transition.isAwaitingAnswer) {
        ChapterInstance row = *ChapterInstance::getCurrentChapterInstance();
        row.nextchapterID = transition.inChapter;
        sendChapterCall(make<UserUpdateNextChapterInstance>(row), false);
    }
}

void SolveScreen2::chapterCallEnded() {
    if (std::exchange(isLeavingChapter, false) && transition.newInstanceCreated) leaveChapter();
}

void SolveScreen2::FinishResultDownload() {
    guarded(CLASS, "FinishResultDownload", [&] {
        AudioController::StopSound("all");
        hasEndedCase = true;
        Global::mainScreenDynamic->removeCurrentMainDisplay();
        removeFromParent();
        auto end = make<CaseRewardScreen>(quiz.caseResultID);
        Global::stage->addChild(end);
        end->bounds(Global::stage->stageWidth, Global::stage->stageHeight);
        ignoreSecondClick(*end); // which would lead to the hub
    });
}
