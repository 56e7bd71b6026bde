// Everything on the screen is drawn by a tree of Displays. A Display draws its own figures, such as boxes and
// lines, and over them its children, the last one on top.
//
// `width` and `height` are the size of everything in the display, including hidden and transparent children
// and half of each line's thickness. `setWidth` and `setHeight` scale the display. Special cases:
// - Masks and shadows don't count.
// - Pictures and printed texts with `mouseEnabled` false don't count. They are decorations, such as a glow.
// - A display that shows only a part of its content (`setClip`) has the size of this part.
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

    // Several displays can have the same name. `childNamed` finds the first one.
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
    // Returns whether `other` is this display, one of its children, a child of these, and so on.
    bool contains(const Display* other) const;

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
    double rotation() const { return degrees; } // in degrees, clockwise around the point (x, y)
    void setRotation(double clockwise);
    // Returns the box around everything in the display, in the display's own coordinates.
    const Rect& measured() const;
    Rect measuredInParent() const;
    Rect measuredOnStage() const;
    Point toStage(Point own) const { return toStageMatrix().apply(own); }
    Point fromStage(Point onStage) const;

    // --- look ---
    double opacity() const { return alpha; }
    void setOpacity(double opacity);
    bool isVisible() const { return shown; }
    void setVisible(bool visible);
    // Shows only the part `clip` of the display's content, or everything if `clip` is unset. The top-left
    // corner of the part appears at the display's `x` and `y`.
    void setClip(const std::optional<Rect>& clip);
    const std::optional<Rect>& clip() const { return clipBox; }
    // Shows the display only where the figures of the mask are. The mask is a sibling of this display or
    // inside it, and isn't drawn itself.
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
    // If false, the pointer passes through this display, but not through its children.
    bool mouseEnabled = true;
    // If false, the pointer finds this display instead of its children.
    bool mouseChildren = true;
    // If true, only the first of several quick clicks is a "click". The second is a "doubleClick", and later
    // ones are ignored.
    bool clicksOnce = false;
    // If true, a press gives the focus to this display, and so does the Tab key, in the order of `tabIndex`.
    bool tabEnabled = false;
    int tabIndex = 0;
    // Set for windows that keep the keyboard to themselves. While any is visible, the Tab key moves the focus
    // only inside the topmost one. The display with the focus then gets "keyDown" only if it is in that
    // window or on the stage's `overlay`.
    bool trapsFocus = false;
    // Set if the player can type into this display. When the display gets the focus, a phone shows its
    // keyboard. A desktop shows suggestions for words beside the display, for example for Chinese.
    bool isEditable = false;
    // Set for a button that closes its window. Escape clicks the topmost such button.
    bool closesWindow = false;
    // When this display last came onto the stage. For a close button, this is when the player first saw its
    // window: later, if another window covered this one at first, and earlier, if the window has only been
    // drawn again.
    double appearedAt = 0;
    Point pointer() const; // the pointer's place, in this display's coordinates

    // --- events ---
    // Add and remove a listener. Adding the same one again does nothing. To remove it, pass the same Callback
    // as before. A listener must not keep its object alive with hold().
    void on(const std::string& type, const Callback& listener);
    void off(const std::string& type, const Callback& listener);
    bool hears(const std::string& type) const;
    // Sends an event to the listeners of this display. If the event bubbles, it then goes to the displays
    // that contain this display, unless a listener stops it. All listeners are chosen before the first one
    // runs, so a listener may remove or rebuild any display.
    void send(Event& event);
    void send(const Ref<Event>& event) { send(*event); }
    void send(const std::string& type) { send(make<Event>(type)); }

protected:
    // Overridden by displays that draw something themselves, below their figures and children: `paintOwn`
    // draws it, and `ownBox` returns the box that it covers.
    virtual void paintOwn(Canvas&, double /*opacity*/) const {}
    virtual std::optional<Rect> ownBox() const { return {}; }
    // True for displays that draw a single picture, or several that don't overlap. An opacity can be applied
    // to them directly, without first painting the display into another picture.
    virtual bool isOnePicture() const { return false; }
    // Whether the pointer can find this display. False for pictures and printed texts: in their place, the
    // pointer usually finds the next display behind them in the same parent, or the parent if there is none.
    virtual bool isTarget() const { return true; }

    // Called for the display with the focus when it gets "keyDown", after all listeners. Override this
    // function in displays that react to keys themselves, such as text fields. Not called if a listener has
    // cancelled the event or moved the focus.
    virtual void takeKey(const KeyEvent&) {}

    // Must be called before the display changes visibly. The stage then repaints the area that the display
    // covers now, and the one that it covers after the change.
    void willChange();
    // Must be called after something in the display has changed its size or place, so that the display is
    // measured again.
    void measureChanged();

private:
    friend class Stage;

    struct Listener {
        std::string type;
        Callback call;
    };
    struct Recipient {
        Ref<Display> display;
        Callback call;
    };
    // What `hitTest` finds at a place in a display. `target` is the display that can get the pointer's events
    // there, or empty if there is none. If `target` is empty but `isDrawn` is true, something is drawn there
    // that takes no pointer events, such as a printed text. The display's parent can then get them instead.
    struct HitTestResult {
        Ref<Display> target;
        bool isDrawn = false;
    };

    Matrix matrix() const;
    // Returns the matrix that converts places in this display into places in its parent. If `setClip` shows
    // only a part of the display, the top-left corner of this part is converted to the display's `x` and `y`.
    // `matrix` ignores `setClip`, so it can give wrong places then.
    Matrix contentMatrix() const;
    Matrix toStageMatrix() const;
    const Rect& painted() const; // the box around everything in the display, with its shadows
    Rect measure(bool withShadows) const;
    bool isSeen() const { return shown && alpha > 0; }
    // True for masks, and for pictures and printed texts with `mouseEnabled` false, such as a glow. They
    // don't count for the size of a display, and the pointer passes through them.
    bool isDecoration() const { return isMask || (!mouseEnabled && !isTarget()); }
    Rect boxOnStage() const; // the part of the stage that a change of this display can affect
    void addFigure(Figure figure);
    void paint(Canvas& canvas, const Matrix& to, const Rect& region, double opacity) const;
    void paintContent(Canvas& canvas, const Matrix& to, const Rect& region, double opacity) const;
    void paintShadows(Canvas& canvas, const Matrix& to, double opacity, bool inner) const;
    bool drawsOneThing() const;
    void collectFigures(const Matrix& to, std::vector<std::pair<const Figure*, Matrix>>& all) const;
    HitTestResult hitTest(Point inParent);
    bool isCoveredByMask(Point own) const;
    void enterStage(const Ref<Stage>& newStage);
    void leaveStage();
    void sendRemovedFromStage();
    std::vector<Recipient> recipientsOf(const std::string& type, bool bubbles);
    void sendIfHeard(const std::string& type, bool bubbles);

    std::vector<Ref<Display>> childList;
    std::vector<Figure> figures;
    std::vector<Listener> listeners;

    Point place, scale{1, 1};
    double degrees = 0, alpha = 1;
    bool shown = true, isMask = false, wasOnStage = false, isLeaving = false;
    std::optional<Rect> clipBox;
    Ref<Display> mask;

    // The display's shadows, and the bitmaps into which they were drawn. The bitmaps are kept, so that the
    // shadows needn't be drawn again for each frame. Null if the display has no shadows.
    struct Shade;
    mutable std::unique_ptr<Shade> shade;
    mutable std::optional<Rect> measuredBox, paintedBox;
    int mark = -1; // the display's index in the stage's list of changed displays, or -1
};
