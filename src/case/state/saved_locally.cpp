#include "case/state/saved_locally.h"

#include "case/state/chapter_instance.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/saves.h"
#include "core/settings.h"
#include "platform/codecs.h"
#include "platform/storage.h"
#include "platform/timer.h"

#include <map>

namespace {

constexpr auto STORE = "owed", CHAPTER = "chapter";

struct Note {
    Text play;
    std::map<std::string, std::string> words;
    bool isTakenUp = false;
};
OfPlay<Note> note;

// The notes that the device doesn't have yet as they are.
auto& changed = *new std::map<Text, Text>;
auto& writing = *new Ref<Timer>(make<Timer>(0, 1, Callback(&LocalPlayData::keep)));

std::map<std::string, std::string> wordsOfPlay(const Text& play) {
    const auto found = changed.find(play);
    const auto form = formDecode((found == changed.end() ? Storage(STORE).text(play) : found->second).str());
    return {form.begin(), form.end()};
}

void change(const Text& play, const std::map<std::string, std::string>& words) {
    changed[play] = formEncode({words.begin(), words.end()});
    writing->start();
}

// Two servers may number their plays alike.
Text keyOfPlay() { return Settings::text("server") + " " + Global::currentCaseInstance; }

bool isInPlay() { return Global::currentCaseInstance != "0"; }

Note& ofThisPlay() {
    if (note.play == Global::currentCaseInstance) return note;
    note = Note{.play = Global::currentCaseInstance};
    if (isInPlay()) note.words = wordsOfPlay(keyOfPlay());
    return note;
}

// Unless others have taken their place.
void endWords(const Text& play, const std::string& name, const Text& ended) {
    auto words = wordsOfPlay(play);
    if (Text(words[name]) != ended) return;
    words.erase(name);
    change(play, words);
    if (isInPlay() && play == keyOfPlay()) ofThisPlay().words = words;
}

// The chapter that the play is in, by its number there. "0" before the first.
Text chapterNow() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    return current ? textOf(numberOf(current->orderID)) : "0";
}

// Earlier versions had two stores, filed by user.
void takeOverEarlierNotes(const Text& chapter) {
    const Text play = Global::currentUserID + ":" + Global::currentCaseInstance;
    if (const Text pending = Storage("chapters").text(play + ":" + chapter); pending.isSet())
        LocalPlayData::beginning = {chapter, pending};
    const std::string things = Storage("introductions").text(play).str(); // "all", or such as "<1:23><6:7>"
    std::vector<Text> pending;
    if (Text(things) == LocalPlayData::ALL.front()) pending = LocalPlayData::ALL;
    for (size_t at = 0, end; (at = things.find('<', at)) != things.npos; at = end) {
        end = std::min(things.find('>', at), things.size());
        pending.push_back(things.substr(at + 1, end - at - 1));
    }
    LocalPlayData::introduction = pending;
}

} // namespace

Text LocalPlayData::read(const char* name) {
    const auto& words = ofThisPlay().words;
    const auto found = words.find(name);
    return found == words.end() ? Text() : Text(found->second);
}

void LocalPlayData::write(const char* name, const Text& words) {
    if (read(name) == words) return;
    auto& all = ofThisPlay().words;
    all[CHAPTER] = chapterNow().str();
    words.isSet() ? void(all[name] = words.str()) : void(all.erase(name));
    if (isInPlay()) change(keyOfPlay(), all);
}

void LocalPlayData::keep() {
    writing->stop();
    for (const auto& [play, words] : std::exchange(changed, {}))
        Storage(STORE, OnDevice::soon).setText(play, words);
}

void LocalPlayData::endWhenSaved(const char* name) {
    Saves::whenArrived({&endWords, keyOfPlay(), name, read(name)});
}

void LocalPlayData::takeUp() {
    Note& taken = ofThisPlay();
    if (std::exchange(taken.isTakenUp, true)) return;
    const Text left = read(CHAPTER), now = chapterNow();
    const std::vector<Text> begun = beginning, things = introduction;
    if (Global::isNewCase) {
        taken.words.clear();
    } else if (!left.isSet()) {
        takeOverEarlierNotes(now);
    } else if (left != now && (begun.empty() || begun.front() != now)) {
        taken.words.clear();
        introduction = things;
    }
    write(CHAPTER, now);
}

Text LocalPlayData::wordsOf(bool isOn) { return isOn ? Text("1") : Text(); }
void LocalPlayData::fromWords(const Text& words, bool& isOn) { isOn = words.isSet(); }

Text LocalPlayData::wordsOf(const std::vector<Text>& list) {
    std::string words;
    for (const Text& one : list) words += " " + uriEncode(one);
    return list.empty() ? Text() : Text(words.substr(1));
}

void LocalPlayData::fromWords(const Text& words, std::vector<Text>& list) {
    const std::string& all = words.str();
    for (size_t at = 0, end; words.isSet() && at <= all.size(); at = end + 1) {
        end = std::min(all.find(' ', at), all.size());
        list.push_back(uriDecode(all.substr(at, end - at)));
    }
}
