// Scrollbars for any display. A scrollbar shows only a part of the content and moves that part. The owner
// builds the bar beside the content, calls `setTotal` whenever the content's length changes, and connects the
// wheel:
//
//     scrollbar = make<Scrollbar>(panel, list, width - Scrollbar::SCROLLBAR_WIDTH, 0, width, height);
//     scrollbar->setTotal(list->height());
//     scrollbar->followWheel(panel);
//
// The player can also drag the bar or the content; a drag that scrolls never ends as a click. When Tab moves
// the focus to something in the content, that comes into view. A ScrolledList builds its scrollbar by itself.
#pragma once

#include "core/lifetime.h"
#include "ui/controls/animated_control.h"
#include "ui/controls/sliced_bar.h"

// What Scrollbar (vertical) and HorizontalScrollbar have in common. Lengths and offsets are measured in the
// direction of scrolling. Unlike other controls, a scrollbar never takes the focus.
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
    // Sets the function to call after each step of a drag, and after `scrollToTop` and `scrollToBottom`. It
    // isn't called after `scroll`, and so not when the wheel turns.
    void onScroll(const Callback& call) { sbScrollFunction = call; }
    void onResize(double width, double height);

    const Rect& rect() const { return sbRectangle; } // the visible part of the content
    bool isActive() const { return sbTotal > visibleLength(); }
    // Shows or hides the bar. The content can be scrolled in both cases.
    void setBarVisible(bool visible);

    // What an owner needs to draw the bar itself: two empty displays to draw on, with their lengths and
    // colours. The `painter` in `setRenderFunction` gets this whenever the bar has to be drawn again.
    struct Parts : Object {
        Ref<Display> bar, track;
        double barLength = 0, trackLength = 0;
        Paint barPaint, trackPaint;
    };
    void setRenderFunction(const Callback& painter);

    // Set animations for the colours of a bar that its owner draws. The one for the start runs at each
    // `scroll`. The one for the end runs after it, unless the pointer is near the bar.
    void animateOnStartScroll(const Animation& animation) { onStartScroll = animation; }
    void animateOnEndScroll(const Animation& animation) { onEndScroll = animation; }
    // Set animations for the colours of a bar that its owner draws: for when the pointer comes near the bar,
    // and for when it leaves again. `setProximity` says how near that is on each side. While the player drags
    // the bar, the pointer counts as near.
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
    Callback sbScrollFunction, renderFunction;
    Ref<Parts> ownParts;           // only for a bar that its owner draws
    std::optional<Rect> proximity; // what `setProximity` adds to the track's place and size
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

    // Set the buttons that scroll up and down. The scrollbar shows each of them only while there is more
    // content in its direction. What a click does is up to the owner.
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
