// Texts of a story in a frame, one line each, with the names of people, items and other entities highlighted.
// The control sends ControlEvent::ENTITY_HOVER when the player points at such a name, and ENTITY_CLICK at a
// click on it.
#pragma once

#include "case/model/entity.h"
#include "text/text_font.h"
#include "ui/controls/control.h"

// A highlighted name in the text. The events of a TextHighlighter carry it as their `entity`.
class HighlightedWord : public Display {
public:
    TextEntity entity;
};

class TextHighlighter : public Control {
public:
    static constexpr unsigned SINGLE = 0, MULTIPLE = 1; // one text, or several under their titles

    void build(unsigned mode, double x, double y, double width, double height);

    // Sets the font for the names of one kind of entity. Kind 0 stands for all other words. Nothing is drawn
    // until its font is set.
    void setTextColour(unsigned kind, const Ref<TextFont>& font) { fonts[kind] = font; }
    // Shows a text, in which the links of `entity` are highlighted.
    void setText(const Text& text, const Ref<Entity>& entity);
    void addEntity(const Text& text, const Text& title, const Ref<Entity>& entity);
    // Forgets the texts. They stay on the screen until another one is added.
    void clear() { entities.clear(); }
    void render(); // call this after a change of the fonts
    void onResize(double width, double height);

protected:
    void onActive() override;

private:
    struct Record {
        Text text, title;
        Ref<Entity> entity;
    };
    double renderEntity(const Record& record, double y);
    void clicked(const Ref<HighlightedWord>& word);
    void tell(const char* type, const Ref<HighlightedWord>& word);

    unsigned mode = SINGLE;
    std::map<unsigned, Ref<TextFont>> fonts;
    std::vector<Record> entities;
    Ref<Display> textLayer;
};
