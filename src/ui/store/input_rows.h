// Text inputs below each other, in the store's look, with their labels on the left. The Tab key goes through
// the inputs from top to bottom.
//
//     auto rows = make<InputRows>(std::vector<InputRows::Row>{{TextIDs::Username}}, width, gap);
//     const Text name = rows->inputs[0]->text();
#pragma once

#include "text/text_ids.h"
#include "ui/controls/input.h"

// The most characters that can be typed on a desktop into an input for a user name, an e-mail address or a
// password. All these inputs have the same limit, so that a password that fits into one fits into the others.
constexpr int LONGEST_INPUT = 200;
// The colours of a short text that says whether something has worked.
constexpr int SUCCESS_COLOUR = 0x7FD68F, FAILURE_COLOUR = 0xFF8A73;

class InputRows : public Display {
public:
    static constexpr double ROW_HEIGHT = 23;

    struct Row {
        TextID label;
        unsigned mode = Input::TEXT;
    };
    void build(const std::vector<Row>& rows, double width, double gap);

    std::vector<Ref<Input>> inputs; // the `name` of each is the id of its label

private:
    void takeFocus();
};

// Returns a small line of text, centred in `width`, which says that accents can be typed too. Empty on a
// phone.
Ref<Display> keyboardNote(double width);
