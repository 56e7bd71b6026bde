#include "play/journal/known_times.h"

#include "case/model/case_events.h"
#include "case/state/event_instances.h"

using namespace std::chrono;

namespace {

double minutesOf(seconds time) { return double(time.count()) / 60; }

} // namespace

auto KnownTimes::convertToDateFormat(const Text& digits) -> std::optional<Time> {
    const std::string& all = digits.str();
    if (all.size() != 14 || all.find_first_not_of("0123456789") != all.npos) return {};
    auto part = [&](size_t from, size_t count = 2) { return std::stoi(all.substr(from, count)); };
    const year_month_day date = year(part(0, 4)) / part(4) / part(6);
    if (!date.month().ok() || part(6) == 0) return {};
    // Parts beyond their range carry over, as they do in the event's date line.
    return local_days(date) + hours(part(8)) + minutes(part(10)) + seconds(part(12));
}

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

    const Time first = times.spans.front().start, last = std::ranges::max(times.spans, {}, &Span::end).end;
    times.firstDay = floor<days>(first);
    for (Span& span : times.spans) {
        span.x = std::floor(minutesOf(span.start - times.firstDay));
        span.width = minutesOf(span.end - span.start);
    }
    const double wholeDays = (std::ceil(minutesOf(last - first) / DAY) + 1) * DAY;
    times.length = wholeDays > WEEK ? std::ceil(wholeDays / WEEK) * WEEK : wholeDays;
    return times;
}

bool KnownTimes::doAnyCollide(double room) const {
    auto collide = [room](const Span& earlier, const Span& later) {
        return later.start <= earlier.end || later.x < earlier.x + room;
    };
    return std::ranges::adjacent_find(spans, collide) != spans.end();
}
