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

} // namespace

Guest createGuest(Store& store) {
    Guest guest{store.newNumber("user"), toHex(randomBytes(32)), toHex(randomBytes(16))};
    store.save("user", guest.userID, "",
               {{"token", digest(guest.accessToken)}, {"password", hashed(guest.password)}});
    return guest;
}

bool isSession(Store& store, std::string_view userID, std::string_view accessToken) {
    auto user = store.find("user", userID);
    return user && user->at("token") == digest(accessToken);
}

} // namespace server
