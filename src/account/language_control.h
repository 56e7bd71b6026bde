// A window of the hub in which the player chooses the language of the game. If the player chooses another
// language, the game starts again and loads its texts in that language.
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
