#include "case/catalogue/case_library_info.h"

void CaseLibraryInfo::clearFilterLibraryArrays() {
    for (Stories* filter : {&notStartedArray, &inProgressArray, &completedArray}) filter->clear();
}
