#include "ui/store/redraw.h"

#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"
#include "ui/controls/scrollbar.h"
#include "ui/store/store_case_list.h"

#include <typeinfo>

namespace {

MarketPlaceModulesInterface* screenOf(const Ref<Display>& display) {
    return dynamic_cast<MarketPlaceModulesInterface*>(display.get());
}

using Controls = std::vector<Ref<Display>>;

void collectControls(const Display& display, Controls& found) {
    for (const auto& child : display.children()) {
        const bool isSetByPlayer = as<Input>(child) || as<CheckBox>(child) || as<ComboBox>(child);
        if ((isSetByPlayer && !child->name.empty()) || as<ScrollTrack>(child) || as<StoreCaseList>(child) ||
            child->closesWindow)
            found.push_back(child);
        collectControls(*child, found);
    }
}

Controls controlsOn(const Display& screen) {
    Controls found;
    collectControls(screen, found);
    return found;
}

void copySetting(const Ref<Display>& earlier, const Ref<Display>& control) {
    control->appearedAt = earlier->appearedAt; // the player has already seen the window of this close button
    if (auto input = as<Input>(control)) input->setText(as<Input>(earlier)->text());
    if (auto list = as<ComboBox>(control)) list->choose(as<ComboBox>(earlier)->selected());
    if (auto box = as<CheckBox>(control))
        if (box->checked() != as<CheckBox>(earlier)->checked()) box->toggle();
    if (auto stories = as<StoreCaseList>(control)) stories->showPage(as<StoreCaseList>(earlier)->page);
    if (auto bar = as<ScrollTrack>(control)) {
        const Rect &then = as<ScrollTrack>(earlier)->rect(), &now = bar->rect();
        // Add x and y: a scrollbar moves along only one of them, and the other is always 0.
        bar->scroll(now.x + now.y - then.x - then.y);
    }
}

// Returns whether a control can reset others when it gets its old value back after a redraw. These controls
// must get theirs first, or the others would lose their old values again:
// - A StoreCaseList shows its old page again, and creates a new, empty search box.
// - A ComboBox selects its old option. This can sort a list again, which then scrolls to the top.
bool isSetFirst(const Ref<Display>& control) { return as<StoreCaseList>(control) || as<ComboBox>(control); }

void copySettings(const Controls& before, const Display& screen) {
    for (bool areFirst : {true, false}) {
        Controls now = controlsOn(screen);
        for (const auto& earlier : before) {
            if (isSetFirst(earlier) != areFirst) continue;
            auto same = std::ranges::find_if(now, [&](const Ref<Display>& control) {
                return control == earlier ||
                       (typeid(*control) == typeid(*earlier) && control->name == earlier->name);
            });
            if (same == now.end()) continue;
            if (*same != earlier) copySetting(earlier, *same);
            now.erase(same);
        }
    }
}

} // namespace

void redrawKeepingInputs(const Display& screen, const std::function<void()>& step) {
    const Controls before = controlsOn(screen);
    Ref<Display> focused;
    for (const auto& control : before)
        if (auto input = as<Input>(control); input && input->active()) focused = input;

    step();

    copySettings(before, screen);
    if (!focused) return;
    for (const auto& control : controlsOn(screen))
        if (auto input = as<Input>(control); input && input->name == focused->name)
            return input->setActive(true);
}

void layOutAnew(const Ref<Display>& screen, double width, double height) {
    auto* module = screenOf(screen);
    if (!module) return;
    if (module->laysOutItsScreens()) return module->MarketPlaceModuleResize(width, height);
    redrawKeepingInputs(*screen, [&] {
        module->MarketPlaceModuleResize(width, height);
        layOutScreensOver(*screen, width, height);
    });
}

void copyControlState(const Display& earlier, const Display& screen) {
    copySettings(controlsOn(earlier), screen);
}

void layOutScreensOver(const Display& ground, double width, double height) {
    // Go through a copy of the children, because a screen may remove others.
    for (const auto& child : std::vector(ground.children())) layOutAnew(child, width, height);
}

void removeAllButScreens(Display& ground) {
    for (const auto& child : std::vector(ground.children()))
        if (!screenOf(child)) ground.removeChild(child);
}
