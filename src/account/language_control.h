// A window of the hub in which the player chooses the language of the game. If the language changes, the game
// starts again, in order to load its texts.
#pragma once

#include "ui/controls/combo_box.h"
#include "ui/store/store_window.h"

class LanguageControl : public StoreWindow {
public:
    void build();
    void MarketPlaceModuleResize(double stageWidth, double stageHeight) override;

private:
    void addPicker();
    void okButtonClicked();

    Ref<ComboBox> languageComboBox;
};
