// The calls to the server about detectives: the player's own, the templates for new ones, and those that
// stories provide.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"

class Sleuth;
class SleuthInstance;

// Loads the player's own sleuths again. Also removes the sleuths that belong to a story, because each story's
// page loads them again when it opens. Sleuths that a page has loaded during this call are kept.
class SvrSleuthInit : public Repeatable<CallForUser> {
public:
    SvrSleuthInit() : Repeatable("init/retrieveSleuthInit.php", "grabAccountSleuth") {}
    void build();

private:
    void takeRows(Answer& answer) override;

    // How often the game had loaded the sleuths of a story when this call was made. `takeRows` removes the
    // sleuths of a story from the game, but not if they have been loaded since then. To find that out, it
    // compares this number with `SvrCaseSleuthInit::answers`.
    unsigned answersBefore = 0;
};

// Reloads the templates from which the player can make new sleuths.
class SvrSleuthTemplateInit : public Repeatable<> {
public:
    SvrSleuthTemplateInit() : Repeatable("init/retrieveSleuthTemplateInit.php", "grabTemplateSleuth") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// Loads the sleuths that a story provides. They replace the sleuths of the story that was opened before.
class SvrCaseSleuthInit : public Repeatable<> {
public:
    SvrCaseSleuthInit() : Repeatable("init/retrieveCaseSleuthInit.php", "grabCaseSleuth") {}
    // `sourceCaseID` is the id of the whole story, not of one of its revisions.
    void build(const Text& sourceCaseID);

    // Counts how often the game has loaded the sleuths of a story.
    //
    // When SvrSleuthInit loads the player's own sleuths, it removes the sleuths of a story. But it keeps them
    // if this number has grown since SvrSleuthInit was made, because a story's page has just loaded them.
    static inline OfRun<unsigned> answers = 0;

private:
    void serverResponse(Answer& answer) override;
};

// Creates a sleuth for the player, with the names, title, gender, time period, profession, portrait and
// `sleuthAttributeArray` of `wanted`. Call SvrSleuthInit afterwards to load the new sleuth.
class CreateGameSleuth : public BaseServer {
public:
    CreateGameSleuth() : BaseServer("init/sleuthCreateInit.php", "createSleuth") {}
    void build(const Sleuth& wanted);
};

// Deletes one of the player's sleuths and their saved plays on the server. Screens call deleteSleuth() in
// sleuths/screens/own_sleuths.h instead, so that the game doesn't offer these plays any more.
class SvrSleuthDelete : public BaseServer {
public:
    SvrSleuthDelete() : BaseServer("init/sleuthDeleteInit.php", "deleteCreateSleuth") {}
    void build(const Text& sleuthID);
};

// Saves how much a sleuth has of each attribute, after a play has changed it or the player has spent points.
class SvrLevelSleuthInit : public Repeatable<> {
public:
    SvrLevelSleuthInit() : Repeatable("init/sleuthUpgradeInit.php", "levelUpSleuth") {}
    void build(const SleuthInstance& row);
};

// Reads the player's own sleuths from the catalogue, the document in which the server sends the data for the
// hub. Call `readTemplateSleuths` afterwards, because this function removes all old sleuths and templates.
void readSleuths(const Json& section);
// Reads the templates for new sleuths from the catalogue.
void readTemplateSleuths(const Json& section);
