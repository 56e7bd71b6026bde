/*
 * Describes how an event's record is read and saved, and does the arithmetic on its times. A time
 * is a text of 14 digits, and the functions here cut it at fixed positions instead of parsing it.
 * `partOf` is the base for both changing single parts and writing the server's format, so the
 * order of the parts must stay the same in all of them.
 */
#include "case/state/event_instances.h"

#include "case/model/text_entity.h"
#include "core/text_utility.h"

namespace {

using Row = EventInstances;
constexpr SavedColumn<Row> columns[] = {
    {&Row::caseInstanceID, {"caseInstanceID", "caseinstanceid", "caseInstanceID", "caseinstanceid"}},
    {&Row::eventID, {"eventID", "eventid", "eventID", "eventid"}},
    {&Row::currentState, {"currentState", "currentstate", "currentState", "currentstate"}, SentAs::number},
    {&Row::knownToSleuths, {"knownToSleuths", "knowntosleuths", "knownToSleuths", "knowntosleuths"}},
    {&Row::knownTimeStart,
     {"knownTimeStart", "knowntimestart", "knownTimeStart", "knowntimestart"},
     SentAs::time},
    {&Row::knownTimeEnd, {"knownTimeEnd", "knowntimeend", "knownTimeEnd", "knowntimeend"}, SentAs::time},
    {&Row::sleuthDiscoveredID,
     {"sleuthDiscoveredID", "sleuthdiscoveredid", "sleuthDiscoveredID", "sleuthdiscoveredid"}},
    {&Row::dateDiscovered, {"dateDiscovered", "datediscovered", "dateDiscovered", "datediscovered"}},
    {&Row::redHerring, {"redHerring", "redherring", "redHerring", "redherring"}},
    {&Row::currentLocationID, {LEFT_OUT, "currentlocationid", "currentLocationID", "currentlocationid"}},
};

// Return the length and the text of one part of a time such as "20180825140309". The parts are year, month,
// day, hour, minute and second.
size_t widthOf(size_t part) { return part == 0 ? 4 : 2; }
// `cut` gets a start and an end. Part 0 is 0 to 4, part 1 is 4 to 6, and part 5 is 12 to 14. In
// "20180825140309", part 3 is 8 to 10, which gives "14".
Text partOf(const Text& time, size_t part) { return cut(time, part == 0 ? 0 : 2 + 2 * part, 4 + 2 * part); }

const Text& required(const Text& time) {
    if (!time.isSet()) throw Error("The event has no known time.");
    return time;
}

} // namespace

const RecordKind<Row> EventInstances::kind = {
    .entityType = TextEntity::EVENT,
    .id = &Row::eventID,
    .play = &Row::caseInstanceID,
    .columns = columns,
    .phpFile = "user/userEventInstanceUpdate.php",
    .systemCall = "eventInstanceUpdate",
    .echoVariable = "eventsInstanceArray",
    .storeEcho = setEventInstance,
    .rule = ResultRule::stopsUnless1,
};

void EventInstances::readSection(const Json& rows) { kind.fill(InstanceEventsDict, rows); }

Text EventInstances::convertToServerFormat(const Text& time) {
    return partOf(time, 0) + "-" + partOf(time, 1) + "-" + partOf(time, 2) + " " + partOf(time, 3) + ":" +
           partOf(time, 4) + ":" + partOf(time, 5);
}

// The first 12 digits go up to the minute, so "20180825140309" is read as "20180825140300".
std::optional<DateTime> EventInstances::dateOf(const Text& time) {
    return convertToDateFormat(cut(time, 0, 12) + "00");
}

// With "20180825140309" and the parts {-1, -1, 26, 9, -1}, the result is "20180826090309": the 9
// is padded to "09", and the other parts are copied.
Text EventInstances::withParts(const Text& time, const std::array<int, 5>& parts) {
    Text changed = "";
    for (size_t i = 0; i < parts.size(); ++i)
        changed +=
            parts[i] < 0 ? partOf(time, i) : TextUtility::addLeadingZero(parts[i], unsigned(widthOf(i)));
    // The seconds can't be chosen, so they come from the old time. That is why an unset time
    // raises an Error even if all five parts are given.
    return changed + partOf(required(time), 5);
}
