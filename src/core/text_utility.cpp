/*
 * Decodes the server's texts and makes simple edits, which are done on a copy, so the caller's
 * text stays as it is. An unset text passes through `postJSONCharacterReplace`, but throws an
 * Error wherever `required` reads it. Positions from callers go through `byteAt` first, because
 * the strings are searched by bytes.
 */
#include "core/text_utility.h"

#include "core/columns.h"
#include "core/encryption_utility.h"
#include "core/script_name.h"

namespace {

// The server's codes and the characters that they stand for. They are replaced in this order: "\r\n" must
// come before "\r", or it would become two line breaks.
constexpr std::pair<const char*, const char*> serverCodes[] = {
    {"|ret;", "\n"}, {"|apo;", "'"}, {"|quot;", "\""}, {"|amp;", "&"},
    {"|plus;", "+"}, {"\r\n", "\n"}, {"\r", "\n"},
};

// These are whole code points, not bytes: U+00A0, for example, takes two bytes in UTF-8. `trim`
// must therefore decode a character before it looks it up here.
constexpr std::u32string_view whiteSpace =
    U" \t\n\v\f\r\u00A0\u1680\u2000\u2001\u2002\u2003\u2004\u2005"
    U"\u2006\u2007\u2008\u2009\u200A\u2028\u2029\u202F\u205F\u3000\uFEFF";

// An empty text passes; only an unset one throws. The result refers to the string inside `text`,
// so don't keep it longer than `text`.
const std::string& required(const Text& text) {
    if (!text.isSet()) throw Error("A text is missing.");
    return text.str();
}

void replaceAll(std::string& text, std::string_view search, std::string_view replacement) {
    // An empty `search` would be found at every position and the loop would never end, so it
    // changes nothing.
    size_t at = search.empty() ? text.npos : text.find(search);
    for (; at != text.npos; at = text.find(search, at + replacement.size()))
        text.replace(at, search.size(), replacement);
}

// Inserts the closing bracket of a call that lacks one: "number(getAge(ann) + 1" becomes
// "number(getAge(ann)) + 1". The call begins at the position `from`.
void closeWrapper(std::string& text, size_t from) {
    int depth = 0; // how many brackets are open, counted from `from` on
    for (size_t at = from; at < text.size(); ++at) {
        if (text[at] == '(') ++depth;
        if (text[at] != ')') continue;
        // In "number(getAge(ann) + 1", the first ")" comes at depth 2 and closes getAge, so the
        // new bracket goes there. Depth 1 is for a wrapped name without brackets of its own:
        // "number(age)" becomes "number(age))". Deeper brackets belong to arguments and are only
        // counted.
        if (depth == 1 || depth == 2) {
            text.insert(at, ")");
            return;
        }
        --depth;
    }
}

} // namespace

void decoded(const Json& value, Text& field) { field = TextUtility::postJSONCharacterReplace(value.text()); }

Text TextUtility::postJSONCharacterReplace(const Text& text) {
    if (!text.isSet()) return text;
    // Unscrambling comes first, because the codes can't be found in a scrambled text.
    bool isScrambled = text.str().starts_with(EncryptionUtility::IS_SHIFTED_FLAG);
    std::string plain = isScrambled ? EncryptionUtility::shiftDecrypt(text).str() : text.str();
    for (auto [code, character] : serverCodes) replaceAll(plain, code, character);
    return plain;
}

Text TextUtility::processConstantString(const Text& name) {
    return scriptNameOf(postJSONCharacterReplace(required(name)));
}

Text TextUtility::doFullReplace(const Text& text, const Text& search, const Text& replacement) {
    std::string replaced = required(text);
    replaceAll(replaced, search, replacement);
    return replaced;
}

Text TextUtility::doParamReplace(const Text& text, const Text& search, const Text& replacement) {
    std::string wrapped = required(text);
    size_t at = search.empty() ? wrapped.npos : wrapped.find(search);
    // The search goes on behind the replacement, which may contain `search` itself, as
    // "number(get" contains "get". Calls inside the arguments are still found and get their own
    // wrapper.
    for (; at != wrapped.npos; at = wrapped.find(search, at + replacement.str().size())) {
        wrapped.replace(at, search.str().size(), replacement);
        closeWrapper(wrapped, at);
    }
    return wrapped;
}

Text TextUtility::replaceInstance(const Text& text, size_t from, const Text& search,
                                  const Text& replacement) {
    std::string replaced = required(text);
    size_t at = replaced.find(search, byteAt(replaced, from));
    if (at != replaced.npos) replaced.replace(at, search.str().size(), replacement);
    return replaced;
}

Text TextUtility::insertExtraBracket(const Text& text, size_t from) {
    std::string balanced = required(text);
    closeWrapper(balanced, byteAt(balanced, from));
    return balanced;
}

// Without a "/", `rfind` returns npos, and adding 1 wraps it to 0: the whole path is returned.
Text TextUtility::getFileName(const Text& path) { return required(path).substr(path.str().rfind('/') + 1); }

Text TextUtility::addLeadingZero(double value, unsigned width) {
    std::string number = textOf(value).str();
    // The comparison keeps the unsigned subtraction from wrapping. A number that is already longer
    // isn't cut: 2019 with a width of 2 stays "2019".
    return std::string(number.size() < width ? width - number.size() : 0, '0') + number;
}

Text TextUtility::trim(const Text& text) {
    const std::string& whole = required(text);
    // `first` becomes the start of the first visible character, and `end` the position behind the
    // last one: 2 and 4 for "  ab ". With white space only, `end` stays 0 and the result is empty.
    size_t first = whole.size(), end = 0;
    for (size_t at = 0; at < whole.size();) {
        size_t start = at;
        if (whiteSpace.find(nextCharacter(whole, at)) != whiteSpace.npos) continue;
        first = std::min(first, start);
        end = at;
    }
    return end > first ? whole.substr(first, end - first) : "";
}
