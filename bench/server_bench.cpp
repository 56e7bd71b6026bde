// How quickly the story server answers.
#include "bench/scratch_folder.h"
#include "platform/bitmap.h"
#include "server/assets.h"
#include "tests/support/caller.h"

#include <benchmark/benchmark.h>

namespace {

// A new server, and somebody who asks it.
struct Conversation {
    ScratchFolder folder;
    server::StoryServer server{{.dataFolder = folder.path, .storiesFolder = folder.path}};
    Caller caller{server};
};

// A new play sends about 250 requests in a row.
void ask250Times(benchmark::State& state) {
    Conversation conversation;
    const FormVariables question = {{"systemCall", "checkLanguage"}, {"LanguageID", "1"}};
    for (auto _ : state)
        for (int i = 0; i < 250; ++i) conversation.caller.ask("init/languageInit.php", question);
}
BENCHMARK(ask250Times)->Name("Server/250Requests")->Unit(benchmark::kMillisecond)->UseRealTime();

// The first start of the game waits for it, and each test that begins with one.
void createGuest(benchmark::State& state) {
    Conversation conversation;
    for (auto _ : state)
        conversation.caller.ask("init/createTempUser.php", {{"systemCall", "createNewTempUser"}});
}
BENCHMARK(createGuest)->Name("Server/NewGuest")->Unit(benchmark::kMillisecond)->UseRealTime();

// The first hub waits for them.
void loadTheme(benchmark::State& state) {
    Conversation conversation;
    for (auto _ : state)
        for (const std::string& picture : server::Assets::own("assets/theme/"))
            Bitmap::decode(conversation.caller.get("/" + picture).body);
}
BENCHMARK(loadTheme)->Name("Server/PicturesOfTheTheme")->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
