// A neighbourhood: a part of a map with an outline, and the locations in it.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Neighbourhood : public EntityWithLooks {
public:
    Text neighbourhoodID;
    Text nameID, descriptionID;
    Text codeName;
    Text graphicFilePath;
    Text parentMapID; // id of the map on which the neighbourhood lies
    Text colour;      // colour on the map, as a number; white if unset

    static inline OfPlay<Registry<Neighbourhood, Repeated::listedTwice>> neighbourhoodDict;

    // These functions return an empty reference or text if the story has no such neighbourhood.
    static Ref<Neighbourhood> getNeighbourhoodByID(const Text& id) { return neighbourhoodDict.find(id); }
    static Ref<Neighbourhood> getNeighbourhoodByInternalName(const Text& codeName) {
        return neighbourhoodDict.first(&Neighbourhood::codeName, codeName);
    }
    static Text GetNameByID(const Text& id) { return shownNameOf(getNeighbourhoodByID(id)); }
    static Text GetDescriptionByID(const Text& id) { return shownDescriptionOf(getNeighbourhoodByID(id)); }

    // Returns a list of links to the locations in this neighbourhood, without those that the play hides.
    Text locationEntityText() const;

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicFilePath; }
};
