// A title before a sleuth's name, such as "Inspector".
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SleuthPrefix : public Object {
public:
    // Values of `TitleFormat`: which names follow the title, and in which order.
    static constexpr int TITLEFORMAT_LASTNAME = 0, TITLEFORMAT_FIRSTNAME = 1,
                         TITLEFORMAT_FIRSTNAMELASTNAME = 2, TITLEFORMAT_LASTNAMEFIRSTNAME = 3;

    Text PrefixID;
    Text NameID;
    int TitleFormat = TITLEFORMAT_LASTNAME;
    // The title is for sleuths of this time period who have this gender or this profession. One of the two is
    // enough, even if both are set.
    Text TimePeriodID, GenderID, ProfessionID;

    static inline OfSession<Registry<SleuthPrefix>> sleuthPrefixDictionary;
    // Returns the title with the names that follow it, such as "Inspector Vale". "" if there is no such
    // title.
    static Text getSleuthTitle(const Text& prefixID, const Text& firstName, const Text& lastName);
};
