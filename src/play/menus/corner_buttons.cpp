/*
 * Holds the tables behind the corner menus and the functions that run when the player clicks a
 * small button. MainOverlayDynamic draws the menus from these tables. After a click, its
 * `subButtonOnClick` makes room, runs the row's hook and then calls the row's `action` with the
 * map as it was before the hook. Some actions put a screen in the slot, while others show a panel
 * on the overlay itself or change the map. Other code passes rows on and compares them by address,
 * so it has to use the rows in these tables and not copies.
 */
#include "play/menus/corner_buttons.h"

#include "analytics/analytic_data.h"
#include "case/model/map/map_data.h"
#include "play/chapters/briefing_screen.h"
#include "play/conversation/character_bio.h"
#include "play/entities/entity_list.h"
#include "play/inventory/inventory_screen.h"
#include "play/journal/journal.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/map/location_directory.h"
#include "play/map/moves.h"
#include "play/map/search_neighbourhood.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/menus/texts.h"
#include "play/solve/solve_screen2.h"
#include "play/ui/texts.h"
#include "sleuths/model/upper_layers.h"
#include "text/common_texts.h"
#include "ui/controls/tooltip.h"
#include "ui/services/manage_message_box.h"

namespace {

using Theme = UIThemeController;
using Tip = ToolTipData;
using Node = AnalyticsConstants;

// The pointer isn't checked for null, so the functions that use this may run only while there is a
// main screen.
MainScreenDynamic& screen() { return *Global::mainScreenDynamic; }

// Opens a screen in the slot. Closes no other screen there, because the story's script for the button may
// have just opened one that the player still has to see.
void putInSlot(const Ref<PlayScreen>& opened) { screen().addNewSubDisplayToOverlay(opened, false); }

// --- the sleuth's menu ---

void openBriefing(const MapAtClick&) { putInSlot(make<BriefingScreen>()); }

// The panel becomes a child of the overlay and doesn't go into the slot. This is why its row says
// `Opens::panel`, with which `makeRoomFor` leaves the screens in the slot alone.
void openInformation(const MapAtClick&) { screen().mainOverlay->loadCharBio(); }

void openInventory(const MapAtClick&) { putInSlot(make<InventoryScreen>()); }

void openJournal(const MapAtClick&) { screen().mainOverlay->showJournal(); }
// Goes through the overlay instead of making a screen here, because the overlay may still hold an
// unfinished quiz that has to come back.
void openSolve(const MapAtClick&) { screen().mainOverlay->showSolutionScreen(); }

// --- the notebook ---

template <int kind> void openList(const MapAtClick&) { putInSlot(make<EntityList>(kind)); }

// --- the map's menu ---

// Shows the map where the sleuth is, and opens the directory over it. If this map was on the screen at the
// click, its zoom and position stay the same. Never use the zoom and position of another map here: a small
// map could then be outside the view.
void openDirectory(const MapAtClick& before) {
    // `before` was recorded before the hook's script ran, but `Moves::here()` is asked only now.
    // If the script has moved the sleuth to another map, the ids differ, and the old zoom and
    // position are dropped.
    if (Moves::mapOf(Moves::here()) == before.id) {
        screen().displayGameMap(before.id, before.scale, before.scale);
        // This has to follow `displayGameMap`, so that the position is applied to the map that is
        // now shown.
        screen().currentGameMap()->clearAndDrawEverything(before.position.x, before.position.y);
    } else {
        screen().displayGameMap();
    }
    putInSlot(make<LocationDirectory>());
}

// Ignores the map at the click and starts from the current one, because the hook's script may have
// changed it. `subButtonOnClick` calls this even if the button is off, so the cases without a
// larger map have to be handled here, too. Keep them in step with `hasNoLargerMap`.
void goToParentMap(const MapAtClick&) {
    const auto left = screen().currentGameMap();
    if (!left) return;
    const auto record = MapData::getMapDictionary(left->currentMapID);
    // Test this before the parent's id. A dungeon map whose parent is "0" then still shows the
    // message, instead of ignoring the click silently.
    if (record->isDungeonMap)
        return ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::CantGoToParentMap),
                                                  TextIDs::getText(TextIDs::ItAppearsYouCantLeaveThisArea));
    if (record->parentMapID == "0") return;
    // The click itself has already been recorded as "PMAPclick". This second record is sent only
    // if the map really changes, and it names the map to which the player goes.
    sendAnalytics(Node::Dellbrine_Case_Map_Screen_Map_Button_Parent_Map_Button_Go_To_Parent_Map,
                  record->parentMapID, "PMAPgoto");
    screen().displayGameMap(record->parentMapID);
    // Ask for the current map again, because `left` is still the map that the player has just
    // left.
    const auto parent = screen().currentGameMap();
    // Centre on the sleuth only if the larger map is the one where the sleuth is. Otherwise, there
    // is no sleuth on it to centre on.
    if (Moves::mapOf(Moves::here()) == record->parentMapID)
        parent->centerOnSleuth(false);
    else
        parent->centerOnMap(false);
}

// Returns whether the button for the larger map leads nowhere: there is no larger map, or the player can't
// leave this one. In the second case, a click on the button tells the player so.
bool hasNoLargerMap() {
    // While no map is shown, the result is false, so the button isn't paler. The answer is worked
    // out anew at each call, both when the button is drawn and when it is clicked.
    const auto map = GameMap::shown();
    const auto record = map ? MapData::getMapDictionary(map->currentMapID) : nullptr;
    return record && (record->parentMapID == "0" || record->isDungeonMap);
}

void findSleuth(const MapAtClick&) { UpperLayers::showSleuth(); }

void search(const MapAtClick&) { putInSlot(make<SearchNeighbourhood>()); }

// clang-format off
constexpr CornerMenu menus[] = {
    {"main_sleuth", false, false, &Theme::sleuthFrameImage, TextIDs::Sleuth,
     &Node::Dellbrine_Case_Map_Screen_Sleuth_Button, "SLEUTHclick", {0.5, 1}, 45},
    {"main_notebook", false, true, &Theme::notebookImage, TextIDs::Notebook,
     &Node::Dellbrine_Case_Map_Screen_Notebook_Button, "NOTEclick", {0.5, 0}, -135},
    {"main_map", true, false, &Theme::mapButtonImage, TextIDs::MapTools,
     &Node::Dellbrine_Case_Map_Screen_Map_Button, "MAPclick", {0.45, 1}, 45},
};

// The order of the rows matters: `placeInFan` counts the earlier rows of the same menu and moves
// 45 degrees further for each. In "main_sleuth", the briefing is at -45 degrees, the information
// at 0 and the inventory at 45. A new row in between shifts the later buttons, but not their
// arrows, whose places are written out here. The second field has to match a name in `menus`,
// because `boxOfLabel` uses the menu it finds without a check. A null `record`, as for
// "sub_searchmap", means that a click sends no analytics.
constexpr CornerButton buttons[] = {
    {"sub_briefing", "main_sleuth", &Theme::briefingImage, &Theme::briefingImageActive,
     TextIDs::Introduction, Tip::RIGHT, {{0.5, 0.5}, {1.2, 1.2}, -5, -45},
     &Node::Dellbrine_Case_Map_Screen_Sleuth_Button_Briefing_Button, "BRIEFclick", CASE_PREBRIEFING,
     Opens::screen, openBriefing},
    {"sub_information", "main_sleuth", &Theme::informationImage, &Theme::informationImageActive,
     TextIDs::SleuthInfo, Tip::RIGHT, {{0.5, 0.425}, {1.5, 1.5}, 22.5, -22},
     &Node::Dellbrine_Case_Map_Screen_Sleuth_Button_Sleuth_Info_Button, "INFOclick", CASE_PREINFO,
     Opens::panel, openInformation},
    {"sub_inventory", "main_sleuth", &Theme::inventoryImage, &Theme::inventoryImageActive,
     TextIDs::Inventory, Tip::RIGHT, {{0.5, 0.5}, {1.5, 1.5}, 45, 0},
     &Node::Dellbrine_Case_Map_Screen_Action_Button_Use_Button, "INVTRYclick", CASE_PREINVENTORY,
     Opens::screen, openInventory},
    {"sub_journal", "main_sleuth", &Theme::journalImage, &Theme::journalImageActive,
     TextIDs::Journal, Tip::BOTTOM, {{0.425, 0.5}, {1.5, 1.5}, 67.5, 22},
     &Node::Dellbrine_Case_Map_Screen_Sleuth_Button_Journal_Button, "LOGclick", CASE_PREJOURNAL,
     Opens::panel, openJournal},
    {"sub_solve", "main_sleuth", &Theme::solveImage, &Theme::solveImageActive,
     TextIDs::SolveTheCase, Tip::RIGHT, {{0.5, 0.5}, {1.2, 1.2}, 95, 45},
     &Node::Dellbrine_Case_Map_Screen_Sleuth_Button_Solve_Button, "SOLVEclick", CornerButton::NO_HOOK,
     Opens::screen, openSolve},

    {"sub_clues", "main_notebook", &Theme::cluesImage, &Theme::cluesImageActive,
     TextIDs::Clues, Tip::TOP, {{0.325, 0.5}, {1.5, 1.2}, -90, -135},
     &Node::Dellbrine_Case_Map_Screen_Notebook_Button_Clues_Button, "CLUEclick", CASE_CLUE,
     Opens::list, openList<TextEntity::CLUE>},
    {"sub_people", "main_notebook", &Theme::peopleImage, &Theme::peopleImageActive,
     TextIDs::People, Tip::TOP, {{0.375, 0.3}, {1.5, 1.3}, -67.5, -112},
     &Node::Dellbrine_Case_Map_Screen_Notebook_Button_People_Button, "PEEPclick", CASE_PEOPLE,
     Opens::list, openList<TextEntity::PERSON>},
    {"sub_timeline", "main_notebook", &Theme::eventImage, &Theme::eventImageActive,
     TextIDs::Events, Tip::TOP_RIGHT, {{0.5, 0.5}, {1.5, 1.5}, -45, -90},
     &Node::Dellbrine_Case_Map_Screen_Notebook_Button_Events_Button, "EVENTclick", CASE_TIMELINE,
     Opens::screen, openList<TextEntity::EVENT>},
    {"sub_topic", "main_notebook", &Theme::topicItemImage, &Theme::topicItemImageActive,
     TextIDs::TopicsAndItems, Tip::RIGHT, {{0.5, 0.5}, {1.5, 1.2}, -22.5, -67},
     &Node::Dellbrine_Case_Map_Screen_Notebook_Button_Topics_Button, "TOPICclick", CASE_TOPICS,
     Opens::list, openList<TextEntity::TOPIC>},
    {"sub_notes", "main_notebook", &Theme::notesImage, &Theme::notesImageActive,
     TextIDs::Notes, Tip::RIGHT, {{0.5, 0.7}, {1.2, 1}, 0, -45},
     &Node::Dellbrine_Case_Map_Screen_Notebook_Button_Notes_Button, "NOTEclick", CASE_NOTES,
     Opens::notes, openList<TextEntity::NOTES>},

    {"sub_locationDirectory", "main_map", &Theme::directoryImage, &Theme::directoryImageActive,
     TextIDs::LocationsDirectory, Tip::LEFT, {{0.5, 0.425}, {1.2, 1.2}, 185, 135},
     &Node::Dellbrine_Case_Map_Screen_Map_Button_Location_Directory_Button, "DIRclick", CASE_DIRECTORY,
     Opens::list, openDirectory},
    {"sub_parentMap", "main_map", &Theme::parentImage, &Theme::parentImageActive,
     TextIDs::GoToParentMap, Tip::LEFT, {{0.5, 0.425}, {1.5, 1.5}, 157.5, 112},
     &Node::Dellbrine_Case_Map_Screen_Map_Button_Parent_Map_Button_Go_To_Parent_Map, "PMAPclick", CASE_PARENTMAP,
     Opens::map, goToParentMap, hasNoLargerMap},
    {"sub_centerOnSleuth", "main_map", &Theme::centerOnImage, &Theme::centerOnImageActive,
     TextIDs::CenterOnSleuth, Tip::LEFT, {{0.5, 0.5}, {1.5, 1.5}, 135, 90},
     &Node::Dellbrine_Case_Map_Screen_Map_Button_Center_Map_Button, "CTRclick", CASE_CENTER,
     Opens::map, findSleuth},
    {"sub_searchmap", "main_map", &Theme::searchImage, &Theme::searchImageActive,
     TextIDs::SearchNeighbourhood, Tip::LEFT, {{0.575, 0.5}, {1.5, 1.5}, 112.5, 67},
     nullptr, "", CASE_PRESEARCH,
     Opens::screen, search},
};
// clang-format on

} // namespace

// The `extern` declarations in the header make these two constants visible to other files; `const`
// alone would keep them private to this one. `constinit` guarantees that they are ready before any
// dynamic initialisation.
constinit const std::span<const CornerMenu> cornerMenus = menus;
constinit const std::span<const CornerButton> cornerButtons = buttons;

// Replaces a panel that is already open, so there is at most one. The name has to be set and the
// panel added before `layOutCharBio`, which finds the panel by its name among the children.
void MainOverlayDynamic::loadCharBio() {
    removeChildNamed(CHARACTER_PANEL);
    auto panel = make<CharacterBio>();
    panel->name = CHARACTER_PANEL;
    addChild(panel);
    layOutCharBio();
}

// Also called by `bounds`, so an open panel is fitted again whenever the overlay is laid out. Does
// nothing if no panel is open.
void MainOverlayDynamic::layOutCharBio() {
    const auto panel = as<CharacterBio>(childNamed(CHARACTER_PANEL));
    if (!panel) return;
    panel->bounds(0.6 * screen().sizeWidth, 0.6 * screen().sizeHeight);
    // Rounded, so that the panel starts at a whole number. For example, a panel 600 wide on an
    // overlay 1001 wide goes to 201 instead of 200.5.
    panel->moveTo(std::round((sizeWidth - panel->width()) / 2),
                  std::round((sizeHeight - panel->height()) / 2));
}

void MainOverlayDynamic::showJournal() {
    // The new journal isn't given a name here, so finding the old one depends on the Journal
    // bearing this name itself.
    removeChildNamed(JOURNAL);
    addChild(make<Journal>());
}

void MainOverlayDynamic::showSolutionScreen() {
    // Takes the quiz out of `unfinishedQuiz` as it is shown, so that `resumeQuiz` can't add the
    // same screen again. Without a stored quiz, a new one starts.
    const Ref<PlayScreen> quiz = std::exchange(unfinishedQuiz, {});
    screen().addNewSubDisplayToOverlay(quiz ? quiz : make<SolveScreen2>());
}

// Brings the quiz back only when the slot is empty. Otherwise, the quiz stays stored, and a later
// call can still resume it.
void MainOverlayDynamic::resumeQuiz() {
    if (unfinishedQuiz && screen().subDisplays().empty()) showSolutionScreen();
}
