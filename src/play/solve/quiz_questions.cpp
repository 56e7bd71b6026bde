#include "play/solve/quiz_questions.h"

#include "analytics/analytic_data.h"
#include "case/model/question_answer.h"
#include "case/state/entity_unlock.h"
#include "core/global.h"
#include "play/solve/texts.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "text/reading_size.h"
#include "ui/store/redraw.h"

using namespace PlayUI;
using Switches::quiz;

namespace {

constexpr int ONE_OPTION = 0, SEVERAL_OPTIONS = 1;
constexpr double STEP_WIDTH = 111, STEP_HEIGHT = 44, FINAL_HEIGHT = 60;

// For some types of questions, all answers are entities, such as people. This table has the kind of entity
// for each of these types.
const std::map<int, int> ANSWERED_WITH = {
    {2, TextEntity::PERSON}, {3, TextEntity::ITEM}, {4, TextEntity::LOCATION}, {5, TextEntity::EVENT}};

struct Choices {
    std::vector<Text> texts, values;
};

// Returns the choices that a question offers. Empty if the question's type is unknown.
Choices choicesOf(const Solve& question) {
    Choices choices;
    if (question.QuestionType == ONE_OPTION || question.QuestionType == SEVERAL_OPTIONS) {
        for (const auto& option : Solve::QuestionOptionsArray) {
            if (option.questionID != question.QuestionID) continue;
            choices.texts.push_back(storyText(option.textID));
            choices.values.push_back(textOf(option.order));
        }
    } else if (ANSWERED_WITH.contains(question.QuestionType)) {
        const int kind = ANSWERED_WITH.at(question.QuestionType);
        for (const auto& answer : QuestionAnswer::QuestionAnswerDictionary) {
            if (answer->QuestionID != question.QuestionID) continue;
            choices.texts.push_back(
                isKnown(kind, answer->AnswerID) ? TextEntity::getEntityName(kind, answer->AnswerID) : "????");
            choices.values.push_back(textOf(answer->AnswerOrder));
        }
    }
    return choices;
}

// Returns an answer in words, such as "Debt, Fear". `value` has the numbers of the chosen options, such as
// "2_4", and `listed` the texts of all options. If `value` names none of the options, returns the text
// `DontKnowAnswer`.
Text answerInWords(const Text& value, const std::vector<Text>& listed) {
    Text answer = "";
    for (const Text& one : split(value, '_'))
        if (const double place = numberOf(one); place >= 1 && place <= double(listed.size()))
            answer += (answer.empty() ? "" : ", ") + listed[size_t(place) - 1];
    return answer.empty() ? TextIDs::getText(TextIDs::DontKnowAnswer) : answer;
}

// Prints a question in the player's reading size. If it would fill more than a third of `box`, prints it in
// the normal size, so that the player can see some choices without scrolling.
Ref<Display> printedQuestion(const Text& text, const Rect& box) {
    const auto inSize = [&](unsigned size) { return printedWithLinks(text, font(size, 0), box.width - 40); };
    auto question = inSize(readingSize());
    return question->height() > box.height / 3 ? inSize(TextLibrary::LARGE) : question;
}

Ref<Button> button(const char* name, const Text& label, double width, double height, const TextID& toolTip,
                   const Callback& onClick) {
    auto made = textButton(label, width, height, onClick, {TextIDs::getText(toolTip), ToolTipData::BOTTOM});
    made->name = name;
    return made;
}

} // namespace

void QuizQuestions::build(const Text& startingQuestionID, const Callback& finalAnswer,
                          const Callback& close) {
    onFinalAnswer = finalAnswer;
    onClose = close;
    quiz.answers.clear();
    quiz.saveAnswers();
    question = Solve::getQuestionByID(quiz.nextQuestionID = startingQuestionID);
    Global::stage->on("keyDown", {this, &QuizQuestions::ignoreEscape});
}

// Keeps Escape from closing the questions, because the answers would be lost. Escape still closes a window
// over the questions.
void QuizQuestions::ignoreEscape(KeyEvent& event) {
    if (event.keyCode == Key::ESCAPE && panel->contains(Global::stage->topmostCloseButton().get()))
        event.cancel();
}

void QuizQuestions::bounds(double width, double height) {
    areaWidth = width;
    areaHeight = height;
    redrawKeepingInputs(*this, [&] { draw(selection()); });
}

// --- from question to question ---

size_t QuizQuestions::previousQuestionIndex() const {
    return size_t(std::ranges::find(quiz.answers, question->QuestionID, &Switches::Quiz::Answer::questionID) -
                  quiz.answers.begin());
}

Text QuizQuestions::selection() const {
    return oneChoice    ? oneChoice->DataOfCurrentButton()
           : checkBoxes ? checkBoxes->DataOfCurrentButton()
                        : Text();
}

// If the player has chosen an answer, stores it and goes to the next question.
//
// The "next" button of the next question appears in the same place, so a double click could press both
// buttons. To prevent this, each button passes the id of its own question, `questionID`. If the two ids
// differ, the stage ignores the quick second click.
void QuizQuestions::NextQuestionButtonOnClick(const Text& questionID) {
    if (oneChoice)
        sendAnalytics(AnalyticsConstants::Dellbrine_Case_Solve_Screen_Answer_Quiz_Questions, -1, "SOLVE-?-");
    const Text value = selection();
    if (!value.isSet()) return createCheckText();
    quiz.answers.resize(previousQuestionIndex());
    quiz.answers.push_back({questionID, value});
    changeQuestion();
}

// After the last question, goes to the review. After any other question:
// - If the question has no script, the question with the next number follows.
// - If the question has a script, the script can choose the next question. If it chooses none, the same
//   question is asked again.
void QuizQuestions::changeQuestion() {
    // A text of at most this length isn't a script, but a placeholder such as "0" or "null".
    constexpr size_t NO_SCRIPT = 4;
    quiz.nextQuestionID = question->QuestionID;
    if (unitLength(question->NextQuestionScript) > NO_SCRIPT)
        return LuaScriptUtility::runFromStringScript(question->NextQuestionScript, TextEntity::QUESTION,
                                                     question->QuestionID,
                                                     {this, &QuizQuestions::SetupNextQuestion});
    auto next = Solve::QuestionDictionary.first(&Solve::QuestionNumber, question->QuestionNumber + 1);
    quiz.nextQuestionID = next ? next->QuestionID : "0";
    SetupNextQuestion();
}

void QuizQuestions::SetupNextQuestion() {
    question->LastQuestion || quiz.nextQuestionID == "0" ? goToReview() : showQuestion(quiz.nextQuestionID);
}

// Goes back to the previous question. Keeps all answers, and also stores what the player has chosen for the
// present question.
void QuizQuestions::PreviousQuestionButtonOnClick(const Text& questionID) {
    const size_t place = previousQuestionIndex();
    if (const Text value = selection(); value.isSet()) {
        if (place == quiz.answers.size()) quiz.answers.emplace_back();
        quiz.answers[place] = {questionID, value};
    }
    showQuestion(quiz.answers.at(place - 1).questionID);
}

void QuizQuestions::showQuestion(const Text& questionID) {
    question = Solve::getQuestionByID(questionID);
    quiz.nextQuestionID = question->QuestionID;
    onReview = false;
    draw();
}

void QuizQuestions::goToReview() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Solve_Screen_Quiz_Complete, -1, "SOLVErev");
    onReview = true;
    quiz.solveScore = 0;
    for (const auto& answer : quiz.answers)
        quiz.solveScore += Solve::getQuestionByID(answer.questionID)->ResultScore;
    draw();
}

// --- drawing ---

// Draws the question or the review. `selected` is the choice that the question shows as chosen. If it is
// unset, the question shows the player's earlier answer, if there is one.
void QuizQuestions::draw(const Text& selected) {
    removeChildren();
    oneChoice = nullptr;
    checkBoxes = nullptr;
    if (onReview)
        return listAnswers(*drawPanel(TextIDs::getText(TextIDs::ReviewAnswers),
                                      TextIDs::getText(TextIDs::AreTheseFinalAnswers)));
    const size_t place = previousQuestionIndex();
    loadTheControls(*drawPanel(storyText(question->QuestionNameID), storyText(question->QuestionTextID)),
                    selected.isSet() || place == quiz.answers.size() ? selected : quiz.answers[place].value);
}

Ref<ScrolledList> QuizQuestions::drawPanel(const Text& title, const Text& text) {
    // On a small stage, make the panel larger than usual: otherwise the player would have to scroll to see
    // any choice.
    const double width = std::round(std::max(0.6 * Global::stage->stageWidth, 600.0));
    const double height =
        std::round(std::max(0.7 * Global::stage->stageHeight, std::min(480.0, areaHeight - 20)));
    addChild(panel = make<FramedPanel>(width, height, Ground{theme().tutorialBackgroundImage}));
    panel->centreIn(areaWidth, areaHeight);
    panel->addTitle(title);
    panel->addCloseButton(onClose);

    const double side = std::round(0.05 * width), top = panel->contentArea().y + STEP_HEIGHT + 4;
    const Rect box{side, top, width - 2 * side, height - top - (onReview ? FINAL_HEIGHT + 24 : side)};
    auto paper = put(*panel, make<Display>(), box.x, box.y);
    paper->drawRect({0, 0, box.width, box.height}, {.fill = int(theme().solveBodyColour),
                                                    .opacity = theme().solveBodyOpacity,
                                                    .line = 0,
                                                    .lineWidth = 2});
    auto questionText = putInMiddle(*paper, printedQuestion(text, box), {0, 20, box.width, 0});
    drawButtons(box);
    const double listTop = bottomOf(questionText) + 10;
    return put(*paper, make<ScrolledList>(box.width - 2, box.height - listTop - 6), 0, listTop);
}

void QuizQuestions::drawButtons(const Rect& box) {
    const double top = box.y - STEP_HEIGHT - 6;
    if (onReview || previousQuestionIndex() > 0)
        put(*panel,
            button("previousButton", TextIDs::getText(TextIDs::Previous), STEP_WIDTH, STEP_HEIGHT,
                   TextIDs::GoBackToLastQuestion,
                   onReview
                       ? Callback{this, &QuizQuestions::showQuestion, quiz.answers.back().questionID}
                       : Callback{this, &QuizQuestions::PreviousQuestionButtonOnClick, question->QuestionID}),
            box.x, top);
    if (onReview)
        putInMiddle(*panel,
                    button("finalAnswerButton", TextIDs::getText(TextIDs::FinalAnswersD) + "!", 300,
                           FINAL_HEIGHT, TextIDs::SubmitYourAnswers, onFinalAnswer),
                    {box.x, box.bottom() + 9, box.width, 0});
    else
        put(*panel,
            button("nextButton", TextIDs::getText(TextIDs::Next), STEP_WIDTH, STEP_HEIGHT,
                   TextIDs::GoForwardToNextQuestion,
                   {this, &QuizQuestions::NextQuestionButtonOnClick, question->QuestionID}),
            box.right() - STEP_WIDTH, top);
}

void QuizQuestions::loadTheControls(ScrolledList& list, const Text& selected) {
    const auto [texts, values] = choicesOf(*question);
    optionTextDictionary[question->QuestionID] = texts;
    const double width = list.rowWidth() - 100;
    Ref<Display> control;
    // Use check boxes only if there are options. For a question without options, use radio buttons: they then
    // offer "I Don't Know", so that the player can go on.
    if (question->QuestionType == SEVERAL_OPTIONS && !texts.empty()) {
        const auto checked = split(selected, '_');
        std::vector<int> flags;
        for (const Text& value : values)
            flags.push_back(std::ranges::count(checked, value) ? CheckBox::CHECKED : CheckBox::EMPTY);
        control = checkBoxes = make<CheckBoxList>(texts, values, flags, width);
    } else {
        control = oneChoice =
            make<RadioButton>(texts, values, selected.isSet() ? int(numberOf(selected)) : -1, width);
    }
    auto row = make<Display>();
    put(*row, control, 30, 16);
    row->drawRect({0, 0, 1, bottomOf(control) + 10}, UNSEEN);
    list.addRow(row);
}

void QuizQuestions::listAnswers(ScrolledList& list) {
    const auto ink = font(readingSize(TextLibrary::NORMAL), 0);
    for (const auto& [questionID, value] : quiz.answers) {
        const Text block = storyText(Solve::getQuestionByID(questionID)->QuestionTextID) + "\n ----> " +
                           answerInWords(value, optionTextDictionary[questionID]);
        auto row = make<Display>();
        auto text = put(*row, printedWithLinks(block, ink, 0.9 * list.rowWidth()), 30, 10);
        row->drawRect({0, 0, 1, bottomOf(text)}, UNSEEN);
        list.addRow(row);
    }
}

void QuizQuestions::createCheckText() {
    panel->removeChildNamed("checkText");
    const Rect next = panel->childNamed("nextButton")->measuredInParent();
    auto hint = printed(TextIDs::getText(TextIDs::AnswerQuestionFirst) + "!",
                        typewriterFont(TextLibrary::NORMAL, 0xFFFFFF));
    put(*panel, hint, next.x - hint->width() - 12, next.y + (next.height - hint->height()) / 2)->name =
        "checkText";
}
