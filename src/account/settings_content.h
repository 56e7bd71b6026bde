// The sections of the settings screen and their controls. Sound and marker size change the player's record at
// once; the other controls are read when the screen closes.
#pragma once

#include "account/player_settings.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"

class SettingsContent : public Display {
public:
    // In a play there is also the story's language, and for a base story the authors' section. It sends
    // "showCurrentStatus" for the one tool that takes the screen's place.
    void build(double width, bool isMarket);

    // What the longest line of sound controls needs.
    static double leastWidth();

    // The player's record with what the boxes say.
    UserDellbrineSettings chosen() const;
    // Unset while the picker shows what it started with, and without one.
    Text newLanguage() const;

private:
    using Field = int UserDellbrineSettings::*;
    // "<", a value of the record, and ">".
    struct Stepper {
        Field value, mute; // a muted one shows 0, and stays as it is
        int most;
        Ref<Display> shown = {};
    };

    void addSection(const TextID& title);
    Ref<CheckBox> addCheckBox(const TextID& label, int state, double x = 0);
    void addBoxesOf(PlayerSetting::Section section);
    void addStepper(Stepper stepper, const TextID& label, const TextID& less, const TextID& more);
    void addMarkerSize();
    void addLanguage();
    void addSound();
    void addAuthorTools();

    void showValues();
    void step(size_t stepper, int by);
    void muteClicked();
    void muteAllClicked();
    void statusClicked() { send("showCurrentStatus"); }

    double lineWidth = 0, bottom = 0;
    bool isMarket = false;
    std::vector<Stepper> steppers;
    std::vector<std::pair<Field, Ref<CheckBox>>> settingBoxes, muteBoxes;
    Ref<CheckBox> muteAllCheckBox;
    Ref<ComboBox> gameLanguageComboBox;
    Text firstLanguage;
};
