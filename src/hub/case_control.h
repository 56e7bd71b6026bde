// The cover of a story. A click on it opens the story's page.
#pragma once

#include "core/async_asset_loader.h"

class CaseControl : public Display {
public:
    // Shows the cover of the revision with this id. Stays empty if the catalogue doesn't have the revision.
    void build(const Text& picturePath, const Text& revisionID, double width, double height);

    // Returns a line with the story's name, in the place and size of `box`. A click on the line opens the
    // story's page, like a click on the cover.
    Ref<Display> nameLine(const Text& storyName, const Rect& box);

    Text caseID;

private:
    void coverLoaded(bool hasCover, const Ref<LoadedPicture>& cover);
    void imgLoadedCreateControl(const Ref<Picture>& picture);
    void caseClicked();

    double boxWidth = 0, boxHeight = 0;
};
