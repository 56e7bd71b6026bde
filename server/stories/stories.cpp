#include "server/stories/stories.h"

#include "platform/log.h"
#include "server/stories/manuscript.h"

#include <algorithm>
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
    {"main_sleuth", "hideMainSleuthButton"},
    {"main_notebook", "hideMainNoteButton"},
    {"main_map", "hideMainMapButton"},
    {"main_action", "hideMainActionButton"},
    {"sub_briefing", "hideSubSleuthBriefingButton"},
    {"sub_information", "hideSubSleuthInfoButton"},
    {"sub_office", "hideSubSleuthOfficeButton"},
    {"sub_journal", "hideSubSleuthJournalButton"},
    {"sub_solve", "hideSubSleuthSolveButton"},
    {"sub_clues", "hideSubNoteCluesButton"},
    {"sub_people", "hideSubNotePeopleButton"},
    {"sub_timeline", "hideSubNoteTimeButton"},
    {"sub_topic", "hideSubNoteTopicButton"},
    {"sub_notes", "hideSubNoteNotesButton"},
    {"sub_locationDirectory", "hideSubMapDirectoryButton"},
    {"sub_parentMap", "hideSubMapParentButton"},
    {"sub_centerOnSleuth", "hideSubMapCenterButton"},
    {"sub_searchmap", "hideSubMapSearchButton"},
    {"sub_talk", "hideSubActionTalkButton"},
    {"sub_inventory", "hideSubActionInventoryButton"},
    {"sub_take", "hideSubActionTakeButton"},
    {"sub_crafting", "hideSubActionCraftButton"},
    {"sub_follow", "hideSubActionFollowButton"},
    {"hideTalkLocation", "hideTalkLocation"},
    {"hideTalkRapport", "hideTalkRapport"},
    {"hideTalkTopicMenu", "hideTalkTopicMenu"},
    {"hideLocationStatusPanel", "hideLocationStatusPanel"},
    {"hidePersonRelationButton", "hidePersonRelationButton"},
};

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
        if (!caseID.empty() && !story.isBroken && (story.id == caseID || story.revisionID == caseID))
            return &story;
    return nullptr;
}

Stories readStories(const std::string& folder, Store& store) { return readStories(folder, store, false); }

Stories readStories(const std::string& folder, Store& store, bool decodesFiles) {
    std::vector<fs::path> folders;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory() && !entry.path().filename().string().starts_with('.'))
            folders.push_back(entry.path());
    std::sort(folders.begin(), folders.end());

    Stories read;
    Changes changes(store);
    // The stories get the lowest ids, which is what people see in the address of a story's page.
    for (const fs::path& path : folders) store.idOf(path.filename().string(), "story", "");
    for (const fs::path& path : folders) {
        const size_t before = read.mistakes.size();
        Manuscript manuscript(path, store, read.mistakes, decodesFiles);
        if (read.mistakes.size() == before)
            read.stories.push_back(std::move(manuscript.story));
        else if (auto draft = manuscript.brokenDraft(std::span(read.mistakes).subspan(before)))
            read.stories.push_back(std::move(*draft));
    }
    changes.keep();
    for (const std::string& mistake : read.mistakes) logLine(mistake);
    return read;
}

} // namespace server
