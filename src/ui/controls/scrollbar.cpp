/*
 * Scrolls a display by moving a clip rectangle over it, and draws a track with a bar that shows
 * the position. The rectangle `sbRectangle` holds both the visible size and the offset. Scrolling,
 * dragging and resizing change it, then pass it to the content with `applyClip` and place the bar
 * with `onRender`. Drags start with a press on the bar or the content and go on through events of
 * the stage. `scrollTarget` lets one track drag at a time. `Scrollbar` and `HorizontalScrollbar`
 * choose the direction and the pictures.
 */
#include "ui/controls/scrollbar.h"

#include "core/loader_utility.h"
#include "platform/stage.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr double MIN_DISTANCE_FOR_SCROLL = 10;
constexpr double SHORTEST_BAR = 16; // long enough to see and drag, however long the content is

// The bar takes the same share of the track as the visible part takes of the content: 200 of 800
// gives 50. For 200 of 10000 that would be 4, so the bar gets 16. On a track of only 20 the
// minimum is 10, which leaves the bar room to move.
double lengthOfBar(double visible, double total) {
    return std::max(visible * visible / total, std::min(SHORTEST_BAR, visible / 2));
}

// Returns how far the content moves while the bar moves one unit.
double contentPerBar(double visible, double total) {
    // With 200 of 800 visible, the content can move 600 while the bar moves 150, so the result is
    // 4. `total` must be greater than `visible`: if they are equal, this is 0 / 0.
    return (total - visible) / (visible - lengthOfBar(visible, total));
}

} // namespace

void ScrollTrack::build(bool horizontal, const Ref<Display>& barContainer,
                        const Ref<Display>& scrollContainer, const Rect& place, const Slices& trackPictures,
                        const Slices& barPictures) {
    isHorizontal = horizontal;
    colour = 0x3B3B3B;
    backgroundColour = 0xB3B3B3;
    content = scrollContainer;
    sbRectangle = {0, 0, place.width, place.height};
    track = make<SlicedBar>(trackPictures, isHorizontal);
    bar = make<SlicedBar>(barPictures, isHorizontal);
    bar->on("press", {this, &ScrollTrack::pressedBar});
    scrollContainer->on("press", {this, &ScrollTrack::pressedContent});
    scrollContainer->on("tabbed", {this, &ScrollTrack::tabbed});
    addChild(track);
    addChild(bar);
    moveTo(place.x, place.y);
    // Listen to the whole stage, because a drag goes on when the pointer has left the bar.
    on("addedToStage", {this, &ScrollTrack::listenToStage});
    on("removedFromStage", {this, &ScrollTrack::stopListening});
    // Comes last, so that the listeners above are in place if the container is already on the
    // stage.
    barContainer->addChild(Ref<Display>(this));
}

void ScrollTrack::listenToStage() {
    stage->on("move", {this, &ScrollTrack::dragged});
    stage->on("release", {this, &ScrollTrack::released});
}

void ScrollTrack::stopListening() {
    // Ends a drag that is still going on. Otherwise `scrollTarget` would stay set, and no track
    // could start a drag. This needs `stage`, as do the lines below.
    released();
    stage->off("move", {this, &ScrollTrack::dragged});
    stage->off("release", {this, &ScrollTrack::released});
}

// Keeps the offset as it is, even if the content is now shorter. The next `scrollTo` brings it
// back into range.
void ScrollTrack::setTotal(double total) {
    sbTotal = total;
    applyClip();
    onRender();
}

void ScrollTrack::scroll(double amount) {
    if (!isActive()) return;
    // A positive amount moves towards the start: from offset 100, an amount of 30 leads to 70.
    scrollTo(offset() - amount);
    if (!onStartScroll) return;
    animate(*onStartScroll);
    inScrollAnimation = true;
}

void ScrollTrack::onAnimationEnd() {
    // Clearing the flag first keeps the closing animation from starting itself again when it ends.
    // While the pointer is near, the bar keeps its look, and `updateProximity` changes it later.
    if (std::exchange(inScrollAnimation, false) && onEndScroll && !isMouseOverProximity)
        animate(*onEndScroll);
}

void ScrollTrack::scrollTo(double newOffset) {
    // `std::clamp` needs an upper limit that isn't below the lower one, so inactive tracks must
    // leave first. With 200 of 800 visible, offsets run from 0 to 600.
    if (!isActive()) return;
    (isHorizontal ? sbRectangle.x : sbRectangle.y) = std::clamp(newOffset, 0.0, sbTotal - visibleLength());
    applyClip();
    onRender();
}

void ScrollTrack::reveal(const Display& part) {
    // The corners go through stage coordinates, so `part` can be nested at any depth in the
    // content.
    const Rect& box = part.measured();
    const Point first = content->fromStage(part.toStage({box.x, box.y})),
                last = content->fromStage(part.toStage({box.right(), box.bottom()}));
    const double start = isHorizontal ? first.x : first.y, end = isHorizontal ? last.x : last.y;
    // Scrolls no further than needed. With 200 visible and offset 0, a part from 500 to 530 leads
    // to offset 330. At offset 300, a part from 50 to 80 leads to 50. If the part is longer than
    // the visible length, its start is shown.
    scroll(offset() - std::min(start, std::max(offset(), end - visibleLength())));
}

void ScrollTrack::tabbed(Event& event) { reveal(*event.target); }

// For moves that `sbScrollFunction` must hear about, such as drags. `scroll` calls `scrollTo`
// directly and doesn't run it.
void ScrollTrack::moveAndTell(double newOffset) {
    scrollTo(newOffset);
    if (isActive()) sbScrollFunction();
}

void ScrollTrack::onResize(double width, double height) {
    sbRectangle.width = width;
    sbRectangle.height = height;
    // Brings the old offset into the new range: with a total of 800, offset 600 becomes 400 when
    // the visible length grows from 200 to 400.
    if (isActive()) return scrollTo(offset());
    applyClip();
    onRender();
}

void ScrollTrack::setBarVisible(bool visible) {
    isBarVisible = visible;
    onRender();
}

void ScrollTrack::applyClip() {
    if (content) content->setClip(isActive() ? std::optional(sbRectangle) : std::nullopt);
}

void ScrollTrack::onRender() {
    // Runs even when no bar is drawn, so that the up and down buttons can be hidden too.
    moved();
    bool isDrawn = isBarVisible && isActive();
    const double trackLength = isDrawn ? visibleLength() : 0,
                 barLength = isDrawn ? lengthOfBar(trackLength, sbTotal) : 0;
    // With a painter of its own, the track's pictures shrink to length 0. `bar` and `track` remain
    // as the displays to paint on, and are cleared before each painting.
    track->setLength(ownParts ? 0 : trackLength);
    bar->setLength(ownParts ? 0 : barLength);
    if (ownParts) {
        bar->clearDrawing();
        track->clearDrawing();
        ownParts->barLength = barLength;
        ownParts->trackLength = trackLength;
        ownParts->barPaint = {.fill = colour, .opacity = controlAlpha};
        ownParts->trackPaint = {.fill = backgroundColour, .opacity = backgroundAlpha};
        if (isDrawn) renderFunction(ownParts);
    }
    if (!isDrawn) return;
    // Keep the bar on its track, even if the content has become shorter and is still scrolled beyond its new
    // end.
    double place = std::min(offset() / contentPerBar(visibleLength(), sbTotal), trackLength - barLength);
    bar->moveTo(isHorizontal ? place : 0, isHorizontal ? 0 : place);
    moveToTop();
}

void ScrollTrack::setRenderFunction(const Callback& painter) {
    // Set this before `ownParts`: once `ownParts` exists, `onRender` calls the painter, and does
    // so for the first time below.
    renderFunction = painter;
    ownParts = make<Parts>();
    ownParts->bar = bar;
    ownParts->track = track;
    onRender();
}

// --- the pointer nearby ---

void ScrollTrack::setProximity(double left, double top, double right, double bottom) {
    // Stored as what must be added to the track's box. Margins of 40, 10, 40 and 10 become {-40,
    // -10, 80, 20}, so a track of 10 by 200 gets a zone of 90 by 220.
    proximity = Rect{-left, -top, left + right, top + bottom};
}

void ScrollTrack::removeProximity() {
    proximity.reset();
    isMouseOverProximity = false;
}

void ScrollTrack::updateProximity(Point onStage) {
    if (!proximity || !isActive()) return;
    const Rect& box = track->measured();
    const Rect zone{proximity->x, proximity->y, box.width + proximity->width, box.height + proximity->height};
    // A drag that began near the bar still counts as near when the pointer leaves the zone.
    const bool isNear = zone.contains(fromStage(onStage)) || (isMouseOverProximity && isDragged);
    // Goes on only when the state has changed, so moving about within the zone doesn't restart the
    // animation.
    if (isNear == std::exchange(isMouseOverProximity, isNear)) return;
    if (const auto& animation = isNear ? onProximity : outProximity) animate(*animation);
}

// --- dragging ---

void ScrollTrack::pressedBar(PointerEvent& event) { startDrag(event, false); }

void ScrollTrack::pressedContent(PointerEvent& event) { startDrag(event, true); }

void ScrollTrack::startDrag(PointerEvent& event, bool isOfContent) {
    // If one scrolled display is inside another, a press reaches the scrollbars of both. Drag only the inner
    // one, which the press reaches first.
    if (scrollTarget || !stage) return;
    scrollTarget = this;
    isDragged = true;
    isContentDragged = isOfContent;
    // `pressPoint` stays where the drag began, to measure whether it is still a click. `grabPoint`
    // moves on with the content.
    grabPoint = pressPoint = along(event);
}

void ScrollTrack::dragged(PointerEvent& event) {
    updateProximity(event.stagePoint);
    if (!isDragged || !isActive()) return;
    // If the player drags the content, the content follows the pointer. If the player drags the bar, the
    // content moves the other way, and further than the pointer.
    double step =
        (along(event) - grabPoint) * (isContentDragged ? -1 : contentPerBar(visibleLength(), sbTotal));
    // The content moves from the start of the drag, but only beyond 10 units does the press stop
    // being a click. The invisible sheet then covers the whole content, so that the release
    // doesn't land on something in it. Its existence also keeps this block from running twice in
    // one drag.
    if (std::abs(along(event) - pressPoint) > MIN_DISTANCE_FOR_SCROLL && !clickInterceptor && content) {
        stage->cancelClick();
        bar->mouseEnabled = false;
        clickInterceptor = make<Display>();
        clickInterceptor->drawRect(
            {0, 0, isHorizontal ? sbTotal : sbRectangle.width, isHorizontal ? sbRectangle.height : sbTotal},
            {.fill = 0, .opacity = 0});
        content->addChild(clickInterceptor);
    }
    // Move `grabPoint` along with the pointer, but only while the content can follow. If the player drags
    // beyond the start or end of the content, the content waits until the pointer is back at `grabPoint`.
    double wanted = offset() + step;
    if (wanted >= 0 && wanted <= sbTotal - visibleLength()) grabPoint = along(event);
    moveAndTell(wanted);
}

void ScrollTrack::released() {
    // Must be cleared before `updateProximity` below, or a pointer that has left the zone would
    // still count as near. The stage reports each release to every listening track, so this method
    // also has to work without a drag.
    isDragged = false;
    if (scrollTarget == this) scrollTarget = nullptr;
    bar->mouseEnabled = true;
    if (clickInterceptor) std::exchange(clickInterceptor, {})->removeFromParent();
    if (stage) updateProximity(stage->pointerPlace());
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
    // Shared by all vertical scrollbars and set again by each `build`. Read it after building, as
    // it is 0 if the theme has no picture for the track.
    SCROLLBAR_WIDTH = theme.scrollBaseUpDown ? theme.scrollBaseUpDown->width : 0;
    ScrollTrack::build(false, barContainer, scrollContainer, {x, y, width, height},
                       {theme.scrollBaseTop, theme.scrollBaseUpDown, theme.scrollBaseBottom}, bar);
}

void Scrollbar::setUpButton(const Ref<Display>& button) {
    scrollUpButton = button;
    moved();
}

void Scrollbar::setDownButton(const Ref<Display>& button) {
    scrollDownButton = button;
    moved();
}

void Scrollbar::moved() {
    constexpr double NEARLY = 10;
    if (scrollUpButton) scrollUpButton->setVisible(isActive() && offset() != 0);
    // The down button disappears a little before the end: with 200 of 800 visible, from offset 590
    // on.
    if (scrollDownButton)
        scrollDownButton->setVisible(isActive() && offset() + visibleLength() + NEARLY < total());
}

void HorizontalScrollbar::build(const Ref<Display>& barContainer, const Ref<Display>& scrollContainer,
                                double x, double y, double width, double height) {
    // Works like `Scrollbar::build`, but the thickness comes from the height of the track's middle
    // picture.
    const auto& theme = *Global::UIController;
    SCROLLBAR_HEIGHT = theme.scrollBaseLeftRight ? theme.scrollBaseLeftRight->height : 0;
    ScrollTrack::build(true, barContainer, scrollContainer, {x, y, width, height},
                       {theme.scrollBaseLeft, theme.scrollBaseLeftRight, theme.scrollBaseRight},
                       {theme.scrollLeft, theme.scrollLeftRight, theme.scrollRight});
}
