// Script commands for the story's notes, the tree of tasks that the player gets.
#include "case/model/note.h"
#include "case/state/note_instance.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"

namespace {

// Pairs the note's fixed definition, which gives the name for traces, with its instance, which
// holds the progress in this play. Callers must test the result before they use either half.
auto noteOf(const Text& id) {
    return both(Note::getNoteById(id), NoteInstance::getNoteInstanceByID(id), "note");
}

// The update is built from the instance, so callers change the field first and save afterwards.
void save(const NoteInstance& note) { make<UserNoteInstanceUpdate>(note)->runServerCall(); }

// The command table supplies `isHidden` and the script supplies only the ID: noteHide("7") arrives
// here as setHidden(true, "7").
void setHidden(bool isHidden, const Text& id) {
    auto note = noteOf(id);
    if (!note) return;
    TRACE(isHidden ? "Hideing note: " : "Unhideing note: ", note.definition->InternalName, ".");
    note.instance->isHidden = isHidden;
    save(*note.instance);
}

void noteSetTextState(const Text& id, int state) {
    auto note = noteOf(id);
    if (!note) return;
    TRACE("Setting TextState: ", note.definition->InternalName, ".");
    // States up to and including NOT_COMPLETED are stored as given. A higher number is stored as
    // OPEN.
    note.instance->textState = state > NoteInstance::NOT_COMPLETED ? NoteInstance::OPEN : state;
    save(*note.instance);
}

void noteSetStateForAllChildNotes(const Text& id, int state) {
    auto note = NoteInstance::getNoteInstanceByID(id);
    if (id == "0" || !note) return TRACE("Returned no note.");
    // An unknown note ends the command here, so the notes below it keep their states too.
    if (!note->knownToSleuths) return TRACE("Note not known: ", Note::GetNameByNoteID(id), ".");
    TRACE("Setting the state of this note and of those below it: ", Note::GetNameByNoteID(id), ".");
    // Changes the notes in this play first, then sends the server one call with the ID and the
    // state, instead of saving note by note.
    NoteInstance::noteSetStateForAllChildNotes(id, state);
    make<UserNoteSetAllChildNoteStates>(id, state)->runServerCall();
}

// Returns 0 if the note is missing or the sleuths don't know it yet, so a script can't read the
// real state of an unknown note.
int getNoteState(const Text& id) {
    auto note = noteOf(id);
    if (!note) return 0;
    if (!note.instance->knownToSleuths) {
        TRACE("Note is unknown: ", note.definition->InternalName, ".");
        return 0;
    }
    TRACE("Returned: ", note.instance->textState, " note state.");
    return note.instance->textState;
}

// Serves several commands: the table binds the field to read and the two trace openings, and the
// script passes the ID. A missing note counts as no.
int isSet(bool NoteInstance::*field, const char* yes, const char* no, const Text& id) {
    auto note = noteOf(id);
    if (!note) return 0;
    const bool isSo = (*note.instance).*field;
    TRACE(isSo ? yes : no, note.definition->InternalName, ".");
    return isSo;
}

void noteDisplay(const Text& id) {
    auto note = noteOf(id);
    if (!note) return;
    const Text& name = note.definition->InternalName;
    if (!note.instance->knownToSleuths) return TRACE("Note is not known: ", name, ".");
    TRACE("Displaying note: ", name, ".");
    // The panel opens only for a note that is known and not hidden. Being known is tested first,
    // so a note that is both unknown and hidden is traced as not known.
    if (note.instance->isHidden) return TRACE("Note is hidden: ", name, ".");
    TRACE("Displaying Note: ", name, ".");
    UpperLayers::showNewEntityPanel(id, TextEntity::NOTES);
}

// Does no lookup of its own and leaves the change to the shared `makeKnown`. The conversation
// screen is reset afterwards, when the note's new state is in place.
void noteMakeKnown(const Text& id) {
    LuaScriptUtility::makeKnown(TextEntity::NOTES, id);
    UpperLayers::resetConversationScreen();
}

} // namespace

// Values in inner braces are bound as the first parameters of the function, and the script's own
// arguments follow them. Their order must match the function's signature.
Commands noteCommands() {
    return {
        {"noteHide", {setHidden, true}, {.title = "Running NoteHide Script"}},
        {"noteUnhide", {setHidden, false}, {.title = "Running unhideNote Script"}},
        {"noteSetTextState", noteSetTextState},
        {"noteSetStateForAllChildNotes", noteSetStateForAllChildNotes, quietOutsideScripts},
        {"getNoteState", getNoteState},
        {"isNoteKnown", {isSet, &NoteInstance::knownToSleuths, "Note is known: ", "Note is not known: "}},
        {"isNoteHidden", {isSet, &NoteInstance::isHidden, "Note is hidden: ", "Note is not Hidden: "}},
        {"noteDisplay", noteDisplay, {.title = "Running displayNote Script", .method = "displayNote()"}},
        {"noteMakeKnown", noteMakeKnown},
    };
}
