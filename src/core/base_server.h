// One call to the server. Each operation has a small class of its own: where it goes, what it sends, what it
// does with the answer. The rest is here. A call lives until its answer has been handled, whoever started it:
//
//     make<SvrLanguageInit>()->runServerCall({this, &Login::languagesLoaded});
//
// A call whose transfer fails never calls back. Calls run at once, side by side, but for those that save a
// record, which name it in `saves`, and those that need what was saved: see core/saves.h.
#pragma once

#include "core/json.h"
#include "core/lifetime.h"
#include "platform/callback.h"

class Transfer;

// The variables of an answer. It is what arrives at the callback.
class Answer : public Object {
public:
    // Unset when the answer has no such variable.
    Text operator[](const char* name) const;
    // The rows that a variable carries as JSON. Raises an Error when it is missing or no JSON.
    Json json(const char* name) const { return Json::parse((*this)[name]); }
    // The whole part of a number, or what stands for none.
    int integer(const char* name, int otherwise = 0) const;
    int result() const { return integer("result", -1); }

    std::vector<std::pair<std::string, std::string>> variables;
};

// The variables of a request: texts, numbers and switches.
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
    // The address of the server in use, and of the real one, both ending with "/". While they differ, the ids
    // of texts and analytics switch to the second set.
    static inline OfRun<Text> theFileBase, PRODUCTION_URL;
    static constexpr const char* serverVersionFolder = "v2018082501/";
    static inline OfRun<bool> debugMode = false;

    void runServerCall(const Callback& callback = {});
    // The same call comes when the answer is there and when it is lost.
    void runEitherWay(const Callback& whenOver) { runServerCall(whenLost = whenOver); }

    // Comes once when the transfer fails or the answer can't be handled: for a chain that would wait for
    // ever. It gets this call, whose Message may tell why.
    Callback whenLost;
    void reportLoss(); // to whoever waits; the answer may still come
    Ref<Transfer> makeTransfer(const Text& body);
    virtual bool isRepeatable() const { return false; } // see below

    // Of the last answer: -1 when it had no numeric result.
    int Result = -1;
    Text Message = "";

protected:
    BaseServer(const char* phpFile, const char* systemCall) : phpFile(phpFile), systemCall(systemCall) {}

    // What a run sends, beside the operation, the user and the token: what the call was made with, or what
    // holds at the moment it runs.
    virtual Variables variables() const { return sent; }
    Variables sent;
    // Most calls send a result of 0 and an empty message along.
    bool sendsResult = true;
    // Takes the answer as it came: form variables, unless the call expects something else. What it raises an
    // exception on counts as not received.
    virtual void readAnswer(const std::string& bytes, Answer& answer);
    // The record that a run saves, such as "person 7"; unset when it saves none. Saves of one record go out
    // one after the other, whichever calls they are, so that the last change is the one that stays.
    Text saves;
    // Set where a group of records has one turn, because some call changes them all. That call has the
    // group's name in `saves` too, and counts as a save of each.
    Text group;
    // What a run settles for good, so that a later run of this operation which settles the same makes it
    // needless. A script gone wild asks for thousands of such saves: when too many of them wait, the newest
    // takes the place of the one before it, which counts as lost. Unset: every run goes out.
    Text coalesceKey;
    // Set where the answer takes the place of records, or takes over what a guest has: the call goes out when
    // no save is on its way any more.
    bool waitsForSaves = false;
    bool isUrgent = false; // as that of a transfer
    // While an answer is handled: whether a later save of this record of the group is on its way.
    bool isSavedAgain(const Text& record) const;
    // Reads the saved record that comes back, before serverResponse. It is left out while a later save of
    // that record is on its way, whose change it would take back.
    virtual void echoed(Answer&) {}
    // A call reads its own variables and hands the answer on here, which ends in the callback.
    virtual void serverResponse(Answer& answer);

    // Whether what it was begun for still goes on. When that has ended, its callback comes only if it holds:
    // for chains that end in saved state or money.
    virtual bool isStillWanted() const { return !session.isOver(); }

    Callback ReturnCall;

private:
    friend class Saves;
    Text requestBody() const;
    const Text& queueName() const { return group.isSet() ? group : saves; }
    void arrived(Transfer& transfer);
    void failed(Transfer& transfer);

    Text phpFile, systemCall;
    ThisSession session; // at its last run
};

// The family of calls that may go out again by themselves, when the line is cut before the answer: they only
// ask, or tell how things stand in a play. All others create, give, pay or change an account. They go out
// once, and a lost answer is a lost call.
template <class Base = BaseServer> class Repeatable : public Base {
protected:
    using Base::Base;

private:
    bool isRepeatable() const override { return true; }
};
