#include "ui/controls/input.h"

#include "core/control_event.h"
#include "core/global.h"
#include "platform/system.h"
#include "ui/controls/header_button.h"
#include "ui/controls/ink.h"

namespace {

constexpr double MARGIN = 3; // space between the edge and the text or the caret
constexpr double NATIVE_TEXT_PADDING = 50;

} // namespace

struct Input::Colours {
    Ink text, placeholder, dots, ground;
    int border, activeBorder, cursor;
};

const Input::Colours Input::colourSchemes[] = {
    {.text = {0xFFFFFF},
     .placeholder = {0x9B9B9B},
     .dots = {0xFFFFFF},
     .ground = {0x333333},
     .border = 0xFFFFFF,
     .activeBorder = 0xFFCC00,
     .cursor = 0xFFFFFF},
    {.text = {0x000000},
     .placeholder = {0x9B9B9B},
     .dots = {0x000000},
     .ground = {0xFFFFFF},
     .border = 0x000000,
     .activeBorder = 0xFFCC00,
     .cursor = 0x000000},
    {.text = {HeaderButton::descTextColour, HeaderButton::selectedTextOpacity},
     .placeholder = {HeaderButton::buttonTextColor, HeaderButton::textOpacity},
     .dots = {HeaderButton::descTextColour, HeaderButton::textOpacity},
     .ground = {HeaderButton::barButtonColor, HeaderButton::buttonOpacity},
     .border = HeaderButton::selectedBarButtonColor,
     .activeBorder = HeaderButton::selectedButtonTextColor,
     .cursor = HeaderButton::descTextColour},
};

void Input::build(unsigned newMode, double x, double y, double width, double height, int newMaxLength,
                  const Ref<TextFont>& newFont, unsigned blackOrWhite, const Text& defaultText) {
    auto fontOf = [](const Ink& ink) {
        return TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL, ink.colour,
                                              ink.opacity);
    };
    mode = newMode;
    colours = &colourSchemes[blackOrWhite];
    font = newFont ? newFont : fontOf(colours->text);
    filterTyped = [letters = font](std::u32string added) {
        added = withStraightQuotes(std::move(added));
        std::erase_if(added, [&](char32_t character) { return !letters->haveCharInfo(character); });
        return added;
    };
    maxLength = size_t(newMaxLength);
    radius = std::max(2.0, std::floor(height / font->lineHeight()));
    placeholder = make<Display>();
    textLayer = make<Display>();
    cursor = make<Caret>(font->lineHeight() - 4, colours->cursor);

    Control::build(x, y, width, height);
    mouseChildren = false;
    isEditable = !Global::isMobile; // on a phone, the player types into `nativeText`
    on("focusIn", {this, &Input::takeFocus});
    on("removedFromStage", {this, &Input::closeNativeText});

    fontOf(colours->placeholder)->print(placeholder, defaultText, 0, 0);
    placeholder->moveTo(2, textTop() - 1);
    placeholder->setClip(Rect{0, 0, width - 4, height});
    addChild(placeholder);
    addChild(textLayer);
    clear();
}

// --- text ---

void Input::setText(const Text& text) {
    inputText = charactersOf(text);
    scrolled = 0;
    placeCursor(isEnabled ? inputText.size() : 0);
    renderText();
    if (nativeText) nativeText->field->setText(text);
}

void Input::renderText() {
    textLayer->removeChildren();
    textLayer->clearDrawing();
    // Print only the visible part of the text. A font doesn't print letters that are too far from the
    // beginning, so the end of a very long text would otherwise be missing.
    const Rect view = *textLayer->clip();
    const size_t from = charactersBefore(view.x, 1), to = charactersBefore(view.right(), 0);
    const double x = MARGIN + widthOf(0, from);
    if (mode == PASSWORD) {
        for (size_t i = from; i < to; ++i)
            textLayer->drawCircle({x + radius + widthOf(from, i), controlHeight / 2 + 1}, radius,
                                  {.fill = colours->dots.colour, .opacity = colours->dots.opacity});
    } else {
        std::u32string seen = inputText.substr(from, to - from);
        std::erase(seen, U'\n'); // a saved text may have line breaks
        font->print(textLayer, textOf(seen), x, textTop());
    }
    textLayer->addChild(cursor);
    placeholder->setVisible(inputText.empty());
}

double Input::widthOf(size_t from, size_t to) const {
    double width = 0;
    for (; from < to; ++from) width += mode == PASSWORD ? 2 * (radius + 1) : font->charWidth(inputText[from]);
    return width;
}

size_t Input::charactersBefore(double x, double part) const {
    double left = MARGIN, width;
    size_t count = 0;
    while (count < inputText.size() && left + part * (width = widthOf(count, count + 1)) < x) {
        left += width;
        ++count;
    }
    return count;
}

// Returns the y at which the text is printed. The text is in the middle of the input, but at least `MARGIN`
// below the top. If the input isn't high enough for this margin, the margin is smaller.
double Input::textTop() const {
    const double spare = controlHeight - font->lineHeight();
    return std::max(std::clamp(spare, 0.0, MARGIN), std::floor(spare / 2));
}

void Input::renderBorder() {
    clearDrawing();
    drawRect({0, 0, controlWidth, controlHeight},
             {.fill = colours->ground.colour,
              .opacity = colours->ground.opacity,
              .line = active() ? colours->activeBorder : colours->border});
}

// --- caret ---

void Input::placeCursor(size_t index) {
    cursorIndex = index;
    double place = widthOf(0, index);
    if (place + 2 * MARGIN > scrolled + controlWidth) scrolled = place - controlWidth + 2 * MARGIN;
    if (place < scrolled) scrolled = place - MARGIN;
    scrolled = std::max(0.0, scrolled);
    cursor->moveTo(MARGIN + place, textTop());
    textLayer->setClip(Rect{scrolled, 0, controlWidth + 1, controlHeight + 1});
}

void Input::showCursor() { cursor->setBlinking(active() && isEnabled && !Global::isMobile); }

void Input::onActive() {
    renderBorder();
    showCursor();
}

void Input::enable() {
    isEnabled = true;
    showCursor();
}

void Input::disable() {
    isEnabled = false;
    showCursor();
    closeNativeText();
}

// --- keys and clicks ---

void Input::onKeyDown(KeyEvent& event) {
    if (Global::isMobile) return openNativeText();
    if (!isEnabled) return;
    if (event.control && event.keyCode == Key::V) {
        Global::currentInput = this;
        return;
    }
    editByKey(event);
    edited();
}

void Input::edited() {
    send(make<ControlEvent>(ControlEvent::INPUT_KEYDOWN));
    renderText();
    showCursor();
}

void Input::editByKey(const KeyEvent& event) {
    auto place = inputText.begin() + std::ptrdiff_t(cursorIndex);
    switch (event.keyCode) {
    case Key::BACKSPACE:
        if (cursorIndex == 0) return;
        // If the text is scrolled, scroll it back by the width of the deleted letter. The caret then stays in
        // the same place on the screen.
        scrolled -= widthOf(cursorIndex - 1, cursorIndex);
        placeCursor(cursorIndex - 1);
        inputText.erase(place - 1);
        return;
    case Key::DELETE:
        if (cursorIndex == inputText.size()) return;
        scrolled -= widthOf(cursorIndex, cursorIndex + 1);
        inputText.erase(place);
        return;
    case Key::ENTER:
        return send(make<ControlEvent>(ControlEvent::SUBMIT));
    case Key::TAB:
        return send(make<ControlEvent>(ControlEvent::INPUT_TABDOWN));
    case Key::LEFT:
        if (cursorIndex > 0) placeCursor(cursorIndex - 1);
        return;
    case Key::RIGHT:
        if (cursorIndex < inputText.size()) placeCursor(cursorIndex + 1);
        return;
    }
    const auto letter = cursorIndex > 0 ? filterTyped(TextField::accented(place[-1], event.character)) : U"";
    if (!letter.empty()) {
        place[-1] = letter[0];
        return placeCursor(cursorIndex);
    }
    const bool hasRoom = maxLength == 0 || inputText.size() < maxLength;
    if (!event.control && hasRoom) insert({event.character});
}

void Input::onMouseClick(PointerEvent& event) {
    if (Global::isMobile) return openNativeText();
    if (!isEnabled) return;
    placeCursor(charactersBefore(event.in(*textLayer).x, 0.5));
    renderText(); // placeCursor may have scrolled the text
    showCursor();
}

void Input::handlePasteText(const Text& text) {
    if (!isEnabled || !active()) return;
    insert(TextField::cleaned(text));
    edited();
}

void Input::insert(std::u32string added) {
    added = filterTyped(std::move(added));
    inputText.insert(cursorIndex, added);
    placeCursor(cursorIndex + added.size());
}

std::u32string Input::withStraightQuotes(std::u32string text) {
    for (char32_t& sign : text)
        if (sign >= U'‘' && sign <= U'‛')
            sign = U'\'';
        else if (sign >= U'“' && sign <= U'‟')
            sign = U'"';
    return text;
}

void Global::pasteContent() {
    Text pasted = System::clipboardText();
    if (pasted.isSet() && currentInput) currentInput->handlePasteText(pasted);
}

// --- on a phone ---

bool Input::isPart(const Display* display) const {
    return contains(display) || (nativeText && nativeText->contains(display));
}

void Input::takeFocus(FocusEvent& event) {
    // On a phone, the player types in a separate, larger field, `nativeText`. Close the larger field if the
    // focus comes back from there. Otherwise open it, for example after the Tab key. But don't open it during
    // a press, which may begin a drag: `onMouseClick` opens it after a click.
    if (nativeText && nativeText->contains(event.related.get()))
        closeNativeText();
    else if (!stage->isPointerDown())
        openNativeText();
}

void Input::openNativeText() {
    if (!Global::isMobile || !isEnabled || nativeText) return;
    nativeText = make<NativeText>(stage->stageWidth - 2 * NATIVE_TEXT_PADDING, mode == PASSWORD);
    nativeText->moveTo(NATIVE_TEXT_PADDING, NATIVE_TEXT_PADDING);
    const auto& field = nativeText->field;
    field->setText(text());
    field->filter = filterTyped;
    field->on("change", {this, &Input::nativeText_Change});
    field->on("keyDown", {this, &Input::onNativeKeyDown});
    field->on("focusOut", {this, &Input::onNativeTextFocusOut});
    stage->overlay->addChild(nativeText);
    stage->setFocus(field);
}

void Input::closeNativeText() {
    if (nativeText) std::exchange(nativeText, {})->removeFromParent();
}

void Input::nativeText_Change() {
    inputText = charactersOf(nativeText->field->text());
    scrolled = 0;
    placeCursor(0);
    renderText();
}

void Input::onNativeKeyDown(KeyEvent& event) {
    if (event.keyCode == Key::TAB) {
        send(make<ControlEvent>(ControlEvent::INPUT_TABDOWN));
        // After this event, the stage handles the Tab key and moves the focus on. It must go on from this
        // input, and not from the larger field in which the player types on a phone.
        if (stage) stage->setFocus(Ref<Display>(this));
    } else if (event.keyCode == Key::ENTER) {
        closeNativeText();
        if (!inputText.empty()) send(make<ControlEvent>(ControlEvent::SUBMIT));
    }
}

void Input::onNativeTextFocusOut(FocusEvent& event) {
    if (contains(event.related.get())) return;
    closeNativeText();
    setActive(false);
}
