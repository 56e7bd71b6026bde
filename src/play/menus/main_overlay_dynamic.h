// The transparent layer above the map, with menus in three of its corners: the sleuth's, the notebook's and
// the map's. A click on a menu's main button fans out the small buttons, and the next click anywhere sends
// them back. The tables in corner_buttons.cpp say what each button does.
//
// Most screens of a play and most arrows of tutorials are on this layer, too.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"
#include "play/play_screen.h"

#include <set>

class CharacterBio;
struct CornerButton;
struct CornerMenu;
enum class Opens;

class MainOverlayDynamic : public Display, public mainDisplayDynamicInterface {
public:
    static constexpr double mainButtonSize = 128, subButtonSize = 64;
    // Names of the overlay's children.
    static constexpr auto CHARACTER_PANEL = "charBio", JOURNAL = "journal", SUB_DISPLAY = "overlayDisplay",
                          ENTITY_WINDOW = "entityWindow";
    // A dark layer behind the solve screen, while the player reads an ending of the story. It covers the map,
    // but not the navigation bar.
    Ref<Display> veil;
    // The quiz whose questions another screen has replaced, for example the inventory. The quiz goes on when
    // this screen closes, or at a click on the solve button. But if the player or a script has closed the
    // quiz, or if the player has gone on investigating, the next quiz starts from the beginning.
    Ref<PlayScreen> unfinishedQuiz;

    // Lays the overlay out again: closes an open menu, and creates the main buttons anew. These buttons are
    // then above all screens on the overlay except the window of an entity. While the menus are switched off,
    // there are no main buttons.
    void bounds(double width, double height) override;
    void layOutAgain() { bounds(sizeWidth, sizeHeight); }
    void raiseWindow(); // moves the window of an entity to the top
    // Creates only the main buttons anew, and leaves an open menu open. Call this when the sleuth's portrait
    // has changed, or when a main button has to be hidden or shown.
    void refreshButtons();
    // Opens the menu whose main button is at a place of the stage, even if a dark layer covers the button.
    // Does nothing if there is none.
    void openMenuAt(Point onStage);
    // Hides all buttons until they are rebuilt.
    void hideGUI();

    // Switch the corner menus off and on. One call of `enableButtons` undoes all calls of `disableButtons`,
    // even those that other screens still need. So a screen must call its own `switchMenusOff` instead.
    void disableButtons();
    void enableButtons();
    bool areButtonsDisabled() const { return btnsDisabled; }
    bool areButtonsEnabled() const { return !btnsDisabled; }
    bool isMenuOpen() const { return openMenu; }

    void loadCharBio();
    void layOutCharBio(); // does nothing if the panel isn't open
    void showJournal();
    void showSolutionScreen();
    void resumeQuiz(); // shows the questions of `unfinishedQuiz` again, unless the slot has another screen

    // Show and remove the arrow with which a tutorial points at a button. The small buttons are visible only
    // while their corner menu is open. While it is closed, the arrow for a small button points at the main
    // button, which opens the menu. While the corner menus are switched off, no arrow is shown.
    void pointArrowAt(const Text& buttonName);
    void takeArrowFrom(const Text& buttonName);
    // Draws the arrows at the corner buttons again. Call this when a tutorial's box has opened, because the
    // box would cover the arrows.
    void drawArrows();
    std::set<Text> arrowTargets; // the buttons with an arrow, by the names that scripts use

private:
    // --- menus ---
    void createMainButtons();
    Ref<Display> subButton(const CornerButton& row);
    void mainButtonOnClick(const CornerMenu* menu);
    void displaySubButtons(const CornerMenu& menu);
    void retractSubButtons();
    void retractFinished(Display* button);
    void subButtonOnClick(const CornerButton* row);
    void makeRoomFor(Opens opens);
    void closeMenu(const CornerMenu* menu);
    void positionEndGameOverlay();
    Point cornerOf(const CornerMenu& menu) const;
    Rect boxOfLabel(const CornerButton& row) const;

    double sizeWidth = 0, sizeHeight = 0;
    bool btnsDisabled = false;
    Ref<Display> mainSprite; // holds the buttons
    const CornerMenu* openMenu = nullptr;
    std::vector<Ref<Display>> openButtons;

    // --- arrows ---
    void drawArrowAt(const Text& target);
    void placeArrow(const Text& buttonName, Point place, int angle);

    Ref<Display> arrows;
};
