// What lower rooms ask of the hub.
#include "core/upstairs.h"

#include "hub/case_page/case_info.h"
#include "hub/library_interface.h"
#include "hub/main_interface.h"
#include "hub/open_case_page.h"
#include "hub/store_interface.h"

namespace Upstairs {

// A hub that exists but is not on a stage doesn't count as shown.
bool isHubShown() { return Global::marketPlaceDynamic && Global::marketPlaceDynamic->stage; }

void drawHubAnew() {
    if (isHubShown()) Global::marketPlaceDynamic->createInterface();
}

void drawCasePageAnew() { CaseInfo::reset(); }

// Without the leading `::`, the name would mean this function itself, which takes only two
// arguments.
void openCasePage(const Text& caseID, const Ref<Display>& from) { ::openCasePage(caseID, from, Visit::look); }

void showFoundStories(const std::vector<Ref<Case>>& stories, const Text& searchedText) {
    if (!isHubShown()) return;
    const auto& hub = *Global::marketPlaceDynamic;
    // The store is tried first, and the library only if the store isn't displayed. If neither is,
    // the found stories are dropped.
    if (auto store = as<StoreInterface>(hub.getCurrentInterfaceDisplayed("store")))
        store->getCustomCasesAndRedraw(stories, searchedText);
    else if (auto library = as<LibraryInterface>(hub.getCurrentInterfaceDisplayed("library")))
        library->getCustomCasesAndRedraw(stories, searchedText);
}

} // namespace Upstairs
