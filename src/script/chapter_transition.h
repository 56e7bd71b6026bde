// How a play gets from one chapter to the next:
//
//     the chapter's conditions -> its quiz, if it has one -> its outro -> the next chapter's changes, card
//     and intro
//
// The player starts this with the solve button, or a script forces it. Scripts decide whether the chapter may
// end and what follows, and the screens in play/chapters/ and play/solve/ show each step. The class
// ChapterTransition holds what scripts and screens need from each other: what scripts have decided, what the
// server has answered, and what the player still has to see if the game ends in between.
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
    // Id of the next chapter. If it is "0", the chapter in `nextchapterID` of the current chapter's record
    // follows.
    SavedLocally<Text> inChapter{"inChapter", "0"};

    // Id of the chapter that has ended, if the player still has to read its outro. Set after the outro's
    // script has run and the chapter's quiz, if there is one, is passed. "0" again when the next chapter's
    // card opens.
    SavedLocally<Text> outChapter{"outChapter", "0"};
    // Id of the chapter whose changes to the story's world are still on their way to the server; "0" if there
    // is none. If the game ends before they are saved, they are applied again when the play is continued.
    SavedLocally<Text> changing{"changing", "0"};
    bool areChangesApplied = false; // the game's own records have the changes of the chapter in `changing`

    // True while a script forces the next chapter, or while the server is asked to begin it. Meanwhile
    // scripts can't start another change of chapters, and a screen that has run a script doesn't redraw
    // itself.
    bool doingTransition = false;

    // --- the latest server call about the next chapter ---
    bool isAwaitingAnswer = false;
    bool newInstanceCreated = false; // the server has confirmed the call
    bool isCreationSent = false;     // the call begins the next chapter; other calls only choose it

    void send(const Ref<BaseServer>& call, bool isCreation);
    // `callIfAnswered` calls this once, after the server has answered the call or the answer was lost. If the
    // screen that waits has left the stage by then, for example because the story is loaded again, it is kept
    // for the next `callIfAnswered`.
    Callback whenAnswered;
    void callIfAnswered();

    // Forgets what scripts have decided and the server has answered for this change of chapters, because the
    // next change needs its own decisions and answers. Returns the id of the chapter that this change leads
    // to.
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
