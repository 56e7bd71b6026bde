// Sends requests to a story server as the game does, one after the other on the same connection.
#pragma once

#include "server/story_server.h"

#include <curl/curl.h>

class Caller {
public:
    struct Reply {
        long status = 0; // 0 if no answer came
        std::string type, body;
    };

    explicit Caller(const server::StoryServer& server)
        : address(server.address()),
          key(fromHex(server.cipherKey())) {}
    ~Caller() { curl_easy_cleanup(curl); }
    Caller(const Caller&) = delete;

    FormVariables ask(const std::string& script, FormVariables variables) {
        variables.insert(variables.end(), {{"userID", userID}, {"accessToken", accessToken}});
        Reply reply = post(script, enciphered(formEncode(variables)));
        // Some calls are answered with a compressed JSON document instead of variables. Return it as a
        // variable without a name.
        if (reply.type == "application/octet-stream") return {{"", inflateRaw(reply.body)}};
        return formDecode(reply.body);
    }
    std::string enciphered(const std::string& form) const {
        std::string vector = randomBytes(8);
        std::string crypt = uriEncode(toBase64(vector + encipher(form, key, vector)));
        return formEncode({{"crypt", crypt}, {"chk", sha1(form)}});
    }
    Reply post(const std::string& script, const std::string& body) {
        return postTo("v2018082501/" + script, body);
    }
    Reply postTo(const std::string& path, const std::string& body) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, long(body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, body.c_str());
        return run(path);
    }
    Reply get(const std::string& path) {
        curl_easy_setopt(curl, CURLOPT_HTTPGET, 1L);
        return run(path);
    }

    std::string userID = "0", accessToken;
    long mostMilliseconds = 0; // how long to wait for an answer; 0 for no limit

private:
    static size_t receive(char* data, size_t, size_t size, std::string* body) {
        body->append(data, size);
        return size;
    }
    Reply run(const std::string& path) {
        Reply reply;
        curl_easy_setopt(curl, CURLOPT_URL, (address + path).c_str());
        curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);
        curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, mostMilliseconds);
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, receive);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, &reply.body);
        if (curl_easy_perform(curl) != CURLE_OK) return {};
        const char* type = nullptr;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &reply.status);
        curl_easy_getinfo(curl, CURLINFO_CONTENT_TYPE, &type);
        reply.type = type ? type : "";
        return reply;
    }

    std::string address, key;
    CURL* curl = curl_easy_init();
};
