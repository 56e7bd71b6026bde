/*
 * Checks how new knowledge reaches the player: as a passing alert, as a list, as a number on a
 * badge and as a tutorial box. `learnOf` posts a notification and then runs the screen's check,
 * from which an alert follows after a few seconds; `play.pass` moves the time on by milliseconds.
 * Posting without that check fills the list and the badge just as well. The posted notifications
 * live in a static array that outlasts a test, so the fixture empties it before and after.
 * `tutorialPanel` opens a tutorial in place of the screens that were open and returns the place of
 * its panel, for tests of size and position.
 */
#include "core/current_play.h"
#include "core/user_dellbrine_settings.h"
#include "play/notices/notification_display.h"
#include "play/notices/tutorial_message_box.h"
#include "play/ui/entity_kinds.h"
#include "tests/play/few_entities.h"
#include "tests/support/bare_play.h"
#include "tests/support/words_on.h"

#include <gtest/gtest.h>

namespace {

class Notices : public testing::Test {
protected:
    void SetUp() override { Notification::clearNotificationsArray(); }
    void TearDown() override { Notification::clearNotificationsArray(); }

    void learnOf(int kind, const Text& id) {
        Notification::post(kind, id);
        play.screen->runNotificationCheck();
    }
    Rect tutorialPanel(const Text& size, const Text& position, const Text& title = "Boots") {
        auto box = make<TutorialMessageBox>("1", title, "12 steps.", size, position);
        play.screen->addNewSubDisplayToOverlay(box, true, false);
        return play.find("tutorialPanel")->measuredInParent();
    }

    BarePlay play;
    FewEntities few;
};

// Keeps the menus off from its first layout on, as a screen does that wants the player's whole
// attention.
class Modal : public PlayScreen {
public:
    void bounds(double, double) override { switchMenusOff(); }
};

} // namespace

TEST_F(Notices, WhatBecomesKnownWithinThreeSecondsGivesOneAlert) {
    // Three rounds of 999 ms end at 2997 ms, just before the alert is due. Id "1" comes twice and
    // is counted twice: the alert names one person and adds "+ 2" for the other two posts.
    for (const char* id : {"1", "2", "1"}) {
        learnOf(TextEntity::PERSON, id);
        play.pass(999);
    }
    EXPECT_FALSE(play.find("notificationAlert"));
    play.pass(1100);
    EXPECT_EQ(wordsOn(play.find("notificationAlert")), "New in your notebook:|Ada Finch|+ 2");
    play.savePicture("notification-alert");
    // This is learnt while the first alert is still on the stage, so that the two would overlap if
    // the later one didn't take the place of the earlier.
    learnOf(TextEntity::CLUE, "1");
    play.pass(3100);
    EXPECT_EQ(all<NotificationAlert>(play.stage).size(), 1u) << "the next alert replaces the first";
    play.pass(5000);
    EXPECT_FALSE(play.find("notificationAlert"));

    learnOf(TextEntity::CLUE, "1");
    play.screen->removeCurrentMainDisplay();
    play.pass(3000);
    EXPECT_FALSE(play.find("notificationAlert")) << "clearing the screen cancels an alert that is due";
    Global::currentUserSettings->notificationAlertsOn = false;
    learnOf(TextEntity::CLUE, "1");
    play.pass(3000);
    EXPECT_FALSE(play.find("notificationAlert"));
    // The settings are global, so a value left at false would also silence the alerts below and in
    // later tests.
    Global::currentUserSettings->notificationAlertsOn = true;
    learnOf(TextEntity::LOCATION, "1");
    play.pass(4100);
    EXPECT_TRUE(play.find("notificationAlert"));
    play.savePicture("notification-alert-long");
}

TEST_F(Notices, TheListShowsAllKindsNewestFirstUntilItIsCleared) {
    // The kinds are posted in the reverse of the order expected below, because the list begins
    // with the latest.
    for (int kind :
         {TextEntity::STORY, TextEntity::NOTES, TextEntity::PERSONRELATION, TextEntity::CLUE,
          TextEntity::EVENT, TextEntity::TOPIC, TextEntity::ITEM, TextEntity::LOCATION, TextEntity::PERSON})
        Notification::post(kind, kind == TextEntity::TOPIC ? "2" : "1");
    play.click("notification");
    play.pass(0);
    EXPECT_FALSE(Notification::haveNewNotifications);
    std::vector<std::string> rows;
    for (const auto& row : all<DynamicNotificationSprite>(play.stage)) rows.push_back(wordsOn(row));
    EXPECT_EQ(rows, (std::vector<std::string>{"Person|Ada Finch", "Location|The Drowned Bell and Anchor...",
                                              "Item|Brass key", "Topic|The storm",
                                              "Event|The lamp in the tower goes out for an hour",
                                              "Clue|Wet boots", "Relationship|Aunt and Nephew",
                                              "Note|Find the key", "Story|The Empty House"}));
    play.savePicture("notification-list");
    // The name is looked up when it is asked for, so a relation that is no longer known loses its
    // name although its notification is still in the array.
    few.knowledge->relationKnown = false;
    EXPECT_EQ(EntityKinds::nameOf(TextEntity::PERSONRELATION, "1"), "Unknown relationship");

    // A resize closes the list, so it has to be opened again to be measured at the new height.
    play.resize(900, 500);
    EXPECT_FALSE(play.find("notificationDisp"));
    play.click("notification");
    EXPECT_LE(play.find("clearNotifications")->toStage({0, 26}).y, 500)
        << "the list still fits when the game's window gets lower";
    play.click("clearNotifications");
    EXPECT_TRUE(Notification::notificationsArray.empty());
    EXPECT_FALSE(play.find("notificationDisp"));
    play.click("notification");
    EXPECT_TRUE(play.find("notificationDisp"));
    EXPECT_FALSE(play.find("clearNotifications")) << "there is nothing to clear";
}

TEST_F(Notices, TheBadgeShowsTheNumberOfNotifications) {
    auto badge = make<NotificationControl>(30);
    EXPECT_EQ(badge->opacity(), 0);
    Notification::post(TextEntity::CLUE, "1");
    // The badge takes its text from the array and not from this argument: one post gives "1"
    // although 5 is passed.
    badge->setNotificationCounter(5);
    EXPECT_EQ(badge->opacity(), 1);
    EXPECT_EQ(wordsOn(badge), "1");
}

TEST_F(Notices, ScriptsChooseTheSizeAndThePlaceOfATutorial) {
    const struct {
        int width, height;
        const char *size, *position;
        Rect panel;
    } cases[] = {
        {1000, 700, "", "Top", {300, 93, 400, 420}},
        {2000, 1000, "large", "bottomright", {650, 280, 1350, 720}},
        {1000, 1200, "medium", "left", {0, 133, 450, 800}},
        {2000, 1000, "tiny", "top", {744, 0, 512, 442}},
    };
    for (const auto& each : cases) {
        // The navigation bar takes the upper 64 pixels, so the extra height leaves the panel an
        // area of exactly width x height. In the second case the panel ends at 650 + 1350 = 2000
        // and 280 + 720 = 1000, the lower right corner.
        play.resize(each.width, each.height + 64);
        EXPECT_EQ(tutorialPanel(each.size, each.position), each.panel) << each.position;
    }
    play.resize(900, 500);
    EXPECT_EQ(wordsOn(play.find("tutorialPanel")), "Boots|12 steps.");
    EXPECT_GE(tutorialPanel("large", {}).x, play.screen->getBorderPlusMainButtonWidth())
        << "the panel is between the corner buttons";
    // A long title widens even a small panel.
    EXPECT_GT(tutorialPanel("small", {}, "How to look for what is not there").width, 360);
    play.checkPicture("tutorial-small-stage");
}

TEST_F(Notices, AShortMessageNeedsNoSecondPage) {
    play.resize(900, 500);
    play.screen->addNewSubDisplayToOverlay(make<TutorialMessageBox>(
        "1", "Locked",
        "Locked. From the other side come three impatient knocks. Whoever has the key "
        "had better take it out and use it.",
        "small", Text()));
    EXPECT_FALSE(play.find("rightTipSprite"));
    play.savePicture("tutorial-one-page");
}

TEST_F(Notices, NoCornerButtonCoversTheCloseButtonOfATutorial) {
    for (const char* position : {"topright", "right"}) {
        tutorialPanel("small", position);
        play.resize(1200, 760);
        // The click goes to a point of the stage, so whatever lies on top there receives it. If a
        // corner button covered the close button, the tutorial would stay open.
        play.click(play.find("closeButton")->toStage({16, 16}));
        EXPECT_TRUE(play.screen->subDisplays().empty()) << position;
    }
}

TEST_F(Notices, AnAlertCoversNoButtonOfTheNavigationBar) {
    for (int width : {900, 7000}) {
        play.resize(width, 500);
        learnOf(TextEntity::PERSON, "1");
        play.pass(4100);
        // The alert opens at one width and is then measured at that width and at 1000, so its
        // place must also be right after a resize.
        for (int now : {width, 1000}) {
            play.resize(now, 500);
            const Rect alert = play.find("notificationAlert")->measuredInParent();
            EXPECT_LT(alert.right(), play.find("notification")->toStage({}).x) << width << " to " << now;
            EXPECT_GT(alert.x, play.find("logo")->width()) << width << " to " << now;
        }
        play.pass(4000);
    }
}

TEST_F(Notices, ClosingATutorialClosesNothingElseAndBringsTheMenusBack) {
    const auto closeTutorial = [&] {
        // The first `false` keeps the other screens open and the second puts the tutorial above
        // them.
        play.screen->addNewSubDisplayToOverlay(make<TutorialMessageBox>("1", "Boots", "Look.", "", Text()),
                                               false, false);
        play.click("closeButton");
    };
    const auto under = make<Modal>();
    play.screen->addNewSubDisplayToOverlay(under);
    closeTutorial();
    EXPECT_EQ(play.screen->subDisplays(), std::vector<Ref<PlayScreen>>{under});
    under->removeFromParent();

    // This mode takes the menus away too, and closing the tutorial must bring them back even then.
    play.screen->solveScreenCaseResultModeInitalize();
    closeTutorial();
    EXPECT_TRUE(play.find("main_map") && play.find("quit"));
}
