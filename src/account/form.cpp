/*
 * Lays out a panel with a title, a close button and a row of action buttons, and leaves the space
 * between title and buttons in `room` for the caller's content. The first action also belongs to
 * the Enter key, so `actions` must not be empty.
 */
#include "account/form.h"

#include "hub/store_look.h"

using namespace StoreLook;

namespace {

constexpr int FIRST_BUTTON = 10; // in the order of the Tab key: behind the inputs

void addInTabOrder(Display& form, const Ref<Button>& button, int tabIndex) {
    button->tabEnabled = true;
    button->tabIndex = tabIndex;
    form.addChild(button);
}

} // namespace

void Form::build(double width, double height, const TextID& title, const std::vector<Action>& actions) {
    constexpr double X_SIZE = HeaderButton::pageButtonSize, BESIDE = X_SIZE + MARGIN;
    const Ref<Display> form(this);
    drawTitledPanel(form, {0, 0, width, height});
    printLine(form, TextIDs::getText(title), {BESIDE, 0, width - 2 * BESIDE, TITLE_HEIGHT});
    auto x = pageButton("X", {this, &Form::closeScreen});
    x->moveTo(width - X_SIZE - 3, (TITLE_HEIGHT - X_SIZE) / 2);
    // The close button comes last in the tab order: with two actions, they get 10 and 11, and it
    // gets 12.
    addInTabOrder(*this, x, FIRST_BUTTON + int(actions.size()));
    addButtons(width, height, actions);
    enterAction = actions.front().onClick;
    on("addedToStage", {this, &Form::armEnter});
}

void Form::addButtons(double width, double height, const std::vector<Action>& actions) {
    const double buttonWidth = std::round(0.22 * width),
                 buttonHeight = std::max(30.0, std::round(0.12 * height));
    const double edge = std::round(0.035 * height), top = height - edge - buttonHeight;
    int number = 0;
    for (const Action& action : actions) {
        auto button = dialogButton(TextIDs::getText(action.label), buttonWidth, buttonHeight, action.onClick);
        // Spaces the buttons' centres evenly. In a form 600 wide, two buttons of 132 have their
        // centres at 200 and 400, so they start at 134 and 334.
        button->moveTo(std::round(width * (number + 1) / double(actions.size() + 1) - buttonWidth / 2), top);
        addInTabOrder(*this, button, FIRST_BUTTON + number++);
    }
    const double roomTop = TITLE_HEIGHT + std::round(0.05 * height);
    room = {std::round(0.1 * width), roomTop, std::round(0.8 * width), top - edge - roomTop};
}

// Runs when the form comes onto the stage. A form below a dialog doesn't take the Enter key.
void Form::armEnter() {
    if (!liesUnderDialog(*this)) Button::setEnterDefault({this, &Form::pressEnter});
}
