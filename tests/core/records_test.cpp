#include "core/columns.h"
#include "core/registry.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

class Counted : public Object {
public:
    int count = 7;
};

class Thing : public Counted {
public:
    Text id = "none", note = "kept";
    unsigned flag = 7;
    double weight = 7;
};

constexpr Column<Thing> thingColumns[] = {
    {"id", &Thing::id},     {"note", &Thing::note, keepsOnNull}, {"count", &Thing::count},
    {"flag", &Thing::flag}, {"weight", &Thing::weight},
};

} // namespace

TEST(Columns, ValuesAreConvertedToTheTypeOfTheirField) {
    struct {
        const char* row;
        Text id, note;
        int count;
        double weight;
    } cases[] = {
        {R"({"id":12,"note":"new","count":"3.9","flag":1,"weight":"0.5"})", "12", "new", 3, 0.5},
        {R"({"id":"","note":null,"count":null,"weight":null})", "", "kept", 0, 0},
        {R"({})", {}, "kept", 0, NAN},
        {R"({"id":1.5,"count":-2.7,"weight":"heavy"})", "1.5", "kept", -2, NAN},
    };
    for (auto& c : cases) {
        auto thing = recordOf(Json::parse(c.row), thingColumns);
        EXPECT_EQ(thing->id, c.id) << c.row;
        EXPECT_EQ(thing->note, c.note) << c.row;
        EXPECT_EQ(thing->count, c.count) << c.row;
        EXPECT_TRUE(thing->weight == c.weight || (std::isnan(thing->weight) && std::isnan(c.weight)))
            << c.row;
    }
    EXPECT_THROW(Json::parse("{\"id\":"), Error);
    EXPECT_THROW(Json::parse(""), Error);
}

template <Repeated rule> std::string listAfterARepeatedId() {
    Registry<Thing, rule> things;
    for (auto& [id, note] : {std::pair("1", "a"), {"2", "b"}, {"3", "c"}, {"1", "d"}}) {
        auto thing = make<Thing>();
        thing->note = note;
        things.add(id, thing);
    }
    std::string list;
    for (const auto& thing : things) list += thing->note.str();
    return list + " " + things.find("1")->note.str() + things.find("3")->note.str();
}

TEST(Json, CanBeNestedToAnyDepth) {
    const std::string deep = std::string(1'000'000, '[') + std::string(1'000'000, ']');
    EXPECT_EQ(Json::parse(deep).size(), 1u);
    EXPECT_THROW(Json::parse(deep.substr(1)), Error);
}

TEST(Registry, ARepeatedIdFollowsTheRuleOfTheRegistry) {
    EXPECT_EQ(listAfterARepeatedId<Repeated::replacedInPlace>(), "dbc dc");
    EXPECT_EQ(listAfterARepeatedId<Repeated::movedToEnd>(), "bcd dc");
    EXPECT_EQ(listAfterARepeatedId<Repeated::listedTwice>(), "abcd dc");
    EXPECT_EQ(listAfterARepeatedId<Repeated::earlierListed>(), "abc dc");
    EXPECT_EQ(listAfterARepeatedId<Repeated::firstKept>(), "abc ac");
}

TEST(Registry, TheOtherRecordsAreStillFoundAfterARemoval) {
    Registry<Thing> things;
    for (const char* id : {"1", "2", "3"}) things.add(id, make<Thing>());
    auto last = things.find("3");
    things.remove("1");
    EXPECT_EQ(things.find("3"), last);
    EXPECT_FALSE(things.find("1"));
    EXPECT_EQ(things.size(), 2u);
}

TEST(Registry, NamesCanBeKeptWhenTheRecordsAreCleared) {
    Registry<Thing> things;
    auto thing = make<Thing>();
    things.add("1", thing);
    things.addName("Cup", thing);
    things.clearKeepingNames();
    EXPECT_FALSE(things.find("1"));
    EXPECT_EQ(things.named("Cup"), thing);
}
