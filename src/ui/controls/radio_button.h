// The answers to a question, of which the player can choose one.
//
// An answer that reads "????" isn't known to the player yet, and can't be chosen. If the player knows none of
// the answers, there is one more answer, which can be chosen: "I Don't Know".
#pragma once

#include "platform/display.h"

class RadioButton : public Display {
public:
    // `buttonToActivate` is the number of the answer that is chosen at first, counted from 1, or -1 for none.
    // `data` has what `DataOfCurrentButton` returns for each answer.
    void build(const std::vector<Text>& texts, const std::vector<Text>& data, int buttonToActivate = -1,
               double width = 500);

    // Returns the data of the chosen answer. An answer without data, such as "I Don't Know", returns its
    // number, counted from 1. Unset if no answer is chosen.
    Text DataOfCurrentButton() const;

private:
    class Answer;

    void choose(const Ref<Answer>& answer);

    Weak<Answer> chosen;
};
