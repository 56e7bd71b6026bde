// Chases: the sleuth crosses a course of spaces by choosing, on each, one of the ways on that it offers.
// Nothing here changes during play.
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

// A chase that scripts can start.
class ActionSequence : public Object {
public:
    Text actionID;
    Text nameID, descriptionID;
    Text internalName;
    Text courseID;
    Ref<Course> course; // empty when the story has no such course

    static inline OfPlay<Registry<ActionSequence, Repeated::listedTwice>> actionSequenceDict;
    static void addToActionSequenceDict(const Ref<ActionSequence>& sequence);

    // Empty when there is none.
    static Ref<ActionSequence> getActionSequenceById(const Text& id) { return actionSequenceDict.find(id); }
    static Ref<ActionSequence> getActionByInternalName(const Text& scriptName) {
        return actionSequenceDict.named(scriptName);
    }
    static Text getActionIDByInternalName(const Text& scriptName);
    // By its internal name, which may be the id of a text.
    static Ref<ActionSequence> getSequenceByName(const Text& name);
};

class Space : public Object {
public:
    Text spaceID;
    Text courseID;
    std::vector<Text> descriptionsArray; // ids of texts; the chase shows the first

    // Where it lies.
    unsigned mapID = 0, locationID = 0;
    unsigned spaceX = 0, spaceY = 0;

    static inline OfPlay<Registry<Space, Repeated::listedTwice>> spacesDict;
    static Ref<Space> getSpaceByID(const Text& id) { return spacesDict.find(id); }
};

// A way on from a space. Its Choice has the words, the requirements and where it leads.
class SpaceChoice : public Object {
public:
    static constexpr unsigned GIVEUP = 1, MOVE = 2, USEOBSTACLE = 3, USEITEM = 4, FIGHT = 5, TACKLE = 6,
                              EVADE = 7, WAIT = 8;

    Text spaceChoiceID;
    Text spaceID, choiceID;
    unsigned type = 0;
    Text script, dataID; // only carried along

    static inline OfPlay<Registry<SpaceChoice, Repeated::listedTwice>> spaceChoiceDict;
    static Ref<SpaceChoice> getSpaceChoiceByID(const Text& id) { return spaceChoiceDict.find(id); }
    static Ref<SpaceChoice> getSpaceChoiceByChoiceID(const Text& id) {
        return spaceChoiceDict.first(&SpaceChoice::choiceID, id);
    }
};

// A story can also tell of obstacles, and of how its people fare in a chase. No chase takes notice of them.

class ObstacleRequirement {
public:
    Text obstacleID;
    Text requirementID;
    Text Type, Value; // as a ChoiceRequirement has them
    bool isEvadeRequired = false;

    // As for a choice, but no flag meets it.
    static bool checkRequirement(const Text& requirementID, unsigned type, const Text& value,
                                 const Text& personID);
};

class Obstacle : public Object {
public:
    static constexpr unsigned OBSTACLE = 1, STATIC = 2, HIDE = 3;
    // What using or evading it takes.
    static constexpr unsigned NONE = 1, ATTRIBUTE = 2, SKILL = 3;

    Text ID;
    unsigned kind = OBSTACLE;
    bool disabled = false;
    unsigned useType = NONE, useID = 0, useValue = 0;
    unsigned evadeType = NONE, evadeID = 0, evadeValue = 0;
    Text name; // in the language of the load, as are the descriptions
    std::vector<Text> descriptions;
    unsigned percentChance = 0;
    std::vector<ObstacleRequirement> requirements;

    static inline OfPlay<Registry<Obstacle, Repeated::listedTwice>> obstacleDictionary;
};

// An obstacle on a course, and on a space, with its chance in percent. The download keeps neither.
class CourseObstacle : public Object {
public:
    Text cID, oID;
    int pChance = 0;

    static inline OfPlay<Registry<CourseObstacle, Repeated::listedTwice>>
        courseObstacleArray; // by the course's id
};
struct SpaceObstacle {
    Text sID, oID;
    int pChance = 0;
};

class ActionPerson : public Object {
public:
    Ref<Person> person;
    unsigned courage = 0, aggression = 0, brawn = 0, body = 0, quickness = 0, intelligence = 0, luck = 0;

    static inline OfPlay<Registry<ActionPerson>> actionPeople; // by the person's id
    static Ref<ActionPerson> getAPFromID(const Text& personID) { return actionPeople.find(personID); }
};
