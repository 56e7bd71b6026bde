#include "ui/store/modal_request.h"

#include "core/global.h"
#include "platform/timer.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"
#include "ui/store/redraw.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr auto BUSY = "busy";

// A layer that takes all clicks while the player waits for an answer. It is invisible at first, because most
// answers arrive soon, and says "Please wait" after a moment.
class BusyLayer : public Display, public MarketPlaceModulesInterface {
public:
    void build() {
        constexpr double UNNOTICED = 600;
        name = BUSY;
        MarketPlaceModuleResize(Global::stage->stageWidth, Global::stage->stageHeight);
        after(UNNOTICED, {this, &BusyLayer::show});
    }
    void MarketPlaceModuleResize(double width, double height) override {
        clearDrawing();
        drawRect({0, 0, width, height}, Layout::UNSEEN);
        if (!children().empty()) show();
    }

private:
    void show() {
        removeChildren();
        addChild(StoreUI::waitLayer());
    }
};

} // namespace

void ModalRequest::run(const Ref<BaseServer>& call, const Callback& whenAnswered, const Callback& again) {
    auto request = make<ModalRequest>();
    request->whenAnswered = whenAnswered;
    request->again = again;
    request->whenGivenUp = call->whenLost;
    request->send(call);
}

bool ModalRequest::isUnderWay() { return bool(Global::stage->childNamed(BUSY)); }

void ModalRequest::send(const Ref<BaseServer>& sent) {
    if (Global::UIController) Global::stage->addChild(layer = make<BusyLayer>());
    sentCall = sent;
    sent->whenLost = {hold(this), &ModalRequest::lost};
    sent->runServerCall({hold(this), &ModalRequest::answered});
}

void ModalRequest::removeLayer() {
    if (layer) std::exchange(layer, {})->removeFromParent();
}

void ModalRequest::answered(Answer* answer) {
    removeLayer();
    // The server has answered, so the player must not be asked any more whether to send the call again. But
    // if `whenAnswered` throws an exception, BaseServer runs the call's `whenLost`, which would ask this. So
    // first replace `whenLost` with the callback that the call had before `ModalRequest::run`.
    sentCall->whenLost = whenGivenUp;
    if (!session.isOver() || whenAnswered.holds()) whenAnswered(answer);
}

void ModalRequest::lost() {
    removeLayer();
    lostCall = sentCall;
    lostCall->whenLost = {};
    const auto box = session.isOver() ? nullptr
                                      : FormMessage::offerRetry({this, &ModalRequest::tryAgain},
                                                                !lostCall->isRepeatable());
    if (box) box->onClose = {hold(this), &ModalRequest::boxClosed};
}

void ModalRequest::tryAgain() {
    triesAgain = true;
    ManageMessageBox::removeMessageBoxFromStage();
}

void ModalRequest::boxClosed() {
    const auto toSend = std::exchange(lostCall, {});
    if (!std::exchange(triesAgain, false)) return whenGivenUp();
    again ? again() : send(toSend);
}
