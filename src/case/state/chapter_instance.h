// A chapter that a play has reached: which chapter follows it, and which of its scripts run next. Only the
// server creates these rows.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Chapter;

class ChapterInstance : public Object {
public:
    Text caseInstanceChapterID; // id of this row
    Text caseInstanceID, chapterID;
    Text nextchapterID; // "0" if no chapter follows
    Text currentIntroState, currentOutroState, currentConditionalState, currentScreenState;
    Text dateStarted, dateEnded; // such as "2018-08-25 14:03:09"
    Text orderID;                // number of the chapter in this play, from 1

    static inline OfPlay<Registry<ChapterInstance>> chapterInstanceDict;
    static void setChapterInstanceDict(const Ref<ChapterInstance>& row) {
        chapterInstanceDict.add(row->caseInstanceChapterID, row);
    }
    static Ref<ChapterInstance> getChapterInstanceDictByID(const Text& id) {
        return chapterInstanceDict.find(id);
    }
    // Returns the chapter that the play is in, which is the one with the highest number. Empty before the
    // first chapter has begun.
    static Ref<ChapterInstance> getCurrentChapterInstance();

    // Replaces all rows with those from the server. If `nextchapterID` is unset in a row, the row gets the
    // chapter that follows in the story. A "0" stays, because it means that no chapter follows.
    static void readSection(const Json& rows);
    // Sets `currentConditionalState` in all rows that lack it. The new value is the id of the script that
    // runs first at the chapter's hook CHAPTER_CONDITIONAL. Call this after the scripts are loaded.
    static void fillMissingStates();
};

// Begins the first chapter of a new play. The new row is only on the server: fetch it with
// SvrChapterInstanceInit afterwards.
class CreateChapterInstance : public PlayCall {
public:
    CreateChapterInstance() : PlayCall("init/CreateChapterInstance.php", "createChapterInstance") {}
    void build(const Chapter& chapter);
};

// Fetches all chapter rows of the play. They replace all rows in `chapterInstanceDict`.
class SvrChapterInstanceInit : public PlayCall {
public:
    SvrChapterInstanceInit() : PlayCall("init/caseInstanceChaptersInit.php", "getCaseInstanceChapters") {}
    void build() { sent = {{"caseInstanceID", play}}; }

private:
    void applyAlways(Answer& answer) override;
};

// The base class of most calls that add or change a chapter's row. The callback runs only if the server has
// accepted the change. To learn of a failure, set `BaseServer::whenLost`.
class ChapterSave : public PlayCall {
protected:
    ChapterSave(const char* phpFile, const char* systemCall)
        : PlayCall(phpFile, systemCall, ResultRule::stopsUnless1) {}
    void savesRow(const ChapterInstance& row);
    void applyEcho(Answer& answer) override;
};

// Saves which chapter follows (`nextchapterID`). The play stays in its present chapter.
class UserUpdateNextChapterInstance : public ChapterSave {
public:
    UserUpdateNextChapterInstance()
        : ChapterSave("user/userNextChapterInstanceUpdate.php", "nextChapterInstanceUpdate") {}
    void build(const ChapterInstance& row);
};

// Saves which script runs next at each of a chapter's four hooks.
class UserChapterInstancesUpdate : public ChapterSave {
public:
    UserChapterInstancesUpdate()
        : ChapterSave("user/userChapterInstanceUpdate.php", "chapterInstanceUpdate") {}
    void build(const ChapterInstance& row);
};

// Begins the next chapter of a play. The server adds a row for this chapter, and sends it back. As soon as
// this answer has arrived, the chapter is the current one.
class UserCreateNextChapterInstance : public ChapterSave {
public:
    UserCreateNextChapterInstance()
        : ChapterSave("user/userInstanceChaptersUpdate.php", "chapterInstanceUpdate") {}
    void build(const Text& chapterID);

private:
    // Returns false, so that the game never repeats a lost call by itself. Otherwise the chapter could change
    // at a moment when the player doesn't expect it. Instead, the player can try again.
    bool isRepeatable() const override { return false; }
    void applyAlways(Answer& answer) override { applyEcho(answer); }
};
