// Texts of a story in a frame, with highlighted names of people, items and other entities. Each text has its
// own line.
//
// The control sends ControlEvent::ENTITY_HOVER when the player points at such a name, and ENTITY_CLICK at a
// click on it.
#pragma once

#include "case/model/entity.h"
#include "text/text_font.h"
#include "ui/controls/control.h"

// A highlighted name in the text. When the player points at it or clicks it, the TextHighlighter sends a
// ControlEvent that contains this HighlightedWord.
class HighlightedWord : public Display {
public:
    TextEntity entity;
};

class TextHighlighter : public Control {
public:
    static constexpr unsigned SINGLE = 0, MULTIPLE = 1; // one text, or several, each below its title

    void build(unsigned mode, double x, double y, double width, double height);

    // Sets the font for the names of one kind of entity, such as TextEntity::PERSON. The font for kind 0 is
    // used for all other words. No text is drawn until this font is set.
    void setTextColour(unsigned kind, const Ref<TextFont>& font) { fonts[kind] = font; }
    // Shows a text that belongs to `entity`, and highlights the links in it. The list `entity->entities` says
    // where these links begin and end. There must be other text between two links.
    void setText(const Text& text, const Ref<Entity>& entity);
    void addEntity(const Text& text, const Text& title, const Ref<Entity>& entity);
    // Removes all texts from the list of texts to show. The screen only changes when the next text is added.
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
