/*
 * The tests cover a control that splits a text into pages, turns them by click, key or swipe, and
 * can show the buttons of a voice that reads the text. `Pages` replaces one view by the next at
 * the same place and sends the page events to a `Reader`, whose log holds the direction and the
 * page number. `ReadText` registers a text and its sound, served by a local server, and clears
 * them away at its end. The control keeps the reader's place and the voice beyond a single view,
 * so it matters whether time passes between removing a view and showing the next.
 */
#include "ui/services/paged_text_control.h"

#include "case/state/media_library_file.h"
#include "core/user_dellbrine_settings.h"
#include "platform/fingertip.h"
#include "platform/sound.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/platform/local_server.h"
#include "tests/support/theme.h"
#include "tests/support/touch_areas.h"
#include "tests/support/wav.h"
#include "tests/support/words_on.h"
#include "text/language_translated_text.h"
#include "text/printed_text.h"
#include "text/text_library.h"
#include "ui/controls/horizontal_slider.h"
#include "ui/controls/text_link.h"
#include "ui/services/audio_controller.h"

namespace {

// The unit for the heights of the boxes, so that the tests don't depend on the measures of the
// font.
double lineHeight() { return TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE)->lineHeight(); }

class Reader : public Display {
public:
    // The page number is read during the event and is already the new one: "+2" means forward to
    // page 2.
    void turned(const Text& way, Event& event) {
        log += way + textOf(as<PagedTextControl>(event.target)->currentPageNum);
    }
    void opened() { log += "link"; }
    Text log = "";
};

// Shows one text after the other, 400 units wide. `reader` writes down how the player turns the pages.
struct Pages : Themed {
    Pages() { stage->addChild(reader); }
    void show(const std::string& text, double linesHigh, const PagesOptions& options = {},
              const Text& textID = "0") {
        // The old view leaves and the new one comes without any time between them. The control
        // takes this as a new layout, not as closing the text.
        if (view) view->removeFromParent();
        view = make<PagedTextControl>(textID, text, 400.0, linesHigh * lineHeight(), options);
        view->moveTo(100, 100);
        view->on("pageForward", {reader, &Reader::turned, "+"});
        view->on("pageBackward", {reader, &Reader::turned, "-"});
        stage->addChild(view);
        stage->setFocus(view);
    }
    // Turns forward until the last page stops it. Five presses are enough for texts of up to six
    // pages.
    int count() {
        for (int i = 0; i < 5; ++i) press(39);
        return view->currentPageNum;
    }
    Ref<PagedTextControl> view;
    Ref<Reader> reader = make<Reader>();
};

// Text 9, and a voice of `length` milliseconds that reads it.
struct ReadText {
    explicit ReadText(int length) {
        // Any path gets the same sound, so only its length matters.
        files.get("*", [length](const HttpRequest&, HttpResponse& response) { response.body = wav(length); });
        files.start();
        BaseServer::theFileBase = files.address;
        auto text = make<LanguageTranslatedText>();
        text->textID = "9";
        // The length is also the ID of the voice: `ReadText(8000)` can be played as "8000".
        text->voiceoverID = textOf(length);
        LanguageTranslatedText::addTranslatedTextToCollections(text);
        auto media = make<MediaLibraryFile>();
        media->soundFilePath = "/voice";
        media->soundMultiType = {AudioController::SOUND_VO};
        MediaLibraryFile::mediaDictionary.add(text->voiceoverID, media);
    }
    ~ReadText() {
        AudioController::StopSound("all");
        // Ends what lives as long as a play, such as the buttons of the voice, so the next test
        // creates its own.
        endLife(Life::play);
        LanguageTranslatedText::translatedTextDictionary.clear();
    }
    LocalServer files;
};

// Each line ends with a break, so the number of lines doesn't depend on the width of the box.
std::string lines(int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += "Line\n";
    return text;
}

const char* const STORY =
    "The last tram had left when <12,1>Inspector Marlowe</> came down the steps of the "
    "<3,2>Customs House</>, and nobody could say where the key had gone. Rain stood in the wheel ruts, and "
    "the lamp over the door swung, as it does when somebody has gone through and not cared to close it.\n\n"
    "\"You were here at ten,\" he said. The porter looked at the <7,3>brass key</>, then at the "
    "<8,5>fire at the warehouse</>, and last at his own hands. <9,6>Ash on the window sill</>, he thought; "
    "and he had swept it himself. ";

} // namespace

TEST(PagedText, APageHoldsOnlyWholeLines) {
    Pages game;
    // If a text needs several pages, a box for 10 lines holds 6 on each: 12 lines make 2 pages and
    // 13 make 3. A text that fits on one page has more room, so 8 lines still need only one. Half
    // a line more in height is enough for 7 lines on a page, and a box for 3 still shows one.
    struct {
        int lines;
        double linesHigh;
        int pages;
    } cases[] = {{12, 10, 2}, {13, 10, 3}, {14, 10.5, 2}, {3, 3, 3}, {6, 10, 1}, {8, 10, 1}, {0, 10, 1}};
    for (auto& c : cases) {
        // The empty lines at the end must not add a page.
        game.show(lines(c.lines) + "\n\n\n", c.linesHigh);
        // Even a text of one page doesn't count as read right after it has been shown, only once
        // `count()` has gone on to its end.
        EXPECT_FALSE(game.view->readConvo());
        EXPECT_EQ(game.count(), c.pages) << c.lines << " lines in a box for " << c.linesHigh;
        EXPECT_TRUE(game.view->readConvo() || c.lines == 0);
    }
    game.show("", 10);
    EXPECT_TRUE(game.view->children().empty());
}

TEST(PagedText, ClicksAndKeysTurnThePages) {
    Pages game;
    game.show("<12,1>Inspector</>\n" + lines(17), 10);
    // The first line and the 17 others make 18, which is 3 pages. `bottom` is one line above the
    // end of the box, and the clicks 10 above it meet the lower corners.
    const double bottom = 100 + 9 * lineHeight();
    game.click({400, 200});
    game.click({110, bottom - 10});
    game.click({495, 105});
    game.click({490, bottom - 10});
    game.press(40);
    game.press(38);
    game.click({105, 105});
    game.press(37);
    EXPECT_EQ(game.reader->log, "+2-1+2+3+3-2-1-1") << "the event is sent even if there is no further page";
    game.reader->log = "";
    // The text begins one line below the top, so 1.5 lines is the middle of the first line, where
    // the link is. The next click is halfway between the sides, at 300 of 100 to 500.
    game.click({120, 100 + 1.5 * lineHeight()});
    game.click({300, 200});
    EXPECT_EQ(game.reader->log, "") << "neither a link nor the middle turns the page";
}

TEST(PagedText, ASwipeTurnsThePageInItsDirection) {
    Pages game;
    Fingertip::isTouch = true;
    game.show(lines(18), 10);
    const Point onText{300, 200}, onArrow{490, 90 + 9 * lineHeight()};
    for (const Point start : {onText, onArrow}) {
        // To the left and up go forward, to the right and down go back. The order leads from page
        // 1 to 3 and back again, so the second start finds the same page as the first.
        for (const Point way : {Point{-100, 20}, {20, -100}, {100, 20}, {-20, 100}})
            game.drag(start, {start.x + way.x, start.y + way.y});
        // The log is emptied for the next start. A swipe that begins on the arrow must turn one
        // page, not a second one for the arrow itself.
        EXPECT_EQ(std::exchange(game.reader->log, ""), "+2+3-2-1");
    }
}

TEST(PagedText, ALinkOpensRightAfterAClickThatHasMissedIt) {
    Pages game;
    game.show("<12,1>Inspector</>", 10);
    const auto link = all<TextLink>(game.view).at(0);
    link->on("click", {game.reader, &Reader::opened});
    const Rect& box = link->measured();
    const Point edge = link->toStage({box.right(), box.y + box.height / 2});
    // This click is 4 units beyond the right edge of the link, the next one 2 units within it. The
    // log must hold "link" alone, so the click that missed has turned no page either.
    game.click({edge.x + 4, edge.y});
    pressAndRelease(*game.stage, {edge.x - 2, edge.y});
    EXPECT_EQ(game.reader->log, "link");
}

TEST(PagedText, TheFoldedCornerIsLargeEnoughForAFingerBelowACloseButton) {
    Pages game;
    Fingertip::isTouch = true;
    game.show(lines(18), 10);
    auto close = make<Display>();
    // The button ends at y 95, just 5 units above the box, and covers the range of its right
    // corner. The two areas compete for the finger there.
    close->drawRect({475, 63, 32, 32}, {.fill = 0});
    close->on("click", {game.reader, &Display::moveToTop});
    game.stage->addChild(close);
    TouchAreas().check(game);
}

TEST(PagedText, OpensOnTheWantedPageOrElseOnTheFirst) {
    Pages game;
    // Page 9 of 3 is not cut down to the last page: a number outside 1 to 3 opens the first.
    for (auto [wanted, shown] : {std::pair(3, 3), {9, 1}, {0, 1}, {-2, 1}}) {
        game.show(lines(18), 10, {.pageToOpen = wanted});
        EXPECT_EQ(game.view->currentPageNum, shown) << wanted;
    }
    game.show(lines(3), 10);
    // With a single page a click has nothing to turn and sends no event, while the key below still
    // sends one.
    game.click({400, 200});
    EXPECT_EQ(game.reader->log, "");
    game.press(39);
    EXPECT_EQ(game.reader->log, "+1");
}

TEST(PagedText, StaysAtTheReadersPlaceWhenItIsLaidOutAgain) {
    Pages pages;
    pages.show(lines(13), 10);
    pages.press(39);
    pages.press(39);
    for (auto [linesHigh, page] : {std::pair(10, 3), {7, 5}, {9, 3}, {30, 1}, {10, 3}}) {
        pages.show(lines(13), linesHigh);
        EXPECT_EQ(pages.view->currentPageNum, page)
            << "the page of the last line, in a box for " << linesHigh << " lines";
    }
    pages.view->removeFromParent();
    // Time passes without a new view, which makes this a closed text whose place is forgotten.
    pages.pass(1);
    pages.show(lines(13), 10);
    EXPECT_EQ(pages.view->currentPageNum, 1) << "a text that is opened again begins at its first page";

    Global::sleuthToPlayAs = make<SleuthInstance>();
    bool isTurned = false;
    // The name is put into the text, so the printed words differ each time. It still has to count
    // as the same text.
    for (const char* name : {"Jo", "Maximiliane", "Jo"}) {
        Global::sleuthToPlayAs->sleuthFirstName = name;
        pages.show("|lt;FIRSTNAME|gt;\n" + lines(12), 10);
        // Only the first round turns the page. The others have to find page 2 by themselves.
        if (!std::exchange(isTurned, true)) pages.press(39);
        EXPECT_EQ(pages.view->currentPageNum, 2) << name;
    }
    Global::sleuthToPlayAs = nullptr;
}

TEST(PagedText, AFewWordsBeginAtTheTopUnlessTheyAppearOnTheirOwn) {
    Pages pages;
    // Looks the words up anew on each call, because `show()` replaces the view.
    const auto words = [&] { return all<PrintedText>(pages.view).at(0); };
    pages.show("The end.", 12);
    // One empty line is left above the text.
    EXPECT_EQ(words()->toStage({0, 0}).y, 100 + lineHeight());
    EXPECT_LE(words()->measured().height, lineHeight());

    pages.show("The end.", 12, {.enlargesFewWords = true});
    const Rect paper = pages.view->measured();
    EXPECT_NEAR(middleOnStage(words()).x, 100 + paper.width / 2, 2);
    EXPECT_NEAR(middleOnStage(words()).y, 100 + paper.height / 2, 10);
    EXPECT_GT(words()->measured().height, lineHeight());
}

TEST(PagedText, LargeTextNeedsMorePages) {
    Pages game;
    game.show(lines(12), 10);
    EXPECT_EQ(game.count(), 2);
    Global::currentUserSettings->largeText = 1;
    game.show(lines(12), 10);
    // The same 12 lines no longer fit on two pages, so a page holds fewer than the 6 lines of
    // normal size.
    EXPECT_EQ(game.count(), 3);
}

TEST(PagedText, LargeTextIsSmallerInABoxWhereOnlyOneLineWouldFit) {
    Pages game;
    Global::currentUserSettings->largeText = 1;
    // The setting is on in both cases. In the box for 5 lines it gives way to the normal size, and
    // from 6 lines on it is followed.
    for (const auto& [linesHigh, isLarge] : {std::pair(5, false), {6, true}}) {
        game.show(lines(12), linesHigh);
        EXPECT_EQ(all<PrintedText>(game.view).at(0)->measured().height > lineHeight(), isLarge) << linesHigh;
    }
}

TEST(PagedText, EachPageHasWordsHoweverLowTheBoxIs) {
    Pages game;
    for (const int isLarge : {0, 1}) {
        Global::currentUserSettings->largeText = isLarge;
        for (int linesHigh = 2; linesHigh < 12; ++linesHigh) {
            // The runs of empty lines are longer than a page of a low box, and one of them lies
            // within a link. None of them may become a page of its own.
            game.show("One\n\nTwo\n\n\n\n\n<7,3>Three\n\n\n\nFour</>\n" + lines(9), linesHigh);
            // Ends when the key no longer leads to a higher page number, so the last page is
            // checked too.
            for (int page = 0; page < game.view->currentPageNum; game.press(39)) {
                page = game.view->currentPageNum;
                EXPECT_NE(wordsOn(game.view->children().front()), "")
                    << "on page " << page << " of a box for " << linesHigh << " lines";
            }
        }
    }
}

TEST(PagedText, AVoiceReadsTheTextAndCanBePaused) {
    Pages game;
    ReadText nine(8000);
    game.show(lines(12), 10, {}, "9");
    EXPECT_EQ(game.count(), 3) << "the buttons of the voice take the space of a line";
    game.pass(0);
    ASSERT_EQ(SoundChannel::playing().size(), 1u);
    // The voice advances only with this clock, so the slider must show 4000 ms exactly.
    game.pass(4000);
    game.press(37);
    auto progress = as<HorizontalSlider>(game.find("playVOSprite")->parent->children().back());
    EXPECT_EQ(progress->value(), 4000) << "the voice goes on while the pages are turned";
    game.click("pauseVOSprite");
    EXPECT_TRUE(SoundChannel::playing().empty());

    // The same text is laid out again. Its voice stays where it was paused.
    game.show(lines(12), 10, {}, "9");
    game.pass(0);
    EXPECT_TRUE(SoundChannel::playing().empty());
    // The new view has taken over the very same slider instead of creating another.
    EXPECT_TRUE(game.view->contains(progress.get()));
    game.click("playVOSprite");
    ASSERT_EQ(SoundChannel::playing().size(), 1u);
    EXPECT_EQ(SoundChannel::playing()[0]->position(), 4000);
    auto before = game.view;
    // Makes `show()` forget the old view, which therefore stays on the stage. The buttons must go
    // although their text is still there.
    game.view = nullptr;
    game.show(lines(12), 10);
    EXPECT_FALSE(progress->stage) << "a text without a voice removes the buttons";
    EXPECT_TRUE(before->stage);
}

TEST(PagedText, TheVoiceEndsWhenItsTextIsClosed) {
    Pages game;
    ReadText nine(8000);
    const auto readAloud = [&] {
        game.show(lines(3), 10, {}, "9");
        AudioController::repeatVoiceOver();
        game.pass(0);
        EXPECT_EQ(SoundChannel::playing().size(), 1u);
    };
    readAloud();
    game.show(lines(4), 10);
    // The voice is checked only after the clock has run, since a view that is removed may be
    // followed by one with the same text.
    game.pass(0);
    EXPECT_TRUE(SoundChannel::playing().empty()) << "another text has replaced the first";

    readAloud();
    game.view->removeFromParent();
    // The ID is that of the voice of text 9. The script asks for it before the clock runs, so the
    // voice is no longer tied to the removed text.
    AudioController::playSound("8000", false);
    game.pass(0);
    EXPECT_EQ(SoundChannel::playing().size(), 1u) << "a voice that a script plays goes on without the text";
}

TEST(PagedText, TheButtonsOfTheVoiceFollowTheThemeOfTheStory) {
    Pages game;
    // Show a text without a voice before the theme changes. It must not create the buttons of the voice yet:
    // they are created only once in a play, and would keep the pictures of the old theme.
    game.show(lines(3), 10);
    auto& theme = *Global::UIController;
    // Gives both buttons the same picture, which tells the changed theme from the old one. It must
    // happen before text 9 first shows the buttons.
    theme.playButtonImage = theme.replayButtonImage;
    ReadText nine(8000);
    game.show(lines(3), 10, {}, "9");
    auto pictureOn = [&](const char* button) {
        return as<Picture>(game.find(button)->children().front())->bitmap;
    };
    EXPECT_EQ(pictureOn("playVOSprite"), pictureOn("replayVOSprite"));
}

TEST(Gallery, PagedTexts) {
    Themed game;
    game.stage->drawRect({0, 0, 1280, 800}, {.fill = 0x3A2E22});
    std::string text;
    for (int i = 0; i < 4; ++i) text += STORY;
    auto add = [&](double x, double y, const Text& shown, double width, double height, int page,
                   double opacity, const Text& textID = "0") {
        auto view = make<PagedTextControl>(textID, shown, width, height, PagesOptions{page, opacity});
        view->moveTo(x, y);
        game.stage->addChild(view);
    };
    add(40, 40, text, 560, 400, 2, 0);
    add(640, 40, text, 300, 340, 1, 0.5);
    add(980, 40, "One page, and no more.", 240, 200, 1, 0);
    add(40, 480, text, 200, 280, 3, 0);
    ReadText nine(30000);
    add(300, 480, text, 400, 280, 1, 0, "9");
    // A third of the 30 seconds has been read, so the slider stands away from both ends.
    game.pass(10000);
    // The first text reaches to (600, 440), so the pointer rests near its lower right corner.
    game.stage->pointerMoved({590, 390});
    game.checkPicture("pagedtexts");

    // The views are built anew, because those on the stage were made with the old theme.
    Global::UIController = make<UIThemeController>();
    game.stage->removeChildren();
    add(40, 40, text, 400, 280, 2, 0, "9");
    game.checkPicture("pagedtexts-without-theme");
}
