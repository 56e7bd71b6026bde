/*
 * Files each certification under its own ID, and under its case's ID only if its rating is "1".
 */
#include "hub/storycertifications.h"

void StoryCertifications::setStoryCertification(const Ref<StoryCertifications>& certification) {
    storyCertificationDict.add(certification->storyCertificationID, certification);
    if (certification->currentRating == "1")
        storyCertificationDict.addName(certification->caseID, certification);
}
