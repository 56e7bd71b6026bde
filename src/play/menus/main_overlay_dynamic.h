// The clear layer over the map, and the menus in three of its corners: the sleuth's, the notebook's and the
// map's. A click on a main button fans its small buttons out; any further click sends them back. Which
// buttons there are, and what they do, is the table in corner_buttons.cpp.
//
// The case screen puts the screens of play on this layer too, and a tutorial its arrows.
#pragma once

#include "core/screen_contracts.h"
#include "platform/display.h"

#include <set>

class CharacterBio;
struct CornerButton;
struct CornerMenu;
enum class Opens;

class MainOverlayDynamic : public Display, public mainDisplayDynamicInterface {
public:
    static constexpr double mainButtonSize = 128, subButtonSize = 64;
    // Names of its children.
    static constexpr auto CHARACTER_PANEL = "charBio", JOURNAL = "journal", SUB_DISPLAY = "overlayDisplay",
                          ENTITY_WINDOW = "entityWindow";
    Ref<Display> veil; // that of the solve-result mode, while it holds

    // Builds the buttons anew, from the played sleuth's hide flags and above all else. An open menu is gone.
    void bounds(double width, double height) override;
    void layOutAgain() { bounds(sizeWidth, sizeHeight); }
    void raiseWindow(); // of an entity
    // Only the main buttons, for a new portrait or new flags: an open menu stays open.
    void refreshButtons();
    // Until they are built again.
    void hideGUI();

    // A switch, not a count. A screen uses its own switchMenusOff, so that they come back when it leaves.
    void disableButtons();
    void enableButtons();
    bool areButtonsDisabled() const { return btnsDisabled; }
    bool areButtonsEnabled() const { return !btnsDisabled; }

    // What three of the buttons open.
    void loadCharBio();
    void layOutCharBio(); // if it is open
    void showJournal();
    void showSolutionScreen();

    // A tutorial's arrow at a button. While the menu of a small button is closed, it points at the main one,
    // and while the menus are off there is none.
    void pointArrowAt(const Text& buttonName);
    void takeArrowFrom(const Text& buttonName);
    void drawArrows();           // also above a tutorial that has come
    std::set<Text> arrowTargets; // as scripts name them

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
    Rect boxOfName(const CornerButton& row) const;

    double sizeWidth = 0, sizeHeight = 0;
    bool btnsDisabled = false;
    Ref<Display> mainSprite; // holds the buttons
    const CornerMenu* openMenu = nullptr;
    std::vector<Ref<Display>> openButtons;

    // --- arrows ---
    void drawArrowAt(const Text& target);
    void placeArrow(const Text& slot, Point place, int angle);

    Ref<Display> arrows; // holds those that are seen
};
