// The cover of a story, which opens its page.
#pragma once

#include "core/async_asset_loader.h"

class CaseControl : public Display {
public:
    // Shows the revision of that id. It stays empty when the catalogue has none.
    void build(const Text& picturePath, const Text& revisionID, double width, double height);

    // The story's name on a line of this box, which opens its page as well.
    Ref<Display> nameLine(const Text& storyName, const Rect& box);

    Text caseID;

private:
    void coverLoaded(bool hasCover, const Ref<LoadedPicture>& cover);
    void imgLoadedCreateControl(const Ref<Picture>& picture);
    void caseClicked();

    double boxWidth = 0, boxHeight = 0;
};
