#include "platform/canvas.h"

#include <cairo.h>
#include <numbers>

namespace {

constexpr double QUARTER = std::numbers::pi / 2;
// A picture that is shown at less than 0.6 of its size is drawn from a scaled-down copy: this is faster, and
// the picture doesn't flicker when it moves.
constexpr double SMALL = 0.6;
// Pictures with more pixels than this count as large, such as maps.
constexpr double LARGE = 1024 * 1024;

// Returns the scale of the copy from which a picture is drawn. Usually the copy has the size in which the
// picture is shown. But a large picture at a scale from 0.15 to 0.6 is drawn from a copy with half or a
// quarter of its size, because making a new copy for each step of a zoom would take too long.
double scaleOfCopy(const Bitmap& bitmap, double scale) {
    if (scale >= SMALL || scale < SMALL / 4 || bitmap.width * double(bitmap.height) <= LARGE)
        return std::min(scale, 1.0);
    return scale < SMALL / 2 ? 0.25 : 0.5;
}

// Returns whether the scale is 1, apart from the rounding errors of multiplied matrices.
bool isOne(double scale) { return std::abs(scale - 1) < 1e-4; }

// Returns whether a large picture has moved without changing its size, for example because the player drags a
// zoomed map. To find this out, the function remembers the last large picture, its size and its place.
bool isOnlyMoved(const Bitmap& bitmap, const Matrix& to) {
    // If this function returns true, the caller makes a scaled copy of the picture and keeps it, so that the
    // picture needn't be scaled again for each frame. Return false if such a copy isn't worthwhile:
    // - A small picture is scaled quickly anyway.
    // - A turned picture would still have to be turned for each frame.
    // - A picture that is shown in its own size isn't scaled at all.
    // - If a picture is enlarged by MOST_STRETCHED or more, the copy would need too much memory.
    constexpr double MOST_STRETCHED = 1.25;
    const bool isLarge = bitmap.width * to.xx * bitmap.height * to.yy > LARGE / 2;
    if (!isLarge || !to.isStraight() || (isOne(to.xx) && isOne(to.yy)) ||
        !(to.xx > 0 && to.xx < MOST_STRETCHED && to.yy > 0 && to.yy < MOST_STRETCHED))
        return false;
    static struct {
        const Bitmap* bitmap; // may be destroyed already, so only its address is used
        Matrix to;
        bool hasMoved;
    } last{};
    const bool isSame = last.bitmap == &bitmap && last.to.xx == to.xx && last.to.yy == to.yy;
    last = {&bitmap, to, isSame && (last.hasMoved || !last.to.isNearly(to))};
    return last.hasMoved;
}

double distanceToLine(Point p, Point a, Point b) {
    double dx = b.x - a.x, dy = b.y - a.y, length = dx * dx + dy * dy;
    double along = length > 0 ? std::clamp(((p.x - a.x) * dx + (p.y - a.y) * dy) / length, 0.0, 1.0) : 0;
    return std::hypot(p.x - a.x - along * dx, p.y - a.y - along * dy);
}

bool isInPolygon(Point p, const std::vector<Point>& points) {
    bool inside = false;
    for (size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
        Point a = points[i], b = points[j];
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

// Returns whether a polygon's outline runs clockwise. A box has no `points`, and always runs clockwise.
bool runsClockwise(const std::vector<Point>& points) {
    double area = 0;
    for (size_t i = 0, j = points.size() - 1; i < points.size(); j = i++)
        area += points[j].x * points[i].y - points[i].x * points[j].y;
    return area >= 0;
}

// Returns whether the point lies in the figure's box, which may have round corners, after growing the box by
// `grown` on every side.
bool isInBox(Point p, const Figure& f, double grown) {
    Rect box = f.box.grown(grown);
    if (box.width < 0 || box.height < 0 || p.x < box.x || p.y < box.y || p.x > box.right() ||
        p.y > box.bottom())
        return false;
    bool left = p.x < box.x + box.width / 2, top = p.y < box.y + box.height / 2;
    double corner = top ? (left ? f.corners.topLeft : f.corners.topRight)
                        : (left ? f.corners.bottomLeft : f.corners.bottomRight);
    if (corner <= 0) return true;
    double across = std::min(corner + grown, box.width / 2);
    double down = std::min(corner * f.cornerStretch + grown, box.height / 2);
    double x = across - (left ? p.x - box.x : box.right() - p.x),
           y = down - (top ? p.y - box.y : box.bottom() - p.y);
    return x <= 0 || y <= 0 || (x * x) / (across * across) + (y * y) / (down * down) <= 1;
}

void setGradient(cairo_t* cairo, const Paint& paint, double opacity) {
    const auto& [middle, radius, inner] = paint.gradient;
    cairo_pattern_t* pattern = cairo_pattern_create_radial(middle.x, middle.y, 0, middle.x, middle.y, radius);
    for (auto [at, colour] : {std::pair{0, inner}, {1, paint.fill}})
        cairo_pattern_add_color_stop_rgba(pattern, at, (colour >> 16 & 255) / 255.0,
                                          (colour >> 8 & 255) / 255.0, (colour & 255) / 255.0, opacity);
    cairo_set_source(cairo, pattern);
    cairo_pattern_destroy(pattern);
}

} // namespace

void setColour(cairo_t* cairo, int colour, double opacity) {
    cairo_set_source_rgba(cairo, (colour >> 16 & 255) / 255.0, (colour >> 8 & 255) / 255.0,
                          (colour & 255) / 255.0, opacity);
}

bool Figure::isHit(Point p) const {
    bool filled = paint.fill != Paint::NONE;
    if (!filled && paint.line == Paint::NONE) return false;
    double half = paint.line == Paint::NONE ? 0 : std::max(paint.lineWidth, 1.0) / 2;
    if (points.empty()) return isInBox(p, *this, half) && (filled || !isInBox(p, *this, -half));
    if (filled && points.size() > 2 && isInPolygon(p, points)) return true;
    for (size_t i = 0, j = points.size() - 1; half > 0 && i < points.size(); j = i++)
        if (distanceToLine(p, points[i], points[j]) <= half) return true;
    return false;
}

Canvas::Canvas(Bitmap& target) : target(target), cairo(cairo_create(target.surface())) {}

Canvas::~Canvas() { cairo_destroy(cairo); }

void Canvas::setMatrix(const Matrix& m) {
    matrix = m;
    cairo_matrix_t through{m.xx, m.yx, m.xy, m.yy, m.x0, m.y0};
    // Replace a matrix that scales everything to nothing, because cairo doesn't accept it.
    if (!m.isInvertible()) through = {1e-6, 0, 0, 1e-6, m.x0, m.y0};
    cairo_set_matrix(cairo, &through);
}

bool Canvas::sees(const Rect& box) const {
    double left, top, right, bottom;
    cairo_clip_extents(cairo, &left, &top, &right, &bottom);
    return box.meets({left, top, right - left, bottom - top});
}

void Canvas::fill(const Rect& box, int colour, double opacity) {
    setColour(cairo, colour, opacity);
    cairo_rectangle(cairo, box.x, box.y, box.width, box.height);
    cairo_fill(cairo);
}

void Canvas::picture(const Bitmap& bitmap, double opacity, Point at) {
    Matrix before = matrix, to = matrix * Matrix::moved(at.x, at.y);
    double across = to.scaleX(), down = to.scaleY();
    const Bitmap* shown = &bitmap;
    if (across < SMALL || down < SMALL) {
        const double copyAcross = scaleOfCopy(bitmap, across), copyDown = scaleOfCopy(bitmap, down);
        int width = std::max(1, int(std::ceil(bitmap.width * copyAcross)));
        int height = std::max(1, int(std::ceil(bitmap.height * copyDown)));
        // Scale to a quarter in two steps: cairo halves a large picture in a millisecond, but takes much
        // longer to scale it to a quarter at once.
        if (copyAcross == 0.25 && copyDown == 0.25)
            shown = &bitmap.smallCopy((bitmap.width + 1) / 2, (bitmap.height + 1) / 2);
        shown = &shown->smallCopy(width, height);
        to = to * Matrix::scaled(double(bitmap.width) / width, double(bitmap.height) / height);
    }
    // While a large picture only moves, as when the player drags a map, draw a copy of the picture that has
    // exactly its size on the screen. Otherwise cairo would scale the picture again for each frame.
    if (isOnlyMoved(*shown, to)) {
        shown =
            &shown->smallCopy(int(std::ceil(shown->width * to.xx)), int(std::ceil(shown->height * to.yy)));
        to = Matrix::moved(to.x0, to.y0);
    }
    // If the picture is drawn in its original size, move it to whole pixels. It stays sharp there, and cairo
    // only has to copy it.
    bool isPlain = to.isStraight() && isOne(to.xx) && isOne(to.yy);
    if (isPlain) to = Matrix::moved(std::floor(to.x0 + 0.5), std::floor(to.y0 + 0.5));
    setMatrix(to);
    cairo_set_source_surface(cairo, shown->surface(), 0, 0);
    cairo_pattern_t* source = cairo_get_source(cairo);
    cairo_pattern_set_filter(source, isPlain ? CAIRO_FILTER_NEAREST : CAIRO_FILTER_BILINEAR);
    // Let cairo repeat the outermost pixels of a scaled picture beyond its edge. Otherwise cairo would mix
    // them with transparent ones, and the edge would be blurred.
    cairo_pattern_set_extend(source, isPlain ? CAIRO_EXTEND_NONE : CAIRO_EXTEND_PAD);
    cairo_rectangle(cairo, 0, 0, shown->width, shown->height);
    if (opacity >= 1) {
        cairo_fill(cairo);
    } else {
        cairo_save(cairo);
        cairo_clip(cairo);
        cairo_paint_with_alpha(cairo, opacity);
        cairo_restore(cairo);
    }
    setMatrix(before);
}

void Canvas::path(const Figure& f) {
    if (!f.points.empty()) {
        cairo_new_sub_path(cairo);
        for (Point p : f.points) cairo_line_to(cairo, p.x, p.y);
        cairo_close_path(cairo);
        return;
    }
    const Rect& b = f.box;
    if (f.corners.areSquare()) return cairo_rectangle(cairo, b.x, b.y, b.width, b.height);

    cairo_matrix_t before;
    cairo_get_matrix(cairo, &before);
    auto corner = [&](double radius, double signX, double signY, double angle) {
        double across = std::min(radius, b.width / 2),
               down = std::min(radius * f.cornerStretch, b.height / 2);
        double x = signX < 0 ? b.x + across : b.right() - across,
               y = signY < 0 ? b.y + down : b.bottom() - down;
        if (across <= 0 || down <= 0) return cairo_line_to(cairo, x, y);
        cairo_translate(cairo, x, y);
        cairo_scale(cairo, across, down);
        cairo_arc(cairo, 0, 0, 1, angle, angle + QUARTER);
        cairo_set_matrix(cairo, &before);
    };
    cairo_new_sub_path(cairo);
    corner(f.corners.topLeft, -1, -1, 2 * QUARTER);
    corner(f.corners.topRight, 1, -1, 3 * QUARTER);
    corner(f.corners.bottomRight, 1, 1, 0);
    corner(f.corners.bottomLeft, -1, 1, QUARTER);
    cairo_close_path(cairo);
}

// Returns the figure with its corners moved, so that its horizontal and vertical lines look sharp.
Figure Canvas::onWholePixels(const Figure& f) const {
    int thickness = std::max(1, int(std::lround(f.paint.lineWidth * matrix.scaleX())));
    // A line of 1 or 3 pixels must run through the middle of a pixel, and a line of 2 pixels between two
    // pixels.
    double middle = thickness % 2 ? 0.5 : 0;
    Matrix back = matrix.inverse();
    auto sharp = [&](Point p) {
        p = matrix.apply(p);
        return back.apply(Point{std::floor(p.x + 1e-6) + middle, std::floor(p.y + 1e-6) + middle});
    };
    Figure moved = f;
    for (Point& p : moved.points) p = sharp(p);
    Point from = sharp({f.box.x, f.box.y}), to = sharp({f.box.right(), f.box.bottom()});
    moved.box = {from.x, from.y, to.x - from.x, to.y - from.y};
    return moved;
}

// Draws a polygon by copying it from a bitmap, which is much faster than drawing many corners. Returns
// false if there is no bitmap. In that case, the caller must draw the polygon itself.
//
// The first call only remembers the polygon's size. The second call makes the bitmap, if the polygon has the
// same size and has moved only by whole pixels. Very large polygons never get a bitmap.
bool Canvas::drawFromKeptPixels(const Figure& f, double opacity) {
    Rect box = matrix.apply(f.extent()).grown(1);
    if (!(box.width * box.height <= LARGE)) return false;
    double left = std::floor(box.x), top = std::floor(box.y);
    Matrix inside = Matrix::moved(-left, -top) * matrix;
    auto& [through, pixels] = f.drawn;
    if (!through.isNearly(inside)) {
        f.drawn = {inside, {}};
        return false;
    }
    if (!pixels) {
        pixels = make<Bitmap>(int(std::ceil(box.width)) + 1, int(std::ceil(box.height)) + 1);
        Canvas drawing(*pixels);
        drawing.setMatrix(inside);
        drawing.draw(f, 1);
    }
    Matrix before = matrix;
    setMatrix(Matrix::moved(left, top));
    picture(*pixels, opacity);
    setMatrix(before);
    return true;
}

void Canvas::figure(const Figure& f, double opacity) {
    if (!f.paint.isFilled() && !f.paint.isLined()) return;
    if (f.points.size() < 3 || !drawFromKeptPixels(f, opacity)) draw(f, opacity);
}

void Canvas::draw(const Figure& f, double opacity) {
    const Paint& paint = f.paint;
    bool isSharp = paint.isLined() && matrix.isStraight() && matrix.isInvertible() &&
                   (f.points.empty() || f.points.size() == 2);
    path(isSharp ? onWholePixels(f) : f);
    if (paint.isFilled()) {
        if (paint.gradient.radius > 0)
            setGradient(cairo, paint, paint.opacity * opacity);
        else
            setColour(cairo, paint.fill, paint.opacity * opacity);
        cairo_fill_preserve(cairo);
    }
    if (paint.isLined()) {
        setColour(cairo, paint.line, paint.lineOpacity * opacity);
        cairo_set_line_width(cairo, paint.lineWidth);
        // Round the corners of a polygon's line: pointed ones could stick out of the polygon's extent.
        cairo_set_line_join(cairo, f.points.size() > 2 ? CAIRO_LINE_JOIN_ROUND : CAIRO_LINE_JOIN_MITER);
        cairo_stroke_preserve(cairo);
    }
    cairo_new_path(cairo);
}

void Canvas::clip(const Rect& box) {
    if (matrix.isStraight()) {
        // Round the edges of the clip to whole pixels. Otherwise cairo would have to draw everything in the
        // clip through a mask, which takes longer.
        Rect covered = matrix.apply(box);
        double left = std::round(covered.x), top = std::round(covered.y);
        cairo_identity_matrix(cairo);
        cairo_rectangle(cairo, left, top, std::round(covered.right()) - left,
                        std::round(covered.bottom()) - top);
    } else {
        cairo_rectangle(cairo, box.x, box.y, box.width, box.height);
    }
    cairo_clip(cairo);
    setMatrix(matrix);
}

void Canvas::path(const std::vector<std::pair<const Figure*, Matrix>>& figures) {
    Matrix before = matrix;
    for (const auto& [figure, place] : figures) {
        setMatrix(place);
        // Draw all outlines clockwise: if two ran in opposite directions, there would be a hole where they
        // overlap.
        if (runsClockwise(figure->points))
            path(*figure);
        else
            path(Figure{.points = {figure->points.rbegin(), figure->points.rend()}});
    }
    setMatrix(before);
}

void Canvas::clip(const std::vector<std::pair<const Figure*, Matrix>>& figures) {
    if (figures.size() < 2) {
        path(figures);
        return cairo_clip(cairo);
    }
    // Draw what follows in this drawing layer into a picture of its own. `endLayer` then keeps only the parts
    // of the picture that lie in at least one of the figures. A normal clip would be slow for many figures,
    // such as the rooms of a map.
    Extent covered;
    for (const auto& [figure, place] : figures) covered.add(place.apply(figure->box));
    Matrix before = matrix;
    setMatrix({});
    clip(covered.box().grown(1));
    setMatrix(before);
    cairo_push_group(cairo);
    layers.back().cutTo = figures;
}

void Canvas::beginLayer(double opacity) {
    cairo_save(cairo);
    if (opacity < 1) cairo_push_group(cairo);
    layers.push_back({opacity, {}});
}

void Canvas::endLayer() {
    const Layer layer = std::move(layers.back());
    layers.pop_back();
    if (!layer.cutTo.empty()) {
        cairo_pop_group_to_source(cairo);
        // Make a stencil of the figures, and draw the layer's content through it. This is faster than filling
        // the figures with the content.
        cairo_push_group_with_content(cairo, CAIRO_CONTENT_ALPHA);
        setColour(cairo, 0, 1);
        path(layer.cutTo);
        cairo_fill(cairo);
        cairo_pattern_t* stencil = cairo_pop_group(cairo);
        cairo_mask(cairo, stencil);
        cairo_pattern_destroy(stencil);
    }
    if (layer.opacity < 1) {
        cairo_pop_group_to_source(cairo);
        cairo_paint_with_alpha(cairo, layer.opacity);
    }
    cairo_restore(cairo);
}
