// Reads story.lua: what the store shows of a story, how a play of it begins, and the scripts that belong to
// the whole story.
#include "platform/log.h"
#include "server/stories/script_check.h"
#include "server/stories/thing_types/thing_types.h"
#include "server/tables/texts.h"

#include <algorithm>
#include <chrono>

namespace server {

namespace {

// The keys in story.lua, except those for hooks.
constexpr std::string_view KEYS =
    "title authors timePeriod city description rating cover credit creditLink website goodreads facebook "
    "amazon price tags warnings draft language "
    "start quiz theme hide score clock party companions playersSleuths";

// The keys of the story's hooks, as explained at `ThingType::hooks`.
constexpr std::string_view HOOKS =
    "onStart onMove onSolve onMaySolve onBriefingClosed onBriefing onInformation - - - onJournal - onClues "
    "onPeople onTimeline onTopics onNotes onDirectory onCentre onParentMap onSearch onSearchClosed - - "
    "onTalkHere onInventory onInventoryClosed - - - - - - - onSession - onZoomIn onZoomOut onTopicMode "
    "onBackToChat onTalkClosed - onCluesClosed onPeopleClosed onTimelineClosed onTopicsClosed onNotesClosed "
    "onLocationsClosed - onTime onHint onRelations onRelationsClosed";

// The web pages about a story: the key in story.lua, the column in the catalogue, and how the page's address
// must begin. The column contains only the rest of the address, because the game adds `start`.
constexpr struct {
    const char *key, *column;
    std::string_view start;
} PAGES[] = {{"website", "generalLink", ""},
             {"goodreads", "goodReadsLink", "https://www.goodreads.com/book/show/"},
             {"facebook", "facebookLink", "https://www.facebook.com/"},
             {"amazon", "amazonLink", "https://www.amazon.com/"}};

// The units that a story's clock can have. Each unit has a flag, which is a number that scripts can read and
// change. `flag` is the name of this flag, and `key` is the setting that contains the flag's id.
constexpr struct {
    const char *flag, *key;
} UNITS[] = {{"Year", "yearFlagID"},  {"Month", "monthFlagID"},    {"Day", "dayFlagID"},
             {"Hour", "hoursFlagID"}, {"Minute", "minutesFlagID"}, {"Weekday", "dayOfWeekFlagID"}};

std::string chosen(const Entry& word, const std::vector<Choice>& choices, const std::string& what) {
    std::string all;
    for (const Choice& known : choices) {
        if (known.word == word.text()) return word.text();
        join(all, ", ", inQuotes(known.word));
    }
    word.fail("there is no " + what + " " + inQuotes(word.text()) + ". You can use: " + all);
}

// Throws a `Mistake` if the texts for the store have too many letters: every player downloads them at each
// start of the game.
void refuseLongTexts(const Thing& front, size_t letters) {
    constexpr size_t MOST_LETTERS = 20'000;
    if (letters > MOST_LETTERS)
        front["description"].fail("the store can show at most 20,000 letters about a story, not " +
                                  digitsOf(double(letters)));
}

size_t lettersForStore(const Thing& front) {
    size_t letters = 0;
    for (const char* key : {"title", "timePeriod", "city", "description", "credit", "creditLink"})
        letters += front[key].text("").size();
    for (const auto& page : PAGES) letters += front[page.key].text("").size();
    for (const char* key : {"authors", "tags", "warnings"})
        for (const Entry& word : front[key].items()) letters += word.text().size();
    return letters;
}

// Stores the description, and the translations of the title and the description.
void readStoreTexts(Manuscript& manuscript, const Thing& front) {
    Story& story = manuscript.story;
    for (Translation& language : manuscript.languages) {
        const std::string title = Manuscript::storeTextOf(front["title"], language),
                          description = Manuscript::storeTextOf(front["description"], language);
        refuseLongTexts(front, title.size() + description.size());
        if (language.languageID.empty()) // the story's own language
            story.description = description;
        else
            story.translatedStoreTexts[language.languageID] = {title, description};
    }
}

void readStoreFront(Manuscript& manuscript, const Thing& front) {
    refuseLongTexts(front, lettersForStore(front));
    Story& story = manuscript.story;
    story.title = front["title"].text();
    story.timePeriod = front["timePeriod"].text();
    story.city = front["city"].text();
    for (const char* key : {"title", "city", "description"}) refuseUnprintable(front[key], front[key].text());
    readStoreTexts(manuscript, front);
    story.rating = chosen(front["rating"], ratings, "rating");
    manuscript.attempt([&] {
        if (!front["cover"]) front["cover"].mustBe("a picture");
        story.cover = manuscript.pictureOf(front["cover"], "");
    });
    for (const Entry& author : front["authors"].items()) {
        refuseUnprintable(author, author.text());
        story.authors.push_back(author.text());
    }
    if (story.authors.empty()) front["authors"].mustBe("a list of texts");
    for (const Entry& tag : front["tags"].items()) story.tags.push_back(chosen(tag, tags, "tag"));
    for (const Entry& warning : front["warnings"].items())
        story.warnings.push_back(chosen(warning, warnings, "warning"));
    story.price = front["price"].number(0);
    if (story.price < 0) front["price"].mustBe("a number, 0 for a free story");

    for (const Language& language : languages())
        if (language.fileName == front["language"].text("english")) story.languageID = language.id;
    if (story.languageID.empty()) front["language"].fail(noSuchLanguage());
    if (std::count(story.otherLanguageIDs.begin(), story.otherLanguageIDs.end(), story.languageID))
        front["language"].fail("the story is written in this language, but also has a translation into it");
}

// Stores whom to thank for the cover, and the addresses of web pages about the story.
void readLinks(const Thing& front, Record& settings) {
    settings["attribution"] = creditIn(front["credit"]);
    settings["attributionurl"] = addressIn(front["creditLink"]);
    for (const auto& [key, column, start] : PAGES) {
        const std::string address = front[key].text("");
        if (address.empty()) continue;
        if (!address.starts_with(start)) front[key].mustBe("an address that begins with " + inQuotes(start));
        settings[column] = addressIn(front[key]).substr(start.size());
    }
}

void readClock(Manuscript& story, const Entry& clock) {
    using namespace std::chrono;
    Record& settings = story.story.settings;
    clock.allowOnly("start without face ownNames");
    settings["strictDateTimeSetting"] = digitsOf(clock && !clock["ownNames"].yes());
    settings["useDynamicTimeIndicator"] = digitsOf(clock["face"].yes());

    int values[6] = {};
    bool isLeftOut[6] = {};
    if (clock)
        sscanf(timeOf(clock["start"]).c_str(), "%d-%d-%d %d:%d", values, values + 1, values + 2, values + 3,
               values + 4);
    // Count the weekdays from 1, which is Sunday.
    if (clock) values[5] = int(weekday(year(values[0]) / values[1] / values[2]).c_encoding()) + 1;
    for (const Entry& unit : clock["without"].items())
        isLeftOut[unit.among({"Year", "Month", "Day", "Hour", "Minute", "Weekday"})] = true;
    for (size_t i = 0; i < std::size(UNITS); ++i)
        if (clock && !isLeftOut[i])
            story.clockAtStart[settings[UNITS[i].key] = story.findOrDeclare("flag", UNITS[i].flag).id] =
                values[i];
        else
            settings[AS_JSON + std::string(UNITS[i].key)] = "null";
}

void readParty(Manuscript& story, const Thing& front) {
    const auto sleuths = story.all("sleuth");
    const int party = front["party"].whole(1);
    const bool takesPlayers = front["playersSleuths"].yes(sleuths.empty());
    const auto offered = std::count_if(sleuths.begin(), sleuths.end(), [](const Thing* sleuth) {
        return (*sleuth)["starts"].yes(true) && !(*sleuth)["locked"].yes();
    });
    if (party < 1 || (!takesPlayers && offered < party))
        front["party"].fail("the player chooses " + digitsOf(party) + " of the sleuths, and " +
                            digitsOf(double(offered)) + " can start");
    if (front["companions"].yes() && party < 2)
        front["companions"].fail("companions can only join a \"party\" of 2 or more");
    story.story.settings.insert({{"overrideplayersleuth", digitsOf(!takesPlayers)},
                                 {"numOfPlayerSleuths", digitsOf(party)},
                                 {"allowPartySleuths", digitsOf(front["companions"].yes())},
                                 {"minimumPlayers", "1"},
                                 {"maximumPlayers", "1"}});
}

// Returns the id of the thing that the author has named. If the author has left the name out, returns the id
// of the first thing of the type `word`, or "0" if the story has none.
std::string namedOrFirst(Manuscript& story, const Entry& name, std::string_view word) {
    const auto all = story.all(word);
    return name || all.empty() ? story.idOf(name, word) : all[0]->id;
}

void readSettings(Manuscript& story, const Thing& front) {
    if (!front["draft"].yes()) story.story.revisionID = story.keptID("revision", "1");
    Record& settings = story.story.settings;
    settings = {{"startingLocation", namedOrFirst(story, front["start"], "location")},
                {"startingquestionid", namedOrFirst(story, front["quiz"], "question")},
                {"defaultThemeID", namedOrFirst(story, front["theme"], "theme")},
                {"showHideTalkState", "4"},
                {"scoreFlagID", front["score"].yes() ? story.findOrDeclare("flag", "Score").id : "0"},
                {"scoretextid", "0"},
                {"scoretext", "0"}};
    for (const Thing* chapter : story.all("chapter"))
        if ((*chapter)["quiz"] && !front["quiz"])
            front["quiz"].fail("add quiz = \"…\", the first question of the story's final quiz");
    readLinks(front, settings);
    readClock(story, front["clock"]);
    readParty(story, front);

    for (const auto& [button, key] : hideFlags) settings[std::string(key)] = "0";
    for (const Entry& name : front["hide"].items()) {
        auto flag = std::find_if(hideFlags.begin(), hideFlags.end(),
                                 [&](auto& known) { return known.name == name.text(); });
        if (flag == hideFlags.end()) {
            std::string all;
            for (const HideFlag& known : hideFlags) join(all, ", ", inQuotes(known.name));
            name.fail("there is no button " + inQuotes(name.text()) + ". You can use: " + all);
        }
        settings[std::string(flag->key)] = "1";
    }
    // Add an introduction if there is none, because the game can't start a play without one.
    if (story.all("introduction").empty()) story.findOrDeclare("introduction", "Default");
}

void readFront(Manuscript& story, const Thing& front) {
    story.attempt([&] { readStoreFront(story, front); });
    for (const std::string& key : piecesOf(HOOKS, ' '))
        story.hook(front, key, key == "onMaySolve" ? "Effects.quizConditionsHaveBeenMet()" : "");
}

// Returns whether a line of story.lua says "draft = true". Searches the text of the file, because Lua can't
// run a file with a syntax error.
bool saysDraft(std::string_view text) {
    constexpr std::string_view DRAFT = "draft";
    for (size_t start = 0, end; start < text.size(); start = end + 1) {
        end = std::min(text.find('\n', start), text.size());
        const std::string_view line = text.substr(start, end - start);
        auto wordFrom = [&](size_t at) { return std::min(line.find_first_not_of(" \t", at), line.size()); };
        if (trimmed(line).starts_with("--")) continue;
        for (size_t at = 0; (at = line.find(DRAFT, at)) != line.npos; at += DRAFT.size()) {
            const size_t sign = wordFrom(at + DRAFT.size());
            if ((at == 0 || !isInWord(line[at - 1])) && line.substr(sign).starts_with('=') &&
                line.compare(wordFrom(sign + 1), 4, "true") == 0)
                return true;
        }
    }
    return false;
}

} // namespace

std::optional<Story> Manuscript::brokenDraft() const {
    if (sources.empty() || !saysDraft(sources.front().text)) return std::nullopt;

    static const LuaValue nothing;
    const LuaValue& front = luaFiles.empty() ? nothing : luaFiles.front().table;
    auto wordsOf = [&](const char* key, const std::string& otherwise) {
        return front[key].words.empty() ? otherwise : printable(front[key].words);
    };
    Story shown{.folder = story.folder, .id = story.id};
    shown.isBroken = true;
    shown.title = wordsOf("title", story.folder);
    shown.timePeriod = wordsOf("timePeriod", "Today");
    shown.city = wordsOf("city", story.folder);
    shown.rating = NOT_RATED;
    shown.languageID = server::languages().front().id;
    try {
        shown.cover = pictureOf(Entry(sources.front(), front, "")["cover"], "");
    } catch (const Mistake&) {
        shown.cover = NO_PICTURE;
    }
    // Show the mistakes as the story's description. Shorten the paths with which most of them begin: for
    // example, "the-bell/people.lua:12" becomes "people.lua:12".
    for (const std::string& mistake : mistakes)
        join(shown.description, "\n", mistake.substr(std::min(mistake.find('/') + 1, mistake.size())));
    return shown;
}

constinit const ThingType storyType = {"story", Kind::STORY, "", KEYS, readFront, HOOKS, readSettings};

} // namespace server
