// The built-in theme in force, as the hub leaves it, with the packaged pictures loaded.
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
