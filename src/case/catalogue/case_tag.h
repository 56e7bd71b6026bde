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

// Says that a story has a tag. Keep these records in the server's order: the store's spotlight, a panel for
// one story, shows the first story with the spotlight tag.
class TaggedCase : public Object {
public:
    Text caseID; // `sourceCaseID` of the story
    Text tagID;

    static inline OfSession<Registry<TaggedCase>> taggedCaseDict;
};
