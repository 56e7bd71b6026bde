#include "core/script_name.h"

std::string scriptNameOf(std::string_view name) {
    constexpr std::string_view LEFT_OUT = ",\\'/():;@!#$%^&*-+={}|<>?~`.",
                               WIDE_LEFT_OUT[] = {"“", "”", "’", "‘", "…"};
    std::string scriptName;
    for (char character : name)
        if (LEFT_OUT.find(character) == LEFT_OUT.npos) scriptName += character == ' ' ? '_' : character;
    for (std::string_view sign : WIDE_LEFT_OUT)
        for (size_t at; (at = scriptName.find(sign)) != scriptName.npos;) scriptName.erase(at, sign.size());
    return scriptName;
}
