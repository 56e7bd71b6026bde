// A question with a button in each bottom corner. The one without a call closes it; so does the other, before
// it calls.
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
