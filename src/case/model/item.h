// A thing that a sleuth can take, combine, use and drop, or a topic to bring up in conversation. What the
// player knows of it and where it is belongs to the play, not here.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

#include <cmath>

class Item : public EntityWithLooks {
public:
    // The status that a play gives it. Being carried is a flag of its own there; IN_INVENTORY is never
    // stored.
    static constexpr int IS_IN_WORLD = 0, IS_HIDDEN = 1, IN_INVENTORY = 2, IS_MISSING = 3, IS_DESTROYED = 4;

    Text itemID;
    bool topicFlag = false; // what can only be talked of
    Text nameID, descriptionID;
    Text itemInternalName;
    Text graphicFilePath;
    bool isQuantity = false; // counted, by the script flag quantityFlagID
    Text quantityFlagID;
    double weight = NAN;

    static inline OfPlay<Registry<Item, Repeated::listedTwice>> itemsDictionary;
    static void AddItemToCollections(const Ref<Item>& item);

    // Empty or unset when there is none.
    static Ref<Item> getItemById(const Text& id) { return itemsDictionary.find(id); }
    static Ref<Item> getItemByScriptName(const Text& scriptName) { return itemsDictionary.named(scriptName); }
    static Ref<Item> getItemByInternalName(const Text& internalName) {
        return itemsDictionary.first(&Item::itemInternalName, internalName);
    }
    static std::vector<Ref<Item>> getItems() { return withTopicFlag(false); }
    static std::vector<Ref<Item>> getTopics() { return withTopicFlag(true); }
    static Text GetNameByID(const Text& id);
    static Text GetDescriptionByID(const Text& id) { return shownDescriptionOf(getItemById(id)); }

private:
    static std::vector<Ref<Item>> withTopicFlag(bool flag);
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicFilePath; }
};
