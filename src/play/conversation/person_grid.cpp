/*
 * Builds the window in two parts: a scrolled list of picture cells on the left, and a `details`
 * display on the right. `createInterface` fills the list once and selects the first known person.
 * A click on a cell then goes through `selectPerson`, which redraws only `details`. Both parts
 * compute their places from the panel's size, so `FramedPanel::build` has to run before them.
 */
#include "play/conversation/person_grid.h"

#include "case/model/person.h"
#include "case/state/entity_unlock.h"
#include "core/global.h"
#include "core/report.h"
#include "play/main_screen_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/story_pages.h"
#include "script/commands.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

constexpr auto REPORTER = "UI.PersonGrid";
constexpr double PAD = 8;

void putPicture(Display& parent, const Text& personID, const Rect& box) {
    // The picture takes 90% of the box, so a box 100 wide keeps a margin of 5 on each side.
    const Text path = EntityKinds::pictureOrStandInOf(TextEntity::PERSON, personID);
    putInMiddle(parent, make<ServerPicture>(path, 0.9 * box.width, 0.9 * box.height), box);
}

} // namespace

void PersonGrid::build(double width, double height) {
    FramedPanel::build(width, height, {.colour = SLATE});
    castShadow();
    centreIn(Global::stage->stageWidth, Global::mainScreenDynamic->slotHeight());
    guarded(REPORTER, "createInterface", [&] { createInterface(); });
    // Comes after the contents, so that the button lies above the dark title strip, which reaches
    // to the right edge.
    addCloseButton({this, &Display::removeFromParent});
}

void PersonGrid::createInterface() {
    // With a panel of 550 by 400, a cell is 100 wide and 160 high, and the list is 200 wide plus
    // its scrollbar.
    const Rect box{0, 0, cellWidth(), panelHeight / 2.5};
    auto grid =
        make<ScrolledList>(2 * box.width + Scrollbar::SCROLLBAR_WIDTH, panelHeight - 2 * frameThickness());
    put(*this, grid, frameThickness(), frameThickness())->followWheel(Ref<Display>(this));
    grid->wheelStep = 30;
    for (const auto& person : Person::personDict) {
        if (!isKnown(TextEntity::PERSON, person->personID)) continue;
        // The first known person in the dictionary becomes the selected one, unless
        // `personSelected` was set before `build`.
        const bool isFirst = !personSelected.isSet();
        if (isFirst) personSelected = person->personID;
        auto cell = make<Display>();
        cell->name = "person_" + person->personID;
        cell->drawRect(
            box,
            {.fill = isFirst ? OLD_PAPER : NIGHT, .opacity = 0.3, .line = DULL_BRASS, .lineOpacity = 0.6});
        putPicture(*cell, person->personID, box);
        cell->on("click", {this, &PersonGrid::selectPerson, person->personID});
        showButtonCursor(cell);
        // The step is one pixel less than the cell, so the borders of neighbouring cells fall on
        // each other and don't look double.
        grid->addTile(cell, box.width - 1, box.height - 1);
    }
    // `details` must exist before the next call, which begins by clearing it.
    addChild(details = make<Display>());
    displayCharacterInformation();
}

void PersonGrid::selectPerson(const Text& personID) {
    personSelected = personID;
    displayCharacterInformation();
}

void PersonGrid::displayCharacterInformation() {
    const auto nameFont = font(TextLibrary::XLARGE, EntityKinds::inkOf(TextEntity::PERSON));
    // This is the right edge of the list: the frame, two cells and the scrollbar. It must change
    // together with the width of the list in `createInterface`.
    const double left = frameThickness() + 2 * cellWidth() + Scrollbar::SCROLLBAR_WIDTH;
    const Rect strip{left, frameThickness(), panelWidth - frameThickness() - left,
                     nameFont->lineHeight() + 2 * PAD};
    // The texts and pictures are children, but the strip is drawn on `details` itself, so both
    // must be cleared before another person is shown.
    details->removeChildren();
    details->clearDrawing();
    details->drawRect(strip, {.fill = NIGHT});
    const auto person = Person::GetPersonbyPersonID(personSelected);
    // If the player knows nobody, just the empty strip remains.
    if (!person) return;
    put(*details, printedLine(person->name(), nameFont, strip.width - TITLE_MARGIN), left + PAD,
        strip.y + PAD)
        ->setShadows({TITLE_SHADOW});
    const Rect square{left + PAD, strip.bottom() + PAD, 0.4 * panelHeight, 0.4 * panelHeight};
    putPicture(*details, personSelected, square);
    const double top = square.bottom() + PAD;
    // The description gets the height that is left. With a panel height of 400, a frame of 10 and
    // a line height of 24, the strip ends at 50, the picture at 218, and the text has 400 - 10 - 8
    // - 226 = 156.
    const Rect box{left + PAD, top, strip.width - 2 * PAD, panelHeight - frameThickness() - PAD - top};
    details->addChild(pagesIn(box, person->descriptionID, person->textEntityDescription));
    LuaScriptUtility::revealLinks(person->textEntityDescription);
}
