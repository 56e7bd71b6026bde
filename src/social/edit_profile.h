// The form in which the player edits their public profile. It is open over ProfileInterface, which shows the
// profile. When the form closes, it sends the event "update", and ProfileInterface draws the profile again.
// This is necessary even if the player hasn't pressed Apply, because a newly chosen portrait is already in
// `Global::currentUserProfile`.
#pragma once

#include "core/base_server.h"
#include "core/user_profile.h"
#include "ui/controls/check_box.h"
#include "ui/controls/input.h"
#include "ui/store/store_window.h"

class EditProfile : public StoreWindow {
public:
    void build(double width, double height) { MarketPlaceModuleResize(width, height); }
    void MarketPlaceModuleResize(double width, double height) override;

private:
    void addRows();
    Ref<Input> addInput(const Text& label, const Text& text, int longest);
    void addField(const Text& label, Text UserProfile::*field, int longest);
    void addPortrait();
    void getProfilePicture();
    void changeProfilePicture();

    void saveData();
    void profileSaved(const Ref<UserProfile>& profile, const Ref<UserProfile>& before, Answer& answer);
    void accountSaved(Answer& answer);
    void closed() override { send("update"); }

    double sizeWidth = 0, sizeHeight = 0;
    double rowWidth = 0, bottom = 0; // width of each row, and lower edge of the last row so far
    Ref<Display> rows, picPlaceholder;
    Ref<Input> aliasInput;
    Ref<CheckBox> showAgeCheckBox;
    std::vector<std::pair<Text UserProfile::*, Ref<Input>>> inputs;
};
