// The schemes of age ratings. Each has categories, which are its age levels, and descriptors, which say what
// a story's content is like. case/catalogue/story_certifications.h tells which of them a story has.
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
    Text serverGraphicFile; // its icon

    static inline OfSession<Registry<RatingsCategory>> ratingsCategoryDict;
};

class RatingsDescriptor : public Object {
public:
    Text ratingsDescriptorID, ratingsSystemID;
    Text nameID;

    static inline OfSession<Registry<RatingsDescriptor>> ratingsDescriptorDict;
};
