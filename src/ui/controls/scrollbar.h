// Scrollbars for any display. A ScrolledList creates its scrollbar by itself.
//
// Create the scrollbar, call `setTotal` whenever the length of the content changes, and connect the wheel:
//
//     scrollbar = make<Scrollbar>(panel, list, 0, 0, width, height);
//     scrollbar->setX(width - Scrollbar::SCROLLBAR_WIDTH);
//     scrollbar->setTotal(lengthOfList);
//     scrollbar->followWheel(panel);
//
// Read `SCROLLBAR_WIDTH` only after `make`, which sets it to the width of scrollbars in the current theme.
//
// Count the length of the content yourself, because `list->height()` may be only the height of the visible
// part.
//
// The player can also drag the bar or the content. A drag of more than 10 units doesn't count as a click.
// When Tab moves the focus to a display in the content, the content scrolls there.
#pragma once

#include "core/lifetime.h"
#include "ui/controls/animated_control.h"
#include "ui/controls/sliced_bar.h"

// The base class of Scrollbar, which is vertical, and HorizontalScrollbar. Lengths and offsets are measured
// in the direction of scrolling. Unlike other controls, a scrollbar never takes the focus.
class ScrollTrack : public AnimatedControl {
public:
    // The length of the whole content. If it fits into the visible part, there is no bar.
    double total() const { return sbTotal; }
    void setTotal(double total);

    // Scrolls by `amount` units: towards the start if it is positive, towards the end if it is negative.
    void scroll(double amount);
    // Lets the wheel scroll while the pointer is over a display, by `step` units for each line that the wheel
    // turns.
    void followWheel(const Ref<Display>& over, double step = 20) {
        over->on("wheel", {this, &ScrollTrack::wheelTurned, step});
    }
    // Scrolls just far enough to show `part`, a display within the content.
    void reveal(const Display& part);
    void scrollToTop() { moveAndTell(0); }
    void scrollToBottom() { moveAndTell(sbTotal - visibleLength()); }
    // Sets a function that runs whenever a drag, `scrollToTop` or `scrollToBottom` scrolls the content. The
    // function doesn't run after `scroll`, and therefore not when the wheel turns.
    void onScroll(const Callback& call) { sbScrollFunction = call; }
    void onResize(double width, double height);

    const Rect& rect() const { return sbRectangle; } // the visible part of the content
    bool isActive() const { return sbTotal > visibleLength(); }
    // Shows or hides the bar. The content can be scrolled in both cases.
    void setBarVisible(bool visible);

    // `setRenderFunction` sets a function that draws the bar and the track instead of the usual pictures.
    // Whenever the bar has to be drawn, the function gets these `Parts`: two empty displays to draw on, with
    // their lengths and colours.
    struct Parts : Object {
        Ref<Display> bar, track;
        double barLength = 0, trackLength = 0;
        Paint barPaint, trackPaint;
    };
    void setRenderFunction(const Callback& painter);

    // Set two animations of the bar's colours. The first begins at each `scroll`. When it has ended, the
    // second begins, unless the pointer is near the bar.
    //
    // The colours are visible only if a function that was passed to `setRenderFunction` draws the bar. The
    // usual pictures of the bar ignore them.
    void animateOnStartScroll(const Animation& animation) { onStartScroll = animation; }
    void animateOnEndScroll(const Animation& animation) { onEndScroll = animation; }
    // Set two more animations of the bar's colours: one begins when the pointer comes near the bar, the other
    // when the pointer leaves again. Call `setProximity` too, or they never begin: it sets how many units
    // from each side of the track count as near.
    void animateOnProximity(const Animation& animation) { onProximity = animation; }
    void animateOutProximity(const Animation& animation) { outProximity = animation; }
    void setProximity(double left, double top, double right, double bottom);
    void removeProximity();

protected:
    using Slices = SlicedBar::Slices;
    void build(bool horizontal, const Ref<Display>& barContainer, const Ref<Display>& scrollContainer,
               const Rect& place, const Slices& track, const Slices& bar);
    virtual void moved() {} // runs after each change of the offset or the total

    double visibleLength() const { return isHorizontal ? sbRectangle.width : sbRectangle.height; }
    double offset() const { return isHorizontal ? sbRectangle.x : sbRectangle.y; }

private:
    void wheelTurned(double step, PointerEvent& event) { scroll(event.delta * step); }
    void scrollTo(double offset);
    void moveAndTell(double offset);
    void updateProximity(Point onStage);
    void applyClip();
    void onRender() override;
    void onAnimationEnd() override;
    double along(const PointerEvent& event) const {
        return isHorizontal ? event.stagePoint.x : event.stagePoint.y;
    }

    void tabbed(Event& event);
    void listenToStage();
    void stopListening();
    void pressedBar(PointerEvent& event);
    void pressedContent(PointerEvent& event);
    void startDrag(PointerEvent& event, bool isOfContent);
    void dragged(PointerEvent& event);
    void released();

    bool isHorizontal = false, isBarVisible = true;
    Weak<Display> content;
    Rect sbRectangle;
    double sbTotal = 0;
    Ref<SlicedBar> track, bar;
    Callback sbScrollFunction;
    // `renderFunction` draws the bar and the track, and gets `ownParts` as its parameter. Both are empty if
    // the scrollbar uses its normal pictures.
    Callback renderFunction;
    Ref<Parts> ownParts;
    // The zone around the track in which the pointer counts as near the bar. `x` and `y` are the zone's
    // top-left corner, measured from the track's corner. `width` and `height` say how much larger than the
    // track the zone is.
    std::optional<Rect> proximity;
    bool isMouseOverProximity = false, inScrollAnimation = false;
    std::optional<Animation> onProximity, outProximity, onStartScroll, onEndScroll;

    bool isDragged = false, isContentDragged = false;
    double grabPoint = 0, pressPoint = 0;
    Ref<Display> clickInterceptor; // covers the content during a drag, so that nothing in it is clicked
    static inline OfRun<Weak<ScrollTrack>> scrollTarget; // the scrollbar that is being dragged
};

class Scrollbar : public ScrollTrack {
public:
    static inline OfRun<double> SCROLLBAR_WIDTH = 15;

    // `width` and `height` are the size of the visible part of the content. `market` gives the bar the
    // store's look.
    void build(const Ref<Display>& barContainer, const Ref<Display>& scrollContainer, double x, double y,
               double width, double height, bool market = false);

    // Set the buttons for scrolling up and down. The scrollbar shows each button only while there is more
    // content in its direction. The owner must add what happens at a click.
    void setUpButton(const Ref<Display>& button);
    void setDownButton(const Ref<Display>& button);

private:
    void moved() override;

    Weak<Display> scrollUpButton, scrollDownButton;
};

class HorizontalScrollbar : public ScrollTrack {
public:
    static inline OfRun<double> SCROLLBAR_HEIGHT = 15;

    void build(const Ref<Display>& barContainer, const Ref<Display>& scrollContainer, double x, double y,
               double width, double height);
};
