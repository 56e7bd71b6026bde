// The conversation screen, in which the player talks to a person. The person and what they say are at the
// top, the player's answers below. In a column at the right, the player changes from small talk to a topic.
// To open a conversation:
//
//     Global::entitySelectedID = personID;
//     Global::entitySelectedType = TextEntity::PERSON;
//     UpperLayers::openConversation({});
//
// CourseOfTalk decides what is said and what follows from it. Scripts choose which parts of the screen are
// shown, by the played sleuth's record, and can end or replace the conversation in the middle of any step.
//
// conversation_dynamic.cpp handles what the player and scripts do, conversation_view.cpp draws the screen,
// conversation_answers.cpp draws the answers, and conversation_menus.cpp the column at the right.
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
    // How much of the conversation is shown. Each value shows all that the value before it shows, and one
    // part more.
    static constexpr unsigned SHOWHIDE_MOSTHIDDEN = 0, SHOWHIDE_TALKMENU = 1, SHOWHIDE_TALKTEXT = 2,
                              SHOWHIDE_RESPONSES = 3, SHOWHIDE_SHOWALL = 4;
    static constexpr unsigned TALK = 1, TOPIC = 2, ITEM = 3;
    // Milliseconds after an answer in small talk during which further clicks on answers are ignored.
    static constexpr double TIMER_LENGTH = 500;
    static constexpr double BUTTONUPDOWN_WIDTH = 64; // width of the buttons that page through the answers

    ConversationDynamic();
    ~ConversationDynamic() override;
    // `optionalTopicTalk` is the id of a line about a topic. If it is set, the conversation begins with that
    // line.
    void build(const Text& optionalTopicTalk = {});
    void bounds(double width, double height) override;
    // Ends the conversation: closes the screen, and runs the person's script and the story's hook for the end
    // of a conversation.
    void endConversationClicked();

    void hideOrShowTutorialButtonMenu(bool hides);
    void hideOrShowTutorialResponses(bool hides);
    void topicTypeButtonClicked() { switchMode(TOPIC); }
    // Shows the list of items that the player could show or give to the person. This isn't possible yet, so
    // the button that calls this is disabled.
    void itemTypeButtonClicked() { switchMode(ITEM); }
    std::vector<TalkRules::Subject> getAllKnownEntities() const { return TalkRules::topicsOf(personID); }

    Text personID;
    unsigned conversationTypeState = TALK;
    static unsigned showHideState();
    // Redraw the open conversation, if there is one. The first function leaves the background and the person
    // as they are, the second redraws them as well.
    static void resetConversationScreen();
    static void conversationPersonLookChanged();
    // Returns the id of a line with which the person can begin a conversation, chosen at random. Unset if the
    // player can't talk to this person.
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
    // The places of the conversation's parts on the panel. A part that isn't shown has its place, too.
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
