// Values of a play that are saved on this device, because the server doesn't store them. An example is
// whether the player still has to read the briefing. Declare such a value as a SavedLocally, and it is still
// there when the play is continued:
//
//     struct Briefing {
//         SavedLocally<bool> beginningOfStory{"briefing"}; // used like a bool
//     };
//
// When the play is continued, the game uses these values to open unfinished screens again. For example:
// - GoToNextChapter::catchUp opens the outro or the intro of a chapter.
// - SolveScreen2::catchUp opens an ending of the story.
// - PendingBoxes::openAgain opens tutorials and pictures.
#pragma once

#include "platform/text.h"

#include <vector>

// The values that this device has saved for the current play: a text for each name. Never change a name,
// because players' devices have values under it.
namespace LocalPlayData {

// Returns the text that is saved under a name. Unset if there is none.
Text read(const char* name);
// Changes a text, or removes it if `words` is unset. All changes are written to the device together, at the
// event loop's next turn.
void write(const char* name, const Text& words);
// Writes all changes to the device now, and waits until they are safe from a power failure. Call this before
// you ask the server to begin a new chapter, for example. If the game or the computer stops right after that
// request, the server may have begun the chapter, but only the values on this device say that the chapter's
// changes and its intro are still to come.
void saveNow();
// Removes the value `name` when the server has confirmed the `Repeatable` saves that are under way now (see
// core/saves.h). If the value is changed before that, the new value stays.
//
// An example is the id of a chapter whose changes are being saved. If the game is closed too early, the value
// is still there when the play is continued, and the game knows what it must save again.
void endWhenSaved(const char* name);

// Removes outdated values. Call this when a play starts:
// - If the play is new, removes all values.
// - If the play has reached another chapter on another device, removes all values except `introduction`,
//   which may still be needed.
// - Otherwise, keeps all values.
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

// Says where the beginning of a chapter must continue if the player closes the game in between. Empty if no
// step is left. Otherwise, the list has two entries: the chapter's number, and a word for the next step:
// - "changes": the game changes the story's world for this chapter. Then it shows the card and the intro.
// - "card": the game shows the card, which has the chapter's name and picture. Then it shows the intro.
// - "intro": the game shows the intro. This is the last step.
inline SavedLocally<std::vector<Text>> beginning{"beginning"};
// The entities that the introduction of the play still has to make known. If this is ALL, these are all
// entities of the introduction. Otherwise, this is a list with the `entityKey` of each entity. An entity
// leaves the list when the server has saved that it is known.
inline SavedLocally<std::vector<Text>> introduction{"introduction"};
inline const std::vector<Text> ALL = {"all"};
inline Text entityKey(int kind, const Text& id) { return textOf(kind) + ":" + id; }

} // namespace LocalPlayData
