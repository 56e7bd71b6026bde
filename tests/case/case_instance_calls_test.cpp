/*
 * Runs five calls through expectExchange(), which gets the name of the call along with the call
 * itself. The order matters: CreateCaseInstance sets Global::currentCaseInstance to "120", and the
 * test sets it to "1" before it makes the other calls.
 */
#include "case/state/case_instance_calls.h"

#include "core/current_play.h"
#include "core/global.h"
#include "tests/support/client_call.h"

#include <gtest/gtest.h>

TEST(CaseInstanceCalls, MatchTheirExampleExchanges) {
    Global::currentUserID = "1";
    expectExchange("CreateCaseInstance", make<CreateCaseInstance>("9013", "9023"));
    EXPECT_EQ(Global::currentCaseInstance, "120");
    Global::currentCaseInstance = "1";
    expectExchange("SvrCaseIntroductionUpdate", make<SvrCaseIntroductionUpdate>("9016"));
    expectExchange("SvrSleuthInstanceCaseEnd", make<SvrSleuthInstanceCaseEnd>("9020"));
    expectExchange("SvrCaseInstanceUpdate", make<SvrCaseInstanceUpdate>("1", "currentpretimlinestate", "51"));
    expectExchange("SvrCaseInstanceButtonHideUpdate",
                   make<SvrCaseInstanceButtonHideUpdate>("1", "main_notebook", "1"));
    // Globals outlive this test, so the id of the play doesn't stay at "1" for the tests that run
    // later in the same program.
    Global::currentCaseInstance = "0";
}
