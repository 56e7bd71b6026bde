// Plays the story from the authors' guide, as if somebody had typed it in.
#include "script/game_time.h"
#include "tests/support/guide.h"
#include "tests/walkthroughs/player.h"

#include <gtest/gtest.h>

TEST(Guide, ItsStoryCanBePlayedIntoTheSecondChapter) {
    Folder folder;
    for (const auto& [name, text] : storyOfTheGuide()) {
        const std::filesystem::path path = folder.path + "the-last-biscuit/" + name;
        // A name can contain folders of its own, so the folder above each file must exist before
        // the stream opens; otherwise nothing would be written and no error raised.
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
    Player you(
        {.story = "the-last-biscuit", .storiesFolder = folder.path, .begins = false, .keepsBriefing = true});
    you.pick("The Last Biscuit");
    you.tap("play");
    you.tap("play");
    you.tap("goToMapButton");
    you.read("Noon");
    you.read("Somebody must have carried it off");
    you.takeAll();
    you.goTo("Yard");
    you.takeAll();
    you.goTo("Hatch");

    // The clock is read before the first attempt, because trying the locked door must cost no
    // time, whereas going through the opened one takes five minutes.
    const int before = GameTime::getCurrentDate(GameTime::MINUTE);
    you.goThrough("Larder Door");
    you.read("It is locked.");
    EXPECT_EQ(GameTime::getCurrentDate(GameTime::MINUTE), before);
    // Combining these two finds gives the Larder Key that is used next.
    you.combine("Bow", "Bit");
    you.closeInventory();
    you.use("Larder Key");
    you.read("gives a click");
    you.goThrough("Larder Door");
    EXPECT_EQ(GameTime::getCurrentDate(GameTime::MINUTE), before + 5);
    you.lookAt("Biscuit Tin");
    you.read("Four paws");

    // A wrong answer leaves the question open, so it can be answered a second time. The right one
    // moves the story on to four o'clock, hour 16.
    you.solve();
    you.answer({"In the yard"});
    you.tap("finalAnswerButton");
    you.expect("Look again");
    you.tap("endButton");
    you.solve();
    you.answer({"In the larder"});
    you.tap("finalAnswerButton");
    you.expect("on the right track");
    you.tap("endButton");
    you.read("So it went down");
    you.read("Tea Time");
    you.read("And now, who was it?");
    EXPECT_EQ(GameTime::getCurrentDate(GameTime::HOUR), 16);
}
