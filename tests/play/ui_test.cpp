/*
 * Tests the parts that the play screen is built from: scrolled lists, pictures that arrive after
 * their box, and the hover cards of entities. Each test starts a play of its own, and the tests of
 * cards also create FewEntities, whose names and texts the expected strings repeat. cardOf turns a
 * card into one string, its words separated by "|" and then " @" with the path of its first
 * picture, so that a whole card is compared at once. The last test sets out a page of panels and
 * cards and hands it to checkPicture.
 */
#include "platform/picture.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/hover_card.h"
#include "tests/play/few_entities.h"
#include "tests/support/bare_play.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"
#include "ui/controls/text_link.h"

#include <gtest/gtest.h>

using namespace PlayUI;

namespace {

// A filled rectangle gives a row or tile a known size that depends on no font or picture.
Ref<Display> block(double width, double height) {
    auto display = make<Display>();
    display->drawRect({0, 0, width, height}, {.fill = 0x1B5561});
    return display;
}

// The picture part is left out if the card has none, so a card with nothing on it gives an empty
// string.
std::string cardOf(int kind, const Text& id, const CardOptions& options = {}) {
    auto card = make<ContextualEntityToolTip>(kind, id, options);
    const auto pictures = all<ServerPicture>(card);
    return wordsOn(card) + (pictures.empty() ? "" : " @" + pictures.front()->path.str());
}

} // namespace

TEST(ScrolledList, ScrollsItsRowsAndWrapsItsTiles) {
    BarePlay play;
    auto list = put(*play.stage, make<ScrolledList>(300, 200, ScrolledList::Direction::down, 10), 200, 200);
    // Ten rows of 40 with nine gaps of 10 make the content 490 high, so a list of 200 can scroll
    // by 290 at most.
    for (int i = 0; i < 10; ++i) list->addRow(block(list->rowWidth(), 40));
    EXPECT_EQ(list->height(), 200);
    // Seen from the list, y is 245 - 200 = 45. The first row ends at 40 and the second starts at
    // 50, so the wheel has to work where it hits no row.
    play.stage->wheelTurned({250, 245}, -2); // the pointer is between two rows
    EXPECT_EQ(list->offset(), 40);
    // The last row spans 450 to 490. It lies below the visible part, so the list moves until its
    // bottom edge shows: 490 - 200 = 290.
    list->bar->reveal(*list->content->children()[9]);
    EXPECT_EQ(list->offset(), 290);
    // The second row lies above the visible part now, so its top edge at 50 becomes the offset.
    list->bar->reveal(*list->content->children()[1]);
    EXPECT_EQ(list->offset(), 50);

    list->clear();
    EXPECT_EQ(list->offset(), 0);
    // Tiles start at x = 0, 90 and 180. A fourth would end at 270 + 80 = 350, beyond the width of
    // 300, so it begins a new line at y = 60 + 10.
    for (int i = 0; i < 4; ++i) list->addTile(block(80, 60), 80, 60);
    EXPECT_EQ(list->content->children()[2]->measuredInParent(), (Rect{180, 0, 80, 60}));
    EXPECT_EQ(list->content->children()[3]->measuredInParent(), (Rect{0, 70, 80, 60}));

    auto strip = make<ScrolledList>(200, 80, ScrolledList::Direction::across, 10);
    for (int i = 0; i < 4; ++i) strip->addTile(block(80, 60), 80, 60);
    // The last tile spans 270 to 350, which gives 350 - 200 = 150.
    strip->bar->reveal(*strip->content->children()[3]);
    EXPECT_EQ(strip->offset(), 150);
}

TEST(ServerPicture, KeepsItsBoxAndShowsThePictureRequestedLast) {
    BarePlay play;
    // This picture is loaded first, so that the one below can ask for an image that is already
    // there while its own first request is still open.
    const auto atHand = make<ServerPicture>(theme().peopleImage, 200, 50);
    play.pass(0);
    auto shown = put(*play.stage, make<ServerPicture>(FewEntities::PORTRAIT, 200, 50), 0, 0);
    EXPECT_EQ(shown->measured(), (Rect{0, 0, 200, 50}));
    shown->show(theme().peopleImage);
    play.pass(0);
    ASSERT_EQ(shown->children().size(), 1u);
    // The square picture fills the height of 50 and is centred in the width: (200 - 50) / 2 = 75.
    EXPECT_EQ(shown->picture->measuredInParent(), (Rect{75, 0, 50, 50}));
    EXPECT_EQ(as<Picture>(shown->picture)->bitmap, as<Picture>(atHand->picture)->bitmap)
        << "the picture that was requested first must not replace this one";
}

// A small box keeps only a scaled-down copy of a photo, because an inventory full of photos would take
// gigabytes.
TEST(ServerPicture, KeepsOnlyAScaledDownPhotoInASmallBox) {
    constexpr uint32_t ROPE = 0xFF806020;
    Play play({.files = {{"pictures/photo.png", make<Bitmap>(3072, 2048, ROPE)->toPng()}}});
    const auto shown =
        put(*play.stage, make<ServerPicture>("/assets/stories/the-missing-bell/pictures/photo.png", 60, 60),
            0, 0);
    play.waitUntil([&] { return bool(shown->picture); });
    // The photo is scaled by 60 / 3072, which makes it 60 by 40 and leaves 10 above and below it.
    EXPECT_EQ(shown->picture->measuredInParent(), (Rect{0, 10, 60, 40}));
    const Bitmap& pixels = *as<Picture>(shown->picture)->bitmap;
    // The copy is a sixteenth of the photo's width, so its last pixel is at 191, 127.
    EXPECT_EQ(pixels.width, 192);
    EXPECT_EQ(pixels.pixel(191, 127), ROPE);
}

TEST(HoverCard, ShowsNameAndDescriptionOfEachKindOfEntity) {
    BarePlay play;
    FewEntities few;
    // A hint takes the place of a person's description, but a topic keeps its own text. Notes and
    // an unknown ID give an empty card.
    const std::pair<std::string, std::string> cards[] = {
        {cardOf(TextEntity::PERSON, "2", {.hint = "Talk"}), "Tom Reed|Talk @" + theme().peopleImage.str()},
        {cardOf(TextEntity::TOPIC, "2", {.hint = "Talk"}),
         "The storm|Nobody slept. @" + theme().topicItemImage.str()},
        {cardOf(TextEntity::CLUE, "1"), "Wet boots|They stood by the stove."},
        {cardOf(TextEntity::ROOMDOOR, "1"), "Cellar door"},
        {cardOf(TextEntity::PERSONRELATION, "1"), "Ada Finch and Tom Reed|She raised him."},
        {cardOf(TextEntity::NOTES, "1"), ""},
        {cardOf(TextEntity::PERSON, "99"), ""},
    };
    for (const auto& [shown, expected] : cards) EXPECT_EQ(shown, expected);

    const auto ada = Person::GetPersonbyPersonID("1");
    // The relation's title is put together from the current names, so a changed look shows there
    // too.
    ada->lookName = "Ada Reed";
    EXPECT_EQ(cardOf(TextEntity::PERSONRELATION, "1"), "Ada Reed and Tom Reed|She raised him.");
    ada->lookName = "0";

    few.knowledge->sourceKnown = false;
    EXPECT_EQ(cardOf(TextEntity::PERSONRELATION, "1"), "?????? and Tom Reed|She raised him.");
    few.knowledge->relationKnown = false;
    EXPECT_EQ(cardOf(TextEntity::PERSONRELATION, "1"), "RELATION UNKNOWN|NO DESCRIPTION");
    // The text has exactly 24 characters, so a limit of 24 keeps it whole. A limit of 23 cuts the
    // full stop and adds three dots.
    Global::UIController->TOOLTIP_LENGTH = 24;
    EXPECT_EQ(cardOf(TextEntity::CLUE, "1"), "Wet boots|They stood by the stove.");
    Global::UIController->TOOLTIP_LENGTH = 23;
    EXPECT_EQ(cardOf(TextEntity::CLUE, "1"), "Wet boots|They stood by the stove...");
}

TEST(HoverCard, ShowsALookEvenIfTheEntityHasNoStateRecord) {
    BarePlay play;
    FewEntities few;
    auto look = make<CaseEntityLooks>();
    look->CaseEntityLookID = "7";
    look->EntityType = TextEntity::TOPIC;
    look->EntityID = "2";
    look->NameID = "The gale";
    // The name of a look shows at once, but its description only when the look is in the
    // dictionary under its ID. The topic keeps its own picture in both cases.
    look->DescriptionID = look->textDescription = "It took the roof.";
    look->ServerGraphicLocation = FewEntities::PORTRAIT;
    look->switchLookForEntity();
    const std::string ownPicture = " @" + theme().topicItemImage.str();
    EXPECT_EQ(cardOf(TextEntity::TOPIC, "2"), "The gale|Nobody slept." + ownPicture)
        << "the story doesn't have this look yet";
    CaseEntityLooks::CaseEntityLooksDictionary.add("7", look);
    EXPECT_EQ(cardOf(TextEntity::TOPIC, "2"), "The gale|It took the roof." + ownPicture);
}

TEST(HoverCard, TheCardOfALinkClosesWhenThePointerOrTheLinkIsGone) {
    BarePlay play;
    FewEntities few;
    auto text = put(*play.stage, printedWithLinks("<1,1>Ada</>", font(TextLibrary::NORMAL, 0xFFFFFF), 200),
                    1200, 770);
    // The link is near the bottom right corner, so the card has to open to the left of the pointer
    // and end above 800.
    play.stage->pointerMoved({1210, 778});
    auto card = play.find("hoverCard");
    EXPECT_EQ(wordsOn(card), "Ada Finch|Keeps the inn, and an eye on all who come.");
    EXPECT_LT(rightOf(card), 1210);
    EXPECT_LT(bottomOf(card), 800);
    play.stage->pointerMoved({600, 400});
    EXPECT_FALSE(play.find("hoverCard"));
    play.stage->pointerMoved({1210, 778});
    text->removeFromParent();
    EXPECT_FALSE(play.find("hoverCard"));
}

TEST(Gallery, PlayUI) {
    BarePlay play;
    FewEntities few;
    auto page = put(*play.stage, make<Display>(), 0, 64);
    auto panel = make<FramedPanel>(420, 460, Ground{theme().tutorialBackgroundImage});
    panel->showOver(*page, 1280, 736, 0.5);
    panel->moveTo(20, 20);
    panel->addTitle("A title that is too long for one line");
    panel->addCloseButton({});
    // The list leaves 56 at the bottom of the panel, and the button starts 46 above the edge,
    // which keeps a gap of 10 between them.
    const Rect room = panel->contentArea();
    auto grid =
        put(*panel, make<ScrolledList>(room.width, room.height - 56, ScrolledList::Direction::down, 10),
            room.x, room.y);
    for (int i = 10; i <= 20; ++i)
        grid->addTile(make<ServerPicture>("/assets/portraits/portrait" + textOf(i) + ".png", 110, 110), 110,
                      110);
    putInMiddle(*panel, textButton("Okay", {}), {room.x, room.bottom() - 46, room.width, 0});

    double y = 10;
    // Each card is placed 12 below the bottom of the one before, because their heights depend on
    // their texts.
    for (int kind : {TextEntity::PERSON, TextEntity::EVENT, TextEntity::CLUE, TextEntity::PERSONRELATION,
                     TextEntity::ROOMDOOR})
        y = bottomOf(put(*page, make<ContextualEntityToolTip>(kind, "1"), 460, y)) + 12;
    put(*page, make<ContextualEntityToolTip>(TextEntity::ITEM, "1", CardOptions{200, "Double-click to use"}),
        960, 10);
    put(*page, make<ContextualEntityToolTip>(TextEntity::LOCATION, "1", CardOptions{.hasLargeTitle = false}),
        760, 560);
    play.pass(0);
    play.checkPicture("play-look", page);
}
