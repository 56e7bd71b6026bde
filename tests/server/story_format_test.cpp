// Tests how the server reads the files of a story: what the game gets from them, and which mistakes it
// reports to authors.
#include "platform/codecs.h"
#include "platform/files.h"
#include "server/stories/manuscript.h"
#include "server/tables/sleuth_parts.h"
#include "server/tables/tables.h"
#include "tests/platform/folder.h"
#include "tests/support/guide.h"
#include "tests/support/project.h"
#include "tests/support/temporary_value.h"
#include "tests/support/wav.h"

#include <fstream>
#include <gtest/gtest.h>
#include <regex>
#include <sys/resource.h>

using namespace server;
using namespace std::string_literals;
namespace fs = std::filesystem;

namespace {

using Texts = std::map<std::string, std::string>;

// A valid drawing that is awkward to read: stroke-width comes before width, the id contains a >
// and a double quote, and a line break and blanks surround the = of the height. Its size of 40 by
// 30 appears in expected values further down, such as the limits of the map "Town".
const std::string SVG = R"(<?xml version="1.0"?><svg stroke-width="9" id='a>"b' width="40"
    height = '30'/>)";

std::string frontMatter(const std::string& more = "") {
    return "return { title = 'Tale', authors = 'Ann', timePeriod = 'Today', city = 'Here', rating = 'teen',\n"
           "description = 'A tale.', cover = 'maps/town.svg',\n" +
           more + "}";
}

// Returns the values of these keys in each row, such as "a b, c d" for two keys in two rows.
std::string listed(const Rows& rows, std::initializer_list<const char*> keys) {
    std::string all;
    for (const Record& row : rows) {
        std::string values;
        // A blank goes before each value and the first blank is cut off afterwards. At least one
        // key is needed, since `substr(1)` throws on an empty text. A key that a row lacks also
        // throws, so a renamed column stops the test instead of giving an empty value.
        for (const char* key : keys) values += " " + row.at(key);
        all += (all.empty() ? "" : ", ") + values.substr(1);
    }
    return all;
}

// Filters its own copy of the rows and keeps their order, so the document of a test stays complete
// for the next question. Comparison is by text, as in "0" or "13".
Rows where(Rows rows, const char* key, const std::string& value) {
    std::erase_if(rows, [&](const Record& row) { return row.at(key) != value; });
    return rows;
}

// Makes a picture of one colour, which compresses to a small file whatever its size. Tests that
// need a large file or large dimensions change the bytes or the file size afterwards.
std::string pngWith(int width, int height) {
    const std::vector<uint32_t> pixels(size_t(width * height), 0xFF804020);
    return pngOf(pixels.data(), width, height, size_t(width));
}

// Gives an empty text if the file can't be opened. A search in the result then fails, rather than
// the reading itself.
std::string contentOf(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Puts a story called "tale" on the disk and reads it the way the server does. Tests of mistakes
// call `readWith` and look at what it returns. Tests of correct stories call `read`, which insists
// on there being no mistakes and keeps the result in `story` and `document`; the small helpers
// then search this document, so they are useful only after `read`.
struct StoryFormat : testing::Test {
    // Writes a story with these files, and reads it. Adds a story.lua, a map, a location and a person, unless
    // `files` replaces them.
    Stories readWith(Texts files) {
        // `insert` leaves names alone that are already in the map, and that is how a test's own
        // base.lua or story.lua replaces the one here. The base.lua of this list gives Ada a look
        // called "cross" with the emotion "Anger", and some tests count both.
        files.insert({{"story.lua", frontMatter()},
                      {"maps/town.svg", SVG},
                      {"base.lua", "map 'Town' location 'Inn' { at = { 1, 2 } }\n"
                                   "person 'Ada' { looks = { cross = { emotion = 'Anger' } } }"}});
        // Files of an earlier call in the same test must not be left over. The database is kept,
        // however, so a thing that is written again under the same name finds its old id.
        fs::remove_all(folder.path + "stories");
        for (const auto& [name, text] : files) {
            const fs::path path = folder.path + "stories/tale/" + name;
            fs::create_directories(path.parent_path());
            std::ofstream(path) << text;
        }
        // Expected mistakes would otherwise fill the output of the tests. The captured text is
        // dropped, and only the returned list counts.
        testing::internal::CaptureStderr();
        Stories read = readStories(folder.path + "stories", database);
        testing::internal::GetCapturedStderr();
        return read;
    }
    // The assertion leaves only this helper, not the test that called it. After a mistake the test
    // goes on with the `story` and `document` from before, so later failures can be mere
    // consequences of the first one.
    void read(const Texts& files, const std::string& languageID = "1") {
        Stories read = readWith(files);
        ASSERT_EQ(read.mistakes, std::vector<std::string>());
        story = read.stories.at(0);
        document = story.content.sectionsFor(story.playedID(), languageID);
        // The rows for the start of a play are kept apart from the content. Merging them lets a
        // test look up sections such as "ItemInstances" in the same document as the rest.
        document.merge(Sections(story.content.startRows));
    }

    // Asks for the id in the story "tale". An unknown name isn't an error: the database makes a
    // new id for it, so a typing mistake shows up as an id that no row has.
    std::string id(const char* kind, const char* name) { return database.idOf("tale", kind, name); }
    // Finds the text in the language that `read` was called with, and throws if the document has
    // no such text.
    std::string text(const std::string& textID) {
        return where(document["LanguageTranslatedText"], "textID", textID).at(0).at("translatedText");
    }
    // The first line with exactly these words wins, so a talk under test should not use the same
    // words twice. "none" isn't a number and so matches no id, and `offered` then returns an empty
    // text.
    std::string lineSaying(const std::string& words) {
        for (const Record& line : document["SmallTalks.smallTalkArray"])
            if (text(line.at("textID")) == words) return line.at("smallTalkID");
        return "none";
    }
    // Returns the responses that the player can give to a line, each with the answer to it. For example,
    // "Who?>Me., Please.>Fine.|No." means:
    // - The answer to "Who?" is "Me."
    // - The answer to "Please." is "Fine.", or "No." if the sleuth lacks what this response needs.
    std::string offered(const std::string& words) {
        // Responses that end the conversation lead to no line. For them this gives an empty text,
        // which is why "Bye.>" has nothing after the arrow.
        auto said = [&](const std::string& lineID) {
            const Rows lines = where(document["SmallTalks.smallTalkArray"], "smallTalkID", lineID);
            return lines.empty() ? "" : text(lines[0].at("textID"));
        };
        std::string all;
        // Rows are taken in the order of the document, so an expected text also fixes the order of
        // the responses. A fail id of "0" stands for no alternative answer, and then the part with
        // | is left out.
        for (Record& row : where(document["SmallTalkResponses"], "smallTalkID", lineSaying(words)))
            all += (all.empty() ? "" : ", ") + text(row["descriptionID"]) + ">" +
                   said(row["resultingSmallTalkID"]) +
                   (row["failSmalltalkID"] == "0" ? "" : "|" + said(row["failSmalltalkID"]));
        return all;
    }

    Folder folder;
    Database database{""};
    Story story;
    Sections document;
};

} // namespace

TEST_F(StoryFormat, EmotionsThatOnlyLooksOfItemsNameAreDeclared) {
    // The moods occur nowhere but in looks of items. They reach the section "Emotions" only if the
    // server collects emotions from these looks as well as from those of people.
    read({{"x.lua",
           "for i = 1, 100 do item('Coin ' .. i) { looks = { new = { emotion = 'Mood ' .. i } } } end"}});
    EXPECT_EQ(document["Emotions"].size(), 101u) << "Ada's anger, and a mood for each coin";
}

// In these cases x.lua is added to the default files, so the texts can rely on Ada, the location
// "Inn" and the map "Town". A case is about the first mistake of its story, and most of the
// expected texts are advice for an author and not just a refusal, so a changed wording has to be
// changed here too.
TEST_F(StoryFormat, EachMistakeIsReportedWithItsFileLineAndThing) {
    auto talk = [](const std::string& lines) { return "talk 'Ada' [[\n" + lines + "]]"; };
    const struct {
        std::string things, told; // the text of x.lua, and the mistake that the server must report
        // These files are added before the default ones, so an entry such as story.lua takes the
        // place of the default. An entry called x.lua would have no effect, because the loop puts
        // `things` there.
        Texts more = {};
    } cases[] = {
        {"person 'Bo' { at = 'Inn' }\nperson 'Cy' {\n -- att = 1\n att = 'Inn' }",
         "x.lua:4: the person \"Cy\": there is no key \"att\""},
        {"person 'Bo' { at = 'Inn' }\nperson 'Cy' { text = 'Pub',\n at = 'Pub' }",
         "x.lua:3: the person \"Cy\": there is no location \"Pub\""},
        {"person 'Bo '", "x.lua:1: the person \"Bo \": a name can't start or end with a space"},
        {"\nperson 'Bo' { text = 'He\nis' }", "x.lua:2: unfinished string near ''He'. Put a text of several"},
        {"person 'Bo' {\n at = Inn }", "x.lua:2: unknown word \"Inn\""},
        {"\npersn 'Bo'", "x.lua:2: unknown word \"persn\""},
        {"person('Bo', { at = 'Inn' })",
         "x.lua:1: leave out the brackets and the comma: person \"Bo\" { ... }"},
        {"person 'Bo' 'tall'", "x.lua:1: the person \"Bo\": write a table after its name"},
        {"person 'Bo' {\n'tall' }", "x.lua:2: the person \"Bo\": this value has no key, such as text"},
        {"note 'A' {\n hints = 'Up.',\n'Down.' }",
         "x.lua:3: the note \"A\": this value has no key. Put several texts in braces: hints = {"},
        {"person 'Bo' {\n text = 'Tall.', 'Old.' }", "x.lua:2: the person \"Bo\": this value has no key"},
        {"item 'Key' {\nweight = 0,5 }",
         "x.lua:2: the item \"Key\": this value has no key. Write several numbers in braces: { 860, 360 }, "
         "and decimals with a point: 0.5"},
        {"person 'Bo' {\n known = 1 }", "x.lua:2: the person \"Bo\": \"known\" must be true or false"},
        {"person 'Bo' {\n status = 'ill' }",
         "x.lua:2: the person \"Bo\": \"status\" must be one of \"there\", \"hidden\""},
        {"item \"Bo's Key\"\ntopic 'Bos Key'",
         "x.lua:2: the topic \"Bos Key\": the item \"Bo's Key\" already has this name, in tale/x.lua:1"},
        {"item 'Key' {\n picture = 'key.svg' }", "x.lua:2: the item \"Key\": there is no file key.svg"},
        {"item 'Key' {\n creditLink = 'ann.example' }",
         "x.lua:2: the item \"Key\": \"creditLink\" must be a web address"},
        {"item 'Key' { creditLink = 'mailto:ann@far.example?attach=/etc/passwd' }",
         "\"creditLink\" must be a web address"},
        {"item 'Key' { picture = '../other/key.svg' }", "there is no file ../other/key.svg"},
        {"item 'Key' {\n picture = 'base.lua' }",
         "x.lua:2: the item \"Key\": base.lua isn't an .svg, .png or .jpg"},
        {"item 'Key'",
         "x.lua:1: the item \"Key\": pictures/key.webp isn't an .svg, .png or .jpg",
         {{"pictures/key.webp", "RIFF"}}},
        {"item 'Key' {\n picture = 'IMG_2041.JPG' }",
         "x.lua:2: the item \"Key\": write the extension of IMG_2041.JPG in lower case",
         {{"IMG_2041.JPG", ""}}},
        {"media 'Rain' { file = 'song.MP3' }",
         "x.lua:1: the media \"Rain\": write the extension of song.MP3 in lower case",
         {{"song.MP3", ""}}},
        {"media 'Rain'",
         "x.lua:1: the media \"Rain\": there is no picture pictures/rain (.svg, .png, .jpg) and no "
         "sound sounds/rain (.mp3, .ogg, .wav, .mp3.txt)"},
        {"media 'Rain' {\n file = 'rain.gif' }",
         "x.lua:2: the media \"Rain\": \"file\" must be a picture (.svg, .png, .jpg) or a sound (.mp3, .ogg, "
         ".wav, .mp3.txt)",
         {{"rain.gif", "GIF89a"}}},
        {"media 'Rain'",
         "tale/sounds/rain.ogg: it isn't a WAV, MP3 or Ogg file",
         {{"sounds/rain.ogg", "fLaC"}}},
        {"item 'Rope'",
         "tale/pictures/rope.png: it isn't a PNG or JPEG file",
         {{"pictures/rope.png", "GIF89a"}}},
        {"item 'Rope'", "tale/pictures/rope.jpg: the file is empty", {{"pictures/rope.jpg", ""}}},
        {"item 'Old Rope'",
         "tale/pictures/old-rope.JPEG: the file for \"Old Rope\" must be called pictures/old-rope.jpg",
         {{"pictures/old-rope.JPEG", ""}}},
        {"person 'Tilda Stove'",
         "tale/pictures/Tilda-Stove.svg: the file for \"Tilda Stove\" must be called "
         "pictures/tilda-stove.svg",
         {{"pictures/Tilda-Stove.svg", SVG}}},
        {"item 'Ölkanne – alt'",
         "tale/Pictures/ölkanne-alt.svg: the file for \"Ölkanne – alt\" must be called "
         "pictures/Ölkanne-–-alt.svg",
         {{"Pictures/ölkanne-alt.svg", SVG}}},
        {"media 'Heavy Rain'",
         "tale/sounds/HeavyRain.mp3.txt: the file for \"Heavy Rain\" must be called "
         "sounds/heavy-rain.mp3.txt",
         {{"sounds/HeavyRain.mp3.txt", ""}}},
        {"item 'Rope'",
         "tale/pictures/rope.svg: pictures/rope.png has the same name, and players would get only that one",
         {{"pictures/rope.png", pngWith(9, 9)}, {"pictures/rope.svg", SVG}}},
        {"media 'Plan' { file = 'maps/town.svg', kind = 'music' }", "\"kind\" must be one of \"picture\""},
        {"\nmap 'Old Town'",
         "x.lua:2: the map \"Old Town\": draw maps/old-town.svg, or name a file in \"picture\""},
        {"person 'Bo' {\n looks = { emotion = 'Anger' } }",
         "x.lua:2: the person \"Bo\": write a look like this: looks = { angry = { emotion"},
        {"chapter 'A' { quiz = 'Q' } question 'Q' { oneOf = 'Yes' }", "story.lua:1: add quiz = \"…\""},
        {"map 'Old' {\n picture = 'maps/v1.2.svg' }",
         "x.lua:2: the map \"Old\": a map's path can have only one dot: ",
         {{"maps/v1.2.svg", SVG}}},
        {"map 'A' { picture = 'maps/town.svg',\n inside = 'A' }",
         "x.lua:2: the map \"A\": it is inside itself"},
        {"note 'A' { under = 'B' }\nnote 'B' { under = 'A' }\nnote 'C' { under = 'A' }",
         "x.lua:1: the note \"A\": it is under itself"},
        {"note 'A' { under = 'note: B' }\nnote 'B' { under = 'note: A' }",
         "x.lua:1: the note \"A\": it is under itself"},
        {"location 'Yard'", "\"at\" is missing: a point"},
        {"location 'Yard' {\n at = { 41, 2 } }",
         "x.lua:2: the location \"Yard\": it is outside the map \"Town\", which is 40 by 30"},
        {"location 'Yard' { at = { 1, 2 },\n leadsTo = 'Inn' }",
         "x.lua:2: the location \"Yard\": it must lead to another map"},
        {"spot 'Well' { at = 'Inn',\n box = { 41, 2, 5, 5 } }",
         "x.lua:2: the spot \"Well\": it is outside the map"},
        {"location 'Yard' {\n outline = '1,1 2,2 3' }",
         "x.lua:2: the location \"Yard\": \"outline\" must be three corners"},
        {"location 'Yard' { box = { 1, 2, 5, 5 },\n area = { 1, 2, 5, 5 } }",
         "x.lua:2: the location \"Yard\": a room has"},
        {"door 'Gate' { from = 'Inn', to = 'Inn' }", "it needs a \"box\" or an \"outline\""},
        {"event 'Theft' {\n time = '1926-02-30 10:00' }",
         "x.lua:2: the event \"Theft\": \"time\" must be a time such as"},
        {"event 'Theft' { time = { '1926-02-03 10:00',\n'1926-02-03 09:00' } }",
         "x.lua:2: the event \"Theft\": it ends before"},
        {"flag 'Tries' {\n value = 5, max = 3 }",
         "x.lua:2: the flag \"Tries\": \"value\" must be a number from 0 to 3"},
        {"sleuth 'Jo' { gender = 'Man', attributes = {\n Luck = 3 } }",
         "x.lua:2: the sleuth \"Jo\": there is no \"Luck\" among the attributes"},
        {"sleuth 'Jo' { gender = 'Man', attributes = {\n Nerve = 12 } }",
         "x.lua:2: the sleuth \"Jo\": \"Nerve\" must be a number from 1 to 10"},
        {"theme 'Night' { colours = {\n borderWidth = '#000000' } }",
         "x.lua:2: the theme \"Night\": themes have no element \"borderWidth\""},
        {"question 'Who' { people = 'Ada', oneOf = 'Yes' }", "it needs exactly one list"},
        {"chapter 'A'\nchapter 'B' { changes = {\n{ 'Inn' },\n{ 'Ada', look = 'glad' } } }",
         "x.lua:4: the chapter \"B\": \"Ada\" has no look \"glad\""},
        {"chapter 'A'\nchapter 'B' { changes = { { 'Inn', at = 'Inn' } } }", "there is no key \"at\""},
        {"item 'Key' {\n onGive = 'f()' }", "x.lua:2: the item \"Key\": there is no key \"onGive\""},
        {"item 'Key' {\n onGive = 'f()' }", " onTake onUse onCombine onDrop"},
        {"chase 'Run' { spaces = { { 'A', choices = { { 'On',\n to = 'B' } } } } }",
         "x.lua:2: the chase \"Run\": there is no space \"B\""},
        {"chase 'Run' { spaces = { { 'A', choices = {\n{ 'On' } } } } }",
         "x.lua:2: the chase \"Run\": it needs a space that it leads \"to\""},
        {"chase 'Run' { spaces = { { 'A', choices = { { 'Hit him',\n kind = 'fight' } } } } }",
         "x.lua:2: the chase \"Run\": \"kind\" must be one of \"give up\""},
        {"chase 'Run' { spaces = { { 'A', choices = { { 'On', to = 'A',\n needs = 'rapport 2' } } } } }",
         "x.lua:2: the chase \"Run\": rapport doesn't count in a chase"},

        {"\nclue 'A' { text = “Hm” }", "x.lua:2: there is a character such as é or “ outside"},
        {"\nclue 'A' { text = 'It's late.' }",
         "x.lua:2: before \"s\", a comma or a } is missing, or a \\ before a quote"},
        {"note 'A' {\n hints = { \"Up.\" \"Down.\" } }", "x.lua:2: before \"Down.\", a comma"},
        {"item 'A' {\n weight = 3 # kg\n}", "near '#'. Start a comment with --"},
        {"item 'A' {\n at = Old Inn }", "x.lua:2: names and texts need quotes"},
        {"item 'A' { known = true\n weight = 3 }", "x.lua:2: before \"weight\", a comma"},
        {"item 'A' {\n counted by = 'B' }",
         "x.lua:2: before \"by\", a comma or a } is missing, or the key isn't one word"},
        {"item 'A' {\n'text' = 'Hm' }", "x.lua:2: write a key as one word, without quotes"},
        {"item 'A' {\n counted-by = 'B' }", "x.lua:2: write a key as one word, without quotes"},
        {"item 'A' {\n text: 'Hm' }", "x.lua:2: write = after a key, not :"},
        {"item 'A' {\n at = at = 'Inn' }",
         "x.lua:2: write a key as one word, without quotes, and a single = after it"},
        {"\nitem 'A' { looks = { new = { emotion 'Joy' } } }",
         "x.lua:2: the item \"A\": a = is missing after one of the keys"},
        {"item 'A' {\n text 'Hm' }", "x.lua:2: write a single = after text"},
        {"chapter 'A' {\n next 'B' }", "x.lua:2: write a single = after next"},
        {"local folk = { 'Bo' }\nfor _, one in ipairs(folk) do person(one) end",
         "x.lua:2: only scripts can use ipairs. In this file, go through a list with for i"},
        {"\n  itm 'A' { text = 'Hm' }", "x.lua:2: unknown word \"itm\""},
        {"\nitem 'A' {\n looks = { a = {}\n}", "x.lua:2: this \"{\" has no \"}\""},
        {"item 'A' {}\nitem 'B' { text = [[Hm }", "x.lua:2: this text has no ]]"},
        {"item 'A' (\n text = 'Hm' )", "x.lua:2: write { } around keys"},
        {"location 'Yard' {\n at = ( 860, 360 ) }", "x.lua:2: write a list in braces, such as { 860, 360 }"},
        {"question 'Q' { oneOf = [ 'No (never)', 'Yes' ] }", "write a list in braces"},
        {"clue 'A' { text = [[Hm }\nclue 'B' { text = [[Hm]] }", "x.lua:2: a text starts here"},
        {"clue 'A' { text = [[\nOne {Ada}.\nTwo {Bo}.]] }",
         "x.lua:3: the clue \"A\": there is nothing called \"Bo\" that a link can lead to"},
        {"clue 'A' {\n text = '{Ada|the verger}' }",
         "x.lua:2: the clue \"A\": in a link, the name comes last: {the verger|Ada}"},
        {"clue 'A' { text = [[\nЖ and Ω.\nNot 漢.]] }",
         "x.lua:3: the clue \"A\": the game can't print \"漢\", U+6F22"},
        {"clue 'Ada' {\n text = '{Ada}' }",
         "x.lua:2: the clue \"Ada\": say which you mean: \"person: Ada\" or \"clue: Ada\""},
        {"clue 'A' {\n text = '{Ada' }", "x.lua:2: the clue \"A\": a link has no }"},
        {"note 'A' {\n hints = '{Ada}' }", "x.lua:2: the note \"A\": this text can't have links"},
        {"clue 'A' { text = 'Hm' }",
         "words/german.txt:2: there is nothing called \"Krug\"",
         {{"words/german.txt", "Hm\n= {Krug}"}}},
        {"clue 'A' { text = '{Inn}' }",
         "words/german.txt:5: a link keeps the declared name: {Krug|Inn}",
         {{"words/german.txt", "Inn\n= Krug\n\n{Inn}\n= {Krug}"}}},
        {"", "words/german.txt:1: write the original text", {{"words/german.txt", "Inn\nKrug"}}},
        {"",
         "words/german.txt:3: put an empty line before the next text",
         {{"words/german.txt", "Inn\n= Krug\nTown\n= Stadt"}}},
        {"",
         "words/german.txt:3: only the first line of a translation begins with =",
         {{"words/german.txt", "Inn\n= Der alte\n= Krug"}}},
        {"clue 'A' { text = '{Bo}' }",
         "tale/people.lua.txt: this file isn't read: the name of a Lua file must end in .lua",
         {{"people.lua.txt", "person 'Bo'"}}},
        {"", "words/latin.txt:1: the game has no such language", {{"words/latin.txt", ""}}},

        {"item 'Key' {\n onUse = { Used = '' } }",
         "x.lua:2: the item \"Key\": \"onUse\" has states, but none called \"start\""},
        {"item 'Key' { onUse = [[\nlocal a = Item.Key\nlocal b = Item.Kye]] }",
         "x.lua:3: the item \"Key\": there is no Item.Kye"},
        {"location 'Old Inn' { at = { 1, 2 } }\nitem 'Key' { onUse = 'f(Location.Old Inn) ' }",
         "x.lua:2: the item \"Key\": there is no Location.Old. Write spaces as _: Location.Old_Inn"},
        {"item 'Key' { onUse = 'f(Old Inn)' }", "write names like this: People.Ada_Quill"},
        {"item 'Key' { onUse = 'f(Item.Key Item.Key)' }", "before a name or 0, a comma or a ) is missing"},
        {"item 'Key' { onUse = [[\nif Effects.getFlag(a) == 1\nf() end]] }",
         "x.lua:3: the item \"Key\": \"then\" is missing at the end of the line above"},
        {"item 'Key' { onUse = [[\nif a then\nf() end\nif b\nf() end]] }",
         "x.lua:5: the item \"Key\": \"then\" is missing at the end of the line above"},
        {"item 'Key' { onUse = [[\nif (a == 1) {\nf() }\n]] }",
         "x.lua:3: the item \"Key\": 'then' expected near '<eof>'"},
        {"item 'Key' { onUse = [==[\nf()\n--[[ addScore() on the Map.\n]==] }",
         "x.lua:3: the item \"Key\": this comment has no ]]"},
        {"item 'Key' { onUse = 'if Flag.Coins==2 then f() end' } flag 'Coins'",
         "its value is Effects.getFlag(Flag.Coins)"},
        {"item 'Key' { onUse = 'f(State.Used)', onTake = { start = '', Used = '' } }",
         "there is no State.Used"},
        {"item 'Key' { onUse = 'f(Look.Person#Ada#glad)' }", "has no look \"glad\""},
        {"item 'Key' { onUse = [[\nf()\nif a = 1 then end]] }",
         "x.lua:3: the item \"Key\": 'then' expected near '='. Compare with ==, >= or <="},
        {"item 'Key' { onUse = [[\nf('Effects.loud')\nEffects.addScore(Effects.getflag (1))]] }",
         "x.lua:3: the item \"Key\": there is no command Effects.getflag"},
        {"item 'Key' { onUse = 'Effect.addScore(1)' }", "write Effects.addScore, not Effect.addScore"},
        {"item 'Key' { onUse = 'if x then addScore(1) end' }", "write Effects.addScore, not just addScore"},
        {"item 'Key' { onUse = [[\nf()\nEffects.displayClue(Item.Key)]] }",
         "x.lua:3: the item \"Key\": Effects.displayClue takes a name that begins with Clue., not Item.Key"},
        {"location 'Old Inn' { at = { 1, 2 } }\n"
         "item 'Key' { onUse = 'Effects.movePerson(People.Ada, \"Old Inn\")' }",
         "Effects.movePerson takes a name without quotes: Location.Old_Inn"},
        {"item 'Rope' { onUse = 'Effects.displayMessageBox(\"Rope\")' }",
         "takes a name without quotes that begins with Clue., not \"Rope\""},
        {"flag 'Sent' { onChange = 'Effects.setFlag(Flag.Sent, true)' }",
         "Effects.setFlag takes a number: write 1, not true"},
        {"item 'Key' { onUse = [[\nif Effects.isItemKnown(Item.Key) then f() end]] }",
         "x.lua:2: the item \"Key\": Effects.isItemKnown returns a number"},
        {"item 'Key' { onUse = 'f(not Effects.getFlag(a))' }", "write Effects.getFlag(...) == 0"},
        {"item 'Key' { onUse = 'f( Effects.getFlag(a) == false)' }", "write Effects.getFlag(...) == 0"},
        {"item 'Key' { onUse = 'f( Effects.getFlag(a) ~= false)' }", "write Effects.getFlag(...) == 1"},
        {"item 'Key' { onUse = 'f(not Effects.getFlag(a) == 3)' }",
         "put brackets around the comparison after \"not\""},
        {"item 'Key' { onUse = 'f( Effects.getFlag(a) == \"1\")' }",
         "Effects.getFlag returns a number, never \"1\""},
        {"flag 'Coins' { onChange = 'if Flag.Coins == 1 then f() end' }",
         "its value is Effects.getFlag(Flag.Coins)"},
        {"item 'Key' { onUse = 'if a != 1 then f() end' }", "Write ~= instead of !="},
        {"item 'Key' { onUse = 'f(a != 1)' }", "Write ~= instead of !="},
        {"\n# Keys\nitem 'Key'", "x.lua:2: unexpected symbol near '#'. Start a comment with --"},
        {"item 'Key' { onUse = 'f(Effects.getFlag(g(1)) == true)' }", "Effects.getFlag returns a number"},
        {"item 'Key' { onUse = 'Effects:refreshMap()' }", "write a dot, not a colon: Effects.refreshMap"},
        {"item 'Key' { onUse = 'f(Person.Ada)' }", "write People.Ada, not Person.Ada"},
        {"item 'Key' { onUse = 'f(Items.Key)' }", "write Item.Key, not Items.Key"},
        {"spot 'Lens' { at = 'Inn', box = { 1, 2, 5, 5 }, onClick = 'f(Hover.Lens)' }",
         "write Hovers.Lens, not Hover.Lens"},
        {"flag 'Coins' { onChange = 'Effects.setFlag(2, Flag.Coins)' }",
         "Effects.setFlag takes a name that begins with Flag., not 2"},
        {"clue 'A' item 'Key' { onUse = 'Effects.displayClue(A)' }",
         "Effects.displayClue takes a name that begins with Clue., not A"},
        {"item 'Key' { onUse = [[\nf()\nif a then\ng()\n]] }",
         "x.lua:3: the item \"Key\": this \"if\" has no \"end\""},
        {"item 'Key' { onUse = [[\nif a then\nf()\nelse if b then\ng()\nend]] }",
         "x.lua:2: the item \"Key\": this \"if\" has no \"end\". \"else if\" needs an \"end\" of its own"},
        {"item 'Key' { onUse = [[\nif a then f() end end]] }",
         "x.lua:2: the item \"Key\": there is one \"end\""},
        {"item 'Key' { onUse = [[\nEffects.addButtonArrow(\"sub_cluse\")]] }",
         "x.lua:2: the item \"Key\": there is no button \"sub_cluse\". You can use: \"main_sleuth\""},
        {"clue 'A' { onShow = 'Effects.displayTutorial(Clue.A, \"smal\")' }",
         "there is no size \"smal\". You can use: \"small\", \"medium\", \"large\""},
        {"flag 'Coins' {\n onChange = { start = 'f()', later = 'g()' } }",
         "x.lua:2: the flag \"Coins\": \"onChange\" always runs \"start\""},
        {"item 'Key' {\n onUse = function() end }",
         "x.lua:2: the item \"Key\": \"onUse\" must be a script in quotes"},
        {"item 'Key' { onUse = Effects.addScore(1) }", "Put a script in quotes"},
        {"item 'Key'",
         "pictures/key.svg: a drawing needs a size",
         {{"pictures/key.svg", "<svg viewBox='0 0 9 9'/>"}}},
        {"item 'Key'", "pictures/key.svg: it isn't an SVG drawing", {{"pictures/key.svg", ""}}},
        {"item 'Key'", "pictures/key.svg: it isn't an SVG drawing", {{"pictures/key.svg", "<html/>"}}},
        {"item 'Key'",
         "pictures/key.svg: a drawing needs a size in pixels",
         {{"pictures/key.svg", "<svg width='210mm' height='9px'/>"}}},
        {"item 'Key'",
         "tale/pictures/key.svg: a drawing of 30000 by 20000 pixels is too large",
         {{"pictures/key.svg", "<svg width='30000' height='20000'/>"}}},
        {"item 'Key'",
         "tale/pictures/key.png: the file has 6 MB, and the limit is 4 for so few pixels",
         {{"pictures/key.png", pngWith(9, 9) + std::string(5 << 20, ' ')}}},
        {"",
         "story.lua:4: nothing can come after what \"return\" returns",
         {{"story.lua", frontMatter() + "\nperson 'Bo'"}}},
        {"",
         "cover.svg: a drawing needs a size",
         {{"story.lua", frontMatter("cover = 'cover.svg'")},
          {"cover.svg", "<svg width='100%' height='100%'/>"}}},
        {"item 'Key' {\n onUse = 's/use.lua' }", "x.lua:2: the item \"Key\": there is no file s/use.lua"},
        {"item 'Key' { onUse = 's/use.lua' }",
         "s/use.lua:3: there is no Profession.Spy",
         {{"s/use.lua", "-- the Map.\nf(Profession.Taxi_driver)\nf(Profession.Spy)"}}},

        {"talk 'Bo' 'BO: Hm.'", "the talk \"Bo\": there is no person \"Bo\""},
        {talk("ADA: Hm.\n! s/talk.lua"), "x.lua:3: the talk \"Ada\": there is no file s/talk.lua"},
        {talk("ADA: Hm.\n! f()\n! s/talk.lua"),
         "x.lua:4: the talk \"Ada\": '=' expected near '/'. Write the name"},
        {talk("ADA: Hm.\n! s/talk.lua"),
         "s/talk.lua:2: there is no command Effects.shout",
         {{"s/talk.lua", "f()\nEffects.shout()"}}},
        {talk("# A\nADA: Hm.\n# B\nADA: Hm.\nADA: Again."),
         "x.lua:6: the talk \"Ada\": this line doesn't answer anything"},
        {talk("ADA: Hm.\nYOU (end): Bye."), "x.lua:3: the talk \"Ada\": indent YOU under"},
        {talk("ADA: Hm.\n  YOU: Well?"), "x.lua:3: the talk \"Ada\": YOU needs an answer"},
        {talk("ADA: Hm.\n  YOU: Well?\n  ADA: A.\n  ADA: B."),
         "x.lua:5: the talk \"Ada\": this YOU already has an answer"},
        {talk("ADA: Hm.\n  (glad)"), "x.lua:3: the talk \"Ada\": \"glad\" is neither a direction"},
        {talk("ADA: Hm.\n  YOU [once]: Who?\n  ADA: I."),
         "x.lua:3: the talk \"Ada\": put a speaker's directions"},
        {talk("ADA: Hm.\nif Effects.rollDice(1, 6) == 1 then"),
         "x.lua:3: the talk \"Ada\": start each line of a script with !"},
        {talk("ADA: Effects.addScore(1)"),
         "x.lua:2: the talk \"Ada\": put a script on a line of its own that starts with !"},
        {talk("ADA: Hm.\n  s/ten.lua\n  YOU (end): Bye."),
         "x.lua:3: the talk \"Ada\": put a script on a line of its own that starts with !, like this: ! "
         "s/ten.lua",
         {{"s/ten.lua", "f()"}}},
        {talk("ADA: Hm.\n  YOU: Well?\n  ADA: s/ten.lua\n  s/ten.lua"),
         "x.lua:4: the talk \"Ada\": put a script on a line of its own",
         {{"s/ten.lua", "f()"}}},
        {talk("ADA: Hm.\n  YOU (end): ! s/ten.lua"),
         "x.lua:3: the talk \"Ada\": put a script on a line of its own",
         {{"s/ten.lua", "f()"}}},
        {talk("ADA: Hm.\n  YOU (once, needs Key): Who?\n  ADA: I."),
         "x.lua:3: the talk \"Ada\": put ; between directions: (once; needs Key)"},
        {talk("ADA (reveals Ada, Inn, rapport +1): Hm."), "directions: (reveals Ada, Inn; rapport +1)"},
        {"clue 'Mud, Dry' " + talk("ADA (reveals Mud, Dry, Inn, rapport +1): Hm."),
         "directions: (reveals Mud, Dry, Inn; rapport +1)"},
        {"clue 'Mud, Dry' " + talk("ADA (reveals Mud, Dry, Kye): Hm."), "there is nothing called \"Kye\""},
        {"item 'Clock Tower' item 'Tower' " + talk("ADA (reveals Clock, Tower): Hm."),
         "there is nothing called \"Clock\""},
        {talk("# About Inn\nADA: Old."), "x.lua:2: the talk \"Ada\": write \"about\" with a small letter"},
        {talk("ADA (rapport much): Hm."), "x.lua:2: the talk \"Ada\": write a change of rapport like this"},
        {talk("ADA: Hm.\n  YOU: (once) What?\n  ADA: I."),
         "x.lua:3: the talk \"Ada\": put directions before the colon: YOU (once): ..."},
        {talk("ADA: Hm.\n  YOU: What?\n  ADA: (reveals Inn) There."), "before the colon: ADA (reveals Inn)"},
        {talk("ADA: Hm.\n  You (end): Bye."), "x.lua:3: the talk \"Ada\": write YOU in capitals"},
        {talk("ADA: Hm.\n  YOU (needs Charm; end): Well?"),
         "x.lua:3: the talk \"Ada\": say how much of it is needed: Charm 5"},
        {talk("ADA: Hm.\n  YOU (go to End): Well?"), "x.lua:3: the talk \"Ada\": there is no scene \"End\""},
        {talk("ADA: Hm.\n  YOU (go to about Inn): Well?\n# about Inn\nADA: Old."),
         "x.lua:3: the talk \"Ada\": small talk can't lead to talk about a topic"},
        {talk("ADA: Hm.\n  YOU (needs Luck 3; end): Well?"),
         "x.lua:3: the talk \"Ada\": there is no item, flag, attribute, profession or gender \"Luck 3\""},
        {talk("ADA: Hm.\n  YOU: Well?\n  ADA: A.\n  ADA (else): B."),
         "x.lua:3: the talk \"Ada\": with an \"else\", YOU must have exactly one \"needs\""},
        {talk("# about Inn\nADA: Hm.\n  YOU (needs Man; end): Well?"),
         "x.lua:4: the talk \"Ada\": in talk about a topic the game offers every response"},
        {talk("# A\nADA: Hm.\n## A\nADA: Ha."), "x.lua:4: the talk \"Ada\": there is another scene called"},

        {"", "story.lua:3: there is no location \"Pub\"", {{"story.lua", frontMatter("start = 'Pub'")}}},
        {"",
         "story.lua:4: there is no button \"map\"",
         {{"story.lua", frontMatter("hide = { 'sub_solve',\n'map' }")}}},
        {"sleuth 'Jo' { gender = 'Man' }",
         "story.lua:3: the player chooses 2 of the sleuths, and 1 can start",
         {{"story.lua", frontMatter("party = 2")}}},
        {"", "story.lua:3: the game can't print \"漢\"", {{"story.lua", frontMatter("credit = '漢'")}}},
        {"", "story.lua:3: the game can't print \"漢\"", {{"story.lua", frontMatter("authors = '漢'")}}},
        {"",
         "story.lua:3: \"creditLink\" must be a web address",
         {{"story.lua", frontMatter("creditLink = 'ann@tale.example'")}}},
        {"",
         "story.lua:3: \"website\" must be a web address",
         {{"story.lua", frontMatter("website = 'https:tale.example'")}}},
        {"",
         "story.lua:3: \"amazon\" must be an address that begins with \"https://www.amazon.com/\"",
         {{"story.lua", frontMatter("amazon = 'https://tale.example/dp/3'")}}},
    };
    // The case is copied, not referenced, because the loop adds x.lua to its files.
    for (auto [things, told, files] : cases) {
        files["x.lua"] = things;
        const Stories read = readWith(files);
        // None of these stories is a draft, so a single mistake is enough to keep the story out of
        // the result.
        EXPECT_TRUE(read.stories.empty()) << told;
        const std::string first = read.mistakes.empty() ? "" : read.mistakes[0];
        // The beginning is checked apart from `told`, because many expected texts leave out the
        // folder and some even the file. An empty list of mistakes becomes an empty text and fails
        // here as well.
        EXPECT_TRUE(first.starts_with("tale/") && first.find(told) != first.npos)
            << first << "\nshould contain: " << told;
    }
    // Reading goes on after a wrong thing: two people with unknown locations on one line give two
    // mistakes, not only the first.
    EXPECT_EQ(readWith({{"x.lua", "person 'Bo' { at = 'A' } person 'Cy' { at = 'B' }"}}).mistakes.size(), 2u);
}

TEST_F(StoryFormat, EveryWrongLineOfAScriptOrTalkIsReportedOnce) {
    const Stories read =
        readWith({{"x.lua", "item 'Key' { onUse = 's/use.lua', onTake = 's/use.lua' }\n"
                            "talk 'Ada' [[\nADA: Hm.\n YOU (loud; end): A.\n YOU (end): {Bo}\n]]"},
                  {"s/use.lua", "f(Item.A)\nf(Item.Key)\nEffects.shout()"}});
    // Comparing the complete list shows that the shared file isn't reported once per hook, and
    // that checking continues after the first wrong line. Mistakes in a script file are told with
    // that file's line and no thing, those in a talk with the name of the talk.
    EXPECT_EQ(read.mistakes, (std::vector<std::string>{
                                 "tale/s/use.lua:1: there is no Item.A",
                                 "tale/s/use.lua:3: there is no command Effects.shout",
                                 "tale/x.lua:4: the talk \"Ada\": \"loud\" isn't a direction for YOU",
                                 "tale/x.lua:5: the talk \"Ada\": this text can't have links: {Bo}",
                             }));
}

// There are no expectations at the end because `read` already fails on any mistake. The lines come
// close to what other tests expect to be refused, and each new check of scripts or talks should
// still let them pass.
TEST_F(StoryFormat, UnusualButCorrectScriptsAreAccepted) {
    // Some of the traps: a local function may be called addScore like a command, commands in
    // comments and long texts don't count, and photo-1-2.svg belongs to the look "2" of "Photo 1",
    // not to "Photo 12". In the talk, brackets with unknown names after the colon and a script's
    // path within a sentence are plain words, and a scene's name may contain ", once".
    read({{"pictures/Key.svg", SVG}, // the picture of the media "Lock", not of the item "Key"
          {"pictures/photo-1-2.svg", SVG},
          {"s/old.lua", "f() -- not Effects.shout()\n--[[\nEffects.setFlag(Flag.Where, true)\n]]\n"
                        "--[==[\nf[[x]] Effects.shout()\n]==]"},
          {"x.lua", R"lua(item 'Photo 1' { looks = { ['2'] = {} } } item 'Photo 12'
          media 'Lock' { file = 'pictures/Key.svg' } item 'Key' { onUse = [[
        local function addScore(clue) Effects.displayTutorial(clue, "small") end
        addScore(Clue.A)
        Effects.makeTopicKnown(Item.Key)
        Effects.setFlag(Flag.Where, Location.Inn)
        Effects.haveConversation(People.Ada, "", some[1])
        Effects.moveItem(Item.Key, Effects.getItemLocation(Item.Key))
        Effects.setTopicTalk(0)
        local A = Clue.A Effects.displayClue(A)
        for _, t in pairs(some) do t.addScore() end
        Effects.displayTutorialNonCenter(Clue.A, "top" .. some, '')
        if 1 == Effects.isItemKnown(Item.Key) and some then some = some and Effects.getFlag(Flag.Where) or 0 end
    ]] } clue 'A' flag 'Where' { onChange = { start = 'Effects.continueToState(State.More)', More = 'f()' } }
    item 'spare tape' { onUse = 's/old.lua' } item 'voice recorder'
    talk 'Ada' [[ADA (reveals spare tape, voice recorder): (reveals a knife) Yes?
        It is in s/old.lua
        !--s/unfinished.lua
        YOU (end): (sighs) No.
        YOU (go to Oh, once): When?
        ## Oh, once
        ADA: It was s/old.lua]])lua"}});
}

TEST_F(StoryFormat, OnlyACheckReadsPicturesAndSoundsCompletely) {
    const std::string png = pngWith(99, 99);
    // Cutting off the last 9 bytes leaves the header of a PNG intact, so its size can still be
    // read. key.png is whole and lamp.svg has 100,000 blanks before its first tag; both are
    // correct and must not appear among the mistakes.
    const Texts files = {{"x.lua", "item 'Rope' item 'Key' item 'Cup' item 'Lamp' media 'Rain' media 'Wind'"},
                         {"story.lua", frontMatter("cover = 'cover.png'")},
                         {"cover.png", png.substr(0, png.size() - 9)},
                         {"pictures/rope.png", png.substr(0, png.size() - 9)},
                         {"pictures/key.png", png},
                         {"pictures/cup.svg", "<svg width='9' height='9'>\n<g id='A & B'/>\n</svg>"},
                         {"pictures/lamp.svg", std::string(100'000, ' ') + "<svg width='9' height='9'/>"},
                         {"sounds/rain.wav", wav(0)},
                         {"sounds/wind.mp3.txt", "sine X4 0 1 2 0.5"}};
    EXPECT_EQ(readWith(files).mistakes, std::vector<std::string>())
        << "when the server starts, it reads only their headers";
    EXPECT_EQ(checkStories(folder.path + "stories").mistakes,
              (std::vector<std::string>{"tale/cover.png: it was cut off",
                                        "tale/pictures/cup.svg: line 2: write & as &amp; in a drawing",
                                        "tale/pictures/rope.png: it was cut off",
                                        "tale/sounds/rain.wav: the sound is empty",
                                        "tale/sounds/wind.mp3.txt: line 1: unknown note: X4"}));

    // The three limits differ by kind of file: a recipe for a tone may have 4 MB, a picture 64 and
    // a recording 256.
    const struct {
        std::string file;
        size_t most; // in MB
    } cases[] = {{"sounds/wind.mp3.txt", 4}, {"pictures/rope.png", 64}, {"sounds/rain.wav", 256}};
    for (const auto& c : cases) {
        const std::string path = folder.path + "stories/tale/" + c.file;
        // The old size is needed to undo the change at the end of the round. A file left too large
        // would add its own mistake to the next one.
        const size_t size = fs::file_size(path);
        // One byte more than the limit. Growing a file this way writes no data, and the reading at
        // the start of the server must already refuse it by its size.
        fs::resize_file(path, (c.most << 20) + 1);
        EXPECT_EQ(readStories(folder.path + "stories", database).mistakes,
                  std::vector<std::string>{"tale/" + c.file + ": such a file can have at most " +
                                           std::to_string(c.most) + " MB"});
        fs::resize_file(path, size);
    }
}

// A script of this story compares a flag with a person. So the check searches all Lua files for a script that
// sets the flag to a person. Here these files have 2 GB together.
TEST_F(StoryFormat, ACheckReadsVeryLargeLuaFilesWithoutFillingTheMemory) {
    Texts files = {{"x.lua",
                    "flag 'Thief' item 'Key' { onUse = 'if Effects.getFlag(Flag.Thief) == People.Ada "
                    "then Effects.hideGUI() end' }"},
                   {"s/set.lua", "Effects.setFlag(Flag.Thief, People.Ada)"}};
    // Makes eight empty files, a.lua to h.lua, next to set.lua. They are written through
    // `readWith` and made large afterwards, so the 2 GB are never held as texts in this test.
    for (char name = 'a'; name <= 'h'; ++name) files["s/"s + name + ".lua"] = "";
    readWith(files);
    const std::string stories = folder.path + "stories", scripts = stories + "/tale/s/";
    // 255 MB times eight is 2040 MB. The files grow without being written, and the added part
    // reads as zero bytes.
    for (char name = 'a'; name <= 'h'; ++name) fs::resize_file(scripts + name + ".lua", 255 << 20);
    // The system reports the highest use of the process so far, a number that never falls. The
    // difference taken below is thus how far the check goes beyond everything before it, including
    // the memory that the preparation needed.
    const auto mostMemory = [] { // in KB
        rusage use;
        getrusage(RUSAGE_SELF, &use);
        return use.ru_maxrss;
    };
    const long before = mostMemory();
    const Stories checked = checkStories(stories);
    EXPECT_EQ(checked.mistakes, std::vector<std::string>());
    // An empty list proves that the search has reached set.lua and found the flag being set to a
    // person. Otherwise the check would remark that Effects.getFlag returns a number, never
    // People.Ada.
    EXPECT_EQ(checked.remarks, std::vector<std::string>());
    // One file of 255 MB is about 261,000 KB, so two of them in memory at the same time would
    // already exceed the limit.
    EXPECT_LT(mostMemory() - before, 500'000);

    // Opening the file empties it. It then gets 100,000 calls that are nested in one another and
    // never closed, which makes the search for their ends expensive.
    std::ofstream endless(scripts + "set.lua");
    for (int i = 0; i < 100'000; ++i) endless << "Effects.setFlag(";
    // The stream is still in scope while the check runs, so without closing it the end of the text
    // could be stuck in its buffer.
    endless.close();
    // A check has a time limit of its own, separate from the one for reading stories at the start
    // of the server.
    const TemporaryValue time(ReadTimeLimit::inCheck.seconds, 0.1);
    const std::vector<std::string> mistakes = checkStories(stories).mistakes;
    ASSERT_FALSE(mistakes.empty());
    EXPECT_PRED_FORMAT2(testing::IsSubstring, ReadTimeLimit::inCheck.mistake, mistakes.back());
}

TEST_F(StoryFormat, AllPicturesOfAStoryTogetherHaveSizeLimits) {
    // The second map exists so that locations on "Town" have somewhere to lead to: the icons are
    // tested on locations with `leadsTo`, and these must lead to another map.
    Texts files = {{"base.lua", "map 'Town' map 'Hills' location 'Hill' { map = 'Hills', at = { 1, 2 } }"},
                   {"maps/hills.svg", SVG}};
    // Change the size in the header of a small PNG to 5000 by 5000 pixels.
    const std::string header = pngWith(9, 9).replace(16, 8, "\0\0\x13\x88\0\0\x13\x88"s);
    // Prepares 19 drawings with 16 million pixels each and 19 photos whose headers claim 25
    // million each. None of them counts before a thing in x.lua uses it.
    for (char name = 'a'; name <= 's'; ++name) {
        files["drawn/"s + name + ".svg"] = "<svg width='4000' height='4000'/>";
        files["photos/"s + name + ".png"] = header;
    }
    readWith(files);
    const std::string stories = folder.path + "stories";
    // 60 MB stays below the 64 MB that a single picture may have, so only the total can be too
    // large.
    for (const auto& photo : fs::directory_iterator(stories + "/tale/photos")) resize_file(photo, 60 << 20);

    const struct {
        // The test adds the pictures a, b, c and so on to the story, one after the other. `last` is the first
        // picture with which their total size exceeds the limit.
        char last;
        // The totals follow from the counts. 19 drawings make 304 million pixels, and the small
        // maps push this slightly higher, shown as 305; 18 make 288. Five icons make 125 million,
        // while four reach 100 exactly and are still allowed. Five photos have 314,572,800 bytes,
        // shown as 315 MB. A person's look "same" uses the same photo, and it counts once, or the
        // third person would already be too much.
        std::string thing, told;
    } cases[] = {
        {'s', "item '#' { picture = 'drawn/#.svg' }\n",
         "drawings have 305 million pixels in total, and the limit is 300"},
        {'e', "location '#' { at = { 1, 2 }, leadsTo = 'Hill', icon = 'photos/#.png' }\n",
         "icons and the pictures of its themes have 125 million pixels in total, and the limit is 100"},
        {'e', "person '#' { picture = 'photos/#.png', looks = { same = {} } }\n",
         "PNG and JPEG files of maps and looks have 315 MB in total, and the limit is 256"}};
    for (const auto& c : cases) {
        // Opening x.lua empties it, so the pictures of one case don't count in the next.
        std::ofstream things(stories + "/tale/x.lua");
        for (char name = 'a'; name <= c.last; ++name) {
            // Reads the story before each new picture. This shows that the limit isn't reached any
            // sooner than with the picture `last`.
            EXPECT_EQ(readStories(stories, database).mistakes, std::vector<std::string>());
            // The stream stays open from round to round, so the new line has to be flushed for the
            // next reading to see it.
            things << std::regex_replace(c.thing, std::regex("#"), std::string(1, name)) << std::flush;
        }
        EXPECT_EQ(readStories(stories, database).mistakes, std::vector{"tale: its " + c.told});
    }
}

TEST_F(StoryFormat, ACheckRemarksOnWhatWorksButWasProbablyMeantDifferently) {
    std::string photo = contentOf(Files::programFolder() + "Assets/jpg/CasePage03.jpg");
    // The block goes in right after the two bytes that begin every JPEG, where cameras put their
    // Exif data. It contains zero bytes, so the literal needs the suffix s: as a plain C string it
    // would end at the first of them.
    photo.insert(2, "\xFF\xE1\0\x22"
                    "Exif\0\0"
                    "II*\0\x08\0\0\0"
                    "\x01\0"
                    "\x12\x01\x03\0\x01\0\0\0\x06\0\0\0"
                    "\0\0\0\0"s);
    const Texts files = {
        {"pictures/ada.jpg", photo},
        {"pictures/adda.svg", SVG},
        {"talk.lua.txt", "talk 'Ada'"},
        {"talk.lua", ""},
        {"pictures/rain.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'><g id='a'/>\n"
                              "<!-- <image href='old.png'/> --><use href='#a'/><a\thref='ann.html'/>\n"
                              "<image href='data:image/png;base64,'/><image href\n= 'lamp.png'/>"
                              "<text>href='no link'</text><switch><foreignObject requiredFeatures='HTML'/>"
                              "<text/></switch>\n<text><textPath href='#a'>Rain</textPath></text></svg>"},
        {"sounds/rain.wav", wav(9)},
        {"sounds/wind.wav", wav(9)},
        {"sounds/bell.mp3.txt", "\xEF\xBB\xBF"
                                "bell E5 0 3 9 0.2 # soft\nbell B5 0 3 9 0,2"},
        {"x.lua", R"lua(media 'Rain' media 'Wind' media 'Bell' clue 'A' { text = [[
            {Ada} is at the {Inn}.

            Nobody saw {her|Ada}.]] }
        item 'Key' { onTake = 's/take.lua' }
        talk 'Ada' [[
            ADA: Or else?
                YOU (needs Key): Anything else?
                else
                ADA: No.
                YOU (end): Good day.
                ADA: Stay!
            ### about Key
            ADA: It is mine.]]
        flag 'Thief' flag 'Tries' note 'Find It' question 'Who' { text = 'Who?', people = 'Ada' })lua"},
        {"s/take.lua",
         R"lua(Effects.movePerson(People.Ada, Location.Inn) -- never Effects.movePerson(People.Ada)
            Effects.movePerson(People.Ada)
            --[[ Effects.moveItem(Item.Key)
                 Effects.moveItem(Item.Key) ]]
            Effects.moveItem( Item.Key )
            local function move(...) Effects.movePerson(...) Effects.moveItem(tostring(1)) end
            Effects.playSound(Media.Wind, true) Effects.playSound(Media.Rain)
            if Effects.getQuestionAnswer(Question.Who) == People.Ada then Effects.noteSetTextState(Note.Find_It) end
            local who, other = 1
            who = Effects.getQuestionAnswer(Question.Who)
            if other == People.Ada or Location.Inn ~= who then move("a, ) b") end
            who = Effects.getItemLocation(Item.Key) if who == Location.Inn then move() end
            if Location.Inn == Effects.getItemLocation(Item.Key) then Effects.displayTutorial(Clue.A) end
            Effects.addScore(0,5)
            Effects.setFlag(Flag.Thief, People.Ada) Effects.setFlag(Flag.Tries, 1)
            if Effects.getFlag(Flag.Thief) == People.Ada then move() end
            if Effects.getFlag(Flag.Tries) == People.Ada then move() end
            if Effects.getQuestionAnswer(Question.Who) == Effects.getFlag(Flag.Tries) then move() end
            if arg[Effects.getFlag(Flag.Tries)] == Effects.getQuestionAnswer(Question.Who) then move() end
            local fits = { key = "if fat then" } -- if fot then
            if fit then move() else move() return end)lua"},
        {"words/german.txt",
         "{Ada} is at the {Inn}.\n= {Ada} ist da.\n\nNobody saw {her|Ada}.\n= Niemand.\n\n"
         "She is at the {Inn}.\n= Sie ist im {Inn}.\n\nToday\n= Heute"}};
    // The start of the server reads the same files without a word. Remarks are the business of a
    // check alone, and the story is playable either way.
    const Stories started = readWith(files);
    EXPECT_EQ(started.stories.size(), 1u);
    EXPECT_EQ(started.mistakes.size() + started.remarks.size(), 0u);

    const Stories checked = checkStories(folder.path + "stories");
    EXPECT_EQ(checked.stories.size(), 1u);
    // What follows are remarks, not mistakes, and the story is accepted as before. A doubtful
    // place must not end up in this list.
    EXPECT_EQ(checked.mistakes, std::vector<std::string>());
    EXPECT_EQ(
        checked.remarks,
        (std::vector<std::string>{
            "tale/words/german.txt:2: remark: the original's link to \"Inn\" is missing",
            "tale/s/take.lua:2: remark: Effects.movePerson has no location here, so it takes People.Ada off "
            "the map",
            "tale/s/take.lua:5: remark: Effects.moveItem has no location here, so it takes Item.Key off the "
            "map",
            "tale/s/take.lua:7: remark: Media.Rain isn't a sound, but pictures/rain.svg",
            "tale/s/take.lua:8: remark: Effects.getQuestionAnswer returns a number, never People.Ada",
            "tale/s/take.lua:8: remark: Effects.noteSetTextState has no number here: write "
            "Effects.noteSetTextState(note, number)",
            "tale/s/take.lua:11: remark: Effects.getQuestionAnswer returns a number, never Location.Inn",
            "tale/s/take.lua:14: remark: Effects.addScore ignores 5",
            "tale/s/take.lua:17: remark: Effects.getFlag returns a number, never People.Ada",
            "tale/x.lua:9: remark: the talk \"Ada\": players see this \"else\". Write an answer for a player "
            "who lacks something like this: ADA (else): ...",
            "tale/x.lua:12: remark: the talk \"Ada\": nobody hears the answer to a YOU (end): the "
            "conversation is over",
            "tale/x.lua:13: remark: the talk \"Ada\": a scene that players can begin has a single #: # "
            "about "
            "Key",
            "tale/pictures/ada.jpg: remark: players see this photo rotated, the way the camera was held: "
            "save it upright",
            "tale/pictures/rain.svg:3: remark: players don't see lamp.png: embed it in the drawing instead "
            "of "
            "linking to it",
            "tale/pictures/rain.svg:5: remark: players don't see what is in a textPath: turn its letters "
            "into paths",
            "tale/sounds/bell.mp3.txt:2: remark: the \",2\" after the loudness has no effect. Write "
            "decimals with a point: 0.2",
            "tale/words/german.txt:8: remark: the story has no text \"She is at the {Inn}.\"",
            "tale/words/german.txt:11: remark: the game doesn't use this translation: in story.lua, only the "
            "title and the description can be translated",
            "tale/pictures/adda.svg: remark: nothing uses this picture. Give it the name of the thing that "
            "it "
            "shows",
            "tale/s/take.lua:21: remark: no script gives \"fit\" a value",
            "tale/talk.lua.txt: remark: this file isn't read: the name of a Lua file must end in .lua",
        }));
}

TEST_F(StoryFormat, ABrokenDraftIsShownWithItsMistakes) {
    // The misspelt word is only in x.lua, so story.lua can still supply the title and the cover.
    const Stories read = readWith({{"story.lua", frontMatter("draft = true,")}, {"x.lua", "\npersn 'Bo'"}});
    ASSERT_EQ(read.stories.size(), 1u);
    const Story& draft = read.stories[0];
    EXPECT_EQ(draft.title, "Tale");
    // The drawing is an .svg, but the address that players get ends in .png.
    EXPECT_EQ(draft.cover, "/assets/stories/tale/maps/town.png");
    EXPECT_TRUE(draft.description.starts_with("x.lua:2: unknown word \"persn\"")) << draft.description;
    EXPECT_FALSE(read.find(draft.id)) << "nobody can play it";
    // Here story.lua itself can't be read, so not even the title is known. The folder's name takes
    // its place, and the draft is still listed.
    EXPECT_EQ(readWith({{"story.lua", frontMatter("draft = true, city = ,")}}).stories.at(0).title, "tale");
}

// The game first looks up a name among those that players read.
TEST_F(StoryFormat, AScriptFindsAThingEvenIfPlayersReadItsNameForAnother) {
    // The German name of "Poison" is "Gift", which is also the declared name of the other clue,
    // and Bo is called "Ada" by players. Looking up Clue.Gift or People.Ada among these names
    // would find the wrong thing.
    read({{"x.lua", "clue 'Poison' clue 'Gift' person 'Bo' { name = 'Ada' }\n"
                    "item 'Key' { onUse = 'f(Clue.Gift, Clue.Poison, People.Ada, People.Bo)' }"},
          {"words/german.txt", "Poison\n= Gift\n\nGift\n= Geschenk"}});
    // Only the two ambiguous names are replaced by ids. Clue.Poison and People.Bo stay as written,
    // since no other thing is read under those names. A clue's id is that of its text "clue/Gift".
    EXPECT_EQ(where(document["InGameScripts"], "sourceID", id("item", "Key")).at(0).at("script"),
              "f(" + id("text", "clue/Gift") + ", Clue.Poison, " + id("person", "Ada") + ", People.Bo) \n");
}

TEST_F(StoryFormat, InADraftEachScriptBeginsWithItsFileAndLine) {
    // The two states take different paths: "start" is written in the Lua file itself, "Used" comes
    // from a script file of its own, where lines are counted from 1 again.
    read({{"story.lua", frontMatter("draft = true")},
          {"People.lua", "item 'Key' {\n onUse = { start = 'f()',\n Used = 's/use.lua' } }"},
          {"s/use.lua", "g()"}});
    // The comment names the hook, and the state too unless it is "start". It stays on the script's
    // first line, so the lines after it keep their numbers. In "People lua" the dot has become a
    // blank, as "People." also begins the name of a person in a script.
    EXPECT_EQ(listed(where(document["InGameScripts"], "sourceID", id("item", "Key")), {"script"}),
              "--[[ tale/s/use.lua:1: the item \"Key\", onUse, Used ]] g() \n, "
              "--[[ tale/People lua:2: the item \"Key\", onUse ]] f() \n");
}

TEST_F(StoryFormat, TextsComeInTheWantedLanguageWithTheirLinksAndVoices) {
    // The text combines the rules for clues: a line break counts as a blank, an empty line begins
    // a paragraph, a backslash at the end of a line forces a break, and {{ is a plain brace. The
    // German file has no translation for the second paragraph and mixes both kinds of line
    // endings. Its last entry gives the voice "Read" another name, which is that of the media
    // "Gelesen".
    const Texts files = {{"x.lua",
                          "clue 'Note' { voice = 'Read', text = [[\n  Ωж é {FIRSTNAME} met\n  {her|Ada}. "
                          "{{x}\n\n  At the \\\n {Inn}.\n]] }\n"
                          "media 'Read' { kind = 'voice' } media 'Gelesen' { file = 'sounds/read.mp3' }"},
                         {"sounds/read.mp3", wav(1)},
                         {"words/german.txt", "Inn\r\n= Krüge\r\n\r\n-- A remark\nΩж é {FIRSTNAME} met "
                                              "{her|Ada}.\n{{x}\n= {Ada}\nkam.\n\nRead\n= Gelesen"}};
    // The placeholder {FIRSTNAME} isn't a link: it passes through with its braces rewritten for
    // the game. The link {her|Ada} shows "her" and leads to Ada.
    const std::string english = "Ωж é |lt;FIRSTNAME|gt; met her. {x}\n\nAt the\nInn.";
    // Spans hold the type of the target, the start and the end, where the end is the position
    // after the last letter. They count characters, not bytes: "her" starts at 27, but in UTF-8
    // the letters Ω, ж and é before it take two bytes each, which would give 30. Language 9 has no
    // translations here and falls back to the original with its spans.
    for (auto [language, words, spans, voice] :
         {std::tuple<const char*, std::string, const char*, const char*>{"1", english, "1 27 30, 2 44 47",
                                                                         "Read"},
          {"2", "Ada kam.\n\nAt the\nKrüge.", "1 0 3, 2 17 22", "Gelesen"},
          {"9", english, "1 27 30, 2 44 47", "Read"}}) {
        read(files, language);
        Record clue = document["Clues.clueArray"].at(0);
        EXPECT_EQ(text(clue["clueTextID"]), words);
        // The voice is chosen by translating its name. So German players hear "Gelesen", the
        // others "Read", although the clue names only one.
        EXPECT_EQ(
            listed(where(document["LanguageTranslatedText"], "textID", clue["clueTextID"]), {"voiceoverID"}),
            id("media", voice));
        const Rows links =
            where(document["Clues.clueTextEntityArray"], "clueNameTextID", clue["clueNameTextID"]);
        EXPECT_EQ(listed(links, {"entityType", "textStart", "textEnd"}), spans);
        // Spans move with the translation, but the things that the links lead to are the same in
        // all three languages.
        EXPECT_EQ(listed(links, {"entityID"}), id("person", "Ada") + ", " + id("location", "Inn"));
    }
}

TEST_F(StoryFormat, ATalkBecomesLinesAndResponses) {
    // The indentation shows what belongs together: a YOU under a line is a response to it, and the
    // speaker below it answers. "MRS A." is Ada under another name, and a second colon is part of
    // what she says. Scenes with ## are only reached from others, while # begins a talk or a
    // topic.
    read({{"x.lua", R"(item 'Key' talk 'Ada' [[
# Hello
ADA (Anger): Yes?
    YOU (once): Who?
    MRS A. (cross; rapport -2): Me: Ada.
        (reveals Key, Inn)
        YOU: And?
        ADA: No
            more.
    YOU (needs Charm 5): Please.
    ADA (else): No.
    ADA (no choices): Fine.
    YOU (needs Key; needs rapport 2; go to Door): Open!
    YOU (end): Bye.
    ! f(SmallTalk.Ada_Door)
## Door
ADA (choices of Hello): Opened.
    ! s/opened.lua
    YOU (end): Thanks.
## Riddle
ADA: What has teeth?
    YOU: A comb?
    ADA: A key.
# about Key
ADA: Mine.
]])"},
          {"s/opened.lua", "g()"}});
    // These are the choices of the scene "Hello". "Please." has two answers because of its `needs`
    // and the `else`, "Open!" jumps to the first line of another scene, and "Bye." ends the talk.
    const std::string hub = "Who?>Me: Ada., Please.>Fine.|No., Open!>Opened., Bye.>";
    EXPECT_EQ(offered("Yes?"), hub);
    EXPECT_EQ(offered("Me: Ada."), "And?>No more.");
    // An answer without responses of its own leads back to the choices of its scene. The two lines
    // "No" and "more." have become one text with a blank between them.
    EXPECT_EQ(offered("No more."), hub);
    // The direction "no choices" is what suppresses this return.
    EXPECT_EQ(offered("Fine."), "");
    // The scene "Door" has its own response first, and "choices of Hello" adds those of the other
    // scene after it.
    EXPECT_EQ(offered("Opened."), "Thanks.>, " + hub);
    EXPECT_EQ(offered("What has teeth?"), "A comb?>A key.");
    EXPECT_EQ(offered("A key."), "") << "the player could only ask the same question again";

    const Rows& lines = document["SmallTalks.smallTalkArray"];
    // Exactly one line may begin small talk, so the scenes with ## must not be marked this way.
    // The script name is put together from the person and the scene, which is how a script writes
    // SmallTalk.Ada_Door.
    EXPECT_EQ(listed(where(lines, "baseTalk", "1"), {"scriptName", "emotionID"}),
              "Ada_Hello " + id("emotion", "Anger"));
    EXPECT_EQ(listed(where(lines, "smallTalkID", lineSaying("Opened.")), {"scriptCode"}), "g() \n");
    // The direction "cross" names a look of Ada from base.lua, the only look in this story, while
    // "Anger" above names an emotion directly. The change of rapport serves to find the line.
    EXPECT_EQ(listed(where(lines, "rapportAdjust", "-2"), {"lookID"}),
              listed(document["CaseEntityLooks.CaseEntityLooks"], {"caseEntityLookID"}));
    // The types follow the order in the direction: 3 for the item "Key", then 2 for the location
    // "Inn".
    EXPECT_EQ(
        listed(where(document["SmallTalkUnlocks"], "smallTalkID", lineSaying("Me: Ada.")), {"entityType"}),
        "3, 2");
    // In the order of the talk: Charm 5 for "Please.", then the key and rapport 2 for "Open!",
    // which needs both. An item counts as the value 1.
    EXPECT_EQ(listed(document["ChoiceRequirements"], {"type", "value"}), "1 5, 4 1, 7 2");
    // Talk about a topic is stored in a section of its own, tied to the id and type of the thing
    // that it is about.
    EXPECT_EQ(listed(document["TopicTalks.topicTalkArray"], {"entityID", "entityType", "baseTalk"}),
              id("item", "Key") + " 3 1");

    // A question that can be asked only once has the same id wherever it is offered.
    Rows first = where(document["SmallTalkResponses"], "smallTalkID", lineSaying("Yes?"));
    EXPECT_TRUE(story.content.has(Kind::SMALL_TALK_RESPONSE, first[0]["smallTalkQuestionID"]));
    // "Who?" is offered after "Yes?", "No more.", "No." and "Opened.". With one id for these four
    // rows, asking it in one place can make it disappear in the others.
    EXPECT_EQ(
        where(document["SmallTalkResponses"], "smallTalkQuestionID", first[0]["smallTalkQuestionID"]).size(),
        4u);
    // The script under the response runs first, and the command that ends the conversation is put
    // after it. Leaving out either part would lose the author's script or keep the talk open.
    EXPECT_EQ(first[3]["scriptCode"], "f(SmallTalk.Ada_Door) \n \nEffects.endConversation()");
}

TEST_F(StoryFormat, RevealedNamesCanContainCommas) {
    // The names are chosen to collide. Some contain a comma, some are the beginning or the end of
    // another, "Boots" is both a clue and an item, and "Wait, once" ends like a direction.
    const std::string things = "clue 'Boots, Size Nine' clue 'Boots' clue 'Tea, Milk, and Sugar' "
                               "clue '1,000 Pounds' clue 'Clock Tower' clue 'Clock' clue 'Tower' "
                               "clue 'Wait, once' clue 'Tower, Clock' item 'Boots' flag 'Clock, Tower' ";
    // A comma separates names where the parts are names themselves, so "Tower, Clock" means two
    // clues although a third is called just that. "Boots, Size Nine" stays whole, because nothing
    // is called "Size Nine". The prefix "clue:" is needed only for "Boots" alone, which could also
    // be the item, and a semicolon ends the list.
    const struct {
        std::string list;
        std::vector<const char*> clues;
    } cases[] = {
        {"Boots, Size Nine", {"Boots, Size Nine"}},
        {"clue: Boots, clue: Boots, Size Nine", {"Boots", "Boots, Size Nine"}},
        {"Tea, Milk, and Sugar ,Boots, Size Nine,Tower",
         {"Tea, Milk, and Sugar", "Boots, Size Nine", "Tower"}},
        {"Tower, 1,000 Pounds; rapport +2", {"Tower", "1,000 Pounds"}},
        {"Clock, Tower, Wait, once", {"Clock", "Tower", "Wait, once"}},
        {"Tower, Clock", {"Tower", "Clock"}},
    };
    for (const auto& [list, clues] : cases) {
        read({{"x.lua", things + "talk 'Ada' [[ADA (reveals " + list + "): Hm.]]"}});
        std::string ids;
        for (const char* clue : clues) join(ids, ", ", id("text", ("clue/"s + clue).c_str()));
        // Comparing ids in order shows both that the right clues were found and that none was
        // added or left out.
        EXPECT_EQ(listed(document["SmallTalkUnlocks"], {"entityID"}), ids) << list;
    }
}

TEST_F(StoryFormat, MoreThanTenResponsesStayInOrderWhenSortedAsTexts) {
    std::string talk = "talk 'Ada' [[ADA: Yes?";
    // Twelve responses are enough for numbers with two digits to occur next to those with one.
    for (int i = 0; i < 12; ++i) talk += "\n  YOU (end): No.";
    read({{"x.lua", talk + "]]"}});
    std::vector<std::string> orders;
    for (Record& response : document["SmallTalkResponses"]) orders.push_back(response["responseOrder"]);
    EXPECT_EQ(orders.size(), 12u);
    // The orders are compared as texts, where a plain "10" would come before "2". They must be
    // written in a form that sorts correctly this way.
    EXPECT_TRUE(std::is_sorted(orders.begin(), orders.end()));
}

TEST_F(StoryFormat, IdsThatPlaysSaveStayTheSameWhenTheStoryIsEdited) {
    // Collects four ids that a saved play refers to: the clue "Knot", the current state of "Key",
    // the look "bent" and the question asked last. It looks into `document` when called, so the
    // same lambda serves for both versions of the story. The question is taken from the last
    // response, so "Who" must remain the last one in the talk.
    auto saved = [&] {
        return listed(where(document["Clues.clueArray"], "internalName", "Knot"), {"clueNameTextID"}) + " " +
               listed(where(document["ItemInstances"], "itemID", id("item", "Key")), {"currentUseState"}) +
               " " +
               listed(where(document["CaseEntityLooks.CaseEntityLooks"], "scriptCode", "bent"),
                      {"caseEntityLookID"}) +
               " " + document["SmallTalkResponses"].back()["smallTalkQuestionID"];
    };
    // In the first version these four are almost alone in the story, so ids that were merely
    // counted up would come out low here and shift below.
    read({{"x.lua", "clue 'Knot' item 'Key' { onUse = 'f()', looks = { bent = {} } }\n"
                    "talk 'Ada' [[ADA: Yes?\n YOU (once as Who; end): Who?]]"}});
    const std::string before = saved(), knot = document["Clues.clueArray"][0]["clueNameTextID"];
    // The second version puts something new before each of them: a.lua is read first with another
    // clue, item and look, and x.lua gains a state, a look and a question. Names and texts for
    // players change too, and "Rope" is even shown as "Knot". What stays is the declared names
    // "Knot", "Key", "bent" and "Who", and the ids must depend on these.
    read({{"a.lua", "clue 'Rope' { name = 'Knot' } item 'Lamp' { onUse = 'g()', looks = { lit = {} } }"},
          {"x.lua",
           "clue 'Knot' { name = 'A Sailor\\'s Knot' }\n"
           "item 'Key' { onUse = { Again = '', start = 'h()' }, looks = { aged = {}, bent = { text = 'Bent.' "
           "} } }\n"
           "talk 'Ada' [[ADA: Well?\n YOU (once; end): Why?\n YOU (once as Who; end): Who is it?]]"}});
    EXPECT_EQ(saved(), before);
    // The old id now leads to the new words, so a saved play shows the edited name.
    EXPECT_EQ(text(knot), "A Sailor's Knot");
}

TEST_F(StoryFormat, EachThingBeginsInTheStateThatItsAuthorHasGivenIt) {
    read({{"story.lua", frontMatter("clock = { start = '1926-05-04 09:30', without = 'Year' }")},
          {"pictures/plan.svg", SVG},
          {"pictures/photo.png", pngWith(256, 7)},
          {"x.lua", R"(
        neighbourhood 'Hill' { outline = '0,0 9,0 0,9 ', onMove = { start = '', Done = '' }, onSearch = { start = '', Done = '' } }
        location 'Cave' { box = { 10, 20, 30, 40 }, hidden = true } location 'Mill' { at = { 5, 6 }, area = { 4, 3, 9, 9 } }
        event 'Theft' { time = '1926-05-03 23:15', vague = { '1926-05-03 19:00', '1926-05-04 06:00' }, redHerring = true }
        relation 'Debt' { from = 'Ada', to = 'Ada', fromIs = 'Debtor', unknown = { 'to', 'how' } }
        item 'Pen' { status = 'carried' } item 'Ink' { status = 'destroyed' }
        flag 'Tries' { min = 2 }
        media 'Plan' { onEnd = 'f()' } media 'Photo')"}});
    // "Inn" from base.lua comes first. Its point 1, 2 lies in the triangle of "Hill", while 5, 6
    // is beyond the slanted side, as 5 + 6 is more than 9. "Cave" has only a box, so its point is
    // the middle: 10 + 30 / 2 = 25 and 20 + 40 / 2 = 40. The box also makes it a room, which the
    // area of "Mill" doesn't.
    EXPECT_EQ(
        listed(document["Locations.caseLocations"], {"x", "y", "isRoomLocation", "cityNeighbourhoodID"}),
        "1 2 0 " + id("neighbourhood", "Hill") + ", 25 40 1 0, 5 6 0 0");
    // An area is given as left, top, width and height and becomes four corners, clockwise from the
    // top left: 4 + 9 = 13 and 3 + 9 = 12.
    EXPECT_EQ(listed(where(document["RoomRegions"], "roomID", id("location", "Mill")), {"roomX", "roomY"}),
              "4 3, 13 3, 13 12, 4 12");
    // Hiding "Cave" also makes it unknown to the sleuths. The other two are known from the start
    // without a key that says so.
    EXPECT_EQ(listed(document["LocationInstances"], {"knownToSleuths", "isHidden"}), "1 0, 0 1, 1 0");
    // Players see the vague span, not the true time of 23:15 that lies within it.
    EXPECT_EQ(listed(document["EventInstances"], {"knowntimestart", "knowntimeend", "redherring"}),
              "1926-05-03 19:00:00 1926-05-04 06:00:00 1");
    // The key `unknown` lists the target and the kind of the relation, so only its source is
    // known.
    EXPECT_EQ(listed(document["RelationInstances"], {"sourceKnown", "targetKnown", "relationKnown"}),
              "1 0 0");
    // A carried item is known and in the inventory. A destroyed one is neither, and it has a value
    // of its own, 4, in the column for hidden things.
    EXPECT_EQ(listed(document["ItemInstances"], {"knownToSleuths", "isHidden", "inInventory"}),
              "1 0 1, 0 4 0");
    // "Tries" has no value of its own and starts at its minimum, 2. The clock adds a flag for each
    // part of its start except the year, which `without` leaves out. The weekday counts from
    // Sunday as 1, so Tuesday, May 4, 1926, is 3.
    EXPECT_EQ(listed(document["ScriptFlags"], {"internalName", "startingValue"}),
              "Tries 2, Month 5, Day 4, Hour 9, Minute 30, Weekday 3");
    EXPECT_EQ(listed(document["ScriptFlagInstances"], {"value"}), "2, 5, 4, 9, 30, 3");
    // The settings must still have the key for the year, with null instead of an id.
    EXPECT_NE(jsonOf(story.settings).find("\"yearFlagID\":null"), std::string::npos);
    // Both sizes come from the headers of the files. The width 256 needs two bytes, so a reader
    // that mixed up their order would return 1 here.
    EXPECT_EQ(listed(document["MediaInstances"], {"width", "height"}), "40 30, 256 7");
    // A media with a script for its end begins in the start state of that script.
    EXPECT_EQ(document["MediaInstances"][0]["currentstate"],
              story.content.startState(Kind::MEDIA, id("media", "Plan"), 0));

    // Both hooks of a neighbourhood use the same state.
    const std::string state = document["CaseStateInstances"].at(0)["currentStateID"];
    EXPECT_EQ(listed(where(document["InGameScripts"], "scriptID", state), {"scripttype", "basestate"}),
              "0 1, 1 1");
}

TEST_F(StoryFormat, ChaptersQuestionsAndThemesKeepTheOrderOfTheFile) {
    // The raw text below begins with an empty line, and `read` tolerates no mistakes, so the names
    // in `onSolve` must all exist: chapter, question, look and item are declared in x.lua or
    // base.lua.
    read({{"story.lua", frontMatter("quiz = 'C', theme = 'Day', onSolve = 'f(Chapter.Two, Question.C, "
                                    "Look.Person#Ada#cross, Item.Pen)'")},
          {"x.lua", R"(
        item 'Pen' { at = 'Inn' } flag 'Tries'
        chapter 'One' { quiz = 'A' }
        chapter 'Two' { name = 'The Second', changes = { { 'Ada', status = 'dead', known = true }, { 'Pen' }, { 'Tries', value = 4 }, { 'Inn', hidden = true } } }
        question 'A' { someOf = { 'x', 'y' } } question 'B' { items = 'Pen' }
        question 'C' { locations = 'Inn' } question 'D' { oneOf = 'x', onAnswer = 'f()' }
        theme 'Day' { colours = { door = '#FFFFFF' } } theme 'Night' { colours = { door = { '#000000', 0.5 } } })"}});
    // The order in the file alone makes "One" the start with "Two" after it, and "Two" the end
    // with no successor.
    EXPECT_EQ(listed(document["Chapters.chapterData"], {"startChapter", "endChapter", "nextChapterID"}),
              "1 0 " + id("chapter", "Two") + ", 0 1 0");
    // The four changes keep their order. The pen is listed without a change, and its row carries
    // the place where it already is. For the flag, the new value 4 stands in the column that holds
    // a state for people, and for the location, 1 means hidden.
    EXPECT_EQ(listed(document["ChapterEntities"], {"entityType", "worldState", "locationID"}),
              "1 1003 0, 3 0 " + id("location", "Inn") + ", 28 4 0, 2 1 0");
    // Numbers run through the file without starting anew for a quiz. The quiz of chapter "One"
    // begins at A and that of the story at C, so B is the last question before the next quiz and
    // is marked. D has nothing after it and isn't marked. The type in the middle depends on the
    // list used: 1 for `someOf`, 3 for items, 4 for locations and 0 for `oneOf`.
    EXPECT_EQ(listed(document["Solves.SolveArray"], {"questionNumber", "questionType", "lastQuestion"}),
              "1 1 0, 2 3 1, 3 4 0, 4 0 0");
    // A colour can be a text alone or a pair with an opacity. Without one, the opacity is 1.
    EXPECT_EQ(listed(document["UIThemes.elementPropertiesArray"], {"colour", "opacity"}),
              "0xFFFFFF 1, 0x000000 0.5");

    // Here, two scripts belong to the whole story: `onSolve`, and `onMaySolve`, which the server adds if the
    // story has none. Their `sourceID` is the id of the version that players get, `revisionID`.
    const Rows own = where(document["InGameScripts"], "sourceID", story.revisionID);
    // `onSolve` has the type 2 and comes first. The added `onMaySolve` has the type 3.
    EXPECT_EQ(listed(own, {"entityType", "scripttype"}), "13 2, 13 3");
    // Names of chapters, questions and looks are replaced by ids on the server, while Item.Pen
    // stays a name in the script.
    EXPECT_EQ(own.at(0).at("script"), "f(" + id("chapter", "Two") + ", " + id("question", "C") + ", " +
                                          document["CaseEntityLooks.CaseEntityLooks"][0]["caseEntityLookID"] +
                                          ", Item.Pen) \n");
}

TEST_F(StoryFormat, RarelyUsedKeysReachTheGame) {
    // The base.lua here replaces the default one so that the starting location "Inn" is marked as
    // visited too. The two sounds hold WAV data under names that end in .mp3, which is accepted:
    // the content decides whether a file is a sound.
    read({{"story.lua",
           frontMatter("language = 'german', clock = { start = '1926-05-04 09:00', ownNames = true }, "
                       "credit = 'Bo', creditLink = 'https://bo.example', website = 'HTTP://tale.example', "
                       "goodreads = 'https://www.goodreads.com/book/show/12', "
                       "facebook = 'https://www.facebook.com/tale', amazon = 'https://www.amazon.com/dp/3'")},
          {"sounds/hello.mp3", wav(1)},
          {"sounds/bye.mp3", wav(1)},
          {"x.lua", R"(
        map 'City' { picture = 'maps/town.svg', mapData = 'OpenStreetMap' }
        location 'Yard' { at = { 3, 4 }, visited = true }
        note 'Task' { state = 'failed' }
        media 'Hello' media 'Bye' chapter 'One' { introVoice = 'Hello', outroVoice = 'Bye' })"},
          {"base.lua", "map 'Town' location 'Inn' { at = { 1, 2 }, visited = true }"}});
    // The story is written in German, and its language id is the one by which other tests ask for
    // German texts.
    EXPECT_EQ(story.languageID, "2");
    // A clock that uses its own names gives up the strict handling of date and time, hence the 0.
    EXPECT_EQ(listed({story.settings}, {"strictDateTimeSetting"}), "0");
    // For three of the sites only the rest of the address is stored: 12, tale and dp/3. The
    // general links stay complete, and the capital letters in HTTP are neither refused nor
    // changed.
    EXPECT_EQ(listed({story.settings}, {"attribution", "attributionurl", "generalLink", "goodReadsLink",
                                        "facebookLink", "amazonLink"}),
              "Bo https://bo.example HTTP://tale.example 12 tale dp/3");
    // "Town" from base.lua is the first row, as its file is read first. Only "City" names the
    // source of its data.
    EXPECT_EQ(listed(document["Maps"], {"isOpenStreetMap", "isGoogleMap"}), "0 0, 1 0");
    EXPECT_EQ(listed(document["LocationInstances"], {"sleuthVisited"}), "0, 1")
        << "the starting place is marked only when the game visits it";
    EXPECT_EQ(listed(document["NoteInstances"], {"textState"}), "2");
    // A voice isn't stored with the chapter. It belongs to the text that introduces or ends the
    // chapter, so the test goes from the chapter to the id of that text and from there to the
    // sound.
    for (auto [key, voice] : {std::pair("introID", "Hello"), {"outroID", "Bye"}})
        EXPECT_EQ(listed(where(document["LanguageTranslatedText"], "textID",
                               document["Chapters.chapterData"].at(0)[key]),
                         {"voiceoverID"}),
                  id("media", voice));
}

TEST_F(StoryFormat, AnEmptyAddressAddsNoLink) {
    read({{"story.lua", frontMatter("website = '', amazon = ''")}});
    // An empty address counts like a missing key: `read` has found no mistake, and the settings
    // have no entry for it that could lead nowhere.
    EXPECT_FALSE(story.settings.contains("generalLink") || story.settings.contains("amazonLink"));
}

TEST_F(StoryFormat, TheCatalogueHasNoPublishedVersionOfADraft) {
    // The German file is empty on purpose. Its name alone is enough to list the language in the
    // catalogue.
    Texts files = {{"story.lua", frontMatter("draft = true, tags = 'popular'")}, {"words/german.txt", ""}};
    Tables draft(readWith(files), database);
    const std::string base = id("story", "");
    // A draft has one row, in which the story is its own source and the revision number is 0.
    EXPECT_EQ(listed(draft.sections["Cases.casesArray"], {"caseID", "sourceCaseID", "revisionNumber"}),
              base + " " + base + " 0");
    EXPECT_EQ(listed(draft.sections["Cases.caseLanguages"], {"caseID", "languageID"}), base + " 2");

    // Only the draft key is removed. The database is the same, so the story keeps its first id and
    // `base` can be used for both catalogues.
    files["story.lua"] = frontMatter("tags = 'popular'");
    Tables published(readWith(files), database);
    const std::string revision = published.stories.stories.at(0).revisionID;
    EXPECT_NE(revision, base);
    // Publishing adds a second row: the first keeps the story's own id, the new one has the id of
    // the revision and points back to the first as its source.
    EXPECT_EQ(listed(published.sections["Cases.casesArray"], {"caseID", "sourceCaseID", "revisionNumber"}),
              base + " " + base + " 0, " + revision + " " + base + " 1");
    // The languages have moved from the story to its revision, whereas the authors, tags and
    // certifications below must still belong to the story. Putting one of them on the wrong id
    // would separate it from its row in the catalogue.
    EXPECT_EQ(listed(published.sections["Cases.caseLanguages"], {"caseID"}), revision);
    for (const char* section : {"Cases.authorNameArray", "CaseTags.taggedCasesArray", "StoryCertifications"})
        EXPECT_EQ(listed(published.sections[section], {"caseID"}), base) << section;
}

TEST_F(StoryFormat, CommandsGetABlankBeforeThemWhereTheGameNeedsOne) {
    // The script puts commands directly after a closing bracket, an equals sign, two dots, an
    // opening bracket and the name `my.`, each without a blank.
    read({{"x.lua", "item 'Key' { onUse = 'Effects.hideGUI(Item.Key)Effects.refreshMap() "
                    "x=Effects.getFlag(Effects.addScore()) y=\"1\"..Effects.rollRandomDice(2, 6) "
                    "my.Effects.addScore(1)' }"}});
    // A blank is added after ), = and .., but not after the opening bracket in getFlag(...).
    // my.Effects.addScore isn't a command but a field of another table, so nothing may be put into
    // it.
    EXPECT_EQ(where(document["InGameScripts"], "sourceID", id("item", "Key")).at(0).at("script"),
              "Effects.hideGUI(Item.Key) Effects.refreshMap() x= Effects.getFlag(Effects.addScore()) "
              "y=\"1\".. Effects.rollRandomDice(2, 6) my.Effects.addScore(1) \n");
}

TEST_F(StoryFormat, ScriptsAreSentWithoutCommentsAndWithABlankAfterNames) {
    // Comment signs also appear inside quotes and in a long text, where they are ordinary
    // characters. The real comments include one over two lines that contains ]] without ending
    // there, since it was opened with [=[, and one that begins directly after a name.
    read({{"x.lua", R"lua(item "Bob's Key" item 'Key' { onUse = [==[
t = {[Item.Key]=1;Item.Key;2} f(Item.Bob's_Key, ' -- ') -- It's on the Map.
f("\"--", [[--"]]) --[=[ See the
Map.]] ]=] f(Item.Key--, 2
)--
]==] })lua"}});
    std::string script = where(document["InGameScripts"], "sourceID", id("item", "Key")).at(0).at("script");
    // The number of blanks before a line break isn't part of this test. Erasing one can leave
    // another in front of the break, so the search starts again until none is left.
    for (size_t blank; (blank = script.find(" \n")) != script.npos;) script.erase(blank, 1);
    // Before ] and ; a name gets a blank, before a comma it doesn't. The apostrophe in Bob's_Key
    // disappears, as in the name that the game knows. The line breaks of comments remain, so the
    // code after them keeps its lines.
    EXPECT_EQ(script, R"lua(t = {[Item.Key ]=1;Item.Key ;2} f(Item.Bobs_Key, ' -- ')
f("\"--", [[--"]])
f(Item.Key
)

)lua");
}

TEST_F(StoryFormat, TheGuidesStoryIsCorrectAndTheGuideExplainsEveryKey) {
    Texts files = storyOfTheGuide();
    // Keeps the default map, location and person out of the story, so that the guide's example has
    // to be complete by itself.
    files["base.lua"] = "";
    // Language 2 is German, so the test also covers the guide's translation: the description below
    // is expected in German.
    read(files, "2");
    EXPECT_EQ(story.title, "The Last Biscuit");
    EXPECT_EQ(text(document["People.PeopleArray"].at(0)["descriptionID"]),
              "Sie hat die Bäckerei und einen Hund.");

    const std::string guide = contentOf(inProject("/docs/stories.md"));
    for (const std::string& title : sleuthPartNames("titles"))
        EXPECT_NE(guide.find(inQuotes(title)), guide.npos) << title;
    // For portraits the guide may give a range, so only the last name is looked for, after the
    // word "to". Adding a portrait at the end changes it and makes this fail until the guide is
    // updated.
    EXPECT_NE(guide.find("to " + inQuotes(sleuthPartNames("portraits").back())), guide.npos);

    // The guide must explain the keys of each type of thing below the type's heading. The keys of story.lua
    // can be anywhere in the guide or in commands.md.
    auto expectKeys = [](const std::string& text, const ThingType& type) {
        // The keys and hooks of a type are texts separated by blanks, so two blanks or an empty
        // list give empty pieces, and "-" is no key either. Those are passed over, as are the
        // credit keys of chapters. The rest must appear in backquotes, alone as `text` or with an
        // equals sign as `text =`.
        for (const std::string& key : piecesOf(std::string(type.keys) + " " + std::string(type.hooks), ' '))
            EXPECT_TRUE(key.empty() || key == "-" || (type.word == "chapter" && key.starts_with("credit")) ||
                        text.find("`" + key + "`") != text.npos || text.find("`" + key + " =") != text.npos)
                << type.word << " " << key;
    };
    expectKeys(guide + contentOf(inProject("/docs/commands.md")), storyType);
    for (const ThingType* type : allThingTypes()) {
        std::smatch heading;
        // One heading may cover two types joined by "and". The \b at the end keeps a word from
        // matching a longer one that begins with it. Without a heading the position below would
        // mean nothing, so this has to be an assertion.
        ASSERT_TRUE(
            std::regex_search(guide, heading, std::regex("### (.* and )?" + std::string(type->word) + "\\b")))
            << type->word;
        const size_t start = size_t(heading.position());
        // The section reaches to the next heading of the same level, so a key explained only under
        // another type doesn't count. For the last section `find` returns npos, and the length is
        // then larger than the rest of the text, which `substr` cuts to its end.
        expectKeys(guide.substr(start, guide.find("\n### ", start) - start), *type);
    }
}
