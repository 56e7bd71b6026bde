// Groups of controls that take the focus in turns: Tab goes round the group of the current control, and Enter
// submits it. The current control hears the pointer wherever it is.
#pragma once

#include "core/lifetime.h"
#include "ui/controls/control.h"

class ControlManager {
public:
    static void initialize(const Ref<Stage>& stage);

    // What is added between these two forms a group. Gives its number, 0 for none.
    static void startGroup() { group = controls.size() + 1; }
    static void endGroup() { group = 0; }
    static size_t addControl(const Ref<Control>& control);
    static void onSubmit(const Callback& func) { funcSubmit[group] = func; }

    static void switchActive(const Ref<Control>& control);

private:
    static void forwardPointerEvent(PointerEvent& event);
    static void keyPressed(KeyEvent& event);

    static inline OfRun<size_t> group = 0;
    static inline OfRun<std::vector<std::vector<Weak<Control>>>> controls; // by group
    static inline OfRun<std::map<size_t, Callback>> funcSubmit;
    static inline OfRun<Weak<Control>> currControl;
};
