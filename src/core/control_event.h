// The events that the game's own controls, such as text inputs and lists, send when the player uses them.
#pragma once

#include "platform/event.h"

class ControlEvent : public Event {
public:
    static constexpr const char* SUBMIT = "ControlSubmit"; // Enter in a text input
    static constexpr const char* OPTION_CHANGE = "ControlOptionChange";
    static constexpr const char* ENTITY_CLICK = "ControlEntityClick"; // the player has clicked a linked word
    static constexpr const char* ENTITY_HOVER = "ControlEntityHover";
    // A key or a paste in a text input. Not sent on phones.
    static constexpr const char* INPUT_KEYDOWN = "ControlInputKeydown";
    static constexpr const char* INPUT_TABDOWN = "ControlInputTabDown";

    Text selected;      // value of the chosen option, always as a text
    Ref<Object> entity; // the linked word, a HighlightedWord
};
