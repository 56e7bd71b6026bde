/*
 * Sets the address, cipher key and shift table that are shared by the whole program, either from a
 * StoryServer or from the settings. Also looks up English texts and runs calls that report a lost
 * connection.
 */
#include "app/connect.h"

#include "core/encryption_utility.h"
#include "core/settings.h"
#include "server/story_server.h"
#include "server/tables/texts.h"
#include "text/language_calls.h"
#include "text/upper_layers.h"

#include <sstream>

namespace {

void connect(const Text& address, const Text& cipherKey, const std::array<int, 4>& shiftTable) {
    BaseServer::PRODUCTION_URL = BaseServer::theFileBase = address;
    Global::BLOWFISH_KEY = cipherKey;
    EncryptionUtility::SHIFT_ARRAY = shiftTable;
}

} // namespace

void connectTo(const server::StoryServer& server) {
    connect(server.address(), server.cipherKey(), server.shiftTable());
}

void connectToNamedServer() {
    std::array<int, 4> shifts{};
    std::istringstream table(Settings::text("shiftTable").str());
    // Shifts that can't be read stay 0: "3 5" gives 3, 5, 0, 0.
    for (int& shift : shifts) table >> shift;
    connect(Settings::text("server"), Settings::text("cipherKey"), shifts);
}

Text UpperLayers::englishOf(const Text& textID) {
    // The lowest id that newText (text/text_ids.h) can return. Lower ids belong to the texts of servers and
    // stories.
    constexpr double FIRST_NEW_TEXT = 1'500'000'000;
    // 1499999999 gives an empty text; 1500000000 is looked up, and is also empty if unknown.
    if (leadingInteger(textID) < FIRST_NEW_TEXT) return {};
    const auto& english = server::languages().front().words;
    const auto words = english.find(textID.str());
    return words == english.end() ? Text() : words->second;
}

void runRequiredCall(const Ref<BaseServer>& call, const Callback& next) {
    // Set before the call runs, so that it is in place when the connection fails.
    call->whenLost = {&showNotConnected};
    call->runServerCall(next);
}
