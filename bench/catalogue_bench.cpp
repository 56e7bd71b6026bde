// Measures how long it takes to load a catalogue of 5,000 stories. The counter `times_parsing_alone` compares
// the whole time with that of unpacking and parsing alone; it should be at most 4.
#include "case/load/catalogue.h"
#include "platform/codecs.h"
#include "platform/files.h"
#include "server/tables/tables.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace {

// Returns the game's catalogue with 5,000 copies of its first story added, compressed as the server sends it.
std::string catalogue() {
    server::Database database(""); // a temporary database, deleted at the end of this function
    auto sections =
        server::Tables(readStories(Files::programFolder() + "stories", database), database).sections;

    for (const char* section : {"Cases.casesArray", "Cases.authorNameArray", "StoryCertifications",
                                "StoryCertificationRatings", "CaseTags.taggedCasesArray"}) {
        server::Record row = sections[section].front();
        for (int story = 1; story <= 5000; ++story) {
            for (const char* id : {"caseID", "sourceCaseID", "storyCertificationID"})
                if (auto known = row.find(id); known != row.end()) known->second = std::to_string(story);
            sections[section].push_back(row);
        }
    }
    std::string document = server::jsonOf(sections);
    document.back() = ',';
    return deflateRaw(document + "\"CasePermissions\": \"[]\"}");
}

void readCatalogue(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    const std::string answer = catalogue();
    Clock::duration parsing{}, whole{};
    for (auto _ : state) {
        auto start = Clock::now();
        Json document = Json::parse(inflateRaw(answer));
        parsing += Clock::now() - start;
        for (const DocumentSection& section : catalogueSections) section.read(document[section.key]);
        whole += Clock::now() - start;
    }
    state.counters["MB"] = double(inflateRaw(answer).size()) / 1e6;
    state.counters["times_parsing_alone"] = double(whole.count()) / double(parsing.count());
}
BENCHMARK(readCatalogue)->Name("Catalogue/5000Stories")->Unit(benchmark::kMillisecond);

} // namespace
