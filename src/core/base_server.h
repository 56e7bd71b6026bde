// The base class of all calls to the server. Each kind of call has a small class of its own.
//
// To send a call, make an object of its class, and name the method that gets the answer:
//
//     make<SvrMainLogin>(username, password)->runServerCall({this, &LoginControl::showLoginResult});
//
// The call stays alive until its answer has been handled. If the transfer fails, the method never runs, but
// the callback `whenLost` does.
//
// Most calls run at the same time. But calls that save the same record (see `saves`) are sent one after the
// other, and some calls wait until everything is saved (see `waitsForSaves`). core/saves.h has the rules.
#pragma once

#include "core/json.h"
#include "core/lifetime.h"
#include "platform/callback.h"

class Transfer;

// A server's answer to a call: texts with names. The callback of the call gets it.
class Answer : public Object {
public:
    // Returns a variable of the answer. Unset if the answer has no such variable.
    Text operator[](const char* name) const;
    // Returns a variable that holds JSON, such as a list of rows. Throws an Error if the variable is missing
    // or isn't valid JSON.
    Json json(const char* name) const { return Json::parse((*this)[name]); }
    // Returns a variable as a number without its fraction, or `otherwise` if it is missing or isn't a number.
    // An empty text counts as 0.
    int integer(const char* name, int otherwise = 0) const;
    int result() const { return integer("result", -1); }

    std::vector<std::pair<std::string, std::string>> variables;
};

// A variable of a request. Numbers are sent as decimal text, true and false as 1 and 0.
struct Variable {
    Variable(const char* name, const Text& value) : name(name), value(value.str()) {}
    Variable(const char* name, const char* value) : name(name), value(value) {}
    Variable(const char* name, double value) : name(name), value(textOf(value).str()) {}
    Variable(const char* name, int value) : name(name), value(textOf(value).str()) {}

    std::string name, value;
};
using Variables = std::vector<Variable>;

class BaseServer : public Object {
public:
    // The addresses of the server in use and of the production server. Both end with "/". At present, they
    // are always the same. If they differ, some texts and analytics have other ids (see `TextID::elsewhere`).
    static inline OfRun<Text> theFileBase, PRODUCTION_URL;
    static constexpr const char* serverVersionFolder = "v2018082501/";
    static inline OfRun<bool> debugMode = false;

    void runServerCall(const Callback& callback = {});
    // Sends the call, and runs `whenOver` at the end, whether the answer has come or the call is lost.
    void runEitherWay(const Callback& whenOver) { runServerCall(whenLost = whenOver); }

    // Runs once if the call is lost, for example because the transfer has failed or the answer can't be
    // handled. Set this callback if something waits for the call. Otherwise the wait would never end.
    //
    // The callback can have a parameter for this BaseServer, whose `Message` may say what went wrong:
    // `void lost(BaseServer* call)`. The parameter can be null.
    Callback whenLost;
    // Runs `whenLost`. The callback for the answer doesn't run any more, even if the answer still comes.
    void reportLoss();
    Ref<Transfer> makeTransfer(const Text& body);
    virtual bool isRepeatable() const { return false; } // whether the request may be sent twice

    // The result and the message of the last answer. `Result` is -1 if the answer had no result.
    int Result = -1;
    Text Message = "";

protected:
    BaseServer(const char* phpFile, const char* systemCall) : phpFile(phpFile), systemCall(systemCall) {}

    // Returns the variables to send, except the usual ones, such as the operation, the user and the token.
    // Normally, these are the variables in `sent`, whose values are usually read when the call is created. A
    // subclass overrides this function to add variables, or to read values later, when `runServerCall` runs.
    virtual Variables variables() const { return sent; }
    Variables sent;
    // Whether the request also has the variables `result` (0) and `message` (empty), as most calls do.
    bool sendsResult = true;
    // Reads the bytes of an answer as form variables. A subclass overrides this function if its answer has
    // another format. If the function throws an exception, the call counts as lost.
    virtual void readAnswer(const std::string& bytes, Answer& answer);
    // The record that the call saves, such as "cart 7". Saves of the same record are sent one after the
    // other, even if their classes differ, so that the server keeps the last change. Leave this unset if the
    // call saves nothing that needs the rules in core/saves.h.
    Text saves;
    // Normally, only saves of the same record wait for each other. Set the same `group` for saves of
    // different records that must also be sent one after the other. For example, the call that drops all
    // items must wait until all earlier changes of single items are saved. So "the items" is the group of all
    // calls that save items.
    //
    // `saves` normally names a single record. If a call changes all records of its group, set `saves` to the
    // name of the group instead. The game then knows that all these records are being saved.
    Text group;
    // At most nine saves with the same key and the same `systemCall` can be in a queue, because a faulty
    // script could make thousands. A further one replaces the last of them, which is then never sent, and
    // whose `whenLost` runs. Each queue has the unanswered saves of one record or one `group`.
    //
    // Leave this key unset if every save must be sent.
    Text coalesceKey;
    // Whether this call waits until all saves have ended. Set this if the answer replaces records of the
    // game: otherwise the answer could lack changes that are still being saved. Also set this if the call
    // moves a guest's data to an account.
    bool waitsForSaves = false;
    bool isUrgent = false; // starts at once, however many other calls are running
    // Returns whether a newer save of `record` is still unanswered. If so, the answer to this call is out of
    // date for `record`, and must not change it in the game.
    //
    // If this call changes several records, check each of them, because each can have been saved again on its
    // own. For example, the player drops all items, and takes one of them again before the server answers.
    // The answer must not drop this item a second time.
    //
    // Finds only saves in the same queue as this call. All saves with the same `group` share a queue.
    bool isSavedAgain(const Text& record) const;
    // Reads the saved record, which the server sends back in its answer. Runs before `serverResponse`.
    // Doesn't run if a later save of the same record is under way, because the old answer would undo the
    // later change.
    virtual void echoed(Answer&) {}
    // Handles the answer, and runs the callback. A subclass overrides this function to read the variables of
    // its answer. It then usually calls `BaseServer::serverResponse`, which runs the callback.
    virtual void serverResponse(Answer& answer);

    // Returns whether the game still needs the answer. Normally, returns false after the end of the session
    // in which the call was sent. Subclasses add other conditions, for example that the play isn't over.
    //
    // If the answer isn't needed any more, the callback usually runs only if it was made with `hold` (see
    // platform/callback.h). Use `hold` for work that must be finished in any case, such as a payment.
    virtual bool isStillWanted() const { return !session.isOver(); }

    Callback ReturnCall;

private:
    friend class Saves;
    Text requestBody() const;
    const Text& queueName() const { return group.isSet() ? group : saves; }
    void arrived(Transfer& transfer);
    void failed(Transfer& transfer);

    Text phpFile, systemCall;
    ThisSession session; // the session in which `runServerCall` last ran
};

// The base class of calls that may reach the server twice without harm. Most of them ask for data, or save
// the current values of a record. If the connection breaks before the answer has come, a Repeatable call may
// be sent again.
//
// The game never repeats other calls by itself. Most of them create, delete or give away something, pay, or
// change an account.
template <class Base = BaseServer> class Repeatable : public Base {
protected:
    using Base::Base;

private:
    bool isRepeatable() const override { return true; }
};
