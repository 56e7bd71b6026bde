// The one way into the cart, with a new cart first when none is open. It calls back once, with itself, when
// every call has been answered, or given up by the player.
//
//     make<AddToCart>(Product::story(id))->run({this, &Page::cartChanged});
#pragma once

#include "commerce/model/cart.h"
#include "core/base_server.h"

class AddToCart : public Object {
public:
    void build(const Product& product) { wanted = {product}; }
    void build(std::vector<Product> products) { wanted = std::move(products); }
    void run(const Callback& whenDone);
    // For buying something by itself. The cart that was open stays as it is.
    void runWithNewCart(const Callback& whenDone);

    std::vector<Product> added;
    bool isComplete() const { return added.size() == wanted.size(); }
    bool isRefused() const { return refusal.isSet(); } // what is neither has been given up
    // Tells the player what the server said, if it refused anything.
    void showRefusal() const;

private:
    void runStep(const Ref<BaseServer>& call, const Callback& answered);
    bool wasAccepted(Answer& answer);
    void cartCreated(Answer& answer);
    void addNextLine();
    void lineAnswered(Answer& answer);
    void end() { done(this); }

    std::vector<Product> wanted;
    size_t next = 0;
    Text refusal;
    Callback done;
};
