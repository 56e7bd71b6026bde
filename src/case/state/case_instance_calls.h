// The calls that create a play, and save what belongs to the play as a whole, such as its theme and its
// ending. Other calls save people, items and other things in a play (case/state/record_kind.h).
#pragma once

#include "core/base_server.h"

// Creates a play of a story, and makes it the current play. Other calls add the sleuths to it.
class CreateCaseInstance : public BaseServer {
public:
    CreateCaseInstance() : BaseServer("init/caseInstanceCreateInit.php", "createCaseInstance") {}
    void build(const Text& caseID, const Text& sleuthID);

private:
    void serverResponse(Answer& answer) override;
};

// Saves on the server which introduction the current play has. The caller must also set `introductionID` of
// the played sleuth, because the game itself reads the introduction from there.
class SvrCaseIntroductionUpdate : public Repeatable<> {
public:
    SvrCaseIntroductionUpdate() : Repeatable("init/caseInstanceUpdateInit.php", "updateIntroductionID") {}
    void build(const Text& introductionID);
};

// Saves one value of a play. This is the play's theme ("currentcasetheme"), or which script runs next at one
// of the hooks in sleuths/model/case_hooks.h.
class SvrCaseInstanceUpdate : public Repeatable<> {
public:
    SvrCaseInstanceUpdate() : Repeatable("init/sleuthCaseInstanceUpdate.php", "updateCaseGame") {}
    void build(const Text& caseInstanceID, const Text& stateName, const Text& newValue);
};

// Saves whether a play hides a control ("1") or shows it ("0"). For "talk_state", the value says how much of
// a conversation is shown, from "0" (least) to "4" (all).
class SvrCaseInstanceButtonHideUpdate : public Repeatable<> {
public:
    SvrCaseInstanceButtonHideUpdate()
        : Repeatable("init/sleuthCaseButtonHideUpdate.php", "updateCaseButtonHide") {}
    void build(const Text& caseInstanceID, const Text& buttonName, const Text& newValue);
};

// Saves the ending that the current play has reached.
class SvrSleuthInstanceCaseEnd : public Repeatable<> {
public:
    SvrSleuthInstanceCaseEnd() : Repeatable("init/sleuthInstanceCaseEnd.php", "endCaseInstance") {}
    void build(const Text& caseResultID);
};
