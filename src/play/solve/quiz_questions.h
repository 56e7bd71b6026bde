// The quiz's questions, one at a time, and the review of all answers behind the last. The answers lie in
// Switches::quiz, in the order of the player's path: answering a question drops those of all later ones.
#pragma once

#include "case/model/solve.h"
#include "play/ui/framed_panel.h"
#include "ui/controls/check_box.h"
#include "ui/controls/radio_button.h"
#include "ui/controls/scrolled_list.h"

#include <map>

class QuizQuestions : public Display {
public:
    // It begins without any answer. The final one comes from the review.
    void build(const Text& startingQuestionID, const Callback& onFinalAnswer, const Callback& onClose);
    // Draws what is shown again, in the middle of this area.
    void bounds(double width, double height);

private:
    // --- the way through the questions ---
    void NextQuestionButtonOnClick(const Text& asked);
    void PreviousQuestionButtonOnClick(const Text& asked);
    void changeQuestion();
    void SetupNextQuestion();
    void showQuestion(const Text& questionID);
    void goToReview();
    // How many answers lie before the shown question on the path.
    size_t previousQuestionIndex() const;
    // What is chosen or checked now; unset when nothing is.
    Text selection() const;

    // --- drawing ---
    void draw(const Text& selected = {});
    // Gives the room for the choices or the review.
    Ref<ScrolledList> drawPanel(const Text& title, const Text& text);
    void drawButtons(const Rect& box);
    void loadTheControls(ScrolledList& list, const Text& selected);
    void listAnswers(ScrolledList& list);
    void createCheckText();

    Callback onFinalAnswer, onClose;
    double areaWidth = 0, areaHeight = 0;
    Ref<Solve> question; // the shown one, or the last one before the review
    bool onReview = false;
    // By question: its choices, as they read when it was last shown.
    std::map<Text, std::vector<Text>> optionTextDictionary;

    Ref<FramedPanel> panel;
    Ref<RadioButton> oneChoice;
    Ref<CheckBoxList> checkBoxes;
};
