// Answers the calls about the chapters of a play. Each chapter that the play has reached has a row, numbered
// from 1. The row contains the next chapter and the states of the hooks only if the play has changed them.
// Otherwise they come from the story, so that the author can still change them.
#include "server/calls/play/play.h"

namespace server {

namespace {

// The fields with the states of a chapter's hooks, in the order of the hooks' numbers.
constexpr const char* STATES[] = {"currentOutroState", "currentIntroState", "currentConditionalState",
                                  "currentScreenState"};

// Returns a chapter's row for the game. What the play hasn't changed comes from the story.
Record completed(const Play& play, Record row) {
    const std::string chapterID = row["chapterID"];
    if (std::string& next = row["nextChapterID"]; next != "0" && !play.story.has(Kind::CHAPTER, next))
        next = play.story.chapterAfter(chapterID);
    for (int hook = 0; hook < int(std::size(STATES)); ++hook)
        if (std::string& state = row[STATES[hook]]; !isValidState(play.story, state))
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

FormVariables saveAndAnswer(const Play& play, const Record& row) {
    play.save(CHAPTER_ROW, row.at("caseInstanceChapterID"), row);
    return {{"caseInstanceChaptersArray", jsonTextsOf({completed(play, row)})}};
}

// Ends the chapter in which a play is, and returns a row for the next one. The caller has to save this row.
Record advanceTo(const Play& play, const std::string& chapterID) {
    const std::string now = timeNow();
    Rows earlier = play.all(CHAPTER_ROW);
    if (!earlier.empty()) {
        earlier.back()["dateEnded"] = now;
        saveAndAnswer(play, earlier.back());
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
    // If the play is in this chapter already, return the chapter's row and change nothing: the game has
    // missed the answer and asks again. But a chapter that names itself as the next one begins once more.
    if (const Rows rows = chaptersOf(play); !rows.empty() && rows.back().at("chapterID") == chapterID &&
                                            rows.back().at("nextChapterID") != chapterID)
        return {{"caseInstanceChaptersArray", jsonTextsOf({rows.back()})}};
    Record row = advanceTo(play, chapterID);
    takeStates(play, row);
    return saveAndAnswer(play, row);
}

// Begins the first chapter of a play. Does nothing if the play has a chapter, because the game asks again
// after a start that was interrupted.
FormVariables createChapterInstance(const Request& request) {
    const Play play(request);
    play.thing(Kind::CHAPTER, "chapterID");
    if (chaptersOf(play).empty()) beginChapter(request);
    return {};
}

FormVariables getCaseInstanceChapters(const Request& request) {
    return {{"caseInstanceChaptersArray", jsonOf(chaptersOf(Play(request)))}};
}

// Saves which chapter comes next. The play stays in its present chapter.
FormVariables nextChapterInstanceUpdate(const Request& request) {
    const Play play(request);
    Record row = namedRow(play);
    row["nextChapterID"] = request["nextChapterID"] == "0" ? "0" : play.thing(Kind::CHAPTER, "nextChapterID");
    return saveAndAnswer(play, row);
}

FormVariables updateStates(const Request& request) {
    const Play play(request);
    Record row = namedRow(play);
    takeStates(play, row);
    return saveAndAnswer(play, row);
}

constexpr Operation operations[] = {
    {"init/CreateChapterInstance.php", "createChapterInstance", Session::user, createChapterInstance},
    {"init/caseInstanceChaptersInit.php", "getCaseInstanceChapters", Session::user, getCaseInstanceChapters},
    {"user/userNextChapterInstanceUpdate.php", "nextChapterInstanceUpdate", Session::user,
     nextChapterInstanceUpdate},
    // These two calls have the same name, and can only be told apart by their scripts.
    {"user/userInstanceChaptersUpdate.php", "chapterInstanceUpdate", Session::user, beginChapter},
    {"user/userChapterInstanceUpdate.php", "chapterInstanceUpdate", Session::user, updateStates},
};

} // namespace

void addChapters(const Play& play, Sections& document) {
    // The game asks for the first chapter only when a play starts. If a play has started and still has no
    // chapter, the author has added the story's first chapters since then, or removed all that the play had
    // reached. So begin the first one here.
    const Rows& chapters = rowsOf(play.story.sections, "Chapters.chapterData");
    if (!chapters.empty() && chaptersOf(play).empty() && hasStarted(play.request.database, play.id))
        saveAndAnswer(play, advanceTo(play, chapters.front().at("charpterID")));
    document["ChapterInstances"] = chaptersOf(play);
}

constinit const std::span<const Operation> playChapterOperations = operations;

} // namespace server
