/*
 * Keeps the band and the details on one event. `bounds` rebuilds both halves and must run before
 * `switchEvents`, which uses them. A change on the band arrives as "valChanged" in `updateEvent`,
 * which shows the event and only then tells the stage.
 */
#include "play/journal/event_timeline.h"

#include "core/global.h"
#include "core/report.h"
#include "play/journal/events_screen.h"
#include "play/journal/timeline.h"
#include "play/ui/play_ui.h"

void EventTimeline::bounds(double width, double height) {
    guarded("UI.EventTimeline", "createUI", [&] {
        removeChildren();
        clearDrawing();
        // Look up the current event again. If the story was loaded again, the event has a new record.
        currentEvent =
            currentEvent ? CaseEvents::getEventById(currentEvent->eventId) : EventsScreen::firstKnownEvent();
        const double half = std::round(height / 2);
        drawRect({0, 0, width, height}, {.fill = 0});
        band = PlayUI::put(*this, make<Timeline>(width, half), 0, 0);
        band->on("valChanged", {this, &EventTimeline::updateEvent});
        // Must come before the new EventsScreen, which shows `initialEvent` as soon as it is
        // built.
        EventsScreen::initialEvent = currentEvent;
        details = PlayUI::put(*this, make<EventsScreen>(width, height - half), 0, half);
        currentEvent ? band->setCurrentEvent(currentEvent) : details->theEvent(nullptr);
    });
}

void EventTimeline::switchEvents(const Text& eventID) {
    guarded("UI.EventTimeline", "switchEvents", [&] {
        currentEvent = CaseEvents::getEventById(eventID);
        // If no event has this id, the band isn't told, but the details become an empty frame.
        if (currentEvent) band->setCurrentEvent(currentEvent);
        details->theEvent(currentEvent);
        EventsScreen::reveal(currentEvent);
    });
}

void EventTimeline::updateEvent() {
    switchEvents(currentEvent->eventId);
    Global::stage->send("currentEventChange");
}
