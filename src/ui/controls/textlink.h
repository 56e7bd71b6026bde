// A word in a story's text that names an entity. Pointing at it shows the entity's card, clicking opens its
// window.
#pragma once

#include "case/model/textentity.h"
#include "platform/display.h"

class TextLink : public Display {
public:
    void build(const TextEntity& entity);

    TextEntity entity;

private:
    void hovered(PointerEvent& event);
    void left();
    void clicked();

    Ref<Display> card; // on the stage while the pointer is here
};
