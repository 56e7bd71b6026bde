// Script commands for looks, the different appearances of a person, a location or another thing. Each kind of
// thing has its own commands, such as switchDoorLook, resetDoorToDefaultLook and isCurrentDoorLook.
#include "case/model/case_entity_looks.h"
#include "case/model/case_sleuth.h"
#include "case/model/clue.h"
#include "case/state/case_state_instance.h"
#include "core/text_utility.h"
#include "script/commands.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"

namespace {

using Look = CaseEntityLooks;

struct Kind {
    int kind;
    const char* name; // part of the commands' names, such as "Door" in switchDoorLook
    // Last part of the message to the author if the owner of a look doesn't exist, such as "person does not
    // exist" in "Selected person does not exist".
    const char* missing;
    void (*redraw)(int kind) = nullptr;
    // Whether a thing keeps the value of `CurrentState` in its saved record when it gets a new look. Must be
    // true for doors, hover spots, neighbourhoods and clues, because this value says which of their scripts
    // runs next. Other things don't use the value: if `keepsState` is false, it becomes "0".
    bool keepsState = false;
};

void redrawTalk(int) { UpperLayers::conversationPersonLookChanged(); }
void redrawMap(int) { UpperLayers::clearAndDrawEverything(); }
constexpr auto redrawCard = UpperLayers::refreshTooltip;

constexpr Kind kinds[] = {
    {TextEntity::PERSON, "Person", "person does not exist", redrawTalk},
    {TextEntity::LOCATION, "Location", "entity look is not a location", redrawCard},
    {TextEntity::ITEM, "Item", "entity look is not an item"},
    {TextEntity::TOPIC, "Topic", "entity look is not an topic"},
    {TextEntity::EVENT, "Event", "entity look is not an event"},
    {TextEntity::CLUE, "Clue", "entity look is not an item", nullptr, true},
    {TextEntity::ROOMDOOR, "Door", "entity look is not a door", redrawCard, true},
    {TextEntity::ROOMHOVER, "Hover", "entity look is not a room hover", redrawCard, true},
    {TextEntity::NEIGHBOURHOOD, "Neighbourhood", "entity look is not a neighbourhood", redrawCard, true},
    {TextEntity::LOCATIONTYPE, "LocationType", "entity look is not a locationtype", nullptr, true},
    {TextEntity::MAP, "Map", "entity look is not a map", redrawMap},
    {TextEntity::AVATAR, "Avatar", "entity look is not an avatar"},
};

const Kind* kindOf(int kind) {
    auto found = std::ranges::find(kinds, kind, &Kind::kind);
    return found == std::end(kinds) ? nullptr : found;
}

// Returns the person or thing with this id. Empty if the story doesn't have it. Also empty for the player's
// own sleuths: only sleuths that the story provides can have looks.
Ref<EntityWithLooks> wearerOf(const Kind& kind, const Text& id) {
    if (kind.kind == TextEntity::AVATAR && !CaseSleuthProfile::caseSleuthProfileDictionary.has(id)) return {};
    return TextEntity::getEntity(kind.kind, id);
}

// Returns the record in which the play saves the look, and creates the record if it is missing. The record of
// a topic has the kind ITEM, like the record of an item.
Ref<CaseStateInstance> recordOf(const Kind& kind, const Text& id) {
    return CaseStateInstance::madeIfMissing(kind.kind == TextEntity::TOPIC ? TextEntity::ITEM : kind.kind,
                                            id);
}

void save(CaseStateInstance& row, const Text& lookID) {
    row.CurrentLookID = lookID;
    make<UserCaseInstanceStatesUpdate>(row)->runServerCall();
}

// --- putting a look on ---

constexpr const char* NO_LOOK = "Returned: Selected entity look does not exist. ";

Text fileOf(const Text& path) { return path.isSet() ? TextUtility::getFileName(path) : path; }

void putOn(const Kind& kind, const Look& look, EntityWithLooks& wearer) {
    const bool isLocationType = kind.kind == TextEntity::LOCATIONTYPE;
    if (kind.kind == TextEntity::CLUE)
        TRACE("Returned: Clue '", static_cast<Clue&>(wearer).internalName, "' look changed to ",
              look.ScriptCode, ". ");
    else
        TRACE("Returned: ", isLocationType ? "Locationtype" : kind.name, " look changed from ",
              fileOf(wearer.currentEntityGraphic()), " to ", fileOf(look.ServerGraphicLocation), ". ");

    if (isLocationType) {
        wearer.lookGraphic = look.ServerGraphicLocation;
        wearer.lookDescription = look.UseDefaultDescription ? "0" : look.DescriptionID;
    } else {
        look.switchLookForEntity();
    }
    auto row = recordOf(kind, look.EntityID);
    if (!kind.keepsState) row->CurrentState = "0";
    save(*row, look.CaseEntityLookID);
}

void switchLook(const Kind& kind, const Text& lookID) {
    auto look = Look::getEntityLookByEntityLookID(lookID);
    if (!look || look->EntityType != kind.kind) return TRACE(NO_LOOK);
    auto wearer = wearerOf(kind, look->EntityID);
    if (!wearer) return TRACE("Returned: Selected ", kind.missing, ". ");
    putOn(kind, *look, *wearer);
    if (kind.redraw) kind.redraw(kind.kind);
}

// Gives the person the first look with this emotion. Doesn't redraw the person. To show the new look in an
// open conversation, call `UpperLayers::conversationPersonLookChanged` afterwards.
void switchPersonEmotion(const Text& personID, const Text& emotionID) {
    const auto looks = Look::getAllLooksForAnEntity(TextEntity::PERSON, personID);
    if (looks.empty()) return TRACE("Returned: No looks found for person. ");
    auto look = std::ranges::find_if(looks, [&](const auto& one) { return one->EmotionID == emotionID; });
    if (look == looks.end() || !emotionID.isSet()) return TRACE(NO_LOOK);
    auto person = TextEntity::getEntity(TextEntity::PERSON, personID);
    if (!person) return TRACE("Returned: Selected emotion does not exist. ");
    putOn(*kindOf(TextEntity::PERSON), **look, *person);
}

void switchByItsKind(bool onlyItemsAndTopics, const Text& lookID) {
    auto look = Look::getEntityLookByEntityLookID(lookID);
    const Kind* kind = look ? kindOf(look->EntityType) : nullptr;
    if (!kind || kind->kind == TextEntity::LOCATIONTYPE) return;
    if (onlyItemsAndTopics && kind->kind != TextEntity::ITEM && kind->kind != TextEntity::TOPIC) return;
    LuaScriptUtility::runCommand("switch" + Text(kind->name) + "Look", {lookID});
}

// --- taking a look off, and asking for it ---

// Takes the look off. The player sees the change when the thing is next drawn.
void resetLook(const Kind& kind, const Text& id) {
    const char* name = kind.kind == TextEntity::AVATAR ? "Sleuth" : kind.name;
    auto wearer = wearerOf(kind, id);
    if (!wearer) return TRACE("Returned: ", name, " does not exist. ");
    wearer->takeOffLook();
    save(*recordOf(kind, id), "0");
    const bool isLocation = kind.kind == TextEntity::LOCATION;
    TRACE(isLocation ? "" : "Returned: ", name, " Look returned to default value of: ", id,
          isLocation ? ". " : ".  ");
}

// Returns whether the thing now has the picture, the name and the description of this look. Compares only
// what the look changes, and for a location type only the picture. Can return true for several looks, because
// looks can be alike.
bool shows(const EntityWithLooks& wearer, int kind, const Look& look) {
    if (kind != TextEntity::CLUE && wearer.currentEntityGraphic() != look.ServerGraphicLocation) return false;
    if (kind == TextEntity::LOCATIONTYPE) return true;
    if (kind != TextEntity::MAP && !look.UseDefaultDescription &&
        wearer.currentEntityDescription() != look.DescriptionID)
        return false;
    return look.UseDefaultName || wearer.currentEntityName() == look.NameID;
}

int isCurrentLook(const Kind& kind, const Text& lookID) {
    auto look = Look::getEntityLookByEntityLookID(lookID);
    auto wearer = look ? wearerOf(kind, look->EntityID) : nullptr;
    if (!wearer) {
        TRACE("Returned: ", look ? kind.name : "Entity look", " does not exist. ");
        return 0;
    }
    const bool isShown = shows(*wearer, kind.kind, *look);
    TRACE("Returned: ", isShown);
    return isShown;
}

constexpr CommandOptions lookOptions{
    .gap = "", .brackets = "", .failureTrace = "Returned: Script threw an error. "};

CommandOptions optionsOfReset(int kind) {
    if (kind == TextEntity::PERSON) return lookOptions.reportedAs("resetPersonToDefault");
    return kind == TextEntity::LOCATION ? lookOptions.reportedAs("resetLocationToDefault") : lookOptions;
}

} // namespace

Commands lookCommands() {
    Commands commands{
        {"switchPersonEmotion", switchPersonEmotion, lookOptions},
        {"switchSleuthLook", {switchLook, *kindOf(TextEntity::AVATAR)}, lookOptions},
        {"switchItemTopicLook", {switchByItsKind, true}, lookOptions},
        {"lookSwitch", {switchByItsKind, false}, lookOptions},
    };
    for (const Kind& kind : kinds) {
        const Text name = kind.name;
        commands.push_back({"switch" + name + "Look", {switchLook, kind}, lookOptions});
        commands.push_back({"isCurrent" + name + "Look", {isCurrentLook, kind}, lookOptions});
        if (kind.kind != TextEntity::CLUE)
            commands.push_back(
                {"reset" + name + "ToDefaultLook", {resetLook, kind}, optionsOfReset(kind.kind)});
    }
    return commands;
}
