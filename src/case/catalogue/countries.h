// The countries that users can choose for their account, and the provinces or states in these countries.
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
