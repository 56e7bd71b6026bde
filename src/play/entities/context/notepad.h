// The player's notepad for one entity. It opens in the context panel, which slides up from the lower edge of
// the screen. The text is saved whenever the player pauses, and when the panel is closed or the program ends.
#pragma once

#include "play/entities/context/contextual_dynamic_control.h"

class ControlEvent;
class Notes;
class SleuthInstance;
class TextField;
class Timer;

class Notepad : public PanelView {
public:
    Notepad();
    ~Notepad() override;
    // Returns the notepad of the played sleuth for an entity. If this notepad was the last one that was open,
    // returns it again, because the server may not have saved its text yet.
    static Ref<Notepad> about(int entityType, const Text& entityID);
    void build(int kind, const Text& id);
    void draw() override;
    void opened() override;
    void panelLeft() override;

private:
    void addHeading();
    double addKindSelector();
    void selectEntityChanged(ControlEvent& event);
    void makeRoomForKeyboard();
    void closeAtEscape(KeyEvent& event);
    Ref<Notes> note() const; // empty until the server has created it
    void textChanged();
    void saveChanges();
    void createNewNote();
    void creationLost();
    void downloadNewNotes();
    void saveNote(const Text& text);

    const ThisPlay play;
    Ref<SleuthInstance> writer;
    Text currentEntityID;
    int entityType = 0;
    bool isNoteAskedFor = false;
    Ref<Timer> saveTimer;
    Ref<TextField> area;
    Text savedText = "";
};
