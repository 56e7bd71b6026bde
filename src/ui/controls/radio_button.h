// A question's answers, of which one can be chosen. Those that read "????" the player doesn't know yet: they
// are dim and can't be chosen. When all are, there is one more, "I Don't Know".
#pragma once

#include "platform/display.h"

class RadioButton : public Display {
public:
    // The answer that is chosen at first counts from 1; -1 for none.
    void build(const std::vector<Text>& texts, const std::vector<Text>& data, int buttonToActivate = -1,
               double width = 500);

    // The data of the answer chosen, and for "I Don't Know" its number; unset before a choice.
    Text DataOfCurrentButton() const;

private:
    class Answer;

    void choose(const Ref<Answer>& answer);

    Weak<Answer> chosen;
};
