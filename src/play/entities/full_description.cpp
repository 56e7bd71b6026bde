/*
 * Builds the text in layers around the author's description. The class of the record that
 * getEntity returns decides what is added: a location gets lines in front, a neighbourhood or a
 * type gets a list behind. The known clues, where they are wanted, come last.
 */
#include "play/entities/full_description.h"

#include "case/model/clue.h"
#include "case/model/map/location.h"
#include "case/model/map/location_types.h"
#include "case/model/map/neighbourhood.h"
#include "case/state/entity_unlock.h"
#include "play/entities/texts.h"
#include "text/common_texts.h"

namespace {

Text aboutLocation(const Location& location) {
    Text lines = "";
    if (auto district = Neighbourhood::getNeighbourhoodByID(location.cityNeighbourhoodID))
        lines += TextIDs::getText(TextIDs::Neighbourhood) + " " +
                 TextEntity::returnFormattedEntityName(district->neighbourhoodID, TextEntity::NEIGHBOURHOOD,
                                                       district->name()) +
                 "\n";
    if (LocationAssignedTypes::areTypesForLocation(location.locationID))
        lines += TextIDs::getText(TextIDs::LocationType_Colon) + " " +
                 LocationAssignedTypes::getTypeEntityTextForLocation(location.locationID) + "\n";
    // Each line brings its own line break, so one more leaves a blank line before the description.
    // An empty result stays empty, and the description then starts at the top.
    return lines.empty() ? lines : lines + "\n";
}

Text locationList(const TextID& heading, const Text& links) {
    return TextIDs::getText(heading) + "\n" + links + "\n\n";
}

Text knownClues(int kind, const Text& id) {
    const auto subject = Clue::getSubjectByID(kind, id);
    // Without clues about the entity, even the heading is left out. If there are some but the
    // player knows none, the heading stays, with a remark.
    if (subject.empty()) return "";
    Text lines;
    for (const auto& clue : subject)
        if (isKnown(TextEntity::CLUE, clue->id))
            lines += "\n - " +
                     TextEntity::returnFormattedEntityName(clue->id, TextEntity::CLUE, clue->shownName());
    if (lines.empty()) lines = "\n" + TextIDs::getText(TextIDs::Noneatthistime) + ".";
    return "\n\n\n" + TextIDs::getText(TextIDs::KnownClues) + ":\n" + lines;
}

} // namespace

Text fullDescription(int kind, const Text& id, const Text& description, DescribedIn place) {
    const auto entity = TextEntity::getEntity(kind, id);
    if (!entity) return description;
    const bool isCard = place == DescribedIn::card;
    Text text = description;
    if (auto location = as<Location>(entity)) text = aboutLocation(*location) + text;
    if (auto district = as<Neighbourhood>(entity))
        text += "\n\n" + locationList(TextIDs::NeighbourhoodLocations, district->locationEntityText());
    if (auto type = as<LocationTypes>(entity))
        text +=
            (isCard ? "\n\n" : "") + locationList(TextIDs::LocationsOfSameType, type->locationEntityText());
    // Compares kinds by number, so the number of a new kind decides whether its cards list clues.
    return isCard && kind > TextEntity::EVENT ? text : text + knownClues(kind, id);
}
