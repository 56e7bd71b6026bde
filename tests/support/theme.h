// A game with the built-in theme and the packaged files, but without any screen: the stage is empty. For
// tests of single screens and controls.
#pragma once

#include "tests/support/built_in_theme.h"
#include "tests/support/game.h"

class Themed : public Game {
public:
    explicit Themed(int width = 1280, int height = 800) : Game(width, height) {
        load();
        Global::UIController = builtInTheme();
    }
    ~Themed() { Global::UIController = nullptr; }
};
