#include "hub/case_page/saved_plays.h"

#include "analytics/analytic_data.h"
#include "case/catalogue/case_library_info.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/report.h"
#include "core/user_calls.h"
#include "core/utility_functions.h"
#include "hub/case_page/case_info.h"
#include "hub/case_page/question.h"
#include "hub/case_page/sleuth_tiles.h"
#include "hub/store_interface.h"
#include "hub/texts.h"
#include "sleuths/model/manage_sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/screens/texts.h"
#include "text/common_texts.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/store/form_message.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_window.h"

using namespace PageUI;

namespace {

// The saved plays that the open page offers. A play with several sleuths has a row for each of them.
auto& offered = SleuthInstance::availableSleuthInPlayDictionary;

void findSavedPlays(const Text& caseID) {
    offered.clear();
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary) {
        auto sleuth = Sleuth::getSleuthByID(row->sleuthId);
        if (!row->activeCase || row->caseId != caseID || !row->lastLoginDate.isSet()) continue;
        if (!sleuth || !sleuth->sleuthActiveStatus) continue;
        // Copy the sleuth's data into the row now. Some sleuths were still missing when the catalogue was
        // loaded: those that belong to a story are downloaded later, just before its page opens.
        row->copyFrom(*sleuth);
        row->activeSleuth = sleuth->sleuthActiveStatus;
        offered.add(row->sleuthInstanceId, row);
    }
}

// Returns the row of the play that was played last. If the play has several sleuths, this is usually the row
// of the sleuth who was played last. Empty if there are no saved plays.
Ref<SleuthInstance> lastPlayed() {
    if (offered.empty()) return {};
    auto last = std::ranges::max(
        offered, {}, [](const auto& row) { return UtilityFunctions::convertTime(row->lastLoginDate); });
    for (const auto& row : offered)
        if (row->caseInstanceId == last->caseInstanceId && row->sleuthId == row->currentCaseInstanceSleuth)
            last = row;
    return last;
}

// Returns whether the player can continue the play as this sleuth. Usually, the sleuth must be unlocked and
// not hidden. This isn't necessary if the sleuth was played last, or is the only one left in the play.
// Otherwise the player might not be able to continue the play at all.
bool canContinueAs(const SleuthInstance& row) {
    const auto isOfParty = [&](const auto& other) { return other->caseInstanceId == row.caseInstanceId; };
    return row.sleuthId == row.currentCaseInstanceSleuth || (row.isUnlocked && !row.isHidden) ||
           std::ranges::count_if(offered, isOfParty) == 1;
}

// Returns the names of the sleuths with whom the player can continue this play. The sleuth who was played
// last comes first. Empty if there is only one such sleuth.
Text partyNames(const SleuthInstance& row) {
    Text leader = "", others = "";
    int members = 0;
    for (const auto& member : offered) {
        if (member->caseInstanceId != row.caseInstanceId || !canContinueAs(*member)) continue;
        const Text name = member->sleuthFirstName + " " + member->sleuthLastName;
        member->sleuthId == row.currentCaseInstanceSleuth ? leader = name : others += ", " + name;
        ++members;
    }
    return members < 2 ? "" : leader.empty() ? cut(others, 2) : leader + others;
}

} // namespace

void SavedPlays::build(CaseInfo* owner) { page = owner; }

void SavedPlays::playClickedContinue() {
    guarded(CLASS, "playClickedContinue", [&] {
        findSavedPlays(page->storyInUse->CaseClass->ID);
        continueGameSleuth = lastPlayed();
        Global::playedSessionScript = false;
        if (continueGameSleuth && leadingInteger(continueGameSleuth->sleuthInstanceId) > 0)
            finishPlayGameButton();
        else
            page->chooseSleuthClicked();
    });
}

void SavedPlays::finishPlayGameButton() {
    page->initPlaceholderSprites();
    page->view = {this, &SavedPlays::finishPlayGameButton};
    PageHalf& half = *page->rightHalf;
    const struct {
        const char* name;
        TextID label;
        Callback onClick;
        bool isThere = true;
    } buttons[] = {
        {"newGame", TextIDs::NewGame, {page.get(), &CaseInfo::chooseSleuthClicked}},
        {"otherSavedGames",
         TextIDs::OtherSavedGames,
         {this, &SavedPlays::showOldSleuths},
         !otherRows().empty()},
        {"delete", TextIDs::DeleteSavedGame, {this, &SavedPlays::deletePlayState, false}},
        {"deleteAll", TextIDs::DeleteAllSavedGames, {this, &SavedPlays::deletePlayState, true}},
    };
    std::vector<Ref<Display>> column;
    for (const auto& [name, label, onClick, isThere] : buttons)
        if (isThere) column.push_back(half.button(name, TextIDs::getText(label), onClick));
    half.addColumn(column);
    half.addBackButton({page.get(), &CaseInfo::backToCaseInfoClicked});
    half.addPlayButton("continue", TextIDs::ContinueGame, {this, &SavedPlays::continuePlayState});
    drawCard();
}

void SavedPlays::drawCard() {
    const Ref<PageHalf>& half = page->leftHalf;
    const auto sleuth = Sleuth::getSleuthByID(continueGameSleuth->sleuthId);
    const double width = half->box.width, top = std::round(0.08 * half->box.height),
                 height = std::round(0.56 * half->box.height);
    half->addChild(make<ClippedPicture>(Sleuth::getSleuthPortrait(sleuth), Rect{0, top, width, height}, -4));
    double y = top + height + 2 * GAP;
    y += printCentredLines(half, ink(half->isSmall() ? TextLibrary::LARGE : TextLibrary::XLARGE),
                           sleuth->sleuthFirstName + " " + sleuth->sleuthLastName, {0, y, width, 0});
    drawRule(half, 0.2 * width, 0.6 * width, y + GAP);
    auto lineWith = [](const TextID& label, const Text& time) {
        return TextIDs::getText(label) + ": " +
               UtilityFunctions::formatStamp(TextIDs::DateAndTimeInFigures, time);
    };
    printCentredLines(half, ink(TextLibrary::NORMAL, PALE_INK),
                      lineWith(TextIDs::DateGameStarted, continueGameSleuth->datestarted) + "\n" +
                          lineWith(TextIDs::DateLastPlayed, continueGameSleuth->datelastlogin),
                      {0, y + 2 * GAP, width, 0});
}

void SavedPlays::continuePlayState() {
    guarded(CLASS, "continuePlayState", [&] {
        const Ref<CaseInfo> kept = page;
        const SleuthInstance& played = *continueGameSleuth;
        sendAnalytics(AnalyticsConstants::Dellbrine_Store_Play_Case,
                      page->currentCaseToDisplay->CaseClass->ID, "STOREplay");
        Registry<SleuthInstance> party;
        for (const auto& row : offered)
            if (row->caseInstanceId == played.caseInstanceId) party.add(row->sleuthId, row);
        ManageSleuthInstance::continuePlay(page->storyInUse, party.all(), played.sleuthId);
        if (!Global::sleuthToPlayAs) Global::sleuthToPlayAs = continueGameSleuth;
        if (played.sleuthId != played.currentCaseInstanceSleuth)
            make<SvrSleuthInstanceUpdate>(played, true)->runServerCall();
        make<UserGameLastPlayedUpdate>(played.caseId, played.sleuthId, played.caseInstanceId,
                                       Global::currentUserID)
            ->runServerCall();
        page->overlayClicked();
        StoreInterface::goToMainGame(page->storyInUse);
    });
}

// --- the other saved plays ---

std::vector<Ref<SleuthInstance>> SavedPlays::otherRows() const {
    auto rows = offered.all();
    std::erase_if(rows, [&](const auto& row) { return row == continueGameSleuth || !canContinueAs(*row); });
    return rows;
}

void SavedPlays::showOldSleuths() {
    constexpr double ROWS_IN_SIGHT = 5, ROW_GAP = 4, LEAST_ROW = 96;
    const double height = std::min(Global::stage->stageHeight - 2 * GAP, 660.0),
                 width = page->rightHalf->isSmall() ? 390 : 460;
    auto window = make<StoreWindow>(StoreWindow::Options{
        .width = width, .height = height, .title = TextIDs::getText(TextIDs::OtherSavedGames)});
    window->name = "savedGames";
    const Rect box = window->inside.grown(-GAP);
    auto list = make<ScrolledArea>(box, ROW_GAP, false);
    list->followWheel(window->panel);
    const double rowHeight =
        std::max(LEAST_ROW, std::floor((box.height - ROW_GAP) / ROWS_IN_SIGHT) - ROW_GAP);
    for (const auto& row : otherRows())
        list->addRow(make<SleuthToResume>(row, partyNames(*row), list->rowWidth(), rowHeight,
                                          Callback{this, &SavedPlays::resumeSleuthsCase, row}),
                     rowHeight);
    window->panel->addChild(list);
    page->addChild(window);
}

void SavedPlays::resumeSleuthsCase(const Ref<SleuthInstance>& row) {
    page->addChild(make<Question>(
        TextIDs::getText(TextIDs::WishContinueGameD) + "?", Question::Answer{TextIDs::Cancel},
        Question::Answer{TextIDs::ResumeCase, {this, &SavedPlays::confirmContinueGame, row}}, true));
}

void SavedPlays::confirmContinueGame(const Ref<SleuthInstance>& row) {
    Global::sleuthToPlayAs = continueGameSleuth = row;
    continuePlayState();
}

// --- deleting ---

void SavedPlays::deletePlayState(bool deletesAll) {
    Text words = deletesAll ? TextIDs::getText(TextIDs::DeleteAll)
                            : TextIDs::getText(TextIDs::SureDeleteSavedGameQ) + "?";
    // If several sleuths take part in the play, name them in the question, because the play is deleted for
    // all of them.
    if (const Text party = partyNames(*continueGameSleuth); !deletesAll && !party.empty())
        words += "\n" + TextIDs::getText(TextIDs::Party) + ": " + party;
    page->addChild(make<Question>(
        words, Question::Answer{TextIDs::Confirm, {this, &SavedPlays::confirmDelete, deletesAll}},
        Question::Answer{TextIDs::Cancel}, false));
}

// Deletes the saved play that is shown, or all saved plays that the page offers. Then downloads the list of
// saved plays again: even if an answer was lost, this list shows which plays are really deleted.
void SavedPlays::confirmDelete(bool deletesAll) {
    page->setWaiting(true);
    const auto rows = deletesAll ? offered.all() : std::vector{continueGameSleuth};
    deletesUnderWay = rows.size();
    for (const auto& row : rows) {
        CaseLibraryInfo::libraryInfoDict.remove(row->caseInstanceId);
        // Mark the play as deleted now, and don't wait for the new list of plays. That list may be lost, and
        // then the page would still offer the play.
        setPlayActive(row->caseInstanceId, false);
        make<SvrGameInstanceDelete>(row->caseInstanceId)
            ->runEitherWay({hold(this), &SavedPlays::deleteEnded, row->caseInstanceId});
    }
}

void SavedPlays::deleteEnded(const Text& caseInstanceID, Answer* answer) {
    if (!answer || answer->result() != 1) {
        setPlayActive(caseInstanceID, true);
        if (answer)
            refusal = FormMessage::reasonOf(*answer);
        else
            lost = FormMessage::noAnswer(true);
    }
    if (--deletesUnderWay > 0) return;
    sendAnalytics(AnalyticsConstants::Dellbrine_Store_Restart_Case, 0.0, "STOREdel");
    make<SvrSleuthInstanceInit>()->runEitherWay({hold(this), &SavedPlays::reconcileSleuthInstanceData});
    // If the answer to a deletion was lost, let the player go on now, and don't wait for the new list of
    // saved plays. The connection may be broken, and then this list won't arrive for a long time either.
    if (lost.isSet()) endWaiting();
}

void SavedPlays::reconcileSleuthInstanceData() {
    ManageSleuthInstance::addDataToSleuthInstanceCollection();
    if (!page || !page->stage || deletesUnderWay > 0) return;
    if (page->childNamed("pleaseWait")) return endWaiting();
    // The player has deleted a play, but the server's answer was lost. So the page still shows the play,
    // although the server may have deleted it. By now, the game has asked the server for the current list of
    // saved plays. Redraw the page, so that the play disappears if it isn't in this list any more. But never
    // redraw the page while a question or the list of revisions is open.
    const bool isOnShow = page->view == Callback{this, &SavedPlays::finishPlayGameButton};
    if (isOnShow && !page->childNamed("question") && !page->childNamed("caseVersions")) playClickedContinue();
}

void SavedPlays::endWaiting() {
    if (!page || !page->stage) return;
    page->setWaiting(false);
    // For an author, the page can open with a list of the story's versions. If `CaseInfo::reset` has redrawn
    // the page while the player waited, this list may be open now. Close it, because it would cover what is
    // shown next.
    page->removeChildNamed("caseVersions");
    playClickedContinue();
    if (const Text why = std::exchange(refusal, {}); why.isSet()) FormMessage::failed(why);
    if (const Text why = std::exchange(lost, {}); why.isSet()) FormMessage::show("", why);
}
