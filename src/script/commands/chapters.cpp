// Script commands for going from chapter to chapter, and for the beginning of a new play.
#include "case/model/chapter.h"
#include "case/model/introduction.h"
#include "case/state/case_instance_calls.h"
#include "case/state/chapter_instance.h"
#include "case/state/saved_locally.h"
#include "script/chapter_transition.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/language_translated_text.h"

namespace {

auto& transition = Switches::chapterTransition;

// A missing chapter gives an empty name, so the traces can call this before anyone has checked
// that there is a next chapter.
Text nameOf(const Ref<Chapter>& chapter) {
    return chapter ? LanguageTranslatedText::getTextByID(chapter->nameID) : "";
}

// Gives 0 both for an id that no chapter has and while no chapter is current; only the trace tells
// the two apart.
int isCurrentChapter(const Text& id) {
    auto current = ChapterInstance::getCurrentChapterInstance();
    const bool exists = bool(Chapter::getChapterByID(id));
    if (!exists || !current) {
        TRACE(exists ? "Returned: no current chapter." : "Returned: no chapters.");
        return 0;
    }
    TRACE("Returned: ", int(current->chapterID == id), " for current chapter.");
    return current->chapterID == id;
}

// --- the next chapter ---

bool isRefused(const char* command, const char* opening, const Ref<Chapter>& next) {
    // Only `goToChapterNow` sets `doingTransition` in this file, so `chapterSetNext` can be called
    // repeatedly, and the last choice counts. Once a forced change has begun, both are refused
    // until the flag is reset, as `finishChange` does.
    if (transition.doingTransition)
        TRACE_TITLED(Trace::joined("Already performing a chapter transition, you can not call ", command),
                     opening, nameOf(next));
    return transition.doingTransition;
}

// Sets which chapter begins when the player ends the current one.
void chapterSetNext(const Text& id) {
    auto next = Chapter::getChapterByID(id);
    if (!next) return TRACE_TITLED("Running setNextChapter Script", "Returned: no chapters.");
    if (isRefused("chapterSetNext", "For going to next chapter: ", next)) return;
    auto current = ChapterInstance::getCurrentChapterInstance();
    if (!current) return;
    TRACE("Going to next chapter: ", nameOf(next));
    // The id goes into the record first, because the call on the next line is made from that
    // record.
    current->nextchapterID = id;
    // With `false` the call only names the chapter. It still becomes the latest call, so the
    // answer to an earlier one no longer counts.
    transition.send(make<UserUpdateNextChapterInstance>(*current), false);
    transition.inChapter = id;
}

// Ends the current chapter now: shows its outro, which leads on to `next`. If `next` is empty, no other
// chapter follows, and the story's scripts decide which ending the player sees.
void goToChapterNow(const char* command, const Ref<Chapter>& next) {
    if (isRefused(command, "Going to next chapter: ", next)) return;
    auto current = ChapterInstance::getCurrentChapterInstance();
    if (!current) return;
    // Set before anything is sent or opened, so that a second command can't start another change
    // on top of this one.
    transition.doingTransition = true;
    if (next) {
        TRACE("Going to next chapter: ", nameOf(next));
        current->nextchapterID = next->chapterID;
        // Sent directly and not through `transition.send`, so its answer isn't followed. The
        // transition waits only for the creation on the next line, which also notes that the new
        // chapter's changes, card and intro are still to come. If the current `orderID` is 2, they
        // are noted for chapter 3.
        make<UserUpdateNextChapterInstance>(*current)->runServerCall();
        transition.send(make<UserCreateNextChapterInstance>(next->chapterID), true);
    }
    transition.inChapter = next ? next->chapterID : "0";
    // Written in both cases, so going on to a chapter also takes back an `endStory` that was set
    // earlier. Without a next chapter, `inChapter` is "0" and this is true.
    transition.endStory = !next;
    UpperLayers::openChapterTransition();
}

void chapterSetNextAndGoto(const Text& id) {
    auto next = Chapter::getChapterByID(id);
    if (!next) return TRACE("Returned: no chapters.");
    goToChapterNow("chapterSetNextAndGoto", next);
}

// A chapter marked as the end wins over any `nextchapterID`: `next` stays empty, and
// `goToChapterNow` ends the story. Otherwise the id must lead to a chapter that exists. If it
// doesn't, the command returns without changing anything, so a forgotten next chapter isn't
// mistaken for the end.
void chapterGotoNext() {
    auto current = ChapterInstance::getCurrentChapterInstance();
    if (!current) return;
    auto chapter = Chapter::getChapterByID(current->chapterID);
    if (!chapter) return TRACE("Current chapter missing?!? I can not proceed.");
    Ref<Chapter> next;
    if (chapter->endChapter)
        TRACE("Current chapter is marked as end, so we are ending the story.");
    else if (!(next = Chapter::getChapterByID(current->nextchapterID)))
        return TRACE("No next chapter specified.");
    goToChapterNow("chapterGotoNext", next);
}

// --- a new play ---

void setStartingChapterID(const Text& id) {
    auto chapter = Chapter::getChapterByID(id);
    if (!chapter) return;
    TRACE("Starting Chapter: ", nameOf(chapter), ".");
    Switches::briefing.startingChapterID = id;
}

// Traces the failed search for both callers, which therefore return without a trace of their own.
Ref<Introduction> introductionOf(const Text& id) {
    auto introduction = Introduction::getIntroductionByIntroductionID(id);
    if (!introduction) TRACE("Starting introduction: null.");
    return introduction;
}

void setIntroduction(const Text& id) {
    auto introduction = introductionOf(id);
    if (!introduction) return;
    TRACE("Starting introduction: ", introduction->IntroductionInternalName, ".");
    // The server is told even if the introduction stays the same. The exchange below compares the
    // old id with the new one: going from "4" to "7" puts `LocalPlayData::introduction` back to
    // ALL, while setting "7" again leaves it as it is.
    make<SvrCaseIntroductionUpdate>(id)->runServerCall();
    if (std::exchange(Global::sleuthToPlayAs->introductionID, id) != id)
        LocalPlayData::introduction = LocalPlayData::ALL;
}

int isCaseIntroduction(const Text& id) {
    auto introduction = introductionOf(id);
    if (!introduction) return 0;
    const bool isSame = Global::sleuthToPlayAs->introductionID == id;
    TRACE("Given introduction is ", isSame ? "same" : "not the same",
          " as starting introduction: ", introduction->IntroductionInternalName, ".");
    return isSame;
}

} // namespace

Commands chapterCommands() {
    return {
        {"isCurrentChapter", isCurrentChapter, {.failureTrace = "Returned: no chapters."}},
        {"chapterSetNext", chapterSetNext, errorEndsScript},
        {"chapterSetNextAndGoto", chapterSetNextAndGoto, errorEndsScript},
        {"chapterGotoNext", chapterGotoNext, errorEndsScript},
        {"setStartingChapterID", setStartingChapterID, errorEndsScript},
        {"setIntroduction", setIntroduction},
        {"isCaseIntroduction", isCaseIntroduction},
    };
}
