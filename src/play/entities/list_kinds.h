// The table of the lists that an EntityList can show: for each kind, the title, the rows, what a click on a
// row does, and more.
#pragma once

#include "analytics/analytics_constants.h"
#include "text/text_ids.h"

#include <optional>
#include <vector>

struct ListRow {
    Text label;
    Text id;
    int kind = 0; // only set in lists that mix several kinds
};
using ListRows = std::vector<ListRow>;

struct ListKind {
    // What is sent to the server for its statistics. Nothing is sent if `node` is null.
    struct Report {
        const AnalyticInput* node = nullptr;
        const char* text = "";
    };

    int kind;
    TextID title;
    int colouredAs;
    bool hasCloseButton;
    int closeHook;
    // Returns the rows in their order. Null for lists whose rows `EntityList::fill` gets in another way.
    ListRows (*rows)();
    Report built, picked;
    void (*pick)(const ListRow& row); // called at a click on a row; null for the list of locations

    // Returns the entry of the table for a kind. Raises an Error if this kind has no list.
    static const ListKind& of(int kind);
};

namespace ListedRows {

// Returns the known clues, except those that the story keeps out of the notebook (`Clue::noNoteBook`). They
// are sorted by name if `isByName` is true. Otherwise the latest clue comes first.
ListRows clues(bool isByName);
constexpr auto ALL_LOCATIONS = "allLocation";
ListRows locations(const Text& typeID);
// Returns the notes that the player has written about entities of this kind while playing as the current
// sleuth. NONE stands for all kinds.
ListRows playerNotes(int kind);
// Returns the title for a list of the player's notes about entities of this kind. Empty if there is no such
// title, for example for NONE. The list then shows `ListKind::title` instead.
std::optional<TextID> titleOfPlayerNotes(int kind);
// Returns the rows for the list in the briefing, the screen that introduces the story. There is a row for
// each entity that the story introduces to the played sleuth, in the story's order. `label` is empty for
// entities without a name, such as relations: don't show these rows.
ListRows introduced();

ListRows byLabel(ListRows rows);

} // namespace ListedRows
