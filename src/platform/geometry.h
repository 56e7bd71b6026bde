// Points, boxes, and matrices that convert the coordinates of one display into those of another.
#pragma once

#include <algorithm>
#include <cmath>

struct Point {
    double x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point middle() const { return {x + width / 2, y + height / 2}; }
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    bool meets(const Rect& other) const {
        return x < other.right() && other.x < right() && y < other.bottom() && other.y < bottom();
    }
    Rect grown(double by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    // Returns the part that both boxes cover. If they have no part in common, its width or height is 0.
    Rect common(const Rect& other) const {
        double left = std::max(x, other.x), top = std::max(y, other.y);
        return {left, top, std::max(0.0, std::min(right(), other.right()) - left),
                std::max(0.0, std::min(bottom(), other.bottom()) - top)};
    }
};

// Calculates the smallest box around everything that was added. Boxes without width or height count too,
// because a point is added as such a box.
class Extent {
public:
    void add(const Rect& box) {
        // Ignore a box that has NaN as a coordinate, or the result could be NaN too. Such a box belongs to a
        // thing for which the server sent no coordinates.
        if (std::isnan(box.x + box.y + box.width + box.height)) return;
        if (!any)
            left = box.x, top = box.y, right = box.right(), bottom = box.bottom();
        else {
            left = std::min(left, box.x), top = std::min(top, box.y);
            right = std::max(right, box.right()), bottom = std::max(bottom, box.bottom());
        }
        any = true;
    }
    void add(Point p) { add(Rect{p.x, p.y, 0, 0}); }
    Rect box() const { return any ? Rect{left, top, right - left, bottom - top} : Rect{}; }

private:
    bool any = false;
    double left = 0, top = 0, right = 0, bottom = 0;
};

// Moves, scales and turns points. The point (x, y) becomes (xx * x + xy * y + x0, yx * x + yy * y + y0).
struct Matrix {
    double xx = 1, yx = 0, xy = 0, yy = 1, x0 = 0, y0 = 0;

    Point apply(Point p) const { return {xx * p.x + xy * p.y + x0, yx * p.x + yy * p.y + y0}; }
    // Converts a box. If the matrix turns the box, returns the smallest upright box around the result.
    Rect apply(const Rect& r) const {
        if (isStraight()) {
            double left = xx * r.x + x0, top = yy * r.y + y0, w = xx * r.width, h = yy * r.height;
            return {std::min(left, left + w), std::min(top, top + h), std::abs(w), std::abs(h)};
        }
        Extent covered;
        for (Point corner : {Point{r.x, r.y}, {r.right(), r.y}, {r.x, r.bottom()}, {r.right(), r.bottom()}})
            covered.add(apply(corner));
        return covered.box();
    }
    // Returns the matrix that applies `inner` first, and then this one.
    Matrix operator*(const Matrix& inner) const {
        return {xx * inner.xx + xy * inner.yx,      yx * inner.xx + yy * inner.yx,
                xx * inner.xy + xy * inner.yy,      yx * inner.xy + yy * inner.yy,
                xx * inner.x0 + xy * inner.y0 + x0, yx * inner.x0 + yy * inner.y0 + y0};
    }
    bool isStraight() const { return xy == 0 && yx == 0; }
    // Returns whether the matrices are equal, or differ by so little that no pixel shows it.
    bool isNearly(const Matrix& m) const {
        return xx == m.xx && yx == m.yx && xy == m.xy && yy == m.yy && std::abs(x0 - m.x0) < 0.01 &&
               std::abs(y0 - m.y0) < 0.01;
    }
    bool isInvertible() const { return std::abs(xx * yy - xy * yx) > 1e-12; }
    Matrix inverse() const {
        double d = xx * yy - xy * yx;
        return {yy / d, -yx / d, -xy / d, xx / d, (xy * y0 - yy * x0) / d, (yx * x0 - xx * y0) / d};
    }
    double scaleX() const { return std::hypot(xx, yx); }
    double scaleY() const { return std::hypot(xy, yy); }

    static Matrix moved(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaled(double x, double y) { return {x, 0, 0, y, 0, 0}; }
};
