// The age ratings of stories. A certification says which categories (age levels) and descriptors (kinds of
// content) a story has. It counts for all revisions of the story. A story without a current certification is
// not rated. The categories and descriptors themselves are in case/catalogue/ratings_system.h.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Case;

class StoryCertifications : public Object {
public:
    Text storyCertificationID;
    Text caseID;                // `sourceCaseID` of the story
    bool currentRating = false; // whether this is the story's current certification

    static inline OfSession<Registry<StoryCertifications>> storyCertificationDict;
    static void setStoryCertification(const Ref<StoryCertifications>& certification);
    // Returns the current certification of a story, or an empty reference if the story is not rated.
    static Ref<StoryCertifications> getStoryCertificationByCaseID(const Text& sourceCaseID) {
        return storyCertificationDict.named(sourceCaseID);
    }
};

class StoryCertificationRating : public Object {
public:
    Text storyCertificationID, ratingCategoryID;

    // The ratings of all stories. The outer key is the id of the certification, the inner key the id of the
    // category.
    static inline OfSession<std::unordered_map<Text, Registry<StoryCertificationRating>>>
        storyCertificationRatingDict;
    static const std::vector<Ref<StoryCertificationRating>>& getAllRatingsByCertificationID(const Text& id) {
        return storyCertificationRatingDict[id].all();
    }
};

class StoryCertificationDescriptor : public Object {
public:
    Text storyCertificationID, ratingsDescriptorID;

    // The descriptors of all stories. A descriptor is a kind of content that a story warns of, such as
    // violence. The outer key is the id of the story's certification, the inner key the id of the descriptor.
    static inline OfSession<std::unordered_map<Text, Registry<StoryCertificationDescriptor>>>
        storyCertificationDescriptorDict;
    static const std::vector<Ref<StoryCertificationDescriptor>>& getAllDescriptorsByCertificationID(
        const Text& id) {
        return storyCertificationDescriptorDict[id].all();
    }
};

namespace UtilityFunctions {

// Returns whether this game may offer a story: the story is not rated, or one of its ratings is allowed for
// this game.
bool filterRating(const Case& story);

} // namespace UtilityFunctions
