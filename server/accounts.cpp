/*
 * Keeps users and their sessions as records in the database. Each user has a record under "user",
 * while records under "username", "email" and "facebookID" lead from such a value back to the
 * user's id. `changeUnique` keeps both sides in step. `accountOf` reads an account, fills gaps
 * with the defaults and leaves out the password hash; `changeAccount` works on the raw record
 * instead. A session is a record whose key contains the digest of its token, so checking one is
 * only a lookup.
 */
#include "server/accounts.h"

#include "platform/codecs.h"
#include "platform/text.h"
#include "server/player_settings.h"

#include <algorithm>
#include <botan/auto_rng.h>
#include <botan/hash.h>
#if __has_include(<botan/argon2fmt.h>)
#include <botan/argon2fmt.h> // Botan 3
#else
#include <botan/argon2.h> // Botan 2
#endif

namespace server {

namespace {

// Returns the hash that is stored for a password. Argon2id makes the hash with 7 MB of memory in 5 rounds.
// More memory with fewer rounds would be just as safe, but slower.
std::string hashed(const std::string& password) {
    Botan::AutoSeeded_RNG random;
    // The random salt gives a different hash each time, even for the same password. So hashes
    // can't be compared as texts, and `isPassword` lets Botan check them.
    return Botan::argon2_generate_pwhash(password.data(), password.size(), random, 1, 7168, 5);
}

// Returns the digest that is stored for a session's token. Unlike passwords, tokens don't need a slow hash:
// they are too long and random to be guessed.
std::string digest(std::string_view token) {
    auto hash = Botan::HashFunction::create_or_throw("SHA-256");
    hash->update(std::string(token));
    auto bytes = hash->final();
    return toHex({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

// These fields also decide what `accountOf` returns. Don't add `password` here, or the hash would
// reach its callers.
const Record NEW_ACCOUNT = {
    {"username", ""},
    {"firstname", ""},
    {"lastname", ""},
    {"email", ""},
    {"country", ""},
    {"stateProvince", ""},
    {"facebookID", ""},
    {"hasPassword", "0"},
    {"ftue_TutorialDialog", "0"},
    {"aliasname", ""},
    {"showAlias", "0"},
    // "1" if other users can see the e-mail address.
    {"publicInfo", "0"},
    {"showBirthday", "0"},
    {"hideYear", "0"},
    {"emailSubscription", "0"},
};

Record newSettings() {
    // Allow each user 5 detectives. The game's profile page has the same limit.
    Record settings = {{"keys", "0"}, {"maxSleuths", "5"}, {"officeID", ""}, {"lastPlayed", ""}};
    for (const PlayerSetting& setting : playerSettings)
        settings[setting.kept] = std::to_string(setting.initial);
    return settings;
}
const Record NEW_SETTINGS = newSettings();

const Record NEW_PROFILE = {
    {"gender", ""},
    {"description", ""},
    {"sleuthtodisplay", ""},
    {"profilepicture", ""},
    // The user's pages on other websites.
    {"twitter", ""},
    {"facebook", ""},
    {"tumblr", ""},
    {"linkedin", ""},
    {"youtube", ""},
    {"instagram", ""},
    {"pinterest", ""},
    {"amazon", ""},
    {"goodreads", ""},
};

// Returns `record` with the values that are stored for the user (`kept`). Takes only fields that `record` has
// already, so that the hash of the password never gets into an answer.
Record withStoredValues(Record record, const std::optional<Record>& kept) {
    if (kept)
        for (auto& [name, value] : record)
            if (auto known = kept->find(name); known != kept->end()) value = known->second;
    return record;
}

} // namespace

NewUser createGuest(Database& database) {
    const std::string userID = database.newNumber("user"), password = toHex(randomBytes(16));
    // The player doesn't know this password, so don't store that the user has one.
    changeAccount(database, userID, {{"password", hashed(password)}});
    return {userID, openSession(database, userID), password};
}

std::string createAccount(Database& database, const std::string& userID, const std::string& username,
                          const std::string& email, const std::string& password) {
    const std::string accountID = isAccount(database, userID) ? database.newNumber("user") : userID;
    // `changeUnique` doesn't check whether another account has the value, so callers must ask
    // `findAccount` first.
    changeUnique(database, accountID, "username", username);
    changeUnique(database, accountID, "email", email);
    // Without a password, a guest's `hasPassword` stays "0", and `isAccount` is false until the
    // caller links a Facebook account.
    if (!password.empty()) changePassword(database, accountID, password);
    return accountID;
}

bool isAccount(Database& database, std::string_view userID) {
    Record account = accountOf(database, userID);
    return account["hasPassword"] == "1" || !account["facebookID"].empty();
}

std::string findAccount(Database& database, std::string_view kind, const std::string& name) {
    // `changeUnique` stores its keys in small letters too. Both must convert in the same way, or
    // names with capitals would not be found.
    auto found = database.find(kind, inSmallLetters(name));
    return found ? found->at("userID") : "";
}

std::string findOrCreateAuthor(Database& database, const std::string& name) {
    if (auto author = database.find("author", name)) return author->at("userID");
    std::string userID = database.newNumber("author");
    database.save("author", name, "", {{"userID", userID}});
    // This name is stored without `changeUnique`, so `findAccount` doesn't find the author by it,
    // and a player can still register the same name.
    database.save("user", userID, "", {{"username", name}});
    return userID;
}

std::string openSession(Database& database, std::string_view userID) {
    std::string token = toHex(randomBytes(32));
    database.save("session", userID, digest(token), {});
    return token;
}

bool isSession(Database& database, std::string_view userID, std::string_view accessToken) {
    return database.has("session", userID, digest(accessToken));
}

void endOtherSessions(Database& database, std::string_view userID, std::string_view accessToken) {
    // Ask this before `removeAll`: afterwards there is no session left to find, and the caller
    // would be logged out too.
    const bool isOwn = isSession(database, userID, accessToken);
    database.removeAll("session", userID);
    if (isOwn) database.save("session", userID, digest(accessToken), {});
}

bool isPassword(Database& database, std::string_view userID, const std::string& password) {
    Record user = database.find("user", userID).value_or(Record());
    // An unknown user or an author has no hash, so the answer is false before Botan is called.
    return user.contains("password") &&
           Botan::argon2_check_pwhash(password.data(), password.size(), user["password"]);
}

void changePassword(Database& database, std::string_view userID, const std::string& password) {
    changeAccount(database, userID, {{"password", hashed(password)}, {"hasPassword", "1"}});
}

void changeUnique(Database& database, const std::string& userID, const std::string& kind,
                  const std::string& value) {
    // Remove the old entry before saving the new one. When "Anna" becomes "ANNA", both have the
    // key "anna", and the other order would delete the new entry. The old value must also be read
    // before `changeAccount` overwrites it.
    database.remove(kind, inSmallLetters(accountOf(database, userID)[kind]), "");
    if (!value.empty()) database.save(kind, inSmallLetters(value), "", {{"userID", userID}});
    changeAccount(database, userID, {{kind, value}});
}

void changeAccount(Database& database, std::string_view userID, Record values) {
    // `merge` adds only the fields that `values` lacks, so new values win over stored ones.
    // `accountOf` would not do here: it leaves out the password hash, which would then be lost
    // when the record is saved.
    values.merge(database.find("user", userID).value_or(Record()));
    database.save("user", userID, "", values);
}

// Counts characters, not bytes: 200 times "é" takes 400 bytes in UTF-8 and is still allowed.
bool isTooLong(std::string_view text) { return charactersOf(text).size() > 200; }

bool isBlank(std::string_view text) {
    constexpr std::u32string_view BLANKS =
        U" \t\r\n\v\f\u0085\u00A0\u1680\u2028\u2029\u202F\u205F\u2060\u3000\uFEFF";
    return std::ranges::all_of(charactersOf(text), [&](char32_t character) {
        // This range has spaces of various widths, and characters without any width, such as
        // U+200B. For an empty text, `all_of` is true.
        return BLANKS.find(character) != BLANKS.npos || (character >= 0x2000 && character <= 0x200F);
    });
}

Record accountOf(Database& database, std::string_view userID) {
    return withStoredValues(NEW_ACCOUNT, database.find("user", userID));
}
Record settingsOf(Database& database, std::string_view userID) {
    return withStoredValues(NEW_SETTINGS, database.find("settings", userID));
}
Record profileOf(Database& database, std::string_view userID) {
    return withStoredValues(NEW_PROFILE, database.find("profile", userID));
}

Record publicRow(Database& database, const std::string& userID) {
    Record account = accountOf(database, userID);
    // Choosing the alias hides only the first and last name. The user name is in the row in either
    // case.
    const bool showsName = account["showAlias"] != "1";
    return {{"userID", userID},
            {"userName", account["username"]},
            {"aliasName", account["aliasname"]},
            {"firstName", showsName ? account["firstname"] : ""},
            {"lastName", showsName ? account["lastname"] : ""},
            {"email", account["publicInfo"] == "1" ? account["email"] : ""},
            {"countryID", account["country"]},
            {"stateProvinceID", account["stateProvince"]},
            {"initials", ""},
            {"cityID", ""},
            {"dateOfBirth", ""}};
}

} // namespace server
