// The time band in the upper half of the events screen: a mark for each known event, on a strip with a line
// for every hour. Under it lie an overview of the whole band and two pan buttons. A click on a mark makes its
// event the current one, and sends "valChanged".
//
// A band may be years long, so only the part in view is drawn. Its position is 0 at its start, and falls
// below 0 as later times come into view. How it moves is in timeline_moves.cpp.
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

    // Highlights its mark and brings it into view.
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
    void drawMark(size_t place);
    void placeDayLabels();
    double stripHeight() const { return 0.9 * area.height; }
    double panWidth() const { return Fingertip::widened(0.05 * area.width); }
    double overviewWidth() const { return area.width - 2 * panWidth(); }
    double markHeight() const { return 0.05 * stripHeight(); }
    double rowHeight() const { return Fingertip::widened(std::floor(0.075 * stripHeight())); }
    double rowTop(size_t place) const;
    size_t placeOf(const Text& eventID) const; // beyond the last one without a mark

    void spriteClick(const Text& eventID);
    void tooltipDisplay(const Text& eventID);
    void removeTooltip();
    void leave();
    void closeTimeline();

    Rect area;
    KnownTimes times;
    bool hasRows = false; // else all marks share one
    Text currentEventID;
    Rect drawn; // of the band
    Ref<Display> timelineBand = make<Display>(), timelineLayout, eventContainer, marks;
    Ref<Display> zoomTimeline, overviewMarks, navigateBox, tooltip;
    Ref<Scrollbar> rowsBar;

    // --- moving ---
    void moveBand(double wanted);
    void focusOn(size_t place);
    double middleOn(size_t place) const;
    void rememberMove();
    void shiftTimeline(int direction);
    void endPan();
    void dragTimeline(PointerEvent& event);
    void startFrames();
    void timelinePosition();
    void startOverviewDrag();
    void dragOverview(PointerEvent& event);
    void released(PointerEvent& event);

    Ref<Timer> frames; // runs only while the band moves
    bool isPanning = false, isDragging = false, isOverviewDragged = false;
    double pressX = 0, draggedToY = 0, dragOffset = 0, dragSpeed = 0;
};
