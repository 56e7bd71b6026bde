// A note of the story in a play: whether the player sees it, whether it is done, and how many of its hints
// the player has taken. The notes of a story form a tree.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class NoteInstance : public Object {
public:
    static constexpr int OPEN = 0, COMPLETED = 1, NOT_COMPLETED = 2;

    Text caseInstanceID, noteID;
    bool knownToSleuths = false;
    Text dateDiscovered = "00000000000000"; // such as "20180825140309"
    bool isHidden = false;
    int textState = OPEN;
    int hintLevel = 0;

    static inline OfPlay<Registry<NoteInstance, Repeated::movedToEnd>> noteDictionary;
    // Replaces the record of a note. The new record gets the date of the old one, because the server sends
    // the date only in the story's download.
    static void setNoteInstance(const Ref<NoteInstance>& row);
    static Ref<NoteInstance> getNoteInstanceByID(const Text& id) { return noteDictionary.find(id); }
    static void readSection(const Json& rows);
    // Returns whether a note is known and not hidden. Pass this function to `Note::findChildNote` to get only
    // the notes that the player sees.
    static bool isShown(const Text& noteID);

    // Makes a note known, and all notes above it in the tree. This function and the next two change only the
    // game's records, and save nothing.
    static void makeMakeNoteKnown(const Text& noteID);
    // Makes a note unknown. The notes above and below it in the tree stay as they are.
    static void makeMakeNoteUnknown(const Text& noteID);
    // Sets `textState` of a note, and of all notes below it that the player sees. The theme has a text colour
    // for each of the states OPEN, COMPLETED and NOT_COMPLETED.
    static void noteSetStateForAllChildNotes(const Text& noteID, int textState);

    // Gives the player one more hint of this note, and saves the note.
    void giveHint();

    static const RecordKind<NoteInstance> kind;
};

using UserNoteInstanceUpdate = RecordSave<NoteInstance>;

// Saves a new `textState` for a note and for all notes below it that the player sees. To change the game's
// records too, call `noteSetStateForAllChildNotes` before.
class UserNoteSetAllChildNoteStates : public PlayCall {
public:
    UserNoteSetAllChildNoteStates()
        : PlayCall("user/userNoteSetAllChildNoteStates.php", "noteSetAllChildStatesUpdate") {}
    void build(const Text& noteID, int textState);

private:
    void applyAlways(Answer& answer) override;
};
