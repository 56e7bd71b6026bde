// A window with all known people in two columns, and beside them the name, picture and description of one.
// No button of the game leads to it.
#pragma once

#include "play/ui/framed_panel.h"

class PersonGrid : public FramedPanel {
public:
    void build(double width, double height);

    Text personSelected; // unset while nobody is known

private:
    void createInterface();
    void selectPerson(const Text& personID);
    void displayCharacterInformation();

    double cellWidth() const { return panelWidth / 5.5; }
    Ref<Display> details;
};
