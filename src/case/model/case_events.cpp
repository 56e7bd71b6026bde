/*
 * Registers timeline events by id and script name, and looks up the name and description to show
 * for an id.
 */
#include "case/model/case_events.h"

#include "core/report.h"
#include "core/text_utility.h"

void CaseEvents::setCurrentEvents(const Ref<CaseEvents>& event) {
    event->takeOffLook();
    TheCurrentEventsDict.add(event->eventId, event);
    // The id is registered before this step, so an event whose script name fails can still be
    // found by id.
    guarded("Data.CaseEvents", "setCurrentEvents", [&] {
        TheCurrentEventsDict.addName(TextUtility::processConstantString(event->eventInternalName), event);
    });
}

Text CaseEvents::getEventNameByID(const Text& id) {
    auto event = getEventById(id);
    return event ? event->shownName() : Text();
}

Text CaseEvents::getEventDescriptionByID(const Text& id) {
    auto event = getEventById(id);
    return event ? event->shownDescription() : Text();
}
