// A word in a story's text that names an entity. Pointing at it shows the entity's card, clicking opens its
// window.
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
