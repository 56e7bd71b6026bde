/*
 * Turns the directories in a stories folder into `Story` objects. `readStory` loads one
 * `story.lua` and checks its values, and `readStories` then asks the store for the id of a story
 * that has passed. A `Mistake` ends the reading of one story: its text joins the result's list and
 * the error output, and the next directory follows.
 */
#include "server/stories.h"

#include "server/lua_file.h"

#include <algorithm>
#include <filesystem>
#include <iostream>

namespace server {

namespace fs = std::filesystem;

namespace {

// A text added here is at once required and filled by `readStory`, and accepted by
// `refuseUnknownNames`.
constexpr struct {
    std::string_view name;
    std::string Story::*field;
} TEXTS[] = {{"title", &Story::title},   {"timePeriod", &Story::timePeriod},
             {"city", &Story::city},     {"description", &Story::description},
             {"rating", &Story::rating}, {"cover", &Story::cover}};

constexpr std::string_view RATINGS[] = {"children", "kids", "teen", "mature", "adult", "not rated"};

bool isText(const LuaValue& value) { return value.kind == LuaValue::text && !value.words.empty(); }

// A misspelt name would otherwise be overlooked.
void refuseUnknownNames(const LuaFile& file) {
    for (const auto& [name, value] : file.table.fields)
        if (name != "authors" && name != "price" &&
            std::none_of(std::begin(TEXTS), std::end(TEXTS), [&](auto& text) { return text.name == name; }))
            file.fail(name, "a story has no \"" + name + "\"");
}

Story readStory(const fs::path& folder) {
    LuaFile file(folder / "story.lua");
    refuseUnknownNames(file);

    Story story;
    story.folder = folder.filename();
    for (const auto& text : TEXTS) {
        if (!isText(file.table[text.name]))
            file.fail(text.name, "\"" + std::string(text.name) + "\" is a text");
        story.*text.field = file.table[text.name].words;
    }
    if (std::find(std::begin(RATINGS), std::end(RATINGS), story.rating) == std::end(RATINGS))
        file.fail("rating", "there is no rating \"" + story.rating + "\"");
    if (!fs::exists(folder / story.cover)) file.fail("cover", "there is no file " + story.cover);

    const std::vector<LuaValue>& authors = file.table["authors"].items;
    if (authors.empty() || !std::all_of(authors.begin(), authors.end(), isText))
        file.fail("authors", "\"authors\" is a list of names");
    for (const LuaValue& author : authors) story.authors.push_back(author.words);

    const LuaValue& price = file.table["price"];
    // The negated comparison also refuses NaN, for which `>=` is false. So -1 and NaN fail, and 0
    // passes.
    if (price.kind != LuaValue::number || !(price.amount >= 0))
        file.fail("price", "\"price\" is a number, 0 for a free story");
    story.price = price.amount;
    return story;
}

} // namespace

Stories readStories(const std::string& folder, Store& store) {
    std::vector<fs::path> folders;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory()) folders.push_back(entry.path());
    // The order of a directory iterator is unspecified. Sorting gives the stories, the mistakes
    // and the requests for ids an order that depends on the paths alone.
    std::sort(folders.begin(), folders.end());

    Stories read;
    Changes changes(store);
    for (const fs::path& path : folders) try {
            Story story = readStory(path);
            // Comes after `readStory`, so no id is requested here for a folder whose story has a
            // mistake.
            story.id = store.idOf(story.folder, "story", "");
            read.stories.push_back(std::move(story));
        } catch (const Mistake& mistake) {
            read.mistakes.push_back(mistake.what());
            std::cerr << mistake.what() << std::endl;
        }
    // An exception other than a `Mistake` leaves the function before this call.
    changes.keep();
    return read;
}

} // namespace server
