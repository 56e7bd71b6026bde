// The base class of most calls that save a change of a play. Some calls that fetch a play's records use it
// too. The server usually answers a save with the changed row, which is called the echo.
#pragma once

#include "core/base_server.h"

// Usually, the server's answer to a PlayCall changes the game's records, such as an ItemInstance, and then
// the callback runs. A ResultRule says whether the number `result` in the answer can prevent this:
// - any: the result isn't checked.
// - stopsUnless1: if the result isn't 1, the records stay as they are, and `BaseServer::whenLost` runs
//   instead of the callback.
// - appliedUnless0: if the result is 0, the records stay as they are, but the callback still runs.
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

    // Subclasses override these functions to change the game's records when the server has answered. Neither
    // runs if the play is over, or if `rule` doesn't allow a change.
    // - `applyEcho` is for copying the saved record from the answer. It usually doesn't run while a later
    //   save of the same record is under way, because the old answer would undo the later change.
    // - `applyAlways` is for all other changes. It runs even while a later save is under way.
    virtual void applyEcho(Answer&) {}
    virtual void applyAlways(Answer&) {}
    void serverResponse(Answer& answer) override;

private:
    void echoed(Answer& answer) final;
    bool applies(const Answer& answer) const;

    ResultRule rule;
    ThisPlay begun;
};
