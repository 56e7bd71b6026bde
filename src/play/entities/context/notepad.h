// The player's notepad for one entity. It opens in the context panel, which slides up from the lower edge of
// the screen. The text is saved whenever the player pauses, and when the panel is closed or the program ends.
#pragma once

#include "play/entities/context/contextual_dynamic_control.h"

class ControlEvent;
class Notes;
class TextField;
class Timer;

class Notepad : public PanelView {
public:
    Notepad();
    ~Notepad() override;
    void draw() override;
    void opened() override;
    void panelLeft() override;

private:
    void addHeading();
    double addKindSelector();
    void selectEntityChanged(ControlEvent& event);
    void makeRoomForKeyboard();
    Ref<Notes> note() const; // empty until the server has created it
    void textChanged();
    void saveChanges();
    void createNewNote();
    void creationLost() { isNoteAskedFor = false; } // the next `saveChanges` tries again
    void downloadNewNotes();
    void saveNote(const Text& text);

    const ThisPlay play;
    Text writerID, currentEntityID;
    int entityType = 0;
    bool isNoteAskedFor = false;
    Ref<Timer> saveTimer;
    Ref<TextField> area; // stays the same when the panel is laid out again
    Text savedText = "";
};
