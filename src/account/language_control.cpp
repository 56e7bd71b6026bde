/*
 * Shows the hub's window for choosing a language and starts the game again if the choice is a new
 * one. `build` leaves all drawing to `MarketPlaceModuleResize`, which works out the window, its
 * buttons and the picker from the stage's size. The ids of the languages are the values of the
 * picker's options, so OK can compare the selected value directly with Global::switchLanguageID.
 */
#include "account/language_control.h"

#include "account/texts.h"
#include "account/upper_layers.h"
#include "core/global.h"
#include "text/common_texts.h"
#include "text/language.h"
#include "text/language_calls.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"

using namespace StoreUI;

void LanguageControl::build() {
    name = "languageScreen";
    MarketPlaceModuleResize(Global::stage->stageWidth, Global::stage->stageHeight);
}

void LanguageControl::MarketPlaceModuleResize(double stageWidth, double stageHeight) {
    const double width = std::round(0.4 * stageWidth), height = std::round(0.4 * stageHeight);
    draw({.width = width,
          .height = height,
          .title = TextIDs::getText(TextIDs::LanguageSettings),
          .hasCloseButton = false,
          .layerCloses = false});
    // The buttons lie on both sides of the middle with a gap of 20. On a stage of 1000 x 600, the
    // window is 400 x 240 and a button 80 x 36, so OK reaches from 110 to 190 and Back starts at
    // 210.
    const double buttonWidth = std::round(0.2 * width), buttonHeight = std::round(0.15 * height);
    const double y = height - buttonHeight - MARGIN;
    addButton(*panel, TextIDs::OK, {width / 2 - 10 - buttonWidth, y, buttonWidth, buttonHeight},
              {this, &LanguageControl::okButtonClicked});
    addButton(*panel, TextIDs::Back, {width / 2 + 10, y, buttonWidth, buttonHeight},
              {this, &StoreWindow::close})
        ->closesWindow = true;
    addPicker();
}

void LanguageControl::addPicker() {
    constexpr double HEIGHT = 28;
    auto white = font(TextLibrary::NORMAL, 0xFFFFFF);
    const Text label = TextIDs::getText(TextIDs::Language);
    const double labelWidth = white->getTextBoundaries(label).width, left = std::round(0.2 * inside.width),
                 top = inside.y + 40;
    white->print(panel, label, left, top + (HEIGHT - white->lineHeight()) / 2);
    const double x = left + labelWidth + 10;
    // The box is three times as wide as the label, but ends at 85% of the inside width at the
    // latest. With an inside width of 360 and a label of 60, x is 142 and the width is min(180,
    // 164) = 164.
    languageComboBox = make<ComboBox>(x, top, std::min(3 * labelWidth, 0.85 * inside.width - x), HEIGHT);
    languageComboBox->name = "language";
    for (const auto& language : Language::LanguageDictionary)
        if (language->LanguagePublished)
            languageComboBox->addOption(LanguageTranslatedText::getTextByID(language->nameID),
                                        language->LanguageId);
    languageComboBox->setSelectedByValue(Global::switchLanguageID);
    panel->addChild(languageComboBox);
}

void LanguageControl::okButtonClicked() {
    const Text chosen = languageComboBox->selected();
    // Without a selection, or with the language already in use, the window just closes and the
    // game isn't restarted.
    if (!chosen.isSet() || chosen == Global::switchLanguageID) return close();
    chooseLanguage(chosen);
    UpperLayers::startAgain();
}
