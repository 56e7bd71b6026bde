// What the program keeps on the device between two runs: a few texts and switches under their keys.
#pragma once

#include "platform/files.h"
#include "platform/object.h"

#include <map>

// One store, by its name a file in the user's data folder. Every change is in the file before its setter
// returns, and touches nothing else there: a second window of the game may have stored its own. What the
// device doesn't take stays here for the rest of the run, and a file that is broken counts as an empty store:
// neither stops the program.
class Storage {
public:
    explicit Storage(const Text& name, OnDevice when = OnDevice::atOnce);

    // Unset when there is none under the key. Setting an unset text removes the key.
    Text text(const Text& key) const;
    void setText(const Text& key, const Text& text);
    bool flag(const Text& key) const { return text(key) == "true"; }
    void setFlag(const Text& key, bool on) { setText(key, on ? "true" : "false"); }
    // False when the device doesn't take it. Then all stays: the next run would find it again.
    bool clear();

private:
    std::map<Text, Text> stored() const;
    bool save();

    Text file;
    OnDevice when;
    std::map<Text, Text> texts;
    std::map<Text, Text> changes; // that the device hasn't taken yet
};

// The user's data folder for one program at a time, for what must be done once: until the last Ref is let go
// of, or the program ends.
class DataFolderLock : public Object {
public:
    // Empty while another one has it.
    static Ref<DataFolderLock> tryLock();
    ~DataFolderLock();

private:
    int folder = -1;
};
