// Reads the chases of a story. In a chase, the sleuth moves from space to space on a course.
#include "case/load/sections.h"
#include "case/talk/chase.h"
#include "core/columns.h"
#include "text/language_translated_text.h"

namespace {

// Looks up the words while reading, so the field holds the text itself and not its id. The story's
// texts must already be loaded at this point.
void asWords(const Json& textID, Text& field) { field = LanguageTranslatedText::getTextByID(textID.text()); }
// Reads a text as true unless it is empty, so even "0" is true. Reads a number as true unless it is 0.
void isGiven(const Json& value, bool& field) {
    // The absolute value makes negative numbers count as true: -1 becomes 1, which is greater than
    // 0. NaN gives false, because every such comparison with NaN is false.
    field = value.isText() ? !value.text().empty() : std::abs(value.number()) > 0;
}

// The column "personID" is left out on purpose of this table, as `readActionPeople` turns it into
// a reference to the person.
constexpr Column<ActionPerson> actionPersonColumns[] = {
    {"courage", &ActionPerson::courage},     {"aggression", &ActionPerson::aggression},
    {"brawn", &ActionPerson::brawn},         {"body", &ActionPerson::body},
    {"quickness", &ActionPerson::quickness}, {"intelligence", &ActionPerson::intelligence},
    {"luck", &ActionPerson::luck},
};

constexpr Column<Obstacle> obstacleColumns[] = {
    {"obstacleID", &Obstacle::ID},
    {"nameID", &Obstacle::name, asWords},
    {"percentChance", &Obstacle::percentChance},
};
// `obstacleID` is read here as a field, and `readObstacleRequirements` also uses the same column
// to find the obstacle.
constexpr Column<ObstacleRequirement> requirementColumns[] = {
    {"obstacleID", &ObstacleRequirement::obstacleID},
    {"requirementID", &ObstacleRequirement::requirementID},
    {"type", &ObstacleRequirement::Type},
    {"value", &ObstacleRequirement::Value},
    {"isEvadeRequired", &ObstacleRequirement::isEvadeRequired, isGiven},
};

constexpr Column<SpaceChoice> spaceChoiceColumns[] = {
    {"spaceID", &SpaceChoice::spaceID},   {"spaceChoiceID", &SpaceChoice::spaceChoiceID},
    {"choiceID", &SpaceChoice::choiceID}, {"type", &SpaceChoice::type},
    {"script", &SpaceChoice::script},     {"DataID", &SpaceChoice::dataID},
};

constexpr Column<Space> spaceColumns[] = {
    {"spaceID", &Space::spaceID}, {"courseID", &Space::courseID}, {"locationID", &Space::locationID},
    {"mapdID", &Space::mapID},    {"x", &Space::spaceX},          {"y", &Space::spaceY},
};

constexpr Column<Course> courseColumns[] = {
    {"courseID", &Course::courseID},
    {"nameID", &Course::nameID},
    {"descriptionID", &Course::descriptionID},
    {"startingSpaceID", &Course::startingSpaceID},
};

constexpr Column<ActionSequence> sequenceColumns[] = {
    {"actionID", &ActionSequence::actionID},
    {"courseID", &ActionSequence::courseID},
    {"nameID", &ActionSequence::nameID},
    {"descriptionID", &ActionSequence::descriptionID},
    {"internalName", &ActionSequence::internalName},
};

} // namespace

// Needs the people of the story, so `readPeople` must run first.
void sections::readActionPeople(const Json& rows) {
    ActionPerson::actionPeople.clear();
    for (const Json& row : rows) {
        auto record = recordOf(row, actionPersonColumns);
        record->person = Person::GetPersonbyPersonID(row["personID"].text());
        // Leaves out a row if the story has no such person. Each record in the collection thus has
        // a person, and code that uses it needn't check.
        if (record->person) ActionPerson::actionPeople.add(record->person->personID, record);
    }
}

void sections::readObstacles(const Json& rows) {
    Obstacle::obstacleDictionary.clear();
    for (const Json& row : rows) {
        auto obstacle = recordOf(row, obstacleColumns);
        // An obstacle keeps a list of descriptions, and the row supplies its first entry, already
        // as words.
        asWords(row["descriptionID"], obstacle->descriptions.emplace_back());
        // Without an id, no requirement could refer to the obstacle, so it is left out.
        if (obstacle->ID.isSet()) Obstacle::obstacleDictionary.add(obstacle->ID, obstacle);
    }
}

// Requirements are stored inside their obstacles, so `readObstacles` must run first. Nothing is
// emptied here: reading the same rows twice without new obstacles would store each requirement
// twice. Rows for an unknown obstacle are skipped.
void sections::readObstacleRequirements(const Json& rows) {
    for (const Json& row : rows)
        if (auto obstacle = Obstacle::obstacleDictionary.find(row["obstacleID"].text()))
            readRow(row, obstacle->requirements.emplace_back(), requirementColumns);
}

// The key is the id of the choice, because one space can offer several choices.
void sections::readSpaceChoices(const Json& rows) {
    fill(SpaceChoice::spaceChoiceDict, rows, spaceChoiceColumns, &SpaceChoice::spaceChoiceID);
}

void sections::readSpaces(const Json& rows) {
    Space::spacesDict.clear();
    for (const Json& row : rows) {
        auto space = recordOf(row, spaceColumns);
        // A space can have several descriptions, in a list inside its row. Only their ids are
        // kept, in the order of the list.
        for (const Json& entry : row["descArray"])
            space->descriptionsArray.push_back(entry["descriptionID"].text());
        if (space->spaceID.isSet()) Space::spacesDict.add(space->spaceID, space);
    }
}

// Must run before `readActionSequences`, which looks up these courses.
void sections::readCourses(const Json& rows) {
    fill(Course::coursesDict, rows, courseColumns, &Course::courseID);
}

void sections::readActionSequences(const Json& rows) {
    ActionSequence::actionSequenceDict.clear();
    for (const auto& sequence : recordsOf(rows, sequenceColumns, &ActionSequence::actionID)) {
        // Stores the course itself next to its id. The lookup works only if the courses of this
        // story have been read before.
        sequence->course = Course::getCourseByID(sequence->courseID);
        ActionSequence::addToActionSequenceDict(sequence);
    }
}
