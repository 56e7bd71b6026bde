/*
 * Lets the player pick one sleuth or a party on the right half of the page, then starts a play
 * with them. show() collects the sleuths, and initChooseSleuth() redraws the half from the state
 * kept here: the open page of tiles, the current sleuth and the party. Arrows and party tiles
 * change that state and redraw everything, while a tile for a single sleuth only replaces the
 * description. Play starts a chain of callbacks: first the play is created, then its sleuths, then
 * the game opens. If either of the first two steps fails, creationFailed() ends the waiting and
 * shows a message.
 */
#include "hub/case_page/sleuth_choice.h"

#include "case/model/case_sleuth.h"
#include "case/state/case_instance_calls.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/utility_functions.h"
#include "hub/case_page/case_info.h"
#include "hub/store_interface.h"
#include "hub/texts.h"
#include "sleuths/model/manage_sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/store/form_message.h"

using namespace PageUI;

namespace {

// Sorts the sleuths into those of this story, whose ownerUserID is the story's ID, and those that
// belong to no story. Sleuths of other stories are in neither list. With 2 provided and 3 own, "1"
// gives the 2 provided, "0" gives all 5 with the provided ones first, and any other value gives
// none. With "1" and nothing provided, the own ones step in.
std::vector<Ref<Sleuth>> offeredFor(const Case& story) {
    std::vector<Ref<Sleuth>> provided, own;
    for (const auto& sleuth : Sleuth::SleuthDictionary) {
        if (sleuth->caseSleuth && sleuth->ownerUserID == story.ID) provided.push_back(sleuth);
        if (!sleuth->caseSleuth) own.push_back(sleuth);
    }
    if (story.hasOverrideSleuths == "1") return provided.empty() ? own : provided;
    if (story.hasOverrideSleuths != "0") return {};
    provided.insert(provided.end(), own.begin(), own.end());
    return provided;
}

// A sleuth without an entry in CaseSleuthDictionary only has to be active. One with an entry must
// also be unlocked and marked as Starting.
bool isPlayable(const Ref<Sleuth>& sleuth) {
    auto terms = CaseSleuth::CaseSleuthDictionary.find(sleuth->sleuthID);
    return sleuth->sleuthActiveStatus && !(terms && (terms->IsLocked || !terms->Starting));
}

// Gets the loaded portrait as its last argument, after the holder and the box that addPortrait()
// bound when it asked for the picture.
void fitPortrait(const Ref<Display>& holder, const Rect& box, const Ref<LoadedPicture>& portrait) {
    holder->addChild(UtilityFunctions::placeImage(portrait, box));
}

void addPortrait(const Ref<Display>& holder, const Ref<Sleuth>& sleuth, const Rect& box) {
    holder->drawRect(box, {.fill = 0xFFFFFF, .line = PALE_INK, .lineOpacity = 0.4});
    // The white margin grows with the portrait: 3 for a width of 100, 7 for 200.
    AsyncAssetLoader::fastLoadAsset(Sleuth::getSleuthPortrait(sleuth), box.width, box.height,
                                    {&fitPortrait, holder, box.grown(-std::round(box.width / 30))});
}

} // namespace

void SleuthChoice::build(CaseInfo* owner) { page = owner; }

// A count below 1 is taken as 1, which means the choice of a single sleuth. The maximum is taken
// before the cast, because a negative number would become a huge size_t.
size_t SleuthChoice::partySize() const {
    return size_t(std::max(1, page->storyInUse->CaseClass->numOfPlayerSleuths));
}

bool SleuthChoice::isInParty(const Ref<Sleuth>& sleuth) const {
    return std::find(sleuthsChosen.begin(), sleuthsChosen.end(), sleuth) != sleuthsChosen.end();
}

void SleuthChoice::show() {
    // sleuthArray keeps the sleuths who can't be chosen, because sleuthsOfNewPlay() may still add
    // them to a party.
    sleuthArray = playableSleuths = offeredFor(*page->storyInUse->CaseClass);
    std::erase_if(playableSleuths, std::not_fn(isPlayable));
    initChooseSleuth();
}

void SleuthChoice::initChooseSleuth() {
    const Ref<PageHalf>& half = page->rightHalf;
    half->empty();
    const Text prompt = isParty()
                            ? TextIDs::filled(TextIDs::MakeAParty, {{"count", textOf(int(partySize()))}})
                            : TextIDs::getText(TextIDs::ChooseYourSleuth);
    const double top = printCentredLines(
        half, ink(half->isSmall() ? TextLibrary::LARGE : TextLibrary::XLARGE), prompt + ":", half->box);
    // This has to come before the rest: it fills tiles and sets belowTiles, which the message, the
    // description and the party panel use.
    addTiles(top + (half->isSmall() ? GAP : 2 * GAP));
    half->addBackButton({page.get(), &CaseInfo::backToCaseInfoClicked});
    if (tiles.empty())
        printCentredLines(half, ink(TextLibrary::NORMAL),
                          TextIDs::getText(TextIDs::NoSleuths) + ", " +
                              TextIDs::getText(TextIDs::PleaseCreateOne) + "....",
                          belowTiles);
    if (isParty()) return showParty();
    half->addPlayButton("play", TextIDs::Play, {this, &SleuthChoice::buttonClickSleuth});
    if (tiles.empty()) return;
    // After a turn of the page the current sleuth may not be among the tiles. Then the first
    // tile's sleuth becomes the current one, so that the description and Play match a tile on
    // show.
    const bool isOnShow =
        std::ranges::any_of(tiles, [&](const auto& tile) { return tile->currentSleuth == currentSleuth; });
    showSleuthInfo(isOnShow ? currentSleuth : tiles.front()->currentSleuth);
}

// Adds one page of tiles with sleuths. The grid always has the size of the fullest page, so that nothing
// moves when the player turns to another page.
void SleuthChoice::addTiles(double top) {
    constexpr double ARROW_ROOM = 44;
    const Ref<PageHalf>& half = page->rightHalf;
    const size_t count = playableSleuths.size();
    const double side = half->isSmall() ? 50 : 100, step = side + GAP;
    // Measured by all sleuths, not by those on the open page: with 8 sleuths the grid is three
    // tiles wide and two rows high, even on the second page, which has only 2 tiles.
    const double width = double(std::min(count, COLUMNS)) * step - GAP;
    const Rect grid{std::round((half->box.width - width) / 2), top, width,
                    (count > COLUMNS ? 2 : 1) * step - GAP};
    tiles.clear();
    for (size_t at = 0; at < MAX_CHARACTER_DISPLAY && sleuthIndex + at < count; ++at) {
        const auto& sleuth = playableSleuths[sleuthIndex + at];
        // Whether a click joins or leaves is fixed when the tile is made. The tiles must therefore
        // be made anew after each change of the party, which selectPartySleuth() does by
        // redrawing.
        auto tile = make<SleuthSelect>(
            sleuth,
            isParty() ? Callback{this, &SleuthChoice::selectPartySleuth, sleuth, !isInParty(sleuth)}
                      : Callback{this, &SleuthChoice::showSleuthInfo, sleuth},
            side);
        const size_t row = at / COLUMNS, column = at % COLUMNS;
        tile->moveTo(grid.x + double(column) * step, grid.y + double(row) * step);
        half->addChild(tiles.emplace_back(tile));
    }
    // An arrow appears only if there is a page on its side, and turnPage() relies on that. With 8
    // sleuths, index 0 has only the right arrow (6 < 8) and index 6 only the left one.
    if (sleuthIndex > 0) addArrow("leftArrow", grid.x - ARROW_ROOM, grid, -1);
    if (sleuthIndex + MAX_CHARACTER_DISPLAY < count) addArrow("rightArrow", grid.right(), grid, 1);
    const double gap = half->isSmall() ? 1.2 * GAP : 2 * GAP;
    drawRule(half, 0, half->box.width, grid.bottom() + gap);
    // Starts two gaps below the grid, with the rule halfway, and ends one gap above the bottom
    // row, hence the three gaps.
    belowTiles = {0, grid.bottom() + 2 * gap, half->box.width, half->bottomRow() - grid.bottom() - 3 * gap};
}

void SleuthChoice::addArrow(const char* arrowName, double x, const Rect& grid, int step) {
    auto arrow = make<Display>();
    arrow->name = arrowName;
    // The width has to equal ARROW_ROOM in addTiles(), so that the left arrow ends where the grid
    // begins.
    const Rect box{0, 0, 44, grid.height};
    arrow->drawRect(box, UNSEEN); // makes the arrow large enough for a finger
    arrow->addChild(packagedIn(arrow->name + ".png", box.grown(-6)));
    arrow->moveTo(x, grid.y);
    makeClickable(arrow, {this, &SleuthChoice::turnPage, step});
    page->rightHalf->addChild(arrow);
}

void SleuthChoice::turnPage(int step) {
    page->hideTooltip();
    // For step -1 the product wraps around as an unsigned number, and the sum wraps back: from 6
    // it gives 0.
    sleuthIndex += size_t(step) * MAX_CHARACTER_DISPLAY;
    initChooseSleuth();
}

// --- one sleuth ---

void SleuthChoice::showSleuthInfo(const Ref<Sleuth>& sleuth) {
    const Ref<PageHalf>& half = page->rightHalf;
    page->hideTooltip();
    // Showing a sleuth also chooses it: this is the one whom Play will use.
    currentSleuth = sleuth;
    for (const auto& tile : tiles) tile->toggle(tile->currentSleuth == sleuth);

    // A click on a tile gets here without a redraw of the half, so the earlier description has to
    // go first.
    half->removeChildNamed("bio");
    auto bio = make<Display>();
    bio->name = "bio";
    bio->moveTo(belowTiles.x, belowTiles.y);
    // The portrait leaves 90 or 130 for the text below it, within limits. On a large half, a
    // height of 300 gives 170, and 400 gives 200 instead of 270.
    const double side = std::round(
        std::clamp(belowTiles.height - (half->isSmall() ? 90 : 130), 60.0, half->isSmall() ? 120.0 : 200.0));
    addPortrait(bio, sleuth, {0, 0, side, side});
    auto font = ink(TextLibrary::LARGE);
    const Text name = font->wrapText(TextIDs::getText(TextIDs::Name) + ": " + sleuth->sleuthName,
                                     belowTiles.width - side - 2 * GAP);
    font->print(bio, name, side + 2 * GAP, std::round((side - font->getTextBoundaries(name).height) / 2));
    addDescription(bio, sleuth->sleuthDescription, {0, side + GAP, belowTiles.width, 0});
    half->addChild(bio);
}

void SleuthChoice::addDescription(const Ref<Display>& bio, const Text& description, const Rect& box) {
    constexpr size_t MOST = 100;
    if (description.empty()) return;
    // A text of exactly 100 units is still shown whole. Only a cut one can be clicked, which opens
    // the full description.
    const bool isCut = unitLength(description) > MOST;
    auto words = make<Display>();
    words->name = "sleuthDescription";
    ink(page->rightHalf->isSmall() ? TextLibrary::SMALL : TextLibrary::NORMAL)
        ->printWithWrap(words,
                        isCut ? cut(description, 0, MOST) + "...\n\n" +
                                    TextIDs::getText(TextIDs::ClickToSeeDescription)
                              : description,
                        0, 0, box.width);
    words->moveTo(box.x, box.y);
    bio->addChild(words);
    if (!isCut) return;
    makeClickable(words, {page.get(), &CaseInfo::popUpTapped, description});
}

// --- a party ---

void SleuthChoice::selectPartySleuth(const Ref<Sleuth>& sleuth, bool joins) {
    // When the party is full, a click on another sleuth does nothing until a member has left.
    if (joins && sleuthsChosen.size() == partySize()) return;
    // The cast to void gives both branches the same type, because push_back() returns nothing and
    // std::erase() returns a count.
    joins ? sleuthsChosen.push_back(sleuth) : void(std::erase(sleuthsChosen, sleuth));
    // This may be a sleuth who has just left. But then the party is too small for Play, and the
    // click that fills it again makes a member the current sleuth.
    currentSleuth = sleuth;
    initChooseSleuth();
}

void SleuthChoice::showParty() {
    constexpr size_t IN_A_COLUMN = 4;
    const Ref<PageHalf>& half = page->rightHalf;
    for (const auto& tile : tiles) tile->toggle(isInParty(tile->currentSleuth));
    half->removeChildNamed("play");
    if (sleuthsChosen.size() == partySize())
        half->addPlayButton("play", TextIDs::Play, {this, &SleuthChoice::buttonClickSleuth});

    half->removeChildNamed("partyBackground");
    auto panel = make<Display>();
    panel->name = "partyBackground";
    panel->moveTo(belowTiles.x, belowTiles.y);
    // Rounds up: a party of 4 needs one column, a party of 6 needs (6 + 3) / 4 = 2.
    const size_t columns = (partySize() + IN_A_COLUMN - 1) / IN_A_COLUMN;
    const double width = belowTiles.width / double(columns);
    // Uses the full size of the party, not the members so far, so rows keep their height while it
    // fills. In a height of 300, a party of 4 gets rows of 75, and a party of 2 gets 90 instead of
    // 150.
    const double height =
        std::floor(std::min(90.0, belowTiles.height / double(std::min(partySize(), IN_A_COLUMN))));
    auto font = ink(columns > 1 ? TextLibrary::NORMAL : TextLibrary::LARGE);
    for (size_t at = 0; at < sleuthsChosen.size(); ++at) {
        const auto& member = sleuthsChosen[at];
        // Members fill a column from the top before the next begins: the sixth, at index 5, is in
        // column 1, row 1.
        const size_t column = at / IN_A_COLUMN, row = at % IN_A_COLUMN;
        const Rect box = Rect{double(column) * width, double(row) * height, width, height}.grown(-2);
        addPortrait(panel, member, {box.x, box.y, box.height, box.height});
        const Text name = shortened(member->sleuthFirstName + " " + member->sleuthLastName, font,
                                    box.width - box.height - GAP);
        font->print(panel, name, box.x + box.height + GAP,
                    std::round(box.y + (box.height - font->lineHeight()) / 2));
    }
    half->addChild(panel);
}

// --- the new play ---

// Returns the sleuths who take part in the new play: the chosen sleuth, or the chosen party. If the story has
// `allowPartySleuths`, its other sleuths join the party too, even if they can't be chosen.
std::vector<Ref<Sleuth>> SleuthChoice::sleuthsOfNewPlay() const {
    if (!isParty()) return {currentSleuth};
    auto sleuths = sleuthsChosen;
    // Only sleuths with an entry in CaseSleuthDictionary join here, so the player's other sleuths
    // stay out. The play can thus have more sleuths than partySize().
    if (page->storyInUse->CaseClass->allowPartySleuths)
        for (const auto& sleuth : sleuthArray)
            if (!isInParty(sleuth) && CaseSleuth::CaseSleuthDictionary.has(sleuth->sleuthID))
                sleuths.push_back(sleuth);
    return sleuths;
}

// Creates a play for the sleuths who are chosen now. The callback gets these sleuths, because the choice may
// change if the page is redrawn before the server answers.
void SleuthChoice::buttonClickSleuth() {
    if (!currentSleuth) return;
    page->hideTooltip();
    // The page waits from here on; creationFailed() ends that if a step fails.
    page->setWaiting(true);
    auto call = make<CreateCaseInstance>(page->storyInUse->CaseClass->ID, currentSleuth->sleuthID);
    call->whenLost = {this, &SleuthChoice::creationFailed};
    call->runServerCall(
        {this, &SleuthChoice::createSleuthInstance, sleuthsOfNewPlay(), currentSleuth->sleuthID});
}

void SleuthChoice::createSleuthInstance(const std::vector<Ref<Sleuth>>& sleuths, const Text& mainSleuthID,
                                        Answer& answer) {
    // Success is judged by Global::currentCaseInstance, which must hold a number above 0.
    // Otherwise the answer goes on as the refusal, so that its reason can be shown.
    if (!(leadingInteger(Global::currentCaseInstance) > 0)) return creationFailed(&answer);
    ManageSleuthInstance::createNewGame(page->storyInUse, sleuths, mainSleuthID,
                                        {this, &SleuthChoice::finishedSleuthCreate},
                                        {this, &SleuthChoice::creationFailed});
}

// With no answer to take a reason from, refusal is null and the general message is shown.
void SleuthChoice::creationFailed(Answer* refusal) {
    page->setWaiting(false);
    FormMessage::show(TextIDs::getText(TextIDs::Sorry),
                      refusal ? FormMessage::reasonOf(*refusal, TextIDs::PlayNotCreated)
                              : TextIDs::getText(TextIDs::PlayNotCreated),
                      460, 200);
}

void SleuthChoice::finishedSleuthCreate() {
    // The member page is only a weak reference, and storyInUse is still read after
    // overlayClicked(), so this keeps the page alive until the end.
    const Ref<CaseInfo> kept = page;
    page->overlayClicked();
    // Global::sleuthToPlayAs must be set by now, since it is dereferenced here.
    make<SvrSleuthInstanceUpdate>(*Global::sleuthToPlayAs, true)->runServerCall();
    Global::isNewCase = true;
    Global::playedSessionScript = false;
    Global::caseInPlay = page->storyInUse;
    StoreInterface::goToMainGame(Global::caseInPlay);
}
