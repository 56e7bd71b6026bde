#include "platform/stage.h"

#include "platform/fingertip.h"
#include "platform/loop.h"
#include "platform/timer.h"

namespace {

// After a click, the stage usually ignores quick clicks in the same place that would do something else, such
// as press a button in a window that has just opened. It sends no event "click" for them, and stops ignoring
// them when one of these times has passed:
// - TIME_SINCE_CLICK milliseconds since the player's last click, ignored or not
// - TIME_SINCE_CLICK_EVENT milliseconds since the last event "click", even if the player keeps clicking
constexpr double TIME_SINCE_CLICK = 500, TIME_SINCE_CLICK_EVENT = 1000;

// How many milliseconds a window has to be in view before the player can have read anything in it.
constexpr double TIME_TO_READ = 700;

// The most regions that are painted separately. If more have changed, some are joined.
constexpr size_t MOST_REGIONS = 8;

PixelRect both(const PixelRect& a, const PixelRect& b) {
    int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.x + a.width, b.x + b.width) - x, std::max(a.y + a.height, b.y + b.height) - y};
}

double area(const PixelRect& r) { return double(r.width) * r.height; }

constexpr double HOLD_TIME = 500;

bool isAmong(const Weak<Display>& display, const std::vector<Weak<Display>>& displays) {
    return std::ranges::find(displays, display) != displays.end();
}

// Whether a display shows a card or a tip when the player points at it, but has no handler of its own for
// clicks or presses. On such a display, a tap shows the card too, and a click with the mouse leaves the card
// open.
bool hasCardButNoClick(const Display& target) {
    for (const Display* at = &target; at; at = at->parent ? at->parent.get() : nullptr) {
        if (at->hears("click") || at->hears("press")) return false;
        if (at->hears(Fingertip::hoverEvent())) return true;
    }
    return false;
}

double distance(Point one, Point other) { return std::hypot(one.x - other.x, one.y - other.y); }

// How far two clicks may be apart, in units, to count as clicks in the same place. A finger is less exact
// than a mouse.
double placeRadius() { return Fingertip::isTouch ? 24 : 12; }

} // namespace

void Stage::build(int pixelWidth, int pixelHeight, double density) {
    stage = this;
    overlay = make<Display>();
    overlay->parent = this;
    overlay->stage = this;
    resize(pixelWidth, pixelHeight, density);
}

void Stage::resize(int pixelWidth, int pixelHeight, double density) {
    pixelWidth = std::max(pixelWidth, 1);
    pixelHeight = std::max(pixelHeight, 1);
    pixelsPerUnit = std::min({density, pixelWidth / LEAST_WIDTH, pixelHeight / LEAST_HEIGHT});
    pixels = make<Bitmap>(pixelWidth, pixelHeight);
    damage = {{0, 0, pixelWidth, pixelHeight}};
    Point before{stageWidth, stageHeight};
    stageWidth = pixelWidth / pixelsPerUnit;
    stageHeight = pixelHeight / pixelsPerUnit;
    if (before != Point{stageWidth, stageHeight}) send("resize");
}

// --- picture ---

void Stage::mark(Display& display) {
    if (display.mark >= 0) return;
    addDamage(display.boxOnStage());
    display.mark = int(marked.size());
    marked.push_back(&display);
}

void Stage::unmark(Display& display) {
    if (display.mark < 0) return;
    marked[size_t(display.mark)] = nullptr;
    display.mark = -1;
}

void Stage::addDamage(const Rect& box) {
    if (box.width <= 0 || box.height <= 0) return;
    // Add a pixel on each side. When lines and text fields are painted, they are moved to whole pixels, and
    // can then reach a little beyond their box.
    const double left = std::max(0.0, std::floor(box.x * pixelsPerUnit) - 1);
    const double top = std::max(0.0, std::floor(box.y * pixelsPerUnit) - 1);
    const double right = std::min(double(pixels->width), std::ceil(box.right() * pixelsPerUnit) + 1);
    const double bottom = std::min(double(pixels->height), std::ceil(box.bottom() * pixelsPerUnit) + 1);
    if (left >= right || top >= bottom) return;
    // The region now lies inside the picture, so all four numbers fit into an int.
    PixelRect added{int(left), int(top), int(right - left), int(bottom - top)};
    // Join regions that are cheaper to paint together. Then compare the joined region with all others again.
    for (size_t i = 0; i < damage.size();) {
        PixelRect joined = both(damage[i], added);
        if (area(joined) <= (area(damage[i]) + area(added)) * 1.1 || damage.size() >= MOST_REGIONS) {
            added = joined;
            damage.erase(damage.begin() + i);
            i = 0;
        } else {
            ++i;
        }
    }
    damage.push_back(added);
}

std::vector<PixelRect> Stage::paintFrame() {
    // Find out what is under the mouse now, because displays may have moved while the mouse rested.
    if (hovered && !Fingertip::isTouch && needsFrame()) hover(targetAt(pointerAt));
    auto changed = std::exchange(marked, {});
    for (Display* display : changed) {
        if (!display) continue;
        display->mark = -1;
        addDamage(display->boxOnStage());
    }
    auto regions = std::exchange(damage, {});
    for (const auto& region : regions) try {
            paintRegion(region);
        } catch (const std::exception& error) {
            logError(std::string("A part of the picture can't be painted: ") + error.what());
        }
    if (!regions.empty()) ++framesPainted;
    return regions;
}

void Stage::paintRegion(const PixelRect& region) {
    Canvas canvas(*pixels);
    Rect box{double(region.x), double(region.y), double(region.width), double(region.height)};
    canvas.beginLayer();
    canvas.clip(box);
    canvas.fill(box, colour, 1);
    Matrix units = Matrix::scaled(pixelsPerUnit, pixelsPerUnit);
    paintContent(canvas, units, box, 1);
    overlay->paint(canvas, units, box, 1);
    canvas.endLayer();
}

// --- pointer ---

Ref<Display> Stage::targetAt(Point place) {
    return Fingertip::targetAt(place, [&](Point at) {
        // `Fingertip::targetAt` also tries points around a touch. Ignore those beyond the edge of the stage.
        // A control can extend beyond the edge, and an open dialog doesn't cover it there. So a touch on the
        // dialog, close to the edge, could otherwise hit a control behind the dialog.
        if (at != place && !Rect{0, 0, stageWidth, stageHeight}.contains(at)) return Ref<Display>(this);
        if (HitTestResult over = overlay->hitTest(at); over.target && over.target != overlay)
            return over.target;
        // Search the children from the top one down. If none is hit, return the stage itself, even for a
        // place beyond the window's edge.
        for (size_t i = children().size(); i-- > 0;)
            if (HitTestResult found = children()[i]->hitTest(at); found.target) return found.target;
        return Ref<Display>(this);
    });
}

void Stage::sendPointerEvent(const std::string& type, const Ref<Display>& target, int delta,
                             const Ref<Display>& related, bool bubbles) {
    auto event = make<PointerEvent>(type, bubbles);
    event->stagePoint = pointerAt;
    event->delta = delta;
    event->control = controlHeld;
    event->shift = shiftHeld;
    event->related = related;
    target->send(event);
}

void Stage::hover(const Ref<Display>& target) {
    Ref<Display> before = hovered;
    if (before == target) return;
    hovered = target;
    auto old = std::exchange(entered, {});
    for (Ref<Display> at = target; at; at = at->parent) entered.insert(entered.begin(), at);
    std::erase_if(asked, [&](const auto& display) { return !isAmong(display, entered); });

    auto now = entered; // a copy, because a handler may change `entered`
    if (before && before->stage) sendPointerEvent("out", before, 0, target);
    for (size_t i = old.size(); i-- > 0;)
        if (old[i] && old[i]->stage && !isAmong(old[i], now))
            sendPointerEvent("leave", old[i], 0, target, false);
    if (target && target->stage) sendPointerEvent("over", target, 0, before);
    for (auto& display : now)
        if (display && display->stage && !isAmong(display, old))
            sendPointerEvent("enter", display, 0, before, false);
}

void Stage::askForCards() {
    const auto now = entered; // a copy, because a handler may change `entered`
    for (const auto& display : now)
        if (display && display->stage && !isAmong(display, asked))
            sendPointerEvent(Fingertip::hoverEvent(), display, 0, {}, false);
    asked = now;
}

bool Stage::isDrag() const { return distance(pointerAt, pressedAt) > Fingertip::SLIP; }

void Stage::cancelClickOfDrag() {
    if (isDrag()) cancelClick();
}

void Stage::endHold() {
    if (touch.holding) touch.holding->stop();
    touch.holding = nullptr;
}

void Stage::sendHold(const Ref<Display>& target) {
    if (!target->stage) return;
    for (Ref<Display> at = target; at; at = at->parent) touch.isHoldHeard |= at->hears("hold");
    if (!touch.isHoldHeard) return;
    cancelClick();
    sendPointerEvent("hold", target);
}

void Stage::pointerMoved(Point place) {
    pointerAt = place;
    if (Fingertip::isTouch) {
        if (!touch.isDown) return;
        if (distance(place, pressedAt) > Fingertip::SLIP) {
            endHold();
            if (std::exchange(touch.isHoldHeard, false)) pointerLeft();
        }
    }
    hover(targetAt(place));
    if (!Fingertip::isTouch) askForCards();
    sendPointerEvent("move", hovered ? Ref<Display>(hovered) : Ref<Display>(this));
    // When a finger has moved further than its own width, send a swipe, and no click at the release. If the
    // finger drags something, the click is already cancelled, and there is no swipe.
    if (Fingertip::isTouch && distance(place, pressedAt) > Fingertip::SIZE &&
        !std::exchange(isClickCancelled, true) && pressed)
        sendPointerEvent(place.x + place.y < pressedAt.x + pressedAt.y ? "swipeForward" : "swipeBack",
                         pressed);
}

void Stage::pointerPressed(Point place, bool rightButton) {
    pointerAt = place;
    if (Fingertip::isTouch) pointerLeft();
    Ref<Display> target = targetAt(place);
    hover(target);
    if (rightButton) return sendPointerEvent("rightPress", target);
    pressed = target;
    pressedAt = place;
    if (series && hasSeriesEnded(target)) forgetClick();
    isClickCancelled = fingers.size() == 2;
    if (Fingertip::isTouch) {
        endHold();
        touch = {true, after(HOLD_TIME, {this, &Stage::sendHold, target})};
    }
    if (focused && focused->contains(target.get())) {
        askForKeyboard(); // the player may have closed the keyboard
    } else if (isMeant(target)) {
        Ref<Display> takes = target;
        while (takes && !takes->tabEnabled) takes = takes->parent;
        setFocus(takes);
    }
    sendPointerEvent("press", target);
}

bool Stage::hasSeriesEnded(const Ref<Display>& target) {
    const bool isOver = Clock::now() >= std::min(series->clickedAt + TIME_SINCE_CLICK,
                                                 series->countedAt + TIME_SINCE_CLICK_EVENT);
    // The stage ignores a quick second click that would do something else than the first one. But if the
    // first click only missed a button, and the second one hits it, the second one must count. The stage
    // assumes this if three things are true:
    // - The first click hit nothing on the stage that has a "click" handler.
    // - The second click hits another display than the first one.
    // - Nothing new, such as a window, has appeared where the first click was.
    const bool hasMissed = series->calls.empty() && series->target != target.get() &&
                           series->target == targetAt(series->place).get();
    return isOver || hasMissed || distance(series->place, pointerAt) >= placeRadius();
}

bool Stage::isMeant(const Ref<Display>& target) const { return !series || series->target == target.get(); }

void Stage::click(const Ref<Display>& hit) {
    const Ref<Display> target = receiverOfClick ? receiverOfClick(hit) : hit;
    // Keep a click that does nothing out of the series of quick clicks. Otherwise the stage could ignore the
    // next click, too.
    if (!target) return;
    ClickSeries now{pressedAt, hit};
    for (const auto& [display, call] : target->recipientsOf("click", true))
        if (display != this) now.calls.emplace_back(call, call.hasOwner() ? nullptr : display);
    if (!series) series = now;
    // If the first click of a double click opens a window, the second click must not press a button in that
    // window. So in a series of quick clicks, a later click counts only if it would call the same "click"
    // handlers as the first one. If neither click has a handler to call, both must hit the same display.
    if (series->calls == now.calls && (!now.calls.empty() || series->target == now.target)) {
        const int count = ++series->clicks;
        if (count == 1 || !target->clicksOnce) {
            sendClick(target);
            if (series) series->countedAt = Clock::now();
        } else if (count == 2) {
            sendPointerEvent("doubleClick", target);
        }
    }
    // Set this time only after the handlers have run. If they take long, the stage gets the second click of a
    // double click late, but must still treat it as a quick one.
    if (series) series->clickedAt = Clock::now();
}

void Stage::pointerReleased(Point place) {
    pointerAt = place;
    Ref<Display> target = targetAt(place);
    hover(target);
    bool isClick = pressed && pressed == target.get() && !isClickCancelled;
    pressed = nullptr;
    sendPointerEvent("release", target);
    const bool mayBeAsked = isClick && isMeant(target);
    if (isClick)
        click(target);
    else if (isClickCancelled)
        forgetClick();
    const bool isAsked = mayBeAsked && targetAt(place) == target && hasCardButNoClick(*target);
    if (Fingertip::isTouch) {
        endHold();
        touch = {};
        if (isAsked) return sendHold(target);
    }
    if (!Fingertip::isTouch && (!isClick || isAsked)) return;
    // Send "leave" to the display under the pointer, so that it hides its tooltip. Otherwise the tooltip
    // could cover what a click has opened.
    pointerLeft();
    // Send "enter" to the display that is under the mouse now, so that a button is highlighted, for example.
    // This shows no tooltip: tooltips wait for the event "point", which is sent when the mouse moves.
    if (!Fingertip::isTouch) hover(targetAt(place));
}

// Sends "wheel" to the display under the pointer, which may then scroll. After that, another display may be
// under the pointer, so the next click doesn't count as the second one of a double click.
void Stage::wheelTurned(Point place, int delta) {
    pointerAt = place;
    forgetClick();
    sendPointerEvent("wheel", targetAt(place), delta);
    hover(targetAt(place));
    if (!Fingertip::isTouch) askForCards();
}

// --- fingers ---

void Stage::fingerMoved(int64_t finger, Point place) {
    auto known = std::ranges::find(fingers, finger, &Finger::id);
    if (known != fingers.end()) {
        double before = fingerSpan();
        known->place = place;
        if (fingers.size() == 2) pinch(PinchEvent::Phase::step, fingerSpan() / before);
    } else if (fingers.size() < 2) {
        fingers.push_back({finger, place});
        if (fingers.size() == 2) pinch(PinchEvent::Phase::begin);
    }
}

void Stage::fingerLifted(int64_t finger) {
    if (std::ranges::find(fingers, finger, &Finger::id) == fingers.end()) return;
    if (fingers.size() == 2) pinch(PinchEvent::Phase::end);
    std::erase_if(fingers, [&](const Finger& known) { return known.id == finger; });
}

// Returns the distance between the fingers. It is at least 1, because `fingerMoved` divides by it.
double Stage::fingerSpan() const {
    Point a = fingers.front().place, b = fingers.back().place;
    return std::max(1.0, std::hypot(a.x - b.x, a.y - b.y));
}

void Stage::pinch(PinchEvent::Phase phase, double factor) {
    auto event = make<PinchEvent>("pinch");
    Point a = fingers.front().place, b = fingers.back().place;
    event->stagePoint = {(a.x + b.x) / 2, (a.y + b.y) / 2};
    event->phase = phase;
    event->factor = factor;
    if (phase == PinchEvent::Phase::begin) {
        endHold();
        cancelClick();
        pinched = targetAt(event->stagePoint);
        while (pinched && !pinched->hears("pinch")) pinched = pinched->parent;
    }
    if (Ref<Display> receiver = pinched) receiver->send(event);
}

// --- keys and focus ---

void Stage::keyPressed(int keyCode, char32_t character) {
    // A held key sends more key presses. Only the first one may close a window.
    const bool isNewEscape = keyCode == Key::ESCAPE && !std::exchange(isEscapeHeld, true);
    auto event = make<KeyEvent>("keyDown", true, true);
    event->keyCode = keyCode;
    event->character = character;
    event->control = controlHeld;
    event->shift = shiftHeld;
    Ref<Display> receiver = focused && hasKeys(*focused) ? Ref<Display>(focused) : Ref<Display>(this);
    receiver->send(event);
    if (event->isCancelled) return;
    // Let the focused display itself react to the key, unless a handler has taken the focus away.
    if (focused == receiver.get()) {
        runGuarded({receiver, &Display::takeKey}, event.get());
        if (keyCode == Key::V && controlHeld) receiver->send(make<Event>("paste", true));
    }
    if (keyCode == Key::TAB) focusNext(shiftHeld ? -1 : 1);
    if (isNewEscape) receiver->isEditable ? setFocus({}) : closeTopmostWindow();
}

void Stage::keyReleased(int keyCode) {
    if (keyCode == Key::ESCAPE) isEscapeHeld = false;
    auto event = make<KeyEvent>("keyUp", true);
    event->keyCode = keyCode;
    event->control = controlHeld;
    event->shift = shiftHeld;
    (focused ? Ref<Display>(focused) : Ref<Display>(this))->send(event);
}

namespace {

// Searches a display and everything in it for the topmost visible display whose `flag` is set. Returns an
// empty Ref if there is none.
Ref<Display> topmostIn(const Ref<Display>& display, bool Display::*flag) {
    if (!display->isVisible()) return {};
    for (auto child = display->children().rbegin(); child != display->children().rend(); ++child)
        if (auto found = topmostIn(*child, flag)) return found;
    return (*display).*flag ? display : nullptr;
}

} // namespace

Ref<Display> Stage::topmostCloseButton() {
    const auto button = topmostIn(Ref<Display>(this), &Display::closesWindow);
    return button && targetAt(button->measuredOnStage().middle()) == button ? button : nullptr;
}

bool Stage::isUnread(const Display& window) { return Clock::now() < window.appearedAt + TIME_TO_READ; }

// Clicks the close button of the topmost window. But if this window has only just appeared, does nothing: the
// player may have pressed Escape for another window, whose end has opened this one.
void Stage::closeTopmostWindow() {
    const auto button = pressed ? nullptr : topmostCloseButton();
    if (button && !isUnread(*button)) sendClick(button);
}

// Sends "click". If the click closes a window, another window may come into view. If both windows had opened
// at about the same time, the player sees the second window only now, so treat that window as new.
void Stage::sendClick(const Ref<Display>& target) {
    const double openedAt = target->appearedAt;
    const bool closesWindow = target->closesWindow;
    sendPointerEvent("click", target);
    if (const auto next = closesWindow ? topmostCloseButton() : nullptr;
        next && std::abs(next->appearedAt - openedAt) < TIME_TO_READ)
        next->appearedAt = Clock::now();
}

// Returns the topmost window that keeps keys from the displays behind it, or the stage if there is none.
Ref<Display> Stage::keyHolder() {
    const auto holder = topmostIn(Ref<Display>(this), &Display::trapsFocus);
    return holder ? holder : Ref<Display>(this);
}

bool Stage::hasKeys(const Display& display) {
    return overlay->contains(&display) || keyHolder()->contains(&display);
}

void Stage::setFocus(const Ref<Display>& display) {
    if (isFocusMoving) {
        nextFocus = display;
        return;
    }
    auto orNobody = [](const Ref<Display>& wanted) {
        return wanted && wanted->stage && !wanted->isLeaving ? wanted : nullptr;
    };
    Ref<Display> next = orNobody(display);
    while (true) {
        Ref<Display> before = focused;
        if (before == next) break;
        isFocusMoving = true;
        focused = next;
        for (auto& [type, receiver, other] :
             {std::tuple("focusOut", before, next), std::tuple("focusIn", next, before)}) {
            if (!receiver) continue;
            auto event = make<FocusEvent>(type, true);
            event->related = other;
            receiver->send(event);
        }
        isFocusMoving = false;
        if (!nextFocus) break;
        next = orNobody(*std::exchange(nextFocus, {}));
    }
    askForKeyboard();
}

void Stage::askForKeyboard() const {
    if (!softKeyboard) return;
    if (focused && focused->isEditable)
        softKeyboard(focused->measuredOnStage());
    else
        softKeyboard({});
}

void Stage::focusNext(int step) {
    std::vector<Ref<Display>> stops, open{keyHolder()};
    while (!open.empty()) {
        Ref<Display> at = open.back();
        open.pop_back();
        if (!at->isVisible()) continue;
        if (at->tabEnabled) stops.push_back(at);
        open.insert(open.end(), at->children().rbegin(), at->children().rend());
    }
    if (stops.empty()) return;
    std::stable_sort(stops.begin(), stops.end(), [](auto& a, auto& b) { return a->tabIndex < b->tabIndex; });
    auto current = std::find_if(stops.begin(), stops.end(),
                                [&](auto& stop) { return focused && stop->contains(focused.get()); });
    int count = int(stops.size());
    int from = current != stops.end() ? int(current - stops.begin()) : step > 0 ? -1 : 0;
    const auto next = stops[size_t((from + step + count) % count)];
    setFocus(next);
    next->send(make<Event>("tabbed", true)); // a list then scrolls to `next`
}

// Takes the pointer and the focus away from a display and everything in it. Runs when the display is hidden,
// and just before it leaves the stage, so that "focusOut" and "leave" still reach it.
void Stage::forgetPointerAndFocus(Display& leaving) {
    if (focused && leaving.contains(focused.get())) setFocus({});
    if (hovered && leaving.contains(hovered.get())) hover(leaving.parent);
}
