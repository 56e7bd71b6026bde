// Groups the controls of a form, and remembers one control as the current one. `switchActive` chooses this
// control, and also gives it the focus if it is on the stage. From then on, this control gets the pointer's
// events from everywhere on the stage. Tab chooses the next control of the same group, and Enter runs the
// callback that `onSubmit` has set for this group.
//
// A click on another control only moves the focus there. Tab then still continues from the current control.
//
//     ControlManager::startGroup();
//     for (const auto& input : {name, password}) ControlManager::addControl(input);
//     ControlManager::onSubmit({this, &MyForm::submit});
//     ControlManager::endGroup();
//     ControlManager::switchActive(name);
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

    static void switchActive(const Ref<Control>& control);

private:
    static void forwardPointerEvent(PointerEvent& event);
    static void keyPressed(KeyEvent& event);

    static inline OfRun<size_t> group = 0;
    static inline OfRun<std::vector<std::vector<Weak<Control>>>> controls; // the index is the group's number
    static inline OfRun<std::map<size_t, Callback>> funcSubmit;
    static inline OfRun<Weak<Control>> currControl;
};
