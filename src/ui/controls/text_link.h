// A link in a story's text to a person, an item or another entity.
//
// Pointing at the link shows a small card that describes the entity, and a click opens the entity's window. A
// link with LinkHandlers (see text/text_links.h) runs their functions instead of showing the card.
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
