// Many people click several times if nothing seems to happen at once. They must get as far as others.
#include "tests/walkthroughs/player.h"

#include <gtest/gtest.h>

TEST(Impatient, FourClicksOnEverythingStillSolveTheLastTram) {
    Player you("the-last-tram");
    you.moreClicks = 3;
    you.clickPause = 150;
    walkThroughTheLastTram(you);
}

TEST(Impatient, ThreeTapsOnEverythingStillSolveTheClockmakersDebt) {
    Player you("the-clockmakers-debt", true);
    you.moreClicks = 2;
    you.clickPause = 240;
    walkThroughTheClockmakersDebt(you);
}
