#include "play/entities/hint_panel.h"

#include "case/model/hint.h"
#include "case/model/note.h"
#include "case/state/in_game_script.h"
#include "case/state/note_instance.h"
#include "platform/tween.h"
#include "play/entities/entity_display.h"
#include "play/entities/texts.h"
#include "play/ui/entity_kinds.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "text/reading_size.h"
#include "ui/controls/scrolled_list.h"

using namespace PlayUI;

namespace {

constexpr double CLOSE = UIThemeController::CloseButtonSize;

// Returns how many of the note's hints the player has taken. `hintLevel` can be higher than the number of
// hints, because the hint button on a note's card (context/card_notes.cpp) counts each click.
int takenHints(const Text& noteID) {
    const auto inPlay = NoteInstance::getNoteInstanceByID(noteID);
    return inPlay ? std::min(inPlay->hintLevel, int(Hint::getHintArrayFromNoteID(noteID).size())) : 0;
}

bool hasMore(const Text& noteID) {
    return NoteInstance::getNoteInstanceByID(noteID) &&
           takenHints(noteID) < std::ssize(Hint::getHintArrayFromNoteID(noteID));
}

// Gives the player another hint, unless the story's script has refused it. Don't make this a member of
// HintPanel: if the script has closed the panel, a member wouldn't be called, and the player wouldn't get the
// hint.
void postGetHintClick(const Text& noteID) {
    if (Switches::action.stopGetHint || !hasMore(noteID)) return;
    NoteInstance::getNoteInstanceByID(noteID)->giveHint();
    if (auto window = EntityDisplay::shown()) window->showNewHint(noteID);
}

Ref<TextFont> hintFont() {
    return font(readingSize(TextLibrary::SMALL), theme().entityTaskDefaultColour,
                theme().entityTaskDefaultOpacity);
}

} // namespace

Text HintPanel::countText(const Text& noteID) {
    return "(" + textOf(takenHints(noteID)) + "/" + textOf(int(Hint::getHintArrayFromNoteID(noteID).size())) +
           ")";
}

void HintPanel::build(const Text& note, double windowWidth, double windowHeight) {
    noteID = note;
    // Leave enough width for a few words in each line, even if the letters are large.
    const double width = std::max(std::round(windowWidth / 2.5), 11.0 * hintFont()->lineHeight());
    FramedPanel::build(width, windowHeight, {theme().conversationBkgrdImage, 0x333333, 0.9});
    const double line = frameThickness();
    put(*this, closeButton({this, &HintPanel::closeHintControl}), panelWidth - line - CLOSE, line);
    addHeading();

    double bottom = panelHeight - 2 * line;
    if (hasMore(noteID)) {
        const double height = 0.1 * windowHeight;
        auto button = textButton(TextIDs::getText(TextIDs::GetHint),
                                 std::max(0.18 * windowWidth, ButtonData().ButtonSizeWidth), height,
                                 {this, &HintPanel::getNextHint});
        const double top = std::min(panelHeight - CLOSE - 3 * line, bottom - height);
        putInMiddle(*this, button, {0, top, panelWidth, 0})->name = "getHint";
        bottom = top - line;
    }
    addHints(2 * line + CLOSE, bottom);
}

// Adds the name of the note, and behind it how many of its hints the player has taken. A long name is
// squeezed as far as it stays readable, and then cut.
void HintPanel::addHeading() {
    constexpr double NARROWEST = 0.7;
    const auto headingFont = font(TextLibrary::NORMAL, EntityKinds::inkOf(TextEntity::NOTES));
    const Text count = " " + countText(noteID);
    const double corner = CLOSE / 4 + frameThickness(), room = panelWidth - 2 * corner - CLOSE;
    const Text words = Layout::shortened(Note::GetNameByNoteID(noteID), headingFont,
                                         room / NARROWEST - headingFont->getTextBoundaries(count).width);
    auto heading = put(*this, printed(words + count, headingFont), corner, corner);
    if (heading->width() > room) heading->setWidth(room);
}

// Adds the hints that the player has taken, between the heading and the button, and scrolls to the last hint.
void HintPanel::addHints(double top, double bottom) {
    const double left = frameThickness() + CLOSE / 4;
    auto list = make<ScrolledList>(panelWidth - frameThickness() - left, bottom - top,
                                   ScrolledList::Direction::down, std::max(frameThickness(), PADDING));
    for (int place = 0; const auto& hint : Hint::getHintArrayFromNoteID(noteID)) {
        if (place++ == takenHints(noteID)) break;
        auto words = printed(storyText(hint->descID), hintFont(), list->rowWidth());
        list->addRow(words);
        list->bar->reveal(*words);
    }
    put(*this, list, left, top);
}

void HintPanel::slideIn() {
    tween(Ref<Display>(this), Property::x, x() + 1.5 * panelWidth, x(), 0.5, Easing::strongOut);
}

void HintPanel::getNextHint() {
    if (!hasMore(noteID)) return;
    LuaScriptUtility::runForAction({InGameScript::ofStory(CASE_GETHINT)}, {&postGetHintClick, noteID});
}
