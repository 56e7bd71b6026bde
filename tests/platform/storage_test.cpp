/*
 * Writes with one Storage and reads with a new one of the same name, which stands for the next run
 * or for a second window. The Folder in each test holds the files, so a test can also damage or
 * remove them. A store keeps its own copy of the texts in memory, and several tests depend on how
 * this copy and the file differ.
 */
#include "platform/storage.h"
#include "tests/platform/folder.h"

TEST(Storage, TextsAndFlagsAreStillThereInTheNextRun) {
    Folder folder;
    const Text texts[] = {"", "two\nlines\r\n", "\"quotes\" & = % + 'more'", "Żółć 🔍",
                          std::string("\0\xFF", 2)};
    Storage store("session");
    for (auto& text : texts) {
        // The text is its own key, so keys must survive blanks, quotes, zero bytes and broken
        // UTF-8 as well.
        store.setText(text, text);
        EXPECT_EQ(Storage("session").text(text), text);
    }
    store.setFlag("guest", true);
    Storage next("session");
    EXPECT_TRUE(next.flag("guest"));
    EXPECT_FALSE(next.flag("never set"));
    EXPECT_FALSE(next.text("never set").isSet());
    EXPECT_FALSE(Storage("another").flag("guest"));

    // A Text that isn't set removes the entry, while an empty one is kept as a value.
    next.setText("", Text());
    EXPECT_FALSE(Storage("session").text("").isSet());
    next.clear();
    EXPECT_FALSE(Storage("session").flag("guest"));
}

TEST(Storage, ChangesFromTwoWindowsOfTheGameAreBothKept) {
    Folder folder;
    Storage first("session");
    first.setText("user", "guest");
    Storage second("session");
    second.setText("user", "anna");
    // Saving the language must not write back the old "guest", which this store still has in
    // memory.
    first.setText("language", "2");
    EXPECT_EQ(first.text("user"), "guest");
    EXPECT_EQ(Storage("session").text("user"), "anna");
    EXPECT_EQ(Storage("session").text("language"), "2");
    second.clear();
    EXPECT_FALSE(Storage("session").text("language").isSet());
}

TEST(Storage, ABrokenFileCountsAsEmpty) {
    Folder folder;
    Storage("session").setText("id", "1234");
    std::string file = std::filesystem::directory_iterator(folder.path)->path();
    const std::string whole = Files::read(file);
    for (const std::string& broken : {std::string(), whole.substr(0, 20), whole.substr(0, whole.size() - 1),
                                      "x" + whole, whole + "&id=5"}) {
        Files::write(file, broken);
        EXPECT_FALSE(Storage("session").text("id").isSet()) << broken;
    }
    Storage("session").setText("id", "5678");
    EXPECT_EQ(Storage("session").text("id"), "5678");
}

TEST(Storage, ATextThatCannotBeSavedLastsForThisRun) {
    Folder folder;
    Storage store("session");
    std::filesystem::remove_all(folder.path);
    store.setText("id", "1234");
    EXPECT_EQ(store.text("id"), "1234");
    std::filesystem::create_directories(folder.path);
    // Saving the name also writes the id, which could not be saved before.
    store.setText("name", "anna");
    EXPECT_EQ(Storage("session").text("id"), "1234");
}
