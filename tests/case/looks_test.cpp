/*
 * Covers looks, which replace the name, description or picture of an entity. Adding a look to its
 * dictionary also applies it: the entity is found by kind and id, and a starting look changes it
 * at once. An entity therefore has to be registered before its looks, and the order in which looks
 * are added matters. The tests then read the result through the entity's own lookups.
 */
#include "case/model/case_entity_looks.h"
#include "case/model/case_sleuth.h"
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/map/location_types.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "sleuths/model/sleuth.h"
#include "tests/support/game.h"
#include "tests/support/words.h"

#include <gtest/gtest.h>

namespace {

// Clears the static collections and registers Ann as person 12, so that tests can use the same ids
// again.
class Looks : public testing::Test {
protected:
    Looks() {
        Person::personDict.clear();
        Item::itemsDictionary.clear();
        Clue::clueDictionary.clear();
        Note::noteDictionary.clear();
        Sleuth::clearSleuthCollections();
        CaseSleuthProfile::caseSleuthProfileDictionary.clear();
        CaseEntityLooks::CaseEntityLooksDictionary.clear();
        ann->personID = "12";
        ann->nameID = "501";
        ann->graphicFilePath = "/ann.png";
        ann->InternalName = "Ann";
        Person::AddToPersonCollections(ann);
    }

    // Adds a look, which is another appearance of an entity. With `keepsName`, the entity keeps its own name.
    // Otherwise it is called by the text "601" while it has the look.
    Ref<CaseEntityLooks> addLook(const char* id, int kind, const char* entity, bool isStarting,
                                 bool keepsName, const char* code = "") {
        // The name and the description are ids of texts. The picture's path is built from the id
        // of the look, as in "/look2.png".
        auto look = make<CaseEntityLooks>();
        look->CaseEntityLookID = id;
        look->EntityType = kind;
        look->EntityID = entity;
        look->NameID = "601";
        look->UseDefaultName = keepsName;
        look->DescriptionID = "602";
        look->ServerGraphicLocation = Text("/look") + id + ".png";
        look->StartingLook = isStarting;
        look->ScriptCode = code;
        // Applies the look as well, so the fields have to be filled in before this call.
        CaseEntityLooks::addCaseEntityLookToDictionary(look);
        return look;
    }

    // Members are built before the constructor's body runs, so the texts are there when it
    // registers Ann under her name.
    Words words{{"501", "Ann Lee"}, {"601", "Injured Ann"}, {"602", "She limps."}};
    Ref<Person> ann = make<Person>();
};

} // namespace

TEST_F(Looks, AnEntityShowsItsLastStartingLook) {
    addLook("1", TextEntity::PERSON, "12", true, false);
    EXPECT_EQ(Person::GetNameByPersonID("12"), "Injured Ann");
    EXPECT_EQ(Person::getPersonByName("Ann Lee"), ann)
        << "the person is found by her own name, not by that of her look";
    // Replaces look 1, since the last starting look counts. It keeps her own name but brings its
    // picture and description. Look 3 isn't a starting look, so it is listed but changes nothing.
    addLook("2", TextEntity::PERSON, "12", true, true);
    addLook("3", TextEntity::PERSON, "12", false, false);
    EXPECT_EQ(ann->lookID, "2");
    EXPECT_EQ(ann->currentEntityGraphic(), "/look2.png");
    EXPECT_EQ(Person::GetNameByPersonID("12"), "Ann Lee");
    EXPECT_EQ(Person::GetDescriptionByID("12"), "She limps.");
    EXPECT_EQ(CaseEntityLooks::getAllLooksForAnEntity(TextEntity::PERSON, "12").size(), 3u);
    addLook("4", TextEntity::LOCATION, "12", true, false); // ignored, because there is no such location
}

TEST_F(Looks, SomeKindsOfEntitiesUseOnlyPartsOfALook) {
    auto clue = make<Clue>();
    clue->id = "501";
    clue->internalName = "Ann's name";
    Clue::addClueToCollection(clue);
    addLook("1", TextEntity::CLUE, "501", true, false);
    // This returns the id of the look's name, not its translation. A clue takes no picture from
    // the look.
    EXPECT_EQ(clue->currentEntityName(), "601");
    EXPECT_EQ(clue->currentEntityGraphic(), Text());

    auto bars = make<LocationTypes>();
    LocationTypes::locationTypesDictionary.add("7", bars);
    addLook("4", TextEntity::LOCATIONTYPE, "7", true, false);
    // "0" means that no look has set a picture.
    EXPECT_EQ(bars->lookGraphic, "0") << "only scripts can give a location type a look";

    auto sleuth = make<Sleuth>();
    sleuth->sleuthID = "7";
    Sleuth::addSleuthToCollection(sleuth);
    addLook("2", TextEntity::AVATAR, "7", true, false);
    EXPECT_EQ(Sleuth::GetNameByID("7"), "Injured Ann");
    EXPECT_EQ(sleuth->lookGraphic, "0")
        << "the sleuth's portrait isn't the story's own, so the look doesn't change it";
    // With this profile, the story has its own version of the sleuth, so the next look may change
    // the portrait.
    CaseSleuthProfile::caseSleuthProfileDictionary.add("7", make<CaseSleuthProfile>());
    addLook("3", TextEntity::AVATAR, "7", true, false);
    EXPECT_EQ(Sleuth::getSleuthPortrait(sleuth), "/look3.png");
}

TEST_F(Looks, ScriptsNameALookByKindEntityAndCode) {
    // The exclamation mark is dropped, so scripts write "hurt". The look is filed under "Ann_Lee",
    // the name she has when it is added.
    auto first = addLook("1", TextEntity::PERSON, "12", true, false, "hurt!");
    addLook("2", TextEntity::PERSON, "12", false, false);
    // Look 1 has renamed her by now, so the same code is filed under "Injured_Ann" and doesn't
    // collide with look 1.
    auto renamed = addLook("3", TextEntity::PERSON, "12", false, false, "hurt");
    // Has the same script code as look 3, which was filed first and keeps it. This look can still
    // be found by its id.
    auto again = addLook("4", TextEntity::PERSON, "12", false, false, "hurt");
    EXPECT_EQ(CaseEntityLooks::getCaseEntityLookByScriptCode("Person#Ann_Lee#hurt"), first);
    EXPECT_EQ(CaseEntityLooks::getCaseEntityLookByScriptCode("Person#Injured_Ann#hurt"), renamed);
    EXPECT_EQ(CaseEntityLooks::getEntityLookByEntityLookID("4"), again);

    auto weather = make<Item>();
    weather->itemID = "12";
    weather->topicFlag = true;
    weather->itemInternalName = "Weather";
    Item::AddItemToCollections(weather);
    // The look is added for an item, but item 12 is flagged as a topic, so the kind stored in the
    // look changes to TOPIC.
    EXPECT_EQ(addLook("5", TextEntity::ITEM, "12", false, false)->EntityType, TextEntity::TOPIC);
}

TEST_F(Looks, TheirPicturesAreLoadedInTheBackground) {
    Game game;
    auto look = addLook("1", TextEntity::MAP, "7", false, false);
    auto missing = addLook("2", TextEntity::MAP, "7", false, false);
    look->ServerGraphicLocation = "/assets/system/file_not_found.png"; // a picture that every server has
    for (auto& each : {look, missing}) each->loadLookBitmapData();
    // Loading has only been started. The picture is there once the game has let some time pass.
    EXPECT_FALSE(CaseEntityLooks::getMapLookBitmap("7", look->ServerGraphicLocation));
    game.pass(100);
    EXPECT_TRUE(CaseEntityLooks::getMapLookBitmap("7", look->ServerGraphicLocation));
    // No picture exists at "/look2.png", so the bitmap stays null.
    EXPECT_FALSE(missing->LookBitmap);
}

TEST_F(Looks, GetEntityNameReturnsTheNameOfALookOnlyForPeople) {
    addLook("1", TextEntity::PERSON, "12", true, false);
    auto cup = make<Item>();
    cup->itemID = "12";
    cup->nameID = "501";
    cup->itemInternalName = "Cup";
    Item::AddItemToCollections(cup);
    addLook("2", TextEntity::ITEM, "12", true, false);
    auto note = make<Note>();
    note->noteID = "12";
    note->nameID = "602";
    note->InternalName = "Limp";
    Note::AddToNoteCollections(note);
    // The cup has a starting look called "Injured Ann" but is named by its own text 501, "Ann
    // Lee". TOPIC finds it too, although it isn't flagged as a topic. The unknown item 13 and the
    // chapter give an empty name.
    struct {
        int kind;
        const char* id;
        const char* name;
    } cases[] = {{TextEntity::PERSON, "12", "Injured Ann"},
                 {TextEntity::ITEM, "12", "Ann Lee"},
                 {TextEntity::TOPIC, "12", "Ann Lee"},
                 {TextEntity::NOTES, "12", "She limps."},
                 {TextEntity::ITEM, "13", ""},
                 {TextEntity::CHAPTER, "12", ""}};
    for (auto& c : cases) EXPECT_EQ(TextEntity::getEntityName(c.kind, c.id), c.name) << c.kind;
}
