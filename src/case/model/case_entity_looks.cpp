#include "case/model/case_entity_looks.h"

#include "case/model/case_sleuth.h"
#include "case/model/item.h"
#include "case/model/upper_layers.h"
#include "core/async_asset_loader.h"
#include "core/report.h"
#include "core/text_utility.h"

void CaseEntityLooks::addCaseEntityLookToDictionary(const Ref<CaseEntityLooks>& look) {
    // Correct `EntityType`, because the server may say "item" for the look of a topic, or "topic" for the
    // look of an item.
    if (look->EntityType == TextEntity::ITEM || look->EntityType == TextEntity::TOPIC)
        if (auto item = Item::getItemById(look->EntityID))
            look->EntityType = item->topicFlag ? TextEntity::TOPIC : TextEntity::ITEM;

    CaseEntityLooksDictionary.add(look->CaseEntityLookID, look);
    guarded("Data.CaseEntityLooks", "addCaseEntityLookToDictionary", [&] {
        if (look->ScriptCode.empty()) return;
        const Text& scriptName = look->scriptName = look->entityLookScriptName();
        if (!getCaseEntityLookByScriptCode(scriptName)) CaseEntityLooksDictionary.addName(scriptName, look);
    });
    if (look->StartingLook) look->switchLookForEntity();
}

std::vector<Ref<CaseEntityLooks>> CaseEntityLooks::getAllLooksForAnEntity(int kind, const Text& id) {
    std::vector<Ref<CaseEntityLooks>> looks;
    for (const auto& look : CaseEntityLooksDictionary)
        if (look->EntityType == kind && look->EntityID == id) looks.push_back(look);
    return looks;
}

Ref<Bitmap> CaseEntityLooks::getMapLookBitmap(const Text& entityID, const Text& path) {
    for (const auto& look : CaseEntityLooksDictionary)
        if (look->EntityID == entityID && look->ServerGraphicLocation == path) return look->LookBitmap;
    return {};
}

Text CaseEntityLooks::entityLookScriptName() const {
    Text code = TextUtility::processConstantString(ScriptCode);
    if (code.empty()) return "";
    return TextUtility::processConstantString(TextEntity::getEntityTypeName_NOTLOCALIZED(EntityType)) + "#" +
           TextUtility::processConstantString(TextEntity::getEntityName(EntityType, EntityID)) + "#" + code;
}

void CaseEntityLooks::loadLookBitmapData() {
    AsyncAssetLoader::loadUnseen(ServerGraphicLocation, {this, &CaseEntityLooks::lookBitmapLoaded});
}

void CaseEntityLooks::lookBitmapLoaded(LoadedPicture& picture) {
    // If the look has a picture, but this picture couldn't be loaded, leave `LookBitmap` empty. The game then
    // tries to load the picture again when the look is shown.
    if (!picture.isStandIn || !ServerGraphicLocation.isSet()) LookBitmap = picture.bitmap;
}

void CaseEntityLooks::switchLookForEntity() const {
    auto entity = TextEntity::getEntity(EntityType, EntityID);
    // Leave location types as they are: only the script commands for location types change their look.
    if (!entity || EntityType == TextEntity::LOCATIONTYPE) return;
    entity->lookID = CaseEntityLookID;
    entity->lookName = !UseDefaultName ? NameID : "0";
    // Change the description, except for maps, which have none.
    if (EntityType != TextEntity::MAP) entity->lookDescription = !UseDefaultDescription ? DescriptionID : "0";
    // Don't change the picture of a clue, because clues have none. Don't change the portrait of a sleuth
    // either, unless the story provides this sleuth.
    if (EntityType == TextEntity::CLUE) return;
    if (EntityType == TextEntity::AVATAR) {
        if (!CaseSleuthProfile::caseSleuthProfileDictionary.has(EntityID)) return;
        Global::updateSleuthLook(*this);
    }
    entity->lookGraphic = ServerGraphicLocation;
}
