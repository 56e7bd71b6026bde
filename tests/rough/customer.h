// Somebody who knows what they want around the play: an account, detectives, stories and tips. Meanwhile the
// window changes its size, and answers are late or lost. They remember what they have typed, made and
// ordered, and compare it with what is there: now and then also after game and server have started anew.
#pragma once

#include "tests/rough/random_player.h"

class Customer : public RandomPlayer {
public:
    Customer(const PlayOptions& options, unsigned seed, bool losesCalls);
    ~Customer();

    // Does one thing after the other, until it has clicked so often. Ends early at the first of the
    // `reports`.
    void useTheHub(int clicks);

private:
    // Of what it gave up after a lost answer it can't know what has become.
    enum Memory { there, perhaps };
    using Things = std::map<std::string, Memory>;
    void remember(Things& things, const std::string& thing, bool isThere, bool isSure);
    void compare(Things& things, const std::set<std::string>& found, const char* what);
    bool isLoggedOut() const;
    void allowOwnedStoriesInCarts();
    void restartAndCompare();
    void complain(const std::string& what);

    // --- each is false when it has given up after a lost answer, or has complained ---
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
    bool chooseInBrowser(const std::string& address,
                         const std::string& choice); // false: the page is out of date
    void checkCarts();
    void chooseCopies();
    void waitForPayments();
    void checkOwnedStories();
    void receiveStory();
    std::set<std::string> shownCartLines() const;

    std::map<Text, std::string> typed; // on the open form, by the names of its fields
    Things detectives, unpaid, aliases{{"", there}};
    std::set<std::string> wanted, owned, copied; // ever
    std::vector<std::string> pages;              // on which orders are confirmed
    std::set<std::string> paid;                  // orders
    bool hasAccount = false;
    int clicks = 0, boxesRead = 0, count = 0;
};
