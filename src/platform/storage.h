// Keeps texts and switches on the device from one run of the program to the next, each under a key:
//
//     Storage("session").setText("user", "anna");
//     Text user = Storage("session").text("user"); // "anna", also in the next run
#pragma once

#include "platform/files.h"
#include "platform/object.h"

#include <map>

// Texts under their keys, in a file in the user's data folder. Each change is written to the file at once. If
// the file can't be written, this Storage object keeps the change, and writes it with its next change. A
// damaged file counts as an empty one.
class Storage {
public:
    explicit Storage(const Text& name);

    // Read and change the text under a key. `text` returns an unset text if the key doesn't exist. To remove
    // a key, call `setText` with Text(). `setText` returns false if the file can't be written.
    Text text(const Text& key) const;
    bool setText(const Text& key, const Text& text) { return setTexts({{key, text}}); }
    // Changes several texts with a single write, so that a power failure never leaves only some of the
    // changes.
    bool setTexts(const std::map<Text, Text>& newTexts);
    bool flag(const Text& key) const { return text(key) == "true"; }
    void setFlag(const Text& key, bool on) { setText(key, on ? "true" : "false"); }
    // Removes all texts except the one under `keptKey`. If the file can't be written, returns false and keeps
    // all texts, because the next run would find them in the file again.
    bool clear(const Text& keptKey = {});

private:
    std::map<Text, Text> stored() const;
    // Writes the changed texts to the file. Returns false if the file can't be written. Leaves all other
    // texts in the file alone, because a second window of the game may have changed them.
    bool save();

    Text file;
    std::map<Text, Text> texts;
    std::map<Text, Text> changes; // not in the file yet
};

// Locks the user's data folder, for work that two programs must not do at the same time. The lock lasts until
// the last Ref to it is gone, or the program ends.
class DataFolderLock : public Object {
public:
    // Returns an empty Ref if the folder is locked already.
    static Ref<DataFolderLock> tryLock();
    ~DataFolderLock();

private:
    int folder = -1;
};
