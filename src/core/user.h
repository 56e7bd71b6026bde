// A player's account. It belongs to the player who uses the game now, or to somebody else, such as a friend
// or the author of a story.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class User : public Object {
public:
    Text UserID;
    Text Username; // for logging in
    Text FirstName, LastName, Initials;
    Text Email;
    Text Alias; // the name that other players usually see; if empty, they see the user name
    Text CountryID, StateProvinceID, CityID;
    Text DateOfBirth;            // no screen uses it
    Text FacebookID;             // empty if no Facebook account is connected
    bool hasPassword = false;    // without a password, the player can log in only with Facebook
    int FTUE_TutorialDialog = 0; // progress in the very first tutorial; no screen uses it

    // The player's choices: what others may see of the account, and whether to get news by e-mail.
    bool InfoPublic = false, ShowAsAlias = false, ShowBirthday = false, HideYearOfBirth = false,
         EmailSubscription = false;

    static inline OfSession<Registry<User>> UserDictionary;
    // The users on the page of search results that is shown, in the server's order.
    static inline OfSession<Registry<User, Repeated::listedTwice>> UserSearchDictionary;
};

namespace Global {

// The account of the player who uses the game now. Each time the server sends the account's data, a new
// record replaces the old one. Before the first time, the record is empty.
inline OfSession<Ref<User>> currentUser = make<User>();

} // namespace Global
