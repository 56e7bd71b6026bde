/*
 * Asks the server for the data of one story and says how each section of the answer is read.
 * build() gathers the request from the chosen story and from global state, the table pairs section
 * names with the functions that read them, and allRead() goes on to the list of pictures and
 * sounds. The caller's `ReturnCall` is passed along with that last step, so it isn't run here.
 */
#include "case/load/case_data_grab.h"

#include "case/load/sections.h"
#include "case/load/texts.h"
#include "case/model/current_case.h"
#include "case/model/time_period.h"
#include "case/state/case_state_instance.h"
#include "case/state/chapter_instance.h"
#include "case/state/clue_instance.h"
#include "case/state/event_instances.h"
#include "case/state/item_instance.h"
#include "case/state/journal_entry.h"
#include "case/state/location_instance.h"
#include "case/state/map_instance.h"
#include "case/state/media_instance.h"
#include "case/state/note_instance.h"
#include "case/state/person_instance.h"
#include "case/state/player_notes.h"
#include "case/state/rapport.h"
#include "case/state/relation_instances.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/settings.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/services/audio_controller.h"
#include "ui/theme/ui_themes.h"
#include "ui/theme/upper_layers.h"

namespace {

using namespace sections;

// Takes a section and keeps nothing of it. "SpaceObstacle" and "CourseObstacle" use it, so they
// have an entry like the others although no data is read from them.
void ignoreSection(const Json&) {}

// Each entry gives the section's name, the text for its loading, and its reader; "Solves" also
// sets a further field. Where definitions and their instances have separate sections, the
// definitions come first, as "Locations" before "LocationInstances" and "Clues" before
// "ClueInstances". Keep to this when adding a pair, because the table is handed on in the order
// written here.
constexpr DocumentSection orderedSections[] = {
    {"LanguageTranslatedText", TextIDs::LanguageTranslatedText, readVoicedTexts},
    {"GameTranslatedText", TextIDs::InterfaceTextsLoading, readGameTexts},
    {"Solves", TextIDs::SolveDataLoading, readSolves, 5},
    {"ScriptFlags", TextIDs::ScriptFlagsLoading, ScriptFlag::readSection},
    {"ScriptFlagInstances", SAME_TEXT, ScriptFlagInstance::readSection},
    {"MediaInstances", SAME_TEXT, MediaInstance::readSection},
    {"SmallTalks", TextIDs::SmallTalksLoading, readSmallTalks},
    {"SmallTalkResponses", TextIDs::SmallTalkResponsesLoading, readSmallTalkResponses},
    {"SmallTalkUnlocks", TextIDs::SmallTalkUnlocksLoading, readSmallTalkUnlocks},
    {"TopicTalks", TextIDs::TopicTalksLoading, readTopicTalks},
    {"TopicTalkResponses", TextIDs::TopicTalkResponsesLoading, readTopicTalkResponses},
    {"TopicTalkUnlocks", TextIDs::TopicTalkUnlocksLoading, readTopicTalkUnlocks},
    {"Maps", TextIDs::MapDataLoading, readMaps},
    {"Neighbourhoods", TextIDs::NeighbourhoodsLoading, readNeighbourhoods},
    {"Locations", TextIDs::LocationsLoading, readLocations},
    {"LocationInstances", TextIDs::LocationInstancesLoading, LocationInstance::readSection},
    {"RoomRegions", TextIDs::RoomRegionsLoading, readRoomRegions},
    {"RoomHovers", TextIDs::RoomHoversLoading, readRoomHovers},
    {"RoomDoors", TextIDs::RoomDoorsLoading, readRoomDoors},
    {"Events", TextIDs::EventsLoading, readEvents},
    {"EventInstances", TextIDs::EventInstancesLoading, EventInstances::readSection},
    {"Chapters", TextIDs::ChaptersLoading, readChapters},
    {"ChapterEntities", TextIDs::ChapterEntitiesLoading, readChapterEntities},
    {"ChapterInstances", TextIDs::ChapterInstancesLoading, ChapterInstance::readSection},
    {"Notes", TextIDs::NotesLoading, Notes::readSection},
    {"People", TextIDs::PeopleLoading, readPeople},
    {"PersonInstances", TextIDs::PersonInstancesLoading, PersonInstance::readSection},
    {"Relations", TextIDs::RelationsLoading, readRelations},
    {"RelationInstances", TextIDs::PersonRelationInstancesLoading, RelationInstances::readSection},
    {"Note", TextIDs::StoryNotesLoading, readStoryNotes},
    {"NoteInstances", TextIDs::NoteInstancesLoading, NoteInstance::readSection},
    {"Hint", TextIDs::HintsLoading, readHints},
    {"Items", TextIDs::ItemsLoading, readItems},
    {"ItemInstances", TextIDs::ItemInstancesLoading, ItemInstance::readSection},
    {"Clues", TextIDs::CluesLoading, readClues},
    {"ClueInstances", TextIDs::ClueInstancesInstancesLoading, ClueInstance::readSection},
    {"Introductions", TextIDs::IntroductionsLoading, readIntroductions},
    {"IntroductionEntities", TextIDs::IntroductionEntitiesLoading, readIntroductionEntities},
    {"CaseResults", TextIDs::CaseResultsLoading, readCaseResults},
    {"InGameScripts", TextIDs::IngameScriptsLoading, readScripts},
    {"MapInstances", TextIDs::CaseStateInstancesLoading, MapInstance::readSection},
    {"SleuthInstancePeopleRapport", TextIDs::PeopleRapportLoading, SleuthInstancePeopleRapport::readSection},
    {"SleuthInstanceQuestions", TextIDs::SleuthInstancesLoading, SleuthInstanceQuestion::readSection},
    {"ActionPeople", TextIDs::ActionPeopleDataLoading, readActionPeople},
    {"Obstacles", TextIDs::ObstacleDataLoading, readObstacles},
    {"ObstacleRequirement", TextIDs::ObstacleRequirementsLoading, readObstacleRequirements},
    {"SpaceObstacle", TextIDs::SpaceObstacleDataLoading, ignoreSection},
    {"CourseObstacle", TextIDs::CourseObstacleDataLoading, ignoreSection},
    {"Choices", TextIDs::ChoicesLoading, readChoices},
    {"SpaceChoices", TextIDs::SpaceChoicesDataLoading, readSpaceChoices},
    {"ChoiceResultDescription", TextIDs::ChoiceResultsLoading, readChoiceResults},
    {"ChoiceRequirements", TextIDs::ChoiceRequirementsLoading, readChoiceRequirements},
    {"Spaces", TextIDs::SpaceDataLoading, readSpaces},
    {"Courses", TextIDs::CourseDataLoading, readCourses},
    {"Actions", TextIDs::ActionSequencesLoading, readActionSequences},
    {"LocationAssignedTypes", TextIDs::LocationTypesLoading, readLocationTypes},
    {"JournalEntries", TextIDs::JournalEntriesLoading, JournalEntry::readSection},
    {"Help", TextIDs::InGameHelpLoading, readHelp},
    {"UIThemes", TextIDs::StoryThemesLoading, UIThemes::LoadUIThemes},
    {"CaseEntityLooks", TextIDs::LooksLoading, readLooks},
    {"CaseStateInstances", TextIDs::CaseStateInstancesLoading, CaseStateInstance::readSection},
    {"Emotions", TextIDs::EmotionsLoading, readEmotions},
};

// Returns an id as a whole number, which the server expects in this call. Returns 0 if the id isn't a number,
// or if it is too large for an `int`.
int wholeNumberOf(const Text& id) {
    // The range is checked on the `double`, because converting a value that an `int` can't hold is
    // undefined behaviour in C++. 2147483647 passes, 2147483648 gives 0, and 12.7 loses its
    // fraction and gives 12. A NaN fails the comparison and so gives 0 too.
    const double number = numberOf(id);
    return std::abs(number) <= INT32_MAX ? int(number) : 0;
}

} // namespace

// The span only refers to the table, which lives as long as the program. `constinit` guarantees
// that it is set up before any code runs, so it can be used even while global variables are still
// being initialized.
constinit const std::span<const DocumentSection> caseSections = orderedSections;

// The setting "storyCall" is read whenever such a call is constructed, so the settings have to be
// loaded by then.
SvrCaseDataGrab::SvrCaseDataGrab()
    : DocumentGrab("init/CaseDataGrab.php", Settings::text("storyCall"), "Server.SvrCaseDataGrab") {}

// The story, its city and `Global::sleuthToPlayAs` must be set before this is called, because
// their fields are read directly. Only the time period may be absent, and 0 is then sent for it.
void SvrCaseDataGrab::build(const CurrentCase& story) {
    // The ids of time period, city and story are converted to numbers, while those of the play and
    // the sleuth are sent as they are held. `caseID` is the id of one revision, not the
    // `sourceCaseID` of the story.
    sent = {{"timeperiodID", story.TimeperiodClass ? wholeNumberOf(story.TimeperiodClass->Id) : 0},
            {"cityID", wholeNumberOf(story.CityClass->cityID)},
            {"caseID", wholeNumberOf(story.CaseClass->ID)},
            {"languageID", Global::currentLanguageID},
            {"switchLanguageID", Global::switchLanguageID},
            {"newCase", Global::isNewCase},
            {"caseInstanceID", Global::currentCaseInstance},
            {"sleuthInstanceID", Global::sleuthToPlayAs->sleuthInstanceId}};
}

// Loads the list of the story's pictures and sounds, unless the play already has it. Without the list,
// scripts that name a picture or a sound wouldn't run.
void SvrCaseDataGrab::allRead() {
    Global::loadingTextDisplay(TextIDs::getText(TextIDs::LoadingTheme));
    // `std::exchange` leaves `ReturnCall` empty, so the next step passes to the audio controller
    // and this object can't run it as well.
    AudioController::InitAudioController(std::exchange(ReturnCall, {}), whenLost);
}
