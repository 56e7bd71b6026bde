#include "hub/open_case_page.h"

#include "case/model/current_case.h"
#include "core/global.h"
#include "sleuths/model/sleuth_calls.h"
#include "text/text_ids.h"
#include "ui/services/manage_message_box.h"

namespace {

void showCasePage(const Ref<Display>&, const Ref<CurrentCase>& story, Visit visit) {
    if (visit != Visit::look) Global::caseToLoad = "";
    // later: hub (the page, in place of one that is open; for a play it goes on to the choice of a sleuth,
    // and the author's tip opens over it)
    ManageMessageBox::removeMessageBoxFromStage(); // of a double click
    ManageMessageBox::addMsgBoxToStage(story->CaseClass->Name, TextIDs::getText(TextIDs::FeatureComingSoon),
                                       {.width = 420, .height = 180});
}

} // namespace

void openCasePage(const Text& caseID, const Ref<Display>& from, Visit visit) {
    if (auto story = CurrentCase::generateCurrentCaseData(caseID))
        make<SvrCaseSleuthInit>(story->CaseClass->sourceCaseID)
            ->runServerCall({&showCasePage, from, story, visit});
}
