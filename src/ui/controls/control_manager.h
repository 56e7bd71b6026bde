// Groups the controls of a form, so that the Tab and Enter keys work in the form.
//
//     ControlManager::startGroup();
//     for (const auto& input : {name, password}) ControlManager::addControl(input);
//     ControlManager::onSubmit({this, &MyForm::submit});
//     ControlManager::endGroup();
//     ControlManager::switchActive(name);
//
// `switchActive` sets the current control of the form. Tab goes from there to the next control of the group,
// and Enter runs the callback that `onSubmit` has set for the group. The current control also gets presses
// and movements of the pointer from everywhere on the stage.
//
// `switchActive` and Tab also give the current control the focus, if it is on the stage. But a click on
// another control only moves the focus there, and doesn't change the current control.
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

    // Does nothing if `control` is already the current one, even if it has lost the focus.
    static void switchActive(const Ref<Control>& control);

private:
    static void forwardPointerEvent(PointerEvent& event);
    static void keyPressed(KeyEvent& event);

    static inline OfRun<size_t> group = 0;
    static inline OfRun<std::vector<std::vector<Weak<Control>>>> controls; // the index is the group's number
    static inline OfRun<std::map<size_t, Callback>> funcSubmit;
    static inline OfRun<Weak<Control>> currControl;
};
