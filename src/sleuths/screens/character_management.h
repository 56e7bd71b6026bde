// A window about one of the player's sleuths, over the profile. A button deletes the sleuth and their saved
// plays. The window then sends "sleuthDeleted", and the screen that opened the window must remove it.
#pragma once

#include "core/base_server.h"
#include "sleuths/model/sleuth.h"
#include "ui/store/store_window.h"

class CharacterManagement : public StoreWindow {
public:
    void build(double width, double height, const Ref<Sleuth>& sleuth);
    void MarketPlaceModuleResize(double width, double height) override;

private:
    void createInterface();
    void promptDeleteSleuth();
    void cancelDeleteSleuth() { removeChildNamed("promptOpacity"); }
    void confirmDeleteSleuth();
    void deletionAnswered(Answer* refusal);

    double sizeWidth = 0, sizeHeight = 0;
    Ref<Sleuth> sleuth;
};
