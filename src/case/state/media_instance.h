// A picture or sound of the story in a play: how often the player has seen it, and which of its scripts runs
// next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

#include <cmath>

class MediaInstance : public Object {
public:
    Text caseinstanceid;
    Text graphicID; // id of the picture or sound, as in MediaLibraryFile::getMediaByID
    int seenCount = 0;
    Text currentState;
    // The name and web page of the file's author. Both become unset when the record is first saved: the
    // server's answer replaces the record, and has neither of them.
    Text attributionText, attributionURL;
    double width = NAN, height = NAN;

    // Saves that the player has seen the picture once more. `seenCount` changes when the server has answered.
    void countShowing() const;

    static inline OfPlay<Registry<MediaInstance>> mediaInstanceDictionary;
    static void addMediaInstanceToCollection(const Ref<MediaInstance>& row) {
        mediaInstanceDictionary.add(row->graphicID, row);
    }
    // Replaces a record with a new one, which keeps the width and height of the old one.
    static void updateMediaInstance(const Ref<MediaInstance>& row);
    static Ref<MediaInstance> getMediaInstanceByID(const Text& id) {
        return mediaInstanceDictionary.find(id);
    }
    static void readSection(const Json& rows);

    static const RecordKind<MediaInstance> kind;
};

using UserMediaInstanceUpdate = RecordSave<MediaInstance>;
