/*
 * Turns a pair of kind and id into a name or an entity, and writes links to entities into texts.
 * The table `kinds` drives the lookups: `kindOf` picks the row, and the public functions read the
 * kind's name or call its finder. Notes are the exception, because they have a name but no finder.
 * `linked` uses only the markup function and doesn't check whether the entities exist.
 */
#include "case/model/text_entity.h"

#include "case/model/case_events.h"
#include "case/model/clue.h"
#include "case/model/item.h"
#include "case/model/map/door_data.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/map_data.h"
#include "case/model/map/neighbourhood.h"
#include "case/model/map/room_hover.h"
#include "case/model/note.h"
#include "case/model/person.h"
#include "case/model/texts.h"
#include "case/model/upper_layers.h"
#include "text/common_texts.h"

#include <algorithm>
#include <ranges>

namespace {

struct Kind {
    int kind;
    const char* name;
    TextID displayName;
    // The function that finds an entity of this kind by its id. Null for kinds whose class isn't derived
    // from `EntityWithLooks`, for example notes.
    Ref<EntityWithLooks> (*find)(const Text& id) = nullptr;
};

// Makes a plain function for each registry, so that the table can store it as a pointer, and
// converts the result to the common base class.
template <auto& registry> Ref<EntityWithLooks> findIn(const Text& id) { return registry.find(id); }

// Items and topics share one registry, so their finders accept each other's ids; only the name of
// the kind differs.
constexpr Kind kinds[] = {
    // Kinds of things that are missing in this table are called "Unknown".
    {TextEntity::PERSON, "Person", TextIDs::Person, findIn<Person::personDict>},
    {TextEntity::LOCATION, "Location", TextIDs::Location, findIn<Location::locationDictionary>},
    {TextEntity::ITEM, "Item", TextIDs::Item, findIn<Item::itemsDictionary>},
    {TextEntity::TOPIC, "Topic", TextIDs::Topic, findIn<Item::itemsDictionary>},
    {TextEntity::EVENT, "Event", TextIDs::Event, findIn<CaseEvents::TheCurrentEventsDict>},
    {TextEntity::CLUE, "Clue", TextIDs::Clue, findIn<Clue::clueDictionary>},
    {TextEntity::PERSONRELATION, "Relation", TextIDs::Relation},
    {TextEntity::ROOMDOOR, "Door", TextIDs::Door, findIn<DoorData::doorDictionary>},
    {TextEntity::ROOMHOVER, "Hover", TextIDs::Hover, findIn<RoomHover::roomHoverDict>},
    {TextEntity::QUESTION, "Question", TextIDs::Question},
    {TextEntity::NEIGHBOURHOOD, "Neighbourhood", TextIDs::Neighbourhood,
     findIn<Neighbourhood::neighbourhoodDict>},
    {TextEntity::CHAPTER, "Chapter", TextIDs::Chapter},
    {TextEntity::STORY, "Case", TextIDs::Story},
    {TextEntity::MAP, "Map", TextIDs::Map, findIn<MapData::mapDictionary>},
    {TextEntity::NOTES, "Note", TextIDs::Note},
    {TextEntity::LOCATIONTYPE, "LocationType", TextIDs::LocationType_Colon,
     findIn<LocationTypes::locationTypesDictionary>},
    {TextEntity::AVATAR, "Avatar", TextIDs::Avatar, UpperLayers::sleuth},
};

// The reference stays valid after the call, because both the table and `unknown` are static.
const Kind& kindOf(unsigned kind) {
    static constexpr Kind unknown{TextEntity::NONE, "Unknown", TextIDs::Unknown};
    auto known = std::find_if(std::begin(kinds), std::end(kinds),
                              [&](const Kind& k) { return unsigned(k.kind) == kind; });
    return known == std::end(kinds) ? unknown : *known;
}

} // namespace

// The id "12", the kind 3 and the label "Ann" give "<12,3>Ann</>".
Text TextEntity::returnFormattedEntityName(const Text& id, unsigned kind, const Text& label) {
    return "<" + id + "," + textOf(kind) + ">" + label + "</>";
}

Text TextEntity::linked(const Text& text, std::vector<TextEntity>& spans) {
    std::ranges::stable_sort(spans, {},
                             [](const TextEntity& span) { return std::pair(span.start, span.end); });
    // Spans count in units of the text, not in bytes, so `byteAt` converts each position before
    // the string is cut.
    const size_t length = unitLength(text);
    std::string marked = text.str();
    // Begin with the last link, because each inserted link moves the text behind it.
    for (const TextEntity& span : std::views::reverse(spans)) {
        // Positions past the end of the text are cut back to its length, and an end before the
        // start gives an empty label. In "See Ann now", a span from 4 to 7 gives `from` 4 and a
        // label of 7 - 4 = 3 units, "Ann".
        const size_t start = std::min<size_t>(span.start, length), from = byteAt(marked, start);
        const std::string_view rest = std::string_view(marked).substr(from);
        const std::string_view label =
            rest.substr(0, byteAt(rest, std::clamp<size_t>(span.end, start, length) - start));
        // `label` points into `marked`, so the link must be built completely before `replace`
        // changes the string, as it is here.
        marked.replace(from, label.size(), returnFormattedEntityName(span.id, span.type, label).str());
    }
    return marked;
}

Text TextEntity::getEntityTypeName_NOTLOCALIZED(unsigned kind) { return kindOf(kind).name; }

Text TextEntity::getEntityTypeName_LOCALIZED(unsigned kind) {
    return TextIDs::getText(kindOf(kind).displayName);
}

Ref<EntityWithLooks> TextEntity::getEntity(unsigned kind, const Text& id) {
    auto find = kindOf(kind).find;
    // Kinds without a finder, and unknown kinds, give an empty reference.
    return find ? find(id) : Ref<EntityWithLooks>();
}

Text TextEntity::getEntityName(unsigned kind, const Text& id) {
    // Notes need their own step because `getEntity` finds nothing for them. An unknown note goes
    // on to the lines below and ends as an empty text.
    if (auto note = Note::getNoteById(id); note && kind == NOTES) return note->name();
    auto entity = getEntity(kind, id);
    if (!entity) return "";
    // Only a person is named by `shownName()`; other kinds give their `name()`.
    return kind == PERSON ? entity->shownName() : entity->name();
}
