// The search box for stories, with a button. It finds stories by their title, author or time period. The
// results appear in the library if the library is open, otherwise in the store.
#pragma once

#include "ui/controls/input.h"

class CaseSearch : public Display {
public:
    void build(double width, double height);

private:
    void search();

    Ref<Input> words;
};
