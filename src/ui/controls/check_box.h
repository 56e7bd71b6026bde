// A check box with a text beside it. The box is empty, checked or crossed. A click checks the box, or empties
// it if it was checked. `checked` and `returnState` return the state.
#pragma once

#include "text/text_library.h"

class CheckBox : public Display {
public:
    static constexpr int EMPTY = 0, CHECKED = 1, CROSSED = 2; // a click never leads to CROSSED

    // `initFlag` is the first state. `data` can be any text: the box only keeps it, and `returnData` returns
    // it. `fontColor` is "Black" or "White". The text is only wrapped if there is a `textWidth`. `textSize`
    // is the size of the letters.
    void build(const Text& text, double x, double y, double width, double height, int initFlag = EMPTY,
               const Text& data = {}, const Text& fontColor = "Black", std::optional<double> textWidth = {},
               unsigned textSize = TextLibrary::NORMAL);

    bool checked() const { return state == CHECKED; }
    int returnState() const { return state; }
    const Text& returnData() const { return dataThatIsLinked; }
    // Checks or empties the box, as a click does. At a click, the box changes before the owner's "click"
    // handler runs, so the handler finds the new state.
    void toggle() { show(state == CHECKED ? EMPTY : CHECKED); }

    bool enabled = true; // whether a click changes the state

private:
    void show(int newState);
    void clicked();
    void entered();

    int state = EMPTY;
    Text dataThatIsLinked;
    Ref<Display> check, cross;
};

// A column of check boxes, for a question with several answers.
class CheckBoxList : public Display {
public:
    // Builds a box for each of the `texts`. `data` and `flags` have each box's data and first state, in the
    // same order.
    void build(const std::vector<Text>& texts, const std::vector<Text>& data, const std::vector<int>& flags,
               std::optional<double> textWidth = {});

    // Returns the data of the checked boxes with "_" between them, as in "1_3". Unset if no box is checked.
    Text DataOfCurrentButton() const;
};
