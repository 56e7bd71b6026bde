// The conversation screen, in which the player talks to a person. To open a conversation:
//
//     UpperLayers::openConversation(personID);
//
// The class CourseOfTalk decides what the person says, and what follows from an answer. Scripts can hide
// parts of the screen. They can also end the conversation or begin another one, even in the middle of a
// function of this class.
//
// The code is in four files:
//     conversation_dynamic.cpp   what the player and scripts do
//     conversation_view.cpp      draws the screen
//     conversation_answers.cpp   draws the answers
//     conversation_menus.cpp     the column at the right, for changing from small talk to a topic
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
    // How much of the conversation screen is visible. Each value shows one part more than the value before
    // it: first the menu at the right, then the person's text, the answers, and the close button.
    static constexpr unsigned SHOWHIDE_MOSTHIDDEN = 0, SHOWHIDE_TALKMENU = 1, SHOWHIDE_TALKTEXT = 2,
                              SHOWHIDE_RESPONSES = 3, SHOWHIDE_SHOWALL = 4;
    static constexpr unsigned TALK = 1, TOPIC = 2, ITEM = 3;
    // For how many milliseconds further clicks are ignored after the player has chosen an answer in small
    // talk.
    static constexpr double TIMER_LENGTH = 500;
    static constexpr double BUTTONUPDOWN_WIDTH = 64; // width of the buttons that page through the answers

    ConversationDynamic();
    ~ConversationDynamic() override;
    // `optionalTopicTalk` is the id of a line about a topic. If it is set, the conversation begins with that
    // line.
    void build(const Text& personID, const Text& optionalTopicTalk = {});
    void bounds(double width, double height) override;
    // Ends the conversation: closes the screen, and runs the person's script and the story's hook for the end
    // of a conversation.
    void endConversationClicked();

    void hideOrShowTutorialButtonMenu(bool hides);
    void hideOrShowTutorialResponses(bool hides);
    void topicTypeButtonClicked() { switchMode(TOPIC); }
    // Shows the list of items that the player knows. Showing or giving them to the person isn't possible yet,
    // so no button calls this function.
    void itemTypeButtonClicked() { switchMode(ITEM); }
    std::vector<TalkRules::Subject> getAllKnownEntities() const { return TalkRules::topicsOf(personID); }

    Text personID;
    unsigned conversationTypeState = TALK;
    static unsigned showHideState();
    // Redraws the open conversation, if there is one, except for the background and the person's picture.
    static void resetConversationScreen();
    // Redraws the whole open conversation, if there is one.
    static void conversationPersonLookChanged();
    // Returns the id of a line with which the person can begin a conversation, chosen at random. Unset if
    // there is no such line.
    static Text randomlyGetStartingSmallTalkBaseTalk(const Text& personID) {
        return TalkRules::randomOpener(personID);
    }

private:
    using Talk = TalkRules::Talk;

    // --- opening, closing and answering ---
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

    // --- drawing ---
    // If the screen is lower than this, its heading is smaller and there is less empty space.
    static constexpr double LOW_SCREEN = 440;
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
    void drawLeaveButton(Talk talk, const Text& words);
    void drawPageButtons();
    void drawArrows();

    double sizeWidth = 0, sizeHeight = 0;
    bool tutorialHideButtons = false, tutorialHideResponses = false;
    Ref<FramedPanel> panel; // empty until the screen is drawn for the first time
    Ref<Display> nameLabel, content;
    Ref<ServerPicture> portrait;
    Ref<ScrolledList> responseList;
    std::vector<Ref<TalkResponse>> responses; // the answers that the player can choose from
    // The areas of the conversation's parts on the panel. Hidden parts have an area, too.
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

    // true: the column shows the list of topics or items, false: it shows the buttons for the types of talk.
    bool menuToggle = false;
    Text topicsFilterValue = "all";
    // Kind and id of the topic that the player has chosen, such as "1:23". Unset until the first choice.
    Text topicsMenuCurrentSelectedValue;
    Ref<ListBox> topicList;
};
