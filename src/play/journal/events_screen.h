// The lower half of the events screen. It shows one event: its picture, its name, its description, and when
// it happened, as far as the player knows. A voice can read the description aloud.
#pragma once

#include "case/model/case_events.h"
#include "core/lifetime.h"
#include "platform/display.h"

class TextFont;

class EventsScreen : public Display {
public:
    // Shows `initialEvent`. If `initialEvent` is empty, shows the event that `firstKnownEvent` returns.
    void build(double width, double height);
    // Shows an event, or an empty frame if `event` is empty.
    void theEvent(const Ref<CaseEvents>& event);

    // The event that is shown, or was shown last. A new EventsScreen begins with this event.
    static inline OfPlay<Ref<CaseEvents>> initialEvent;

    // Makes known everything that the event's description links to. Call this when the player opens the
    // event.
    static void reveal(const Ref<CaseEvents>& event);

    // Returns an event that the player knows: the first one among the play's records, which isn't always the
    // earliest in the story. Empty if the player knows no event.
    static Ref<CaseEvents> firstKnownEvent();
    static bool isRevealedRedHerring(const CaseEvents& event);
    // Returns a font in a light form of the colour of events. Use it only on a background that is dark in
    // every theme.
    static Ref<TextFont> eventFont(unsigned size);

private:
    void createContentPlaceholder(const CaseEvents& event);

    Rect size;
};
