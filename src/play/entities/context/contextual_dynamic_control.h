// The context panel: a panel that slides up from the lower edge of the screen, over the map. It shows one
// thing: the card of an entity, the player's notepad or the journal. Scripts open it with the card of a note
// or an event.
//
//     ContextualDynamicControl::open(ContextualDynamicControl::ENTITY, TextEntity::EVENT, eventID);
//
// The class ContextualDynamicControl is only the frame with the close button. The content is a PanelView.
#pragma once

#include "core/lifetime.h"
#include "play/entities/entity_history.h"
#include "play/play_screen.h"

class Attribute;
class ContextualDynamicControl;

// The content of a context panel, such as the card of an entity. It exists as long as its panel.
class PanelView : public Display {
public:
    // Draws the content. Called whenever the panel is laid out, after the old content was removed.
    virtual void draw() = 0;
    // Called when the player begins to read the content.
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
    // Puts the panel on the screen, in place of all other context panels and pick lists.
    void show();
    // Makes a large panel and shows it. If `isNew` is true, the card has the badge "New!".
    static void open(DisplayType type, int kind, const Text& id, bool isNew = false);
    // Lays the panel out for a stage of this size. The panel then slides in from below, even if it was open
    // already.
    void bounds(double width, double height) override;
    void drawAgain() { bounds(sizeWidth, sizeHeight); }
    void switchSize();

    // Does what a click on the close button does: runs the story's hook for closing the journal or a sleuth's
    // panel, closes the panel, and opens the next card of `sequentialClues`.
    void closeContextControl();
    // Calls `closeContextControl` for the panel that was made last. If the player has already closed this
    // panel, the story's hook for closing it runs again.
    static void closeContextDynamicControl();
    // Closes the open panel and stops the voice that reads its text aloud. Runs no hook, and opens no further
    // card.
    static void closeAndStopVoice();

    DisplayType displayType = ENTITY;
    int entityType = 0;
    Text entityToDisplay;
    bool newEntityDisplay = false;
    // Ids of clues whose cards are shown one after the other. The first one is shown now.
    std::vector<Text> sequentialClues;

    // The entities that the cards have shown. All panels of a play share this history.
    static inline OfPlay<EntityHistory> history;

    Point size; // size of the panel's body
    double topBarHeight() const { return fullSizeToggle ? 64 : 30; }
    double topBarEnd() const; // left edge of the close button
    Ref<PanelView> view;      // empty in a panel for a sleuth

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
