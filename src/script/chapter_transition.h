// The way from one chapter to the next:
//
//     the chapter's conditions -> its quiz, if it has one -> its outro -> the next one's changes, card and
//     intro
//
// Scripts begin and steer it, and the screens of play/chapters/ and play/solve/ are its stations. This is
// what they tell each other, what the server has said to it, and what the player still has to see of a
// chapter when the game ends in between.
#pragma once

#include "case/state/saved_locally.h"
#include "core/base_server.h"
#include "core/lifetime.h"

class ChapterTransition {
public:
    // What the scripts of the chapter have said.
    bool conditionMet = false;                      // it may end
    bool runQuiz = false;                           // with a quiz
    SavedLocally<bool> endStory{"endStory"};        // and no other chapter follows
    SavedLocally<Text> inChapter{"inChapter", "0"}; // the one that is entered; "0": as the story has it

    // The chapter that has come to its end, until the next one's card opens: its quiz is passed, its outro's
    // script has run, and only the outro's text is left. "0": none.
    SavedLocally<Text> outChapter{"outChapter", "0"};
    // The chapter whose changes are on their way to the server. "0": none. They are applied again where the
    // records that the server gives don't have them.
    SavedLocally<Text> changing{"changing", "0"};
    bool isChanged = false; // the records here have them

    // A script forces the change, or the server is asked to begin the next chapter. No script can begin
    // another change, and screens don't rebuild after their scripts.
    bool doingTransition = false;

    // --- the server: the last call about the next chapter counts ---
    bool isAwaitingAnswer = false;
    bool newInstanceCreated = false; // it has confirmed that call
    bool isCreationSent = false;     // which begins the chapter, and doesn't only name it

    void send(const Ref<BaseServer>& call, bool isCreation);
    // Who goes on when the call is answered, refused or lost. A screen that is off the stage meanwhile, as
    // when the story is loaded again, waits for the next `goOn`.
    Callback whenAnswered;
    void goOn();

    // The next change must earn its own verdict. Gives the chapter that this one was for.
    Text end();

    // The server begins a chapter before the game has applied its changes and shown its card and intro. Each
    // of these includes those behind it: the card's script runs when it opens, the intro's when it is closed.
    enum Beginning { changesAndCard, card, intro, nothing };
    // Of the current play: the chapter that it is in, and the one that the server is asked to begin.
    enum Which { ofCurrentChapter, ofNextChapter };
    static void setPending(Beginning what, Which chapter = ofCurrentChapter);
    static Beginning pending();
};

namespace Switches {

inline OfPlay<ChapterTransition> chapterTransition;

} // namespace Switches
