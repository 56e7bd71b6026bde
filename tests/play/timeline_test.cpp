/*
 * Checks how known events are dated, laid out and shown on a scrolling band with a list, details,
 * a tooltip and a small overview. Most tests fill the static event dictionaries through a scoped
 * helper, open the event screen, then send it clicks, pointer moves and time. They read back the
 * position of the band, the selected list row and the printed words. The dictionaries, the current
 * event and the touch flag are shared state, so events must be in place before the screen opens.
 * One band unit is one minute, and a position of zero puts the start of the band at its left edge.
 */
#include "case/state/entity_unlock.h"
#include "case/state/event_instances.h"
#include "core/current_play.h"
#include "play/entities/entity_display.h"
#include "play/entities/entity_list.h"
#include "play/journal/event_timeline.h"
#include "play/journal/events_screen.h"
#include "play/journal/timeline.h"
#include "script/lua_script_utility.h"
#include "tests/support/bare_play.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/list_box.h"
#include "ui/controls/scrollbar.h"

#include <gtest/gtest.h>

namespace {

// Adds known events with the ids 1, 2 and so on. `spans` has the start and the end of each. The events are
// removed when this object is destroyed.
class Events {
public:
    using Spans = std::vector<std::pair<Text, Text>>;
    explicit Events(const Spans& spans) {
        // The dictionaries are static and the ids restart at 1, so entries left by earlier code
        // could mix with these.
        forget();
        for (int number = 0; const auto& [start, end] : spans) {
            auto event = make<CaseEvents>();
            auto known = make<EventInstances>();
            // The case event and its known instance share one id, which pairs them across the two
            // dictionaries.
            event->eventId = known->eventID = textOf(++number);
            event->nameID = "Event " + event->eventId;
            event->descriptionID = event->textEntityDescription = "Seen from the quay.";
            event->eventTime = known->knownTimeStart = start;
            event->endTime = known->knownTimeEnd = end;
            known->knownToSleuths = true;
            CaseEvents::TheCurrentEventsDict.add(event->eventId, event);
            EventInstances::setEventInstance(known);
        }
    }
    ~Events() { forget(); }

private:
    static void forget() {
        CaseEvents::TheCurrentEventsDict.clear();
        EventInstances::InstanceEventsDict.clear();
    }
};

// The result is empty when no band is open, as after the close button.
Ref<Timeline> bandOf(const Game& game) { return as<Timeline>(game.find("timeline")); }
// A mark carries the id of its event as its name. The result is empty if the band has no such
// mark, which one test uses to show that an undated event isn't drawn.
Ref<Display> markOf(const Game& game, const Text& id) {
    for (const auto& display : all<Display>(bandOf(game)))
        if (display->name == id) return display;
    return {};
}
// Two units inside the top left corner, so that the point also hits a very narrow mark.
Point pointOn(const Ref<Display>& display) { return display->toStage({2, 2}); }

Ref<Timeline> openEvents(Game& game) {
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<EntityList>(TextEntity::EVENT));
    game.pass(0);
    return bandOf(game);
}

// The second event starts and ends at the same moment. The middle of the third is at minute 2 *
// 1440 + 750 = 3630, which the position checks use.
const Events::Spans THREE_DAYS = {{"19260503010000", "19260503020000"},
                                  {"19260503040000", "19260503040000"},
                                  {"19260505120000", "19260505130000"}};

} // namespace

// x counts whole minutes from midnight of the first day, so 23:15:59 gives 1395. The expected
// lengths agree with the elapsed days rounded up, plus one, and then rounded up to whole weeks
// above seven days. For example, May 3 18:00 to May 10 06:00 is 6.5 days, which gives 7, then 8,
// then 14. Events that only touch collide, as at midnight on March 1. Unusable dates neither
// stretch the band nor collide, and an event that ends before it starts keeps its place.
TEST(KnownTimes, MeasuresTheBandAndPlacesEventsByDateAndTime) {
    constexpr double DAY = 1440;
    const struct {
        Events::Spans spans;
        double length, lastX;
        bool collide;
    } cases[] = {
        {{{"19260503231559", "19260503231559"}}, DAY, 23 * 60 + 15, false},
        {{{"19260509060000", "19260509060000"}, {"19260503060000", "19260503070000"}},
         7 * DAY,
         6 * DAY + 360,
         false},
        {{{"19260503180000", "19260503190000"}, {"19260510060000", "19260510060000"}},
         14 * DAY,
         7 * DAY + 360,
         false},
        {{{"19240228000000", "19240301000000"}, {"19240301000000", "19240301000000"}},
         3 * DAY,
         2 * DAY,
         true},
        {{{"19260503010000", "19260505020000"}, {"19260503030000", "19260503040000"}}, 4 * DAY, 180, true},
        {{{"19250503000000", "19250503000000"}, {"19260503000000", "19260503000000"}},
         371 * DAY,
         365 * DAY,
         false},
        {{{"00000000000000", "19260503000000"},
          {Text(), Text()},
          {"soon", "later"},
          {"19260503010000", "19260502000000"}},
         DAY,
         60,
         false},
    };
    for (const auto& [spans, length, lastX, collide] : cases) {
        const Events events(spans);
        // This takes no arguments and reads the static dictionaries, so the events must exist
        // first. The last span is the latest event, whatever the order of adding: the second case
        // adds May 9 before May 3 and still expects May 9.
        const auto times = KnownTimes::sortDates();
        EXPECT_EQ(times.length, length);
        EXPECT_EQ(times.spans.back().x, lastX);
        EXPECT_EQ(times.doAnyCollide(), collide);
    }
}

TEST(Timeline, ListBandAndDetailsShowTheSameEvent) {
    BarePlay play;
    const Events events(THREE_DAYS);
    const auto band = openEvents(play);
    const auto list = all<ListBox>(play.stage).front();
    // The list value is an index from zero, so "0" stands for the event with the id 1.
    EXPECT_EQ(list->selectedValue(), "0");
    // Events that don't overlap share a row.
    EXPECT_EQ(markOf(play, "1")->y(), markOf(play, "3")->y());

    play.stage->pointerMoved(pointOn(markOf(play, "2")));
    // The tooltip adds three dots to the description, which ends with a full stop of its own,
    // hence four. The details show the text without them.
    EXPECT_TRUE(wordsOn(play.find("eventTooltip")).ends_with("4:00 AM|Seen from the quay...."));
    play.click(pointOn(markOf(play, "2"))); // an event that takes no time
    EXPECT_EQ(list->selectedValue(), "1");
    EXPECT_NE(wordsOn(play.find("eventDetails")).find("Event 2"), std::string::npos);

    const double width = band->width();
    play.click(list->toStage({20, 75}));
    EXPECT_EQ(EventTimeline::currentEvent->eventId, "3");
    // Choosing an event in the list puts its middle, minute 3630, in the middle of the view. The
    // position is negative because the band shifts to the left.
    EXPECT_NEAR(band->position(), -(2 * 1440 + 750 - width / 2), 1);
    EXPECT_FALSE(play.find("eventTooltip"));

    play.stage->pointerMoved(pointOn(markOf(play, "3")));
    // The qualified name calls the resize of Game itself, even if a derived class declares
    // another.
    play.Game::resize(1000, 600);
    EXPECT_FALSE(play.find("eventTooltip"));
    EXPECT_EQ(all<ListBox>(play.stage).front()->selectedValue(), "2");

    // Both statics must be empty after a play ends, or an event would carry over into the next
    // one.
    endLife(Life::play);
    EXPECT_FALSE(EventTimeline::currentEvent || EventsScreen::initialEvent);
}

TEST(Timeline, MovesByButtonsDragsAndTheOverviewAndThenStops) {
    BarePlay play;
    const Events events(THREE_DAYS);
    const auto band = openEvents(play);
    const double width = band->width(), length = 4 * 1440;
    EXPECT_FALSE(band->isMoving());
    // Clicks a scroll button, allows 800 units of time, checks that the band has come to rest and
    // returns its position.
    auto pan = [&](const char* button) {
        play.click(button);
        play.pass(800);
        EXPECT_FALSE(band->isMoving());
        return band->position();
    };
    EXPECT_EQ(pan("rightScroll"), -width);

    // Drag the band for three frames, and release the pointer far below it.
    const Point pressed = band->toStage({400, 200});
    play.stage->pointerPressed(pressed);
    play.stage->pointerMoved({pressed.x - 100, 790});
    play.pass(51);
    play.stage->pointerReleased({pressed.x - 100, 790});
    // While the pointer is held, the band moves by a tenth of the dragged distance in each frame:
    // 100 / 10 over three frames is 30.
    double expected = -width - 30;
    EXPECT_NEAR(band->position(), expected, 0.01);
    play.pass(2000);
    // After the release the band glides on in 41 shrinking steps, from 100 / 10.5 to 100 / 30.5,
    // about 220 in total. Steps of 0.5 are exact in binary, so the loop does include 30.5.
    for (double divisor = 10.5; divisor <= 30.5; divisor += 0.5) expected -= 100 / divisor;
    EXPECT_NEAR(band->position(), expected, 0.01);
    EXPECT_FALSE(band->isMoving());

    // If the mark is in view, a click on it doesn't move the band.
    const auto overview = play.find("zoomTimeline");
    // The overview shows the whole band in scale, so a click at 3500 / 5760 of its width brings
    // minute 3500 to the middle. The third event, at 3600 to 3660, is then in view but not
    // centred, so a wrong move to 3630 would show in the next check.
    play.click(overview->toStage({overview->width() * 3500 / length, 5}));
    EXPECT_NEAR(band->position(), width / 2 - 3500, 1);
    play.click(pointOn(markOf(play, "3")));
    EXPECT_EQ(EventTimeline::currentEvent->eventId, "3");
    EXPECT_NEAR(band->position(), width / 2 - 3500, 1);

    play.drag(pointOn(overview), overview->toStage({overview->width() - 1, 5}));
    // The band stops when its end meets the right edge of the view, and a further scroll to the
    // right changes nothing.
    EXPECT_EQ(band->position(), width - length);
    EXPECT_NEAR(play.find("navigateBox")->measuredInParent().right(), overview->width(), 1);
    EXPECT_EQ(pan("rightScroll"), width - length);
    play.click(overview->toStage({overview->width() * 700 / length, 5}));
    EXPECT_EQ(pan("leftScroll"), 0);

    play.Game::resize(1000, 600);
    const auto smaller = as<Timeline>(play.find("timeline"));
    // The minute in the middle stays there. At position 0 it is width / 2, so a view that shrinks
    // from 1000 to 800 would give 400 - 500 = -100.
    EXPECT_NEAR(smaller->position(), smaller->width() / 2 - width / 2, 1)
        << "the band keeps its place, far from the current event";
    // The third event is already the current one, so choosing it again must still bring it back to
    // the middle.
    play.click(all<ListBox>(play.stage).front()->toStage({20, 75}));
    EXPECT_NEAR(smaller->position(), smaller->width() / 2 - 3630, 1)
        << "the band moves to the event that was chosen in the list";
}

TEST(Timeline, DrawsOnlyThePartInViewOfABandThatIsTwentyYearsLong) {
    BarePlay play;
    Events::Spans spans{{"19060503010000", "19260503020000"}, {"00000000000000", "00000000000000"}};
    // Hours from 10 need no leading zero. They give the events 3 to 16, which all last until 23:59
    // and therefore overlap.
    for (int hour = 10; hour < 24; ++hour)
        spans.push_back({"19260503" + textOf(hour) + "0000", "19260503235900"});
    const Events events(spans);
    CaseEvents::getEventById("15")->redHerring = true;
    const auto band = openEvents(play);
    MainScreenDynamic::opened<EntityList>()->timeline->switchEvents("16");
    // The limit is 80 texts, while twenty years have more than 7300 days, so labels for the whole
    // band would far exceed it.
    EXPECT_LE(all<PrintedText>(band).size(), 3 * 26u + 2);
    EXPECT_NE(wordsOn(band).find("Tuesday|May 4"), std::string::npos);
    play.savePicture("events-twenty-years");

    // Each event has a row of its own, and the band has scrolled to the row of the last one.
    const auto bar = all<Scrollbar>(band).front();
    const double scrolled = bar->rect().y;
    const auto last = markOf(play, "16"), hour = Ref<Display>(all<PrintedText>(band).front());
    EXPECT_LE(last->toStage({0, last->measured().bottom()}).y, hour->toStage({}).y);
    play.stage->pointerMoved(pointOn(last));
    EXPECT_TRUE(wordsOn(play.find("eventTooltip")).starts_with("Event 16"));
    play.stage->wheelTurned(band->toStage({5, 100}), 1);
    EXPECT_EQ(bar->rect().y, scrolled - 20);
    // The mouse goes first because its drag must leave the rows at scrolled - 20. The finger then
    // moves up by 10, which scrolls them on to scrolled - 10.
    for (const bool isFinger : {false, true}) {
        Fingertip::isTouch = isFinger;
        play.stage->pointerPressed(band->toStage({300, 20}));
        play.stage->pointerMoved(band->toStage({300, 10}));
        play.pass(50);
        play.stage->pointerReleased(band->toStage({300, 10}));
        EXPECT_EQ(bar->rect().y, scrolled - (isFinger ? 10 : 20))
            << "only a finger scrolls the rows by dragging";
    }

    MainScreenDynamic::opened<EntityList>()->timeline->switchEvents("2");
    // An event with a date of zeros has no mark, but its details still appear and the band goes to
    // its start.
    EXPECT_FALSE(markOf(play, "2"));
    EXPECT_EQ(wordsOn(play.find("eventDetails")), "Event 2|Seen from the quay.");
    EXPECT_EQ(band->position(), 0);
}

TEST(Timeline, TheCloseButtonCoversNoNameOfADay) {
    BarePlay play;
    const Events events({{"19260503190000", "19260503190000"}, {"19260505120000", "19260505130000"}});
    const auto band = openEvents(play);
    const double close = band->childNamed("closeButton")->toStage({0, 0}).x;
    const auto monday = play.find("timelineLayout")->children().at(1);
    // These two conditions make the last check meaningful: Monday starts before the button, and
    // the full width of its labels would reach past it.
    ASSERT_LT(monday->toStage({0, 0}).x, close);
    const auto labels = monday->childNamed("dayLabels");
    ASSERT_GT(monday->toStage({labels->width(), 0}).x, close);
    EXPECT_LE(labels->toStage({labels->measured().right(), 0}).x, close);
}

TEST(Timeline, SaysSoWhenNoEventIsKnown) {
    BarePlay play;
    const Events events(THREE_DAYS);
    // The events stay in the dictionaries, so this shows that the flag alone keeps them off the
    // screen.
    for (const auto& event : EventInstances::InstanceEventsDict) event->knownToSleuths = false;
    EXPECT_EQ(wordsOn(openEvents(play)), "No events found yet");
    EXPECT_EQ(wordsOn(play.find("eventDetails")), "");
    play.click("closeButton");
    EXPECT_FALSE(bandOf(play));
}

TEST(Timeline, OpensFromAnEventsWindowInAStory) {
    Play play;
    LuaScriptUtility::runFromStringScript("Effects.makeEventKnown(Event.The_Theft)\n"
                                          "Effects.makeEventKnown(Event.A_Light_at_Sea)\n"
                                          "Effects.eventRevealRedHerring(Event.A_Light_at_Sea)",
                                          TextEntity::STORY, "0", {});
    play.settle();
    Global::mainScreenDynamic->removeCurrentMainDisplay(true);
    Global::mainScreenDynamic->mainOverlay->showJournal();
    play.click("journalTab5");
    EXPECT_NE(wordsOn(play.find("journalLines")).find("The Theft"), std::string::npos);

    Global::mainScreenDynamic->addEntityDisplay(play.id("The Theft"), TextEntity::EVENT);
    play.click("timelineButton");
    play.settle();
    EXPECT_FALSE(play.find("journal"));
    EXPECT_EQ(EventTimeline::currentEvent->eventId, play.id("The Theft"));
    EXPECT_TRUE(play.find("imageHover"));
    play.stage->pointerMoved(pointOn(markOf(play, play.id("A Light at Sea"))));
    play.savePicture("events");
    play.resize(900, 500);
    play.settle();
    play.savePicture("events-900");
    EXPECT_FALSE(play.find("locationDisplay"))
        << "a part of the location panel would be visible below the screen";
    play.resize(1280, 800);
    play.click(pointOn(markOf(play, play.id("A Light at Sea"))));
    EXPECT_NE(wordsOn(play.find("eventDetails")).find("false lead"), std::string::npos);
    // The bell is taken away before the event is shown. Otherwise it might already be known, and
    // the check below would prove nothing about the link.
    LuaScriptUtility::executeScript("Effects.removeFromInventory(Item.Bell)");
    MainScreenDynamic::opened<EntityList>()->timeline->switchEvents(play.id("Evening Service"));
    EXPECT_TRUE(isKnown(TextEntity::ITEM, play.id("Bell", "item")))
        << "the text about the event links to the bell";
}
