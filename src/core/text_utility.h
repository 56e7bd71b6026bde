// Functions for texts: they read the texts and names that the server sends, and make simple changes, such as
// replacing and trimming.
#pragma once

#include "platform/text.h"

class TextUtility {
public:
    // Replaces the server's codes, such as "|apo;", with the characters that they stand for, and decodes
    // texts that were scrambled with `EncryptionUtility::shiftEncrypt`. An unset text stays unset.
    static Text postJSONCharacterReplace(const Text& text);
    // Returns the name that scripts use for a record. `name` is the record's name as the server writes it.
    static Text processConstantString(const Text& name);

    // Replaces every occurrence of `search`, from left to right. Doesn't search the inserted text again.
    static Text doFullReplace(const Text& text, const Text& search, const Text& replacement);
    // Wraps function calls in another call. For example, if `search` is "get" and `replacement` is
    // "number(get", then "getAge(ann) + getAge(bob)" becomes "number(getAge(ann)) + number(getAge(bob))".
    static Text doParamReplace(const Text& text, const Text& search, const Text& replacement);
    // Replaces only the first `search` that begins at the position `from` or later. Positions count UTF-16
    // units.
    static Text replaceInstance(const Text& text, size_t from, const Text& search, const Text& replacement);
    // Adds the closing bracket for a "number(" that was put into a text at the position `from`:
    // "number(getAge(ann)" becomes "number(getAge(ann))".
    static Text insertExtraBracket(const Text& text, size_t from);

    // Returns what follows the last "/".
    static Text getFileName(const Text& path);
    // Writes a number with zeros in front, until it has `width` characters: 7 with a width of 2 becomes "07".
    static Text addLeadingZero(double value, unsigned width);
    static Text trim(const Text& text);
};
