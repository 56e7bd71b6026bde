// The portraits that sleuths and users choose from.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SleuthProfile : public Object {
public:
    Text ProfileID;
    Text Graphic; // the path of the picture
    Text GenderID;
    Text PackID; // the pack that it belongs to; those of "1" are for everybody

    static inline OfSession<Registry<SleuthProfile>> sleuthProfileDictionary;
};

// Users choose among the portraits of these packs. For sleuths, others are there as well.
class PortraitPack : public Object {
public:
    Text PackID;

    static inline OfSession<Registry<PortraitPack>> ProfilePackDict;
};

// A pack that the user owns. The choice of a picture doesn't ask: it offers all packs.
class UserPortraitPack : public Object {
public:
    Text PackID;

    static inline OfSession<Registry<UserPortraitPack>> ownedPacks;
};
