// How a play gets from one chapter to the next:
//
//     the chapter's conditions -> its quiz, if it has one -> its outro -> the next chapter's changes to
//     the story's world, its title card and its intro
//
// The player starts this with the solve button. A script can also begin with the outro at once. The screens
// in play/chapters/ and play/solve/ show each step.
//
// The class ChapterTransition stores what scripts have decided, what the server has answered, and what the
// player still has to see if the game ends in between.
#pragma once

#include "case/state/saved_locally.h"
#include "core/base_server.h"
#include "core/lifetime.h"

class ChapterTransition {
public:
    // What the chapter's scripts have decided:
    bool conditionMet = false;               // the chapter may end
    bool runQuiz = false;                    // the chapter ends with a quiz
    SavedLocally<bool> endStory{"endStory"}; // the story ends with this chapter
    // Id of the next chapter. While this is "0", the next chapter is `nextchapterID` in the current chapter's
    // record.
    SavedLocally<Text> inChapter{"inChapter", "0"};

    // Id of the chapter that is ending; "0" at other times. Usually set from the end of its outro's script
    // until the next chapter opens or the story ends. In between, the player reads the outro's text. If the
    // play is left then, continuing it shows the text, but doesn't run the script a second time.
    SavedLocally<Text> outChapter{"outChapter", "0"};
    // Id of the chapter whose changes to the story's world aren't saved on the server yet; "0" if there is
    // none. If the game ends before they are saved, they are applied again when the play is continued.
    SavedLocally<Text> changing{"changing", "0"};
    bool areChangesApplied = false; // the new chapter's changes are made in memory, but may not be saved yet

    // True while a script forces the end of a chapter, or while the server is asked to begin the next one.
    // Meanwhile, for example:
    // - Scripts can't start another change of chapters.
    // - The inventory and the list of people aren't redrawn after the script of an item or a person has run,
    //   because the outro has replaced them on the screen.
    bool doingTransition = false;

    // --- the latest server call about the next chapter ---
    bool isAwaitingAnswer = false;
    // Whether the server has confirmed the latest call that `send` has sent. The call may have begun the next
    // chapter, or only stored which chapter comes next.
    bool newInstanceCreated = false;
    // Whether a call that begins the next chapter has been sent. Reset this to send a lost call again.
    bool isCreationSent = false;

    // Sends a call about the next chapter to the server. `isCreation` says what this call does:
    // - true: it begins the next chapter, and creates the server's record of it.
    // - false: it only stores which chapter comes next.
    void send(const Ref<BaseServer>& call, bool isCreation);
    // Runs once, after the latest call from `send` was answered or lost. But it can't run while the screen
    // that waits for the answer is off the stage. When the screen is back, call `callIfAnswered`: if
    // `whenAnswered` was missed, it runs then.
    Callback whenAnswered;
    void callIfAnswered();

    // Ends a change of chapters: resets `inChapter`, `conditionMet` and some other fields, but not `endStory`
    // or `outChapter`. Returns the id of the chapter that the change has led to, or "0" if none was chosen.
    Text finishChange();

    // A chapter usually begins in three steps. First, the game applies the chapter's changes to the story's
    // world. Then the player sees the chapter's card, which shows its name and picture, and finally its
    // intro. These values say which steps are still to come:
    // - `changesAndCard`: all three steps
    // - `card`: the card and the intro
    // - `intro`: only the intro
    enum Beginning { changesAndCard, card, intro, nothing };
    enum Which { ofCurrentChapter, ofNextChapter };
    // Saves which steps of a chapter's beginning are still to come. If the game is closed before they are
    // done, they follow when the play is continued. Pass `ofNextChapter` if the server hasn't begun the
    // chapter yet.
    static void setPending(Beginning what, Which chapter = ofCurrentChapter);
    static Beginning pending();
};

namespace Switches {

inline OfPlay<ChapterTransition> chapterTransition;

} // namespace Switches
