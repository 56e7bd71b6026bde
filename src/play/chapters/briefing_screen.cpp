/*
 * Chooses the text that the briefing shows, lays out the frame, side menu and button, and ends the
 * briefing. Nothing is drawn until `bounds` gives the size. After that, a new size, tab or text
 * goes through `showTab`, which draws the whole screen again from the fields. The order of drawing
 * matters: `drawFrame` and `drawSideMenu` set `barsBottom` and `tabRoom`, by which the tabs are
 * then laid out. Both ways out share `closeBriefing` and end with the same script.
 */
#include "play/chapters/briefing_screen.h"

#include "analytics/analytic_data.h"
#include "case/model/chapter.h"
#include "case/model/current_case.h"
#include "case/model/introduction.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "core/no_id.h"
#include "core/report.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/chapters/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/ui/texts.h"
#include "script/commands.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "ui/services/audio_controller.h"

using namespace PlayUI;
using Switches::briefing;

namespace {

constexpr int WHITE = 0xFFFFFF;

// Never returns null: if neither the sleuth's own introduction nor the default one is found, it
// takes the first of all, or else a new one. So `pageToRead` needs no check.
Ref<Introduction> playedIntroduction() {
    const Text& id = Global::sleuthToPlayAs->introductionID;
    auto chosen = isNone(id) ? Introduction::getDefaultIntroduction()
                             : Introduction::getIntroductionByIntroductionID(id);
    if (chosen) return chosen;
    const auto& all = Introduction::IntroductionDictionary.all();
    return all.empty() ? make<Introduction>() : all.front();
}

Ref<Display> bar(const Text& text, unsigned size, int colour, double width) {
    auto strip = make<Display>();
    const Rect box{0, 0, width, font(size, WHITE)->lineHeight() + 5.0};
    strip->drawRect(box, {.fill = colour});
    putInMiddle(*strip, printedLine(text, font(size, WHITE), width - 20), box);
    return strip;
}

void showMapAgain() {
    auto map = GameMap::shown();
    if (!map) return;
    map->refreshMap();
    map->centerOnSleuth();
}

} // namespace

void BriefingScreen::build() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Briefing_Screen, Global::caseInPlay->CaseClass->ID,
                  "BRIEFgoto");
}

void BriefingScreen::bounds(double width, double height) {
    parentSizeWidth = width;
    parentSizeHeight = height;
    showTab(tab);
}

void BriefingScreen::entered() {
    switchMenusOff();
    // `page` is filled when `bounds` draws the screen, so the links are found only if that has
    // happened before.
    LuaScriptUtility::revealLinks(page.text);
}

// Returns true until the player has clicked Start. Only this click opens the first chapter, so until then
// other screens usually can't close the briefing.
bool BriefingScreen::endsOnlyByItsButton() const { return briefing.beginningOfStory; }

// The three tab buttons take 3 * 64 = 192 of the 196 between the edges of the frame. A fourth
// would not fit.
double BriefingScreen::sideMenuWidth() { return 196 + 2 * frameThickness(); }

// --- the text in the frame ---

auto BriefingScreen::pageToRead() const -> Page {
    if (readChapterID.isSet()) {
        const auto chapter = Chapter::getChapterByID(readChapterID);
        return {storyText(chapter->nameID), TextIDs::getText(showsIntro ? TextIDs::Intro : TextIDs::Outro),
                showsIntro ? chapter->introID : chapter->outroID,
                chapter->textEntityIntroDescription(showsIntro)};
    }
    const auto introduction = playedIntroduction();
    const Page told{storyText(introduction->IntroductionNameID), TextIDs::getText(TextIDs::Introduction),
                    introduction->IntroductionTextID, introduction->textEntityDescription};
    // An introduction that has just a title or just a text is shown as it is. The general texts
    // stand in only if both are empty.
    if (!told.title.empty() || !told.text.empty()) return told;
    return {TextIDs::getText(TextIDs::NameText), told.label, "0", TextIDs::getText(TextIDs::DescText)};
}

// The fields must be set before `showTab`, because `pageToRead` chooses by them. The links are
// revealed here and not while drawing, so that a mere change of size doesn't reveal them again.
void BriefingScreen::read(const Text& chapterID, bool isIntro) {
    readChapterID = chapterID;
    showsIntro = isIntro;
    showTab(CHAPTER_INFO);
    LuaScriptUtility::revealLinks(page.text);
}

// --- the screen ---

void BriefingScreen::showTab(Tab chosen) {
    tab = chosen;
    guarded(REPORTER, "placeholdersAndContentInit", [&] { placeholdersAndContentInit(); });
}

void BriefingScreen::placeholdersAndContentInit() {
    page = pageToRead();
    removeChildren();
    addChild(dimLayer(parentSizeWidth, parentSizeHeight, 0.1));

    const double wholeWidth = MAX_SIZE + sideMenuWidth();
    // Shrinks the desk but never enlarges it. With a frame thickness of 10, the whole width is 800
    // + 216 = 1016: a stage 600 wide gives 580 / 1016, about 0.57, and a stage 1280 wide gives 1.
    const double scale = std::min(1.0, (parentSizeWidth - 2 * frameThickness()) / wholeWidth);
    // Divided by the scale, because the desk is scaled afterwards. On a stage 400 high with a
    // scale of 0.5, the height is 640, which appears as 320, or 80% of the stage.
    const double height = std::round(0.8 * parentSizeHeight / scale);
    desk = put(*this, make<Display>(), std::round((parentSizeWidth - scale * wholeWidth) / 2),
               std::round(0.1 * parentSizeHeight));
    desk->setScale(scale);
    drawFrame(height);
    drawSideMenu(height);
    drawTabs();
    if (tab == CHAPTER_INFO) chapterInfoScreen();
    if (tab == STORY_ENTITIES) storyEntitiesScreen();
    if (tab == STARTING_INVENTORY) startingInventoryScreen();
}

void BriefingScreen::drawFrame(double height) {
    mainFrame =
        put(*desk, make<FramedPanel>(MAX_SIZE, height, Ground{theme().briefingBkgrdImage, 0, 0.925}), 0, 0);
    const double left = frameThickness() + 1, width = MAX_SIZE - 2 * left;
    auto titleBar = put(*mainFrame, bar(page.title, TextLibrary::XLARGE, 0, width), left, frameThickness());
    barsBottom = bottomOf(
        put(*mainFrame, bar(page.label, TextLibrary::NORMAL, SLATE, width), left, bottomOf(titleBar) - 1));
}

void BriefingScreen::drawSideMenu(double height) {
    const bool starts = briefing.beginningOfStory;
    // The side menu and the button together are as high as the frame. For a height of 640, the
    // button gets 91 and the menu 549.
    const double buttonHeight = std::round(0.15 * height - 5), menuHeight = height - buttonHeight;
    auto wayOut =
        textButton(TextIDs::getText(starts ? TextIDs::Start : TextIDs::Return), sideMenuWidth(), buttonHeight,
                   {this, starts ? &BriefingScreen::beginCaseClicked : &BriefingScreen::overlayClicked}, {},
                   TextLibrary::LARGE);
    wayOut->closesWindow = !starts;
    sideMenu = put(*desk, make<FramedPanel>(sideMenuWidth(), menuHeight, Ground{{}, 0, 0.925}), MAX_SIZE, 0);
    sideMenu->name = "sideMenu";
    put(*desk, wayOut, MAX_SIZE, menuHeight)->name = "goToMapButton";

    const double line = frameThickness(), top = line + BUTTON_SIZE + 5;
    tabRoom = {line, top, sideMenuWidth() - 2 * line, menuHeight - top - line};
}

// --- closing the briefing ---

void BriefingScreen::closeBriefing() {
    AudioController::StopSound("voice");
    // Close the window that the player may have opened with a link in the briefing's text.
    Global::mainScreenDynamic->removeEntityDisplay();
    // The callers use only global state after this, so they don't depend on the screen still being
    // there.
    removeFromParent();
}

void BriefingScreen::beginCaseClicked() {
    closeBriefing();
    // Must change before another screen opens, because `endsOnlyByItsButton` answers from it.
    briefing.beginningOfStory = false;
    const auto current = ChapterInstance::getCurrentChapterInstance();
    if (current && numberOf(current->orderID) > 1) // a script has already begun a later chapter
        GoToNextChapter::catchUp();
    else if (numberOf(briefing.startingChapterID) > 0)
        Global::mainScreenDynamic->addNewSubDisplayToOverlay(
            make<startingChapterScreen>(briefing.startingChapterID));
    showMapAgain();
    // Runs at both ways out, so the script is triggered whenever one of the two buttons closes the
    // briefing, not just at the start of a play.
    InGameScript::triggerCaseScript(CASE_POSTBRIEFING);
}

void BriefingScreen::overlayClicked() {
    closeBriefing();
    Global::mainScreenDynamic->clearControlsFromOverlay();
    Global::mainScreenDynamic->closeAfterLookUp();
    showMapAgain();
    InGameScript::triggerCaseScript(CASE_POSTBRIEFING);
}
