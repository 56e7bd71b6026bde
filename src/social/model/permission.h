// A right that the server has offered to the player. Until it is accepted it is a request, on the Friends
// tab. What the game lets the player do follows CasePermissions alone, whose codes of kinds and levels these
// share.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Permission : public Object {
public:
    Text PermissionID, UserID;
    Text DataID;      // a story, a city or a time period,
    int DataType = 0; // as this tells
    int PermissionLevel = 0;
    Text LanguageID;
    int intActive = 0, intAccepted = 0;
    bool Accepted() const { return intAccepted > 0; }
    Text caseName; // only the download tells it

    static inline OfSession<Registry<Permission, Repeated::listedTwice>> userPermissionDictionary;
    static inline OfSession<Registry<Permission, Repeated::listedTwice>>
        permissionsDictionary; // of other users
};

// What the catalogue calls a level.
class PermissionLevels : public Object {
public:
    Text PermissionLevelID, Name, Description, Graphic;
    int Order = 0;

    static inline OfSession<Registry<PermissionLevels>> PermissionLevelsDictionary;
};
