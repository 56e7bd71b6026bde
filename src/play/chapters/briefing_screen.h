// The briefing, which introduces the story. It opens over the map when a play begins, and later when the
// player clicks the briefing button.
//
// A large frame shows a text. The side menu beside the frame has up to three tabs: the chapters so far, what
// the sleuth knows from the start, and the items that the sleuth carries.
//
// The button below the side menu closes the briefing. In a new play, this button says Start and usually opens
// the first chapter. `Switches::briefing` stores whether the player has clicked Start, and which chapter is
// the first.
#pragma once

#include "play/play_screen.h"
#include "play/ui/framed_panel.h"

class BriefingScreen : public PlayScreen {
public:
    enum Tab { CHAPTER_INFO = 1, STORY_ENTITIES, STARTING_INVENTORY };

    void build();
    void bounds(double width, double height) override;
    bool endsOnlyByItsButton() const override;
    // Always true, so that the button "Start" works even while the window of an entity is open over this
    // screen.
    bool closesAtClickBeside() const override { return true; }

    // Called when the player picks an entity in the side menu: shows the entity's details in the frame, if
    // its kind has any.
    void displayStoryEntity(int kind, const Text& id);

private:
    static constexpr auto REPORTER = "UI.BriefingScreen";
    static constexpr double MAX_SIZE = 800, BUTTON_SIZE = 64; // widths of the frame and of a tab button
    static double sideMenuWidth();

    // A text that the frame can show: the story's introduction, or the intro or outro of a chapter. `label`
    // says which of these it is. `textID` is used to find a recording of the text.
    struct Page {
        Text title, label, textID, text;
    };
    struct Detail {
        int kind;
        Text title, textID, text, picture;
    };

    void entered() override;
    // Shows the intro or the outro of a chapter, or the story's introduction if `chapterID` is unset.
    void read(const Text& chapterID, bool isIntro);
    Page pageToRead() const;
    void showTab(Tab chosen);
    void placeholdersAndContentInit();
    void drawFrame(double height);
    void drawSideMenu(double height);

    // --- the tabs, drawn in briefing_tabs.cpp ---
    void drawTabs();
    void chapterInfoScreen();
    Ref<Display> chapterRow(const Text& chapterID, const Text& number, bool hasOutro, double width);
    void storyEntitiesScreen();
    void startingInventoryScreen();
    void itemInfo(const Text& itemID);
    void showDetail(const Detail& detail);

    void beginCaseClicked();
    void overlayClicked();
    void closeBriefing();

    double parentSizeWidth = 600, parentSizeHeight = 400;
    Tab tab = CHAPTER_INFO;
    // Id of the chapter whose intro or outro is shown. Unset: the frame shows the story's introduction.
    Text readChapterID;
    bool showsIntro = true;
    // Id of the description that was shown last. When another description opens, the things that it links to
    // usually become known to the player. Redrawing the same description must not do this, because a script
    // may have made some of these things unknown again.
    Text detailTextID;
    Page page;
    // Holds the frame, the side menu and the button. If the stage is too narrow for them, the desk is scaled
    // down.
    Ref<Display> desk;
    Ref<FramedPanel> mainFrame, sideMenu;
    double barsBottom = 0; // lower edge of the two bars at the top of the frame
    Rect tabRoom;          // the area below the tab buttons in the side menu
};
