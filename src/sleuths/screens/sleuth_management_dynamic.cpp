/*
 * Shows the player's sleuths in a list, the chosen one beside it with portrait and attributes, and
 * buttons to create and delete. MarketPlaceModuleResize() stores the size and builds the content,
 * which is built again after a deletion. A click on a tile sets targetSleuthID, which the deletion
 * then uses. DeleteSleuth() only opens a warning; ConfirmDeleteSleuth() starts the server call,
 * and its result comes back in deletionAnswered().
 */
#include "sleuths/screens/sleuth_management_dynamic.h"

#include "core/global.h"
#include "core/report.h"
#include "core/user_dellbrine_settings.h"
#include "sleuths/screens/creation/create_template_sleuth.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/attribute_display.h"
#include "sleuths/ui/sleuth_ui.h"
#include "ui/controls/server_picture.h"
#include "ui/services/manage_message_box.h"
#include "ui/store/form_message.h"
#include "ui/store/redraw.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

void sayComingSoon() {
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::ComingSoon),
                                       TextIDs::getText(TextIDs::ThisFeatureIsComingSoon));
}

} // namespace

void DisplaySleuth::build(const Ref<Sleuth>& sleuth, double width, double height) {
    constexpr double EDGE = 8;
    drawRect({0, 0, width, height}, {.fill = 0});
    on("enter", {this, &DisplaySleuth::glow, true});
    on("leave", {this, &DisplaySleuth::glow, false});
    name = sleuth ? sleuth->sleuthName : TextIDs::getText(TextIDs::CreateNewSleuth);
    // Without a sleuth, the tile is a free place with an invitation to create one. Its sleuthID
    // and portString stay unset, and the list gives it a click handler that doesn't read them.
    if (!sleuth) {
        putInMiddle(*this, printed(name, white(TextLibrary::LARGE, 140), 0.75 * width),
                    {0, 0, width, height});
        return;
    }
    sleuthID = sleuth->sleuthID;
    portString = Sleuth::getSleuthPortrait(sleuth);
    auto names = printed(name, white(TextLibrary::LARGE), width - 2 * EDGE);
    // The name has to fit into the upper half. In a tile 80 high, a wrapped name of 54 would start
    // at 40 - 54 = -14, above the tile, so it is printed on one line instead.
    if (names->height() > height / 2) names = printedLine(name, white(TextLibrary::LARGE), width - 2 * EDGE);
    put(*this, names, EDGE, height / 2 - names->height());
    put(*this,
        printed(TextIDs::getText(TextIDs::TimePeriod) + ": " + sleuth->timePeriodName(),
                typewriterFont(TextLibrary::NORMAL, 0xFFFFFF), width - 2 * EDGE),
        EDGE, height / 2 + 2);
}

void DisplaySleuth::glow(bool isOn) {
    constexpr Shadow GLOW{.colour = 0xFFFF00, .opacity = 0.35, .blurX = 16, .blurY = 16, .strength = 64};
    setShadows(isOn ? std::vector{GLOW} : std::vector<Shadow>());
}

void SleuthManagementDynamic::MarketPlaceModuleResize(double width, double height) {
    areaWidth = width;
    areaHeight = height;
    guarded("UI.MarketPlaceModules.SleuthManagementDynamic", "initPlaceholdersAndContent",
            [&] { initPlaceholdersAndContent(); });
}

void SleuthManagementDynamic::initPlaceholdersAndContent() {
    removeAllButScreens(*this);
    // Index 0 puts the new background under the screens that the line above has left in place.
    addChildAt(background = plate(areaWidth, areaHeight), 0);
    const Rect list{0.01 * areaWidth, 0.01 * areaHeight, 0.3 * areaWidth, 0.98 * areaHeight};
    SleuthSlotDisplay(list);
    // With an area 1000 wide, the list reaches from 10 to 310 and the details from 340 to 990.
    // With a height of 1000, the details end at 810, and the buttons have the space from 830 to
    // 980.
    shownArea = {list.right() + 0.1 * list.width, list.y, 0.65 * areaWidth, 0.8 * areaHeight};
    addControls({shownArea.x, shownArea.bottom() + 0.02 * areaHeight, shownArea.width, 0.15 * areaHeight});
    addCloseButton(*background, areaWidth, {this, &SleuthManagementDynamic::close});
}

void SleuthManagementDynamic::SleuthSlotDisplay(const Rect& box) {
    const double height = std::floor(0.15 * box.height);
    auto list = make<ScrolledArea>(box, std::floor(0.1 * height), false);
    background->addChild(list);
    auto sleuths = ownSleuths();
    // The list is filled up with empty references, which become free places: 2 sleuths with a
    // maximum of 5 give 3 of them. If there are more sleuths than the maximum, none is cut off.
    if (int(sleuths.size()) < Global::currentUserSettings->MaximumSleuths)
        sleuths.resize(Global::currentUserSettings->MaximumSleuths);
    for (const auto& sleuth : sleuths) {
        auto tile = make<DisplaySleuth>(sleuth, std::floor(list->rowWidth()), height);
        tile->on("click", sleuth ? Callback{this, &SleuthManagementDynamic::ClickSleuth, tile}
                                 : Callback{this, &SleuthManagementDynamic::ClickNewCharacter});
        list->addRow(tile);
    }
}

void SleuthManagementDynamic::addControls(const Rect& panel) {
    auto add = [&](const TextID& label, double middle, const Callback& onClick) {
        // The rectangle has no width, so the button is centred on `middle`. At 0.15, a button with
        // a share of 0.23 reaches from 0.035 to 0.265 of the panel.
        return putInMiddle(*background, dialogButton(label, 0.23 * panel.width, 0.75 * panel.height, onClick),
                           {panel.x + middle * panel.width, panel.y, 0, panel.height});
    };
    add(TextIDs::CreateNewSleuth, 0.15, {this, &SleuthManagementDynamic::ClickNewCharacter})->name = "create";
    deleteButton = add(TextIDs::DeleteSleuth, 0.5, {this, &SleuthManagementDynamic::DeleteSleuth});
    // After each build no sleuth is shown, so there is nothing to delete until ClickSleuth()
    // enables the button. This matters after a deletion, when targetSleuthID still has the old id.
    deleteButton->disableButton();
    add(TextIDs::ViewSleuthHistory, 0.85, {&sayComingSoon});
}

void SleuthManagementDynamic::ClickSleuth(const Ref<DisplaySleuth>& tile) {
    constexpr double LEAST_STRIP = 46, LEAST_CELL = 140;
    deleteButton->enableButton();
    targetSleuthID = tile->sleuthID;
    background->removeChildNamed("shown");
    auto shown = make<Display>();
    shown->name = "shown";
    shown->moveTo(shownArea.x, shownArea.y);
    // Index 0 keeps the details below the list and the buttons, although they are added later.
    background->addChildAt(shown, 0);
    // In an area 400 high, a tenth is only 40, so the strip gets 46. The portrait is then 400 - 46
    // - 4 = 350 high, and the attributes start at 354.
    const double width = shownArea.width, strip = std::max(LEAST_STRIP, 0.1 * shownArea.height);
    const double cell = std::floor(std::max(LEAST_CELL, 0.2 * width));
    shown->addChild(make<ServerPicture>(tile->portString, width, shownArea.height - strip - 4,
                                        ServerPicture::Meanwhile::nothing));
    put(*shown,
        attributeGrid(attributesOf(targetSleuthID), {.columns = 4,
                                                     .width = cell,
                                                     .height = std::floor(0.45 * strip),
                                                     .gapX = 0.25 * width - cell,
                                                     .gapY = 2}),
        0, std::round(shownArea.height - strip));
}

void SleuthManagementDynamic::ClickNewCharacter() {
    // The delete button can still be enabled after this, so DeleteSleuth() has to cope with an id
    // that belongs to no sleuth.
    targetSleuthID = {};
    put(*this, make<CreateTemplateSleuth>(areaWidth, areaHeight), 0, 0);
}

void SleuthManagementDynamic::DeleteSleuth() {
    constexpr double LEAST_HEIGHT = 130, LEAST_WIDTH = 440;
    const auto sleuth = Sleuth::getSleuthByID(targetSleuthID);
    if (!sleuth) return;
    const Callback cancel{this, &SleuthManagementDynamic::CancelDeleteSleuth};
    auto overlay = put(*this, dimLayer(areaWidth, areaHeight, 0.3), 0, 0);
    overlay->name = "deleteSleuthOverlay";
    // A click beside the warning cancels. The warning is added next to the overlay and not inside
    // it, so clicks on the warning don't count as clicks on the overlay.
    overlay->on("click", cancel);
    // The least sizes keep the warning readable in a small area: with a width of 1000, 0.4 gives
    // 400, so it gets 440.
    const double width = std::round(std::max(LEAST_WIDTH, 0.4 * areaWidth));
    const double height = std::round(std::max(LEAST_HEIGHT, 0.2 * areaHeight));
    auto box = putInMiddle(*this, plate(width, height), {0, 0, areaWidth, areaHeight});
    box->name = "deleteSleuthWarn";
    double y = 6;
    // Each line starts where the one before it ends, so a taller question moves the name down.
    for (const Text& line : {TextIDs::getText(TextIDs::SureToDeleteQ), sleuth->sleuthName})
        y = bottomOf(
            putInMiddle(*box, printedLine(line, white(TextLibrary::LARGE), 0.98 * width), {0, y, width, 0}));
    put(*box,
        dialogButton(TextIDs::ConfirmDelete, 0.3 * width, 0.3 * height,
                     {this, &SleuthManagementDynamic::ConfirmDeleteSleuth}),
        0.05 * width, 0.65 * height);
    put(*box, dialogButton(TextIDs::CancelDelete, 0.3 * width, 0.3 * height, cancel), 0.65 * width,
        0.65 * height);
}

void SleuthManagementDynamic::CancelDeleteSleuth() {
    removeChildNamed("deleteSleuthWarn");
    removeChildNamed("deleteSleuthOverlay");
}

void SleuthManagementDynamic::ConfirmDeleteSleuth() {
    // The answer can arrive after the player has closed this screen, so the callback holds on to
    // the screen until then.
    deleteSleuth(targetSleuthID, {hold(this), &SleuthManagementDynamic::deletionAnswered});
}

void SleuthManagementDynamic::deletionAnswered(Answer* refusal) {
    // No refusal means that the sleuth is deleted. The content is built only after the sleuths
    // have been loaded again, so the list shows what the server has.
    if (!refusal) return readSleuthsAgain({this, &SleuthManagementDynamic::initPlaceholdersAndContent});
    // The warning and its overlay go first, so that the message with the server's reason doesn't
    // appear together with them.
    CancelDeleteSleuth();
    createMessageBox(*this, areaWidth, areaHeight, FormMessage::reasonOf(*refusal, TextIDs::Failed));
}

void SleuthManagementDynamic::close() {
    Global::stage->send("addProfileScrollBack");
    removeFromParent();
}
