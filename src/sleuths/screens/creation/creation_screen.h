// The base class of the two screens that create a sleuth, from a template or from scratch. It has the buttons
// "<" and ">" for the steps, and the inputs for title and names. It also sends the new sleuth to the server.
#pragma once

#include "core/base_server.h"
#include "core/screen_contracts.h"
#include "sleuths/model/sleuth.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"

class CreationScreen : public Display, public MarketPlaceModulesInterface {
protected:
    // Adds the buttons "<" and ">" at the left and right edge of the screen. Without `forward` there is no
    // ">".
    void addStepButtons(Display& screen, double y, const Callback& back, const Callback& forward = {});
    double stepButtonSide() const { return std::round(0.05 * screenWidth); }
    void createMessageBox(const Text& text);

    // Returns a list of the titles that the sleuth can have. `sleuthPrefix` always has the id of the selected
    // title. If the list has the title that was selected before, this title stays selected, and otherwise the
    // first title is selected. The open list scrolls if it is higher than `maxHeight`.
    Ref<ComboBox> titleList(const Sleuth& sleuth, double leastWidth, double maxHeight);
    // Creates two new, empty inputs: `sleuthFirstNameInput` and `sleuthLastNameInput`. The caller has to
    // place them on the screen.
    void makeNameInputs(double width, double height, int firstTabIndex);

    // Checks the names that the player has typed. Then the server creates a sleuth like `wanted` with these
    // names and the chosen title. If the answer is lost, the next try first checks whether the sleuth exists.
    void create(const Ref<Sleuth>& wanted);
    // Loads the player's sleuths again, and then calls finished().
    void refresh();
    // Called after the player's sleuths were loaded again. Don't rely on the screen still being on the stage.
    virtual void finished() = 0;

    double screenWidth = 0, screenHeight = 0;
    Text sleuthPrefix = "0"; // id of the chosen title; "0" for none
    Ref<Input> sleuthFirstNameInput, sleuthLastNameInput;

private:
    void titleChosen(const Ref<ComboBox>& list) { sleuthPrefix = list->selected(); }
    void send(const Ref<Sleuth>& wanted);
    void creationAnswered(Answer& answer);
    void checkWhetherMade(const Ref<Sleuth>& wanted);
    void sendUnlessMade(const Ref<Sleuth>& wanted);
    void refreshed();

    // True after the server has answered that it created the sleuth, until the game has loaded the player's
    // sleuths again. While this is true, another click must not create a second sleuth.
    bool isMade = false;
    bool isUnanswered = false;
    std::vector<Ref<Sleuth>> sleuthsBefore; // the player's sleuths before the last request to create one
};
