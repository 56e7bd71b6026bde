// A note that the story's author has written, such as a task. The notes of a story form a tree.
//
// `NoteInstance` stores whether the player sees a note. Notes that the player writes are in
// case/state/player_notes.h.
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
    // findChildNote(note) sets this field in each note that it returns: 1 for a note directly below `note`, 2
    // for a note below that one, and so on.
    int noteOrder = 0;

    Text name() const;
    int noteDepth() { return int(findParentNotes(this).size()); }

    static inline OfPlay<Registry<Note>> noteDictionary;
    static void AddToNoteCollections(const Ref<Note>& note);

    // These functions return an empty reference or an unset text if the story has no such note.
    static Ref<Note> getNoteById(const Text& id) { return noteDictionary.find(id); }
    static Ref<Note> getNoteByScriptName(const Text& name) { return noteDictionary.named(name); }
    static Ref<Note> getNoteByName(const Text& name) { return noteDictionary.first(&Note::name, name); }
    static Text GetNameByNoteID(const Text& id);

    // Returns the notes above a note in the tree, the nearest first. Lists no note twice, even if the notes
    // form a circle.
    static std::vector<Ref<Note>> findParentNotes(const Ref<Note>& note);
    // Returns all notes below a note in the tree, each followed by the notes below it. Leaves out notes for
    // which `isShown` returns false, together with all notes below them. To get the notes that the player
    // sees, pass NoteInstance::isShown.
    static std::vector<Ref<Note>> findChildNote(const Ref<Note>& note, bool (*isShown)(const Text& noteID));
};
