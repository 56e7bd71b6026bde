/*
 * Lays out each text as a row of displays, side by side: plain pieces, and a HighlightedWord for
 * each link. `addEntity` stores a record and calls `render`, which rebuilds the whole text layer
 * from the stored records. `renderEntity` places the pieces of one record and connects the pointer
 * events of its words, which `tell` passes on as ControlEvents.
 */
#include "ui/controls/text_highlighter.h"

#include "core/control_event.h"
#include "platform/fingertip.h"
#include "ui/controls/cursor_control.h"

void TextHighlighter::build(unsigned newMode, double x, double y, double width, double height) {
    mode = newMode;
    Control::build(x, y, width, height);
    textLayer = make<Display>();
    textLayer->moveTo(2, 2);
    addChild(textLayer);
}

// `onResize` calls this too, to redraw the frame in the new size. The words are on `textLayer`, so
// they stay.
void TextHighlighter::onActive() {
    clearDrawing();
    drawRect({0, 0, controlWidth, controlHeight}, {.fill = 0xFFFFFF, .line = active() ? 0x5599FF : 0x000000});
}

void TextHighlighter::onResize(double width, double height) {
    controlWidth = width;
    controlHeight = height;
    onActive();
}

void TextHighlighter::setText(const Text& text, const Ref<Entity>& entity) {
    clear();
    addEntity(text, "", entity);
}

void TextHighlighter::addEntity(const Text& text, const Text& title, const Ref<Entity>& entity) {
    entities.push_back({text, title, entity});
    render();
}

void TextHighlighter::render() {
    // Texts can be added before the font for kind 0 is set. They wait in `entities` until a later
    // `render` draws them.
    if (!fonts[0] || entities.empty()) return;
    textLayer->removeChildren();
    if (mode == SINGLE) {
        renderEntity(entities.front(), 0);
        return;
    }
    // If all lines are 20 units high, the first title is at 0, its text at 20 and the next title
    // at 60, so one line stays empty between two records.
    const double lineHeight = fonts[0]->lineHeight();
    double y = 0;
    for (const Record& record : entities) {
        fonts[0]->print(textLayer, record.title, 0, y);
        y += lineHeight;
        y += renderEntity(record, y) + lineHeight;
    }
}

// Draws a text in one line, and returns the height of the line.
double TextHighlighter::renderEntity(const Record& record, double y) {
    double x = 0, height = fonts[0]->lineHeight();
    size_t passed = 0;
    // Appends the text from `passed` to `end`. Line feeds are removed only from the printed copy,
    // so `passed` still fits the positions in the spans.
    auto add = [&](const Ref<Display>& part, const Ref<TextFont>& font, size_t end) {
        std::string words = cut(record.text, passed, end).str();
        std::erase(words, '\n');
        font->print(part, words, 0, 0);
        part->moveTo(x, y);
        textLayer->addChild(part);
        for (char32_t c : charactersOf(words)) x += font->charWidth(c);
        height = font->lineHeight();
        passed = end;
    };
    // For "Ann saw Bob" with links from 0 to 3 and from 8 to 11, the pieces are an empty one,
    // "Ann", " saw " and "Bob".
    for (const TextEntity& span : record.entity->entities) {
        // There must be other text between two links. If a link overlaps or touches the previous one, print
        // this link and the rest of the text as plain words.
        if (passed > 0 && span.start <= passed) break;
        add(make<Display>(), fonts[0], span.start);
        auto word = make<HighlightedWord>();
        word->entity = span;
        showCursorOver(word, "help");
        word->on(Fingertip::hoverEvent(), {this, &TextHighlighter::tell, ControlEvent::ENTITY_HOVER, word});
        word->on("click", {this, &TextHighlighter::clicked, word});
        add(word, fonts[span.type] ? fonts[span.type] : fonts[0], span.end);
    }
    if (passed < unitLength(record.text)) add(make<Display>(), fonts[0], TO_THE_END);
    return height;
}

void TextHighlighter::clicked(const Ref<HighlightedWord>& word) {
    tell(ControlEvent::ENTITY_CLICK, word);
    CursorControl::resetCursorToDefault();
}

void TextHighlighter::tell(const char* type, const Ref<HighlightedWord>& word) {
    auto event = make<ControlEvent>(type);
    event->entity = word;
    send(event);
}
