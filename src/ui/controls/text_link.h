// A word in a story's text that names an entity. Pointing at it shows the entity's card, clicking opens its
// window.
#pragma once

#include "case/model/text_entity.h"
#include "platform/display.h"

// What the links of a print do in place of the cursor and the card. They count only when all four are given.
// A click opens the entity's window even then, and `click` is never called.
struct LinkHandlers {
    Call hover, leave, click, doubleClick;
};

class TextLink : public Display {
public:
    void build(const TextEntity& entity, const LinkHandlers* handlers = nullptr);

    TextEntity entity;

private:
    void clicked();
};

// How a text marks a link: <12,1>John</>. Here the end of the opening code that begins at a place, behind its
// ">"; 0 when there is none.
size_t endOfCode(std::string_view text, size_t from);
constexpr std::string_view CLOSING = "</>";
