#include "platform/keys.h"

#include <SDL_keycode.h>
#include <algorithm>
#include <iterator>

namespace {

struct Key {
    int32_t sdlKey;
    int code;
};

constexpr Key keys[] = {
    {SDLK_RETURN, 13},       {SDLK_KP_ENTER, 13},   {SDLK_ESCAPE, 27},
    {SDLK_BACKSPACE, 8},     {SDLK_TAB, 9},         {SDLK_SPACE, 32},
    {SDLK_DELETE, 46},       {SDLK_INSERT, 45},     {SDLK_LEFT, 37},
    {SDLK_UP, 38},           {SDLK_RIGHT, 39},      {SDLK_DOWN, 40},
    {SDLK_PAGEUP, 33},       {SDLK_PAGEDOWN, 34},   {SDLK_END, 35},
    {SDLK_HOME, 36},         {SDLK_LSHIFT, 16},     {SDLK_RSHIFT, 16},
    {SDLK_LCTRL, 17},        {SDLK_RCTRL, 17},      {SDLK_LALT, 18},
    {SDLK_RALT, 18},         {SDLK_CAPSLOCK, 20},   {SDLK_SEMICOLON, 186},
    {SDLK_EQUALS, 187},      {SDLK_COMMA, 188},     {SDLK_MINUS, 189},
    {SDLK_PERIOD, 190},      {SDLK_SLASH, 191},     {SDLK_BACKQUOTE, 192},
    {SDLK_LEFTBRACKET, 219}, {SDLK_BACKSLASH, 220}, {SDLK_RIGHTBRACKET, 221},
    {SDLK_QUOTE, 222},       {SDLK_KP_0, 96},
};

} // namespace

int keyCodeOf(int32_t key) {
    if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
    if (key >= SDLK_0 && key <= SDLK_9) return key;
    if (key >= SDLK_F1 && key <= SDLK_F12) return key - SDLK_F1 + 112;
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9) return key - SDLK_KP_1 + 97;
    auto known =
        std::find_if(std::begin(keys), std::end(keys), [&](const Key& k) { return k.sdlKey == key; });
    return known == std::end(keys) ? 0 : known->code;
}

char32_t characterOfKey(int code) {
    return code == 13 || code == 9 || code == 8 || code == 27 ? char32_t(code) : 0;
}
