// The box that searches the stories by title, author and time. What it finds goes to the tab on show.
#pragma once

#include "ui/controls/input.h"

class CaseSearch : public Display {
public:
    void build(double width, double height);

private:
    void pressedKey(KeyEvent& event);
    void search();

    Ref<Input> words;
};
