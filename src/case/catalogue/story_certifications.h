// How a story is rated: its certification names categories, of which each ratings system has its own, and
// descriptors. It holds for all revisions of the story. A story without one in force is not rated.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Case;

class StoryCertifications : public Object {
public:
    Text storyCertificationID;
    Text caseID;                // the story's `sourceCaseID`
    bool currentRating = false; // in force

    static inline OfSession<Registry<StoryCertifications>> storyCertificationDict;
    static void setStoryCertification(const Ref<StoryCertifications>& certification);
    // The one in force.
    static Ref<StoryCertifications> getStoryCertificationByCaseID(const Text& sourceCaseID) {
        return storyCertificationDict.named(sourceCaseID);
    }
};

class StoryCertificationRating : public Object {
public:
    Text storyCertificationID, ratingCategoryID;

    // By both ids.
    static inline OfSession<std::unordered_map<Text, Registry<StoryCertificationRating>>>
        storyCertificationRatingDict;
    static const std::vector<Ref<StoryCertificationRating>>& getAllRatingsByCertificationID(const Text& id) {
        return storyCertificationRatingDict[id].all();
    }
};

class StoryCertificationDescriptor : public Object {
public:
    Text storyCertificationID, ratingsDescriptorID;

    // By both ids.
    static inline OfSession<std::unordered_map<Text, Registry<StoryCertificationDescriptor>>>
        storyCertificationDescriptorDict;
    static const std::vector<Ref<StoryCertificationDescriptor>>& getAllDescriptorsByCertificationID(
        const Text& id) {
        return storyCertificationDescriptorDict[id].all();
    }
};

namespace UtilityFunctions {

// Whether this client may offer a story: one that is not rated, or has a rating that is allowed here.
bool filterRating(const Case& story);

} // namespace UtilityFunctions
