// A piece of evidence: a name, and a text whose links say whom and what it is about. The texts of tutorial
// boxes are clues too.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Clue : public EntityWithLooks {
public:
    // Its `id` is that of its name's text.
    Text descriptionID;
    Text internalName;
    bool alwaysShow = false; // a known clue is shown, made known and announced again each time
    bool noNoteBook = false; // the notebook leaves it out

    static inline OfPlay<Registry<Clue, Repeated::listedTwice>> clueDictionary;
    static void addClueToCollection(const Ref<Clue>& clue);

    // Empty or unset when there is none.
    static Ref<Clue> getClueById(const Text& id) { return clueDictionary.find(id); }
    static Ref<Clue> getClueByScriptName(const Text& scriptName) { return clueDictionary.named(scriptName); }
    static Ref<Clue> getClueByName(const Text& name) { return clueDictionary.first(&Clue::name, name); }
    static Text getClueNameByID(const Text& id);
    static Text getClueDescriptionByID(const Text& id);

    // The clues about an entity, in load order. One that links to it twice comes twice.
    static std::vector<Ref<Clue>> getSubjectByID(unsigned kind, const Text& id);

private:
    const Text& baseName() const override { return id; }
    const Text& baseDescription() const override { return descriptionID; }
};
