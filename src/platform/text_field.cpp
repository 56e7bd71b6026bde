#include "platform/text_field.h"

#include "platform/stage.h"
#include "platform/system.h"

#include <cairo.h>
#include <glib.h>

namespace {

constexpr char32_t DELETE_SIGN = 0x7F;

constexpr double BLINK_TIME = 600;
constexpr double MARGIN = 4; // between the edge and the text
// The width and the least height of the scrollbar's thumb, the part that the player can drag.
constexpr double THUMB_WIDTH = 4, LEAST_THUMB = 16;
constexpr int SELECTION_COLOUR = 0xC29D0F; // visible behind light letters and dark ones
constexpr double SELECTION_OPACITY = 0.45, THUMB_OPACITY = 0.4;

size_t unitsIn(std::u32string_view characters) {
    return characters.size() +
           size_t(std::count_if(characters.begin(), characters.end(), [](char32_t c) { return c > 0xFFFF; }));
}

size_t placeOfUnit(std::u32string_view characters, size_t unit) {
    size_t place = 0;
    for (size_t passed = 0; place < characters.size(); ++place)
        if ((passed += characters[place] > 0xFFFF ? 2 : 1) > unit) break;
    return place;
}

// Returns how far to scroll a text so that its part between `from` and `to` is visible. The text moves as
// little as possible, but is never scrolled beyond its end. `scrolled` is how far the text is scrolled so
// far, `view` is the visible length, and `whole` is the length of the text.
double scrolledTo(double from, double to, double scrolled, double view, double whole) {
    scrolled = std::min(std::max(scrolled, to - view), from);
    return std::max(0.0, std::min(scrolled, whole - view));
}

} // namespace

void TextField::build(bool multiLine) {
    isMultiLine = multiLine;
    isEditable = tabEnabled = clicksOnce = true;
    on("press", {this, &TextField::press});
    on("doubleClick", {this, &TextField::selectWord});
    on("wheel", {this, &TextField::turnWheel});
    on("paste", {this, &TextField::paste});
    on("focusIn", {this, &TextField::focusChanged});
    on("focusOut", {this, &TextField::focusChanged});
    on("removedFromStage", {this, &TextField::letGo});
}

void TextField::resize(double width, double height) {
    if (size == Point{width, height}) return;
    willChange();
    size = {width, height};
    measureChanged();
    if (isMultiLine) lines.setWidth(textBox().width);
    showCaret();
}

void TextField::setStyle(const TextStyle& style) {
    if (lines.style() == style) return;
    lines.setStyle(style);
    showCaret();
}

// --- text ---

Text TextField::text() const { return textOf(lines.characters()); }

void TextField::setText(const Text& text) {
    std::u32string wanted = cleaned(text, isMultiLine);
    if (lines.characters() == wanted) return;
    lines.replace(0, lines.characters().size(), wanted);
    moveCaret(wanted.size(), false);
}

std::u32string TextField::cleaned(std::string_view text, bool isMultiLine) {
    // Join each letter and its accent into one character, as most keyboards type them. Some programs write
    // them as two characters.
    const std::unique_ptr<char, void (*)(void*)> composed(
        g_utf8_normalize(text.data(), gssize(text.size()), G_NORMALIZE_DEFAULT_COMPOSE), g_free);
    if (composed) text = composed.get();
    std::u32string result;
    for (size_t byte = 0; byte < text.size();) {
        char32_t c = nextCharacter(text, byte);
        if (c == '\r' && byte < text.size() && text[byte] == '\n') continue;
        if (c == '\r') c = '\n';
        if ((c >= ' ' && c != DELETE_SIGN) || c == '\n' || c == '\t') result += c;
    }
    if (isMultiLine) return result;
    while (result.ends_with('\n')) result.pop_back();
    result.erase(0, result.find_first_not_of(U'\n'));
    // Turn tabs, line feeds and special blanks into plain blanks. The player may be unable to type a special
    // blank again, for example in a password.
    std::ranges::replace_if(result, g_unichar_isspace, U' ');
    return result;
}

std::u32string TextField::accented(char32_t letter, char32_t accent) {
    if (!g_unichar_ismark(accent)) return {};
    const std::u32string both = cleaned(textOf(std::u32string{letter, accent}));
    return both.size() == 1 ? both : U"";
}

// Replaces a part of the text. Every change by the player goes through this function, which applies `filter`
// and `maxLength`, and sends "change".
void TextField::replace(size_t from, size_t to, std::u32string with) {
    if (!isEditable) return;
    if (filter && !with.empty() && (with = filter(std::move(with))).empty()) return;
    if (maxLength > 0) {
        std::u32string_view all = lines.characters();
        size_t others = unitsIn(all.substr(0, from)) + unitsIn(all.substr(to));
        while (!with.empty() && others + unitsIn(with) > size_t(maxLength)) with.pop_back();
    }
    if (from == to && with.empty()) return;
    lines.replace(from, to, with);
    moveCaret(from + with.size(), false);
    send("change");
}

void TextField::selectRange(size_t anchorIndex, size_t activeIndex) {
    moveCaret(placeOfUnit(lines.characters(), anchorIndex), false);
    moveCaret(placeOfUnit(lines.characters(), activeIndex), true);
}

size_t TextField::selectionAnchorIndex() const { return unitsIn({lines.characters().data(), anchor}); }
size_t TextField::selectionActiveIndex() const { return unitsIn({lines.characters().data(), caret}); }

// --- keys ---

void TextField::takeKey(const KeyEvent& key) {
    if (auto place = placeByKey(key.keyCode, key.control)) {
        // If a part of the text is selected, Left and Right move the caret to the edge of this part, unless
        // Shift or Ctrl is held.
        bool isLeaving = anchor != caret && !key.shift && !key.control;
        if (isLeaving && key.keyCode == Key::LEFT) place = selectionStart();
        if (isLeaving && key.keyCode == Key::RIGHT) place = selectionEnd();
        moveCaret(*place, key.shift);
    } else if (int count = linesByKey(key.keyCode)) {
        moveByLines(count, key.shift);
    } else if (key.keyCode == Key::BACKSPACE || key.keyCode == Key::DELETE) {
        size_t other = *placeByKey(key.keyCode == Key::BACKSPACE ? Key::LEFT : Key::RIGHT, key.control);
        if (anchor != caret) other = anchor;
        replace(std::min(other, caret), std::max(other, caret), {});
    } else if (key.control) {
        takeCommand(key.keyCode);
    } else if (key.keyCode == Key::ENTER) {
        if (isMultiLine) replaceSelection(U"\n");
    } else if (key.character >= ' ' && key.character != DELETE_SIGN) {
        typeCharacter(key.character);
    }
}

void TextField::typeCharacter(char32_t character) {
    const bool isBehindLetter = anchor == caret && caret > 0;
    const auto letter = isBehindLetter ? accented(lines.characters()[caret - 1], character) : U"";
    letter.empty() ? replaceSelection({character}) : replace(caret - 1, caret, letter);
}

// Returns where a key moves the caret. Returns nothing if the key isn't Left, Right, Home or End. If `isFar`
// is true (Ctrl is held), the caret moves by a word, or to an end of the text.
std::optional<size_t> TextField::placeByKey(int key, bool isFar) const {
    size_t line = lines.lineOf(caret);
    switch (key) {
    case Key::LEFT:
        return isFar ? lines.nextWord(caret, -1) : lines.next(caret, -1);
    case Key::RIGHT:
        return isFar ? lines.nextWord(caret, 1) : lines.next(caret, 1);
    case Key::HOME:
        return isFar ? 0 : lines.startOf(line);
    case Key::END:
        return isFar ? lines.characters().size() : lines.endOf(line);
    }
    return {};
}

// Returns by how many lines a key moves the caret: negative for upwards, 0 if the key doesn't move it up or
// down.
int TextField::linesByKey(int key) const {
    int page = std::max(1, int(textBox().height / lines.lineHeight()));
    switch (key) {
    case Key::UP:
        return -1;
    case Key::DOWN:
        return 1;
    case Key::PAGE_UP:
        return -page;
    case Key::PAGE_DOWN:
        return page;
    }
    return 0;
}

void TextField::moveByLines(int count, bool isSelecting) {
    double x = aimedX.value_or(lines.xOf(caret));
    int line = int(lines.lineOf(caret)) + count;
    size_t place = line < 0                    ? 0
                   : line < int(lines.count()) ? lines.placeIn(size_t(line), x)
                                               : lines.characters().size();
    moveCaret(place, isSelecting);
    aimedX = x;
}

// Handles a key that is pressed with Ctrl: A, C or X. For V the stage sends "paste".
void TextField::takeCommand(int key) {
    if (key == 'A') selectRange(0, TO_THE_END);
    if ((key != 'C' && key != 'X') || anchor == caret || style().isPassword) return;
    std::u32string_view all = lines.characters();
    System::setClipboardText(textOf(all.substr(selectionStart(), selectionEnd() - selectionStart())));
    if (key == 'X') replaceSelection({});
}

void TextField::paste(Event& event) {
    // Stop the event here. Otherwise it goes on to the displays that contain this field, which could insert
    // the same text again.
    event.stop();
    std::u32string pasted = cleaned(System::clipboardText(), isMultiLine);
    if (!pasted.empty()) replaceSelection(pasted);
}

// --- caret, pointer and focus ---

void TextField::moveCaret(size_t place, bool isSelecting) {
    caret = place;
    if (!isSelecting) anchor = place;
    aimedX.reset();
    showCaret();
    startBlinking();
}

size_t TextField::placeAt(Point own) const {
    Rect box = textBox();
    double line = (own.y - box.y + scrolled.y) / lines.lineHeight();
    return lines.placeIn(size_t(std::clamp(line, 0.0, double(lines.count() - 1))),
                         own.x - box.x + scrolled.x);
}

void TextField::press(PointerEvent& event) {
    Point place = event.in(*this);
    Rect thumb = scrollThumb();
    if (thumb.height > 0 && place.x >= thumb.x - MARGIN) {
        heldThumb = std::clamp(place.y - thumb.y, 0.0, thumb.height);
        // The player has pressed the scrollbar. Without this call, a double click there would select a word.
        stage->cancelClick();
    } else {
        moveCaret(placeAt(place), event.shift);
    }
    stage->on("move", {this, &TextField::drag});
    stage->on("release", {this, &TextField::letGo});
}

void TextField::drag(PointerEvent& event) {
    stage->cancelClickOfDrag(); // otherwise the release could count as a double click and select a word
    Point place = event.in(*this);
    if (!heldThumb) {
        if (placeAt(place) != caret) moveCaret(placeAt(place), true);
        return;
    }
    Rect box = textBox();
    double way = box.height - scrollThumb().height;
    scrollTo((place.y - *heldThumb - box.y) / way * (lines.height() - box.height));
}

void TextField::letGo() {
    heldThumb.reset();
    stage->off("move", {this, &TextField::drag});
    stage->off("release", {this, &TextField::letGo});
}

void TextField::selectWord(PointerEvent& event) {
    // Select the word where the player pressed the mouse button:
    // - Normally, the press has put `anchor` and the caret there. Use `anchor`, because the caret may have
    //   followed the mouse since.
    // - With Shift held, the press has put only the caret there, so use the caret.
    auto [from, to] = lines.wordAt(event.shift ? caret : anchor);
    moveCaret(from, false);
    moveCaret(to, true);
}

void TextField::turnWheel(PointerEvent& event) {
    double before = scrolled.y;
    scrollTo(before - event.delta * lines.lineHeight());
    if (scrolled.y != before) event.stop(); // or a list around the field would scroll as well
}

void TextField::focusChanged() {
    startBlinking();
    redraw();
}

bool TextField::hasFocus() const { return stage && stage->focus() == this; }

void TextField::startBlinking() {
    if (blinking) blinking->stop();
    isCaretShown = isEditable && hasFocus();
    blinking = isCaretShown ? every(BLINK_TIME, {this, &TextField::blink}) : nullptr;
}

void TextField::blink() {
    willChange();
    isCaretShown = !isCaretShown;
}

// --- what is seen ---

// Returns the part of the field in which the text is visible.
Rect TextField::textBox() const {
    double width = size.x - 2 * MARGIN, height = lines.lineHeight();
    if (!isMultiLine) return {MARGIN, (size.y - height) / 2, std::max(width, 0.0), height};
    return {MARGIN, MARGIN, std::max(width - THUMB_WIDTH - MARGIN, 0.0), std::max(size.y - 2 * MARGIN, 0.0)};
}

// Returns the box of the scrollbar's thumb, the part that the player can drag. The box has the height 0 if
// the whole text is visible, and in a field of one line.
Rect TextField::scrollThumb() const {
    Rect box = textBox();
    if (!isMultiLine || lines.height() <= box.height) return {};
    double height = std::min(box.height, std::max(LEAST_THUMB, box.height * box.height / lines.height()));
    double part = scrolled.y / (lines.height() - box.height);
    return {size.x - MARGIN - THUMB_WIDTH, box.y + part * (box.height - height), THUMB_WIDTH, height};
}

// Returns the box of the caret. Its height is 0 if the caret is scrolled out of sight.
Rect TextField::caretBox() const {
    Rect box = textBox();
    // Keep the caret inside the field, because blanks at the end of a line may reach beyond its edge.
    double x = std::min(lines.xOf(caret) - scrolled.x, box.width - caretWidth());
    double y = double(lines.lineOf(caret)) * lines.lineHeight() - scrolled.y;
    return Rect{box.x + x, box.y + y, caretWidth(), lines.lineHeight()}.common(box.grown(MARGIN / 2));
}

void TextField::showCaret() {
    Rect box = textBox();
    double x = lines.xOf(caret), y = double(lines.lineOf(caret)) * lines.lineHeight();
    if (!isMultiLine) {
        double width = lines.widthOf(0, lines.characters().size()) + caretWidth();
        scrolled.x = scrolledTo(x, x + caretWidth(), scrolled.x, box.width, width);
    }
    scrolled.y = scrolledTo(y, y + lines.lineHeight(), scrolled.y, box.height, lines.height());
    redraw();
}

void TextField::scrollTo(double y) {
    y = std::clamp(y, 0.0, std::max(0.0, lines.height() - textBox().height));
    if (scrolled.y == y) return;
    scrolled.y = y;
    redraw();
}

void TextField::redraw() {
    willChange();
    drawnPicture = nullptr;
}

Ref<Bitmap> TextField::view() const { return drawn(stage ? stage->factor() : 1); }

Ref<Bitmap> TextField::drawn(double sharpness) const {
    if (drawnPicture && drawnSharpness == sharpness) return drawnPicture;
    auto pixels = [&](double units) { return std::max(1, int(std::ceil(units * sharpness))); };
    drawnPicture = make<Bitmap>(pixels(size.x), pixels(size.y));
    drawnSharpness = sharpness;

    std::unique_ptr<cairo_t, void (*)(cairo_t*)> drawing(cairo_create(drawnPicture->surface()),
                                                         cairo_destroy);
    cairo_t* cairo = drawing.get();
    cairo_scale(cairo, sharpness, sharpness);
    Rect thumb = scrollThumb(), box = textBox(), seen = box.grown(MARGIN / 2);
    cairo_rectangle(cairo, thumb.x, thumb.y, thumb.width, thumb.height);
    setColour(cairo, style().colour, THUMB_OPACITY);
    cairo_fill(cairo);
    cairo_rectangle(cairo, seen.x, seen.y, seen.width, seen.height);
    cairo_clip(cairo);

    double height = lines.lineHeight();
    size_t first = size_t(scrolled.y / height);
    size_t end = std::min(lines.count(), size_t((scrolled.y + box.height) / height) + 1);
    auto cornerOf = [&](size_t line) {
        return Point{box.x - scrolled.x, box.y - scrolled.y + double(line) * height};
    };
    for (size_t line = first; line < end && hasFocus(); ++line) outlineSelection(cairo, line, cornerOf(line));
    setColour(cairo, SELECTION_COLOUR, SELECTION_OPACITY);
    cairo_fill(cairo); // the selection in all lines at once, or a seam would show between them
    setColour(cairo, style().colour, 1);
    for (size_t line = first; line < end; ++line) {
        Point start = cornerOf(line);
        // Put the baseline between two rows of pixels, which keeps the letters sharp.
        start.y = std::round((start.y + ascent()) * sharpness) / sharpness;
        lines.draw(cairo, line, scrolled.x, scrolled.x + box.width, start);
    }
    return drawnPicture;
}

void TextField::outlineSelection(cairo_t* cairo, size_t line, Point corner) const {
    size_t next = line + 1 < lines.count() ? lines.startOf(line + 1) : lines.characters().size();
    size_t from = std::max(selectionStart(), lines.startOf(line)), to = std::min(selectionEnd(), next);
    if (from >= to) return;
    double width = lines.widthOf(from, to);
    if (lines.characters()[to - 1] == '\n') width += MARGIN; // shows that the line break is selected, too
    cairo_rectangle(cairo, corner.x + lines.xOf(from), corner.y, width, lines.lineHeight());
}

void TextField::paintOwn(Canvas& canvas, double opacity) const {
    Matrix to = canvas.currentMatrix();
    double sharpness = to.scaleX();
    if (size.x <= 0 || size.y <= 0 || sharpness <= 0) return;
    // Draw on whole pixels if the field is neither turned nor stretched, so that the letters stay sharp.
    bool isPlain = to.isStraight() && to.xx > 0 && std::abs(to.xx - to.yy) < 1e-6;
    canvas.setMatrix(isPlain ? Matrix::moved(std::round(to.x0), std::round(to.y0))
                             : to * Matrix::scaled(1 / sharpness, 1 / sharpness));
    canvas.picture(*drawn(sharpness), opacity);
    if (Rect box = caretBox(); isCaretShown && box.height > 0)
        canvas.fill({std::round(box.x * sharpness), std::round(box.y * sharpness),
                     std::max(1.0, std::round(box.width * sharpness)), std::round(box.height * sharpness)},
                    style().colour, opacity);
    canvas.setMatrix(to);
}
