/*
 * Checks the text functions that prepare words from the server and rewrite scripts. Words are
 * decrypted and decoded first, and names for scripts are built from decoded words. The replacing
 * functions work from left to right and take positions in UTF-16 units, so characters outside
 * ASCII appear in the examples to tell these from bytes.
 */
#include "core/text_utility.h"

#include "core/columns.h"
#include "core/encryption_utility.h"

#include <gtest/gtest.h>

using T = TextUtility;

TEST(TextUtility, ServerCodesBecomeCharacters) {
    // `shiftEncrypt` in the cases below needs a key, so this comes before them.
    EncryptionUtility::SHIFT_ARRAY = {1, 2, 3, 4};
    // What a code yields isn't decoded again: "|amp;quot;" ends as "&quot;", not as a quotation
    // mark. The codes for angle brackets stay. A carriage return merges with the line break after
    // it, even if that one is written as "|ret;".
    const std::pair<Text, Text> cases[] = {
        {"It|apo;s |quot;here|quot;|ret;1|plus;1 |amp; so on", "It's \"here\"\n1+1 & so on"},
        {"|amp;quot; |amp;ret; |lt;FIRSTNAME|gt;", "&quot; &ret; |lt;FIRSTNAME|gt;"},
        {"a\r|ret;b\r\nc\rd", "a\nb\nc\nd"},
        {EncryptionUtility::shiftEncrypt("Ann|apo;s"), "Ann's"},
        {"", ""},
        {{}, {}},
    };
    for (auto& [text, plain] : cases) EXPECT_EQ(T::postJSONCharacterReplace(text), plain);

    class Row : public Object {
    public:
        Text name;
    };
    constexpr Column<Row> columns[] = {{"name", &Row::name, decoded}};
    EXPECT_EQ(recordOf(Json::parse(R"({"name":"Ann|apo;s"})"), columns)->name, "Ann's");
    // A field that the record lacks stays null and doesn't become an empty text.
    EXPECT_EQ(recordOf(Json::parse("{}"), columns)->name, Text());
}

TEST(TextUtility, MakesTheNameThatScriptsUse) {
    // Codes are decoded before punctuation is dropped, so "|apo;" vanishes like a real apostrophe.
    // Each blank becomes an underscore of its own: the "&" between two blanks goes, and two
    // underscores remain. Straight quotation marks, square brackets, tabs and line breaks stay.
    const std::pair<Text, Text> cases[] = {
        {"Miss  O'Hara’s Café... “No. 9” (old)", "Miss__OHaras_Café_No_9_old"},
        {"Tom|apo;s |quot;Inn|quot; |amp; Bar|ret;", "Toms_\"Inn\"__Bar\n"},
        {",\\“”'’‘…/():;@!#$%^&*-+={}|<>?~`.", ""},
        {"a_b[1]\t\"Ü\"", "a_b[1]\t\"Ü\""},
    };
    for (auto& [name, scriptName] : cases) EXPECT_EQ(T::processConstantString(name), scriptName);
}

TEST(TextUtility, ReplacesEveryMatchOrTheFirstAfterAPosition) {
    // The inserted text isn't searched again. Otherwise replacing "a" by "aa" would never end.
    EXPECT_EQ(T::doFullReplace("aaa banana", "a", "aa"), "aaaaaa baanaanaa");
    EXPECT_EQ(T::doFullReplace("aaa", "aa", "b"), "ba");
    // The emoji takes two units, so the three "x" are at 3, 5 and 7. A match at the position
    // itself counts, and the second "x" is replaced.
    EXPECT_EQ(T::replaceInstance("ü😀x x x", 5, "x", "yy"), "ü😀x yy x");
    EXPECT_EQ(T::replaceInstance("x", 1, "x", "y"), "x");
    // The bracket at 1 lies before the start and is passed over. The added one closes "n(".
    EXPECT_EQ(T::insertExtraBracket("ü) n(get(1)", 2), "ü) n(get(1))");
}

TEST(TextUtility, PutsACallAroundOtherCalls) {
    // Each replacement opens a bracket, which has to be closed after the call's own closing
    // bracket, with nested calls counted. A name without brackets of its own uses the next closing
    // one, here that of "call". If none follows, none is added.
    const std::pair<const char*, const char*> cases[] = {
        {"getAge(ann) + getAge(bob)", "n(getAge(ann)) + n(getAge(bob))"},
        {"x = getAge(first(list(), 1))", "x = n(getAge(first(list(), 1)))"},
        {"getAge(getOldest()) > 3", "n(getAge(n(getOldest()))) > 3"},
        {"call(getAge, 1)", "call(n(getAge, 1))"},
        {"x = getAge", "x = n(getAge"},
        {"getAge(", "n(getAge("},
    };
    for (auto [script, wrapped] : cases) EXPECT_EQ(T::doParamReplace(script, "get", "n(get"), wrapped);
}

TEST(TextUtility, FindsFileNamesAddsZerosAndTrims) {
    EXPECT_EQ(T::getFileName("/assets/a.b/map.png"), "map.png");
    EXPECT_EQ(T::getFileName("map.png"), "map.png");
    EXPECT_EQ(T::getFileName("/assets/"), "");
    EXPECT_EQ(T::addLeadingZero(7, 2), "07");
    EXPECT_EQ(T::addLeadingZero(123, 2), "123");
    EXPECT_EQ(T::addLeadingZero(0, 4), "0000");
    EXPECT_EQ(T::trim(" \t\r\n\u00A0\u3000"), "");
    EXPECT_EQ(T::trim("\n\u00A0Ann Reed \u2003"), "Ann Reed");

    // Unlike `postJSONCharacterReplace`, which passes null through, these functions throw.
    EXPECT_THROW(T::processConstantString({}), Error);
    EXPECT_THROW(T::doFullReplace({}, "a", "b"), Error);
    EXPECT_THROW(T::getFileName({}), Error);
    EXPECT_THROW(T::trim({}), Error);
}
