// The one way into the cart, with a new cart first when none is open. It calls back once, with itself, when
// every call has been answered, or given up by the player.
//
//     make<IntoCart>(Article::story(id))->run({this, &Page::cartChanged});
#pragma once

#include "commerce/model/cart.h"
#include "core/base_server.h"

class IntoCart : public Object {
public:
    void build(const Article& article) { wanted = {article}; }
    void build(std::vector<Article> articles) { wanted = std::move(articles); }
    void run(const Call& whenDone);
    // For buying something by itself. The cart that was open stays as it is.
    void runWithNewCart(const Call& whenDone);

    std::vector<Article> added;
    bool isComplete() const { return added.size() == wanted.size(); }
    bool isRefused() const { return refusal.isSet(); } // what is neither has been given up
    // Tells the player what the server said, if it refused anything.
    void showRefusal() const;

private:
    void runStep(const Ref<BaseServer>& call, const Call& answered);
    bool wasAccepted(Answer& answer);
    void cartCreated(Answer& answer);
    void addNextLine();
    void lineAnswered(Answer& answer);
    void end() { done(this); }

    std::vector<Article> wanted;
    size_t next = 0;
    Text refusal;
    Call done;
};
