// A district: an outline on one map, with the locations that lie in it.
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
    Text parentMapID; // the map with its outline
    Text colour;      // of the outline, a number; unset: white

    static inline OfPlay<Registry<Neighbourhood, Repeated::listedTwice>> neighbourhoodDict;

    // Empty when there is none.
    static Ref<Neighbourhood> getNeighbourhoodByID(const Text& id) { return neighbourhoodDict.find(id); }
    static Ref<Neighbourhood> getNeighbourhoodByInternalName(const Text& codeName) {
        return neighbourhoodDict.first(&Neighbourhood::codeName, codeName);
    }
    static Text GetNameByID(const Text& id) { return shownNameOf(getNeighbourhoodByID(id)); }
    static Text GetDescriptionByID(const Text& id) { return shownDescriptionOf(getNeighbourhoodByID(id)); }

    // A line with a link for each of its locations.
    Text locationEntityText() const;

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicFilePath; }
};
