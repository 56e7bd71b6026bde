// A panel with a title that lists entities, usually of one kind. To open it as a screen of its own:
//
//     if (auto screen = MainScreenDynamic::shown())
//         screen->addNewSubDisplayToOverlay(make<EntityList>(TextEntity::CLUE));
//
// The kind determines most other things, such as the title, the rows and what a click on a row does (see
// list_kinds.cpp):
//
//     PERSON, CLUE, TOPIC, NOTES   the lists of the notebook menu; a click opens the entity's window, or the
//                                  notepad if the row is one of the player's own notes
//     LOCATION                     the directory, which also marks locations on the map
//     EVENT                        the list beside the timeline
//     ITEM                         a column of the inventory
//     PEOPLEINLOCATION             a column of the screen with the people at the sleuth's location
//     INTRODUCTION                 a tab of the briefing
//     PLAYERNOTE                   the player's own notes; the notepad opens this list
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
    // Sets what the list shows, but draws nothing yet.
    //
    // If `entityType` is PLAYERNOTE, the list shows notes that the player has written. Then also pass
    // `notesEntityType`: PERSON, for example, for the notes about people, or NONE for all notes.
    void build(int entityType, std::optional<int> notesEntityType = {});

    // The share of the screen's width and height that the panel usually takes. Panels beside it have the same
    // height.
    static constexpr double WIDTH_SHARE = 0.18, HEIGHT_SHARE = 0.8;
    void bounds(double width, double height) override;
    // Draws the list with a panel of this size. 0 stands for the usual width or height.
    void showInformation(double width = 0, double height = 0);
    // Highlights the row of an entity, now and whenever the list is drawn again. Unlike a click on the row,
    // this opens nothing.
    void selectItemInList(const Text& id);
    // Does what the close button does: empties the slot, and runs the story's hook for closing this list.
    void closeEntityList();

    int CurrentEntityType = 0;
    Weak<class EventTimeline> timeline; // empty unless this is the list of events
    double X = -1, Y = -1;              // position of the panel; -1 stands for the usual one

    double rightEdge() const { return toStage({panelBox.right(), 0}).x; }

    // Returns the list that was made last if the player can see it, and otherwise an empty reference.
    static Ref<EntityList> currentInstance();
    // Draws the visible list again if it shows entities of this kind.
    static void resetEntityList(int kind);
    // Draws the list again from the play's records. It keeps its size, its order and how far it is scrolled.
    void drawAgain();
    // Fades in the tooltip that is on the stage under the name "toolTip". Nothing calls this function at
    // present.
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
    void highlight(const Text& id, int kind = 0); // `kind` is only for lists that mix several kinds
    void repositionArrows();

    void selectIndexChanged(ControlEvent& event);
    void selectNoteID(const ListRow& row);
    void setEntitySortOrder(ControlEvent& event);

    const ListKind* listKind = nullptr;
    bool isNotesDisplay = false;
    int notesKind = 0;
    double parentSizeWidth = 600, parentSizeHeight = 400, askedWidth = 0, askedHeight = 0;
    Text currentEntityID = "0";

    Rect panelBox;
    double barHeight = 0;
    Ref<Display> panel;
    Ref<ListBox> listBox;
    ListRows rows; // the values in `listBox` are indexes of these rows

    // --- the directory, in directory.cpp ---
    void addLocationFilter();
    void locationTypeSelected(ControlEvent& event);
    void selectedLocationTypeID(const Text& choice);
    void loadLocationTypeImage(const Text& typeID, Picture& picture);
    void selectLocationID(const Text& locationID);
    static void endLocationType();

    // The type of locations that the map shows, and the type that the player has chosen. They differ while
    // the picture of the new type is being loaded.
    Text currentLocationTypeID, currentLoadingLocationTypeID;
    bool locationImageLoaded = false;
};
