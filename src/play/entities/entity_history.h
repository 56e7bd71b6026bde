// The entities that a screen has shown, in the order in which they were opened. Two buttons let the player go
// back and forward in this history, as in a browser.
#pragma once

#include "ui/controls/button.h"

class EntityHistory {
public:
    static constexpr int BACK = -1, FORWARD = 1;

    struct Entry {
        int kind;
        Text id;
        // How far the player has read the entity's description, in bytes from its start. Only the entity's
        // card in the context panel uses this field, to open at the same place again.
        size_t readUpTo = 0;
    };

    // Adds an entity after the current entry, and makes it the current one. Removes all entries to which the
    // player could have gone forward. Does nothing if the current entry is the same entity.
    void add(int kind, const Text& id);
    // Does what `add` does, but also adds an entity that is already the current one.
    void push(int kind, const Text& id);
    // Returns the entry that is `steps` places after the current one, or before it if `steps` is negative.
    // Returns null if there is none.
    Entry* at(int steps = 0);
    // Goes forward by `steps` entries, or back if `steps` is negative. Returns false if there is no such
    // entry.
    bool go(int steps);
    int currentNumber() const { return currentHistoryIndex; } // number of the current entry, counted from 1

    // Returns the button that goes back (if `direction` is BACK) or forward. Its tooltip names the entity to
    // which the button leads. If there is no such entity, the button is disabled. The button's `name` is
    // "backButton" or "forwardButton".
    Ref<Button> button(int direction, const Callback& onClick);

private:
    std::vector<Entry> entityHistory;
    int currentHistoryIndex = 0; // counted from 1; 0 while there are no entries
};
