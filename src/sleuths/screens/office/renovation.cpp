/*
 * Lays the renovation controls over a furnished room and turns clicks into changes of a
 * furnishing's placement. A click on a tile in the strip loads the picture; then a ghost of it
 * follows the pointer over a layer with the empty slots, until the next click ends the drag. A
 * click on a furnishing in the room opens a box of options instead. Placing and taking out both
 * end in furnishingChanged(), which brings the room, the owner and the strip up to date. While
 * `ghost` is set, a drag is running.
 */
#include "sleuths/screens/office/renovation.h"

#include "analytics/analytic_data.h"
#include "platform/stage.h"
#include "sleuths/screens/office/office_ui.h"
#include "sleuths/screens/office/positioning.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "ui/controls/scrollbar.h"

using namespace OfficeUI;
using namespace StoreUI;

namespace {

void showInTile(Display* tile, double side, const Ref<LoadedPicture>& picture) {
    putInMiddle(*tile, shrunkInto(picture, side, side), {0, 0, side, side});
    // The picture can arrive after fillStrip() has added the cover, and would then hide it.
    if (auto cover = tile->childNamed("inUse")) cover->moveToTop();
}

} // namespace

void Renovation::build(const Ref<FurnishedRoom>& shownRoom, double width, double height,
                       const Callback& onChange) {
    room = shownRoom;
    screenWidth = width;
    screenHeight = height;
    whenChanged = onChange;
    strip = put(*this, make<Display>(), 0, BAR_HEIGHT);
    strip->name = "strip";
    // The room must already know its area on the screen, because areaOnScreen is dereferenced
    // here. SleuthOffice therefore creates these controls in roomShown().
    strip->drawRect({0, 0, room->areaOnScreen->width, 0.15 * room->areaOnScreen->height},
                    {.fill = 0x999999, .opacity = 0.8});
    strip->setVisible(false);
    fillStrip();
    room->on("click", {this, &Renovation::openOptionBox});
}

// Callers write the placement before they call this, because fillStrip() decides by the placement
// which tiles get a cover and which can be clicked.
void Renovation::furnishingChanged(const Ref<Furnishing>& furnishing) {
    room->draw(furnishing);
    whenChanged(furnishing);
    fillStrip();
}

// --- the strip ---

void Renovation::sendStripAnalytics() {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Office_Screen_Remodel_Office_View_Memorablia_Inventory,
                  -1, "OFFinvtry");
}

void Renovation::showStrip(bool isShown) {
    strip->setVisible(isShown);
    sendStripAnalytics();
}

void Renovation::fillStrip() {
    strip->removeChildren();
    const Rect box = strip->measured();
    const double side = 0.9 * box.height;
    auto tiles = put(*strip, make<Display>(), 0, 0);
    double x = 0.05 * box.width;
    for (const auto& furnishing : room->owned) {
        auto tile = put(*tiles, make<Display>(), x, 0.05 * box.height);
        // In a strip 100 high, the tiles are 90 wide and start 120 apart, which leaves gaps of 30.
        x += 1.2 * box.height;
        tile->name = "tile " + furnishing->FurnishingID;
        tile->drawRect({0, 0, side, side}, {.fill = 0x666666});
        AsyncAssetLoader::fastLoadAsset(furnishing->ServerFileLocation, side, side,
                                        {&showInTile, tile, side});
        // A furnishing that is in a slot of this room gets a red cover and no click handler. One
        // without a placement can't be picked up either, because endDrag() writes into the
        // placement.
        if (room->slotOf(*furnishing)) {
            auto cover = put(*tile, make<Display>(), 0, 0);
            cover->name = "inUse";
            cover->drawRect({0, 0, side, side}, {.fill = 0xFF0000, .opacity = 0.4});
        } else if (placementOf(*furnishing)) {
            tile->on("click", {this, &Renovation::pickUp, furnishing});
        }
    }
    auto scrollbar = make<HorizontalScrollbar>(strip, tiles, 0, box.height, box.width, box.height);
    // After the loop, x is the place where the next tile would start, so it serves as the length
    // of the whole row.
    scrollbar->setTotal(x);
    scrollbar->followWheel(strip);
}

// --- moving a furnishing from the strip into a slot ---

void Renovation::pickUp(const Ref<Furnishing>& furnishing) {
    AsyncAssetLoader::fastLoadAsset(furnishing->ServerFileLocation, 0, 0,
                                    {this, &Renovation::beginDrag, furnishing});
}

void Renovation::beginDrag(const Ref<Furnishing>& furnishing, const Ref<LoadedPicture>& picture) {
    if (ghost) return; // an earlier click has already picked up a furnishing
    closeOptionBox();
    showStrip(false);
    // This layer covers the whole screen, so during the drag it gets the moves and clicks in place
    // of the room below.
    auto layer = put(*this, dimLayer(screenWidth, screenHeight, 0), 0, 0);
    layer->name = "drag";
    layer->on("move", {this, &Renovation::moveGhost});
    layer->on("click", {this, &Renovation::endDrag, furnishing});
    // Slots are measured in pixels of the room's picture. With the room's position and scale, the
    // marks lie exactly over them.
    auto slots = put(*layer, make<Display>(), room->x(), room->y());
    slots->setScale(room->scaleX());
    for (const auto& slot : room->emptySlots()) addEmptySlot(*slots, slot, picture->bitmap);
    ghost = put(*layer, shrunkInto(picture, 0.2 * screenWidth, 0.2 * screenHeight), 0, 0);
    ghost->name = "ghost";
    ghost->setOpacity(0.3);
    // Without this call, the ghost would stay in the corner until the pointer moves.
    moveGhost();
}

void Renovation::addEmptySlot(Display& slots, const Ref<Slot>& slot, const Ref<Bitmap>& pixels) {
    auto mark = put(slots, make<Display>(), slot->X, slot->Y);
    // The name carries the slot's id to endDrag(), which looks up the slot by the name of the
    // clicked display.
    mark->name = slot->SlotID;
    mark->drawRect({0, 0, double(slot->Width), double(slot->Height)}, {.fill = 0x0066FF, .opacity = 0.3});
    // Each slot gets a picture of its own from the shared bitmap, because a display can't be in
    // several places at once.
    auto picture = put(*mark, shrunkInto(make<Picture>(pixels), slot->Width, slot->Height), 0, 0);
    picture->setVisible(false);
    mark->on("enter", {this, &Renovation::preview, picture, true});
    mark->on("leave", {this, &Renovation::preview, picture, false});
}

void Renovation::moveGhost() {
    ghost->moveTo(pointer().x - ghost->width() / 2, pointer().y - ghost->height() / 2);
}

void Renovation::preview(const Ref<Display>& picture, bool isShown) {
    picture->setVisible(isShown);
    // The ghost can be gone already: endDrag() clears it before it removes the layer with the
    // marks.
    if (ghost) ghost->setVisible(!isShown);
}

void Renovation::endDrag(const Ref<Furnishing>& furnishing, Event& click) {
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Office_Screen_Remodel_Office_Place_Memorabilia_, -1,
                  "OFFmove");
    ghost = nullptr;
    removeChildNamed("drag");
    const auto slot = Slot::getSlotByID(click.target->name);
    // A click beside the slots only ends the drag. The placement stays as it was, and the strip
    // stays hidden.
    if (!slot) return;
    const auto placement = placementOf(*furnishing);
    placement->SlotID = slot->SlotID;
    // The furnishing starts in the slot's top left corner. Its scale isn't changed here.
    placement->X = slot->X;
    placement->Y = slot->Y;
    furnishingChanged(furnishing);
    showStrip(true);
}

// --- furnishings in the room ---

void Renovation::openOptionBox(PointerEvent& click) {
    const auto furnishing = Furnishing::getFurnishingByID(click.target->name);
    // Clicks on other parts of the room find no furnishing. While a furnishing is being
    // positioned, no options open either.
    if (!furnishing || childNamed("positioning")) return stage->forgetClick();
    closeOptionBox();
    sendAnalytics(AnalyticsConstants::Dellbrine_Case_Office_Screen_Remodel_Office_Remove_Memorabilia, -1,
                  "OFFremove");
    const double width = 0.15 * screenWidth, height = 0.15 * screenHeight;
    const Point at = click.in(*this);
    // The box opens to the other side of the pointer where it would leave the screen. With a width
    // of 1000 and a box of 150, a click at 900 puts it at 750.
    auto box = put(*this, make<Display>(), at.x + width > screenWidth ? at.x - width : at.x,
                   at.y + height > screenHeight ? at.y - height : at.y);
    box->name = "options";
    const std::pair<TextID, Callback> options[] = {
        {TextIDs::Remove, {this, &Renovation::takeOut, furnishing}},
        {TextIDs::Position, {this, &Renovation::position, furnishing}},
        {TextIDs::Cancel, {this, &Renovation::closeOptionBox}}};
    for (const auto& [word, onClick] : options)
        put(*box,
            flatButton(TextIDs::getText(word), TextLibrary::SMALL, width, height / 3, {.fill = 0x333333},
                       onClick),
            0, box->children().size() * height / 3);
}

void Renovation::takeOut(const Ref<Furnishing>& furnishing) {
    closeOptionBox();
    // The placement itself remains, so the furnishing can be picked up from the strip again.
    placementOf(*furnishing)->SlotID = "0";
    furnishingChanged(furnishing);
}

void Renovation::position(const Ref<Furnishing>& furnishing) {
    closeOptionBox();
    // Index 0 puts the frame below the strip. Positioning reports straight to the owner, without
    // fillStrip(), because a move within the slot doesn't change which tiles are covered.
    addChildAt(make<Positioning>(room, furnishing, screenWidth, screenHeight, whenChanged), 0);
}
