// What the two roads to a new sleuth share, that from a template and that from scratch: the buttons to go
// back and on, the inputs for title and names, and the way from there to the server.
#pragma once

#include "core/base_server.h"
#include "core/screen_contracts.h"
#include "sleuths/model/sleuth.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"

class CreationRoad : public Display, public MarketPlaceModulesInterface {
protected:
    // "<" and ">" at the edges. Without a call there is no ">".
    void addStepButtons(Display& screen, double y, const Callback& back, const Callback& forward = {});
    double stepButtonSide() const { return std::round(0.05 * screenWidth); }
    void createMessageBox(const Text& text);

    // The titles that a sleuth of this time, gender and profession may have. `sleuthPrefix` follows the list,
    // and stays as it is when it is on offer. The open list is no higher than `room`.
    Ref<ComboBox> titleList(const Sleuth& sleuth, double leastWidth, double room);
    // New and empty, both at 0, 0.
    void makeNameInputs(double width, double height, int firstTabIndex);

    // Checks the names, and has the server make a sleuth like this one, with those names and the title: one,
    // also when its answer is lost.
    void create(const Ref<Sleuth>& wanted);
    // Reads the sleuths again, and ends in `finished`.
    void refresh();
    // Also when the screen has been taken away meanwhile.
    virtual void finished() = 0;

    double screenWidth = 0, screenHeight = 0;
    Text sleuthPrefix = "0"; // none
    Ref<Input> sleuthFirstNameInput, sleuthLastNameInput;

private:
    void titleChosen(const Ref<ComboBox>& list) { sleuthPrefix = list->selected(); }
    void send(const Ref<Sleuth>& wanted);
    void creationAnswered(Answer& answer);
    void lookWhetherMade(const Ref<Sleuth>& wanted);
    void sendUnlessMade(const Ref<Sleuth>& wanted);
    void refreshed();

    bool isMade = false; // and only has to be read: another press must not make a second one
    bool isUnanswered = false;
    std::vector<Ref<Sleuth>> before; // the player's, when one more was asked for
};
