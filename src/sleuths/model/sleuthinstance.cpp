/*
 * Manages the sleuths that take part in a play and the choice of the one whom the player controls.
 * `addGameSleuth` fills `party`, and `swapGameSleuths` picks a member of it as `sleuthToPlayAs`,
 * informs the server and requests the portrait. The portrait arrives through a callback, which
 * compares its sleuth with `sleuthToPlayAs` before showing it.
 */
#include "sleuths/model/sleuthinstance.h"

#include "case/model/caseentitylooks.h"
#include "core/asyncassetloader.h"
#include "core/currentplay.h"
#include "sleuths/model/sleuthinstancecalls.h"
#include "text/textutility.h"

// A hook outside 0 to `CASE_STATE_MAX` - 1 gives the state "0" instead of reading past the array.
Text SleuthInstance::getCurrentStateIDFromType(int hook) const {
    return hook >= 0 && hook < CASE_STATE_MAX ? hookStates[hook] : "0";
}

// Copies the sleuth's data into this instance. `sleuthId` isn't copied, but the loop below selects
// attributes by it, so it must be set before this call.
void SleuthInstance::takeOver(const Sleuth& sleuth) {
    sleuthName = sleuth.sleuthName;
    sleuthFirstName = sleuth.sleuthFirstName;
    sleuthLastName = sleuth.sleuthLastName;
    sleuthTitleID = sleuth.sleuthTitleID;
    profileId = sleuth.sleuthProfileID;
    genderId = sleuth.sleuthGenderID;
    genderName = sleuth.genderName();
    professionId = sleuth.sleuthProfessionID;
    professionName = sleuth.sleuthProfessionName();
    attributeDictionary.clear();
    for (const auto& value : Sleuth::sleuthAttributeDictionary)
        if (value->sleuthID == sleuthId) attributeDictionary.add(value->key(), value);
}

void Global::addGameSleuth(const Ref<SleuthInstance>& row) {
    SleuthInstance::party.add(row->sleuthInstanceId, row);
    if (row->scriptName.isSet())
        SleuthInstance::party.addName(TextUtility::processConstantString(row->scriptName), row);
}

namespace {

void showPortrait(const Ref<Bitmap>& portrait) {
    Global::currentSleuthProfileImg = portrait;
    // later: play (the corner menus show it)
}

// By now the player may have switched again.
void portraitLoaded(const Ref<SleuthInstance>& sleuth, LoadedPicture& portrait) {
    if (Global::sleuthToPlayAs == sleuth) showPortrait(portrait.bitmap);
}

} // namespace

void Global::swapGameSleuths(const SleuthInstance& wanted) {
    // `party` is keyed by the id of the instance, so this searches by the sleuth's id. From here
    // on the party's own record is used, not `wanted`.
    auto sleuth = SleuthInstance::party.first(&SleuthInstance::sleuthId, wanted.sleuthId);
    if (!sleuth) return;
    // Set this before the portrait is requested, because `portraitLoaded` drops a picture whose
    // sleuth isn't the current one.
    sleuthToPlayAs = sleuth;
    sleuth->activeSleuth = 1;
    make<SvrSleuthInstanceUpdate>(*sleuth, true)->runServerCall();
    AsyncAssetLoader::fastLoadAsset(Sleuth::getSleuthPortrait(Sleuth::getSleuthByID(sleuth->sleuthId)), 25,
                                    25, {&portraitLoaded, sleuth});
}

void Global::updateSleuthLook(const CaseEntityLooks& look) {
    if (sleuthToPlayAs && sleuthToPlayAs->sleuthId == look.EntityID) showPortrait(look.LookBitmap);
}
