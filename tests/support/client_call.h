// Holds one call of the game against its example exchange: it must send that request, and gets that answer.
#pragma once

#include "core/base_server.h"

class Game;

// Runs the call, fails the test where its request differs, and returns when the answer has been handled. The
// example's name is the class's. A text that is empty in the example's JSON arrives as its own name: "email"
// in the field for `email`. A few calls never call back.
void expectExchange(const std::string& name, const Ref<BaseServer>& call, bool callsBack = true);

// Runs a call to its end against the game's own server. True when it called back.
bool callsBack(Game& game, const Ref<BaseServer>& call);

// The fields that an answer has filled, in one line: "1 name /assets/a.png ".
std::string listed(std::initializer_list<Text> fields);
