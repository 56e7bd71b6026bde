// The words of a play. text/text_ids.h tells how one is added.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

inline constexpr TextID All{26218, 300685};
inline constexpr TextID BackToStore{26258, 300725};
inline constexpr TextID Profession{26300, 300767};
inline constexpr TextID Confirm{26351, 300818};
inline constexpr TextID Return{26369, 300836};
inline constexpr TextID Inventory{26373, 300840};
inline constexpr TextID NewGameInstanceLoading{32248, 372182};
inline constexpr TextID StoryNotLoaded{420300};
inline constexpr TextID Profile{32294, 372228};
inline constexpr TextID LeaveThisPlaceThereBeNoChasesHere{32300, 372234};
inline constexpr TextID PanLeft{32324, 372258};
inline constexpr TextID PanRight{32325, 372259};
inline constexpr TextID ConnectingToServer{37002, 372265};
inline constexpr TextID Retry{420113};

// Kinds of things, their notes and states
inline constexpr TextID ItemsKnown{26408, 300904};
inline constexpr TextID Topics{26409, 300905};
inline constexpr TextID Items{26410, 300906};
inline constexpr TextID TopicsAndItems{420040};
inline constexpr TextID PeopleRelation{26413, 300909};
inline constexpr TextID StartingInformation{26414, 300910};
inline constexpr TextID HelpTopics{26415, 300911};
inline constexpr TextID PersonNotes{26416, 300912};
inline constexpr TextID LocationNotes{26417, 300913};
inline constexpr TextID ItemNotes{26418, 300914};
inline constexpr TextID TopicNotes{26419, 300915};
inline constexpr TextID EventNotes{26420, 300916};
inline constexpr TextID ClueNotes{26421, 300917};
inline constexpr TextID PersonRelationNotes{26422, 300918};
inline constexpr TextID CaseNotes{26423, 300919};
inline constexpr TextID Notes{26424, 300920};
inline constexpr TextID ChooseLocationType{26425, 300921};
inline constexpr TextID Dead{58673};
inline constexpr TextID Destroyed{58674};
inline constexpr TextID InInventory{58676};
inline constexpr TextID Missing{58678};
inline constexpr TextID NoInformation{26426, 300922};
inline constexpr TextID AllLocation{26428, 300923};
inline constexpr TextID MostRecent{26429, 300924};
inline constexpr TextID Alphabetical{26430, 300925};

// Conversations
inline constexpr TextID UnknownLocation{26434, 300929};
inline constexpr TextID Rapport{26435, 300930};
inline constexpr TextID ChooseToTalk{26440, 300935};
inline constexpr TextID TypeOfTalk{26441, 300936};
inline constexpr TextID Show{26443, 300938};
inline constexpr TextID Events{26427, 300939};
inline constexpr TextID Clues{26445, 300941};
inline constexpr TextID Person{26446, 300942};
inline constexpr TextID Sort{26448, 300944};
inline constexpr TextID Name{26449, 300945};
inline constexpr TextID DateDiscovered{26451, 300947};
inline constexpr TextID Type{26452, 300948};
inline constexpr TextID NothingToSay{26453, 300949};
inline constexpr TextID StopTheConversation{26454, 300950};
inline constexpr TextID LeaveConversation{26455, 300951};
inline constexpr TextID ListenToResponse{26457, 300953};
inline constexpr TextID WhatWouldYouLike{26459, 300955};
inline constexpr TextID Huh{26460, 300956};
inline constexpr TextID WhatAreYouTalkingAbout{26461, 300957};
inline constexpr TextID ShowTheItem{26462, 300958};
inline constexpr TextID Give{26463, 300959};
inline constexpr TextID BackToChat{26464, 300960};
inline constexpr TextID InformationAboutRapportGoesHere{26465, 300961};
inline constexpr TextID ShowAll{26466, 300962};
inline constexpr TextID ShowPeople{26467, 300963};
inline constexpr TextID ShowItems{26468, 300964};
inline constexpr TextID ShowItemTopics{26469, 300965};
inline constexpr TextID ShowEvents{26470, 300966};
inline constexpr TextID ShowLocations{26471, 300967};
inline constexpr TextID ShowClues{26472, 300968};
inline constexpr TextID ShowPersonRelations{26473, 300969};
inline constexpr TextID GiveThemTheItem{26474, 300970};
inline constexpr TextID NameText{26476, 300972};
inline constexpr TextID DescText{26477, 300973};

// Briefing and chapters
inline constexpr TextID Intros{26481, 300977};
inline constexpr TextID Outros{26482, 300978};
inline constexpr TextID Intro{26483, 300979};
inline constexpr TextID Outro{26484, 300980};
inline constexpr TextID ChapterIntrosOutros{26489, 300985};
inline constexpr TextID Introduction{26490, 300986};
inline constexpr TextID YourInventory{26491, 300987};
inline constexpr TextID InventoryIsEmpty{26492, 300988};

// The menus of a case
inline constexpr TextID Sleuth{26494, 300990};
inline constexpr TextID Notebook{26495, 300991};
inline constexpr TextID MapTools{26497, 300993};
inline constexpr TextID SleuthInfo{26499, 300995};
inline constexpr TextID Journal{26501, 300997};
inline constexpr TextID SolveTheCase{26502, 300998};
inline constexpr TextID LocationsDirectory{26503, 300999};
inline constexpr TextID Goto{26504, 301000};
inline constexpr TextID GoToParentMap{26505, 301001};
inline constexpr TextID CenterOnSleuth{26507, 301003};
inline constexpr TextID CombineItems{26508, 301004};
inline constexpr TextID TakeItems{26509, 301005};
inline constexpr TextID TakeAllItems{420045};
inline constexpr TextID UseItems{26510, 301006};
inline constexpr TextID Talk{26511, 301007};
inline constexpr TextID TalkToPerson{26512, 301008};
inline constexpr TextID SearchNeighbourhood{26514, 301010};
inline constexpr TextID ItAppearsYouCantLeaveThisArea{26516, 301012};
inline constexpr TextID CantGoToParentMap{26517, 301013};

// Inventory and people
inline constexpr TextID Sorry{26521, 301017};
inline constexpr TextID NoItemsInInventory{26533, 301029};
inline constexpr TextID CloseC{26534, 301030};
inline constexpr TextID ItemInformation{26537, 301033};
inline constexpr TextID PersonInformation{26538, 301034};
inline constexpr TextID CloseTheScreen{26539, 301035};
inline constexpr TextID NoPeopleToTalkDialog{26542, 301038};
inline constexpr TextID FollowPerson{26543, 301039};
inline constexpr TextID CraftingEmpty{420050};
inline constexpr TextID NothingHereToTake{420058};
inline constexpr TextID CraftingBin{420061};
inline constexpr TextID InventoryItems{420062};
inline constexpr TextID ItemsOnGround{420063};
inline constexpr TextID SelectPersonFirst{420067};
inline constexpr TextID FollowPersonNotYetImplemented{420068};
inline constexpr TextID TalkToPersonFailed{420069};
inline constexpr TextID DoubleClickToCombine{420070};
inline constexpr TextID DoubleClickToUse{420071};
inline constexpr TextID DoubleClickToTake{420072};
inline constexpr TextID DoubleClickToTalk{420073};

// Refusals and the quiz
inline constexpr TextID NopeMessage3{26548, 301044};
inline constexpr TextID NopeMessage4{26549, 301045};
inline constexpr TextID SolveTheChapterQ{26550, 301046};
inline constexpr TextID SolveTheMysteryQ{26551, 301047};
inline constexpr TextID AnswerQuestionFirst{26552, 301048};
inline constexpr TextID TakeChanceAtSolving{26553, 301049};
inline constexpr TextID Previous{26555, 301051};
inline constexpr TextID GoBackToLastQuestion{26556, 301052};
inline constexpr TextID Next{26557, 301053};
inline constexpr TextID GoForwardToNextQuestion{26558, 301054};
inline constexpr TextID FinalAnswersD{26559, 301055};
inline constexpr TextID SubmitYourAnswers{26560, 301056};
inline constexpr TextID EndTheQuiz{26561, 301057};
inline constexpr TextID AcquireYourScore{26562, 301058};
inline constexpr TextID EndTheCase{26563, 301059};
inline constexpr TextID SolveTheStory{420074};
inline constexpr TextID SolveTheChapter{420075};
inline constexpr TextID TryAgain{420076};
inline constexpr TextID KeepPlayingTooltip{420077};
inline constexpr TextID ResultNotSet{420078};
inline constexpr TextID NoStoryStartingQuestion{420080};
inline constexpr TextID TheEnd{420081};

// Lists, filters and what chapters say
inline constexpr TextID MysteryCompleted{26726, 301099};
inline constexpr TextID NoRewardsDialog{26727, 301100};
inline constexpr TextID HaveConversation{26733, 301106};
inline constexpr TextID GoToLocation{26735, 301108};
inline constexpr TextID FilterBy{26737, 301110};
inline constexpr TextID SortBy{26739, 301112};
inline constexpr TextID ZoomIn{26742, 301115};
inline constexpr TextID ZoomOut{26743, 301116};
inline constexpr TextID Start{26744, 301117};
inline constexpr TextID NopeMessage5{26745, 301118};
inline constexpr TextID NopeMessage7{26748, 301121};
inline constexpr TextID NopeMessage8{26749, 301122};
inline constexpr TextID NopeMessage9{26750, 301123};
inline constexpr TextID NopeMessage10{26751, 301124};
inline constexpr TextID Newinformationaddedfor{26752, 301125};
inline constexpr TextID ThisTurnOutD{26753, 301126};
inline constexpr TextID NoEventsDiscovered{26754, 301127};

// The navigation bar, relations and the server
inline constexpr TextID Notifications{26760, 301133};
inline constexpr TextID Settings{26761, 301134};
inline constexpr TextID Clear{26763, 301136};
inline constexpr TextID Score{420082};
inline constexpr TextID PersonGrid{26821, 304039};
inline constexpr TextID GotothePersonGrid{26822, 304040};
inline constexpr TextID UnknownRelationship{26823, 304041};
inline constexpr TextID DeadLead{26824, 304042};
inline constexpr TextID VIEWED{36974, 372004};

// Pages, narration, and searching a neighbourhood
inline constexpr TextID NeighbourhoodSentence1{30039, 372053};
inline constexpr TextID SearchingNeighbourhood{30040, 372054};
inline constexpr TextID UnabletoFindAnything{30041, 372055};
inline constexpr TextID NeighbourhoodSearch{30042, 372056};

// A new sleuth, and what a story lacks
inline constexpr TextID NoIntroductions{30067, 372081};
inline constexpr TextID NoIntroductionsForYourCase{30068, 372082};
inline constexpr TextID AddIntroductionInEditor{30069, 372083};
inline constexpr TextID LoadingStartingData{30070, 372084};
inline constexpr TextID QVRNWebsite{420088};

// Details of things, notes and the journal
inline constexpr TextID PersonRelations{32158, 372088};
inline constexpr TextID Backto{32159, 372089};
inline constexpr TextID Forwardto{32160, 372090};
inline constexpr TextID NewC{32161, 372091};
inline constexpr TextID TalkToPeople{32162, 372092};
inline constexpr TextID PickUpItem{32163, 372093};
inline constexpr TextID KnownClues{32164, 372094};
inline constexpr TextID Noneatthistime{32165, 372095};
inline constexpr TextID Relationshipto{32167, 372097};
inline constexpr TextID Notepadfor{32168, 372098};
inline constexpr TextID AllNotes{32169, 372099};
inline constexpr TextID PeopleNotes{32170, 372100};
inline constexpr TextID PeopleRelationNotes{32171, 372101};
inline constexpr TextID AllEvents{32172, 372102};
inline constexpr TextID CaseJournal{32173, 372103};
inline constexpr TextID PeopleEvents{32174, 372104};
inline constexpr TextID ClueEvents{32175, 372105};
inline constexpr TextID ItemEvents{32176, 372106};
inline constexpr TextID TopicEvents{32177, 372107};
inline constexpr TextID EventEvents{32178, 372108};
inline constexpr TextID PeopleRelationEvents{32179, 372109};
inline constexpr TextID LocationEvents{32180, 372110};
inline constexpr TextID LearnedAboutTheRelationOf{32181, 372111};
inline constexpr TextID to{32182, 372112};
inline constexpr TextID LearndAbout{32183, 372113};
inline constexpr TextID Discovered{32184, 372114};
inline constexpr TextID MovedTo{32185, 372115};
inline constexpr TextID Got{32186, 372116};
inline constexpr TextID Used{32187, 372117};
inline constexpr TextID TalkedTo{32188, 372118};
inline constexpr TextID Searched{32189, 372119};
inline constexpr TextID StartedANotepadForTheRelationOf{32190, 372120};
inline constexpr TextID StartedANotepadFor{32191, 372121};
inline constexpr TextID Solved{32192, 372122};
inline constexpr TextID SEventJournal{32193, 372123};
inline constexpr TextID CombinedOtherItemsToGet{32194, 372124};
inline constexpr TextID NeighbourhoodLocations{60840, 372127};
inline constexpr TextID LocationsOfSameType{60841, 372128};

// Hints and endings
inline constexpr TextID SeeHints{420125};
inline constexpr TextID GetHint{420127};
inline constexpr TextID Ending{420128};

// On the screens of a play
inline constexpr TextID SwitchParty = newText("SwitchParty");
inline constexpr TextID FalseRelation = newText("FalseRelation");
inline constexpr TextID RelationshipWith = newText("RelationshipWith");
inline constexpr TextID NotesOfRelationship = newText("NotesOfRelationship");
inline constexpr TextID IsRelatedTo = newText("IsRelatedTo");
inline constexpr TextID And = newText("And");
inline constexpr TextID RelationUnknown = newText("RelationUnknown");
inline constexpr TextID NoDescription = newText("NoDescription");
inline constexpr TextID PersonIsMissing = newText("PersonIsMissing");
inline constexpr TextID PersonIsDead = newText("PersonIsDead");
inline constexpr TextID ItemIsMissing = newText("ItemIsMissing");
inline constexpr TextID ItemIsDestroyed = newText("ItemIsDestroyed");
inline constexpr TextID Take = newText("Take");
inline constexpr TextID HintForNote = newText("HintForNote");
inline constexpr TextID ParentNote = newText("ParentNote");
inline constexpr TextID MoreInformation = newText("MoreInformation");
inline constexpr TextID ChooseParty = newText("ChooseParty");
inline constexpr TextID ReviewAnswers = newText("ReviewAnswers");
inline constexpr TextID AreTheseFinalAnswers = newText("AreTheseFinalAnswers");
inline constexpr TextID DontKnowAnswer = newText("DontKnowAnswer");
inline constexpr TextID MissingMap = newText("MissingMap");
inline constexpr TextID MissingMapReason = newText("MissingMapReason");

} // namespace TextIDs
