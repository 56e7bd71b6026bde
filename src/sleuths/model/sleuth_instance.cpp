#include "sleuths/model/sleuth_instance.h"

#include "case/model/case_entity_looks.h"
#include "case/model/upper_layers.h"
#include "core/async_asset_loader.h"
#include "core/current_play.h"
#include "core/no_id.h"
#include "core/script_name.h"
#include "platform/await_pixels.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/model/sleuth_prefix.h"
#include "sleuths/model/upper_layers.h"
#include "text/upper_layers.h"

Text SleuthInstance::getCurrentStateIDFromType(int hook) const {
    return hook >= 0 && hook < CASE_STATE_MAX ? hookStates[hook] : "0";
}

void SleuthInstance::copyFrom(const Sleuth& sleuth) {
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
    // Convert the name, because a player may have typed it with characters that scripts can't use.
    if (row->scriptName.isSet()) SleuthInstance::party.addName(scriptNameOf(row->scriptName), row);
}

namespace {

void showPortrait(const Ref<Bitmap>& portrait) {
    Global::currentSleuthProfileImg = portrait;
    UpperLayers::refreshButtons();
}

// Copies the values that belong to the whole play, such as the hidden controls. This is necessary when the
// player switches to another sleuth, because only the played sleuth's row has the current values.
void copyPlayValues(const SleuthInstance& from, SleuthInstance& to) {
    static_cast<HideFlags&>(to) = from;
    to.hookStates = from.hookStates;
    to.conversationShowHideState = from.conversationShowHideState;
    to.currentCaseThemeID = from.currentCaseThemeID;
    to.introductionID = from.introductionID;
}

// Shows the portrait, unless the player has switched to another sleuth in the meantime.
void portraitLoaded(const Ref<SleuthInstance>& sleuth, LoadedPicture& portrait) {
    if (Global::sleuthToPlayAs == sleuth) showPortrait(portrait.bitmap);
}

bool isOfPlayedSleuth(const CaseEntityLooks& look) {
    return Global::sleuthToPlayAs && Global::sleuthToPlayAs->sleuthId == look.EntityID;
}

// Shows the portrait of the played sleuth's new look. Does nothing if the portrait couldn't be loaded, or if
// the look has changed again or the player has switched to another sleuth in the meantime.
void lookLoaded(const Text& lookID, LoadedPicture& portrait) {
    auto look = CaseEntityLooks::getEntityLookByEntityLookID(lookID);
    if (!look || !isOfPlayedSleuth(*look) || portrait.isStandIn) return;
    if (auto sleuth = Sleuth::getSleuthByID(look->EntityID); sleuth && sleuth->lookID == lookID)
        showPortrait(portrait.bitmap);
}

} // namespace

Text UpperLayers::nameOfPlayedSleuth(const Text& placeholder) {
    const SleuthInstance& sleuth = *Global::sleuthToPlayAs;
    if (placeholder == "FIRSTNAME") return sleuth.sleuthFirstName;
    if (placeholder == "LASTNAME") return sleuth.sleuthLastName;
    const Text title =
        SleuthPrefix::getSleuthTitle(sleuth.sleuthTitleID, sleuth.sleuthFirstName, sleuth.sleuthLastName);
    return title.empty() ? sleuth.sleuthLastName : title;
}

void Global::swapGameSleuths(const SleuthInstance& wanted) {
    auto sleuth = SleuthInstance::party.first(&SleuthInstance::sleuthId, wanted.sleuthId);
    if (!sleuth) return;
    if (sleuthToPlayAs && sleuthToPlayAs != sleuth) copyPlayValues(*sleuthToPlayAs, *sleuth);
    sleuthToPlayAs = sleuth;
    sleuth->activeSleuth = true;
    make<SvrSleuthInstanceUpdate>(*sleuth, true)->runServerCall();
    AsyncAssetLoader::fastLoadAsset(Sleuth::getSleuthPortrait(Sleuth::getSleuthByID(sleuth->sleuthId)), 0, 0,
                                    {&portraitLoaded, sleuth});
    UpperLayers::showSleuth();
}

void Global::updateSleuthLook(const CaseEntityLooks& look) {
    if (!isOfPlayedSleuth(look)) return;
    if (look.LookBitmap && !isHuge(*look.LookBitmap)) return showPortrait(look.LookBitmap);
    // Keep the old portrait until the new one is loaded.
    AsyncAssetLoader::fastLoadAsset(look.ServerGraphicLocation, 0, 0, {&lookLoaded, look.CaseEntityLookID});
}

unsigned SleuthInstance::getCasesCompleted() {
    return unsigned(std::count_if(sleuthInstanceDictionary.begin(), sleuthInstanceDictionary.end(),
                                  [](auto& row) { return !isNone(row->caseResultId); }));
}
