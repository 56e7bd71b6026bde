// Story texts in a frame, one line each, in which the names of entities are words of their own. It tells its
// owner which of them the player points at ("ControlEntityHover") and clicks ("ControlEntityClick").
#pragma once

#include "case/model/entity.h"
#include "text/text_font.h"
#include "ui/controls/control.h"

// What both events carry as their `entity`.
class HighlightedWord : public Display {
public:
    TextEntity entity;
};

class TextHighlighter : public Control {
public:
    static constexpr unsigned SINGLE = 0, MULTIPLE = 1; // one text, or several under their titles

    void build(unsigned mode, double x, double y, double width, double height);

    // The font of a kind of entity, or of all other words for kind 0. Without that nothing is drawn.
    void setTextColour(unsigned kind, const Ref<TextFont>& font) { fonts[kind] = font; }
    // The links of a text are those of its entity.
    void setText(const Text& text, const Ref<Entity>& entity);
    void addEntity(const Text& text, const Text& title, const Ref<Entity>& entity);
    // What is drawn stays until the next text comes.
    void clear() { entities.clear(); }
    void render(); // after a change of the fonts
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
