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

// False when a script of the changes leaves this chapter at once: it gets no card then.
bool applyChanges(const Text& chapterID) {
    transition.changing = chapterID;
    transition.isChanged = true;
    ChapterTransition::setPending(ChapterTransition::card);
    LocalPlayData::keep();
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

// It may be what leads on.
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
        // A script may force the play on while it still reads what lies behind it.
        const bool isForced = transition.doingTransition && transition.outChapter != current->chapterID;
        if (transition.outChapter != "0" && !isForced) return showOutroAlone();
        if (transition.doingTransition) return runJunction();
        transition.conditionMet = transition.runQuiz = transition.endStory = false;
        InGameScript::trigger(TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_CONDITIONAL,
                              current->currentConditionalState,
                              {this, &GoToNextChapter::postCheckChaptersConditions});
    });
}

void GoToNextChapter::postCheckChaptersConditions() {
    if (!transition.conditionMet)
        return textScreen(TextIDs::getText(TextIDs::Sorry) + ", " +
                          sentences(TextIDs::NopeMessage5, TextIDs::NopeMessage4));
    if (!transition.runQuiz) return runJunction();
    Switches::quiz.chapterQuiz = true;
    Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<SolveScreen2>());
}

// --- the outro ---

// Its script has run.
void GoToNextChapter::showOutroAlone() {
    // A chapter's quiz that is passed is enough for the story's, too, unless the story has a say in that.
    if (Switches::quiz.chapterQuiz && !InGameScript::ofStory(CASE_SOLVE_CONDTIONALS))
        Switches::quiz.conditionMet = true;
    outroScreen(transition.outChapter, true);
    closeEmptyOutro();
}

void GoToNextChapter::runJunction() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const auto script = InGameScript::getInGameScripts(
        TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_OUTRO, current->currentOutroState);
    const auto pending = transition.pending();
    if (pending == ChapterTransition::card || pending == ChapterTransition::intro)
        transition.setPending(ChapterTransition::nothing);
    outroScreen(current->chapterID, current->nextchapterID != "0" || script); // it may name the next one yet
    if (isOutroScriptRunning(current->chapterID)) return outroScriptEnded();
    InGameScript::trigger(TextEntity::CHAPTER, current->chapterID, InGameScript::CHAPTER_OUTRO,
                          current->currentOutroState, {this, &GoToNextChapter::outroScriptEnded});
}

// It must not run again where the way on is known.
void GoToNextChapter::outroScriptEnded() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const Text next = transition.inChapter == "0" ? current->nextchapterID : Text(transition.inChapter);
    if (transition.endStory || Chapter::getChapterByID(next)) transition.outChapter = outroChapterID;
    closeEmptyOutro();
}

void GoToNextChapter::outroScreen(const Text& chapterID, bool leadsOn) {
    const auto chapter = Chapter::getChapterByID(chapterID);
    if (!chapter) throw Error("There is no chapter " + chapterID.str() + ".");
    // It takes the place of a card or an intro that is still open, for good.
    for (const auto& other : Global::mainScreenDynamic->subDisplays())
        if (other != this && (as<startingChapterScreen>(other) || as<GoToNextChapter>(other)))
            other->removeFromParent();
    Switches::quiz.chapterQuiz = false; // also one that was closed before a script ends the chapter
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
        transition.end(); // the ending is the scripts' business
        transition.outChapter = "0";
        return removeFromParent();
    }
    if (!ifContinueAfterScript) return textScreen(sentences(TextIDs::NopeMessage7, TextIDs::NopeMessage8));
    transition.doingTransition = true;
    // Send the call that begins the next chapter again if it was lost while the player read the outro.
    if (!transition.isAwaitingAnswer && !transition.newInstanceCreated) transition.isCreationSent = false;
    show(waiting);
    enterNextChapter();
}

// --- into the next chapter ---

void GoToNextChapter::enterNextChapter() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    if (transition.pending() == ChapterTransition::card) {
        transition.end();
        return openNextCard(current->chapterID, false);
    }
    if (transition.inChapter == "0") transition.inChapter = current->nextchapterID;
    const bool isNamed = bool(Chapter::getChapterByID(transition.inChapter));
    // The play may be in the next chapter already. A chapter that is played once more is current as well, but
    // its outro has just been read: it needs a new row, because the old one names it as the next chapter
    // again.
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
        transition.isCreationSent = false; // the next try sends it again
        return textScreen(sentences(TextIDs::NopeMessage9, TextIDs::NopeMessage10));
    }
    openNextCard(transition.end(), true);
}

void GoToNextChapter::openNextCard(const Text& chapterID, bool withChanges) {
    transition.outChapter = "0";
    openChapter(chapterID, withChanges);
    removeFromParent();
}

void GoToNextChapter::finishInterrupted() {
    transition.whenAnswered = {&finishInterrupted}; // nobody would see the card
    if (transition.doingTransition && transition.newInstanceCreated && transition.isCreationSent)
        applyChanges(transition.end());
}

void GoToNextChapter::catchUp() {
    const auto screen = MainScreenDynamic::shownUnlessEnded();
    // A change or a beginning that another theme or language has interrupted goes on by itself.
    if (!screen || MainScreenDynamic::opened<GoToNextChapter>() ||
        MainScreenDynamic::opened<startingChapterScreen>())
        return;
    const auto current = ChapterInstance::getCurrentChapterInstance();
    if (!current) return;
    // Whatever came behind changes that have not arrived has hardly arrived either.
    if (transition.changing == current->chapterID && !transition.isChanged)
        transition.setPending(ChapterTransition::changesAndCard);
    const auto pending = transition.pending();
    for (auto* chapter : {&transition.outChapter, &transition.inChapter}) // the story may have lost it
        if (!Chapter::getChapterByID(*chapter)) *chapter = "0";
    if (pending != ChapterTransition::nothing) transition.end(); // the server is in the next chapter
    if (pending == ChapterTransition::changesAndCard && !applyChanges(current->chapterID)) return;
    // All below what the clock's scripts have opened by now, such as a tutorial.
    if (SolveScreen2::catchUpVerdict()) return;
    if (transition.outChapter != "0")
        screen->addNewSubDisplayToOverlay(make<GoToNextChapter>(), false);
    else if (pending == ChapterTransition::intro) // not the card: its script has run
        screen->addNewSubDisplayToOverlay(make<startingChapterScreen>(current->chapterID, true), false);
    else if (pending != ChapterTransition::nothing)
        openChapter(current->chapterID, false, false);
}

void GoToNextChapter::clearGoToNextChapter() {
    transition.conditionMet = transition.runQuiz = transition.newInstanceCreated = false;
}

// --- drawing ---

void GoToNextChapter::textScreen(const Text& text) {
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
    putInMiddle(*backing, close, {0, height - close->height() - 10 - frameLine(), width, 0})->name =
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
