// Answers the calls that register users, log them in, and change their accounts. A new account can be used at
// once, because this server sends no e-mails.
#include "core/email_check.h"
#include "platform/text.h"
#include "server/accounts.h"
#include "server/calls/calls.h"
#include "server/calls/reasons.h"
#include "server/merge_guest.h"
#include "server/tables/texts.h"

#include <algorithm>

namespace server {

namespace {

FormVariables checkRegister(const Request& request) {
    // Remove blanks at the ends, because phones add a blank after a word.
    const std::string username(trimmed(request["username"])), email(trimmed(request["email"])),
        password = request["password"];
    if (isBlank(username)) throw Refused(reason::NO_USER_NAME);
    if (email.empty() || password.empty())
        throw Refused("An account needs an e-mail address and a password.");
    if (isTooLong(username) || isTooLong(email) || isTooLong(password)) throw Refused(reason::TOO_LONG);
    if (!emailCheck(email)) throw Refused(reason::NO_ADDRESS);
    constexpr int NAME_TAKEN = -5, EMAIL_IN_USE = -6;
    if (!findAccount(request.database, "username", username).empty())
        throw Refused("Somebody has that name.", NAME_TAKEN);
    if (!findAccount(request.database, "email", email).empty())
        throw Refused("Somebody has that e-mail address.", EMAIL_IN_USE);
    const std::string userID = createAccount(request.database, request["userID"], username, email, password);
    if (request["autoLogin"] != "1") return {};
    return {{"userID", userID}, {"accessToken", openSession(request.database, userID)}};
}

// Opens a session for the account, and gives it everything that the guest has.
FormVariables logIn(const Request& request, const std::string& userID) {
    if (!isAccount(request.database, request["userID"]))
        mergeGuest(request.database, request["userID"], userID);
    return {{"userID", userID},
            {"username", accountOf(request.database, userID)["username"]},
            {"accessToken", openSession(request.database, userID)}};
}

FormVariables checkLogin(const Request& request) {
    const std::string username(trimmed(request["username"])),
        userID = findAccount(request.database, "username", username);
    if (!isPassword(request.database, userID, request["password"]))
        throw Refused("User name or password is wrong.");
    return logIn(request, userID);
}

// Changes a forgotten password, and tells the player the user name, which may be forgotten too. If the
// request has no new password, asks the player for it, because this server can't send an e-mail.
FormVariables checkForgotPassword(const Request& request) {
    constexpr int UNKNOWN_ADDRESS = -2;
    const std::string email(trimmed(request["email"])),
        password = request["passwordNew"], userID = findAccount(request.database, "email", email);
    if (userID.empty()) throw Refused("Nobody has that e-mail address.", UNKNOWN_ADDRESS);
    if (password.empty()) return {{"needsPassword", "1"}};
    if (isTooLong(password)) throw Refused(reason::TOO_LONG);
    changePassword(request.database, userID, password);
    // End the account's sessions, because somebody else may have logged in with the old password. But keep
    // the session of this request, which belongs to the account if the player has only just registered.
    endOtherSessions(request.database, userID, request["accessToken"]);
    return {{"username", accountOf(request.database, userID)["username"]}};
}

// --- Facebook ---

// Returns the player's id at Facebook. Refuses the request if Facebook hasn't confirmed this id.
std::string confirmedID(const Request& request) {
    if (!request.facebookID) throw Refused(reason::NO_SOCIAL_NETWORK);
    if (request.facebookID->empty() || *request.facebookID != request["facebookID"])
        throw Refused(reason::NOT_CONFIRMED);
    return *request.facebookID;
}

// Returns whether a player can type this name in the login form. The game's inputs replace curly quotation
// marks, and leave out characters that the game's fonts don't have.
bool isTypeable(const std::string& name) {
    return std::ranges::all_of(charactersOf(name), [](char32_t letter) {
        return canBePrinted(letter) && (letter < U'‘' || letter > U'‟');
    });
}

// Returns a user name that is still free: the player's first name, with a number if somebody else has it. If
// the player couldn't type this name in the login form, takes "Facebook" instead.
std::string freeName(const Request& request) {
    std::string name(trimmed(request["firstName"]));
    if (isBlank(name) || isTooLong(name) || !isTypeable(name)) name = "Facebook";
    std::string free = name;
    for (int number = 2; !findAccount(request.database, "username", free).empty(); ++number)
        free = name + " " + std::to_string(number);
    return free;
}

// Logs in to the account that is linked to the player's Facebook account. If there is none, turns the guest
// into an account without a password.
FormVariables facebookLogin(const Request& request) {
    const std::string facebookID = confirmedID(request), email = request["email"];
    std::string userID = findAccount(request.database, "facebookID", facebookID);
    if (userID.empty()) {
        // Don't create a second account for a player who has one already. Also don't log in to that account,
        // because nobody has confirmed the address.
        if (!findAccount(request.database, "email", email).empty()) throw Refused(reason::HAS_ACCOUNT);
        userID = createAccount(request.database, request["userID"], freeName(request),
                               emailCheck(email) && !isTooLong(email) ? email : "", "");
        changeUnique(request.database, userID, "facebookID", facebookID);
    }
    return logIn(request, userID);
}

FormVariables addFB(const Request& request) {
    const std::string facebookID = confirmedID(request), userID = request["userID"],
                      owner = findAccount(request.database, "facebookID", facebookID);
    if (!isAccount(request.database, userID)) throw Refused("A guest has no account.");
    if (!owner.empty() && owner != userID) throw Refused(reason::FACEBOOK_TAKEN);
    changeUnique(request.database, userID, "facebookID", facebookID);
    return {};
}

FormVariables removeFB(const Request& request) {
    if (accountOf(request.database, request["userID"])["hasPassword"] != "1")
        throw Refused(reason::NEEDS_PASSWORD);
    changeUnique(request.database, request["userID"], "facebookID", "");
    return {};
}

// --- changing the account ---
//
// `updateEmail`, `updatePassword` and `updateValue` each change one part of the account. They return what the
// answer says about this part: a word such as "emailSuccess", or "EmailFail: " and the reason. Empty if there
// is nothing to say, for example because the request doesn't change this part. The other parts are changed
// even if one is refused.

std::string failure(const std::string& key, const char* why) { return key + "Fail: " + why; }

std::string updateEmail(const Request& request) {
    const std::string userID = request["userID"], email = request["emailNew"];
    if (email.empty()) return "";
    const std::string known = accountOf(request.database, userID)["email"];
    // Succeed if the account has this address already: the game may have missed the answer to its first
    // request, and sent the request again.
    if (email == known) return "emailSuccess";
    if (request["emailCurrent"] != known) return failure("Email", reason::WRONG_ADDRESS);
    if (email != request["emailNewVerify"]) return failure("Email", "The new addresses differ.");
    if (!emailCheck(email)) return failure("Email", reason::NO_ADDRESS);
    if (isTooLong(email)) return failure("Email", reason::TOO_LONG);
    if (auto owner = findAccount(request.database, "email", email); !owner.empty() && owner != userID)
        return failure("Email", reason::ADDRESS_TAKEN);
    changeUnique(request.database, userID, "email", email);
    return "emailSuccess";
}

std::string updatePassword(const Request& request) {
    const std::string password = request["passwordNew"];
    if (password.empty()) return "";
    const bool hasPassword = accountOf(request.database, request["userID"])["hasPassword"] == "1";
    if (hasPassword && !isPassword(request.database, request["userID"], request["passwordCurrent"]))
        return isPassword(request.database, request["userID"], password)
                   ? "passwordSuccess" // changed already, but the game has missed the answer
                   : failure("Password", reason::WRONG_PASSWORD);
    if (password != request["passwordNewVerify"]) return failure("Password", "The new passwords differ.");
    if (isTooLong(password)) return failure("Password", reason::TOO_LONG);
    changePassword(request.database, request["userID"], password);
    // End all other sessions, because somebody else may have logged in with the old password.
    endOtherSessions(request.database, request["userID"], request["accessToken"]);
    return "passwordSuccess";
}

constexpr struct AccountValue {
    const char *variable, *kept, *key;
    enum { name, place, choice } kind;
} accountValues[] = {
    {"nameFirst", "firstname", "firstname", AccountValue::name},
    {"nameLast", "lastname", "lastname", AccountValue::name},
    {"alias", "aliasname", "alias", AccountValue::name},
    {"countryID", "country", "country", AccountValue::place},
    {"stateProvinceID", "stateProvince", "province", AccountValue::place},
    {"showOnlyAlias", "showAlias", "showAlias", AccountValue::choice},
    {"showBirthday", "showBirthday", "showBirthday", AccountValue::choice},
    {"hideYear", "hideYear", "hideYear", AccountValue::choice},
    {"infoPublic", "publicInfo", "publicInfo", AccountValue::choice},
    {"emailSubscription", "emailSubscription", "newsletter", AccountValue::choice},
};

std::string updateValue(const Request& request, const AccountValue& which) {
    const std::string value = request[which.variable], key = which.key;
    if (value.empty()) return "";
    if (isTooLong(value)) return failure(key, reason::TOO_LONG);
    if (which.kind == AccountValue::choice && value != "0" && value != "1")
        return failure(key, "It is neither on nor off.");
    changeAccount(request.database, request["userID"], {{which.kept, value}});
    return which.kind == AccountValue::name ? key + "Success" : "";
}

FormVariables accountUpdate(const Request& request) {
    if (!isAccount(request.database, request["userID"]))
        throw Refused("AccountFail: A guest has no account.");
    std::string message;
    auto tell = [&](const std::string& part) {
        message += message.empty() || part.empty() ? part : " " + part;
    };
    tell(updateEmail(request));
    tell(updatePassword(request));
    for (const AccountValue& value : accountValues) tell(updateValue(request, value));
    return {{"result", message.find("Fail") == message.npos ? "1" : "0"}, {"message", message}};
}

constexpr Operation operations[] = {
    {"login/registerClicked.php", "checkRegister", Session::user, checkRegister},
    {"login/loginClicked.php", "checkLogin", Session::user, checkLogin},
    {"login/sendClicked.php", "checkForgotPassword", Session::user, checkForgotPassword},
    {"login/facebookLogin.php", "facebookLogin", Session::user, facebookLogin},
    {"user/facebookAccountConnect.php", "ADDingFB", Session::user, addFB},
    {"user/facebookAccountDisconnect.php", "removeFB", Session::user, removeFB},
    {"user/userAccountUpdate.php", "accountUpdate", Session::user, accountUpdate},
};

} // namespace

constinit const std::span<const Operation> accountOperations = operations;

} // namespace server
