// The texts on the loading screen that say what is loading. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// Most texts here have two numbers, and both must be given explicitly. Their distance is constant
// within a run but not across the file: here it is 339934, as 32301 + 339934 = 372235, but
// `LoadingTheme` doesn't fit that. So never work out one number from the other for a new text.
inline constexpr TextID PortraitPacksLoading{32301, 372235};
inline constexpr TextID UserProfilePacksLoading{32302, 372236};
inline constexpr TextID LoadingTheme{37001, 372264};

// Shown while the catalogue, which is the data for the hub, is loaded.
inline constexpr TextID TimePeriodsLoading{36993, 372022};
// In this run, the two numbers are 335029 apart: 36994 + 335029 = 372023. The run ends with
// `ProfessionAttributesLoading`, and the next constant starts another one.
inline constexpr TextID GendersLoading{36994, 372023};
inline constexpr TextID ProfessionsLoading{36995, 372024};
inline constexpr TextID AttributesLoading{36996, 372025};
inline constexpr TextID ProfessionAttributesLoading{36997, 372026};
inline constexpr TextID ProfilesLoading{30014, 372027};
inline constexpr TextID PrefixesLoading{30014, 372027};
// From here to `SubscriptionsLoading`, the distance is 342013, for example 30015 + 342013 =
// 372028. `RatingsLevelsLoading` stands outside this pattern.
inline constexpr TextID SleuthDataLoading{30015, 372028};
inline constexpr TextID SleuthTemplateDataLoading{30016, 372029};
inline constexpr TextID SleuthCaseHistoryLoading{30017, 372030};
inline constexpr TextID CasesLoading{30018, 372031};
inline constexpr TextID CitiesLoading{30019, 372032};
inline constexpr TextID CasePermissionsLoading{30020, 372033};
inline constexpr TextID PermissionLevelsLoading{30021, 372034};
// Has a single number, unlike its neighbours. The constants for countries, the case library and
// shopping carts further down have the same form.
inline constexpr TextID RatingsLevelsLoading{420083};
inline constexpr TextID SleuthInstanceDataLoading{30022, 372035};
// The first number jumps from 30022 to 30028, and the second one jumps by the same 6. The numbers
// in between aren't used in this list, which doesn't mean that they are free.
inline constexpr TextID CaseTagsLoading{30028, 372041};
inline constexpr TextID GameCurrenciesLoading{30029, 372042};
inline constexpr TextID SubscriptionsLoading{30030, 372043};

// Shown while a story is loaded.
inline constexpr TextID LanguageTranslatedText{32195, 372129};
// The constant above has the same name as the class `LanguageTranslatedText`. Write `TextIDs::` in
// front of it where the class is visible too, because `using namespace TextIDs` would make the
// plain name ambiguous.
inline constexpr TextID SolveDataLoading{32197, 372131};
inline constexpr TextID ScriptFlagsLoading{32198, 372132};
inline constexpr TextID SmallTalksLoading{32199, 372133};
inline constexpr TextID SmallTalkResponsesLoading{32200, 372134};
inline constexpr TextID TopicTalksLoading{32201, 372135};
inline constexpr TextID TopicTalkResponsesLoading{32202, 372136};
inline constexpr TextID PeopleRapportLoading{32203, 372137};
inline constexpr TextID SmallTalkUnlocksLoading{32204, 372138};
inline constexpr TextID TopicTalkUnlocksLoading{32205, 372139};
inline constexpr TextID MapDataLoading{32206, 372140};
inline constexpr TextID NeighbourhoodsLoading{32207, 372141};
inline constexpr TextID LocationsLoading{32208, 372142};
inline constexpr TextID RoomRegionsLoading{32209, 372143};
inline constexpr TextID RoomHoversLoading{32210, 372144};
inline constexpr TextID RoomDoorsLoading{32211, 372145};
inline constexpr TextID EventsLoading{32212, 372146};
inline constexpr TextID RelationsLoading{32213, 372147};
inline constexpr TextID ChaptersLoading{32214, 372148};
// Skips one number in both columns, 32215 and 372149. The distance of 339934 holds for the whole
// group for stories, which helps to spot a mistyped digit.
inline constexpr TextID ChapterEntitiesLoading{32216, 372150};
// Not the same text as `StoryNotesLoading` below, which is identified by name and not by number.
inline constexpr TextID NotesLoading{32217, 372151};
inline constexpr TextID PeopleLoading{32218, 372152};
inline constexpr TextID ItemsLoading{32219, 372153};
inline constexpr TextID IntroductionsLoading{32220, 372154};
inline constexpr TextID IntroductionEntitiesLoading{32221, 372155};
inline constexpr TextID CaseResultsLoading{32222, 372156};
inline constexpr TextID IngameScriptsLoading{32223, 372157};
// From here on, many of the names speak of instances. `ItemInstancesLoading` and `ItemsLoading`
// are separate texts, so take care to pick the right one.
inline constexpr TextID ItemInstancesLoading{32232, 372166};
inline constexpr TextID EventInstancesLoading{32233, 372167};
inline constexpr TextID PersonRelationInstancesLoading{32234, 372168};
inline constexpr TextID PersonInstancesLoading{32235, 372169};
inline constexpr TextID LocationInstancesLoading{32236, 372170};
inline constexpr TextID CaseStateInstancesLoading{32237, 372171};
inline constexpr TextID ClueInstancesInstancesLoading{32239, 372173};
inline constexpr TextID ChapterInstancesLoading{32240, 372174};
inline constexpr TextID SleuthInstancesLoading{32241, 372175};
inline constexpr TextID ChoicesLoading{32242, 372176};
inline constexpr TextID ChoiceRequirementsLoading{32243, 372177};
inline constexpr TextID CluesLoading{32244, 372178};
inline constexpr TextID LocationTypesLoading{32245, 372179};
inline constexpr TextID JournalEntriesLoading{32246, 372180};
inline constexpr TextID InGameHelpLoading{32247, 372181};

// Shown while the countries, the user's plays and the shopping carts are read.
inline constexpr TextID LoadingCountriesProvinces{420092};
// Like the other two in this group, this text has only one number.
inline constexpr TextID LoadingCaseLibraryInfo{420093};
inline constexpr TextID LoadingShoppingCarts{420094};

// More texts that are shown while a story is loaded. If a server doesn't have these texts, the game shows its
// own English words. The built-in server has them.
inline constexpr TextID InterfaceTextsLoading = newText("InterfaceTextsLoading");
// The argument repeats the name of the constant, as it does for all texts in this group. Keep the
// two the same when you add or rename one. The constants are `constexpr`, so `newText` is
// evaluated while the program is compiled and its argument must be known by then.
inline constexpr TextID StoryNotesLoading = newText("StoryNotesLoading");
inline constexpr TextID NoteInstancesLoading = newText("NoteInstancesLoading");
inline constexpr TextID HintsLoading = newText("HintsLoading");
inline constexpr TextID ActionPeopleDataLoading = newText("ActionPeopleDataLoading");
inline constexpr TextID ObstacleDataLoading = newText("ObstacleDataLoading");
inline constexpr TextID ObstacleRequirementsLoading = newText("ObstacleRequirementsLoading");
// Easily confused with `SpaceDataLoading` below, just as `CourseObstacleDataLoading` is with
// `CourseDataLoading`. They are four different texts.
inline constexpr TextID SpaceObstacleDataLoading = newText("SpaceObstacleDataLoading");
inline constexpr TextID CourseObstacleDataLoading = newText("CourseObstacleDataLoading");
inline constexpr TextID SpaceChoicesDataLoading = newText("SpaceChoicesDataLoading");
inline constexpr TextID ChoiceResultsLoading = newText("ChoiceResultsLoading");
inline constexpr TextID SpaceDataLoading = newText("SpaceDataLoading");
inline constexpr TextID CourseDataLoading = newText("CourseDataLoading");
inline constexpr TextID ActionSequencesLoading = newText("ActionSequencesLoading");
inline constexpr TextID StoryThemesLoading = newText("StoryThemesLoading");
inline constexpr TextID LooksLoading = newText("LooksLoading");
inline constexpr TextID EmotionsLoading = newText("EmotionsLoading");

} // namespace TextIDs
