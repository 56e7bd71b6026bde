// Two server calls for the user of the session: one loads the account and the settings, the other saves the
// settings.
#pragma once

#include "core/call_for_user.h"

class UserDellbrineSettings;

// Loads the account and the settings of the session's user. Result -2: the session isn't valid.
class UserDataGrab : public Repeatable<CallForUser> {
public:
    UserDataGrab() : Repeatable("user/userDataGrab.php", "userDataGrab") {}

private:
    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

// Saves the player's settings. The game then uses the settings in the server's answer. If the answer has
// none, for example because the server has refused the save, the game's settings stay as they are.
class UserGameSettingsUpdate : public CallForUser {
public:
    UserGameSettingsUpdate() : CallForUser("user/userGameSettingsUpdate.php", "gameSettingsUpdate") {}
    void build(const UserDellbrineSettings& settings);

private:
    void takeEcho(Answer& answer) override;
};
