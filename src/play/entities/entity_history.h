// The entities that a screen has shown, to walk back and forth as in a browser.
#pragma once

#include "ui/controls/button.h"

class EntityHistory {
public:
    static constexpr int BACK = -1, FORWARD = 1;

    struct Entry {
        int kind;
        Text id;
        size_t place = 0; // in its description, where the screen remembers that
    };

    // It takes the place of all that lay ahead. The one that is shown already is not added again.
    void add(int kind, const Text& id);
    // The same, also for the one that is shown.
    void push(int kind, const Text& id);
    // The entry so many steps from the one that is shown; null when there is none.
    Entry* at(int steps = 0);
    // False when there is no entry there.
    bool go(int steps);
    int place() const { return currentHistoryIndex; } // of the one that is shown

    // "backButton" or "forwardButton". Its tooltip names where it leads; it is disabled when that is nowhere.
    Ref<Button> button(int direction, const Callback& onClick);

private:
    std::vector<Entry> entityHistory;
    int currentHistoryIndex = 0; // from 1
};
