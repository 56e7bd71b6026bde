#include "case/model/clue.h"

#include "core/report.h"
#include "core/text_utility.h"

namespace {

// Returns ITEM for TOPIC, and any other kind unchanged. A link to a topic can have the kind TOPIC or ITEM,
// because topics are stored as items.
unsigned asItem(unsigned kind) { return kind == TextEntity::TOPIC ? TextEntity::ITEM : kind; }

} // namespace

void Clue::addClueToCollection(const Ref<Clue>& clue) {
    clue->takeOffLook();
    clueDictionary.add(clue->id, clue);
    guarded("Data.Clue", "addClueToCollection",
            [&] { clueDictionary.addName(TextUtility::processConstantString(clue->internalName), clue); });
}

Text Clue::getClueNameByID(const Text& id) {
    auto clue = getClueById(id);
    return clue ? clue->shownName() : Text();
}

Text Clue::getClueDescriptionByID(const Text& id) {
    auto clue = getClueById(id);
    return clue ? clue->shownDescription() : Text();
}

std::vector<Ref<Clue>> Clue::getSubjectByID(unsigned kind, const Text& id) {
    std::vector<Ref<Clue>> clues;
    for (const auto& clue : clueDictionary)
        for (const TextEntity& link : clue->entities)
            if (link.id == id && asItem(link.type) == asItem(kind)) clues.push_back(clue);
    return clues;
}
