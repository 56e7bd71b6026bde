#include "play/journal/timeline.h"

#include "case/model/case_events.h"
#include "case/state/event_instances.h"
#include "case/state/in_game_script.h"
#include "core/global.h"
#include "core/report.h"
#include "play/journal/event_timeline.h"
#include "play/journal/events_screen.h"
#include "play/journal/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/ui/play_ui.h"
#include "script/game_time.h"
#include "text/filled_text.h"
#include "text/texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrollbar.h"

using namespace PlayUI;

namespace {

constexpr auto REPORTER = "UI.Timeline", DAY_LABELS = "dayLabels";
constexpr double BEFORE_DAY_LABELS = 10;
constexpr int STRIP = 0x27313C, WEEK_SECTION = 0x999999;
constexpr int DAY = KnownTimes::DAY, HOUR = KnownTimes::HOUR;

// Returns the y of a day's date on the band. The band is the part of the timeline that moves.
double dateTop(const Rect& area) { return std::round(0.15 * area.height); }

int eventColour() { return int(theme().entityEventsColour); }

Paint markPaint(int colour, bool isCurrent) {
    return isCurrent ? Paint{colour, 0.7, colour, 2, 0.9} : Paint{colour, 0.3, colour, 1, 0.5};
}

// Returns the opacities of the extra outlines around an event's mark. Their number shows how well the player
// knows the event's time:
//     none   the time is vague
//     one    the known start and end are on the right days
//     two    both times are exactly right
std::vector<double> determineHowVague(const CaseEvents& event, const EventInstances& known) {
    // Compares only the day of the month, so a wrong month isn't noticed.
    auto isSameDay = [](const Text& a, const Text& b) { return cut(a, 6, 8) == cut(b, 6, 8); };
    std::vector<double> opacities;
    if (isSameDay(known.knownTimeStart, event.eventTime) && isSameDay(known.knownTimeEnd, event.endTime))
        opacities.push_back(0.3);
    if (known.knownTimeStart == event.eventTime && known.knownTimeEnd == event.endTime)
        opacities.push_back(0.5);
    return opacities;
}

} // namespace

Timeline::Timeline() = default;
Timeline::~Timeline() = default;

void Timeline::build(double width, double height) {
    name = "timeline";
    area = {0, 0, width, height};
    on("removedFromStage", {this, &Timeline::leave});
    guarded(REPORTER, "createTimeline", [&] {
        times = KnownTimes::sortDates();
        times.spans.empty() ? noEventsToDisplay() : createTimeline();
    });
    put(*this, closeButton({this, &Timeline::closeTimeline}), width - UIThemeController::CloseButtonSize, 0);
}

void Timeline::noEventsToDisplay() {
    drawRect(area, {.fill = NIGHT});
    putInMiddle(*this,
                printed(TextIDs::getText(TextIDs::NoEventsDiscovered),
                        EventsScreen::eventFont(TextLibrary::XLARGE), area.width - 40),
                area);
}

void Timeline::createTimeline() {
    auto view = put(*this, make<Display>(), 0, 0);
    view->setClip(Rect{0, 0, area.width, stripHeight()});
    view->addChild(timelineBand);
    timelineLayout = put(*timelineBand, make<Display>(), 0, 0);
    timelineLayout->name = "timelineLayout";
    timelineLayout->on("press", {this, &Timeline::dragTimeline});
    addMarks();
    if (rowsBar) rowsBar->followWheel(view);
    addOverview();
    moveBand(0);
}

// Returns the y of a mark's row on the band. The band is the part of the timeline that moves.
double Timeline::rowTop(size_t index) const {
    if (!hasRows) return std::round(stripHeight() / 3);
    // Begin the rows of marks at a quarter of the height, or below the date if the date reaches further down.
    const double belowDate = dateTop(area) + font(TextLibrary::SMALL, 0)->lineHeight() + 3;
    return std::max(std::floor(0.25 * stripHeight()), belowDate) + double(index) * rowHeight();
}

void Timeline::addMarks() {
    hasRows = times.doAnyCollide(Fingertip::widened(0));
    const double top = std::round(0.1 * area.height);
    eventContainer = put(*timelineBand, make<Display>(), 0, top);
    marks = put(*eventContainer, make<Display>(), 0, -top);
    for (size_t index = 0; const auto& span : times.spans) {
        auto mark = put(*marks, make<Display>(), span.x, rowTop(index++));
        mark->name = span.eventID;
        mark->on("click", {this, &Timeline::spriteClick, span.eventID});
        mark->on(Fingertip::hoverEvent(), {this, &Timeline::tooltipDisplay, span.eventID});
        mark->on("leave", {this, &Timeline::removeTooltip});
        showButtonCursor(mark);
    }
    const double rowsEnd = rowTop(times.spans.size());
    if (rowsEnd <= stripHeight()) return;
    rowsBar = make<Scrollbar>(timelineBand, eventContainer, 0, top, area.width, stripHeight() - top);
    rowsBar->setX(times.length - Scrollbar::SCROLLBAR_WIDTH);
    rowsBar->setTotal(rowsEnd + 0.3 * stripHeight() - top);
}

void Timeline::addOverview() {
    const Rect strip{0, 0, overviewWidth(), 0.1 * area.height};
    zoomTimeline = put(*this, make<Display>(), panWidth(), stripHeight());
    zoomTimeline->name = "zoomTimeline";
    zoomTimeline->mouseChildren = false;
    zoomTimeline->setClip(strip);
    zoomTimeline->drawRect(strip, {.fill = NIGHT});
    zoomTimeline->on("press", {this, &Timeline::startOverviewDrag});
    zoomTimeline->on("move", {this, &Timeline::dragOverview});
    navigateBox = put(*zoomTimeline, make<Display>(), 0, 0);
    navigateBox->name = "navigateBox";
    navigateBox->drawRect({0, 0, area.width * strip.width / times.length, strip.height},
                          {0x999999, 0.2, eventColour(), 1, 0.5});
    overviewMarks = put(*zoomTimeline, make<Display>(), 0, 0);
    drawOverviewMarks();

    for (const bool isLeft : {true, false}) {
        auto pan = textButton(isLeft ? "<" : ">", panWidth(), strip.height,
                              {this, &Timeline::shiftTimeline, isLeft ? 1 : -1},
                              {TextIDs::getText(isLeft ? TextIDs::PanLeft : TextIDs::PanRight)});
        put(*this, pan, isLeft ? 0 : area.width - panWidth(), stripHeight())->name =
            isLeft ? "leftScroll" : "rightScroll";
    }
}

// --- drawing ---

void Timeline::drawOverviewMarks() {
    const double across = overviewWidth() / times.length;
    const double down = 0.1 * area.height / std::max(stripHeight(), rowTop(times.spans.size()));
    overviewMarks->clearDrawing();
    for (size_t index = 0; const auto& span : times.spans) {
        Paint paint = markPaint(eventColour(), span.eventID == currentEventID);
        paint.lineWidth = 1;
        overviewMarks->drawRect(
            {span.x * across, rowTop(index++) * down, std::max(2.0, span.width * across), markHeight() / 5},
            paint);
    }
}

// Draws the days of the timeline that are in view. Also draws the days beside them, as far as one click on a
// pan button can move the timeline.
void Timeline::drawPartInView() {
    const double from = std::max(0.0, std::floor((-position() - area.width) / DAY) * DAY);
    const double to = std::min(times.length, std::ceil((-position() + 2 * area.width) / DAY) * DAY);
    const Rect part{from, 0, to - from, stripHeight()};
    if (part == std::exchange(drawn, part)) return;

    timelineLayout->removeChildren();
    timelineLayout->clearDrawing();
    timelineLayout->drawRect(drawn, {.fill = times.isInWeeks() ? WEEK_SECTION : STRIP});
    for (int day = int(from / DAY); day < int(to / DAY); ++day) drawDay(day);

    eventContainer->setX(from);
    marks->setX(-from);
    if (rowsBar) rowsBar->onResize(drawn.width, rowsBar->rect().height);
    for (size_t index = 0; index < times.spans.size(); ++index) drawMark(index);
}

void Timeline::drawDay(int day) {
    auto sheet = put(*timelineLayout, make<Display>(), double(day) * DAY, 0);
    sheet->mouseEnabled = sheet->mouseChildren = false;
    const auto hourFont = font(TextLibrary::SMALL, times.isInWeeks() ? NIGHT : OLD_PAPER, 0.75);
    const double hourTop = std::min(0.83 * area.height, stripHeight() - hourFont->lineHeight());
    for (int x = 0; const TextID& hour : GameTime::HOURS_OF_THE_DAY) {
        const bool isDayLine = x == 0 && day > 0;
        sheet->drawRect({double(x), 0, 1, stripHeight()},
                        isDayLine ? Paint{0xFFF000, 0.75} : Paint{0x666666, 0.25});
        hourFont->print(sheet, TextIDs::getText(hour), x + 4, std::round(hourTop));
        x += HOUR;
    }

    const auto today = times.firstDay + std::chrono::days(day);
    const std::chrono::year_month_day date(today);
    const double nameTop = std::round(0.02 * area.height);
    // If the timeline has little height, print the day's name smaller, or it would reach down to the date.
    const bool isLow = font(TextLibrary::XLARGE, 0)->lineHeight() > dateTop(area);
    auto labels = put(*sheet, make<Display>(), BEFORE_DAY_LABELS, 0);
    labels->name = DAY_LABELS;
    EventsScreen::eventFont(isLow ? TextLibrary::NORMAL : TextLibrary::XLARGE)
        ->print(labels,
                TextIDs::getText(GameTime::DAYS_OF_THE_WEEK[std::chrono::weekday(today).c_encoding()]), 0,
                nameTop);
    EventsScreen::eventFont(TextLibrary::SMALL)
        ->print(labels,
                TextIDs::filled(TextIDs::DayAndMonth, {{"month", GameTime::monthName(unsigned(date.month()))},
                                                       {"day", textOf(unsigned(date.day()))}}),
                0, dateTop(area));
    labels->drawRoundRect(labels->measured().grown(3), 3,
                          times.isInWeeks() ? Paint{NIGHT, 0.9} : Paint{STRIP});
}

// Puts the name and the date of each day beside the line where the day begins. Near the right edge, they are
// further to the left, so that the close button doesn't cover them.
void Timeline::placeDayLabels() {
    for (const auto& sheet : timelineLayout->children()) {
        const auto labels = sheet->childNamed(DAY_LABELS);
        const double inView = area.width - position() - sheet->x();
        const double clear = inView - UIThemeController::CloseButtonSize - labels->measured().right();
        labels->setX(inView > 0 ? std::min(BEFORE_DAY_LABELS, std::floor(clear)) : BEFORE_DAY_LABELS);
    }
}

void Timeline::drawMark(size_t index) {
    const auto& span = times.spans[index];
    Display& mark = *marks->children()[index];
    mark.clearDrawing();
    const double left = std::max(0.0, drawn.x - span.x), right = std::min(span.width, drawn.right() - span.x);
    const auto event = CaseEvents::getEventById(span.eventID);
    const auto known = EventInstances::getEventInstanceById(span.eventID);
    if (right < left || !event || !known) return;

    const Rect box{left, 0, right - left, markHeight()};
    // The mark of a short event is only a thin line, which is hard to see and to click. So add an invisible
    // area that can be clicked, and a dot if the event is very short.
    const double more = std::max(0.0, Fingertip::widened(12) - box.width);
    const double above = std::max(1.0, (Fingertip::widened(0) - box.height) / 2);
    mark.drawRect({box.x - more / 2, -above, box.width + more, box.height + 2 * above}, UNSEEN);
    const Paint paint = markPaint(EventsScreen::isRevealedRedHerring(*event) ? 0 : eventColour(),
                                  span.eventID == currentEventID);
    mark.drawRect(box, paint);
    if (span.width < 3) mark.drawCircle({0, box.height / 2}, std::max(3.0, box.height / 3), paint);
    for (double opacity : determineHowVague(*event, *known))
        mark.drawRect(box, {.line = eventColour(), .lineWidth = 2, .lineOpacity = opacity});
}

void Timeline::setCurrentEvent(const Ref<CaseEvents>& event) {
    if (!navigateBox) return;
    guarded(REPORTER, "switchEvent", [&] {
        currentEventID = event->eventId;
        drawn = {};
        drawOverviewMarks();
        focusOn(indexOf(currentEventID));
    });
}

size_t Timeline::indexOf(const Text& eventID) const {
    return size_t(std::ranges::find(times.spans, eventID, &KnownTimes::Span::eventID) - times.spans.begin());
}

// --- what the player does ---

void Timeline::spriteClick(const Text& eventID) {
    EventTimeline::currentEvent = CaseEvents::getEventById(eventID);
    send("valChanged");
}

void Timeline::tooltipDisplay(const Text& eventID) {
    removeTooltip();
    const auto event = CaseEvents::getEventById(eventID);
    const double border = theme().borderWidth, inset = 5 + border, wrap = 0.3 * area.width + 2 * border - 5;
    tooltip = make<Display>();
    tooltip->name = "eventTooltip";
    tooltip->mouseEnabled = tooltip->mouseChildren = false;
    double y =
        bottomOf(put(*tooltip, printed(event->name(), font(TextLibrary::NORMAL, IVORY), wrap), inset, inset));
    for (const Text& line :
         {GameTime::getDateStringForEvent(eventID, 2, 1), GameTime::getDateStringForEvent(eventID, 2, 2),
          cut(storyText(event->descriptionID), 0, 200) + "..."})
        y = bottomOf(put(*tooltip, printed(line, font(TextLibrary::SMALL, OLD_PAPER), wrap), inset, y)) + 5;

    const Rect box{0, 0, std::round(tooltip->width() + 2 * inset), std::round(y + inset)};
    tooltip->drawRect(box, {.fill = NIGHT});
    tooltip->addChild(frame(box.width, box.height));
    const Stage& room = *Global::stage;
    put(*Global::stage, tooltip, std::min(room.pointerPlace().x, room.stageWidth - box.width),
        std::min(room.pointerPlace().y, room.stageHeight - box.height));
}

void Timeline::removeTooltip() {
    if (tooltip) std::exchange(tooltip, {})->removeFromParent();
}

void Timeline::leave() {
    removeTooltip();
    rememberMove();
    Global::stage->off("release", {this, &Timeline::released});
}

void Timeline::closeTimeline() {
    if (auto screen = MainScreenDynamic::shown()) screen->closeAfterLookUp();
    InGameScript::triggerCaseScript(CASE_CLOSEEVENTS);
}
