// Reads what leads the player through a story: introductions, chapters, notes, scripts, help, the quiz and
// the endings.
#include "case/load/link_spans.h"
#include "case/load/sections.h"
#include "case/model/chapter.h"
#include "case/model/chapter_entities.h"
#include "case/model/help_topic.h"
#include "case/model/hint.h"
#include "case/model/introduction.h"
#include "case/model/introduction_entity.h"
#include "case/model/note.h"
#include "case/model/question_answer.h"
#include "case/model/solve.h"
#include "case/state/case_result.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "core/text_utility.h"

namespace {

// Looks at the whole number at the start of the text, not at the first character: "1" gives true,
// but "10" is read as 10 and gives false.
void beginsWithOne(const Json& value, bool& field) { field = leadingInteger(value.text()) == 1; }

// Leaves the field as it is if the name is empty. Any other name is stored in the form that
// `processConstantString` returns, so code that looks for an introduction by its name must use
// that form.
void asScriptName(const Json& value, Text& field) {
    if (const Text name = value.text(); name.isSet()) field = TextUtility::processConstantString(name);
}

constexpr Column<Solve> questionColumns[] = {
    {"questionID", &Solve::QuestionID},
    {"questionTextID", &Solve::QuestionTextID},
    {"questionNameID", &Solve::QuestionNameID},
    {"questionType", &Solve::QuestionType},
    {"lastQuestion", &Solve::LastQuestion},
    {"resultScore", &Solve::ResultScore},
    {"nextQuestionScript", &Solve::NextQuestionScript},
    {"questionNumber", &Solve::QuestionNumber},
};
// An option has no id of its own. It belongs to a question through `questionID`, and `order` holds
// its place among the options.
constexpr Column<Solve::Option> optionColumns[] = {
    {"questionID", &Solve::Option::questionID},
    {"questionTextID", &Solve::Option::textID},
    {"questionOptionOrder", &Solve::Option::order},
};
// Connects an answer with its question. These rows carry no text, only ids and an order.
constexpr Column<QuestionAnswer> answerColumns[] = {
    {"answerID", &QuestionAnswer::AnswerID},
    {"answerOrder", &QuestionAnswer::AnswerOrder},
    {"questionID", &QuestionAnswer::QuestionID},
};

// The id column is spelt "charpterID" here, while the rows for links in `readChapters` use
// "chapterID". Each name must match its own rows.
constexpr Column<Chapter> chapterColumns[] = {
    {"charpterID", &Chapter::chapterID},
    {"nameID", &Chapter::nameID},
    {"nextChapterID", &Chapter::nextchapterID},
    {"introID", &Chapter::introID},
    {"outroID", &Chapter::outroID},
    {"graphicFilePath", &Chapter::graphicFilePath},
    {"startChapter", &Chapter::startChapter},
    {"endChapter", &Chapter::endChapter},
    {"startingQuestionID", &Chapter::startingQuestionID},
};
// One row ties one entity to one chapter. The id of an entity is only clear together with
// `entityType`, so the two belong together.
constexpr Column<ChapterEntities> chapterEntityColumns[] = {
    {"chapterEntityID", &ChapterEntities::chapterEntityID},
    {"entityType", &ChapterEntities::entityType},
    {"entityID", &ChapterEntities::entityID},
    {"chapterID", &ChapterEntities::chapterID},
    {"worldState", &ChapterEntities::worldState},
    {"locationID", &ChapterEntities::locationID},
    {"lookID", &ChapterEntities::lookID},
};

constexpr Column<Note> noteColumns[] = {
    {"noteID", &Note::noteID},       {"nameID", &Note::nameID},
    {"descID", &Note::descID},       {"parentNoteID", &Note::parentNoteID},
    {"noteStyle", &Note::noteStyle}, {"internalName", &Note::InternalName},
};
// A hint refers to its note through `noteID` but has its own `hintID`, so one note can have
// several hints.
constexpr Column<Hint> hintColumns[] = {
    {"noteID", &Hint::noteID},
    {"hintID", &Hint::hintID},
    {"descID", &Hint::descID},
    {"order", &Hint::order},
};

// Only here is "internalName" converted. Notes and endings store theirs unchanged.
constexpr Column<Introduction> introductionColumns[] = {
    {"caseIntroductionID", &Introduction::IntroductionID},
    {"nameID", &Introduction::IntroductionNameID},
    {"introductionTextID", &Introduction::IntroductionTextID},
    {"internalName", &Introduction::IntroductionInternalName, asScriptName},
};
constexpr Column<IntroductionEntity> introductionEntityColumns[] = {
    {"entityID", &IntroductionEntity::EntityID},
    {"entityType", &IntroductionEntity::EntityType},
    {"introID", &IntroductionEntity::IntroductionID},
};

constexpr Column<CaseResult> resultColumns[] = {
    {"caseResultID", &CaseResult::ResultID},     {"nameID", &CaseResult::ResultNameID},
    {"resultTextID", &CaseResult::ResultTextID}, {"internalName", &CaseResult::ResultInternalName},
    {"resultLevel", &CaseResult::resultLevel},
};

// `entityType` and `baseState` are read from the number at the start of their value. Only a number
// of exactly 1 marks a script as the base state.
constexpr Column<InGameScript> scriptColumns[] = {
    {"entityType", &InGameScript::entityType, asLeadingInteger},
    {"scriptID", &InGameScript::scriptID},
    {"sourceID", &InGameScript::sourceID},
    {"scripttype", &InGameScript::scriptType},
    {"basestate", &InGameScript::baseState, beginsWithOne},
    {"stateName", &InGameScript::stateName},
    {"script", &InGameScript::script},
};

constexpr Column<HelpTopic> helpColumns[] = {
    {"helptopicID", &HelpTopic::id},
    {"nameID", &HelpTopic::nameID},
    {"textID", &HelpTopic::textID},
    {"helpOrder", &HelpTopic::helpOrder},
    {"attribution", &HelpTopic::attribution, keepsOnNull},
    {"attributionurl", &HelpTopic::attributionURL, keepsOnNull},
    {"graphicfilepath", &HelpTopic::graphicFilePath},
};

} // namespace

// Fills three separate collections, which are tied together by the id of the question. All three
// are emptied before any row is read, so questions never mix with options or answers from an
// earlier story.
void sections::readSolves(const Json& section) {
    Solve::QuestionDictionary.clear();
    Solve::QuestionOptionsArray.clear();
    QuestionAnswer::QuestionAnswerDictionary.clear();
    for (const auto& question : recordsOf(section["SolveArray"], questionColumns, &Solve::QuestionID))
        Solve::addQuestionToCollections(question);
    // Each row becomes an option, even if columns are missing, because there is no id to check.
    // The option is first added to the array and then filled in place, so the array keeps the
    // order of the rows.
    for (const Json& row : section["OptionsArray"])
        readRow(row, Solve::QuestionOptionsArray.emplace_back(), optionColumns);
    for (const auto& answer : recordsOf(section["AnswersArray"], answerColumns, &QuestionAnswer::AnswerID))
        QuestionAnswer::addToQuestionAnswerCollections(answer);
}

// Chapters don't use `linkedRecordsOf`. Their spans are added one by one with the id of the linked
// text, and the description is put together afterwards.
void sections::readChapters(const Json& section) {
    Chapter::clearChapter();
    const LinkSpans spans(section["chapterTextEntities"], "chapterID");
    for (const auto& chapter : recordsOf(section["chapterData"], chapterColumns, &Chapter::chapterID)) {
        Chapter::setChapterDict(chapter);
        // A chapter without rows for links simply skips this loop, and its description is still
        // set up below.
        for (const Json& row : spans.rowsOf(chapter->chapterID))
            chapter->addTextEntity(LinkSpans::spanOf(row), row["textID"].text());
        // This has to follow the loop, because spans that are added later would come too late for
        // the description.
        chapter->setupTextEntityDescription();
    }
}

// The key is the id of the row and not that of the entity, so the same entity can appear in
// several chapters without a clash.
void sections::readChapterEntities(const Json& rows) {
    fill(ChapterEntities::chapterEntityList, rows, chapterEntityColumns, &ChapterEntities::chapterEntityID);
}

// Reads the notes that belong to the story, together with the links in their texts. Their hints
// come separately, through `readHints`.
void sections::readStoryNotes(const Json& section) {
    Note::noteDictionary.clear();
    const LinkSpans spans(section["noteTextEntityArray"], "noteID");
    for (const auto& note :
         linkedRecordsOf(section["noteArray"], noteColumns, &Note::noteID, spans, &Note::descID))
        Note::AddToNoteCollections(note);
}

// Hints are plain records without link spans, so `fill` does all the work. The notes they refer to
// aren't looked up here.
void sections::readHints(const Json& section) {
    fill(Hint::hintDictionary, section["hintArray"], hintColumns, &Hint::hintID);
}

void sections::readIntroductions(const Json& section) {
    Introduction::IntroductionDictionary.clear();
    // "introductiontTextEntityArray", with the extra "t", is the name of the array in the
    // document. With another spelling, the introductions would lose their links.
    const LinkSpans spans(section["introductiontTextEntityArray"], "caseIntroductionID");
    for (const auto& introduction :
         linkedRecordsOf(section["introductionArray"], introductionColumns, &Introduction::IntroductionID,
                         spans, &Introduction::IntroductionTextID))
        Introduction::IntroductionDictionary.add(introduction->IntroductionID, introduction);
}

// These rows have no id of their own, so the id of the entity stands in for it when they are read.
void sections::readIntroductionEntities(const Json& rows) {
    IntroductionEntity::clearIntroEntityCollections();
    for (const auto& row : recordsOf(rows, introductionEntityColumns, &IntroductionEntity::EntityID))
        IntroductionEntity::addToIntroEntitiesCollections(row);
}

void sections::readCaseResults(const Json& section) {
    CaseResult::ResultDictionary.clear();
    const LinkSpans spans(section["caseResultTextEntityArray"], "caseResultID");
    // The spans are attached to the text of an ending, which `ResultTextID` names, and not to its
    // name.
    for (const auto& ending : linkedRecordsOf(section["caseResultsArray"], resultColumns,
                                              &CaseResult::ResultID, spans, &CaseResult::ResultTextID))
        CaseResult::addToResultCollections(ending);
}

// Reads the scripts, then lets the chapter state catch up with them. The second step also runs if
// there are no scripts.
void sections::readScripts(const Json& rows) {
    InGameScript::clearInGameScriptCollections();
    for (const auto& script : recordsOf(rows, scriptColumns, &InGameScript::scriptID))
        InGameScript::addInGameScriptToCollection(script);
    // Must stay after the loop, so that all scripts of the new story are registered by the time it
    // runs.
    ChapterInstance::fillMissingStates();
}

void sections::readHelp(const Json& rows) {
    fill(HelpTopic::helpDictionary, rows, helpColumns, &HelpTopic::id);
}
