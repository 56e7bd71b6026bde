/*
 * Requests each reward that isn't yet noted as given, and draws the ending with the pictures of
 * all rewards. `build` sends the calls and stores the result's id but draws nothing; `bounds` does
 * the drawing, so it has to come after `build`. Both read `CaseRewards::caseRewardDictionary` and
 * don't wait for each other: a reward is shown whether or not its call has been answered.
 * `quiz.rewardsGiven` carries the state from one opening of the screen to the next, until the
 * button clears it and leaves the story.
 */
#include "play/solve/case_reward_screen.h"

#include "case/model/current_case.h"
#include "case/state/case_result.h"
#include "core/global.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "platform/stage.h"
#include "play/solve/texts.h"
#include "play/ui/framed_panel.h"
#include "play/ui/texts.h"
#include "play/upper_layers.h"
#include "script/switches.h"
#include "sleuths/model/furnishing_calls.h"
#include "sleuths/ui/hover_box.h"
#include "sleuths/ui/sleuth_information_tool_tip.h"
#include "text/common_texts.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;
using Switches::quiz;

namespace {

constexpr double SPACING = 10;

// The picture of one reward. When the player points at it, its name and description appear.
class CaseReward : public Display {
public:
    void build(double width, double height, const CaseRewards& reward, double widthOfTip) {
        name = "reward";
        rewardName = storyText(reward.rewardNameID);
        rewardDetails = storyText(reward.descriptionID);
        tipWidth = widthOfTip;
        mouseChildren = false;
        // The picture takes 99% of each side, so this black ground stays visible as a thin edge
        // around it.
        drawRect({0, 0, width, height}, {.fill = 0});
        putInMiddle(*this, make<ServerPicture>(reward.graphicString, 0.99 * width, 0.99 * height),
                    {0, 0, width, height});
        on(Fingertip::hoverEvent(), {this, &CaseReward::showTip});
    }

private:
    void showTip() {
        HoverBox::show(Ref<Display>(this),
                       make<SleuthInformationToolTip>(tipWidth, rewardName, rewardDetails, true));
    }

    Text rewardName, rewardDetails;
    double tipWidth = 0;
};

// Remembers that the server has given the player a reward. If this screen opens again, it doesn't ask for the
// reward a second time.
void noteAsGiven(const ThisPlay& play, const Text& furnishingID) {
    // The answer can arrive after the play has ended. `play` was captured when the call was sent,
    // so a late answer leaves `quiz` untouched.
    if (!play.isOver()) quiz.rewardsGiven.add(furnishingID);
}

} // namespace

void CaseRewardScreen::build(const Text& resultID) {
    name = NAME;
    caseResultID = resultID;
    // This is a copy, so ids that `noteAsGiven` adds later don't change what the loop skips. An id
    // is noted only once its callback runs; until then, building the screen again would request
    // that reward again.
    const std::vector<Text> given = quiz.rewardsGiven;
    for (const auto& reward : CaseRewards::caseRewardDictionary)
        if (const Text& id = reward->furnishingID; !std::ranges::count(given, id))
            make<CreateSleuthFurnishing>(id)->runServerCall({&noteAsGiven, ThisPlay(), id});
}

void CaseRewardScreen::bounds(double width, double height) {
    // Must be set before drawing, because `drawRewards` derives the width of the tips from it.
    screenWidth = width;
    guarded("UI.CaseRewardScreen", "bounds", [&] { draw(width, height); });
}

void CaseRewardScreen::draw(double width, double height) {
    removeChildren();
    const Callback toHub{this, &CaseRewardScreen::SleuthRewardOverlayClicked};
    const double wide = std::round(0.75 * width), high = std::round(0.75 * height);
    auto panel = make<FramedPanel>(wide, high, Ground{theme().chapterBackgroundImage});
    panel->showOver(*this, width, height, 0.5);
    panel->setShadows({PANEL_SHADOW});

    // Prints one centred line at height `y` and returns its bottom edge, from which the next parts
    // are placed.
    auto line = [&](const Text& text, unsigned size, double y) {
        return bottomOf(
            putInMiddle(*panel, printedLine(text, font(size, IVORY), wide - 40), {0, y, wide, 0}));
    };
    // The result may not be found. The line then shows only the label, without a name.
    const auto ending = CaseResult::ResultDictionary.find(caseResultID);
    const double banner =
        line(TextIDs::getText(TextIDs::MysteryCompleted) + "!", TextLibrary::XLARGE, SPACING);
    line(Global::caseInPlay->CaseClass->Name, TextLibrary::LARGE, banner + 5);
    const double head =
        line(TextIDs::getText(TextIDs::Ending) + " " + (ending ? storyText(ending->ResultNameID) : ""),
             TextLibrary::NORMAL, banner + 60);

    const Text label = TextIDs::getText(TextIDs::BackToStore);
    // The button grows with its label: a label 200 wide gives 240, while one 90 wide gives 130 and
    // is raised to 150.
    const double needed = font(TextLibrary::LARGE, 0)->getTextBoundaries(label).width + 40;
    auto button = textButton(label, std::max(150.0, needed), 60, toHub, {}, TextLibrary::LARGE);
    button->closesWindow = true;
    putInMiddle(*panel, button, {0, high - 60 - SPACING - frameThickness(), wide, 0})->name = "backToStore";

    drawRewards(*panel,
                {std::round(0.1 * wide), head + SPACING, std::round(0.8 * wide), std::round(0.4 * high)});
}

void CaseRewardScreen::drawRewards(Display& panel, const Rect& place) {
    const Rect box{0, 0, place.width, place.height};
    auto strip = put(panel, make<Display>(), place.x, place.y);
    strip->drawRect(box, {.fill = 0, .opacity = 0.7, .line = 0xFFFFFF, .lineOpacity = 0.2});
    // Returning here also keeps the sum below from running with no rewards, where `all` would be
    // -25.
    if (CaseRewards::caseRewardDictionary.empty()) {
        const Text none =
            TextIDs::getText(TextIDs::Sorry) + ", " + TextIDs::getText(TextIDs::NoRewardsDialog) + ".";
        putInMiddle(*strip, printed(none, font(TextLibrary::NORMAL, IVORY)), box);
        return;
    }
    const double width = std::floor(0.3 * 0.99 * box.width), height = std::round(0.7 * box.height);
    // Put the rewards in the middle if they fit into the strip. Otherwise the player can scroll through them.
    constexpr double BETWEEN = 25;
    // There is no gap after the last picture. In a strip 1000 wide, a picture is 297 wide: three
    // need 941 and fit into the 980 available, but four need 1263 and have to scroll.
    const double all = double(CaseRewards::caseRewardDictionary.size()) * (width + BETWEEN) - BETWEEN;
    const double shown = std::min(all, box.width - 2 * SPACING);
    auto area = put(*strip, make<ScrolledList>(shown, box.height, ScrolledList::Direction::across, BETWEEN),
                    std::round((box.width - shown) / 2), 0);
    for (const auto& reward : CaseRewards::caseRewardDictionary) {
        auto tile = make<CaseReward>(width, height, *reward, screenWidth / 4.5);
        tile->setY(std::round((box.height - height) / 2));
        area->addRow(tile);
    }
}

void CaseRewardScreen::SleuthRewardOverlayClicked() {
    // Clear these only when the player leaves for good: with `rewardsGiven` empty, `build` would
    // request every reward again.
    quiz.ending = {};
    quiz.rewardsGiven = {};
    UpperLayers::leaveFinishedStory();
}
