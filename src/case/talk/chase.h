// The chases of a story. In a chase, the played sleuth moves from space to space on a course, and on each
// space the player chooses how to go on. The game never changes a chase.
#pragma once

#include "case/model/person.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Course : public Object {
public:
    Text courseID;
    Text nameID, descriptionID;
    Text startingSpaceID;

    static inline OfPlay<Registry<Course, Repeated::listedTwice>> coursesDict;
    static Ref<Course> getCourseByID(const Text& id) { return coursesDict.find(id); }
};

// A chase that scripts can start. The sleuth moves from space to space on the chase's course, as on the
// squares of a board game.
class ActionSequence : public Object {
public:
    Text actionID;
    Text nameID, descriptionID;
    Text internalName; // the chase's name, such as "Roof chase", or the id of a text with the name
    Text courseID;
    Ref<Course> course; // empty if the story has no course `courseID`

    static inline OfPlay<Registry<ActionSequence, Repeated::listedTwice>> actionSequenceDict;
    static void addToActionSequenceDict(const Ref<ActionSequence>& sequence);

    // Find a chase by its id or by its name in scripts. Empty if there is none. `getActionIDByInternalName`
    // returns only the id of the chase.
    static Ref<ActionSequence> getActionSequenceById(const Text& id) { return actionSequenceDict.find(id); }
    static Ref<ActionSequence> getActionByInternalName(const Text& scriptName) {
        return actionSequenceDict.named(scriptName);
    }
    static Text getActionIDByInternalName(const Text& scriptName);
    // Returns the chase with this name, such as "Roof chase". Empty if there is none. Only tests call this
    // function.
    static Ref<ActionSequence> getSequenceByName(const Text& name);
};

class Space : public Object {
public:
    Text spaceID;
    Text courseID;
    std::vector<Text> descriptionsArray; // ids of texts; a chase shows only the first

    // The game doesn't use these fields.
    unsigned mapID = 0, locationID = 0;
    unsigned spaceX = 0, spaceY = 0;

    static inline OfPlay<Registry<Space, Repeated::listedTwice>> spacesDict;
    static Ref<Space> getSpaceByID(const Text& id) { return spacesDict.find(id); }
};

// One of the player's options at a space of a chase. A space is a place on the chase's course, like a square
// in a board game. The Choice `choiceID` has the option's text and its requirements. If the option's `type`
// is MOVE, the Choice also has the next space.
class SpaceChoice : public Object {
public:
    static constexpr unsigned GIVEUP = 1, MOVE = 2, USEOBSTACLE = 3, USEITEM = 4, FIGHT = 5, TACKLE = 6,
                              EVADE = 7, WAIT = 8;

    Text spaceChoiceID;
    Text spaceID, choiceID;
    unsigned type = 0;
    Text script, dataID; // read, but never used

    static inline OfPlay<Registry<SpaceChoice, Repeated::listedTwice>> spaceChoiceDict;
    static Ref<SpaceChoice> getSpaceChoiceByID(const Text& id) { return spaceChoiceDict.find(id); }
    static Ref<SpaceChoice> getSpaceChoiceByChoiceID(const Text& id) {
        return spaceChoiceDict.first(&SpaceChoice::choiceID, id);
    }
};

// The classes below are for obstacles, and for how brave, strong or quick the people in a chase are. No chase
// uses them.

class ObstacleRequirement {
public:
    Text obstacleID;
    Text requirementID;
    Text Type, Value; // what is required, as in ChoiceRequirement
    bool isEvadeRequired = false;

    // Works like ChoiceRequirement::checkRequirement, but obstacles can't require a flag: for the type FLAG,
    // this function always returns false.
    static bool checkRequirement(const Text& requirementID, unsigned type, const Text& value,
                                 const Text& personID);
};

class Obstacle : public Object {
public:
    static constexpr unsigned OBSTACLE = 1, STATIC = 2, HIDE = 3;
    // What the sleuth needs to use the obstacle, or to evade it.
    static constexpr unsigned NONE = 1, ATTRIBUTE = 2, SKILL = 3;

    Text ID;
    unsigned kind = OBSTACLE;
    bool disabled = false;
    unsigned useType = NONE, useID = 0, useValue = 0;
    unsigned evadeType = NONE, evadeID = 0, evadeValue = 0;
    Text name; // text of the name, in the language in which the story was loaded
    std::vector<Text> descriptions;
    unsigned percentChance = 0;
    std::vector<ObstacleRequirement> requirements;

    static inline OfPlay<Registry<Obstacle, Repeated::listedTwice>> obstacleDictionary;
};

// The game doesn't use the classes CourseObstacle and SpaceObstacle, because it skips the part of a story
// that says where in a chase the obstacles are. A chase is like a board game: its course is the board, and
// the spaces are the squares. An obstacle can belong to the whole course or to one space.
class CourseObstacle : public Object {
public:
    Text cID, oID;   // ids of the course and the obstacle
    int pChance = 0; // in percent

    static inline OfPlay<Registry<CourseObstacle, Repeated::listedTwice>>
        courseObstacleArray; // the key is the course's id
};
struct SpaceObstacle {
    Text sID, oID;   // ids of the space and the obstacle
    int pChance = 0; // in percent
};

class ActionPerson : public Object {
public:
    Ref<Person> person;
    unsigned courage = 0, aggression = 0, brawn = 0, body = 0, quickness = 0, intelligence = 0, luck = 0;

    static inline OfPlay<Registry<ActionPerson>> actionPeople;
    static Ref<ActionPerson> getAPFromID(const Text& personID) { return actionPeople.find(personID); }
};
