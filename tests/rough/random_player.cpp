#include "tests/rough/random_player.h"

#include "app/index.h"
#include "core/current_play.h"
#include "core/global.h"
#include "platform/loop.h"
#include "platform/system.h"
#include "platform/timer.h"
#include "play/main_screen_dynamic.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/rough/state_of_play.h"
#include "tests/support/running.h"
#include "tests/support/words_on.h"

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

std::string labelOf(const Ref<Display>& display) {
    const Display& itself = *display;
    return std::string(typeid(itself).name()) + " " + display->name.str() + " " +
           wordsOn(display).substr(0, 30);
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

void RandomPlayer::tell(const std::string& line) {
    if (setting("ROUGH_TELLS", 0)) logLine(line);
}

RandomPlayer::RandomPlayer(const PlayOptions& options, unsigned seed, bool losesCalls)
    : Play(options),
      minds(!losesCalls),
      dice(seed),
      losesCalls(losesCalls),
      formerAddressListener(std::exchange(System::addressListener, [](const std::string&) {})) {
    Random::seed(seed);
    errorListener = [this](const std::string& line) {
        tell(line);
        if (minds) reports.push_back(line);
    };
    onFatalError = [this] { isAtFatalWindow = true; };
    stage->on("move", {eye.get(), &Eye::moved});
}

RandomPlayer::~RandomPlayer() {
    releaseAll();
    finishWork();
    errorListener = {};
    onFatalError = {};
    System::addressListener = formerAddressListener;
}

void RandomPlayer::note(const std::string& step) {
    tell(step);
    steps.push_back(step);
    if (steps.size() > 15) steps.pop_front();
}

std::string RandomPlayer::lastSteps() const {
    std::string told;
    for (const auto& step : steps) told += "\n  " + step;
    return told;
}

// --- where to point ---

Point RandomPlayer::anywhere() {
    return {double(below(size_t(stage->stageWidth))), double(below(size_t(stage->stageHeight)))};
}

Point RandomPlayer::placeOn(const Ref<Display>& display) {
    const Rect box = display->measured();
    return display->toStage({box.x + box.width * double(1 + below(9)) / 10, //
                             box.y + box.height * double(1 + below(9)) / 10});
}

bool RandomPlayer::reaches(const Ref<Display>& display, Point place) {
    if (!Rect{0, 0, stage->stageWidth, stage->stageHeight}.contains(place)) return false;
    eye->target = nullptr;
    stage->pointerMoved(place);
    return eye->target && display->contains(eye->target.get());
}

// At something uncovered that hears one of the events. Of a few it takes the one that it knows least, and so
// gets further than by chance alone.
Point RandomPlayer::aim(const char* deed, const std::vector<std::string>& events) {
    std::vector<Ref<Display>> shown;
    collectShown(stage, shown);
    std::erase_if(shown, [&](const Ref<Display>& display) {
        if (events.empty()) return !display->isEditable;
        return display->name == "quit" ||
               std::ranges::none_of(events, [&](const std::string& type) { return display->hears(type); });
    });
    Point best = anywhere();
    std::string chosen;
    for (int found = 0; found < 3 && !shown.empty();) {
        std::swap(shown[below(shown.size())], shown.back());
        const Ref<Display> display = shown.back();
        shown.pop_back();
        const Point place = placeOn(display);
        if (!reaches(display, place)) continue;
        const std::string label = labelOf(display);
        if (found++ == 0 || timesChosen[label] < timesChosen[chosen]) chosen = label, best = place;
    }
    ++timesChosen[chosen];
    note(deed + (" " + chosen) + " at " + std::to_string(int(best.x)) + ", " + std::to_string(int(best.y)));
    return best;
}

bool RandomPlayer::clickIfReached(const Text& name) {
    for (const auto& display : all<Display>(stage)) {
        if (display->name != name) continue;
        const Point place = placeOn(display);
        if (!reaches(display, place)) continue;
        note("click " + name.str());
        click(place);
        return true;
    }
    return false;
}

// --- what it does ---

void RandomPlayer::clickSomething() { click(aim("click", {"click", "press", "release"})); }

void RandomPlayer::clickTwice() {
    const Point place = aim("double click", {"click", "press", "doubleClick"});
    click(place);
    click(place);
}

void RandomPlayer::clickAnywhere() { click(aim("click", {"nothing"})); }

void RandomPlayer::dragSomething() {
    const Point from = aim("drag", {"press"});
    drag(from, anywhere());
}

void RandomPlayer::scrollOrPinch() {
    const Point place = aim("scroll or pinch", {"wheel", "pinch"});
    if (options.isPhone) return pinch(place, 100, double(20 + below(300)));
    stage->pointerMoved(place);
    stage->wheelTurned(place, int(below(13)) - 6);
}

void RandomPlayer::typeSomething() {
    const std::string texts[] = {"a",        "Ada",
                                 "12",       "-1",
                                 "  ",       "ada@example.org",
                                 "ßü€",      "<b>{x}&%'\"\\",
                                 "secret12", std::string(120, 'W')};
    click(aim("type", {}));
    type(texts[below(std::size(texts))]);
}

void RandomPlayer::pressAKey() {
    constexpr int keys[] = {Key::ENTER, Key::ESCAPE, Key::TAB,  Key::BACKSPACE, Key::DELETE,   Key::LEFT,
                            Key::RIGHT, Key::UP,     Key::DOWN, Key::END,       Key::PAGE_DOWN};
    const int key = keys[below(std::size(keys))];
    note("key " + std::to_string(key));
    stage->keyPressed(key, characterOfKey(key));
    stage->keyReleased(key);
}

void RandomPlayer::changeSize() {
    const int width = 600 + int(below(1100)), height = 400 + int(below(600));
    note("resize to " + std::to_string(width) + " by " + std::to_string(height));
    stage->resize(width, height, 1.0);
}

void RandomPlayer::openSettings() { clickIfReached("setting"); }
void RandomPlayer::quit() { clickIfReached("quit"); }

void RandomPlayer::disturbServer() {
    const auto received = server.received();
    operations.insert(received.begin(), received.end());
    const size_t oneIn = 1 + below(4);
    for (const auto& operation : operations) {
        if (below(oneIn) != 0 || std::ranges::count(disturbed, operation)) continue;
        disturbed.push_back(operation);
        if (losesCalls && below(4) != 0)
            server.fail(operation);
        else
            server.hold(operation);
    }
    note("the server is disturbed");
}

void RandomPlayer::releaseOne() {
    if (disturbed.empty()) return;
    std::swap(disturbed[below(disturbed.size())], disturbed.back());
    server.release(disturbed.back());
    disturbed.pop_back();
}

void RandomPlayer::releaseAll() {
    while (!disturbed.empty()) releaseOne();
}

// --- the course of a run ---

// Unlike in `pass`, time goes on while an answer is held: one that stays out for a moment is taken to be.
void RandomPlayer::letHappen(double milliseconds) {
    constexpr double PATIENCE = 15;
    if (disturbed.empty()) return pass(milliseconds);
    for (double part : {0.0, milliseconds}) {
        passTime(part);
        while (Loop::isWorkAwaited()) {
            Loop::sleep(PATIENCE);
            if (!Loop::turn()) break;
        }
    }
}

void RandomPlayer::step() {
    static constexpr struct {
        size_t share;
        void (RandomPlayer::*deed)();
    } deeds[] = {
        {120, &RandomPlayer::clickSomething}, {10, &RandomPlayer::clickTwice},
        {12, &RandomPlayer::clickAnywhere},   {12, &RandomPlayer::dragSomething},
        {10, &RandomPlayer::scrollOrPinch},   {12, &RandomPlayer::typeSomething},
        {10, &RandomPlayer::pressAKey},       {5, &RandomPlayer::changeSize},
        {3, &RandomPlayer::openSettings},     {1, &RandomPlayer::quit},
        {5, &RandomPlayer::disturbServer},    {1, &RandomPlayer::killAndCompare},
    };
    size_t shares = 0;
    for (const auto& one : deeds) shares += one.share;
    size_t lot = below(shares);
    const auto* drawn = deeds;
    for (; lot >= drawn->share; ++drawn) lot -= drawn->share;
    (this->*drawn->deed)();

    for (size_t count = below(3); count > 0; --count) releaseOne();
    if (below(6) == 0) return note("(at once)"); // before any answer has come
    constexpr double pauses[] = {0, 50, 300, 600, 1200, 1200, 4000};
    letHappen(pauses[below(std::size(pauses))]);
    if (below(25) == 0) stage->paintFrame();
}

void RandomPlayer::continueStory() {
    releaseAll();
    pass(1000);
    if (!isInHub()) return;
    const bool startsAnew = below(3) == 0 || losesCalls || stage->children().size() > 1;
    note(startsAnew ? "a new start, and on with the story" : "on with the story");
    if (startsAnew) restart(false);
    const auto& rows = SleuthInstance::sleuthInstanceDictionary;
    rows.first(&SleuthInstance::activeCase, 1) ? resume() : begin();
}

// A call that is lost on the way to the hub ends at the window that says so, whose button leads on.
void RandomPlayer::startAgainIfTold() {
    if (!losesCalls || !isAtFatalWindow) return;
    note("not connected: try again");
    releaseAll();
    pass(0);
    isAtFatalWindow = false;
    stage->removeChildNamed("ErrorScreen");
    click("Try again");
    waitUntil([&] { return isInHub(); });
}

void RandomPlayer::play(int count) {
    for (int done = 0; done < count && reports.empty(); ++done) {
        if (options.begins && isInHub() && below(12) == 0) continueStory();
        step();
        startAgainIfTold();
    }
}

void RandomPlayer::killAndCompare() {
    if (!minds || !options.begins) return;
    releaseAll();
    pass(0);
    if (!MainScreenDynamic::shown() || Global::sleuthToPlayAs->activeCase != 1) return;
    note("killed");
    auto left = stateOfPlay();
    restart(false);
    // Without the list of sounds, the start stops right after the download.
    minds = false;
    server.fail("getSounds");
    resume();
    server.release("getSounds");
    minds = true;
    auto found = stateOfPlay();
    for (const auto& [name, value] : found) left.try_emplace(name);
    for (const auto& [name, value] : left)
        if (found[name] != value) reports.push_back(name + " was " + value + " and is " + found[name]);
    press(Key::ENTER); // tries again
    settle();
}

bool RandomPlayer::findsTheHub() {
    releaseAll();
    for (int tries = 0; tries < 300; ++tries) {
        pass(1000);
        startAgainIfTold();
        if (isInHub()) return true;
        if (clickIfReached("quit") || (below(2) && clickIfReached("closeButton"))) continue;
        below(5) ? clickSomething() : clickAnywhere();
    }
    return false;
}
