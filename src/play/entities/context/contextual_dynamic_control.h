// The context panel, which slides up from the lower edge of the screen, over the map. Scripts open it to show
// the card of an event or a note, and players to write notes of their own. It can also show the cards of
// other entities, a journal or information about a sleuth, but so far only tests open these.
//
//     ContextualDynamicControl::open(ContextualDynamicControl::ENTITY, TextEntity::EVENT, eventID);
//
// The class ContextualDynamicControl is the frame with the close button. The content is a PanelView,
// except in a panel about a sleuth.
#pragma once

#include "core/lifetime.h"
#include "play/entities/entity_history.h"
#include "play/play_screen.h"

class Attribute;
class ContextualDynamicControl;

// The content of a context panel, such as the card of an entity. The panel keeps the same PanelView when it
// is laid out again.
class PanelView : public Display {
public:
    // Draws the content. Called whenever the panel is laid out, after the old content was removed.
    virtual void draw() = 0;
    // Does what must happen when the panel has opened, or shows another entity. For example, an entity's card
    // makes known the entities that its text links to. Usually not called when the panel is only drawn again.
    virtual void opened() {}
    virtual void panelLeft() {}

    Weak<ContextualDynamicControl> panel;
};

class ContextualDynamicControl : public ContextPanel {
public:
    enum DisplayType { ENTITY, NOTES, JOURNAL, SLEUTH };
    static constexpr auto REPORTER = "UI.ContextualDynamicControl";

    // Chooses what the panel shows, but draws nothing yet. The player's settings decide whether the panel is
    // large or compact.
    void build(DisplayType type, int kind = 0, const Text& id = "0");
    // Puts the panel on the screen, in place of all other context panels, and of the small lists in which the
    // player picks a person or a location.
    void show();
    // Makes a large panel and shows it. If `isNew` is true, a panel about an entity has the badge "New!".
    static void open(DisplayType type, int kind, const Text& id, bool isNew = false);
    // Lays the panel out for a stage of this size. The panel then slides in from below, even if it was open
    // already.
    void bounds(double width, double height) override;
    void drawAgain() { bounds(sizeWidth, sizeHeight); }
    void switchSize();
    // Moves the open panel to the side if it would cover a list. Called when a list has just been opened.
    static void moveBesideList();

    // Closes the panel, as a click on the close button does. Does more for two sorts of panels, which only
    // tests open so far:
    // - If the panel shows the journal or a sleuth, first runs the story's hook for closing it.
    // - If `sequentialClues` contains another clue, usually opens a panel about it.
    void closeContextControl();
    // Closes the open panel, as a click on its close button does. To close it without running a hook, call
    // `closeAndStopVoice` instead.
    //
    // Careful: if no panel is open, this function can run the closing hook of the previous panel again. Only
    // panels with the journal or a sleuth have such a hook, and so far, only tests open these.
    static void closeContextDynamicControl();
    // Closes the open panel and stops the voice that reads its text aloud. Runs no hook, and doesn't open a
    // panel about the next clue of `sequentialClues`.
    static void closeAndStopVoice();
    // Closes the open card of an entity. A card that has opened with the badge "New!" stays open, because the
    // player may not have read it yet.
    static void closeOldCard();
    // Closes the notepad if it is open. Called when something opens that the notepad would cover, or that
    // would cover the notepad.
    static void closeNotepad();

    DisplayType displayType = ENTITY;
    int entityType = 0;
    Text entityToDisplay;
    bool newEntityDisplay = false;
    // Ids of clues that the player reads one after the other. This panel shows the first one. When the player
    // closes it, a new panel usually shows the next one.
    std::vector<Text> sequentialClues;

    // The entities that context panels have shown. All panels of a play share this history.
    static inline OfPlay<EntityHistory> history;

    Point size; // size of the panel with its top bar
    double topBarHeight() const { return fullSizeToggle ? 64 : 30; }
    double topBarEnd() const; // left edge of the close button
    // The panel's content. Empty if `displayType` is SLEUTH: code that opens such a panel must add the
    // content itself, for example as tiles (sleuth_info.h).
    Ref<PanelView> view;

    // --- for a panel of a sleuth, in sleuth_hovers.cpp ---
    void onSleuthImageHover(const Text& sleuthImagePath, double hoverX, double hoverY);
    // Returns a listener that shows a bubble with the name and the description of an attribute. If
    // `attribute` is null, the bubble shows `title` and `textToDisplay` instead.
    Callback toolTip(const Attribute* attribute, const Text& title = "", const Text& textToDisplay = "");
    void removeTooltip() { removeChildNamed("tooltip"); }

private:
    void entered() override;
    void left() override;
    void showToolTip(const Text& title, const Text& text);

    double sizeWidth = 0, sizeHeight = 0;
    Ref<Display> body;
};
