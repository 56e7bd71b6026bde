#include "sleuths/screens/career/sleuth_case_history.h"

#include "case/model/case.h"
#include "core/utility_functions.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/language_translated_text.h"
#include "ui/store/scrolled_area.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

// Returns the story of an entry in a career. If the game doesn't know this story, returns an empty one,
// without a name or a picture.
Ref<Case> storyOf(const Ref<SleuthHistory>& row) {
    auto story = row ? Case::CaseDictionary.find(row->playedCase) : nullptr;
    return story ? story : make<Case>();
}

unsigned placeInCareer(const Ref<SleuthHistory>& row) {
    const double number = leadingInteger(row->careerCase);
    return number > 0 ? unsigned(std::min(number, 1e9)) : 0;
}

void addOverlay(Display& screen, double width, double height) {
    auto layer = put(screen, dimLayer(width, height, 0.3), 0, 0);
    layer->on("click", {layer, &Display::removeFromParent});
}

} // namespace

void SleuthCareerCaseDisplay::build(double width, double height, const Ref<SleuthHistory>& spine) {
    playedCase = spine;
    name = EnglishToRomanNumeral::englishToRoman(placeInCareer(spine));
    const auto story = storyOf(spine);
    const double side = 0.9 * width, x = 0.05 * width;
    addChild(plate(width, height));
    putInMiddle(*this, printed(name, white(TextLibrary::LARGE)), {0, 0.05 * height, width, 0.15 * height});
    auto picture =
        put(*this, stretchedPicture(story->Graphic, side, side), x, 0.275 * height + 10 - side / 2);
    put(*this, printed(story->Name, white(TextLibrary::SMALL), 0.99 * side), x,
        std::max(0.35 * height + 20, bottomOf(picture) + 4));
}

void SleuthCareerCaseView::build(double width, double height, bool needsOverlay,
                                 const Ref<SleuthHistory>& row) {
    name = "caseView";
    if (needsOverlay) addOverlay(*this, width, height);
    const double frameWidth = needsOverlay ? 0.9 * width : width,
                 frameHeight = needsOverlay ? 0.9 * height : height;
    auto frame = putInMiddle(*this, plate(frameWidth, frameHeight), {0, 0, width, height});
    // Don't let the picture become so large that the buttons beside it overlap the pad, which shows the text
    // of the ending. These buttons are 1.5 times as wide as the picture.
    const double side = std::min(0.9 * frameHeight, (0.52 * frameWidth - 17) / 2.5),
                 y = (frameHeight - side) / 2;
    auto picture = put(*frame, plate(side, side), 0.01 * frameWidth, y);
    put(*picture, stretchedPicture(storyOf(row)->Graphic, side - 4, side - 4), 2, 2);
    pad = put(*frame, plate(0.47 * frameWidth, 0.96 * frameHeight - 4, 1), 0.53 * frameWidth - 7,
              0.02 * frameHeight + 2);
    pad->name = "pad";
    if (!row || row->sleuthID == "-1") return;
    const std::pair<TextID, Text> buttons[] = {
        {TextIDs::History, LanguageTranslatedText::getTextByID(row->result)},
        {TextIDs::CaseResult, ""},
        {TextIDs::CaseReward, ""},
        {TextIDs::ShareResults, ""}};
    for (int i = 0; const auto& [label, text] : buttons)
        put(*frame, dialogButton(label, 1.5 * side, side / 4, {this, &SleuthCareerCaseView::write, text}),
            rightOf(picture) + 5, y + i++ * side / 4);
}

void SleuthCareerCaseView::write(const Text& text) {
    pad->removeChildren();
    auto page = make<ScrolledArea>(pad->measured().grown(-1), 3, false);
    page->addRow(printed(text, white(TextLibrary::NORMAL), page->rowWidth()));
    pad->addChild(page);
}

void SleuthCaseHistory::build(const Ref<SleuthInstance>& sleuth, double width, double height,
                              double dispWinHeight, bool needsOverlay) {
    if (needsOverlay) addOverlay(*this, width, height);
    const double shelfWidth = std::round(needsOverlay ? 0.7 * width : width),
                 shelfHeight = std::round(0.75 * height);
    // Without a dim layer behind it, the shelf is at the top. With a dim layer, the shelf is in the middle of
    // the layer, or higher if there is too little space below it for the details of the chosen story.
    const double y = needsOverlay ? std::clamp(height - dispWinHeight, 0.0, (height - shelfHeight) / 2) : 0;
    auto shelf = putInMiddle(*this, plate(shelfWidth, shelfHeight), {0, y, width, 0});
    populateSleuthHistory(shelf, sleuth->sleuthId);
    viewArea = {shelf->x(), y + shelfHeight - 2, shelfWidth, dispWinHeight - shelfHeight + 2};
    caseClick({});
}

void SleuthCaseHistory::populateSleuthHistory(const Ref<Display>& shelf, const Text& sleuthID) {
    constexpr double LEAST_SPINE = 90; // least width of a tile, so that the words of a title fit
    auto rows = SleuthHistory::sleuthHistoryDict.all();
    std::erase_if(rows, [&](const auto& row) { return row->sleuthID != sleuthID; });
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return placeInCareer(row); });
    const Rect box = shelf->measured();
    const double width = std::floor(std::max(LEAST_SPINE, 0.1 * box.width)), x = std::round(0.01 * box.width);
    auto tiles = put(*shelf, make<Display>(), x, std::round(0.02 * box.height));
    for (const auto& row : rows) {
        auto tile = put(*tiles, make<SleuthCareerCaseDisplay>(width, std::floor(0.9 * box.height), row),
                        std::floor(tiles->children().size() * 1.05 * width), 0);
        makeClickable(tile, {this, &SleuthCaseHistory::caseClick, row});
    }
    auto scrollbar = make<HorizontalScrollbar>(shelf, tiles, x, 0, box.width - 2 * x, 0.9 * box.height);
    scrollbar->setY(std::min(0.95 * box.height, box.height - HorizontalScrollbar::SCROLLBAR_HEIGHT - 3));
    scrollbar->setTotal(tiles->width());
    scrollbar->followWheel(shelf);
}

void SleuthCaseHistory::caseClick(const Ref<SleuthHistory>& row) {
    if (caseView) caseView->removeFromParent();
    caseView = put(*this, make<SleuthCareerCaseView>(viewArea.width, viewArea.height, false, row), viewArea.x,
                   viewArea.y);
}
