// The screen in which the player talks to Global::entitySelectedID: the person and their line at the top, the
// answers below, and at the right the way from small talk to topics. What is said there, and what comes of
// it, is CourseOfTalk's. Scripts steer the screen through the played row, and may end or replace it in the
// middle of any step.
//
// conversation_dynamic.cpp has what happens, conversation_view.cpp what is seen, conversation_answers.cpp the
// answers and conversation_menus.cpp the column at the right.
#pragma once

#include "play/conversation/course_of_talk.h"
#include "play/play_screen.h"

class ControlEvent;
class FramedPanel;
class ListBox;
class ScrolledList;
class ServerPicture;

class ConversationDynamic : public PlayScreen {
public:
    // Each state shows what those before it do, and one part more.
    static constexpr unsigned SHOWHIDE_MOSTHIDDEN = 0, SHOWHIDE_TALKMENU = 1, SHOWHIDE_TALKTEXT = 2,
                              SHOWHIDE_RESPONSES = 3, SHOWHIDE_SHOWALL = 4;
    static constexpr unsigned TALK = 1, TOPIC = 2, ITEM = 3;
    static constexpr double TIMER_LENGTH = 500; // in which a second click chooses no answer of small talk
    static constexpr double BUTTONUPDOWN_WIDTH = 64; // of the buttons that page through the answers

    ConversationDynamic();
    ~ConversationDynamic() override;
    // With a topic's line it opens on that.
    void build(const Text& optionalTopicTalk = {});
    void bounds(double width, double height) override;
    // Closes it, with the person's parting script and the story's hook.
    void endConversationClicked();

    void hideOrShowTutorialButtonMenu(bool hides);
    void hideOrShowTutorialResponses(bool hides);
    void topicTypeButtonClicked() { switchMode(TOPIC); }
    // Things can't be shown or given yet, so the button for this is switched off.
    void itemTypeButtonClicked() { switchMode(ITEM); }
    std::vector<TalkRules::Subject> getAllKnownEntities() const { return TalkRules::topicsOf(personID); }

    Text personID;
    unsigned conversationTypeState = TALK;
    static unsigned showHideState();
    // Draw the open one anew: all but its ground and the person, or those too.
    static void resetConversationScreen();
    static void conversationPersonLookChanged();
    // Unset for somebody who can't be talked to.
    static Text randomlyGetStartingSmallTalkBaseTalk(const Text& personID) {
        return TalkRules::randomOpener(personID);
    }

private:
    using Talk = TalkRules::Talk;

    // --- what happens ---
    void entered() override;
    void left() override;
    void refuse();
    const Text& currentLineID(Talk kind) const { return talk->lineID(kind); }

    void resetDoubleClick() { preventDoubleClick = false; }
    static Text nameOf(Talk kind, const TalkResponse& response);
    void responseClicked(Talk kind, PointerEvent& event);
    void topicEntitySelected(ControlEvent& event);
    void switchMode(unsigned mode);

    Ref<CourseOfTalk> talk;
    Text optionalTopicTalk;
    bool preventDoubleClick = false;

    // --- what is seen ---
    static constexpr double LOW_SCREEN =
        440; // below this height the heading is smaller, and no room is wasted
    static Ref<FramedPanel> darkBox(const Rect& area, const char* name);
    void drawAll();
    void drawFrame();
    void drawContent();
    void measureAreas();
    void drawLocation();
    void drawRapport();
    void showRapportTip();
    void drawSleuth();
    void drawTalkText();
    void drawResponses();
    void drawResponseButtons(Talk talk);
    void drawWayOut(Talk talk, const Text& words);
    void drawPageButtons();
    void drawArrows();

    double sizeWidth = 0, sizeHeight = 0;
    bool tutorialHideButtons = false, tutorialHideResponses = false;
    Ref<FramedPanel> panel; // empty before the first layout
    Ref<Display> nameLabel, content;
    Ref<ServerPicture> portrait;
    Ref<ScrolledList> responseList;
    std::vector<Ref<TalkResponse>> responses; // that the player can choose from
    // On the panel, whether or not they are shown.
    struct Areas {
        Rect person, rapport, text, responses, close;
        Rect typeMenu, topicButton, topicMenu, backButton;
    } areas;

    // --- the column at the right ---
    void drawTypeOfTalkMenu();
    Rect drawListMenu(const Text& title);
    void drawTopicMenu();
    void drawItemMenu();
    void onTopicsFilterChanged(ControlEvent& event);
    void itemPicked(ControlEvent& event);

    bool menuToggle = false; // a list stands in place of the types of talk
    Text topicsFilterValue = "all";
    Text topicsMenuCurrentSelectedValue; // "kind:id"; unset until the first pick
    Ref<ListBox> topicList;
};
