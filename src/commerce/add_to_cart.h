// Adds stories and tips to the open cart. If no cart is open, AddToCart first creates one:
//
//     make<AddToCart>(Product::story(id))->run({this, &Page::cartChanged});
//
// The callback runs once at the end, even if something has failed. It gets the AddToCart, which knows what
// was added.
#pragma once

#include "commerce/model/cart.h"
#include "core/base_server.h"

class AddToCart : public Object {
public:
    void build(const Product& product) { wanted = {product}; }
    void build(std::vector<Product> products) { wanted = std::move(products); }
    void run(const Callback& whenDone);
    // Puts the products into a new cart, which becomes the open one. The cart that was open before keeps its
    // content.
    void runWithNewCart(const Callback& whenDone);

    // The outcome, for the callback:
    // - `isComplete` is true if all products were added.
    // - `isRefused` is true if the server has refused something.
    // - If both are false, an answer was lost and the player hasn't tried again.
    std::vector<Product> added;
    bool isComplete() const { return added.size() == wanted.size(); }
    bool isRefused() const { return refusal.isSet(); }
    // Shows the reason in a message box if the server has refused something.
    void showRefusal() const;

private:
    void runStep(const Ref<BaseServer>& call, const Callback& answered);
    bool checkAnswer(Answer& answer);
    void cartCreated(Answer& answer);
    void addNextLine();
    void lineAnswered(Answer& answer);
    void end() { done(this); }

    std::vector<Product> wanted;
    size_t next = 0;
    Text refusal;
    Callback done;
};
