/*
 * Plays through the profile screens as a player would: the tests open forms, type, tap and then
 * check both what is on the stage and the records in `Global`. Each test makes its own `Member`,
 * and signs up first if it needs a player with a profile. Tests that loop over `isPhone` repeat
 * the same path in both layouts. `apply` and `viewAnAuthor` hold the steps that several tests
 * share. The last test needs no game and asks the table of social sites directly.
 */
#include "social/profile_interface.h"

#include "account/texts.h"
#include "case/model/case.h"
#include "core/user_calls.h"
#include "sleuths/model/sleuth_profile.h"
#include "sleuths/screens/texts.h"
#include "social/edit_profile.h"
#include "social/social_sites.h"
#include "social/texts.h"
#include "tests/account/member.h"
#include "tests/support/full_disk.h"
#include "tests/support/words_on.h"
#include "text/language_translated_text.h"
#include "ui/controls/combo_box.h"
#include "ui/store/store_case_list_item.h"

namespace {

// Scrolls before it takes the picture, so that the lower part of the editor is seen too. The
// profile editor must be open.
void apply(Member& game) {
    game.wheel(-100);
    game.picture("profile-editor-end");
    game.tapButton(TextIDs::Apply);
}

void viewAnAuthor(Member& game) {
    // Takes the first author of the first case, so the dictionary must already hold a case that
    // has an author.
    const Ref<User> author = (*Case::latestVersionOfCasesDictionary.begin())->authorDataArray.at(0);
    // The profile opens only in the callback of this call. The pause after it lets the answer
    // arrive before a test looks for the profile.
    make<SvrGetUserProfile>(Callback{Global::marketPlaceDynamic, &MainInterface::viewProfile, author},
                            author->UserID)
        ->runServerCall();
    game.pass(300);
}

} // namespace

TEST(Profile, AnEditedProfileIsStillThereAfterARestart) {
    for (bool isPhone : {false, true}) {
        Member game(isPhone);
        // The phone gets a name of 154 characters, nearly all of them wide and without a space, to
        // try the narrow layout at its worst.
        game.signUp(isPhone ? "anna" + std::string(150, 'W') : "anna");
        Global::currentUserProfile->ProfilePicture =
            (*SleuthProfile::sleuthProfileDictionary.begin())->ProfileID;
        game.tap(MainInterface::PROFILE);
        game.tapButton(TextIDs::EditProfile);
        game.picture("profile-editor");
        game.input(game.words(TextIDs::Alias))->setText("The Owl");
        game.input(game.words(TextIDs::Gender))->setText("woman");
        // The long biography has no place to break a line. The other one contains markup, which
        // must come back unchanged after the restart.
        const std::string biography = isPhone
                                          ? std::string(200, 'W')
                                          : "I read <12,1>the last page</> first, and am wrong all the same.";
        game.input(game.words(TextIDs::Bio))->setText(biography);
        // Each site gets its own name as the handle, so two mixed-up fields can't pass the
        // comparison after the restart.
        for (const SocialSite& site : socialSites) game.input(site.label())->setText(site.name);
        apply(game);
        EXPECT_EQ(game.takeMessage(), "");
        game.picture("profile");
        EXPECT_TRUE(all<EditProfile>(game.stage).empty());
        EXPECT_NE(wordsOn(game.stage).find("(The Owl)"), std::string::npos);
        // The point 50 to the right of the icon's left edge must still be 50 away from the stage's
        // right edge: on a stage 480 wide, its x must be below 430.
        EXPECT_LT(game.find("pinterest")->toStage({50, 0}).x, game.stage->stageWidth - 50);

        game.start(isPhone);
        EXPECT_EQ(Global::currentUserProfile->Description, Text(biography));
        // Unary * binds more tightly than .*, so this first dereferences the profile and then
        // picks the field that `site.handle` points to.
        for (const SocialSite& site : socialSites)
            EXPECT_EQ(*Global::currentUserProfile.*site.handle, site.name);

        game.tap(MainInterface::PROFILE);
        game.tapButton(TextIDs::EditProfile);
        game.input(game.words(TextIDs::Alias))->clear();
        all<CheckBox>(game.stage).at(0)->toggle();
        apply(game);
        EXPECT_EQ(Global::currentUser->Alias, "The Owl") << "an alias that the player has emptied stays";
        // Saves the account form without changing it. This must not undo the check box that was
        // set in the profile editor.
        game.tapButton(TextIDs::AccountSettings);
        game.tap("save");
        EXPECT_EQ(Global::currentUser->ShowBirthday, 1);
    }
}

TEST(Profile, AFailedSaveIsReportedAndCanBeTriedAgain) {
    Member game;
    game.signUp("anna");
    game.tap(MainInterface::PROFILE);
    for (const std::string operation : {"profileEdit", "accountUpdate"})
        for (bool isLost : {false, true}) {
            SCOPED_TRACE(operation);
            // A lost call gets no answer at all, while a refused one gets the result "0". The
            // player must see a different message for each.
            isLost ? game.server.fail(operation) : game.server.answerWith(operation, {{"result", "0"}});
            game.tapButton(TextIDs::EditProfile);
            // The text differs in each of the four rounds, so a value left from an earlier round
            // can't satisfy the checks.
            const Text typed = operation + textOf(int(isLost));
            game.input("Gender")->setText(typed);
            game.input("Alias")->setText(typed);
            apply(game);
            EXPECT_EQ(game.takeMessage(),
                      isLost ? game.noAnswer(true) : game.message(TextIDs::EditProfile, TextIDs::Failed));
            // The form has to stay open with what the player typed, because the second attempt
            // below types nothing again.
            EXPECT_EQ(game.input("Gender")->text(), typed);
            game.server.release(operation);
            apply(game);
            EXPECT_FALSE(game.input("Gender"));
            // The gender is kept in the profile but the alias in the user, so both records must
            // have taken the new text.
            EXPECT_EQ(Global::currentUserProfile->Gender, typed);
            EXPECT_EQ(Global::currentUser->Alias, typed);
        }
}

TEST(Profile, ATooLongTextIsRefusedInThePlayersLanguage) {
    Member game(true);
    game.signUp("anna");
    game.tap(MainInterface::PROFILE);
    game.tapButton(TextIDs::EditProfile);
    game.input(game.words(TextIDs::Bio))->setText(std::string(1000, 'm'));
    apply(game);
    EXPECT_EQ(game.takeMessage(),
              game.words(TextIDs::EditProfile) + ": " + LanguageTranslatedText::getTextByID("700102"));
}

TEST(Profile, EachFormThatTheProfileOpensReportsAFullDisk) {
    Member game;
    game.signUp("anna");
    game.tap(MainInterface::PROFILE);
    // Pairs the button that opens a form with the one that makes it save. The settings have no
    // button for that here: closing them with "X" does it.
    const struct {
        Text opener, save;
    } windows[] = {{"settings_", "X"},
                   {game.words(TextIDs::EditProfile), game.words(TextIDs::Apply)},
                   {game.words(TextIDs::AccountSettings), "save"}};
    for (const auto& [opener, save] : windows) {
        game.tap(opener);
        {
            // The disk is full only inside this block, so closing the form afterwards happens on a
            // normal disk.
            const FullDisk full;
            game.tap(save);
        }
        EXPECT_PRED_FORMAT2(testing::IsSubstring, "The disk is full", wordsOn(game.stage)) << opener;
        game.takeMessage();
        // The settings may already be gone through their own "X". Another form that is still open
        // must be closed to reach the next opener.
        if (game.find("X")) game.tap("X");
    }
}

TEST(Profile, ShowsAnEditAsTheServerHasSavedIt) {
    Member game;
    game.signUp("anna");
    game.tap(MainInterface::PROFILE);
    game.tapButton(TextIDs::EditProfile);
    // The spaces are typed on purpose: the answer below has none, so the check tells the server's
    // text from the typed one.
    game.input("Gender")->setText(" woman ");
    game.server.answerWith("profileEdit", {{"result", "1"}, {"userProfile", R"({"gender": "woman"})"}});
    apply(game);
    EXPECT_EQ(Global::currentUserProfile->Gender, "woman");
}

TEST(Profile, AGuestCanSeeAnAuthorsProfileAndStories) {
    for (bool isPhone : {false, true}) {
        // Nobody signs up here, which is what makes the player a guest.
        Member game(isPhone);
        viewAnAuthor(game);
        game.wheel(-100);
        game.picture("profile-author");
        EXPECT_FALSE(all<StoreCaseListItem>(game.find("profile")).empty());
        EXPECT_FALSE(game.find(game.words(TextIDs::EditProfile)));
    }
}

TEST(Profile, AFingerCanScrollEachPageToItsEnd) {
    Member game(true);
    game.signUp("anna");
    // Six swipes of 200 each move a page by up to 1200. Afterwards the top of the last item must
    // lie between 120 and 400: further down, the end wasn't reached, and further up, the page went
    // too far.
    const auto swipeTo = [&](const Ref<Display>& last) {
        for (int swipes = 0; swipes < 6; ++swipes) game.drag({250, 380}, {250, 180});
        EXPECT_GT(last->toStage({}).y, 120);
        EXPECT_LT(last->toStage({}).y, 400);
    };
    game.tap(MainInterface::PROFILE);
    game.tapButton(TextIDs::AccountSettings);
    swipeTo(all<ComboBox>(game.stage).back());
    game.tap("X");
    game.tapButton(TextIDs::EditProfile);
    swipeTo(all<Input>(game.stage).back());
    game.tap("X");
    viewAnAuthor(game);
    swipeTo(all<StoreCaseListItem>(game.find("profile")).back());
}

TEST(Profile, ASocialHandleLeadsOnlyToItsOwnSite) {
    // Fills only the one handle in a new profile, then joins the address and the label. The name
    // must be in the table, because the result of the search is dereferenced.
    auto address = [](std::string_view name, const Text& handle) {
        const SocialSite& site = *std::ranges::find(socialSites, name, &SocialSite::name);
        UserProfile profile;
        profile.*site.handle = handle;
        return site.addressOf(profile) + " " + site.label();
    };
    EXPECT_EQ(address("youtube", "anna"), "https://www.youtube.com/user/anna YouTube.com/user/");
    EXPECT_EQ(address("tumblr", "Anna-7"), "https://Anna-7.tumblr.com/ Tumblr");
    // On this site the handle is part of the host name, so a slash, "?", "#" or "@" in it could
    // lead to another host. Such a handle gives an empty address, which leaves only the space and
    // the label.
    for (const char* handle : {"", "evil.example/", "x?", "x#", "a@b", "ä"})
        EXPECT_EQ(address("tumblr", handle), " Tumblr");
}
