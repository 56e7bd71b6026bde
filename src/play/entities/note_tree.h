// This is what the window of an entity (EntityDisplay) shows if the entity is a note of the story. The notes
// form a tree: a note can have other notes below it. The window shows the text of the opened note, and all
// notes below it that the player may see. If the opened note is at the top of the tree, the window shows only
// the notes below it.
//
// The colour of a note shows its state. If the story wants it, a note also has a check box or a bullet point.
#pragma once

#include "platform/display.h"

#include <map>

class Button;
class EntityDisplay;
class Note;

class NoteTree : public Display {
public:
    // Values of `Note::noteStyle`. With any other value, a note has neither of these marks.
    static constexpr auto CHECK_BOX = "1", BULLET_POINT = "2";

    NoteTree();
    ~NoteTree() override;
    // Shows the note `noteID` in the frame of `window`, from `top` down to the frame's lower edge.
    // `frameSize` is the size of the frame. `title` is the box in which the window shows the note's name: the
    // button that opens the note's hints is put to the right of this box.
    void build(EntityDisplay& window, const Text& noteID, Point frameSize, const Rect& title, double top);

    // Returns all texts of this note's window that can have links, as one text with the links as markup.
    static Text textOf(const Text& noteID);

    // Updates the number of taken hints in the tooltip of a note's button.
    void updateHintCount(const Text& noteID);

private:
    // Returns a line with a link to the note's parent note. "" if the note is at the top of the tree.
    static Text parentLineOf(const Text& noteID);
    Ref<Display> openNote(const Note& note, double left, double right);
    Ref<Display> row(Note& note, double width);
    double markSide() const;
    Ref<Display> markOf(const Note& note) const;
    Ref<Button> hintButton(const Note& note, unsigned tipSide);

    Weak<EntityDisplay> owner;
    Point size;
    double tab = 0, hintSize = 0;
    std::map<Text, Ref<Button>> hintButtons; // by the ids of their notes
};
