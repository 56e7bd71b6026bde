#include "play/chapters/starting_chapter_screen.h"

#include "case/model/chapter.h"
#include "case/state/chapter_instance.h"
#include "case/state/owed_opening.h"
#include "core/report.h"
#include "core/upstairs.h"
#include "play/chapters/chapter_text.h"
#include "play/chapters/chapter_views.h"
#include "play/look/framed_panel.h"
#include "play/look/server_picture.h"
#include "script/game_time.h"
#include "script/lua_script_utility.h"
#include "ui/services/audio_controller.h"

using namespace PlayLook;

namespace {

constexpr auto REPORTER = "UI.startingChapterScreen";

// Outside the queue, so its state never moves on.
void runIntroScript(const Text& chapterID) {
    auto row = ChapterInstance::getCurrentChapterInstance();
    if (!row) return;
    if (auto script = InGameScript::getInGameScripts(TextEntity::CHAPTER, chapterID,
                                                     InGameScript::CHAPTER_INTRO, row->currentIntroState))
        LuaScriptUtility::executeScript(script->script);
}

void setClockToChapter() {
    const Ref<GameTime> clock = Global::currentGameTime;
    if (!clock) return;
    if (clock->isOverrideGameTimeSet()) {
        clock->setGameTimeFromOverride();
        Upstairs::refreshTime();
    }
    clock->clearOverrideGameTime();
}

} // namespace

void startingChapterScreen::build(const Text& id) { noteChapterView(chapterID = id, CHAPTER_CARD); }

void startingChapterScreen::showChapterIntroScreen(const Text& id) {
    noteChapterView(chapterID = id, CHAPTER_INTRO_TEXT);
    shown = introText;
}

void startingChapterScreen::bounds(double width, double height) {
    containerWidth = width;
    containerHeight = height;
    guarded(REPORTER, "bounds", [&] {
        if (!Chapter::getChapterByID(chapterID)) throw Error("There is no chapter " + chapterID.str() + ".");
        draw();
        if (std::exchange(isDrawn, true)) return;
        switchMenusOff();
        OwedOpening::note(OwedOpening::ofCurrentChapter, OwedOpening::intro);
        if (shown == card && runsScreenScript)
            InGameScript::trigger(TextEntity::CHAPTER, chapterID, InGameScript::CHAPTER_SCREEN,
                                  ChapterInstance::getCurrentChapterInstance()->currentScreenState);
    });
}

void startingChapterScreen::draw() {
    removeChildren();
    if (shown == card) nextChapterGraphic();
    if (shown == introText) introScreen();
}

void startingChapterScreen::nextChapterGraphic() {
    const auto chapter = Chapter::getChapterByID(chapterID);
    auto panel =
        make<FramedPanel>(std::round(0.7 * containerWidth), std::round(0.75 * containerHeight),
                          Ground{theme().chapterBackgroundImage, theme().briefingChapterBkgrdColour});
    panel->showOver(*this, containerWidth, containerHeight, 0.5);
    panel->addTitle(storyText(chapter->nameID), font(TextLibrary::XLARGE, 0xFFFFFF, 200 / 255.0));
    panel->addCloseButton({this, &startingChapterScreen::continueButton});

    const Rect room = panel->room();
    const double width = std::round(0.75 * panel->panelWidth - 5);
    const double height = std::round(std::min(0.85 * panel->panelHeight - 5, room.height));
    auto pictureFrame = put(*panel, make<Display>(), std::round((panel->panelWidth - width) / 2), room.y);
    pictureFrame->drawRect({0, 0, width, height}, {.fill = int(theme().chapterScreenFillColour),
                                                   .opacity = theme().chapterScreenFillOpacity,
                                                   .line = int(theme().chapterScreenBorderColour),
                                                   .lineOpacity = theme().chapterScreenBorderOpacity});
    put(*pictureFrame,
        make<ServerPicture>(chapter->graphicFilePath, width - 6, height - 6,
                            ServerPicture::Meanwhile::nothing),
        3, 3);
}

void startingChapterScreen::continueButton() {
    guarded(REPORTER, "continueButton", [&] {
        AudioController::StopSound("voice");
        showChapterIntroScreen(chapterID);
        draw();
    });
}

void startingChapterScreen::introScreen() {
    const auto chapter = Chapter::getChapterByID(chapterID);
    drawChapterText(*this, containerWidth, containerHeight, chapter->introID,
                    chapter->textEntityIntroDescription(true),
                    {this, &startingChapterScreen::overlayClicked});
}

void startingChapterScreen::overlayClicked() {
    guarded(REPORTER, "overlayClicked", [&] {
        AudioController::StopSound("voice");
        noteChapterView();
        OwedOpening::note(OwedOpening::ofCurrentChapter, OwedOpening::nothing);
        shown = nothing;
        runIntroScript(chapterID);
        // What the script has opened in its place decides about the menus now.
        if (!hasLeft()) giveMenusBack();
        removeChildren();
        setClockToChapter();
    });
}
