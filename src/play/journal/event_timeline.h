// The events screen, which stands beside the list of events: the time band above, the details below. List,
// band and details show the same event. After a click on the band the stage sends "currentEventChange".
#pragma once

#include "case/model/case_events.h"
#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class EventTimeline : public Display, public mainDisplayDynamicInterface {
public:
    // Builds it anew. Without a current event it takes the first known one.
    void bounds(double width, double height) override;
    // Makes it current, shows its details and brings its mark into view.
    void switchEvents(const Text& eventID);

    // It outlasts the screen, but not the play. Setting it draws nothing.
    static inline OfPlay<Ref<CaseEvents>> currentEvent;

private:
    void updateEvent();

    Weak<class Timeline> band;
    Weak<class EventsScreen> details;
};
