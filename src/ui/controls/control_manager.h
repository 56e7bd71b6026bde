// Groups the controls of a form, so that the Tab and Enter keys work in the form.
//
//     ControlManager::startGroup();
//     for (const auto& input : {name, password}) ControlManager::addControl(input);
//     ControlManager::onSubmit({this, &MyForm::submit});
//     ControlManager::endGroup();
//     ControlManager::switchActive(name);
//
// The current control is the one that `switchActive` or the Tab key has chosen last:
// - Tab makes the next control in the group of the current control the current one.
// - Enter runs the callback that `onSubmit` has set for the group of the current control.
//
// A control that becomes the current one also gets the focus, if it is on the stage. But a click on another
// control moves only the focus, and the current control stays the same. So the next Tab goes to the control
// after the current one, and not to the one after the clicked control.
//
// The current control also gets presses and movements of the pointer from everywhere on the stage. So it can
// follow a drag that leaves the control.
#pragma once

#include "core/lifetime.h"
#include "ui/controls/control.h"

class ControlManager {
public:
    static void initialize(const Ref<Stage>& stage);

    // Controls that are added between `startGroup` and `endGroup` form a group. `addControl` returns the
    // number of the group, or 0 outside a group.
    static void startGroup() { group = controls.size() + 1; }
    static void endGroup() { group = 0; }
    static size_t addControl(const Ref<Control>& control);
    static void onSubmit(const Callback& func) { funcSubmit[group] = func; }

    // Makes `control` the current one, from which the Tab key goes on in its group. Also gives it the focus
    // if it is on the stage. Does nothing if `control` is already the current one, even if it has lost the
    // focus.
    static void switchActive(const Ref<Control>& control);

private:
    static void forwardPointerEvent(PointerEvent& event);
    static void keyPressed(KeyEvent& event);

    static inline OfRun<size_t> group = 0;
    static inline OfRun<std::vector<std::vector<Weak<Control>>>> controls; // the index is the group's number
    static inline OfRun<std::map<size_t, Callback>> funcSubmit;
    static inline OfRun<Weak<Control>> currControl;
};
