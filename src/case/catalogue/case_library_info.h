// The user's plays, as the server lists them for the hub: which story each play belongs to, and how it ended.
#pragma once

#include "case/model/case.h"
#include "core/lifetime.h"

class CaseLibraryInfo : public Object {
public:
    Text caseInstanceID;  // id of the play
    Text caseID;          // id of the revision that is played
    int caseResultID = 0; // the ending of the play; 0 while it is in progress

    static inline OfSession<Registry<CaseLibraryInfo>> libraryInfoDict;

    // How far the player is with one revision of a story. Plays of other revisions don't count. The revision
    // can be finished in one play and in progress in another.
    struct Progress {
        bool isStarted = false, isInProgress = false;
        int finishedPlays = 0;
    };
    static Progress progressIn(const Case& story);

    // filterLibrary() sorts `stories` into these registries, one for each filter of the library. A story can
    // be both in progress and completed.
    using Stories = Registry<Case, Repeated::firstKept>;
    static inline OfSession<Stories> notStartedArray, inProgressArray, completedArray;
    static void filterLibrary(const std::vector<Ref<Case>>& stories);
};
