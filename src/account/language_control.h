// The hub's picker for the language of the game. Another language runs the start again, to fetch its words.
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
