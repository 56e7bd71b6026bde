#include "ui/controls/control_manager.h"

#include "platform/stage.h"

void ControlManager::initialize(const Ref<Stage>& stage) {
    group = 0;
    controls.clear();
    funcSubmit.clear();
    stage->on("keyDown", {&ControlManager::keyPressed});
    for (const char* type : {"wheel", "move", "press", "release"})
        stage->on(type, {&ControlManager::forwardPointerEvent});
}

void ControlManager::forwardPointerEvent(PointerEvent& event) {
    const Ref<Control> control = currControl;
    if (!control) return;
    if (event.type == "move") return control->onMouseMove(event);
    if (event.type == "press") return control->onMouseDown(event);
    if (event.type == "release") return control->onMouseUp(event);
    // Pass on the wheel to the control that `switchActive` has chosen last. But if this control has the focus
    // and is under the pointer, it has already got the event by itself, and must not get it twice.
    if (!control->active() || !control->contains(event.target.get())) control->onMouseWheel(event);
}

size_t ControlManager::addControl(const Ref<Control>& control) {
    if (controls.size() <= group) controls.resize(group + 1);
    controls[group].push_back(control);
    return group;
}

void ControlManager::switchActive(const Ref<Control>& control) {
    if (currControl == control.get()) return;
    if (currControl) currControl->setActive(false);
    currControl = control;
    control->setActive(true);
}

// Handles two keys: Tab makes the next control of the group the current one, and Enter runs the group's
// `onSubmit` callback.
void ControlManager::keyPressed(KeyEvent& event) {
    for (size_t number = 1; currControl && number < controls.size(); ++number) {
        const auto& members = controls[number];
        auto current = std::find(members.begin(), members.end(), currControl);
        if (current == members.end()) continue;
        if (event.keyCode == Key::ENTER && funcSubmit.contains(number)) return funcSubmit[number]();
        if (event.keyCode != Key::TAB) return;
        event.cancel(); // or the stage would also move the focus
        return switchActive(current + 1 == members.end() ? members.front() : current[1]);
    }
}
