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
    void comeAndGo(int clicks);

private:
    // Of what it gave up after a lost answer it can't know what has become.
    enum Memory { there, perhaps };
    using Things = std::map<std::string, Memory>;
    void remember(Things& things, const std::string& thing, bool isThere, bool isSure);
    void compare(Things& things, const std::set<std::string>& found, const char* what);
    bool isAway();
    void startAnewAndCompare();
    void complain(const std::string& what);

    // --- each is false when it has given up after a lost answer, or has complained ---
    bool waits();
    bool goes(const Text& name);
    template <class T> bool goesToAny();
    bool choosesTile();
    bool writes(const Text& field, const std::string& words);
    bool ticks(const Text& box);
    bool sends(const std::function<bool()>& push);
    void getsDisturbed();
    void looksAtTheForm();
    void reachesTheHub();

    void wantsAnAccount();
    bool fillsInTheSignUp();
    bool signsUp();
    void logsIn();
    void wantsAnotherName();
    void wantsADetective();
    bool makesFromTemplate(const std::string& lastName);
    bool makesFromScratch(const std::string& lastName);
    bool namesThem(const std::string& lastName, const Text& save);
    void dismissesADetective();
    void wantsAStory();
    void tipsTheAuthor(const Text& story);
    void goesThroughTheCheckout();
    void decidesInTheBrowser();
    bool confirms(const std::string& address, const std::string& choice); // false: the page is out of date
    void looksAtTheCarts();
    void choosesCopies();
    void hearsOfPayments();
    void looksAtWhatItOwns();
    void getsAStory();
    std::set<std::string> linesOnShow() const;

    std::map<Text, std::string> typed; // on the open form, by the names of its fields
    Things detectives, unpaid, aliases{{"", there}};
    std::set<std::string> wanted, owned, copied; // ever
    std::vector<std::string> pages;              // on which orders are confirmed
    std::set<std::string> paid;                  // orders
    bool hasAccount = false;
    int clicks = 0, boxesRead = 0, count = 0;
};
