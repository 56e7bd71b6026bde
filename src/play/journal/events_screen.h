// The lower half of the events screen: one event with its picture, its own name and description, and when it
// happened as far as the player knows. A description that has a voice is read aloud.
#pragma once

#include "case/model/case_events.h"
#include "core/lifetime.h"
#include "platform/display.h"

class TextFont;

class EventsScreen : public Display {
public:
    // Shows the event that it showed last, or else the first known one.
    void build(double width, double height);
    // Without one, the frame stays empty.
    void theEvent(const Ref<CaseEvents>& event);

    // What the next panel shows first.
    static inline OfPlay<Ref<CaseEvents>> initialEvent;

    // The player begins to read of it.
    static void reveal(const Ref<CaseEvents>& event);

    // Empty when the player knows none.
    static Ref<CaseEvents> firstKnownEvent();
    static bool isRevealedRedHerring(const CaseEvents& event);
    // In the events' colour, on a ground that is dark in every theme.
    static Ref<TextFont> eventFont(unsigned size);

private:
    void createContentPlaceholder(const CaseEvents& event);

    Rect size;
};
