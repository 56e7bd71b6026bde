// The calls about the sleuths of a play: how they join it, and what is kept of each.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"

class Sleuth;
class SleuthInstance;

// A sleuth joins the current play. The row that comes back belongs to the party, unless the player has begun
// or continued another play meanwhile.
class CreateGameInstance : public BaseServer {
public:
    CreateGameInstance() : BaseServer("init/sleuthInstanceCreateInit.php", "createSleuthInstance") {}
    void build(const Sleuth& sleuth, const Text& startingLocationID);

private:
    void serverResponse(Answer& answer) override;

    const ThisPlay play;
};

// Saves where a sleuth of the party stands, what they may carry, and whether they are locked or hidden.
class SvrSleuthInstanceUpdate : public Repeatable<> {
public:
    SvrSleuthInstanceUpdate() : Repeatable("init/sleuthInstanceUpdateInit.php", "updateSaveGame") {}
    // `isPlayedNow`: the player has switched to them, and finds them there when the play is continued.
    void build(const SleuthInstance& row, bool isPlayedNow = false);
};

// Deletes a play for its whole party. Whether it is gone, the rows tell that are read afterwards.
class SvrGameInstanceDelete : public Repeatable<> {
public:
    SvrGameInstanceDelete() : Repeatable("init/sleuthInstanceDelete.php", "deleteSavedGame") {}
    void build(const Text& caseInstanceID);
    // For a play that can't be gone on with: it goes out until it has arrived, and nobody waits for that.
    static void insist(const Text& caseInstanceID);
};

// The user's saved plays again, after some were deleted.
class SvrSleuthInstanceInit : public Repeatable<CallForUser> {
public:
    SvrSleuthInstanceInit() : Repeatable("init/sleuthInstanceRetrieveInit.php", "grabAccountSleuthInstance") {
        waitsForSaves = true; // or it would bring back a play whose deletion is still on its way
    }
    void build();

private:
    void takeRows(Answer& answer) override;
};

// The user's saved plays as the catalogue brings them.
void readSleuthInstances(const Json& rows);
// Whether a play is offered to be continued, in the rows of all its party. The server is not told.
void setPlayActive(const Text& caseInstanceID, bool isActive);
