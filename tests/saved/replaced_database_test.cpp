/*
 * Puts another file in the place of an open database, or takes its file away, and checks that no
 * file is harmed. A Database whose file was moved, removed or replaced refuses changes with
 * server::Replaced but can still be read. The first test goes through a whole play, where the
 * refusal becomes a box for the player, and the others use Database directly.
 */
#include "server/database.h"
#include "tests/script/scripts.h"
#include "tests/support/full_disk.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"

using server::Database;
namespace fs = std::filesystem;

// A program that keeps the player's folders the same on several computers puts another file in the database's
// place. Afterwards, the play must be as it is in that file.
TEST(ReplacedDatabase, ThePlayerIsToldAndTheNewFileIsUnharmed) {
    Play play;
    play.expectError("can't be handled"); // the log reports the refused saves
    play.mustComeBackTheSame = false;
    const auto find = [&](const char* clue) {
        run(Text(" Effects.makeClueKnown(Clue.") + clue + ")");
        play.settle();
    };
    const auto isKnown = [](const char* clue) {
        return run(Text(" return Effects.isClueKnown(Clue.") + clue + ")");
    };
    const std::string file = Files::dataFolder() + "server/server.db", copy = file + ".copy";
    find("Cut_Rope");
    // Copied between two clues, so that the copy has the first but not the second. After the
    // restart, this shows which file is in use.
    fs::copy_file(file, copy);
    find("Barrow_Tracks");
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>());
    {
        const FullDisk full;
        find("Locked");
        EXPECT_EQ(closeBoxes(play), std::vector<std::string>{"Your game isn’t being saved"});
    }

    fs::rename(copy, file);
    find("Bell_in_the_Crate");
    play.savePicture("replaced-database");
    // Has to be read before the box is closed. The title is the same as for the full disk, so the
    // text must tell the two apart.
    EXPECT_NE(wordsOn(play.stage).find("Another program"), std::string::npos);
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>{"Your game isn’t being saved"});
    play.restart();
    EXPECT_EQ(isKnown("Cut_Rope"), "1");
    EXPECT_EQ(isKnown("Barrow_Tracks"), "0");
    find("Bell_in_the_Crate");
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>());
}

TEST(ReplacedDatabase, RefusesEveryChangeButCanBeRead) {
    const Folder folder;
    const std::string file = folder.path + "server.db";
    Database database(file);
    database.save("note", "1", "", {{"text", "old"}});
    // The open connection can go on reading the file after its name is gone.
    fs::remove(file);
    const std::function<void()> changes[] = {
        [&] { database.save("note", "1", "", {}); }, [&] { database.remove("note", "1", ""); },
        [&] { database.removeAll("note", "1"); },    [&] { database.replaceOwner("note", "1", "2"); },
        [&] { database.newNumber("user"); },         [&] { database.idOf("story", "item", "Key"); }};
    for (const auto& change : changes) {
        EXPECT_THROW(change(), server::Replaced);
        // The change is tried alone and then within a transaction, since both ways have to notice
        // the missing file. Beginning the transaction must not throw.
        server::DatabaseTransaction transaction(database);
        EXPECT_THROW(change(), server::Replaced);
        EXPECT_EQ(database.find("note", "1")->at("text"), "old");
    }
}

// The program may also end without noticing that the file was replaced, for example in a crash.
TEST(ReplacedDatabase, TheNextStartFindsTheNewFileAsItCame) {
    const Folder folder;
    const std::string file = folder.path + "server.db", other = folder.path + "other.db";
    Database(other).save("note", "1", "", {{"text", "new"}});
    Database database(file);
    database.save("note", "1", "", {{"text", "old"}});
    fs::rename(other, file);
    // The first Database is still open and has noticed nothing. SQLite could apply a journal left
    // beside the file to the new one.
    const auto note = Database(file).find("note", "1");
    ASSERT_TRUE(note);
    EXPECT_EQ(note->at("text"), "new");
}

// After the warning, the player expects that nothing is saved until the game is started again.
TEST(ReplacedDatabase, RefusesChangesEvenIfTheFileComesBack) {
    const Folder folder;
    const std::string file = folder.path + "server.db", elsewhere = folder.path + "elsewhere.db";
    {
        Database database(file);
        database.save("note", "1", "", {{"text", "old"}});
        fs::rename(file, elsewhere);
        EXPECT_THROW(database.save("note", "1", "", {}), server::Replaced);
        EXPECT_EQ(Database(elsewhere).find("note", "1")->at("text"), "old");
        fs::rename(elsewhere, file);
        // The right file has its name again, yet the refusal lasts as long as this Database.
        EXPECT_THROW(database.save("note", "1", "", {}), server::Replaced);
    }
    EXPECT_EQ(Database(file).find("note", "1")->at("text"), "old");
}

TEST(ReplacedDatabase, TheOldFileKeepsItsChangesEvenIfItIsMovedDuringACall) {
    const Folder folder;
    const std::string file = folder.path + "server.db", elsewhere = folder.path + "elsewhere.db";
    {
        Database database(file);
        database.save("note", "1", "", {{"text", "old"}});
        server::DatabaseTransaction call(database);
        fs::rename(file, elsewhere);
        EXPECT_THROW(database.save("note", "1", "", {}), server::Replaced);
    }
    // Read only after the transaction and then the database have ended. If the refused save had
    // got through, the record would have no "text".
    const auto note = Database(elsewhere).find("note", "1");
    ASSERT_TRUE(note);
    EXPECT_EQ(note->at("text"), "old");
}
