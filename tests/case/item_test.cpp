/*
 * Checks how links are put into a text, and how items are found, named and separated from topics.
 * addItem() gives its items the same name and description ids, 501 and 502, so they differ by id,
 * internal name and topic flag.
 */
#include "case/model/item.h"

#include "tests/support/words.h"

#include <gtest/gtest.h>

namespace {

Ref<Item> addItem(const char* id, const char* internalName, unsigned topicFlag = false) {
    auto item = make<Item>();
    item->itemID = id;
    item->itemInternalName = internalName;
    item->topicFlag = topicFlag;
    item->nameID = "501";
    item->descriptionID = "502";
    Item::AddItemToCollections(item);
    return item;
}

} // namespace

TEST(TextEntity, PutsLinksIntoATextWhateverTheirOrder) {
    // The end of a span is exclusive, and a span beyond the text is cut to its end: in "abc", 3 to
    // 9 becomes an empty link after the "c". The emoji takes two positions, as in UTF-16, so "Ann"
    // begins at 3.
    struct {
        const char* text;
        std::vector<TextEntity> spans;
        const char* linked;
    } cases[] = {
        {"See John at the inn", {{"12", 1, 4, 8}, {"7", 2, 16, 19}}, "See <12,1>John</> at the <7,2>inn</>"},
        {"See John at the inn", {{"7", 2, 16, 19}, {"12", 1, 4, 8}}, "See <12,1>John</> at the <7,2>inn</>"},
        {"0123456789", {{"2", 1, 5, 10}, {"1", 1, 0, 5}}, "<1,1>01234</><2,1>56789</>"},
        {"abc", {{"1", 1, 3, 9}, {"2", 1, 1, 1}}, "a<2,1></>bc<1,1></>"},
        {"abcdef", {{"1", 1, 0, 3}, {"2", 1, 3, 3}}, "<1,1>abc</><2,1></>def"},
        {"abc", {{"1", 1, 1, 5}, {"2", 1, 6, 9}}, "a<1,1>bc</><2,1></>"},
        {"😀 Ann", {{"1", 1, 3, 6}}, "😀 <1,1>Ann</>"},
    };
    for (auto& c : cases) EXPECT_EQ(TextEntity::linked(c.text, c.spans), c.linked);
}

TEST(Entity, AnItemIsFoundByItsNamesAndShowsItsLook) {
    Words words({{"501", "A cup"}, {"502", "Cold tea"}, {"601", "A broken cup"}});
    auto cup = addItem("1", "The Cup");
    auto weather = addItem("2", "Weather", 1);
    EXPECT_EQ(Item::getItemByInternalName("The Cup"), cup);
    EXPECT_FALSE(Item::getItemByInternalName("The_Cup"));
    EXPECT_EQ(Item::getItemByScriptName("The_Cup"), cup);
    EXPECT_EQ(Item::getItems(), std::vector{cup});
    EXPECT_EQ(Item::getTopics(), std::vector{weather});

    // A look's name is stored as a text id. GetNameByID() prefers it, while name() still gives the
    // item's own name. The description doesn't change, since no look description is set.
    cup->lookName = "601";
    EXPECT_EQ(Item::GetNameByID("1"), "A broken cup");
    EXPECT_EQ(Item::GetDescriptionByID("1"), "Cold tea");
    EXPECT_EQ(cup->name(), "A cup");
    EXPECT_EQ(Item::GetNameByID("9"), Text());
    EXPECT_EQ(Item::GetDescriptionByID("9"), "");
}
