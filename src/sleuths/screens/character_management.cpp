/*
 * Draws a window with a sleuth's portrait, attributes and delete button, and runs the deletion as
 * a question, a request and an answer. build() must come first, because it stores the sleuth that
 * the later steps read. A resize only stores the new size and runs createInterface() again. The
 * question stays open while the request runs: a refusal closes it and shows the reason, and a
 * success removes the local record and tells the screen or the portrait row.
 */
#include "sleuths/screens/character_management.h"

#include "core/report.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/attribute_display.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

constexpr double LEAST_BUTTON = 36;

} // namespace

void CharacterManagement::build(double width, double height, const Ref<Sleuth>& shownSleuth) {
    sleuth = shownSleuth;
    MarketPlaceModuleResize(width, height);
}

void CharacterManagement::MarketPlaceModuleResize(double width, double height) {
    sizeWidth = width;
    sizeHeight = height;
    guarded("UI.CharacterManagement", "createInterface", [&] { createInterface(); });
}

void CharacterManagement::createInterface() {
    constexpr double LEAST_CELL = 180, MOST_HEIGHT = 340;
    const double width = std::round(0.75 * sizeWidth),
                 height = std::min(MOST_HEIGHT, std::round(0.7 * sizeHeight));
    const double gap = std::round(0.05 * height);
    draw({.width = width,
          .height = height,
          .title = sleuth->sleuthName,
          .dim = 0.7,
          .over = Point{sizeWidth, sizeHeight},
          .top = 0.1 * sizeHeight});

    const double buttonHeight = std::max(LEAST_BUTTON, std::round(0.1 * height));
    // The portrait is a square limited by width or by height. The height limit subtracts what
    // shares its column: the title bar, a gap above and below, the button and the 5 between
    // portrait and button. With a height of 340, the gap is 17 and the button 36, which leaves 265
    // less the bar.
    const double side = std::round(std::min(0.25 * width, height - BAR_HEIGHT - 2 * gap - buttonHeight - 5));
    auto portrait = put(*panel, make<SleuthProfileSprite>(sleuth, side), gap, BAR_HEIGHT + gap);
    put(*panel,
        dialogButton(TextIDs::DeleteCharacter, side, buttonHeight,
                     {this, &CharacterManagement::promptDeleteSleuth}),
        gap, bottomOf(portrait) + 5);

    const double x = rightOf(portrait) + gap;
    // Wins over LEAST_CELL only in windows wider than about 857, because 0.35 * 0.6 is 0.21 and
    // 180 / 0.21 is 857.
    const double cell = std::max(LEAST_CELL, std::round(0.35 * 0.6 * width));
    put(*panel, attributeGrid(attributesOf(sleuth->sleuthID), {.columns = 2, .width = cell, .height = 30}), x,
        portrait->y());
}

void CharacterManagement::promptDeleteSleuth() {
    const double width = std::round(0.5 * sizeWidth), height = std::round(0.4 * sizeHeight);
    auto question = make<StoreWindow>(Options{.width = width,
                                              .height = height,
                                              .title = TextIDs::getText(TextIDs::Confirm),
                                              .hasCloseButton = false,
                                              .layerCloses = false,
                                              .dim = 0.7,
                                              .over = Point{sizeWidth, sizeHeight}});
    question->name = "promptOpacity";
    addChild(question);
    Display& box = *question->panel;
    // The buttons lie 10 to either side of the middle. At a width of 500 they are 150 wide and
    // cover 90 to 240 and 260 to 410.
    const double buttonWidth = 0.3 * width, buttonHeight = std::max(LEAST_BUTTON, 0.2 * height),
                 y = height - buttonHeight - 12;
    putInMiddle(
        box,
        printed(TextIDs::getText(TextIDs::AreYouSureYouWantToDelete), white(TextLibrary::NORMAL), width - 20),
        {0, BAR_HEIGHT, width, y - BAR_HEIGHT});
    addButton(box, TextIDs::Accept, {width / 2 - 10 - buttonWidth, y, buttonWidth, buttonHeight},
              {this, &CharacterManagement::confirmDeleteSleuth});
    addButton(box, TextIDs::Cancel, {width / 2 + 10, y, buttonWidth, buttonHeight},
              {this, &CharacterManagement::cancelDeleteSleuth})
        ->closesWindow = true;
}

// The answer can come after the player has closed this window, and deletionAnswered() still reads
// its members then. That is why the callback takes hold(this) and not the plain pointer.
void CharacterManagement::confirmDeleteSleuth() {
    deleteSleuth(sleuth->sleuthID, {hold(this), &CharacterManagement::deletionAnswered});
}

// `refusal` is null if the deletion succeeded.
void CharacterManagement::deletionAnswered(Answer* refusal) {
    if (refusal) {
        cancelDeleteSleuth();
        return createMessageBox(*this, sizeWidth, sizeHeight,
                                FormMessage::reasonOf(*refusal, TextIDs::Failed));
    }
    // Remove the record before anyone is told, so that a redraw no longer finds the sleuth in the
    // dictionary.
    Sleuth::SleuthDictionary.remove(sleuth->sleuthID);
    if (hasLeft())
        CharactersRow::showChanges();
    else
        send("sleuthDeleted");
}
