// The chapters that a play has reached, numbered from 1. As with the story's things, a row stores its next
// chapter and its states only once they differ from what the story says.
#include "server/calls/play/play.h"

namespace server {

namespace {

// By the numbers of their hooks.
constexpr const char* STATES[] = {"currentOutroState", "currentIntroState", "currentConditionalState",
                                  "currentScreenState"};

// As clients get it.
Record completed(const Play& play, Record row) {
    const std::string chapterID = row["chapterID"];
    if (std::string& next = row["nextChapterID"]; next != "0" && !play.story.has(Kind::CHAPTER, next))
        next = play.story.chapterAfter(chapterID);
    for (int hook = 0; hook < int(std::size(STATES)); ++hook)
        if (std::string& state = row[STATES[hook]]; !isState(play.story, state))
            state = play.story.startState(Kind::CHAPTER, chapterID, hook);
    return row;
}

Rows chaptersOf(const Play& play) {
    Rows rows;
    for (const Record& row : play.all(CHAPTER_ROW))
        if (play.story.has(Kind::CHAPTER, row.at("chapterID"))) rows.push_back(completed(play, row));
    return rows;
}

Record namedRow(const Play& play) {
    auto row = play.find(CHAPTER_ROW, play.request["caseInstanceChapterID"]);
    if (!row) throw Refused("The play has no such chapter.");
    return *row;
}

void takeStates(const Play& play, Record& row) {
    const Record before = completed(play, row);
    for (const char* key : STATES)
        if (play.request[key] != before.at(key)) row[key] = play.request[key];
}

FormVariables saved(const Play& play, const Record& row) {
    play.save(CHAPTER_ROW, row.at("caseInstanceChapterID"), row);
    return {{"caseInstanceChaptersArray", jsonTextsOf({completed(play, row)})}};
}

// Not yet saved. The chapter before it has ended.
Record nextRow(const Play& play, const std::string& chapterID) {
    const std::string now = timeNow();
    Rows earlier = play.all(CHAPTER_ROW);
    if (!earlier.empty()) {
        earlier.back()["dateEnded"] = now;
        saved(play, earlier.back());
    }
    return {{"caseInstanceChapterID", play.request.database.newNumber(CHAPTER_ROW)},
            {"caseInstanceID", play.id},
            {"chapterID", chapterID},
            {"dateStarted", now},
            {"dateEnded", NO_TIME},
            {"orderID", std::to_string(earlier.size() + 1)}};
}

FormVariables beginChapter(const Request& request) {
    const Play play(request);
    const std::string chapterID = play.thing(Kind::CHAPTER, "chapterID");
    // A client that has missed the answer asks again. A chapter that is to be played twice names itself
    // first.
    if (const Rows rows = chaptersOf(play); !rows.empty() && rows.back().at("chapterID") == chapterID &&
                                            rows.back().at("nextChapterID") != chapterID)
        return {{"caseInstanceChaptersArray", jsonTextsOf({rows.back()})}};
    Record row = nextRow(play, chapterID);
    takeStates(play, row);
    return saved(play, row);
}

// A start that broke off sends it again.
FormVariables createChapterInstance(const Request& request) {
    const Play play(request);
    play.thing(Kind::CHAPTER, "chapterID");
    if (chaptersOf(play).empty()) beginChapter(request);
    return {};
}

FormVariables getCaseInstanceChapters(const Request& request) {
    return {{"caseInstanceChaptersArray", jsonOf(chaptersOf(Play(request)))}};
}

// The play stays in its chapter.
FormVariables nextChapterInstanceUpdate(const Request& request) {
    const Play play(request);
    Record row = namedRow(play);
    row["nextChapterID"] = request["nextChapterID"] == "0" ? "0" : play.thing(Kind::CHAPTER, "nextChapterID");
    return saved(play, row);
}

FormVariables updateStates(const Request& request) {
    const Play play(request);
    Record row = namedRow(play);
    takeStates(play, row);
    return saved(play, row);
}

constexpr Operation operations[] = {
    {"init/CreateChapterInstance.php", "createChapterInstance", Session::user, createChapterInstance},
    {"init/caseInstanceChaptersInit.php", "getCaseInstanceChapters", Session::user, getCaseInstanceChapters},
    {"user/userNextChapterInstanceUpdate.php", "nextChapterInstanceUpdate", Session::user,
     nextChapterInstanceUpdate},
    // Only their scripts tell these two apart.
    {"user/userInstanceChaptersUpdate.php", "chapterInstanceUpdate", Session::user, beginChapter},
    {"user/userChapterInstanceUpdate.php", "chapterInstanceUpdate", Session::user, updateStates},
};

} // namespace

void addChapters(const Play& play, Sections& document) {
    // Clients ask for a first chapter only at the start. Since then the author may have written the story's
    // first chapters, or taken away all that the play has reached.
    const Rows& chapters = rowsOf(play.story.sections, "Chapters.chapterData");
    if (!chapters.empty() && chaptersOf(play).empty() && hasStarted(play.request.database, play.id))
        saved(play, nextRow(play, chapters.front().at("charpterID")));
    document["ChapterInstances"] = chaptersOf(play);
}

constinit const std::span<const Operation> playChapterOperations = operations;

} // namespace server
