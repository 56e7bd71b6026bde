// A window that asks a question, with a button in each bottom corner. Both buttons close the window, and then
// run their call if they have one.
#pragma once

#include "ui/store/store_window.h"

class Question : public StoreWindow {
public:
    struct Answer {
        TextID label;
        Callback call = {};
    };
    void build(const Text& words, const Answer& left, const Answer& right, bool layerCloses);

private:
    void answered(const Callback& call);
};
