// What the player sees of an error: one window that gathers all reports, and one that ends the way to the
// hub.
#pragma once

#include "core/lifetime.h"
#include "core/screen_contracts.h"
#include "platform/display.h"

class Scrollbar;

// Shows the gathered texts. "Okay" closes it, "Clear" forgets them.
class ErrorHandler : public Display, public MarketPlaceModulesInterface {
public:
    void build();
    void MarketPlaceModuleResize(double, double) override { draw(); }

private:
    void draw(); // as large as the stage
    void printErrors();
    void ClearErrors();

    Ref<Display> textArea;
    Ref<Scrollbar> scrollbar; // none before there is a theme
};

// For what the game can't go on without. It covers the stage; its one button runs the login chain anew.
class FatalServerError : public Display, public MarketPlaceModulesInterface {
public:
    void build(const Text& message);
    void MarketPlaceModuleResize(double, double) override { draw(); }

private:
    void draw(); // as large as the stage

    Text message;
};

// The address for bug reports, at the top of the stage while the game connects.
class DellbrineBugInformationDisplay : public Display {
public:
    void build();

private:
    void writeMail();
};

namespace Global {

inline OfRun<Text> errorString = ""; // blocks with an empty line between them

} // namespace Global
