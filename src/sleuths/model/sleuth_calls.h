// The calls to the server about detectives: the player's own, the templates for new ones, and those that
// stories provide.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"

class Sleuth;
class SleuthInstance;

// Loads the player's own sleuths again. They replace all loaded sleuths, including those of a story, which
// the story's page loads again when it opens. But sleuths that a page has loaded during this call are kept.
class SvrSleuthInit : public Repeatable<CallForUser> {
public:
    SvrSleuthInit() : Repeatable("init/retrieveSleuthInit.php", "grabAccountSleuth") {}
    void build();

private:
    void takeRows(Answer& answer) override;

    // The value of the counter `SvrCaseSleuthInit::answers` when this call began. If the counter has grown
    // since, a story's page has just loaded the story's sleuths. `takeRows` then doesn't remove them.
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

    // Counts how often the game has loaded the sleuths of a story. The call SvrSleuthInit, which loads
    // the player's own sleuths, compares this number at its start and when the server answers. If the number
    // has grown in between, the story's page has just loaded these sleuths, and SvrSleuthInit keeps them.
    // Otherwise it removes them.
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
