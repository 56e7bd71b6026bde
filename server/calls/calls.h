// The calls that the server answers. Each is a row in the list of its file: the script and the operation by
// which a client asks for it, the session that it needs, and the function that answers it.
#pragma once

#include "platform/codecs.h"
#include "server/clock.h"
#include "server/tables/tables.h"

#include <span>
#include <stdexcept>

namespace server {

struct Request {
    Database& database;
    const Tables& tables;
    std::string clientAddress;
    std::string script;
    FormVariables variables;
    std::string serverAddress; // ends with "/"

    // Empty for a variable that was not sent.
    std::string operator[](std::string_view name) const;
};

enum class Session { none, user };

struct Operation {
    std::string_view script, name;
    Session session;
    // Gives the answer's own variables; `result` is 1 and `message` empty unless they are among them. Raises
    // Refused when the client may not have what it asks for; then nothing that was changed is kept.
    FormVariables (*answer)(const Request& request);
};

class Refused : public std::runtime_error {
public:
    // The client tells some refusals of a call apart by their result, and reads some variables in any case.
    explicit Refused(const std::string& message, int result = 0, FormVariables variables = {})
        : std::runtime_error(message),
          result(result),
          variables(std::move(variables)) {}
    int result;
    FormVariables variables;
};

// An answer that is one JSON document, which travels compressed, in place of variables.
FormVariables documentOf(std::string json);
bool isDocument(const FormVariables& answer);

// The answer to a request, with its result and message. Raises nothing.
FormVariables answerTo(const Request& request, std::span<const Operation> operations);

// What a player is told of a failure, by the id of a text. The terminal shows the whole of it.
std::string toldOf(const std::exception& failure, const std::string& operation);

// All calls of the server: the lists of the files that `lists.inc` names.
std::span<const Operation> allOperations();

#define LIST(name) extern const std::span<const Operation> name;
#include "server/calls/lists.inc"
#undef LIST

} // namespace server
