// Finds misspelt names and commands in the scripts of all stories, without playing to the places where the
// scripts run.
#include "case/model/solve.h"
#include "case/state/in_game_script.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talk_responses.h"
#include "case/talk/topic_talks.h"
#include "script/lua_script_utility.h"
#include "script/preparation.h"
#include "script/sandbox.h"
#include "tests/support/play.h"
#include "tests/support/project.h"

#include <gtest/gtest.h>
#include <regex>

namespace {

// Collects the scripts from global registries, which hold the story that a `Play` has loaded, so
// create the `Play` first. A new kind of script has to be added here, or it goes unchecked.
std::vector<Text> scriptsOfTheStory() {
    std::vector<Text> scripts;
    for (const auto& state : InGameScript::all()) scripts.push_back(state->script);
    for (const auto& question : Solve::QuestionDictionary) scripts.push_back(question->NextQuestionScript);
    auto addThoseOf = [&](const auto& registry) {
        for (const auto& speech : registry) scripts.push_back(speech->scriptCode);
    };
    addThoseOf(SmallTalks::SmallTalkDictionary);
    addThoseOf(SmallTalkResponses::smallResponseDictionary);
    addThoseOf(TopicTalks::topicTalksDict);
    addThoseOf(TopicTalkResponses::topicResponseDict);
    // Without this, a story with nothing but blank scripts would pass the check that it has any.
    std::erase_if(scripts, [](const Text& script) { return script.empty(); });
    return scripts;
}

} // namespace

TEST(StoriesOnOffer, EveryScriptCompilesAndCallsOnlyCommandsThatExist) {
    // Replace the names of states, which only exist while the game runs a script. The server has checked them
    // already.
    const std::regex state(R"(State\.\w+)"), command(R"(Effects\.\w+)");
    for (const auto& folder : std::filesystem::directory_iterator(inProject("/stories"))) {
        Play play({.story = folder.path().filename(), .storiesFolder = inProject("/stories")});
        const auto scripts = scriptsOfTheStory();
        EXPECT_FALSE(scripts.empty()) << folder;
        for (const Text& script : scripts) {
            const std::string text = std::regex_replace(script.str(), state, "0");
            // The script becomes the body of a function that is never called, so it is compiled
            // but has no effects. The line break before `end` keeps a comment on the script's last
            // line from swallowing it.
            const ScriptAnswer compiled =
                Sandbox::run("local function never() " + LuaScriptUtility::prepScript(text) + "\nend");
            EXPECT_TRUE(compiled.isSuccess) << compiled.error << " in " << script;
            // Lua compiles a misspelt command without complaint, because a missing field is just
            // nil. So each name is looked up by itself: `Effects.movePlayer(Location.Office)`
            // becomes `assert(Effects.movePlayer)`, which fails on nil and doesn't run the
            // command.
            for (std::sregex_iterator call(text.begin(), text.end(), command), end; call != end; ++call)
                EXPECT_TRUE(LuaScriptUtility::executeScript("assert(" + call->str() + ")").isSuccess)
                    << call->str();
        }
    }
}
