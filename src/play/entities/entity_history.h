// The entities that a screen has shown so far. With its buttons, the player goes back and forward as in a
// browser.
#pragma once

#include "ui/controls/button.h"

class EntityHistory {
public:
    static constexpr int BACK = -1, FORWARD = 1;

    struct Entry {
        int kind;
        Text id;
        size_t readUpTo = 0; // place in the description, if the screen stores it
    };

    // Adds an entity after the current one, and makes it the current one. All entries that were ahead are
    // removed. Does nothing if the entity is already the current one.
    void add(int kind, const Text& id);
    // Adds an entity like `add`, even if it is already the current one.
    void push(int kind, const Text& id);
    // Returns the entry that is `steps` places after the current one, or before it if `steps` is negative.
    // Returns null if there is none.
    Entry* at(int steps = 0);
    // Goes forward by `steps` entries, or back if `steps` is negative. Returns false if there is no such
    // entry.
    bool go(int steps);
    int currentNumber() const { return currentHistoryIndex; } // number of the current entry, counted from 1

    // Returns the button for one direction, with the name "backButton" or "forwardButton". Its tooltip says
    // which entity it leads to. If there is none, the button is disabled.
    Ref<Button> button(int direction, const Callback& onClick);

private:
    std::vector<Entry> entityHistory;
    int currentHistoryIndex = 0; // counted from 1; 0 while there are no entries
};
