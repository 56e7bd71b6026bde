// In a German game, everything is German except the texts of the stories.
#include "commerce/wishlist.h"
#include "sleuths/screens/office/sleuth_office.h"
#include "tests/rough/tour.h"
#include "tests/sleuths/screens/small_office.h"
#include "tests/support/german.h"
#include "text/language_translated_text.h"

#include <gtest/gtest.h>

namespace {

// Opens the screens that no control in the hub leads to.
void behindSideDoors(Tour& tour, Play& play) {
    // The tour doesn't come here by itself, so `onEachView` is called by hand and must be set
    // before. Each screen is removed again, so that the next reading doesn't include it.
    const auto look = [&](const Ref<Display>& opened) {
        play.stage->addChild(opened);
        play.pass(600);
        tour.onEachView();
        opened->removeFromParent();
    };
    look(make<Wishlist>());
    furnishAnOffice(play);
    look(make<SleuthOffice>(play.stage->stageWidth, play.stage->stageHeight));
    forgetTheOffice();
}

} // namespace

TEST(InGerman, EveryScreenIsGerman) {
    const PlayOptions plays[] = {
        {.languageID = "2", .begins = false},
        {.story = "two-on-the-stairs",
         .languageID = "2",
         .width = 900,
         .height = 500,
         .isPhone = true,
         .begins = false},
    };
    for (const PlayOptions& options : plays) {
        SCOPED_TRACE(options.story);
        Play play(options);
        Tour tour(play);
        // One set collects the texts of the hub, the side doors and the play, so a text that is on
        // many screens counts once.
        std::set<std::string> read;
        tour.onEachView = [&] { read.merge(textsOn(play.stage)); };
        tour.throughTheHub();
        behindSideDoors(tour, play);

        play.begin(false);
        // Waits until at least one loaded text has a voiceover.
        play.waitUntil([] {
            const auto& texts = LanguageTranslatedText::translatedTextDictionary;
            return std::any_of(texts.begin(), texts.end(),
                               [](const auto& text) { return text->voiceoverID.isSet(); });
        });
        // The story's own texts may be in another language, so they must be hidden before the tour
        // reads the play's screens into `read`.
        hideWordsOfStory();
        play.settle();
        tour.makeAllKnown();
        tour.throughThePlay();
        // Comparing with an empty text makes a failure show the English words that were found.
        EXPECT_EQ(englishAmong(read), "");
    }
}
