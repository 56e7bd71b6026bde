#include "script/chapter_transition.h"

#include "case/state/chapter_instance.h"
#include "core/current_play.h"
#include "core/global.h"
#include "platform/storage.h"

namespace {

// The calls are numbered, because only the answer to the last one says whether the next chapter is ready.
int lastCall = 0;

void callEnded(int number, bool isConfirmed) {
    auto& transition = Switches::chapterTransition;
    if (number != lastCall || !std::exchange(transition.isAwaitingAnswer, false)) return;
    transition.newInstanceCreated = isConfirmed;
    transition.goOn();
}

constexpr auto STORE = "chapters";
constexpr const char* WORDS[ChapterTransition::nothing] = {"changes", "card", "intro"};

// By the chapter's number in the play: the next one has no row yet.
Text keyOf(ChapterTransition::Which chapter) {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const double number =
        (current ? numberOf(current->orderID) : 0) + (chapter == ChapterTransition::ofNextChapter ? 1 : 0);
    return Global::currentUserID + ":" + Global::currentCaseInstance + ":" + textOf(number);
}

} // namespace

void ChapterTransition::send(const Ref<BaseServer>& call, bool isCreation) {
    newInstanceCreated = false;
    isAwaitingAnswer = true;
    isCreationSent = isCreation;
    if (isCreation) owe(changesAndCard, ofNextChapter);
    call->whenLost = {&callEnded, ++lastCall, false};
    call->runServerCall({&callEnded, lastCall, true});
}

void ChapterTransition::goOn() {
    if (!isAwaitingAnswer && !whenAnswered.isSilent()) std::exchange(whenAnswered, {})();
}

Text ChapterTransition::end() {
    conditionMet = runQuiz = isQuizPassed = doingTransition = false;
    isAwaitingAnswer = newInstanceCreated = isCreationSent = false;
    return std::exchange(inChapter, "0");
}

void ChapterTransition::owe(Owed what, Which chapter) {
    Storage store(STORE);
    const Text key = keyOf(chapter), word = what == nothing ? Text() : Text(WORDS[what]);
    if (store.text(key) != word) store.setText(key, word);
}

ChapterTransition::Owed ChapterTransition::owed() {
    const Text noted = Storage(STORE).text(keyOf(ofCurrentChapter));
    for (const Owed what : {changesAndCard, card, intro})
        if (noted == WORDS[what]) return what;
    return nothing;
}
