/*
 * Lays out the details of one event inside a dark frame. `build` stores the size and calls
 * `theEvent`, which drops the old contents and draws everything again, so nothing is updated in
 * place. The layout starts at the bottom: the height of the date limits the picture and the
 * description, and the picture then decides where the title and the description begin. `reveal`
 * draws nothing and has to be called separately.
 */
#include "play/journal/events_screen.h"

#include "case/state/event_instances.h"
#include "core/report.h"
#include "play/journal/texts.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "script/commands.h"
#include "script/game_time.h"
#include "ui/controls/server_picture.h"
#include "ui/services/paged_text_control.h"

using namespace PlayUI;

namespace {

constexpr double MARGIN = 10;
// If the panel is lower than this, the event's description is printed smaller, so that more of it fits into
// the panel.
constexpr double FULL_HEIGHT = 260;

Text descriptionOf(const CaseEvents& event) {
    if (!EventsScreen::isRevealedRedHerring(event)) return event.textEntityDescription;
    return event.textEntityDescription + "\n\n" + TextIDs::getText(TextIDs::ThisTurnOutD) + ".";
}

// Returns a font of this size, or of `smallerSize` if the text is too long for one line.
Ref<TextFont> fontThatFits(const Text& text, double width, unsigned size, unsigned smallerSize) {
    const auto large = EventsScreen::eventFont(size);
    return large->getTextBoundaries(text).width <= width ? large : EventsScreen::eventFont(smallerSize);
}

} // namespace

Ref<CaseEvents> EventsScreen::firstKnownEvent() {
    const auto known = EventInstances::InstanceEventsDict.first(&EventInstances::knownToSleuths, 1);
    return known ? CaseEvents::getEventById(known->eventID) : nullptr;
}

void EventsScreen::reveal(const Ref<CaseEvents>& event) {
    if (event) LuaScriptUtility::revealLinks(descriptionOf(*event));
}

bool EventsScreen::isRevealedRedHerring(const CaseEvents& event) {
    const auto known = EventInstances::getEventInstanceById(event.eventId);
    // Two records are compared: the story still marks the event as a red herring, but the play's
    // record no longer does. An event without a play record counts as not revealed.
    return event.redHerring && known && !known->redHerring;
}

Ref<TextFont> EventsScreen::eventFont(unsigned size) {
    return font(size, EntityKinds::lightInkOf(TextEntity::EVENT));
}

void EventsScreen::build(double width, double height) {
    name = "eventDetails";
    size = {0, 0, width, height};
    theEvent(initialEvent ? initialEvent : firstKnownEvent());
}

void EventsScreen::theEvent(const Ref<CaseEvents>& event) {
    // Stored before anything is drawn, so that a screen built later begins with this event even if
    // drawing it fails.
    initialEvent = event;
    guarded("UI.EventsScreen", "createContentPlaceholder", [&] {
        removeChildren();
        addChild(make<FramedPanel>(size.width, size.height, Ground{.colour = NIGHT}));
        if (event) createContentPlaceholder(*event);
    });
}

void EventsScreen::createContentPlaceholder(const CaseEvents& event) {
    const double border = theme().borderWidth, edge = MARGIN + border;
    const Text when = GameTime::getDateStringForEvent(event.eventId);
    const double lineWidth = size.width - 2 * edge;
    auto date =
        printed(when, fontThatFits(when, lineWidth, TextLibrary::NORMAL, TextLibrary::SMALL), lineWidth);
    put(*this, date, edge, size.height - border - 3 - date->height());

    double column = edge;
    // In a panel 130 high, scale is 0.5 and the header is round(22.5) = 23 high. Above
    // FULL_HEIGHT, nothing is enlarged.
    const double scale = std::min(1.0, size.height / FULL_HEIGHT), header = std::round(45 * scale);
    Rect text{0.05 * size.width, border + header + std::round(MARGIN * scale), 0.9 * size.width,
              size.height - 2 * border - header - date->height()};
    if (const Text path = EntityKinds::pictureOf(TextEntity::EVENT, event.eventId); path.isSet()) {
        const double width = std::round(0.2 * size.width);
        const double height = std::round(std::min(0.8 * size.height, date->y() - edge - 2));
        put(*this, make<ServerPicture>(path, width, height), edge, edge)
            ->addButtonsOf(TextEntity::EVENT, event.eventId);
        column = text.x = edge + width + edge;
        text.width = std::min(0.9 * (size.width - width), size.width - edge - column);
    }

    const double titleWidth = size.width - edge - column;
    const auto titleFont = fontThatFits(event.name(), titleWidth, TextLibrary::LARGE, TextLibrary::NORMAL);
    auto title = printedWithLinks(event.name(), titleFont, titleWidth);
    // Shrinks a title that is too high for the header: with a header of 45, a title 100 high gets
    // scale 0.5. The inner max keeps a title of height 0 from causing a division by zero.
    title->setScale(std::min(1.0, (header + 5) / std::max(1.0, title->height())));
    put(*this, title, column, std::round(border + (header - title->height()) / 2));
    // The pages are laid out in a larger box and then scaled down to the real one. At scale 0.5, a
    // box 300 wide is laid out 600 wide, so more text fits on a page.
    auto pages = make<PagedTextControl>(event.currentEntityDescription(), descriptionOf(event),
                                        std::round(text.width / scale), std::round(text.height / scale));
    put(*this, pages, std::round(text.x), text.y)->setScale(scale);
}
