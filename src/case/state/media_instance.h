// A picture or sound of the story in a play: how often it was seen, and which of its scripts comes next.
#pragma once

#include "case/state/record_kind.h"
#include "core/lifetime.h"

#include <cmath>

class MediaInstance : public Object {
public:
    Text caseinstanceid;
    Text graphicID; // the id that the media library has for it
    int seenCount = 0;
    Text currentState;
    Text attributionText, attributionURL; // only until its first echo
    double width = NAN, height = NAN;

    // Saves one showing more. The count changes with the echo.
    void countShowing() const;

    static inline OfPlay<Registry<MediaInstance>> mediaInstanceDictionary;
    static void addMediaInstanceToCollection(const Ref<MediaInstance>& row) {
        mediaInstanceDictionary.add(row->graphicID, row);
    }
    // The new row takes over the size of the old.
    static void updateMediaInstance(const Ref<MediaInstance>& row);
    static Ref<MediaInstance> getMediaInstanceByID(const Text& id) {
        return mediaInstanceDictionary.find(id);
    }
    static void readSection(const Json& rows);

    static const RecordKind<MediaInstance> kind;
};

using UserMediaInstanceUpdate = RecordSave<MediaInstance>;
