// Short runs by default. The README tells how to make them long.
#include "account/account_calls.h"
#include "core/global.h"
#include "tests/rough/random_player.h"
#include "tests/support/words_on.h"

#include <exception>
#include <gtest/gtest.h>
#include <iterator>
#include <string>

namespace {

// The seed says it all, so that forty in a row are each place on desktop and phone, and a quarter of them
// with lost calls.
PlayOptions optionsOf(unsigned seed) {
    constexpr const char* stories[] = {"the-missing-bell", "the-last-tram", "the-clockmakers-debt",
                                       "the-room-between-floors"};
    const size_t place = seed % (std::size(stories) + 1);
    PlayOptions options{.story = stories[place % std::size(stories)],
                        .begins = place < std::size(stories),
                        .keepsBriefing = true};
    if (place > 0 && options.begins) options.storiesFolder = PROJECT_FOLDER "/stories";
    if (seed % 2) options.isPhone = true, options.width = 1110, options.height = 500;
    if (seed % 3 == 0) options.languageID = "2";
    return options;
}

bool losesCalls(unsigned seed) { return seed / 10 % 4 == 3; }

// A member's hub has screens that a guest never sees.
void signUp(Play& play) {
    const Text name = "detective";
    make<SvrNewUserAccount>(Global::currentUserID, name, name + "@example.com", name)->runServerCall();
    play.pass(0);
    make<SvrMainLogin>(name, name)->runServerCall({&takeSession});
    play.pass(0);
    play.restart(false);
}

} // namespace

TEST(RandomPlayer, MeetsNoErrorAndIsNeverLockedIn) {
    for (const unsigned seed : RandomPlayer::seeds()) {
        SCOPED_TRACE(RandomPlayer::announce(seed));
        RandomPlayer player(optionsOf(seed), seed, losesCalls(seed));
        try {
            if (!player.options.begins && seed % 4 < 2) signUp(player);
            player.play(RandomPlayer::stepsWanted());
            player.killAndCompare();
            if (player.reports.empty() && !player.findsTheHub())
                player.reports.push_back("Locked in: " + wordsOn(player.stage));
        } catch (const std::exception& error) {
            player.reports.push_back(error.what());
        }
        if (player.reports.empty()) continue;
        ADD_FAILURE() << player.reports[0] << "\nThe last steps:" << player.lastSteps();
        player.savePicture("rough-" + std::to_string(seed));
    }
}
