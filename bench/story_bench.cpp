// Measures how long it takes to load a large story, whose document has 13 MB. The counter
// `times_parsing_alone` compares the whole time with that of unpacking and parsing alone; it should be at
// most 4.
#include "case/load/case_data_grab.h"
#include "case/model/current_case.h"
#include "platform/codecs.h"
#include "server/json.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/theme/ui_theme_controller.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <random>

namespace {

using server::Record;

// Makes the document of a long story, which consists mostly of conversations. Each long text has three links,
// and each person has eight scripts.
class LongStory {
public:
    // Each round adds one place, one person, one item and that person's 30 lines, so the document
    // gets 300 of each and 9,000 lines. Call this once per object: a second call would append to
    // the same sections and repeat the row of the map.
    std::string document() {
        for (int count = 0; count < 300; ++count) {
            addPlace();
            const std::string person =
                addThing("People.PeopleArray", "People.PeopleTextEntityArray", "personID", "personID");
            addThing("Items.itemArray", "Items.itemTextEntityArray", "itemID", "itemTopicID");
            sections["PersonInstances"].push_back({{"personID", person},
                                                   {"caseInstanceID", "1"},
                                                   {"KnownToSleuths", "0"},
                                                   {"currentLocationID", "1"}});
            for (int line = 0; line < 30; ++line) addLine(person, line % 4 == 0);
        }
        sections["Maps"].push_back({{"mapID", "1"}, {"internalName", "Town"}, {"filePath", "/town.png"}});
        return server::jsonOf(sections);
    }

private:
    std::string newID() { return std::to_string(++lastID); }

    // Puts a space after each word, also the last. A count of zero gives an empty text.
    std::string words(int count) {
        static constexpr const char* SOME[] = {
            "the",   "bell", "was",  "gone", "before", "midnight,", "and",    "nobody",    "in",  "Lindhaven",
            "heard", "a",    "cart", "on",   "Canal",  "Street.",   "Müller", "said|apo;", "why", "not?"};
        std::string text;
        while (count-- > 0) (text += SOME[chance() % std::size(SOME)]) += ' ';
        return text;
    }
    // Stores the text as a row of its own and returns only its id, because other rows refer to
    // their texts by id.
    std::string text(int length) {
        const std::string id = newID();
        sections["LanguageTranslatedText"].push_back(
            {{"textID", id}, {"translatedText", words(length)}, {"voiceoverID", "0"}});
        return id;
    }
    // Adds the links under the owner's id, then the text, whose id it returns. The links cover 5
    // to 13, 40 to 48 and 80 to 88. They fit into any 50 words: even the shortest word, "a" with
    // its space, gives 100 characters.
    std::string linkedText(const char* list, const char* ownerKey, const std::string& owner) {
        for (int start : {5, 40, 80})
            sections[list].push_back({{ownerKey, owner},
                                      {"entityID", "1000002"},
                                      {"entityType", "1"},
                                      {"textStart", std::to_string(start)},
                                      {"textEnd", std::to_string(start + 8)}});
        return text(50);
    }
    // Places, people and items share this form of row. `ownerKey` is separate from `idKey` because
    // the links of an item hold its id as `itemTopicID`, while its own row has it as `itemID`.
    std::string addThing(const char* list, const char* links, const char* idKey, const char* ownerKey) {
        const std::string id = newID();
        Record row{{idKey, id},
                   {"nameID", text(2)},
                   {"descriptionID", linkedText(links, ownerKey, id)},
                   {"internalName", "Thing " + id},
                   {"internalText", "Thing " + id},
                   {"graphicFilePath", "/assets/stories/long/" + id + ".png"}};
        sections[list].push_back(row);
        return id;
    }
    // The room gets 12 corners, numbered from 0 to 11, at random points with x below 2000 and y
    // below 1500.
    void addPlace() {
        const std::string room =
            addThing("Locations.caseLocations", "Locations.locationTextEntities", "locationID", "locationID");
        for (int corner = 0; corner < 12; ++corner)
            sections["RoomRegions"].push_back({{"roomID", room},
                                               {"regionPointID", newID()},
                                               {"pointNumber", std::to_string(corner)},
                                               {"roomX", std::to_string(chance() % 2000)},
                                               {"roomY", std::to_string(chance() % 1500)}});
    }
    // Both rows are completed before they are added, since `linkedText` and `text` add rows to
    // other lists of `sections` meanwhile. The only response leads back to the same line through
    // `resultingSmallTalkID`.
    void addLine(const std::string& person, bool hasScript) {
        const std::string id = newID();
        Record line{{"smallTalkID", id},
                    {"personID", person},
                    {"caseID", "1"},
                    {"baseTalk", "0"},
                    {"rapportAdjust", "0"},
                    {"scriptCode", ""},
                    {"emotionID", "0"},
                    {"lookID", "0"},
                    {"scriptName", "Line_" + id},
                    {"textID", linkedText("SmallTalks.textEntityArray", "smallTalkID", id)}};
        sections["SmallTalks.smallTalkArray"].push_back(line);
        Record response{{"smallTalkID", id},       {"responseOrder", "1"},
                        {"responseChoiceID", "0"}, {"descriptionID", text(10)},
                        {"nameID", "0"},           {"smallTalkQuestionID", "0"},
                        {"scriptCode", ""},        {"resultingSmallTalkID", id},
                        {"failSmalltalkID", "0"}};
        sections["SmallTalkResponses"].push_back(response);
        // The script belongs to the person, not to the line. The line's id only makes the name of
        // the state unique.
        if (hasScript)
            sections["InGameScripts"].push_back({{"entityType", "1"},
                                                 {"sourceID", person},
                                                 {"scriptID", newID()},
                                                 {"scripttype", "0"},
                                                 {"basestate", "0"},
                                                 {"stateName", "State " + id},
                                                 {"script", words(100)}});
    }

    server::Sections sections;
    // This keeps its default seed, so each run measures the same document.
    std::minstd_rand chance;
    // `newID` increases this before use, so the first id is 1000001, far from the small ids
    // written out above.
    int lastID = 1'000'000;
};

void readStory(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    const std::string answer = deflateRaw(LongStory().document());
    auto theme = std::exchange(Global::UIController, make<UIThemeController>());
    Global::caseInPlay = make<CurrentCase>();
    Global::caseInPlay->CaseClass = make<Case>();
    Global::sleuthToPlayAs = make<SleuthInstance>();
    Clock::duration parsing{}, whole{};
    for (auto _ : state) {
        // Both durations begin here, so `whole` includes `parsing`. If parsing takes 50 ms and
        // reading the sections 100 ms, `whole` is 150 ms and the counter shows 3. Both are summed
        // over all iterations, so their number doesn't change the ratio.
        auto start = Clock::now();
        Json document = Json::parse(inflateRaw(answer));
        parsing += Clock::now() - start;
        for (const DocumentSection& section : caseSections) section.read(document[section.key]);
        whole += Clock::now() - start;
    }
    state.counters["MB"] = double(inflateRaw(answer).size()) / 1e6;
    state.counters["times_parsing_alone"] = double(whole.count()) / double(parsing.count());
    // Other benchmarks in the same program share these globals, so the previous theme is put back
    // and the story is released.
    Global::UIController = theme;
    Global::caseInPlay = nullptr;
    Global::sleuthToPlayAs = nullptr;
}
BENCHMARK(readStory)->Name("Story/13MB")->Unit(benchmark::kMillisecond);

} // namespace
