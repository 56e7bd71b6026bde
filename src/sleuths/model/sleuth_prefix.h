// A title before a sleuth's name, such as "Inspector".
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SleuthPrefix : public Object {
public:
    // Which names follow the title.
    static constexpr int TITLEFORMAT_LASTNAME = 0, TITLEFORMAT_FIRSTNAME = 1,
                         TITLEFORMAT_FIRSTNAMELASTNAME = 2, TITLEFORMAT_LASTNAMEFIRSTNAME = 3;

    Text PrefixID;
    Text NameID;
    int TitleFormat = TITLEFORMAT_LASTNAME;
    // Who may have it: sleuths of that time period with that gender or that profession.
    Text TimePeriodID, GenderID, ProfessionID;

    static inline OfSession<Registry<SleuthPrefix>> sleuthPrefixDictionary;
    // "Inspector Vale"; empty without a title.
    static Text getSleuthTitle(const Text& prefixID, const Text& firstName, const Text& lastName);
};
