// Downloads a whole story, together with everything that is saved of the current play.
#pragma once

#include "ui/loading/document_grab.h"

class CurrentCase;

extern const std::span<const DocumentSection> caseSections;

// The call that downloads a story. It calls back when the story's media list is loaded as well, and fails
// without that list.
class SvrCaseDataGrab : public DocumentGrab {
public:
    SvrCaseDataGrab();
    void build(const CurrentCase& story);

private:
    std::span<const DocumentSection> sections() const override { return caseSections; }
    void allRead() override;
};
