// Measures how long it takes to prepare and run a script of about 100 lines with 50 names, in a story of
// 2,000 things. This should take less than a millisecond.
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/script_flag.h"
#include "script/lua_script_utility.h"
#include "text/language_translated_text.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int OF_EACH_KIND = 400;

// Adds a title that the player reads, and returns its id. The title differs from the name that scripts use,
// so the game has to look for this name twice: among the titles, and then among the names for scripts.
Text titleOf(int id) {
    auto title = make<LanguageTranslatedText>();
    title->textID = textOf(id);
    title->translatedText = "The title of number " + textOf(id);
    LanguageTranslatedText::addTranslatedTextToCollections(title);
    return title->textID;
}

void makeStory() {
    for (int i = 1; i <= OF_EACH_KIND; ++i) {
        const Text id = textOf(i), name = "Number " + id;
        auto person = make<Person>();
        person->personID = id;
        person->nameID = titleOf(1'000'000 + i);
        person->InternalName = name;
        Person::AddToPersonCollections(person);

        auto location = make<Location>();
        location->locationID = id;
        location->locationNameID = titleOf(2'000'000 + i);
        location->locationCodeName = name;
        Location::addLocationToCollections(location);

        auto clue = make<Clue>();
        clue->id = titleOf(3'000'000 + i);
        clue->internalName = name;
        Clue::addClueToCollection(clue);

        auto item = make<Item>();
        item->itemID = id;
        item->itemInternalName = name;
        Item::AddItemToCollections(item);

        auto flag = make<ScriptFlag>();
        flag->scriptFlagID = id;
        flag->internalName = name;
        ScriptFlag::addToScriptFlagCollection(flag);
    }
}

void forgetStory() {
    Person::personDict.clear();
    Location::locationDictionary.clear();
    Clue::clueDictionary.clear();
    Item::itemsDictionary.clear();
    ScriptFlag::scriptFlagDictionary.clear();
}

void preparingAndRunningAScript(benchmark::State& state) {
    makeStory();
    const char* questions[] = {"isPersonKnown(People", "isLocationKnown(Location", "isClueKnown(Clue",
                               "isItemKnown(Item", "getFlag(Flag"};
    Text script = "local sum = 0|ret;";
    for (int i = 0; i < 50; ++i)
        script += Text("sum = sum + Effects.") + questions[i % 5] + ".Number_" + textOf(OF_EACH_KIND - i) +
                  ")|ret;if sum > 100 then sum = 0 end|ret;";
    for (auto _ : state)
        if (!LuaScriptUtility::executeScript(script).isSuccess) state.SkipWithError("The script has failed.");
    forgetStory();
}
BENCHMARK(preparingAndRunningAScript)->Unit(benchmark::kMicrosecond);

} // namespace
