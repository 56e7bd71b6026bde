// The screen of a play without a story: it has no map, and only the records and scripts that a test adds.
// This is much quicker than starting a play. Use it for tests that don't need a whole story.
#pragma once

#include "app/relayout.h"
#include "case/model/current_case.h"
#include "core/global.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/theme.h"

class BarePlay : public Themed {
public:
    explicit BarePlay(int width = 1280, int height = 800) : Themed(width, height) {
        Global::caseInPlay = make<CurrentCase>();
        story = Global::caseInPlay->CaseClass = make<Case>();
        story->Name = "The Empty House";
        sleuth = Global::sleuthToPlayAs = make<SleuthInstance>();
        screen = Global::mainScreenDynamic = make<MainScreenDynamic>();
        overlay = screen->mainOverlay;
        stage->addChild(screen);
    }
    ~BarePlay() {
        Global::clearStage();
        endLife(Life::play);
    }

    void resize(int width, int height) {
        stage->resize(width, height, 1);
        Global::resizeScreen();
    }

    Ref<Case> story;
    Ref<SleuthInstance> sleuth;
    Ref<MainScreenDynamic> screen;
    Ref<MainOverlayDynamic> overlay;
};
