// Measures how long it takes to open a screen of a play and to paint it, with 500 known people and 500 known
// clues, over a map in a window of 1280 by 800. It should take at most 16 ms for each screen.
#include "bench/fonts.h"
#include "case/model/case_relations.h"
#include "case/model/clue.h"
#include "case/model/hint.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/state/clue_instance.h"
#include "case/state/note_instance.h"
#include "case/state/relation_instances.h"
#include "case/talk/small_talk_responses.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talks.h"
#include "core/current_play.h"
#include "core/global.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/people_screen.h"
#include "play/conversation/relation_wheel.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/entities/entity_list.h"
#include "play/main_screen_dynamic.h"
#include "play/map/location_directory.h"
#include "play/menus/main_overlay_dynamic.h"
#include "tests/play/map/places.h"
#include "tests/support/built_in_theme.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int KNOWN = 500, PLACES = 120, NOTES = 40;
// The suspects are the first ten people. Each clue has a link to one of them, as if its text mentioned this
// person.
constexpr int SUSPECTS = 10;

// A play in which the player knows all people, clues and notes. Its records have texts where a real story has
// ids of texts. The game shows such a text as it is.
class KnownStory {
public:
    KnownStory() {
        font();
        Global::UIController = builtInTheme();
        places.addMap("1", "Saltmarsh", 2048, 1536);
        for (int i = 0; i < PLACES; ++i)
            places.addLocation(textOf(100 + i), "House " + textOf(i), "1",
                               {60.0 + i % 12 * 170, 80.0 + i / 12 * 150});
        places.sleuth->locationId = "154";
        for (int i = 0; i < KNOWN; ++i) addPerson(i);
        for (int i = 0; i < KNOWN; ++i) addClue(i);
        for (int i = 0; i < NOTES; ++i) addNote(i);
        addTalk();
        stage->addChild(Global::mainScreenDynamic = make<MainScreenDynamic>());
        Global::mainScreenDynamic->displayGameMap("1");
    }
    ~KnownStory() {
        stage->removeChildren();
        Global::mainScreenDynamic = nullptr;
        Person::personDict.clear();
        Clue::clueDictionary.clear();
        ClueInstance::clueDictionary.clear();
        Note::noteDictionary.clear();
        NoteInstance::noteDictionary.clear();
        Hint::hintDictionary.clear();
        SmallTalks::SmallTalkDictionary.clear();
        SmallTalkResponses::smallResponseDictionary.clear();
        TopicTalks::topicTalksDict.clear();
        CaseRelations::PeopleRelationsDict.clear();
        RelationInstances::RelationInstanceDict.clear();
        Sleuth::SleuthDictionary.clear();
    }

    const Ref<Stage> stage = Global::stage = make<Stage>(1280, 800, 1.0);

private:
    void addPerson(int number) {
        auto person = make<Person>();
        auto inPlay = make<PersonInstance>();
        person->personID = inPlay->personID = textOf(number + 1);
        person->nameID = "Witness " + textOf(number * 7919 % KNOWN) + " of the quay";
        person->textEntityDescription =
            "Keeps the inn by the quay, and an eye on all who come and go at night.";
        inPlay->knownToSleuths = true;
        inPlay->currentLocationID = textOf(100 + number % PLACES);
        Person::personDict.add(person->personID, person);
        PersonInstance::setPersonInstance(inPlay);
    }
    void addClue(int number) {
        auto clue = make<Clue>();
        auto inPlay = make<ClueInstance>();
        clue->id = inPlay->clueId = textOf(2000000 + number);
        clue->lookName = "A footprint of size " + textOf(number * 7919 % KNOWN);
        clue->addTextEntity({textOf(number % SUSPECTS + 1), TextEntity::PERSON});
        inPlay->knownToSleuths = true;
        inPlay->dateDiscoveredId = textOf(int64_t(20200101000000) + number * 31 % KNOWN);
        Clue::clueDictionary.add(clue->id, clue);
        ClueInstance::addClueToCollection(inPlay);
    }
    void addNote(int number) {
        auto note = make<Note>();
        auto inPlay = make<NoteInstance>();
        auto hint = make<Hint>();
        note->noteID = inPlay->noteID = hint->noteID = textOf(number + 1);
        note->parentNoteID = number ? "1" : "0";
        note->nameID = "Ask the witnesses";
        note->descID = "Somebody must have seen who left the inn.";
        note->noteStyle = "1";
        inPlay->knownToSleuths = true;
        Note::noteDictionary.add(note->noteID, note);
        NoteInstance::noteDictionary.add(note->noteID, inPlay);
        Hint::hintDictionary.add(note->noteID, hint);
    }
    // Gives the first person a greeting to which the player has ten answers, and a relation to everybody
    // else, with something to say about each of them.
    void addTalk() {
        auto greeting = make<SmallTalks>();
        greeting->smallTalkID = greeting->personID = "1";
        greeting->baseTalk = true;
        greeting->textID = greeting->textEntityDescription = "I was behind the bar all night, ask anybody.";
        SmallTalks::AddToSmallTalkDict(greeting);
        for (unsigned i = 0; i < 10; ++i) {
            auto response = make<SmallTalkResponses>();
            response->SmallTalkID = "1";
            response->ResponseOrder = i;
            response->ResponseTextID = "And where were you at " + textOf(i + 1) + " o'clock?";
            SmallTalkResponses::AddToSmallResponseDict(response);
        }
        for (int i = 2; i <= KNOWN; ++i) {
            auto line = make<TopicTalks>();
            auto relation = make<CaseRelations>();
            auto inPlay = make<RelationInstances>();
            line->personID = relation->sourcePersonID = "1";
            line->topicTalkID = line->entityID = relation->targetPersonID = inPlay->peopleRelationID =
                textOf(i);
            relation->personRelationID = textOf(i);
            line->entityType = TextEntity::PERSON;
            line->baseTalk = inPlay->knownToSleuths = inPlay->sourceKnown = inPlay->targetKnown = true;
            TopicTalks::topicTalksDict.add(textOf(i), line);
            CaseRelations::PeopleRelationsDict.add(textOf(i), relation);
            RelationInstances::setInstanceRelations(inPlay);
        }
        auto sleuth = make<Sleuth>();
        sleuth->sleuthName = sleuth->lookGraphic = "Jo Finch";
        Sleuth::SleuthDictionary.add(places.sleuth->sleuthId, sleuth);
    }

    Places places;
};

void openOverTheMap(benchmark::State& state, void (*open)(MainScreenDynamic&)) {
    KnownStory story;
    for (auto _ : state) {
        state.PauseTiming();
        Global::mainScreenDynamic->removeCurrentMainDisplay(true);
        story.stage->paintFrame();
        state.ResumeTiming();
        open(*Global::mainScreenDynamic);
        if (story.stage->paintFrame().empty()) state.SkipWithError("Nothing has opened.");
    }
}

template <int kind> void list(MainScreenDynamic& screen) {
    screen.addNewSubDisplayToOverlay(make<EntityList>(kind));
}
template <int kind> void window(MainScreenDynamic& screen) { screen.addEntityDisplay("1", kind); }
void directory(MainScreenDynamic& screen) { screen.addNewSubDisplayToOverlay(make<LocationDirectory>()); }

// Opens the card of a note, and puts it where it is after it has slid in.
void card(MainScreenDynamic& screen) {
    auto panel = make<ContextualDynamicControl>(ContextualDynamicControl::ENTITY, TextEntity::NOTES, "1");
    panel->fullSizeToggle = true;
    screen.addNewContextControlOnOverlay(panel);
    panel->children().front()->setY(-panel->size.y);
}

void conversation(MainScreenDynamic& screen) {
    screen.addNewSubDisplayToOverlay(make<ConversationDynamic>("1"));
}
void peopleHere(MainScreenDynamic& screen) { screen.addNewSubDisplayToOverlay(make<PeopleScreen>(), false); }
void character(MainScreenDynamic& screen) { screen.mainOverlay->loadCharBio(); }
void wheel(MainScreenDynamic&) { RelationWheel::open("1"); }
void wheelsGrid(MainScreenDynamic& screen) {
    screen.addNewSubDisplayToOverlay(make<RelationWheel>("1", true));
}

// Opens a conversation, and then its topics: a player can open them only there.
void topics(MainScreenDynamic& screen) {
    conversation(screen);
    screen.opened<ConversationDynamic>()->topicTypeButtonClicked();
}

} // namespace

BENCHMARK_CAPTURE(openOverTheMap, people, list<TextEntity::PERSON>)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, clues, list<TextEntity::CLUE>)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, directory, directory)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, personsWindow, window<TextEntity::PERSON>)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, notesWindow, window<TextEntity::NOTES>)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, notesCard, card)->Unit(benchmark::kMillisecond);
// Measure only 5 times, because each time logs an error: opening a conversation adds a line to the journal,
// which can't be saved without a server.
BENCHMARK_CAPTURE(openOverTheMap, conversation, conversation)->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK_CAPTURE(openOverTheMap, topics, topics)->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK_CAPTURE(openOverTheMap, peopleHere, peopleHere)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, character, character)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, wheel, wheel)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openOverTheMap, wheelsGrid, wheelsGrid)->Unit(benchmark::kMillisecond);
