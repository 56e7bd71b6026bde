// A clue: a piece of evidence with a name and a text. The links in the text say whom and what the clue is
// about. The texts of tutorial boxes are clues too.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Clue : public EntityWithLooks {
public:
    // A clue has no `nameID`: its `id` is also the text id of its name.
    Text descriptionID;
    Text internalName;
    bool alwaysShow = false; // a script can show and announce this clue more than once
    bool noNoteBook = false; // the notebook leaves this clue out

    static inline OfPlay<Registry<Clue, Repeated::listedTwice>> clueDictionary;
    static void addClueToCollection(const Ref<Clue>& clue);

    // These functions return an empty reference or an unset text if the story has no such clue.
    static Ref<Clue> getClueById(const Text& id) { return clueDictionary.find(id); }
    static Ref<Clue> getClueByScriptName(const Text& scriptName) { return clueDictionary.named(scriptName); }
    static Ref<Clue> getClueByName(const Text& name) { return clueDictionary.first(&Clue::name, name); }
    static Text getClueNameByID(const Text& id);
    static Text getClueDescriptionByID(const Text& id);

    // Returns the clues that link to an entity, in load order. A clue with two such links is listed twice.
    static std::vector<Ref<Clue>> getSubjectByID(unsigned kind, const Text& id);

private:
    const Text& baseName() const override { return id; }
    const Text& baseDescription() const override { return descriptionID; }
};
