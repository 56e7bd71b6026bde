#include "play/chapters/go_to_next_chapter.h"

#include "case/model/chapter.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "case/state/owed_opening.h"
#include "core/current_play.h"
#include "core/report.h"
#include "play/chapters/chapter_changes.h"
#include "play/chapters/chapter_text.h"
#include "play/chapters/chapter_views.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/look/framed_panel.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/restore_markers.h"
#include "play/solve/solve_screen2.h"
#include "play/texts.h"
#include "script/chapter_call.h"
#include "script/switches.h"
#include "text/common_texts.h"
#include "ui/services/audio_controller.h"
#include "ui/services/paged_text_control.h"

using namespace PlayLook;

namespace {

constexpr auto REPORTER = "Screen.GoToNextChapter";

auto& transition = Switches::chapterTransition;
auto& markers = Global::openScreens;

Text sentences(const TextID& first, const TextID& second) {
    return TextIDs::getText(first) + ". " + TextIDs::getText(second) + ".";
}

// The next change must earn its own verdict. Gives the chapter that this one was for.
Text endTransition() {
    transition.conditionMet = transition.skipConditions = transition.doingTransition = false;
    transition.isAwaitingAnswer = transition.newInstanceCreated = transition.isCreationSent = false;
    return std::exchange(transition.inChapter, "0");
}

bool areChangesOwed() {
    return OwedOpening::noted(OwedOpening::ofCurrentChapter) == OwedOpening::changesAndCard;
}

// False when a script of the changes leaves this chapter at once: it gets no card then.
bool applyChanges(const Text& chapterID) {
    OwedOpening::note(OwedOpening::ofCurrentChapter, OwedOpening::card);
    updateEntities(chapterID);
    if (auto screen = MainScreenDynamic::shown()) screen->send("chapterEntered");
    if (auto map = GameMap::shown()) map->refreshMap();
    return !transition.doingTransition;
}

} // namespace

void GoToNextChapter::bounds(double width, double height) {
    containerWidth = std::max(width, 900.0);
    containerHeight = std::max(height, 400.0);
    guarded(REPORTER, "bounds", [&] { hasStarted ? resize() : begin(); });
}

void GoToNextChapter::begin() {
    // A script may have asked for a quiz before any chapter was about to end.
    if (std::exchange(transition.runQuiz, false) && transition.outChapter != "0") {
        hasStarted = Switches::quiz.conditionMet = true;
        return runJunctionQuiz(transition.outChapter);
    }
    auto current = ChapterInstance::getCurrentChapterInstance();
    if (!current) return;
    hasStarted = true;
    checkConditionals(current->chapterID);
}

// --- may the chapter end? ---

void GoToNextChapter::checkConditionals(const Text& chapterID) {
    transition.outChapter = chapterID;
    if (transition.skipConditions) return postCheckChaptersConditions();
    transition.conditionMet = transition.runQuiz = transition.endStory = false;
    transition.endChapter = chapterID;
    InGameScript::trigger(TextEntity::CHAPTER, chapterID, InGameScript::CHAPTER_CONDITIONAL,
                          ChapterInstance::getCurrentChapterInstance()->currentConditionalState,
                          {this, &GoToNextChapter::postCheckChaptersConditions});
}

void GoToNextChapter::postCheckChaptersConditions() {
    guarded(REPORTER, "postCheckChaptersConditions", [&] {
        if (!transition.conditionMet) {
            transition.runQuiz = false; // or the next try would count as a quiz that was passed
            return textScreen(TextIDs::getText(TextIDs::Sorry) + ", " +
                              sentences(TextIDs::NopeMessage5, TextIDs::NopeMessage4));
        }
        if (!transition.runQuiz) return runJunction(ChapterInstance::getCurrentChapterInstance()->chapterID);
        transition.endChapter = transition.outChapter;
        Switches::quiz.chapterQuiz = true;
        Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<SolveScreen2>());
    });
}

// --- the outro ---

void GoToNextChapter::runJunction(const Text& chapterID) {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const bool hasNext = current->nextchapterID != "0";
    const auto script = InGameScript::getInGameScripts(
        TextEntity::CHAPTER, chapterID, InGameScript::CHAPTER_OUTRO, current->currentOutroState);
    mayContinue(hasNext || script); // which may name the next chapter yet
    outroScreen(chapterID);
    transition.endChapter = hasNext ? current->nextchapterID : transition.endStory ? "0" : chapterID;
    InGameScript::trigger(TextEntity::CHAPTER, chapterID, InGameScript::CHAPTER_OUTRO,
                          current->currentOutroState);
}

// The quiz has run the outro's script.
void GoToNextChapter::runJunctionQuiz(const Text& chapterID) {
    RestoreMarkers::note(RestoreMarkers::NO_SCREEN);
    mayContinue(true);
    outroScreen(chapterID);
    transition.endChapter = chapterID;
    Switches::quiz.chapterQuiz = false;
}

void GoToNextChapter::mayContinue(bool may) {
    ifContinueAfterScript = markers.currentChapterIfContinueAfterScript = may;
}

void GoToNextChapter::outroScreen(const Text& chapterID) {
    if (!Chapter::getChapterByID(chapterID)) throw Error("There is no chapter " + chapterID.str() + ".");
    // It takes the place of a card or an intro that is still open, for good.
    if (!areChangesOwed()) OwedOpening::note(OwedOpening::ofCurrentChapter, OwedOpening::nothing);
    noteChapterView(outroChapterID = chapterID, CHAPTER_OUTRO_TEXT);
    markers.currentChapterSkipConditions = transition.skipConditions;
    markers.currentChapterConditionMet = transition.conditionMet;
    markers.currentChapterEndChapterID = transition.endChapter;
    markers.currentChapterEndStory = transition.endStory;
    markers.currentChapterNextChapterID = transition.outChapter;
    resize();
}

void GoToNextChapter::showChapterOutroScreen() {
    transition.skipConditions = markers.currentChapterSkipConditions;
    transition.conditionMet = markers.currentChapterConditionMet;
    transition.endChapter = markers.currentChapterEndChapterID;
    transition.endStory = markers.currentChapterEndStory;
    transition.outChapter = markers.currentChapterNextChapterID;
    ifContinueAfterScript = markers.currentChapterIfContinueAfterScript;
    outroChapterID = markers.currentChapterIDForReset;
    hasStarted = true;
}

void GoToNextChapter::closeOutroScreen() {
    AudioController::StopSound("voice");
    noteChapterView();
    outroChapterID = {};
    removeChildren();
    guarded(REPORTER, "runIntro", [&] { runIntro(); });
}

// --- into the next chapter ---

void GoToNextChapter::runIntro() {
    transition.doingTransition = false;
    if (transition.endStory) {
        endTransition(); // the ending is the scripts' business
        return giveMenusBack();
    }
    if (!ifContinueAfterScript) return textScreen(sentences(TextIDs::NopeMessage7, TextIDs::NopeMessage8));
    addChild(dimLayer(containerWidth, containerHeight, 0.5)); // for as long as the server takes
    enterNextChapter();
}

// It needs no controller: the settings may have taken the slot by the time that the server answers.
void GoToNextChapter::enterNextChapter() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    if (transition.inChapter == "0") transition.inChapter = current->nextchapterID;
    const bool isNamed = bool(Chapter::getChapterByID(transition.inChapter));
    if (isNamed && !transition.isAwaitingAnswer && !transition.isCreationSent &&
        current->chapterID != transition.inChapter)
        sendChapterCall(make<UserCreateNextChapterInstance>(transition.inChapter), true);
    transition.doingTransition = transition.isIntroWaiting = transition.isAwaitingAnswer;
    if (transition.isIntroWaiting) return;

    Ref<PlayScreen> next;
    if (isNamed && (transition.newInstanceCreated || !transition.isCreationSent || areChangesOwed())) {
        const Text chapterID = endTransition();
        if (!applyChanges(chapterID)) return;
        next = make<startingChapterScreen>(chapterID);
    } else {
        transition.isCreationSent = false; // the next try sends it again
        auto refusing = make<GoToNextChapter>();
        refusing->hasStarted = true;
        refusing->refusal = sentences(TextIDs::NopeMessage9, TextIDs::NopeMessage10);
        next = refusing;
    }
    if (auto screen = MainScreenDynamic::shownUnlessEnded()) screen->addNewSubDisplayToOverlay(next);
}

void GoToNextChapter::chapterCallEnded() {
    if (transition.isIntroWaiting) guarded(REPORTER, "runIntro", enterNextChapter);
}

void GoToNextChapter::finishInterrupted() {
    if (!transition.doingTransition || !transition.newInstanceCreated || !transition.isCreationSent) return;
    if (const Text chapterID = endTransition(); applyChanges(chapterID))
        noteChapterView(chapterID, CHAPTER_CARD);
}

void GoToNextChapter::catchUp() {
    // A reload or another theme has come in the middle of a transition, which goes on by itself.
    if (markers.currentChapterScreen == CHAPTER_OUTRO_TEXT || transition.isAwaitingAnswer) return;
    OwedOpening::note(OwedOpening::ofNextChapter, OwedOpening::nothing); // the server never heard of it
    const auto current = ChapterInstance::getCurrentChapterInstance();
    const auto owed = OwedOpening::noted(OwedOpening::ofCurrentChapter);
    if (!current || owed == OwedOpening::nothing) return;
    if (owed == OwedOpening::intro) {
        // Not the card: its script has run. After a reload or another theme the view is still noted.
        if (markers.currentChapterIDForReset == "0") noteChapterView(current->chapterID, CHAPTER_INTRO_TEXT);
        return;
    }
    endTransition();
    if (!areChangesOwed() || applyChanges(current->chapterID))
        noteChapterView(current->chapterID, CHAPTER_CARD);
}

void GoToNextChapter::clearGoToNextChapter() {
    transition.conditionMet = transition.runQuiz = transition.newInstanceCreated = transition.skipConditions =
        false;
    transition.endChapter = {};
}

// --- drawing ---

void GoToNextChapter::textScreen(const Text& text) {
    refusal = text;
    resize();
}

void GoToNextChapter::closeScreen() {
    giveMenusBack();
    refusal = {};
    removeChildren();
    transition.skipConditions = false;
}

// A refusal that something else replaces is as good as closed, unless that is the next forced change.
void GoToNextChapter::left() {
    if (refusal.isSet() && !transition.doingTransition) transition.skipConditions = false;
}

void GoToNextChapter::resize() {
    if (!refusal.isSet() && !outroChapterID.isSet()) return;
    removeChildren();
    switchMenusOff();
    if (refusal.isSet()) return drawRefusal();
    const auto chapter = Chapter::getChapterByID(outroChapterID);
    drawChapterText(*this, containerWidth, containerHeight, chapter->outroID,
                    chapter->textEntityIntroDescription(false), {this, &GoToNextChapter::closeOutroScreen});
}

void GoToNextChapter::drawRefusal() {
    const double width = std::round(0.8 * containerWidth), height = std::round(0.7 * containerHeight);
    auto backing = make<FramedPanel>(width, height, Ground{{}, 0});
    backing->showOver(*this, containerWidth, containerHeight, 0.25);

    auto close = textButton(TextIDs::getText(TextIDs::Close), {this, &GoToNextChapter::closeScreen});
    putInMiddle(*backing, close, {0, height - close->height() - 10 - frameLine(), width, 0})->name =
        "closeButton";

    const Rect box{0, 0, 0.9 * width, std::min(0.8 * height, close->y() - 10 - 0.07 * height)};
    auto panel = put(*backing, make<Display>(), std::round(0.05 * width), std::round(0.07 * height));
    panel->drawRect(box, {.fill = 0xD7D7D7});
    panel->addChild(stretched(theme().conversationBkgrdImage, box.width, box.height));
    putInMiddle(*panel, make<PagedTextControl>("0", refusal, 0.9 * box.width, 0.9 * box.height), box);
}
