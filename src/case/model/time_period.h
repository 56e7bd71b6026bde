// An era in which stories are set and sleuths live.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class TimePeriod : public Object {
public:
    Text Id;
    Text NameID;
    Text Graphic;        // the path of its picture
    bool active = false; // a new sleuth may live in it

    static inline OfSession<Registry<TimePeriod>> TimePeriodDictionary;
};
