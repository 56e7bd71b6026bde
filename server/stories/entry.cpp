/*
 * Checks the values that authors write in Lua files, and finds the line of a wrong one. Going to a
 * key or a list item copies the entry, points the copy at the inner value and usually adds a step
 * to `trail`. The text of the file isn't searched until a place is needed: `textBefore` then
 * follows the steps from `firstLine` on, and `line` counts the line breaks up to there.
 */
#include "server/stories/entry.h"

#include <algorithm>
#include <cmath>

namespace server {

namespace {

constexpr size_t NOWHERE = std::string_view::npos;

bool isLetter(char character) { return std::isalnum(static_cast<unsigned char>(character)); }

size_t startOfLine(std::string_view text, int line) {
    size_t at = 0;
    while (--line > 0 && (at = text.find('\n', at)) != NOWHERE) ++at;
    return std::min(at, text.size());
}

// Recognises comments that begin their line. If `at` is itself a line break, `start` is `at` + 1,
// and the comparison keeps the subtraction from wrapping around.
bool isInComment(std::string_view text, size_t at) {
    const size_t start = text.rfind('\n', at) + 1;
    return start <= at && trimmed(text.substr(start, at - start)).starts_with("--");
}

// Returns whether the `size` characters at `at` are the key of a field, such as "weight" in `weight = 3` or
// `["weight"] = 3`.
bool isKeyAt(std::string_view text, size_t at, size_t size) {
    const size_t next = text.find_first_not_of(" \t\"']", at + size);
    return (at == 0 || !isLetter(text[at - 1])) && next != NOWHERE && text[next] == '=';
}

// The words are known to be at `at`, so a trimmed line of the same length has nothing else in it.
bool isLineAt(std::string_view text, size_t at, size_t size) {
    const size_t start = text.rfind('\n', at) + 1, end = text.find('\n', at);
    return trimmed(text.substr(start, end - start)).size() == size;
}

size_t placeOf(std::string_view step, std::string_view text, size_t from) {
    const std::string_view words = step.substr(1);
    auto isMeant = [&](size_t at) {
        if (step[0] == '=') return isKeyAt(text, at, words.size());
        return step[0] != '|' || isLineAt(text, at, words.size());
    };
    for (size_t at = text.find(words, from); at != NOWHERE;
         at = text.find(words, at + 1), ReadTimeLimit::check())
        if (!isInComment(text, at) && isMeant(at)) return at;
    // If a step isn't found, such as a text that the author wrote with escapes, the next step goes
    // on from the last known place.
    return from;
}

// Compares whole words: "type" isn't in "types hints". A `word` with a blank inside is refused
// even if it occurs, because blanks separate the words of the list.
bool hasWord(std::string_view words, std::string_view word) {
    for (size_t at = words.find(word); at != NOWHERE && !word.empty(); at = words.find(word, at + 1))
        if ((at == 0 || words[at - 1] == ' ') &&
            (at + word.size() == words.size() || words[at + word.size()] == ' '))
            return word.find(' ') == NOWHERE;
    return false;
}

// Finds out to which list a text belongs, if the author has forgotten the braces around the list. For
// example, returns "hints" for the text "Look down." in `hints = "Look up.", "Look down."`. Returns an empty
// text if there is no such list. `before` is the file up to the text, including its opening quotation mark.
std::string_view listBefore(std::string_view before) {
    constexpr std::string_view LISTS = "authors tags warnings hide types hints reveals unknown rewards oneOf "
                                       "someOf people items locations events";
    const size_t sign = before.rfind('=');
    if (sign == NOWHERE) return "";
    std::string_view key = trimmed(before.substr(0, sign)), texts = trimmed(before.substr(sign + 1));
    key.remove_prefix(key.find_last_of(" \t\n{,") + 1);
    const bool startsWithText = texts.starts_with('"') || texts.starts_with('\'');
    // Takes off the opening quotation mark of the text in question. `hints = "Look up.", "` leaves
    // `"Look up.",`, and the comma at the end shows that another text came before.
    texts.remove_suffix(std::min<size_t>(1, texts.size()));
    return startsWithText && trimmed(texts).ends_with(',') && hasWord(LISTS, key) ? key : "";
}

} // namespace

// Keeps pointers to `source` and `value`, so both must outlive the entry and its copies.
Entry::Entry(const Source& source, const LuaValue& value, std::string thing, int firstLine, int lastLine)
    : source(&source),
      value(&value),
      thing(std::move(thing)),
      firstLine(firstLine),
      lastLine(lastLine) {}

Entry Entry::part(const LuaValue& inside, std::string_view words) const {
    Entry entry = near(words);
    entry.value = &inside;
    return entry;
}

Entry Entry::near(std::string_view words) const {
    constexpr size_t ENOUGH_TO_FIND = 200;
    ReadTimeLimit::check();
    Entry entry = *this;
    words = trimmed(words).substr(0, ENOUGH_TO_FIND);
    // A line break ends a step in `trail`, so just the first line of the words can be part of it.
    // Without words there is no step, and the entry keeps its place.
    if (!words.empty()) entry.trail.append("\"").append(words.substr(0, words.find('\n'))).append("\n");
    return entry;
}

Entry Entry::nearLine(std::string_view words) const {
    Entry entry = *this;
    entry.trail.append("|").append(words).append("\n");
    return entry;
}

Entry Entry::operator[](std::string_view name) const {
    ReadTimeLimit::check();
    Entry entry = *this;
    entry.value = &(*value)[name];
    entry.key = name;
    // A missing value has no place in the file, so the trail stays as it is, and a message names
    // the line of the surrounding entry.
    if (entry) entry.trail.append("=").append(name).append("\n");
    return entry;
}

std::vector<Entry> Entry::items() const {
    if (!*this) return {};
    if (isText()) return {*this};
    if (!isTable() || !value->fields.empty()) mustBe("a list");
    // An item that is a table is searched for by its first value: `{ "Ada Quill", at = "Inn" }` by
    // "Ada Quill".
    std::vector<Entry> items;
    for (const LuaValue& item : value->items)
        items.push_back(part(item, item.items.empty() ? item.words : item.items[0].words));
    return items;
}

Entry Entry::first() const {
    if (value->items.empty() || value->items[0].kind != LuaValue::text)
        fail("each entry in " + inQuotes(key) + " must be a table that starts with a text");
    return part(value->items[0], "");
}

std::vector<std::pair<std::string, Entry>> Entry::fields() const {
    if (*this && (!isTable() || !value->items.empty())) mustBe("a table of names: { name = ... }");
    std::vector<std::pair<std::string, Entry>> fields;
    for (const auto& [name, field] : value->fields) fields.emplace_back(name, (*this)[name]);
    return fields;
}

std::string Entry::text(std::optional<std::string> otherwise) const {
    if (!*this && otherwise) return *otherwise;
    if (!isText() || (!otherwise && trimmed(value->words).empty())) mustBe("a text");
    return value->words;
}

double Entry::number(std::optional<double> otherwise) const {
    if (!*this && otherwise) return *otherwise;
    if (value->kind != LuaValue::number || !std::isfinite(value->amount)) mustBe("a number");
    return value->amount;
}

int Entry::whole(std::optional<int> otherwise) const {
    if (!*this && otherwise) return *otherwise;
    const double amount = number();
    // The limit keeps the cast to `int` defined: 3.0 becomes 3, but 2.5 and 2147483648 are
    // refused.
    if (amount != std::floor(amount) || std::abs(amount) > INT32_MAX) mustBe("a whole number");
    return int(amount);
}

bool Entry::yes(bool otherwise) const {
    if (!*this) return otherwise;
    if (value->kind != LuaValue::flag) mustBe("true or false");
    return value->amount != 0;
}

// The first word also has the index 0, so the result doesn't tell it from a missing value. An
// empty word takes up an index, but the message leaves it out.
int Entry::among(std::initializer_list<std::string_view> words) const {
    if (!*this) return 0;
    auto found = std::find(words.begin(), words.end(), value->words);
    if (isText() && found != words.end()) return int(found - words.begin());
    std::string all;
    for (std::string_view word : words)
        if (!word.empty()) join(all, ", ", inQuotes(word));
    mustBe("one of " + all);
}

std::vector<double> Entry::numbers(size_t count, const std::string& example) const {
    std::vector<double> numbers;
    for (const LuaValue& item : value->items)
        if (item.kind == LuaValue::number && std::abs(item.amount) < 1e9) numbers.push_back(item.amount);
    // Both sizes count: `{ 860, 360, "x" }` has two numbers but three values. NaN and numbers from
    // 1e9 up weren't copied, so they are refused here too.
    if (numbers.size() != count || value->items.size() != count || !value->fields.empty()) mustBe(example);
    return numbers;
}

std::string Entry::colour(const std::string& otherwise) const {
    const std::string words = text(otherwise);
    if (words.size() != 7 || words[0] != '#' ||
        words.find_first_not_of("0123456789abcdefABCDEF", 1) != NOWHERE)
        mustBe("a colour such as \"#C29D0F\"");
    return words.substr(1);
}

void Entry::allowOnly(std::string_view keys, size_t withoutKey) const {
    if (*this && !isTable())
        key.empty() ? fail("write a table after its name: { ... }") : mustBe("a table: { ... }");
    for (const auto& [name, field] : value->fields)
        if (!hasWord(keys, name))
            (*this)[name].fail("there is no key " + inQuotes(name) +
                               ". You can use: " + std::string(trimmed(keys)));
    // `withoutKey` is also the index of the first surplus value: with 1, the text at the start of
    // a table is allowed, and `items[1]` is reported.
    if (value->items.size() <= withoutKey) return;
    const LuaValue& other = value->items[withoutKey];
    // Some keys, such as `map`, also declare things. If the author has forgotten the = after such a key, as
    // in `map "Town"`, the value is a function, and its amount is NAN.
    if (std::isnan(other.amount)) fail("a = is missing after one of the keys");
    // A decimal comma ends up here: Lua reads `weight = 0,5` in a table as the key `weight` with
    // 0, and then a value 5 without a key.
    if (other.kind == LuaValue::number)
        near(digitsOf(other.amount))
            .fail("this value has no key. Write several numbers in braces: { 860, 360 }, and "
                  "decimals with a point: 0.5");
    const Entry where = near(other.words);
    const std::string list(listBefore(where.textBefore()));
    if (!list.empty())
        where.fail("this value has no key. Put several texts in braces: " + list + " = { \"…\", \"…\" }");
    if (hasWord(keys, "text") && !(*this)["text"]) where.fail("this value has no key, such as text = \"…\"");
    where.fail("this value has no key");
}

std::string_view Entry::textBefore() const {
    std::string_view text = source->text;
    // Cuts the text off after `lastLine`, so that no step can lead into what follows the value.
    if (lastLine) text = text.substr(0, startOfLine(text, lastLine + 1));
    size_t at = startOfLine(text, firstLine);
    for (const std::string& step : piecesOf(trail, '\n'))
        if (!step.empty()) at = placeOf(step, text, at);
    return text.substr(0, at);
}

int Entry::line() const { return 1 + int(std::ranges::count(textBefore(), '\n')); }

std::string Entry::place() const { return source->shownName + ":" + std::to_string(line()); }

void Entry::fail(const std::string& mistake) const {
    source->fail(line(), thing.empty() ? mistake : thing + ": " + mistake);
}

void Entry::mustBe(const std::string& what) const {
    fail(key.empty() ? "write " + what + " after its name"
                     : inQuotes(key) + (*this ? " must be " : " is missing: ") + what);
}

std::string inQuotes(std::string_view words) { return '"' + std::string(words) + '"'; }

std::vector<std::string> piecesOf(std::string_view text, char between) {
    std::vector<std::string> pieces;
    // `<=` keeps the empty piece at the end: "a,b," gives "a", "b" and "", and an empty text gives
    // one empty piece. `textBefore` skips such pieces.
    for (size_t start = 0, end; start <= text.size(); start = end + 1) {
        end = std::min(text.find(between, start), text.size());
        pieces.emplace_back(trimmed(text.substr(start, end - start)));
    }
    return pieces;
}

void join(std::string& text, std::string_view between, std::string_view words) {
    text.append(text.empty() ? "" : between).append(words);
}

std::string digitsOf(double number) {
    char digits[32];
    // 15 digits are few enough to hide binary rounding: 0.1 stays "0.1", where 17 digits would
    // give "0.10000000000000001". From 1e15 on, the result has an exponent, as in "1e+15".
    snprintf(digits, sizeof digits, "%.15g", number);
    return digits;
}

} // namespace server
