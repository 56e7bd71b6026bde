// A chapter that a play has reached: which one follows it, and which of its scripts come next. Only the
// server makes these rows.
#pragma once

#include "case/state/play_call.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Chapter;

class ChapterInstance : public Object {
public:
    Text caseInstanceChapterID; // this row
    Text caseInstanceID, chapterID;
    Text nextchapterID; // "0": none
    Text currentIntroState, currentOutroState, currentConditionalState, currentScreenState;
    Text dateStarted, dateEnded; // as the server writes times
    Text orderID;                // its number in the play, from 1

    static inline OfPlay<Registry<ChapterInstance>> chapterInstanceDict;
    static void setChapterInstanceDict(const Ref<ChapterInstance>& row) {
        chapterInstanceDict.add(row->caseInstanceChapterID, row);
    }
    static Ref<ChapterInstance> getChapterInstanceDictByID(const Text& id) {
        return chapterInstanceDict.find(id);
    }
    // The one with the highest number; empty before the first.
    static Ref<ChapterInstance> getCurrentChapterInstance();

    // A row that names no next chapter takes its chapter's.
    static void readSection(const Json& rows);
    // Once the scripts are there: a row without a conditional state takes its chapter's start state.
    static void fillMissingStates();
};

// Gives a new play its first row, with the chapter's start states. The row comes with SvrChapterInstanceInit.
class CreateChapterInstance : public PlayCall {
public:
    CreateChapterInstance() : PlayCall("init/CreateChapterInstance.php", "createChapterInstance") {}
    void build(const Chapter& chapter);
};

// Reads all rows of the play anew.
class SvrChapterInstanceInit : public PlayCall {
public:
    SvrChapterInstanceInit() : PlayCall("init/caseInstanceChaptersInit.php", "getCaseInstanceChapters") {}
    void build() { sent = {{"caseInstanceID", play}}; }

private:
    void applyAlways(Answer& answer) override;
};

// The calls whose echo is a chapter's row. A refusal counts as lost.
class ChapterSave : public PlayCall {
protected:
    ChapterSave(const char* phpFile, const char* systemCall)
        : PlayCall(phpFile, systemCall, ResultRule::stopsUnless1) {}
    void savesRow(const ChapterInstance& row);
    void applyEcho(Answer& answer) override;
};

// Saves a row's `nextchapterID`. The play stays in its chapter.
class UserUpdateNextChapterInstance : public ChapterSave {
public:
    UserUpdateNextChapterInstance()
        : ChapterSave("user/userNextChapterInstanceUpdate.php", "nextChapterInstanceUpdate") {}
    void build(const ChapterInstance& row);
};

// Saves a row's four states.
class UserChapterInstancesUpdate : public ChapterSave {
public:
    UserChapterInstancesUpdate()
        : ChapterSave("user/userChapterInstanceUpdate.php", "chapterInstanceUpdate") {}
    void build(const ChapterInstance& row);
};

// Moves the play on to a chapter, with its start states. It is the current one when the answer has come.
class UserCreateNextChapterInstance : public ChapterSave {
public:
    UserCreateNextChapterInstance()
        : ChapterSave("user/userInstanceChaptersUpdate.php", "chapterInstanceUpdate") {}
    void build(const Text& chapterID);

private:
    // The player has a button for another try, and a late one would change the chapter behind their back.
    bool isRepeatable() const override { return false; }
    void applyAlways(Answer& answer) override { applyEcho(answer); }
};
