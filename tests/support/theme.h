// A theme in force, as the hub leaves it, with the packaged pictures loaded.
#pragma once

#include "tests/support/game.h"
#include "ui/controls/uithemecontroller.h"

class Themed : public Game {
public:
    explicit Themed(int width = 1280, int height = 800) : Game(width, height) {
        start();
        stage->removeChildren();
        auto theme = Global::UIController = make<UIThemeController>();
        theme->genericButton = "SubUIButton_Inactive.png";
        theme->genericActiveButton = "SubUIButton_Active.png";
    }
    ~Themed() { Global::UIController = nullptr; }
};
