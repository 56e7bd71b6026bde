// The content of the settings screen: sections with their controls.
//
// The sound settings and the size of the map's markers change the player's record at once. The other check
// boxes and the language are read when the settings are saved.
#pragma once

#include "account/player_settings.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"

class SettingsContent : public Display {
public:
    // Adds the sections. `isMarket` is true in the hub, and false in a play. A play has one more section for
    // the story's language, and a play of a draft also has a section with tools for the author.
    void build(double width, bool isMarket);

    // Returns the width that the longest line of the sound section needs.
    static double leastWidth();

    // Returns a copy of the player's settings, with the present state of the check boxes.
    UserDellbrineSettings chosen() const;
    // Returns the language that the player has chosen for the story. Unset if the player hasn't changed the
    // language. Always unset in the hub, where the settings have no list of languages.
    Text newLanguage() const;

private:
    using Field = int UserDellbrineSettings::*;
    // A setting between the buttons "<" and ">", which change it by one.
    struct Stepper {
        // `mute` is null if the setting isn't a volume. While a volume is muted, the stepper shows 0, and its
        // buttons do nothing.
        Field value, mute;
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
