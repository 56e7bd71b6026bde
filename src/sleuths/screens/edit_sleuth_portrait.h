// A window in which the player chooses the picture for their own profile. The window writes the chosen
// portrait into `Global::currentUserProfile` and sends "portraitSelected". The screen that opened the window
// then has to save the profile. When the window has closed, it sends "screenClose".
#pragma once

#include "sleuths/model/sleuth_profile.h"
#include "ui/store/store_window.h"

class EditSleuthPortrait : public StoreWindow {
public:
    void build(double width, double height);
    void MarketPlaceModuleResize(double width, double height) override;

private:
    void createInterface();
    void scrollPage(int step);
    void choosePortrait(const Text& profileID);
    void closed() override { send("screenClose"); }

    double sizeWidth = 0, sizeHeight = 0;
    std::vector<Ref<SleuthProfile>> portraitArray;
    size_t index = 0; // index of the page that is shown, from 0
};
