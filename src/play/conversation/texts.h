// The interface texts of conversations, and of the screens about people. text/text_ids.h explains how to add
// a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// Enter both numbers of a constant as a pair, because neither can be computed from the other: they
// differ by 274496 here, but by 274495 for UnknownLocation and by 277218 for PersonGrid. Being
// inline, the constants can be included in many source files without clashing definitions.
inline constexpr TextID Topics{26409, 300905};
inline constexpr TextID Items{26410, 300906};

inline constexpr TextID UnknownLocation{26434, 300929};
inline constexpr TextID Rapport{26435, 300930};
inline constexpr TextID ChooseToTalk{26440, 300935};
inline constexpr TextID TypeOfTalk{26441, 300936};
inline constexpr TextID Show{26443, 300938};
inline constexpr TextID Sort{26448, 300944};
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

inline constexpr TextID TalkToPerson{26512, 301008};

inline constexpr TextID PersonInformation{26538, 301034};
inline constexpr TextID NoPeopleToTalkDialog{26542, 301038};
// This constant and the next two are built from a single number instead of a pair.
inline constexpr TextID SelectPersonFirst{420067};
inline constexpr TextID TalkToPersonFailed{420069};
inline constexpr TextID DoubleClickToTalk{420073};

// The title above the grid of known people, which RelationWheel::personGrid() prints.
inline constexpr TextID PersonGrid{26821, 304039};
inline constexpr TextID GotothePersonGrid{26822, 304040};
inline constexpr TextID UnknownRelationship{26823, 304041};
inline constexpr TextID DeadLead{26824, 304042};
inline constexpr TextID VIEWED{36974, 372004};

// The last three constants have no numbers. Each is made from a string that repeats the constant's
// own name, so keep the two the same when renaming one. As the constants are constexpr, newText()
// has to run at compile time.
inline constexpr TextID SwitchParty = newText("SwitchParty");
inline constexpr TextID FalseRelation = newText("FalseRelation");
// TalkRules::labelOf() hands this text to EntityKinds::peopleOfRelation() to label a topic that is
// a relation.
inline constexpr TextID RelationshipWith = newText("RelationshipWith");

} // namespace TextIDs
