/*
 * Sorts stories by how far the player is. Each story is checked against the plays in
 * `libraryInfoDict`, and the three registries are emptied first, so a new call replaces the
 * earlier result.
 */
#include "case/catalogue/case_library_info.h"

CaseLibraryInfo::Progress CaseLibraryInfo::progressIn(const Case& story) {
    Progress progress;
    for (const auto& play : libraryInfoDict) {
        if (play->caseID != story.ID) continue;
        progress.isStarted = true;
        // Plays with the results 0, 3 and 5 give a story that is in progress and has two finished
        // plays.
        progress.isInProgress = progress.isInProgress || play->caseResultID == 0;
        progress.finishedPlays += play->caseResultID > 0;
    }
    return progress;
}

void CaseLibraryInfo::filterLibrary(const std::vector<Ref<Case>>& stories) {
    for (Stories* filter : {&notStartedArray, &inProgressArray, &completedArray}) filter->clear();
    for (const auto& story : stories) {
        const Progress progress = progressIn(*story);
        if (!progress.isStarted) notStartedArray.add(story->ID, story);
        if (progress.isInProgress) inProgressArray.add(story->ID, story);
        if (progress.finishedPlays > 0) completedArray.add(story->ID, story);
    }
}
