#include "app/index.h"

#include "app/initloading.h"
#include "core/global.h"
#include "platform/timer.h"
#include "ui/controls/input.h"

namespace {

Ref<InitLoading> initLoading;

} // namespace

std::function<void()> onLastScreen;

void lastScreenReached() {
    if (onLastScreen) onLastScreen();
}

void index::prepare(const Ref<Stage>& stage, bool isMobile) {
    Global::stage = stage;
    Global::isMobile = isMobile;
    Global::platformType = isMobile ? Global::PLATFORM_ANDROID : Global::PLATFORM_WIN;
    stage->colour = 0x0A0405;
    Global::resizeTimer = make<Timer>(Global::resizeInterval, 0, Call{&Global::resizeTimerHandler});
    stage->on("resize", {&Global::resizeHandler});
    stage->on("paste", {&Global::pasteContent});
}

void index::start(const Ref<Stage>& stage, bool isMobile) {
    prepare(stage, isMobile);
    // later: account (the sign-up of a player whom a hosting page names)
    initLoading = make<InitLoading>();
    initLoading->initLoadingForm();
}
