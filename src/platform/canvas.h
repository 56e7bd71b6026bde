// Where the display tree draws. Six operations (fill, picture, figure, clip, a layer begins, a layer ends),
// so that another one could stand behind them without touching a screen. This one is cairo's, into a picture
// in memory.
#pragma once

#include "platform/bitmap.h"
#include "platform/geometry.h"

#include <optional>
#include <vector>

struct _cairo;

// How a figure is painted. Colours are 0xRRGGBB. Written as `{.fill = 0xD7D7D7, .opacity = 0.8}`.
struct Paint {
    static constexpr int NONE = -1;

    int fill = NONE;
    double opacity = 1; // of the fill
    int line = NONE;
    double lineWidth = 1;
    double lineOpacity = 1;
    // With a radius the fill begins at a point in another colour, and is its own from that far away.
    struct Gradient {
        Point middle;
        double radius = 0;
        int colour = 0;
    } gradient = {};

    bool isFilled() const { return fill != NONE && opacity > 0; }
    bool isLined() const { return line != NONE && lineOpacity > 0; }
};

// One drawn shape: a box with a radius for each corner, or a closed polygon.
struct Figure {
    struct Corners {
        double topLeft = 0, topRight = 0, bottomRight = 0, bottomLeft = 0;
        bool areSquare() const { return !(topLeft || topRight || bottomRight || bottomLeft); }
    };

    Rect box;
    Corners corners; // across; the radius down is this times `cornerStretch`
    double cornerStretch = 1;
    std::vector<Point> points; // of a polygon; empty for a box
    Paint paint;

    // How a polygon was drawn last, and what it looks like once it has been drawn the same way twice.
    struct Drawn {
        Matrix through;
        Ref<Bitmap> pixels;
    };
    mutable Drawn drawn;

    // With half of the line's thickness.
    Rect extent() const { return paint.line == Paint::NONE ? box : box.grown(paint.lineWidth / 2); }
    // Whether the pointer hits what is drawn, at any opacity. A figure without fill and line is never hit.
    bool isHit(Point p) const;
};

// For drawing with cairo itself, such as letters into a Bitmap.
void setColour(_cairo* cairo, int colour, double opacity);

class Canvas {
public:
    explicit Canvas(Bitmap& target);
    ~Canvas();
    Canvas(const Canvas&) = delete;

    // Everything until the next call is drawn through this matrix, from units to the target's pixels.
    void setMatrix(const Matrix& matrix);

    Rect whole() const { return {0, 0, double(target.width), double(target.height)}; } // in its pixels
    // Whether anything of a box can be seen in what is painted now.
    bool sees(const Rect& box) const;

    void fill(const Rect& box, int colour, double opacity);
    void picture(const Bitmap& bitmap, double opacity, Point at = {});
    void figure(const Figure& figure, double opacity);
    void clip(const Rect& box);
    // Only what the figures cover, each through its own matrix. Once in a layer, and they last until it ends.
    void clip(const std::vector<std::pair<const Figure*, Matrix>>& figures);
    // A layer ends with its clips. With an opacity below 1 its content is painted as one picture.
    void beginLayer(double opacity = 1);
    void endLayer();

    const Matrix& currentMatrix() const { return matrix; }

private:
    void path(const Figure& figure);
    void path(const std::vector<std::pair<const Figure*, Matrix>>& figures);
    Figure onWholePixels(const Figure& figure) const;
    void draw(const Figure& figure, double opacity);
    bool showDrawn(const Figure& polygon, double opacity);

    const Bitmap& target;
    _cairo* cairo;
    Matrix matrix;
    struct Layer {
        double opacity;
        std::vector<std::pair<const Figure*, Matrix>> cutTo; // when it ends
    };
    std::vector<Layer> layers;
};
