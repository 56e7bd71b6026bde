// A form in the store's look: a panel with a title, an "X", space for inputs, and buttons along its lower
// edge. Enter presses the first button.
//
//     const std::vector<Form::Action> actions{{TextIDs::OK, {this, &ForgotPasswordDialog::sendAddress}}};
//     auto form = make<Form>(width, height, TextIDs::ForgotPassword, actions);
//     form->on("screenExit", {this, &StoreWindow::close});
//
// The form sends "screenExit" when the player clicks the "X", and when `closeScreen` is called. Listen for
// this event, and then remove the form.
#pragma once

#include "ui/store/input_rows.h"
#include "ui/store/redraw.h"

class Form : public Display, public MarketPlaceModulesInterface {
public:
    struct Action {
        TextID label;
        Callback onClick;
    };
    void build(double width, double height, const TextID& title, const std::vector<Action>& actions);
    void MarketPlaceModuleResize(double width, double height) override;
    void closeScreen() { send("screenExit"); }

    Rect room; // the space for inputs, between the title and the buttons

protected:
    // Adds the inputs of a derived form, inside `room`. Runs each time the form is drawn.
    virtual void addFields() {}

private:
    void addButtons(double width, double height);
    void listenForEnter();
    void pressEnter();

    TextID title{};
    std::vector<Action> actions; // one for each button; Enter runs the first
};
