/*
 * Tests how dates, times and notices are filled into forms that differ by language, here English
 * ("1") and German ("2"). The forms come with the login texts, so a test switches the language by
 * running that server call, and then formats the same values again. The last test gives the server
 * a much shorter list, to show which texts the game can supply itself.
 */
#include "text/filled_text.h"

#include "core/global.h"
#include "play/texts.h"
#include "tests/support/game.h"
#include "text/language_calls.h"
#include "text/texts.h"
#include "text/time_of_day.h"

#include <gtest/gtest.h>

namespace {

// The language is a global value that outlives the game. Without the reset, the tests that follow
// would begin in the language that was used last.
class GameInLanguage : public Game {
public:
    GameInLanguage() { load(); }
    ~GameInLanguage() { Global::switchLanguageID = "1"; }
    // Callers read texts directly afterwards, so the answer must have been handled before this
    // returns.
    void switchTo(const char* language) {
        Global::switchLanguageID = language;
        make<SvrLoginLanguageTranslatedTextInit>()->runServerCall();
        pass(0);
    }
};

// Fills the form for a full date. Parts given as `{}` are unset, and the form drops them with the
// signs that belong to them: without weekday, year and minute, English gives "May 4 9AM". `hour12`
// and `hour` get the same value and the half of the day is AM, so this only suits hours from 1 to
// 11. Without an hour, the half is unset as well.
Text clock(const Text& weekday, const Text& day, const Text& year, const Text& hour, const Text& minute) {
    return TextIDs::filled(TextIDs::FullDate,
                           {{"weekday", weekday},
                            {"month", "May"},
                            {"day", day},
                            {"year", year},
                            {"hour12", hour},
                            {"hour", hour},
                            {"minute", minute},
                            {"half", hour.isSet() ? TextIDs::getText(TextIDs::AM) : hour}});
}

} // namespace

TEST(FilledText, DatesAndTimesFollowTheLanguage) {
    using namespace UtilityFunctions;
    constexpr auto STAMP = "2026-08-05 13:05:09";
    // `read` has the results in the order of the calls in the loop below, so a new call needs a
    // new text at the same place in both lists.
    const struct {
        const char* language;
        std::vector<Text> read;
    } cases[] = {
        {"1",
         {"Sun May 4 1926 9:05 AM", "Sun May ", "May 4 9AM", "1:05 PM", "12:30 AM", "2026-08-05",
          "2026-08-05 13:05:09", "August 05, 2026 1:05 PM", "never"}},
        {"2",
         {"Sun, 4. May 1926, 9:05 Uhr", "Sun May", "4. May, 9 Uhr", "13:05 Uhr", "0:30 Uhr", "05.08.2026",
          "05.08.2026, 13:05 Uhr", "5. August 2026, 13:05 Uhr", "never"}},
    };
    GameInLanguage game;
    for (const auto& [language, read] : cases) {
        game.switchTo(language);
        // The same values go into both languages, and the form chooses what it uses: 13:05 becomes
        // "1:05 PM" or "13:05 Uhr", and 0:30 becomes "12:30 AM" or "0:30 Uhr". Even the zero in
        // "August 05" depends on the form. A text that is no date, such as "never", comes back
        // unchanged.
        EXPECT_EQ((std::vector<Text>{clock("Sun", "4", "1926", "9", "05"), clock("Sun", {}, {}, {}, {}),
                                     clock({}, "4", {}, "9", {}), formatTime("13", "05"),
                                     formatTimeIntsWithTimeOfDay(0, 30),
                                     formatStamp(TextIDs::DateInFigures, "2026-08-05"),
                                     formatStamp(TextIDs::DateAndTimeInFigures, STAMP),
                                     formatStamp(TextIDs::JournalTime, STAMP, "August"),
                                     formatStamp(TextIDs::DateInFigures, "never")}),
                  read);
    }
}

TEST(FilledText, WithoutAnAddressTheParagraphAboutItIsLeftOut) {
    GameInLanguage game;
    for (const char* language : {"1", "2"}) {
        game.switchTo(language);
        for (const TextID& form : {TextIDs::NotConnectedPhone, TextIDs::NotConnectedDesktop,
                                   TextIDs::NotConnectedElsewhere, TextIDs::MissingMapReason}) {
            const std::string with = TextIDs::withAddress(form, "a@b.example").str(),
                              without = TextIDs::withAddress(form, "").str();
            // Without an address, the text must be the exact beginning of the one with an address.
            // The empty line before the last part has to disappear, too.
            EXPECT_TRUE(with.starts_with(without + "\n\n")) << with;
            EXPECT_GT(with.find("a@b.example"), without.size()) << with;
        }
    }
}

// The game can also use a server that doesn't know the texts that were added with `newText`, such as
// `InvalidDate`. It then shows these texts in English. For any other text that the server doesn't send, such
// as `AM`, it shows "MISSING TEXT" and the text's id.
TEST(FilledText, AnotherServerLeavesTheGamesOwnTextsInEnglish) {
    GameInLanguage game;
    // The answer has a single text, so every other text is missing after the switch.
    game.server.answerWith("loginTextGrab",
                           {{"result", "1"},
                            {"loginTextArray", "[{\"textID\":\"" + Text(TextIDs::PM).str() +
                                                   "\",\"translatedText\":\"nachmittags\"}]"}});
    game.switchTo("2");
    // The form is the game's own English one, so the hour is 1 and not 13. Only the word for PM
    // comes from the server.
    EXPECT_EQ(UtilityFunctions::formatTime("13", "05"), "1:05 nachmittags");
    EXPECT_EQ(TextIDs::getText(TextIDs::InvalidDate), "Invalid Date");
    EXPECT_EQ(TextIDs::getText(TextIDs::AM), "MISSING TEXT" + Text(TextIDs::AM));
}
