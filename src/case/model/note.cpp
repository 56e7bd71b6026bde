/*
 * Registers notes and walks their tree, which exists only as the `parentNoteID` of each note.
 * Going up follows these ids; going down searches the whole registry for children at each level.
 * Both walks keep a list of the notes met so far, so they end even if the notes form a circle.
 */
#include "case/model/note.h"

#include "core/report.h"
#include "core/text_utility.h"
#include "text/language_translated_text.h"

namespace {

bool holds(const std::vector<Ref<Note>>& notes, const Ref<Note>& note) {
    return std::find(notes.begin(), notes.end(), note) != notes.end();
}

void addShownBelow(const Ref<Note>& parent, int level, bool (*isShown)(const Text&),
                   std::vector<Ref<Note>>& met) {
    for (const auto& note : Note::noteDictionary) {
        // Skipping a note here also skips the recursive call, so everything below a note that
        // isn't shown stays out too.
        if (note->parentNoteID != parent->noteID || holds(met, note) || !isShown(note->noteID)) continue;
        // The level is written into the registered note itself, so a later call with another
        // starting note can overwrite it.
        note->noteOrder = level;
        met.push_back(note);
        addShownBelow(note, level + 1, isShown, met);
    }
}

} // namespace

Text Note::name() const { return LanguageTranslatedText::getTextByID(nameID); }

void Note::AddToNoteCollections(const Ref<Note>& note) {
    noteDictionary.add(note->noteID, note);
    guarded("Data.Note", "AddToNoteCollections",
            [&] { noteDictionary.addName(TextUtility::processConstantString(note->InternalName), note); });
}

Text Note::GetNameByNoteID(const Text& id) {
    auto note = getNoteById(id);
    return note ? note->name() : Text();
}

std::vector<Ref<Note>> Note::findParentNotes(const Ref<Note>& note) {
    std::vector<Ref<Note>> met;
    for (auto next = note; next && !holds(met, next); next = getNoteById(next->parentNoteID))
        met.push_back(next);
    // The note was put in first so that a circle stops at it. For A below B and B below A,
    // starting at A, `met` is A, B and the result is B.
    if (note) met.erase(met.begin());
    return met;
}

std::vector<Ref<Note>> Note::findChildNote(const Ref<Note>& note, bool (*isShown)(const Text&)) {
    if (!note) return {};
    std::vector<Ref<Note>> met{note};
    addShownBelow(note, 1, isShown, met);
    met.erase(met.begin());
    return met;
}
