#include "ui/controls/scrollbar.h"

#include "core/loaderutility.h"
#include "platform/picture.h"
#include "platform/stage.h"
#include "ui/controls/uithemecontroller.h"

namespace {

constexpr double MIN_DISTANCE_FOR_SCROLL = 10;

} // namespace

void ScrollTrack::build(bool horizontal, const Ref<Display>& barContainer,
                        const Ref<Display>& scrollContainer, const Rect& place,
                        const Slices& newTrackPictures, const Slices& newBarPictures) {
    isHorizontal = horizontal;
    content = scrollContainer;
    sbRectangle = {0, 0, place.width, place.height};
    trackPictures = newTrackPictures;
    barPictures = newBarPictures;
    track = make<Display>();
    bar = make<Display>();
    bar->on("press", {this, &ScrollTrack::pressedBar});
    addChild(track);
    addChild(bar);
    moveTo(place.x, place.y);
    // It hears the stage while it is there.
    on("addedToStage", {this, &ScrollTrack::hearStage});
    on("removedFromStage", {this, &ScrollTrack::leaveStage});
    barContainer->addChild(Ref<Display>(this));
}

void ScrollTrack::hearStage() {
    stage->on("move", {this, &ScrollTrack::dragged});
    stage->on("release", {this, &ScrollTrack::released});
}

void ScrollTrack::leaveStage() {
    released();
    stage->off("move", {this, &ScrollTrack::dragged});
    stage->off("release", {this, &ScrollTrack::released});
}

void ScrollTrack::setTotal(double total) {
    sbTotal = total;
    sbBarLength = isActive() ? visibleLength() * visibleLength() / sbTotal : 0;
    applyClip();
    render();
}

void ScrollTrack::scroll(double amount) {
    if (isActive()) scrollTo(offset() - amount);
}

void ScrollTrack::scrollTo(double newOffset) {
    if (!isActive()) return;
    (isHorizontal ? sbRectangle.x : sbRectangle.y) = std::clamp(newOffset, 0.0, sbTotal - visibleLength());
    applyClip();
    render();
}

void ScrollTrack::onResize(double width, double height) {
    sbRectangle.width = width;
    sbRectangle.height = height;
    sbBarLength = isActive() ? visibleLength() * visibleLength() / sbTotal : 0;
    if (isActive()) return scrollTo(offset());
    applyClip();
    render();
}

void ScrollTrack::setBarVisible(bool visible) {
    isBarVisible = visible;
    render();
}

void ScrollTrack::applyClip() {
    if (content) content->setClip(isActive() ? std::optional(sbRectangle) : std::nullopt);
}

void ScrollTrack::render() {
    track->removeChildren();
    bar->removeChildren();
    moved();
    if (!isBarVisible || !isActive()) return;
    drawSlices(track, trackPictures, visibleLength());
    drawSlices(bar, barPictures, sbBarLength);
    double place = offset() / sbTotal * visibleLength();
    bar->moveTo(isHorizontal ? place : 0, isHorizontal ? 0 : place);
    moveToTop();
}

// Both ends keep their size; the middle fills what is left, one unit under each of them. A bar too short for
// its ends is pressed together as a whole.
void ScrollTrack::drawSlices(const Ref<Display>& display, const Slices& slices, double length) const {
    auto extent = [&](const Ref<Bitmap>& bitmap) {
        return !bitmap ? 0.0 : isHorizontal ? bitmap->width : bitmap->height;
    };
    auto add = [&](const Ref<Bitmap>& bitmap, double place, double size) {
        if (!bitmap || size <= 0) return;
        auto picture = make<Picture>(bitmap);
        picture->moveTo(isHorizontal ? place : 0, isHorizontal ? 0 : place);
        if (isHorizontal)
            picture->setWidth(size);
        else
            picture->setHeight(size);
        display->addChild(picture);
    };
    double start = extent(slices.start), end = extent(slices.end);
    double whole = std::max(length, start + end);
    add(slices.middle, start - 1, whole - start - end + 2);
    add(slices.start, 0, start);
    add(slices.end, whole - end, end);
    double pressed = length / whole;
    display->setScale(isHorizontal ? pressed : 1, isHorizontal ? 1 : pressed);
}

// --- dragging ---

void ScrollTrack::pressedBar(PointerEvent& event) { startDrag(event, false); }

void ScrollTrack::pressedContent(PointerEvent& event) {
    // The innermost content under the pointer takes the drag.
    if (scrollTarget) return;
    scrollTarget = this;
    startDrag(event, true);
}

void ScrollTrack::startDrag(PointerEvent& event, bool isOfContent) {
    isDragged = true;
    isContentDragged = isOfContent;
    totalDeltaScroll = 0;
    grabPoint = along(event);
}

void ScrollTrack::dragged(PointerEvent& event) {
    if (!isDragged || !isActive()) return;
    // The content follows the pointer; the bar leads the content.
    double step = (along(event) - grabPoint) * (isContentDragged ? -1 : sbTotal / visibleLength());
    totalDeltaScroll += along(event) - grabPoint;
    if (std::abs(totalDeltaScroll) > MIN_DISTANCE_FOR_SCROLL && !clickInterceptor && content) {
        clickInterceptor = make<Display>();
        clickInterceptor->drawRect(
            {0, 0, isHorizontal ? sbTotal : sbRectangle.width, isHorizontal ? sbRectangle.height : sbTotal},
            {.fill = 0, .opacity = 0});
        content->addChild(clickInterceptor);
    }
    // Beyond an end the grab stays behind: the view comes back when the pointer has come back to it.
    double wanted = offset() + step;
    if (wanted >= 0 && wanted <= sbTotal - visibleLength()) grabPoint = along(event);
    scrollTo(wanted);
}

void ScrollTrack::released() {
    isDragged = false;
    if (scrollTarget == this) scrollTarget = nullptr;
    if (clickInterceptor) std::exchange(clickInterceptor, {})->removeFromParent();
}

// --- the two directions ---

void Scrollbar::build(const Ref<Display>& barContainer, const Ref<Display>& scrollContainer, double x,
                      double y, double width, double height, bool market) {
    const auto& theme = *Global::UIController;
    Slices bar{theme.scrollTop, theme.scrollUpDown, theme.scrollBottom};
    if (market)
        bar = {LoaderUtility::getLoadedImage("Scroll_Bar_T1.png"),
               LoaderUtility::getLoadedImage("Scroll_Bar_MUD1.png"),
               LoaderUtility::getLoadedImage("Scroll_Bar_B1.png")};
    SCROLLBAR_WIDTH = theme.scrollBaseUpDown ? theme.scrollBaseUpDown->width : 0;
    scrollUpButton = scrollDownButton = nullptr;
    ScrollTrack::build(false, barContainer, scrollContainer, {x, y, width, height},
                       {theme.scrollBaseTop, theme.scrollBaseUpDown, theme.scrollBaseBottom}, bar);
    scrollContainer->on("press", {this, &Scrollbar::pressedContent});
}

void Scrollbar::moved() {
    constexpr double NEARLY = 10;
    if (scrollUpButton) scrollUpButton->setVisible(isActive() && offset() != 0);
    if (scrollDownButton)
        scrollDownButton->setVisible(isActive() && offset() + visibleLength() + NEARLY < total());
}

void HorizontalScrollbar::build(const Ref<Display>& barContainer, const Ref<Display>& scrollContainer,
                                double x, double y, double width, double height) {
    const auto& theme = *Global::UIController;
    SCROLLBAR_HEIGHT = theme.scrollBaseLeftRight ? theme.scrollBaseLeftRight->height : 0;
    ScrollTrack::build(true, barContainer, scrollContainer, {x, y, width, height},
                       {theme.scrollBaseLeft, theme.scrollBaseLeftRight, theme.scrollBaseRight},
                       {theme.scrollLeft, theme.scrollLeftRight, theme.scrollRight});
}
