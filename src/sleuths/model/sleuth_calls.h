// The calls about detectives: the player's own, the templates to make one from, and those that stories
// provide.
#pragma once

#include "core/call_for_user.h"
#include "core/lifetime.h"

class Sleuth;
class SleuthInstance;

// Reads the player's sleuths again. Those of a story are gone until they are read again, too.
class SvrSleuthInit : public Repeatable<CallForUser> {
public:
    SvrSleuthInit() : Repeatable("init/retrieveSleuthInit.php", "grabAccountSleuth") {}
    void build();

private:
    void takeRows(Answer& answer) override;

    unsigned storiesRead = 0; // when it was asked
};

// Reads the templates again.
class SvrSleuthTemplateInit : public Repeatable<> {
public:
    SvrSleuthTemplateInit() : Repeatable("init/retrieveSleuthTemplateInit.php", "grabTemplateSleuth") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// Reads the sleuths that a story provides, in place of those of the story before.
class SvrCaseSleuthInit : public Repeatable<> {
public:
    SvrCaseSleuthInit() : Repeatable("init/retrieveCaseSleuthInit.php", "grabCaseSleuth") {}
    // All revisions of a story have the same sleuths.
    void build(const Text& sourceCaseID);

    static inline OfRun<unsigned> answers = 0; // so far

private:
    void serverResponse(Answer& answer) override;
};

// Creates a sleuth for the player: names, title, gender, time period, profession, portrait, and the
// attributes of `sleuthAttributeArray`. SvrSleuthInit then brings it.
class CreateGameSleuth : public BaseServer {
public:
    CreateGameSleuth() : BaseServer("init/sleuthCreateInit.php", "createSleuth") {}
    void build(const Sleuth& wanted);
};

// Deletes one of the player's sleuths. Their saved plays go with calls of their own.
class SvrSleuthDelete : public BaseServer {
public:
    SvrSleuthDelete() : BaseServer("init/sleuthDeleteInit.php", "deleteCreateSleuth") {}
    void build(const Text& sleuthID);
};

// Saves how much the sleuth of a play has of each attribute.
class SvrLevelSleuthInit : public Repeatable<> {
public:
    SvrLevelSleuthInit() : Repeatable("init/sleuthUpgradeInit.php", "levelUpSleuth") {}
    void build(const SleuthInstance& row);
};

// The player's sleuths and the templates as the catalogue brings them.
void readSleuths(const Json& section);
void readTemplateSleuths(const Json& section);
