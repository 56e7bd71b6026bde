#include "play/chapters/chapter_changes.h"

#include "case/model/case_entity_looks.h"
#include "case/model/chapter_entities.h"
#include "case/model/current_case.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/state/carrying.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/person_instance.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "core/report.h"
#include "script/commands.h"
#include "script/game_time.h"

namespace {

using Row = ChapterEntities;

// Returns the new state that a chapter's change gives to a person or an item. The server adds 1000 to the
// state if the person or the item must also become known. In that case, makes it known, and returns the state
// without the 1000.
int statusAfterRevealing(const Row& row) {
    constexpr int AND_KNOWN = 1000;
    if (row.worldState < AND_KNOWN) return row.worldState;
    LuaScriptUtility::makeKnown(row.entityType, row.entityID);
    return row.worldState - AND_KNOWN;
}

// Returns whether a chapter's change hides a map or a location. Only 1 hides it; every other number shows it.
bool hides(const Row& row) { return row.worldState == 1; }

bool isItemOrTopic(const Text& id, unsigned topicFlag) {
    return Item::getItemById(id)->topicFlag == topicFlag && ItemInstance::getItemInstanceByID(id);
}

// Apply a chapter's change to one kind of entity, and save it. Return false if the change doesn't fit the
// play, for example because there is no such person.

bool updatePerson(const Row& row) {
    auto person = PersonInstance::getPersonInstanceById(row.entityID);
    if (!person) return false;
    person->isHidden = statusAfterRevealing(row);
    person->currentLocationID = row.locationID;
    make<UserPeopleInstanceUpdate>(*person)->runServerCall();
    return true;
}

bool updateMap(const Row& row) {
    auto map = MapInstance::getMapInstance(row.entityID);
    if (!map) return false;
    map->ishidden = hides(row);
    make<UserMapInstanceUpdate>(*map)->runServerCall();
    return true;
}

bool updateLocation(const Row& row) {
    auto location = LocationInstance::getLocationInstanceById(row.entityID);
    if (!location) return false;
    location->isHidden = hides(row);
    make<UserLocationInstanceUpdate>(*location)->runServerCall();
    return true;
}

bool updateItem(const Row& row) {
    if (!isItemOrTopic(row.entityID, 0)) return false;
    const int status = statusAfterRevealing(row);
    const bool isAway =
        status == Item::IS_HIDDEN || status == Item::IS_MISSING || status == Item::IS_DESTROYED;
    ItemInstance& item = *ItemInstance::getItemInstanceByID(row.entityID);
    item.ishidden = isAway ? status : Item::IS_IN_WORLD;
    item.ininventory = status == Item::IN_INVENTORY;
    item.currentlocationid = row.locationID;
    item.foundlocationid = "0";
    Carrying::save(item);
    return true;
}

bool updateKnowledge(const Row& row) {
    (row.worldState == 0 ? LuaScriptUtility::makeUnknown : LuaScriptUtility::makeKnown)(row.entityType,
                                                                                        row.entityID);
    return true;
}

bool updateTopic(const Row& row) { return isItemOrTopic(row.entityID, 1) && updateKnowledge(row); }

bool updateFlag(const Row& row) {
    if (!ScriptFlagInstance::getFlagInstanceByID(row.entityID)) return false;
    if (row.entityID == Global::caseInPlay->CaseClass->scoreFlagID)
        return LuaScriptUtility::setScore(row.worldState), true;
    const auto& flag = *ScriptFlag::getScriptFlagByID(row.entityID);
    for (GameTime::Unit unit : GameTime::UNITS)
        if (Global::currentGameTime && GameTime::flagOf(unit) == row.entityID) {
            const int value = std::max(std::min(row.worldState, flag.maxValue), flag.minValue);
            return Global::currentGameTime->setCurrentDate(unit, value), true;
        }
    LuaScriptUtility::setFlag(row.entityID, row.worldState);
    return true;
}

// Moves the sleuth whom the player is playing, even if the change names another sleuth. This is intended: a
// chapter never moves the rest of the party.
bool updateAvatar(const Row& row) {
    if (Location::getLocationByID(row.locationID)) LuaScriptUtility::movePlayer(row.locationID);
    return true;
}

bool onlyTheLook(const Row&) { return true; }

constexpr struct Update {
    int kind;
    const char* name;
    bool (*change)(const Row& row);
    const char* lookCommand;
} updates[] = {
    {TextEntity::PERSON, "updatePerson", updatePerson, "switchPersonLook"},
    {TextEntity::MAP, "updateMap", updateMap, "switchMapLook"},
    {TextEntity::LOCATION, "updateLocation", updateLocation, "switchLocationLook"},
    {TextEntity::ROOMDOOR, "updateDoor", onlyTheLook, "switchDoorLook"},
    {TextEntity::ROOMHOVER, "updateHover", onlyTheLook, "switchHoverLook"},
    {TextEntity::NEIGHBOURHOOD, "updateNeighbourhood", onlyTheLook, "switchNeighbourhoodLook"},
    {TextEntity::ITEM, "updateItem", updateItem, "switchItemLook"},
    {TextEntity::TOPIC, "updateTopic", updateTopic, "switchTopicLook"},
    {TextEntity::EVENT, "updateEvent", updateKnowledge, "switchEventLook"},
    {TextEntity::CLUE, "updateClue", updateKnowledge, "switchClueLook"},
    {TextEntity::FLAG, "updateFlag", updateFlag, nullptr},
    {TextEntity::AVATAR, "updateAvatar", updateAvatar, "switchAvatarLook"},
};

void applyRow(const Update& update, const Row& row) {
    const bool exists = update.kind == TextEntity::FLAG
                            ? ScriptFlag::scriptFlagDictionary.has(row.entityID)
                            : bool(TextEntity::getEntity(update.kind, row.entityID));
    if (!exists || !update.change(row) || !update.lookCommand) return;
    auto look = CaseEntityLooks::getEntityLookByEntityLookID(row.lookID);
    if (look && look->EntityID == row.entityID)
        LuaScriptUtility::runCommand(update.lookCommand, {row.lookID});
}

} // namespace

void updateEntities(const Text& chapterID) {
    for (const auto& row : ChapterEntities::chapterEntityList) {
        auto update = std::ranges::find(updates, row->entityType, &Update::kind);
        if (row->chapterID == chapterID && update != std::end(updates))
            guarded("Screen.GoToNextChapter", update->name, [&] { applyRow(*update, *row); });
    }
}
