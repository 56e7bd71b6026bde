// A link in a story's text to a person, an item or another entity. Pointing at the link shows a small card
// that describes the entity, and a click opens the entity's window. With LinkHandlers (see
// text/text_links.h), the link shows no card. Instead, it runs one of their functions when the pointer comes
// to the link, when the pointer leaves it, and at a double click. A click still opens the window.
#pragma once

#include "case/model/text_entity.h"
#include "text/text_links.h"

class TextLink : public Display {
public:
    void build(const TextEntity& entity, const LinkHandlers* handlers = nullptr);

    TextEntity entity;

private:
    void clicked();
};
