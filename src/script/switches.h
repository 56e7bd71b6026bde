// Switches by which scripts control the screens of a play. For example, the script of an item can call
// `Effects.cancelTakingItem()`. This command sets `Switches::action.stopTakeItem`. After the script, the
// inventory reads the switch and doesn't take the item.
#pragma once

#include "case/state/saved_locally.h"
#include "core/lifetime.h"

#include <set>
#include <vector>

namespace Switches {

// Switches for a move of the sleuth, by a click on a marker or through a door.
struct Move {
    bool stopSleuthMovement = false; // cancels the move, or the steps that are left of it
};
inline OfPlay<Move> move;

// Switches for the search of a neighbourhood.
struct Search {
    // The script of a search sets this to true if there is nothing to find. The player then reads that
    // nothing was found. If the value stays false, the script must tell the player the result itself.
    bool continueAfterScript = false;
};
inline OfPlay<Search> search;

// Switches for using, taking, dropping and combining items, for the talk buttons and for hints.
// `LuaScriptUtility::runForAction` resets them before each action.
struct Action {
    // Whether an attempt to use or combine items succeeds. If the story has no script for these items, the
    // attempt has no effect, and `runForAction` sets this to false. Otherwise it sets this to true before the
    // script runs, and the script can change the value.
    bool continueAfterScript = true;
    bool stopGetHint = false;
    // The switches that begin with "stop" cancel an action. The switches that begin with "cancel" only leave
    // out the message box that follows the action.
    bool stopTakeItem = false, cancelTakeMessageBox = false;
    bool stopDropItem = false, cancelDropMessageBox = false;
    // Despite its name, `stopCombineItem` doesn't cancel the combination. It only keeps the combination out
    // of the statistics.
    bool stopCombineItem = false, cancelCombineMessageBox = false;
    // Despite its name, `cancelTalkMessageBox` cancels the conversation, like `stopTalkConversation`.
    bool stopTalkConversation = false, cancelTalkMessageBox = false;
    // The switches for following a person do nothing, because nobody can be followed yet.
    bool stopFollowPerson = false, cancelFollowMessageBox = false;
};
inline OfPlay<Action> action;

// Ids of the items that the player last tried to combine. Scripts can check them.
inline OfPlay<std::vector<Text>> m_itemsInCombineArray;

// Switches for conversations. Most switches that hide parts of a conversation aren't here, but in the played
// sleuth's record, such as `conversationShowHideState`.
struct Conversation {
    Text scriptSetSmallTalk; // id of the first line of small talk in the next conversation; used once

    // Kind and id of what the player has asked about in the conversation. Scripts can check them.
    int TopicTalk_Type = 0;
    Text TopicTalk_ID = "0";
    Text TopicTalk_TalkID = "0"; // id of the reply that a script has chosen

    // Called when a conversation ends.
    void resetTopicTalkData() {
        TopicTalk_Type = 0;
        TopicTalk_ID = TopicTalk_TalkID = "0";
    }
};
inline OfPlay<Conversation> conversation;

// Switches for the quiz at the end of a story or a chapter.
struct Quiz {
    SavedLocally<bool> conditionMet{"maySolve"}; // the player can answer the quiz
    SavedLocally<bool> chapterQuiz{"chapterQuiz"};
    Text nextQuestionID;
    Text caseResultID = "0"; // id of the ending that a script has chosen
    // Whether the player can try the quiz again. If true, the script command `setCaseResult` doesn't end the
    // play, and doesn't save the ending on the server.
    SavedLocally<bool> allowQuizReset{"tryAgain"};

    // The id of the ending that the player has reached and not left yet. If the game is closed while this is
    // set, the ending usually opens again when the play is continued.
    // - "0" if the player sees the story's first ending, because no script has chosen one.
    // - Unset, for example, if the player has clicked "Try again", or goes on to a chapter's outro.
    SavedLocally<Text> ending{"ending"};
    // Whether a script has ended the play with the ending in `ending`. If so, the game saves the ending on
    // the server.
    SavedLocally<bool> endsPlay{"endsPlay"};
    SavedLocally<std::vector<Text>> rewardsGiven{"rewardsGiven"};

    // After passing a chapter's quiz, the player reads a result, such as "You are on the right track", and
    // then the chapter's outro. This is the id of the result, or "0" if no script has chosen one. It is saved
    // until the outro opens, so that a continued play can show the result again.
    SavedLocally<Text> verdict{"verdict"};

    // An answer to the quiz, which scripts can ask about. The value is the number of the chosen option, or
    // several numbers such as "2_4".
    struct Answer {
        Text questionID, value;
    };
    std::vector<Answer> answers;
    double solveScore = 0; // sum of the points of the answered questions
    // Save the final answers on this device, and read them when the play is continued.
    void saveAnswers() const;
    void restoreAnswers();
};
inline OfPlay<Quiz> quiz;

struct Briefing {
    Text startingChapterID = "-1"; // "-1" until a script or the start of the play has chosen one
    SavedLocally<bool> beginningOfStory{"briefing"}; // the player hasn't clicked Start in the briefing yet
};
inline OfPlay<Briefing> briefing;

// The tutorial arrows that are shown on the screens of a play, by the names that scripts use. Other classes
// store the arrows on the map (GameMap) and at the menus in the corners of the screen (MainOverlayDynamic).
struct Arrows {
    // The buttons at which a tutorial arrow points in the panel that describes a person, a place or a thing.
    // Only "talk" and "take" are possible.
    std::set<Text> contextPanel;
    // The parts of the conversation screen at which a tutorial arrow points. Only "topic", "rapport", "back",
    // "close", "talk" and "responses" are possible.
    std::set<Text> conversation;
    // Contains "relations" if an arrow points at the button for relations in a person's window.
    std::set<Text> entityWindow;
    bool entityList = false;
};
inline OfPlay<Arrows> arrows;

// Values that scripts have set, and that are kept when the player leaves the play and continues it later.
struct Lasting {
    // Whether a script has hidden the close button of conversations, as a tutorial may do. The value has no
    // other effect.
    SavedLocally<bool> isTutorial{"isTutorial"};
    // The names of the weekday and the month in a story that has a calendar of its own.
    SavedLocally<Text> dayOverride{"day", ""}, monthOverride{"month", ""};
    // A date that a script has set for a new chapter: day, month, year, hour, minute, weekday. The clock
    // changes to it when that chapter's intro is closed. Empty if no script has set one.
    SavedLocally<std::vector<Text>> pendingDate{"date"};
};
inline Lasting lasting;

} // namespace Switches
