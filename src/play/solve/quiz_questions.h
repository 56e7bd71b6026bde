// Asks the questions of a quiz one after the other, and then shows all answers for a review. SolveScreen2
// shows this display.
//
// The answers are in `Switches::quiz`, in the order in which the questions were asked. If the player goes
// back and answers a question again, all later answers are dropped, because other questions may follow now.
#pragma once

#include "case/model/solve.h"
#include "play/ui/framed_panel.h"
#include "ui/controls/check_box.h"
#include "ui/controls/radio_button.h"
#include "ui/controls/scrolled_list.h"

#include <map>

class QuizQuestions : public Display {
public:
    // Forgets all earlier answers, and begins with the question `startingQuestionID`. `onFinalAnswer` is
    // called when the player confirms the answers in the review.
    void build(const Text& startingQuestionID, const Callback& onFinalAnswer, const Callback& onClose);
    // Redraws the question or the review, in the middle of an area of this size.
    void bounds(double width, double height);

private:
    void ignoreEscape(KeyEvent& event);

    // --- from question to question ---
    void NextQuestionButtonOnClick(const Text& questionID);
    void PreviousQuestionButtonOnClick(const Text& questionID);
    void changeQuestion();
    void SetupNextQuestion();
    void showQuestion(const Text& questionID);
    void goToReview();
    // Returns how many entries of `quiz.answers` come before the answer to the shown question. If the
    // question has no answer yet, returns the number of all entries.
    size_t previousQuestionIndex() const;
    // Returns what the player has chosen or checked for the shown question. Unset if nothing is chosen.
    Text selection() const;

    // --- drawing ---
    void draw(const Text& selected = {});
    // Draws the panel with its texts and buttons. Returns an empty list, to which the caller adds the choices
    // or the review.
    Ref<ScrolledList> drawPanel(const Text& title, const Text& text);
    void drawButtons(const Rect& box);
    void loadTheControls(ScrolledList& list, const Text& selected);
    void listAnswers(ScrolledList& list);
    void createCheckText();

    Callback onFinalAnswer, onClose;
    double areaWidth = 0, areaHeight = 0;
    Ref<Solve> question; // the question on the screen; during the review, the last question
    bool onReview = false;
    // The texts of each question's choices, for the review. The key is the id of the question.
    std::map<Text, std::vector<Text>> optionTextDictionary;

    Ref<FramedPanel> panel;
    Ref<RadioButton> oneChoice;
    Ref<CheckBoxList> checkBoxes;
};
