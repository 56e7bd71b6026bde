// The systems of age ratings. Each system has categories, which are age levels, and descriptors, which say
// what a story contains. How each story is rated is in case/catalogue/story_certifications.h.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class RatingsSystem : public Object {
public:
    Text ratingsSystemID;
    Text nameID;
    Text webLink;

    static inline OfSession<Registry<RatingsSystem>> ratingsSystemDict;
};

class RatingsCategory : public Object {
public:
    Text ratingsCategoryID, ratingsSystemID;
    Text nameID;
    Text serverGraphicFile; // path of the icon

    static inline OfSession<Registry<RatingsCategory>> ratingsCategoryDict;
};

class RatingsDescriptor : public Object {
public:
    Text ratingsDescriptorID, ratingsSystemID;
    Text nameID;

    static inline OfSession<Registry<RatingsDescriptor>> ratingsDescriptorDict;
};
