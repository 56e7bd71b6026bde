#include "text/alphabet.h"

namespace {

// For each character from U+00C0 to U+017F, the plain letter by which it is sorted: "a" for À, Á and Â, and
// so on.
constexpr char32_t FIRST = 0xC0;
constexpr std::string_view PLAIN_LETTERS = "aaaaaaaceeeeiiiidnooooo-ouuuuytsaaaaaaaceeeeiiiidnooooo-ouuuuyty"
                                           "aaaaaaccccccccddddeeeeeeeeeegggggggghhhhiiiiiiiiiiiijjkkklllllll"
                                           "lllnnnnnnnnnoooooooorrrrrrssssssssttttttuuuuuuuuuuuuwwyyyzzzzzzs";

} // namespace

std::string alphabeticalKey(const Text& name) {
    std::string place;
    for (char32_t letter : charactersOf(name))
        if (letter >= FIRST && letter - FIRST < PLAIN_LETTERS.size())
            place += PLAIN_LETTERS[letter - FIRST];
        else
            appendCharacter(place, letter >= 'A' && letter <= 'Z' ? letter + ('a' - 'A') : letter);
    return place;
}
