/*
 * Turns the steps of the walkthroughs into clicks, swipes and keys, and throws with a picture and
 * the words on the screen when a step is impossible. Steps find their target by its name or by its
 * words, which tests write in the original language and asShown() translates. Before a click, the
 * target is scrolled or dragged into view, and afterwards wait() lets the game settle and looks
 * for failed scripts. The last part leaves, kills and continues a play, so that any walkthrough
 * can also test saving.
 */
#include "tests/walkthroughs/player.h"

#include "case/model/map/map_region_data.h"
#include "core/global.h"
#include "play/chapters/go_to_next_chapter.h"
#include "play/main_screen_dynamic.h"
#include "play/map/location_marker.h"
#include "play/ui/texts.h"
#include "script/chapter_transition.h"
#include "script/lua_script_utility.h"
#include "server/stories/manuscript.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/project.h"
#include "tests/support/words_on.h"
#include "ui/controls/button.h"
#include "ui/services/message_box.h"

// Returns plain values that a test may still change before it makes a Player from them. `begins`
// is false, so a play starts outside the story unless the test says otherwise.
PlayOptions Player::optionsFor(const std::string& folder, bool isOnPhone, const Text& languageID) {
    return {.story = folder,
            .storiesFolder = inProject("/stories"),
            .languageID = languageID,
            .width = isOnPhone ? 1110 : 1280,
            .height = isOnPhone ? 500 : 800,
            .isPhone = isOnPhone,
            .begins = false,
            .keepsBriefing = true};
}

Player::Player(const PlayOptions& options) : Play(options) {
    // The last mistake is shared by all plays. If an earlier test had left one, the first wait()
    // would blame this play for it.
    LuaScriptUtility::lastMistake = {};
    if (options.languageID != "1") readTranslations();
    wait();
}

void Player::readTranslations() {
    server::Database ids("");
    const server::Manuscript story(copies.path + options.story, ids, false);
    for (const server::Translation& language : story.languages)
        if (options.languageID == Text(language.languageID))
            for (const auto& [original, translated] : language.words)
                translations[original] = translated.text;
}

std::string Player::asShown(const std::string& words) const {
    // A text that matches as a whole wins, even if it also occurs inside other texts.
    if (auto whole = translations.find(words); whole != translations.end()) return whole->second;
    std::string found;
    for (const auto& [original, translated] : translations) {
        if (words.empty() || original.find(words) == original.npos) continue;
        // With two matches, the test might look for the wrong translation, so the words in the
        // test must be made longer.
        if (!found.empty()) throw Error("Several texts say \"" + words + "\".");
        found = translated;
    }
    // Not every text has a translation here. In the original language the list is empty, and names
    // made up by the player aren't in it, so such words are looked for as they are.
    if (found.empty()) return words;
    // The screen has links apart from the other words, so take the longest part between them.
    std::string longest;
    // Each piece after the first begins with the inside of a link, so "Anna} is here" becomes " is
    // here". A piece without '}' is kept whole, because npos + 1 is 0.
    for (const std::string& part : server::piecesOf(found, '{'))
        if (const std::string plain = part.substr(part.find('}') + 1); plain.size() > longest.size())
            longest = plain;
    constexpr size_t ENOUGH = 30; // more could be on two pages
    // Cuts at the first space from position 30 on, so no word is split. With spaces at 28 and 34,
    // the cut is at 34; without a later space, the whole part is used.
    return longest.substr(0, longest.find(' ', ENOUGH));
}

void Player::stuck(const std::string& why) {
    picture("stuck");
    throw Error(why + "\nThe screen says: " + wordsOn(stage));
}

void Player::wait(double milliseconds) {
    settle();
    pass(milliseconds);
    if (LuaScriptUtility::lastMistake.isSet())
        stuck("A script has failed: " + LuaScriptUtility::lastMistake.str());
    // Skipped in a play with limited steps, which takes no pictures either.
    if (options.isPhone && !stepsLeft) touchAreas.check(*this);
    // Counts only once a sleuth has been chosen. With 2 steps left, two calls pass and the third
    // one throws.
    if (stepsLeft && Global::sleuthToPlayAs && --*stepsLeft < 0) throw FarEnough();
}

void Player::picture(const std::string& name) {
    if (!stepsLeft)
        savePicture(options.story + "-" + name + (options.isPhone ? "-phone" : "") +
                    (options.languageID == "1" ? "" : "-" + options.languageID.str()));
}

Ref<Display> Player::topmost(const Text& name) {
    if (auto display = topmostNamed(stage, name)) return display;
    stuck("There is no " + name.str() + ".");
}

// Scrolls each area around the display, with the wheel or a swipe, until the point `own` of the display can
// be seen.
void Player::bringIntoView(const Ref<Display>& display, Point own) {
    for (Ref<Display> above = display->parent; above; above = above->parent) {
        // The limit ends the loop if an area can't be scrolled far enough. Areas without a clip
        // show everything, so they are passed over.
        for (int turn = 0; turn < 200 && above->clip(); ++turn) {
            const Rect view = *above->clip();
            const Point at = above->fromStage(display->toStage(own));
            if (view.grown(-4).contains(at)) break;
            const Point middle = view.middle();
            // Moves along one direction at a time, sideways first. scroll() relies on this,
            // because for the wheel it adds both parts and looks only at the sign.
            const bool isAside = at.x < view.x + 4 || at.x > view.right() - 4;
            scroll(*above, isAside ? Point{middle.x - at.x, 0} : Point{0, middle.y - at.y});
        }
    }
}

void Player::scroll(const Display& view, Point way) {
    const Rect box = *view.clip();
    const Point over = view.toStage(box.middle());
    if (!options.isPhone) {
        stage->pointerMoved(over);
        return stage->wheelTurned(over, way.x + way.y > 0 ? 1 : -1);
    }
    const auto step = [](double wanted, double length) {
        // A third of the length at most, so that a swipe from the middle ends inside the area. If
        // the area is 300 high and the point is 250 too low, the swipe goes up by 100, and the
        // next turn does the rest.
        return std::clamp(wanted, -length / 3, length / 3);
    };
    drag(over,
         view.toStage({box.middle().x + step(way.x, box.width), box.middle().y + step(way.y, box.height)}));
}

void Player::click(Point place) {
    Play::click(place);
    // The further clicks go to the same place, whatever is there by then. With three more clicks
    // and a pause of 150, the last comes 450 milliseconds after the first.
    for (int more = 0; more < moreClicks; ++more) {
        pass(clickPause);
        pressAndRelease(*stage, place);
    }
}

void Player::tap(const Text& name) {
    const auto display = topmost(name);
    bringIntoView(display, display->measured().middle());
    click(middleOnStage(display));
    wait();
}

void Player::pick(const std::string& original) {
    const std::string words = asShown(original);
    const auto texts = all<PrintedText>(stage);
    // Goes backwards, so that of several texts with the same beginning the last one in sight is
    // taken, such as the newest line in a talk.
    for (auto text = texts.rbegin(); text != texts.rend(); ++text) {
        if (!(*text)->words().str().starts_with(words) || !isInSight(*text)) continue;
        constexpr Point FIRST_LETTER{5, 9};
        bringIntoView(*text, FIRST_LETTER);
        click((*text)->toStage(FIRST_LETTER));
        return wait();
    }
    stuck("Nothing says \"" + words + "\".");
}

void Player::fill(const Text& name, const std::string& text) {
    tap(name);
    type(text);
}

void Player::expect(const std::string& original) {
    const std::string words = asShown(original);
    constexpr auto TURN_PAGE = "rightTipSprite";
    const auto isShown = [&] {
        std::string shown = wordsOn(stage);
        std::ranges::replace(shown, '|', ' ');
        return shown.find(words) != std::string::npos;
    };
    // Pages are only turned forwards. A text on an earlier page is therefore not found, and the
    // search ends with an error at the last page.
    while (!isShown()) {
        if (!find(TURN_PAGE)) stuck("\"" + words + "\" is not to be seen.");
        Play::click(TURN_PAGE); // only once, because each click turns a page
        wait();
    }
}

void Player::read(const std::string& words) {
    // Copied before the restart, so that the same end can be recognised afterwards. Several calls
    // may read one end, but only the first of them may kill the game.
    const Text ended = Switches::chapterTransition.outChapter;
    if (isKilledAtEnds && MainScreenDynamic::opened<GoToNextChapter>() && ended != lastEnd) {
        killAndContinue();
        lastEnd = ended;
    }
    expect(words);
    const auto boxes = all<MessageBox>(stage);
    if (boxes.empty()) return tap("closeButton");
    options.isPhone ? click(middleOnStage(all<Button>(boxes.back()).front())) : press(Key::ENTER);
    wait();
}

// --- on the map ---

// Clicks something on the map. Bars and buttons may cover it near the edges, so this first drags the map
// until it is in the middle.
void Player::clickOnMap(const Ref<Display>& thing) {
    backToMap();
    const Point middle{stage->stageWidth / 2, 0.45 * stage->stageHeight};
    // A map that doesn't listen to the wheel can't be moved, so it is clicked as it is.
    for (int pull = 0; pull < 6 && find("mapContainer")->hears("wheel"); ++pull) {
        const Point place = middleOnStage(thing);
        if (std::abs(place.x - middle.x) < 300 && std::abs(place.y - middle.y) < 80) break;
        // If the place is 700 to the right of the middle, two pulls of 300 leave it 100 away,
        // which is close enough.
        drag(middle, {middle.x + std::clamp(middle.x - place.x, -300.0, 300.0),
                      middle.y + std::clamp(middle.y - place.y, -150.0, 150.0)});
        wait();
    }
    click(middleOnStage(thing));
    wait(1100);
}

void Player::goTo(const std::string& location) {
    for (const auto& marker : all<LocationMarker>(stage))
        if (marker->locationID == id(location, "location") && isInSight(marker)) return clickOnMap(marker);
    stuck(location + " has no marker.");
}

void Player::clickRegion(const std::string& name, const std::string& sort) {
    for (const auto& shape : all<MapRegionSprite>(stage))
        if (shape->doorDataVar->regionID == id(name, sort) && isInSight(shape)) return clickOnMap(shape);
    stuck("The " + sort + " " + name + " is not on this map.");
}

void Player::goThrough(const std::string& door) { clickRegion(door, "door"); }
void Player::lookAt(const std::string& spot) { clickRegion(spot, "spot"); }

void Player::open(const Text& menu, const Text& button) {
    // If the menu is open already, its button is there, and another tap on the menu could close
    // it.
    if (!find(button)) tap(menu);
    tap(button);
}

void Player::search() {
    open("main_map", "sub_searchmap");
    wait(3600);
}

void Player::playAs(const std::string& sleuth) {
    open("main_sleuth", "sub_information");
    tap("switchPartyButton");
    picture("party");
    tap("sleuth_" + Sleuth::SleuthDictionary.first(&Sleuth::sleuthName, Text(sleuth))->sleuthID);
    tap("closeButton");
}

// --- people ---

void Player::talk() {
    backToMap();
    tap("talkButton");
}
void Player::say(const std::string& words) {
    pick(words);
    pass(600); // gives the other person time to answer
}

void Player::askAbout(const std::string& topic) {
    if (!find("topicList")) tap("topicButton");
    for (const auto& text : all<PrintedText>(topmost("topicList"))) {
        // Compares the whole text, unlike pick(), so a topic isn't confused with a longer one that
        // begins with the same words.
        if (text->words().str() != asShown(topic)) continue;
        bringIntoView(text, {5, 9});
        click(text->toStage({5, 9}));
        return wait();
    }
    stuck(topic + " can't be brought up.");
}

void Player::leaveTalk() { tap("closeButton"); }

// --- things ---

void Player::closeInventory() { tap("closeButton"); }

// Closes the inventory, which stays open after an item was used or combined.
void Player::backToMap() {
    if (find("sub_craftingBin")) closeInventory();
}

void Player::takeAll() {
    tap("takeButton");
    tap("sub_takeall");
    read();
    closeInventory();
}

// Returns the place of an item in the inventory. On a phone, first taps the item's name in the list, which
// brings the item into view: a swipe over the items would drag one of them.
Point Player::placeOfItem(const std::string& item) {
    const auto icon = topmost(id(item, "item"));
    if (options.isPhone)
        for (const auto& text : all<PrintedText>(topmost("entityList")))
            if (text->words().str() == asShown(item)) {
                bringIntoView(text, {5, 9});
                click(text->toStage({5, 9}));
                wait();
                break;
            }
    bringIntoView(icon, icon->measured().middle());
    return middleOnStage(icon);
}

void Player::use(const std::string& item) {
    open("main_sleuth", "sub_inventory");
    Play::click(placeOfItem(item)); // only once, because a double click would use the item
    wait();
    tap("sub_use");
}

void Player::combine(const std::string& item, const std::string& other) {
    open("main_sleuth", "sub_inventory");
    for (const std::string& each : {item, other}) {
        // Looked up again for each item, because the first one may have changed the layout.
        const Point bin = middleOnStage(topmost("sub_craftingBin"));
        drag(placeOfItem(each), {bin.x + 150, bin.y});
        wait();
    }
    picture("combining");
    tap("sub_combine");
}

// --- the end ---

void Player::solve() {
    open("main_sleuth", "sub_solve");
    tap("solveButton");
}

void Player::answer(std::initializer_list<std::string> choices) {
    for (const std::string& choice : choices) pick(choice);
    tap("nextButton");
}

void Player::closeTheCase() {
    if (stepsLeft) throw FarEnough();
    // Happens while the ending is on the screen, so the ending itself must come back after the
    // restart.
    if (isKilledAtEnds) killAndContinue();
    picture("ending");
    tap("endButton");
    picture("case-end");
    pick(TextIDs::getText(TextIDs::BackToStore).str());
    waitUntil([&] { return bool(stage->childNamed("caseInfo")); });
}

void Player::comeBackTomorrow() {
    // Leaves the play properly before the restart, whereas killAndContinue() restarts without
    // leaving.
    leave();
    restart(false);
    continuePlay(options.story);
}

void Player::killAndContinue() {
    ++kills;
    // Normally, a continued play is compared with how it was left. Don't do this here, because the next
    // chapter may begin.
    const bool comesBackTheSame = std::exchange(mustComeBackTheSame, false);
    restart(false);
    continuePlay(options.story);
    mustComeBackTheSame = comesBackTheSame;
}

void Player::continuePlay(const std::string& folder) {
    // Copies the name first, because callers pass `options.story` itself.
    options.story = std::string(folder);
    wait();
    pick(story()->CaseClass->Name.str());
    tap("play");
    tap("continue");
    compareWithLeft();
}
