// The display tree. A Display has a place, children drawn in their order above its own figures, and a name.
// Measures cover all that is drawn, with half of each line's thickness, also what is hidden or transparent;
// masks and shadows don't count, and a clipped display measures as its clip. Writing a measure scales.
#pragma once

#include "platform/canvas.h"
#include "platform/event.h"

#include <memory>

class Stage;
struct Shadow;

class Display : public Object {
public:
    Display();
    ~Display() override;

    // Several may share one name: look-ups find the first.
    Text name;
    Weak<Display> parent;
    Weak<Stage> stage;
    bool hasLeft() const override { return wasOnStage && !stage; }

    // --- children, the last one on top ---
    const std::vector<Ref<Display>>& children() const { return childList; }
    void addChild(const Ref<Display>& child) { addChildAt(child, childList.size()); }
    void addChildAt(const Ref<Display>& child, size_t index);
    void removeChild(const Ref<Display>& child);
    void removeChildren();
    void removeFromParent();
    void moveToTop(); // above its siblings
    Ref<Display> childNamed(const Text& childName) const;
    void removeChildNamed(const Text& childName);
    bool contains(const Display* other) const; // itself or anything below it

    // --- place and measure ---
    double x() const { return place.x; }
    double y() const { return place.y; }
    void setX(double x) { moveTo(x, place.y); }
    void setY(double y) { moveTo(place.x, y); }
    void moveTo(double x, double y);
    double width() const { return measuredInParent().width; }
    double height() const { return measuredInParent().height; }
    void setWidth(double width);
    void setHeight(double height);
    void setSize(double width, double height);
    double scaleX() const { return scale.x; }
    double scaleY() const { return scale.y; }
    void setScale(double scaleX, double scaleY);
    void setScale(double both) { setScale(both, both); }
    double rotation() const { return degrees; } // clockwise, about its own origin
    void setRotation(double clockwise);
    // What it holds, in its own coordinates.
    const Rect& measured() const;
    Rect measuredInParent() const;
    Point toStage(Point own) const { return toStageMatrix().apply(own); }
    Point fromStage(Point onStage) const;

    // --- look ---
    double opacity() const { return alpha; }
    void setOpacity(double opacity);
    bool isVisible() const { return shown; }
    void setVisible(bool visible);
    // Shows only this part of the content, with its corner at the display's own place.
    void setClip(const std::optional<Rect>& clip);
    const std::optional<Rect>& clip() const { return clipBox; }
    // Shows only what the mask's figures cover. The mask lies beside this display or within it, and is not
    // drawn itself.
    void setMask(const Ref<Display>& mask);
    void setShadows(std::vector<Shadow> shadows);

    // --- figures, drawn below the children ---
    void drawRect(const Rect& box, const Paint& paint);
    void drawRoundRect(const Rect& box, double corner, const Paint& paint) {
        drawRoundRect(box, {corner, corner, corner, corner}, paint);
    }
    void drawRoundRect(const Rect& box, const Figure::Corners& corners, const Paint& paint,
                       double stretch = 1);
    void drawCircle(Point middle, double radius, const Paint& paint);
    void drawPolygon(std::vector<Point> points, const Paint& paint);
    void drawLine(Point from, Point to, const Paint& paint) { drawPolygon({from, to}, paint); }
    void clearDrawing();

    // --- pointer and focus ---
    bool mouseEnabled = true;  // false: the pointer passes through it, though not through its children
    bool mouseChildren = true; // false: all hits count as its own
    bool clicksOnce = false;   // of a run of clicks only the first is one; the second is a "doubleClick"
    bool tabEnabled = false;   // takes the focus at a press, and by Tab in the order of tabIndex
    int tabIndex = 0;
    bool trapsFocus = false; // a window: Tab goes round in it, and what it covers hears no key
    bool isEditable = false; // the player types into it: its focus raises a phone's soft keyboard
    Point pointer() const;   // in its own coordinates

    // --- events ---
    // A listener is added once, and taken off by the same words. It may not hold its owner.
    void on(const std::string& type, const Callback& listener);
    void off(const std::string& type, const Callback& listener);
    bool hears(const std::string& type) const;
    // Path and hearers are settled at the start and live until the end: handlers may remove or rebuild
    // anything.
    void send(Event& event);
    void send(const Ref<Event>& event) { send(*event); }
    void send(const std::string& type) { send(make<Event>(type)); }

protected:
    // What a kind of display draws itself, below its figures and children, and the box that this takes.
    virtual void paintOwn(Canvas&, double /*opacity*/) const {}
    virtual std::optional<Rect> ownBox() const { return {}; }
    // Drawn as one thing, so that an opacity needs no layer.
    virtual bool isOnePicture() const { return false; }
    // Pictures and printed texts are no targets: a hit on them counts for what lies below or around them.
    virtual bool isTarget() const { return true; }

    // What a kind of display does by itself at a key, after all handlers, unless one of them cancelled it.
    virtual void takeKey(const KeyEvent&) {}

    // Called before anything that is seen changes: what it covers now will be painted anew, and what it
    // covers then.
    void willChange();
    // Called after a change of what it holds, so that it is measured anew.
    void measureChanged();

private:
    friend class Stage;

    struct Listener {
        std::string type;
        Callback call;
    };
    struct Hearer {
        Ref<Display> display;
        Callback call;
    };
    // What a search for the object under the pointer finds: a target, or something drawn that is none itself.
    struct HitTestResult {
        Ref<Display> target;
        bool isDrawn = false;
    };

    Matrix matrix() const;
    Matrix contentMatrix() const; // with the clip's corner at the origin
    Matrix toStageMatrix() const;
    const Rect& painted() const; // with shadows
    Rect measure(bool withShadows) const;
    bool isSeen() const { return shown && alpha > 0; }
    // Neither measured nor hit: a mask, and a picture that the pointer passes through, such as a glow.
    bool hasNoBody() const { return isMask || (!mouseEnabled && !isTarget()); }
    Rect boxOnStage() const; // where something of it can be seen
    void addFigure(Figure figure);
    void paint(Canvas& canvas, const Matrix& to, const Rect& region, double opacity) const;
    void paintContent(Canvas& canvas, const Matrix& to, const Rect& region, double opacity) const;
    void paintShadows(Canvas& canvas, const Matrix& to, double opacity, bool inner) const;
    bool isSingle() const;
    void collectFigures(const Matrix& to, std::vector<std::pair<const Figure*, Matrix>>& all) const;
    HitTestResult hitTest(Point inParent);
    bool isCoveredByMask(Point own) const;
    void enterStage(const Ref<Stage>& newStage);
    void leaveStage();
    void tellOfLeaving();
    std::vector<Hearer> hearersOf(const std::string& type, bool bubbles);
    void tell(const std::string& type, bool bubbles);

    std::vector<Ref<Display>> childList;
    std::vector<Figure> figures;
    std::vector<Listener> listeners;

    Point place, scale{1, 1};
    double degrees = 0, alpha = 1;
    bool shown = true, isMask = false, wasOnStage = false, isLeaving = false;
    std::optional<Rect> clipBox;
    Ref<Display> mask;

    struct Shade; // the shadows and their kept pixels
    mutable std::unique_ptr<Shade> shade;
    mutable std::optional<Rect> measuredBox, paintedBox;
    int mark = -1; // its place in the stage's list of what has changed since the last frame
};
