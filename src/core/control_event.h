// What the game's own controls tell the screens that hold them.
#pragma once

#include "platform/event.h"

class ControlEvent : public Event {
public:
    static constexpr const char* SUBMIT = "ControlSubmit";              // Enter in a text input
    static constexpr const char* OPTION_CHANGE = "ControlOptionChange"; // the player has chosen `selected`
    static constexpr const char* ENTITY_CLICK = "ControlEntityClick";   // on the word of `entity`
    static constexpr const char* ENTITY_HOVER = "ControlEntityHover";
    static constexpr const char* INPUT_KEYDOWN = "ControlInputKeydown"; // an input took a key or a paste
    static constexpr const char* INPUT_TABDOWN = "ControlInputTabDown";

    Text selected;      // the option's value; a number as its decimal text
    Ref<Object> entity; // the word, which knows whom it names
};
