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
    Ref<Notes> note() const;
    void textChanged();
    void saveChanges();

    Text writerID; // the `sleuthInstanceId` of the sleuth who writes
    Text currentEntityID;
    int entityType = 0;
    Ref<Timer> saveTimer;
    Ref<TextField> area;
    Text savedText = "";
};
