// The windows that show errors to the player. To report an error, call the functions in core/report.h.
//
// ErrorHandler opens at each new error. It also lists the earlier errors, until the list is emptied.
// FatalServerError opens when the game can't go on.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class Scrollbar;

// The window that lists all errors so far. One button closes it, the other empties the list.
class ErrorHandler : public Display, public MarketPlaceModulesInterface {
public:
    void build();
    void MarketPlaceModuleResize(double, double) override { draw(); }

private:
    void draw(); // builds the window for the current size of the stage
    void printErrors();
    void ClearErrors();

    Ref<Display> textArea;
    Ref<Scrollbar> scrollbar; // empty if no theme is loaded
};

// The window for errors after which the game can't go on. It covers the whole stage. Its only button starts
// the game again, but doesn't load the packaged files again.
class FatalServerError : public Display, public MarketPlaceModulesInterface {
public:
    void build(const Text& message);
    void MarketPlaceModuleResize(double, double) override { draw(); }

private:
    void draw(); // builds the window for the current size of the stage

    Text message;
};

// The e-mail address for bug reports. It is at the top right of the stage for a short time while the game
// starts. A click begins an e-mail.
class DellbrineBugInformationDisplay : public Display {
public:
    void build();

private:
    void writeMail();
};

namespace Global {

inline OfRun<Text> errorString = ""; // the errors that ErrorHandler lists, with an empty line between them

} // namespace Global
