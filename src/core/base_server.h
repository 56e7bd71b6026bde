// BaseServer is the base class of all calls to the server. Each kind of call has a small class of its own,
// which says where the request goes, which variables it has, and what happens with the answer. To send one,
// name a method for the answer:
//
//     make<SvrLanguageInit>()->runServerCall({this, &Login::languagesLoaded});
//
// The call stays alive until its answer has been handled. If the transfer fails, that method is never called;
// set `whenLost` to learn of it.
//
// Calls run at the same time, except for those that save a record (they name it in `saves`) and those that
// must wait for all saves (`waitsForSaves`). core/saves.h has the rules.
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
    // Returns a variable that holds JSON, such as a list of rows. Throws an Error if it is missing or isn't
    // valid JSON.
    Json json(const char* name) const { return Json::parse((*this)[name]); }
    // Returns a variable as a number without its fraction, or `otherwise` if it is missing or isn't a number.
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
    // The addresses of the server in use and of the production server, both ending with "/". If they differ
    // when the game starts, texts and analytics use the ids that they have on other servers (`elsewhere` in
    // TextID). At present, app/connect.cpp always sets both to the same address.
    static inline OfRun<Text> theFileBase, PRODUCTION_URL;
    static constexpr const char* serverVersionFolder = "v2018082501/";
    static inline OfRun<bool> debugMode = false;

    void runServerCall(const Callback& callback = {});
    // Sends the call, and runs `whenOver` when the answer has come, but also if the call is lost.
    void runEitherWay(const Callback& whenOver) { runServerCall(whenLost = whenOver); }

    // Runs once if the call is lost, because the transfer has failed or the answer can't be handled. Set this
    // callback where a chain of calls would otherwise wait for ever. It is called with this BaseServer, whose
    // `Message` may say what went wrong.
    Callback whenLost;
    void reportLoss(); // runs `whenLost` in place of the callback; the answer may still come
    Ref<Transfer> makeTransfer(const Text& body);
    virtual bool isRepeatable() const { return false; } // whether the request may be sent twice

    // The result and the message of the last answer. `Result` is -1 if the answer had no number for it.
    int Result = -1;
    Text Message = "";

protected:
    BaseServer(const char* phpFile, const char* systemCall) : phpFile(phpFile), systemCall(systemCall) {}

    // Returns the variables to send, besides the operation, the user and the token. These are the ones in
    // `sent`, unless a subclass overrides this because they depend on the moment when the call is sent.
    virtual Variables variables() const { return sent; }
    Variables sent;
    // Whether the request also has the variables `result` (0) and `message` (empty), as most calls do.
    bool sendsResult = true;
    // Reads the bytes of an answer. They are form variables, unless a subclass expects something else. If
    // this throws an exception, the call counts as lost.
    virtual void readAnswer(const std::string& bytes, Answer& answer);
    // The record that the call saves, such as "person 7"; unset if it saves none. Saves of the same record
    // are sent one after the other, whatever their class is, so that the last change is the one that stays.
    Text saves;
    // The name of a group of records whose saves share one queue, because one kind of call changes all of
    // them. Such a call has the group's name in `saves` too, and counts as a save of each record.
    Text group;
    // Set if a later save with the same operation and the same key makes this one needless. If too many such
    // saves wait, the newest replaces the one before it, which then counts as lost. So a script that runs
    // wild can't make thousands of requests. If unset, every call is sent.
    Text coalesceKey;
    // Set if the answer replaces records, or moves a guest's data to an account. The call is then sent only
    // when no save is under way any more.
    bool waitsForSaves = false;
    bool isUrgent = false; // starts at once, however many other calls are running
    // Returns whether a later save of `record` is under way, so that the answer which is being handled now is
    // out of date for that record. `record` must belong to this call's group.
    bool isSavedAgain(const Text& record) const;
    // Reads the saved record that the answer brings back. Runs before `serverResponse`, but not while a later
    // save of the same record is under way, because the answer would undo that change.
    virtual void echoed(Answer&) {}
    // Handles the answer. A subclass reads its own variables and then calls this base version, which runs the
    // callback.
    virtual void serverResponse(Answer& answer);

    // Returns whether the answer is still wanted: the session in which the call was sent must go on.
    // Subclasses add conditions, such as that the play goes on too. If the answer isn't wanted any more, the
    // callback runs only if it was made with `hold`, as for steps that end in saved data or a payment.
    virtual bool isStillWanted() const { return !session.isOver(); }

    Callback ReturnCall;

private:
    friend class Saves;
    Text requestBody() const;
    const Text& queueName() const { return group.isSet() ? group : saves; }
    void arrived(Transfer& transfer);
    void failed(Transfer& transfer);

    Text phpFile, systemCall;
    ThisSession session; // the session in which the call was last sent
};

// The base class of calls that may reach the server twice without harm, such as those that only ask for data,
// or save how things are in a play. If the connection breaks before the answer has come, they are sent again.
// All other calls are sent only once, because they create something, give something away, pay, or change an
// account. If their answer is lost, the call counts as lost.
template <class Base = BaseServer> class Repeatable : public Base {
protected:
    using Base::Base;

private:
    bool isRepeatable() const override { return true; }
};
