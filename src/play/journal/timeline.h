// The time band in the upper half of the events screen. It has a line for every hour, and a mark for each
// event whose time the player knows. A click on a mark makes its event the current one, and sends
// "valChanged".
//
// A band can be years long, so only the part in view and the parts beside it are drawn. The band's position
// is 0 while its start is at the left edge of the view, and gets negative as the player moves to later times.
// The code that moves the band is in timeline_moves.cpp.
#pragma once

#include "platform/display.h"
#include "platform/fingertip.h"
#include "platform/timer.h"
#include "play/journal/known_times.h"

class CaseEvents;
class Scrollbar;

class Timeline : public Display {
public:
    Timeline();
    ~Timeline() override;
    void build(double width, double height);

    // Highlights the event's mark, and moves the timeline until the mark is in view.
    //
    // When the events screen is redrawn, for example in another size, this function is called again for the
    // same event. If the player had moved the timeline away from the mark, the timeline doesn't move back to
    // the mark then, but shows the same time as before.
    void setCurrentEvent(const Ref<CaseEvents>& event);

    double position() const { return timelineBand->x(); }
    bool isMoving() const { return frames && frames->isRunning(); }

private:
    void noEventsToDisplay();
    void createTimeline();
    void addMarks();
    void addOverview();
    void drawOverviewMarks();
    void drawPartInView();
    void drawDay(int day);
    void drawMark(size_t index);
    void placeDayLabels();
    double stripHeight() const { return 0.9 * area.height; }
    double panWidth() const { return Fingertip::widened(0.05 * area.width); }
    double overviewWidth() const { return area.width - 2 * panWidth(); }
    double markHeight() const { return 0.05 * stripHeight(); }
    double rowHeight() const { return Fingertip::widened(std::floor(0.075 * stripHeight())); }
    double rowTop(size_t index) const;
    size_t indexOf(const Text& eventID) const; // index in `times.spans`; `times.spans.size()` if not found

    void spriteClick(const Text& eventID);
    void tooltipDisplay(const Text& eventID);
    void removeTooltip();
    void leave();
    void closeTimeline();

    Rect area;
    KnownTimes times;
    bool hasRows = false; // whether each mark has a row of its own
    Text currentEventID;
    Rect drawn; // the part of the band that is drawn
    Ref<Display> timelineBand = make<Display>(), timelineLayout, eventContainer, marks;
    Ref<Display> zoomTimeline, overviewMarks, navigateBox, tooltip;
    Ref<Scrollbar> rowsBar;

    // --- moving ---
    void moveBand(double wanted);
    void focusOn(size_t index);
    double centredPosition(size_t index) const;
    void rememberMove();
    void shiftTimeline(int direction);
    void endPan();
    void dragTimeline(PointerEvent& event);
    void startFrames();
    void timelinePosition();
    void startOverviewDrag();
    void dragOverview(PointerEvent& event);
    void released(PointerEvent& event);

    Ref<Timer> frames; // runs while the player holds the band, and while the band slides
    bool isPanning = false, isDragging = false, isOverviewDragged = false;
    double pressX = 0, draggedToY = 0, dragOffset = 0, dragSpeed = 0;
};
