/*
 * Lets the player distribute points and draws the result as a list and a wheel. The state is
 * `userAtt` and `pointsLeft`, and the displays hold none of it: a click on a button changes both
 * numbers, and createWheel() then removes and redraws everything. `attArray` keeps the starting
 * values as the lower limit, and its indices match those of `userAtt`. The limits are kept by
 * drawRow(), which leaves out a button whose change isn't allowed.
 */
#include "sleuths/screens/creation/attribute_wheel.h"

#include "core/report.h"
#include "platform/fingertip.h"
#include "sleuths/model/attribute.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/hover_box.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/language_translated_text.h"

#include <numbers>

using namespace StoreUI;
using namespace SleuthUI;

namespace {

constexpr size_t WEDGES = 7;
constexpr int HIGHEST = 10;
constexpr double TOP = 6, HEADER = 26;

Ref<TextFont> letters() { return white(TextLibrary::NORMAL, 220); }

// Returns black for a number outside the 24-bit range. The test comes before the cast, because
// casting a double that doesn't fit into an int is undefined. NaN fails both comparisons and
// becomes black as well.
int colourOf(const Attribute& attribute) {
    const double colour = leadingInteger(attribute.colour);
    return colour >= 0 && colour <= 0xFFFFFF ? int(colour) : 0;
}

// Returns the outline of a wedge of the wheel. The wheel's centre is at (0, 0). The first wedge ends at the
// top, and the others follow clockwise.
std::vector<Point> wedge(size_t number, double radius) {
    constexpr double SPAN = 360.0 / WEDGES;
    const double end = -90 + number * SPAN;
    std::vector<Point> points{{0, 0}};
    // Goes along the arc in steps of one degree. SPAN isn't a whole number (about 51.4), so the
    // loop runs up to one step past `end` and std::min() pulls that last point back. Without this,
    // a narrow gap would stay open between neighbouring wedges. Wedge 0 goes from about -141.4 to
    // exactly -90 degrees, which is the top because y grows downwards.
    for (double angle = end - SPAN; angle < end + 1; ++angle) {
        const double radians = std::min(angle, end) * std::numbers::pi / 180;
        points.push_back({radius * std::cos(radians), radius * std::sin(radians)});
    }
    return points;
}

} // namespace

void AttributeWheel::build(double width, double height, const Text& professionID) {
    name = "wheel";
    attArray = startingAttributesOf(professionID);
    // Copy the values before resize(), because drawing reads `userAtt` for each shown row.
    for (const auto& start : attArray) userAtt.push_back(start->AvaliableAtribValue);
    resize(width, height);
}

void AttributeWheel::resize(double width, double height) {
    pw = width;
    ph = height;
    guarded("UI.AttributeWheel", "createWheel", [&] { createWheel(); });
}

// The values are totals, not just the points spent: an attribute that starts at 4 and got 2 points
// is returned as 6. The records in `attArray` stay unchanged, because drawRow() still needs the
// starting values.
AttributeValues AttributeWheel::getAttributes() const {
    AttributeValues values;
    for (size_t k = 0; k < userAtt.size(); ++k) {
        auto value = values.emplace_back(make<AvailableAttribute>());
        value->AvaliableAtribID = attArray[k]->AvaliableAtribID;
        value->AvaliableAtribValue = userAtt[k];
    }
    return values;
}

size_t AttributeWheel::shownRows() const { return std::min(attArray.size(), WEDGES); }

Ref<Attribute> AttributeWheel::attributeAt(size_t k) const {
    return Attribute::getAttributeById(attArray[k]->AvaliableAtribID);
}

void AttributeWheel::createWheel() {
    constexpr double FOR_A_FINGER = 36, WIDEST_PITCH = 46;
    removeChildren();
    // Put the seven attributes and the remaining points in one column. If these eight lines were too close
    // together for a finger, use two columns.
    const double listHeight = ph - TOP - HEADER;
    // Two columns are used if `ph` is below 320: 6 + 26 go to the heading, and 288 / 8 is just 36.
    // At a height of 232, eight lines would get only 25 each, so there are two columns of four
    // with a pitch of min(50, 46) = 46.
    const size_t inColumn = listHeight / (WEDGES + 1) < FOR_A_FINGER ? 4 : WEDGES + 1;
    const double pitch = std::floor(std::min(listHeight / inColumn, WIDEST_PITCH));
    const double x = std::round((inColumn == 4 ? 0.07 : 0.1) * pw), width = std::round(0.31 * pw);
    auto line = [&](size_t k) {
        return Rect{x + k / inColumn * (width + 15), TOP + HEADER + k % inColumn * pitch, width, pitch - 4};
    };
    put(*this, label(TextIDs::SleuthAttributes, gold(TextLibrary::NORMAL)), x, TOP);
    for (size_t k = 0; k < shownRows(); ++k) drawRow(k, line(k));
    auto left = printed(TextIDs::getText(TextIDs::PointsRemaining) + ": " + textOf(pointsLeft), letters());
    // The remaining points take the line right after the last attribute. That is why the layout
    // counts WEDGES + 1 lines.
    const Rect last = line(shownRows());
    put(*this, left, last.right() - left->width(), last.y + (last.height - left->height()) / 2);
    drawWheel((inColumn == 4 ? 0.82 : 0.68) * pw);
}

void AttributeWheel::drawWheel(double x) {
    putInMiddle(*this, label(TextIDs::AttributeWheel, gold(TextLibrary::NORMAL)), {x, TOP, 0, 0});
    const double radius = std::min(0.1 * pw, (ph - TOP - HEADER - 6) / 2);
    // The origin of this display is the centre of the wheel, as wedge() expects.
    auto wheel = put(*this, make<Display>(), x, TOP + HEADER + radius);
    wheel->drawCircle({0, 0}, radius, {.line = 0xFFFFFF, .lineOpacity = 0.6});
    for (size_t k = 0; k < shownRows(); ++k) {
        if (userAtt[k] <= 0) continue;
        auto slice = put(*wheel, make<Display>(), 0, 0);
        slice->name = "wedge";
        // The radius is proportional to the value, so a 4 reaches 40% of the way to the rim. A
        // starting value above HIGHEST is cut to it, so that the wedge stays inside the circle.
        slice->drawPolygon(
            wedge(k, radius * std::min(userAtt[k], HIGHEST) / HIGHEST),
            {.fill = colourOf(*attributeAt(k)), .gradient = {{}, radius * 150 / 255, 0xEEEEEE}});
        slice->on(Fingertip::hoverEvent(), {this, &AttributeWheel::toolTip, k});
    }
}

void AttributeWheel::drawRow(size_t k, const Rect& box) {
    constexpr double SQUARE = 16;
    const auto attribute = attributeAt(k);
    // The last 2.8 sides of the row hold "-", the number and "+". Both buttons are one side wide,
    // which leaves 0.8 of a side for the number. The number is centred over the whole stretch, so
    // it doesn't move when a button is left out.
    const double side = box.height, minusX = box.width - 2.8 * side;
    auto row = put(*this, make<Display>(), box.x, box.y);
    row->name = LanguageTranslatedText::getTextByID(attribute->nameID);

    auto words = put(*row, make<Display>(), 0, 0);
    words->drawRect({0, (side - SQUARE) / 2, SQUARE, SQUARE}, {.fill = colourOf(*attribute)});
    put(*words, printedLine(row->name, letters(), minusX - 1.5 * SQUARE), 1.5 * SQUARE,
        (side - letters()->lineHeight()) / 2);
    // Covers the space between square and name too, so that the tooltip responds to the whole area
    // and not only to the drawn parts.
    words->drawRect(words->measured(), UNSEEN);
    words->on(Fingertip::hoverEvent(), {this, &AttributeWheel::toolTip, k});

    // Only points that the player has added can be taken back, never those that the profession
    // gives.
    if (userAtt[k] > attArray[k]->AvaliableAtribValue)
        put(*row, signButton("-", side, {this, &AttributeWheel::changeAttributeValue, k, -1}), minusX, 0);
    putInMiddle(*row, printed(textOf(userAtt[k]), letters()), {minusX, 0, 2.8 * side, side});
    if (userAtt[k] < HIGHEST && pointsLeft > 0)
        put(*row, signButton("+", side, {this, &AttributeWheel::changeAttributeValue, k, 1}),
            box.width - side, 0);
}

void AttributeWheel::toolTip(size_t k, Event& event) {
    const auto attribute = attributeAt(k);
    auto words = make<Display>();
    auto title =
        put(*words, printed(LanguageTranslatedText::getTextByID(attribute->nameID), letters()), 0, 0);
    put(*words,
        printedWithLinks(LanguageTranslatedText::getTextByID(attribute->descriptionID),
                         white(TextLibrary::SMALL, 180), 0.3 * pw),
        0, bottomOf(title));
    HoverBox::show(event.currentTarget, HoverBox::around(words, 0.9), 30);
}

// Spends a point on an attribute if `by` is 1, or takes a point back if `by` is -1. Needs no check, because
// the list has buttons only for allowed changes.
void AttributeWheel::changeAttributeValue(size_t k, int by) {
    // Both numbers change by opposite amounts, so the points spent plus `pointsLeft` always make
    // three. The redraw is needed for the buttons as well as the numbers: spending the last point
    // must remove every "+".
    userAtt[k] += by;
    pointsLeft -= by;
    createWheel();
}
