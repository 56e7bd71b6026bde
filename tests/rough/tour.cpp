/*
 * Drives a running game through its screens and notes which display classes appeared and which
 * controls were missing. Nearly everything goes through `visit`, which opens a screen, clicks the
 * named controls, lets `look` point at the new displays, and then has `clearTheMap` restore the
 * bare map for the next visit. A random click can end the play, so the code checks
 * `MainScreenDynamic::shown()` before it touches the main screen. The hub has no map to return to,
 * so `throughTheHub` closes its windows itself.
 */
#include "tests/rough/tour.h"

#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/chapter.h"
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/state/case_result.h"
#include "case/state/media_instance.h"
#include "case/state/media_library_file.h"
#include "case/talk/chase.h"
#include "core/current_play.h"
#include "core/global.h"
#include "hub/main_interface.h"
#include "hub/open_case_page.h"
#include "platform/loop.h"
#include "play/chapters/starting_chapter_screen.h"
#include "play/conversation/people_screen.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/corner_buttons.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/solve/case_reward_screen.h"
#include "play/solve/solve_screen2.h"
#include "play/ui/entity_kinds.h"
#include "script/chapter_transition.h"
#include "script/commands.h"
#include "script/commands/upper_layers.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "tests/support/on_stage.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/message_box.h"
#include "ui/theme/ui_themes.h"

#include <algorithm>
#include <map>
#include <typeinfo>

namespace {

// In milliseconds. Afterwards, all screens have slid in, and the next click can't be part of a double click.
constexpr double PAUSE = 600;

MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }

// The arguments are pasted into the script as source code. Ids can be passed as they are, but a
// string needs its own quotes, as in `menus`.
void run(const Text& command, const Text& arguments) {
    LuaScriptUtility::executeScript("Effects." + command + "(" + arguments + ")");
}

// `field` is a pointer to a member, so one template serves all kinds of records. The ids keep the
// order of the dictionary, which decides what `oneOf` picks when nothing is random.
template <class Records, class Field> std::vector<Text> idsOf(const Records& records, Field field) {
    std::vector<Text> ids;
    for (const auto& record : records) ids.push_back((*record).*field);
    return ids;
}

} // namespace

std::map<int, std::vector<Text>> Tour::entities() {
    std::map<int, std::vector<Text>> ids = {
        {TextEntity::PERSON, idsOf(Person::personDict, &Person::personID)},
        {TextEntity::LOCATION, idsOf(Location::locationDictionary, &Location::locationID)},
        {TextEntity::EVENT, idsOf(CaseEvents::TheCurrentEventsDict, &CaseEvents::eventId)},
        {TextEntity::CLUE, idsOf(Clue::clueDictionary, &Clue::id)},
        {TextEntity::NOTES, idsOf(Note::noteDictionary, &Note::noteID)},
        {TextEntity::PERSONRELATION,
         idsOf(CaseRelations::PeopleRelationsDict, &CaseRelations::personRelationID)},
        {TextEntity::NEIGHBOURHOOD, idsOf(Neighbourhood::neighbourhoodDict, &Neighbourhood::neighbourhoodID)},
        {TextEntity::LOCATIONTYPE,
         idsOf(LocationTypes::locationTypesDictionary, &LocationTypes::locationTypeID)},
    };
    // Topics and items share one dictionary and are told apart by their flag. Unlike the kinds
    // above, these two have no entry at all if the story has no such record.
    for (const auto& item : Item::itemsDictionary)
        ids[item->topicFlag ? TextEntity::TOPIC : TextEntity::ITEM].push_back(item->itemID);
    return ids;
}

// Returns a list rather than an id, so that callers can loop over it and do nothing when it is
// empty. Without random clicks the dice aren't touched and the first id wins: 7, 3, 5 gives 7.
std::vector<Text> Tour::oneOf(std::vector<Text> ids) {
    if (randomClicksOnEachScreen > 0) std::shuffle(ids.begin(), ids.end(), dice);
    ids.resize(std::min<size_t>(ids.size(), 1));
    return ids;
}

// --- one screen ---

void Tour::visit(const std::function<void()>& open, const Names& thenClicks) {
    if (!MainScreenDynamic::shown()) return; // a click has ended the play
    // `shown` must live until the end of the visit. It keeps the old displays alive, so a new
    // display can't get the address of a deleted one and be mistaken for an old one in `before`.
    const auto shown = all<Display>(play.stage);
    std::set<Display*> before;
    for (const auto& display : shown) before.insert(display.get());
    try {
        open();
    } catch (const Error& error) {
        logError(error.message);
    }
    play.pass(PAUSE);
    // `before` was filled before `open` ran, so what these clicks bring up counts as new too.
    for (const char* name : thenClicks) click(name);
    look(before);
    clearTheMap();
}

void Tour::click(const char* name) {
    // The classes are noted before the click, because the click may remove displays that `look`
    // would then never meet.
    for (const auto& display : all<Display>(play.stage)) seen.insert(typeid(*display.get()).name());
    play.find(name) ? play.click(name) : void(missed.insert(name));
    play.pass(PAUSE);
}

// Displays in `before` are noted as seen, but neither pointed at nor clicked. An empty set makes
// everything on the stage count as new.
void Tour::look(const std::set<Display*>& before) {
    std::vector<Ref<Display>> clickable;
    int pointedAt = 0;
    for (const auto& display : all<Display>(play.stage)) {
        seen.insert(typeid(*display.get()).name());
        if (before.contains(display.get()) || display->name == "quit") continue;
        if (display->hears("click") || display->hears("press")) clickable.push_back(display);
        // The counter rises only for displays that react to the pointer, so the first eight of
        // these are pointed at, however many others lie between them.
        if ((display->hears("enter") || display->hears("point") || display->hears("over")) &&
            ++pointedAt <= 8) {
            play.stage->pointerMoved(middleOnStage(display));
            onEachView();
        }
    }
    onEachView();
    play.stage->paintFrame();
    for (int done = 0; done < randomClicksOnEachScreen && !clickable.empty(); ++done) {
        // An earlier click may have taken this display off the stage. It then has no stage and no
        // place to click, but the round still counts, so the loop ends.
        if (const auto chosen = clickable[dice() % clickable.size()]; chosen->stage)
            play.click(middleOnStage(chosen));
        play.pass(PAUSE);
    }
    play.stage->pointerLeft();
}

void Tour::clearTheMap() {
    // The limit of 20 keeps the tour from hanging if a box stays on the stage. Boxes go first,
    // even when the play has ended and the rest is skipped.
    for (int boxes = 0; boxes < 20 && !all<MessageBox>(play.stage).empty(); ++boxes)
        ManageMessageBox::removeMessageBoxFromStage();
    if (!MainScreenDynamic::shown()) return;
    for (const auto& shown : screen().subDisplays()) shown->removeFromParent();
    screen().removeCurrentMainDisplay();
    screen().backToMap();
    for (const char* panel : {"charBio", "journal"}) screen().mainOverlay->removeChildNamed(panel);
    // Loops over a copy, because `removeFromParent` changes the stage's own list of children.
    for (const auto& above : std::vector(play.stage->children()))
        if (above != Global::mainScreenDynamic && above->name != "LoadingControl") above->removeFromParent();
    play.pass(0);
}

// --- the play ---

void Tour::makeAllKnown() {
    for (const auto& [kind, ids] : entities())
        for (const Text& id : ids) LuaScriptUtility::makeKnown(kind, id);
    // Gives whatever the new knowledge sets off five seconds to appear, so that `clearTheMap` can
    // remove it before the tour starts.
    play.pass(5000);
    clearTheMap();
}

// Starts with what the play itself shows at first, before anything is cleared. If a click ends the
// play on the way, the remaining visits return at once.
void Tour::throughThePlay() {
    look({});
    clearTheMap();
    menus();
    windowsAndCards();
    talks();
    chaptersAndQuiz();
    popUps();
    maps();
    themes();
}

void Tour::menus() {
    const std::map<std::string, Names> further = {{"sub_briefing", {"entities", "inv"}}};
    for (const CornerButton& button : cornerButtons) {
        // The button's menu is clicked before the button. For "sub_briefing" the list becomes its
        // menu, "sub_briefing", "entities", "inv".
        Names clicks = {button.menu, button.name};
        if (further.contains(button.name))
            for (const char* name : further.at(button.name)) clicks.push_back(name);
        visit([&] { run("showGUIButton", "'" + Text(button.name) + "', 0, true"); }, clicks);
    }
    // Nothing has to be opened for these two: they are clicked straight from the map.
    visit([] {}, {"notification"});
    visit([] {}, {"setting"});
}

void Tour::maps() {
    for (const Text& id : oneOf(idsOf(MapData::mapDictionary, &MapData::mapID)))
        visit([&] { screen().displayGameMap(id); });
    visit([] { screen().displayGameMap(); });
}

// Begins with the last theme, because a story usually starts with its first one.
void Tour::themes() {
    auto ids = idsOf(UIThemes::UIThemesDictionary, &UIThemes::themeID);
    // `oneOf` takes the first id when nothing is random, so the list is turned round: themes 1, 2,
    // 3 give 3.
    std::ranges::reverse(ids);
    for (const Text& id : oneOf(ids)) visit([&] { run("changeGUITheme", id); });
}

void Tour::toSomePlace() {
    for (const Text& id : oneOf(entities()[TextEntity::LOCATION])) visit([&] { run("movePlayer", id); });
}

void Tour::windowsAndCards() {
    using Panel = ContextualDynamicControl;
    const std::map<int, Names> further = {{TextEntity::PERSON, {"relationsButton", "gridButton"}},
                                          {TextEntity::EVENT, {"timelineButton"}}};
    for (const auto& ofAKind : entities())
        for (const Text& id : oneOf(ofAKind.second)) {
            const int kind = ofAKind.first;
            // Each kind is opened in two ways, first by `EntityKinds` with its further buttons,
            // then as a panel. The map is cleared in between, so the second can't hide behind the
            // first.
            visit([&] { EntityKinds::open(kind, id); }, further.contains(kind) ? further.at(kind) : Names());
            visit([&] { Panel::open(Panel::ENTITY, kind, id); });
        }
    for (const Text& id : oneOf(entities()[TextEntity::PERSON]))
        visit([&] { Panel::open(Panel::NOTES, TextEntity::PERSON, id); });
    visit([] { Panel::open(Panel::JOURNAL, 0, "0"); });
    // The new grid is the last child of the overlay at this moment, and gets a name so that it can
    // be found again. `clearTheMap` removes only "charBio" and "journal" from the overlay, so the
    // grid has to be removed below.
    visit([] { screen().addPersonGrid(), screen().mainOverlay->children().back()->name = "grid"; });
    if (MainScreenDynamic::shown()) screen().mainOverlay->removeChildNamed("grid");
}

void Tour::talks() {
    visit([] { screen().addNewSubDisplayToOverlay(make<PeopleScreen>()); });
    for (const Text& id : oneOf(entities()[TextEntity::PERSON])) {
        // The first conversation is looked at as it opens, the second after a click on
        // "topicButton".
        visit([&] { run("haveConversation", id); });
        visit([&] { run("haveConversation", id); }, {"topicButton"});
    }
}

void Tour::chaptersAndQuiz() {
    for (const Text& id : oneOf(idsOf(Chapter::chapterDict, &Chapter::chapterID)))
        for (const bool withIntro : {false, true})
            visit([&] { screen().addNewSubDisplayToOverlay(make<startingChapterScreen>(id, withIntro)); });
    visit([&] { run("chapterGotoNext", {}); });
    visit(
        [] {
            // The command `chapterGotoNext` above may have ended a chapter, and set `outChapter` to its id.
            // Reset `outChapter`, because the game would otherwise show the outro of this chapter instead of
            // the solution screen.
            Switches::chapterTransition.outChapter = "0";
            Switches::quiz.conditionMet = true;
            // The quiz counts as a chapter quiz only in stories that have chapters.
            Switches::quiz.chapterQuiz = !Chapter::chapterDict.empty();
            screen().mainOverlay->showSolutionScreen();
        },
        {"solveButton"});
    // These switches are global and outlive the screen. They are reset outside the visit, so that
    // this happens even if the visit returned early or threw an error.
    Switches::quiz = {};
    Switches::chapterTransition = {};
}

void Tour::popUps() {
    for (const Text& id : oneOf(idsOf(ActionSequence::actionSequenceDict, &ActionSequence::actionID)))
        visit([&] { run("startActionSequence", id); });
    auto pictures = idsOf(MediaInstance::mediaInstanceDictionary, &MediaInstance::graphicID);
    // Sounds can't be shown as pictures, so they are dropped. An id without a file stays in the
    // list, and is opened like the others.
    std::erase_if(pictures, [](const Text& id) {
        const auto file = MediaLibraryFile::getMediaByID(id);
        return file && file->soundFilePath.str().ends_with(".mp3");
    });
    for (const Text& id : oneOf(pictures)) {
        visit([&] { UpperLayers::showMedia(id); });
        visit([&] { UpperLayers::showTriggerMedia(id, id, "0", 1); });
    }
    for (const Text& id : oneOf(entities()[TextEntity::CLUE]))
        visit([&] { UpperLayers::showTutorial(id, id, "Frag nach dem Weg.", "medium", {}); });
    visit([] { UpperLayers::chooseTeam(1); });
    visit([] { ManageMessageBox::addMsgBoxToStage("Ein Kasten", "Er sagt wenig."); });
    visit([&] { toAnEnding(); });
    for (const Text& id : oneOf(idsOf(CaseResult::ResultDictionary, &CaseResult::ResultID)))
        visit([&] {
            // This screen is put on the stage directly, so it has to be given the size of the
            // stage here. As a child of the stage it is removed again by `clearTheMap`.
            const auto last = make<CaseRewardScreen>(id);
            play.stage->addChild(last);
            last->bounds(play.stage->stageWidth, play.stage->stageHeight);
        });
}

void Tour::toAnEnding() {
    const auto endings = oneOf(idsOf(CaseResult::ResultDictionary, &CaseResult::ResultID));
    // A damaged story may have no ending, or one with the id "0", which the game uses for "no ending". The
    // screen for endings must open even then, so open it with an id that doesn't exist.
    UpperLayers::showCaseResult(endings.empty() || endings[0] == "0" ? "987654" : endings[0]);
}

// --- the hub ---

void Tour::throughTheHub() {
    const auto shut = [&] {
        look({});
        // Looks for "X" only after `look`, since random clicks may already have closed the window
        // or opened another.
        play.find("X") ? play.click("X") : play.click(Point{5, 400}); // a click beside the window closes it
        play.pass(PAUSE);
    };
    for (const char* tab : {MainInterface::LIBRARY, MainInterface::PROFILE, MainInterface::FRIENDS})
        click(tab), look({});
    click(MainInterface::STORE);
    // These icons are clicked with the store open, and each window is shut before the next icon is
    // clicked.
    for (const char* icon : {"cart_", "gifts_", "settings_"}) click(icon), shut();
    openCasePage(play.story()->CaseClass->ID, play.stage->childNamed("mainInterface"));
    play.pass(PAUSE);
    click("play");
    look({});
}
