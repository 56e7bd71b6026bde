#include "ui/services/paged_text_control.h"

#include "case/state/media_library_file.h"
#include "platform/fingertip.h"
#include "platform/stage.h"
#include "platform/timer.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/language_translated_text.h"
#include "text/reading_size.h"
#include "ui/controls/button.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/horizontal_slider.h"
#include "ui/controls/text_link.h"
#include "ui/services/audio_controller.h"
#include "ui/services/texts.h"
#include "ui/theme/ui_theme_controller.h"

#include <map>
#include <span>

namespace {

constexpr double BUTTON_SIZE = 32;

// Returns the size of the folded corners, which the player clicks to turn the pages. They are larger on a
// touch screen, but still end above the first line of text.
double flapSize() { return Fingertip::isTouch ? 24 : 20; }

Ref<TextFont> printFont(unsigned size) {
    return TextLibrary::request(TextLibrary::MAINFONT, size, 0, 0, 0, 220);
}

using Theme = UIThemeController;

struct PictureButton {
    const char* name;
    const char* sign; // text on the button if its picture couldn't be loaded
    Text Theme::*picture;
    Text Theme::*hoverPicture;
    TextID toolTip;
    unsigned toolTipPosition;

    Ref<Button> with(const Callback& onClick) const {
        const auto& theme = *Global::UIController;
        ButtonData data;
        data.ButtonText = "";
        data.ButtonSizeWidth = data.ButtonSizeHeight = BUTTON_SIZE;
        data.ButtonInactiveAndDefaultPicName = theme.*picture;
        data.ButtonActivePicName = theme.*hoverPicture;
        data.toolTipData.ToolTipText = TextIDs::getText(toolTip);
        data.toolTipData.ToolTipPosition = toolTipPosition;
        data.ButtonOnClick = onClick;
        auto button = make<Button>(data);
        if (button->children().empty()) {
            data.ButtonText = sign;
            button = make<Button>(data);
        }
        button->name = name;
        return button;
    }
};

constexpr PictureButton PREVIOUS{"leftTipSprite",           "<",
                                 &Theme::leftButton,        &Theme::leftButtonActive,
                                 TextIDs::GotoPreviousPage, ToolTipData::RIGHT};
constexpr PictureButton NEXT{"rightTipSprite",      ">",
                             &Theme::rightButton,   &Theme::rightButtonActive,
                             TextIDs::GotoNextPage, ToolTipData::LEFT};
constexpr PictureButton PLAY{"playVOSprite",          ">",
                             &Theme::playButtonImage, &Theme::playButtonImageActive,
                             TextIDs::PlayVO,         ToolTipData::TOP};
constexpr PictureButton PAUSE{"pauseVOSprite",          "II",
                              &Theme::pauseButtonImage, &Theme::pauseButtonImageActive,
                              TextIDs::PauseVO,         ToolTipData::TOP};
constexpr PictureButton REPLAY{"replayVOSprite",          "<<",
                               &Theme::replayButtonImage, &Theme::replayButtonImageActive,
                               TextIDs::ReplayVO,         ToolTipData::TOP};

// Returns the fill of a page. If neither the current nor the built-in theme sets one, the page is pale like
// paper, because its letters are black.
Paint pagePaint() {
    constexpr auto ELEMENT = "pagedSprite";
    const auto& theme = *Global::UIController;
    if (!theme.currentProperties.contains(ELEMENT) && !theme.defaultProperties.contains(ELEMENT))
        return {.fill = 0xFDF8EA};
    return {.fill = int(theme.pageBkgdColour), .opacity = theme.pageBkgdOpacity};
}

// The buttons and the progress bar for a voice that reads a text aloud. All texts share them. The three
// buttons are in the same place, and AudioController shows only one of them at a time.
struct VoiceControls {
    Ref<Display> all;
    Ref<Button> play, pause, replay;
    Ref<HorizontalSlider> progress;
};
OfPlay<VoiceControls> voice;

void makeVoiceControls() {
    if (voice.all) return;
    voice = VoiceControls{make<Display>(), PLAY.with({&AudioController::playVoiceOver}),
                          PAUSE.with({&AudioController::pauseVoiceOver}),
                          REPLAY.with({&AudioController::repeatVoiceOver}), make<HorizontalSlider>()};
    for (const auto& button : {voice.play, voice.pause, voice.replay}) voice.all->addChild(button);
    AudioController::setVoiceControls(voice.play, voice.pause, voice.replay, voice.progress);
}

struct Lines {
    std::vector<Text> words;
    // For each line, how many bytes of the text come before it. Line breaks aren't counted, so the number for
    // a word stays the same if the text is wrapped differently.
    std::vector<size_t> places;
};

Lines linesOf(const Text& text, unsigned size, double width) {
    Lines lines{split(printFont(size)->wrapTextWithIgnoreTags(text, width), '\n'), {}};
    auto& [words, places] = lines;
    for (size_t place = 0; const Text& line : words) {
        places.push_back(place);
        place += line.str().size();
    }
    TextFont::fixMultiLineTextEntities(words);
    while (!words.empty() && words.back().empty()) words.pop_back();
    return lines;
}

Ref<Display> pageOf(std::span<const Text> lines, unsigned size) {
    const auto font = printFont(size);
    auto page = make<Display>();
    for (double y = 0; const Text& line : lines) {
        font->printWithTextEntities(page, line, 0, y);
        y += font->lineHeight();
    }
    return page;
}

// Where the player was in a text that has just left the screen. If the screen was only redrawn, the text
// appears again at once, and opens at the same place.
//
// If the sleuth's name in the text has changed in the meantime, the other words have moved. The text then
// opens at about the same page.
struct LastPlace {
    Text words;   // the text as it was shown, with the sleuth's name in it
    size_t place; // how far the player had read the text, as a number for PagedTextControl::goTo
    int page;     // the number of the page that was shown, counted from 1
};
// Where the player was in each text that has just left the screen. The key is the text that was passed to
// `build`. If it has a placeholder for the sleuth's name, such as "|lt;FIRSTNAME|gt;", the key stays the same
// when the name changes.
OfPlay<std::map<Text, LastPlace>> lastPlaces;

// The control whose text a recorded voice reads aloud, or has read aloud last.
OfPlay<Weak<PagedTextControl>> readAloud;

// Runs a moment after a text has left the screen. If the screen was only redrawn, the text is open again by
// then.
//
// Stops the voice if the text that it reads aloud isn't on the screen any more. Also clears `lastPlaces`,
// which is only needed to open a redrawn text at the page where the player was.
void forgetRemovedTexts() {
    lastPlaces.clear();
    if (!readAloud || !readAloud->stage) AudioController::stopReading();
}

} // namespace

int PagedTextControl::spareHeight() { return printFont(TextLibrary::LARGE)->lineHeight(); }

void PagedTextControl::build(const Text& textID, const Text& text, double width, double height,
                             const PagesOptions& options) {
    lineHeight = spareHeight();
    Control::build(0, 0, width, height - lineHeight);
    currentPageNum = options.pageToOpen;
    if (text.empty()) return;
    givenText = text;
    words = Global::sleuthToPlayAs ? LanguageTranslatedText::withNames(text) : text;
    startVoice(textID, options.isConversationText);
    drawBox(options.opacity);
    cutIntoPages(options);
    if (pageCount() > 1) addPaging();
    on("removedFromStage", {this, &PagedTextControl::rememberPlace});
    const auto last = lastPlaces.find(text);
    if (last == lastPlaces.end() || options.pageToOpen != 1 || pages.empty()) return showPage();
    const auto& [itsWords, place, page] = last->second;
    goTo(itsWords == words ? place : pageStarts[size_t(std::min(page, pageCount()) - 1)]);
}

void PagedTextControl::startVoice(const Text& textID, bool isConversationText) {
    const Text mediaID = LanguageTranslatedText::getVoiceoverByTextID(textID);
    hasVoice = bool(MediaLibraryFile::getMediaByID(mediaID));
    if (!hasVoice) {
        if (voice.all) voice.all->removeFromParent();
        return;
    }
    makeVoiceControls();
    readAloud = this;
    AudioController::soundRequest(mediaID, false, isConversationText);
    AudioController::VOSlider_Reset();
}

// Draws the page's background twice, one over the other. So the background is at least as opaque as
// `overrideOpacity`, and at least as opaque as the theme wants it.
void PagedTextControl::drawBox(double overrideOpacity) {
    const Rect box{0, 0, controlWidth, controlHeight};
    Paint paper = pagePaint();
    pageArea->drawRect(box,
                       {.fill = paper.fill, .opacity = overrideOpacity ? overrideOpacity : paper.opacity});
    paper.line = 0x666666;
    paper.lineOpacity = 0.4;
    pageArea->drawRect(box, paper);
    pageArea->on("click", {this, &PagedTextControl::pageClicked});
    addChild(pageArea);
}

void PagedTextControl::cutIntoPages(const PagesOptions& options) {
    constexpr double TEXT_WIDTH = 0.98 * 0.98, LEAST_MARGIN = 10;
    const double margin = std::max(LEAST_MARGIN, (1 - TEXT_WIDTH) / 2 * controlWidth);
    const double room = controlWidth - 2 * margin, height = controlHeight - (hasVoice ? BUTTON_SIZE : 0);
    unsigned size = readingSize();
    auto lines = linesOf(words, size, room);

    // Centre a few words that appear on their own, and enlarge them if there is room. All other texts begin
    // at the top, where the player finds the first line at once.
    const auto isShort = [&](const Lines& wrapped, unsigned inSize) {
        return double(wrapped.words.size()) * printFont(inSize)->lineHeight() <= height / 2;
    };
    if (options.enlargesFewWords && !lines.words.empty() && isShort(lines, size)) {
        if (auto larger = linesOf(words, TextLibrary::XLARGE, room); isShort(larger, TextLibrary::XLARGE))
            lines = std::move(larger), size = TextLibrary::XLARGE;
        pageStarts = {0};
        auto page = pages.emplace_back(pageOf(lines.words, size));
        return page->moveTo(std::round((controlWidth - page->measured().right()) / 2),
                            std::round((height - page->measured().bottom()) / 2));
    }

    // A text that fits on one page needs no counter and no buttons, so it can also use the space for them.
    const auto needed = [&] { return double(lines.words.size()) * printFont(size)->lineHeight(); };
    const auto fitsOnOnePage = [&] { return needed() + LEAST_MARGIN <= height; };
    const auto linesOnPage = [&] {
        const double otherParts = (hasVoice ? 3 : 2) * lineHeight; // the margins, the counter and the buttons
        const double left = (controlHeight - otherParts) / printFont(size)->lineHeight();
        return size_t(std::max(1, int(std::ceil(left)) - 1));
    };
    // If the box is so low that each page would have only one line of large text, use the normal size.
    if (!fitsOnOnePage() && linesOnPage() == 1) {
        size = TextLibrary::LARGE;
        lines = linesOf(words, size, room);
    }
    if (!lines.words.empty() && fitsOnOnePage()) {
        pageStarts = {0};
        return pages.emplace_back(pageOf(lines.words, size))
            ->moveTo(margin, std::min<double>(lineHeight, std::round((height - needed()) / 2)));
    }

    const std::span all(lines.words);
    const size_t most = linesOnPage();
    for (size_t i = 0; i < all.size(); i += most) {
        auto page = pageOf(all.subspan(i, std::min(most, all.size() - i)), size);
        if (page->width() == 0) continue; // there are only empty lines between two paragraphs
        page->moveTo(margin, lineHeight);
        pages.push_back(page);
        pageStarts.push_back(lines.places[i]);
    }
}

// --- the reader's place ---

int PagedTextControl::pageAt(size_t somewhere) const {
    return int(std::ranges::upper_bound(pageStarts, somewhere) - pageStarts.begin());
}

void PagedTextControl::goTo(size_t newPlace) {
    openedAt = newPlace;
    currentPageNum = pageAt(newPlace);
    showPage();
}

// Returns the start of the shown page. But if `goTo` has opened this page, returns the exact place that was
// passed to `goTo`.
//
// If this function always returned the start of the page, the text would go back a little each time the
// window's size changes, because the pages then begin at other places.
size_t PagedTextControl::place() const {
    const bool isTurned = !pages.empty() && pageAt(openedAt) != currentPageNum;
    return isTurned ? pageStarts[size_t(currentPageNum - 1)] : openedAt;
}

void PagedTextControl::rememberPlace() {
    lastPlaces[givenText] = {words, place(), currentPageNum};
    after(0, {&forgetRemovedTexts});
}

void PagedTextControl::addPaging() {
    counter->mouseEnabled = counter->mouseChildren = false;
    addChild(counter);
    previousCorner = pagingCorner(false, PREVIOUS.with({this, &PagedTextControl::previousPage}));
    nextCorner = pagingCorner(true, NEXT.with({this, &PagedTextControl::nextPage}));
    on("swipeForward", {this, &PagedTextControl::nextPage});
    on("swipeBack", {this, &PagedTextControl::previousPage});
    on("move", {this, &PagedTextControl::updateCursor});
    showCursorOver(Ref<Display>(this), "default");
}

// Returns the controls that turn the pages in one direction: a folded corner at the top, and a button at the
// bottom of the same side.
Ref<Display> PagedTextControl::pagingCorner(bool isRight, const Ref<Button>& button) {
    const double size = flapSize();
    auto flap = make<Display>();
    Paint underside = pagePaint();
    underside.line = 0x000000;
    flap->drawRect({0, 0, size, size}, underside);
    flap->drawPolygon({{0, 0}, {0, size}, {size, 0}}, {.fill = int(Global::UIController->pageSpriteColour),
                                                       .opacity = Global::UIController->pageSpriteOpacity});
    flap->setScale(isRight ? -1 : 1, 1);
    flap->moveTo(isRight ? controlWidth : 0, 0);
    flap->on("click", isRight ? Callback(this, &PagedTextControl::nextPage)
                              : Callback(this, &PagedTextControl::previousPage));
    button->moveTo(isRight ? controlWidth - BUTTON_SIZE : 0, controlHeight - BUTTON_SIZE);
    auto corner = make<Display>();
    corner->addChild(flap);
    corner->addChild(button);
    return corner;
}

void PagedTextControl::showPage() {
    if (currentPageNum < 1 || currentPageNum > pageCount()) currentPageNum = 1;
    pageArea->removeChildren();
    if (hasVoice) placeVoiceControls();
    if (pages.empty()) return;
    pageArea->addChild(pages[size_t(currentPageNum - 1)]);
    if (pageCount() == 1) return;
    printCounter();
    // The first page has no corner for turning back, and the last page has none for turning forward.
    for (const auto& [corner, lastPage] : {std::pair(previousCorner, 1), {nextCorner, pageCount()}})
        currentPageNum == lastPage ? corner->removeFromParent() : addChild(corner);
}

// Moves the buttons and the progress bar for the voice from the previous text to this one, because all texts
// share them.
void PagedTextControl::placeVoiceControls() {
    const double width = std::min(250.0, controlWidth - 2 * BUTTON_SIZE);
    voice.all->moveTo((controlWidth - width) / 2, controlHeight - BUTTON_SIZE);
    voice.progress->setupSlider(voice.all, BUTTON_SIZE,
                                (BUTTON_SIZE - HorizontalSlider::scrollbarHeight()) / 2, width - BUTTON_SIZE,
                                voice.progress->value(), voice.progress->total());
    voice.progress->setVisible(true);
    addChild(voice.all);
}

void PagedTextControl::printCounter() {
    counter->removeChildren();
    Text place = TextIDs::getText(TextIDs::Page) + ": " + textOf(currentPageNum) + "/" + textOf(pageCount());
    const double height = 1.02 * lineHeight;
    counter->moveTo(0, controlHeight - height - (hasVoice ? BUTTON_SIZE : 0));
    printFont(TextLibrary::SMALL)->printCentered(counter, place, controlWidth, height);
}

// --- turning the pages ---

void PagedTextControl::previousPage() {
    currentPageNum = std::max(currentPageNum - 1, 1);
    send("pageBackward");
    showPage();
}

void PagedTextControl::nextPage() {
    currentPageNum = std::min(currentPageNum + 1, pageCount());
    if (currentPageNum == pageCount()) isLastPageReached = true;
    send("pageForward");
    showPage();
}

void PagedTextControl::pageClicked(PointerEvent& event) {
    if (as<TextLink>(event.target)) return; // the link opens something itself
    const int before = currentPageNum;
    const double place = pageCount() > 1 ? fromMiddle(event) : 0;
    if (place < 0) previousPage();
    if (place > 0) nextPage();
    if (currentPageNum == before) stage->forgetClick();
}

void PagedTextControl::onKeyDown(KeyEvent& event) {
    if (event.keyCode == Key::LEFT || event.keyCode == Key::UP) previousPage();
    if (event.keyCode == Key::RIGHT || event.keyCode == Key::DOWN) nextPage();
}

void PagedTextControl::updateCursor(PointerEvent& event) {
    if (voice.all && voice.all->contains(event.target.get())) return; // the buttons set their own cursor
    if (as<TextLink>(event.target)) return CursorControl::changeCursorType("button");
    double place = fromMiddle(event);
    if (place < 0) CursorControl::changeCursorType(currentPageNum == 1 ? "default" : "left");
    if (place > 0) CursorControl::changeCursorType(currentPageNum == pageCount() ? "default" : "right");
}
