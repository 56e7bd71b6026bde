// What an entity's window shows of a note of the story: the note's own words, unless it stands at the top,
// and the shown notes below it, each with its mark and in the colour of its state.
#pragma once

#include "platform/display.h"

#include <map>

class Button;
class EntityDisplay;
class Note;

class NoteTree : public Display {
public:
    static constexpr auto CHECK_BOX = "1", BULLET_POINT = "2"; // the styles of a note that have a mark

    NoteTree();
    ~NoteTree() override;
    // It lies over the whole frame of that size, below `top`, but for a hint button beside the title.
    void build(EntityDisplay& window, const Text& noteID, Point frameSize, const Rect& title, double top);

    // All that a tree says, with its links.
    static Text textOf(const Text& noteID);

    // For the tooltip of a note's hint button.
    void countHintsAgain(const Text& noteID);

private:
    // Links to the note above; empty for one at the top.
    static Text parentLineOf(const Text& noteID);
    double addHeader(const Note& note, const Rect& title, double top);
    Ref<Display> row(Note& note, double width);
    double markSide() const;
    Ref<Display> markOf(const Note& note) const;
    Ref<Button> hintButton(const Note& note, unsigned tipSide);

    Weak<EntityDisplay> owner;
    Point size;
    double tab = 0, hintSize = 0;
    std::map<Text, Ref<Button>> hintButtons; // by note
};
