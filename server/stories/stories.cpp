#include "server/stories/stories.h"

#include "server/stories/lua_file.h"

#include <algorithm>
#include <filesystem>
#include <iostream>

namespace server {

namespace fs = std::filesystem;

const std::vector<Choice> ratings = {
    {"children", "36", "Ages 3 and up"}, {"kids", "37", "Ages 7 and up"}, {"teen", "38", "Ages 12 and up"},
    {"mature", "39", "Ages 16 and up"},  {"adult", "40", "Adults only"},  {NOT_RATED, "41", "Not rated"},
};

const std::vector<Choice> tags = {
    {"featured", "1", "Featured"},
    {"popular", "2", "Popular"},
    {"special offer", "13", "Special offers"},
    {"spotlight", "38", "Spotlight"},
};

const std::vector<Choice> warnings = {
    {"crime", "1", "Crime"},
    {"violence", "2", "Violence"},
    {"fear", "3", "Frightening scenes"},
    {"language", "4", "Strong language"},
    {"alcohol", "5", "Alcohol and tobacco"},
    {"gambling", "6", "Gambling"},
};

const std::vector<Choice> mediaKinds = {
    {"voice", "67", ""}, {"effect", "68", ""}, {"music", "69", ""}, {"picture", "70", ""}};

const Choice& choiceNamed(const std::vector<Choice>& choices, const std::string& word) {
    return *std::find_if(choices.begin(), choices.end(),
                         [&](const Choice& choice) { return choice.word == word; });
}

std::string Story::pathOf(const std::string& file) const {
    fs::path path = file;
    if (path.extension() == ".svg") path.replace_extension(".png"); // "cover.svg"
    if (path.extension() == ".txt") path.replace_extension();       // "rain.mp3.txt"
    return "/assets/stories/" + folder + "/" + path.string();
}

const Story* Stories::find(const std::string& caseID) const {
    for (const Story& story : stories)
        if (!caseID.empty() && (story.id == caseID || story.revisionID == caseID)) return &story;
    return nullptr;
}

namespace {

constexpr struct {
    std::string_view name;
    std::string Story::*field;
} TEXTS[] = {{"title", &Story::title},   {"timePeriod", &Story::timePeriod},
             {"city", &Story::city},     {"description", &Story::description},
             {"rating", &Story::rating}, {"cover", &Story::cover}};

bool isText(const LuaValue& value) { return value.kind == LuaValue::text && !value.words.empty(); }

bool isAmong(const std::vector<Choice>& choices, const std::string& word) {
    return std::any_of(choices.begin(), choices.end(),
                       [&](const Choice& known) { return known.word == word; });
}

std::vector<std::string> listIn(const LuaFile& file, const std::string& name) {
    const std::vector<LuaValue>& items = file.table[name].items;
    if (items.empty() || !std::all_of(items.begin(), items.end(), isText))
        file.fail(name, "\"" + name + "\" is a list of texts");
    std::vector<std::string> texts;
    for (const LuaValue& text : items) texts.push_back(text.words);
    return texts;
}

// A story may leave these out.
std::vector<std::string> chosen(const LuaFile& file, const std::string& name,
                                const std::vector<Choice>& choices) {
    if (file.table[name].kind == LuaValue::none) return {};
    std::vector<std::string> words = listIn(file, name);
    for (const std::string& word : words)
        if (!isAmong(choices, word)) file.fail(name, "there is no \"" + word + "\" among the " + name);
    return words;
}

std::vector<Media> mediaIn(const LuaFile& file, const fs::path& folder) {
    std::vector<Media> media;
    if (file.table["media"].kind != LuaValue::none && file.table["media"].items.empty())
        file.fail("media", "\"media\" is a list");
    for (const LuaValue& row : file.table["media"].items) {
        for (const char* name : {"name", "kind", "file"})
            if (!isText(row[name]))
                file.fail("media", "a media is { name = \"Rain\", kind = \"effect\", file = \"rain.mp3\" }");
        Media one{row["name"].words, row["kind"].words, row["file"].words};
        const std::string shown = "the media \"" + one.name + "\": ";
        if (!isAmong(mediaKinds, one.kind))
            file.fail("media", shown + "there is no kind \"" + one.kind + "\"");
        if (!fs::exists(folder / one.file)) file.fail("media", shown + "there is no file " + one.file);
        if (std::any_of(media.begin(), media.end(),
                        [&](const Media& known) { return known.name == one.name; }))
            file.fail("media", shown + "another one has this name");
        media.push_back(one);
    }
    return media;
}

// A misspelt name would otherwise be overlooked.
void refuseUnknownNames(const LuaFile& file) {
    for (const auto& [name, value] : file.table.fields)
        if (name != "authors" && name != "price" && name != "tags" && name != "warnings" && name != "media" &&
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
    if (!isAmong(ratings, story.rating)) file.fail("rating", "there is no rating \"" + story.rating + "\"");
    if (!fs::exists(folder / story.cover)) file.fail("cover", "there is no file " + story.cover);

    story.authors = listIn(file, "authors");
    story.tags = chosen(file, "tags", tags);
    story.warnings = chosen(file, "warnings", warnings);

    const LuaValue& price = file.table["price"];
    if (price.kind != LuaValue::number || !(price.amount >= 0))
        file.fail("price", "\"price\" is a number, 0 for a free story");
    story.price = price.amount;
    story.media = mediaIn(file, folder);
    return story;
}

} // namespace

Stories readStories(const std::string& folder, Store& store) {
    std::vector<fs::path> folders;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory()) folders.push_back(entry.path());
    std::sort(folders.begin(), folders.end());

    Stories read;
    Changes changes(store);
    for (const fs::path& path : folders) try {
            Story story = readStory(path);
            story.id = store.idOf(story.folder, "story", "");
            read.stories.push_back(std::move(story));
        } catch (const Mistake& mistake) {
            read.mistakes.push_back(mistake.what());
            std::cerr << mistake.what() << std::endl;
        }
    changes.keep();
    return read;
}

} // namespace server
