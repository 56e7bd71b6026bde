// The context panel as the journal: what the sleuth did, day by day, for all kinds of entities or for one.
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

    // With its links; empty for what the journal doesn't tell.
    static Text lineOf(const JournalEntry& entry);

private:
    double addFilter();
    void addDays(ScrolledList& list);
    void applyFilter();
    void journalEntityChanged(ControlEvent& event);

    int selectedTypeFilter = 0; // 0: all
    bool firstRun = true;
    // They are chosen with the filter, and don't follow the journal.
    std::vector<Ref<JournalEntry>> journalEntitiesFilteredArray;
};
