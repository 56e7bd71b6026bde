// The base class of most calls that save a change of a play. Some calls that fetch a play's records use it
// too. The server usually answers a save with the changed row, which is called the echo.
#pragma once

#include "core/base_server.h"

// Which answers of the server a PlayCall accepts. Only an accepted answer changes the game's records of the
// play, such as an ItemInstance. The rule depends on the number `result` in the answer:
// - any: accepts every answer, and runs the callback.
// - stopsUnless1: accepts only the result 1. With any other result, the call counts as lost, and
//   `BaseServer::whenLost` runs instead of the callback.
// - appliedUnless0: accepts every result except 0. The callback runs even if the result is 0.
enum class ResultRule { any, stopsUnless1, appliedUnless0 };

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
