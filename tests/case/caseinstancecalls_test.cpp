/*
 * Runs two calls through expectExchange(). The first stores the id of the new play, "120", in
 * Global::currentCaseInstance; the test sets this to "1" before it makes the second call.
 */
#include "case/state/caseinstancecalls.h"

#include "core/currentplay.h"
#include "core/global.h"
#include "tests/support/clientcall.h"

#include <gtest/gtest.h>

TEST(CaseInstanceCalls, ANewPlayIsTheCurrentOne) {
    Global::currentUserID = "1";
    expectExchange("CreateCaseInstance", make<CreateCaseInstance>("10", "7"));
    EXPECT_EQ(Global::currentCaseInstance, "120");
    Global::currentCaseInstance = "1";
    expectExchange("SvrCaseIntroductionUpdate", make<SvrCaseIntroductionUpdate>("31"));
    Global::currentCaseInstance = "0";
}
