// A note of the story's own tree in a play: whether the player sees it, whether it is done, and how many of
// its hints they have taken.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

class NoteInstance : public Object {
public:
    static constexpr int OPEN = 0, COMPLETED = 1, NOT_COMPLETED = 2;

    Text caseInstanceID, noteID;
    bool knownToSleuths = false;
    Text dateDiscovered = "00000000000000"; // 14 digits; only the download tells it
    bool isHidden = false;
    int textState = OPEN;
    int hintLevel = 0;

    static inline OfPlay<Registry<NoteInstance, Repeated::movedToEnd>> noteDictionary;
    // The new row takes over the date of the old.
    static void setNoteInstance(const Ref<NoteInstance>& row);
    static Ref<NoteInstance> getNoteInstanceByID(const Text& id) { return noteDictionary.find(id); }
    static void readSection(const Json& rows);
    // Known and not hidden. It is what Note::findChildNote asks for.
    static bool isShown(const Text& noteID);

    // These change the records and save nothing. A note becomes known with all above it, and unknown alone; a
    // state goes to a note and to those that are shown below it.
    static void makeMakeNoteKnown(const Text& noteID);
    static void makeMakeNoteUnknown(const Text& noteID);
    static void noteSetStateForAllChildNotes(const Text& noteID, int textState);

    // One more of its hints is given, and saved.
    void giveHint();

    static const RecordKind<NoteInstance> kind;
};

using UserNoteInstanceUpdate = RecordSave<NoteInstance>;

// Has the server do what noteSetStateForAllChildNotes does here.
class UserNoteSetAllChildNoteStates : public PlayCall {
public:
    UserNoteSetAllChildNoteStates()
        : PlayCall("user/userNoteSetAllChildNoteStates.php", "noteSetAllChildStatesUpdate") {}
    void build(const Text& noteID, int textState);

private:
    void applyAlways(Answer& answer) override;
};
