// A random customer: uses the screens outside the plays to get an account, detectives, stories and tips.
// Meanwhile the window changes its size, and answers can be late or lost. The customer remembers what they
// have typed, made and ordered, and regularly checks that it is still there, also after a restart of game and
// server.
#pragma once

#include "tests/rough/random_player.h"

class Customer : public RandomPlayer {
public:
    Customer(const PlayOptions& options, unsigned seed, bool losesCalls);
    ~Customer();

    // Does random things until it has made this many clicks. Stops early when there is something in
    // `reports`.
    void useTheHub(int clicks);

private:
    // What the customer knows about a detective, about a name, or about a story or tip in a cart. If it is
    // `there`, the game must have it. If it is `perhaps` there, the game may have it or not, for example
    // because an answer was lost.
    enum Memory { there, perhaps };
    using Things = std::map<std::string, Memory>;
    void remember(Things& things, const std::string& thing, bool isThere, bool isSure);
    void compare(Things& things, const std::set<std::string>& found, const char* what);
    bool isLoggedOut() const;
    void allowOwnedStoriesInCarts();
    void restartAndCompare();
    void complain(const std::string& what);

    // --- these return false if an answer was lost and the customer has given up, or if there is a report ---
    bool waitUntilReady();
    bool clickControl(const Text& name);
    template <class T> bool clickAny();
    bool chooseTile();
    bool fillIn(const Text& field, const std::string& words);
    bool tick(const Text& box);
    bool submit(const std::function<bool()>& push);
    void disturbSometimes();
    void checkForm();
    void returnToHub();

    void useAnAccount();
    bool fillInSignUp();
    bool signUp();
    void logInAsMember();
    void changeAlias();
    void makeOrDeleteDetective();
    bool makeFromTemplate(const std::string& lastName);
    bool makeFromScratch(const std::string& lastName);
    bool nameDetective(const std::string& lastName, const Text& save);
    void deleteDetective();
    void orderStory();
    void tipAuthor(const Text& story);
    void checkOut();
    void decideInBrowser();
    bool chooseInBrowser(const std::string& address, const std::string& choice);
    void checkCarts();
    void chooseCopies();
    void waitForPayments();
    void checkOwnedStories();
    void receiveStory();
    std::set<std::string> shownCartLines() const;

    std::map<Text, std::string> typed; // on the open form, by field name
    Things detectives, unpaid, aliases{{"", there}};
    // Nothing is removed from these sets during a run:
    // - `wanted`: all stories, tips, detectives and aliases that the customer has asked for
    // - `owned`: the stories that the customer has bought or received as a gift
    // - `copied`: the stories and tips of which a cart may have contained several copies
    std::set<std::string> wanted, owned, copied;
    std::vector<std::string> pages; // addresses of payment pages
    std::set<std::string> paid;     // ids of orders
    bool hasAccount = false;
    int clicks = 0, boxesRead = 0, count = 0;
};
