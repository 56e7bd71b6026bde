// Scrolls any display: it shows only a part of the content, as large as the visible size, and moves that
// part. The owner builds the bar beside the content, sets `total` whenever the content's extent changes, and
// hands its wheel events on:
//
//     scrollbar = make<Scrollbar>(panel, list, width - Scrollbar::SCROLLBAR_WIDTH, 0, width, height);
//     scrollbar->setTotal(list->height());
//     scrollbar->followWheel(panel);
//
// Bar and content can be dragged. A drag that scrolls never ends as a click. What Tab leads to comes into
// view.
#pragma once

#include "core/lifetime.h"
#include "ui/controls/animated_control.h"
#include "ui/controls/sliced_bar.h"

// What both directions share. Lengths and offsets lie along the bar. It never takes the focus.
class ScrollTrack : public AnimatedControl {
public:
    // How much there is to scroll through. Up to the visible length all is shown, and no bar.
    double total() const { return sbTotal; }
    void setTotal(double total);

    // Towards the start for a positive amount.
    void scroll(double amount);
    // Scrolls while the wheel turns over a display, so many units a step.
    void followWheel(const Ref<Display>& over, double step = 20) {
        over->on("wheel", {this, &ScrollTrack::wheelTurned, step});
    }
    // No further than needed to show a part of the content.
    void reveal(const Display& part);
    void scrollToTop() { moveAndTell(0); }
    void scrollToBottom() { moveAndTell(sbTotal - visibleLength()); }
    // Comes after each step of a drag and each jump to an end, but not after `scroll`.
    void onScroll(const Callback& call) { sbScrollFunction = call; }
    void onResize(double width, double height);

    const Rect& rect() const { return sbRectangle; } // the part that is seen
    bool isActive() const { return sbTotal > visibleLength(); }
    // Without it the content scrolls, and no bar is drawn.
    void setBarVisible(bool visible);

    // An owner that draws bar and track itself gets them empty, with their lengths and colours, whenever they
    // change.
    struct Parts : Object {
        Ref<Display> bar, track;
        double barLength = 0, trackLength = 0;
        Paint barPaint, trackPaint;
    };
    void setRenderFunction(const Callback& painter);

    // For such a bar: what its colours do at each `scroll`, and afterwards unless the pointer is near.
    void animateOnStartScroll(const Animation& animation) { onStartScroll = animation; }
    void animateOnEndScroll(const Animation& animation) { onEndScroll = animation; }
    // And when the pointer comes within the margins of the track, or goes, which it doesn't during a drag.
    void animateOnProximity(const Animation& animation) { onProximity = animation; }
    void animateOutProximity(const Animation& animation) { outProximity = animation; }
    void setProximity(double left, double top, double right, double bottom);
    void removeProximity();

protected:
    using Slices = SlicedBar::Slices;
    void build(bool horizontal, const Ref<Display>& barContainer, const Ref<Display>& scrollContainer,
               const Rect& place, const Slices& track, const Slices& bar);
    virtual void moved() {} // after each change of the offset or the total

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
    Ref<Parts> ownParts;           // with a render function
    std::optional<Rect> proximity; // what it adds to the place and the size of the track
    bool isMouseOverProximity = false, inScrollAnimation = false;
    std::optional<Animation> onProximity, outProximity, onStartScroll, onEndScroll;

    bool isDragged = false, isContentDragged = false;
    double grabPoint = 0, pressPoint = 0;
    Ref<Display> clickInterceptor; // lies over the content while a drag scrolls, and takes the click
    static inline OfRun<Weak<ScrollTrack>> scrollTarget; // the one that is dragged
};

class Scrollbar : public ScrollTrack {
public:
    static inline OfRun<double> SCROLLBAR_WIDTH = 15;

    // Width and height are the visible size of the content. In the store the bar has a look of its own.
    void build(const Ref<Display>& barContainer, const Ref<Display>& scrollContainer, double x, double y,
               double width, double height, bool market = false);

    // Shown while there is more in their direction.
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
