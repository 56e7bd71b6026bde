// A titled panel at the left of the slot that lists the entities of one kind. The kind (a constant of
// TextEntity) settles all else, in the table of list_kinds.cpp:
//
//     PERSON, CLUE, TOPIC, NOTES   the notebook's lists; a pick opens the entity's window
//     LOCATION                     the directory, which drives the map
//     EVENT                        with the timeline beside it
//     ITEM, PEOPLEINLOCATION       a column of the inventory, of the people panel
//     INTRODUCTION                 a page of the briefing
//     NOTE                         the player's own notes; in the notepad's lists a pick opens the notepad
//
// It stands in the slot, or is the child of a screen that lays it out. It keeps nothing of the play.
#pragma once

#include "play/entities/list_kinds.h"
#include "play/play_screen.h"

class ControlEvent;
class ListBox;
class Picture;

class EntityList : public PlayScreen {
public:
    EntityList();
    ~EntityList() override;
    // Draws nothing yet. The notepad also names the kind of the player's notes to list; NONE is all of them.
    void build(int entityType, std::optional<int> notesEntityType = {});

    // For a host of this size, of which the panel takes these shares. What stands beside it is as high.
    static constexpr double WIDTH_SHARE = 0.18, HEIGHT_SHARE = 0.8;
    void bounds(double width, double height) override;
    // With a panel of this size; 0 is the usual one.
    void showInformation(double width = 0, double height = 0);
    // Highlights the entity's row, also in later builds. It is no pick.
    void selectItemInList(const Text& id);
    // As its close button does: the whole slot is emptied.
    void closeEntityList();

    int CurrentEntityType = 0;
    Weak<class EventTimeline> timeline; // beside the list of events
    double X = -1, Y = -1;              // of the panel; -1: clear of the corner buttons, and half-way down

    double rightEdge() const { return toStage({panelBox.right(), 0}).x; } // of the panel, on the stage

    // The list that was made last, while the player sees it.
    static Ref<EntityList> currentInstance();
    // Draws it anew if it is of this kind.
    static void resetEntityList(int kind);
    // Draws it anew in the size that it has, in its order and scrolled as it is.
    void drawAgain();
    // A listener for the stage: its child "toolTip" fades in, once.
    void animationCompleted();

private:
    static constexpr auto REPORTER = "UI.EntityList", ARROW = "arrow";

    void addTitleBar();
    void addChoice(const TextID& label, const std::vector<std::pair<Text, Text>>& options, const Text& chosen,
                   const Callback& onChoice);
    void addTimeline();
    void highlightCurrentEvent();
    void entered() override;
    void left() override;
    void fill();
    void fillForBriefing();
    void showRows(ListRows newRows);
    void highlight(const Text& id, int kind = 0); // the kind where the list mixes them
    void repositionArrows();

    void selectIndexChanged(ControlEvent& event);
    void selectNoteID(const ListRow& row);
    void setEntitySortOrder(ControlEvent& event);

    const ListKind* form = nullptr;
    bool isNotesDisplay = false;
    int notesKind = 0;
    double parentSizeWidth = 600, parentSizeHeight = 400, askedWidth = 0, askedHeight = 0;
    Text currentEntityID = "0";

    Rect panelBox;
    double barHeight = 0;
    Ref<Display> panel;
    Ref<ListBox> listBox;
    ListRows rows; // the list box's values are places in here

    // --- the directory, in directory.cpp ---
    void addLocationFilter();
    void locationTypeSelected(ControlEvent& event);
    void selectedLocationTypeID(const Text& choice);
    void loadLocationTypeImage(const Text& typeID, Picture& picture);
    void selectLocationID(const Text& locationID);
    static void endLocationType();

    // The filter that the map shows, and the one that the list shows: a type's picture may be on its way.
    Text currentLocationTypeID, currentLoadingLocationTypeID;
    bool locationImageLoaded = false;
};
