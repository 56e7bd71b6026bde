// Tests both ways to create a sleuth: from a template and from scratch. The tests click, and use the game's
// own server.
#include "sleuths/model/attribute.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/sleuth_prefix.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/creation/create_template_sleuth.h"
#include "sleuths/screens/texts.h"
#include "tests/rough/simulated_connection.h"
#include "tests/sleuths/screens/profile_owner.h"
#include "ui/store/modal_request.h"
#include "ui/store/tile_row.h"

namespace {

// Clicks through the creation screens up to a given step, so that a test can start where its own
// checks do. toNameDialog takes the template way; toNames takes the other one, through begin and
// toSecondStep. Each method relies on the screen the one before it has left: toSecondStep, for
// instance, needs the professions to be the last row on the stage.
class Creator : public ProfileOwner {
public:
    using ProfileOwner::ProfileOwner;

    // Counts within the last row on the stage, so the same number means a time period, a
    // profession, a gender or a portrait, depending on the step. To reach an earlier row again,
    // keep a reference to it.
    Ref<PictureTile> tile(size_t number) { return all<TileRow>(stage).back()->tiles.at(number); }
    void begin(const TextID& way, size_t period = 0) {
        tap("newSleuth");
        picture("sleuth_roads");
        tapButton(way);
        tapOn(tile(period));
    }
    void toNameDialog(size_t period = 0) {
        begin(TextIDs::CreateFromTemplate, period);
        tapOn(all<TemplateSleuthDisplay>(stage).at(0));
        pass(800);
        picture("sleuth_templates");
        tap(">");
    }
    // The wizard refuses to go on while points are left, so all three are spent. Some callers have
    // spent points before; they rely on the tap on the profession giving all three back.
    void toSecondStep() {
        tapOn(tile(0));
        for (int i = 0; i < 3; ++i) tapLast("+");
        tapLast(">");
    }
    void toNames() {
        begin(TextIDs::CreateFromScratch);
        toSecondStep();
        // The tap on a gender adds the row of portraits, which is why the next tile comes from a
        // different row.
        tapOn(tile(0));
        tapOn(tile(1));
    }
};

} // namespace

// The second period is played on a phone, the others on a wide screen. Each run makes one sleuth
// from a template and then one from scratch for each gender offered, 1 + 2 = 3 in the end.
TEST(SleuthCreation, BothWaysCreateASleuthInEveryTimePeriod) {
    for (size_t period = 0; period < 3; ++period) {
        Creator game(period == 1);
        game.toNameDialog(period);
        // Kept from before saving: the new sleuth must have this template's portrait, and the
        // titles sent later must belong to its time period.
        const auto model = all<TemplateSleuthDisplay>(game.stage)[0]->sleuthPassed;
        game.fillNames(" Jörg & Co+  ", "O'Neil "); // phones add a blank after a word
        game.tap("title");
        game.picture("sleuth_names");
        game.tap(game.words(TextIDs::FirstName));
        game.tapButton(TextIDs::SaveSleuth);
        EXPECT_TRUE(all<CreateTemplateSleuth>(game.stage).empty());
        EXPECT_TRUE(game.find("Jörg & Co+ O'Neil")) << "the profile shows the sleuth at once";
        const auto first = ownSleuths().at(0);
        EXPECT_EQ(first->sleuthProfileID, model->sleuthProfileID);
        EXPECT_EQ(attributesOf(first->sleuthID).size(), 7u);

        game.begin(TextIDs::CreateFromScratch, period);
        game.tapOn(game.tile(1));
        game.tapLast("+");
        game.picture("sleuth_wheel");
        const auto professions = all<TileRow>(game.stage).back();
        // Turns the mouse wheel while the pointer is over a button of the attribute wheel, and
        // returns how far the professions have moved. They must scroll even from there: -5 moves
        // them on and 5 brings them back to 0. The row is held by reference, so it can still be
        // asked in the second step.
        const auto scroll = [&](int steps) {
            game.stage->wheelTurned(middleOnStage(all<Button>(game.find("wheel")).at(0)), steps);
            return professions->offset();
        };
        EXPECT_GT(scroll(-5), 0);
        EXPECT_EQ(scroll(5), 0);
        // Every button must be at least 32 high, and its lower edge must not lie below the stage.
        for (const auto& button : all<Button>(game.find("wheel"))) {
            EXPECT_GE(button->height(), 32);
            EXPECT_LE(button->toStage({0, button->height()}).y, game.stage->stageHeight);
        }
        // The second of three points, so the attempt to go on must be refused with one left. The
        // phone run expects this notice in German.
        game.tapLast("+");
        game.tapLast(">");
        game.picture("sleuth_one_point");
        EXPECT_EQ(game.takeNotice(), game.isPhone ? "1 Punkt zu verteilen" : "1 left to spend");
        game.toSecondStep();
        EXPECT_EQ(scroll(-5), 0) << "the professions are hidden now";
        const size_t genders = all<TileRow>(game.stage).back()->tiles.size();
        // The first gender continues in the wizard that is already open. Saving closes it, so each
        // later gender has to start from the beginning.
        for (size_t at = 0; at < genders; ++at) {
            if (at > 0) {
                game.begin(TextIDs::CreateFromScratch, period);
                game.toSecondStep();
            }
            const auto gender = game.tile(at);
            game.tapOn(gender);
            game.tapOn(game.tile(2));
            // The gender's name serves as last name, so each sleuth can be found on the profile by
            // a name of its own.
            game.fillNames("Ann", gender->name.str());
            game.tap("title");
            game.picture("sleuth_second_step");
            game.tapLast(">");
            EXPECT_EQ(game.takeMessage(), game.message(TextIDs::Saved, TextIDs::SleuthCreated));
            EXPECT_TRUE(all<CreateTemplateSleuth>(game.stage).empty());
            EXPECT_TRUE(game.find("Ann " + gender->name)) << "the profile shows the sleuth at once";
            const auto sent = game.server.requests("createSleuth").back();
            // The test opens the list of titles but picks none, so this checks the title the
            // wizard itself proposes: it must suit the time period, and the gender or the
            // profession.
            const auto title = SleuthPrefix::sleuthPrefixDictionary.find(sent.at("sleuthPrefix"));
            EXPECT_EQ(title->TimePeriodID, model->timePeriodID);
            EXPECT_TRUE(title->GenderID == Text(sent.at("genderID")) ||
                        title->ProfessionID == Text(sent.at("professionID")));
        }
        ASSERT_EQ(ownSleuths().size(), 3u);
        // The sum holds the profession's starting values and the three points spent by hand: 28 +
        // 3 = 31.
        int points = 0;
        for (const auto& value : attributesOf(ownSleuths()[2]->sleuthID))
            points += value->AvaliableAtribValue;
        EXPECT_EQ(points, 31);
        EXPECT_FALSE(Sleuth::sleuthTemplateDictionary.empty());
    }
}

TEST(SleuthCreation, RefusalsAndADoubleTapCreateNoExtraSleuth) {
    for (bool isWizard : {false, true}) {
        Creator game;
        // Without any titles the screens must still work, and the request then carries "0" as the
        // title.
        SleuthPrefix::sleuthPrefixDictionary.clear();
        isWizard ? game.toNames() : game.toNameDialog();
        const Text save = isWizard ? ">" : game.words(TextIDs::SaveSleuth);
        const struct {
            const char *first, *last, *message;
        } cases[] = {{"", "Reed", "Please enter a first name!"},
                     {"Ann", "", "Please enter a last name!"},
                     {"Ann", " \u00A0", "Please enter a last name!"}};
        for (const auto& c : cases) {
            game.fillNames(c.first, c.last);
            game.tapLast(save);
            // The notice must survive a resize: it is read only after the screen has been laid out
            // anew.
            game.resize(1100, 700);
            game.picture("sleuth_refused");
            EXPECT_EQ(game.takeNotice(), c.message);
        }
        game.fillNames("Ann", "Reed");
        // A refusal without a message shows the general text for failure. A server that doesn't
        // answer leads to a different message, checked next.
        game.server.answerWith("createSleuth", {{"result", "0"}});
        game.tapLast(save);
        EXPECT_EQ(game.server.requests("createSleuth").at(0).at("sleuthPrefix"), "0");
        EXPECT_EQ(game.takeNotice(), game.words(TextIDs::Failed).str());
        game.server.fail("createSleuth");
        game.tapLast(save);
        EXPECT_EQ(game.takeMessage(), game.noAnswer(true));

        game.server.release("createSleuth");
        // Picks the button by name once, then clicks it twice with no pass between, so the second
        // click comes while the first request is under way. Only one sleuth may result, even
        // though a resize rebuilds the screen before the answers.
        auto buttons = all<Button>(game.stage);
        std::erase_if(buttons, [&](const auto& button) { return button->name != save; });
        for (int i = 0; i < 2; ++i) game.click(middleOnStage(buttons.back()));
        game.resize(1000, 700); // before the answers come
        game.pass(0);
        EXPECT_EQ(ownSleuths().size(), 1u);
        EXPECT_TRUE(game.find("Ann Reed"));
        EXPECT_FALSE(Sleuth::sleuthTemplateDictionary.empty());
    }
}

TEST(SleuthCreation, TheWizardAsksForEachChoiceAndKeepsItAfterAResize) {
    Creator game;
    game.begin(TextIDs::CreateFromScratch);
    // Tries to go on and returns the notice that stops it; the comma makes the second call's
    // result the value.
    auto forward = [&] { return game.tapLast(">"), game.takeNotice(); };
    EXPECT_EQ(forward(), "Choose a profession.");
    game.stage->pointerMoved(middleOnStage(game.tile(5)));
    game.pass(0);
    game.picture("sleuth_profession_tip");
    // The tile is far along the row, so its tip could stick out on the right; its right edge must
    // stay within the stage.
    const Rect tip = game.find("professionDescriptionTooltip")->measuredInParent();
    EXPECT_LE(tip.right(), game.stage->stageWidth);
    EXPECT_EQ(all<AttributeDisplay>(game.stage).size(), 7u);
    game.tapOn(game.tile(0));
    game.tapLast("+");
    EXPECT_FALSE(game.find("professionDescriptionTooltip"));
    // One of the three points has been spent, which leaves two.
    EXPECT_EQ(forward(), "2 left to spend");
    game.toSecondStep();
    EXPECT_EQ(forward(), "Please choose a gender!");
    // Kept because tile() counts within the portraits once a gender is chosen, and the test needs
    // the genders again.
    const auto genders = all<TileRow>(game.stage).back();
    game.tapOn(genders->tiles.at(0));
    game.tapOn(game.tile(0));
    // Another gender discards the chosen portrait: the field for the title is gone, and the wizard
    // asks for a portrait again.
    game.tapOn(genders->tiles.at(1));
    EXPECT_FALSE(game.find("title"));
    EXPECT_EQ(forward(), "Please choose a portrait!");
    game.tapOn(game.tile(0));
    game.fillNames("Ann", "Reed");
    // Choosing another portrait empties the names, so they have to be filled in a second time.
    game.tapOn(game.tile(3));
    EXPECT_EQ(forward(), "Please enter a first name!");
    game.fillNames("Ann", "Reed");
    game.tap("title");
    // Moves away from the proposed title, so that the checks after the resize would notice a fall
    // back to it. What the box returns as selected is the ID saved with the sleuth.
    game.press(Key::DOWN);
    const Text title = as<ComboBox>(game.find("title"))->selected();

    game.resize(1100, 700);
    EXPECT_TRUE(game.tile(3)->selected);
    EXPECT_EQ(as<ComboBox>(game.find("title"))->selected(), title);
    game.tapLast(">");
    EXPECT_EQ(ownSleuths().at(0)->sleuthName, "Ann Reed");
    EXPECT_EQ(ownSleuths().at(0)->sleuthTitleID, title);
    game.takeMessage();

    // A new wizard begins without the profession chosen in the last one.
    game.begin(TextIDs::CreateFromScratch);
    EXPECT_EQ(forward(), "Choose a profession.");
    EXPECT_TRUE(game.find("Telephonist"));
    game.tapLast("<");
    game.tapOn(game.tile(1));
    EXPECT_TRUE(game.find("Codebreaker") && !game.find("Telephonist"))
        << "the professions are those of the other time period";
    // Three steps back from the professions lead out of the wizard altogether.
    for (int i = 0; i < 3; ++i) game.tapLast("<");
    EXPECT_TRUE(all<CreateTemplateSleuth>(game.stage).empty());
}

TEST(SleuthCreation, AfterChoosingATimeAgainATemplateMustBeChosenAgain) {
    // Index 0 is the time period chosen before and 1 a different one. In both cases the tap must
    // drop the template, so ">" opens no dialog for names.
    for (size_t second : {0, 1}) {
        Creator game;
        game.toNameDialog();
        game.tap("X");
        game.tapOn(game.tile(second));
        game.tap(">");
        EXPECT_FALSE(game.find("nameDialog")) << second;
    }
}

// The resize comes while the dialog is open. Saving straight afterwards works only if both the
// template and the typed names are still there.
TEST(SleuthCreation, AResizeKeepsTheChosenTemplateAndTheNames) {
    Creator game;
    game.toNameDialog(1);
    game.fillNames("Ann", "Reed");
    game.resize(1000, 700);
    game.picture("sleuth_names_resized");
    game.tapButton(TextIDs::SaveSleuth);
    EXPECT_EQ(ownSleuths().at(0)->sleuthName, "Ann Reed");
}

TEST(SleuthCreation, TheCardOfATemplateFitsANarrowWindow) {
    for (const char* language : {"1", "2"}) {
        Game game(900, 640);
        // Set before start(), so that the game begins in this language; the length of the words
        // decides whether they fit.
        Global::switchLanguageID = language;
        game.start();
        for (const auto& sleuth : Sleuth::sleuthTemplateDictionary)
            for (const double height : {TemplateCard::LEAST_HEIGHT, 280.0, 350.0}) {
                sleuth->sleuthAttributeArray = Sleuth::copyTemplateAttribute(sleuth->sleuthID);
                const auto card = make<TemplateCard>(320, height, sleuth);
                game.stage->addChild(card);
                // Three dots would show that a text was cut short. The card lies directly on the
                // stage at its origin, so stage coordinates are also the card's: at a height of
                // 280 the attributes must end before x = 310 and y = 275.
                EXPECT_EQ(wordsOn(card).find("..."), std::string::npos) << wordsOn(card);
                const auto attributes = game.find("attributes");
                const Point corner = attributes->toStage({attributes->width(), attributes->height()});
                EXPECT_LT(corner.x, 320 - 10);
                EXPECT_LT(corner.y, height - 5);
                // Otherwise find("attributes") could return the part of an earlier card in the
                // next round.
                card->removeFromParent();
            }
    }
}

// Here the server creates the sleuth and only loading it fails. Trying again must repeat just the
// loading: after three taps on the button there is still one createSleuth and one sleuth.
TEST(SleuthCreation, ASleuthThatCouldNotBeLoadedIsNotCreatedTwice) {
    for (bool isWizard : {false, true}) {
        Creator game;
        isWizard ? game.toNames() : game.toNameDialog();
        game.fillNames("Ann", "Reed");
        const Text save = isWizard ? ">" : game.words(TextIDs::SaveSleuth);
        game.server.fail("grabAccountSleuth");
        for (int i = 0; i < 2; ++i) {
            game.tapLast(save);
            EXPECT_EQ(game.takeMessage(), game.noAnswer(false));
        }
        game.server.release("grabAccountSleuth");
        game.tapLast(save);
        EXPECT_EQ(game.count("createSleuth"), 1u);
        EXPECT_EQ(ownSleuths().size(), 1u);
    }
}

TEST(SleuthCreation, TryingAgainAfterALostAnswerCreatesNoSecondSleuth) {
    for (bool triesAgainAtOnce : {true, false}) {
        Creator game;
        game.toNameDialog();
        game.fillNames("Ann", "Reed");
        game.server.fail("createSleuth");
        game.tapButton(TextIDs::SaveSleuth);
        game.server.release("createSleuth");
        addSleuth(game, "Ann", "Reed"); // as if the request had arrived, but its answer was lost
        // The player can try again with the first button of the message box, or close the box and
        // save once more. Both must end with a single sleuth and a closed creation screen.
        if (triesAgainAtOnce) {
            game.tapOn(all<Button>(all<MessageBox>(game.stage).at(0)).at(0));
        } else {
            game.takeMessage();
            game.tapButton(TextIDs::SaveSleuth);
        }
        EXPECT_EQ(game.count("createSleuth"), 2u);
        EXPECT_EQ(ownSleuths().size(), 1u);
        EXPECT_TRUE(all<CreateTemplateSleuth>(game.stage).empty());
    }
}

TEST(SleuthCreation, AfterALostAnswerThePlayerSeesTheNewSleuth) {
    const auto line = make<SimulatedConnection>(1);
    Creator game;
    game.toNameDialog();
    game.fillNames("Ann", "Reed");
    // Cuts every exchange during this one tap, then restores the line. After the message the new
    // sleuth must appear by itself, without another attempt by the player.
    line->quality.cutsOneIn = 1;
    game.tapButton(TextIDs::SaveSleuth);
    line->quality = {};
    EXPECT_EQ(game.takeMessage(), game.noAnswer(true));
    EXPECT_FALSE(ModalRequest::isUnderWay());
    game.pass(300);
    EXPECT_TRUE(game.find("Ann Reed"));
}

TEST(SleuthCreation, TheWheelLimitsThePointsEvenWithFewAttributes) {
    ProfileOwner game;
    // Skill 2 starts one below 10, where its "+" disappears, and Skill 10 starts at 0. They are
    // added in this order, but the wheel shows 10 before 2, as in the order of text.
    for (const auto& [id, start] : {std::pair{"2", 9}, {"10", 0}}) {
        auto attribute = make<Attribute>();
        attribute->attributeID = id;
        attribute->nameID = Text("Skill ") + id;
        attribute->descriptionID = "Helps.";
        Attribute::attributeDictionary.add(id, attribute);
        auto row = make<ProfessionAttribute>();
        row->ProfessionID = "few";
        row->AttributeID = id;
        row->AttributeValue = start;
        ProfessionAttribute::professionDictionary.add(id, row);
    }
    auto wheel = make<AttributeWheel>(1280, 400, "few");
    game.stage->addChild(wheel);
    // No "-" at first, because no value can go below where it started.
    EXPECT_EQ(wordsOn(wheel), "Attributes|Skill 10|0|+|Skill 2|9|+|left to spend: 3|Attribute wheel");
    game.stage->pointerMoved(middleOnStage(game.find("wedge")));
    EXPECT_EQ(wordsOn(game.find("hoverBox")), "Skill 2|Helps.");
    // The first tap raises Skill 2 from 9 to 10 and takes away its "+". The last "+" is now that
    // of Skill 10, so the other two taps raise it from 0 to 2. No points are left, and no "+"
    // either.
    for (int i = 0; i < 3; ++i) game.tapLast("+");
    EXPECT_EQ(wordsOn(wheel), "Attributes|Skill 10|-|2|Skill 2|-|10|left to spend: 0|Attribute wheel");
    // Takes a point from Skill 10, the first with a "-", and so leaves 1 to spend. Its "+"
    // returns, but Skill 2 gets none, as it is still at 10.
    game.tap("-");
    EXPECT_EQ(wordsOn(wheel), "Attributes|Skill 10|-|1|+|Skill 2|-|10|left to spend: 1|Attribute wheel");
    EXPECT_EQ(wheel->getAttributes().at(1)->AvaliableAtribValue, 10);
    EXPECT_FALSE(game.find("hoverBox"));
}
