/*
 * Builds the story's data from the id of its revision, asks the server for the story's sleuths,
 * and answers with a message box that has the story's name as its title.
 */
#include "hub/opencasepage.h"

#include "case/model/currentcase.h"
#include "sleuths/model/sleuthcalls.h"
#include "text/textids.h"
#include "ui/services/managemessagebox.h"

namespace {

void showCasePage(const Ref<Display>&, const Ref<CurrentCase>& story) {
    // later: hub (the page, in place of one that is open)
    ManageMessageBox::addMsgBoxToStage(story->CaseClass->Name, TextIDs::getText(TextIDs::FeatureComingSoon),
                                       {.width = 420, .height = 180});
}

} // namespace

void openCasePage(const Text& caseID, const Ref<Display>& from) {
    // Without data for this revision, nothing is requested or shown.
    if (auto story = CurrentCase::generateCurrentCaseData(caseID))
        make<SvrCaseSleuthInit>(story->CaseClass->sourceCaseID)->runServerCall({&showCasePage, from, story});
}
