#include "server/facebook.h"

#include "platform/codecs.h"
#include "server/json.h"
#include "server/listener.h"

#include <curl/curl.h>

namespace server {

namespace {

size_t receive(const char* bytes, size_t, size_t size, std::string* answer) {
    constexpr size_t LONGEST_ANSWER = 10'000;
    if (answer->size() + size > LONGEST_ANSWER) return 0; // ends the request
    answer->append(bytes, size);
    return size;
}

int stopIfNotAwaited(void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return !Listener::isAwaited(); }

// Returns the id in Facebook's answer to a GET, or an empty text if there is none.
std::string idAt(const std::string& address) {
    std::string answer;
    CURL* request = curl_easy_init();
    auto set = [request](CURLoption option, auto value) { curl_easy_setopt(request, option, value); };
    set(CURLOPT_URL, address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOPROXY, "127.0.0.1");
    set(CURLOPT_FAILONERROR, 1L);
    set(CURLOPT_TIMEOUT, 30L);
    set(CURLOPT_NOSIGNAL, 1L);
    // Don't wait for the look-up of Facebook's name when the server ends.
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_WRITEFUNCTION, receive);
    set(CURLOPT_WRITEDATA, &answer);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, stopIfNotAwaited);
    const CURLcode result = curl_easy_perform(request);
    curl_easy_cleanup(request);
    try {
        return result == CURLE_OK ? recordOf(answer)["id"] : "";
    } catch (const std::invalid_argument&) {
        return "";
    }
}

} // namespace

std::string facebookIDOf(const std::string& token, const std::string& appID, const std::string& graph) {
    const std::string question = "?" + formEncode({{"fields", "id"}, {"access_token", token}});
    return idAt(graph + "app" + question) == appID ? idAt(graph + "me" + question) : "";
}

} // namespace server
