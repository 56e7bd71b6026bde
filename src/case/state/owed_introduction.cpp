/*
 * Stores, for each user and play, which revealed things are still owed, as one string: "all", or a
 * row of words such as "<1:23><6:7>". `begin` sets "all", `owedOf` filters by the string, `leave`
 * replaces it with a definite list, and `confirm` takes single words out.
 */
#include "case/state/owed_introduction.h"

#include "core/current_play.h"
#include "core/global.h"
#include "platform/storage.h"

namespace OwedIntroduction {

namespace {

constexpr auto STORE = "introductions", ALL = "all";

Text keyOfPlay() { return Global::currentUserID + ":" + Global::currentCaseInstance; }
// The brackets make a search exact: "<1:2>" is not found in "<1:23>".
std::string wordOf(const Thing& thing) { return "<" + textOf(thing.kind).str() + ":" + thing.id.str() + ">"; }

std::string noted() { return Storage(STORE).text(keyOfPlay()).str(); }
void note(const std::string& owed) {
    Storage(STORE).setText(keyOfPlay(), owed.empty() ? Text() : Text(owed));
}

} // namespace

void begin() { note(ALL); }

// Keeps the order of `revealed`. If nothing is noted, nothing is owed.
std::vector<Thing> owedOf(const std::vector<Thing>& revealed) {
    const std::string owed = noted();
    std::vector<Thing> things;
    for (const Thing& thing : revealed)
        if (owed == ALL || owed.find(wordOf(thing)) != owed.npos) things.push_back(thing);
    return things;
}

void leave(const std::vector<Thing>& things) {
    std::string owed;
    for (const Thing& thing : things) owed += wordOf(thing);
    if (owed != noted()) note(owed);
}

// Has no effect while the note is still "all", which contains no such word, so `leave` must come
// first. From "<1:23><6:7>", confirming 1 and "23" leaves "<6:7>".
void confirm(int kind, const Text& id) {
    std::string owed = noted();
    const std::string word = wordOf({kind, id});
    const size_t place = owed.find(word);
    if (place != owed.npos) note(owed.erase(place, word.size()));
}

} // namespace OwedIntroduction
