/*
 * Tests that the call for languages empties the registry before filling it: the entry "old" is
 * gone afterwards, and only the language with the id "1" is left.
 */
#include "text/languagecalls.h"

#include "tests/support/clientcall.h"
#include "text/language.h"

#include <gtest/gtest.h>

TEST(LanguageCalls, FillTheRegistries) {
    Language::LanguageDictionary.add("old", make<Language>());
    expectExchange("SvrLanguageInit", make<SvrLanguageInit>());
    ASSERT_EQ(Language::LanguageDictionary.size(), 1u);
    auto language = Language::LanguageDictionary.find("1");
    EXPECT_EQ(language->nameID, "700001");
    EXPECT_EQ(language->GraphicFile, "12");
    EXPECT_EQ(language->graphicFilePath, "/assets/languages/english.png");
    EXPECT_EQ(language->LanguagePublished, "1");
}
