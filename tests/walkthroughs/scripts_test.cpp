// A misspelt name or command is found without playing to where it stands.
#include "case/model/solve.h"
#include "case/model/talk/small_talk_responses.h"
#include "case/model/talk/small_talks.h"
#include "case/model/talk/topic_talk_responses.h"
#include "case/model/talk/topic_talks.h"
#include "script/in_game_script.h"
#include "script/lua_script_utility.h"
#include "tests/support/play.h"

#include <gtest/gtest.h>
