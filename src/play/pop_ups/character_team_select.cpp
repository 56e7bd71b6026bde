#include "play/pop_ups/character_team_select.h"

#include "core/global.h"
#include "core/report.h"
#include "play/pop_ups/texts.h"
#include "play/ui/framed_panel.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

constexpr double PADDING = 10;

} // namespace

void CharacterTeamSelect::open(int members) {
    guarded("Screen.CharacterTeamSelect", "build",
            [&] { Global::stage->addChild(make<CharacterTeamSelect>(members)); });
}

void CharacterTeamSelect::build(int members) {
    partySize = size_t(members);
    // Redraw the window for each new size of the stage. Otherwise its only button could end up outside a
    // smaller stage.
    Global::stage->on("resize", {this, &CharacterTeamSelect::draw});
    draw();
}

void CharacterTeamSelect::draw() {
    removeChildren();
    const Rect all{0, 0, Global::stage->stageWidth, Global::stage->stageHeight};
    const double width = std::round(0.7 * all.width), height = std::round(0.7 * all.height);
    const double header = std::round(0.15 * height);
    auto panel = make<FramedPanel>(width, height, Ground{theme().chapterBackgroundImage});
    panel->showOver(*this, all.width, all.height, 0.6);

    auto title = printed(TextIDs::filled(TextIDs::ChooseParty, {{"count", textOf(int(partySize))}}),
                         font(TextLibrary::LARGE, IVORY));
    putInMiddle(*panel, title, {0, frameThickness(), width, header});

    chooseButton = textButton(TextIDs::getText(TextIDs::Confirm), 0.2 * width, 0.1 * height,
                              {this, &CharacterTeamSelect::confirmed});
    putInMiddle(*panel, chooseButton, {0, panel->contentArea().bottom() - 0.1 * height, width, 0});
    chooseButton->name = "chooseButton";
    if (sleuthsChosen.size() < partySize) chooseButton->disableButton();

    // Make the portraits of a large party smaller, so that all of them fit into the window.
    const Rect room{PADDING, header + PADDING, width - 2 * PADDING, chooseButton->y() - header - 2 * PADDING};
    auto block = portraits(std::round(0.12 * width));
    block->setScale(std::min({1.0, room.width / block->width(), room.height / block->measured().bottom()}));
    putInMiddle(*panel, block, {room.x, room.y, room.width, 0});
}

// Returns the portraits of the party, four in the first row and all others in the second.
Ref<Display> CharacterTeamSelect::portraits(double side) {
    constexpr size_t FIRST_ROW = 4;
    const double line = font(TextLibrary::SMALL, IVORY)->lineHeight();
    const auto& party = Global::getGameSleuths();
    auto block = make<Display>();
    double y = line;
    for (size_t i = 0; i < party.size(); ++i) {
        if (i == FIRST_ROW) y = std::max(y + side + 2 * line + PADDING, block->measured().bottom() + PADDING);
        const size_t column = i < FIRST_ROW ? i : i - FIRST_ROW;
        put(*block, portrait(*party[i], side), double(column) * (side + 3 * PADDING), y);
    }
    return block;
}

Ref<Display> CharacterTeamSelect::portrait(const SleuthInstance& member, double side) {
    auto tile = make<Display>();
    auto square = put(*tile, make<Display>(), 0, 0);
    square->name = member.sleuthName;
    square->mouseChildren = false;
    square->drawRect({0, 0, side, side}, {.fill = 0});
    if (auto sleuth = Sleuth::getSleuthByID(member.sleuthId))
        square->addChild(make<ServerPicture>(Sleuth::getSleuthPortrait(sleuth), side, side,
                                             ServerPicture::Meanwhile::nothing));
    const bool isPicked = std::ranges::count(sleuthsChosen, member.sleuthId) > 0;
    if (isPicked)
        put(*square, make<Display>(), 0, 0)->drawRect({0, 0, side, side}, {.line = 0xFF0000, .lineWidth = 5});
    square->on("click", {this, &CharacterTeamSelect::pick, member.sleuthId, !isPicked});
    putInMiddle(*tile, printed(member.sleuthName, font(TextLibrary::NORMAL, IVORY), side),
                {0, side + 5, side, 0});
    return tile;
}

void CharacterTeamSelect::pick(const Text& sleuthID, bool joins) {
    if (joins && sleuthsChosen.size() == partySize) return;
    joins ? sleuthsChosen.push_back(sleuthID) : void(std::erase(sleuthsChosen, sleuthID));
    draw();
}

// Locks the sleuths who weren't picked. A sleuth who was locked before stays locked, even if picked. If the
// played sleuth is locked now, the player continues as the first unlocked sleuth, if there is one.
void CharacterTeamSelect::confirmed() {
    if (sleuthsChosen.size() < partySize) return;
    for (const auto& member : Global::getGameSleuths()) {
        if (std::ranges::count(sleuthsChosen, member->sleuthId) > 0) continue;
        member->isUnlocked = false;
        make<SvrSleuthInstanceUpdate>(*member)->runServerCall();
    }
    const auto next = SleuthInstance::party.first(&SleuthInstance::isUnlocked, 1);
    if (!Global::sleuthToPlayAs->isUnlocked && next) Global::swapGameSleuths(*next);
    removeFromParent();
}
