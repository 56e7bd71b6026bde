/*
 * Runs the game and its server on a test's own copy of a story, and moves a guest between hub and
 * play. Each step sends calls to the server, and their answers must arrive before the next step
 * reads the shared dictionaries and `Global`. A snapshot is taken while a play is still shown, and
 * is compared with the play after it has been continued.
 */
#include "tests/support/play.h"

#include "app/index.h"
#include "app/init_login.h"
#include "case/model/case_sleuth.h"
#include "case/model/map/location.h"
#include "case/state/case_instance_calls.h"
#include "case/state/location_instance.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "hub/main_interface.h"
#include "hub/store_interface.h"
#include "play/chapters/briefing_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/upper_layers.h"
#include "script/chapter_transition.h"
#include "script/switches.h"
#include "server/rights.h"
#include "sleuths/model/manage_sleuth_instance.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "tests/support/fresh_map.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/audio_controller.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/message_box.h"
#include "ui/theme/ui_theme_controller.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

namespace fs = std::filesystem;

namespace {

// Puts the sleuth to play last, because `begin` uses `party.back()`. If no names are given and the
// story needs 2, the first two sleuths that are `Starting` and not locked are chosen. A need of 0
// still gives one.
std::vector<Ref<Sleuth>> partyOf(const Case& story, const std::vector<Text>& names) {
    std::vector<Ref<Sleuth>> party, others;
    for (const Text& name : names)
        if (!party.emplace_back(Sleuth::SleuthDictionary.first(&Sleuth::sleuthName, name)))
            throw Error("There is no sleuth " + name.str() + ".");
    for (const auto& sleuth : Sleuth::SleuthDictionary) {
        auto terms = CaseSleuth::CaseSleuthDictionary.find(sleuth->sleuthID);
        if (!terms || std::count(party.begin(), party.end(), sleuth)) continue;
        const bool isWanted = names.empty() && int(party.size()) < std::max(1, story.numOfPlayerSleuths);
        (isWanted && terms->Starting && !terms->IsLocked ? party : others).push_back(sleuth);
    }
    if (party.empty()) throw Error("The story provides no sleuth.");
    // The others go to the front, so that the last chosen sleuth stays at the back and is the one
    // played.
    if (story.numOfPlayerSleuths > 1 && story.allowPartySleuths)
        party.insert(party.begin(), others.begin(), others.end());
    return party;
}

} // namespace

StoryCopy::StoryCopy(const PlayOptions& options) {
    if (!options.dataFolder.empty())
        fs::copy(options.storiesFolder, copies.path, fs::copy_options::recursive);
    copyStory(options);
    // Files come before additions, because `writeFile` replaces the whole content: in the other
    // order, a path in both maps would lose its addition.
    for (const auto& [path, text] : options.files) writeFile(path, text);
    for (const auto& [path, text] : options.additions) addToFile(path, text);
}

// Copies the story into the folder that the test's server reads. If there is no such story yet, it only has
// the files that the test writes.
void StoryCopy::copyStory(const PlayOptions& options) {
    const fs::path original = fs::path(options.storiesFolder) / options.story;
    storyFolder = copies.path + options.story + "/";
    // `create_directory` returns false if the folder exists, for example when `changeStory`
    // returns to an earlier story. Copying again would throw, because the files are already there.
    if (fs::create_directory(storyFolder) && fs::exists(original))
        fs::copy(original, storyFolder, fs::copy_options::recursive);
}

void StoryCopy::writeFile(const std::string& path, const std::string& text) {
    fs::create_directories(fs::path(storyFolder + path).parent_path());
    std::ofstream(storyFolder + path, std::ios::binary) << text;
    isEdited = true;
}

void StoryCopy::addToFile(const std::string& path, const std::string& text) {
    writeFile(path, Files::read(storyFolder + path) + "\n" + text + "\n");
}

void StoryCopy::replaceInFile(const std::string& path, const std::string& words,
                              const std::string& replacement) {
    std::string text = Files::read(storyFolder + path);
    const size_t at = text.find(words);
    if (at == text.npos) throw Error(path + " doesn't say " + words);
    writeFile(path, text.replace(at, words.size(), replacement));
}

Play::Play(const PlayOptions& wanted)
    : StoryCopy(wanted),
      Game(wanted.width, wanted.height, copies.path, wanted.dataFolder),
      options(wanted) {
    isEdited = false;
    load();
    index::prepare(stage, options.isPhone);
    forgetAll();
    openHub();
    if (options.begins) begin();
}

Play::~Play() {
    // Skips the check while an exception is ending the test, because the play may have stopped
    // halfway. The reset below runs in either case.
    if (std::uncaught_exceptions() == 0 && mustComeBackTheSame) expectFreshMap();
    forgetAll();
}

// Resets everything that the end of the program would remove, so that the next start and the next test don't
// find it.
void Play::forgetAll() {
    AudioController::StopSound("all");
    Global::clearStage();
    endLife(Life::play);
    endLife(Life::session);
    LocalStorage::close();
}

void Play::openHub() {
    // Set at each start, because the language outlives plays and sessions: a German test would
    // otherwise pass its "2" on to the next test.
    Global::switchLanguageID = options.languageID;
    InitLogin::initFromLoaderUtility();
    waitUntil([&] { return bool(stage->childNamed("mainInterface")); });
}

Ref<CurrentCase> Play::story() const {
    auto revision = Case::latestVersionOfCasesDictionary.first(&Case::internalName, Text(options.story));
    if (!revision)
        throw Error("The server offers no story " + options.story + ". Has it reported a mistake?");
    return CurrentCase::generateCurrentCaseData(revision->ID);
}

void Play::readSleuths() {
    make<SvrCaseSleuthInit>(story()->CaseClass->sourceCaseID)->runServerCall();
    pass(0);
    ManageSleuthInstance::addDataToSleuthInstanceCollection();
}

void Play::begin(bool settles) {
    const auto chosen = story();
    // A story with a price is entered as the player's directly in the server's database, under its
    // source id and not the id of the revision. This comes before the calls that create the play.
    if (numberOf(chosen->CaseClass->Cost) > 0) {
        server::Database database(serverOptions.dataFolder + "/server.db");
        server::giveStory(database, Global::currentUserID.str(), chosen->CaseClass->sourceCaseID.str());
    }
    readSleuths();
    const auto party = partyOf(*chosen->CaseClass, options.sleuths);
    // Cleared so that the check below notices when no play is made, instead of finding the sleuth
    // of an earlier one.
    Global::sleuthToPlayAs = nullptr;
    make<CreateCaseInstance>(chosen->CaseClass->ID, party.back()->sleuthID)->runServerCall();
    pass(0);
    ManageSleuthInstance::createNewGame(chosen, party, party.back()->sleuthID, {}, {});
    pass(0);
    if (!Global::sleuthToPlayAs) throw Error("The server has made no play.");
    make<SvrSleuthInstanceUpdate>(*Global::sleuthToPlayAs, true)->runServerCall();
    Global::isNewCase = true;
    Global::playedSessionScript = false;
    StoreInterface::goToMainGame(Global::caseInPlay = chosen);
    if (settles) settle();
}

void Play::resume() {
    readSleuths();
    std::vector<Ref<SleuthInstance>> party;
    // Collects the active rows of the play with the highest number. With the numbers 3, 3, 5, 4,
    // 5, the first two rows are collected, 5 clears them and starts again, 4 is skipped, and the
    // last 5 joins: two rows of play 5 remain.
    for (const auto& row : SleuthInstance::sleuthInstanceDictionary) {
        if (!row->activeCase) continue;
        if (!party.empty() && numberOf(row->caseInstanceId) > numberOf(party[0]->caseInstanceId))
            party.clear();
        if (party.empty() || row->caseInstanceId == party[0]->caseInstanceId) party.push_back(row);
    }
    if (party.empty()) throw Error("There is no play to continue.");
    Global::playedSessionScript = false;
    ManageSleuthInstance::continuePlay(story(), party, party[0]->currentCaseInstanceSleuth);
    if (!Global::sleuthToPlayAs) Global::sleuthToPlayAs = party[0];
    StoreInterface::goToMainGame(Global::caseInPlay);
    settle();
    compareWithLeft();
}

void Play::rememberAsLeft() {
    // Cleared first, so that an older snapshot isn't compared if no play is shown now.
    leftPlay = {};
    if (!MainScreenDynamic::shown()) return;
    if (mustComeBackTheSame) expectFreshMap();
    leftPlay = Global::currentCaseInstance;
    left = stateOfPlay();
}

void Play::compareWithLeft() {
    if (!mustComeBackTheSame || !MainScreenDynamic::shown() || leftPlay != Global::currentCaseInstance)
        return;
    // Expect one change: the start of a play makes the played sleuth the last visitor of their location.
    const SleuthInstance& played = *Global::sleuthToPlayAs;
    const std::string visitor =
        LocationInstance::kind.systemCall + (" " + played.locationId + " lastSleuthVisitedID").str();
    // Without this condition, `[]` could add an entry to `left` that the continued play doesn't
    // have, which would then look like a change.
    if (left.contains(visitor)) left[visitor] = played.sleuthId.str();
    for (const std::string& change : changesOf(left, stateOfPlay()))
        ADD_FAILURE() << "The continued play is not as it was left: " << change;
}

void Play::settle() {
    constexpr double LONGEST_PAUSE = 5; // in milliseconds, between two sections of a download
    pass(0);
    // Moves the clock exactly to the next timer, as long as the loading screen is there and the
    // timer is near. At 1000 ms, a timer due at 1003 is awaited with `pass(3)`, but one due at
    // 1040 ends the loop.
    while (!all<SplashGameLoadDisplay>(stage).empty() && nextTimerDue() <= Clock::now() + LONGEST_PAUSE)
        pass(nextTimerDue() - Clock::now());
    if (options.keepsBriefing || !Switches::briefing.beginningOfStory) return;
    // `all` returns a list of its own, so removing a briefing from its parent doesn't disturb this
    // loop.
    for (const auto& briefing : all<BriefingScreen>(stage)) {
        briefing->removeFromParent();
        Switches::briefing.beginningOfStory = false;
        ChapterTransition::setPending(ChapterTransition::nothing);
        if (auto map = GameMap::shown()) map->showLocationModule();
    }
}

void Play::leave() {
    pass(0);
    // Must come before `quitToStore`, since the snapshot is only taken while the main screen is
    // shown.
    rememberAsLeft();
    UpperLayers::quitToStore();
    waitUntil([&] { return bool(stage->childNamed("mainInterface")); });
}

void Play::lookAtSettings() {
    click("setting");
    click(Point{5, stage->stageHeight / 2});
    pass(0);
}

void Play::changeStory(const std::string& otherStory) {
    options.story = otherStory;
    // Also points `storyFolder` to the other story, so that later edits go there. `options.files`
    // and `options.additions` aren't applied to it.
    copyStory(options);
    restartServer();
}

void Play::restart(bool resumes) {
    pass(0);
    if (MainScreenDynamic::shown()) rememberAsLeft(); // otherwise `leave` has done this
    // An edited story may rightly differ from the snapshot. Resetting the flag limits the
    // exception to this restart: the next one compares again, unless there are new edits.
    if (std::exchange(isEdited, false)) leftPlay = {};
    forgetAll();
    restartServer();
    openHub();
    if (resumes) resume();
}

Text Play::id(const std::string& name, const std::string& type) const {
    // A clue has no id of its own: it uses the id of the text that contains its name. In the table `ids`, the
    // text for the clue "Cut Rope" is listed as "clue/Cut Rope".
    const std::string query = "SELECT id FROM ids WHERE story = ?1 AND ((name = ?2 AND kind != 'text' AND ?3 "
                              "IN ('', kind)) OR (name = 'clue/' || ?2 AND ?3 IN ('', 'clue')))";
    const std::string family = type == "topic" ? "item" : type;
    sqlite3* database = nullptr;
    sqlite3_stmt* statement = nullptr;
    sqlite3_open((serverOptions.dataFolder + "/server.db").c_str(), &database);
    sqlite3_busy_timeout(database, 5000); // the server may be saving something
    sqlite3_prepare_v2(database, query.c_str(), -1, &statement, nullptr);
    int place = 0;
    // `place` runs from 1 to 3, to match ?1 to ?3. With SQLITE_STATIC, SQLite makes no copies, so
    // the three strings must live until the statement is finalized.
    for (const std::string* value : {&options.story, &name, &family})
        sqlite3_bind_text(statement, ++place, value->c_str(), -1, SQLITE_STATIC);
    std::vector<Text> ids;
    while (sqlite3_step(statement) == SQLITE_ROW)
        ids.emplace_back(reinterpret_cast<const char*>(sqlite3_column_text(statement, 0)));
    sqlite3_finalize(statement);
    sqlite3_close(database);
    // Checked only after the database is closed, so that the Error doesn't leave the connection
    // open.
    if (ids.size() != 1)
        throw Error("The story has " + std::to_string(ids.size()) + " things called " + name + ".");
    return ids[0];
}
