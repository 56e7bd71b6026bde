// A Canvas draws into a Bitmap with the library cairo.
//
// All displays are drawn by six operations: `fill`, `picture`, `figure`, `clip`, `beginLayer` and `endLayer`.
// So another library could replace cairo without a change to any screen.
#pragma once

#include "platform/bitmap.h"
#include "platform/geometry.h"

#include <optional>
#include <vector>

struct _cairo;

// The colours and the line of a figure, for example `{.fill = 0xD7D7D7, .opacity = 0.8}`. Colours are written
// as 0xRRGGBB.
struct Paint {
    static constexpr int NONE = -1;

    int fill = NONE;
    double opacity = 1; // of the fill
    int line = NONE;
    double lineWidth = 1;
    double lineOpacity = 1;
    // If `radius` isn't 0, fills the figure with a gradient: from `colour` at the point `middle` to the
    // colour `fill` at the distance `radius` from that point.
    struct Gradient {
        Point middle;
        double radius = 0;
        int colour = 0;
    } gradient = {};

    bool isFilled() const { return fill != NONE && opacity > 0; }
    bool isLined() const { return line != NONE && lineOpacity > 0; }
};

// A shape to be drawn: a box, which can have round corners, or a closed polygon.
struct Figure {
    struct Corners {
        double topLeft = 0, topRight = 0, bottomRight = 0, bottomLeft = 0;
        bool areSquare() const { return !(topLeft || topRight || bottomRight || bottomLeft); }
    };

    Rect box;
    // The horizontal radius of each round corner. The vertical radius is `cornerStretch` times as large.
    Corners corners;
    double cornerStretch = 1;
    std::vector<Point> points; // of a polygon; empty for a box
    Paint paint;

    // A bitmap of the polygon. `drawFromKeptPixels` copies it to the screen, because this is faster than
    // drawing the polygon again.
    struct Drawn {
        Matrix through;     // converts the polygon's points into positions in the bitmap
        Ref<Bitmap> pixels; // the drawn polygon, kept for the next frames; empty if none is kept
    };
    mutable Drawn drawn;

    // Returns the box around the figure, including the half of its line that lies outside `box`.
    Rect extent() const { return paint.line == Paint::NONE ? box : box.grown(paint.lineWidth / 2); }
    // Returns whether the pointer hits the figure's fill or line, however transparent they are. A figure
    // without fill and line is never hit.
    bool isHit(Point p) const;
};

// Sets the colour for code that uses cairo directly, for example to draw letters into a Bitmap.
void setColour(_cairo* cairo, int colour, double opacity);

class Canvas {
public:
    explicit Canvas(Bitmap& target);
    ~Canvas();
    Canvas(const Canvas&) = delete;

    // Sets the matrix that converts the coordinates of everything drawn from now on into pixels of the
    // bitmap. After `endLayer`, set the matrix again before you draw anything.
    void setMatrix(const Matrix& matrix);

    Rect whole() const { return {0, 0, double(target.width), double(target.height)}; }
    // Returns whether a part of the box may be visible. If not, the whole box lies outside the area to which
    // all drawing is cut at the moment, and nothing in the box has to be drawn.
    bool sees(const Rect& box) const;

    void fill(const Rect& box, int colour, double opacity);
    void picture(const Bitmap& bitmap, double opacity, Point at = {});
    void figure(const Figure& figure, double opacity);
    void clip(const Rect& box);
    // Hides everything that is drawn from now on, except where it lies in at least one of these figures. This
    // ends with the drawing layer (see `endLayer`). Each figure comes with the matrix that converts its
    // coordinates into pixels of the bitmap. Can be called only once in a drawing layer.
    void clip(const std::vector<std::pair<const Figure*, Matrix>>& figures);
    // Begin and end a drawing layer. The clips that are set in a layer end with it. If `opacity` is below 1,
    // the whole content of the layer is drawn first, and then painted as one transparent picture.
    void beginLayer(double opacity = 1);
    void endLayer();

    const Matrix& currentMatrix() const { return matrix; }

private:
    void path(const Figure& figure);
    void path(const std::vector<std::pair<const Figure*, Matrix>>& figures);
    Figure onWholePixels(const Figure& figure) const;
    void draw(const Figure& figure, double opacity);
    bool drawFromKeptPixels(const Figure& polygon, double opacity);

    const Bitmap& target;
    _cairo* cairo;
    Matrix matrix;
    struct Layer {
        double opacity;
        // If `clip` gets two or more figures, it stores them here. Of what is then drawn in this drawing
        // layer, `endLayer` keeps only the parts that lie in at least one of these figures. For a single
        // figure, `clip` uses cairo's own clip instead, which would be slow for many figures.
        std::vector<std::pair<const Figure*, Matrix>> cutTo;
    };
    std::vector<Layer> layers;
};
