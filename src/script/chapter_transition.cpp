#include "script/chapter_transition.h"

#include "case/state/chapter_instance.h"

namespace {

// Number of the latest call about the next chapter. The answers to earlier calls are ignored: the game waits
// only for the latest one.
int latestCall = 0;

void callEnded(int number, bool isConfirmed) {
    auto& transition = Switches::chapterTransition;
    if (number != latestCall || !std::exchange(transition.isAwaitingAnswer, false)) return;
    transition.newInstanceCreated = isConfirmed;
    transition.callIfAnswered();
}

constexpr const char* SAVED_AS[ChapterTransition::nothing] = {"changes", "card", "intro"};

// Returns the chapter's number within the play: 1 for the first chapter, 2 for the second. `setPending` saves
// this number instead of the chapter's id, because a play can enter the same chapter more than once.
Text numberOfChapter(ChapterTransition::Which chapter) {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    return textOf((current ? numberOf(current->orderID) : 0) +
                  (chapter == ChapterTransition::ofNextChapter ? 1 : 0));
}

} // namespace

void ChapterTransition::send(const Ref<BaseServer>& call, bool isCreation) {
    newInstanceCreated = false;
    isAwaitingAnswer = true;
    isCreationSent = isCreation;
    if (isCreation) {
        setPending(changesAndCard, ofNextChapter);
        LocalPlayData::saveNow();
    }
    call->whenLost = {&callEnded, ++latestCall, false};
    call->runServerCall({&callEnded, latestCall, true});
}

void ChapterTransition::callIfAnswered() {
    if (!isAwaitingAnswer && !whenAnswered.isExpired()) std::exchange(whenAnswered, {})();
}

Text ChapterTransition::finishChange() {
    conditionMet = runQuiz = doingTransition = false;
    isAwaitingAnswer = newInstanceCreated = isCreationSent = false;
    const Text entered = inChapter;
    inChapter = "0";
    return entered;
}

void ChapterTransition::setPending(Beginning what, Which chapter) {
    LocalPlayData::beginning =
        what == nothing ? std::vector<Text>() : std::vector<Text>{numberOfChapter(chapter), SAVED_AS[what]};
}

ChapterTransition::Beginning ChapterTransition::pending() {
    const std::vector<Text> noted = LocalPlayData::beginning;
    for (const Beginning what : {changesAndCard, card, intro})
        if (noted == std::vector<Text>{numberOfChapter(ofCurrentChapter), SAVED_AS[what]}) return what;
    return nothing;
}
