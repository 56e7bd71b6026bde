// An era in which stories are set and sleuths live.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class TimePeriod : public Object {
public:
    Text Id;
    Text NameID;
    Text Graphic; // the path of its picture
    Text active;  // "1": a new sleuth may live in it

    static inline OfSession<Registry<TimePeriod>> TimePeriodDictionary;
};
