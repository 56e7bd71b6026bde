// These functions read the sections of the document that the server sends for a story. They are grouped by
// the file that defines them.
//
// Each function replaces the records from the last download, unless the comment at its definition says
// something else. A section usually counts as empty if it is missing, or if the document has a text or null
// in its place.
#pragma once

#include "core/json.h"

namespace sections {

// Defined in talk_sections.cpp:
void readVoicedTexts(const Json& rows);
void readGameTexts(const Json& rows);
void readSmallTalks(const Json& section);
void readSmallTalkResponses(const Json& rows);
void readSmallTalkUnlocks(const Json& rows);
void readTopicTalks(const Json& section);
void readTopicTalkResponses(const Json& rows);
void readTopicTalkUnlocks(const Json& rows);
void readChoices(const Json& rows);
void readChoiceResults(const Json& rows);
void readChoiceRequirements(const Json& rows);
void readEmotions(const Json& rows);

// Defined in map_sections.cpp:
void readMaps(const Json& rows);
void readNeighbourhoods(const Json& section);
void readLocations(const Json& section);
void readRoomRegions(const Json& rows);
void readRoomHovers(const Json& section);
void readRoomDoors(const Json& section);
void readLocationTypes(const Json& section);

// Defined in entity_sections.cpp:
void readEvents(const Json& section);
void readPeople(const Json& section);
void readRelations(const Json& rows);
void readItems(const Json& section);
void readClues(const Json& section);
void readLooks(const Json& section);

// Defined in plot_sections.cpp:
void readSolves(const Json& section);
void readChapters(const Json& section);
void readChapterEntities(const Json& rows);
void readStoryNotes(const Json& section);
void readHints(const Json& section);
void readIntroductions(const Json& section);
void readIntroductionEntities(const Json& rows);
void readCaseResults(const Json& section);
void readScripts(const Json& rows);
void readHelp(const Json& rows);

// Defined in chase_sections.cpp:
void readActionPeople(const Json& rows);
void readObstacles(const Json& rows);
void readObstacleRequirements(const Json& rows);
void readSpaceChoices(const Json& rows);
void readSpaces(const Json& rows);
void readCourses(const Json& rows);
void readActionSequences(const Json& rows);

} // namespace sections
