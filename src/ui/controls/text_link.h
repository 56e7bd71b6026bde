// A link in a story's text to a person, an item or another entity. Pointing at the link shows the entity's
// card, and a click opens its window. If the link gets LinkHandlers, it shows no card: the functions in them
// run instead when the player points at the link. A click still opens the window.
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
