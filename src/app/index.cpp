/*
 * Prepares the stage, then reads the page's parameters and hands over to InitLoading. `prepare`
 * comes first, because later steps of the start reach the stage through `Global::stage`.
 */
#include "app/index.h"

#include "app/init_loading.h"
#include "app/page_sign_up.h"
#include "app/relayout.h"
#include "core/global.h"
#include "core/javascript_wrapper.h"
#include "platform/fingertip.h"
#include "platform/timer.h"
#include "text/language_calls.h"
#include "ui/controls/input.h"

void index::prepare(const Ref<Stage>& stage, bool isMobile) {
    Global::stage = stage;
    Global::isMobile = Fingertip::isTouch = isMobile;
    Global::platformType = isMobile ? Global::PLATFORM_ANDROID : Global::PLATFORM_WIN;
    stage->setColour(0x0A0405);
    Global::resizeTimer = make<Timer>(Global::resizeInterval, 0, Callback{&Global::resizeTimerHandler});
    stage->on("resize", {&Global::resizeHandler});
    stage->on("paste", {&Global::pasteContent});
}

void index::start(const Ref<Stage>& stage, bool isMobile) {
    prepare(stage, isMobile);
    Global::isFacebookCanvas = JavaScriptWrapper::isFacebookCanvas();
    restoreLanguage();
    // If this is empty, the hub opens without a story. Otherwise `loadMarketPlace` calls
    // `loadDefaultCase` as soon as the hub is on the stage.
    Global::caseToLoad = JavaScriptWrapper::getParameterByName("storyid");
    if (Text username = JavaScriptWrapper::getParameterByName("username"); !username.empty())
        signUpFromPage(username);
    make<InitLoading>()->initLoadingForm();
}
