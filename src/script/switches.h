// How scripts steer the screens: commands set switches, and a screen reads its own when the script of what
// the player did has ended.
#pragma once

#include "case/state/saved_locally.h"
#include "core/lifetime.h"

#include <set>
#include <vector>

namespace Switches {

// A move of the sleuth, by a marker or through a door.
struct Move {
    bool stopSleuthMovement = false; // the rest of the move is left out
};
inline OfPlay<Move> move;

// The search of a neighbourhood.
struct Search {
    bool continueAfterScript = false; // the box says that nothing was found, and clears this
};
inline OfPlay<Search> search;

// What is done with things, the talk buttons, and the asking for hints. `LuaScriptUtility::runForAction` sets
// these back.
struct Action {
    bool continueAfterScript = true; // a use or a combination has succeeded
    bool stopGetHint = false;        // the hint that was asked for is not given
    // Each pair: the action is left out; its box is left out.
    bool stopTakeItem = false, cancelTakeMessageBox = false;
    bool stopDropItem = false, cancelDropMessageBox = false;
    bool stopCombineItem = false, cancelCombineMessageBox = false;
    bool stopTalkConversation = false, cancelTalkMessageBox = false;
    bool stopFollowPerson = false, cancelFollowMessageBox = false; // nobody can be followed yet
};
inline OfPlay<Action> action;

// For scripts to ask about: the ids of what lay in the crafting bin when the player last pressed combine.
inline OfPlay<std::vector<Text>> m_itemsInCombineArray;

// How much of a conversation shows is `conversationShowHideState` of the played sleuth's row.
struct Conversation {
    Text scriptSetSmallTalk; // the next conversation opens with it, and unsets it

    // For scripts to ask about: the kind and id of what the player has brought up.
    int TopicTalk_Type = 0;
    Text TopicTalk_ID = "0";
    Text TopicTalk_TalkID = "0"; // the talk that a script has chosen as the answer

    // When a conversation ends.
    void resetTopicTalkData() {
        TopicTalk_Type = 0;
        TopicTalk_ID = TopicTalk_TalkID = "0";
    }
};
inline OfPlay<Conversation> conversation;

// The quiz at the end of a story or a chapter.
struct Quiz {
    SavedLocally<bool> conditionMet{"maySolve"}; // the story may be solved
    SavedLocally<bool> chapterQuiz{"chapterQuiz"};
    Text nextQuestionID;
    Text caseResultID = "0";     // the ending that a script has chosen
    bool allowQuizReset = false; // the player may try again, and no ending is saved

    // The ending that the player has reached, until they have left it, and which of its rewards they have by
    // now.
    SavedLocally<Text> ending{"ending"};
    SavedLocally<bool> endsPlay{"endsPlay"}; // and the server must know of it
    SavedLocally<std::vector<Text>> rewardsGiven{"rewardsGiven"};

    // The verdict on the chapter's quiz that the player has passed, until the outro opens behind it: the
    // ending that has its text.
    SavedLocally<Text> verdict{"verdict"};

    // For scripts to ask about. A value is the number of what was chosen; several are joined as in "2_4".
    struct Answer {
        Text questionID, value;
    };
    std::vector<Answer> answers;
    double solveScore = 0; // what their questions are worth together
    // The final answers are still there when the player comes back.
    void noteAnswers() const;
    void restoreAnswers();
};
inline OfPlay<Quiz> quiz;

struct Briefing {
    Text startingChapterID = "-1";                   // until a script or the start of play has chosen one
    SavedLocally<bool> beginningOfStory{"briefing"}; // a new play waits for the briefing's Start
};
inline OfPlay<Briefing> briefing;

// The tutorial's arrows that are on, by the names that scripts give them. Those of the corner menus and the
// map are kept there.
struct Arrows {
    std::set<Text> contextPanel; // "talk", "take"
    std::set<Text> conversation; // "topic", "rapport", "back", "close", "talk", "responses"
    std::set<Text> entityWindow; // "relations"
    bool entityList = false;
};
inline OfPlay<Arrows> arrows;

// What stays until a script changes it.
struct Lasting {
    SavedLocally<bool> isTutorial{"isTutorial"}; // conversations have no close button
    SavedLocally<Text> dayOverride{"day", ""},
        monthOverride{"month", ""}; // for a calendar with names of its own
    // What the clock is set to when the next chapter's card closes: day, month, year, hour, minute, weekday.
    SavedLocally<std::vector<Text>> pendingDate{"date"};
};
inline Lasting lasting;

} // namespace Switches
