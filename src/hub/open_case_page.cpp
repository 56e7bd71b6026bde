/*
 * Opens a story's page in two steps: `openCasePage` builds the story's data and starts the request
 * for its sleuths, and `showCasePage` runs as its callback and puts the page on the stage.
 */
#include "hub/open_case_page.h"

#include "case/model/current_case.h"
#include "core/global.h"
#include "core/settings.h"
#include "hub/case_page/case_info.h"
#include "sleuths/model/sleuth_calls.h"
#include "ui/store/modal_request.h"

namespace {

void showCasePage(const Ref<CurrentCase>& story, Visit visit) {
    // The id has now served its purpose. A plain click on a story leaves it as it is.
    if (visit != Visit::look) Global::caseToLoad = "";
    Global::stage->removeChildNamed("caseInfo");
    auto page = make<CaseInfo>(story, visit == Visit::play);
    Global::stage->addChild(page);
    // Don't ask for a tip on the built-in server, because that server takes no money.
    if (visit == Visit::authorTip && !Settings::text("server").empty()) page->showAuthorTipScreen(true);
}

} // namespace

void openCasePage(const Text& caseID, const Ref<Display>& from, Visit visit) {
    if (auto story = CurrentCase::generateCurrentCaseData(caseID))
        ModalRequest::run(make<SvrCaseSleuthInit>(story->CaseClass->sourceCaseID),
                          {whileOnStage(from), &showCasePage, story, visit});
}
