// Answers the calls about the chapters of a play. Each chapter that the play has reached has a row in the
// database. The next chapter and the scripts of the chapter's hooks come from the story, unless the play has
// changed them.
#include "server/calls/play/play.h"

namespace server {

namespace {

// A chapter's row can have a field for each hook of the chapter, with the id of the script that the hook runs
// next. This list has the names of these fields, in the order of the hooks' numbers.
constexpr const char* STATES[] = {"currentOutroState", "currentIntroState", "currentConditionalState",
                                  "currentScreenState"};

// Returns a chapter's row for the game. The next chapter and the hooks' scripts come from the story if the
// play hasn't saved them, or if the author has removed the saved ones.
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

// Ends a play's present chapter, and returns a row for the next chapter. The caller has to save this row.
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
    // Change nothing if the play is in this chapter already, because the game has probably sent the same
    // request twice. But a chapter can be its own next chapter: in this case, begin it again.
    if (const Rows rows = chaptersOf(play); !rows.empty() && rows.back().at("chapterID") == chapterID &&
                                            rows.back().at("nextChapterID") != chapterID)
        return {{"caseInstanceChaptersArray", jsonTextsOf({rows.back()})}};
    Record row = advanceTo(play, chapterID);
    takeStates(play, row);
    return saveAndAnswer(play, row);
}

// Begins the first chapter of a play. Does nothing if the play has a chapter already: the game may have
// missed the answer to its first request, and sent the request again.
FormVariables createChapterInstance(const Request& request) {
    const Play play(request);
    play.thing(Kind::CHAPTER, "chapterID");
    if (chaptersOf(play).empty()) beginChapter(request);
    return {};
}

FormVariables getCaseInstanceChapters(const Request& request) {
    return {{"caseInstanceChaptersArray", jsonOf(chaptersOf(Play(request)))}};
}

// Saves which chapter comes next, but doesn't begin it.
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
    // These two calls have the same name. The server tells them apart by the paths to which the game sends
    // them.
    {"user/userInstanceChaptersUpdate.php", "chapterInstanceUpdate", Session::user, beginChapter},
    {"user/userChapterInstanceUpdate.php", "chapterInstanceUpdate", Session::user, updateStates},
};

} // namespace

void addChapters(const Play& play, Sections& document) {
    // Begin the first chapter if the play has started but has no chapter. This can happen if the author has
    // changed the chapters since the play started. The game asks for the first chapter only when a play
    // starts.
    const Rows& chapters = rowsOf(play.story.sections, "Chapters.chapterData");
    if (!chapters.empty() && chaptersOf(play).empty() && hasStarted(play.request.database, play.id))
        saveAndAnswer(play, advanceTo(play, chapters.front().at("charpterID")));
    document["ChapterInstances"] = chaptersOf(play);
}

constinit const std::span<const Operation> playChapterOperations = operations;

} // namespace server
