/*
 * Frames a view with a top bar and a close button, slides it in from below and takes it off the
 * screen again. `build` records what to show and makes the view, but drawing waits for `bounds`,
 * which needs the stage size and stores it for `drawAgain`. Several static functions reach the
 * panel through a weak reference to the one built last. Closing can build a successor that carries
 * on a sequence of clues.
 */
#include "play/entities/context/contextual_dynamic_control.h"

#include "case/state/in_game_script.h"
#include "case/state/location_instance.h"
#include "core/report.h"
#include "core/user_dellbrine_settings.h"
#include "platform/tween.h"
#include "play/entities/context/entity_card.h"
#include "play/entities/context/journal_view.h"
#include "play/entities/context/notepad.h"
#include "play/entities/entity_display.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/play_ui.h"
#include "ui/services/audio_controller.h"

using namespace PlayUI;

namespace {

constexpr auto EXIT = "exitButton";

// The panel that was made last. It can still exist after the player has closed it, because MainScreenDynamic
// keeps it as `lastOfferedPanel`.
OfPlay<Weak<ContextualDynamicControl>> m_currentInstance;

// A setting of 1 makes each panel large. With 2, only the card of a location that has no instance
// yet or is still unvisited is large, so a person's card is compact. Other values give a compact
// panel.
bool isFullBySetting(bool isLocationCard, const Text& id) {
    constexpr int ALWAYS = 1, UNTIL_VISITED = 2;
    const int setting = Global::currentUserSettings->MaximizeLocationDisplay;
    const auto location = LocationInstance::getLocationInstanceById(id);
    return setting == ALWAYS ||
           (setting == UNTIL_VISITED && isLocationCard && (!location || !location->sleuthVisited));
}

} // namespace

void ContextualDynamicControl::build(DisplayType type, int kind, const Text& id) {
    // Set here and not in `show`, so the static functions already act on a panel that has been
    // built but not shown.
    m_currentInstance = this;
    displayType = type;
    entityType = kind;
    entityToDisplay = id;
    // Only a starting value: `open` and the sequence of clues in `closeContextControl` overwrite
    // it before they show the panel.
    fullSizeToggle = isFullBySetting(type == ENTITY && kind == TextEntity::LOCATION, id);
    addChild(body = make<Display>());
    body->name = "contextBody";
    if (type == ENTITY) view = make<EntityCard>();
    if (type == NOTES) view = make<Notepad>(kind, id);
    if (type == JOURNAL) view = make<JournalView>();
    if (!view) return;
    // An entity's card reads its kind, id and size through this pointer, so it must be set before
    // the first `draw`.
    view->panel = this;
    body->addChild(view);
}

void ContextualDynamicControl::show() {
    const auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    screen->clearControlsFromOverlay();
    screen->addNewContextControlOnOverlay(Ref<ContextPanel>(this));
}

void ContextualDynamicControl::open(DisplayType type, int kind, const Text& id, bool isNew) {
    auto panel = make<ContextualDynamicControl>(type, kind, id);
    panel->fullSizeToggle = true;
    // The lock makes `closeOldCard` pass over a card with the badge.
    panel->lockUntilClose = panel->newEntityDisplay = isNew;
    panel->show();
}

// --- drawing ---

void ContextualDynamicControl::bounds(double width, double height) {
    constexpr double CORNER = 5;
    const Ref<ContextualDynamicControl> kept = this; // in case drawing the content closes the panel
    sizeWidth = width;
    sizeHeight = height;
    // A stage of 1200 by 800 gives a panel of 540 by 600 when large and 540 by 120 when compact.
    size = {std::round(0.45 * width), std::round((fullSizeToggle ? 0.75 : 0.15) * height)};

    // Draw the background as a display of its own. Otherwise the shadow would be drawn again whenever the
    // player turns a page.
    body->removeChildNamed("ground");
    auto ground = make<Display>();
    ground->name = "ground";
    ground->drawRoundRect({0, 0, size.x, size.y}, CORNER,
                          {.fill = int(theme().contextBodyColour), .opacity = theme().contextBodyOpacity});
    ground->drawRoundRect({0, 0, size.x, topBarHeight()}, {CORNER, CORNER, 0, 0},
                          {.fill = int(theme().topBarColour), .opacity = theme().topBarOpacity});
    if (displayType == ENTITY) ground->setShadows({{.distance = 2, .angle = 90, .colour = 0x575757}});
    // Index 0 keeps the new background beneath the view, which stays in `body` from one layout to
    // the next.
    body->addChildAt(ground, 0);

    body->removeChildNamed(EXIT);
    put(*body, closeButton({this, &ContextualDynamicControl::closeContextControl}), topBarEnd(), 0)->name =
        EXIT;
    // The slide ends at -size.y, which puts the lower edge of `body` at y = 0 of the panel.
    // Displays placed on the panel itself, such as the box with hints, must subtract the height
    // too.
    body->setY(height);
    tween(body, Property::y, height, -size.y, 0.25, Easing::strongOut);
    if (!view) return;
    view->removeChildren();
    // Indexed by `displayType`, so the order must follow the enum. SLEUTH needs no entry, because
    // `build` makes no view for it and the function has returned by now.
    constexpr const char* operations[] = {"displayEntity", "displayNote", "displayJournal"};
    guarded(REPORTER, operations[displayType], [&] { view->draw(); });
}

double ContextualDynamicControl::topBarEnd() const { return size.x - UIThemeController::CloseButtonSize; }

// Drawing again doesn't call `entered`, so it is called here. A large card can have more links to
// reveal, and the card of a note, which has no room in the compact size, then closes the panel.
void ContextualDynamicControl::switchSize() {
    fullSizeToggle = !fullSizeToggle;
    drawAgain();
    entered();
}

void ContextualDynamicControl::moveBesideList() {
    if (m_currentInstance) m_currentInstance->setX(EntityDisplay::leftEdgeFor(m_currentInstance->size.x));
}

// --- closing ---

void ContextualDynamicControl::closeContextControl() {
    // Clearing the overlay may drop the last other reference to this panel, but its fields are
    // still read afterwards.
    const Ref<ContextualDynamicControl> kept = this;
    // The hook runs while the panel is still on the screen, and even if there is no main screen.
    if (displayType == JOURNAL) InGameScript::triggerCaseScript(CASE_POSTJOURNAL);
    if (displayType == SLEUTH) InGameScript::triggerCaseScript(CASE_POSTINFO);
    const auto screen = MainScreenDynamic::shown();
    if (!screen) return;
    screen->clearControlsFromOverlay();
    if (sequentialClues.empty() || screen->mainOverlay->areButtonsDisabled()) return;
    // The first id is the clue just read. With clues 7, 8 and 9, closing 7 opens a panel for 8
    // that holds 8 and 9. After 9 the list is empty and the sequence ends.
    sequentialClues.erase(sequentialClues.begin());
    if (sequentialClues.empty()) return;
    auto next = make<ContextualDynamicControl>(ENTITY, TextEntity::CLUE, sequentialClues.front());
    next->fullSizeToggle = fullSizeToggle;
    next->lockUntilClose = lockUntilClose;
    next->newEntityDisplay = newEntityDisplay;
    next->sequentialClues = sequentialClues;
    next->show();
}

void ContextualDynamicControl::closeContextDynamicControl() {
    if (m_currentInstance) m_currentInstance->closeContextControl();
}

void ContextualDynamicControl::closeOldCard() {
    if (m_currentInstance && m_currentInstance->displayType == ENTITY && !m_currentInstance->lockUntilClose)
        m_currentInstance->closeContextControl();
}

void ContextualDynamicControl::closeNotepad() {
    // Removes just the notepad. `closeContextControl` would clear the other controls from the
    // overlay as well.
    if (m_currentInstance && m_currentInstance->displayType == NOTES) m_currentInstance->removeFromParent();
}

void ContextualDynamicControl::closeAndStopVoice() {
    AudioController::StopSound("voice");
    if (auto screen = MainScreenDynamic::shown()) screen->clearControlsFromOverlay();
}

void ContextualDynamicControl::entered() {
    if (view) view->opened();
}

void ContextualDynamicControl::left() {
    if (view) view->panelLeft();
}
