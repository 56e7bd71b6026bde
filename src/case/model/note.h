// A task or remark in the notes that a story brings along. These notes form a tree. What the player sees of
// them is stored in the play's `NoteInstance`s. The player's own notes are in case/state/player_notes.h.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Note : public Entity {
public:
    Text noteID;
    Text parentNoteID; // "0" for a note at the top of the tree
    Text nameID, descID;
    Text noteStyle; // "1": a check box, "2": a bullet point, anything else: plain text
    Text InternalName;
    // How many levels the note is below the one for which findChildNote() was last called: 1 for a direct
    // child.
    int noteOrder = 0;

    Text name() const;
    // Returns how many notes are above this one in the tree.
    int noteDepth() { return int(findParentNotes(this).size()); }

    static inline OfPlay<Registry<Note>> noteDictionary;
    static void AddToNoteCollections(const Ref<Note>& note);

    // These functions return an empty reference or an unset text if the story has no such note.
    static Ref<Note> getNoteById(const Text& id) { return noteDictionary.find(id); }
    static Ref<Note> getNoteByScriptName(const Text& name) { return noteDictionary.named(name); }
    static Ref<Note> getNoteByName(const Text& name) { return noteDictionary.first(&Note::name, name); }
    static Text GetNameByNoteID(const Text& id);

    // Returns the notes above a note, the nearest first. Stops if it meets a note twice, as in a circle.
    static std::vector<Ref<Note>> findParentNotes(const Ref<Note>& note);
    // Returns the notes below a note, each followed by the notes below itself. Leaves out notes that the
    // player doesn't see, together with all notes below them. Lists no note twice, even if the notes form a
    // circle. Pass NoteInstance::isShown as `isShown`: only the play knows what the player sees.
    static std::vector<Ref<Note>> findChildNote(const Ref<Note>& note, bool (*isShown)(const Text& noteID));
};
