/*
 * Answers questions about a story from the lists in `Content`. The functions that prepare lists
 * for the game work on copies: they choose the language, and put the id of the played version into
 * fields that are still empty. Lookups of a single id or script give "0" when they find nothing.
 */
#include "server/stories/content.h"

namespace server {

namespace {

std::string lookUp(const Rows& rows, const char* idKey, const std::string& id, const char* wanted) {
    for (const Record& row : rows)
        if (row.at(idKey) == id) return row.at(wanted);
    return "0";
}

Sections inLanguage(const std::map<std::string, Sections, std::less<>>& byLanguage, const std::string& id) {
    auto language = byLanguage.find(byLanguage.contains(id) ? id : "");
    return language == byLanguage.end() ? Sections() : language->second;
}

// Takes the lists by value, so the caller's original keeps its empty fields for the next version.
// With the id "57", an empty `sourceID` becomes "57", but one that is "4" stays.
Sections ofRevision(Sections sections, const std::string& caseID) {
    for (auto& [name, rows] : sections)
        for (Record& row : rows)
            for (const char* key : {"caseID", "sourceID", "ownerUserID"})
                if (auto field = row.find(key); field != row.end() && field->second.empty())
                    field->second = caseID;
    return sections;
}

} // namespace

// The result refers into `sections` or to a static list, so `sections` must live as long as the
// result is used.
const Rows& rowsOf(const Sections& sections, std::string_view name) {
    static const Rows none;
    auto section = sections.find(name);
    return section == sections.end() ? none : section->second;
}

Sections Content::sectionsFor(const std::string& caseID, const std::string& languageID) const {
    Sections all = inLanguage(textsByLanguage, languageID);
    // `merge` adds just the lists whose names aren't in `all` yet: if both have a list, the one
    // with the texts wins.
    all.merge(ofRevision(sections, caseID));
    return all;
}

Sections Content::sleuthsFor(const std::string& caseID, const std::string& languageID) const {
    return ofRevision(inLanguage(sleuths, languageID), caseID);
}

bool Content::has(int kind, const std::string& id) const { return things.contains({Kind::inPlay(kind), id}); }

std::string Content::parentOfNote(const std::string& noteID) const {
    return lookUp(rowsOf(sections, "Note.noteArray"), "noteID", noteID, "parentNoteID");
}

std::string Content::chapterAfter(const std::string& chapterID) const {
    return lookUp(rowsOf(sections, "Chapters.chapterData"), "charpterID", chapterID, "nextChapterID");
}

// For the story itself the id is ignored: kind 13, id "57" and hook 2 look up {13, "", 2}.
std::string Content::startState(int kind, const std::string& id, int hook) const {
    const auto state = startStates.find({kind, kind == Kind::STORY ? "" : id, hook});
    return state == startStates.end() ? "0" : state->second;
}

Rows Content::rewardsOf(const std::string& endingID) const {
    auto ending = rewards.find(endingID);
    return ending == rewards.end() ? Rows() : ending->second;
}

} // namespace server
