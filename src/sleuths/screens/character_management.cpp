#include "sleuths/screens/character_management.h"

#include "core/report.h"
#include "hub/store_look.h"
#include "sleuths/screens/attribute_display.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/sleuth_look.h"

using namespace PlayLook;
using namespace SleuthLook;

namespace {

constexpr double LEAST_BAR = 33, LEAST_BUTTON = 36;

Ref<Display> boxWithBar(double width, double height, double barHeight) {
    auto box = make<Display>();
    box->drawRect({0, 0, width, height}, {.fill = HeaderButton::barButtonColor});
    box->drawRect({0, 0, width, barHeight}, {.fill = HeaderButton::uiTitleBar});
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
    constexpr double CLOSE = 25, LEAST_CELL = 180;
    const Call closeScreen{this, &Display::removeFromParent};
    put(*this, dimLayer(sizeWidth, sizeHeight, 0.7), 0, 0)->on("click", closeScreen);
    const double width = std::round(0.75 * sizeWidth), height = std::round(0.7 * sizeHeight);
    const double bar = std::max(LEAST_BAR, std::round(0.075 * height)), gap = std::round(0.05 * height);
    auto box = putInMiddle(*this, boxWithBar(width, height, bar), {0, 0.1 * sizeHeight, sizeWidth, 0});
    put(*box, signButton("X", CLOSE, closeScreen), width - (bar + CLOSE) / 2, (bar - CLOSE) / 2);

    const double buttonHeight = std::max(LEAST_BUTTON, std::round(0.1 * height));
    const double side = std::round(std::min(0.25 * width, height - bar - 2 * gap - buttonHeight - 5));
    auto portrait = put(*box, make<SleuthProfileSprite>(sleuth, side), gap, bar + gap);
    put(*box,
        wordButton(TextIDs::DeleteCharacter, side, buttonHeight,
                   {this, &CharacterManagement::promptDeleteSleuth}),
        gap, bottomOf(portrait) + 5);

    const double x = rightOf(portrait) + gap;
    auto large = font(TextLibrary::LARGE, HeaderButton::selectedButtonTextColor);
    auto names = put(*box, printedLine(sleuth->sleuthName, large, width - x - gap), x, portrait->y());
    const double cell = std::max(LEAST_CELL, std::round(0.35 * 0.6 * width));
    put(*box, attributeGrid(attributesOf(sleuth->sleuthID), {.columns = 2, .width = cell, .height = 30}),
        x + 5, bottomOf(names) + 15);
}

void CharacterManagement::promptDeleteSleuth() {
    auto layer = put(*this, dimLayer(sizeWidth, sizeHeight, 0.7), 0, 0);
    layer->name = "promptOpacity";
    const double width = std::round(0.5 * sizeWidth), height = std::round(0.4 * sizeHeight);
    const double bar = std::max(LEAST_BAR, std::round(0.15 * height));
    auto box = putInMiddle(*layer, boxWithBar(width, height, bar), {0, 0, sizeWidth, sizeHeight});
    StoreLook::printLine(box, TextIDs::getText(TextIDs::Confirm), {0, 0, width, bar});
    putInMiddle(
        *box,
        printed(TextIDs::getText(TextIDs::AreYouSureYouWantToDelete), white(TextLibrary::NORMAL), width - 20),
        {0, bar + 0.05 * height, width, 0});
    const double across = 0.3 * width, down = std::max(LEAST_BUTTON, 0.2 * height), y = height - down - 5;
    put(*box, wordButton(TextIDs::Accept, across, down, {this, &CharacterManagement::confirmDeleteSleuth}),
        width / 2 - 10 - across, y);
    put(*box, wordButton(TextIDs::Cancel, across, down, {this, &CharacterManagement::cancelDeleteSleuth}),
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
