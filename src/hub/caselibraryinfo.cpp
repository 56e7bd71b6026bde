#include "hub/caselibraryinfo.h"

// Empties the three lists together, so that none keeps old stories.
void CaseLibraryInfo::clearFilterLibraryArrays() {
    for (Stories* filter : {&notStartedArray, &inProgressArray, &completedArray}) filter->clear();
}
