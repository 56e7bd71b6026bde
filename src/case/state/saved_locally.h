// What a play still owes its player. A change of a play is saved on the server at once. But what a script has
// decided or opened, such as a verdict, an ending or a picture, is no change yet, and the server keeps no
// word of it. So this device notes it, and whoever comes back to the play finds it again:
//
//     struct Briefing {
//         SavedLocally<bool> beginningOfStory{"briefing"}; // used like a bool, and there until it is set to
//         false
//
// There is one note for each play, whoever of its users plays it. Screens open themselves again from it when
// the play starts: GoToNextChapter::catchUp, SolveScreen2::catchUp, PendingBoxes.
#pragma once

#include "platform/text.h"

#include <vector>

// The note of the play in progress, under the names that players' devices hold: none must change.
namespace LocalPlayData {

// Unset: nothing is noted.
Text read(const char* name);
// The device gets all changes together, at the loop's next turn.
void write(const char* name, const Text& words);
// At once: before something goes out that leaves a play half done where the program ends without its note.
void keep();
// Removes the words when all that is on its way to the server now has arrived, wherever the player is then.
void endWhenSaved(const char* name);

// Before a play starts. A new one owes nothing yet. One that has gone on elsewhere, into another chapter,
// owes at most its introduction.
void takeUp();

Text wordsOf(bool isOn);
inline const Text& wordsOf(const Text& text) { return text; }
Text wordsOf(const std::vector<Text>& list);
void fromWords(const Text& words, bool& isOn);
inline void fromWords(const Text& words, Text& text) { text = words; }
void fromWords(const Text& words, std::vector<Text>& list);

} // namespace LocalPlayData

// A switch, a text or a list of texts, with its value while nothing is noted. Copies stand for the same words
// of the note.
template <class T> class SavedLocally {
public:
    explicit constexpr SavedLocally(const char* name, const char* defaultValue = nullptr)
        : name(name),
          defaultValue(defaultValue) {}

    operator T() const {
        T value{};
        const Text words = LocalPlayData::read(name);
        LocalPlayData::fromWords(words.isSet() ? words : Text(defaultValue), value);
        return value;
    }
    SavedLocally& operator=(const T& value) {
        const Text words = LocalPlayData::wordsOf(value);
        LocalPlayData::write(name, words == Text(defaultValue) ? Text() : words);
        return *this;
    }
    bool operator==(const T& value) const { return T(*this) == value; }
    void endWhenSaved() { LocalPlayData::endWhenSaved(name); }

    // Of a list.
    void add(const Text& one) {
        T list = *this;
        list.push_back(one);
        *this = list;
    }
    void remove(const Text& one) {
        T list = *this;
        std::erase(list, one);
        *this = list;
    }

private:
    const char *name, *defaultValue;
};

namespace LocalPlayData {

// The chapter whose beginning is owed, by its number in the play, and what of it.
inline SavedLocally<std::vector<Text>> beginning{"beginning"};
// What the play's introduction has to make known, each `thing` until the server has confirmed it.
inline SavedLocally<std::vector<Text>> introduction{"introduction"};
inline const std::vector<Text> ALL = {"all"};
inline Text thing(int kind, const Text& id) { return textOf(kind) + ":" + id; }

} // namespace LocalPlayData
