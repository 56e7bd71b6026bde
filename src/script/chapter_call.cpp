#include "script/chapter_call.h"

#include "case/state/owed_opening.h"
#include "core/upstairs.h"
#include "script/switches.h"

namespace {

auto& transition = Switches::chapterTransition;

// The calls are numbered, because only the answer to the last one says whether the next chapter is ready.
int lastCall = 0;

void callEnded(int number, bool isConfirmed) {
    if (number != lastCall || !std::exchange(transition.isAwaitingAnswer, false)) return;
    transition.newInstanceCreated = isConfirmed;
    Upstairs::chapterCallEnded();
}

} // namespace

void sendChapterCall(const Ref<BaseServer>& call, bool isCreation) {
    transition.newInstanceCreated = false;
    transition.isAwaitingAnswer = true;
    transition.isCreationSent = isCreation;
    if (isCreation) OwedOpening::note(OwedOpening::ofNextChapter, OwedOpening::changesAndCard);
    call->whenLost = {&callEnded, ++lastCall, false};
    call->runServerCall({&callEnded, lastCall, true});
}
