// What users can name as their country, and as their province or state there.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Countries : public Object {
public:
    Text CountryID;
    Text NameID;

    static inline OfSession<Registry<Countries>> CountryDictionary;
};

class Provinces : public Object {
public:
    Text ProvinceID, CountryID;
    Text NameID;

    static inline OfSession<Registry<Provinces>> ProvinceDictionary;
};
