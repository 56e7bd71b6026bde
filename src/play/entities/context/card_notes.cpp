// The card for a note of the story. The story's notes form a tree, and the card also shows the known notes
// below this one in the tree, unless they are hidden.
//
// A click on a note's hint button gives the next hint, if there is one, and shows all hints so far in a box
// beside the panel. No script can refuse the hint, unlike in the window of an entity (hint_panel.h).
#include "case/model/hint.h"
#include "case/model/note.h"
#include "case/state/note_instance.h"
#include "platform/tween.h"
#include "play/entities/context/entity_card.h"
#include "play/entities/note_tree.h"
#include "play/entities/texts.h"
#include "play/ui/play_ui.h"
#include "text/reading_size.h"
#include "ui/controls/check_box.h"
#include "ui/controls/scrolled_list.h"

using namespace PlayUI;

namespace {

constexpr auto HINT_BOX = "hintBox";
constexpr double MARK = 30, GAP = 10;

} // namespace

void EntityCard::addNoteTree(const Rect& area) {
    auto list = make<ScrolledList>(area.width, area.height, ScrolledList::Direction::down, GAP);
    list->name = "notes";
    const auto root = Note::getNoteById(id());
    const auto ink = font(readingSize(TextLibrary::NORMAL), 0);
    list->addRow(printedWithLinks(root->textEntityDescription, ink, list->rowWidth()));
    for (const auto& note : Note::findChildNote(root, NoteInstance::isShown))
        list->addRow(noteRow(*note, list->rowWidth()));
    put(*this, list, area.x, area.y);
}

Ref<Display> EntityCard::noteRow(const Note& note, double width) {
    constexpr double PADDING = 4;
    const int state = NoteInstance::getNoteInstanceByID(note.noteID)->textState;
    const bool isSettled = state != NoteInstance::OPEN;
    auto row = make<Display>();
    row->name = "note" + note.noteID;
    const double tab = std::round(0.05 * width), indent = std::min(note.noteOrder, 5) * tab;

    if (note.noteStyle == NoteTree::CHECK_BOX) {
        auto box =
            make<CheckBox>("", indent, PADDING, MARK, MARK, isSettled ? CheckBox::CHECKED : CheckBox::EMPTY);
        box->enabled = box->mouseEnabled = box->mouseChildren = false;
        row->addChild(box);
    }
    if (note.noteStyle == NoteTree::BULLET_POINT)
        row->drawCircle({indent + MARK / 2, PADDING + MARK / 2}, MARK / 5, {.fill = DULL_BRASS});
    const bool hasMark = note.noteStyle == NoteTree::CHECK_BOX || note.noteStyle == NoteTree::BULLET_POINT;
    const double x = indent + (hasMark ? MARK + 5 : 0), textX = x + (hasMark ? MARK : tab);
    const double right = width - MARK - 2 * PADDING;
    const auto ink = font(readingSize(TextLibrary::NORMAL), 0, isSettled ? 140 / 255.0 : 1);
    const double y = bottomOf(put(*row, printed(note.name(), ink, right - x), x, PADDING));
    put(*row, printedWithLinks(note.textEntityDescription, ink, right - textX), textX, y);

    auto veil = make<Display>();
    veil->mouseEnabled = false;
    veil->drawRoundRect({0, 0, width, row->measured().bottom() + PADDING}, 5,
                        {.fill = 0x222222, .opacity = isSettled ? 0.4 : 0});
    row->addChild(veil);
    if (state != NoteInstance::COMPLETED && !Hint::getHintArrayFromNoteID(note.noteID).empty()) {
        auto button = roundButton(theme().helpButtonImage, theme().helpButtonActive, MARK,
                                  {this, &EntityCard::openHintControl, note.noteID},
                                  {TextIDs::getText(TextIDs::HintForNote)});
        put(*row, button, width - MARK - PADDING, PADDING)->name = note.noteID;
        button->clicksOnce = true;
    }
    return row;
}

void EntityCard::openHintControl(const Text& noteID) {
    const bool wasOpen = hintedNoteID.isSet();
    hintedNoteID = noteID;
    NoteInstance::getNoteInstanceByID(noteID)->giveHint();
    drawHintBox();
    const auto box = panel->childNamed(HINT_BOX);
    if (!wasOpen) tween(box, Property::x, box->x() + 1.5 * box->width(), box->x(), 0.5, Easing::strongOut);
}

// Draws the box with the hints for one note. The box is beside the body of the panel and not a part of it, so
// it stays open while the player looks at other cards in the panel.
void EntityCard::drawHintBox() {
    constexpr double CLOSE = UIThemeController::CloseButtonSize;
    const Point body = panel->size;
    const Rect size{0, 0, std::round(body.x / 2.2), std::round(0.95 * body.y - panel->topBarHeight())};
    panel->removeChildNamed(HINT_BOX);
    auto box = put(*panel, make<Display>(), body.x, panel->topBarHeight() - body.y);
    box->name = HINT_BOX;
    box->drawRect(size, {.fill = SLATE, .line = DULL_BRASS});
    put(*box, closeButton({this, &EntityCard::closeHintControl}), size.width - CLOSE, 0);

    const double top = std::max(CLOSE, std::round(0.15 * size.height));
    auto list = make<ScrolledList>(size.width - GAP, size.height - top - GAP, ScrolledList::Direction::down,
                                   std::round(0.12 * size.height));
    const int level = NoteInstance::getNoteInstanceByID(hintedNoteID)->hintLevel;
    const auto hintFont = font(readingSize(TextLibrary::NORMAL), OLD_PAPER);
    for (const auto& hint : Hint::getHintArrayFromNoteID(hintedNoteID)) {
        if (hint->order < 1 || hint->order > level) continue;
        auto text = printed(storyText(hint->descID), hintFont, list->rowWidth());
        list->addRow(text);
        list->bar->reveal(*text);
    }
    put(*box, list, GAP, top);
}

void EntityCard::closeHintControl() {
    hintedNoteID = {};
    panel->removeChildNamed(HINT_BOX);
}
