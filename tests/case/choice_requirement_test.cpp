/*
 * Runs checkRequirement() over a table of cases. For each case, replaceRecords() sets up the item,
 * the flag and the rapport from one number, and the output to stderr is captured during the check,
 * so that the test can also tell whether a problem was reported. Attributes, gender and profession
 * come from the played sleuth, who stays the same for the whole table.
 */
#include "case/talk/choice_requirement.h"

#include "case/state/item_instance.h"
#include "case/state/rapport.h"
#include "case/state/script_flag.h"
#include "sleuths/model/sleuth_instance.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

// Removes all records of items, flags and rapport. If `value` is NaN, adds nothing. Otherwise adds these:
// - an item with this `id`, which the sleuth carries only if `value` is 1
// - a flag with this `id`, whose value is `value` without its fraction
// - a rapport of `value` with person 12
void replaceRecords(const Text& id, double value) {
    ItemInstance::itemInstanceDictionary.clear();
    ScriptFlagInstance::scriptInstanceDictionary.clear();
    SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary.clear();
    if (std::isnan(value)) return;
    auto item = make<ItemInstance>();
    auto flag = make<ScriptFlagInstance>();
    flag->currentvalue = int(value);
    item->ininventory = value == 1;
    ItemInstance::itemInstanceDictionary.add(id, item);
    ScriptFlagInstance::scriptInstanceDictionary.add(id, flag);
    SleuthInstancePeopleRapport::updateRecord("12", value);
}

} // namespace

TEST(ChoiceRequirement, DependsOnThePlayedSleuthAndTheStateOfThePlay) {
    using Requirement = ChoiceRequirement;
    Global::sleuthToPlayAs = make<SleuthInstance>();
    Global::sleuthToPlayAs->sleuthId = "8";
    Global::sleuthToPlayAs->genderId = "2";
    Global::sleuthToPlayAs->professionId = "3";
    auto strength = make<AvailableAttribute>();
    strength->AvaliableAtribValue = 5;
    // The key is the id of the sleuth and that of the attribute, joined by a colon.
    Global::sleuthToPlayAs->attributeDictionary.add("8:4", strength);

    // A -1 in an unsigned field becomes the largest unsigned number, so the sleuth's 5 doesn't
    // reach it.
    const unsigned sentAsMinusOne = unsigned(-1);
    // Gender, profession and item ignore `value`: gender 2 is met with 99. Rapport is compared
    // without its fraction, so 4.9 counts as 4 and misses 5, while -0.5 counts as 0 and meets 0.
    // An attribute or item without a record is reported as well as not met. Weapons and the type 0
    // aren't met even when the records exist.
    struct {
        unsigned type;
        Text id;
        unsigned value;
        double record;
        bool isMet;
        bool isReported = false;
    } cases[] = {
        {Requirement::ATTRIBUTE, "4", 5, NAN, true},
        {Requirement::ATTRIBUTE, "4", 4, NAN, true},
        {Requirement::ATTRIBUTE, "4", 6, NAN, false},
        {Requirement::ATTRIBUTE, "4", sentAsMinusOne, NAN, false},
        {Requirement::ATTRIBUTE, "5", 0, NAN, false, true},
        {Requirement::GENDER, "2", 99, NAN, true},
        {Requirement::GENDER, "3", 0, NAN, false},
        {Requirement::PROFESSION, "3", 0, NAN, true},
        {Requirement::ITEM, "7", 0, 0, false},
        {Requirement::ITEM, "7", 3, 1, true},
        {Requirement::ITEM, "7", 0, NAN, false, true},
        {Requirement::RAPPORT, "0", 5, 4.9, false},
        {Requirement::RAPPORT, "0", 5, 5, true},
        {Requirement::RAPPORT, "0", 5, 6, true},
        {Requirement::RAPPORT, "0", 0, -0.5, true},
        {Requirement::RAPPORT, {}, 0, 5, false},
        {Requirement::FLAG, "3", 2, 2, true},
        {Requirement::FLAG, "3", 2, 3, true},
        {Requirement::FLAG, "3", 0, -1, false},
        {Requirement::WEAPON, "1", 0, 1, false},
        {0, "1", 0, 1, false},
    };
    // The loop needs a reference, because the messages compute the number of the case from its
    // address in the array.
    for (auto& c : cases) {
        replaceRecords(c.id, c.record);
        testing::internal::CaptureStderr();
        bool isMet = Requirement::checkRequirement(c.id, c.type, c.value, "12");
        bool isReported = !testing::internal::GetCapturedStderr().empty();
        EXPECT_EQ(isMet, c.isMet) << "case " << &c - cases;
        EXPECT_EQ(isReported, c.isReported) << "case " << &c - cases;
    }
    // NaN clears the records without adding new ones, so the last case leaves nothing behind for
    // later tests.
    replaceRecords({}, NAN);
    Global::sleuthToPlayAs = {};
}
