// A link in a story's text to a person, an item or another entity.
//
// Pointing at the link usually shows a small card that describes the entity. If the link has LinkHandlers
// (see text/text_links.h), it runs their `hover` instead. A click usually opens the entity's window.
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
