/*
 * Sends a call to the server while a layer covers the stage, and deals with the answer or the loss
 * of the call. `send` leads to either `answered` or `lost`, and both remove the layer first. After
 * a loss, a message box offers another try, and `boxClosed` then either repeats the call or gives
 * up.
 */
#include "ui/store/errand.h"

#include "core/global.h"
#include "platform/timer.h"
#include "ui/controls/store_look.h"
#include "ui/store/form_message.h"
#include "ui/store/new_size.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr auto BUSY = "busy";

// Takes the clicks at once. Most answers are there before it can be seen.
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
        // The layer has children only once the wait sign is shown. Only then is the sign made anew
        // for the new size, so resizing doesn't bring it up early.
        if (!children().empty()) show();
    }

private:
    void show() {
        removeChildren();
        addChild(StoreLook::waitLayer());
    }
};

} // namespace

void Errand::run(const Ref<BaseServer>& call, const Call& whenAnswered, const Call& again) {
    auto errand = make<Errand>();
    errand->whenAnswered = whenAnswered;
    errand->again = again;
    // Keeps the caller's own handler, because `send` puts `lost` in its place.
    errand->whenGivenUp = call->whenLost;
    errand->send(call);
}

bool Errand::isUnderWay() { return bool(Global::stage->childNamed(BUSY)); }

void Errand::send(const Ref<BaseServer>& sent) {
    if (Global::UIController) Global::stage->addChild(layer = make<BusyLayer>());
    underWay = sent;
    sent->whenLost = {hold(this), &Errand::lost};
    sent->runServerCall({hold(this), &Errand::answered});
}

void Errand::uncover() {
    // Emptying `layer` makes a second call harmless. There is also no layer if `send` found no
    // `UIController`.
    if (layer) std::exchange(layer, {})->removeFromParent();
}

void Errand::answered(Answer* answer) {
    uncover();
    underWay->whenLost = whenGivenUp; // for an answer that can't be handled
    if (!session.isOver() || whenAnswered.holds()) whenAnswered(answer);
}

void Errand::lost() {
    uncover();
    call = underWay;
    call->whenLost = {};
    const auto box =
        session.isOver() ? nullptr : FormMessage::lost({this, &Errand::tryAgain}, !call->isRepeatable());
    if (box) box->onClose = {hold(this), &Errand::boxClosed};
}

void Errand::tryAgain() {
    // Must be set before the box goes away, because `boxClosed` tells by it whether to try again
    // or give up.
    isAgain = true;
    ManageMessageBox::removeMessageBoxFromStage();
}

void Errand::boxClosed() {
    const auto lostCall = std::exchange(call, {});
    // Resets the flag as it reads it, so that if the next try is lost too, closing that box
    // without a new try counts as giving up.
    if (!std::exchange(isAgain, false)) return whenGivenUp();
    again ? again() : send(lostCall);
}
