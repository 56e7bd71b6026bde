#include "play/init_main_screen_dynamic.h"

#include "case/model/chapter.h"
#include "case/model/introduction.h"
#include "case/model/introduction_entity.h"
#include "case/state/arrival.h"
#include "case/state/chapter_instance.h"
#include "case/state/entity_unlock.h"
#include "case/state/saved_locally.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/no_id.h"
#include "core/report.h"
#include "play/chapters/briefing_screen.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/main_game_data.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/notices/pending_boxes.h"
#include "play/solve/solve_screen2.h"
#include "play/texts.h"
#include "play/upper_layers.h"
#include "script/chapter_transition.h"
#include "script/commands.h"
#include "script/game_time.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/control_manager.h"
#include "ui/controls/cursor_control.h"
#include "ui/loading/loading_control.h"
#include "ui/services/manage_message_box.h"
#include "ui/theme/upper_layers.h"

namespace {

constexpr int INTRODUCED_KINDS[] = {TextEntity::EVENT,  TextEntity::ITEM,  TextEntity::LOCATION,
                                    TextEntity::PERSON, TextEntity::TOPIC, TextEntity::PERSONRELATION,
                                    TextEntity::CLUE};

// Starts or continues a play, step by step, when the case screen has been built. The last step usually runs
// the story's hook `onSession`. If a change of theme replaces the case screen, unfinished steps continue on
// the new screen, and `onSession` doesn't run a second time. The steps stop when the play ends.
class Start : public Object {
public:
    void begin();

private:
    void postStartGame();
    void createChapter(const Ref<Chapter>& chapter);
    void readChapters();
    void send(const Ref<BaseServer>& call, const Callback& next, const Callback& again);
    void introduce();
    void openScreens();
};

struct Starts {
    Ref<Start> underWay;
    // The briefing, a screen that introduces the story. It is created at every start, even if the player
    // won't see it, because this adds an entry to the server's statistics.
    Ref<BriefingScreen> briefing;
};
OfPlay<Starts> starts;

void buildCaseScreen() {
    // Put the new screen where the old one was among the children of the stage, so that a message box that a
    // script has opened stays above it.
    const auto& onStage = Global::stage->children();
    const size_t place =
        size_t(std::ranges::find(onStage, Ref<Display>(Global::mainScreenDynamic)) - onStage.begin());
    const Ref<MainScreenDynamic> old = std::exchange(Global::mainScreenDynamic, {});
    if (old) old->removeFromParent();
    auto screen = make<MainScreenDynamic>();
    starts.briefing = make<BriefingScreen>();
    Global::stage->addChildAt(screen, place);
    Global::mainScreenDynamic = screen;
    screen->displayGameMap();
    if (old) screen->takeOver(*old);
}

void showNoIntroduction() {
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::NoIntroductions),
                                       TextIDs::getText(TextIDs::NoIntroductionsForYourCase) + ". " +
                                           TextIDs::getText(TextIDs::AddIntroductionInEditor),
                                       {.onClose = {&UpperLayers::backToStoreInTheme}});
}

// Makes the entities of an introduction known to the player. A loading box is shown while this is being saved
// on the server.
void makeKnownWhatIsIntroduced(const Text& introductionID) {
    const std::vector<Text> pending = LocalPlayData::introduction;
    std::vector<Ref<IntroductionEntity>> things;
    for (const auto& row : IntroductionEntity::IntroductionEntitiesDictionary)
        if (row->IntroductionID == introductionID && std::ranges::count(INTRODUCED_KINDS, row->EntityType) &&
            (pending == LocalPlayData::ALL ||
             std::ranges::count(pending, LocalPlayData::entityKey(row->EntityType, row->EntityID))))
            things.push_back(row);
    Global::introEntitiesToBeDiscovered = unsigned(things.size());
    if (things.empty()) return void(LocalPlayData::introduction = {});
    auto loading = make<LoadingControl>(Global::stage->stageWidth, Global::stage->stageHeight,
                                        TextIDs::getText(TextIDs::LoadingStartingData) + "...");
    loading->name = "LoadingControl";
    Global::stage->addChild(loading);
    // The entities that become known now. They are stored on this device until the server has saved them. If
    // the game is closed before that, the next start makes them known again.
    std::vector<Text> revealed;
    for (const auto& thing : things) {
        const bool wasKnown = isKnown(thing->EntityType, thing->EntityID);
        LuaScriptUtility::makeKnown(thing->EntityType, thing->EntityID);
        if (!wasKnown && isKnown(thing->EntityType, thing->EntityID))
            revealed.push_back(LocalPlayData::entityKey(thing->EntityType, thing->EntityID));
    }
    LocalPlayData::introduction = revealed;
}

// Returns whether the story has ended and the player sees its ending. Then no more of the story's hooks may
// run: they could open a screen, which would close the ending.
bool isEndingShown() { return MainScreenDynamic::shown() && !MainScreenDynamic::shownUnlessEnded(); }

void Start::begin() {
    if (!Global::isNewCase) return introduce();
    LocalPlayData::introduction = LocalPlayData::ALL;
    Switches::briefing.beginningOfStory = true;
    if (!MainGameData::isIntroDue || isEndingShown()) return postStartGame();
    InGameScript::triggerCaseScript(CASE_INTRO, {this, &Start::postStartGame});
}

void Start::postStartGame() {
    Text& chapterID = Switches::briefing.startingChapterID;
    if (numberOf(chapterID) == -1)
        for (const auto& chapter : Chapter::chapterDict)
            if (chapter->startChapter) chapterID = chapter->chapterID;
    auto chapter = Chapter::getChapterByID(chapterID);
    chapter ? createChapter(chapter) : introduce();
}

void Start::createChapter(const Ref<Chapter>& chapter) {
    ChapterTransition::setPending(ChapterTransition::card, ChapterTransition::ofNextChapter);
    LocalPlayData::saveNow();
    send(make<CreateChapterInstance>(*chapter), {this, &Start::readChapters},
         {this, &Start::createChapter, chapter});
}

void Start::readChapters() {
    send(make<SvrChapterInstanceInit>(), {this, &Start::introduce}, {this, &Start::readChapters});
}

void offerRetry(const Callback& again) {
    if (!again.isExpired()) MainGameData::offerRetry(again);
}

void Start::send(const Ref<BaseServer>& call, const Callback& next, const Callback& again) {
    call->whenLost = {&offerRetry, again};
    call->runServerCall(next);
}

void Start::introduce() {
    // If there is no case screen, the story is being loaded again. After that, `intializeGame` starts the
    // play, but only if `starts.underWay` is empty. So empty `starts`, and stop here.
    if (!MainScreenDynamic::shown()) return void(starts = {});
    SleuthInstance& sleuth = *Global::sleuthToPlayAs;
    if (isNone(sleuth.introductionID)) {
        auto introduction = Introduction::getDefaultIntroduction();
        if (!introduction) return showNoIntroduction();
        sleuth.introductionID = introduction->IntroductionID;
    }
    makeKnownWhatIsIntroduced(sleuth.introductionID);
    arriveAt(sleuth, sleuth.locationId);
    openScreens();
    if (!isEndingShown() && !std::exchange(Global::playedSessionScript, true))
        InGameScript::triggerCaseScript(CASE_SESSION);
    PendingBoxes::openAgain();
    Global::isNewCase = false;
    starts.underWay = nullptr;
}

void Start::openScreens() {
    if (!isEndingShown()) SolveScreen2::catchUp();
    const auto briefing = std::exchange(starts.briefing, {});
    if (Switches::briefing.beginningOfStory) {
        if (const auto first = ChapterInstance::getCurrentChapterInstance())
            Switches::briefing.startingChapterID = first->chapterID;
        // Don't open a second briefing. After a change of theme, the briefing that was open before is already
        // on the new case screen.
        const auto screen = MainScreenDynamic::shownUnlessEnded();
        if (screen && !MainScreenDynamic::opened<BriefingScreen>())
            screen->addNewSubDisplayToOverlay(briefing, false);
        return;
    }
    if (auto map = GameMap::shown()) map->showLocationModule();
    GoToNextChapter::catchUp();
    // Between two chapters, the screen GoToNextChapter waits until the server has begun the next chapter. If
    // the server has answered while this screen was off the stage, the screen doesn't know it yet. Tell it
    // now, or the player would wait for ever.
    Switches::chapterTransition.callIfAnswered();
}

} // namespace

void InitMainScreenDynamic::initFromLoaderUtility(const Ref<CurrentCase>& story) {
    if (!story) throw Error("NO CASE LOADED FROM STORE");
    MainGameData::loadCase(story);
}

void InitMainScreenDynamic::intializeGame() {
    CursorControl::setIsMarket(false);
    ControlManager::initialize(Global::stage);
    LuaScriptUtility::restoreScriptData();
    buildCaseScreen();
    Global::currentGameTime->runScripts();
    if (starts.underWay) return;
    auto start = starts.underWay = make<Start>();
    start->begin();
}

void UpperLayers::startAgainForTheme() {
    if (!MainScreenDynamic::shown()) return;
    guarded("InitMainScreenDynamic", "intializeGame", InitMainScreenDynamic::intializeGame);
}
