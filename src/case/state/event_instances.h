// An event in a play: whether the player knows about it, and between which two times it must have happened,
// as far as the player knows.
#pragma once

#include "case/state/record_kind.h"
#include "core/date_time.h"
#include "core/lifetime.h"

class EventInstances : public Object {
public:
    Text caseInstanceID, eventID;
    Text currentState;
    bool knownToSleuths = false;
    Text knownTimeStart, knownTimeEnd; // such as "20180825140309"; 14 zeros if there is no time
    Text sleuthDiscoveredID;
    int dateDiscovered = 0;    // not used by the game, but sent in each save
    bool redHerring = false;   // a false lead that the player hasn't exposed yet
    int currentLocationID = 0; // read from the server, but never saved

    // Return `knownTimeStart` and `knownTimeEnd` without their seconds. Empty if there is no such time.
    std::optional<DateTime> getKnownStartTimeAsDate() const { return dateOf(knownTimeStart); }
    std::optional<DateTime> getKnownEndTimeAsDate() const { return dateOf(knownTimeEnd); }
    // Return `knownTimeStart` or `knownTimeEnd` with another year, month, day, hour and minute. If a
    // parameter is below 0, that part stays as it was. Raise an Error if the time is unset.
    Text getKnownTimeStartFromScriptInputWithDefault(int year, int month, int day, int hour,
                                                     int minute) const {
        return withParts(knownTimeStart, {year, month, day, hour, minute});
    }
    Text getKnownTimeEndFromScriptInputWithDefault(int year, int month, int day, int hour, int minute) const {
        return withParts(knownTimeEnd, {year, month, day, hour, minute});
    }
    // Turns "20180825140309" into "2018-08-25 14:03:09".
    static Text convertToServerFormat(const Text& time);

    static inline OfPlay<Registry<EventInstances>> InstanceEventsDict;
    static void setEventInstance(const Ref<EventInstances>& row) {
        InstanceEventsDict.add(row->eventID, row);
    }
    static Ref<EventInstances> getEventInstanceById(const Text& id) { return InstanceEventsDict.find(id); }
    static void readSection(const Json& rows);

    static const RecordKind<EventInstances> kind;

private:
    static std::optional<DateTime> dateOf(const Text& time);
    static Text withParts(const Text& time, const std::array<int, 5>& parts);
};

using UserEventInstanceUpdate = RecordSave<EventInstances>;
