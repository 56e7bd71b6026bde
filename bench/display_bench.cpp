// Measures how long the display tree takes to paint a busy map. For comparison, another benchmark draws the
// same pictures with plain cairo calls.
#include "platform/picture.h"
#include "platform/stage.h"
#include "text/text_library.h"

#include <benchmark/benchmark.h>
#include <cairo.h>
#include <random>

namespace {

// Builds a scene from a scaled ground picture, small pictures and rounded panels, then paints it
// again for each measured frame. The tree benchmark sets up its objects once and leaves the
// drawing to the stage, while the cairo one issues its own calls for each frame. Both shift only
// the ground and stack the layers in the same order. A change to one must be copied to the other,
// or their times can't be compared.
constexpr int WIDTH = 1280, HEIGHT = 800;
constexpr int MARKERS = 120, PANELS = 30, TEXTS = 40;

// Lays 40 rounded figures over each other, each a little lower and further right. In a bitmap of
// 48 by 48, the last one starts at 37.44, 31.2 and is 24 wide, so it runs over the edge. The
// exclusive-or changes only the lower 24 bits, since even 39 * 0x050709 fits into them.
Ref<Bitmap> drawing(int width, int height, uint32_t colour) {
    auto bitmap = make<Bitmap>(width, height, 0);
    Canvas canvas(*bitmap);
    for (int i = 0; i < 40; ++i)
        canvas.figure({.box = {i * width / 50.0, i * height / 60.0, width / 2.0, height / 2.0},
                       .corners = {9, 9, 9, 9},
                       .paint = {.fill = int(colour ^ unsigned(i * 0x050709)), .opacity = 0.8}},
                      1);
    return bitmap;
}

struct Place {
    double x, y;
};

// The pictures of the map and their places. Both benchmarks use the same ones.
struct Map {
    // The fixed seed gives the same places in each run. With x up to 1079 and y up to 739, a panel
    // of 180 by 50 ends at 1259, 789 at most, inside the window.
    Map() {
        std::mt19937 random(7);
        auto place = [&] {
            return Place{double(random() % (WIDTH - 200)), double(random() % (HEIGHT - 60))};
        };
        for (auto* places : {&markers, &panels, &texts})
            places->resize(places == &markers ? MARKERS : places == &panels ? PANELS : TEXTS);
        for (auto* places : {&markers, &panels, &texts}) std::generate(places->begin(), places->end(), place);
    }
    Ref<Bitmap> map = make<Bitmap>(2048, 1536, 0xFF334455);
    Ref<Bitmap> marker = drawing(48, 48, 0xC29D0F);
    Ref<Bitmap> words = drawing(180, 20, 0xE9DFC7);
    std::vector<Place> markers, panels, texts;
    // At this scale the map measures 1638.4 by 1228.8, which covers the window even after a shift
    // by -1.
    double scale = 0.8;
};

void paintWithTree(benchmark::State& state) {
    Map map;
    auto stage = make<Stage>(WIDTH, HEIGHT, 1.0);
    auto ground = make<Picture>(map.map);
    ground->setScale(map.scale);
    stage->addChild(ground);
    for (const auto& p : map.markers) {
        auto marker = make<Display>();
        marker->addChild(make<Picture>(map.marker));
        marker->moveTo(p.x, p.y);
        stage->addChild(marker);
    }
    for (const auto& p : map.panels) {
        auto panel = make<Display>();
        panel->drawRoundRect({0, 0, 180, 50}, 8, {.fill = 0x0A0405, .opacity = 0.8, .line = 0xC29D0F});
        panel->moveTo(p.x, p.y);
        stage->addChild(panel);
    }
    for (const auto& p : map.texts) {
        auto text = make<Picture>(map.words);
        text->moveTo(p.x, p.y);
        stage->addChild(text);
    }
    for (auto _ : state) {
        // Move the map by one unit, so that everything has to be painted again.
        ground->setX(ground->x() == 0 ? -1 : 0);
        benchmark::DoNotOptimize(stage->paintFrame());
    }
}

void paintByHand(benchmark::State& state) {
    Map map;
    auto target = make<Bitmap>(WIDTH, HEIGHT);
    cairo_t* cairo = cairo_create(target->surface());
    auto picture = [&](const Bitmap& bitmap, double x, double y, double scale, cairo_filter_t filter) {
        // Saving and restoring keeps the shift and the scale from adding up from one picture to
        // the next.
        cairo_save(cairo);
        cairo_translate(cairo, x, y);
        cairo_scale(cairo, scale, scale);
        cairo_set_source_surface(cairo, bitmap.surface(), 0, 0);
        // The filter belongs to the pattern that the line above has made, so it must be set anew
        // for each picture.
        cairo_pattern_set_filter(cairo_get_source(cairo), filter);
        cairo_rectangle(cairo, 0, 0, bitmap.width, bitmap.height);
        cairo_fill(cairo);
        cairo_restore(cairo);
    };
    int shift = 0;
    for (auto _ : state) {
        shift = shift == 0 ? -1 : 0;
        cairo_set_source_rgb(cairo, 0, 0, 0);
        cairo_paint(cairo);
        picture(*map.map, shift, 0, map.scale, CAIRO_FILTER_BILINEAR);
        for (const auto& p : map.markers) picture(*map.marker, p.x, p.y, 1, CAIRO_FILTER_NEAREST);
        for (const auto& p : map.panels) {
            constexpr double RIGHT = 180, DOWN = 50, R = 8, QUARTER = M_PI / 2;
            // Cairo joins each arc to the one before with a straight line, and closing the path
            // adds the left edge.
            cairo_new_sub_path(cairo);
            cairo_arc(cairo, p.x + R, p.y + R, R, 2 * QUARTER, 3 * QUARTER);
            cairo_arc(cairo, p.x + RIGHT - R, p.y + R, R, 3 * QUARTER, 4 * QUARTER);
            cairo_arc(cairo, p.x + RIGHT - R, p.y + DOWN - R, R, 0, QUARTER);
            cairo_arc(cairo, p.x + R, p.y + DOWN - R, R, QUARTER, 2 * QUARTER);
            cairo_close_path(cairo);
            cairo_set_source_rgba(cairo, 0.04, 0.02, 0.02, 0.8);
            // Keeps the path, which the stroke needs for the outline.
            cairo_fill_preserve(cairo);
            cairo_set_source_rgb(cairo, 0.76, 0.62, 0.06);
            cairo_set_line_width(cairo, 1);
            cairo_stroke(cairo);
        }
        for (const auto& p : map.texts) picture(*map.words, p.x, p.y, 1, CAIRO_FILTER_NEAREST);
        cairo_surface_flush(target->surface());
    }
    cairo_destroy(cairo);
}

} // namespace

BENCHMARK(paintByHand)->Name("busy map, plain cairo")->Unit(benchmark::kMillisecond)->MinTime(1);
BENCHMARK(paintWithTree)->Name("busy map, display tree")->Unit(benchmark::kMillisecond)->MinTime(1);
