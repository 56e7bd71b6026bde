// The story's introduction, over the map: a large frame with one text, and a side menu with tabs for the
// chapters so far, for what the sleuth knows from the start, and for what they carry. Its button starts a new
// play, and later returns to the map. What outlasts one briefing is in Switches::briefing.
#pragma once

#include "play/play_screen.h"
#include "play/ui/framed_panel.h"

class BriefingScreen : public PlayScreen {
public:
    enum Tab { CHAPTER_INFO = 1, STORY_ENTITIES, STARTING_INVENTORY };

    void build();
    void bounds(double width, double height) override;
    bool endsOnlyByItsButton() const override;

    // The list of what is known tells what was picked.
    void displayStoryEntity(int kind, const Text& id);

private:
    static constexpr auto REPORTER = "UI.BriefingScreen";
    static constexpr double MAX_SIZE = 800, BUTTON_SIZE = 64; // of the frame, across; of a tab
    static double sideMenuWidth();

    // What the frame shows. The text's id finds its voice.
    struct Page {
        Text title, label, textID, text;
    };
    struct Detail {
        int kind;
        Text title, textID, text, picture;
    };

    void entered() override;
    // Without a chapter, the introduction.
    void read(const Text& chapterID, bool isIntro);
    Page pageToRead() const;
    void showTab(Tab chosen);
    void placeholdersAndContentInit();
    void drawFrame(double height);
    void drawSideMenu(double height);

    // --- the tabs, in briefing_tabs.cpp ---
    void drawTabs();
    void chapterInfoScreen();
    Ref<Display> chapterRow(const Text& chapterID, const Text& number, bool hasOutro, double width);
    void storyEntitiesScreen();
    void startingInventoryScreen();
    void itemInfo(const Text& itemID);
    void showDetail(const Detail& detail);

    void beginCaseClicked();
    void overlayClicked();
    void takeOff();

    double parentSizeWidth = 600, parentSizeHeight = 400;
    Tab tab = CHAPTER_INFO;
    Text readChapterID; // unset: the introduction
    bool showsIntro = true;
    Text detailTextID; // whose links are known
    Page page;
    Ref<Display> desk; // frame, side menu and button, which a narrow stage scales down together
    Ref<FramedPanel> mainFrame, sideMenu;
    double barsBottom = 0; // of the frame's title bar and name bar
    Rect tabRoom;          // in the side menu, below the tabs
};
