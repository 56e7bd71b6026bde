/*
 * Keeps named words for the current play on this device, so that a later session can go on with
 * what is still owed. `read` and `write` work on one note in memory, which `ofThisPlay` reloads
 * when the play changes; `write` also stores it. `takeUp` decides once per loaded play which words
 * still hold, by comparing the chapter stored with them to the present one. The `wordsOf` and
 * `fromWords` pairs turn flags and lists into words and back.
 */
#include "case/state/owed.h"

#include "case/state/chapter_instance.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/settings.h"
#include "platform/codecs.h"
#include "platform/storage.h"

#include <map>
#include <sstream>

namespace {

// CHAPTER is itself a name among the words, so it is stored and cleared along with them.
constexpr auto STORE = "owed", CHAPTER = "chapter";

struct Note {
    Text play;
    std::map<std::string, std::string> words;
    bool isTakenUp = false;
};
OfPlay<Note> note;

// Two servers may number their plays alike.
Text keyOfPlay() { return Settings::text("server") + " " + Global::currentCaseInstance; }

bool isInPlay() { return Global::currentCaseInstance != "0"; }

// There is a single note in memory, so a reference to it shows another play's words once the play
// has changed. The fresh note also resets `isTakenUp`. Outside a play, nothing is loaded.
Note& ofThisPlay() {
    if (note.play == Global::currentCaseInstance) return note;
    note = Note{.play = Global::currentCaseInstance};
    if (isInPlay())
        for (const auto& [name, words] : formDecode(Storage(STORE).text(keyOfPlay()).str()))
            note.words[name] = words;
    return note;
}

// The chapter that the play is in, by its number there. "0" before the first.
Text chapterNow() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    return current ? textOf(numberOf(current->orderID)) : "0";
}

// Earlier versions had two stores, filed by user.
void takeOverEarlierNotes(const Text& chapter) {
    const Text play = Global::currentUserID + ":" + Global::currentCaseInstance;
    // The chapter goes first in the list because `takeUp` compares the front of `beginning` with
    // the present chapter.
    if (const Text owed = Storage("chapters").text(play + ":" + chapter); owed.isSet())
        PlayNote::beginning = {chapter, owed};
    const std::string things = Storage("introductions").text(play).str(); // "all", or such as "<1:23><6:7>"
    std::vector<Text> owed;
    if (Text(things) == PlayNote::ALL.front()) owed = PlayNote::ALL;
    // For "<1:23><6:7>" this yields "1:23" and "6:7". If the last ">" is missing, the rest of the
    // string is taken, and the search then ends.
    for (size_t at = 0, end; (at = things.find('<', at)) != things.npos; at = end) {
        end = std::min(things.find('>', at), things.size());
        owed.push_back(things.substr(at + 1, end - at - 1));
    }
    PlayNote::introduction = owed;
}

} // namespace

Text PlayNote::read(const char* name) {
    const auto& words = ofThisPlay().words;
    const auto found = words.find(name);
    return found == words.end() ? Text() : Text(found->second);
}

void PlayNote::write(const char* name, const Text& words) {
    if (read(name) == words) return;
    auto& all = ofThisPlay().words;
    // Stamps the words with the chapter in which they were last changed, which `takeUp` relies on.
    all[CHAPTER] = chapterNow().str();
    // Unset words are erased, so that `read` gives the same result for them as for a name never
    // written.
    words.isSet() ? void(all[name] = words.str()) : void(all.erase(name));
    if (isInPlay()) Storage(STORE).setText(keyOfPlay(), formEncode({all.begin(), all.end()}));
}

void PlayNote::takeUp() {
    Note& taken = ofThisPlay();
    if (std::exchange(taken.isTakenUp, true)) return;
    const Text left = read(CHAPTER), now = chapterNow();
    // Both are copied out before `words` may be cleared, as they would be lost with it.
    const std::vector<Text> begun = beginning, things = introduction;
    if (Global::isNewCase) {
        taken.words.clear();
    } else if (!left.isSet()) {
        takeOverEarlierNotes(now);
    } else if (left != now && (begun.empty() || begun.front() != now)) {
        taken.words.clear();
        introduction = things;
    }
    // Clearing changed only the memory; this write brings the store in line.
    write(CHAPTER, now);
}

Text PlayNote::wordsOf(bool isOn) { return isOn ? Text("1") : Text(); }
void PlayNote::fromWords(const Text& words, bool& isOn) { isOn = words.isSet(); }

// Items are encoded so that a space within one can't be taken for the space between two. {"3",
// "card"} becomes "3 card".
Text PlayNote::wordsOf(const std::vector<Text>& list) {
    std::string words;
    for (const Text& one : list) words += (words.empty() ? "" : " ") + uriEncode(one);
    return list.empty() ? Text() : Text(words);
}

// Appends to `list` without emptying it first.
void PlayNote::fromWords(const Text& words, std::vector<Text>& list) {
    std::istringstream all(words.str());
    for (std::string one; all >> one;) list.push_back(uriDecode(one));
}
