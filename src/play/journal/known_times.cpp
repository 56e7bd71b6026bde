/*
 * Collects the events whose start and end the player knows, sorts them by start, and measures them
 * in minutes from midnight of the first day, for the timeline to place its marks.
 */
#include "play/journal/known_times.h"

#include "case/model/case_events.h"
#include "case/state/event_instances.h"

using namespace std::chrono;

namespace {

double minutesOf(seconds time) { return double(time.count()) / 60; }

} // namespace

KnownTimes KnownTimes::sortDates() {
    KnownTimes times;
    for (const auto& row : EventInstances::InstanceEventsDict) {
        if (!row->knownToSleuths || !CaseEvents::getEventById(row->eventID)) continue;
        const auto start = convertToDateFormat(row->knownTimeStart),
                   end = convertToDateFormat(row->knownTimeEnd);
        if (start && end) times.spans.push_back({row->eventID, *start, std::max(*start, *end)});
    }
    if (times.spans.empty()) return times;
    std::ranges::stable_sort(times.spans, {}, &Span::start);

    const DateTime first = times.spans.front().start,
                   last = std::ranges::max(times.spans, {}, &Span::end).end;
    times.firstDay = floor<days>(first);
    for (Span& span : times.spans) {
        span.x = std::floor(minutesOf(span.start - times.firstDay));
        span.width = minutesOf(span.end - span.start);
    }
    // The extra day is needed because the first event seldom starts at midnight: from 23:00 to
    // 01:00 is 2 hours, which gives 1 + 1 = 2 days. Above a week, 8 days become 14.
    const double wholeDays = (std::ceil(minutesOf(last - first) / DAY) + 1) * DAY;
    times.length = wholeDays > WEEK ? std::ceil(wholeDays / WEEK) * WEEK : wholeDays;
    return times;
}

bool KnownTimes::doAnyCollide(double room) const {
    auto collide = [room](const Span& earlier, const Span& later) {
        return later.start <= earlier.end || later.x < earlier.x + room;
    };
    // Comparing neighbours is enough, because the spans are sorted: an event that collides with a
    // later one also collides with the next.
    return std::ranges::adjacent_find(spans, collide) != spans.end();
}
