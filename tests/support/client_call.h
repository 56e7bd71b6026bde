// Compares a call of the game with its example exchange in tests/calls/: the call must send that request, and
// gets that answer.
#pragma once

#include "core/base_server.h"

class Game;

// Sends the call, and returns when the game has handled the answer. Fails the test if the request differs
// from the example. `name` is the class of the call, which is also the example's name.
//
// The game gets the example's answer. Empty texts in its JSON are filled with their names: "email": ""
// becomes "email": "email".
//
// Also gives the call a callback, and fails the test if the callback doesn't run. Some calls never run their
// callback. For these, pass false as `runCall`: the test then fails if the callback does run.
void expectExchange(const std::string& name, const Ref<BaseServer>& call, bool runCall = true);

// Sends a call to the server of `game`, and waits for the answer. Returns whether the callback of the call
// has run. It doesn't run if the call has failed, for example because the game can't read the answer.
bool runCall(Game& game, const Ref<BaseServer>& call);

// Joins texts into one line, so that a test can compare several fields at once: "1 name /assets/a.png ".
std::string listed(std::initializer_list<Text> fields);
