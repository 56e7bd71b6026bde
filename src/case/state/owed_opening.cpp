/*
 * Stores how much of a chapter's opening is still owed, as one word filed by user, play and
 * chapter number. `note` writes the word and `noted` turns it back into a `What`.
 */
#include "case/state/owed_opening.h"

#include "case/state/chapter_instance.h"
#include "core/current_play.h"
#include "core/global.h"
#include "platform/storage.h"

namespace OwedOpening {

namespace {

constexpr auto STORE = "chapters";
// Indexed by `What`, so the order must match the enum, with `nothing` last and without a word.
constexpr const char* WORDS[nothing] = {"changes", "card", "intro"};

// By the chapter's number in the play: the next one has no row yet.
Text keyOf(Which chapter) {
    // In chapter 2, a note for the next chapter is filed under 3. Once the play is in chapter 3,
    // the same note is found as that of the current chapter. Before the first chapter the number
    // is 0, so the next is 1.
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const double number = (current ? numberOf(current->orderID) : 0) + (chapter == ofNextChapter ? 1 : 0);
    return Global::currentUserID + ":" + Global::currentCaseInstance + ":" + textOf(number);
}

} // namespace

void note(Which chapter, What owed) {
    if (owed == noted(chapter)) return;
    // `nothing` must be caught here, as it would index past the end of WORDS.
    Storage(STORE).setText(keyOf(chapter), owed == nothing ? Text() : Text(WORDS[owed]));
}

What noted(Which chapter) {
    const Text owed = Storage(STORE).text(keyOf(chapter));
    // An unset or unknown word matches none of these and counts as `nothing`.
    for (const What what : {changesAndCard, card, intro})
        if (owed == WORDS[what]) return what;
    return nothing;
}

} // namespace OwedOpening
