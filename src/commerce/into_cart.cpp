/*
 * Works through `wanted` one call at a time, and each answer starts the next call. A refused new
 * cart or a lost call ends the run early, and `added` keeps the lines accepted until then.
 */
#include "commerce/into_cart.h"

#include "commerce/cart_calls.h"
#include "core/global.h"
#include "ui/store/errand.h"
#include "ui/store/form_message.h"

void IntoCart::run(const Call& whenDone) {
    if (Global::currentUserCartID.empty()) return runWithNewCart(whenDone);
    done = whenDone;
    addNextLine();
}

void IntoCart::runWithNewCart(const Call& whenDone) {
    done = whenDone;
    runStep(make<UserNewCart>(), {hold(this), &IntoCart::cartCreated});
}

void IntoCart::runStep(const Ref<BaseServer>& call, const Call& answered) {
    call->whenLost = {hold(this), &IntoCart::end};
    Errand::run(call, answered);
}

bool IntoCart::wasAccepted(Answer& answer) {
    if (answer.result() != 1) refusal = FormMessage::reasonOf(answer);
    return answer.result() == 1;
}

void IntoCart::cartCreated(Answer& answer) { wasAccepted(answer) ? addNextLine() : end(); }

void IntoCart::addNextLine() {
    if (next == wanted.size()) return end();
    runStep(make<UserNewCartItem>(Global::currentUserCartID, wanted[next]),
            {hold(this), &IntoCart::lineAnswered});
}

void IntoCart::lineAnswered(Answer& answer) {
    if (wasAccepted(answer)) added.push_back(wanted[next]);
    // Go on after a refusal too: if the second of three lines is refused, the third is still sent,
    // and `added` gets two.
    ++next;
    addNextLine();
}

void IntoCart::showRefusal() const {
    if (isRefused()) FormMessage::failed(refusal);
}
