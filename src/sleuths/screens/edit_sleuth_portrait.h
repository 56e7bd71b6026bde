// Chooses the picture of the player's profile among the portraits of all packs, eight to a page. A choice is
// in the local profile at once, and told by "portraitSelected". "screenClose" follows when the picker has
// gone.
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
    size_t index = 0; // of the page
};
