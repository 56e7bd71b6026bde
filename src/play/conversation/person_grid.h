// A window that shows the pictures of all known people in two columns, and beside them the name, picture and
// description of the selected person. Only tests open this window so far.
#pragma once

#include "play/ui/framed_panel.h"

class PersonGrid : public FramedPanel {
public:
    void build(double width, double height);

    Text personSelected; // unset if the player doesn't know anybody

private:
    void createInterface();
    void selectPerson(const Text& personID);
    void displayCharacterInformation();

    double cellWidth() const { return panelWidth / 5.5; }
    Ref<Display> details;
};
