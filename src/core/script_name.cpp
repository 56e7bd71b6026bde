/*
 * Turns a record's name into its script name in two passes: byte by byte for the ASCII characters,
 * then sign by sign for the curly quotes and the ellipsis, which take several bytes each in UTF-8.
 */
#include "core/script_name.h"

std::string scriptNameOf(std::string_view name) {
    constexpr std::string_view LEFT_OUT = ",\\'/():;@!#$%^&*-+={}|<>?~`.",
                               WIDE_LEFT_OUT[] = {"“", "”", "’", "‘", "…"};
    std::string scriptName;
    for (char character : name)
        if (LEFT_OUT.find(character) == LEFT_OUT.npos) scriptName += character == ' ' ? '_' : character;
    for (std::string_view sign : WIDE_LEFT_OUT) leaveOut(scriptName, sign);
    return scriptName;
}

void leaveOut(std::string& text, std::string_view sign) {
    std::string rest;
    size_t from = 0;
    for (size_t at; (at = text.find(sign, from)) != text.npos; from = at + sign.size())
        rest.append(text, from, at - from);
    // `from` is still 0 if the sign never occurred, and the text then stays as it is.
    if (from) text = rest.append(text, from);
}
