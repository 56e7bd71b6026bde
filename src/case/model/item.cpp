#include "case/model/item.h"

#include "text/languagetranslatedtext.h"
#include "text/textutility.h"

void Item::AddItemToCollections(const Ref<Item>& item) {
    item->takeOffLook();
    item->name = LanguageTranslatedText::getTextByID(item->nameID);
    itemsDictionary.add(item->itemID, item);
    if (item->itemInternalName.isSet())
        itemsDictionary.addName(TextUtility::processConstantString(item->itemInternalName), item);
}

Ref<Item> Item::getItemByInternalName(const Text& internalName) {
    auto found = std::find_if(itemsDictionary.begin(), itemsDictionary.end(),
                              [&](const Ref<Item>& item) { return item->itemInternalName == internalName; });
    return found == itemsDictionary.end() ? Ref<Item>() : *found;
}

std::vector<Ref<Item>> Item::withTopicFlag(unsigned flag) {
    std::vector<Ref<Item>> chosen;
    std::copy_if(itemsDictionary.begin(), itemsDictionary.end(), std::back_inserter(chosen),
                 [&](const Ref<Item>& item) { return item->topicFlag == flag; });
    return chosen;
}

Text Item::GetNameByID(const Text& id) {
    auto item = getItemById(id);
    return item ? item->shownName() : Text();
}

Text Item::GetDescriptionByID(const Text& id) {
    auto item = getItemById(id);
    return item ? item->shownDescription() : "";
}
