// An event in a play: whether the player knows it, and how well they know when it happened.
#pragma once

#include "case/state/record_kind.h"
#include "core/date_time.h"
#include "core/lifetime.h"

class EventInstances : public Object {
public:
    Text caseInstanceID, eventID;
    Text currentState;
    bool knownToSleuths = false;
    Text knownTimeStart, knownTimeEnd; // 14 digits, all 0 for no time
    Text sleuthDiscoveredID;
    int dateDiscovered = 0;    // only carried along
    bool redHerring = false;   // a false lead, until it is exposed
    int currentLocationID = 0; // never sent

    // Without the seconds; empty when the row has no such time.
    std::optional<DateTime> getKnownStartTimeAsDate() const { return dateOf(knownTimeStart); }
    std::optional<DateTime> getKnownEndTimeAsDate() const { return dateOf(knownTimeEnd); }
    // The known time with other parts; one below 0 stays as it is known. An Error when there is none.
    Text getKnownTimeStartFromScriptInputWithDefault(int year, int month, int day, int hour,
                                                     int minute) const {
        return withParts(knownTimeStart, {year, month, day, hour, minute});
    }
    Text getKnownTimeEndFromScriptInputWithDefault(int year, int month, int day, int hour, int minute) const {
        return withParts(knownTimeEnd, {year, month, day, hour, minute});
    }
    // "20180825140309" is "2018-08-25 14:03:09".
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
