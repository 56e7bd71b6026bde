#include "play/chapters/go_to_next_chapter.h"

#include "case/model/chapter.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "core/current_play.h"
#include "core/report.h"
#include "core/saves.h"
#include "play/chapters/chapter_changes.h"
#include "play/chapters/chapter_text.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/chapters/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/solve/solve_screen2.h"
#include "play/ui/framed_panel.h"
#include "play/ui/texts.h"
#include "script/chapter_transition.h"
#include "script/commands.h"
#include "script/state_machine.h"
#include "script/switches.h"
#include "text/common_texts.h"
#include "ui/services/audio_controller.h"
#include "ui/services/paged_text_control.h"

using namespace PlayUI;

namespace {

constexpr auto REPORTER = "Screen.GoToNextChapter";

auto& transition = Switches::chapterTransition;

Text sentences(const TextID& first, const TextID& second) {
    return TextIDs::getText(first) + ". " + TextIDs::getText(second) + ".";
}

// Applies the changes that a chapter brings to the story's world, and saves them. Returns whether the
// chapter's card, which shows its name and picture, may open. It may not if a script has already ended this
// chapter.
bool applyChanges(const Text& chapterID) {
    transition.changing = chapterID;
    transition.areChangesApplied = true;
    ChapterTransition::setPending(ChapterTransition::card);
    LocalPlayData::saveNow();
    updateEntities(chapterID);
    transition.changing.endWhenSaved();
    if (auto screen = MainScreenDynamic::shown()) screen->send("chapterEntered");
    if (auto map = GameMap::shown()) map->refreshMap();
    return !transition.doingTransition;
}

void openChapter(const Text& chapterID, bool withChanges, bool removeOtherDisplays = true) {
    if (withChanges && !applyChanges(chapterID)) return;
    if (auto screen = MainScreenDynamic::shownUnlessEnded())
        screen->addNewSubDisplayToOverlay(make<startingChapterScreen>(chapterID), removeOtherDisplays);
}

// Returns whether the chapter's outro script is running. The script itself can open this screen, by leading
// to the next chapter. In that case, the screen must not start the script a second time.
bool isOutroScriptRunning(const Text& chapterID) {
    const auto machine = StateMachine::running();
    return machine && machine->EntityType == TextEntity::CHAPTER && machine->EntityID == chapterID &&
           machine->ScriptType == InGameScript::CHAPTER_OUTRO;
}

} // namespace

// --- may the chapter end? ---

void GoToNextChapter::entered() {
    guarded(REPORTER, "bounds", [&] {
        const auto current = ChapterInstance::getCurrentChapterInstance();
        if (!current) return removeFromParent();
        const bool hasOutroScriptRun = transition.outChapter == current->chapterID;
        // If a script is ending the current chapter, show this chapter's outro.
        if (transition.doingTransition && !hasOutroScriptRun) return showOutroWithScript();
        // If the player still has to read the outro of a chapter that has ended, for example after the
        // chapter's quiz, show that outro.
        if (transition.outChapter != "0") return showOutroWithoutScript();
        transition.conditionMet = transition.runQuiz = transition.endStory = false;
        InGameScript::trigger(TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_CONDITIONAL,
                              current->currentConditionalState,
                              {this, &GoToNextChapter::postCheckChaptersConditions});
    });
}

void GoToNextChapter::postCheckChaptersConditions() {
    if (!transition.conditionMet)
        return showRefusal(TextIDs::getText(TextIDs::Sorry) + ", " +
                           sentences(TextIDs::NopeMessage5, TextIDs::NopeMessage4));
    if (!transition.runQuiz) return showOutroWithScript();
    Switches::quiz.chapterQuiz = true;
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<SolveScreen2>());
}

// --- the outro ---

// Shows the outro of the chapter that has ended. Doesn't run the outro's script, because it has run already.
void GoToNextChapter::showOutroWithoutScript() {
    // Let the player solve the story after passing the chapter's quiz (`chapterQuiz`), unless the story has a
    // script that decides this. Do this now, because `outroScreen` sets `chapterQuiz` to false.
    if (Switches::quiz.chapterQuiz && !InGameScript::ofStory(CASE_SOLVE_CONDTIONALS))
        Switches::quiz.conditionMet = true;
    outroScreen(transition.outChapter, true);
    closeEmptyOutro();
}

void GoToNextChapter::showOutroWithScript() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const auto script = InGameScript::getInGameScripts(
        TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_OUTRO, current->currentOutroState);
    const auto pending = transition.pending();
    if (pending == ChapterTransition::card || pending == ChapterTransition::intro)
        transition.setPending(ChapterTransition::nothing);
    // Let the player go on if the story names a next chapter, or if an outro script can still name one.
    outroScreen(current->chapterID, current->nextchapterID != "0" || script);
    if (isOutroScriptRunning(current->chapterID)) return outroScriptEnded();
    InGameScript::trigger(TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_OUTRO,
                          current->currentOutroState, {this, &GoToNextChapter::outroScriptEnded});
}

// Remembers that the chapter has ended. For example, if the player leaves the play during the outro, the
// outro can be shown again when the play is continued, without its script. But if no chapter follows and the
// story doesn't end, the player stays in this chapter, and nothing is remembered.
void GoToNextChapter::outroScriptEnded() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const Text next = transition.inChapter == "0" ? current->nextchapterID : Text(transition.inChapter);
    if (transition.endStory || Chapter::getChapterByID(next)) transition.outChapter = outroChapterID;
    closeEmptyOutro();
}

void GoToNextChapter::outroScreen(const Text& chapterID, bool leadsOn) {
    const auto chapter = Chapter::getChapterByID(chapterID);
    if (!chapter) throw Error("There is no chapter " + chapterID.str() + ".");
    // Close a chapter's card, intro or outro that is still open. Most other screens close by themselves when
    // a new one opens, but these don't.
    for (const auto& other : Global::mainScreenDynamic->subDisplays())
        if (other != this && (as<startingChapterScreen>(other) || as<GoToNextChapter>(other)))
            other->removeFromParent();
    // End the chapter's quiz, even if the player has closed it without answering: the next chapter must not
    // show it.
    Switches::quiz.chapterQuiz = false;
    Global::mainScreenDynamic->mainOverlay->unfinishedQuiz = {};
    Switches::quiz.verdict = {};
    outroChapterID = chapterID;
    ifContinueAfterScript = leadsOn;
    LuaScriptUtility::revealLinks(chapter->textEntityIntroDescription(false));
    show(outro);
}

void GoToNextChapter::closeEmptyOutro() {
    if (shown == outro && Chapter::getChapterByID(outroChapterID)->textEntityIntroDescription(false).empty())
        closeOutroScreen();
}

void GoToNextChapter::closeOutroScreen() {
    AudioController::StopSound("voice");
    if (transition.endStory) {
        // Close this screen without opening another one: the story's scripts decide which ending the player
        // sees.
        transition.finishChange();
        transition.outChapter = "0";
        return removeFromParent();
    }
    if (!ifContinueAfterScript) return showRefusal(sentences(TextIDs::NopeMessage7, TextIDs::NopeMessage8));
    transition.doingTransition = true;
    // If the call that begins the next chapter was lost, let `enterNextChapter` send it again. The call was
    // lost if no answer is awaited any more, but the server hasn't confirmed the call.
    if (!transition.isAwaitingAnswer && !transition.newInstanceCreated) transition.isCreationSent = false;
    show(waiting);
    enterNextChapter();
}

// --- beginning the next chapter ---

void GoToNextChapter::enterNextChapter() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    if (transition.pending() == ChapterTransition::card) {
        transition.finishChange();
        return openNextCard(current->chapterID, false);
    }
    if (transition.inChapter == "0") transition.inChapter = current->nextchapterID;
    const bool isNamed = bool(Chapter::getChapterByID(transition.inChapter));
    // Tell the server to begin the next chapter, unless the play is in that chapter already. But if a chapter
    // leads to itself, the player has to play it again, so the server must begin it again.
    const bool isToBegin =
        current->chapterID != transition.inChapter || outroChapterID == transition.inChapter;
    if (isNamed && isToBegin && !transition.isAwaitingAnswer && !transition.isCreationSent)
        transition.send(make<UserCreateNextChapterInstance>(transition.inChapter), true);
    if (transition.isAwaitingAnswer) {
        transition.whenAnswered = {this, &GoToNextChapter::enterNextChapter};
        return Saves::hurryFor(Ref<Display>(this));
    }
    const bool hasBegun = transition.newInstanceCreated || !transition.isCreationSent ||
                          transition.pending() == ChapterTransition::changesAndCard;
    if (!isNamed || !hasBegun) {
        transition.isCreationSent = false; // the next try sends the call again
        return showRefusal(sentences(TextIDs::NopeMessage9, TextIDs::NopeMessage10));
    }
    openNextCard(transition.finishChange(), true);
}

void GoToNextChapter::openNextCard(const Text& chapterID, bool withChanges) {
    transition.outChapter = "0";
    openChapter(chapterID, withChanges);
    removeFromParent();
}

void GoToNextChapter::finishInterrupted() {
    // The server may not have confirmed yet that the next chapter has begun. While the program ends, the
    // answer can still come. Then run this function again, to apply and save the chapter's changes.
    transition.whenAnswered = {&finishInterrupted};
    if (transition.doingTransition && transition.newInstanceCreated && transition.isCreationSent)
        applyChanges(transition.finishChange());
}

void GoToNextChapter::catchUp() {
    const auto screen = MainScreenDynamic::shownUnlessEnded();
    // Do nothing if the outro, card or intro of a chapter is open already: its button leads the player on.
    if (!screen || MainScreenDynamic::opened<GoToNextChapter>() ||
        MainScreenDynamic::opened<startingChapterScreen>())
        return;
    const auto current = ChapterInstance::getCurrentChapterInstance();
    if (!current) return;
    // Apply the chapter's changes again if they were not saved, for example because the program was closed.
    // Also show the chapter's card and intro again, because the changes that their scripts made are probably
    // lost, too.
    if (transition.changing == current->chapterID && !transition.areChangesApplied)
        transition.setPending(ChapterTransition::changesAndCard);
    const auto pending = transition.pending();
    // Forget the id of a chapter that the story no longer has.
    for (auto* chapter : {&transition.outChapter, &transition.inChapter})
        if (!Chapter::getChapterByID(*chapter)) *chapter = "0";
    // If the beginning of the current chapter was interrupted, `inChapter` may still name this chapter as the
    // next one. Forget that, because the chapter would otherwise lead to itself.
    if (pending != ChapterTransition::nothing) transition.finishChange();
    if (pending == ChapterTransition::changesAndCard && !applyChanges(current->chapterID)) return;
    // Open the screen that the player still has to read. Put it below the screens that are open, and don't
    // close these: a script of the story's clock may just have opened a tutorial box, for example.
    if (SolveScreen2::catchUpVerdict()) return;
    if (transition.outChapter != "0")
        screen->addNewSubDisplayToOverlay(make<GoToNextChapter>(), false);
    else if (pending == ChapterTransition::intro)
        // `true` leaves out the chapter's card, which shows the chapter's name and picture, because the
        // card's script has run already.
        screen->addNewSubDisplayToOverlay(make<startingChapterScreen>(current->chapterID, true), false);
    else if (pending != ChapterTransition::nothing)
        openChapter(current->chapterID, false, false);
}

void GoToNextChapter::clearGoToNextChapter() {
    transition.conditionMet = transition.runQuiz = transition.newInstanceCreated = false;
}

// --- drawing ---

void GoToNextChapter::showRefusal(const Text& text) {
    transition.doingTransition = false;
    refusal = text;
    show(refused);
}

void GoToNextChapter::show(View view) {
    shown = view;
    switchMenusOff();
    bounds(containerWidth, containerHeight);
}

void GoToNextChapter::bounds(double width, double height) {
    containerWidth = std::max(width, 900.0);
    containerHeight = std::max(height, 400.0);
    removeChildren();
    if (shown == refused) drawRefusal();
    if (shown == waiting) addChild(dimLayer(containerWidth, containerHeight, 0.5));
    if (shown != outro) return;
    if (const auto chapter = Chapter::getChapterByID(outroChapterID))
        drawChapterText(*this, containerWidth, containerHeight, chapter->outroID,
                        chapter->textEntityIntroDescription(false),
                        {this, &GoToNextChapter::closeOutroScreen});
}

void GoToNextChapter::drawRefusal() {
    const double width = std::round(0.8 * containerWidth), height = std::round(0.7 * containerHeight);
    auto backing = make<FramedPanel>(width, height, Ground{{}, 0});
    backing->showOver(*this, containerWidth, containerHeight, 0.25);

    auto close = textButton(TextIDs::getText(TextIDs::Close), {this, &Display::removeFromParent});
    close->closesWindow = true;
    putInMiddle(*backing, close, {0, height - close->height() - 10 - frameThickness(), width, 0})->name =
        "closeButton";

    const Rect box{0, 0, 0.9 * width, std::min(0.8 * height, close->y() - 10 - 0.07 * height)};
    auto panel = put(*backing, make<Display>(), std::round(0.05 * width), std::round(0.07 * height));
    panel->drawRect(box, {.fill = 0xD7D7D7});
    panel->addChild(stretched(theme().conversationBkgrdImage, box.width, box.height));
    putInMiddle(*panel,
                make<PagedTextControl>("0", refusal, 0.9 * box.width, 0.9 * box.height,
                                       PagesOptions{.enlargesFewWords = true}),
                box);
}
