// The content of an entity's window for a note of the story. These notes form a tree. The window shows the
// note's own text, unless the note is at the top of the tree, and all notes below it that the player may see.
// Each of them has a colour for its state and, if the story wants it, a check box or a bullet point.
#pragma once

#include "platform/display.h"

#include <map>

class Button;
class EntityDisplay;
class Note;

class NoteTree : public Display {
public:
    // The values of `Note::noteStyle` for notes with a mark.
    static constexpr auto CHECK_BOX = "1", BULLET_POINT = "2";

    NoteTree();
    ~NoteTree() override;
    // Fills the window's frame, which has the size `frameSize`, from `top` to its lower edge. If the note
    // itself has hints, the button for them is above `top`, beside the title.
    void build(EntityDisplay& window, const Text& noteID, Point frameSize, const Rect& title, double top);

    // Returns all texts that the tree of this note shows, with their links as markup.
    static Text textOf(const Text& noteID);

    // Updates the number of taken hints in the tooltip of a note's button.
    void updateHintCount(const Text& noteID);

private:
    // Returns the line with the link to the note above this one, or "" if there is none.
    static Text parentLineOf(const Text& noteID);
    double addHeader(const Note& note, const Rect& title, double top);
    Ref<Display> row(Note& note, double width);
    double markSide() const;
    Ref<Display> markOf(const Note& note) const;
    Ref<Button> hintButton(const Note& note, unsigned tipSide);

    Weak<EntityDisplay> owner;
    Point size;
    double tab = 0, hintSize = 0;
    std::map<Text, Ref<Button>> hintButtons; // by the ids of their notes
};
