/*
 * Lays out a window with a title, a close button, a row of action buttons and the room left for
 * the fields. Each change of size removes everything and builds it again from the stored title and
 * actions, so `build` stores them first.
 */
#include "ui/store/form.h"

#include "platform/stage.h"
#include "ui/controls/store_ui.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;

namespace {

constexpr int FIRST_BUTTON = 10; // `tabIndex` of the first button, higher than that of all inputs

void putInTabOrder(Button& button, int tabIndex) {
    button.tabEnabled = true;
    button.tabIndex = tabIndex;
}

} // namespace

void Form::build(double width, double height, const TextID& formTitle,
                 const std::vector<Action>& formActions) {
    title = formTitle;
    actions = formActions;
    MarketPlaceModuleResize(width, height);
    on("addedToStage", {this, &Form::listenForEnter});
}

void Form::MarketPlaceModuleResize(double width, double height) {
    removeChildren();
    clearDrawing();
    drawWindow(Ref<Display>(this), width, height, TextIDs::getText(title));
    // The close button comes last in the tab order: with two actions, they get 10 and 11, and it
    // gets 12.
    putInTabOrder(*addCloseButton(*this, width, {this, &Form::closeScreen}),
                  FIRST_BUTTON + int(actions.size()));
    // Must run before `addFields`, because it works out `room`, the space between the title bar
    // and the buttons.
    addButtons(width, height);
    addFields();
}

void Form::addButtons(double width, double height) {
    const double buttonWidth = std::round(0.22 * width),
                 buttonHeight = std::max(30.0, std::round(0.12 * height));
    const double edge = std::round(0.035 * height), top = height - edge - buttonHeight;
    int number = 0;
    for (const Action& action : actions) {
        // Spaces the centres of the buttons evenly. With a width of 600 and two actions, the
        // buttons are 132 wide, their centres are at 200 and 400, and `x` is 134 and 334.
        const double x = std::round(width * (number + 1) / double(actions.size() + 1) - buttonWidth / 2);
        auto button = addButton(*this, action.label, {x, top, buttonWidth, buttonHeight}, action.onClick);
        putInTabOrder(*button, FIRST_BUTTON + number++);
    }
    const double roomTop = WINDOW_BAR + std::round(0.04 * height);
    room = {std::round(0.1 * width), roomTop, std::round(0.8 * width), top - edge - roomTop};
}

void Form::listenForEnter() { Button::setEnterDefault(Ref<Display>(this), {this, &Form::pressEnter}); }

// Presses the first button. Does nothing while the player waits for an answer of the server, because the
// button can't be clicked then either.
void Form::pressEnter() {
    // Needs at least one action, because `front` of an empty vector is undefined.
    if (!ModalRequest::isUnderWay()) actions.front().onClick();
}
