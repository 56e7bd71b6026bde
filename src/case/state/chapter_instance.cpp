/*
 * Turns the server's chapter rows into records, finds the current chapter among them, and builds
 * the calls that begin or change chapters. Downloads and answers to saves both go through
 * `storeRow`, but only a download empties the dictionary first. The table `hooks` links each
 * script hook to its field and to its key in the calls, both for a new chapter's first scripts and
 * for later saves.
 */
#include "case/state/chapter_instance.h"

#include "case/model/chapter.h"
#include "case/model/current_case.h"
#include "case/state/in_game_script.h"
#include "core/columns.h"
#include "core/json_rows.h"
#include "core/no_id.h"

namespace {

constexpr Column<ChapterInstance> columns[] = {
    {"caseInstanceChapterID", &ChapterInstance::caseInstanceChapterID},
    {"caseInstanceID", &ChapterInstance::caseInstanceID},
    {"chapterID", &ChapterInstance::chapterID},
    {"nextChapterID", &ChapterInstance::nextchapterID},
    {"currentIntroState", &ChapterInstance::currentIntroState},
    {"currentOutroState", &ChapterInstance::currentOutroState},
    {"currentConditionalState", &ChapterInstance::currentConditionalState},
    {"currentScreenState", &ChapterInstance::currentScreenState},
    {"dateStarted", &ChapterInstance::dateStarted},
    {"dateEnded", &ChapterInstance::dateEnded},
    {"orderID", &ChapterInstance::orderID},
};

// The keys must match those in `columns`, or a state that was sent wouldn't be read back into the
// same field.
constexpr struct {
    int hook;
    const char* key;
    Text ChapterInstance::*state;
} hooks[] = {
    {InGameScript::CHAPTER_INTRO, "currentIntroState", &ChapterInstance::currentIntroState},
    {InGameScript::CHAPTER_OUTRO, "currentOutroState", &ChapterInstance::currentOutroState},
    {InGameScript::CHAPTER_CONDITIONAL, "currentConditionalState", &ChapterInstance::currentConditionalState},
    {InGameScript::CHAPTER_SCREEN, "currentScreenState", &ChapterInstance::currentScreenState},
};

Text startState(const Text& chapterID, int hook) {
    return InGameScript::getBaseScript(TextEntity::CHAPTER, chapterID, hook);
}

void addStartStates(Variables& sent, const Text& chapterID) {
    for (const auto& [hook, key, state] : hooks) sent.emplace_back(key, startState(chapterID, hook));
}

void storeRow(const Json& values) {
    auto row = recordOf(values, columns);
    if (!row->caseInstanceChapterID.isSet()) return;
    // Only an unset value is filled from the story, so a successor that was changed during the
    // play is kept.
    if (auto chapter = Chapter::getChapterByID(row->chapterID); chapter && !row->nextchapterID.isSet())
        row->nextchapterID = chapter->nextchapterID;
    ChapterInstance::setChapterInstanceDict(row);
}

} // namespace

Ref<ChapterInstance> ChapterInstance::getCurrentChapterInstance() {
    Ref<ChapterInstance> current;
    double highest = 0;
    // Compares the numbers as numbers: of "2", "9" and "10", the last one wins, though as text "9"
    // would. A row needs a number above 0 to count, and of equal numbers the first row stays.
    for (const auto& row : chapterInstanceDict)
        if (double number = leadingInteger(row->orderID); number > highest) {
            highest = number;
            current = row;
        }
    return current;
}

void ChapterInstance::readSection(const Json& rows) {
    chapterInstanceDict.clear();
    for (const Json& row : rows) storeRow(row);
}

// Fills only this one state; the other three stay as the server sent them. Nothing is saved here.
void ChapterInstance::fillMissingStates() {
    for (const auto& row : chapterInstanceDict)
        if (!row->currentConditionalState.isSet())
            row->currentConditionalState = startState(row->chapterID, InGameScript::CHAPTER_CONDITIONAL);
}

void CreateChapterInstance::build(const Chapter& chapter) {
    sent = {{"caseInstanceID", play},
            {"caseID", Global::caseInPlay->CaseClass->ID},
            {"chapterID", chapter.chapterID},
            {"nextChapterID", orNone(chapter.nextchapterID)}};
    addStartStates(sent, chapter.chapterID);
}

void SvrChapterInstanceInit::applyAlways(Answer& answer) {
    // Empties the dictionary before the answer is read, so no old rows remain if reading the array
    // fails.
    ChapterInstance::chapterInstanceDict.clear();
    ChapterInstance::readSection(answer.json("caseInstanceChaptersArray"));
}

// Assigns `sent` anew, so derived calls must run this before they append their own values. The
// play comes from the row, and is set first because the lines below use it.
void ChapterSave::savesRow(const ChapterInstance& row) {
    play = row.caseInstanceID;
    group = ofPlay("the chapters");
    coalesceKey = saves = ofPlay("chapter row " + row.caseInstanceChapterID);
    sent = {{"caseInstanceID", play}, {"caseInstanceChapterID", row.caseInstanceChapterID}};
}

void ChapterSave::applyEcho(Answer& answer) {
    // Stores the rows one by one instead of calling `readSection`, which would remove all chapters
    // that the answer doesn't contain.
    for (const Json& row : rowsOf(answer.json("caseInstanceChaptersArray"))) storeRow(row);
}

void UserUpdateNextChapterInstance::build(const ChapterInstance& row) {
    savesRow(row);
    sent.emplace_back("nextChapterID", orNone(row.nextchapterID));
}

void UserChapterInstancesUpdate::build(const ChapterInstance& row) {
    savesRow(row);
    // Sends all four states even if only one has changed, so the row must be up to date in each of
    // them.
    for (const auto& [hook, key, state] : hooks) sent.emplace_back(key, orNone(row.*state));
}

void UserCreateNextChapterInstance::build(const Text& chapterID) {
    // Use one queue for all saves of chapters: the server numbers new chapters in the order in which they
    // arrive.
    group = ofPlay("the chapters");
    // Uses the chapter's id, because the new row has no id of its own until the server answers.
    saves = ofPlay("the beginning of chapter " + chapterID);
    sent = {{"caseInstanceID", play}, {"chapterID", chapterID}};
    addStartStates(sent, chapterID);
}
