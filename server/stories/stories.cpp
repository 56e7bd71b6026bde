#include "server/stories/stories.h"

#include "platform/log.h"
#include "platform/thread.h"
#include "server/stories/manuscript.h"

#include <algorithm>
#include <atomic>
#include <filesystem>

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

const std::vector<HideFlag> hideFlags = {
#define FLAG(field, name) {name, #field},
#include "core/hide_flags.inc"
#undef FLAG
};

const Choice& choiceNamed(const std::vector<Choice>& choices, const std::string& word) {
    return *std::find_if(choices.begin(), choices.end(),
                         [&](const Choice& choice) { return choice.word == word; });
}

std::string Story::pathOf(const std::string& file) const {
    fs::path path = file;
    // The server makes pictures from drawings such as cover.svg, and sounds from descriptions such as
    // rain.mp3.txt. The game gets only the results: cover.png and rain.mp3.
    if (path.extension() == ".svg") path.replace_extension(".png");
    if (path.extension() == ".txt") path.replace_extension();
    return "/assets/stories/" + folder + "/" + path.string();
}

const Story* Stories::find(std::string_view caseID) const {
    for (const Story& story : stories)
        if (!caseID.empty() && !story.isBroken && (story.id == caseID || story.revisionID == caseID))
            return &story;
    return nullptr;
}

namespace {

Stories readFolders(const std::vector<fs::path>& folders, Database& database, bool isCheck) {
    DatabaseTransaction changes(database);
    // Give the new stories their ids before the things in them get theirs, so that the stories have lower
    // numbers: players see these numbers in links to a story's page.
    for (const fs::path& path : folders) database.idOf(path.filename().string(), "story", "");

    // Read several stories at once to save time. But read one at a time when an author checks stories:
    // drawing the SVG files of one story can keep all processors busy.
    const int mostAtOnce = isCheck ? 1 : 4;
    struct Result {
        std::optional<Story> story;
        std::vector<std::string> mistakes, remarks;
    };
    std::vector<Result> results(folders.size());
    std::vector<std::atomic<bool>> areRead(folders.size());
    std::atomic<size_t> next = 0;
    std::vector<std::future<void>> readers;
    for (int i = 0; i < mostAtOnce; ++i)
        readers.push_back(beginWork([&] {
            for (size_t at; (at = next++) < folders.size();) {
                const struct AtTheEnd {
                    std::atomic<bool>& isRead;
                    ~AtTheEnd() {
                        isRead = true;
                        isRead.notify_all();
                    }
                } atTheEnd{areRead[at]};
                // Before a new thing gets its id, wait until all earlier stories have been read. Otherwise
                // the ids would depend on which story is read faster.
                Database::beforeNewID = [&, at] {
                    for (size_t earlier = 0; earlier < at; ++earlier) areRead[earlier].wait(false);
                };
                Manuscript manuscript(folders[at], database, isCheck);
                results[at] = {manuscript.mistakes.empty() ? std::move(manuscript.story)
                                                           : manuscript.brokenDraft(),
                               std::move(manuscript.mistakes), std::move(manuscript.remarks)};
            }
        }));
    for (auto& reader : readers) reader.get();
    changes.commit();

    Stories all;
    auto logAndAppend = [](std::vector<std::string>& list, std::vector<std::string>& lines) {
        for (const std::string& line : lines) logLine(line);
        std::ranges::move(lines, std::back_inserter(list));
    };
    for (auto& [story, mistakes, remarks] : results) {
        if (story) all.stories.push_back(std::move(*story));
        logAndAppend(all.mistakes, mistakes);
        logAndAppend(all.remarks, remarks);
    }
    return all;
}

void refuseIfMissing(const std::string& folder) {
    if (!fs::is_directory(folder)) throw std::invalid_argument("There is no folder " + folder);
}

std::vector<fs::path> foldersIn(const fs::path& folder) {
    std::vector<fs::path> folders;
    // With this argument, `is_directory` returns false for a symbolic link that leads to itself. Without the
    // argument, it would throw an exception.
    std::error_code linkError;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory(linkError) && !entry.path().filename().string().starts_with('.'))
            folders.push_back(entry.path());
    std::sort(folders.begin(), folders.end());
    return folders;
}

// Returns whether a folder contains one story, and not several stories with folders of their own. Any file
// with ".lua" in its name is enough, because the author may have forgotten or misnamed story.lua.
bool isStory(const fs::path& folder) {
    const fs::directory_iterator files(folder);
    return std::any_of(begin(files), end(files), [](auto& file) {
        return file.path().filename().string().find(".lua") != std::string::npos;
    });
}

} // namespace

Stories readStories(const std::string& folder, Database& database) {
    refuseIfMissing(folder);
    return readFolders(foldersIn(folder), database, false);
}

Stories checkStories(const std::string& folder) {
    refuseIfMissing(folder);
    // Messages for the author begin with the name of the story's folder. Get the folder's full path, because
    // an author can also give the path ".", which doesn't contain the name.
    const fs::path path = fs::canonical(folder);
    Database temporary("");
    Stories checked = readFolders(isStory(path) ? std::vector{path} : foldersIn(path), temporary, true);
    if (checked.stories.empty() && checked.mistakes.empty())
        throw std::invalid_argument("There is no story in " + folder);
    return checked;
}

} // namespace server
