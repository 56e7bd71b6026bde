// The calls about a play as a whole, whoever takes part in it.
#pragma once

#include "core/baseserver.h"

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
class SvrCaseIntroductionUpdate : public BaseServer {
public:
    SvrCaseIntroductionUpdate() : BaseServer("init/caseInstanceUpdateInit.php", "updateIntroductionID") {}
    void build(const Text& introductionID);
};
