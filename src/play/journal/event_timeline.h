// The events screen, which opens beside the list of events. Its upper half is the time band (timeline.h), and
// its lower half has the details of one event (events_screen.h).
//
// The list, the band and the details show the same event. But the band has no mark for an event whose time
// the player doesn't know. When the player clicks an event on the band, the stage sends "currentEventChange",
// so that the list selects this event, too.
#pragma once

#include "case/model/case_events.h"
#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class EventTimeline : public Display, public mainDisplayDynamicInterface {
public:
    // Redraws the screen. If there is no current event, takes the event from `EventsScreen::firstKnownEvent`.
    void bounds(double width, double height) override;
    // Makes an event the current one, shows its details, and brings its mark on the timeline into view.
    void switchEvents(const Text& eventID);

    // The event that the list, the timeline and the details show. It is kept when the screen closes, but not
    // when the play ends. Setting it draws nothing.
    static inline OfPlay<Ref<CaseEvents>> currentEvent;

private:
    void updateEvent();

    Weak<class Timeline> band;
    Weak<class EventsScreen> details;
};
