// Measures how long the story server takes to answer.
#include "bench/scratch_folder.h"
#include "platform/bitmap.h"
#include "platform/files.h"
#include "server/accounts.h"
#include "server/assets.h"
#include "server/calls/play/play.h"
#include "tests/support/caller.h"

#include <benchmark/benchmark.h>

namespace {

struct ServerAndClient {
    ScratchFolder folder;
    server::StoryServer server{{.dataFolder = folder.path, .storiesFolder = folder.path}};
    Caller caller{server};
};

// The start of a new play sends about 250 requests, one after the other.
void ask250Times(benchmark::State& state) {
    ServerAndClient both;
    const FormVariables question = {{"systemCall", "checkLanguage"}, {"LanguageID", "1"}};
    for (auto _ : state)
        for (int i = 0; i < 250; ++i) both.caller.ask("init/languageInit.php", question);
}
BENCHMARK(ask250Times)->Name("Server/250Requests")->Unit(benchmark::kMillisecond)->UseRealTime();

// The first start of the game has to wait until the server has made a guest account. So does each test that
// starts the game.
void createGuest(benchmark::State& state) {
    ServerAndClient both;
    for (auto _ : state) both.caller.ask("init/createTempUser.php", {{"systemCall", "createNewTempUser"}});
}
BENCHMARK(createGuest)->Name("Server/NewGuest")->Unit(benchmark::kMillisecond)->UseRealTime();

// The hub has to wait for these pictures when it opens for the first time.
void loadTheme(benchmark::State& state) {
    ServerAndClient both;
    for (auto _ : state)
        for (const std::string& picture : server::Assets::ownPictures("assets/theme/"))
            Bitmap::decode(both.caller.get("/" + picture).body);
}
BENCHMARK(loadTheme)->Name("Server/PicturesOfTheTheme")->Unit(benchmark::kMillisecond)->UseRealTime();

// The game has to wait for this answer at each start, and whenever the player returns to the store. Here the
// player has 100 saved plays.
void loadStore(benchmark::State& state) {
    using namespace server;
    Database database(""); // a temporary database, deleted at the end of this function
    const Tables tables(readStories(Files::programFolder() + "stories", database), database);
    const Story& story = tables.stories.stories.front();
    const NewUser player = createGuest(database);
    const auto ask = [&](const char* script, const char* operation, FormVariables variables) {
        variables.insert(
            variables.end(),
            {{"systemCall", operation}, {"userID", player.userID}, {"accessToken", player.accessToken}});
        return answerTo({database, tables, "", script, std::move(variables)}, allOperations());
    };
    const std::string sleuth = story.content.sleuthNames.begin()->first;
    for (int play = 1; play <= 100; ++play) {
        const std::string number = std::to_string(play);
        ask("init/caseInstanceCreateInit.php", "createCaseInstance",
            {{"caseID", story.playedID()}, {"sleuthID", sleuth}});
        ask("init/sleuthInstanceCreateInit.php", "createSleuthInstance",
            {{"caseInstanceID", number}, {"sleuthId", sleuth}, {"active", "1"}});
        database.save(CHAPTER_ROW, number, "1", {}); // so that the server counts the play as begun
    }
    for (auto _ : state) ask("init/StoreDataGrab.php", "Rk7WmPx3bNe9", {});
}
BENCHMARK(loadStore)->Name("Server/StoreWith100Plays")->Unit(benchmark::kMillisecond);

} // namespace
