// The portraits that the player can choose for a sleuth, or as the picture of their own profile.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SleuthProfile : public Object {
public:
    Text ProfileID;
    Text Graphic; // path of the picture
    Text GenderID;
    Text PackID; // id of the portrait's pack; the portraits of pack "1" are offered for every gender

    static inline OfSession<Registry<SleuthProfile>> sleuthProfileDictionary;
};

// A pack of portraits. For their own profile, users can only choose a portrait that is in a pack. For a
// sleuth, they can also choose a portrait without a pack.
class PortraitPack : public Object {
public:
    Text PackID;

    static inline OfSession<Registry<PortraitPack>> ProfilePackDict;
};

// A pack of portraits that the user owns. The game loads these records but doesn't use them: users can choose
// from all packs.
class UserPortraitPack : public Object {
public:
    Text PackID;

    static inline OfSession<Registry<UserPortraitPack>> ownedPacks;
};
