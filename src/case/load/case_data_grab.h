// The download of a whole story, together with what the current play has made of it.
#pragma once

#include "ui/loading/document_grab.h"

class CurrentCase;

extern const std::span<const DocumentSection> caseSections;

// It calls back when the story's media list is there as well, and counts as lost without it.
class SvrCaseDataGrab : public DocumentGrab {
public:
    SvrCaseDataGrab();
    void build(const CurrentCase& story);

private:
    std::span<const DocumentSection> sections() const override { return caseSections; }
    void allRead() override;
};
