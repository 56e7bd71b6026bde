/*
 * Plays a chase as a walk from space to space, shown as a map, a history line and a panel with the
 * current space's text and choices. A chase opens only if its course has a starting space with a
 * description. After that, currentSpace is the state that moves the chase on: a clicked choice
 * replaces it and calls bounds, which removes the panels and builds them all again. Giving up, the
 * close button and the button shown when no choice is available all lead to closeScreen.
 */
#include "play/chase/action_sequence_dynamic.h"

#include "case/talk/choice.h"
#include "core/report.h"
#include "play/chase/chase_displays.h"
#include "play/chase/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/map/moves.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/framed_panel.h"
#include "sleuths/model/sleuth.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/scrolled_list.h"
#include "ui/services/paged_text_control.h"

using namespace PlayUI;

namespace {

constexpr double GAP = 10;

Ref<FramedPanel> panelOf(double width, double height) {
    return make<FramedPanel>(std::round(width), std::round(height), Ground{theme().chapterBackgroundImage});
}

// Returns whether the sleuth meets a requirement of a choice. A requirement for rapport, which is how well
// the sleuth gets on with a person, is never met, because the sleuth talks to nobody in a chase.
bool isMet(const ChoiceRequirement& needed) {
    return ChoiceRequirement::checkRequirement(needed.requirementID, needed.type, needed.value);
}

// Choices of other types get no button. This matters to choiceClicked, which treats whatever isn't
// GIVEUP as a move.
bool canBeDone(const SpaceChoice& choice) {
    return choice.type == SpaceChoice::MOVE || choice.type == SpaceChoice::GIVEUP;
}

Ref<Button> choiceButton(const Text& words, unsigned textSize, double width, double height,
                         const Callback& onClick) {
    ButtonData data =
        pictureButtonData(theme().conversationButton, theme().conversationButton, width, onClick);
    data.ButtonSizeHeight = height;
    data.ButtonText = words;
    data.ButtonTextSize = textSize;
    data.setRGB_Hex(ANSWER_INK);
    return make<Button>(data, true);
}

Ref<Display> mapPanel(double width, double height) {
    auto panel = panelOf(width, height);
    const double inset = 2 * frameThickness();
    // The map takes 95 % of the panel or the room inside the frame, whichever is smaller. With a
    // panel 400 wide and a frame 15 thick, that is min(380, 370) = 370. Truncating instead of
    // rounding keeps the map from growing past this limit.
    putInMiddle(*panel,
                make<MiniMapDisplay>(std::trunc(std::min(0.95 * width, width - inset)),
                                     std::trunc(std::min(0.95 * height, height - inset)),
                                     Moves::mapOf(Moves::here())),
                panel->measured());
    return panel;
}

Ref<Display> historyPanel(double width, double height) {
    auto panel = panelOf(width, height);
    // Global::sleuthToPlayAs has to be set before the screen is drawn, because the portrait and
    // the name come from it.
    const SleuthInstance& sleuth = *Global::sleuthToPlayAs;
    const Text portrait = Sleuth::getSleuthPortrait(Sleuth::getSleuthByID(sleuth.sleuthId));
    auto line = make<ChaseHistoryDisplay>(std::min(0.95 * width, width - 2 * frameThickness()),
                                          std::round(0.3 * height), portrait, sleuth.sleuthName, true);
    putInMiddle(*panel, line, {0, GAP, width, 0});
    return panel;
}

} // namespace

void ActionSequenceDynamic::open(const Ref<ActionSequence>& sequence) {
    guarded("Screen.ActionSequenceDynamic", "open", [&] {
        const auto start =
            sequence->course ? Space::getSpaceByID(sequence->course->startingSpaceID) : nullptr;
        // Three causes lead here, and the message names the one that applies: the sequence has no
        // course, the course's starting space can't be found, or that space has no description.
        if (!start || start->descriptionsArray.empty())
            throw Error("The chase \"" + sequence->internalName.str() + "\" has no " +
                        (start              ? "description."
                         : sequence->course ? "starting space."
                                            : "course."));
        Global::mainScreenDynamic->addNewSubDisplayToOverlay(make<ActionSequenceDynamic>(start));
    });
}

void ActionSequenceDynamic::bounds(double width, double height) {
    // The size is kept because choiceClicked redraws the screen with it, and addChoices picks the
    // text size by it.
    sizeWidth = width;
    sizeHeight = height;
    const auto& screen = Global::mainScreenDynamic;
    removeChildren();
    addChild(dimLayer(width, height, 0.4));

    // Both columns end at the same height. On a screen 800 high, top is 40, the map is 440 high
    // and ends at 480, and the history begins at 490 and is 270 high, so it ends at 760. The
    // action panel is 720 high and also ends at 40 + 720 = 760.
    const double x = screen->getBorderPlusMainButtonWidth() + 15, top = std::round(0.05 * height);
    auto map = put(*this, mapPanel(0.3 * width, 0.55 * height), x, top);
    put(*this, historyPanel(0.3 * width, 0.35 * height - GAP), x, bottomOf(map) + GAP);
    put(*this, actionPanel(std::round(0.5 * width), std::round(0.9 * height)), rightOf(map) + GAP, top);
}

void ActionSequenceDynamic::entered() {
    switchMenusOff();
    Global::mainScreenDynamic->mainOverlay->unfinishedQuiz = {};
    // Close the panel at the lower edge of the screen, but not if a script has opened it for the player to
    // read. In that case the panel has another name, "lockedContextualControl", so this call doesn't find it.
    Global::mainScreenDynamic->removeThisObjectFromMainOrOverlay(nullptr, "contextualControl");
}

Ref<Display> ActionSequenceDynamic::actionPanel(double width, double height) {
    auto panel = panelOf(width, height);
    const Rect box{std::round(0.05 * width), 2 * GAP, std::round(0.9 * width), std::round(0.45 * height)};
    auto description = put(*panel, make<Display>(), 0, 0);
    description->drawRoundRect(box, 5, {.fill = 0, .opacity = 0.4});
    const auto& texts = currentSpace->descriptionsArray;
    // Only the starting space is checked for a description when the chase opens. A space reached
    // later may have none, and then the box stays empty.
    if (!texts.empty())
        put(*description,
            make<PagedTextControl>(texts.front(), storyText(texts.front()), std::round(0.9 * box.width),
                                   std::round(0.9 * box.height)),
            std::round(box.x + 0.05 * box.width), std::round(box.y + 0.05 * box.height));
    const double top = box.bottom() + 2 * GAP;
    // The list is as high as the description box, unless the panel's lower frame comes first. In a
    // panel 400 high with a frame of 15, the box ends at 200 and top is 220, so the list gets
    // min(180, 155) = 155.
    addChoices(*panel, {box.x, top, box.width, std::min(box.height, height - frameThickness() - GAP - top)});
    put(*panel, closeButton({this, &ActionSequenceDynamic::closeScreen}),
        width - UIThemeController::CloseButtonSize, 0);
    return panel;
}

void ActionSequenceDynamic::addChoices(Display& panel, const Rect& area) {
    auto list = put(panel, make<ScrolledList>(area.width, area.height, ScrolledList::Direction::down, GAP),
                    area.x, area.y);
    list->bar->followWheel(&panel);
    const double width = std::min(std::round(0.95 * area.width), list->rowWidth());
    // Three choices fit without scrolling. In an area 300 high, a button is 84 high, so three of
    // them with two gaps of 10 take 272, while four would need 366.
    const double height = std::round(0.28 * area.height);
    for (const auto& spaceChoice : SpaceChoice::spaceChoiceDict) {
        const auto choice = Choice::getChoiceByID(spaceChoice->choiceID);
        // The test for a missing choice must come before its requirements are read. A choice
        // without requirements is offered, since all_of is true for an empty list.
        if (spaceChoice->spaceID != currentSpace->spaceID || !choice || !canBeDone(*spaceChoice) ||
            !std::ranges::all_of(choice->requirements, isMet))
            continue;
        const Text words = storyText(choice->descriptionID);
        // A narrow or low screen gives all choices the smaller text. On a screen of 1600 by 900
        // the words decide: a length of 100 still gets the large text, 101 doesn't.
        const bool isTight = sizeWidth < 1500 || sizeHeight < 500 || unitLength(words) > 100;
        auto button = choiceButton(words, isTight ? TextLibrary::NORMAL : TextLibrary::LARGE, width, height,
                                   {this, &ActionSequenceDynamic::choiceClicked, spaceChoice});
        button->name = choice->ID;
        // Centres the button, but moves it left if it would reach past the row. With an area 400
        // wide, rows of 385 and a button of 380, the centre would be x = 10, but the limit is 5.
        button->setX(std::min(std::round((area.width - width) / 2), list->rowWidth() - width));
        list->addRow(button);
    }
    // With no row in the list, the player gets a single button in its place that leaves the chase.
    if (!list->content->children().empty()) return;
    const Text leave = TextIDs::getText(TextIDs::LeaveThisPlaceThereBeNoChasesHere);
    putInMiddle(panel,
                choiceButton(leave, TextLibrary::LARGE, width / 2, height,
                             {this, &ActionSequenceDynamic::closeScreen}),
                area);
}

void ActionSequenceDynamic::choiceClicked(const Ref<SpaceChoice>& spaceChoice) {
    if (spaceChoice->type == SpaceChoice::GIVEUP) return closeScreen();
    // The choice is known to exist, because addChoices makes buttons only for choices that it has
    // found. Only the first result counts.
    const auto& results = Choice::getChoiceByID(spaceChoice->choiceID)->results;
    const auto next = results.empty() ? nullptr : Space::getSpaceByID(results.front().resultID);
    // A choice without results, or one whose result names no known space, sends the player back to
    // the start of the chase.
    currentSpace = next ? next : startingSpace;
    bounds(sizeWidth, sizeHeight);
}

void ActionSequenceDynamic::closeScreen() { Global::mainScreenDynamic->removeSubDisplayOfOverlay(); }
