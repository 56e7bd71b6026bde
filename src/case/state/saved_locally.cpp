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

// The plays whose changed values aren't written to the device yet. The key is the `keyOfPlay` of a play. The
// text has all values of the play, as `formEncode` writes them.
auto& unwritten = *new std::map<Text, Text>;

auto& writeTimer = *new Ref<Timer>(make<Timer>(0, 1, Callback(&LocalPlayData::saveNow)));

std::map<std::string, std::string> wordsOfPlay(const Text& play) {
    const auto found = unwritten.find(play);
    const auto form =
        formDecode((found == unwritten.end() ? Storage(STORE).text(play) : found->second).str());
    return {form.begin(), form.end()};
}

void change(const Text& play, const std::map<std::string, std::string>& words) {
    unwritten[play] = formEncode({words.begin(), words.end()});
    writeTimer->start();
}

// Returns the key under which the device has the values of the current play. The key contains the setting
// "server", because plays on two servers can have the same id.
Text keyOfPlay() { return Settings::text("server") + " " + Global::currentCaseInstance; }

bool isInPlay() { return Global::currentCaseInstance != "0"; }

Note& noteOfThisPlay() {
    if (note.play == Global::currentCaseInstance) return note;
    note = Note{.play = Global::currentCaseInstance};
    if (isInPlay()) note.words = wordsOfPlay(keyOfPlay());
    return note;
}

// Removes a value that the game needs only until the server has confirmed certain saves, such as the id of a
// chapter whose changes are being saved. Runs when the server has confirmed these saves (see
// `LocalPlayData::endWhenSaved`).
//
// `ended` is the value that was stored under `name` when the game began to wait for these saves. If another
// value is stored there now, it stays, because the game may still need it.
void removeUnlessChanged(const Text& play, const std::string& name, const Text& ended) {
    auto words = wordsOfPlay(play);
    if (Text(words[name]) != ended) return;
    words.erase(name);
    change(play, words);
    if (isInPlay() && play == keyOfPlay()) noteOfThisPlay().words = words;
}

// Returns the number of the play's current chapter. The first chapter is "1"; "0" means that none has begun.
Text chapterNow() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    return current ? textOf(numberOf(current->orderID)) : "0";
}

} // namespace

Text LocalPlayData::read(const char* name) {
    const auto& words = noteOfThisPlay().words;
    const auto found = words.find(name);
    return found == words.end() ? Text() : Text(found->second);
}

void LocalPlayData::write(const char* name, const Text& words) {
    if (read(name) == words) return;
    auto& all = noteOfThisPlay().words;
    all[CHAPTER] = chapterNow().str();
    words.isSet() ? void(all[name] = words.str()) : void(all.erase(name));
    if (isInPlay()) change(keyOfPlay(), all);
}

// Changes that can't be written, for example because the disk is full, stay in `unwritten` for the next call.
// The next call comes with the next change, or at the end of the program.
void LocalPlayData::saveNow() {
    writeTimer->stop();
    if (!unwritten.empty() && Storage(STORE).setTexts(unwritten)) unwritten.clear();
}

void LocalPlayData::endWhenSaved(const char* name) {
    Saves::whenArrived({&removeUnlessChanged, keyOfPlay(), name, read(name)});
}

void LocalPlayData::removeOutdated() {
    Note& currentNote = noteOfThisPlay();
    if (std::exchange(currentNote.isTakenUp, true)) return;
    const Text savedChapter = read(CHAPTER), chapter = chapterNow();
    const std::vector<Text> savedBeginning = beginning, savedIntroduction = introduction;
    if (Global::isNewCase) {
        currentNote.words.clear();
    } else if (savedChapter != chapter && (savedBeginning.empty() || savedBeginning.front() != chapter)) {
        currentNote.words.clear();
        introduction = savedIntroduction;
    }
    write(CHAPTER, chapter);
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
