// The base class of the calls that save a change of a play. Each change is saved at once, by one small call.
// The server answers with the changed row, which is called the echo.
#pragma once

#include "core/base_server.h"

// How the `result` of an answer decides whether its echo is used.
enum class ResultRule {
    any,            // the echo is always used
    stopsUnless1,   // after a result other than 1, the call counts as lost: `whenLost` runs, not the callback
    appliedUnless0, // after the result 0 the echo is ignored, but the callback runs
};

class PlayCall : public Repeatable<> {
protected:
    PlayCall(const char* phpFile, const char* systemCall, ResultRule rule = ResultRule::any);

    // The play that the call is about: the current one, unless a subclass sets another.
    Text play;
    // Returns whether the player is still in the play in which the call was created. If not, the answer must
    // not change the records, because they may belong to another play.
    bool isInProgress() const;
    bool isStillWanted() const override { return BaseServer::isStillWanted() && !begun.isOver(); }
    // Returns the name of a record for `saves`, such as "rapport with 7 of play 12".
    Text ofPlay(const Text& record) const { return record + " of play " + play; }
    // Sets `saves`, so that all calls that lock, unlock or update the same entity are sent one after the
    // other.
    void savesEntity(int kind, const Text& id);
    Text entityRecord(int kind, const Text& id) const;

    // Handle the answer, unless the play is over or `rule` forbids it. `applyEcho` is also skipped while a
    // later save of the same record is under way, because the answer would undo the later change.
    virtual void applyEcho(Answer&) {}
    virtual void applyAlways(Answer&) {}
    void serverResponse(Answer& answer) override;

private:
    void echoed(Answer& answer) final;
    bool applies(const Answer& answer) const;

    ResultRule rule;
    ThisPlay begun;
};
