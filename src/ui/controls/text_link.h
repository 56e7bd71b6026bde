// A word in a story's text that names an entity. Pointing at it shows the entity's card, clicking opens its
// window.
#pragma once

#include "case/model/text_entity.h"
#include "platform/display.h"

class TextLink : public Display {
public:
    void build(const TextEntity& entity);

    TextEntity entity;

private:
    void clicked();
};

// How a text marks a link: <12,1>John</>. Here the end of the opening code that begins at a place, behind its
// ">"; 0 when there is none.
size_t endOfCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
