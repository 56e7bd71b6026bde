// The calls about a play as a whole, whoever takes part in it.
#pragma once

#include "core/base_server.h"

// Begins a new play of a story, which is the current one from then on. The sleuths join it by calls of their
// own.
class CreateCaseInstance : public BaseServer {
public:
    CreateCaseInstance() : BaseServer("init/caseInstanceCreateInit.php", "createCaseInstance") {}
    void build(const Text& caseID, const Text& sleuthID);

private:
    void serverResponse(Answer& answer) override;
};

// Notes which introduction the current play has. The played sleuth's row is changed by whoever calls this.
class SvrCaseIntroductionUpdate : public Repeatable<> {
public:
    SvrCaseIntroductionUpdate() : Repeatable("init/caseInstanceUpdateInit.php", "updateIntroductionID") {}
    void build(const Text& introductionID);
};

// Saves one value of a play: the next script of one of the story's hooks, or its theme ("currentcasetheme").
class SvrCaseInstanceUpdate : public Repeatable<> {
public:
    SvrCaseInstanceUpdate() : Repeatable("init/sleuthCaseInstanceUpdate.php", "updateCaseGame") {}
    void build(const Text& caseInstanceID, const Text& stateName, const Text& newValue);
};

// Saves whether a play hides a control ("1") or shows it ("0"). For "talk_state", how much of a conversation
// it shows.
class SvrCaseInstanceButtonHideUpdate : public Repeatable<> {
public:
    SvrCaseInstanceButtonHideUpdate()
        : Repeatable("init/sleuthCaseButtonHideUpdate.php", "updateCaseButtonHide") {}
    void build(const Text& caseInstanceID, const Text& buttonName, const Text& newValue);
};

// Notes the result with which the current play has ended.
class SvrSleuthInstanceCaseEnd : public Repeatable<> {
public:
    SvrSleuthInstanceCaseEnd() : Repeatable("init/sleuthInstanceCaseEnd.php", "endCaseInstance") {}
    void build(const Text& caseResultID);
};
