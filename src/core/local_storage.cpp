#include "core/local_storage.h"

#include "core/base_server.h"
#include "core/text_utility.h"
#include "platform/storage.h"

#include <optional>

namespace {

constexpr auto LANGUAGE = "languageID";

std::optional<Storage> opened;

// Returns the name of the file that keeps the values. Never change how this name is made, or players lose the
// values on their devices. Of the server's address, the name contains only the 9th to the 16th character. Two
// servers with the same characters there share a file.
Text storeName() {
    return TextUtility::processConstantString("QVRN-Dellbrine-Beta" + cut(BaseServer::theFileBase, 8, 16) +
                                              BaseServer::serverVersionFolder);
}

Storage& store() {
    if (!opened) opened.emplace(storeName());
    return *opened;
}

Text read(const char* key) { return store().text(key).str(); }

} // namespace

Text LocalStorage::getTempID() { return read("tempID"); }
void LocalStorage::setTempID(const Text& id) { store().setText("tempID", id); }

Text LocalStorage::getAccessToken() { return read("accesstoken"); }
void LocalStorage::setAccessToken(const Text& token) { store().setText("accesstoken", token); }

bool LocalStorage::getIsTemp() { return store().flag("isTemp"); }
void LocalStorage::setIsTemp(bool isGuest) { store().setFlag("isTemp", isGuest); }

Text LocalStorage::getUsername() { return read("username"); }
void LocalStorage::setUsername(const Text& name) { store().setText("username", name); }

Text LocalStorage::getIPAddress() { return read("ipAddress"); }
void LocalStorage::setIPAdress(const Text& address) { store().setText("ipAddress", address); }

void LocalStorage::storeGuest(const Text& id, const Text& token, const Text& ipAddress) {
    store().setTexts({{"tempID", id},
                      {"accesstoken", token},
                      {"isTemp", "true"},
                      {"username", Text()},
                      {"ipAddress", ipAddress}});
}

void LocalStorage::storeAccount(const Text& id, const Text& token, const Text& username) {
    store().setTexts({{"tempID", id}, {"accesstoken", token}, {"isTemp", "false"}, {"username", username}});
}

Text LocalStorage::getLanguageID() { return read(LANGUAGE); }
void LocalStorage::setLanguageID(const Text& id) { store().setText(LANGUAGE, id); }

bool LocalStorage::clearAll() { return store().clear(LANGUAGE); }
void LocalStorage::close() { opened.reset(); }
