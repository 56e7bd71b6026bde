#include "ui/loading/wordmark.h"

#include <numbers>
#include <span>

namespace {

// A line or an arc of a letter. The letter is 1 high, and y grows downwards.
//
//     `radius` is 0   a line from (x, y) to (toX, toY)
//     otherwise       an arc around (x, y), clockwise from the angle `from` to the angle `to`
//
// The angles are in degrees, and 0 is on the right.
struct Stroke {
    double x, y, toX = 0, toY = 0;
    double radius = 0, from = 0, to = 360;
};

struct Letter {
    char name;
    double width;
    Stroke strokes[6];
    int count;
};

constexpr Letter alphabet[] = {
    {'A', 0.84, {{0, 1, 0.42, 0}, {0.42, 0, 0.84, 1}, {0.14, 0.68, 0.70, 0.68}}, 3},
    {'B',
     0.58,
     {{0, 0, 0, 1},
      {0, 0, 0.3, 0},
      {0, 0.5, 0.32, 0.5},
      {0, 1, 0.32, 1},
      {.x = 0.3, .y = 0.25, .radius = 0.25, .from = -90, .to = 90},
      {.x = 0.32, .y = 0.75, .radius = 0.25, .from = -90, .to = 90}},
     6},
    {'D',
     0.74,
     {{0, 0, 0, 1},
      {0, 0, 0.24, 0},
      {0, 1, 0.24, 1},
      {.x = 0.24, .y = 0.5, .radius = 0.5, .from = -90, .to = 90}},
     4},
    {'E', 0.5, {{0, 0, 0, 1}, {0, 0, 0.5, 0}, {0, 0.5, 0.42, 0.5}, {0, 1, 0.5, 1}}, 4},
    {'G', 0.96, {{.x = 0.5, .y = 0.5, .radius = 0.5, .from = 0, .to = 315}, {0.56, 0.5, 1, 0.5}}, 2},
    {'I', 0.0, {{0, 0, 0, 1}}, 1},
    {'L', 0.46, {{0, 0, 0, 1}, {0, 1, 0.46, 1}}, 2},
    {'M', 0.94, {{0.06, 1, 0.14, 0}, {0.14, 0, 0.47, 0.72}, {0.47, 0.72, 0.8, 0}, {0.8, 0, 0.88, 1}}, 4},
    {'N', 0.74, {{0, 1, 0, 0}, {0.01, 0, 0.73, 1}, {0.74, 1, 0.74, 0}}, 3},
    {'O', 1.0, {{.x = 0.5, .y = 0.5, .radius = 0.5}}, 1},
    {'Q', 1.0, {{.x = 0.5, .y = 0.5, .radius = 0.5}, {0.62, 0.66, 0.98, 1.06}}, 2},
    {'R',
     0.6,
     {{0, 0, 0, 1},
      {0, 0, 0.3, 0},
      {0, 0.52, 0.3, 0.52},
      {.x = 0.3, .y = 0.26, .radius = 0.26, .from = -90, .to = 90},
      {0.26, 0.52, 0.6, 1}},
     5},
    {'S',
     0.56,
     {{.x = 0.28, .y = 0.255, .radius = 0.255, .from = 90, .to = 325},
      {.x = 0.28, .y = 0.745, .radius = 0.255, .from = -90, .to = 145}},
     2},
    {'U',
     0.72,
     {{0, 0, 0, 0.64}, {0.72, 0, 0.72, 0.64}, {.x = 0.36, .y = 0.64, .radius = 0.36, .from = 0, .to = 180}},
     3},
    {'V', 0.84, {{0, 0, 0.42, 1}, {0.42, 1, 0.84, 0}}, 2},
};

constexpr double BLANK = 0.5;
constexpr double THICKNESS = 0.085; // thickness of the lines, as a fraction of the letters' height

const Letter* letterNamed(char name) {
    auto found = std::find_if(std::begin(alphabet), std::end(alphabet),
                              [&](const Letter& l) { return l.name == name; });
    return found == std::end(alphabet) ? nullptr : found;
}

double widthOf(char name) {
    const Letter* letter = letterNamed(name);
    return letter ? letter->width : BLANK;
}

void drawBar(Display& display, Point a, Point b, double thickness, const Paint& paint) {
    const double half = thickness / 2, rise = std::abs(b.y - a.y);
    // Draw this stroke of a letter a little longer than from `a` to `b`, so that there is no gap where two
    // strokes meet. `along` is added at both ends. `across` leads from the middle of the stroke to its edge.
    //
    // These first values are for a horizontal stroke. For all others, the `if` below replaces them.
    Point along{std::copysign(half, b.x - a.x), 0}, across{0, half};
    if (rise > 0) {
        // This stroke of a letter is vertical or slanted. Give it horizontal ends in both cases, so that an
        // "A", for example, is flat at the bottom.
        along = {0, std::copysign(half, b.y - a.y)};
        across = {half * std::hypot(b.x - a.x, rise) / rise, 0};
    }
    a = {a.x - along.x, a.y - along.y};
    b = {b.x + along.x, b.y + along.y};
    display.drawPolygon({{a.x + across.x, a.y + across.y},
                         {b.x + across.x, b.y + across.y},
                         {b.x - across.x, b.y - across.y},
                         {a.x - across.x, a.y - across.y}},
                        paint);
}

} // namespace

void drawArc(Display& display, Point middle, double radius, double thickness, double from, double to,
             const Paint& paint) {
    std::vector<Point> outline;
    int steps = std::max(8, int((to - from) / 4));
    for (int side : {1, -1}) {
        double r = radius + side * thickness / 2;
        for (int i = 0; i <= steps; ++i) {
            double part = side > 0 ? double(i) / steps : 1 - double(i) / steps;
            double angle = (from + (to - from) * part) * std::numbers::pi / 180;
            outline.push_back({middle.x + r * std::cos(angle), middle.y + r * std::sin(angle)});
        }
    }
    display.drawPolygon(std::move(outline), paint);
}

void drawWordmark(Display& display, const char* word, Point middle, double height, double spacing,
                  int colour) {
    const Paint paint{.fill = colour};
    const double thickness = height * THICKNESS;
    double width = -spacing;
    for (const char* c = word; *c; ++c) width += widthOf(*c) * height + spacing;
    double left = middle.x - width / 2, top = middle.y - height / 2;
    for (const char* c = word; *c; ++c) {
        const Letter* letter = letterNamed(*c);
        for (const Stroke& s :
             letter ? std::span(letter->strokes, size_t(letter->count)) : std::span<const Stroke>()) {
            Point start{left + s.x * height, top + s.y * height};
            if (s.radius > 0)
                drawArc(display, start, s.radius * height, thickness, s.from, s.to, paint);
            else
                drawBar(display, start, {left + s.toX * height, top + s.toY * height}, thickness, paint);
        }
        left += widthOf(*c) * height + spacing;
    }
}
