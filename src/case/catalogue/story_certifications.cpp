#include "case/catalogue/story_certifications.h"

#include "case/model/case.h"
#include "core/global.h"
#include "core/utility_functions.h"

namespace {

bool isRatingAllowed(const Text& ratingCategoryID) {
    using namespace Global;
    // Every program that uses the server has a client number (see core/global.h). A program allows a rating,
    // and so offers stories that have it, if its client number is at least the number in this table. Only
    // CLIENT_TARNWICK allows ratings that aren't in the table.
    static const std::map<Text, int> ALLOWED_FROM = {{RATING_CHILDREN, CLIENT_LUMBROOK},
                                                     {RATING_KIDS, CLIENT_LUMBROOK},
                                                     {RATING_NOT_RATED, CLIENT_LUMBROOK},
                                                     {RATING_TEEN, CLIENT_TALVENOR},
                                                     {RATING_MATURE, CLIENT_TALVENOR_WEB}};
    auto known = ALLOWED_FROM.find(ratingCategoryID);
    return currentGameClient >= (known != ALLOWED_FROM.end() ? known->second : CLIENT_TARNWICK);
}

} // namespace

void StoryCertifications::setStoryCertification(const Ref<StoryCertifications>& certification) {
    storyCertificationDict.add(certification->storyCertificationID, certification);
    if (certification->currentRating) storyCertificationDict.addName(certification->caseID, certification);
}

bool UtilityFunctions::filterRating(const Case& story) {
    auto certification = StoryCertifications::getStoryCertificationByCaseID(story.sourceCaseID);
    if (!certification) return true;
    const auto& ratings =
        StoryCertificationRating::getAllRatingsByCertificationID(certification->storyCertificationID);
    return std::any_of(ratings.begin(), ratings.end(),
                       [](const auto& rating) { return isRatingAllowed(rating->ratingCategoryID); });
}
