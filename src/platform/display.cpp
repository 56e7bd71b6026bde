#include "platform/display.h"

#include "platform/loop.h"
#include "platform/shadow.h"
#include "platform/stage.h"
#include "platform/timer.h"

#include <numbers>

struct Display::Shade {
    double reach() const {
        double farthest = 0;
        for (const auto& shadow : shadows) farthest = std::max(farthest, shadow.reach());
        return farthest;
    }

    std::vector<Shadow> shadows;
    std::vector<Ref<Bitmap>> drawn; // the pixels of the shadows, kept for the next frames
    Matrix drawnFor;
};

Display::Display() = default;

Display::~Display() {
    // Tell the children that they have no parent any more, because other code may keep them alive.
    for (auto& child : childList) child->parent = nullptr;
}

// --- children ---

void Display::addChildAt(const Ref<Display>& child, size_t index) {
    if (child->contains(this)) throw Error("A display can't become its own child.");
    if (child->parent == this && child->stage == stage) {
        // Only change the order: the child is in this display already.
        size_t old = size_t(std::find(childList.begin(), childList.end(), child) - childList.begin());
        if (old == std::min(index, childList.size() - 1)) return;
        child->willChange();
        Ref<Display> moved = child;
        childList.erase(childList.begin() + old);
        childList.insert(childList.begin() + std::min(index, childList.size()), moved);
        return;
    }
    Ref<Display> added = child;
    added->removeFromParent();
    // `removeFromParent` may run listeners. Stop if one of them has given the child a new parent, or has put
    // this display into the child.
    if (added->parent || added->contains(this)) return;
    childList.insert(childList.begin() + std::min(index, childList.size()), added);
    added->parent = this;
    measureChanged();
    added->sendIfHeard("added", true);
    if (stage && !isLeaving && added->parent == this && !added->stage) added->enterStage(stage);
}

void Display::removeChild(const Ref<Display>& child) {
    if (child->parent != this) return;
    Ref<Display> removed = child;
    if (removed->stage) removed->leaveStage();
    auto place = std::find(childList.begin(), childList.end(), removed);
    // `leaveStage` may run listeners. Stop if one of them has already removed the child, or has added it to
    // this display again.
    if (place == childList.end() || removed->stage) return;
    childList.erase(place);
    removed->parent = nullptr;
    measureChanged();
}

void Display::removeChildren() {
    while (!childList.empty()) removeChild(childList.back());
}

void Display::removeFromParent() {
    if (Ref<Display> holder = parent) holder->removeChild(Ref<Display>(this));
}

void Display::moveToTop() {
    if (Ref<Display> holder = parent) holder->addChildAt(Ref<Display>(this), holder->childList.size());
}

Ref<Display> Display::childNamed(const Text& childName) const {
    for (const auto& child : childList)
        if (child->name == childName) return child;
    return {};
}

void Display::removeChildNamed(const Text& childName) {
    if (auto child = childNamed(childName)) removeChild(child);
}

bool Display::contains(const Display* other) const {
    for (; other; other = other->parent.get())
        if (other == this) return true;
    return false;
}

void Display::enterStage(const Ref<Stage>& newStage) {
    stage = newStage;
    wasOnStage = true;
    appearedAt = Clock::now();
    willChange();
    sendIfHeard("addedToStage", false);
    // Go through a copy of the list, because a listener may add or remove children.
    for (auto child : std::vector(childList))
        if (child->parent == this && !child->stage && stage) child->enterStage(stage);
}

// Takes the display and everything in it off the stage. Each of these displays first gets "removedFromStage"
// once, while its `stage` is still set.
void Display::leaveStage() {
    willChange();
    Ref<Stage> left = stage;
    sendRemovedFromStage();
    // Stop if `isLeaving` is false: a listener has made this function run again, and that inner call has done
    // the rest.
    if (!isLeaving) return;
    left->forgetPointerAndFocus(*this);
    // `forgetPointerAndFocus` may run listeners. Stop if one of them has already taken this display off the
    // stage: the display may even be back on the stage by now.
    if (!isLeaving) return;
    std::vector<Ref<Display>> leaving{Ref<Display>(this)};
    for (size_t i = 0; i < leaving.size(); ++i)
        leaving.insert(leaving.end(), leaving[i]->childList.begin(), leaving[i]->childList.end());
    for (auto& display : leaving) {
        left->unmark(*display);
        display->stage = nullptr;
        display->isLeaving = false;
    }
}

void Display::sendRemovedFromStage() {
    if (!isLeaving) {
        isLeaving = true;
        sendIfHeard("removedFromStage", false);
    }
    for (auto& child : std::vector(childList))
        if (isLeaving && child->parent == this && child->stage) child->sendRemovedFromStage();
}

// --- place and measure ---

Matrix Display::matrix() const {
    if (degrees == 0) return {scale.x, 0, 0, scale.y, place.x, place.y};
    double radians = degrees * std::numbers::pi / 180, c = std::cos(radians), s = std::sin(radians);
    return {scale.x * c, scale.x * s, -scale.y * s, scale.y * c, place.x, place.y};
}

Matrix Display::contentMatrix() const {
    return clipBox ? matrix() * Matrix::moved(-clipBox->x, -clipBox->y) : matrix();
}

Matrix Display::toStageMatrix() const {
    Matrix to = contentMatrix();
    for (Ref<Display> above = parent; above && above != stage.get(); above = above->parent)
        to = above->contentMatrix() * to;
    return to;
}

Point Display::fromStage(Point onStage) const {
    Matrix to = toStageMatrix();
    return to.isInvertible() ? to.inverse().apply(onStage) : Point{};
}

void Display::moveTo(double x, double y) {
    if (place == Point{x, y}) return;
    willChange();
    place = {x, y};
    if (parent) parent->measureChanged();
}

void Display::setScale(double scaleX, double scaleY) {
    if (scale == Point{scaleX, scaleY}) return;
    willChange();
    scale = {scaleX, scaleY};
    if (parent) parent->measureChanged();
}

void Display::setRotation(double clockwise) {
    if (degrees == clockwise) return;
    willChange();
    degrees = clockwise;
    if (parent) parent->measureChanged();
}

void Display::setWidth(double width) {
    if (measured().width > 0) setScale(width / measured().width, scale.y);
}

void Display::setHeight(double height) {
    if (measured().height > 0) setScale(scale.x, height / measured().height);
}

void Display::setSize(double width, double height) {
    setWidth(width);
    setHeight(height);
}

Rect Display::measure(bool withShadows) const {
    if (clipBox) return {clipBox->x, clipBox->y, clipBox->width, clipBox->height};
    Extent extent;
    if (auto own = ownBox()) extent.add(*own);
    for (const auto& figure : figures) extent.add(figure.extent());
    for (const auto& child : childList) {
        // Decorations, such as a glow around a button, don't count for the size of the display. They count
        // only if `withShadows` is true, because the result is the area to paint in that case.
        if (child->isDecoration() && !withShadows) continue;
        const Rect& content = withShadows ? child->painted() : child->measured();
        if (content.width > 0 || content.height > 0) extent.add(child->contentMatrix().apply(content));
    }
    return extent.box();
}

const Rect& Display::measured() const {
    if (!measuredBox) measuredBox = measure(false);
    return *measuredBox;
}

Rect Display::measuredInParent() const { return contentMatrix().apply(measured()); }
Rect Display::measuredOnStage() const { return toStageMatrix().apply(measured()); }

const Rect& Display::painted() const {
    if (paintedBox) return *paintedBox;
    paintedBox = measure(true).grown(shade ? shade->reach() : 0);
    return *paintedBox;
}

void Display::measureChanged() {
    // The boxes of this display and of those that contain it may have changed, so measure them again when
    // they are needed. Stop at a display without stored boxes, because no stored box above it depends on it.
    for (Ref<Display> at(this); at && (at->measuredBox || at->paintedBox); at = at->parent) {
        at->measuredBox.reset();
        at->paintedBox.reset();
    }
}

Rect Display::boxOnStage() const {
    if (!isSeen() && !isMask) return {};
    Rect box = contentMatrix().apply(painted());
    for (Ref<Display> above = parent; above; above = above->parent) {
        if (!above->isSeen()) return {};
        // Repaint all of a display that has a mask or shadows, because a small change in it can change how
        // the rest looks.
        if (above->mask || above->shade) box = above->painted();
        if (above->clipBox) box = box.common(*above->clipBox);
        if (above == stage.get()) break;
        box = above->contentMatrix().apply(box);
    }
    return box;
}

void Display::willChange() {
    if (!stage) return;
    for (Ref<Display> at(this); at; at = at->parent)
        if (at->shade) at->shade->drawn.clear();
    stage->mark(*this);
}

// --- look ---

void Display::setOpacity(double opacity) {
    if (alpha == opacity) return;
    willChange();
    alpha = opacity;
}

void Display::setVisible(bool visible) {
    if (shown == visible) return;
    willChange();
    shown = visible;
    // Take the focus from what is hidden, so that the player can't type into it. The pointer leaves it as
    // well, so that the cursor changes back.
    if (!visible && stage) stage->forgetPointerAndFocus(*this);
}

void Display::setClip(const std::optional<Rect>& clip) {
    if (clipBox == clip) return;
    willChange();
    clipBox = clip;
    measureChanged();
    if (parent) parent->measureChanged();
}

void Display::setMask(const Ref<Display>& newMask) {
    if (mask == newMask) return;
    willChange();
    for (auto& [display, isNow] : {std::pair(mask, false), std::pair(newMask, true)}) {
        if (!display) continue;
        display->willChange();
        display->isMask = isNow;
        if (display->parent) display->parent->measureChanged();
    }
    mask = newMask;
}

void Display::setShadows(std::vector<Shadow> shadows) {
    willChange();
    if (shadows.empty())
        shade.reset();
    else
        shade.reset(new Shade{std::move(shadows), {}, {}});
    measureChanged();
    if (parent) parent->measureChanged();
}

void Display::addFigure(Figure figure) {
    willChange();
    figures.push_back(std::move(figure));
    measureChanged();
}

void Display::drawRect(const Rect& box, const Paint& paint) { addFigure({.box = box, .paint = paint}); }

void Display::drawRoundRect(const Rect& box, const Figure::Corners& corners, const Paint& paint,
                            double stretch) {
    addFigure({.box = box, .corners = corners, .cornerStretch = stretch, .paint = paint});
}

void Display::drawCircle(Point middle, double radius, const Paint& paint) {
    drawRoundRect({middle.x - radius, middle.y - radius, 2 * radius, 2 * radius}, radius, paint);
}

void Display::drawPolygon(std::vector<Point> points, const Paint& paint) {
    if (points.empty()) return;
    Extent extent;
    for (Point p : points) extent.add(p);
    addFigure({.box = extent.box(), .points = std::move(points), .paint = paint});
}

void Display::clearDrawing() {
    if (figures.empty()) return;
    willChange();
    figures.clear();
    measureChanged();
}

// --- painting ---

void Display::collectFigures(const Matrix& to, std::vector<std::pair<const Figure*, Matrix>>& all) const {
    for (const auto& figure : figures) all.emplace_back(&figure, to);
    for (const auto& child : childList) child->collectFigures(to * child->contentMatrix(), all);
}

// Returns whether the display draws only one thing, apart from its shadows. Its opacity can then be applied
// directly to that thing, without first painting the display into a picture of its own.
bool Display::drawsOneThing() const {
    if (childList.empty() && figures.empty()) return isOnePicture();
    if (ownBox()) return false;
    if (childList.empty())
        return figures.size() == 1 &&
               (figures[0].paint.fill == Paint::NONE || figures[0].paint.line == Paint::NONE);
    return childList.size() == 1 && figures.empty();
}

void Display::paint(Canvas& canvas, const Matrix& above, const Rect& region, double opacity) const {
    if (!shown || isMask || alpha * opacity <= 0) return;
    Matrix to = above * contentMatrix();
    Rect covered = to.apply(painted());
    if (!covered.grown(1).meets(region)) return;

    opacity *= std::min(alpha, 1.0);
    bool isLayer = opacity < 1 && !drawsOneThing();
    bool isLimited = isLayer || clipBox || mask;
    if (isLimited) {
        canvas.beginLayer();
        canvas.setMatrix(to);
        if (clipBox)
            canvas.clip(*clipBox);
        else if (isLayer)
            canvas.clip(painted().grown(1));
        if (mask) {
            std::vector<std::pair<const Figure*, Matrix>> all;
            // `place` converts the mask's coordinates to those of the canvas. The first formula is right for
            // any mask on the stage, whether it is a sibling of this display or inside it. The second formula
            // is for a mask that isn't on the stage, and treats it like a sibling.
            Matrix place = mask->stage ? above * (parent ? parent->toStageMatrix().inverse() : Matrix()) *
                                             mask->toStageMatrix()
                                       : above * mask->contentMatrix();
            mask->collectFigures(place, all);
            canvas.clip(all);
        }
    }
    if (isLayer) canvas.beginLayer(opacity);
    if (shade) paintShadows(canvas, to, isLayer ? 1 : opacity, false);
    paintContent(canvas, to, region, isLayer ? 1 : opacity);
    if (shade) paintShadows(canvas, to, isLayer ? 1 : opacity, true);
    if (isLayer) canvas.endLayer();
    if (isLimited) canvas.endLayer();
}

void Display::paintContent(Canvas& canvas, const Matrix& to, const Rect& region, double opacity) const {
    canvas.setMatrix(to);
    paintOwn(canvas, opacity);
    for (const auto& figure : figures) {
        // Skip figures that can't be seen: a display can be hundreds of times as tall as the screen, and have
        // a thousand lines.
        if (figures.size() > 8 && !canvas.sees(figure.extent().grown(1))) continue;
        canvas.figure(figure, opacity);
    }
    for (const auto& child : childList) child->paint(canvas, to, region, opacity);
}

void Display::paintShadows(Canvas& canvas, const Matrix& to, double opacity, bool inner) const {
    // Draw only the part of the display that can be seen or whose shadow can be seen, because the display may
    // be a long list.
    double reach = shade->reach() * std::max(to.scaleX(), to.scaleY());
    Rect box = to.apply(painted()).common(canvas.whole().grown(reach));
    if (box.width <= 0 || box.height <= 0) return;
    double left = std::floor(box.x), top = std::floor(box.y);
    Matrix inside = Matrix::moved(-left, -top) * to;
    const int width = int(std::ceil(box.width)) + 1, height = int(std::ceil(box.height)) + 1;
    // Drawing shadows takes long, so use those of the last frame if possible. Draw them again in three cases:
    // - `drawn` is empty. `willChange` empties it when this display or something in it changes.
    // - `inside` has changed, for example because a display that contains this one was scaled.
    // - More of the display can be seen now, for example because the player has scrolled to it.
    if (shade->drawn.empty() || !shade->drawnFor.isNearly(inside) || shade->drawn[0]->width < width ||
        shade->drawn[0]->height < height) {
        auto content = make<Bitmap>(width, height);
        {
            Canvas drawing(*content);
            paintContent(drawing, inside, {0, 0, double(content->width), double(content->height)}, 1);
        }
        shade->drawn.clear();
        for (const auto& shadow : shade->shadows) shade->drawn.push_back(shadow.of(*content, to.scaleX()));
        shade->drawnFor = inside;
    }
    canvas.setMatrix(Matrix::moved(left, top));
    for (size_t i = 0; i < shade->drawn.size(); ++i)
        if (shade->shadows[i].isInner == inner) canvas.picture(*shade->drawn[i], opacity);
}

// --- pointer ---

Point Display::pointer() const { return stage ? fromStage(stage->pointerPlace()) : Point{}; }

Point PointerEvent::in(const Display& object) const { return object.fromStage(stagePoint); }

bool Display::isCoveredByMask(Point own) const {
    Point onStage = toStage(own);
    std::vector<std::pair<const Figure*, Matrix>> all;
    mask->collectFigures(mask->toStageMatrix(), all);
    return std::any_of(all.begin(), all.end(), [&](const auto& part) {
        return part.second.isInvertible() && part.first->isHit(part.second.inverse().apply(onStage));
    });
}

Display::HitTestResult Display::hitTest(Point inParent) {
    Matrix to = contentMatrix();
    if (!shown || isDecoration() || !to.isInvertible()) return {};
    Point own = to.inverse().apply(inParent);
    if (!measured().grown(0.5).contains(own) || (clipBox && !clipBox->contains(own))) return {};
    if (mask && !isCoveredByMask(own)) return {};

    bool isDrawn = false;
    for (size_t i = childList.size(); i-- > 0;) {
        HitTestResult below = childList[i]->hitTest(own);
        if (below.target && mouseChildren) return below;
        isDrawn = isDrawn || below.target || below.isDrawn;
        if (below.target) break;
    }
    if (auto box = ownBox()) isDrawn = isDrawn || box->contains(own);
    isDrawn = isDrawn ||
              std::any_of(figures.begin(), figures.end(), [&](auto& figure) { return figure.isHit(own); });
    if (!isDrawn) return {};
    return mouseEnabled && isTarget() ? HitTestResult{Ref<Display>(this), true} : HitTestResult{{}, true};
}

// --- events ---

// Returns whether the listener can never run again, because its object or a display among its arguments was
// destroyed. Returns false if one of them has only left the stage, because it may come back.
static bool hasEnded(const Callback& listener) {
    Kept needed;
    // `keepAlive` adds an empty Ref to `needed` for each destroyed object.
    if (listener.isExpired()) listener.keepAlive(needed);
    return std::ranges::any_of(needed, [](const Ref<Object>& object) { return !object; });
}

void Display::on(const std::string& type, const Callback& listener) {
    if (!listener) throw Error("There is nothing to call at \"" + type + "\".");
    if (listener.holds())
        throw Error("A listener for \"" + type + "\" must not hold its owner: it would never end.");
    if (!isTarget() && (type == "click" || type == "press" || type == "over" || type == "enter"))
        throw Error("The pointer never hits a picture or a printed text: \"" + type +
                    "\" comes to the display round it.");
    // Remove listeners that can never run again. Otherwise the stage would collect one for each window that
    // has ever listened to its "resize".
    std::erase_if(listeners, [](const Listener& known) { return hasEnded(known.call); });
    for (const auto& known : listeners)
        if (known.type == type && known.call == listener) return;
    listeners.push_back({type, listener});
}

void Display::off(const std::string& type, const Callback& listener) {
    std::erase_if(listeners,
                  [&](const Listener& known) { return known.type == type && known.call == listener; });
}

bool Display::hears(const std::string& type) const {
    return std::any_of(listeners.begin(), listeners.end(),
                       [&](const Listener& known) { return known.type == type; });
}

void Display::sendIfHeard(const std::string& type, bool bubbles) {
    bool isHeard = hears(type);
    for (Ref<Display> above = parent; bubbles && !isHeard && above; above = above->parent)
        isHeard = above->hears(type);
    if (isHeard) send(make<Event>(type, bubbles));
}

std::vector<Display::Recipient> Display::recipientsOf(const std::string& type, bool bubbles) {
    std::vector<Recipient> recipients;
    for (Ref<Display> at(this); at; at = bubbles ? Ref<Display>(at->parent) : nullptr)
        for (const auto& listener : at->listeners)
            if (listener.type == type && !listener.call.isExpired())
                recipients.push_back({at, listener.call});
    return recipients;
}

void Display::send(Event& event) {
    const auto recipients = recipientsOf(event.type, event.bubbles);
    Kept kept;
    kept.emplace_back(&event);
    for (const auto& recipient : recipients) recipient.call.keepAlive(kept);

    event.target = Ref<Display>(this);
    event.currentTarget = nullptr;
    for (const auto& recipient : recipients) {
        if (event.isStopped && recipient.display != event.currentTarget) break;
        event.currentTarget = recipient.display;
        try {
            recipient.call.run(&event);
        } catch (const std::exception& error) {
            logError("A handler of \"" + event.type + "\" ended early: " + error.what());
        }
    }
}
