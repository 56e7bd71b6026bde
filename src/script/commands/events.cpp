// Script commands for the events of the timeline. The player usually knows a span of time in which an event
// happened. Some commands change this span.
#include "case/model/case_events.h"
#include "case/state/event_instances.h"
#include "case/state/upper_layers.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/services/manage_message_box.h"

namespace {

auto eventOf(const Text& id) {
    return both(CaseEvents::getEventById(id), EventInstances::getEventInstanceById(id), "event");
}

void save(const EventInstances& event) { make<UserEventInstanceUpdate>(event)->runServerCall(); }

int isEventKnown(const Text& id) {
    auto event = eventOf(id);
    if (!event) return 0;
    TRACE("Returned: ", int(event.instance->knownToSleuths), ".");
    return event.instance->knownToSleuths;
}

// Return how the author has defined an event, not what the player has found out about it.
bool isVague(const CaseEvents& event) { return !event.isCertain(); }
bool isCertain(const CaseEvents& event) { return event.isCertain(); }
bool isRedHerring(const CaseEvents& event) { return event.redHerring; }

int isDefinedAs(bool (*test)(const CaseEvents&), const char* meaning, const Text& id) {
    auto event = CaseEvents::getEventById(id);
    if (!event) {
        TRACE("Returned: null event.");
        return 0;
    }
    TRACE("Event ", event->eventInternalName, test(*event) ? " is " : " is not ", meaning);
    return test(*event);
}

void eventMakeCertain(const Text& id) {
    auto event = eventOf(id);
    if (!event) return;
    TRACE("Made: ", event.definition->eventInternalName, " event certain.");
    event.instance->knownTimeStart = event.definition->eventTime;
    event.instance->knownTimeEnd = event.definition->endTime;
    save(*event.instance);
}

void eventRevealRedHerring(const Text& id) {
    auto event = eventOf(id);
    if (!event) return;
    TRACE("Made ", event.definition->eventInternalName, " red herring discovered.");
    event.instance->redHerring = false;
    save(*event.instance);
}

// Makes an event known and opens its panel, unless the player knows the event already. The journal gets no
// line, and the player gets no notification.
void displayEvent(const Text& id) {
    auto event = eventOf(id);
    if (!event) return;
    if (event.instance->knownToSleuths)
        return TRACE("Event already known: ", event.definition->eventInternalName, ".");
    TRACE("Displaying event: ", event.definition->eventInternalName, ".");
    event.instance->sleuthDiscoveredID = Global::sleuthToPlayAs->sleuthId;
    event.instance->knownToSleuths = true;
    save(*event.instance);
    UpperLayers::resetEntityList(TextEntity::EVENT);
    UpperLayers::showNewEntityPanel(id, TextEntity::EVENT);
}

// --- the known span of time ---

enum Order { earlier = -1, equal, later };
Order orderOf(const Text& time, const Text& other) {
    return time < other ? earlier : time > other ? later : equal;
}

// The start or the end of the span of time in which an event happened, as far as the player knows. For
// the start of the span from 8:00 to 9:00, `time` is the field with 8:00, and `otherTime` the field with
// 9:00. `otherTime` is needed because the start must never move behind the end.
struct Edge {
    Text EventInstances::*time;
    Text EventInstances::*otherTime;
    // Returns the known start or end of an event, but with another year, month and so on. If an argument is
    // below 0, this part of the time stays as it is.
    Text (EventInstances::*withParts)(int year, int month, int day, int hour, int minute) const;
    // The direction in which the start or the end moves when the event's time span becomes narrower: `later`
    // for the start, and `earlier` for the end.
    Order inwards;
    const char *errorTitle, *errorStart, *errorMiddle;
};

constexpr Edge startEdge{&EventInstances::knownTimeStart,
                         &EventInstances::knownTimeEnd,
                         &EventInstances::getKnownTimeStartFromScriptInputWithDefault,
                         later,
                         "eventShiftVagueStart Error",
                         "You are attempting to set an event start time (",
                         ") later than the end time ("};
constexpr Edge endEdge{&EventInstances::knownTimeEnd,
                       &EventInstances::knownTimeStart,
                       &EventInstances::getKnownTimeEndFromScriptInputWithDefault,
                       earlier,
                       "eventShiftVagueEnd Error",
                       "You are attempting to set an event start end (",
                       ") earlier than the start time ("};

// Returns whether a time has 14 digits, as it should: year, month, day, hour, minute, second. A time has more
// digits if a script gives, for example, a month with three digits.
bool isMoment(const Text& time) { return time.str().size() == 14; }

int compareKnownTime(const Edge& edge, Order order, const Text& id, int year, int month, int day, int hour,
                     int minute) {
    auto event = eventOf(id);
    if (!event) return 0;
    const auto& known = *event.instance;
    const Text moment = (known.*edge.withParts)(year, month, day, hour, minute);
    const bool isSo = isMoment(moment) && orderOf(known.*edge.time, moment) == order;
    if (Trace::isOn()) Trace::show(isSo ? "Returned: 1" : "Returned: 0", {}, "");
    return isSo;
}

// Moves the start or the end of an event's known span of time. If `force` is 0, the span can only become
// narrower. The start never moves behind the end.
void shiftKnownTime(const Edge& edge, const Text& id, int force, int year, int month, int day, int hour,
                    int minute) {
    auto event = eventOf(id);
    if (!event) return;
    auto& known = *event.instance;
    const Text moment = (known.*edge.withParts)(year, month, day, hour, minute);
    if (!isMoment(moment)) return;
    if (orderOf(moment, known.*edge.otherTime) == edge.inwards) {
        if (Trace::isOn())
            ManageMessageBox::addMsgBoxToStage(edge.errorTitle, edge.errorStart + moment + edge.errorMiddle +
                                                                    known.*edge.otherTime + ").");
        return;
    }
    if (force == 0 && orderOf(known.*edge.time, moment) == edge.inwards) return;
    known.*edge.time = moment;
    save(known);
}

} // namespace

Commands eventCommands() {
    return {
        {"isEventKnown", isEventKnown, errorEndsScript},
        {"isEventVague", {isDefinedAs, &isVague, "vague."}, errorEndsScript},
        {"isEventCertain", {isDefinedAs, &isCertain, "certain."}, errorEndsScript},
        {"isEventRedHerring", {isDefinedAs, &isRedHerring, "red herring."}, errorEndsScript},
        {"eventMakeCertain", eventMakeCertain, quietOutsideScripts},
        {"eventRevealRedHerring", eventRevealRedHerring},
        {"displayEvent", displayEvent},
        {"isEventVagueStartEarlier", {compareKnownTime, startEdge, earlier}},
        {"isEventVagueStartEqual", {compareKnownTime, startEdge, equal}},
        {"isEventVagueStartLater", {compareKnownTime, startEdge, later}},
        {"isEventVagueEndEarlier", {compareKnownTime, endEdge, earlier}},
        {"isEventVagueEndEqual", {compareKnownTime, endEdge, equal}},
        {"isEventVagueEndLater", {compareKnownTime, endEdge, later}},
        {"eventShiftVagueStart", {shiftKnownTime, startEdge}},
        {"eventShiftVagueEnd", {shiftKnownTime, endEdge}},
    };
}
