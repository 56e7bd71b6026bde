/*
 * Adds the wanted products to the cart one after another. Each answer starts the next request, and
 * `end` calls the callback when the list is finished, no cart could be created or an answer is
 * lost.
 */
#include "commerce/add_to_cart.h"

#include "commerce/cart_calls.h"
#include "core/global.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

void AddToCart::run(const Callback& whenDone) {
    if (Global::currentUserCartID.empty()) return runWithNewCart(whenDone);
    done = whenDone;
    addNextLine();
}

void AddToCart::runWithNewCart(const Callback& whenDone) {
    done = whenDone;
    runStep(make<UserNewCart>(), {hold(this), &AddToCart::cartCreated});
}

void AddToCart::runStep(const Ref<BaseServer>& call, const Callback& answered) {
    call->whenLost = {hold(this), &AddToCart::end};
    ModalRequest::run(call, answered);
}

bool AddToCart::checkAnswer(Answer& answer) {
    // A later refusal replaces an earlier one, so `showRefusal` shows the last reason.
    if (answer.result() != 1) refusal = FormMessage::reasonOf(answer);
    return answer.result() == 1;
}

// `addNextLine` reads `Global::currentUserCartID`, so the new cart's id must be stored there
// before this runs.
void AddToCart::cartCreated(Answer& answer) { checkAnswer(answer) ? addNextLine() : end(); }

void AddToCart::addNextLine() {
    if (next == wanted.size()) return end();
    runStep(make<UserNewCartItem>(Global::currentUserCartID, wanted[next]),
            {hold(this), &AddToCart::lineAnswered});
}

void AddToCart::lineAnswered(Answer& answer) {
    if (checkAnswer(answer)) added.push_back(wanted[next]);
    // Moves on even after a refusal. If the second of three products is refused, the third is
    // still tried, and `added` ends with two.
    ++next;
    addNextLine();
}

void AddToCart::showRefusal() const {
    if (isRefused()) FormMessage::failed(refusal);
}
