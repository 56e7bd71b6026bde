// What the calls share that save a change of a play. A change is saved at once, by one small call, and the
// answer brings the server's row back: the echo.
#pragma once

#include "core/base_server.h"

// What the result of an answer means for its echo.
enum class ResultRule {
    any,
    stopsUnless1, // any other result counts as lost: no echo, no completion
    appliedUnless0,
};

class PlayCall : public Repeatable<> {
protected:
    PlayCall(const char* phpFile, const char* systemCall, ResultRule rule = ResultRule::any);

    // The play that it is about: the current one, unless the call says otherwise.
    Text play;
    // False when that play was left before the answer came. The records may be another play's by then.
    bool isInProgress() const;
    bool isStillWanted() const override { return BaseServer::isStillWanted() && !begun.isOver(); }
    // A name for `saves`.
    Text ofPlay(const Text& record) const { return record + " of play " + play; }
    // Takes the turn that all calls about one entity share, be they lock, unlock or update.
    void savesEntity(int kind, const Text& id);
    Text entityRecord(int kind, const Text& id) const;

    // Both come only for the play in progress, and as far as the rule lets them. The first is for a row that
    // a later save makes stale, and is left out then; the second comes for every answer.
    virtual void applyEcho(Answer&) {}
    virtual void applyAlways(Answer&) {}
    void serverResponse(Answer& answer) override;

private:
    void echoed(Answer& answer) final;
    bool applies(const Answer& answer) const;

    ResultRule rule;
    ThisPlay begun;
};
