/*
 * Runs the office screen: it collects the player's rooms and furnishings, shows one room and draws
 * the menu bar above it. showRoom() clears the screen and creates a FurnishedRoom, which calls
 * roomShown() when it is ready; this takes the loading layer away and, during a renovation, adds
 * the controls. The controls report changed furnishings to noteChange(), and finishRenovation()
 * sends them to the server. A new room or size discards the displays, so isBarHidden, isRenovating
 * and pendingSaves carry the state across.
 */
#include "sleuths/screens/office/sleuth_office.h"

#include "analytics/analytic_data.h"
#include "case/state/in_game_script.h"
#include "core/global.h"
#include "core/user_dellbrine_settings.h"
#include "sleuths/model/furnishing_calls.h"
#include "sleuths/screens/office/office_ui.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "ui/store/modal_request.h"

using namespace OfficeUI;
using namespace StoreUI;
using namespace SleuthUI;

void SleuthOffice::build(double width, double height) {
    name = "Office";
    screenWidth = width;
    screenHeight = height;
    gatherData();
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Office_Screen, -1, "OFFICE");
    showRoom(currentRoom);
}

void SleuthOffice::resize() {
    screenWidth = Global::stage->stageWidth;
    screenHeight = Global::stage->stageHeight;
    // The displays are laid out for a fixed size, so the room is built anew. Changes that haven't
    // been sent yet remain in pendingSaves.
    showRoom(currentRoom);
    if (isRenovating) renovate();
}

// Finds the rooms of the player's office, and the player's furnishings. If a record was loaded twice, a loop
// over its registry visits the old version, but a look-up by its id finds the new one. So the loops look up
// each record again.
void SleuthOffice::gatherData() {
    rooms.clear();
    owned.clear();
    const auto office = Office::getOfficeByID(Global::currentUserSettings->OfficeID);
    for (const auto& listed : OfficeRoom::OfficeRoomDictionary)
        if (auto one = OfficeRoom::getMemorabiliaByID(listed->RoomID); office && one->OfficeID == office->id)
            rooms.push_back(one);
    currentRoom = rooms.empty() ? nullptr : rooms.front();
    for (const auto& listed : SleuthFurnishing::SleuthFurnishingDictionary) {
        const auto row = SleuthFurnishing::getSleuthFurnishingByID(listed->FurnishingID);
        const auto furnishing = Furnishing::getFurnishingByID(row->FurnishingID);
        // Leaves out the records of other users and those whose furnishing isn't known, so `owned`
        // has no empty entries.
        if (furnishing && row->UserID == Global::currentUserID) owned.push_back(furnishing);
    }
}

void SleuthOffice::showRoom(const Ref<OfficeRoom>& wanted) {
    currentRoom = wanted;
    // The old controls belong to the old room. Until roomShown() creates new ones, the empty
    // reference tells toggleStrip() and hideMenuBar() that there is no strip.
    renovation = nullptr;
    removeChildren();
    background = put(*this, dimLayer(screenWidth, screenHeight, 1), 0, 0);
    if (currentRoom) {
        room = make<FurnishedRoom>(*currentRoom, owned, screenWidth, screenHeight,
                                   Callback{this, &SleuthOffice::roomShown});
        background->addChild(room);
        auto loading = put(*this, dimLayer(screenWidth, screenHeight, 1), 0, 0);
        loading->name = "loading";
        putInMiddle(*loading, label(TextIDs::LoadingOffice, white(TextLibrary::XLARGE, 140)),
                    {0, 0, screenWidth, screenHeight});
    }
    // The bar is drawn last, so it lies above the loading layer and can be used while the room
    // loads.
    drawMenuBar();
}

// There are two callers: the room, once it is ready, and renovate(), if the room was ready before
// the renovation began.
void SleuthOffice::roomShown() {
    removeChildNamed("loading");
    if (!isRenovating) return;
    renovation = make<Renovation>(room, screenWidth, screenHeight, Callback{this, &SleuthOffice::noteChange});
    // The controls go into the background and not directly into the office, so the menu bar stays
    // above them.
    background->addChild(renovation);
}

// --- the bar ---

void SleuthOffice::drawMenuBar() {
    // With a bar of 50, the buttons are 35 high and start at 7.5, in the middle of the bar.
    constexpr double HEIGHT = 0.7 * BAR_HEIGHT, Y = (BAR_HEIGHT - HEIGHT) / 2, TOGGLE = 25;
    removeChildNamed("menu");
    auto menu = put(*this, make<Display>(), 0, 0);
    menu->name = "menu";
    if (currentRoom) {
        auto toggle = put(*menu, make<Display>(), 5, (BAR_HEIGHT - TOGGLE) / 2);
        toggle->name = "barToggle";
        toggle->drawRect({0, 0, TOGGLE, TOGGLE}, {.fill = 0xFFFFFF});
        // The handler keeps the value from the time of drawing. hideMenuBar() draws the bar again,
        // so the next click does the opposite.
        toggle->on("click", {this, &SleuthOffice::hideMenuBar, !isBarHidden});
    }
    // The toggle is already in place here. Without it, the player couldn't bring a hidden bar
    // back.
    if (isBarHidden) return;
    menu->drawRect({0, 0, screenWidth, BAR_HEIGHT}, {.fill = 0, .opacity = 0.8});
    double x = 0.05 * screenWidth;
    auto add = [&](const Text& word, const Callback& onClick, double share = 0.15) {
        const Paint grey{.fill = 0x666666, .opacity = 0.4};
        put(*menu, flatButton(word, TextLibrary::NORMAL, share * screenWidth, HEIGHT, grey, onClick), x, Y);
        // On a screen 1000 wide, a button with the default share is 150 wide, and the next one
        // starts 200 further right.
        x += (share + 0.05) * screenWidth;
    };
    if (isRenovating) {
        add(TextIDs::getText(TextIDs::Finished), {this, &SleuthOffice::finishRenovation});
        // During a renovation, the bar offers neither another room nor the way out, so the player
        // leaves through finishRenovation(), which sends the changes.
        return add(TextIDs::getText(TextIDs::Inventory), {this, &SleuthOffice::toggleStrip});
    }
    if (currentRoom) {
        auto words = label(TextIDs::CurrentRoom, white(TextLibrary::NORMAL), ": ");
        x = rightOf(put(*menu, words, x, (BAR_HEIGHT - words->height()) / 2)) + 5;
        // The rectangle repeats the place and size of this button, so the list can line up with
        // it. It is built before add() moves x on.
        add(LanguageTranslatedText::getTextByID(currentRoom->NameID),
            {this, &SleuthOffice::openRoomList, Rect{x, Y, 0.2 * screenWidth, HEIGHT}}, 0.2);
        add(TextIDs::getText(TextIDs::Renovate), {this, &SleuthOffice::renovate});
    }
    add(TextIDs::getText(TextIDs::Return), {this, &SleuthOffice::close});
}

void SleuthOffice::hideMenuBar(bool isHidden) {
    isBarHidden = isHidden;
    drawMenuBar();
    if (!isBarHidden) return;
    closeRoomList();
    // The analytics event is sent either way, because showStrip() sends it itself.
    if (renovation)
        renovation->showStrip(false);
    else
        Renovation::sendStripAnalytics();
}

void SleuthOffice::openRoomList(const Rect& roomBox) {
    // Takes an open list away first, so there is never a second list or a second click handler.
    closeRoomList();
    auto list = put(*background, make<Display>(), roomBox.x, BAR_HEIGHT);
    list->name = "roomList";
    // A click anywhere in the background closes the list. The button that opens it is in the menu,
    // outside the background, so its own click doesn't close the list at once.
    background->on("click", {this, &SleuthOffice::closeRoomList});
    for (const auto& other : rooms) {
        if (other == currentRoom) continue;
        auto row =
            flatButton(LanguageTranslatedText::getTextByID(other->NameID), TextLibrary::NORMAL, roomBox.width,
                       roomBox.height, {.fill = 0x333333, .opacity = 0.8, .line = 0xFFFFFF},
                       {this, &SleuthOffice::showRoom, other});
        // The size is read before the row is added: rows 35 high start at 0, 36 and 72.
        put(*list, row, 0, list->children().size() * (roomBox.height + 1));
        sendAnalytics(AnalyticsConstants::Dellbrine_Case_Office_Screen_Move_to_Room_in_Office, -1, "OFFmove");
    }
}

void SleuthOffice::closeRoomList() {
    background->removeChildNamed("roomList");
    background->off("click", {this, &SleuthOffice::closeRoomList});
}

void SleuthOffice::close() {
    if (isInGame) InGameScript::triggerCaseScript(CASE_POSTOFFICE);
    // The office is still in place while the listeners handle this event, because its removal
    // comes last.
    send("officeClose");
    removeFromParent();
}

// --- renovating ---

void SleuthOffice::renovate() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Office_Screen_Remodel_Office_Place_Memorabilia_, -1,
                  "OFFreno");
    // The flag has to be set first, because drawMenuBar() and roomShown() both read it.
    isRenovating = true;
    drawMenuBar();
    closeRoomList();
    // If the room isn't ready yet, it calls roomShown() itself later, and the controls appear
    // then.
    if (room->areaOnScreen) roomShown();
}

void SleuthOffice::toggleStrip() {
    if (renovation) renovation->toggleStrip();
}

void SleuthOffice::noteChange(const Ref<Furnishing>& furnishing) {
    // A furnishing is listed once, at the place of its latest change: after changes to A, B and A,
    // the list is B, A.
    std::erase(pendingSaves, furnishing);
    pendingSaves.push_back(furnishing);
}

void SleuthOffice::finishRenovation() {
    // The exchange empties pendingSaves before the first request runs, so a change noted in the
    // meantime goes into a new list and doesn't disturb the loop.
    for (const auto& furnishing : std::exchange(pendingSaves, {}))
        ModalRequest::run(make<UserSleuthFurnishingUpdate>(*placementOf(*furnishing)), {});
    isRenovating = false;
    gatherData();
    showRoom(currentRoom);
}
