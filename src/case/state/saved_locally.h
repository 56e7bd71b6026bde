// Values that a play must remember, but that the server doesn't store. They are saved on this device. The
// server stores each change of a play's records at once, but it doesn't learn what a script has only opened
// or decided, such as a picture, a verdict or an ending. Such a value is a SavedLocally, and is still there
// when the play is continued:
//
//     struct Briefing {
//         SavedLocally<bool> beginningOfStory{"briefing"}; // used like a bool
//     };
//
// The values belong to the play, whichever user plays it. When the play starts, the screens reopen from them:
// see GoToNextChapter::catchUp, SolveScreen2::catchUp and PendingBoxes.
#pragma once

#include "platform/text.h"

#include <vector>

// The values that this device has saved for the current play: a text for each name. Never change a name,
// because players' devices have values under it.
namespace LocalPlayData {

// Returns an unset text if nothing is saved under the name.
Text read(const char* name);
// Changes a text, or removes it if `words` is unset. All changes are written to the device together, at the
// event loop's next turn.
void write(const char* name, const Text& words);
// Writes all changes to the device now. Call this before a request that changes the play on the server, if
// the play can't go on from there without these values.
void saveNow();
// Removes a text as soon as the server has confirmed all saves that are on their way now, even if the player
// has left the play by then.
void endWhenSaved(const char* name);

// Removes values that no longer apply, before a play starts. A new play keeps none. A play that has reached
// another chapter on another device keeps only `introduction`.
void removeOutdated();

Text wordsOf(bool isOn);
inline const Text& wordsOf(const Text& text) { return text; }
Text wordsOf(const std::vector<Text>& list);
void fromWords(const Text& words, bool& isOn);
inline void fromWords(const Text& words, Text& text) { text = words; }
void fromWords(const Text& words, std::vector<Text>& list);

} // namespace LocalPlayData

// A switch, a text or a list of texts that is saved on this device, for the current play. `defaultValue` is
// its value while nothing is saved. A copy reads and changes the same saved value.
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

    // Add and remove an entry. Only for lists.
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

// What the player still has to see of a chapter that has begun: the chapter's number in the play, and the
// next step ("changes", "card" or "intro").
inline SavedLocally<std::vector<Text>> beginning{"beginning"};
// The entities that the play's introduction still has to make known: ALL, or an `entityKey` for each. An
// entity stays in the list until the server has confirmed it.
inline SavedLocally<std::vector<Text>> introduction{"introduction"};
inline const std::vector<Text> ALL = {"all"};
inline Text entityKey(int kind, const Text& id) { return textOf(kind) + ":" + id; }

} // namespace LocalPlayData
