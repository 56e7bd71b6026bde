// Reads the things that a sleuth finds out about: events, people and their relations, items, clues. Also
// reads the looks: other appearances that the things of a story can have.
#include "case/load/link_spans.h"
#include "case/load/sections.h"
#include "case/model/case_entity_looks.h"
#include "case/model/case_events.h"
#include "case/model/case_relations.h"
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/person.h"

#include <cmath>

namespace {

// An event has two spans of time: the exact one from `eventTime` to `endTime`, and a vague one.
// All four values go through `asStoryTime`, so they can be compared with each other.
constexpr Column<CaseEvents> eventColumns[] = {
    {"eventID", &CaseEvents::eventId},
    {"nameID", &CaseEvents::nameID},
    {"descriptionID", &CaseEvents::descriptionID},
    {"attribution", &CaseEvents::attribution, keepsOnNull},
    {"attributionurl", &CaseEvents::attributionURL, keepsOnNull},
    {"graphicName", &CaseEvents::graphicName},
    {"eventTime", &CaseEvents::eventTime, asStoryTime},
    {"endTime", &CaseEvents::endTime, asStoryTime},
    {"vagueStart", &CaseEvents::vagueEventTime, asStoryTime},
    {"vagueEnd", &CaseEvents::vagueEndTime, asStoryTime},
    {"redHerring", &CaseEvents::redHerring},
    {"internalText", &CaseEvents::eventInternalName},
};

constexpr Column<Person> personColumns[] = {
    {"personID", &Person::personID},
    {"nameID", &Person::nameID},
    {"descriptionID", &Person::descriptionID},
    {"internalName", &Person::InternalName},
    {"attribution", &Person::attribution, keepsOnNull},
    {"attributionurl", &Person::attributionURL, keepsOnNull},
    {"graphicFilePath", &Person::graphicFilePath},
};

// A relation joins two people and has a text for each side, so both ends can describe it in their
// own words.
constexpr Column<CaseRelations> relationColumns[] = {
    {"personRelationID", &CaseRelations::personRelationID},
    {"sourcePersonID", &CaseRelations::sourcePersonID},
    {"targetPersonID", &CaseRelations::targetPersonID},
    {"sourceTextID", &CaseRelations::sourcetextID},
    {"targetTextID", &CaseRelations::targettextID},
    {"scriptCode", &CaseRelations::ScriptCode},
    {"redHerring", &CaseRelations::redHerring},
    {"descriptionID", &CaseRelations::descriptionID},
};

constexpr Column<Item> itemColumns[] = {
    {"itemID", &Item::itemID},
    {"nameID", &Item::nameID},
    {"internalName", &Item::itemInternalName},
    {"descriptionID", &Item::descriptionID},
    {"topicFlag", &Item::topicFlag},
    {"isquantity", &Item::isQuantity},
    {"quantityflagid", &Item::quantityFlagID},
    {"weight", &Item::weight},
    {"attribution", &Item::attribution, keepsOnNull},
    {"attributionurl", &Item::attributionURL, keepsOnNull},
    {"graphicFile", &Item::graphicFilePath},
};

// A clue has no id of its own: the id of the text with its name serves as the key. `readClues`
// therefore also finds the links of a clue by "clueNameTextID".
constexpr Column<Clue> clueColumns[] = {
    {"clueNameTextID", &Clue::id},         {"clueTextID", &Clue::descriptionID},
    {"alwaysshow", &Clue::alwaysShow},     {"nonotebook", &Clue::noNoteBook},
    {"internalName", &Clue::internalName},
};

constexpr Column<CaseEntityLooks> lookColumns[] = {
    {"caseEntityLookID", &CaseEntityLooks::CaseEntityLookID},
    {"entityID", &CaseEntityLooks::EntityID},
    {"entityType", &CaseEntityLooks::EntityType},
    {"emotionID", &CaseEntityLooks::EmotionID},
    {"nameID", &CaseEntityLooks::NameID},
    {"useDefaultName", &CaseEntityLooks::UseDefaultName},
    {"descriptionID", &CaseEntityLooks::DescriptionID},
    {"useDefaultDescription", &CaseEntityLooks::UseDefaultDescription},
    {"scriptCode", &CaseEntityLooks::ScriptCode},
    {"serverGraphicLocation", &CaseEntityLooks::ServerGraphicLocation},
    {"startingLook", &CaseEntityLooks::StartingLook},
};

} // namespace

// The section has two lists, the events and the links in their descriptions. `linkedRecordsOf`
// joins them, so each event already has its finished description when it is added.
void sections::readEvents(const Json& section) {
    CaseEvents::TheCurrentEventsDict.clear();
    // Created once, before the records are read, so that all events share the grouped links.
    const LinkSpans spans(section["eventTextEntityArray"], "eventID");
    for (const auto& event : linkedRecordsOf(section["eventsArray"], eventColumns, &CaseEvents::eventId,
                                             spans, &CaseEvents::descriptionID))
        CaseEvents::setCurrentEvents(event);
}

// Works like `readEvents`. Other sections look people up by id, for example `readActionPeople`, so
// the people have to be there before these.
void sections::readPeople(const Json& section) {
    Person::personDict.clear();
    const LinkSpans spans(section["PeopleTextEntityArray"], "personID");
    for (const auto& person : linkedRecordsOf(section["PeopleArray"], personColumns, &Person::personID, spans,
                                              &Person::descriptionID))
        Person::AddToPersonCollections(person);
}

// No list of links comes with the relations, so plain `recordsOf` is enough.
void sections::readRelations(const Json& rows) {
    CaseRelations::PeopleRelationsDict.clear();
    for (const auto& relation : recordsOf(rows, relationColumns, &CaseRelations::personRelationID))
        CaseRelations::setCaseRelations(relation);
}

void sections::readItems(const Json& section) {
    Item::itemsDictionary.clear();
    // The links name their item in the column "itemTopicID", while the items themselves have the
    // same id in "itemID".
    const LinkSpans spans(section["itemTextEntityArray"], "itemTopicID");
    for (const auto& item :
         linkedRecordsOf(section["itemArray"], itemColumns, &Item::itemID, spans, &Item::descriptionID)) {
        // A single NaN would spread: any sum of weights that includes it is NaN, and comparing
        // such a sum with a limit is always false. With 0, the item just adds nothing.
        if (std::isnan(item->weight)) item->weight = 0; // the server has sent no weight
        Item::AddItemToCollections(item);
    }
}

// Works like `readEvents`, with the id of the clue's name as the owner of the links.
void sections::readClues(const Json& section) {
    Clue::clueDictionary.clear();
    const LinkSpans spans(section["clueTextEntityArray"], "clueNameTextID");
    for (const auto& clue :
         linkedRecordsOf(section["clueArray"], clueColumns, &Clue::id, spans, &Clue::descriptionID))
        Clue::addClueToCollection(clue);
}

// Reads the looks and their descriptions, which can contain links. The server sends these links in a list of
// their own. Each link there has the id of the description that contains it (`lookDescriptionID`), and not
// the id of a look.
void sections::readLooks(const Json& section) {
    CaseEntityLooks::CaseEntityLooksDictionary.clear();
    const LinkSpans spans(section["LookTextEntityArray"], "lookDescriptionID");
    // `linkedRecordsOf` doesn't fit here, because it searches for links by the id of the record.
    // The loop below passes the id of the description instead.
    for (const auto& look :
         recordsOf(section["CaseEntityLooks"], lookColumns, &CaseEntityLooks::CaseEntityLookID)) {
        look->loadLookBitmapData();
        // The description is both the owner of the links and the text that contains them. If two
        // looks share the description "40", both get all links with the `lookDescriptionID` "40".
        spans.link(*look, look->DescriptionID, look->DescriptionID);
        // The look is added last, with its bitmap data and its description already prepared.
        CaseEntityLooks::addCaseEntityLookToDictionary(look);
    }
}
