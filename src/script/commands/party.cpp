// Script commands for the sleuth whom the player plays, and for the other sleuths who take part in the play.
// Scripts usually call all of them avatars.
#include "script/allowance.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "sleuths/model/attribute.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/profession.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"

namespace {

// --- the played sleuth ---

Ref<AvailableAttribute> attributeOfSleuth(const Text& id) {
    // Null if the played sleuth has no entry for this attribute, even when the attribute itself
    // exists. Callers handle that case themselves.
    return Global::sleuthToPlayAs->attributeDictionary.first(&AvailableAttribute::AvaliableAtribID, id);
}

int isAttributeCheck(const Text& id, int required) {
    // Tests whether the attribute exists at all, apart from whether this sleuth has it, so the two
    // cases leave different traces.
    if (!Attribute::getAttributeById(id)) {
        TRACE("Returned null attribute.");
        return 0;
    }
    auto attribute = attributeOfSleuth(id);
    // A sleuth without the attribute counts as having -1. That fails a required value of 0 or
    // more, but passes one of -1 or less.
    const int value = attribute ? attribute->AvaliableAtribValue : -1;
    TRACE(value >= required ? "Sleuth attribute is high enough with a value of : "
                            : "Sleuth attribute is only: ",
          value, ".");
    return value >= required;
}

// Serves both directions: the command table binds `sign` as 1.0 to increment and -1.0 to
// decrement, and the script gives the ID and the amount.
void changeAttribute(double sign, const Text& id, int amount) {
    if (!Attribute::getAttributeById(id)) return TRACE("Attribute ID not found: ", id, ".");
    auto attribute = attributeOfSleuth(id);
    // -1 marks an attribute without a value, so it must not be used in the sum: adding 3 would
    // turn the marker into a real value of 2.
    if (!attribute || attribute->AvaliableAtribValue == -1)
        return TRACE("Could not find attribute value with current avatar.");
    // With a value of 5 and an amount of 2, decrementing gives 5 + -1.0 * 2 = 3. The double `sign`
    // makes the sum a double, which `wholeNumber` turns back into an integer. No upper or lower
    // limit is applied here.
    const int before = attribute->AvaliableAtribValue, after = wholeNumber(before + sign * amount);
    TRACE("Current attribute value is: ", before, " and becoming ", after, ".");
    attribute->AvaliableAtribValue = after;
    // The update is built from the whole sleuth, so the new value has to be stored before this
    // call.
    make<SvrLevelSleuthInit>(*Global::sleuthToPlayAs)->runServerCall();
}

// The caller compares the IDs beforehand, and `record` only proves that the gender or profession
// exists. Without a record the answer is 0, even if the IDs match.
template <class Record> int isOf(const Ref<Record>& record, const char* kind, bool isSo) {
    if (!record)
        TRACE("Returned null ", kind, ".");
    else
        TRACE(isSo ? "Sleuth is this " : "Sleuth is not this ", kind, ": ", record->internalName, ".");
    return record && isSo;
}

int isGenderCheck(const Text& id) {
    return isOf(Gender::getGenderById(id), "gender", Global::sleuthToPlayAs->genderId == id);
}

int isOfProfession(const Text& id) {
    return isOf(Profession::getProfessionById(id), "profession", Global::sleuthToPlayAs->professionId == id);
}

// --- the party ---

Ref<SleuthInstance> memberOf(const Text& id, const char* opening) {
    // Searches only the sleuths in the party. `opening` starts the trace for a failed search, so
    // each command keeps its own wording.
    auto member = SleuthInstance::party.first(&SleuthInstance::sleuthId, id);
    if (!member) TRACE(opening, id, " not found.");
    return member;
}

// Traces the same 0 or 1 that the script receives.
int answer(bool isSo) {
    TRACE(isSo ? "Returned: 1." : "Returned: 0.");
    return isSo;
}

int isCurrentAvatar(const Text& id) {
    // If the member isn't in the party, `answer` doesn't run: the script gets 0, and the only
    // trace is that of the failed search.
    return memberOf(id, "Returned: Character ") && answer(Global::sleuthToPlayAs->sleuthId == id);
}

int isSet(bool SleuthInstance::*field, const Text& id) {
    auto member = memberOf(id, "Returned 0 -- Character ");
    return member && answer((*member).*field);
}

// `opening` is used in both outcomes. For lockAvatar and ID 4 the trace reads "Returned: Avatar 4
// is now locked." or "Returned: Avatar 4 not found."
void set(bool SleuthInstance::*field, bool value, const char* opening, const char* meaning, const Text& id) {
    auto member = memberOf(id, opening);
    if (!member) return;
    (*member).*field = value;
    // Must follow the assignment, because the update is built from the member.
    make<SvrSleuthInstanceUpdate>(*member)->runServerCall();
    TRACE(opening, id, " is now ", meaning);
}

// Only a sleuth who is already in the party can become the played one. An unknown ID leaves the
// current sleuth in place.
void makeActiveAvatar(const Text& id) {
    auto member = memberOf(id, "Returned: Character ");
    if (!member) return;
    Global::swapGameSleuths(*member);
    TRACE("Returned: Active sleuth switched to ", id, ".");
}

void chooseAvatarTeam(int members) {
    const int partySize = int(SleuthInstance::party.size());
    // A party of 4 accepts team sizes from 1 to 4. A party of one is refused for every size, since
    // there is nobody to choose between.
    if (partySize < 2 || members < 1 || members > partySize)
        return TRACE("Returned: Not enough characters for team select.");
    // Counted after the size check, so a refused size doesn't use the allowance.
    if (!Allowance::countWindow("team")) return;
    UpperLayers::chooseTeam(members);
    TRACE("Returned: Success. Team select added to stage.");
}

} // namespace

Commands partyCommands() {
    // isAvatarOfProfession runs the same function as isSleuthOfProfession, and these options make
    // it report under that other name.
    constexpr CommandOptions ofProfession{.title = "Running isSleuthOfProfession Script",
                                          .method = "isSleuthOfProfession()"};
    constexpr CommandOptions asking{.gap = " ", .brackets = ""};
    constexpr CommandOptions changing{
        .gap = " ", .brackets = "", .failureTrace = "Returned: Script threw an error."};
    // The lock is stored the other way round, as `isUnlocked`: lockAvatar writes 0 and
    // unlockAvatar writes 1. `isHidden` is direct, so hideAvatar writes 1.
    constexpr auto unlocked = &SleuthInstance::isUnlocked, hidden = &SleuthInstance::isHidden;
    return {
        {"isAttributeCheck", isAttributeCheck},
        {"incrementAttribute", {changeAttribute, 1.0}, withoutBrackets},
        {"decrementAttribute", {changeAttribute, -1.0}, withoutBrackets},
        {"isGenderCheck", isGenderCheck},
        {"isSleuthOfProfession", isOfProfession},
        {"isAvatarOfProfession", isOfProfession, ofProfession},
        {"isCurrentAvatar", isCurrentAvatar, asking},
        {"isAvatarUnlocked", {isSet, unlocked}, asking},
        {"isAvatarHidden", {isSet, hidden}, asking},
        {"lockAvatar",
         {set, unlocked, 0, "Returned: Avatar ", "locked."},
         asking.titled("Running lockCaseSleuth Script")},
        {"unlockAvatar", {set, unlocked, 1, "Returned: Character ", "unlocked."}, changing},
        {"hideAvatar", {set, hidden, 1, "Returned: Avatar ", "hidden."}, changing},
        {"unhideAvatar", {set, hidden, 0, "Returned: Avatar ", "visible."}, changing},
        {"makeActiveAvatar", makeActiveAvatar, changing},
        {"chooseAvatarTeam", chooseAvatarTeam, changing},
    };
}
