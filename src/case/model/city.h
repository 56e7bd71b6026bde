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
    bool isBlankCity = false; // stories with a `customSettingName` show that instead of this city's name

    static inline OfSession<Registry<City>> CityDictionary;
};
