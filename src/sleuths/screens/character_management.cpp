#include "sleuths/screens/character_management.h"

#include "core/report.h"
#include "hub/store_look.h"
#include "sleuths/screens/attribute_display.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/sleuth_look.h"

using namespace StoreLook;
using namespace SleuthLook;

namespace {

constexpr double BAR = WINDOW_BAR, LEAST_BUTTON = 36;

Ref<Display> window(double width, double height, const Text& title) {
    auto box = make<Display>();
    drawWindow(box, width, height, title);
    return box;
}

} // namespace

void CharacterManagement::build(double width, double height, const Ref<Sleuth>& shownSleuth) {
    sizeWidth = width;
    sizeHeight = height;
    sleuth = shownSleuth;
    guarded("UI.CharacterManagement", "createInterface", [&] { createInterface(); });
}

void CharacterManagement::createInterface() {
    constexpr double LEAST_CELL = 180, MOST_HEIGHT = 340;
    const Call closeScreen{this, &Display::removeFromParent};
    put(*this, dimLayer(sizeWidth, sizeHeight, 0.7), 0, 0)->on("click", closeScreen);
    const double width = std::round(0.75 * sizeWidth),
                 height = std::min(MOST_HEIGHT, std::round(0.7 * sizeHeight));
    const double gap = std::round(0.05 * height);
    auto box =
        putInMiddle(*this, window(width, height, sleuth->sleuthName), {0, 0.1 * sizeHeight, sizeWidth, 0});
    addX(*box, width, closeScreen);

    const double buttonHeight = std::max(LEAST_BUTTON, std::round(0.1 * height));
    const double side = std::round(std::min(0.25 * width, height - BAR - 2 * gap - buttonHeight - 5));
    auto portrait = put(*box, make<SleuthProfileSprite>(sleuth, side), gap, BAR + gap);
    put(*box,
        dialogButton(TextIDs::DeleteCharacter, side, buttonHeight,
                     {this, &CharacterManagement::promptDeleteSleuth}),
        gap, bottomOf(portrait) + 5);

    const double x = rightOf(portrait) + gap;
    const double cell = std::max(LEAST_CELL, std::round(0.35 * 0.6 * width));
    put(*box, attributeGrid(attributesOf(sleuth->sleuthID), {.columns = 2, .width = cell, .height = 30}), x,
        portrait->y());
}

void CharacterManagement::promptDeleteSleuth() {
    auto layer = put(*this, dimLayer(sizeWidth, sizeHeight, 0.7), 0, 0);
    layer->name = "promptOpacity";
    const double width = std::round(0.5 * sizeWidth), height = std::round(0.4 * sizeHeight);
    auto box = putInMiddle(*layer, window(width, height, TextIDs::getText(TextIDs::Confirm)),
                           {0, 0, sizeWidth, sizeHeight});
    const double across = 0.3 * width, down = std::max(LEAST_BUTTON, 0.2 * height), y = height - down - 12;
    putInMiddle(
        *box,
        printed(TextIDs::getText(TextIDs::AreYouSureYouWantToDelete), white(TextLibrary::NORMAL), width - 20),
        {0, BAR, width, y - BAR});
    put(*box, dialogButton(TextIDs::Accept, across, down, {this, &CharacterManagement::confirmDeleteSleuth}),
        width / 2 - 10 - across, y);
    put(*box, dialogButton(TextIDs::Cancel, across, down, {this, &CharacterManagement::cancelDeleteSleuth}),
        width / 2 + 10, y);
}

void CharacterManagement::confirmDeleteSleuth() {
    deleteSleuth(sleuth->sleuthID, {hold(this), &CharacterManagement::deletionAnswered});
}

void CharacterManagement::deletionAnswered(Answer& answer) {
    if (answer.result() != 1) {
        cancelDeleteSleuth();
        return createMessageBox(*this, sizeWidth, sizeHeight, refusalIn(answer));
    }
    Sleuth::SleuthDictionary.remove(sleuth->sleuthID);
    if (hasLeft())
        CharactersRow::showChanges();
    else
        send("sleuthDeleted");
}
