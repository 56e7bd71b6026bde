// The context panel as the player's notepad on one entity. A note is made for it at the first opening, and
// what was typed is saved when the panel or the program goes.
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
    Ref<Notes> note() const; // empty until the server has made it
    void createNewNote();
    void creationLost() { isNoteAskedFor = false; } // the next layout tries again
    void downloadNewNotes();
    void downloadFinished();
    void saveNote(const Text& text);
    void selectEntityChanged(ControlEvent& event);

    const ThisPlay play;
    Text writerID, currentEntityID;
    int entityType = 0;
    bool isNoteAskedFor = false;
    Ref<TextArea> area; // the same in every layout
    Text savedText = "";
};
