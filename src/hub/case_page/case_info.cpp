/*
 * Runs a story's page: draws the book with its two halves, works out what the player may do with
 * the story, and leads from Play through the choice of a revision to the saved plays and the
 * sleuths. `build` must come first, because the other steps read the story that it stores. The
 * page describes `currentCaseToDisplay`, while `storyInUse` is the revision to be played; they
 * differ once another revision is chosen. `view` holds the callback that draws the current step
 * again when the stage changes its size. It is empty for the first view, so a step that should
 * outlast such a change sets it after `backToCaseInfoClicked` has emptied it.
 */
#include "hub/case_page/case_info.h"

#include "case/model/case_permissions.h"
#include "case/model/time_period.h"
#include "commerce/shop_state.h"
#include "core/global.h"
#include "core/report.h"
#include "hub/case_page/case_version_display.h"
#include "hub/case_page/saved_plays.h"
#include "hub/case_page/sleuth_choice.h"
#include "hub/library_interface.h"
#include "hub/main_interface.h"
#include "sleuths/screens/career/sleuth_career_view.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/image_hover.h"
#include "ui/services/manage_message_box.h"

using namespace PageUI;

CaseInfo::CaseInfo() = default;
CaseInfo::~CaseInfo() = default;

void CaseInfo::build(const Ref<CurrentCase>& story, bool skipsToSleuthSelect) {
    name = "caseInfo";
    currentCaseToDisplay = storyInUse = story;
    // Going straight to Play needs a starting location, and a story that is free or paid for;
    // otherwise the wish is dropped and the first view appears. This must be settled before
    // `resize`, which acts on it.
    skipToSleuthSelect = skipsToSleuthSelect && canBegin() && (isFree() || story->hasPaidForCurrentCase());
    resize();
    ShopState::checkForChanges();
}

void CaseInfo::MarketPlaceModuleResize(double, double) {
    // Copy the callback first, because `backToCaseInfoClicked` empties `view`.
    const Callback shown = view;
    hideTooltip();
    backToCaseInfoClicked();
    shown();
    // Puts the waiting layer on again, so that it lies above what has just been drawn.
    setWaiting(isWaiting);
}

// Draws the page from the start: everything on it goes, open windows included, and the current
// step is forgotten. `MarketPlaceModuleResize` is the one that keeps the step.
void CaseInfo::resize() {
    removeChildren();
    view = {};
    ManageMessageBox::removeMessageBoxFromStage();
    initPlaceholderSprites();
    skipToSleuthSelect ? playCaseClicked() : initContent();
    setWaiting(isWaiting);
}

// Finds the open page by the name that `build` gave it. If none is open, nothing happens.
void CaseInfo::reset() {
    if (auto page = as<CaseInfo>(Global::stage->childNamed("caseInfo"))) page->resize();
}

void CaseInfo::initPlaceholderSprites() {
    const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
    // The book and the halves are replaced one by one, because other children of the page may have
    // to stay. The fixed places 0 to 2 below put the new ones underneath those.
    for (const char* part : {"book", "left", "right"}) removeChildNamed(part);
    clearDrawing();
    drawRect({0, 0, width, height}, {.fill = StoreUI::BACKDROP}); // covers the hub, so that it gets no clicks
    auto book = packaged("The_Menu_Book_3.jpg", width, height);
    book->name = "book";
    // The halves mirror each other: on a stage 1000 wide, the left one reaches from 55 to 465 and
    // the right one from 535 to 945.
    leftHalf = make<PageHalf>(Rect{0.055 * width, 0.07 * height, 0.41 * width, 0.85 * height});
    leftHalf->name = "left";
    rightHalf = make<PageHalf>(Rect{0.535 * width, 0.07 * height, 0.41 * width, 0.85 * height});
    rightHalf->name = "right";
    addChildAt(book, 0);
    addChildAt(leftHalf, 1);
    addChildAt(rightHalf, 2);
}

void CaseInfo::initContent() {
    guarded(CLASS, "createButtons", [&] { createButtons(); });
    guarded(CLASS, "setupText", [&] { setupText(); });
    hideTooltip();
}

void CaseInfo::backToCaseInfoClicked() {
    view = {};
    initPlaceholderSprites();
    initContent();
}

void CaseInfo::overlayClicked() {
    // Taking the page off the stage can release the last reference to it, so this one keeps it
    // alive until the method ends.
    const Ref<CaseInfo> kept(this);
    hideTooltip();
    removeFromParent();
    CursorControl::resetCursorToDefault();
    const auto& hub = Global::marketPlaceDynamic;
    if (!hub) return;
    if (auto library = as<LibraryInterface>(hub->getCurrentInterfaceDisplayed("library")))
        library->redrawRefreshLibrary();
    hub->createInterface(); // also updates the number on the cart icon
}

// Can be called again with the same value: the old layer is removed first, so there are never two.
void CaseInfo::setWaiting(bool waits) {
    isWaiting = waits;
    removeChildNamed("pleaseWait");
    if (isWaiting) addChild(StoreUI::waitLayer());
}

// --- pop-ups ---

void CaseInfo::showPopUp(const Text& popUpName, const Text& text) {
    constexpr double WIDTH = 320;
    hideTooltip();
    auto font = StoreUI::font(TextLibrary::NORMAL, HeaderButton::descTextColour);
    const Text lines = font->wrapText(text, WIDTH);
    const Rect box = font->getTextBoundaries(lines).grown(GAP);
    auto popUp = make<Display>();
    popUp->name = popUpName;
    // The pop-up must not catch the pointer. Otherwise it could cause a "leave" at the icon below
    // and close itself, and it would keep clicks from the page.
    popUp->mouseEnabled = popUp->mouseChildren = false;
    StoreUI::drawPanel(popUp, {0, 0, box.width, box.height});
    font->print(popUp, lines, GAP, GAP);
    const Point pointer = Global::stage->pointerPlace();
    // Opens to the left of the pointer and is kept on the stage. With the pointer at 580 on a
    // stage 600 high, a box of 100 starts at 500. A box higher than the stage starts at 0, so that
    // its beginning can be read.
    popUp->moveTo(std::round(std::max(0.0, pointer.x - box.width - GAP)),
                  std::round(std::max(0.0, std::min(pointer.y, Global::stage->stageHeight - box.height))));
    Global::stage->addChild(popUp);
}

void CaseInfo::popUpTapped(const Text& text) {
    constexpr auto POP_UP = "mobileTooltip";
    // While the pop-up is open, a tap on the icon doesn't open another. The click handler that was
    // added to the page takes the open one away.
    if (Global::stage->childNamed(POP_UP)) return;
    showPopUp(POP_UP, text);
    on("click", {Global::stage->childNamed(POP_UP), &Display::removeFromParent});
}

// Pop-ups are children of the stage and not of the page, so they would outlast a redrawn or closed
// page. Steps that change the page call this for that reason.
void CaseInfo::hideTooltip() {
    for (const char* popUp : {"tooltip", "mobileTooltip"}) Global::stage->removeChildNamed(popUp);
}

// --- rights ---

bool CaseInfo::isFree() const {
    // An empty cost doesn't make a story free. Without this check, a missing price could count as
    // 0.
    const Text& cost = currentCaseToDisplay->CaseClass->Cost;
    return !cost.empty() && numberOf(cost) == 0;
}

bool CaseInfo::mayPlay() const {
    // A right to the story counts at any permission level, but rights to its city or time period
    // don't count here. `mayChooseRevision` treats both differently.
    return isFree() || std::ranges::any_of(CasePermissions::CasePermissionsArray, [&](const auto& right) {
               if (right->DataType == CasePermissions::IS_ADMIN) return right->dataID == "0";
               return right->DataType == CasePermissions::IS_CASE &&
                      right->dataID == currentCaseToDisplay->CaseClass->sourceCaseID;
           });
}

// Returns whether the story has a starting location. Without one, no play can begin. A draft with mistakes
// may have none.
bool CaseInfo::canBegin() const { return currentCaseToDisplay->CaseClass->startingLocationID.isSet(); }

bool CaseInfo::mayChooseRevision() const {
    const CurrentCase& story = *currentCaseToDisplay;
    return std::ranges::any_of(CasePermissions::CasePermissionsArray, [&](const auto& right) {
        const int level = right->permissionLevelID;
        switch (right->DataType) {
        // A right to the story itself needs one of these three levels, so a player who may merely
        // play it doesn't get the list. Rights to the city or the time period count at any level.
        case CasePermissions::IS_CASE:
            return right->dataID == story.CaseClass->sourceCaseID &&
                   (level == CasePermissions::LEVEL_CREATOR || level == CasePermissions::LEVEL_AUTHOR ||
                    level == CasePermissions::LEVEL_REVIEWER);
        case CasePermissions::IS_CITY:
            return right->dataID == story.CaseClass->CityID;
        case CasePermissions::IS_TIMEPERIOD:
            return story.TimeperiodClass && right->dataID == story.TimeperiodClass->Id;
        default:
            return right->DataType == CasePermissions::IS_ADMIN;
        }
    });
}

// --- Play ---

void CaseInfo::playCaseClicked() {
    guarded(CLASS, "playCaseClicked", [&] {
        hideTooltip();
        // There may be no cover yet: it is missing if the page skipped its first view, and its
        // buttons are missing until the picture has arrived.
        if (auto buttons =
                cover && cover->sheet ? cover->sheet->childNamed("coverButtons") : Ref<Display>()) {
            as<ImageHover>(buttons)->closeWholePicture(); // or it would cover the saved games and the sleuths
            buttons->removeFromParent();
        }
        isDebugUser = isDebugUser || mayChooseRevision();
        const Case& story = *currentCaseToDisplay->CaseClass;
        // The list appears only if there is a real choice. Everyone else goes on with the revision
        // that the page describes.
        if (!isDebugUser || CaseVersionDisplay::revisionsOf(story).size() < 2)
            return grabRevisionSleuth(story);
        addChild(make<CaseVersionDisplay>(story, Callback{this, &CaseInfo::caseVersionOverlayClicked},
                                          Callback{this, &CaseInfo::grabRevisionSleuth}));
    });
}

// Runs when the player closes the list of revisions without a choice, or when the data of the chosen revision
// is missing. If the right half of the page is still empty, shows the page's first view.
void CaseInfo::caseVersionOverlayClicked() {
    if (rightHalf->children().empty()) backToCaseInfoClicked();
}

void CaseInfo::grabRevisionSleuth(const Case& revision) {
    // Compares with the revision used last, not with the one on the page. Choosing the same one
    // again therefore keeps the chosen sleuths. If the data is missing, `storyInUse` stays as it
    // was.
    if (revision.ID != storyInUse->CaseClass->ID) {
        auto story = CurrentCase::generateCurrentCaseData(revision.ID);
        if (!story) return caseVersionOverlayClicked();
        storyInUse = story;
        // Forget the chosen sleuths, because they were chosen for another revision of the story.
        sleuthChoice = nullptr;
    }
    if (!savedPlays) savedPlays = make<SavedPlays>(this);
    savedPlays->playClickedContinue();
}

void CaseInfo::chooseSleuthClicked() {
    guarded(CLASS, "chooseSleuthClicked", [&] {
        // Clears both halves and empties `view`, so it has to come before the sleuths are shown
        // and before `view` is set again.
        backToCaseInfoClicked();
        // The object is kept, so that drawing this step again after a change of the stage's size
        // uses the same one. `grabRevisionSleuth` drops it when the revision changes.
        if (!sleuthChoice) sleuthChoice = make<SleuthChoice>(this);
        sleuthChoice->show();
        view = {this, &CaseInfo::chooseSleuthClicked};
    });
}

void CaseInfo::showCareer() {
    if (!savedPlays || !savedPlays->continueGameSleuth) return;
    sleuthCareerOverlayClicked();
    // This local variable hides the page's member `view`. The member keeps its value, so a change
    // of the stage's size brings back the step below the career.
    auto view = make<SleuthCareerView>();
    view->name = "career";
    view->createCareerView(0, 0, Global::stage->stageWidth, Global::stage->stageHeight,
                           savedPlays->continueGameSleuth, {this, &CaseInfo::sleuthCareerOverlayClicked});
    addChild(view);
}
