// What a player tells other players: a description, a picture, and pages on other websites.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"
#include "platform/text.h"

class UserProfile : public Object {
public:
    Text UserID;
    Text Gender;
    Text Description;
    Text SleuthToDisplay; // id of a sleuth; no screen shows it
    Text ProfilePicture;

    // The player's names on other websites. The addresses of the player's pages there contain these names.
    Text Twitter, Facebook, Tumblr, Linkedin, YouTube, Instagram, Pinterest, Amazon, GoodReads;
};

namespace Global {

// The current user's profile. Empty until the server has sent it.
inline OfSession<Ref<UserProfile>> currentUserProfile;

} // namespace Global
