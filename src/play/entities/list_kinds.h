// The table of what a list can list: all in which one EntityList differs from the next.
#pragma once

#include "analytics/analytics_constants.h"
#include "text/text_ids.h"

#include <optional>
#include <vector>

struct ListRow {
    Text label;
    Text id;
    int kind = 0; // only in lists that mix kinds
};
using ListRows = std::vector<ListRow>;

struct ListKind {
    // What the server is told; nothing without a node.
    struct Record {
        const AnalyticInput* node = nullptr;
        const char* text = "";
    };

    int kind;
    TextID title;
    int colouredAs;
    bool hasCloseButton;
    int closeHook;
    ListRows (*rows)(); // in the order in which they are shown; null where the list itself has a choice
    Record built, picked;
    void (*pick)(const ListRow& row); // null for the directory

    // Raises an Error for a kind that has no list.
    static const ListKind& of(int kind);
};

namespace ListedRows {

ListRows clues(bool isByName); // or the newest first
constexpr auto ALL_LOCATIONS = "allLocation";
ListRows locations(const Text& typeID);
// The played sleuth's own notes on entities of one kind; with NONE on all.
ListRows playerNotes(int kind);
std::optional<TextID> titleOfPlayerNotes(int kind); // where the kind has one of its own
// What the played sleuth's introduction makes known, in the story's order. Some kinds have no label.
ListRows introduced();

ListRows byLabel(ListRows rows);

} // namespace ListedRows
