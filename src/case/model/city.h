// Where stories are set. A city belongs to a time period.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class City : public Object {
public:
    Text cityID;
    Text nameID, descriptionID;
    Text graphic;
    Text TimePeriodID;
    bool isBlankCity = false; // a story set there shows its own `customSettingName`

    static inline OfSession<Registry<City>> CityDictionary;
};
