// An item that a sleuth can take, combine, use and drop, or a topic to talk about. Where an item is, and
// whether the player knows it, is stored in the play's `ItemInstance`.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Item : public EntityWithLooks {
public:
    // The status of an item in a play. IN_INVENTORY occurs only in `ChapterEntities`, and means that a new
    // chapter gives the item to the sleuth. To find out whether the sleuth carries an item, call
    // `Carrying::isCarried`.
    static constexpr int IS_IN_WORLD = 0, IS_HIDDEN = 1, IN_INVENTORY = 2, IS_MISSING = 3, IS_DESTROYED = 4;

    Text itemID;
    bool topicFlag = false; // true: a topic, which sleuths can only talk about
    Text nameID, descriptionID;
    Text itemInternalName;
    Text graphicFilePath;
    bool isQuantity = false; // shown with a number: the value of the flag `quantityFlagID`
    Text quantityFlagID;
    double weight = 0;

    static inline OfPlay<Registry<Item, Repeated::listedTwice>> itemsDictionary;
    static void AddItemToCollections(const Ref<Item>& item);

    // These functions return an empty result if the story has no such item.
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
