// The player's notepad for one entity. It opens in the context panel, which slides up from the lower edge of
// the screen. The text is saved when the panel is closed or the program ends. So far, only tests open the
// notepad.
#pragma once

#include "play/entities/context/contextual_dynamic_control.h"

class ControlEvent;
class Notes;
class TextArea;

class Notepad : public PanelView {
public:
    Notepad();
    ~Notepad() override;
    void draw() override;
    void panelLeft() override;

private:
    void addHeading();
    double addKindSelector();
    Ref<Notes> note() const; // empty until the server has created it
    void createNewNote();
    void creationLost() { isNoteAskedFor = false; } // the next `draw` tries again
    void downloadNewNotes();
    void downloadFinished();
    void saveNote(const Text& text);
    void selectEntityChanged(ControlEvent& event);

    const ThisPlay play;
    Text writerID, currentEntityID;
    int entityType = 0;
    bool isNoteAskedFor = false;
    Ref<TextArea> area; // stays the same when the panel is laid out again
    Text savedText = "";
};
