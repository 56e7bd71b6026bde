// The context panel: it slides up from the lower edge, over the map, and shows one thing. Scripts open it
// with the card of a note or an event; it can also hold the player's notepad, or the journal. This is its
// frame.
//
//     ContextualDynamicControl::open(ContextualDynamicControl::NOTES, kind, id);
#pragma once

#include "core/lifetime.h"
#include "play/entities/entity_history.h"
#include "play/play_screen.h"

class Attribute;
class ContextualDynamicControl;

// What a panel shows. It lies on the panel's body and lasts as long as the panel does.
class PanelView : public Display {
public:
    // At every layout of the panel, with nothing on it.
    virtual void draw() = 0;
    // The player begins to read it.
    virtual void opened() {}
    virtual void panelLeft() {}

    Weak<ContextualDynamicControl> panel;
};

class ContextualDynamicControl : public ContextPanel {
public:
    enum DisplayType { ENTITY, NOTES, JOURNAL, SLEUTH };
    static constexpr auto REPORTER = "UI.ContextualDynamicControl";

    // Draws nothing yet. It is full or compact as the player's settings have it.
    void build(DisplayType type, int kind = 0, const Text& id = "0");
    // In place of every panel and pick list that is open.
    void show();
    // At full size. One that tells of something new is marked so, and locked.
    static void open(DisplayType type, int kind, const Text& id, bool isNew = false);
    // For a stage of this size. It slides in each time.
    void bounds(double width, double height) override;
    void drawAgain() { bounds(sizeWidth, sizeHeight); }
    void switchSize();

    // As its close button does.
    void closeContextControl();
    // The same for the panel that was made last, whether or not it is still shown.
    static void closeContextDynamicControl();
    // Without hook and queue, and with the voice.
    static void closeAndFallSilent();

    DisplayType displayType = ENTITY;
    int entityType = 0;
    Text entityToDisplay;
    bool newEntityDisplay = false;
    std::vector<Text> sequentialClues; // to be shown one after the other; the first is the one on show

    // Of the cards. All panels of a play share it.
    static inline OfPlay<EntityHistory> history;

    Point size; // of the body
    double topBarHeight() const { return fullSizeToggle ? 64 : 30; }
    double topBarEnd() const; // where the close button begins
    Ref<PanelView> view;      // a panel of a sleuth has none

    // --- for a panel of a sleuth, in sleuth_hovers.cpp ---
    void onSleuthImageHover(const Text& sleuthImagePath, double hoverX, double hoverY);
    // A listener that shows a bubble with an attribute's name and description, or else with these words.
    Callback toolTip(const Attribute* attribute, const Text& title = "", const Text& textToDisplay = "");
    void removeTooltip() { removeChildNamed("tooltip"); }

private:
    void entered() override;
    void left() override;
    void showToolTip(const Text& title, const Text& text);

    double sizeWidth = 0, sizeHeight = 0;
    Ref<Display> body;
};
