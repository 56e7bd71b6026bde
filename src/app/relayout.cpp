#include "app/relayout.h"

#include "app/error_windows.h"
#include "app/server_message_display.h"
#include "core/global.h"
#include "hub/main_interface.h"
#include "platform/timer.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "play/solve/case_reward_screen.h"
#include "sleuths/screens/office/sleuth_office.h"
#include "ui/controls/image_hover.h"
#include "ui/loading/loading_control.h"
#include "ui/loading/splash_game_load_display.h"
#include "ui/services/message_box.h"
#include "ui/store/new_size.h"

namespace {

bool isRepositioning = false;

// A display as large as the stage stays in the corner.
void centreEverything() {
    const Ref<Stage>& stage = Global::stage;
    for (const auto& child : stage->children())
        child->moveTo(std::max(0.0, (stage->stageWidth - child->width()) / 2),
                      std::max(0.0, (stage->stageHeight - child->height()) / 2));
}

} // namespace

void Global::setToRepositionOnResize(bool on) { isRepositioning = on; }

void Global::resizeHandler() {
    resizeTimer->reset();
    resizeTimer->start();
}

void Global::resizeTimerHandler() {
    resizeTimer->stop();
    resizeScreen();
}

void Global::resizeScreen() {
    for (const auto& child : stage->children())
        if (auto splash = as<SplashGameLoadDisplay>(child)) splash->resize();
    if (isRepositioning) centreEverything();
    if (auto loading = as<LoadingControl>(stage->childNamed("LoadingControl"))) loading->resize();
    if (auto hub = as<MainInterface>(stage->childNamed("mainInterface")))
        hub->resize(stage->stageWidth, stage->stageHeight);
    if (auto screen = MainScreenDynamic::shown()) screen->resize();
    ConversationDynamic::resetConversationScreen();
    if (auto end = as<CaseRewardScreen>(stage->childNamed(CaseRewardScreen::NAME)))
        end->bounds(stage->stageWidth, stage->stageHeight);
    if (auto office = as<SleuthOffice>(stage->childNamed("Office")); office && MainScreenDynamic::shown())
        office->resize();
    layOutScreensOver(*stage, stage->stageWidth, stage->stageHeight);
    ImageHover::resizeWholePictures();
    for (const auto& child : stage->children())
        if (auto box = as<MessageBox>(child)) box->resize();
    if (auto banner = as<ServerMessageDisplay>(stage->childNamed("serverMessageDisplay"))) banner->place();
    if (auto errors = as<ErrorHandler>(stage->childNamed("ErrorScreen"))) errors->resize();
    if (auto fatal = as<FatalServerError>(stage->childNamed("FatalError"))) fatal->resize();
}
