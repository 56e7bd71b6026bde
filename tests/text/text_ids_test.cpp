
/*
 * Checks the texts of the interface: whether the named ids have words in each language and letters
 * in the font, which ids are shared, and what a lookup gives for known, unknown and empty entries.
 * An id takes its value when it is converted to Text, and this value depends on a static setting
 * that OtherServer changes for a while. The words lie in static collections, which addText or a
 * server call fills. So a test has to clear or load them before it looks anything up.
 */
#include "core/global.h"
#include "server/tables/texts.h"
#include "tests/support/game.h"
#include "text/common_texts.h"
#include "text/language_calls.h"
#include "text/language_translated_text.h"
#include "text/text_library.h"
#include "text_headers.inc"

#include <gtest/gtest.h>

namespace {

const std::pair<std::string, TextID> names[] = {
#include "text_names.inc"
};

void addText(const Text& id, const Text& words) {
    auto text = make<LanguageTranslatedText>();
    text->textID = id;
    text->translatedText = words;
    LanguageTranslatedText::addTranslatedTextToCollections(text);
}

// While this object exists, texts have the ids of a server that is not the production server.
struct OtherServer {
    OtherServer() { TextIDs::switchTextIDConstants(); }
    // The setting is static. Without this reset, later tests in the same process would see the ids
    // of the other server.
    ~OtherServer() { TextID::isElsewhere = false; }
};

} // namespace

// If this fails, add the missing texts to the files in assets/texts/.
TEST(Texts, EveryTextHasWordsInEveryLanguage) {
    for (const server::Language& language : server::languages()) {
        // Gathers all gaps of a language, so that a single failure lists everything that has to be
        // added.
        std::string missing;
        for (auto& [name, id] : names)
            if (!language.words.contains(Text(id).str())) missing += "\n" + name;
        // These are the ids of the languages' names, and of the terms of use.
        for (const char* id : {"700001", "700002", "9561"})
            if (!language.words.contains(id)) missing += std::string("\n") + id;
        // The first language is the reference for the refusals: an id that it has must be in the
        // other languages, too.
        for (auto& [id, words] : server::languages().front().words)
            // The ids of the server's refusals begin with 7001.
            if (id.starts_with("7001") && !language.words.contains(id)) missing += "\n" + id;
        EXPECT_EQ(missing, "") << "without words in " << language.fileName << ".txt";
    }
}

TEST(Texts, TheFontHasEveryLetterOfTheInterfaceTexts) {
    Game game;
    game.load();
    auto font = TextLibrary::font();
    for (const server::Language& language : server::languages())
        for (auto& [id, words] : language.words)
            for (size_t at = 0; at < words.size();) {
                // `nextCharacter` moves `at` past the character that it reads, which can be
                // several bytes long. Only this ends the loop.
                char32_t letter = nextCharacter(words, at);
                if (letter != '\n' && !font->haveCharInfo(letter))
                    ADD_FAILURE() << "Text " << id << " in " << language.fileName
                                  << " has a letter that no font has: " << words;
            }
}

TEST(TextIDs, NoTwoTextsShareAnIdExceptTwoKnownPairs) {
    // Maps ids to names, for both servers together. So an id is also noticed if one text has it
    // here and a different text has it on the other server.
    std::map<std::string, std::string> taken;
    int changed = 0;
    std::vector<std::string> shared;
    for (auto& [name, id] : names) {
        // Keep the id as a string before the switch. `there` ends with each round, so the next
        // name starts with the normal ids again.
        std::string own = Text(id).str();
        OtherServer there;
        std::string other = Text(id).str();
        if (auto [first, isNew] = taken.emplace(own, name); !isNew) {
            shared.push_back(first->second + " " + name);
            // Names that share an id here must share one on the other server, too.
            EXPECT_EQ(taken[other], first->second);
        } else if (other != own) {
            EXPECT_TRUE(taken.emplace(other, name).second) << name;
        }
        // Counts names, not ids: a second name for the same id counts again.
        changed += other != own;
    }
    EXPECT_EQ(shared, (std::vector<std::string>{"ProfilesLoading PrefixesLoading",
                                                "YouDontOwnAnyCases DonotOwnCases"}));
    EXPECT_EQ(changed, 781);
}

TEST(TextIDs, AnIdGivesItsTextOrSaysWhatIsMissing) {
    Game game;
    // Words that an earlier test loaded could otherwise answer for ids that must be missing here,
    // such as 16.
    LanguageTranslatedText::translatedTextDictionary.clear();
    addText("12", "Talk|apo;s over");
    addText("13", "");
    addText("14", "Dear |lt;FIRSTNAME|gt;");
    addText("15", {});
    // An unknown number comes back behind "MISSING TEXT", and a blank or letters beside the digits
    // make it unknown. "Description", the empty text and "000" come back as they are. Text 13
    // shows that empty words are a valid result, and text 12 that the codes in the words stay
    // undecoded.
    const std::pair<Text, Text> cases[] = {
        {"12", "Talk|apo;s over"},
        {"13", ""},
        {"Description", "Description"},
        {"", ""},
        {"000", "000"},
        {"16", "MISSING TEXT16"},
        {" 12", "MISSING TEXT 12"},
        {"12th", "MISSING TEXT12th"},
        {{}, "MISSINGTEXTnull"},
        {TextIDs::FirstTime, "MISSING TEXT65511"},
    };
    for (auto& [id, words] : cases) EXPECT_EQ(TextIDs::getText(id), words);
    EXPECT_EQ(LanguageTranslatedText::getTextByID({}), Text());

    // Text 14 needs the name of the played sleuth, and there is no sleuth. Text 15 has no words.
    for (const char* id : {"14", "15"}) {
        game.expectError("in Data.LanguageTranslatedText from method getConversationTextByID");
        // This prefix has no blank, unlike the one for an unknown id: the entry exists, but gives
        // no words.
        EXPECT_EQ(TextIDs::getText(id), Text("MISSINGTEXT") + id);
    }
    // Adding an id again replaces its words.
    addText("12", "later");
    EXPECT_EQ(TextIDs::getText("12"), "later");
    game.expectError("from method addTranslatedTextToCollections");
    LanguageTranslatedText::addTranslatedTextToCollections({});

    // A known text without a voice gives a null Text, but an unknown id gives "0".
    EXPECT_EQ(LanguageTranslatedText::getVoiceoverByTextID("12"), Text());
    EXPECT_EQ(LanguageTranslatedText::getVoiceoverByTextID("16"), "0");
}

TEST(TextIDs, TheStoryServerSendsTextsInTheChosenLanguage) {
    Game game;
    auto wordsOfClose = [&](const char* language) {
        Global::switchLanguageID = language;
        auto call = make<SvrLoginLanguageTranslatedTextInit>();
        call->runServerCall();
        // The answer comes later. Before Result is 1, the lookup could still find the words of the
        // previous language.
        game.waitUntil([&] { return call->Result == 1; });
        return TextIDs::getText(TextIDs::Close);
    };
    EXPECT_EQ(wordsOfClose("2"), "Schließen");
    // An unknown language gives the English words, even though the German ones were loaded just
    // before.
    EXPECT_EQ(wordsOfClose("no language"), "Close");
    EXPECT_EQ(wordsOfClose("1"), "Close");
    // No server call follows this switch, so the words loaded above must include the ids of both
    // servers.
    OtherServer there;
    EXPECT_EQ(Text(TextIDs::Close), "300876");
    EXPECT_EQ(TextIDs::getText(TextIDs::Close), "Close");
    EXPECT_EQ(TextIDs::getText(TextIDs::TakenItemDialog), "You picked up: ");
}
