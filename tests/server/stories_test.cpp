/*
 * Writes small story folders to a temporary directory, lets the server read them and compares the
 * stories, mistakes and ids that come back. The fixture's `write` and `read` carry most tests: one
 * creates a folder with a story.lua and a cover, the other reads the whole directory with the
 * test's database. Because that database outlives a single reading, several readings in a test
 * behave like restarts of the server. The time limit for reading is global state, which the
 * fixture sets and some tests lower.
 */
#include "platform/codecs.h"
#include "platform/log.h"
#include "server/stories/lua_file.h"
#include "server/stories/manuscript.h"
#include "server/stories/stories.h"
#include "tests/platform/folder.h"
#include "tests/support/project.h"
#include "tests/support/temporary_value.h"

#include <algorithm>
#include <fstream>
#include <gtest/gtest.h>

using namespace server;

namespace {

const std::string GOOD = R"(-- title = an older one
return {
    title = "The Last Tram",
    authors = { "Ann Reed", "Jo Vale" },
    timePeriod = "The 1920s",
    city = "Lindhaven",
    description = [[Two
lines]],
    price = 1.5,
    rating = "teen",
    cover = "cover.png",
})";

struct StoriesTest : testing::Test {
    // The folder must exist first, since a file stream doesn't create one. The cover is a single
    // pixel and is written for broken stories too, so that a missing cover.png doesn't add a
    // second mistake to the one being tested.
    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories(folder.path + "stories/" + name);
        std::ofstream(folder.path + "stories/" + name + "/story.lua") << text;
        const uint32_t pixel = 0xFF804020;
        std::ofstream(folder.path + "stories/" + name + "/cover.png") << pngOf(&pixel, 1, 1, 1);
    }
    Stories read() { return readStories(folder.path + "stories", database); }

    const TemporaryValue<double> time{ReadTimeLimit::inGame.seconds, 60};
    Folder folder;
    // The database file lies inside `folder`, so `folder` has to be declared first: it is then
    // created before the database and destroyed after it.
    Database database{folder.path + "server.db"};
};

// Replaces only the first occurrence of `from`. If GOOD doesn't contain it, `find` returns npos
// and `replace` throws, so a mistyped case can't pass as an unchanged story.
std::string changed(const std::string& from, const std::string& to) {
    std::string text = GOOD;
    return text.replace(text.find(from), from.size(), to);
}

} // namespace

TEST_F(StoriesTest, ReadsStoryLuaAndIgnoresHiddenFiles) {
    write("tram", GOOD);
    // Some systems leave such files behind. The server must ignore them.
    std::ofstream(folder.path + "stories/tram/._places.lua") << "\x05\x16\x07";
    // This folder has no story.lua, which would be a mistake in a visible folder. The check for no
    // mistakes below therefore shows that the leading dot is what excludes it.
    std::filesystem::create_directories(folder.path + "stories/.kept/old");
    Stories read = this->read();
    ASSERT_EQ(read.stories.size(), 1u);
    EXPECT_TRUE(read.mistakes.empty());
    const Story& story = read.stories[0];
    EXPECT_EQ(story.folder, "tram");
    EXPECT_EQ(story.title, "The Last Tram");
    EXPECT_EQ(story.authors, (std::vector<std::string>{"Ann Reed", "Jo Vale"}));
    // The text in story.lua has a line break between the two words, and reading turns it into a
    // blank.
    EXPECT_EQ(story.description, "Two lines");
    EXPECT_EQ(story.price, 1.5);
    EXPECT_EQ(story.rating, "teen");
}

TEST_F(StoriesTest, ReportsMistakesWithTheirLinesAndReadsTheOtherStories) {
    // Doubles one letter 20 times, giving 2^20 = 1,048,576 bytes. The case that uses it puts this
    // one text into a table 100 times: cheap for Lua, which shares the text, but about 100 MB if
    // copied out. It must be refused although the table has only 100 entries.
    const std::string DOUBLED = "local s, t = 'x', {} for i = 1, 20 do s = s .. s end ";
    struct {
        std::string text, told;
    } cases[] = {{changed("\"Lindhaven\",", "\"Lindhaven\""), "story.lua:7: "},
                 {changed("title = \"The Last Tram\"", "titel = \"The Last Tram\""),
                  "story.lua:3: there is no key \"titel\""},
                 {changed("\"Lindhaven\"", "{}"), "story.lua:6: \"city\" must be a text"},
                 {changed("    city = \"Lindhaven\",\n", ""), "story.lua:1: \"city\" is missing"},
                 {changed("{ \"Ann Reed\", \"Jo Vale\" }", "1"), "story.lua:4: \"authors\""},
                 {changed("1.5", "\"free\""), "story.lua:9: \"price\""},
                 {changed("\"teen\"", "\"everybody\""), "story.lua:10: there is no rating"},
                 {changed("cover.png", "none.svg"), "story.lua:11: there is no file"},
                 {changed("The Last", "Stra\xDF"
                                      "e"),
                  "story.lua:1: save the text as UTF-8"},
                 {"return 1", "story.lua:1: "},
                 {"\x1BLua", "story.lua:1: "},
                 {"return os.getenv('HOME')", "story.lua:1: "},
                 {"while true do end", "more than a million steps"},
                 {"local s = 'x' while true do s = s .. s end", "not enough memory"},
                 {"local t = {} t.t = t return t", "more than 50 deep"},
                 {"local t = {} for i = 1, 40 do t = {t, t} end return t", "holds more than 500,000 values"},
                 {DOUBLED + "for i = 1, 100 do t[i] = s end return t", "holds more than 500,000 values"},
                 {changed("city", std::string(30'000, 'x')), "there is no key"},
                 {changed("Two", std::string(30'000, 'x')), "story.lua:7: the store can show at most"},
                 {changed("city", "['\\27[2J']"), "there is no key"}};
    // A case is known only by its position: the first becomes folder story1, the second story2.
    // The loop that looks up the mistakes restarts this counter and must go through the cases in
    // the same order.
    int number = 0;
    for (const auto& c : cases) write("story" + std::to_string(++number), c.text);
    std::filesystem::create_directories(folder.path + "stories/a-hidden-ending");
    // Written without the helper `write`, because that would create a proper story.lua next to it.
    // The folder's name sorts before "story1", which is why its mistake is expected at index 0.
    std::ofstream(folder.path + "stories/a-hidden-ending/story.lua.txt") << GOOD;
    write("tram", GOOD);

    // Mistakes are printed to the error output as well as returned, so this output is captured
    // around the reading alone.
    testing::internal::CaptureStderr();
    Stories read = this->read();
    std::string shown = testing::internal::GetCapturedStderr();
    // One case uses a key with an escape character, which a terminal would obey as a command. The
    // printed text may hold no control character except line breaks, so further down the log is
    // searched for the printable form of a mistake.
    EXPECT_TRUE(std::ranges::none_of(shown, [](char sign) { return sign != '\n' && std::iscntrl(sign); }));
    ASSERT_EQ(read.stories.size(), 1u);
    EXPECT_EQ(read.mistakes.size(), std::size(cases) + 1);
    EXPECT_EQ(read.mistakes[0], "a-hidden-ending: a story needs a file called story.lua, not story.lua.txt");
    number = 0;
    for (const auto& c : cases) {
        // The slash at the end keeps "story1" from also matching the mistakes of story10 to
        // story19.
        std::string start = "story" + std::to_string(++number) + "/";
        auto told = std::find_if(read.mistakes.begin(), read.mistakes.end(),
                                 [&](const std::string& mistake) { return mistake.starts_with(start); });
        ASSERT_NE(told, read.mistakes.end()) << start;
        EXPECT_NE(told->find(c.told), std::string::npos) << *told << "\nshould contain: " << c.told;
        EXPECT_NE(shown.find(printable(*told)), std::string::npos);
    }
}

TEST_F(StoriesTest, AStoryThatTakesTooLongToReadIsGivenUp) {
    auto repeated = [](const std::string& words) {
        std::string all;
        for (int i = 0; i < 100'000; ++i) all += words;
        return all;
    };
    // The loop body consists of 100,000 blocks that are left at once, so this endless program has
    // about 1.3 MB of source text and spends its time on jumps alone.
    const std::string breaks = "while true do " + repeated("do break end ") + "end",
                      talk = "person 'Ada' talk 'Ada' [[\n";
    ReadTimeLimit::inGame.seconds = 0.1;
    // Some of these use up the time in few Lua steps, so counting steps wouldn't stop them. In the
    // third, 22 doublings give 4,194,304 letters; `s` and `other` differ only in the letter after
    // those, so a single comparison has to go through them all. As 'x' sorts before 'y', the loop
    // doesn't end.
    for (const std::string& text :
         {breaks, "item 'Key' { onUse = '" + breaks + "' }",
          std::string("local s = 'x' for i = 1, 22 do s = s .. s end local other = s .. 'y' s = s .. 'x' "
                      "while s < other do end"),
          // Lua finishes the following stories quickly, but the server then needs too long for what they
          // contain.
          "item 'Key' { onUse = '" + repeated("f( Effects.getFlag (") + "' }",
          "person 'Ada' clue 'A' { text = 'ж " + repeated("{Ada}") + "' }",
          talk + "ADA: Yes?\n" + repeated(" YOU: Who?\n ADA: Me.\n") + "]]",
          talk + repeated("# Again\nADA: Yes?\n") + "]]",
          std::string("for i = 1, 2e4 do note(i .. '') { under = i - 1 .. '' } end")}) {
        write("tram", GOOD);
        std::ofstream(folder.path + "stories/tram/x.lua") << text;
        const auto mistakes = read().mistakes;
        ASSERT_FALSE(mistakes.empty()) << text.substr(0, 99);
        // Other mistakes may come before it, but the one about the time has to be the last in the
        // list.
        EXPECT_PRED_FORMAT2(testing::IsSubstring, ReadTimeLimit::inGame.mistake, mistakes.back())
            << text.substr(0, 99);
    }
}

TEST_F(StoriesTest, AStoryThatTookTooLongTwiceIsReadAgainOnlyAfterAChange) {
    write("tram", GOOD);
    const std::vector<std::string> none,
        told = {std::string("tram/story.lua:1: ") + ReadTimeLimit::inGame.mistake};
    // The rows are five starts of the server, one after the other. A limit of 0 seconds makes a
    // reading fail, 60 lets it succeed. The success in the second row clears the first failure, so
    // two further failures are needed before the last row, where the story is refused even with
    // enough time.
    const struct {
        double most;
        std::vector<std::string> mistakes;
    } starts[] = {{0, told}, {60, none}, {0, told}, {0, told}, {60, told}};
    for (const auto& start : starts) {
        ReadTimeLimit::inGame.seconds = start.most;
        EXPECT_EQ(read().mistakes, start.mistakes) << "start " << &start - starts;
    }
    const std::filesystem::path file = folder.path + "stories/tram/story.lua";
    // Only the time stamp moves, by a full second so that the difference shows even where time
    // stamps are coarse. The content stays the same, and the limit is still the 60 seconds of the
    // last row, so the new time alone makes the server read the story again.
    last_write_time(file, last_write_time(file) + std::chrono::seconds(1));
    EXPECT_EQ(read().mistakes, none);
}

// The names of folders and files become parts of web addresses, where some characters have another meaning. A
// name that isn't UTF-8 could keep the server from sending the catalogue.
TEST_F(StoriesTest, FoldersAndFilesWithUnusableNamesAreReported) {
    // The literal with \xDF is split because a hexadecimal escape takes in all hexadecimal digits
    // that follow, and "e" is one. The byte alone isn't valid UTF-8.
    for (const char* name : {"who?", "no#1", "a%20b", "new\nline",
                             "stra\xDF"
                             "e"})
        write(name, GOOD);
    write("die straße", GOOD);
    // A draft is listed in spite of its mistakes and shows them in its description. That is how
    // the mistake about the file name can be checked below in the story itself.
    write("tram", changed("price", "draft = true, price"));
    std::ofstream(folder.path + "stories/tram/stra\xDF"
                                "e.lua")
        << "";
    const Stories read = this->read();
    // Five folders with unusable names and one such file in "tram" make six mistakes. The two
    // stories are "die straße", whose blank and ß are allowed, and the draft.
    EXPECT_EQ(read.mistakes.size(), 6u);
    ASSERT_EQ(read.stories.size(), 2u);
    EXPECT_EQ(read.stories[0].folder, "die straße");
    EXPECT_EQ(read.stories[1].description, "stra\uFFFDe.lua: the name of this file isn't UTF-8");
}

TEST_F(StoriesTest, AnyOtherErrorConcernsOnlyOneStoryUnlessTheDiskIsFull) {
    const std::filesystem::path stories = folder.path + "stories";
    for (const char* name : {"deep", "tram"}) write(name, GOOD);
    // A link to itself can't be resolved, so asking the system about it fails. The expected result
    // has neither a story nor a mistake for it.
    create_symlink(stories / "evil", stories / "evil");
    std::filesystem::path deep = stories / "deep";
    for (int i = 0; i < 30; ++i) deep /= "x";
    create_directories(deep);
    const Stories read = this->read();
    EXPECT_EQ(read.mistakes, std::vector<std::string>{"deep: its folders are nested more than 20 deep"});
    EXPECT_EQ(read.stories.size(), 1u);

    // `attempt` is tried directly: an ordinary exception becomes a mistake with the folder's name
    // before it and the result is false, while NotSaved passes through to the caller, as a full
    // disk concerns more than this story.
    Manuscript tram(stories / "tram", database, false);
    EXPECT_FALSE(tram.attempt([] { throw std::runtime_error("its folder is gone"); }));
    EXPECT_EQ(tram.mistakes, std::vector<std::string>{"tram: its folder is gone"});
    EXPECT_THROW(tram.attempt([] { throw NotSaved("the disk is full"); }), NotSaved);
}

TEST_F(StoriesTest, IdsStayTheSameWhenAnotherStoryIsAdded) {
    write("tram", GOOD);
    // Both ids are fetched before "clock" exists. The comparisons below would mean nothing if they
    // were first requested afterwards.
    const std::string id = read().stories[0].id, door = database.idOf("tram", "door", "depot");
    write("clock", GOOD); // comes before "tram"
    Stories read = this->read();
    EXPECT_EQ(read.stories[1].id, id);
    EXPECT_NE(read.stories[0].id, id);
    EXPECT_EQ(database.idOf("tram", "door", "depot"), door);
    EXPECT_NE(database.idOf("clock", "door", "depot"), door);

    // The exact numbers matter here: the title of "tram", which was read first, has 1000000, and
    // that of "clock" the number after it.
    EXPECT_EQ(database.idOf("tram", "text", "title"), "1000000");
    EXPECT_EQ(database.idOf("clock", "text", "title"), "1000001");
    // Groups the 5600 new ids of the loop into one transaction. The loop runs past 5512 to show
    // that this number isn't given to a door.
    DatabaseTransaction changes(database);
    for (int i = 0; i < 5600; ++i) EXPECT_NE(database.idOf("tram", "door", std::to_string(i)), "5512");
}

TEST_F(StoriesTest, ANameThatIsLookedUpTwiceAtTheSameTimeGetsOneId) {
    std::string first;
    // The hook runs inside `idOf` before a new id is made and looks up the same name there, like a
    // second caller that gets in between. `isFirst` limits this to one nested call; otherwise the
    // inner lookup would run the hook again without end.
    Database::beforeNewID = [&, isFirst = true]() mutable {
        if (std::exchange(isFirst, false)) first = database.idOf("", "time period", "Today");
    };
    // The macro takes `first` by reference, so it compares the value that the hook has stored
    // while `idOf` was running, not the empty text from before.
    EXPECT_EQ(database.idOf("", "time period", "Today"), first);
    // The hook is static and refers to local variables of this test, so it must be gone before
    // they are.
    Database::beforeNewID = {};
}

TEST_F(StoriesTest, TheStoriesOfThisProjectHaveNoMistakes) {
    for (const std::string& stories : {inProject("/stories"), inProject("/tests/stories")})
        EXPECT_EQ(readStories(stories, database).mistakes, std::vector<std::string>());
}

TEST_F(StoriesTest, ACheckAcceptsOneStoryOrAFolderOfStories) {
    write("good", GOOD);
    write("bad", changed("\"Lindhaven\",", "\"Lindhaven\""));
    std::filesystem::create_directories(folder.path + "none");
    const std::string bad = "bad/story.lua:7: ";
    // `folders` lists the accepted stories with a blank after each name. `mistake` is only the
    // beginning of the expected text, and an empty one means that there must be no mistake.
    struct {
        std::string checked, folders, mistake;
    } cases[] = {{"stories", "good ", bad},
                 {"stories/good", "good ", ""},
                 {"stories/good/", "good ", ""},
                 {"stories/bad", "", bad},
                 {"none", "", "There is no story in "},
                 {"nowhere", "", "There is no folder "}};
    for (const auto& row : cases) {
        std::string folders, mistake;
        // A path with no folder or no story makes `checkStories` throw instead of returning a
        // mistake. The message is put into the same variable, so one table covers both outcomes.
        try {
            const Stories checked = checkStories(folder.path + row.checked);
            for (const Story& story : checked.stories) folders += story.folder + " ";
            for (const std::string& told : checked.mistakes) mistake += told;
        } catch (const std::invalid_argument& refusal) {
            mistake = refusal.what();
        }
        EXPECT_EQ(folders, row.folders) << row.checked;
        EXPECT_EQ(mistake.substr(0, row.mistake.size()), row.mistake) << row.checked;
        // An empty beginning fits any text, so the comparison above can't notice an unexpected
        // mistake. This one does.
        EXPECT_EQ(mistake.empty(), row.mistake.empty()) << row.checked << ": " << mistake;
    }
    EXPECT_THROW(readStories(folder.path + "nowhere", database), std::invalid_argument);
}
