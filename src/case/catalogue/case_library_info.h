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

    // The stories of the library's three filters. Rows join them as they are drawn, each story once.
    using Stories = Registry<Case, Repeated::firstKept>;
    static inline OfSession<Stories> notStartedArray, inProgressArray, completedArray;
    static void clearFilterLibraryArrays();
};
