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

    // Id of the chapter that has ended; "0" if there is none. While this id is set, the player can see the
    // chapter's outro again, for example when the play is continued.
    // - If the player has passed a quiz of this chapter, the id is set right after the quiz.
    // - Otherwise the id is set after the outro's script, if another chapter follows or the story ends.
    // - The id is "0" again when the next chapter opens, or when the player closes the outro and the story
    //   ends.
    SavedLocally<Text> outChapter{"outChapter", "0"};
    // Id of the chapter whose changes to the story's world aren't saved on the server yet; "0" if there is
    // none. If the game ends before they are saved, they are applied again when the play is continued.
    SavedLocally<Text> changing{"changing", "0"};
    bool areChangesApplied = false; // the new chapter's changes are made in memory, but may not be saved yet

    // True while a script forces the next chapter, or while the server is asked to begin it. During this
    // time, scripts can't start another change of chapters. The inventory and the list of people don't redraw
    // themselves after their scripts, because the outro has replaced them.
    bool doingTransition = false;

    // --- the latest server call about the next chapter ---
    bool isAwaitingAnswer = false;
    bool newInstanceCreated = false; // the server has confirmed the call about the next chapter
    bool isCreationSent = false;     // true: the call begins the next chapter; false: it sets which is next

    void send(const Ref<BaseServer>& call, bool isCreation);
    // Runs once, after the server has answered the call or the answer was lost. If the screen that waits for
    // the answer is off the stage by then, this doesn't run yet: call `callIfAnswered` when the screen is
    // back.
    Callback whenAnswered;
    void callIfAnswered();

    // Ends a change of chapters. Returns the id of the chapter that the change has led to, or "0" if no next
    // chapter was chosen. Also forgets the server's answer and what scripts have decided, except `endStory`.
    Text finishChange();

    // The steps that are still to come after the server has begun a chapter:
    // - `changesAndCard`: the chapter's changes to the story's world, its card and its intro
    // - `card`: the card and the intro. The card's script runs when the card opens.
    // - `intro`: only the intro. Its script runs when the intro is closed.
    enum Beginning { changesAndCard, card, intro, nothing };
    // The chapter that the play is in now, or the next one, which the server is asked to begin.
    enum Which { ofCurrentChapter, ofNextChapter };
    static void setPending(Beginning what, Which chapter = ofCurrentChapter);
    static Beginning pending();
};

namespace Switches {

inline OfPlay<ChapterTransition> chapterTransition;

} // namespace Switches
