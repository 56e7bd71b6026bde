// An account: the session's own, and those of the players met through friends, invitations and the search.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class User : public Object {
public:
    Text UserID;
    Text Username; // for logging in
    Text FirstName, LastName, Initials;
    Text Email;
    Text Alias; // stands for the name while ShowAsAlias is 1
    Text CountryID, StateProvinceID, CityID;
    Text DateOfBirth;            // as the server writes it
    Text FacebookID;             // empty without a connected account
    bool hasPassword = false;    // without one, only the social network logs in
    int FTUE_TutorialDialog = 0; // of the very first tutorial

    // 1 for yes.
    bool InfoPublic = false, ShowAsAlias = false, ShowBirthday = false, HideYearOfBirth = false,
         EmailSubscription = false;

    static inline OfSession<Registry<User>> UserDictionary;
    // What the search has found, in the order of its answers.
    static inline OfSession<Registry<User, Repeated::listedTwice>> UserSearchDictionary;
};

namespace Global {

// The session's user: a new record with every answer that tells of it, an empty one before.
inline OfSession<Ref<User>> currentUser = make<User>();

} // namespace Global
