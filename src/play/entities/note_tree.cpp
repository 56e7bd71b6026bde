/*
 * Lays out a note's window from the top down: the open note's hint button and text, then a
 * scrolled list with a row for each shown note below it. build() sets the measures tab and
 * hintSize first, because openNote(), row(), markOf() and hintButton() size their parts from them.
 * A note's state picks its font, fills its check box and decides whether it may have a hint
 * button. hintButton() also files the button under the note's id, where updateHintCount() finds it
 * later. textOf() needs no built window: it gathers the texts straight from the notes.
 */
#include "play/entities/note_tree.h"

#include "case/model/hint.h"
#include "case/model/note.h"
#include "case/state/note_instance.h"
#include "play/entities/entity_display.h"
#include "play/entities/hint_panel.h"
#include "play/entities/texts.h"
#include "play/ui/play_ui.h"
#include "text/reading_size.h"
#include "ui/controls/check_box.h"
#include "ui/controls/scrolled_list.h"

using namespace PlayUI;

namespace {

constexpr double GAP = 5, LARGEST_MARK = 32;

// A note that has no instance in the play yet counts as OPEN, so callers needn't check for a
// missing instance.
int stateOf(const Note& note) {
    const auto inPlay = NoteInstance::getNoteInstanceByID(note.noteID);
    return inPlay ? inPlay->textState : NoteInstance::OPEN;
}

Ref<TextFont> fontOf(int state, unsigned normalSize) {
    const unsigned size = readingSize(normalSize);
    if (state == NoteInstance::COMPLETED)
        return font(size, theme().entityTaskCompleteColour, theme().entityTaskCompleteOpacity);
    if (state == NoteInstance::NOT_COMPLETED)
        return font(size, theme().entityTaskNoCompleteColour, theme().entityTaskNoCompleteOpacity);
    return font(size, theme().entityTaskDefaultColour, theme().entityTaskDefaultOpacity);
}

Text hintTip(const Text& noteID) {
    return TextIDs::getText(TextIDs::SeeHints) + HintPanel::countText(noteID);
}

} // namespace

NoteTree::NoteTree() = default;
NoteTree::~NoteTree() = default;

void NoteTree::build(EntityDisplay& window, const Text& noteID, Point frameSize, const Rect& title,
                     double top) {
    name = "noteTree";
    owner = &window;
    size = frameSize;
    // Both measures grow with the frame: a width of 400 gives a tab of 20 and a hint size of 30.
    // They are 0 until here, so nothing that uses them may be made earlier.
    tab = 0.05 * size.x;
    hintSize = 0.075 * size.x;
    const auto note = Note::getNoteById(noteID);
    if (!note) return;

    const auto below = Note::findChildNote(note, NoteInstance::isShown);
    const double bottom = size.y - frameThickness() - 2 * GAP;
    double y = top + GAP;
    bool scrollsText = false;
    // A note at the top of the tree skips this block: it gets no text, mark or hint button of its
    // own, and the list starts directly below `top`.
    if (note->noteDepth() > 0) {
        if (auto button = hintButton(*note, ToolTipData::BOTTOM))
            put(*this, button, title.right() + 2 * GAP, title.y + (title.height - button->height()) / 2);
        const auto text = openNote(*note, title.x, size.x - frameThickness() - GAP);
        const double end = y + text->height() + GAP;
        // If the text leaves too little room for the notes below, let the player scroll both together.
        scrollsText = bottom - end < (below.empty() ? 0 : 2 * LARGEST_MARK);
        // An example: with `bottom` at 400 and `end` at 350, 50 are left. If there are notes
        // below, 50 is less than 2 * 32 = 64, so the text goes into the list. If there are none,
        // only a text that runs past `bottom` does.
        if (!scrollsText) {
            put(*this, text, 0, y);
            y = end;
        }
    }
    y = std::round(y);
    // Without any height left, a list would get a size of zero or less, so none is made.
    if (bottom <= y) return;
    const double width = size.x - Scrollbar::SCROLLBAR_WIDTH - 2 * UIThemeController::MAIN_PADDING;
    auto list =
        put(*this, make<ScrolledList>(width, bottom - y, ScrolledList::Direction::down, std::round(tab / 2)),
            0, y);
    list->name = "notes";
    // The text measured above was never put on the window. It is made again here, because a row of
    // the list has its own width and the text may wrap differently.
    if (scrollsText) list->addRow(openNote(*note, title.x, list->rowWidth()));
    for (const auto& shown : below) list->addRow(row(*shown, list->rowWidth()));
    list->bar->followWheel(window.childNamed("frame"));
}

// The parent line comes first here, although the window shows it below the text. An unknown id
// gives "".
Text NoteTree::textOf(const Text& noteID) {
    const auto note = Note::getNoteById(noteID);
    if (!note) return "";
    Text text = parentLineOf(noteID);
    if (note->noteDepth() > 0) text += note->textEntityDescription;
    for (const auto& below : Note::findChildNote(note, NoteInstance::isShown))
        text += below->textEntityDescription;
    return text;
}

Text NoteTree::parentLineOf(const Text& noteID) {
    const auto note = Note::getNoteById(noteID);
    if (!note || note->noteDepth() == 0) return "";
    return TextIDs::getText(TextIDs::ParentNote) +
           TextEntity::returnFormattedEntityName(note->parentNoteID, TextEntity::NOTES,
                                                 Note::GetNameByNoteID(note->parentNoteID));
}

// Returns the text of the open note with the note's mark, and below the text a link to its parent note. The
// text goes from `left` to `right`.
Ref<Display> NoteTree::openNote(const Note& note, double left, double right) {
    // For a frame 400 wide, the first limit is 0.9 * 400 - 30 = 330. A narrower space between
    // `left` and `right` wins.
    const double wrap = std::min(0.9 * size.x - hintSize, right - left);
    const auto words =
        printedWithLinks(note.textEntityDescription, fontOf(stateOf(note), TextLibrary::NORMAL), wrap);
    const auto line =
        printedWithLinks(parentLineOf(note.noteID), fontOf(NoteInstance::OPEN, TextLibrary::NORMAL), wrap);
    auto made = make<Display>();
    put(*made, words, left, 0);
    put(*made, line, left, words->height() + GAP);
    // The mark stands one tab in, but moves left if it would come closer to the text than GAP.
    // With a tab of 20 and `left` at 40, the mark is 20 wide and goes to min(20, 40 - 5 - 20) =
    // 15.
    if (auto mark = markOf(note)) put(*made, mark, std::min(tab, left - GAP - markSide()), GAP);
    // This unseen strip makes the display at least 5 + 32 = 37 high, even if the text is shorter
    // than the mark. build() relies on the height to place what follows.
    made->drawRect({0, 0, 1, std::max(bottomOf(line), GAP + LARGEST_MARK)}, UNSEEN);
    return made;
}

Ref<Display> NoteTree::row(Note& note, double width) {
    auto made = make<Display>();
    made->name = "note" + note.noteID;
    // Stop indenting after five levels, so that the text of a very deep note still has some room.
    const int depth = std::min(note.noteDepth(), 5);
    double x = depth * tab;
    // Draw the mark before the text. A check box and a bullet point have the same width, so that the texts
    // behind them are aligned.
    if (auto mark = markOf(note)) {
        put(*made, mark, x, 1);
        // Behind a mark, the indent counts a second time, less one tab. With a tab of 20, a note
        // at depth 2 has its mark at 40 and its text at 40 + 20 + 5 + 20 = 85. Without a mark, its
        // text starts at 40.
        x += markSide() + GAP + (depth - 1) * tab;
    }
    x = std::round(x);

    // Keeps the right edge free for the hint button, even if the note has none, so that texts end
    // at the same place. With a width of 360, a hint size of 30 and x = 85, the room is 360 - 30 -
    // 5 - 85 = 240.
    const double room = width - std::min(LARGEST_MARK, hintSize) - GAP - x;
    const int state = stateOf(note);
    auto title =
        printed(note.name(), fontOf(state, TextLibrary::NORMAL), std::min(0.9 * width - hintSize, room));
    put(*made, title, x, 0);
    // The description starts one tab further in than the title and is one tab narrower, so it
    // doesn't reach further right than `room` allows.
    put(*made,
        printedWithLinks(note.textEntityDescription, fontOf(state, TextLibrary::SMALL),
                         std::min(0.8 * width, room) - tab),
        std::round(x + tab), title->height());
    if (auto button = hintButton(note, ToolTipData::TOP)) put(*made, button, width - button->width(), 0);
    return made;
}

// A mark is never wider than one indent step. The limit of 32 takes effect in frames wider than
// 640.
double NoteTree::markSide() const { return std::min(LARGEST_MARK, tab); }

// Returns the check box or the bullet point of a note. Empty if the note has neither.
Ref<Display> NoteTree::markOf(const Note& note) const {
    if (note.noteStyle == CHECK_BOX) {
        auto box = make<CheckBox>("", 0.0, 0.0, markSide(), markSide(), stateOf(note));
        // The box only shows the state of the note. With the mouse off, the player can't tick it.
        box->enabled = box->mouseEnabled = box->mouseChildren = false;
        return box;
    }
    if (note.noteStyle != BULLET_POINT) return {};
    auto bullet = make<Display>();
    // The circle sits in the middle of a square as large as a check box, so the offsets in
    // openNote() and row() fit both marks.
    bullet->drawCircle({markSide() / 2, markSide() / 2}, 6, {.fill = DULL_BRASS});
    return bullet;
}

// Returns the button that opens a note's hints. Empty if the note is completed or has no hints.
Ref<Button> NoteTree::hintButton(const Note& note, unsigned tipSide) {
    if (stateOf(note) == NoteInstance::COMPLETED || Hint::getHintArrayFromNoteID(note.noteID).empty())
        return {};
    auto button = roundButton(
        theme().helpButtonImage, theme().helpButtonActive, std::min(LARGEST_MARK, hintSize),
        {owner.get(), &EntityDisplay::openHintControl, note.noteID}, {hintTip(note.noteID), tipSide});
    button->name = note.noteID;
    // A second button for the same note replaces the first in the map, so updateHintCount()
    // reaches the newest one.
    return hintButtons[note.noteID] = button;
}

void NoteTree::updateHintCount(const Text& noteID) {
    ToolTipData tip;
    tip.ToolTipText = hintTip(noteID);
    tip.ToolTipPosition = ToolTipData::TOP;
    // A note may have no button. Asking first also keeps operator[] from adding an empty entry to
    // the map.
    if (hintButtons.contains(noteID)) hintButtons[noteID]->generateToolTip(tip);
}
