// The base class of most calls that save a change of a play. Some calls that fetch a play's records use it
// too. The server usually answers a save with the changed row, which is called the echo.
#pragma once

#include "core/base_server.h"

// What the game does with an answer of the server. This depends on the `result` in the answer.
enum class ResultRule {
    // Every answer changes the records, and the callback runs, whatever the result is.
    any,
    // Only an answer with the result 1 changes the records. Any other result counts as a lost call: the
    // callback doesn't run, but `BaseServer::whenLost` does.
    stopsUnless1,
    // An answer with the result 0 doesn't change the records, but the callback still runs.
    appliedUnless0,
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
    // Returns a name for a record of this play, such as "rapport with 7 of play 12". Store this name in
    // `BaseServer::saves`. Calls that change the same record are then sent one after the other.
    Text ofPlay(const Text& record) const { return record + " of play " + play; }
    // Sets `saves`, so that all calls that change the same entity are sent one after the other.
    void savesEntity(int kind, const Text& id);
    Text entityRecord(int kind, const Text& id) const;

    // Change the game's records when the server has answered. Subclasses override one of these functions.
    // Both are called only while the play goes on, and only for answers that `rule` accepts.
    //
    // `applyEcho` isn't called while a later save of the same record is under way. Otherwise the old answer
    // would undo the later change.
    virtual void applyEcho(Answer&) {}
    virtual void applyAlways(Answer&) {}
    void serverResponse(Answer& answer) override;

private:
    void echoed(Answer& answer) final;
    bool applies(const Answer& answer) const;

    ResultRule rule;
    ThisPlay begun;
};
