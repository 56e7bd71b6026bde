// How a play gets from one chapter to the next:
//
//     the chapter's conditions -> its quiz, if it has one -> its outro -> the next chapter's changes, card
//     and intro
//
// Scripts start and control this, and the screens in play/chapters/ and play/solve/ carry it out. The class
// ChapterTransition holds what they need from each other: what scripts have decided, what the server has
// answered, and what the player still has to see if the game ends in between.
#pragma once

#include "case/state/saved_locally.h"
#include "core/base_server.h"
#include "core/lifetime.h"

class ChapterTransition {
public:
    // What the chapter's scripts have decided:
    bool conditionMet = false;               // the chapter may end
    bool runQuiz = false;                    // the chapter ends with a quiz
    SavedLocally<bool> endStory{"endStory"}; // the story ends with this chapter, so none follows
    // Id of the next chapter. "0": the `nextchapterID` of the current chapter's record.
    SavedLocally<Text> inChapter{"inChapter", "0"};

    // Id of the chapter that has ended, while the player still has to read its outro: its quiz is passed, and
    // the outro's script has run. "0" again when the next chapter's card opens.
    SavedLocally<Text> outChapter{"outChapter", "0"};
    // Id of the chapter whose changes to the story's world are still on their way to the server; "0" if there
    // is none. If the game ends before they are saved, they are applied again when the play is continued.
    SavedLocally<Text> changing{"changing", "0"};
    bool areChangesApplied = false; // the game's own records have that chapter's changes

    // True while a script forces the next chapter, or the server is asked to begin it. Meanwhile scripts
    // can't start another change of chapters, and screens aren't redrawn after their scripts.
    bool doingTransition = false;

    // --- the latest server call about the next chapter ---
    bool isAwaitingAnswer = false;
    bool newInstanceCreated = false; // the server has confirmed the call
    bool isCreationSent = false;     // the call begins the next chapter, and doesn't only name it

    void send(const Ref<BaseServer>& call, bool isCreation);
    // Called by `callIfAnswered` once the call is answered, refused or lost. If its screen is off the stage
    // at that moment, for example while the story is loaded again, it is kept for the next `callIfAnswered`.
    Callback whenAnswered;
    void callIfAnswered();

    // Resets the decisions and answers that led to this change of chapters, so that the next one needs its
    // own. Returns the id of the chapter that this change leads to.
    Text finishChange();

    // What a play still needs after the server has begun a chapter: its changes to the story's world, its
    // card and its intro. Each value includes those after it. The card's script runs when the card opens, the
    // intro's script when the intro is closed.
    enum Beginning { changesAndCard, card, intro, nothing };
    // The chapter that the play is in, or the one that the server is asked to begin.
    enum Which { ofCurrentChapter, ofNextChapter };
    static void setPending(Beginning what, Which chapter = ofCurrentChapter);
    static Beginning pending();
};

namespace Switches {

inline OfPlay<ChapterTransition> chapterTransition;

} // namespace Switches
