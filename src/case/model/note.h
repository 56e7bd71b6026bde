// A task or remark of the story's own notes, which form a tree. What the player sees of it belongs to the
// play.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Note : public Entity {
public:
    Text noteID;
    Text parentNoteID; // "0": it stands at the top
    Text nameID, descID;
    Text noteStyle; // "1" a check box, "2" a bullet point, anything else plain text
    Text InternalName;
    // How far below the asked note the last walk has listed it: 1 for a child.
    int noteOrder = 0;

    Text name() const;
    // How many notes stand above it.
    int noteDepth() { return int(findParentNotes(this).size()); }

    static inline OfPlay<Registry<Note>> noteDictionary;
    static void AddToNoteCollections(const Ref<Note>& note);

    // Empty or unset when there is none.
    static Ref<Note> getNoteById(const Text& id) { return noteDictionary.find(id); }
    static Ref<Note> getNoteByScriptName(const Text& name) { return noteDictionary.named(name); }
    static Ref<Note> getNoteByName(const Text& name) { return noteDictionary.first(&Note::name, name); }
    static Text GetNameByNoteID(const Text& id);

    // The notes above one, the nearest first. Both walks end at a note that they have already met.
    static std::vector<Ref<Note>> findParentNotes(const Ref<Note>& note);
    // The shown notes below one, each followed by those below it. A note that isn't shown hides what is
    // below. Whether one is shown the play tells: it is known and not hidden; without a record it isn't.
    static std::vector<Ref<Note>> findChildNote(const Ref<Note>& note, bool (*isShown)(const Text& noteID));
};
