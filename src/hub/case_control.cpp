#include "hub/case_control.h"

#include "analytics/analytic_data.h"
#include "case/model/case.h"
#include "core/global.h"
#include "core/loader_utility.h"
#include "core/utility_functions.h"
#include "hub/main_interface.h"
#include "hub/open_case_page.h"
#include "ui/controls/store_ui.h"

void CaseControl::build(const Text& picturePath, const Text& revisionID, double width, double height) {
    name = caseID = revisionID;
    boxWidth = width;
    boxHeight = height;
    if (!Case::CaseDictionary.has(caseID)) return;
    AsyncAssetLoader::fastLoadAsset(picturePath, width, height,
                                    {this, &CaseControl::coverLoaded, !picturePath.empty()});
    Layout::makeClickable(Ref<Display>(this), {this, &CaseControl::caseClicked});
    auto placeholder = make<Picture>(LoaderUtility::getLoadedImage("Casenull.png"));
    placeholder->setOpacity(0.5);
    imgLoadedCreateControl(placeholder);
}

void CaseControl::coverLoaded(bool hasCover, const Ref<LoadedPicture>& cover) {
    // If `isStandIn` is true, `cover` is only a stand-in, usually the server's "not found" picture:
    // - If the story has no cover, show the stand-in.
    // - If the story has a cover that couldn't be loaded, keep the placeholder that `build` has shown.
    if (!hasCover || !cover->isStandIn) imgLoadedCreateControl(cover);
}

void CaseControl::imgLoadedCreateControl(const Ref<Picture>& picture) {
    removeChildren();
    clearDrawing();
    drawRect({0, 0, boxWidth, boxHeight}, {.fill = 0});
    addChild(UtilityFunctions::placeImage(picture, {0, 0, boxWidth, boxHeight}));
}

Ref<Display> CaseControl::nameLine(const Text& storyName, const Rect& box) {
    auto line = make<Display>();
    line->drawRect(box, StoreUI::UNSEEN);
    StoreUI::printLine(line, storyName, box);
    Layout::makeClickable(line, {this, &CaseControl::caseClicked});
    return line;
}

void CaseControl::caseClicked() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Store_Inspect_Case, caseID, "STOREselect");
    // Pass the hub, and not this cover: the page opens only if the passed display is still on the stage when
    // the server answers. By then, the store may have been redrawn with new covers.
    openCasePage(caseID, Global::marketPlaceDynamic);
}
