// Compares a call of the game with its example exchange in tests/calls/: the call must send that request, and
// gets that answer.
#pragma once

#include "core/base_server.h"

class Game;

// Runs the call, and returns when the answer has been handled. Fails the test if the request differs from the
// example. `name` is the class of the call, which is also the example's name. If a text is empty in the
// example's JSON, the game gets the text's name instead: "email" for `email`. Pass false for `runCall` if
// the call is one of the few that never call back.
void expectExchange(const std::string& name, const Ref<BaseServer>& call, bool runCall = true);

// Runs a call against the game's own server, and returns whether it has called back.
bool runCall(Game& game, const Ref<BaseServer>& call);

// Joins texts into one line, so that a test can compare several fields at once: "1 name /assets/a.png ".
std::string listed(std::initializer_list<Text> fields);
