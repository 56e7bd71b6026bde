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
    Text dateDiscovered = "00000000000000"; // such as "20180825140309"; only the story's download has it
    bool isHidden = false;
    int textState = OPEN;
    int hintLevel = 0;

    static inline OfPlay<Registry<NoteInstance, Repeated::movedToEnd>> noteDictionary;
    // Replaces a record with a new one, which keeps the date of the old one.
    static void setNoteInstance(const Ref<NoteInstance>& row);
    static Ref<NoteInstance> getNoteInstanceByID(const Text& id) { return noteDictionary.find(id); }
    static void readSection(const Json& rows);
    // Returns whether a note is known and not hidden. `Note::findChildNote` takes this function as its
    // argument.
    static bool isShown(const Text& noteID);

    // Change the records, but save nothing. If a note becomes known, so do all notes above it. If it becomes
    // unknown, no other note changes. A new state applies to the note and to all shown notes below it.
    static void makeMakeNoteKnown(const Text& noteID);
    static void makeMakeNoteUnknown(const Text& noteID);
    static void noteSetStateForAllChildNotes(const Text& noteID, int textState);

    // Gives the player one more hint of this note, and saves the note.
    void giveHint();

    static const RecordKind<NoteInstance> kind;
};

using UserNoteInstanceUpdate = RecordSave<NoteInstance>;

// Changes the notes on the server as noteSetStateForAllChildNotes does here.
class UserNoteSetAllChildNoteStates : public PlayCall {
public:
    UserNoteSetAllChildNoteStates()
        : PlayCall("user/userNoteSetAllChildNoteStates.php", "noteSetAllChildStatesUpdate") {}
    void build(const Text& noteID, int textState);

private:
    void applyAlways(Answer& answer) override;
};
