/*
 * Ties a person's record in a play to the server. The column table says under which names the
 * fields travel, `kind` joins it with the call and the key fields, and `readSection` fills the
 * registry from the download.
 */
#include "case/state/person_instance.h"

#include "case/model/text_entity.h"

namespace {

using Row = PersonInstance;
// The names follow no common pattern, so none can be derived from another: the small talk state is
// `currentTalkState` in the third place, and `knownToSleuths` begins with a capital in the last. A
// wrong letter case can be enough to make a name differ from the server's.
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseInstanceID, {"caseInstanceID", "caseinstanceid", "caseInstanceID", "caseInstanceID"}},
    {&Row::personID, {"personID", "personid", "personID", "personID"}},
    {&Row::currentLocationID,
     {"currentLocationID", "currentlocationid", "currentLocationID", "currentLocationID"}},
    {&Row::currentSmallTalkState,
     {"currentSmallTalkState", "currentsmalltalkstate", "currentTalkState", "currentsmalltalkstate"}},
    {&Row::currentFollowState,
     {"currentFollowState", "currentfollowstate", "currentFollowState", "currentfollowstate"}},
    {&Row::currentTopicTalkState,
     {"currentTopicTalkState", "currenttopictalkstate", "currenttopictalkstate", "currenttopictalkstate"}},
    {&Row::currentEndTalkState,
     {"currentEndTalkState", "currentendtalkstate", "currentendtalkstate", "currentendtalkstate"}},
    {&Row::knownToSleuths, {"knownToSleuths", "knowntosleuths", "knownToSleuths", "KnownToSleuths"}},
    {&Row::isHidden, {"isHidden", "ishidden", "isHidden", "isHidden"}},
    {&Row::metSleuths, {"metSleuths", "metsleuths", "metSleuths", "metSleuths"}},
    {&Row::lastSleuthInstanceTalkedID,
     {"lastSleuthInstanceTalkedID", "lastsleuthinstancetalkedid", "lastSleuthInstanceTalkedToID",
      "lastSleuthInstanceTalkedID"}},
};

} // namespace

// An answered record is filed by `setPersonInstance`, which moves the person to the end of
// `InstancePeopleDict`. Code that walks this list therefore can't count on the order of the
// download once a person has been saved.
const RecordKind<Row> PersonInstance::kind = {
    .entityType = TextEntity::PERSON,
    .id = &Row::personID,
    .play = &Row::caseInstanceID,
    .columns = columns,
    .phpFile = "user/userPersonInstanceUpdate.php",
    .systemCall = "personInstanceUpdate",
    .echoVariable = "peopleInstanceArray",
    .storeEcho = setPersonInstance,
};

void PersonInstance::readSection(const Json& rows) { kind.fill(InstancePeopleDict, rows); }
