/*
 * Takes the player from a chapter's card through its intro text and then back into play. A single
 * flag, isIntroShown, decides which of the two views bounds draws, and it only ever changes from
 * card to intro. The card's button leads to the intro, and the intro's button to overlayClicked,
 * which closes the screen, runs the intro script and sets the clock, in that order. A chapter
 * without intro text goes from its card straight to that last step.
 */
#include "play/chapters/starting_chapter_screen.h"

#include "case/model/chapter.h"
#include "case/state/chapter_instance.h"
#include "platform/stage.h"
#include "play/chapters/chapter_text.h"
#include "play/ui/framed_panel.h"
#include "script/chapter_transition.h"
#include "script/commands.h"
#include "script/game_time.h"
#include "script/lua_script_utility.h"
#include "ui/controls/server_picture.h"
#include "ui/services/audio_controller.h"

using namespace PlayUI;

namespace {

// Runs the chapter's intro script at once, even if other scripts are waiting to run. The script must have
// ended before `setClockToChapter` is called, because it can choose the date to which the clock changes.
void runIntroScript(const Text& chapterID) {
    auto row = ChapterInstance::getCurrentChapterInstance();
    // The row's currentIntroState helps to select the script. Without a row no script runs, but
    // the caller still goes on to set the clock.
    if (!row) return;
    if (auto script = InGameScript::getInGameScripts(TextEntity::CHAPTER, chapterID,
                                                     InGameScript::CHAPTER_INTRO, row->currentIntroState))
        LuaScriptUtility::executeScript(script->script);
}

void setClockToChapter() {
    const Ref<GameTime> clock = Global::currentGameTime;
    if (!clock) return;
    // The clock changes only if an override is set. The override is cleared afterwards, so the
    // same date isn't applied again when the next chapter begins.
    if (clock->isOverrideGameTimeSet()) clock->setGameTimeFromOverride();
    clock->clearOverrideGameTime();
}

} // namespace

void startingChapterScreen::build(const Text& id, bool beginsWithIntro) {
    chapterID = id;
    isIntroShown = beginsWithIntro;
}

void startingChapterScreen::bounds(double width, double height) {
    containerWidth = width;
    containerHeight = height;
    const auto chapter = Chapter::getChapterByID(chapterID);
    if (!chapter) throw Error("There is no chapter " + chapterID.str() + ".");
    // This function runs again on the same screen when the intro follows the card, so the old view
    // has to go first.
    removeChildren();
    if (!isIntroShown) return nextChapterGraphic();
    drawChapterText(*this, width, height, chapter->introID, chapter->textEntityIntroDescription(true),
                    {this, &startingChapterScreen::overlayClicked});
}

void startingChapterScreen::entered() {
    switchMenusOff();
    // From here on, GoToNextChapter::catchUp reopens this screen with the intro only, so the
    // card's script isn't started twice.
    ChapterTransition::setPending(ChapterTransition::intro);
    if (isIntroShown) return showChapterIntroScreen();
    InGameScript::trigger(TextEntity::CHAPTER, chapterID, InGameScript::CHAPTER_SCREEN,
                          ChapterInstance::getCurrentChapterInstance()->currentScreenState);
}

void startingChapterScreen::nextChapterGraphic() {
    const auto chapter = Chapter::getChapterByID(chapterID);
    auto panel =
        make<FramedPanel>(std::round(0.7 * containerWidth), std::round(0.75 * containerHeight),
                          Ground{theme().chapterBackgroundImage, theme().briefingChapterBkgrdColour});
    panel->showOver(*this, containerWidth, containerHeight, 0.5);
    panel->addTitle(storyText(chapter->nameID), font(TextLibrary::XLARGE, 0xFFFFFF, 200 / 255.0));
    panel->addCloseButton({this, &startingChapterScreen::continueButton});

    const Rect room = panel->contentArea();
    // In a panel 700 wide, the frame is 0.75 * 700 - 5 = 520 wide and begins at x = 90, which
    // centres it. Its height is also limited by the content area.
    const double width = std::round(0.75 * panel->panelWidth - 5);
    const double height = std::round(std::min(0.85 * panel->panelHeight - 5, room.height));
    auto pictureFrame = put(*panel, make<Display>(), std::round((panel->panelWidth - width) / 2), room.y);
    pictureFrame->drawRect({0, 0, width, height}, {.fill = int(theme().chapterScreenFillColour),
                                                   .opacity = theme().chapterScreenFillOpacity,
                                                   .line = int(theme().chapterScreenBorderColour),
                                                   .lineOpacity = theme().chapterScreenBorderOpacity});
    // The picture is 6 smaller than its frame and set in by 3, which leaves a margin of 3 on each
    // side for the border.
    put(*pictureFrame,
        make<ServerPicture>(chapter->graphicFilePath, width - 6, height - 6,
                            ServerPicture::Meanwhile::nothing),
        3, 3);
}

void startingChapterScreen::continueButton() {
    AudioController::StopSound("voice");
    showChapterIntroScreen();
}

void startingChapterScreen::showChapterIntroScreen() {
    // Must be set before bounds is called below, which would otherwise draw the card again.
    isIntroShown = true;
    const Text text = Chapter::getChapterByID(chapterID)->textEntityIntroDescription(true);
    LuaScriptUtility::revealLinks(text);
    text.empty() ? overlayClicked() : bounds(containerWidth, containerHeight);
}

void startingChapterScreen::overlayClicked() {
    AudioController::StopSound("voice");
    // Both views are done, so catchUp has no card or intro to reopen for this chapter.
    ChapterTransition::setPending(ChapterTransition::nothing);
    // Close this screen first, so that the menus in the corners of the screen come back. After that, the
    // intro script may open a screen that hides them again.
    removeFromParent();
    runIntroScript(chapterID);
    setClockToChapter();
}
