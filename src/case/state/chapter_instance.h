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
    // first.
    static Ref<ChapterInstance> getCurrentChapterInstance();

    // Replaces all rows with those from the server. If a row lacks the next chapter, the row gets the one
    // that follows in the story.
    static void readSection(const Json& rows);
    // Sets `currentConditionalState` in all rows that lack it. The new value is the id of the script that
    // runs first at the chapter's hook CHAPTER_CONDITIONAL. Call this after the scripts are loaded.
    static void fillMissingStates();
};

// Creates the first chapter's row in a new play. The row stores which script will run first at each of the
// chapter's hooks. The call creates the row only on the server: fetch it with SvrChapterInstanceInit
// afterwards.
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

// The base class of the calls that change a chapter's row and get it back from the server. If the server
// refuses the change, `whenLost` runs in place of the callback.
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

// Saves the four states of a chapter's row: which script runs next at each of its hooks.
class UserChapterInstancesUpdate : public ChapterSave {
public:
    UserChapterInstancesUpdate()
        : ChapterSave("user/userChapterInstanceUpdate.php", "chapterInstanceUpdate") {}
    void build(const ChapterInstance& row);
};

// Begins the next chapter of a play. The server adds a row for this chapter, which stores the script that
// will run first at each of the chapter's hooks. As soon as the server has answered, this chapter is the
// current one.
class UserCreateNextChapterInstance : public ChapterSave {
public:
    UserCreateNextChapterInstance()
        : ChapterSave("user/userInstanceChaptersUpdate.php", "chapterInstanceUpdate") {}
    void build(const Text& chapterID);

private:
    // Returns false, so that the game never repeats a lost call by itself. Otherwise the chapter could change
    // at a moment when the player doesn't expect it. The player has a button to try again.
    bool isRepeatable() const override { return false; }
    void applyAlways(Answer& answer) override { applyEcho(answer); }
};
