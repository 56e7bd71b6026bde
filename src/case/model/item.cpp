/*
 * Registers items, and answers queries by filtering the registry or looking up an id in it.
 */
#include "case/model/item.h"

#include "core/report.h"
#include "core/text_utility.h"

void Item::AddItemToCollections(const Ref<Item>& item) {
    // Sets the look fields to "0", so that a newly registered item shows its own name, description
    // and picture.
    item->takeOffLook();
    itemsDictionary.add(item->itemID, item);
    guarded("Data.Item", "AddItemToCollections", [&] {
        itemsDictionary.addName(TextUtility::processConstantString(item->itemInternalName), item);
    });
}

std::vector<Ref<Item>> Item::withTopicFlag(bool flag) {
    std::vector<Ref<Item>> chosen;
    std::copy_if(itemsDictionary.begin(), itemsDictionary.end(), std::back_inserter(chosen),
                 [&](const Ref<Item>& item) { return item->topicFlag == flag; });
    return chosen;
}

Text Item::GetNameByID(const Text& id) {
    auto item = getItemById(id);
    // An unknown id gives a default `Text()` here, whereas `shownNameOf` would return "".
    return item ? item->shownName() : Text();
}
