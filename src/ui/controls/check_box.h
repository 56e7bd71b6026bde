// A box that is empty, checked or crossed, with a text beside it. A click checks it or empties it; the owner
// reads it when the answer is needed.
#pragma once

#include "platform/display.h"

class CheckBox : public Display {
public:
    static constexpr int EMPTY = 0, CHECKED = 1, CROSSED = 2; // the last one only at first

    // The data is the owner's own. The text is "Black" or "White", on one line without a width.
    void build(const Text& text, double x, double y, double width, double height, int initFlag = EMPTY,
               const Text& data = {}, const Text& fontColor = "Black", std::optional<double> textWidth = {});

    bool checked() const { return state == CHECKED; }
    int returnState() const { return state; }
    const Text& returnData() const { return dataThatIsLinked; }
    // As a click does. An owner's own click handler runs after it.
    void toggle() { show(state == CHECKED ? EMPTY : CHECKED); }

    bool enabled = true; // whether it takes clicks

private:
    void show(int newState);
    void clicked();
    void entered();

    int state = EMPTY;
    Text dataThatIsLinked;
    Ref<Display> check, cross;
};

// Check boxes below each other, for a question with several answers.
class CheckBoxList : public Display {
public:
    // A text, the data and the state at first of each box.
    void build(const std::vector<Text>& texts, const std::vector<Text>& data, const std::vector<int>& flags,
               std::optional<double> textWidth = {});

    // The data of the checked boxes, as "1_3"; unset without one.
    Text DataOfCurrentButton() const;
};
