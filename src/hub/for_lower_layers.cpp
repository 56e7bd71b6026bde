// Functions of the hub that lower layers need. The headers `upper_layers.h` of those layers declare them.
#include "account/upper_layers.h"
#include "commerce/upper_layers.h"
#include "core/global.h"
#include "ui/store/upper_layers.h"

#include "hub/case_page/case_info.h"
#include "hub/library_interface.h"
#include "hub/main_interface.h"
#include "hub/open_case_page.h"
#include "hub/store_interface.h"
#include "ui/store/redraw.h"

namespace UpperLayers {

bool isHubShown() { return Global::marketPlaceDynamic && Global::marketPlaceDynamic->stage; }

void redrawHub() {
    if (!isHubShown()) return;
    Global::marketPlaceDynamic->createInterface();
    layOutScreensOver(*Global::stage, Global::stage->stageWidth, Global::stage->stageHeight);
}

void redrawCasePage() { CaseInfo::reset(); }

void openCasePage(const Text& caseID, const Ref<Display>& from) { ::openCasePage(caseID, from, Visit::look); }

void showFoundStories(const std::vector<Ref<Case>>& stories, const Text& searchedText) {
    if (!isHubShown()) return;
    auto& hub = *Global::marketPlaceDynamic;
    if (auto library = as<LibraryInterface>(hub.getCurrentInterfaceDisplayed("library")))
        return library->getCustomCasesAndRedraw(stories, searchedText);
    // Show the results in the store, and open the store first if another tab is open. For example, the player
    // may have searched on an author's profile, whose list of stories can't show the results.
    if (!hub.getCurrentInterfaceDisplayed("store")) hub.showTab(MainInterface::STORE);
    as<StoreInterface>(hub.getCurrentInterfaceDisplayed("store"))
        ->getCustomCasesAndRedraw(stories, searchedText);
}

} // namespace UpperLayers
