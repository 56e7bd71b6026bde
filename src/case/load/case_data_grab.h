// Downloads a whole story, together with everything that is saved of the current play.
#pragma once

#include "ui/loading/document_grab.h"

class CurrentCase;

extern const std::span<const DocumentSection> caseSections;

// The call that downloads a story, and then the list of the story's pictures and sounds, unless the play
// already has this list. The callback runs when both are there. If one of them can't be loaded, `whenLost`
// runs instead.
class SvrCaseDataGrab : public DocumentGrab {
public:
    SvrCaseDataGrab();
    void build(const CurrentCase& story);

private:
    std::span<const DocumentSection> sections() const override { return caseSections; }
    void allRead() override;
};
