// What has become of the user's plays, as the last catalogue tells it.
#pragma once

#include "case/model/case.h"
#include "core/lifetime.h"

class CaseLibraryInfo : public Object {
public:
    Text caseInstanceID;  // the play
    Text caseID;          // the revision that was played
    int caseResultID = 0; // above 0: the end that it came to

    static inline OfSession<Registry<CaseLibraryInfo>> libraryInfoDict;

    // How far the player is with a story. Someone may have finished it, and play it again.
    struct Progress {
        bool isStarted = false, isInProgress = false;
        int finishedPlays = 0;
    };
    static Progress progressIn(const Case& story);

    // Those of the library's stories that each of its three filters shows.
    using Stories = Registry<Case, Repeated::firstKept>;
    static inline OfSession<Stories> notStartedArray, inProgressArray, completedArray;
    static void filterLibrary(const std::vector<Ref<Case>>& stories);
};
