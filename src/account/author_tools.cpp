#include "account/author_tools.h"

#include "account/debug_control.h"
#include "account/game_settings_screen.h"
#include "account/state_script.h"
#include "account/texts.h"
#include "core/global.h"
#include "platform/system.h"
#include "play/main_screen_dynamic.h"
#include "script/chapter_transition.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/screens/texts.h"
#include "text/language_translated_text.h"
#include "ui/services/manage_message_box.h"

namespace {

constexpr auto VIEWER = "debugControl";

// Runs when a script has led to another chapter, and this chapter has begun. The chapter may have undone some
// changes that the script had made, such as where a person is. `rest` contains the commands that make these
// changes again.
void chapterEntered(const Text& rest) {
    Global::mainScreenDynamic->off("chapterEntered", {&chapterEntered, rest});
    LuaScriptUtility::runFromStringScript(rest, TextEntity::STORY, "0");
}

// Removes the listener `chapterEntered` if the script hasn't led to another chapter. Otherwise the listener
// would run much later, when the player reaches the next chapter.
void stateScriptEnded(const Text& rest) {
    if (auto screen = MainScreenDynamic::shown(); screen && !Switches::chapterTransition.doingTransition)
        screen->off("chapterEntered", {&chapterEntered, rest});
}

// Runs the author's script. On mobile devices, `pasted` is the script from the clipboard. On other devices,
// `pasted` is unset, and the script is in the text field of the message box.
void submitScript(const Text& pasted) {
    const Text script = pasted.isSet() ? pasted : ManageMessageBox::getMessageBoxText();
    // Close the settings. Otherwise they would cover the screens that the script opens.
    if (auto settings = as<GameSettingsScreen>(Global::stage->childNamed(GameSettingsScreen::NAME)))
        settings->closeGameSettingsScreen();
    const Text rest = restAfterChapterChange(script);
    if (rest.isSet()) Global::mainScreenDynamic->on("chapterEntered", {&chapterEntered, rest});
    LuaScriptUtility::runFromStringScript(script, TextEntity::STORY, "0",
                                          rest.isSet() ? Callback{&stateScriptEnded, rest} : Callback());
}

} // namespace

void AuthorTools::showCurrentStatus() {
    const Ref<Stage>& stage = Global::stage;
    stage->removeChildNamed(VIEWER);
    auto viewer = make<DebugControl>(stage->stageWidth, stage->stageHeight);
    viewer->name = VIEWER;
    stage->addChild(viewer);
}

void AuthorTools::restoreScript() {
    System::setClipboardText(gameStateAsScript());
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::SaveScript),
                                       TextIDs::getText(TextIDs::SaveScriptInClipboard));
}

void AuthorTools::submitScriptDialog() {
    const Text title = TextIDs::getText(TextIDs::SubmitScript);
    const Text pasted = Global::isMobile ? System::clipboardText() : Text();
    if (Global::isMobile && !pasted.isSet())
        return ManageMessageBox::addMsgBoxToStage(title, TextIDs::getText(TextIDs::NoTextOnClipboard));
    ManageMessageBox::ask(title, LanguageTranslatedText::getTextByID(cut(pasted, 0, 50)),
                          {{TextIDs::getText(TextIDs::Cancel)},
                           {TextIDs::getText(TextIDs::SubmitPasted), {&submitScript, pasted}}},
                          {.hasTextField = !Global::isMobile});
}
