/*
 * Lets the game treat eight kinds of entities alike when they become known or unknown. The table
 * `knownKinds` leads from the number of a kind to the functions that find, read and store its
 * record. Before a call, `knownSwitchOf` uses it to reach the field to change. When the answer
 * comes, `EntityLockCall` uses the same table to store the returned row and then to update the
 * journal, the notifications and the open lists.
 */
#include "case/state/entity_unlock.h"

#include "case/model/journal_action.h"
#include "case/model/text_entity.h"
#include "case/state/clue_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "case/state/note_instance.h"
#include "case/state/notification.h"
#include "case/state/person_instance.h"
#include "case/state/relation_instances.h"
#include "case/state/saved_locally.h"
#include "case/state/upper_layers.h"
#include "core/current_play.h"

namespace {

// The functions are plain pointers, so that records of unrelated classes fit into one constant
// table.
struct KnownKind {
    int kind;
    bool* (*switchOf)(const Text& id);
    Text (*idOf)(const Json& row);
    void (*storeRow)(const Json& row);
};

// `find` is a template parameter, not an argument, because a lambda that captures something can't
// become a plain function pointer.
template <class T, Ref<T> (*find)(const Text&)> constexpr KnownKind knownKind(int kind) {
    return {kind,
            [](const Text& id) {
                auto record = find(id);
                // The pointer leads into the record itself, and `record` lets go of it on return.
                // The pointer is therefore valid only while something else, such as the registry,
                // still holds the record.
                return record ? &record->knownToSleuths : nullptr;
            },
            [](const Json& row) { return (*T::kind.recordOf(row, Spelling::unlock)).*T::kind.id; },
            [](const Json& row) { T::kind.storeEcho(T::kind.recordOf(row, Spelling::unlock)); }};
}

// Items and topics share one class and one registry, but each has its own line here. So the answer
// for a topic is logged and posted as TOPIC, although `ItemInstance::kind` says ITEM.
constexpr KnownKind knownKinds[] = {
    knownKind<PersonInstance, PersonInstance::getPersonInstanceById>(TextEntity::PERSON),
    knownKind<LocationInstance, LocationInstance::getLocationInstanceById>(TextEntity::LOCATION),
    knownKind<ItemInstance, ItemInstance::getItemInstanceByID>(TextEntity::ITEM),
    knownKind<ItemInstance, ItemInstance::getItemInstanceByID>(TextEntity::TOPIC),
    knownKind<EventInstances, EventInstances::getEventInstanceById>(TextEntity::EVENT),
    knownKind<ClueInstance, ClueInstance::getClueInstanceByID>(TextEntity::CLUE),
    knownKind<RelationInstances, RelationInstances::getRelationById>(TextEntity::PERSONRELATION),
    knownKind<NoteInstance, NoteInstance::getNoteInstanceByID>(TextEntity::NOTES),
};

const KnownKind* findKind(int kind) {
    auto found = std::ranges::find(knownKinds, kind, &KnownKind::kind);
    return found == std::end(knownKinds) ? nullptr : found;
}

// Takes the kind from the answer, not from the request. The result is null if `entityType` isn't a
// number or isn't in the table, and then nothing is stored, logged or redrawn.
const KnownKind* kindIn(const Answer& answer) {
    Json kind = answer.json("entityTypeAndID")["entityType"];
    return kind.isNumber() ? findKind(kind.integer()) : nullptr;
}

} // namespace

bool* knownSwitchOf(int kind, const Text& id) {
    const KnownKind* known = findKind(kind);
    return known ? known->switchOf(id) : nullptr;
}

// False also for a kind outside the table and for an entity without a record.
bool isKnown(int kind, const Text& id) {
    const bool* known = knownSwitchOf(kind, id);
    return known && *known;
}

EntityLockCall::EntityLockCall(bool unlocks)
    : PlayCall(unlocks ? "user/userEntityUnlocks.php" : "user/userEntityLocks.php",
               unlocks ? "entUnlockUpdate" : "entLockUpdate"),
      unlocks(unlocks) {}

void EntityLockCall::build(int kind, const Text& id) {
    savesEntity(kind, id);
    sent = {{"entityID", id}, {"entityType", kind}, {"caseInstanceID", play}};
    // The server also makes a hidden location visible when it becomes known. Change the location's record in
    // the game in the same way, or the next save of this record could hide the location again.
    if (unlocks && kind == TextEntity::LOCATION)
        if (auto location = LocationInstance::getLocationInstanceById(id)) location->isHidden = false;
}

// Set `whenLost` before sending, so that the callback is in place however the call ends.
void EntityLockCall::runServerCall(const Callback& completion) {
    whenLost = completion;
    PlayCall::runServerCall(completion);
}

void EntityLockCall::applyEcho(Answer& answer) {
    Json row = answer.json("entityRecord");
    if (const KnownKind* known = kindIn(answer)) known->storeRow(row);
}

void EntityLockCall::applyAlways(Answer& answer) {
    if (const KnownKind* known = kindIn(answer)) {
        // This builds a record only to read its id, and doesn't store it.
        Text id = known->idOf(answer.json("entityRecord"));
        if (unlocks) {
            Global::logAction(JournalAction::ACTION_LEARNED_ABOUT, known->kind, id);
            Notification::post(known->kind, id);
            LocalPlayData::introduction.remove(LocalPlayData::entityKey(known->kind, id));
        }
        // Kinds with a number above CLUE skip this reset.
        if (known->kind <= TextEntity::CLUE) UpperLayers::resetEntityList(known->kind);
    }
    // `whenLost` holds the same callback that BaseServer runs after this function. If the callback raised an
    // error, BaseServer would also run `whenLost`. Clear it, so that the callback can't run twice.
    whenLost = {};
}

// The play is checked twice. If it's already over, the callback is cleared first, so that it can't
// run as the callback of a lost answer. The second check is needed because the play may have ended
// while the answer was handled.
void EntityLockCall::serverResponse(Answer& answer) {
    if (!isInProgress()) whenLost = {};
    PlayCall::serverResponse(answer);
    if (isInProgress()) UpperLayers::runNotificationCheck();
}
