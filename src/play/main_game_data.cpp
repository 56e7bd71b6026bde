#include "play/main_game_data.h"

#include "case/load/case_data_grab.h"
#include "case/model/chapter.h"
#include "case/model/map/map_data.h"
#include "case/state/case_instance_calls.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "case/state/location_instance.h"
#include "case/state/notification.h"
#include "core/async_asset_loader.h"
#include "core/current_play.h"
#include "core/game_settings.h"
#include "core/global.h"
#include "core/no_id.h"
#include "core/number_utility.h"
#include "core/report.h"
#include "core/settings.h"
#include "platform/sound_file.h"
#include "play/init_main_screen_dynamic.h"
#include "play/texts.h"
#include "play/ui/texts.h"
#include "play/upper_layers.h"
#include "script/chapter_transition.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/manage_message_box.h"
#include "ui/theme/init_load_main_game_graphics.h"
#include "ui/theme/ui_theme_controller.h"
#include "ui/theme/upper_layers.h"

namespace {

constexpr const char* CLASS = "Data.MainGameData";

void showLoadingText(const TextID& text) { Global::loadingTextDisplay(TextIDs::getText(text)); }

void showFailure() { MainGameData::offerRetry({&MainGameData::LoadAllCaseData, true}); }

// Returns whether the play was started before: a chapter has begun, or a sleuth has visited a location.
// Ignores locations that count as visited from the start of the story: they have no id of a visitor.
bool hasStarted() {
    return !ChapterInstance::chapterInstanceDict.empty() ||
           std::ranges::any_of(LocationInstance::InstanceLocationDict, [](const auto& place) {
               return place->sleuthVisited && place->lastSleuthVisitedID != "0";
           });
}

// Returns whether the sleuth's location is on a map. If it isn't, the case screen would show no map.
bool standsOnAMap(const SleuthInstance& sleuth) { return bool(MapData::ofLocation(sleuth.locationId)); }

void showMissingMap() {
    ManageMessageBox::addMsgBoxToStage(
        TextIDs::getText(TextIDs::MissingMap),
        TextIDs::withAddress(TextIDs::MissingMapReason, Settings::text("supportForum")),
        {.onClose = {&UpperLayers::quitToStore}, .hasClipBoardButton = true});
}

// Stores the first script of each of the story's hooks, and the story's first theme. Keeps values that are
// stored already, for example by an earlier start that was interrupted.
void storeStartingStates(SleuthInstance& row, const Case& story) {
    auto save = [&](const char* stateName, const Text& value) {
        make<SvrCaseInstanceUpdate>(row.caseInstanceId, stateName, value)->runServerCall();
    };
    for (int hook = 0; hook < CASE_STATE_MAX; ++hook) {
        const Text start = InGameScript::getBaseScript(TextEntity::STORY, story.ID, hook);
        if (start != "0" && isNone(row.hookStates[hook]))
            save(caseHookNames[hook].stateName, row.hookStates[hook] = start);
    }
    if (isNone(row.currentCaseThemeID))
        save("currentcasetheme", row.currentCaseThemeID = story.startingThemeID);
}

} // namespace

void MainGameData::offerRetry(const Callback& again) {
    ManageMessageBox::ask(TextIDs::getText(TextIDs::Sorry), TextIDs::getText(TextIDs::StoryNotLoaded),
                          {{TextIDs::getText(TextIDs::Retry), again},
                           {TextIDs::getText(TextIDs::BackToStore), {&UpperLayers::quitToStore}}},
                          {.width = 520, .height = 240});
}

void MainGameData::loadCase(const Ref<CurrentCase>& story) {
    showLoadingText(TextIDs::Loading);
    const bool isOnItsWay = guarded(CLASS, "loadCase", [&] {
        theCurrentCaseData = story;
        GameSettings::setDefaultComponentColours();
        LoadAllCaseData();
        make<NumberUtility>(0, 100);
    });
    if (!isOnItsWay) showFailure();
}

void MainGameData::LoadAllCaseData(bool freshDisplay) {
    if (freshDisplay) {
        Global::clearStage();
        Global::stage->addChild(make<SplashGameLoadDisplay>());
    }
    showLoadingText(TextIDs::ConnectingToServer);
    Notification::clearNotificationsArray();
    auto download = make<SvrCaseDataGrab>(*theCurrentCaseData);
    download->whenLost = {&showFailure};
    download->runServerCall({&setInitialInstanceScript});
    SoundFile::getReady(); // starts the process that opens sounds, so that the first sound plays at once
}

void MainGameData::setInitialInstanceScript() {
    if (Global::sleuthToPlayAs && !standsOnAMap(*Global::sleuthToPlayAs)) return showMissingMap();
    showLoadingText(TextIDs::NewGameInstanceLoading);
    // The story's records have just come from the server, so changes that were made only in memory are gone.
    // `GoToNextChapter::catchUp` applies the current chapter's changes again if the server hadn't saved them.
    Switches::chapterTransition.areChangesApplied = false;
    const bool areStatesStored = guarded(CLASS, "setInitialInstanceScript", [] {
        SleuthInstance& row = *Global::sleuthToPlayAs;
        // If an earlier start of this play was interrupted, the story's intro script may have run already.
        const bool mayIntroHaveRun = !Global::isNewCase && !isNone(row.hookStates[CASE_INTRO]);
        if (!hasStarted()) Global::isNewCase = true;
        if (!Global::isNewCase) return;
        // Normally, the story's intro script runs only once in a play. But in a story with chapters, this
        // script can choose the chapter with which the play begins. An interrupted start loses this choice,
        // so the script must run again.
        const bool hasFirstChapter = bool(Chapter::chapterDict.first(&Chapter::startChapter, true));
        isIntroDue = !mayIntroHaveRun || hasFirstChapter;
        storeStartingStates(row, *theCurrentCaseData->CaseClass);
    });
    areStatesStored ? loadUpSleuthProfileImage() : showFailure();
}

// Loads the portrait of the played sleuth. If there is none, `fastLoadAsset` delivers another picture in its
// place.
void MainGameData::loadUpSleuthProfileImage() {
    Text path;
    guarded(CLASS, "loadUpSleuthProfileImage", [&] {
        path = Sleuth::getSleuthPortrait(Sleuth::getSleuthByID(Global::sleuthToPlayAs->sleuthId));
    });
    AsyncAssetLoader::fastLoadAsset(path, 0, 0, {&storeSleuthImage});
}

void MainGameData::storeSleuthImage(LoadedPicture& portrait) {
    Global::currentSleuthProfileImg = portrait.bitmap;
    showLoadingText(TextIDs::ThemesLoading);
    const bool hasTheme =
        guarded("MainGameData", "startUIController()", [] { Global::UIController->getElementData(); });
    hasTheme ? loadMainGameGraphics() : showFailure();
}

void MainGameData::loadMainGameGraphics() {
    showLoadingText(TextIDs::Loading);
    auto loader = make<InitLoadMainGameGraphics>();
    for (const auto& map : MapData::mapDictionary) {
        loader->addFileToLoad(map->mapImageFilePath);
        if (map->lookID != "0") loader->addFileToLoad(map->currentEntityGraphic());
    }
    loader->startLoading({&InitMainScreenDynamic::intializeGame});
}
