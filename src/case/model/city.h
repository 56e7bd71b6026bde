// A city in which stories are set. Each city belongs to a time period.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class City : public Object {
public:
    Text cityID;
    Text nameID, descriptionID;
    Text graphic;
    Text TimePeriodID;
    // If true, a story in this city can show a name of its own (`customSettingName`) instead of the city's.
    bool isBlankCity = false;

    static inline OfSession<Registry<City>> CityDictionary;
};
