// The calls that the server answers. The game sends each call to the path of a script, such as
// "login/loginClicked.php", with the name of the call in the variable `systemCall`.
//
// The functions that answer the calls are in the other files of this folder. Each file with such functions
// also has a list of its calls, and lists.inc has the names of all lists.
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
    std::string serverAddress; // for example "http://127.0.0.1:4000/server/"
    // The id that Facebook has confirmed for the variable `facebookToken`. Empty if it has confirmed none,
    // and unset if the server doesn't ask Facebook.
    std::optional<std::string> facebookID = {};

    // Returns the value of a variable. Empty if the request doesn't have this variable.
    std::string operator[](std::string_view name) const;
};

enum class Session { none, user };

struct Operation {
    std::string_view script, name;
    Session session;
    // Returns the variables of the answer, or a document (`documentOf`). If the variables have no `result`,
    // the server adds a `result` of 1. If they have no `message`, it adds an empty one. Throws `Refused` to
    // refuse the request. After any exception, the server undoes the function's changes to the database.
    FormVariables (*answer)(const Request& request);
};

class Refused : public std::runtime_error {
public:
    // The exception by which a function refuses a request.
    //
    //     message     an id from reasons.h, or plain English if players never read it
    //     result      a number by which the game recognises some reasons
    //     variables   what the answer must contain even if the request is refused
    explicit Refused(const std::string& message, int result = 0, FormVariables variables = {})
        : std::runtime_error(message),
          result(result),
          variables(std::move(variables)) {}
    int result;
    FormVariables variables;
};

// Returns an answer that is a JSON document instead of variables. The server compresses such answers.
FormVariables documentOf(std::string json);
bool isDocument(const FormVariables& answer);

// Returns the answer to a request. Never throws an exception: if something fails, the answer says so.
FormVariables answerTo(const Request& request, std::span<const Operation> operations);

// Prints an unexpected error on the terminal, and returns the id of the text that tells the player about it.
std::string logFailure(const std::exception& failure, const std::string& operation);

// Returns all calls that the server can answer, from the lists that lists.inc names.
std::span<const Operation> allOperations();

#define LIST(name) extern const std::span<const Operation> name;
#include "server/calls/lists.inc"
#undef LIST

} // namespace server
