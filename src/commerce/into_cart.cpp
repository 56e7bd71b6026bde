#include "commerce/into_cart.h"

#include "commerce/cart_calls.h"
#include "core/global.h"
#include "ui/store/form_message.h"

void IntoCart::run(const Call& whenDone) {
    if (Global::currentUserCartID.empty()) return runWithNewCart(whenDone);
    done = whenDone;
    addLines();
}

void IntoCart::runWithNewCart(const Call& whenDone) {
    done = whenDone;
    make<UserNewCart>()->runEitherWay({hold(this), &IntoCart::cartCreated});
}

// A lost call comes without an answer.
bool IntoCart::wasAccepted(Answer* answer) {
    if (answer && answer->result() != 1) refusal = FormMessage::reasonOf(*answer);
    return answer && answer->result() == 1;
}

void IntoCart::cartCreated(Answer* answer) {
    if (wasAccepted(answer))
        addLines();
    else
        done(this);
}

void IntoCart::addLines() {
    for (const Article& article : wanted) {
        make<UserNewCartItem>(Global::currentUserCartID, article)
            ->runEitherWay({hold(this), &IntoCart::lineAnswered, article});
    }
}

void IntoCart::lineAnswered(const Article& article, Answer* answer) {
    if (wasAccepted(answer)) added.push_back(article);
    if (++answered == wanted.size()) done(this);
}

void IntoCart::showRefusal() const {
    if (isRefused()) FormMessage::failed(refusal);
}
