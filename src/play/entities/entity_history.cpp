/*
 * Steps through the visited entities by a position counted from 1, with `at` as the range check
 * behind `add`, `go` and `button`.
 */
#include "play/entities/entity_history.h"

#include "case/model/text_entity.h"
#include "play/entities/texts.h"
#include "play/ui/play_ui.h"

using namespace PlayUI;

void EntityHistory::add(int kind, const Text& id) {
    if (const Entry* shown = at(); shown && shown->kind == kind && shown->id == id) return;
    push(kind, id);
}

void EntityHistory::push(int kind, const Text& id) {
    // Copy `id` before erasing, because it may refer to an entry that is about to be removed.
    Entry entry{kind, id};
    // Counted from 1, the position is also the offset just after the current entry: at 2 of 3,
    // only the third goes.
    entityHistory.erase(entityHistory.begin() + currentHistoryIndex, entityHistory.end());
    entityHistory.push_back(std::move(entry));
    ++currentHistoryIndex;
}

EntityHistory::Entry* EntityHistory::at(int steps) {
    const int place = currentHistoryIndex + steps;
    // Without entries, `at()` looks for place 0 and gives null. A later `push` can invalidate the
    // pointer.
    return place >= 1 && place <= std::ssize(entityHistory) ? &entityHistory[size_t(place - 1)] : nullptr;
}

bool EntityHistory::go(int steps) {
    if (!at(steps)) return false;
    currentHistoryIndex += steps;
    return true;
}

Ref<Button> EntityHistory::button(int direction, const Callback& onClick) {
    constexpr double SIZE = 32;
    const bool isBack = direction == BACK;
    // Looked up only now, so a change in the history needs a new button.
    const Entry* target = at(direction);
    const Tip tip{TextIDs::getText(isBack ? TextIDs::Backto : TextIDs::Forwardto) + " " +
                  (target ? TextEntity::getEntityName(target->kind, target->id) : "")};
    auto made =
        isBack ? pictureButton(theme().backArrowImage, theme().backArrowActive, SIZE, onClick, tip)
               : pictureButton(theme().forwardArrowImage, theme().forwardArrowActive, SIZE, onClick, tip);
    made->name = isBack ? "backButton" : "forwardButton";
    if (!target) made->disableButton();
    return made;
}
