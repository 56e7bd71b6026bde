// Tags that group the stories in the store.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class CaseTag : public Object {
public:
    static constexpr auto FEATURED = "1"; // stories with this tag are in the store's carousel

    Text TagID;
    Text NameID, DescriptionID;
    bool Approved = false;

    static inline OfSession<Registry<CaseTag, Repeated::listedTwice>> CaseTagDictionary;
};

// Says that a story has a tag. The order of these records counts: the store has a panel for one story, the
// spotlight, and shows the first story with the spotlight tag there.
class TaggedCase : public Object {
public:
    Text caseID; // `sourceCaseID` of the story
    Text tagID;

    static inline OfSession<Registry<TaggedCase>> taggedCaseDict;
};
