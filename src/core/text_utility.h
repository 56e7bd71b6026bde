// Operations on texts that the whole client shares. Server data and scripts rest on the first two.
#pragma once

#include "platform/text.h"

class TextUtility {
public:
    // A text as the server writes it, with its codes ("|apo;") turned back into characters. Unset stays
    // unset.
    static Text postJSONCharacterReplace(const Text& text);
    // The name by which scripts know a record, from a text as the server writes it.
    static Text processConstantString(const Text& name);

    // Every occurrence, from left to right. What was put in is not searched again.
    static Text doFullReplace(const Text& text, const Text& search, const Text& replacement);
    // Wraps calls in another call. With "get" and "number(get", getAge(ann) becomes number(getAge(ann)).
    static Text doParamReplace(const Text& text, const Text& search, const Text& replacement);
    // Its two steps, for the first occurrence behind a position in UTF-16 units.
    static Text replaceInstance(const Text& text, size_t from, const Text& search, const Text& replacement);
    static Text insertExtraBracket(const Text& text, size_t from);

    // What stands behind the last "/".
    static Text getFileName(const Text& path);
    // 7 with a width of 2 is "07".
    static Text addLeadingZero(double value, unsigned width);
    // Without the white space at both ends.
    static Text trim(const Text& text);
};
