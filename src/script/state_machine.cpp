#include "script/state_machine.h"

#include "case/state/case_instance_calls.h"
#include "case/state/case_state_instance.h"
#include "case/state/chapter_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/location_instance.h"
#include "case/state/person_instance.h"
#include "core/report.h"
#include "sleuths/model/sleuth_instance.h"

namespace {

constexpr const char* CLASS = "Data.StateMachine";

// Saves in an entity's record that `stateID` is the next script of a hook. `states` lists the fields of the
// record that store the next scripts, in the order of the hooks. Does nothing if there is no record, or no
// field for the hook.
template <class Save, class Row>
void saveIn(const Ref<Row>& row, std::initializer_list<Text Row::*> states, int hook, const Text& stateID) {
    if (!row || size_t(hook) >= states.size()) return;
    (*row).*std::data(states)[hook] = stateID;
    make<Save>(*row)->runServerCall();
}

void savePerson(const StateMachine& machine) {
    using Row = PersonInstance;
    saveIn<UserPeopleInstanceUpdate>(Row::getPersonInstanceById(machine.EntityID),
                                     {&Row::currentSmallTalkState, &Row::currentFollowState,
                                      &Row::currentTopicTalkState, &Row::currentEndTalkState},
                                     machine.ScriptType, machine.NextStateID);
}

void saveLocation(const StateMachine& machine) {
    saveIn<UserLocationInstanceUpdate>(LocationInstance::getLocationInstanceById(machine.EntityID),
                                       {&LocationInstance::currentState}, 0, machine.NextStateID);
}

void saveItem(const StateMachine& machine) {
    using Row = ItemInstance;
    saveIn<UserItemInstanceUpdate>(Row::getItemInstanceByID(machine.EntityID),
                                   {&Row::currentTakeState, &Row::currentUseState, &Row::currentCombineState,
                                    &Row::currentGiveShowState, &Row::currentDropState},
                                   machine.ScriptType, machine.NextStateID);
}

void saveEvent(const StateMachine& machine) {
    saveIn<UserEventInstanceUpdate>(EventInstances::getEventInstanceById(machine.EntityID),
                                    {&EventInstances::currentState}, 0, machine.NextStateID);
}

// Saves which script a hook of a door, a hover spot or a neighbourhood runs next. The two hooks of a
// neighbourhood share one field, so a choice for one hook overwrites the choice for the other.
void saveStateRow(const StateMachine& machine) {
    saveIn<UserCaseInstanceStatesUpdate>(
        CaseStateInstance::getCaseStateInstanceByID(machine.EntityType, machine.EntityID),
        {&CaseStateInstance::CurrentState}, 0, machine.NextStateID);
}

// Saves which script a chapter's hook runs next, in the chapter's latest record. A chapter can have several
// records, because a play can enter the same chapter more than once.
void saveChapter(const StateMachine& machine) {
    using Row = ChapterInstance;
    Ref<Row> latest;
    for (const auto& row : Row::chapterInstanceDict)
        if (row->chapterID == machine.EntityID &&
            (!latest || numberOf(row->orderID) > numberOf(latest->orderID)))
            latest = row;
    saveIn<UserChapterInstancesUpdate>(latest,
                                       {&Row::currentOutroState, &Row::currentIntroState,
                                        &Row::currentConditionalState, &Row::currentScreenState},
                                       machine.ScriptType, machine.NextStateID);
}

void saveStory(const StateMachine& machine) {
    const auto& play = Global::sleuthToPlayAs;
    const size_t hook = machine.ScriptType;
    if (!play || hook >= CASE_STATE_MAX) return;
    play->hookStates[hook] = machine.NextStateID;
    make<SvrCaseInstanceUpdate>(play->caseInstanceId, caseHookNames[hook].stateName, machine.NextStateID)
        ->runServerCall();
}

struct Saver {
    int kind;
    void (*save)(const StateMachine& machine);
    const char* method; // named in error reports
};

constexpr Saver savers[] = {
    {TextEntity::PERSON, savePerson, "UpdatePersonState"},
    {TextEntity::LOCATION, saveLocation, "UpdateLocationState"},
    {TextEntity::ITEM, saveItem, "UpdateItemTopicState"},
    {TextEntity::TOPIC, saveItem, "UpdateItemTopicState"},
    {TextEntity::EVENT, saveEvent, "UpdateEventState"},
    {TextEntity::ROOMDOOR, saveStateRow, "UpdateDoorHoverNeighbourhoodState"},
    {TextEntity::ROOMHOVER, saveStateRow, "UpdateDoorHoverNeighbourhoodState"},
    {TextEntity::NEIGHBOURHOOD, saveStateRow, "UpdateDoorHoverNeighbourhoodState"},
    {TextEntity::CHAPTER, saveChapter, "UpdateChapterState"},
    {TextEntity::STORY, saveStory, "UpdateCaseState"},
};

} // namespace

void StateMachine::InitFromInGameState(const InGameScript& script, const Callback& whenDone) {
    InitFromScript(script.script, script.entityType, script.sourceID, whenDone);
    ScriptType = script.scriptType;
    SetFromInGameScript = true;
}

void StateMachine::InitFromScript(const Text& script, int entityType, const Text& entityID,
                                  const Callback& whenDone) {
    Script = script;
    EntityType = entityType;
    EntityID = entityID;
    ReturnFunction = whenDone;
}

void StateMachine::ResetNextState() {
    NextStateID = "0";
    KeepRunning = false;
}

void StateMachine::SetNextState(const Text& stateID) {
    NextStateID = stateID;
    UpdateStateInstanceObject();
}

void StateMachine::ContinueToNextState(const Text& stateID) {
    KeepRunning = true;
    SetNextState(stateID);
}

bool StateMachine::SetInGameScriptForNextState() {
    return guarded(CLASS, "SetInGameScriptForNextState", [&] {
        auto next = InGameScript::getInGameScripts(EntityType, EntityID, ScriptType, NextStateID);
        if (!next) throw Error("The state " + NextStateID.str() + " has no script.");
        Script = next->script;
    });
}

void StateMachine::UpdateStateInstanceObject() const {
    for (const Saver& saver : savers)
        if (saver.kind == EntityType) guarded(CLASS, saver.method, [&] { saver.save(*this); });
}
