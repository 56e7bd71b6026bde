#include "tests/rough/random_player.h"

#include "account/texts.h"
#include "case/model/chapter.h"
#include "case/model/map/map_data.h"
#include "case/state/chapter_instance.h"
#include "core/base_server.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/saves.h"
#include "hub/case_control.h"
#include "hub/case_page/sleuth_tiles.h"
#include "hub/main_interface.h"
#include "hub/texts.h"
#include "platform/loop.h"
#include "platform/system.h"
#include "platform/text_field.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/moves.h"
#include "play/notices/tutorial_message_box.h"
#include "play/pop_ups/media_display.h"
#include "play/solve/solve_screen2.h"
#include "script/chapter_transition.h"
#include "script/commands/upper_layers.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "tests/rough/any_command.h"
#include "tests/sleuths/screens/small_office.h"
#include "tests/support/words_on.h"
#include "text/language_translated_text.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"
#include "ui/controls/list_box.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/message_box.h"
#include "ui/store/store_case_list_item.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <numeric>
#include <set>
#include <typeinfo>
#include <utility>

namespace {

void collectShown(const Ref<Display>& display, std::vector<Ref<Display>>& shown) {
    for (const auto& child : display->children()) {
        if (!child->isVisible()) continue;
        shown.push_back(child);
        if (child->mouseChildren) collectShown(child, shown);
    }
}

std::string classOf(const Display& display) { return typeid(display).name(); }

std::string labelOf(const Ref<Display>& display) {
    return classOf(*display) + " " + display->name.str() + "\t" + wordsOn(display).substr(0, 30);
}

// Returns a text of the interface, or its id if the text is missing or empty. A damaged story can empty the
// text, and TextIDs::getText would then cover the screen with an error window.
Text wordsOf(const TextID& id) {
    const auto text = LanguageTranslatedText::translatedTextDictionary.find(id);
    return text && text->translatedText.isSet() ? text->translatedText : Text(id);
}

// Returns the name that a StateOfPlay uses for the chapter after the present one. In the second chapter of a
// play, this is "chapter 3".
std::string nextChapterRow() {
    const auto current = ChapterInstance::getCurrentChapterInstance();
    return "chapter " + textOf((current ? numberOf(current->orderID) : 0) + 1).str();
}

// Returns whether the chapter that has ended has an outro without a text. Such an outro closes itself.
bool isOutroEmpty() {
    const auto ended = Chapter::getChapterByID(Switches::chapterTransition.outChapter);
    return ended && ended->textEntityIntroDescription(false).empty();
}

unsigned setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? unsigned(std::stoul(value)) : otherwise;
}

} // namespace

std::vector<unsigned> RandomPlayer::seeds() {
    std::vector<unsigned> all(setting("ROUGH_RUNS", 2));
    std::iota(all.begin(), all.end(), setting("ROUGH_SEED", 4));
    return all;
}

int RandomPlayer::stepsWanted() { return int(setting("ROUGH_STEPS", 80)); }

std::string RandomPlayer::announce(unsigned seed) {
    const std::string line = "ROUGH_SEED=" + std::to_string(seed);
    logLine(line);
    return line;
}

void RandomPlayer::printDetail(const std::string& line) {
    if (setting("ROUGH_TELLS", 0)) logLine(line);
}

RandomPlayer::RandomPlayer(const PlayOptions& options, unsigned seed, bool losesCalls)
    : OwnLine{make<SimulatedConnection>(seed)},
      Player(options),
      reportsErrors(!losesCalls),
      dice(seed),
      losesCalls(losesCalls),
      formerAddressListener(std::exchange(System::addressListener, [](const std::string&) {})) {
    // Switch off the checks of the class Play. `killAndCompare` checks by itself that a continued play is as
    // it was left. And the check of the map could fail if a run ends while the map is still zooming.
    mustComeBackTheSame = false;
    Random::seed(seed);
    System::setClipboardText("");
    errorListener = [this](const std::string& error) {
        addToTrace("error: " + error.substr(0, 200));
        // An author may set a clock or a score that the story doesn't have. Then this error is right.
        const bool isDeserved = isAuthor && error.find("The story has no flag for") != error.npos;
        if (reportsErrors && !isDeserved) reports.push_back(error);
    };
    line->whenStarted = [this](const Transfer& transfer) { transferStarted(transfer); };
    for (const char* type : {"move", "rightPress"})
        stage->on(type, {pointerTarget.get(), &PointerTarget::moved});
}

RandomPlayer::~RandomPlayer() {
    try {
        waitForAnswers();
    } catch (const std::exception& error) {
        logLine(error.what());
    }
    Timer::stopAll(); // or the check of a payment would go on in the next run
    forgetTheOffice();
    errorListener = {};
    line->whenStarted = {};
    System::addressListener = formerAddressListener;
}

void RandomPlayer::addToTrace(const std::string& step) {
    printDetail(step);
    trace.push_back(step);
}

std::string RandomPlayer::lastSteps() const {
    std::string told;
    for (size_t at = trace.size() - std::min<size_t>(trace.size(), 30); at < trace.size(); ++at)
        told += "\n  " + trace[at];
    return told;
}

// --- choosing where to click ---

Point RandomPlayer::randomPlace() {
    return {double(randomBelow(size_t(stage->stageWidth))), double(randomBelow(size_t(stage->stageHeight)))};
}

Point RandomPlayer::randomPlaceOn(const Ref<Display>& display) {
    const Rect box = display->measured();
    return display->toStage({box.x + box.width * double(1 + randomBelow(9)) / 10, //
                             box.y + box.height * double(1 + randomBelow(9)) / 10});
}

bool RandomPlayer::reaches(const Ref<Display>& display, Point place) {
    if (!Rect{0, 0, stage->stageWidth, stage->stageHeight}.contains(place)) return false;
    pointerTarget->display = nullptr;
    // On a phone, a finger points at something only while it is down. So use a right press, which changes
    // nothing in the game.
    options.isPhone ? stage->pointerPressed(place, true) : stage->pointerMoved(place);
    return pointerTarget->display && display->contains(pointerTarget->display.get());
}

// Remembers at which step each of these displays has appeared, and forgets all others.
void RandomPlayer::updateShownSince(const std::vector<Ref<Display>>& targets) {
    std::map<std::string, size_t> now;
    for (const auto& display : targets) {
        const std::string label = labelOf(display);
        now[label] = shownSince.try_emplace(label, trace.size()).first->second;
    }
    shownSince = std::move(now);
}

// Returns a place on a display that listens for one of the `events`. If `events` is empty, returns a place on
// a text field. If there is no such display, returns any place.
//
// Compares a few displays that nothing covers, and prefers those that were seldom chosen before. For most
// clicks, it also prefers displays that have appeared lately. So the player gets further than by chance
// alone.
Point RandomPlayer::chooseTarget(const char* deed, const std::vector<std::string>& events) {
    std::vector<Ref<Display>> shown;
    collectShown(stage, shown);
    collectShown(stage->overlay, shown);
    const Text logOut = wordsOf(TextIDs::Logout);
    std::erase_if(shown, [&](const Ref<Display>& display) {
        if (events.empty()) return !display->isEditable && !as<Input>(display);
        return display->name == "quit" || display->name == logOut ||
               std::ranges::none_of(events, [&](const std::string& type) { return display->hears(type); });
    });
    const bool isCurious = deed == std::string("click") && randomBelow(4) != 0;
    if (isCurious) updateShownSince(shown);
    const bool goesByKind = randomBelow(3) != 0; // for example, all links to places then count as one
    const auto kindOf = [&](const std::string& label) {
        return goesByKind ? label.substr(0, label.find('\t')) : label;
    };
    const auto rank = [&](const std::string& label) {
        const int times = timesChosen[kindOf(label)];
        const bool leadsBack = label.find("closeButton") != label.npos || label.ends_with("\tX");
        if (!isCurious) return std::pair(times, 0);
        return std::pair(times / 2 + leadsBack, -int(shownSince[label]));
    };
    Point best = randomPlace();
    std::string chosen;
    for (int found = 0; found < (isCurious ? 12 : 2) && !shown.empty();) {
        std::swap(shown[randomBelow(shown.size())], shown.back());
        const Ref<Display> display = shown.back();
        shown.pop_back();
        const Point place = randomPlaceOn(display);
        if (!reaches(display, place)) continue;
        const std::string label = labelOf(display);
        if (found++ == 0 || rank(label) < rank(chosen)) chosen = label, best = place;
    }
    ++timesChosen[kindOf(chosen)];
    addToTrace(deed + (" " + chosen) + " at " + std::to_string(int(best.x)) + ", " +
               std::to_string(int(best.y)));
    return best;
}

bool RandomPlayer::clickIfReached(const Ref<Display>& display) {
    const Point place = randomPlaceOn(display);
    if (!reaches(display, place)) return false;
    const bool isTwice = randomBelow(3) == 0 && !as<CheckBox>(display); // two clicks would leave it as it was
    addToTrace((isTwice ? "double click " : "click ") + labelOf(display));
    isTwice ? doubleClick(place) : click(place);
    return true;
}

bool RandomPlayer::clickIfReached(const Text& name) {
    for (const auto& display : all<Display>(stage))
        if (display->name == name && clickIfReached(display)) return true;
    return false;
}

// --- its actions ---

// Clicks something that listens for clicks. Often clicks it twice, as many people do.
void RandomPlayer::clickSomething() {
    const Point place = chooseTarget("click", {"click", "press", "release"});
    if (randomBelow(3) != 0) return click(place);
    addToTrace("and again");
    doubleClick(place);
}

void RandomPlayer::clickTwice() {
    doubleClick(chooseTarget("double click", {"click", "press", "doubleClick"}));
}

void RandomPlayer::clickAnywhere() { click(chooseTarget("click anywhere", {"nothing"})); }

void RandomPlayer::dragSomething() {
    const Point from = chooseTarget("drag", {"press"});
    drag(from, randomPlace());
}

// Holds the pointer down for a while, so that answers arrive and screens change meanwhile.
void RandomPlayer::holdSomething() {
    const Point from = chooseTarget("hold", {"press", "click"}), to = randomBelow(2) ? from : randomPlace();
    stage->pointerMoved(from);
    stage->pointerPressed(from);
    stage->pointerMoved(to);
    if (randomBelow(4) == 0) changeSize();
    letTimePass(double(randomBelow(2000)));
    stage->pointerReleased(to);
}

void RandomPlayer::scrollOrPinch() {
    const Point place = chooseTarget("scroll or pinch", {"wheel", "pinch"});
    if (options.isPhone) return pinch(place, 100, double(20 + randomBelow(300)));
    stage->pointerMoved(place);
    stage->wheelTurned(place, int(randomBelow(13)) - 6);
}

void RandomPlayer::typeSomething() {
    const std::string texts[] = {"a",        "Ada",
                                 "12",       "-1",
                                 "  ",       "ada@example.org",
                                 "ßü€",      "<b>{x}&%'\"\\",
                                 "secret12", std::string(120, 'W')};
    click(chooseTarget("type", {}));
    type(texts[randomBelow(std::size(texts))]);
}

// Fills in a form with words that the game may accept, because random words never would be accepted.
void RandomPlayer::fillInAForm() {
    const auto isAmong = [](const Text& name, std::initializer_list<TextID> names) {
        return std::ranges::any_of(names, [&](const TextID& id) { return name == Text(id); });
    };
    const std::string name = randomBelow(2) ? MEMBER : randomBelow(2) ? OTHER_MEMBER : "cleo";
    bool hasFilled = false;
    for (const auto& input : all<Input>(stage)) {
        if (!input->stage || !reaches(input, middleOnStage(input))) continue;
        const bool isAddress = isAmong(
            input->name, {TextIDs::Email, TextIDs::CurrentEmail, TextIDs::NewEmail, TextIDs::ReNewEmail});
        const bool isPassword = isAmong(input->name, {TextIDs::Password, TextIDs::CurrentPassword,
                                                      TextIDs::NewPassword, TextIDs::ReNewPassword});
        input->clear();
        if (!clickIfReached(input)) continue;
        type(isPassword ? PASSWORD : isAddress ? name + "@example.com" : name);
        hasFilled = true;
    }
    if (!hasFilled) return clickSomething();
    for (const auto& box : all<CheckBox>(stage))
        if (box->stage && !box->checked()) clickIfReached(box);
    if (randomBelow(2)) press(Key::ENTER);
}

void RandomPlayer::pressAKey() {
    if (randomBelow(10) == 0)
        return addToTrace("copy or paste"), pressWithControl(randomBelow(2) ? Key::C : Key::V);
    constexpr int keys[] = {Key::ENTER, Key::ESCAPE, Key::TAB,  Key::BACKSPACE, Key::DELETE,   Key::LEFT,
                            Key::RIGHT, Key::UP,     Key::DOWN, Key::END,       Key::PAGE_DOWN};
    const int key = keys[randomBelow(std::size(keys))];
    addToTrace("key " + std::to_string(key));
    stage->keyPressed(key, characterOfKey(key));
    stage->keyReleased(key);
}

void RandomPlayer::changeSize() {
    const int width = 600 + int(randomBelow(1100)), height = 400 + int(randomBelow(600));
    addToTrace("resize to " + std::to_string(width) + " by " + std::to_string(height));
    stage->resize(width, height, 1.0);
}

// Opens the settings. During a play, sometimes closes them again at once, and checks that this hasn't changed
// the play, or an open conversation, quiz or chase. After a double click on the settings' button, leaves the
// settings open and checks nothing, because the play may have changed between the two clicks.
void RandomPlayer::openSettings() {
    const auto openAndState = [] {
        std::string words;
        if (const auto screen = MainScreenDynamic::shown())
            for (const auto& shown : screen->subDisplays()) words += wordsOn(shown) + "\n";
        return std::pair(words, MainScreenDynamic::shown() ? stateOfPlay() : StateOfPlay());
    };
    const auto before = openAndState();
    const double beganAt = Clock::now();
    // If the list of a combo box is open, the click on the settings' button closes it. This changes the words
    // on the screen, so don't compare them in this case.
    const bool isListOpen = std::ranges::any_of(
        all<ListBox>(stage), [](const auto& list) { return bool(as<ComboBox>(list->parent)); });
    if (!clickIfReached(isInHub() ? "settings_" : "setting") || isInHub() || isListOpen || randomBelow(2) ||
        Clock::now() != beganAt)
        return;
    std::string covered;
    if (const auto screen = MainScreenDynamic::shown())
        for (const auto& shown : screen->subDisplays()) covered += " " + classOf(*shown);
    addToTrace("looks away from the settings, to" + covered);
    click(Point{2, stage->stageHeight / 2});
    const auto after = openAndState();
    if (after.first != before.first)
        reports.push_back("Below the settings was\n" + before.first + "and now is\n" + after.first);
    for (const std::string& change : changesOf(before.second, after.second))
        reports.push_back("The settings have changed " + change);
}

void RandomPlayer::quit() {
    if (!isInHub() || !options.begins) clickIfReached(isInHub() ? wordsOf(TextIDs::Logout) : "quit");
}

// Makes one click on the way through the quiz. Random clicks would seldom get to its end.
void RandomPlayer::clickTowardsTheEnding() {
    for (const char* name : {"endButton", "finalAnswerButton", "nextButton", "solveButton", "sub_solve"})
        if (clickIfReached(name)) return;
    clickIfReached("main_sleuth");
}

void RandomPlayer::runScripts() {
    if ((scripts.empty() && !isAuthor) || !isMapInReach()) return clickSomething();
    std::string script;
    for (int count = isAuthor ? 8 : 0; count > 0; --count) script += anyCommand(dice);
    for (int count = scripts.empty() ? 0 : 2; count > 0; --count)
        script += scripts[randomBelow(scripts.size())] + " ";
    addToTrace(script);
    LuaScriptUtility::executeScript(script);
}

// Makes one step towards using an author's tool: opens the settings, scrolls to their end and clicks a tool
// there. If a message box is open, only pastes into its text field, if any, and clicks its last button.
void RandomPlayer::useAnAuthorsTool() {
    if (!isAuthor || !MainScreenDynamic::shown()) return clickSomething();
    if (!scripts.empty() && randomBelow(3) == 0)
        System::setClipboardText(scripts[randomBelow(scripts.size())]);
    if (const auto boxes = all<MessageBox>(stage); !boxes.empty()) {
        if (const auto fields = all<TextField>(boxes.back()); !fields.empty() && clickIfReached(fields[0]))
            pressWithControl(Key::V);
        if (const auto buttons = all<Button>(boxes.back()); !buttons.empty()) clickIfReached(buttons.back());
        return;
    }
    if (clickIfReached("setting")) letTimePass(300);
    stage->wheelTurned(randomPlace(), -100);
    constexpr TextID tools[] = {TextIDs::DisplayScripts, TextIDs::CurrentStatus, TextIDs::SaveScript,
                                TextIDs::SubmitScript};
    clickIfReached(tools[randomBelow(std::size(tools))]);
}

void RandomPlayer::logIn() {
    if (clickIfReached("login")) letTimePass(300);
    if (!clickIfReached(TextIDs::Username)) return;
    type(MEMBER);
    if (!clickIfReached(TextIDs::Password)) return;
    type(PASSWORD);
    press(Key::ENTER);
}

// Makes one click on the way from the hub into a play, mostly into the latest one.
void RandomPlayer::clickTowardsTheStory() {
    if (clickIfReached("continue")) return;
    const auto sleuths = all<SleuthSelect>(stage);
    if (clickIfReached("play") || (!sleuths.empty() && clickIfReached(sleuths[randomBelow(sleuths.size())])))
        return;
    if (const auto story =
            Case::latestVersionOfCasesDictionary.first(&Case::internalName, Text(options.story))) {
        for (const auto& cover : all<CaseControl>(stage))
            if (cover->caseID == story->ID && clickIfReached(cover)) return;
        for (const auto& row : all<StoreCaseListItem>(stage))
            if (row->caseID == story->sourceCaseID && clickIfReached(row)) return;
        stage->wheelTurned(randomPlace(), -10); // the story may be further down
    }
    if (clickIfReached("X") || (randomBelow(2) && isHubInReach())) return;
    if (!clickIfReached(MainInterface::STORE)) clickSomething();
}

void RandomPlayer::changeQuality() {
    constexpr SimulatedConnection::Quality sound[] = {
        {"clear"}, {"near", 40}, {"far", 300}, {"slow", 1500}, {"stalling", 100, 8}};
    constexpr SimulatedConnection::Quality lossy[] = {{"losing some", 100, 0, 12, 100},
                                                      {"losing many", 300, 20, 3, 3000},
                                                      {"refusing", 0, 0, 1, 10},
                                                      {"cutting", 100, 0, 0, 0, 3},
                                                      {"silent", 0, 0, 1, 60'000}};
    line->quality = losesCalls && randomBelow(2) ? lossy[randomBelow(std::size(lossy))]
                                                 : sound[randomBelow(std::size(sound))];
    addToTrace(std::string("the line is ") + line->quality.name);
}

// --- the course of a run ---

// Lets time pass, and then records what the screen shows.
void RandomPlayer::letTimePass(double milliseconds) {
    pass(milliseconds);
    for (const auto& layer : {Ref<Display>(stage), stage->overlay})
        for (const auto& display : all<Display>(layer)) seen.insert(classOf(*display));
    printDetail("    " + wordsOn(stage).substr(0, 150));
    addToTrace("    " + std::to_string(line->underWay) + " under way, words " +
               std::to_string(std::hash<std::string>()(wordsOn(stage)) % 10'000));
}

void RandomPlayer::waitForAnswers() {
    line->quality = {};
    waitUntil([&] { return line->underWay == 0 && Saves::areAllAnswered(); });
    pass(0);
}

void RandomPlayer::step() {
    if (killAtNewScreen()) return;
    static constexpr struct {
        size_t share;
        void (RandomPlayer::*deed)();
    } deeds[] = {
        {240, &RandomPlayer::clickSomething}, {20, &RandomPlayer::clickTwice},
        {20, &RandomPlayer::clickAnywhere},   {20, &RandomPlayer::dragSomething},
        {10, &RandomPlayer::holdSomething},   {16, &RandomPlayer::scrollOrPinch},
        {20, &RandomPlayer::typeSomething},   {20, &RandomPlayer::fillInAForm},
        {20, &RandomPlayer::pressAKey},       {10, &RandomPlayer::changeSize},
        {5, &RandomPlayer::openSettings},     {3, &RandomPlayer::quit},
        {20, &RandomPlayer::logIn},           {16, &RandomPlayer::changeQuality},
        {2, &RandomPlayer::killAndCompare},   {30, &RandomPlayer::clickTowardsTheEnding},
        {30, &RandomPlayer::runScripts},      {30, &RandomPlayer::useAnAuthorsTool},
        {50, &RandomPlayer::takeASideDoor},
    };
    size_t shares = 0;
    for (const auto& one : deeds) shares += one.share;
    size_t lot = randomBelow(shares);
    const auto* drawn = deeds;
    for (; lot >= drawn->share; ++drawn) lot -= drawn->share;
    const auto screen = MainScreenDynamic::shown();
    // Conversations and chases don't last long, so open the settings more often during them.
    const bool isAmidst = screen && !screen->subDisplays().empty();
    if (isAmidst && randomBelow(25) == 0)
        openSettings();
    else
        options.begins&& isInHub() && randomBelow(3) ? clickTowardsTheStory() : (this->*drawn->deed)();

    if (randomBelow(6) == 0) return addToTrace("(at once)"); // the next step then comes before any answer
    constexpr double pauses[] = {0, 50, 300, 600, 1200, 1200, 4000};
    const bool isLoading = !all<SplashGameLoadDisplay>(stage).empty();
    letTimePass(pauses[randomBelow(std::size(pauses))] * (isLoading ? 5 : 1));
    if (randomBelow(25) == 0) stage->paintFrame();
}

void RandomPlayer::play(int count) {
    changeQuality();
    for (int done = 0; done < count && reports.empty(); ++done) {
        step();
        if (isAuthor) LuaScriptUtility::lastMistake = {}; // the author's tools can run any text as a script
        if (reportsErrors && LuaScriptUtility::lastMistake.isSet())
            reports.push_back("A script has failed: " + LuaScriptUtility::lastMistake.str());
        if (randomBelow(70) != 0) continue;
        if (!findsTheMapOrTheHub()) reports.push_back("Locked in: " + wordsOn(stage));
        if (!isSleuthSeen()) reports.push_back("No sleuth at location " + Moves::here().str());
        changeQuality();
    }
}

// --- what it checks ---

// Returns names for the open screens that must open again after a restart. Most names only say the kind of
// screen, such as "briefing". For a tutorial or a picture, its id follows, as in "tutorial 12".
std::set<std::string> RandomPlayer::pendingScreens() const {
    std::set<std::string> open;
    const auto screen = MainScreenDynamic::shown();
    if (!screen) return open;
    const auto& transition = Switches::chapterTransition;
    if (Text(Switches::quiz.ending).isSet())
        open.insert("ending");
    else if (Switches::briefing.beginningOfStory)
        open.insert("briefing");
    else if (transition.outChapter != "0" && !screen->subDisplays().empty())
        open.insert(Text(Switches::quiz.verdict).isSet() ? "verdict" : "outro");
    else if (MainScreenDynamic::opened<startingChapterScreen>())
        open.insert("chapter");
    for (const auto& tutorial : all<TutorialMessageBox>(stage))
        open.insert("tutorial " + tutorial->clueID.str());
    for (const auto& picture : all<MediaDisplay>(stage)) open.insert("picture " + picture->mediaID.str());
    return open;
}

bool RandomPlayer::killAtNewScreen() {
    if (!options.begins || !reportsErrors || isAuthor) return false;
    for (const std::string& open : pendingScreens()) {
        const std::string sort = open.substr(0, open.find(' '));
        if (!killedAt.insert(sort).second) continue;
        addToTrace("at the " + sort);
        killAndCompare();
        return true;
    }
    return false;
}

// Runs whenever the game sends a request. When the game asks for the list of sounds, saves the state of the
// play in `downloadedState`. At this moment, the story has been downloaded, but none of its scripts has run
// yet.
void RandomPlayer::transferStarted(const Transfer& transfer) {
    const std::string& address = transfer.address.str();
    if (address.ends_with(".php")) printDetail("    asks " + address.substr(address.rfind('/') + 1));
    if (address.ends_with("CaseDataGrab.php")) lostBeforeDownload = line->lost;
    if (address.ends_with("mediaLibraryInit.php") && Global::sleuthToPlayAs) downloadedState = stateOfPlay();
}

void RandomPlayer::killAndCompare() {
    if (!options.begins || !(reportsErrors || losesCalls)) return;
    // If the notepad is open, close it. This saves the player's note before `left` remembers the state of the
    // play. Otherwise `restart` would save the note, and the continued play would differ from `left`.
    if (find("writingArea")) UpperLayers::closeContextDynamicControl();
    waitForAnswers();
    if (!MainScreenDynamic::shown() || !Global::sleuthToPlayAs->activeCase) return;
    addToTrace("killed");
    const bool hasLost = line->lost != lostBeforeDownload;
    StateOfPlay left = stateOfPlay();
    const auto pending = pendingScreens();
    const std::string nextChapter = nextChapterRow();
    const bool opensCardForOutro = isOutroEmpty();
    downloadedState.reset();
    restart(false);
    for (int clicks = 0; !downloadedState; ++clicks) {
        if (clicks == 30) return reports.push_back("The play can't be continued: " + wordsOn(stage));
        clickTowardsTheStory();
        letTimePass(600);
    }
    changeQuality();
    ++comparisons;
    if (hasLost) {
        // Lines of the journal are sent only once, so they can be lost.
        for (StateOfPlay* state : {&left, &*downloadedState})
            std::erase_if(*state, [](const auto& one) { return one.first.starts_with("journal "); });
        // The server may have begun the next chapter, although its answer was lost. The game didn't know that
        // before the restart, so leave this chapter out of the comparison.
        std::erase_if(*downloadedState,
                      [&](const auto& one) { return (one.first + " ").starts_with(nextChapter + " "); });
    }
    for (const std::string& change : changesOf(left, *downloadedState)) reports.push_back(change);
    waitForAnswers();
    settle();
    const auto open = pendingScreens();
    for (const std::string& screen : pending) {
        const bool isReplaced = screen == "outro" && opensCardForOutro && open.contains("chapter");
        if (!open.contains(screen) && !isReplaced) reports.push_back("It doesn't open again: the " + screen);
    }
}

bool RandomPlayer::isHubInReach() {
    const auto hub = stage->childNamed("mainInterface");
    if (!hub) return false;
    for (const auto& tab : all<Display>(hub))
        if (tab->name == MainInterface::STORE && reaches(tab, randomPlaceOn(tab))) return true;
    return false;
}

// Returns false if the map should show the sleuth's figure, but doesn't. Some maps needn't show it, such as
// those from the sleuth's own point of view.
bool RandomPlayer::isSleuthSeen() {
    const auto map = GameMap::shown();
    if (!map || map->currentMapID != Moves::mapOf(Moves::here()) || map->displayByLocationType) return true;
    return MapData::getMapDictionary(map->currentMapID)->isPointOfView == "1" || find("playerSprite");
}

// Returns whether the map can be clicked: no screen is open over it, and its menus are there.
bool RandomPlayer::isMapInReach() {
    const auto map = GameMap::shown();
    const auto screen = MainScreenDynamic::shown();
    return map && screen->subDisplays().empty() && !screen->areMenusHeldOff() && reaches(map, randomPlace());
}

bool RandomPlayer::findsAWayBack(bool mapWillDo) {
    constexpr int TRIES = 300, BEFORE_QUITTING = 120;
    addToTrace("looks for the way back");
    waitForAnswers();
    // Forget for now how often each control was clicked. `clickSomething` avoids controls that were clicked
    // often, but one of them may be the way out.
    auto tried = std::exchange(timesChosen, {});
    for (int tries = 0; tries < TRIES; ++tries) {
        letTimePass(1000);
        // Authors can switch on a setting that shows each script command in a message box. Many boxes can
        // then be open at once, so close them all.
        for (int boxes = 0; boxes < 1000 && isAuthor && !all<MessageBox>(stage).empty(); ++boxes)
            press(Key::ENTER);
        if (isHubInReach() || (mapWillDo && isMapInReach())) return timesChosen = std::move(tried), true;
        if (tries == BEFORE_QUITTING && mapWillDo) logLine("No way to the map from: " + wordsOn(stage));
        if ((!mapWillDo || tries >= BEFORE_QUITTING) && clickIfReached("quit")) continue;
        if (randomBelow(2) && (clickIfReached("closeButton") || clickIfReached("X"))) continue;
        randomBelow(5) ? clickSomething() : clickAnywhere();
    }
    return false;
}
