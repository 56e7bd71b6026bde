// Tags, by which the store puts stories together.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class CaseTag : public Object {
public:
    static constexpr auto FEATURED = "1"; // in the store's carousel

    Text TagID;
    Text NameID, DescriptionID;
    bool Approved = false;

    static inline OfSession<Registry<CaseTag, Repeated::listedTwice>> CaseTagDictionary;
};

// A story's tag. The order counts: the first spotlight is the one on show.
class TaggedCase : public Object {
public:
    Text caseID; // the story's `sourceCaseID`
    Text tagID;

    static inline OfSession<Registry<TaggedCase>> taggedCaseDict;
};
