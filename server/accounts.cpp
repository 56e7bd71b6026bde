#include "server/accounts.h"

#include "platform/codecs.h"

#include <botan/argon2.h>
#include <botan/auto_rng.h>
#include <botan/hash.h>

namespace server {

namespace {

// Argon2id with what is advised for logins: 19 MB and two rounds, about 40 ms.
std::string hashed(const std::string& password) {
    Botan::AutoSeeded_RNG random;
    return Botan::argon2_generate_pwhash(password.data(), password.size(), random, 1, 19456, 2);
}

// A token is long and random, so a plain digest hides it.
std::string digest(std::string_view token) {
    auto hash = Botan::HashFunction::create_or_throw("SHA-256");
    hash->update(std::string(token));
    auto bytes = hash->final();
    return toHex({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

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
    // What others may see, and what the user wants to get.
    {"aliasname", ""},
    {"showAlias", "0"},
    {"publicInfo", "0"},
    {"showBirthday", "0"},
    {"hideYear", "0"},
    {"emailSubscription", "0"},
};

const Record NEW_SETTINGS = {
    {"keys", "0"},
    {"maxSleuths", "6"},
    {"officeID", ""},
    {"lastPlayed", ""},
    {"locMarkerSize", "0"},
    {"showNeighbourhoods", "1"},
    {"maximizeDisplay", "0"},
    {"large_text", "0"},
    {"showTooltips", "1"},
    {"showScripts", "0"},
    // Sound.
    {"musicMute", "0"},
    {"soundMute", "0"},
    {"voMute", "0"},
    {"voConvoMute", "0"},
    {"musicVolume", "10"},
    {"soundVolume", "10"},
    {"voVolume", "10"},
    {"voConvoVolume", "10"},
};

const Record NEW_PROFILE = {
    {"gender", ""},
    {"description", ""},
    {"sleuthtodisplay", ""},
    {"profilepicture", ""},
    // Pages elsewhere.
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

// Only the names of a new record come out, so that what proves a password or a token stays inside.
Record changed(Record record, const std::optional<Record>& kept) {
    if (kept)
        for (auto& [name, value] : record)
            if (auto known = kept->find(name); known != kept->end()) value = known->second;
    return record;
}

NewUser createUser(Store& store, const std::string& password, Record record) {
    NewUser user{store.newNumber("user"), toHex(randomBytes(32)), password};
    record["token"] = digest(user.accessToken);
    record["password"] = hashed(password);
    store.save("user", user.userID, "", record);
    return user;
}

std::string inSmallLetters(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}

} // namespace

NewUser createGuest(Store& store) { return createUser(store, toHex(randomBytes(16)), {}); }

NewUser createAccount(Store& store, const std::string& username, const std::string& email,
                      const std::string& password) {
    NewUser user =
        createUser(store, password, {{"username", username}, {"email", email}, {"hasPassword", "1"}});
    store.save("username", inSmallLetters(username), "", {{"userID", user.userID}});
    store.save("email", inSmallLetters(email), "", {{"userID", user.userID}});
    return user;
}

std::string accountWith(Store& store, std::string_view kind, const std::string& name) {
    auto found = store.find(kind, inSmallLetters(name));
    return found ? found->at("userID") : "";
}

std::string authorNamed(Store& store, const std::string& name) {
    if (auto author = store.find("author", name)) return author->at("userID");
    std::string userID = store.newNumber("author");
    store.save("author", name, "", {{"userID", userID}});
    store.save("user", userID, "", {{"username", name}, {"token", ""}, {"password", ""}});
    return userID;
}

bool isSession(Store& store, std::string_view userID, std::string_view accessToken) {
    auto user = store.find("user", userID);
    return user && user->at("token") == digest(accessToken);
}

Record accountOf(Store& store, std::string_view userID) {
    return changed(NEW_ACCOUNT, store.find("user", userID));
}
Record settingsOf(Store& store, std::string_view userID) {
    return changed(NEW_SETTINGS, store.find("settings", userID));
}
Record profileOf(Store& store, std::string_view userID) {
    return changed(NEW_PROFILE, store.find("profile", userID));
}

} // namespace server
