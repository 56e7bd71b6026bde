// An era in which stories are set and sleuths live.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class TimePeriod : public Object {
public:
    Text Id;
    Text NameID;
    Text Graphic;        // path of the picture
    bool active = false; // players can choose this period for a new sleuth

    static inline OfSession<Registry<TimePeriod>> TimePeriodDictionary;
};
