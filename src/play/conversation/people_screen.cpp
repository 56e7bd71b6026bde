/*
 * Draws the portraits of the people the sleuth can talk to, and leads from a chosen person to the
 * conversation. `bounds` rebuilds the panel through `initItAll`: list, portraits, buttons, and
 * last the selection, which needs the portraits. Clicks on portraits and picks in the list meet in
 * `select`, and both buttons work on the `selectedPerson` it stores. `talkPersonFunction` first
 * runs the person's script, and `postTalkPersonScreen` then decides from `Switches::action` what
 * to open. A panel without a parent can take this path too: `talkAtOnce` makes one to carry the
 * selected person through the script.
 */
#include "play/conversation/people_screen.h"

#include "analytics/analytic_data.h"
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/in_game_script.h"
#include "case/state/person_instance.h"
#include "core/current_play.h"
#include "core/report.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/texts.h"
#include "play/entities/entity_list.h"
#include "play/main_screen_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/hover_card.h"
#include "play/ui/texts.h"
#include "script/chapter_transition.h"
#include "script/commands/upper_layers.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"
#include "ui/services/manage_message_box.h"

using namespace PlayUI;

namespace {

constexpr auto REPORTER = "Screen.PeopleScreen";
constexpr double SPACING = 10, BUTTON_SIZE = UIThemeController::SMALL_BUTTON_SIZE;

// Returns the known people at the sleuth's location, sorted by name. People whose status is "hidden",
// "missing" or "dead" are included too. This is intended.
std::vector<Ref<Person>> peopleHere() {
    // A multimap keeps two people who have the same name. With a map, the second of them would be
    // missing from the panel.
    std::multimap<Text, Ref<Person>> byName;
    for (const auto& person : Person::personDict)
        if (PeopleScreen::isHere(person->personID)) byName.emplace(person->name(), person);
    std::vector<Ref<Person>> people;
    for (const auto& [name, person] : byName) people.push_back(person);
    return people;
}

void showBox(const TextID& title, const TextID& message) {
    const ButtonData close = textButtonData(TextIDs::getText(TextIDs::CloseC), 115, 25,
                                            {&ManageMessageBox::removeMessageBoxFromStage},
                                            {TextIDs::getText(TextIDs::CloseTheScreen), ToolTipData::BOTTOM});
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(title), TextIDs::getText(message),
                                       {.width = 300, .height = 200, .buttons = {close}, .runOnEnter = 0});
}

} // namespace

PeopleScreen::PeopleScreen() = default;
PeopleScreen::~PeopleScreen() = default;

// A person without a row counts as not here. Both locations are resolved before they are compared,
// because either side may be a part of a joined location. `Global::sleuthToPlayAs` must be set.
bool PeopleScreen::isHere(const Text& personID) {
    const auto row = PersonInstance::getPersonInstanceById(personID);
    return row && row->knownToSleuths &&
           Location::resolveForGroupedLocations(row->currentLocationID) ==
               Location::resolveForGroupedLocations(Global::sleuthToPlayAs->locationId);
}

bool PeopleScreen::IsPeopleScreenOpen() { return bool(MainScreenDynamic::opened<PeopleScreen>()); }

// --- drawing ---

void PeopleScreen::bounds(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    initItAll();
}

// Rebuilds the panel from nothing, so it can run again whenever the size or the people change.
// `selectedPerson` survives the rebuild if this person still has a portrait.
void PeopleScreen::initItAll() {
    guarded(REPORTER, "initItAll", [&] {
        removeChildren();
        // `tiles` must be emptied together with the children. Otherwise `select` would find
        // portraits that are no longer on the panel.
        tiles.clear();
        addChild(list = make<EntityList>(TextEntity::PEOPLEINLOCATION));
        list->bounds(sizeWidth, sizeHeight);

        const double beside = Global::mainScreenDynamic->getBorderPlusMainButtonWidth();
        const double listWidth = std::round(EntityList::WIDTH_SHARE * sizeWidth);
        // The list and a gap of `beside` on each side are taken off the width. With a width of
        // 600, a list of 150 and gaps of 50, the frame is 350 wide and begins at 150 + 50 - 3 =
        // 197.
        const double width = sizeWidth - listWidth - 2 * beside,
                     height = std::round(EntityList::HEIGHT_SHARE * sizeHeight);
        auto frame = make<FramedPanel>(width, height, Ground{theme().talkScreen});
        frame->name = "peoplePanel";
        put(*this, frame, listWidth + beside - 3, std::round((sizeHeight - height) / 2));
        const double inset = frameThickness() + 2;
        // The three insets are the margins to the left of the portraits, between them and the
        // buttons, and to the right of the buttons. `drawGrid` must run before the next two lines,
        // because it fills `tiles`.
        drawGrid(*frame, {inset, inset, width - 3 * inset - BUTTON_SIZE, height - 2 * inset});
        if (!tiles.empty()) drawButtons(*frame, width, height);
        // Somebody who has left the location has no tile now, so the selection becomes empty and
        // the buttons ask the player to select a person.
        select(tiles.contains(selectedPerson) ? selectedPerson : Text());
    });
}

void PeopleScreen::drawButtons(Display& frame, double width, double height) {
    using Theme = UIThemeController;
    // The table holds pointers to members of the theme, not the pictures themselves, so the
    // pictures come from the theme that is current when the buttons are drawn.
    constexpr struct {
        const char* name;
        Text Theme::*picture, Theme::*hoverPicture;
        TextID tip;
        void (PeopleScreen::*action)();
    } buttons[] = {
        {"sub_talk", &Theme::talkImage, &Theme::talkImageActive, TextIDs::TalkToPerson,
         &PeopleScreen::talkPersonFunction},
        {"sub_info", &Theme::briefingEntityButtonInactive, &Theme::briefingEntityButtonActive,
         TextIDs::PersonInformation, &PeopleScreen::informationClicked},
    };
    // Two buttons leave three equal gaps. With a height of 400 and buttons of 50, each gap is 100,
    // and the buttons are at 100 and 250.
    const double space = std::floor((height - 2 * BUTTON_SIZE) / 3);
    double y = space;
    for (const auto& row : buttons) {
        auto button = roundButton(theme().*row.picture, theme().*row.hoverPicture, BUTTON_SIZE,
                                  {this, row.action}, {TextIDs::getText(row.tip), ToolTipData::LEFT});
        put(frame, button, width - BUTTON_SIZE - frameThickness() - 4, y)->name = row.name;
        y += BUTTON_SIZE + space;
    }
}

// Draws the portraits: up to three large ones in the middle, or more in rows of four.
void PeopleScreen::drawGrid(Display& frame, const Rect& grid) {
    const auto people = peopleHere();
    if (people.empty()) {
        putInMiddle(frame,
                    printed(TextIDs::getText(TextIDs::NoPeopleToTalkDialog),
                            font(TextLibrary::NORMAL, 0xFFFFFF), grid.width),
                    grid);
        // No tiles exist in this case, so `initItAll` draws no buttons.
        return;
    }
    const int count = int(people.size());
    const bool areFew = count <= 3;
    const int columns = areFew ? count : 4;
    // With a grid width of 400, three portraits get min(133, 390 / 3 - 10) = 120 each, one or two
    // get 133, and the portraits in rows of four get 80.
    const double side = std::floor(areFew ? std::min(grid.width / 3, (grid.width - SPACING) / count - SPACING)
                                          : grid.width / 5);
    // Centres the columns. A row has one gap less than it has portraits, so one SPACING is added
    // before the division. Four portraits of 80 in a width of 400 give (410 - 4 * 90) / 2 = 25 on
    // the left.
    const double left = std::floor((grid.width + SPACING - columns * (side + SPACING)) / 2);
    const double top = areFew ? std::floor((grid.height - side) / 2) : SPACING;
    auto scrolled = put(frame, make<ScrolledList>(grid.width, grid.height), grid.x, grid.y);
    auto rows = make<Display>();
    // `i % columns` is the column, and the integer division `i / columns` is the row. With four
    // columns, portrait 5 is in column 1 of row 1, counted from 0.
    for (int i = 0; i < count; ++i)
        put(*rows, tile(people[size_t(i)]->personID, side), left + i % columns * (side + SPACING),
            top + i / columns * (side + SPACING));
    // Leave space above the first and below the last row, for the glow of a selected portrait.
    rows->drawRect({0, 0, left, rows->measured().bottom() + SPACING}, UNSEEN);
    // All portraits together are one single row of the list, so they scroll as one block.
    scrolled->addRow(rows);
}

Ref<Display> PeopleScreen::tile(const Text& personID, double side) {
    auto portrait =
        make<ServerPicture>(EntityKinds::pictureOrStandInOf(TextEntity::PERSON, personID), side, side);
    portrait->name = "person_" + personID;
    portrait->mouseChildren = false;
    portrait->clicksOnce = true;
    portrait->on("click", {this, &PeopleScreen::personClicked, personID});
    portrait->on("doubleClick", {this, &PeopleScreen::personDoubleClicked, personID});
    showCardOnHover(portrait, TextEntity::PERSON, personID,
                    {.width = 200, .hint = TextIDs::getText(TextIDs::DoubleClickToTalk)});
    // Registers the portrait under the person's ID, which is how `select` finds it again.
    return tiles[personID] = portrait;
}

// --- selecting ---

void PeopleScreen::select(const Text& personID) {
    // Remove the old glow before `selectedPerson` changes, because nothing else records which
    // portrait glows. The test with `contains` matters, since `tiles[...]` would insert an empty
    // entry for an unknown ID.
    if (tiles.contains(selectedPerson)) tiles[selectedPerson]->setShadows({});
    selectedPerson = personID;
    if (tiles.contains(personID)) tiles[personID]->setShadows({SELECTED_GLOW});
    if (list) list->selectItemInList(personID);
}

void PeopleScreen::personSelected(const Text& personID) {
    // Does nothing if the panel isn't open or if the ID doesn't belong to a person.
    auto open = MainScreenDynamic::opened<PeopleScreen>();
    if (open && Person::GetPersonbyPersonID(personID)) open->select(personID);
}

void PeopleScreen::personClicked(const Text& personID) {
    select(personID);
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Map_Screen_Action_Button_Talk_Button_Talk_Person,
                  personID, "CNTXTitem");
}

void PeopleScreen::personDoubleClicked(const Text& personID) {
    // The selection must come first, because `talkPersonFunction` takes the person from
    // `selectedPerson`.
    select(personID);
    talkPersonFunction();
}

// --- the buttons: talk, information ---

void PeopleScreen::talkAtOnce(const Text& personID) {
    // This panel has no parent. It goes on the screen only if the script cancels the conversation
    // and `postTalkPersonScreen` adds it.
    auto panel = make<PeopleScreen>();
    panel->setSelectedPerson(personID);
    panel->talkPersonFunction();
}

void PeopleScreen::talkByButton(const Text& personID) {
    if (!MainScreenDynamic::runHook(CASE_PREDYNTALK)) return;
    talkAtOnce(personID);
}

void PeopleScreen::talkPersonFunction() {
    if (auto screen = MainScreenDynamic::shown()) screen->clearControlsFromOverlay();
    // An empty selection ends here too, as no person has an empty ID to be found by.
    if (!Person::GetPersonbyPersonID(selectedPerson))
        return showBox(TextIDs::TalkToPerson, TextIDs::SelectPersonFirst);
    auto row = PersonInstance::getPersonInstanceById(selectedPerson);
    if (!row) return;
    // The callback gets `hold(this)` and not a bare `this`, because a panel from `talkAtOnce` has
    // no parent, and the reference in that function ends when it returns.
    runTalkScript(*row, {hold(this), &PeopleScreen::postTalkPersonScreen});
}

void PeopleScreen::runTalkScript(const PersonInstance& person, const Callback& whenDone) {
    // The person's `currentSmallTalkState` chooses the scripts, so the same person can react
    // differently later in the story.
    LuaScriptUtility::runForAction(
        {InGameScript::getInGameScripts(TextEntity::PERSON, person.personID, InGameScript::PEOPLE_SMALLTALK,
                                        person.currentSmallTalkState)},
        whenDone);
}

void PeopleScreen::postTalkPersonScreen() {
    // Ask for the screen again, because the script may have ended the play in the meantime.
    auto screen = MainScreenDynamic::shownUnlessEnded();
    if (!screen) return;
    // The conversation opens only if the script has set neither of the two switches. Everything
    // below handles a cancelled conversation.
    if (!Switches::action.stopTalkConversation && !Switches::action.cancelTalkMessageBox) {
        screen->clearControlsFromOverlay();
        return UpperLayers::openConversation(selectedPerson);
    }
    if (!continueAfterScript) showBox(TextIDs::TalkToPerson, TextIDs::TalkToPersonFailed);
    if (!continueAfterScript || Switches::chapterTransition.doingTransition) return;
    // A panel that is already on the screen is redrawn, as the script may have changed who is here
    // or who is known.
    if (parent) return initItAll();
    // The person's script has cancelled the conversation. Open the people panel instead, so that the player
    // can choose somebody else. But don't open it if the script has just closed it (`hasLeft`), or if another
    // screen is open.
    if (hasLeft() || !screen->subDisplays().empty()) return;
    // Adds this same panel, so `selectedPerson` is still the person whose script has just run.
    screen->addNewSubDisplayToOverlay(Ref<PlayScreen>(this), false);
}

void PeopleScreen::informationClicked() {
    if (selectedPerson.empty()) return showBox(TextIDs::PersonInformation, TextIDs::SelectPersonFirst);
    Global::mainScreenDynamic->addEntityDisplay(selectedPerson, TextEntity::PERSON);
}
