// A journal for the context panel, which tells what the sleuth did, day by day. The player can choose to see
// only the entries about one kind of entity. Nothing opens this journal at present: the one that the player
// sees is in play/journal/journal.h.
#pragma once

#include "play/entities/context/contextual_dynamic_control.h"

class ControlEvent;
class JournalEntry;
class ScrolledList;

class JournalView : public PanelView {
public:
    JournalView();
    ~JournalView() override;
    void draw() override;
    void opened() override;

    // Returns the line for an entry, with its links as markup. Returns "" if the journal has no line for this
    // kind of action.
    static Text lineOf(const JournalEntry& entry);

private:
    double addFilter();
    void addDays(ScrolledList& list);
    void applyFilter();
    void journalEntityChanged(ControlEvent& event);

    int selectedTypeFilter = 0; // the kind of entity that the player has chosen; 0 for all
    bool firstRun = true;
    // The entries that the journal shows. They are collected when the journal opens, and again when the
    // player chooses a kind of entity. Entries that are written in between don't appear yet.
    std::vector<Ref<JournalEntry>> journalEntitiesFilteredArray;
};
