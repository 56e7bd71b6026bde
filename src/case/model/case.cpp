/*
 * Files each revision under its own ID and also tracks, for each story, the revision with the
 * highest number.
 */
#include "case/model/case.h"

#include "core/text_utility.h"
#include "text/common_texts.h"

namespace {

void keepLater(Text& time, const Text& earlierRevisions) {
    if (leadingInteger(earlierRevisions) > leadingInteger(time)) time = earlierRevisions;
}

} // namespace

Text Case::FormattedID() const { return TextUtility::addLeadingZero(numberOf(ID), 12); }

// The number may be held as a text for the base story instead of "0", so both forms count.
bool Case::isBaseCase() const {
    return revisionNumber == "0" || revisionNumber == TextIDs::getText(TextIDs::BaseStory);
}

void Case::addCaseToDictionary(const Ref<Case>& revision) {
    CaseDictionary.add(revision->ID, revision);
    auto latest = latestVersionOfCasesDictionary.find(revision->sourceCaseID);
    if (latest) {
        // Compares numbers, not texts, so "10" replaces "9". An equal or lower number leaves the
        // entry alone.
        if (!(leadingInteger(latest->revisionNumber) < leadingInteger(revision->revisionNumber))) return;
        // Changes the new revision itself, so that replacing the entry doesn't lose a later time.
        keepLater(revision->lastPlayed, latest->lastPlayed);
        keepLater(revision->publishDate, latest->publishDate);
    }
    latestVersionOfCasesDictionary.add(revision->sourceCaseID, revision);
}

void Case::clearCollections() {
    CaseDictionary.clear();
    latestVersionOfCasesDictionary.clear();
    OtherLanguages.clear();
}
