// What a player tells the others.
#pragma once

#include "core/lifetime.h"
#include "platform/object.h"
#include "platform/text.h"

class UserProfile : public Object {
public:
    Text UserID;
    Text Gender;
    Text Description;
    Text SleuthToDisplay; // a sleuth's id
    Text ProfilePicture;

    // The player's pages elsewhere: what follows the site's own address.
    Text Twitter, Facebook, Tumblr, Linkedin, YouTube, Instagram, Pinterest, Amazon, GoodReads;
};

namespace Global {

// The session user's own; none before the server has told it.
inline OfSession<Ref<UserProfile>> currentUserProfile;

} // namespace Global
