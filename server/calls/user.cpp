// Answers the calls about the session's own user, and one that returns random numbers for scripts.
#include "server/accounts.h"
#include "server/calls/plays.h"
#include "server/json.h"

#include <algorithm>
#include <charconv>
#include <random>

namespace server {

namespace {

// The `result` in the answer to the call `userDataGrab` if the session isn't valid. When the game starts,
// only this `result` makes it forget its stored session and begin with a new guest.
constexpr int STALE_SESSION = -2;

FormVariables userDataGrab(const Request& request) {
    const std::string userID = request["userID"];
    if (!isSession(request.database, userID, request["accessToken"]))
        throw Refused("This session is not valid.", STALE_SESSION);
    Record data = accountOf(request.database, userID);
    data.merge(settingsOf(request.database, userID));
    data["userID"] = userID;
    return {{"userData", jsonOf(data)}};
}

FormVariables gameLastPlayedUpdate(const Request& request) {
    const std::string userID = request["userID"], time = saveLastPlayed(request, playOf(request));
    Record settings = settingsOf(request.database, userID);
    settings["lastPlayed"] = time;
    request.database.save("settings", userID, "", settings);
    return {{"lastPlayedTime", toLocalTime(time)}};
}

int wholeNumber(const std::string& text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

FormVariables generateRandomNumber(const Request& request) {
    auto [least, most] =
        std::minmax({wholeNumber(request["minimumNumber"]), wholeNumber(request["maximumNumber"])});
    std::random_device chance;
    return {{"number", std::to_string(std::uniform_int_distribution(least, most)(chance))}};
}

constexpr Operation operations[] = {
    // `userDataGrab` checks the session itself, because it has a special result for an invalid session.
    {"user/userDataGrab.php", "userDataGrab", Session::none, userDataGrab},
    {"user/userGameLastPlayedUpdate.php", "gameLastPlayedUpdate", Session::user, gameLastPlayedUpdate},
    {"utility/numberUtility.php", "generateRandomNumber", Session::none, generateRandomNumber},
};

} // namespace

constinit const std::span<const Operation> userOperations = operations;

} // namespace server
