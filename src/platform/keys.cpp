/*
 * Translates SDL's key numbers into the game's key codes: runs of neighbouring keys by arithmetic,
 * other keys by a search through a table. The character of a key is then derived from its code,
 * not from SDL's number.
 */
#include "platform/keys.h"

#include <SDL_keycode.h>
#include <algorithm>
#include <iterator>

namespace {

struct KnownKey {
    int32_t sdlKey;
    int code;
};

// Both keys of a pair such as Shift get one code, so a code can't be turned back into one SDL key.
// Number pad 0 is listed here because SDL numbers it after 9, not before 1.
constexpr KnownKey keys[] = {
    {SDLK_RETURN, Key::ENTER},
    {SDLK_KP_ENTER, Key::ENTER},
    {SDLK_ESCAPE, Key::ESCAPE},
    {SDLK_AC_BACK, Key::ESCAPE}, // the back key of a phone
    {SDLK_BACKSPACE, Key::BACKSPACE},
    {SDLK_TAB, Key::TAB},
    {SDLK_SPACE, 32},
    {SDLK_DELETE, Key::DELETE},
    {SDLK_INSERT, 45},
    {SDLK_LEFT, Key::LEFT},
    {SDLK_UP, Key::UP},
    {SDLK_RIGHT, Key::RIGHT},
    {SDLK_DOWN, Key::DOWN},
    {SDLK_PAGEUP, Key::PAGE_UP},
    {SDLK_PAGEDOWN, Key::PAGE_DOWN},
    {SDLK_END, Key::END},
    {SDLK_HOME, Key::HOME},
    {SDLK_LSHIFT, 16},
    {SDLK_RSHIFT, 16},
    {SDLK_LCTRL, 17},
    {SDLK_RCTRL, 17},
    {SDLK_LALT, 18},
    {SDLK_RALT, 18},
    {SDLK_CAPSLOCK, 20},
    {SDLK_SEMICOLON, 186},
    {SDLK_EQUALS, 187},
    {SDLK_COMMA, 188},
    {SDLK_MINUS, 189},
    {SDLK_PERIOD, 190},
    {SDLK_SLASH, 191},
    {SDLK_BACKQUOTE, 192},
    {SDLK_LEFTBRACKET, 219},
    {SDLK_BACKSLASH, 220},
    {SDLK_RIGHTBRACKET, 221},
    {SDLK_QUOTE, 222},
    {SDLK_KP_0, 96},
};

} // namespace

int keyCodeOf(int32_t key) {
    // SDL numbers letter keys by their small letters: 'c' gives 99 - 97 + 65 = 67, which is 'C'.
    if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
    if (key >= SDLK_0 && key <= SDLK_9) return key;
    if (key >= SDLK_F1 && key <= SDLK_F12) return key - SDLK_F1 + 112;
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9) return key - SDLK_KP_1 + 97;
    auto known =
        std::find_if(std::begin(keys), std::end(keys), [&](const KnownKey& k) { return k.sdlKey == key; });
    return known == std::end(keys) ? 0 : known->code;
}

char32_t characterOfKey(int code) {
    return code == Key::ENTER || code == Key::TAB || code == Key::BACKSPACE || code == Key::ESCAPE
               ? char32_t(code)
               : 0;
}
