// Tests of how the game reads the sections of a downloaded story. The rows in these tests follow the
// protocol, including its misspelt keys.
#include "case/load/case_data_grab.h"
#include "case/model/case_entity_looks.h"
#include "case/model/case_events.h"
#include "case/model/chapter.h"
#include "case/model/clue.h"
#include "case/model/current_case.h"
#include "case/model/introduction.h"
#include "case/model/item.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/map_data.h"
#include "case/model/map/map_region_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"
#include "case/model/solve.h"
#include "case/model/time_period.h"
#include "case/state/chapter_instance.h"
#include "case/state/in_game_script.h"
#include "case/talk/chase.h"
#include "case/talk/choice.h"
#include "case/talk/emotion.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talk_responses.h"
#include "core/current_play.h"
#include "core/global.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/support/client_call.h"
#include "tests/support/theme.h"
#include "text/language_translated_text.h"
#include "ui/services/audio_controller.h"
#include "ui/services/message_box.h"

namespace {

// Gives each test a story in play, with an empty Case, and a played sleuth. The sections are read
// into static dictionaries, which outlive the test, so the fixture also has to replace their
// contents when the test ends.
class CaseSections : public testing::Test {
protected:
    CaseSections() {
        Global::caseInPlay = make<CurrentCase>();
        Global::caseInPlay->CaseClass = make<Case>();
        Global::sleuthToPlayAs = make<SleuthInstance>();
    }
    ~CaseSections() override {
        // Reads a document without the test's sections, so that its rows don't reach the next
        // test. This has to come before the story is dropped, because the game can't read the
        // themes without a story in play.
        read("");
        Global::caseInPlay = nullptr;
        Global::sleuthToPlayAs = nullptr;
    }

    // Reads a downloaded story that has these sections and two texts. It has no maps, unless `sections`
    // contains some.
    void read(const std::string& sections) {
        // The comma is left out when there are no sections, since "{," isn't valid JSON. The texts
        // cover three forms of a row: with the id as a number, with the id as a text, and with no
        // id. If a test passes its own "Maps", the document has this key twice, and the first one
        // counts.
        const Json document = Json::parse("{" + sections + (sections.empty() ? "" : ",") +
                                          R"("Maps": "none", "LanguageTranslatedText": [
            {"textID": 1000001, "translatedText": "Ada met|ret;Ben", "voiceoverID": "7"},
            {"textID": "1000002", "translatedText": "The End"}, {"translatedText": "Without an id"}]})");
        // The sections are read in the order of caseSections, not in the order in which a test
        // writes them. A section that the test leaves out is read too, as a missing value, which
        // clears what an earlier read() stored.
        for (const DocumentSection& section : caseSections) section.read(document[section.key]);
    }

    // Members are built before the constructor's body runs and destroyed after the destructor's
    // body, so the game still exists during the destructor's read().
    Themed game;
};

// Returns a row that links three letters of a text to person 5, beginning at the index `start`. By default,
// these letters are "Ben" in "Ada met Ben". `owner` is the part of the row that says whose text this is.
std::string span(const std::string& owner, int start = 8) {
    // The start is sent as a number and the end as a text, to cover both forms. The end is
    // exclusive: the default 8 gives "11", just after the "n" of "Ben". Positions count the text
    // in which "|ret;" has become one line break; in the downloaded text, "Ben" begins at 12.
    return "{" + owner + R"(, "entityID": "5", "entityType": 1, "textStart": )" + std::to_string(start) +
           R"(, "textEnd": ")" + std::to_string(start + 3) + "\"}";
}
// The text 1000001 with the default span: "|ret;" has become a line break, and the link gives the
// id of the entity, 5, and then its type, 1.
constexpr const char* LINKED = "Ada met\n<5,1>Ben</>";

} // namespace

TEST_F(CaseSections, TheDownloadMatchesItsExampleAndSkipsAnUnreadableSection) {
    CurrentCase& story = *Global::caseInPlay;
    story.CaseClass->ID = "009013";
    story.CityClass = make<City>();
    story.CityClass->cityID = "3.7";
    story.TimeperiodClass = make<TimePeriod>();
    // These settings hold only while the call is constructed. The language is back to "1" and
    // isNewCase to false before the exchange, so they have to be set before
    // make<SvrCaseDataGrab>().
    story.TimeperiodClass->Id = "2";
    Global::sleuthToPlayAs->sleuthInstanceId = Global::currentCaseInstance = "1";
    Global::switchLanguageID = "2";
    Global::isNewCase = true;
    auto call = make<SvrCaseDataGrab>(story);
    Global::switchLanguageID = "1";
    Global::isNewCase = false;
    game.server.answerWith("getSounds", {{"result", "1"}, {"soundArray", "[]"}});
    AudioController::InitAudioController({});
    game.pass(0);

    // Make one section unreadable: without a story in play, the game can't read the themes.
    const auto inPlay = std::exchange(Global::caseInPlay, {});
    game.expectError("UIThemes");
    expectExchange("SvrCaseDataGrab", call);
    Global::caseInPlay = inPlay;
    EXPECT_EQ(Emotion::emotionDict.size(), 1u) << "the sections after the unreadable one are read";
    EXPECT_EQ(Solve::getQuestionByID("1")->ResultScore, 0.5);
}

TEST_F(CaseSections, EveryKindOfEntityGetsItsLinksAndSkipsRowsWithoutAnId) {
    const struct {
        // Protocol keys that differ between the kinds: the section, its list of rows, its list of
        // links, the id in a row, the id in a link that says whose link it is, and the id of the
        // text. The two ids can have different names: a door has "roomDoorID" in its own row but
        // "doorID" in its links.
        const char *section, *list, *spans, *id, *owner, *text;
        // Looks the entity up again at each call, so that the test sees what the latest read()
        // left. Introductions are looked up by "The_One", the internal name "The One" with an
        // underscore for the space; the others are looked up by the id "12".
        Ref<Entity> (*find)();
    } kinds[] = {
        {"SmallTalks", "smallTalkArray", "textEntityArray", "smallTalkID", "smallTalkID", "textID",
         [] { return Ref<Entity>(SmallTalks::SmallTalkDictionary.find("12")); }},
        {"Neighbourhoods", "NeighbourhoodArray", "NeighbourhoodTextEntityArray", "neibourhoodID",
         "neighbourhoodID", "descriptionID",
         [] { return Ref<Entity>(Neighbourhood::getNeighbourhoodByID("12")); }},
        {"Locations", "caseLocations", "locationTextEntities", "locationID", "locationID", "descriptionID",
         [] { return Ref<Entity>(Location::getLocationByID("12")); }},
        {"RoomHovers", "RoomHoversArray", "RoomHoversTextEntityArray", "roomHoverID", "roomHoverID",
         "descriptionID", [] { return Ref<Entity>(RoomHover::getRoomHoverByID("12")); }},
        {"RoomDoors", "RoomDoorsArray", "RoomDoorsTextEntityArray", "roomDoorID", "doorID", "descriptionID",
         [] { return Ref<Entity>(DoorData::getDoorByID("12")); }},
        {"Events", "eventsArray", "eventTextEntityArray", "eventID", "eventID", "descriptionID",
         [] { return Ref<Entity>(CaseEvents::getEventById("12")); }},
        {"People", "PeopleArray", "PeopleTextEntityArray", "personID", "personID", "descriptionID",
         [] { return Ref<Entity>(Person::GetPersonbyPersonID("12")); }},
        {"Items", "itemArray", "itemTextEntityArray", "itemID", "itemTopicID", "descriptionID",
         [] { return Ref<Entity>(Item::getItemById("12")); }},
        {"Clues", "clueArray", "clueTextEntityArray", "clueNameTextID", "clueNameTextID", "clueTextID",
         [] { return Ref<Entity>(Clue::getClueById("12")); }},
        {"Introductions", "introductionArray", "introductiontTextEntityArray", "caseIntroductionID",
         "caseIntroductionID", "introductionTextID",
         [] { return Ref<Entity>(Introduction::getIntroductionByInternalName("The_One")); }},
    };
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.section);
        auto key = [](const char* name) { return "\"" + std::string(name) + "\": "; };
        // Puts rows that must be skipped, {} and null, before the good row 12, and does the same
        // with the links. The link of the unknown entity 13 covers "Ada", so it would show in the
        // text if entity 12 got it by mistake. The name is sent under three keys, since the kinds
        // don't agree on one.
        const std::string section = key(kind.section) + "{" + key(kind.list) + "[{}, null, {" + key(kind.id) +
                                    "\"12\", " + key(kind.text) +
                                    R"("1000001", "internalName": "The One", "internalText": "The One",
                                        "hoverCodeName": "The One"}], )" +
                                    key(kind.spans) + "[null, " + span(key(kind.owner) + "13", 0) + ", " +
                                    span(key(kind.owner) + "12") + "]}";
        read(section);
        // The second reading must replace the first. The entity still has to have one link
        // afterwards, as in LINKED.
        read(section);
        ASSERT_TRUE(kind.find());
        EXPECT_EQ(kind.find()->textEntityDescription, LINKED);
        // A text where an object is expected counts as an empty section, so the entity from the
        // reading before must be gone.
        read(key(kind.section) + "\"none\"");
        EXPECT_FALSE(kind.find());
    }
}

TEST_F(CaseSections, EachChapterTextHasItsOwnLinksAndLooksWithTheSameTextShareThem) {
    // The first link names the text of the intro. The second names the text "9", which chapter 3
    // doesn't have, so it goes to the outro, where 4 to 7 is "End". Ids come as numbers and as
    // texts, and "12 chapter" and "1x" are read as 12 and 1.
    read(
        R"("Chapters": {"chapterData": [{"charpterID": "3", "nameID": "1000002", "introID": "1000001", "outroID": "1000002", "nextChapterID": "4"}],
            "chapterTextEntities": [)" +
        span(R"("chapterID": 3, "textID": 1000001)") + "," + span(R"("chapterID": 3, "textID": "9")", 4) +
        R"(]},
        "ChapterInstances": [{"caseInstanceChapterID": "1", "chapterID": "3", "orderID": "1"}],
        "InGameScripts": [{"entityType": "12 chapter", "scriptID": "40", "sourceID": "3", "scripttype": "2", "basestate": "1x", "script": "a|ret;b"}],
        "People": {"PeopleArray": [{"personID": "5", "internalName": "Ben", "nameID": "Ben", "descriptionID": "0"}]},
        "CaseEntityLooks": {"CaseEntityLooks": [
            {"caseEntityLookID": "1", "entityType": "1", "entityID": "5", "descriptionID": "1000001", "startingLook": "1"},
            {"caseEntityLookID": "2", "entityType": "1", "entityID": "5", "descriptionID": "1000001"}],
            "LookTextEntityArray": [)" +
        span(R"("lookDescriptionID": 1000001)") + R"(]},
        "CaseStateInstances": [{"entityType": "1", "entityID": "5", "currentLookID": "2"}])");
    auto chapter = Chapter::getChapterByScriptName("The_End");
    EXPECT_EQ(chapter->intro.textEntityDescription, LINKED);
    EXPECT_EQ(chapter->outro.textEntityDescription, "The <5,1>End</>");
    // The row of the chapter instance contains neither of the two values checked below. The next
    // chapter, 4, comes from the row of chapter 3 in "Chapters", and the state, 40, from the
    // script whose source is that chapter.
    auto row = ChapterInstance::getCurrentChapterInstance();
    EXPECT_EQ(listed({row->nextchapterID, row->currentConditionalState}), "4 40 ");
    // Scripts keep "|ret;" as it was sent, unlike the translated texts, where it becomes a line
    // break.
    EXPECT_EQ(InGameScript::getInGameScripts(12, "3", 2, "40")->script, "a|ret;b");
    // The link names the text 1000001 and no look, so looks 1 and 2 both have to show it.
    for (const auto& look : CaseEntityLooks::CaseEntityLooksDictionary)
        EXPECT_EQ(look->textEntityDescription, LINKED);
    EXPECT_EQ(Person::GetPersonbyPersonID("5")->lookID, "2")
        << "a saved look takes precedence over the starting look";
    EXPECT_EQ(LanguageTranslatedText::getVoiceoverByTextID("1000001"), "7");
    game.pass(0);
}

TEST_F(CaseSections, ASpotWithoutACodeNameIsReportedAndKept) {
    game.expectError("Data.RoomHover from method addRoomHoverToCollections");
    // The row lacks "hoverCodeName", the key under which the test of all kinds sends a name. The
    // error is reported, but the spot can still be found by its id.
    read(R"("RoomHovers": {"RoomHoversArray": [{"roomHoverID": "4", "descriptionID": "0"}]})");
    EXPECT_TRUE(RoomHover::getRoomHoverByID("4"));
}

TEST_F(CaseSections, MissingValuesGetDefaults) {
    read(R"("Locations": {"caseLocations": [
            {"locationID": "1", "isNestedLocation": 1, "isRoomLocation": "2", "fillColour": "C29d0F", "borderColour": "red", "descriptionID": "0"},
            {"locationID": "2", "isNestedLocation": "1", "useGraphic": 0, "descriptionID": "0"}]},
        "RoomRegions": [{"roomID": "1", "regionPointID": "9", "pointNumber": "2", "roomX": "1.5", "roomY": 2}],
        "RoomDoors": {"RoomDoorsArray": [{"roomDoorID": "1", "graphicPath": "", "isOneWayDoor": "", "descriptionID": "0"},
                                         {"roomDoorID": "2", "graphicPath": "/a.png", "isOneWayDoor": "1", "isHiddenDoor": "0", "descriptionID": "0"}],
                      "DoorRegionArray": [{"roomDoorID": 2, "regionID": 8, "x": 3, "y": "4"}]},
        "Items": {"itemArray": [{"itemID": "1", "internalName": "Cup", "descriptionID": "0"}]})");
    auto frame = NestedLocation::getNestedLocDictByID("1");
    // "C29d0F" is read as a hexadecimal number in either case of letters, and "red", which isn't
    // one, gives 0. A missing "useGraphic" means true, so that only an explicit 0, as in location
    // 2, turns the picture off.
    EXPECT_EQ(std::tuple(frame->fillColour, frame->borderColour, frame->useGraphic),
              std::tuple(0xC29D0Fu, 0u, true));
    EXPECT_FALSE(NestedLocation::getNestedLocDictByID("2")->useGraphic);
    // The value sent is "2", which doesn't count as true.
    EXPECT_FALSE(Location::getLocationByID("1")->isRoomLocation);
    // Door 1 has an empty path, an empty "isOneWayDoor" and no "isHiddenDoor", and gets the
    // silhouette, false and true. Door 2 sends all three values, and its "0" has to override the
    // default true of isHiddenDoor.
    auto withDefaults = DoorData::getDoorByID("1"), withValues = DoorData::getDoorByID("2");
    EXPECT_EQ(
        std::tuple(withDefaults->graphicFilePath, withDefaults->isOneWayDoor, withDefaults->isHiddenDoor),
        std::tuple(Text("/assets/system/doorSilhouette.png"), false, true));
    EXPECT_EQ(std::tuple(withValues->graphicFilePath, withValues->isOneWayDoor, withValues->isHiddenDoor),
              std::tuple(Text("/a.png"), true, false));
    // Corner points are found by the id of the point, not by that of the room or door. Coordinates
    // may come as texts or numbers, and "1.5" keeps its fraction.
    auto room = RoomRegion::roomRegionDictionary.find("9");
    auto door = DoorRegion::doorRegionDictionary.find("8");
    EXPECT_EQ(listed({room->roomID, textOf(room->x), textOf(room->y), door->roomDoorID, textOf(door->y)}),
              "1 1.5 2 2 4 ");
    EXPECT_EQ(Item::getItemById("1")->weight, 0) << "the sleuth can carry this item, and others beside it";

    EXPECT_TRUE(MapData::mapDictionary.empty() && all<MessageBox>(game.stage).empty())
        << "a text in place of the maps means that there are none, and is no error";
    // An empty list differs from the text "none": it gives one map, which has a picture for failed
    // maps. This section comes before the "Maps" that read() adds, so it is the one that counts.
    read(R"("Maps": [])");
    EXPECT_EQ(MapData::mapDictionary.all().at(0)->mapImageFilePath, "/assets/system/mapfail.png");
}

TEST_F(CaseSections, ReadingChasesAndChoicesTwiceAddsNoDuplicates) {
    // The rows form a chain: action 60 uses course 50, which starts at space 40, where space
    // choice 30 offers choice 20 with result 41 and requirement 8. Some rows lead nowhere: person
    // 6, obstacle 2, choice 21 and course 51 aren't in the document.
    const std::string chase = R"(
        "People": {"PeopleArray": [{"personID": "5", "internalName": "Ben", "descriptionID": "0"}]},
        "ActionPeople": [{"personID": "5", "luck": "3"}, {"personID": "6"}],
        "Obstacles": [{"obstacleID": "1", "nameID": "1000002", "descriptionID": "1000002", "percentChance": 12.7}],
        "ObstacleRequirement": [{"obstacleID": "1", "type": 3, "isEvadeRequired": "yes"}, {"obstacleID": "2"}],
        "Choices": [{"choiceid": "20", "descriptionID": "1000002"}],
        "SpaceChoices": [{"spaceChoiceID": "30", "spaceID": "40", "choiceID": "20", "type": "2"}],
        "ChoiceResultDescription": [{"choiceID": "20", "resultID": "41"}, {"choiceID": "21"}],
        "ChoiceRequirements": [{"choiceid": "20", "requirementid": "8", "type": "4", "value": "1"}, {"choiceid": "21"}],
        "Spaces": [{"spaceID": "40", "courseID": "50", "mapdID": 7, "descArray": [{"descriptionID": 1000001}]}],
        "Courses": [{"courseID": "50", "startingSpaceID": "40"}],
        "Actions": [{"actionID": "60", "courseID": "50", "internalName": "Roof chase!"}, {"actionID": "61", "courseID": "51", "internalName": "1000002"}],
        "SmallTalkResponses": [{"smallTalkID": "1", "responseOrder": "2", "responseChoiceID": "20", "failSmalltalkID": "3"}],
        "TopicTalkResponses": [{"topicTalkID": "1", "responseOrder": "2", "choiceID": "20", "topictalkQuestionID": "4"}])";
    read(chase);
    read(chase);
    // Each count is 1 after two readings. The row of person 6 isn't kept, because "People" has no
    // such person.
    EXPECT_EQ(std::tuple(ActionPerson::actionPeople.size(), SpaceChoice::spaceChoiceDict.size(),
                         Space::spacesDict.size()),
              std::tuple(1u, 1u, 1u));
    EXPECT_EQ(ActionPerson::getAPFromID("5")->luck, 3u);
    auto obstacle = Obstacle::obstacleDictionary.find("1");
    // Requirements are stored in a list inside the obstacle, so this would be 2 if the second
    // reading added to the list of the first.
    ASSERT_EQ(obstacle->requirements.size(), 1u);
    // The name is the translation of text 1000002, the chance 12.7 loses its fraction, and "yes"
    // counts as true.
    EXPECT_EQ(std::tuple(obstacle->name, obstacle->percentChance, obstacle->requirements[0].isEvadeRequired),
              std::tuple(Text("The End"), 12u, true));

    auto space =
        Space::getSpaceByID(ActionSequence::getActionByInternalName("Roof_chase")->course->startingSpaceID);
    EXPECT_EQ(listed({textOf(space->mapID), space->descriptionsArray.at(0)}), "7 1000001 ");
    // The internal name of action 61 was sent as the text id 1000002 and is found by the
    // translation. Its course 51 doesn't exist, so the action is kept with a null course.
    EXPECT_FALSE(ActionSequence::getSequenceByName("The End")->course);
    auto choice = Choice::getChoiceByID(SpaceChoice::getSpaceChoiceByID("30")->choiceID);
    // One result and one requirement. Rows added again by the second reading would make the sum
    // larger. The test stops here if it differs, because the next line reads the first element of
    // both lists.
    ASSERT_EQ(choice->results.size() + choice->requirements.size(), 2u);
    EXPECT_EQ(listed({choice->results[0].resultID, choice->requirements[0].requirementID}), "41 8 ");
    // The key is the id of the talk and the order of the response, joined by a semicolon.
    auto small = SmallTalkResponses::smallResponseDictionary.find("1;2");
    auto topic = TopicTalkResponses::topicResponseDict.find("1;2");
    EXPECT_EQ(listed({small->ResponseChoiceID, small->failSmallTalkID, topic->responseChoiceID,
                      topic->topicTalkQuestionID}),
              "20 3 20 4 ");
}

TEST_F(CaseSections, AnObstacleCanHaveTheSameRequirementsAsAChoiceExceptFlags) {
    auto wit = make<AvailableAttribute>();
    wit->AvaliableAtribValue = 3;
    Global::sleuthToPlayAs->sleuthId = "1";
    // The key is the id of the sleuth and that of the attribute, joined by a colon. The flag in
    // the next line has the same id, 8, so the type of a requirement decides which of the two is
    // meant.
    Global::sleuthToPlayAs->attributeDictionary.add("1:8", wit);
    read(R"("ScriptFlagInstances": [{"scriptFlagID": "8", "value": "9"}])");
    const struct {
        unsigned type;
        const char* value;
        // The sleuth has 3. The required "3.9" is cut to 3 and is met, while "4" is not. "much"
        // isn't a number and fails; read as 0, it would be met. Types 9 and 11 fail although flag
        // 8 has the value 9, which is more than they ask for.
        bool isMet;
    } cases[] = {{1, "3.9", true}, {1, "4", false}, {1, "much", false}, {9, "0", false}, {11, "1", false}};
    for (auto [type, value, isMet] : cases)
        EXPECT_EQ(ObstacleRequirement::checkRequirement("8", type, value, "0"), isMet)
            << type << " " << value;
}
