// A few entities for tests that need no whole story, such as people, an item and a location. The first of
// each kind has the id 1. But the topic has the id 2, because topics and items share their records. When this
// object is destroyed, the records are removed.
#pragma once

#include "case/model/case_entity_looks.h"
#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/state/relation_instances.h"
#include "text/language_translated_text.h"

// Names and descriptions are written directly into the fields for the ids of texts. This works because the
// game shows an id as it is if it doesn't begin with a number.
class FewEntities {
public:
    static constexpr auto NO_PICTURE = "/assets/system/none.png",
                          PORTRAIT = "/assets/portraits/portrait03.png";

    FewEntities() {
        person = add(Person::personDict, "1", "Ada Finch", "Keeps the inn, and an eye on all who come.");
        person->graphicFilePath = PORTRAIT;
        add(Person::personDict, "2", "Tom Reed", "")->graphicFilePath = NO_PICTURE;
        add(Item::itemsDictionary, "1", "Brass key", "Still warm.")->graphicFilePath = NO_PICTURE;
        topic = add(Item::itemsDictionary, "2", "The storm", "Nobody slept.");
        topic->graphicFilePath = NO_PICTURE;
        add(CaseEvents::TheCurrentEventsDict, "1", "The lamp in the tower goes out for an hour",
            "Seen from the quay.");
        add(DoorData::doorDictionary, "1", "Cellar door", "DEFAULT: New Door Description")->graphicFilePath =
            "/assets/system/doorSilhouette.png";

        auto location = make<Location>();
        location->locationNameID = "The Drowned Bell and Anchor Public House by the Quay";
        location->textDescription = "An inn.";
        Location::locationDictionary.add("1", location);
        clue->id = "Wet boots";
        clue->descriptionID = clue->textDescription = clue->textEntityDescription =
            "They stood by the stove.";
        Clue::clueDictionary.add("1", clue);
        relation->personRelationID = knowledge->peopleRelationID = "1";
        knowledge->sourceKnown = knowledge->targetKnown = knowledge->relationKnown = true;
        RelationInstances::setInstanceRelations(knowledge);
        relation->sourcePersonID = "1";
        relation->targetPersonID = "2";
        relation->sourcetextID = "Aunt";
        relation->targettextID = "Nephew";
        relation->descriptionID = "She raised him.";
        CaseRelations::PeopleRelationsDict.add("1", relation);
        auto note = make<Note>();
        note->nameID = "Find the key";
        Note::noteDictionary.add("1", note);
    }
    ~FewEntities() { endLife(Life::play); }

    Ref<Person> person;
    Ref<Item> topic;
    Ref<Clue> clue = make<Clue>();
    Ref<CaseRelations> relation = make<CaseRelations>();
    Ref<RelationInstances> knowledge = make<RelationInstances>();

private:
    template <class T, Repeated repeated>
    static Ref<T> add(Registry<T, repeated>& registry, const Text& id, const Text& name,
                      const Text& description) {
        auto entity = make<T>();
        entity->nameID = name;
        entity->descriptionID = entity->textDescription = entity->textEntityDescription = description;
        registry.add(id, entity);
        return entity;
    }
};
