// The calls that bring the session's user and save what that player sets.
#pragma once

#include "core/call_for_user.h"

class UserDellbrineSettings;

// The session user's account and settings. Result -2: the server does not know this session (any more).
class UserDataGrab : public Repeatable<CallForUser> {
public:
    UserDataGrab() : Repeatable("user/userDataGrab.php", "userDataGrab") {}

private:
    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

// Saves what the settings screen offers. Whatever the result, the answer's values become the session's.
class UserGameSettingsUpdate : public CallForUser {
public:
    UserGameSettingsUpdate() : CallForUser("user/userGameSettingsUpdate.php", "gameSettingsUpdate") {}
    void build(const UserDellbrineSettings& settings);

private:
    void takeEcho(Answer& answer) override;
};
