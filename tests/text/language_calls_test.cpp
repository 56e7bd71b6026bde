/*
 * Tests the server calls that fill the list of languages and the dictionary of texts. The first
 * test checks the calls one by one with `expectExchange`. The others let the test server answer
 * with chosen lists, without any list, or not at all, and then look at the texts, the errors shown
 * and the result of the call. The lists are shared by the whole program, so each test first brings
 * them into the state it needs.
 */
#include "text/language_calls.h"

#include "core/global.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"
#include "tests/support/given_settings.h"
#include "text/language.h"
#include "text/language_translated_text.h"

#include <gtest/gtest.h>

namespace {

// For an unknown id, this returns "MISSING TEXT" and the id, not an empty text.
constexpr auto wordsOf = LanguageTranslatedText::getTextByID;

} // namespace

TEST(LanguageCalls, FillTheListsOfLanguagesAndTexts) {
    // This entry must be gone after the call. If the call only added languages, the size would be
    // 2.
    Language::LanguageDictionary.add("old", make<Language>());
    expectExchange("SvrLanguageInit", make<SvrLanguageInit>());
    ASSERT_EQ(Language::LanguageDictionary.size(), 1u);
    auto language = Language::LanguageDictionary.find("1");
    EXPECT_EQ(language->nameID, "700001");
    EXPECT_EQ(language->GraphicFile, "12");
    EXPECT_EQ(language->graphicFilePath, "/assets/languages/english.png");
    EXPECT_TRUE(language->LanguagePublished);

    expectExchange("SvrLoginLanguageTranslatedTextInit", make<SvrLoginLanguageTranslatedTextInit>());
    EXPECT_EQ(wordsOf("30036"), "Loading");
    expectExchange("SvrStoreTranslatedTextInit", make<SvrStoreTranslatedTextInit>());
    // The login text must still be there, because the store's texts are added to it.
    EXPECT_EQ(wordsOf("30036"), "Loading");
}

TEST(LanguageCalls, LoginTextsReplaceAllTextsAndStoreTextsAreAdded) {
    Game game;
    // The id comes once as a number and once as a text. Both mean the same id, and the later text
    // wins.
    game.server.answerWith("loginTextGrab",
                           {{"result", "1"}, {"loginTextArray", R"([{"textID":1,"translatedText":"early"},
                                                   {"textID":"1","translatedText":"late"}])"}});
    game.server.answerWith(
        "textStoreGrabOfTheCentury",
        {{"result", "1"}, {"storeTranslatedTextArray", R"([{"textID":"2","translatedText":"a story"}])"}});
    // The second round matters: the dictionary then contains text "2" from the first round, and
    // the login call has to remove it again.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(runCall(game, make<SvrLoginLanguageTranslatedTextInit>()));
        EXPECT_EQ(wordsOf("1"), "late");
        EXPECT_EQ(wordsOf("2"), "MISSING TEXT2");
        EXPECT_TRUE(runCall(game, make<SvrStoreTranslatedTextInit>()));
        EXPECT_EQ(wordsOf("1") + wordsOf("2"), "latea story");
    }
}

// An answer can report success and still lack its list. Each call must then show an error, but
// also call back with success, so that whatever waits for it can go on.
TEST(LanguageCalls, CallBackEvenIfTheAnswerHasNoReadableList) {
    const GivenSettings mailbox{"--bugReportEmail=bugs@dellbrine.example"};
    Game game;
    for (const char* operation : {"loginTextGrab", "checkLanguage", "textStoreGrabOfTheCentury"})
        game.server.answerWith(operation, {{"result", "1"}});
    game.expectError("Server Error. Please notify 'bugs@dellbrine.example'in  from method ");
    EXPECT_TRUE(runCall(game, make<SvrLoginLanguageTranslatedTextInit>()));
    // The old texts are removed even though no new ones came.
    EXPECT_TRUE(LanguageTranslatedText::translatedTextDictionary.empty());
    game.expectError("Server.SvrLanguageInit");
    EXPECT_TRUE(runCall(game, make<SvrLanguageInit>()));
    game.expectError("Server.SvrStoreTranslatedTextInit");
    EXPECT_TRUE(runCall(game, make<SvrStoreTranslatedTextInit>()));
}

TEST(LanguageCalls, TellThePlayerWhenTheServerCannotBeReached) {
    const GivenSettings mailbox{"--bugReportEmail=bugs@dellbrine.example"};
    Game game;
    game.server.fail("loginTextGrab");
    // Each text is only a part of the message that belongs to the platform.
    const std::pair<int, const char*> cases[] = {
        {Global::PLATFORM_IPAD, "requires an internet connection. Please check your settings and ensure"},
        {Global::PLATFORM_WIN, "**You can send us an email at bugs@dellbrine.example if you continue"},
        {Global::PLATFORM_WEB, "You’re not connected! Our servers may have been taken over by gremlins."},
    };
    const int before = Global::platformType;
    for (auto [platform, words] : cases) {
        Global::platformType = platform;
        game.expectError(words);
        EXPECT_FALSE(runCall(game, make<SvrLoginLanguageTranslatedTextInit>()));
    }
    // The last case leaves the game on the web platform, and this global value would carry over
    // into later tests.
    Global::platformType = before;
}
