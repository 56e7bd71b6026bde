// The content of the settings screen: sections with their controls. The sound settings and the size of the
// markers change the player's record at once. The other controls are read when the screen closes.
#pragma once

#include "account/player_settings.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"

class SettingsContent : public Display {
public:
    // In a play, there is also the language of the story, and a section for authors if this is a base story.
    // The button for the current status, in that section, only sends "showCurrentStatus": the settings screen
    // then replaces itself with a viewer.
    void build(double width, bool isMarket);

    // Returns the width that the longest line of the sound section needs.
    static double leastWidth();

    // Returns the player's record, but with the present state of the check boxes.
    UserDellbrineSettings chosen() const;
    // Returns the story's new language. Unset if the player hasn't changed it, and in the hub, where it can't
    // be changed.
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
