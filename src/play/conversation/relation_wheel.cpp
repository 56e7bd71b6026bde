/*
 * Draws one person in the middle of a wheel with the related people around them, and lets the
 * player move from person to person. `build` stores the first host, `bounds` computes the area,
 * and `draw` makes either the wheel or the person grid. The host, the page and the history are the
 * state; after a change to them, the whole panel is drawn again. A click on a seat adds to the
 * history, while the arrows and the history entries only move within it, and both ways end in
 * `changeHost`. Pointing at a seat fills the description list on the right.
 */
#include "play/conversation/relation_wheel.h"

#include "analytics/analytic_data.h"
#include "case/model/person.h"
#include "case/state/in_game_script.h"
#include "core/global.h"
#include "core/report.h"
#include "play/conversation/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "text/common_texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

#include <numbers>

using namespace PlayUI;
using KnownRelations::Seat;

namespace {

// SEATS is also the size of a page, so a page that isn't empty has between one and eight seats and
// finds its entry in `layouts`.
constexpr int SEATS = 8, HISTORY_ENTRIES = 10;
// Which seats of the wheel are used: the first text is for one person, the second for two people, and so on.
// Seat 1 is at the top, and the numbers go round clockwise.
constexpr std::string_view layouts[SEATS] = {"1",     "15",     "146",     "1357",
                                             "12468", "124568", "1234678", "12345678"};

constexpr int WHITE = 0xFFFFFF;
constexpr double NARROW = 160; // a column that is narrower than this has smaller text
constexpr Shadow SPOKE_GLOW{
    .colour = WHITE, .opacity = 0.9, .blurX = 10, .blurY = 10, .strength = 2, .passes = 2};

// Shows `highlight` only while the pointer is over its parent.
void showOnHover(const Ref<Display>& highlight) {
    // `highlight` must already have a parent when this function is called. It ignores the pointer,
    // because otherwise it would get between the pointer and its parent as soon as it appears.
    highlight->mouseEnabled = false;
    highlight->setVisible(false);
    highlight->parent->on("enter", {highlight, &Display::setVisible, true});
    highlight->parent->on("leave", {highlight, &Display::setVisible, false});
}

void removeGlow(Display* spoke) { spoke->setShadows({}); }

} // namespace

RelationWheel::RelationWheel() = default;
RelationWheel::~RelationWheel() = default;

void RelationWheel::build(const Text& personClickedID, bool defaultPersonGrid) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Relations_Screen, personClickedID, "RELgoto");
    hostCharacter = personClickedID;
    defaultGrid = defaultPersonGrid;
    // The default grid has no host yet, so nothing goes into the history.
    if (!defaultGrid) previousSelections.push(TextEntity::PERSON, hostCharacter);
}

// `personID` is passed by value, so it stays valid even if it came from a window that is closed
// here.
void RelationWheel::open(Text personID) {
    auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    // Close the window from which the player may have opened the wheel: it would cover the wheel.
    screen->clearAboveSlot();
    // Remove a wheel that is already open, so that there are never two of them on top of each
    // other.
    if (const auto open = MainScreenDynamic::opened<RelationWheel>()) open->removeFromParent();
    // If the open screen has switched off the menus in the screen's corners, as a conversation does, keep it
    // open and open the wheel above it. Otherwise close the open screens.
    const bool isCovering = screen->areMenusHeldOff();
    // `isCovering` is read before the hook runs, and is used again after it. The hook's result
    // replaces `screen`, and if it is null, no wheel opens.
    if (!isCovering) screen->removeSubDisplayOfOverlay();
    if ((screen = MainScreenDynamic::runHook(CASE_OPENPEOPLERELATIONS)))
        screen->addNewSubDisplayToOverlay(make<RelationWheel>(personID), false, !isCovering);
}

// --- drawing ---

void RelationWheel::bounds(double sizeWidth, double sizeHeight) {
    constexpr double LEAST_HEIGHT = 412; // the wheel needs this height, or its eight seats would overlap
    const double beside = Global::mainScreenDynamic->getBorderPlusMainButtonWidth();
    // Leaves `beside` free in total above and below the wheel, but gives up this margin where
    // height is short. With `beside` 60, a height of 600 gives 540, a height of 450 gives 412
    // rather than 390, and a height of 400 is used in full.
    const double height = std::max(sizeHeight - beside, std::min(LEAST_HEIGHT, sizeHeight));
    area = {beside, std::round((sizeHeight - height) / 2), sizeWidth - 2 * beside, height};
    draw();
}

void RelationWheel::draw() {
    if (isPersonGridOn || defaultGrid)
        guarded(REPORTER, "personGrid", [&] { personGrid(); });
    else
        guarded(REPORTER, "createWheelUI", [&] { createWheelUI(); });
}

void RelationWheel::newPanel(const Ground& ground) {
    removeChildren();
    // A first tap counts only for the panel on which it was made. After a redraw, the player has
    // to tap twice again.
    tappedPersonID = {};
    panel = put(*this, make<FramedPanel>(area.width, area.height, ground), area.x, area.y);
}

void RelationWheel::createWheelUI() {
    newPanel({theme().peopleRelationBkgd, 0x666666});
    panel->name = "relationWheel";
    const Point middle{area.width / 2, area.height / 2};
    const double side = portraitSide();
    // The first limit keeps the upper and lower portraits with their labels inside the panel, and
    // the second leaves room for the columns at the sides. In an area of 800 by 412 with portraits
    // of 80, the limits are 206 - 75 = 131 and 240 - 50 = 190, so the radius is 131.
    const double radius =
        std::min(middle.y - std::min(80.0, side / 2 + 35), 0.3 * area.width - side / 2 - 10);
    put(*panel, stretched(theme().peopleRelationCircle, 2 * radius, 2 * radius), middle.x - radius,
        middle.y - radius);

    // Find the last but one person in the history. `circleOf` needs this person only to decide in which order
    // the people appear around the wheel.
    int stepsToLast = 0;
    while (previousSelections.at(stepsToLast + 1)) ++stepsToLast;
    const auto* previous = previousSelections.at(stepsToLast - 1);
    const auto circle = KnownRelations::circleOf(hostCharacter, previous ? previous->id : Text());
    const int count = int(circle.seats.size());
    // Keeps the page in range. With 16 people the last page is 15 / 8 = 1, with 17 people it is 2,
    // and with nobody it is 0.
    pageNum = std::min(pageNum, std::max(0, count - 1) / SEATS);
    drawSeats({circle.seats.begin() + pageNum * SEATS,
               circle.seats.begin() + std::min(count, (pageNum + 1) * SEATS)},
              radius);
    // The host is drawn after the seats, so that the portrait covers the inner ends of the lines.
    drawPortrait({hostCharacter, circle.isHostKnown}, middle,
                 circle.isHostKnown ? Person::GetNameByPersonID(hostCharacter) : "", radius)
        ->name = "host";

    drawHistory();
    drawDescriptionPanel();
    if (pageNum > 0) drawPageArrow(-1);
    if (count > (pageNum + 1) * SEATS) drawPageArrow(1);
    panel->addCloseButton({this, &RelationWheel::closeScreen});
}

void RelationWheel::drawSeats(const std::vector<Seat>& seats, double radius) {
    const Point middle{area.width / 2, area.height / 2};
    // All lines go into one display that is added before the first portrait, so they run behind
    // every portrait.
    auto spokes = put(*panel, make<Display>(), 0, 0);
    for (size_t i = 0; i < seats.size(); ++i) {
        const Seat& seat = seats[i];
        const char number = layouts[seats.size() - 1][i];
        // Turns the seat number into an angle in steps of 45 degrees. Because y grows downwards,
        // seat 1 gets -90 degrees and is at the top, seat 3 gets 0 and is on the right, and seat 5
        // gets 90 and is at the bottom.
        const double angle = (number - '1' - 2) * std::numbers::pi / 4;
        const Point place{middle.x + radius * std::cos(angle), middle.y + radius * std::sin(angle)};
        auto spoke = put(*spokes, make<Display>(), 0, 0);
        spoke->drawLine(middle, place, {.line = WHITE, .lineWidth = 3, .lineOpacity = 0.9});
        auto portrait = drawPortrait(seat, place,
                                     seat.isKnown ? Person::GetNameByPersonID(seat.personID)
                                                  : TextIDs::getText(TextIDs::Unknown),
                                     0.72 * radius);
        portrait->name = std::string("seat") + number;
        // The handlers use a plain pointer to the line. The line and the portrait are both below
        // `panel`, so `newPanel` takes them away together.
        portrait->on("enter", {this, &RelationWheel::seatEntered, seat.personID, spoke.get()});
        portrait->on("leave", {&removeGlow, spoke.get()});
        // A seat with an unknown person can't become the host, but pointing at it still shows the
        // known relations.
        if (seat.isKnown) portrait->on("click", {this, &RelationWheel::swapSpots, seat.personID});
    }
}

Ref<Display> RelationWheel::drawPortrait(const Seat& seat, Point middle, const Text& label,
                                         double labelWidth) {
    const double side = portraitSide(), half = side / 2;
    auto portrait = put(*panel, make<Display>(), std::round(middle.x - half), std::round(middle.y - half));
    portrait->mouseChildren = false;
    // Returns an empty display instead of null if the person doesn't exist, so that the callers
    // can still set a name and handlers.
    if (seat.isKnown && !Person::GetPersonbyPersonID(seat.personID)) return portrait;
    portrait->drawCircle({half, half}, half - 1, {.fill = 0});
    if (seat.isKnown) {
        const Text path = EntityKinds::pictureOrStandInOf(TextEntity::PERSON, seat.personID);
        auto picture =
            put(*portrait, make<ServerPicture>(path, side, side, ServerPicture::Meanwhile::nothing), 0, 0);
        // The disc is the mask that cuts the square picture to a circle. The black circle drawn
        // before fills the place while there is no picture.
        auto disc = put(*portrait, make<Display>(), 0, 0);
        disc->drawCircle({half, half}, half - 1, {.fill = WHITE});
        picture->setMask(disc);
    } else {
        putInMiddle(*portrait, printed("?", font(TextLibrary::XLARGE, IVORY)), {0, 0, side, side});
    }
    portrait->addChild(stretched(theme().smallCircleFrame, side, side));
    showCursorOver(portrait, "person");
    if (label.empty()) return portrait;

    // Draw the name on a dark plate, because the circle and the lines to the seats run behind it.
    auto words = printedLine(label, font(TextLibrary::SMALL, WHITE, 200.0 / 255), labelWidth);
    words->drawRoundRect({-4, 0, words->width() + 8, words->height()}, 6, {.fill = NIGHT});
    // Centres the label below the portrait, but keeps it between the left column and the
    // description panel. If there isn't room for both limits, the one on the right wins, because
    // `min` is applied last.
    const double x =
        std::min(std::max(middle.x - words->width() / 2, columnWidth()), descriptionBox().x - words->width());
    // `x` is a place on the panel, but the label is a child of the portrait, so the portrait's own
    // x is taken off. The 4 makes up for the plate, which begins 4 to the left of the text.
    put(*portrait, words, std::round(x - portrait->x()) + 4, side + 1);
    return portrait;
}

void RelationWheel::drawHistory() {
    const double left = frameThickness(), width = columnWidth() - left;
    const auto headFont = font(width < NARROW ? TextLibrary::NORMAL : TextLibrary::XLARGE, IVORY);
    constexpr double ARROW_WIDTH = 28;
    const Rect head{left, double(headFont->lineHeight()), width, 40};
    auto title = printedLine(TextIDs::getText(TextIDs::VIEWED), headFont, width);
    // Put the title above the arrows if it doesn't fit between them.
    const bool fits = title->width() <= width - 2 * ARROW_WIDTH;
    putInMiddle(*panel, title, fits ? head : Rect{left, frameThickness(), width, 0});
    // The two constants also serve as numbers of steps: `at` uses them to look for a neighbour,
    // and the click passes them on to `goInHistory`. An arrow is missing where the history ends.
    for (const int direction : {EntityHistory::BACK, EntityHistory::FORWARD}) {
        if (!previousSelections.at(direction)) continue;
        const bool isBack = direction == EntityHistory::BACK;
        auto arrow = put(*panel, make<Display>(), isBack ? head.x : head.right() - ARROW_WIDTH, head.y);
        arrow->name = isBack ? "goBack" : "goForward";
        const Rect box{0, 0, ARROW_WIDTH, head.height};
        // The invisible rectangle makes the whole box react to the pointer, not just the thin sign
        // in it.
        arrow->drawRect(box, UNSEEN);
        putInMiddle(*arrow, printed(isBack ? "<" : ">", font(TextLibrary::XLARGE, IVORY)), box);
        arrow->on("click", {this, &RelationWheel::goInHistory, direction});
        showButtonCursor(arrow);
    }

    Rect box{left + std::round(0.05 * width), head.bottom() + 4, std::round(0.9 * width),
             std::max(std::round(0.04 * area.height), 22.0)};
    // The loop moves `box` down past all the entries, and the button below relies on where it
    // ends. Entry 0 is the current host, and higher numbers are further back.
    for (int stepsBack = 0; stepsBack < HISTORY_ENTRIES; ++stepsBack, box.y += box.height + 1)
        drawHistoryEntry(stepsBack, box);

    auto toGrid =
        textButton(TextIDs::getText(TextIDs::PersonGrid),
                   std::min(box.width, std::max(0.1 * area.width, 120.0)), std::round(0.1 * area.height),
                   {this, &RelationWheel::showGrid, true}, {TextIDs::getText(TextIDs::GotothePersonGrid)},
                   width < NARROW ? TextLibrary::SMALL : TextLibrary::NORMAL);
    putInMiddle(*panel, toGrid, {box.x, box.y + 16, box.width, 0})->name = "gridButton";
}

void RelationWheel::drawHistoryEntry(int stepsBack, const Rect& box) {
    auto entry = put(*panel, make<Display>(), box.x, box.y);
    entry->name = "history" + textOf(stepsBack);
    const Rect own{0, 0, box.width, box.height};
    const auto* host = previousSelections.at(-stepsBack);
    // Places without a person are drawn as empty slots without a handler, so the column has the
    // same height however long the history is.
    if (!host) return entry->drawRect(own, {.fill = SLATE, .line = DULL_BRASS, .lineOpacity = 0.3});
    entry->drawRect(own, {.fill = OLD_PAPER, .line = DULL_BRASS});
    entry->addChild(stretched(theme().relationButton, box.width, box.height));
    // Show a person's name in the history only if the wheel shows it, too.
    const bool isNamed = KnownRelations::circleOf(host->id, {}).isHostKnown;
    const Text shownName = isNamed ? Person::GetNameByPersonID(host->id) : "?????";
    const auto nameFont = font(columnWidth() < NARROW ? TextLibrary::SMALL : TextLibrary::NORMAL, 0);
    putInMiddle(*entry, printedLine(shownName, nameFont, box.width - 6), own);
    auto highlight = put(*entry, make<Display>(), 0, 0);
    highlight->drawRect(own, {.fill = WHITE, .opacity = 0.4});
    showOnHover(highlight);
    // Stores the place in the history and not the number of steps. If the current number is 5, the
    // entry two steps back stores 3, and `goBackTo` turns this into 3 - 5 = -2 when it is clicked.
    entry->on("click", {this, &RelationWheel::goBackTo, previousSelections.currentNumber() - stepsBack});
}

// `drawPortrait` also uses this box as the right limit for the labels, so a change here moves
// both. A column of 100 gives 124 instead of 90, and an area 412 high gives a top of 46 instead of
// 41.
Rect RelationWheel::descriptionBox() const {
    const double width = std::max(std::round(0.9 * columnWidth()), 124.0);
    return {area.width - frameThickness() - 4 - width, std::max(std::round(0.1 * area.height), 46.0), width,
            std::round(0.8 * area.height)};
}

void RelationWheel::drawDescriptionPanel() {
    const auto [x, y, width, height] = descriptionBox();
    put(*panel, stretched(theme().talkTypesBkgrdImage, width, height), x, y);
    // The list starts empty and is filled by `seatEntered`. The 8 and the 16 are twice the margins
    // of 4 and 8 in the next line.
    descriptions = make<ScrolledList>(width - 8, height - 16, ScrolledList::Direction::down, 10);
    put(*panel, descriptions, x + 4, y + 8)->name = "descriptions";
    descriptions->bar->followWheel(panel);
}

void RelationWheel::drawPageArrow(int direction) {
    constexpr double WIDTH = 25;
    const double height = 0.08 * area.height;
    const double x = direction < 0 ? columnWidth() + 10 : area.width - columnWidth() - WIDTH - 20;
    auto arrow = put(*panel, make<Display>(), x, 0.85 * area.height);
    arrow->name = direction < 0 ? "pageLeft" : "pageRight";
    // `base` is the x of the arrow's flat side, and `WIDTH - base` is the x of its tip. To the
    // left, the corners are at 25, 0 and 25; to the right, they are at 0, 25 and 0.
    const double base = direction < 0 ? WIDTH : 0;
    const std::vector<Point> corners{{base, 0}, {WIDTH - base, height / 2}, {base, height}};
    // The area that reacts to the pointer is larger than the small triangle, so that the arrow is
    // easier to hit.
    arrow->drawRect(Rect{0, 0, WIDTH, height}.grown(6), UNSEEN);
    arrow->drawPolygon(corners, {.fill = DULL_BRASS, .line = OLD_PAPER, .lineWidth = 2});
    auto highlight = put(*arrow, make<Display>(), 0, 0);
    highlight->drawPolygon(corners, {.fill = OLD_PAPER});
    showOnHover(highlight);
    arrow->on("click", {this, &RelationWheel::turnPage, direction});
}

// --- what the player does ---

void RelationWheel::seatEntered(const Text& personID, Display* spoke) {
    constexpr double PADDING = 5;
    // If the host also has a seat, its line doesn't glow. `swapSpots` ignores a click on such a
    // seat, too.
    if (personID != hostCharacter) spoke->setShadows({SPOKE_GLOW});
    // The old texts are cleared here and not when the pointer leaves the seat. So the player can
    // move the pointer over to the list and scroll it.
    descriptions->clear();
    const double width = descriptions->rowWidth(), wrap = width - 2 * PADDING;
    const unsigned size = columnWidth() < NARROW ? TextLibrary::SMALL : TextLibrary::NORMAL;
    for (const auto& [title, body] : KnownRelations::between(hostCharacter, personID)) {
        auto box = make<Display>();
        double y = bottomOf(put(*box, printed(title, font(size, IVORY), wrap), PADDING, PADDING));
        y = bottomOf(put(*box, printed(body, font(size, OLD_PAPER), wrap), PADDING, y + 10));
        // The background is drawn last because its height depends on both texts. It is drawn on
        // the box itself, so it still lies behind them.
        box->drawRect({0.5, 0.5, width - 1, y + PADDING}, {.fill = NIGHT, .line = DULL_BRASS});
        descriptions->addRow(box);
    }
}

void RelationWheel::swapSpots(const Text& personID) {
    if (personID == hostCharacter) return;
    // A touch screen has no pointer that hovers, so the first tap on a person just stores the ID
    // and leaves the descriptions to be read. `std::exchange` returns the ID tapped before, so a
    // second tap on the same person goes on, and a tap on somebody else starts again.
    if (Global::isMobile && std::exchange(tappedPersonID, personID) != personID) return;
    // The history must get the person before `changeHost`, because drawing the wheel reads the
    // history.
    previousSelections.push(TextEntity::PERSON, personID);
    changeHost(personID);
}

void RelationWheel::goInHistory(int steps) {
    // `go` moves the current place, and `at()` then reads the entry there. Nothing is added, so
    // the player can still go forward again.
    if (previousSelections.go(steps)) changeHost(previousSelections.at()->id);
}

void RelationWheel::goBackTo(int place) { goInHistory(place - previousSelections.currentNumber()); }

void RelationWheel::changeHost(const Text& personID) {
    hostCharacter = personID;
    // The page belonged to the circle of the previous host.
    pageNum = 0;
    draw();
}

void RelationWheel::turnPage(int direction) {
    // There is no check here, because an arrow exists only if there is a page in its direction,
    // and `createWheelUI` limits the page again.
    pageNum += direction;
    draw();
}

void RelationWheel::closeScreen() {
    if (auto screen = MainScreenDynamic::shown()) screen->clearControlsFromOverlay();
    // The wheel has to be off the screen before the quiz goes on and the closing script runs. The
    // lines after this one use no members, so they don't need the wheel to exist any longer.
    removeFromParent();
    if (auto screen = MainScreenDynamic::shown()) screen->mainOverlay->resumeQuiz();
    InGameScript::triggerCaseScript(CASE_CLOSEPEOPLERELATIONS);
}
