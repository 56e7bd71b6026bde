// Labelled inputs below each other, in the store's colours: the labels in one column, the inputs in the rest
// of the width. Tab goes through them from the top.
#pragma once

#include "text/text_ids.h"
#include "ui/controls/input.h"

// Of names, addresses and passwords, wherever they are typed: what was taken once has to fit again.
constexpr int LONGEST_INPUT = 200;
// Of the words that tell, under a control, what has come of it.
constexpr int SUCCESS_COLOUR = 0x7FD68F, FAILURE_COLOUR = 0xFF8A73;

class InputRows : public Display {
public:
    static constexpr double ROW_HEIGHT = 23;

    struct Row {
        TextID label;
        unsigned mode = Input::TEXT;
    };
    void build(const std::vector<Row>& rows, double width, double gap);

    std::vector<Ref<Input>> inputs; // each has the name of its label's id

private:
    void takeFocus();
};

// What the keyboard can do, in a small line in the middle of a width. It is empty on a phone.
Ref<Display> keyboardNote(double width);
