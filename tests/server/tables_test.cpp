/*
 * Builds the tables and texts of the server and checks that what they name exists: picture paths
 * must be found by a request to the server, and the English keys of translations must occur among
 * the texts of the tables.
 */
#include "server/tables/tables.h"

#include "server/tables/texts.h"
#include "tests/platform/folder.h"
#include "tests/support/caller.h"
#include "tests/support/project.h"

#include <gtest/gtest.h>
#include <regex>

using namespace server;

TEST(Tables, TheServerHasEveryPictureThatTheCatalogueNames) {
    Folder folder;
    StoryServer server({.dataFolder = folder.path, .storiesFolder = inProject("/stories")});
    Database database(folder.path + "/server.db");
    const std::string document =
        jsonOf(Tables(readStories(inProject("/stories"), database), database).sections);
    // The group leaves out the quotes, so that the match can be used directly as the address of a
    // request.
    const std::regex path("\"(/assets/[^\"]*)\"");
    std::set<std::string> paths;
    for (std::sregex_iterator found(document.begin(), document.end(), path), end; found != end; ++found)
        paths.insert((*found)[1]);
    // If the pattern found nothing, the loop below would pass without checking a picture.
    EXPECT_GT(paths.size(), 8u);
    Caller caller(server);
    for (const std::string& picture : paths) EXPECT_EQ(caller.get(picture).status, 200) << picture;
}

TEST(Texts, AreInEnglishIfTheLanguageDoesNotHaveThem) {
    // The language has a word for 700001 only, so 700002 falls back to the English texts.
    const Record texts = interfaceTexts(Language{.words = {{"700001", "Anglais"}}});
    EXPECT_EQ(texts.at("700001") + " " + texts.at("700002"), "Anglais Deutsch");
}

// If the English words of a translation were misspelt, the translation would never be used, and players would
// read English.
TEST(Tables, EveryTranslationBelongsToATextOfATable) {
    Folder folder;
    Database database(folder.path + "/server.db");
    std::set<std::string> said;
    // No stories are passed, so words that occur only in a story can't justify a translation.
    for (const auto& [id, words] : Tables({}, database).texts("1")) said.insert(words);
    for (const Language& language : languages())
        for (const auto& [english, words] : language.tableWords)
            EXPECT_TRUE(said.contains(english)) << english;
}
