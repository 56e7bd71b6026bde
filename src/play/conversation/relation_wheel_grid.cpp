// The second view of the relation wheel: a grid of all people whom the player knows. A click on a person
// leads back to the wheel, with this person in the middle.
#include "analytics/analytic_data.h"
#include "case/model/person.h"
#include "case/state/entity_unlock.h"
#include "platform/timer.h"
#include "play/conversation/relation_wheel.h"
#include "play/conversation/texts.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/hover_card.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

Ref<Display> cellOf(const Person& person, double width, double height) {
    auto cell = make<Display>();
    cell->name = "person_" + person.personID;
    const Rect box{0, 0, width, height};
    cell->drawRect(box, {.fill = int(theme().entityListBodyColour),
                         .opacity = theme().entityListBodyOpacity,
                         .line = int(theme().entityListBorderColour),
                         .lineOpacity = theme().entityListBorderOpacity});
    auto label = printedLine(person.shownName(),
                             font(TextLibrary::SMALL, EntityKinds::inkOf(TextEntity::PERSON)), width - 8);
    putInMiddle(*cell, label, {0, 5, width, 0})->mouseEnabled = true;
    showCardOnHover(label, TextEntity::PERSON, person.personID, {.width = 200});
    showCursorOver(label, "person");
    return cell;
}

// Adds the pictures of `people` to their cells in the grid. `place` is the number of the first person's cell,
// counted from 0.
void addPictures(ScrolledList* grid, size_t place, const std::vector<Text>& people) {
    for (const Text& personID : people) {
        Display& cell = *grid->content->children().at(place++);
        const Rect box = cell.measured();
        const double side = std::floor(std::min(box.height / 1.5, box.width - 8));
        const Text path = EntityKinds::pictureOrStandInOf(TextEntity::PERSON, personID);
        putInMiddle(cell, make<ServerPicture>(path, side, side, ServerPicture::Meanwhile::nothing), box);
    }
}

} // namespace

void RelationWheel::showGrid(bool isShown) {
    isPersonGridOn = isShown;
    draw();
}

void RelationWheel::personGrid() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Relations_Screen_View_Person_Grid_Screen_for_Person,
                  hostCharacter, "RELgrid");
    newPanel({theme().tutorialBackgroundImage, 0x666666});
    panel->name = "personGrid";
    const double border = theme().borderWidth;
    auto title = printed(TextIDs::getText(TextIDs::PersonGrid),
                         font(TextLibrary::XLARGE, EntityKinds::inkOf(TextEntity::PERSON)));
    const double top = bottomOf(put(*panel, title, 5 + border, border)) + 4;
    panel->addCloseButton({this, &RelationWheel::showGrid, false});

    // Show four people in each row, in the middle of the panel.
    const double cellWidth = columnWidth(), cellHeight = std::round(area.height / 3);
    auto grid =
        make<ScrolledList>(4 * cellWidth + Scrollbar::SCROLLBAR_WIDTH + 2, area.height - top - border);
    put(*panel, grid, std::round(cellWidth / 2), top);
    grid->followWheel(panel);
    grid->wheelStep = 30;
    std::multimap<Text, const Person*> byName;
    for (const auto& person : Person::personDict)
        if (isKnown(TextEntity::PERSON, person->personID)) byName.emplace(person->name(), person.get());
    // Load only the pictures of the first rows now, and the others a moment later: there may be hundreds.
    constexpr size_t IN_VIEW = 12;
    std::vector<Text> first, rest;
    for (const auto& [baseName, person] : byName) {
        (first.size() < IN_VIEW ? first : rest).push_back(person->personID);
        auto cell = cellOf(*person, cellWidth, cellHeight);
        cell->on("click", {this, &RelationWheel::refreshWheel, person->personID});
        grid->addTile(cell, cellWidth, cellHeight);
    }
    addPictures(grid.get(), 0, first);
    if (!rest.empty()) after(50, {&addPictures, grid.get(), IN_VIEW, rest});
}

void RelationWheel::refreshWheel(const Text& personID) {
    defaultGrid = isPersonGridOn = false;
    previousSelections.push(TextEntity::PERSON, personID);
    changeHost(personID);
}
