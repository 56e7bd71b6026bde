// The calls to the server about the sleuths in a play, and about saved plays.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"

class Sleuth;
class SleuthInstance;

// Adds a sleuth to the current play. If the server agrees, the game adds the sleuth to
// `SleuthInstance::party`, unless the player has started or continued another play in the meantime.
class CreateGameInstance : public BaseServer {
public:
    CreateGameInstance() : BaseServer("init/sleuthInstanceCreateInit.php", "createSleuthInstance") {}
    void build(const Sleuth& sleuth, const Text& startingLocationID);

private:
    void serverResponse(Answer& answer) override;

    const ThisPlay play;
};

// Saves where a sleuth of a play is, how much they can carry, and whether they are locked or hidden.
class SvrSleuthInstanceUpdate : public Repeatable<> {
public:
    SvrSleuthInstanceUpdate() : Repeatable("init/sleuthInstanceUpdateInit.php", "updateSaveGame") {}
    // `isPlayedNow` is true if the player plays this sleuth from now on. When the play is continued later,
    // it begins with this sleuth.
    void build(const SleuthInstance& row, bool isPlayedNow = false);
};

// Deletes a play for all its sleuths. If the answer is lost, send a SvrSleuthInstanceInit to see whether the
// play is deleted.
class SvrGameInstanceDelete : public Repeatable<> {
public:
    SvrGameInstanceDelete() : Repeatable("init/sleuthInstanceDelete.php", "deleteSavedGame") {}
    void build(const Text& caseInstanceID);
    // Deletes a play in the background. If the connection breaks, the call is sent again later.
    static void runUntilAnswered(const Text& caseInstanceID);
};

// Loads the user's saved plays again, after some were deleted.
class SvrSleuthInstanceInit : public Repeatable<CallForUser> {
public:
    SvrSleuthInstanceInit() : Repeatable("init/sleuthInstanceRetrieveInit.php", "grabAccountSleuthInstance") {
        // Wait until all saves have ended. One of them can be the deletion of a play by `runUntilAnswered`.
        // If this call overtook the deletion, its answer would still say that the play can be continued.
        waitsForSaves = true;
    }
    void build();

private:
    void takeRows(Answer& answer) override;
};

// Reads the user's saved plays from the catalogue, the document in which the server sends the data for the
// hub.
void readSleuthInstances(const Json& rows);
// Sets `activeCase` in the rows of all sleuths of a play: whether the player can continue this play. Doesn't
// tell the server.
void setPlayActive(const Text& caseInstanceID, bool isActive);
